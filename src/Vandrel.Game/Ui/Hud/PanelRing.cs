/*
 * Shows the charge of the player's ring as a picture, a bar, a percentage and flashes.
 * PanelRing.Show takes the current ring and picks one of two views: counted bars for lightning, a
 * continuous filling for fire, ice and earth. Both hand their values to RingBar, whose isShining
 * then decides the colour of the text and the shine of the picture, so the bar has to be set
 * first. Update only runs the emptying of the counted bars. RingSpine stands apart from this: its
 * effects are started from outside through its Play methods.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The ring on the player's finger, how full it is, and what it does at every tap.</summary>
public sealed class PanelRing : Element
{
    /// <summary>
    /// The period is the longest time in seconds that the counted bars take to go out. DRAIN_SPEED
    /// is in whole bars per second: at 5, a full bar is empty after 0.2 s.
    /// </summary>
    const float period = 0.6f, DRAIN_SPEED = 5;

    public readonly RingSpine ringSpine;
    readonly RingPicture imageRing;
    readonly RingBar bar;
    readonly Label textPercentage;

    /// <summary>
    /// onCount is what is drawn, onCountDuringAnim the real charge that waits while the bars go
    /// out. shineCount brightens bars from the left, shineBackCount from the last lit one
    /// backwards.
    /// </summary>
    int onCount, totalCount, shineCount, shineBackCount, onCountDuringAnim;
    int shownPercent = -1;
    /// <summary>
    /// A timer that has reached the period means that nothing is going out, so the ring starts at
    /// rest.
    /// </summary>
    float timer = period, fillRatioLast;
    Sequence? tiltAnim;

    public PanelRing() => Children =
    [
        imageRing = new RingPicture { area = (65, 1481, 190, 190) },
        bar = new RingBar { area = (36, 1676, 248, 42) },
        textPercentage = new Label { area = (90, 1634, 140, 44), style = Styles.Number.At(34) },
        ringSpine = new RingSpine { area = (160, 1576, 0, 0) },
    ];

    /// <summary>Where the ring itself is.</summary>
    public Vector2 ringPosition => imageRing.position;

    public void Show(Totem ring, float dt)
    {
        // The look comes first, because SetPercentage relies on bar.look being set.
        imageRing.look = bar.look = RingLook.Of(ring.GetId());
        switch (ring)
        {
            case TotemLightning r: SetViewDiscrete(r.GetChargeReq(), r.charge); break;
            case TotemFire r: SetViewContinuous(r.heat / r.GetHeatMax(), r.isOverHeated); break;
            case TotemIce r: SetViewContinuous(r.mana / r.GetManaMax(), r.IsUsingMana()); break;
            case TotemEarth r:
                var ratio = r.timeCharged / r.GetTimeChargedMax();
                // While its meteors fall, the bar runs out instead of being empty at once.
                if (r.numMeteorsWaiting > 0 && ratio < fillRatioLast) SetViewContinuous(Math.Max(ratio, fillRatioLast - DRAIN_SPEED * dt), true);
                else SetViewContinuous(ratio, ratio >= 1);
                break;
        }
        imageRing.isShining = bar.isShining;
    }

    /// <summary>One bar for each strike that is still missing to the thunderbolt.</summary>
    void SetViewDiscrete(int totalCountSim, int onCountSim)
    {
        // One bar fewer than the charge required: a requirement of 10 gives 9 bars, and from a
        // charge of 9 on they all shine.
        totalCount = totalCountSim - 1;
        var count = Math.Min(totalCount, onCountSim);
        // While the bars go out, the new charge is only remembered, as writing it to onCount would
        // cut the animation short.
        if (timer < period) onCountDuringAnim = count;
        else
        {
            var isFull = onCountSim >= totalCount;
            (shineCount, shineBackCount) = isFull ? (count, 0) : (0, 1);
            // A charge below the drawn one has been spent, so the emptying starts here. onCount
            // keeps its old value until Update lowers it.
            if (count < onCount) timer = onCountDuringAnim = 0;
            else onCount = count;
        }
        DrawDiscrete();
    }

    void DrawDiscrete()
    {
        bar.SetBars(totalCount, onCount, shineCount, shineBackCount);
        SetPercentage(totalCount > 0 ? onCount / (float)totalCount : 0);
    }

    void SetViewContinuous(float fillRatio, bool overheated)
    {
        fillRatioLast = Math.Clamp(fillRatio, 0, 1);
        bar.SetFill(fillRatioLast, overheated);
        SetPercentage(fillRatioLast);
    }

    void SetPercentage(float ratio)
    {
        textPercentage.color = bar.isShining ? SKColors.White : bar.look!.bar;
        // The text is built again only when the whole percentage changes: 5 of 9 bars give 0.556,
        // shown as 56.
        var percent = (int)MathF.Round(ratio * 100);
        if (percent == shownPercent) return;
        // The rim of the ring would glitter through the gap that some languages leave before the sign.
        textPercentage.text = GameMath.GetPercentString((shownPercent = percent) / 100f, true).Replace("\u00A0", "");
    }

    /// <summary>After the thunderbolt the bars go out one by one until they meet the new charge.</summary>
    protected override void Update(float dt)
    {
        if (timer >= period) return;
        timer += dt;
        // Halfway, at 0.3 s, OutSine gives 0.71; of 9 bars that is 6.4, rounded up to 7 still lit.
        // They all shine, because both counts are the same.
        onCount = shineCount = (int)MathF.Ceiling(Easing.At(Ease.OutSine, Math.Clamp((period - timer) / period, 0, 1)) * totalCount);
        // The end comes when the falling count meets the waiting charge. After the whole period
        // the count is 0, so it can't run longer.
        if (onCountDuringAnim >= onCount) (timer, shineCount) = (period, 0);
    }

    public void TiltRing(float extraTilt)
    {
        // A strike during a running shake builds no second sequence: the running one is completed
        // and rewound instead.
        if (tiltAnim is { IsPlaying: true })
        {
            tiltAnim.Complete();
            tiltAnim.Rewind();
            return;
        }
        // A tilt of 1 punches by 8 and 0.05, a tilt of 3 by 24 and 0.15.
        tiltAnim = Tweens.Sequence()
            .Append(imageRing.PunchRotation(8 * extraTilt, 0.2f, 25))
            .Join(imageRing.PunchScale(new(0.05f * extraTilt), 0.2f))
            .SetTarget(this);
        tiltAnim.Play();
    }
}

/// <summary>The charge: single bars for strikes that are counted, or a filling with a bright head.</summary>
sealed class RingBar : Element
{
    const float MARGIN = 14;

    (int total, int on, int shine, int shineBack) bars;
    float fill;
    bool overheated;

    public RingLook? look { get; set => Set(ref field, value); }
    public bool isShining => bars.total > 0 ? bars.shine > 0 : overheated;

    public void SetBars(int total, int on, int shine, int shineBack) => Set(ref bars, (total, on, shine, shineBack));

    /// <summary>
    /// Clearing the bars turns isShining and Paint over to the filling, since both go by
    /// bars.total. A step of 1/220 is one unit on the ring's bar, which is 248 wide less a margin
    /// of 14 at both ends.
    /// </summary>
    public void SetFill(float ratio, bool overheated)
    {
        Set(ref bars, default);
        // Smaller steps can't be seen.
        Set(ref fill, MathF.Round(ratio * 220) / 220);
        Set(ref this.overheated, overheated);
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        if (look == null) return;
        canvas.Round(box, box.Height / 2, Col.Ink);
        canvas.Round(box.In(4), box.Height / 2 - 4, Col.PanelDeep, Col.Panel);
        var inner = box.In(MARGIN, 10);
        if (bars.total > 0) PaintBars(canvas, inner, look);
        else if (fill > 0) PaintFill(canvas, inner, look);
    }

    void PaintBars(SKCanvas canvas, SKRect box, RingLook look)
    {
        // With 9 bars on 220 units the pitch is 24.4 and the gap 4. With 30 bars the pitch is 7.3
        // and the gap shrinks to 2.2, so that a bar keeps at least 70% of its pitch.
        float pitch = box.Width / bars.total, gap = Math.Min(4, pitch * 0.3f);
        for (var i = 0; i < bars.total; i++)
        {
            // With 3 lit, no shine and a shineBack of 1, only index 2 is bright, the newest one; 0
            // and 1 have the plain colour.
            var isOn = i < bars.on && (i < bars.shine || i >= bars.on - bars.shineBack);
            var (top, bottom) = isOn ? (Col.White, look.bar) : i < bars.on ? (look.bar, look.barShade) : (Col.PanelEdge.Fade(0.35f), Col.PanelEdge.Fade(0.3f));
            canvas.Round(Paints.Box(box.Left + i * pitch + gap / 2, box.Top, pitch - gap, box.Height), Math.Min(5, pitch * 0.3f), top, bottom);
        }
    }

    void PaintFill(SKCanvas canvas, SKRect box, RingLook look)
    {
        var (top, bottom) = overheated ? (Col.White, look.bar) : (look.bar, look.barShade);
        // Never narrower than it is high, so that the round ends keep their shape: a fill of 0.01
        // would be 2.2 wide, but is drawn 22 wide.
        var filled = box with { Right = box.Left + Math.Max(box.Height, box.Width * fill) };
        if (overheated) canvas.RoundLine(filled.In(-2), box.Height / 2 + 2, look.glow.Fade(0.8f), 5);
        canvas.Round(filled, box.Height / 2, top, bottom);
        // The bright head fades in over the first 5%, as the filling's end hardly moves there.
        if (!overheated) canvas.Glow(filled.Right - box.Height / 2, box.MidY, 26, Col.White.Fade(Math.Min(1, fill / 0.05f)));
    }
}

/// <summary>What flashes over the ring at a strike.</summary>
public sealed class RingSpine : VndBehaviour
{
    readonly SkeletonGraphic spineLightning, spineLightningBig, spineFireOverheat;
    readonly SkeletonGraphic[] spineFires;
    int nextFire;

    public RingSpine() => Children =
    [
        spineLightning = Effect(0.55f), spineLightningBig = Effect(0.8f), spineFireOverheat = Effect(0.5f),
        .. spineFires = [Effect(0.5f), Effect(0.42f), Effect(0.46f)],
    ];

    static SkeletonGraphic Effect(float zoom) => new() { anchor = new(0.5f, 0.5f), pivot = new(0.5f, 0), zoom = zoom, active = false };

    protected override void Init()
    {
        // One-shot effects hide themselves when they complete. The overheat smoke loops, so it is
        // left out and stays until PlayEffectOverheat turns it off.
        foreach (var child in Children)
            if (child is SkeletonGraphic spine && spine != spineFireOverheat) spine.Complete += _ => spine.active = false;
    }

    public void PlayEffectLightning() => Play(spineLightning, "effects/totem_lightning", "attack_1");
    public void PlayEffectLightningBig() => Play(spineLightningBig, "effects/totem_thunderbolt", "lightning_1");

    public void PlayEffectFire()
    {
        // The three figures take turns, so a quick second strike doesn't cut off the first one's
        // flames.
        nextFire = (nextFire + 1) % spineFires.Length;
        var spine = spineFires[nextFire];
        // The upper bound of Next is exclusive, so the offsets run from -40 to 40 and from -30 to
        // 30.
        spine.anchoredPosition = new(manager.random.Next(-40, 41), manager.random.Next(-30, 31));
        Play(spine, "effects/totem_fire", manager.random.Next(2) == 0 ? "attack_1" : "attack_close");
    }

    public void PlayEffectOverheat(bool isOverHeated)
    {
        // RingHud calls this at each refresh while the ring is shown. Without this check the loop
        // would start over again and again.
        if (isOverHeated == spineFireOverheat.active) return;
        if (isOverHeated) Play(spineFireOverheat, "effects/totem_smoke", "disable_3", loop: true);
        else spineFireOverheat.active = false;
    }

    /// <summary>Greets a rune that was just put on.</summary>
    public void PlayGenericEffect(TotemDataBase ring, bool playSound)
    {
        // Earth and ice have only a sound here, no flash; the ice sound also serves any type not
        // named.
        switch (ring)
        {
            case TotemDataBaseLightning: PlayEffectLightning(); break;
            case TotemDataBaseFire: PlayEffectFire(); break;
        }
        if (playSound) manager.sounds.Add(ring switch
        {
            TotemDataBaseLightning => new SoundEventUiVariedSimple("lightnings", 1),
            TotemDataBaseFire => new SoundEventUiVariedSimple("totemThrows", 1),
            TotemDataBaseEarth => new SoundEventUiVariedSimple("earthRingMeteorImpact", 1),
            _ => new SoundEventUiSimple("totemIceChargeStart", 1),
        });
    }

    static void Play(SkeletonGraphic spine, string figure, string animation, bool loop = false)
    {
        // The figure is set before the animation, which is looked up by name in it.
        spine.art = Graphics.current.Character(figure);
        spine.active = true;
        spine.SetAnimation(animation, loop);
    }
}
