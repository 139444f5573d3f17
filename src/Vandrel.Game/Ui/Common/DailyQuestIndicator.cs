/*
 * Builds a button whose face holds a progress disc, an icon and a check mark, added in that order.
 * Callers drive it through SetProgress or SetEmpty; both overwrite the fill, the mark and the
 * icon's greyness, so either may follow the other. A change in progress also sets off a short pop
 * with a white flash.
 */
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Round button whose rim fills with the progress of a quest or a feast.</summary>
public sealed class DailyQuestIndicator : Element
{
    readonly Disc disc;
    readonly Picture dailyIcon;
    readonly Picture checkMark;
    Sequence? tween;

    public DailyQuestIndicator()
    {
        Add(button = new GameButton());
        button.face.Add(disc = new Disc());
        button.face.Add(dailyIcon = new Picture { insets = (22, 22, 22, 22) });
        button.face.Add(checkMark = new Picture { anchor = new(1, 0), sizeDelta = new(44, 44), anchoredPosition = new(-12, 14), sprite = "check/green",
            active = false });
    }

    public GameButton button { get; }
    public string icon { set => dailyIcon.sprite = value; }

    /// <summary>The progress seen last.</summary>
    public int lastProgress { get; private set; }

    public void SetProgress(int progress, int goal, bool canCollect)
    {
        // Has to be compared before lastProgress is overwritten, or no change would be seen. The
        // first call pops as well, unless its progress is 0.
        if (progress != lastProgress) PopAnim();
        lastProgress = progress;
        // Max keeps a goal of 0 from dividing by zero, and the clamp ends at a full rim: 3 of 4
        // gives 0.75, 7 of 5 gives 1.
        disc.fill = Math.Clamp(progress / (float)Math.Max(1, goal), 0, 1);
        checkMark.active = canCollect;
        dailyIcon.grey = 0;
    }

    /// <summary>There is nothing to do at the moment.</summary>
    public void SetEmpty()
    {
        // lastProgress is left as it was, so the next SetProgress pops only if its number differs
        // from the one before the pause.
        disc.fill = 0;
        checkMark.active = false;
        dailyIcon.grey = 0.9f;
    }

    public void PopAnim()
    {
        // A pop that is still running starts over, so that two sequences don't pull at the same
        // scale and flash.
        if (tween is { IsPlaying: true })
        {
            tween.Restart();
            return;
        }
        tween = Tweens.Sequence()
            .Append(this.PunchScale(new(0.1f, 0.2f), 0.2f))
            .Join(Tweens.To(() => disc.white, v => disc.white = v, 0.8f, 0.15f).SetEase(Ease.InQuart))
            .Append(Tweens.To(() => disc.white, v => disc.white = v, 0, 0.05f))
            .SetTarget(disc);
        tween.Play();
    }

    sealed class Disc : Element
    {
        public float fill { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            float x = box.MidX, y = box.MidY, r = box.Width / 2;
            canvas.Disc(x, y + 5, r + 2, Col.Ink.Fade(0.4f));
            canvas.Disc(x, y, r, Col.Ink);
            canvas.Disc(x, y, r - 5, Col.PanelEdge.Shade(0.3f));
            // Starts at twelve o'clock and runs clockwise: a fill of 0.25 sweeps 90 degrees.
            if (fill > 0) canvas.DrawArc(Paints.Around(x, y, (r - 9) * 2), -90, 360 * fill, false, Paints.Pen(Col.Green, 9));
            canvas.Disc(x, y, r - 15, Col.PanelDeep);
        }
    }
}
