/*
 * Shows a challenge against the clock: its title, wave progress, remaining time, gold, time shield
 * and idle gain. Refresh reads the simulation and passes the numbers to SetProgress and SetTime,
 * which rewrite texts only after a change and start two glow timers. Update, driven separately,
 * runs these timers down and turns them into alpha and scale. InitStrings resets the remembered
 * values, so that the next Refresh writes title, progress and gold anew.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The bar of runs against the clock.</summary>
public sealed class PanelTopHudChallenge : VndBehaviour
{
    /// <summary>
    /// Both glow timers count down from their period to 0, so the time since the start is the
    /// period minus the timer.
    /// </summary>
    const float glowPeriod = 1.6f, glowTransitionPeriod = 0.3f, timeGlowPeriod = 1, timeGlowTransitionPeriod = 0.3f, TIME_GLOW_ALPHA = 0.9f;
    /// <summary>
    /// From 9 seconds down the countdown is heard and seen, which keeps the large number to a
    /// single digit.
    /// </summary>
    const int ALARM = 9;

    public readonly Chip textModeName;
    public readonly Element battle;
    public readonly MenuShowCurrency gold;
    public readonly Picture imageTimeHolder;
    readonly Scaler barProgress;
    readonly Label textProgress, textTime, textTimeGlow0, textIdleGain;
    readonly WaveGlow imageGlow;

    int currentWaveOld, timeInSecondsOld, shownTarget = -1, shownTitle = -1;
    float glowTimer, timeGlowTimer;
    /// <summary>
    /// NaN differs from every number, itself included, so the next amount is always written.
    /// </summary>
    double shownGold = double.NaN;

    public PanelTopHudChallenge() => Children =
    [
        textModeName = new Chip { area = (24, 20, 300, 52) },
        barProgress = new Scaler { area = (344, 24, 392, 44), color = Col.Gold },
        imageGlow = new WaveGlow { area = (344, 24, 392, 44), alpha = 0 },
        textProgress = new Label { area = (344, 24, 392, 44), style = Styles.Label.At(28) },
        new Picture { area = (816, 16, 240, 60), sprite = "plate" },
        new Picture { area = (804, 9, 74, 74), sprite = "clock/clock" },
        textTime = new Label { area = (880, 16, 156, 60), style = Styles.Number.At(32), steady = true },
        imageTimeHolder = new Picture { area = (1010, 56, 40, 40), sprite = "shield/steelblue", active = false },
        battle = new Element
        {
            Children =
            [
                gold = new MenuShowCurrency { area = (386, 114, 308, 72) },
                textIdleGain = new Label { area = (386, 194, 308, 34), style = Styles.Label.With(Col.Lime), active = false },
                textTimeGlow0 = new Label { anchor = new(0.5f, 1), sizeDelta = new(400, 300), anchoredPosition = new(0, -380), style = Styles.Display.At(230),
                    steady = true, active = false },
            ],
        },
    ];

    public void InitStrings()
    {
        shownTitle = shownTarget = -1;
        shownGold = double.NaN;
        textIdleGain.text = LM.Get("UI_IDLE_GAIN");
    }

    public void Refresh(Simulator sim, ChallengeWithTime challenge, float dt)
    {
        var world = sim.activeWorld;
        if (challenge.HasTargetTotWave()) SetProgress(challenge.GetTotWave(), challenge.GetTargetTotWave());
        // A paused world passes a step of 0, which keeps the countdown sound silent in SetTime.
        SetTime(Math.Max(0, challenge.dur - challenge.timeCounter), sim.isActiveWorldPaused ? 0 : dt);

        // Timed challenges are numbered from 1, so id 0 gives title 1. Title 0 stands for other
        // kinds, which keep the plain name of the mode.
        var title = challenge is TimeChallenge timed ? timed.id + 1 : 0;
        if (title != shownTitle)
        {
            shownTitle = title;
            textModeName.Show(world.gameMode);
            if (title > 0) textModeName.text = LM.Get("STAGE_TIME_CHALLENGE", title);
        }
        if (world.gold.GetAmount() is var amount && amount != shownGold)
            gold.SetCurrency(CurrencyType.GOLD, GameMath.GetFlooredDoubleString(shownGold = amount), false, world.gameMode);
        imageTimeHolder.active = challenge.timeShield > 0;
        textIdleGain.active = world.IsIdleGainActive();
    }

    public void SetProgress(int currentWave, int totWave)
    {
        // The text stops at the target, so wave 12 of 10 reads 10 / 10.
        if (currentWave != currentWaveOld || totWave != shownTarget) textProgress.text = $"{Math.Min(totWave, currentWave)} / {totWave}";
        shownTarget = totWave;
        // Max keeps a target of 0 from dividing by zero, and the clamp keeps the bar within its
        // frame.
        barProgress.SetScale(Math.Clamp(currentWave / (float)Math.Max(1, totWave), 0, 1));
        // Only a rise lights the glow; a fall back to an earlier wave, as on a new run, is just
        // remembered.
        if (currentWave > currentWaveOld) glowTimer = glowPeriod;
        currentWaveOld = currentWave;
    }

    public void SetTime(float timeInSeconds, float dt)
    {
        var s = (int)MathF.Floor(timeInSeconds);
        // timeInSecondsOld starts at 0, so a first time of 0 would look unchanged; the empty text
        // catches that case.
        if (s != timeInSecondsOld || textTime.text == "") textTime.text = GameMath.GetTimeString(s);
        if (s <= ALARM)
        {
            // Adding the step gives the time before it: 8.98 left after a step of 0.03 was 9.01,
            // so a whole second was crossed and the sound plays once.
            if (s < MathF.Floor(timeInSeconds + dt)) manager.AddUiSound("uiTimeChallengeCountdown");
            if (s < timeInSecondsOld)
            {
                textTimeGlow0.text = s.ToString(LM.culture);
                timeGlowTimer = timeGlowPeriod;
            }
        }
        timeInSecondsOld = s;
    }

    protected override void Update(float dt)
    {
        // A new wave keeps the light on instead of starting it again.
        glowTimer = Math.Max(0, glowTimer - dt);
        // The light rises over the first 0.3 s and falls over the last: a timer of 1.45 gives 0.5,
        // one of 0.15 again 0.5. Max keeps a light that is already on from dropping when the timer
        // starts over.
        imageGlow.alpha = glowTimer < glowTransitionPeriod ? glowTimer / glowTransitionPeriod
            : Math.Max(imageGlow.alpha, Math.Min(1, (glowPeriod - glowTimer) / glowTransitionPeriod));

        textTimeGlow0.active = timeGlowTimer > 0;
        if (!textTimeGlow0.active) return;
        // The number grows from half size to 1.25, fast at first.
        textTimeGlow0.SetScale(0.5f + 0.75f * Easing.At(Ease.OutCirc, (timeGlowPeriod - timeGlowTimer) / timeGlowPeriod));
        timeGlowTimer -= dt;
        const float fadeOut = timeGlowPeriod - timeGlowTransitionPeriod;
        // It fades in over 0.3 s and out over the remaining 0.7 s: a timer of 0.85 and one of 0.35
        // both give half of 0.9. Max(0) covers the last step, which may take the timer below zero.
        textTimeGlow0.alpha = TIME_GLOW_ALPHA * (timeGlowTimer < fadeOut ? Math.Max(0, timeGlowTimer / fadeOut)
            : Math.Min(1, (timeGlowPeriod - timeGlowTimer) / timeGlowTransitionPeriod));
    }

    sealed class WaveGlow : Element
    {
        public override void Paint(SkiaSharp.SKCanvas canvas, SkiaSharp.SKRect box)
        {
            // The radius grows by as much as the box, so both lines run parallel to the bar's
            // round ends.
            canvas.RoundLine(box.In(-3), box.Height / 2 + 3, Col.White.Fade(0.9f), 5);
            canvas.RoundLine(box.In(-9), box.Height / 2 + 9, Col.Gold.Fade(0.45f), 9);
        }
    }
}
