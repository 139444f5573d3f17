using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Where the adventure stands: this stage, its waves, the next stage. The strip slides on when a stage is done.</summary>
public sealed class StageProgressionBar : Element
{
    public readonly record struct BossState(bool isBossWave, bool hasBoss, bool isAlive);

    const int WAVES = ChallengeStandard.NUM_WAVES_PER_STAGE;
    const float NODE_DISTANCE = 339, FIRST_NODE = 36.5f, MIDDLE = 50, FIRST_MARK = 84, MARK_PITCH = 22.6f;
    const float TRAY_IN = 34, TRAY_OUT = -12, LABEL_Y = -4.1f;

    readonly Element parentRect, nextTrack, skipStageParent1;
    readonly StageNode[] nodes = [CreateNode(0), CreateNode(1), CreateNode(2)];
    readonly WaveMark[] lineForegrounds = [.. Enumerable.Range(0, WAVES)
        .Select(i => new WaveMark { area = (FIRST_MARK + i * MARK_PITCH, MIDDLE - 9, 17, 18), active = false })];
    readonly Pool<Label> stageSkipTextPool;

    int lastStageNo = int.MinValue, currentStageCounter = -1, targetStage, fromStage;
    float timer, durTimer = 1, currentSpeed, targetSpeed, accel = 10;
    BossState bossState;

    Label lastShownText;
    Sequence? trayAnim;
    bool isStageSkipIndicatorUp;

    public StageProgressionBar()
    {
        Children =
        [
            skipStageParent1 = new SkipTray { anchor = new(0, 1), sizeDelta = new(66, 44), anchoredPosition = new(TRAY_IN, -MIDDLE), active = false },
            new Element
            {
                clip = true,
                Children = [parentRect = new Element { Children = [new StageTrack(),
                    nextTrack = new StageTrack { anchoredPosition = new(NODE_DISTANCE, 0), active = false }, .. lineForegrounds, .. nodes.Reverse()] }],
            },
        ];
        stageSkipTextPool = new(() =>
        {
            var label = new Label { anchor = new(0, 0.6f), sizeDelta = new(44, 32), style = Styles.Number.At(26) };
            skipStageParent1.Add(label);
            return label;
        });
        lastShownText = stageSkipTextPool.Obtain();
    }

    static StageNode CreateNode(int i) => new() { area = (FIRST_NODE + i * NODE_DISTANCE - 35, MIDDLE - 35, 70, 70) };

    /// <summary>The stage that the strip shows. It follows the real one.</summary>
    public int shownStage => currentStageCounter;

    public void SetBar(int totWave, BossState boss)
    {
        int waveNo = ChallengeStandard.GetWaveNo(totWave - 1), stageNo = ChallengeStandard.GetStageNo(totWave - 1);
        if (stageNo != lastStageNo || boss != bossState)
        {
            bossState = boss;
            if (lastStageNo < stageNo)
            {
                // However far the way is, it takes about as long as two stages.
                (targetStage, fromStage) = (stageNo, currentStageCounter);
                targetSpeed = 20 / durTimer * Math.Max(1, stageNo - currentStageCounter);
                accel = 8 * targetSpeed;
            }
            else
            {
                currentStageCounter = targetStage = stageNo;
                fromStage = 0;
                timer = 0;
                SetNodes(stageNo);
                parentRect.SetAnchorPosX(0);
                nextTrack.active = false;
            }
            lastStageNo = stageNo;
        }
        for (var i = 0; i < WAVES; i++) ShowMark(lineForegrounds[i], i <= waveNo, i == waveNo);
    }

    static void ShowMark(WaveMark mark, bool isReached, bool isCurrent)
    {
        mark.isCurrent = isCurrent;
        if (mark.active == isReached) return;
        mark.active = isReached;
        Tweens.Kill(mark);
        if (!isReached) return;
        mark.SetScale(2);
        mark.alpha = 0;
        mark.FadeTo(1, 0.1f);
        mark.ScaleTo(1, 0.2f).SetEase(Ease.InQuart);
    }

    void SetNodes(int stageNo)
    {
        for (var i = 0; i < nodes.Length; i++)
        {
            nodes[i].stage = stageNo + i;
            nodes[i].state = i == 0 ? StageNode.NodeState.Active : i == 1 && bossState.isBossWave ? StageNode.NodeState.Boss : StageNode.NodeState.Inactive;
        }
    }

