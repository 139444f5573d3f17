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

    static readonly (Type kind, string sprite, Func<World, float> getTimeLeft)[] powerups =
    [
        (typeof(DropPowerupCooldown), "lightning/bolt", static w => w.GetPowerupCooldownTimeLeft()),
        (typeof(DropPowerupNonCritDamage), "sword/steelred", static w => w.GetPowerupNonCritDamageTimeLeft()),
        (typeof(DropPowerupRevive), "heart/heart", static w => w.GetPowerupReviveTimeLeft()),
    ];

    readonly Element merchantItemTimersParent;

    /// <summary>In the order in which they stand below each other.</summary>
    readonly List<(Type kind, string sprite, float timeLeft)> running = [];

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
        FindRunning(activeWorld.merchantItems);
        FindRunning(activeWorld.eventMerchantItems);
        foreach (var (kind, sprite, getTimeLeft) in powerups)
            if (getTimeLeft(activeWorld) is var timeLeft and > 0) running.Add((kind, sprite, timeLeft));
        var next = 0;
        foreach (var timer in merchantItemTimers)
        {
            if (next < running.Count && (!timer.active || IsRunning(timer.itemType)))
            {
                var (kind, sprite, timeLeft) = running[next++];
                if (!timer.active || timer.itemType != kind || timer.IsFadingOut()) timer.Open(kind, sprite);
                timer.SetTime(timeLeft);
            }
            else if (timer.active) timer.Close();
        }
    }

    void FindRunning(List<MerchantItem> items)
    {
        foreach (var item in items)
            if (item.GetTimeLeft(activeWorld) is var timeLeft and > 0) running.Add((item.GetType(), UiData.GetSpriteMerchantItem(item.GetId()), timeLeft));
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
    const float animPeriod = 0.4f;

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

    public void Open(Type kind, string sprite)
    {
        (itemType, icon.sprite) = (kind, sprite);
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
            canvas.Round(box, 30, Col.Ink.Fade(0.85f));
            canvas.Round(box.In(4), 26, Col.PanelDeep.Fade(0.9f), Col.Panel.Fade(0.9f));
        }
    }
}
