/*
 * Decides which heroes can be hired or evolved, and carries out both. Unlocked heroes are a stored
 * set of ids, whereas bought ones are found by searching the teams of allWorlds, so a hero becomes
 * available again once no team has it. Hiring goes to the active world, while evolving is paid in
 * scraps and works for a hero in any world or in none. Both check their conditions first and
 * change nothing if one fails.
 */
namespace Vandrel.Simulation;

/// <summary>Hiring and evolving heroes.</summary>
public sealed partial class Simulator
{
    /// <summary>
    /// Reused by GetBoughtHeroIdsWithModes, so a caller that holds on to the result sees it change
    /// with the next call.
    /// </summary>
    readonly Dictionary<string, GameMode> boughtHeroIdsWithModes = [];

    /// <summary>The heroes that may be hired.</summary>
    public HashSet<string> unlockedHeroIds { get; } = [];

    /// <summary>The player has looked at these newcomers.</summary>
    public HashSet<string> newHeroIconSelectedHeroIds { get; } = [];

    public List<HeroDataBase> GetAllHeroes() => allHeroes;
    public bool IsHeroUnlocked(string id) => unlockedHeroIds.Contains(id);
    public void UnlockHero(string heroId) => unlockedHeroIds.Add(heroId);
    public void UnlockAllHeroes() => unlockedHeroIds.UnionWith(allHeroes.Select(hero => hero.id));
    public void OnNewHeroIconSelected(string heroId) => newHeroIconSelectedHeroIds.Add(heroId);

    /// <summary>Where each hero can be won: at a stage of the adventure, or in one of the timed challenges, which are counted from 1.</summary>
    public Dictionary<string, HeroUnlockDescKey> GetHeroUnlockHintStrings()
    {
        Dictionary<string, HeroUnlockDescKey> hints = [];
        // Add throws on a hero that is already listed, so a hero may be the reward of only one
        // unlock, counted over both loops.
        foreach (var unlock in worldStandard.unlocks)
            if (unlock.reward is UnlockRewardHero hero) hints.Add(hero.heroId, new("ADVENTURE_STAGE_UNLOCK_HINT", unlock.GetReqAmount(), false));
        // The filter runs before the numbering, so other kinds of challenge leave no gap: if a
        // list holds a timed one, another kind and a timed one, the last gets number 2.
        foreach (var (i, challenge) in worldCrusade.allChallenges.OfType<ChallengeWithTime>().Index())
            if (challenge.unlock?.reward is UnlockRewardHero hero) hints.Add(hero.heroId, new("TIME_CHALLENGE_STAGE_UNLOCK_HINT", i + 1, true));
        return hints;
    }

    // ---------------------------------------------------------------- bought: in the team of some world

    public bool IsHeroBought(HeroDataBase hero)
    {
        foreach (var world in allWorlds)
            foreach (var hired in world.heroes)
                if (hired.GetData().GetDataBase() == hero) return true;
        return false;
    }

    /// <returns>The same map each time, filled anew.</returns>
    public Dictionary<string, GameMode> GetBoughtHeroIdsWithModes()
    {
        // Without this, heroes who have left their team since the last call would still be listed.
        // Below, TryAdd keeps the mode of the first world if an id turns up twice.
        boughtHeroIdsWithModes.Clear();
        foreach (var world in allWorlds)
            foreach (var hero in world.heroes) boughtHeroIdsWithModes.TryAdd(hero.GetId(), world.gameMode);
        return boughtHeroIdsWithModes;
    }

    /// <summary>
    /// Includes heroes that are still locked, unlike GetHeroesAvailableToBuy.
    /// </summary>
    public List<HeroDataBase> GetAvailableHeroes() => allHeroes.FindAll(hero => !IsHeroBought(hero));
    public List<HeroDataBase> GetHeroesAvailableToBuy() => allHeroes.FindAll(hero => IsHeroUnlocked(hero.id) && !IsHeroBought(hero));
    /// <summary>
    /// Null if nobody is left to hire, so that no element is drawn from an empty list.
    /// </summary>
    public HeroDataBase? GetRandomHeroUnlockedAndNotBought() => GetHeroesAvailableToBuy() is { Count: > 0 } heroes ? random.GetRandomListElement(heroes) : null;

