namespace Vandrel.Simulation;

/// <summary>Hiring, evolving and dressing heroes.</summary>
public sealed partial class Simulator
{
    /// <summary>It fights in the team of some world.</summary>
    public bool IsHeroBought(HeroDataBase hero) => allWorlds.Any(world => world.heroes.Exists(other => other.GetData().GetDataBase() == hero));

    public bool IsHeroUnlocked(string id) => unlockedHeroIds.Contains(id);
    public void UnlockHero(string heroId) => unlockedHeroIds.Add(heroId);
    public void OnNewHeroIconSelected(string heroId) => newHeroIconSelectedHeroIds.Add(heroId);

    public List<HeroDataBase> GetHeroesAvailableToBuy() => allHeroes.FindAll(hero => IsHeroUnlocked(hero.id) && !IsHeroBought(hero));
    public bool HasAvailableHero() => allHeroes.Exists(hero => IsHeroUnlocked(hero.id) && !IsHeroBought(hero));
    public bool CanGetNewHero() => activeWorld.CanAffordNewHero() && HasAvailableHero();

    public bool TryBuyNewHero(string heroId) => TryBuyNewHero(GetHeroDataBase(heroId));

    public bool TryBuyNewHero(HeroDataBase heroToBuy)
    {
        if (!IsHeroUnlocked(heroToBuy.id) || IsHeroBought(heroToBuy) || !activeWorld.CanAffordNewHero()) return false;
        activeWorld.BuyNewHero(heroToBuy, boughtGears);
        return true;
    }

    // ---------------------------------------------------------------- evolving

    public double GetHeroEvolveCost(HeroDataBase hero) => HeroDataBase.EVOLVE_COSTS[hero.evolveLevel];
    public bool CanAffordHeroEvolve(HeroDataBase hero) => scraps.CanAfford(GetHeroEvolveCost(hero));
    public bool GetHeroEvolvability(HeroDataBase hero) => CanAffordHeroEvolve(hero) && hero.CanEvolve(boughtGears);

    public void TryEvolveHero(string heroId)
    {
        var data = GetHeroDataBase(heroId);
        if (!GetHeroEvolvability(data)) return;
        var price = GetHeroEvolveCost(data);
        scraps.Decrement(price);
        if (allWorlds.Select(world => world.GetHero(heroId)).FirstOrDefault(hero => hero != null) is { } hired) hired.Evolve();
        else data.evolveLevel++;
        BuyEvolveSkin(data);
        tutorial.EvolvedHero();
        profile.stats.OnHeroEvolve(allHeroes);
        outbox.events.Add(new PlayerEvent("HERO_EVOLVED", new Dictionary<string, object>
        {
            ["hero"] = heroId, ["rarity"] = data.evolveLevel, ["spent_currency"] = CurrencyType.SCRAP, ["spent_amount"] = price,
        }));
    }

    /// <summary>Every look that the hero has grown into.</summary>
    public void BuyEvolveSkin(HeroDataBase hero)
    {
        foreach (var skin in GetHeroSkins(hero.id))
            if (skin.unlockType == SkinData.UnlockType.HERO_EVOLVE_LEVEL && skin.CanAfford(hero.evolveLevel)) AddBoughtSkin(skin);
    }

    // ---------------------------------------------------------------- skins

    public bool IsSkinBought(SkinData skin) => boughtSkins.Contains(skin);
    public int GetNumHeroSkins(string heroId) => skinIndexRangePerHero[heroId].end - skinIndexRangePerHero[heroId].start;
    public List<SkinData> GetHeroSkins(string heroId) => allSkins.GetRange(skinIndexRangePerHero[heroId].start, GetNumHeroSkins(heroId));
    public List<SkinData> GetHeroBoughtSkins(string heroId) => GetHeroSkins(heroId).FindAll(IsSkinBought);
    public int GetHerosNewSkinCount(string heroId) => GetHeroSkins(heroId).Count(skin => skin.isNew && skin.IsUnlockRequirementSatisfied(this));

    public void AddBoughtSkin(SkinData skin)
    {
        if (!IsSkinBought(skin)) boughtSkins.Add(skin);
    }

    public void TryBuySkin(int id)
    {
        if (allSkins.Find(skin => skin.id == id) is not { unlockType: SkinData.UnlockType.CURRENCY } skin) return;
        if (IsSkinBought(skin)) throw new InvalidOperationException($"Skin: {id} has already unlocked");
        var currency = GetCurrency(skin.currency);
        if (!currency.CanAfford(skin.cost)) return;
        currency.Decrement(skin.cost);
        AddBoughtSkin(skin);
        outbox.events.Add(new PlayerEvent("HERO_SKIN_PURCHASED", new Dictionary<string, object>
        {
            ["hero"] = skin.belongsTo.id, ["skin"] = LM.GetFromEN(skin.nameKey), ["spent_currency"] = skin.currency.ToString(), ["spent_amount"] = skin.cost, ["placement"] = "HERO_SCREEN",
        }));
    }
}
