/*
 * Tracks which skins the player owns, which belong to a hero, which can be bought and at what
 * price. All skins stand in one list, allSkins, where each hero has one unbroken run; the queries
 * by hero cut that run out with skinIndexRangePerHero, so list and ranges must be filled, and
 * agree, before they are called. Buying, evolving and unlocking by id all end in AddBoughtSkin,
 * which skips a skin already owned and sells out flash offers for it. Only TryBuySkin takes
 * payment, and it does so just before that call.
 */
namespace Vandrel.Simulation;

/// <summary>What heroes wear. Looks come with evolving, or cost gems.</summary>
public sealed partial class Simulator
{
    /// <summary>
    /// Add through AddBoughtSkin: a direct add could put a skin in twice, which would upset the
    /// counts taken from this list, and would leave its offers open.
    /// </summary>
    public List<SkinData> boughtSkins { get; } = [];

    /// <summary>Where each hero's skins stand in <see cref="allSkins"/>; the end is exclusive.</summary>
    public Dictionary<string, (int start, int end)> skinIndexRangePerHero { get; } = [];

    /// <summary>
    /// Matches by id, so it also works where only the number is known; the overload below looks for
    /// the SkinData itself.
    /// </summary>
    public bool IsSkinBought(int skinId) => boughtSkins.Exists(skin => skin.id == skinId);
    public bool IsSkinBought(SkinData skin) => boughtSkins.Contains(skin);

    /// <summary>
    /// With the end exclusive, a range of (4, 7) holds the 3 skins at 4, 5 and 6. A hero without a
    /// range throws.
    /// </summary>
    public int GetNumHeroSkins(string heroId) => skinIndexRangePerHero[heroId].end - skinIndexRangePerHero[heroId].start;
    /// <summary>
    /// GetRange makes a new list, so callers may sort or trim it without disturbing allSkins; the
    /// skins in it are shared.
    /// </summary>
    public List<SkinData> GetHeroSkins(string heroId) => allSkins.GetRange(skinIndexRangePerHero[heroId].start, GetNumHeroSkins(heroId));
    /// <summary>
    /// Keeps the order of allSkins, not the order of buying.
    /// </summary>
    public List<SkinData> GetHeroBoughtSkins(string heroId) => GetHeroSkins(heroId).FindAll(IsSkinBought);

    /// <summary>Every hero owns its first skin.</summary>
    public bool IsThereAnySkinBought() => boughtSkins.Count > allHeroes.Count;
    public int GetBoughSkinsFromUnlockedHeroesCount() => boughtSkins.Count(skin => IsHeroUnlocked(skin.belongsTo.id));

    public int GetHerosNewSkinCount(string heroId)
    {
        var count = 0;
        // Starts at the hero's first skin and stops before the exclusive end. A new skin counts
        // only once its unlock requirement is met, so one that is still locked raises no count.
        for (var (i, end) = skinIndexRangePerHero[heroId]; i < end; i++)
            if (allSkins[i].isNew && allSkins[i].IsUnlockRequirementSatisfied(this)) count++;
        return count;
    }

    public bool HasHeroNewSkin(string heroId) => GetHerosNewSkinCount(heroId) > 0;
    /// <summary>
    /// Looks only at heroes in the active world, not at all that are unlocked.
    /// </summary>
    public int GetNumHeroesWithNewSkins() => activeWorld.heroes.Count(hero => HasHeroNewSkin(hero.GetId()));

    /// <summary>What the next levels bring.</summary>
    public List<SkinData> GetSkinDataToBeUnlocked(HeroDataBase hero, int currentLevel, int nextLevel) =>
        GetHeroSkins(hero.id).FindAll(skin => skin.WillSkinUnlockOnHeroLevel(nextLevel) && !skin.WillSkinUnlockOnHeroLevel(currentLevel));

    /// <summary>The skins of a feast are sold by the feast while it lasts.</summary>
    public List<SkinData> GetAllBuyableSkins() => allSkins.FindAll(skin =>
        skin.unlockType == SkinData.UnlockType.CURRENCY && skin.IsUnlockRequirementSatisfied(this) && !IsSkinBought(skin)
        && !(skin.isHalloweenSkin && (feasts.halloweenEnabled || host.titleData.halloweenOfferConfig == null))
        && !(skin.isChristmasSkin && !feasts.christmasEventAlreadyDisabled)
        && !(skin.isSecondAnniversarySkin && feasts.IsSecondAnniversaryEventEnabled()));