    /// <summary>
    /// The same test as in GetHeroesAvailableToBuy, but it stops at the first match and builds no
    /// list, which suits the frequent question whether anyone is left.
    /// </summary>
    public bool HasAvailableHero()
    {
        foreach (var hero in allHeroes)
            if (IsHeroUnlocked(hero.id) && !IsHeroBought(hero)) return true;
        return false;
    }

    // ---------------------------------------------------------------- hiring

    public bool CanGetNewHero() => activeWorld.CanAffordNewHero() && HasAvailableHero();
    public bool TryBuyNewHero(string heroId) => TryBuyNewHero(GetHeroDataBase(heroId));

    public bool TryBuyNewHero(HeroDataBase heroToBuy)
    {
        // False means that nothing was changed. A hero can be in only one team, whichever world it
        // belongs to, which is why IsHeroBought searches them all.
        if (!IsHeroUnlocked(heroToBuy.id) || IsHeroBought(heroToBuy) || !activeWorld.CanAffordNewHero()) return false;
        activeWorld.BuyNewHero(heroToBuy, boughtGears);
        return true;
    }

    // ---------------------------------------------------------------- evolving

    public double GetHeroEvolveCost(HeroDataBase hero) => HeroDataBase.EVOLVE_COSTS[hero.evolveLevel];
    public bool GetHeroEvolveMaxedOut(HeroDataBase hero) => hero.evolveLevel == HeroDataBase.EVOLVE_LEVEL_MAX;
    public bool CanAffordHeroEvolve(HeroDataBase hero) => scraps.CanAfford(GetHeroEvolveCost(hero));
    public bool CanHeroEvolve(HeroDataBase hero) => hero.CanEvolve(boughtGears);
    public bool GetHeroEvolvability(HeroDataBase hero) => CanAffordHeroEvolve(hero) && CanHeroEvolve(hero);

    public void TryEvolveHero(string heroId)
    {
        var data = GetHeroDataBase(heroId);
        if (!GetHeroEvolvability(data)) return;
        // Kept for the payment and the report, since evolveLevel changes in between and would lead
        // to another price.
        var price = GetHeroEvolveCost(data);
        scraps.Decrement(price);
        // A hired hero evolves through its object in the world where it fights. Only if no team
        // has it is the level raised directly on its data.
        if (allWorlds.Select(world => world.GetHero(heroId)).FirstOrDefault(hero => hero != null) is { } hired) hired.Evolve();
        else data.evolveLevel++;
        BuyEvolveSkin(data);
        tutorial.EvolvedHero();
        profile.stats.OnHeroEvolve(allHeroes);
        // The rarity is read after evolving and so is the new level, while the price is that of
        // the step just made.
        outbox.Tell("HERO_EVOLVED", new()
        {
            ["hero"] = heroId, ["rarity"] = data.evolveLevel, ["spent_currency"] = CurrencyType.SCRAP, ["spent_amount"] = price,
        });
    }

    /// <summary>The number on the heroes tab.</summary>
    public int GetNumNotificationsHeroesTab(World world)
    {
        var count = world.GetNumNotificationsHeroesTab();
        // A possible hire adds one, however many heroes could be chosen, and only if the team has
        // room.
        if (world.heroes.Count < world.activeChallenge.numHeroesMax && CanGetNewHero()) count++;
        // Runes likewise add one in total, whereas new skins add the number of heroes who have
        // some.
        if (host.HasScreen(UiState.HEROES_RUNES) && runes.GetNumAvailableToWearRunes() > 0) count++;
        return host.HasScreen(UiState.CHANGE_SKIN) && IsThereAnySkinBought() ? count + GetNumHeroesWithNewSkins() : count;
    }
}
