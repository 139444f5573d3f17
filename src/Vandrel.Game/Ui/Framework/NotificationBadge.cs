/*
 * Draws a count that pops up, bumps and shrinks away as numNotifications changes. The setter picks
 * the movement and starts it through Animate; Update then carries the scale from scaleFirst to
 * scaleGoal. Init sets the count to 0, so a count given before it is lost. Set exclamationOnly
 * before the count, because the label is made in that setter.
 */
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Red count on a corner: something waits here.</summary>
public sealed class NotificationBadge : Element
{
    const float AnimPeriod = 0.7f;

    string label = "";
    float scaleFirst, scaleGoal, animTimer = AnimPeriod, animPeriod = AnimPeriod;

    public bool exclamationOnly { get; set; }

    public int numNotifications
    {
        get;
        set
        {
            var old = field;
            field = value;
            // What goes keeps its last number until it is gone.
            if (value > 0) Set(ref label, exclamationOnly ? "!" : value.ToString());
            if (old < 1 && value > 0) Animate(1, false);
            if (value > 0 && value != old) Animate(1, true);
            else if (old > 0 && value < 1) Animate(0, false);
        }
    }

    protected override void Init()
    {
        numNotifications = 0;
        ResetScale();
    }

    public void ResetScale()
    {
        scale = default;
        animPeriod = animTimer = AnimPeriod;
        scaleGoal = 0;
    }

    void Animate(float goal, bool bump)
    {
        scaleFirst = scale.X;
        scaleGoal = goal;
        // A change from 0 to 3 calls Animate twice; the bump returns here and the growth goes on.
        // From 3 to 4 at rest, start and goal are both 1, which Update shows as a swell to 1.2 and
        // back in 0.35 s.
        if (bump && animTimer < animPeriod) return;
        animTimer = 0;
        animPeriod = bump || scale.X > goal ? AnimPeriod / 2 : AnimPeriod;
    }

    protected override void Update(float dt)
    {
        if (animTimer > animPeriod + dt)
        {
            this.SetScale(scaleGoal);
            return;
        }
        animTimer += dt;
        float t = Math.Clamp(animTimer / animPeriod, 0, 1), way = scaleGoal - scaleFirst;
        this.SetScale(way == 0 ? scaleGoal + 0.2f * Easing.At(Ease.OutSine, t < 0.5f ? t * 2 : 2 - t * 2)
            : way < 0 ? Math.Max(scaleGoal, scaleFirst + way * Easing.At(Ease.InBack, t))
            : scaleFirst + way * Easing.At(Ease.OutBounce, t));
    }

    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Badge(box.MidX, box.MidY, label, box.Height);
}