    public void AddBoughtSkin(SkinData skin)
    {
        // Makes repeated calls harmless, which BuyEvolveSkin relies on: it offers the same skins
        // again each time.
        if (IsSkinBought(skin)) return;
        boughtSkins.Add(skin);
        // Nobody pays for it twice.
        offers.flashOfferBundle?.GetSkinOfferWithId(skin.id)?.SellOut();
        offers.lastHalloweenOffers?.GetSkinOfferWithId(skin.id)?.SellOut();
        offers.lastAnniversaryOffers?.GetSkinOfferWithId(skin.id)?.SellOut();
        // Unlike the bundles above, this one is read without a null check, so it must exist before
        // a new skin is added.
        offers.christmasOfferBundle.GetSkinOfferWithId(skin.id)?.SellOut();
    }

    /// <summary>Where the skin costs less than usual.</summary>
    public FlashOffer? GetSkinOfferIfExist(SkinData skin) =>
        offers.secondAnniversaryFlashOffersBundle?.GetSkinOfferWithId(skin.id) ?? offers.halloweenFlashOfferBundle?.GetSkinOfferWithId(skin.id)
            ?? offers.flashOfferBundle?.GetSkinOfferWithId(skin.id);

    /// <summary>Scraps come with the skin.</summary>
    public FlashOffer? GetActiveOfferWithScrapsForSkin(SkinData skin) =>
        offers.halloweenFlashOfferBundle?.GetSkinOfferWithId(skin.id) is { type: FlashOffer.Type.COSTUME_PLUS_SCRAP } offer ? offer : null;

    /// <summary>
    /// Takes no payment and checks no requirement; the caller has to have settled both.
    /// </summary>
    public void UnlockSkin(int id) => AddBoughtSkin(GetSkinData(id));

    /// <summary>Every look that the hero has grown into.</summary>
    public void BuyEvolveSkin(HeroDataBase hero)
    {
        // The evolve level takes the place of money in CanAfford. The whole run is checked, not
        // just the newest level, so skins missed at earlier levels are caught up.
        foreach (var skin in GetHeroSkins(hero.id))
            if (skin.unlockType == SkinData.UnlockType.HERO_EVOLVE_LEVEL && skin.CanAfford(hero.evolveLevel)) AddBoughtSkin(skin);
    }

    public void TryBuySkin(int id)
    {
        // An unknown id, or a skin that isn't sold for currency, is passed over quietly, while one
        // already owned throws below.
        if (allSkins.Find(skin => skin.id == id) is not { unlockType: SkinData.UnlockType.CURRENCY } skin) return;
        if (IsSkinBought(skin)) throw new InvalidOperationException($"Skin: {id} has already unlocked");
        var currency = GetCurrency(skin.currency);
        var offer = GetSkinOfferIfExist(skin);
        // An offer replaces the skin's own cost. It is looked up and priced before AddBoughtSkin,
        // which may sell it out, and the same figure is then charged and reported.
        var cost = offer == null ? skin.cost : offers.GetFlashOfferCost(offer);
        if (!currency.CanAfford(cost)) return;
        currency.Decrement(cost);
        AddBoughtSkin(skin);
        SendSkinBuyEvent(offer, cost, skin);
    }

    /// <summary>
    /// Without an offer the placement is HERO_SCREEN; an offer marked isAnniverary gives
    /// BIRTHDAY_OFFER, and other offers, Halloween ones included, give FLASH_OFFER.
    /// </summary>
    internal void SendSkinBuyEvent(FlashOffer? offer, double cost, SkinData skin) =>
        outbox.Tell("HERO_SKIN_PURCHASED", new()
        {
            ["hero"] = skin.belongsTo.id, ["skin"] = LM.GetFromEN(skin.nameKey), ["spent_currency"] = offer?.costType.ToString() ?? skin.currency.ToString(),
            ["spent_amount"] = cost,
            ["placement"] = offer == null ? "HERO_SCREEN" : offer.isAnniverary ? "BIRTHDAY_OFFER" : "FLASH_OFFER",
        });
}
