namespace Vandrel.Simulation;

/// <summary>What the shop has to offer besides its chests.</summary>
public sealed partial class Simulator
{
    public ShopPackTrinket shopPackTrinket { get; } = new();
    public ShopPackCharmPackSmall shopPackSmallCharm { get; } = new();
    public ShopPackCharmPackBig shopPackBigCharm { get; } = new();

    public SpecialOfferBoard specialOfferBoard { get; } = new();
    public FlashOfferBundle? flashOfferBundle { get; internal set; }
    public ServerSideFlashOfferBundle? halloweenFlashOfferBundle { get; internal set; }
    public ServerSideFlashOfferBundle? secondAnniversaryFlashOffersBundle { get; internal set; }
    public DateTime lastOfferEndTime { get; internal set; }
    public DateTime lastRiftOfferEndTime { get; internal set; }

    /// <summary>The last video that paid gems.</summary>
    public DateTime lastCappedWatchedTime { get; internal set; }
}
