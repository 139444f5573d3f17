using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The next gift, and how far ahead it waits.</summary>
public sealed class PanelNextUnlockStage : Element
{
    const int ALL_COLLECTED = -1;

    readonly Picture imageReward;
    readonly Label textNextUnlock;

    public PanelNextUnlockStage() => Children =
    [
        new Picture { sprite = "plate" },
        new Ahead { area = (-56, 12, 50, 36) },
        imageReward = new Picture { area = (-12, -10, 80, 80) },
        textNextUnlock = new Label { style = Styles.Number.At(28), wrap = true },
    ];

    /// <param name="stage">-1 when every gift has been collected.</param>
    /// <param name="sprite">The gift's own picture.</param>
    public void Show(int stage, int shownStage, string sprite)
    {
        var isDone = stage == ALL_COLLECTED;
        imageReward.active = !isDone;
        imageReward.sprite = sprite;
        textNextUnlock.insets = isDone ? (18, 0, 18, 0) : (70, 0, 16, 0);
        textNextUnlock.text = isDone ? LM.Get("ALL_QUESTS_COMPLETE") : LM.Get("UI_REWARD_STAGES_LEFT", Math.Max(1, stage - shownStage));
    }

    /// <summary>The strip's road goes on to it.</summary>
    sealed class Ahead : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            for (var i = 0; i < 3; i++)
            {
                canvas.Disc(box.Left + 8 + i * 17, box.MidY, 7, Col.Ink);
                canvas.Disc(box.Left + 8 + i * 17, box.MidY, 4, Col.Gold);
            }
        }
    }
}

/// <summary>Unrolls when the player has come farther than ever.</summary>
public sealed class MaxStageReachedBanner : Element
{
    const float TAIL = 44, ROLLED_WIDTH = 40;

    readonly Ribbon banner;
    readonly Label text;

    public MaxStageReachedBanner() => Add(banner = new Ribbon
    {
        anchor = new(0, 0.5f), pivot = new(0, 0.5f), anchoredPosition = new(TAIL, 0), tone = Tone.Gold, active = false,
        Children = [new Element { clip = true, Children = [text = new Label { anchor = new(0.5f, 0.5f), style = Styles.Title, wrap = true }] }],
    });

    public string label { set => text.text = value; }

    /// <summary>It happened while the player looked at something else.</summary>
    bool isDue;

    protected override void Init()
    {
        banner.SetScale(0);
        banner.sizeDelta = new(ROLLED_WIDTH, height);
        text.sizeDelta = new(width - 2 * TAIL - 10, height);
        text.fontSize = height * 0.37f;
    }

    /// <param name="isSeen">Whether the player looks at the adventure's fight.</param>
    public void UpdateBanner(Simulator sim, bool isSeen)
    {
        // The next run begins without it.
        isDue = (isDue || sim.outbox.adventureMaxStageJustReached) && sim.maxStageReachedInCurrentAdventure;
        if (!isDue || !isSeen) return;
        isDue = false;
        Unroll();
    }

    public void Unroll()
    {
        Tweens.Kill(this);
        banner.active = true;
        Tweens.Sequence()
            .Append(banner.ScaleTo(1, 0.1f))
            .Append(banner.SizeTo(new(width - 2 * TAIL, height), 0.4f).SetEase(Ease.OutBack))
            .AppendInterval(3.5f)
            .Append(banner.SizeTo(new(ROLLED_WIDTH, height), 0.2f).SetEase(Ease.InBack))
            .Append(banner.ScaleTo(0, 0.1f))
            .AppendCallback(() => banner.active = false)
            .SetTarget(this).Play();
    }
}
