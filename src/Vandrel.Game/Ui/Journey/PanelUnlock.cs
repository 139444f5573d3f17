using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One gift of the journey: unwrapped, next, or still a promise.</summary>
public sealed class PanelUnlock : Element
{
    public enum Look { COLLECTED, NEXT, LATER }

    /// <param name="progress">Share of the way to the next one.</param>
    public sealed record View(Look look, string reward, string requirement, string sprite, string hero, float progress, string label);

    static readonly SKColor woodTop = new(0x5D, 0x45, 0x27), woodBottom = new(0x3E, 0x2D, 0x17), bronze = new(0xB9, 0x8A, 0x4A), moss = new(0x57, 0xA0, 0x4D),
        plum = new(0x5A, 0x3F, 0xA8), stone = new(0x7A, 0x6F, 0xA8), faded = new(0x4A, 0x3F, 0x68);

    public View? view { get; set => Set(ref field, value); }

    public static View GetView(Unlock unlock, Simulator sim, Look look)
    {
        if (look == Look.LATER)
            return new(look, LM.Get("UNLOCK_CATEGORY_" + unlock.reward.rewardCategory), "", RewardPictures.Get(unlock.reward.rewardCategory), "", 0, "");
        var isReady = unlock.IsReqSatisfied(sim);
        int progress = GetProgress(unlock, sim), cap = Math.Max(1, unlock.GetReqAmount());
        // The first slot brings all of it.
        var reward = unlock.reward is UnlockRewardMythicalArtifactSlot && sim.artifactsManager.NumArtifactSlotsMythical == 0
            ? LM.Get("UNLOCK_REWARD_MYTH_ART_FIRST") : unlock.GetRewardString();
        return new(look, reward, isReady ? unlock.GetReqSatisfiedString() : unlock.GetReqString(),
            RewardPictures.Get(unlock.reward), unlock.reward is UnlockRewardHero hero ? hero.heroId : "", isReady ? 1 : Math.Min(1, progress / (float)cap),
            // The way there counts from the start of the run, this from the best of all.
            unlock.req is UnlockReqReachStage && progress > sim.activeWorld.GetStageNumber() ? LM.GetFormat("UI_UNLOCK_BEST", Math.Min(progress, cap), cap)
                : $"{Math.Min(progress, cap)} / {cap}");
    }

    static int GetProgress(Unlock unlock, Simulator sim) => unlock.req switch
    {
        UnlockReqReachStage => sim.activeWorld.maxStageReached,
        UnlockReqReachHeroLevel => sim.activeWorld.maxHeroLevelReached,
        _ => Math.Max(0, sim.activeWorld.activeChallenge.GetTotWave()),
    };

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        switch (view?.look)
        {
            case Look.COLLECTED: PaintCollected(canvas, box, view); break;
            case Look.NEXT: PaintNext(canvas, box, view); break;
            case Look.LATER: PaintLater(canvas, box, view); break;
        }
    }

    static void PaintCollected(SKCanvas canvas, SKRect box, View view)
    {
        canvas.Round(box, 20, Col.Ink);
        canvas.Round(box.In(4), 16, woodTop, woodBottom);
        canvas.RoundLine(box.In(6), 15, bronze.Fade(.55f), 2.5f);
        PaintPicture(canvas, box, view, 88, bronze, moss);
        canvas.Fit(view.reward, Paints.Box(box.Left + 152, box.Top, box.Width - 250, box.Height - 4),
            Styles.PanelBody.At(36) with { Weight = 900 }, Align.Left);
        float x = box.Right - 56;
        canvas.Disc(x, box.MidY, 30, Col.Ink);
        canvas.Disc(x, box.MidY, 26, Col.Green);
        Icons.Small(canvas, "check", "white", x, box.MidY, 34);
    }

    static void PaintNext(SKCanvas canvas, SKRect box, View view)
    {
        canvas.Glow(box.Left + 80, box.MidY, 150, Col.Gold.Fade(.5f));
        canvas.Card(box, selected: true);
        PaintPicture(canvas, box, view, 112, Col.Gold.Light(.3f), plum);
        var x = box.Left + 152;
        canvas.Fit(view.reward, Paints.Box(x, box.Top + 14, box.Width - 180, 48), Styles.CardName.At(38), Align.Left);
        canvas.Fit(view.requirement, Paints.Box(x, box.Top + 62, box.Width - 180, 34), Styles.CardNote.At(26), Align.Left);
        canvas.Bar(Paints.Box(x, box.Top + 102, box.Width - 190, 32), view.progress, Col.Gold, 0, 0, view.label);
    }

    static void PaintLater(SKCanvas canvas, SKRect box, View view)
    {
        canvas.Card(box, locked: true);
        var x = box.Left + 76;
        canvas.Disc(x, box.MidY - 2, 44, Col.Ink.Fade(.6f));
        canvas.Disc(x, box.MidY - 2, 39, stone);
        Icons.Symbol(canvas, view.sprite[..view.sprite.IndexOf('/')], "dark", x, box.MidY - 2, 56);
        canvas.Fit(view.reward, Paints.Box(box.Left + 146, box.Top, 520, 108), Styles.CardName.At(36).With(faded), Align.Left);
        Icons.Symbol(canvas, "lock", "lock", box.Right - 56, box.MidY - 2, 50);
    }

    static void PaintPicture(SKCanvas canvas, SKRect box, View view, float size, SKColor rim, SKColor ground)
    {
        float x = box.Left + 76, y = box.MidY - 2;
        canvas.Disc(x, y, size / 2, Col.Ink);
        canvas.Disc(x, y, size / 2 - 4, rim);
        canvas.Disc(x, y, size / 2 - 11, ground);
        if (view.hero != "") canvas.Owner(Paints.Around(x, y, size - 18), Graphics.current.Character(HeroPortrait.GetFigure(view.hero)), 0);
        else Picture.Draw(canvas, view.sprite, Paints.Around(x, y, size * .66f));
    }
}
