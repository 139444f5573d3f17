namespace Vandrel.Simulation;

/// <summary>What the shop has to offer besides its chests.</summary>
public sealed partial class Simulator
{
    public ShopPackTrinket shopPackTrinket { get; } = new();
    public ShopPackCharmPackSmall shopPackSmallCharm { get; } = new();
    public ShopPackCharmPackBig shopPackBigCharm { get; } = new();

    public SpecialOfferBoard specialOfferBoard { get; } = new();

    /// <summary>The offer that the player has opened.</summary>
    public SpecialOfferKeeper? selectedSpecialOfferKeeper { get; internal set; }
    public List<AnnouncedOfferInfo> announcedOffersTimes { get; } = [];
    public int numOffersAppeared { get; internal set; }
    public DateTime lastOfferEndTime { get; internal set; }
    public DateTime lastRiftOfferEndTime { get; internal set; }
    public bool shopOfferNotification { get; internal set; }

    public FlashOfferBundle? flashOfferBundle { get; internal set; }
    public ServerSideFlashOfferBundle? halloweenFlashOfferBundle { get; internal set; }
    public ServerSideFlashOfferBundle? secondAnniversaryFlashOffersBundle { get; internal set; }
    public CalendarTreeOfferBundle? christmasOfferBundle { get; internal set; }

    /// <summary>By the rows of the tree.</summary>
    public List<List<int>>? christmasOffersBundlePurchasesLeftByOffer { get; internal set; }

    /// <summary>The last videos that paid gems and candies.</summary>
    public DateTime lastCappedWatchedTime { get; internal set; }
    public DateTime lastCappedCandiesWatchedTime { get; internal set; }

    // ---------------------------------------------------------------- presents from outside

    public Dictionary<SocialRewards.Network, SocialRewards.Status> socialRewardsStatus { get; } =
        Enum.GetValues<SocialRewards.Network>().ToDictionary(network => network, _ => new SocialRewards.Status());

    /// <summary>Granted and not yet collected.</summary>
    public List<RewardData> rewardsToGive { get; } = [];

    /// <summary>The newest message that the player has read.</summary>
    public DateTime lastNewsTimestam { get; internal set; }
}
