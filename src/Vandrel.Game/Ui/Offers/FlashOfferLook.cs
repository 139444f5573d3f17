using Vandrel.Simulation;
using Kind = Vandrel.Game.FlashOfferWidget.Kind;

namespace Vandrel.Game;

/// <summary>What the player reads and sees of a flash offer.</summary>
static class FlashOfferLook
{
    public static CurrencyType? GetCurrency(FlashOffer offer) => offer.type switch
    {
        FlashOffer.Type.SCRAP or FlashOffer.Type.COSTUME_PLUS_SCRAP => CurrencyType.SCRAP,
        FlashOffer.Type.GEM => CurrencyType.GEM,
        FlashOffer.Type.TOKEN => CurrencyType.TOKEN,
        _ => null,
    };

    /// <summary>Who hasn't met the hero, or never changed a hero's clothes, doesn't see the outfit yet.</summary>
    public static bool IsHidden(Simulator sim, FlashOffer offer) =>
        offer.IsCostumeOffer() && !(sim.IsThereAnySkinBought() && sim.IsHeroUnlocked(sim.GetSkinData(offer.genericIntId).belongsTo.id));

    public static string GetSoldText(FlashOffer offer) =>
        LM.Get(offer.costType is FlashOffer.CostType.FREE or FlashOffer.CostType.AD ? "UI_COLLECTED" : "UI_PURCHASED");

    public static string GetPrice(Simulator sim, FlashOffer offer) => offer.costType switch
    {
        FlashOffer.CostType.FREE => LM.Get("UI_SHOP_CHEST_0"),
        FlashOffer.CostType.AD => LM.Get("UI_SHOP_AD"),
        _ => sim.offers.GetFlashOfferCost(offer).ToString("N0", LM.culture),
    };

    public static string GetImage(Simulator sim, FlashOffer offer) => offer.type switch
    {
        FlashOffer.Type.CHARM => "charm_" + GetCharmWord(sim, offer),
        FlashOffer.Type.RUNE => UiData.GetSpriteRune(sim.runes.GetRune(offer.genericStringId!)),
        FlashOffer.Type.MERCHANT_ITEM => UiData.GetSpriteMerchantItem(offer.genericStringId!),
        FlashOffer.Type.TRINKET_PACK => UiData.currencySprites[(int)CurrencyType.TRINKET_BOX],
        FlashOffer.Type.COSTUME or FlashOffer.Type.COSTUME_PLUS_SCRAP => HeroPortrait.GetFigure(sim.GetSkinData(offer.genericIntId).belongsTo.id),
        _ => UiData.currencySprites[(int)GetCurrency(offer)!],
    };

    static string GetCharmWord(Simulator sim, FlashOffer offer) =>
        sim.charms.allCharmEffects[offer.charmId].nameKey["CHARM_".Length..^"_NAME".Length].ToLowerInvariant();

    /// <summary>The kind of thing; money with its amount.</summary>
    public static string GetName(Simulator sim, FlashOffer offer)
    {
        var count = sim.offers.GetFlashOfferCount(offer).ToString("N0", LM.culture);
        return offer.type switch
        {
            FlashOffer.Type.CHARM => sim.charms.allCharmEffects[offer.charmId].GetName(),
            FlashOffer.Type.SCRAP => LM.Get("UNLOCK_REWARD_SCRAPS", count),
            FlashOffer.Type.GEM => LM.Get("UNLOCK_REWARD_GEMS", count),
            FlashOffer.Type.TOKEN => LM.Get("UNLOCK_REWARD_TOKENS", count),
            FlashOffer.Type.RUNE => LM.Get(sim.runes.GetRune(offer.genericStringId!).belongsTo.id switch { "totemFire" => "UI_FIRE_RUNE",
                "totemIce" => "UI_ICE_RUNE",
                "totemEarth" => "UI_EARTH_RUNE", _ => "UI_LIGHTNING_RUNE" }),
            FlashOffer.Type.COSTUME => LM.Get("UI_SKIN"),
            FlashOffer.Type.COSTUME_PLUS_SCRAP => LM.Get("SKIN_PLUS_SCRAP_FLASH_OFFER"),
            FlashOffer.Type.TRINKET_PACK => LM.Get("SHOP_PACK_TRINKET"),
            FlashOffer.Type.MERCHANT_ITEM => sim.merchant.GetMerchantItemWithId(offer.genericStringId!).GetTitleString(),
            _ => throw new NotImplementedException($"{offer.type} has no name"),
        };
    }

    /// <summary>What exactly it is.</summary>
    public static string GetFullName(Simulator sim, FlashOffer offer) => offer.type switch
    {
        FlashOffer.Type.RUNE => LM.Get(sim.runes.GetRune(offer.genericStringId!).nameKey),
        FlashOffer.Type.COSTUME or FlashOffer.Type.COSTUME_PLUS_SCRAP => IsHidden(sim, offer) ? "???" : sim.GetSkinData(offer.genericIntId).GetName(),
        _ => GetName(sim, offer),
    };

    public static FlashOfferWidget.View GetView(Simulator sim, FlashOffer offer)
    {
        if (sim.offers.IsFlashOfferLocked(offer))
            return new(Kind.LOCKED, LM.Get("UI_LOCKED"), "gift/gift", sim.offers.GetFlashOfferUnlockDate(offer) is { } opens && sim.host.trustedNow is { } now
                ? LM.Get("UI_SECOND_ANNIVERSARY_GIFT_TIMER", GameMath.GetTimeDatailedShortenedString(opens > now ? opens - now : default))
                    : LM.Get("UI_SHOP_CHEST_0_WAIT"));
        var kind = offer.type switch
        {
            FlashOffer.Type.COSTUME or FlashOffer.Type.COSTUME_PLUS_SCRAP => Kind.OUTFIT,
            FlashOffer.Type.CHARM or FlashOffer.Type.RUNE => Kind.CHARM,
            FlashOffer.Type.TRINKET_PACK => Kind.BOX,
            FlashOffer.Type.MERCHANT_ITEM => Kind.GOODS,
            _ => Kind.MONEY,
        };
        var (count, isHidden) = (sim.offers.GetFlashOfferCount(offer), IsHidden(sim, offer));
        return new(kind, GetFullName(sim, offer), GetImage(sim, offer), isHidden ? LM.Get("UI_LOCKED") : GetPrice(sim, offer))
        {
            skin = offer.IsCostumeOffer() ? sim.GetSkinData(offer.genericIntId).index : 0,
            isHidden = isHidden,
            count = offer.type is FlashOffer.Type.CHARM or FlashOffer.Type.MERCHANT_ITEM ? "x" + count.ToString(LM.culture)
                : offer.type == FlashOffer.Type.COSTUME_PLUS_SCRAP ? "+" + count.ToString("N0", LM.culture)
                : offer.purchasesLeft > 1 ? LM.Get("UI_MERCHANT_ITEM_HOWMANY", offer.purchasesLeft) : "",
            countSymbol = offer.type == FlashOffer.Type.COSTUME_PLUS_SCRAP ? UiData.currencySprites[(int)CurrencyType.SCRAP] : null,
            currency = isHidden ? null : sim.offers.GetFlashOfferCurrencyType(offer),
            canAfford = !isHidden && sim.offers.CanAffordFlashOffer(offer),
            isGift = offer.costType == FlashOffer.CostType.FREE && offer.purchasesLeft > 0,
            isVideo = offer.costType == FlashOffer.CostType.AD,
            soldText = offer.purchasesLeft > 0 ? "" : GetSoldText(offer),
        };
    }
}
