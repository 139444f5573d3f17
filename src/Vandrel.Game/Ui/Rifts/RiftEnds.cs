/*
 * Shows how a rift ended, with one popup for a win and one for a loss. Show takes the mood from
 * the rift, fills the texts and sets out up to five heroes; InitStrings gives the fixed labels
 * apart from that. Each popup has its own Ground, which paints the backdrop from its mood, and the
 * sheet in front reads that same mood. The win also pictures the gift and, when dust was earned,
 * lets the quest slider climb; the loss shows how far the team came and a hint if there is one.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Won: the gate stands open, and what it gives pours out over the team.</summary>
public sealed class PanelRiftWin : RiftPopup
{
    /// <summary>
    /// Filled by team index: the first two flank the middle, the next two stand farther out and a
    /// little higher, and the fifth takes the centre.
    /// </summary>
    static readonly (float x, float feet, bool flip)[] places = [(404, 1250, false), (676, 1250, true), (190, 1215, false), (892, 1215, true),
        (540, 1268, false)];

    readonly HeroAnimation[] heroes = [.. places.Select(static at => new HeroAnimation { area = (at.x - 150, at.feet - 420, 300, 420), zoom = 0.86f })];
    readonly Ground ground;
    readonly Label textReward, textBest;
    readonly Painting sheet, imageReward;
    readonly RiftQuestSlider slider;
    GateGift? gift;

    public readonly GameButton button, shareButton;

    public PanelRiftWin() : base(Mood.Plain)
    {
        popupRect.Add(ground = new Ground());
        foreach (var hero in heroes) popupRect.Add(hero);
        textHeader.active = false;
        popupRect.Add(textTitle = new Label { area = (100, 46, 880, 170), style = Styles.Display.At(164) with { Bottom = Col.Hex("#7CFFE6") } });
        popupRect.Add(textBest = new Label { area = (140, 238, 800, 60), style = Styles.Number.At(44) });
        // textReward and slider take the same strip below the picture; Show makes one of them
        // active and hides the other.
        popupRect.Add(sheet = new Painting((c, r) => c.Slab(r, ground.mood, 40))
        {
            area = (60, 1330, 960, 320),
            Children =
            [
                imageReward = new Painting((c, r) => gift?.Paint(c, r, Align.Centre)) { area = (180, 20, 600, 170) },
                textReward = new Label { area = (60, 192, 840, 100), style = Styles.PanelBody.At(42), wrap = true },
                slider = new RiftQuestSlider { area = (50, 186, 860, 120) },
            ],
        });
        popupRect.Add(shareButton = new GameButton { area = (250, 1700, 150, 150), look = "blue", symbol = "share/white" });
        popupRect.Add(button = new GameButton { area = (320, 1700, 440, 150), look = "green" });
    }

    public readonly Label textTitle;

    public void InitStrings() => (textTitle.text, button.label) = (LM.Get("UI_CHALLENGE_WIN"), LM.Get("UI_COLLECT"));

    /// <param name="dust">What was there, what comes, and what the quest wants; none if the gate gives something else.</param>
    public void Show(ChallengeRift rift, IReadOnlyList<Hero> team, (double collected, double gain, double required)? dust, bool canShare)
    {
        ground.mood = rift.IsCursed ? Mood.Cursed : Mood.Plain;
        gift = GateGift.Of(rift);
        // The sheet reads ground.mood and the picture reads gift, both from outside themselves, so
        // each has to be told to paint again.
        sheet.Repaint();
        imageReward.Repaint();
        textReward.active = dust == null;
        // Set with or without dust, so the rift must have an unlock in either case.
        textReward.text = rift.unlock!.reward.GetRewardedString();
        textBest.text = GateRow.GetBestTime(rift);
        shareButton.active = canShare;
        // Makes room for the share button, which spans 250 to 400; alone, the button is wider and
        // centred on 540.
        button.area = canShare ? (420, 1700, 400, 150) : (320, 1700, 440, 150);
        slider.active = dust != null;
        for (var i = 0; i < heroes.Length; i++)
        {
            heroes[i].active = i < team.Count;
            if (i < team.Count) heroes[i].SetHeroAnimation(team[i].GetId(), team[i].GetData().GetDataBase().equippedSkin.index);
        }
        if (dust is not { } quest) return;
        // The old amount stands for 0.8 seconds, then share runs from 0 to 1 within a second. With
        // 40 collected, a gain of 20 and 100 required, the slider waits at 40, passes 50 at half
        // the share and ends at 60.
        slider.SetSlider(quest.collected, quest.required);
        Tweens.Sequence().AppendInterval(0.8f)
            .Append(Tweens.To(() => 0f, share => slider.SetSlider(quest.collected + quest.gain * share, quest.required), 1, 1))
            .SetTarget(this).Play();
    }

    sealed class Ground : Element
    {
        public Mood mood { get; set => Set(ref field, value); } = Mood.Plain;

        /// <summary>
        /// The painter is static and learns the mood from the key alone, so whatever else should
        /// alter the picture has to go into the key too. The word beside the mood keeps this key
        /// apart from the one the losing Ground uses.
        /// </summary>
        public override void Paint(SKCanvas c, SKRect box) => Sprite.Draw(c, ("victory", mood), box, 0, static (c, box, key) =>
        {
            var mood = key.mood;
            c.Night(box, mood);
            c.Glow(540, 760, 1000, mood.edge.Fade(0.7f));
            c.Rays(540, 760, 1300, mood.glow, 22);
            for (var side = -1; side <= 1; side += 2)
            {
                c.Cluster(540 + side * 470, 1200, 620, mood.edge, mood.glow, 5, side * 7);
                c.Cluster(540 + side * 350, 1210, 300, mood.glow, mood.edge, 3, side * 12);
            }
            c.Gate(540, 1170, 860, mood, GateState.Chosen, 0.9f);
            // The dust: a river of light that ends at their feet.
            for (var i = 0; i < 260; i++)
            {
                // t is the way down from the gate: the stream reaches 40 to either side at t = 0
                // and y 800, 170 at t = 0.5 and y 945, and 560 at t = 1 and y 1230. The sine lifts
                // the middle of the path, and the end is as wide as the pool of light painted
                // below.
                float t = Paints.Rnd(i, 91), x = 540 + (Paints.Rnd(i, 92) - 0.5f) * 2 * (40 + t * t * 520), y = 800 + t * 430 - MathF.Sin(t * MathF.PI) * 70,
                    r = 2 + 6 * Paints.Rnd(i, 93);
                if (i % 9 == 0) c.Twinkle(x, y, r * 3.4f, mood.glow);
                else c.Disc(x, y, r, (i % 2 == 0 ? Crystal.Moon : mood.glow).Fade(0.5f + 0.5f * t));
            }
            c.DrawOval(540, 1236, 560, 74, Paints.Fill(new(540, 1236), 560, [Crystal.Moon, mood.glow, mood.glow.WithAlpha(0)], [0, 0.4f, 1]));
        });
    }
}

/// <summary>Lost: something sits in the gate and grins.</summary>
public sealed class PanelRiftLose : RiftPopup
{
    static readonly SKColor eyes = Col.Hex("#FFD27A");

    readonly SkeletonGraphic[] heroes = [.. Enumerable.Range(0, 5).Select(static _ => new SkeletonGraphic { zoom = 0.84f, timeScale = 0.3f })];
    readonly Ground ground;
    readonly Label textTitle, textComfort, textHint;
    readonly Bar fillMask;
    readonly Painting sheet;

    public readonly GameButton button;

    public PanelRiftLose() : base(Mood.Cursed)
    {
        textHeader.active = false;
        popupRect.Add(ground = new Ground());
        foreach (var hero in heroes) popupRect.Add(hero);
        popupRect.Add(textTitle = new Label { area = (100, 64, 880, 160), style = Styles.Display.At(140) with { Bottom = Col.Hex("#FFB08A") } });
        popupRect.Add(textComfort = new Label { area = (100, 250, 880, 56), style = Styles.PanelBody.At(38).With(Mood.Cursed.text) });
        popupRect.Add(sheet = new Painting((c, r) => c.Slab(r, ground.mood, 40))
        {
            area = (60, 1320, 960, 330),
            Children = [fillMask = new Bar { area = (50, 40, 860, 76), color = Col.Gold },
                textHint = new Label { area = (60, 140, 840, 170), style = Styles.PanelBody.At(38), wrap = true }],
        });
        popupRect.Add(button = new GameButton { area = (320, 1700, 440, 150), look = "blue" });
    }

    public void InitStrings() => button.label = LM.Get("UI_OKAY");

    public void Show(ChallengeRift rift, IReadOnlyList<Hero> team, string hint)
    {
        (textTitle.text, textComfort.text) = PanelChallengeLose.GetNews(rift);
        ground.mood = rift.IsCursed ? Mood.Cursed : Mood.Plain;
        // The cast makes this a division of floats. At wave 7 of 20 the bar stands at 0.35 and the
        // text names 6; at wave 0 the text stays at 0 rather than -1.
        fillMask.value = rift.GetTotWave() / (float)rift.GetTargetTotWave();
        fillMask.text = LM.GetFormat("UI_CHALLENGE_LOSE_DESC", Math.Max(0, rift.GetTotWave() - 1), rift.GetTargetTotWave());
        textHint.text = hint;
        // Without a hint the sheet ends just under the bar, which reaches down to 116.
        sheet.area = (60, 1320, 960, hint == "" ? 160 : 330);
        for (var i = 0; i < heroes.Length; i++)
        {
            heroes[i].active = i < team.Count;
            if (i >= team.Count) continue;
            // Centres the row on 540 for any number: five stand at 140, 340, 540, 740 and 940, two
            // at 440 and 640. The 2f keeps the half step that an even team needs.
            var x = 540 + (i - (team.Count - 1) / 2f) * 200;
            heroes[i].area = (x - 150, 1250 - 420 + i % 2 * 18, 300, 420);
            heroes[i].art = Graphics.current.Character(HeroPortrait.GetFigure(team[i].GetId()));
            heroes[i].skinIndex = team[i].GetData().GetDataBase().equippedSkin.index;
            heroes[i].SetAnimation("hit", true);
        }
    }

    sealed class Ground : Element
    {
        public Mood mood { get; set => Set(ref field, value); } = Mood.Cursed;

        public override void Paint(SKCanvas c, SKRect box) => Sprite.Draw(c, mood, box, 0, static (c, box, mood) =>
        {
            var light = mood == Mood.Cursed ? Crystal.Curse : mood.edge;
            c.Night(box, mood);
            c.Glow(540, 720, 900, light.Fade(0.6f));
            for (var side = -1; side <= 1; side += 2)
                c.Cluster(540 + side * 480, 1200, 560, light.Mix(mood.slab, 0.45f), light.Mix(mood.slab, 0.7f), 5, side * 9);
            c.Gate(540, 1150, 800, mood, GateState.Shut);
            // A face that only a curse could love.
            c.Glow(540, 810, 260, light.Fade(0.9f));
            for (var side = -1; side <= 1; side += 2)
            {
                // side mirrors the four corners about 540, with the outermost one highest at 730.
                // The path is disposed at the end of each turn.
                using var eye = Paints.Poly(540 + side * 30, 800, 540 + side * 128, 730, 540 + side * 112, 812, 540 + side * 66, 836);
                c.DrawPath(eye, Paints.Fill(eyes));
                c.Oval(540 + side * 78, 794, 9, 24, mood.night);
            }
            // The first eight points zigzag from left to right as teeth, the last three close the
            // jaw below.
            using var grin = Paints.Poly(420, 880, 460, 906, 492, 886, 524, 916, 556, 890, 588, 914, 622, 886, 660, 880, 620, 962, 540, 984, 460, 962);
            c.DrawPath(grin, Paints.Fill(eyes));
        });
    }
}