    protected override void Update(float dt)
    {
        // From half of the way on it slows down.
        if ((timer + currentStageCounter - fromStage) / (targetStage - fromStage) >= 0.5f) targetSpeed = 0;
        if (targetStage - currentStageCounter < 1)
        {
            timer = 0;
            nodes[0].SetScale(1);
            return;
        }
        currentSpeed += Math.Clamp(targetSpeed - currentSpeed, -accel, accel) * dt;
        timer += currentSpeed * dt;
        var steps = (int)MathF.Floor(timer / durTimer);
        if (steps >= 1)
        {
            timer %= durTimer;
            currentStageCounter = Math.Min(currentStageCounter + steps, targetStage);
            SetNodes(currentStageCounter);
        }
        if (currentStageCounter == targetStage) timer = currentSpeed = 0;
        nodes[0].SetScale(Math.Clamp(1 - 100 * timer * timer, 0, 1));
        nodes[2].SetScale(timer >= 0.9f ? Math.Clamp(100 * (timer - 0.9f) * (timer - 0.9f), 0, 1) : 0);
        parentRect.SetAnchorPosX(-NODE_DISTANCE * Math.Clamp(timer, 0, 1));
        nextTrack.active = timer > 0;
    }

    // ---------------------------------------------------------------- stages that were skipped

    public void DoStageSkipAnim1(int skipCount)
    {
        if (isStageSkipIndicatorUp) ReplaceText(skipCount);
        else
        {
            Show(lastShownText, skipCount);
            isStageSkipIndicatorUp = skipStageParent1.active = true;
            skipStageParent1.SetAnchorPosX(TRAY_IN);
            trayAnim = Tweens.Sequence()
                .Append(skipStageParent1.MoveXTo(TRAY_OUT, 0.1f).SetEase(Ease.OutQuint))
                .AppendInterval(1)
                .Append(skipStageParent1.MoveXTo(TRAY_IN, 0.1f).SetEase(Ease.OutQuint))
                .AppendCallback(() => isStageSkipIndicatorUp = skipStageParent1.active = false)
                .SetTarget(this);
            trayAnim.Play();
        }
    }

    /// <summary>The old number flies off, and the tray stays for another second.</summary>
    void ReplaceText(int skipCount)
    {
        var old = lastShownText;
        old.MoveYTo(20, 0.3f).SetEase(Ease.OutQuint);
        old.FadeTo(0, 0.3f).OnComplete(() => stageSkipTextPool.Free(old));
        lastShownText = stageSkipTextPool.Obtain();
        Show(lastShownText, skipCount);
        lastShownText.SetScale(0);
        lastShownText.ScaleTo(1, 0.3f).SetEase(Ease.OutBack);
        if (trayAnim is { IsPlaying: true, Elapsed: < 1 }) trayAnim.Goto(0.2f, andPlay: true);
    }

    static void Show(Label label, int skipCount)
    {
        Tweens.Kill(label);
        (label.text, label.alpha, label.anchoredPosition, label.scale) = ("+" + skipCount, 1, new(25, LABEL_Y), Vector2.One);
    }

    sealed class SkipTray : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box, 14, Col.Ink);
            canvas.Round(box.In(4), 10, Col.Green.Light(0.2f), Col.Green.Shade(0.5f));
        }
    }

    /// <summary>The road from node to node, with a dark place for each wave.</summary>
    sealed class StageTrack : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            var track = new SKRect(FIRST_NODE, MIDDLE - 13, FIRST_NODE + NODE_DISTANCE, MIDDLE + 13);
            canvas.Round(track.In(-4), 17, Col.Ink.Fade(0.85f));
            canvas.Round(track, 13, Col.PanelDeep, Col.Panel);
            for (var i = 0; i < WAVES; i++)
                canvas.Round(Paints.Box(FIRST_MARK + i * MARK_PITCH, MIDDLE - 9, 17, 18), 6, Col.PanelEdge.Fade(0.55f), Col.PanelEdge.Fade(0.4f));
        }
    }

    sealed class WaveMark : Element
    {
        static readonly SKColor current = new(0xFF, 0xE2, 0x7A);

        public bool isCurrent { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (isCurrent) canvas.Glow(box.MidX, box.MidY, 26, Col.Gold.Fade(0.9f));
            canvas.Round(box, 6, isCurrent ? Col.White : Col.Gold.Light(0.15f), isCurrent ? current : Col.Gold.Shade(0.4f));
        }
    }
}

/// <summary>A stage on the strip.</summary>
public sealed class StageNode : Element
{
    public enum NodeState { Inactive, Active, Boss }

    public int stage { get; set => Set(ref field, value); }
    public NodeState state { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        var color = state switch { NodeState.Active => Col.Gold, NodeState.Boss => Col.Red, _ => Col.PanelEdge };
        canvas.Disc(box.MidX, box.MidY, 35, Col.Ink);
        canvas.Disc(box.MidX, box.MidY, 30.5f, color.Light(0.35f));
        canvas.Disc(box.MidX, box.MidY + 2, 29, color.Shade(0.25f));
        // The great bosses wear a crown.
        if (stage > 0 && ChallengeStandard.IsBossEpicWave(stage * ChallengeStandard.NUM_WAVES_PER_STAGE))
            Icons.Symbol(canvas, "crown", "gold", box.MidX, box.MidY - 33, 34, 3.6f);
        canvas.Fit(stage.ToString(LM.culture), Paints.Around(box.MidX, box.MidY + 2, 54), Styles.Number.At(stage < 100 ? 32 : 28));
    }
}
