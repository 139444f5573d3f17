using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One gift of the journey: unwrapped, next, or still a promise.</summary>
public sealed class PanelUnlock : Element
{
    public enum Look { COLLECTED, NEXT, LATER }

    /// <param name="progress">Share of the way to the next one.</param>
    public sealed record View(Look look, string reward, string requirement, string sprite, string hero, float progress, string label)
    {
        /// <summary>What a promise is wrapped in.</summary>
        public SKColor paper { get; init; }
    }

    static readonly SKColor woodTop = new(0x5D, 0x45, 0x27), woodBottom = new(0x3E, 0x2D, 0x17), bronze = new(0xB9, 0x8A, 0x4A), moss = new(0x57, 0xA0, 0x4D),
        plum = new(0x5A, 0x3F, 0xA8), ribbon = new(0xE0, 0xA8, 0x4C);

    public View? view { get; set => Set(ref field, value); }

    public static View GetView(Unlock unlock, Simulator sim, Look look)
    {
        if (look == Look.LATER)
            return new(look, LM.Get("UNLOCK_CATEGORY_" + unlock.reward.rewardCategory), "", RewardPictures.Get(unlock.reward.rewardCategory), "", 0, "")
            {
                paper = unlock.reward.rewardCategory switch
                {
                    UnlockReward.RewardCategory.HERO => new(0x3C, 0x62, 0xA8), UnlockReward.RewardCategory.CURRENCY => new(0x96, 0x5A, 0x42),
                    UnlockReward.RewardCategory.NEW_MECHANIC => new(0x36, 0x7C, 0x7C), _ => new(0x80, 0x42, 0x88),
                },
            };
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
        // The wave that is fought isn't beaten yet.
        _ => Math.Max(0, sim.activeWorld.activeChallenge.GetTotWave() - 1),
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
        canvas.RoundLine(box.In(6), 15, bronze.Fade(0.55f), 2.5f);
        PaintPicture(canvas, box, view, 88, bronze, moss);
        canvas.Fit(view.reward, Paints.Box(box.Left + 152, box.Top, box.Width - 250, box.Height - 4),
            Styles.PanelBody.At(36) with { Weight = 900 }, Align.Left);
        var x = box.Right - 56;
        canvas.Disc(x, box.MidY, 30, Col.Ink);
        canvas.Disc(x, box.MidY, 26, Col.Green);
        Icons.Small(canvas, "check", "white", x, box.MidY, 34);
    }

    static void PaintNext(SKCanvas canvas, SKRect box, View view)
    {
        canvas.Glow(box.Left + 80, box.MidY, 150, Col.Gold.Fade(0.5f));
        canvas.Card(box, selected: true);
        PaintPicture(canvas, box, view, 112, Col.Gold.Light(0.3f), plum);
        var x = box.Left + 152;
        canvas.Fit(view.reward, Paints.Box(x, box.Top + 14, box.Width - 180, 48), Styles.CardName.At(38), Align.Left);
        canvas.Fit(view.requirement, Paints.Box(x, box.Top + 62, box.Width - 180, 34), Styles.CardNote.At(26), Align.Left);
        canvas.Bar(Paints.Box(x, box.Top + 102, box.Width - 190, 32), view.progress, Col.Gold, 0, 0, view.label);
    }

    /// <summary>A present that nobody has opened: paper, a ribbon and a bow.</summary>
    static void PaintLater(SKCanvas canvas, SKRect box, View view)
    {
        const float BAND = 34;
        canvas.Round(box, 20, Col.Ink);
        var paper = box.In(4);
        canvas.Round(paper, 16, view.paper.Light(0.1f), view.paper.Shade());
        canvas.Save();
        canvas.ClipRound(paper, 16);
        for (var x = box.Left - 60; x < box.Right; x += 76) canvas.DrawLine(x, box.Bottom, x + 90, box.Top, Paints.Pen(Col.White.Fade(0.05f), 24));
        float knot = box.Right - 84, y = box.MidY;
        canvas.DrawRect(Paints.Box(knot - BAND / 2 - 4, box.Top, BAND + 8, box.Height), Paints.Fill(Col.Ink.Fade(0.35f)));
        canvas.DrawRect(Paints.Box(knot - BAND / 2, box.Top, BAND, box.Height), Paints.Fill(ribbon));
        canvas.Restore();
        canvas.RoundLine(paper.In(2), 14, Col.White.Fade(0.14f), 3);
        for (var side = -1; side <= 1; side += 2)
        {
            using var loop = Paints.SoftPoly(12, knot, y - 6, knot + side * 54, y - 32, knot + side * 54, y + 20, knot, y + 8);
            canvas.DrawPath(loop, Paints.Pen(Col.Ink, 8));
            canvas.DrawPath(loop, Paints.Fill(side < 0 ? ribbon.Light(0.2f) : ribbon));
        }
        canvas.Disc(knot, y, 17, Col.Ink);
        canvas.Disc(knot, y, 13, ribbon.Light(0.35f));
        PaintPicture(canvas, box, view, 88, view.paper.Light(0.45f), view.paper.Mix(Col.Ink, 0.45f));
        canvas.Fit(view.reward, Paints.Box(box.Left + 146, box.Top, 450, box.Height - 4), Styles.PanelBody.At(36) with { Weight = 900 }, Align.Left);
    }

    static void PaintPicture(SKCanvas canvas, SKRect box, View view, float size, SKColor rim, SKColor ground)
    {
        float x = box.Left + 76, y = box.MidY - 2;
        canvas.Disc(x, y, size / 2, Col.Ink);
        canvas.Disc(x, y, size / 2 - 4, rim);
        canvas.Disc(x, y, size / 2 - 11, ground);
        if (view.hero != "") canvas.Owner(Paints.Around(x, y, size - 18), Graphics.current.Character(HeroPortrait.GetFigure(view.hero)), 0);
        else Picture.Draw(canvas, view.sprite, Paints.Around(x, y, size * 0.66f));
    }
}
