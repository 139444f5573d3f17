using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What runs for a time: boosts of the merchant and power-ups of fallen enemies.</summary>
public sealed class BoostHud : Display
{
    const int SLOTS = 10;
    const float PITCH = 68;

    static readonly Vector2 belowBoss = new(0, -285), belowDrafts = new(0, -312);

    /// <summary>In the order in which they stand below each other.</summary>
    static readonly (GameMode? mode, Type kind, Func<World, float> getTimeLeft)[] boosts =
    [
        (GameMode.STANDARD, typeof(MerchantItemTimeWarp), static w => w.GetTimeWarpTimeLeft()),
        (GameMode.STANDARD, typeof(MerchantItemAutoTap), static w => w.GetAutoTapTimeLeft()),
        (GameMode.STANDARD, typeof(MerchantItemShield), static w => w.GetShieldTimeLeft()),
        (GameMode.STANDARD, typeof(MerchantItemGoldBoost), static w => w.GetGoldBoostTimeLeft()),
        (GameMode.STANDARD, typeof(MerchantItemBlizzard), static w => w.GetBlizzardTimeLeft()),
        (GameMode.STANDARD, typeof(MerchantItemHotCocoa), static w => w.GetHotCocoaTimeLeft()),
        (GameMode.STANDARD, typeof(MerchantItemOrnamentDrop), static w => w.GetOrnamentDropTimeLeft()),
        (GameMode.CRUSADE, typeof(MerchantItemPowerUp), static w => w.GetPowerUpTimeLeft()),
        (GameMode.CRUSADE, typeof(MerchantItemRefresherOrb), static w => w.GetRefresherOrbTimeLeft()),
        (GameMode.CRUSADE, typeof(MerchantItemClock), static w => w.GetTimeHolderTimeLeft()),
        (GameMode.RIFT, typeof(MerchantItemCatalyst), static w => w.GetCatalystTimeLeft()),
        (null, typeof(DropPowerupCooldown), static w => w.GetPowerupCooldownTimeLeft()),
        (null, typeof(DropPowerupNonCritDamage), static w => w.GetPowerupNonCritDamageTimeLeft()),
        (null, typeof(DropPowerupRevive), static w => w.GetPowerupReviveTimeLeft()),
    ];

    readonly Element merchantItemTimersParent;
    readonly List<(Type kind, float timeLeft)> running = [];

    public readonly MerchantItemTimer[] merchantItemTimers;

    public BoostHud(UiManager ui) : base(ui)
    {
        merchantItemTimers = [.. Enumerable.Range(0, SLOTS).Select(i => new MerchantItemTimer { area = (-186, i * PITCH, 200, 60), active = false })];
        ui.canvas.Add(merchantItemTimersParent = new Element { layer = Layer.DISPLAY, anchor = Vector2.One, Children = merchantItemTimers });
    }

    public override void Refresh(float dt)
    {
        merchantItemTimersParent.active = !ui.IsUiCoveringGame() && !ui.menu.hub;
        if (!merchantItemTimersParent.active) return;
        merchantItemTimersParent.anchoredPosition = activeWorld.activeChallenge is ChallengeRift ? belowDrafts : belowBoss;
        running.Clear();
        foreach (var (mode, kind, getTimeLeft) in boosts)
            if ((mode == null || mode == activeWorld.gameMode) && getTimeLeft(activeWorld) is var timeLeft and > 0) running.Add((kind, timeLeft));
        var next = 0;
        foreach (var timer in merchantItemTimers)
        {
            if (next < running.Count && (!timer.active || IsRunning(timer.itemType)))
            {
                var (kind, timeLeft) = running[next++];
                if (!timer.active || timer.itemType != kind || timer.IsFadingOut()) timer.Open(kind);
                timer.SetTime(timeLeft);
            }
            else if (timer.active) timer.Close();
        }
    }

    bool IsRunning(Type? kind)
    {
        foreach (var boost in running)
            if (boost.kind == kind) return true;
        return false;
    }

    /// <summary>Where a power-up flies: to its own clock, or to where that will appear.</summary>
    public Element GetTarget(Type powerup)
    {
        foreach (var timer in merchantItemTimers)
            if (timer.active && timer.itemType == powerup) return timer.icon;
        foreach (var timer in merchantItemTimers)
            if (!timer.active) return timer.icon;
        return merchantItemTimers[0].icon;
    }
}

/// <summary>One boost with the time that is left of it. It comes from the window's edge and goes back there.</summary>
public sealed class MerchantItemTimer : Element
{
    const float animPeriod = .4f;

    readonly Element image;
    readonly Label text;
    bool fadingOut = true;
    float animTimer = animPeriod;
    int shownSeconds = -1;

    public MerchantItemTimer() => Children =
    [
        image = new Strip(),
        icon = new Picture { area = (11, 7, 46, 46) },
        text = new Label { area = (62, 0, 112, 60), style = Styles.Number.At(30), steady = true },
    ];

    public Picture icon { get; }
    public Type? itemType { get; private set; }

    public void Open(Type kind)
    {
        itemType = kind;
        icon.sprite = HudPictures.GetSpriteMerchantItemSmall(kind);
        active = true;
        if (fadingOut) (fadingOut, animTimer) = (false, 0);
    }

    public void Close()
    {
        SetTime(0);
        if (!fadingOut) (fadingOut, animTimer) = (true, 0);
        active = IsFadingOut();
    }

    public bool IsFadingOut() => fadingOut && animTimer < animPeriod;

    public void SetTime(float time)
    {
        if ((int)Math.Max(0, time) is var seconds && seconds != shownSeconds) text.text = GameMath.GetTimeString(shownSeconds = seconds);
    }

    protected override void Update(float dt)
    {
        if (animTimer < animPeriod) animTimer += dt;
        var share = Math.Min(1, animTimer / animPeriod);
        icon.alpha = text.alpha = fadingOut ? 1 - share : share;
        image.SetAnchorPosX((1 - icon.alpha) * width);
    }

    sealed class Strip : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box, 30, Col.Ink.Fade(.85f));
            canvas.Round(box.In(4), 26, Col.PanelDeep.Fade(.9f), Col.Panel.Fade(.9f));
        }
    }
}
