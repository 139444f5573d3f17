/*
 * Shows what the active world earned while the game was closed, and sends the collect command when
 * the button is clicked. OfflineEarningsScreen fills its panel on Enter and again from Refresh
 * whenever the world's offline gold differs from the amount last shown. PanelOfflineEarnings lays
 * out the texts and two drawn parts: NightWalk paints the road with up to three walking heroes,
 * and CoinHeap counts the gold up over a pile of coins. A heap's sprite has to be set before its
 * count starts, because the count hands the sprite on to the label.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the team did while the game was closed.</summary>
public sealed class PanelOfflineEarnings : Popup
{
    public readonly GameButton gameButton;
    public readonly Chip textMode;
    public readonly Label textStageInfo, textReward;
    public readonly NightWalk imageStageProgression;
    public readonly CoinHeap textGold;

    public PanelOfflineEarnings() : base((70, 380, 940, 1180), 720, Tone.Gold)
    {
        buttonCloseBg.Add(new Sunbeams());
        // Later children lie over earlier ones: the mode chip is listed after the walk and the
        // reward text after the heap, since both sit inside those areas.
        popupRect.Add(new Element
        {
            Children =
            [
                imageStageProgression = new NightWalk { area = At(104, 474, 872, 360) },
                textMode = new Chip { area = At(124, 492, 240, 52) },
                textStageInfo = new Label { area = At(130, 852, 820, 96), style = Styles.PanelBody.At(32), wrap = true },
                textGold = new CoinHeap { area = At(104, 964, 872, 370) },
                textReward = new Label { area = At(150, 980, 780, 54), style = Styles.PanelBody.At(32) },
                gameButton = new GameButton { area = At(310, 1370, 460, 140), look = "green" },
            ],
        });
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_OFFLINE_EARNINGS");
        gameButton.label = LM.Get("UI_COLLECT");
    }
}

/// <summary>A night on the road, from the camp to the stage that was reached. Without a compass the road ends at its price.</summary>
public sealed class NightWalk : Element
{
    static readonly SKColor startColor = new(0x6A, 0x5C, 0xB8);

    readonly SkeletonGraphic[] figures;
    string from = "", reached = "", number = "";
    bool hasCompass;

    public NightWalk()
    {
        clip = true;
        clipRadius = 22;
        // The boxes are 160 wide but stand 140 apart, at 310, 450 and 590, so neighbours overlap
        // by 20. The middle box is 8 taller than the other two.
        figures = [.. Enumerable.Range(0, 3).Select(static i => new SkeletonGraphic { area = (310 + i * 140, 2, 160, 272 + i % 2 * 8), zoom = 0.54f })];
        // They carry their weapons over the shoulder: whoever follows walks in front of them, or he has one in his face.
        Children = [.. figures.Reverse()];
    }

    public void Show(IEnumerable<Hero> heroes, string from, string word, int stage, bool hasCompass)
    {
        (this.from, reached, number, this.hasCompass) = (from, word, stage.ToString(LM.culture), hasCompass);
        // Heroes beyond the third are dropped, and a smaller team leaves the rest of the figures
        // inactive.
        Hero[] team = [.. heroes.Take(figures.Length)];
        for (var i = 0; i < figures.Length; i++)
        {
            // Figures are reused by the next call, so this has to switch them on again as well as
            // off.
            figures[i].active = i < team.Length;
            if (i >= team.Length) continue;
            figures[i].art = Graphics.current.Character(HeroPortrait.GetFigure(team[i].GetId()));
            figures[i].skinIndex = team[i].GetData().GetDataBase().equippedSkin.index;
            // The art must be set by now, because the search runs on the new character. One
            // without a walk stands idle instead.
            figures[i].SetAnimation(figures[i].art!.FindAnimation("walk") != null ? "walk" : "idle_1", true);
        }
        // The texts and the compass flag are plain fields that Paint reads, so changing them needs
        // an explicit repaint.
        Repaint();
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box.In(-4), 26, Col.Ink);
        canvas.Scene(box, Graphics.current.Place("background-0"), 22, 240, 0.9f);
        Icons.Symbol(canvas, "tent", "tent", box.Left + 110, box.Bottom - 128, 156);
        Icons.Symbol(canvas, "campfire", "campfire", box.Left + 222, box.Bottom - 84, 76);
        // The road is 16 dots, from 216 to 606 right of the edge. It starts 14 past the end of the
        // stage chip, which reaches 32 + 170 = 202.
        for (var x = box.Left + 216; x < box.Left + 622; x += 26) canvas.Disc(x, box.Bottom - 36, 5, Col.Gold);
        canvas.Chip(Paints.Box(box.Left + 32, box.Bottom - 62, 170, 50), from, startColor);

        var (word, digits) = (Styles.Label.At(28), Styles.Number.At(60));
        // The word may take 150 at most, the digits whatever they need. The 56 is 20 before the
        // word, 14 between word and number and 22 after it, so a word of 120 and digits of 100
        // make a plate of 276. The plate keeps its right edge and grows to the left.
        float wordWidth = Math.Min(Text.Width(reached, word), 150), digitsWidth = Text.Width(number, digits), wide = wordWidth + digitsWidth + 56;
        var plate = Paints.Box(box.Right - 14 - wide, box.Bottom - 92, wide, 80);
        canvas.Round(plate, 26, Col.Ink);
        if (hasCompass) canvas.Round(plate.In(4), 22, Col.Gold.Light(0.3f), Col.Gold.Shade(0.4f));
        else
        {
            // Without a compass the plate loses its gold and gets a locked compass above it, as
            // its number is then a stage still to be reached.
            canvas.Round(plate.In(4), 22, Col.PanelLight, Col.Panel);
            Icons.Symbol(canvas, "compass", "compass", plate.MidX, plate.Top - 56, 96);
            Icons.Small(canvas, "lock", "lock", plate.MidX + 40, plate.Top - 28, 44);
        }
        // A word wider than 150 gets a box of 151, so it is left to Fit to make it go in.
        canvas.Fit(reached, Paints.Box(plate.Left + 20, plate.Top + 6, wordWidth + 1, 80), word);
        canvas.Fit(number, Paints.Box(plate.Left + 34 + wordWidth, plate.Top, digitsWidth + 1, 80), digits);
    }
}

/// <summary>An amount of gold over the heap that it makes. Counts up when it appears.</summary>
public sealed class CoinHeap : Well
{
    readonly AmountLabel amount;
    public string sprite { get; set => Set(ref field, value); } = "coin/gold";

    public CoinHeap() => Add(amount = new AmountLabel { area = (56, 82, 760, 150) });

    /// <summary>
    /// Each call counts from zero again, so calling it every frame would keep the number from ever
    /// arriving.
    /// </summary>
    public void Count(double gold)
    {
        amount.sprite = sprite;
        // Ends a count that is still running, or two tweens would write the same text. It is found
        // through the SetTarget at the end of the chain below.
        Tweens.Kill(amount);
        var shown = 0.0;
        Tweens.To(() => shown, value => amount.text = GameMath.GetDoubleString(shown = value), gold, 1).SetEase(Ease.OutCubic).SetTarget(amount);
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Well(box, 26);
        canvas.Save();
        canvas.ClipRect(box.In(4));
        canvas.Glow(box.MidX, box.MidY + 20, 420, Col.Gold.Fade(0.5f));
        // The rows hold 13, 10 and 7 coins. The lowest comes first, so that higher coins lie over
        // it, and subtracting (count - 1) / 2 centres a row: the 13 coins run from 372 left of the
        // middle to 372 right of it, before the scatter.
        for (var row = 0; row < 3; row++)
            for (int i = 0, count = 13 - row * 3; i < count; i++)
            {
                // Moves the origin to the coin, so that it turns around its own centre. The
                // Restore undoes both before the next coin.
                canvas.Save();
                canvas.Translate(box.MidX + (i - (count - 1) / 2f) * 62 + (Paints.Rnd(i, row) - 0.5f) * 20,
                    box.Bottom - 12 - row * 34 - Paints.Rnd(i, row + 5) * 12);
                canvas.RotateDegrees((Paints.Rnd(i, row + 9) - 0.5f) * 50);
                Icons.Named(canvas, sprite, 0, 0, 74);
                canvas.Restore();
            }
        canvas.Restore();
    }

    sealed class AmountLabel : Element
    {
        public string sprite { get; set => Set(ref field, value); } = "coin/gold";
        public string text { get; set => Set(ref field, value); } = "";
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Price(box, text, sprite, Styles.Display.At(124));
    }
}

public sealed class OfflineEarningsScreen : PopupScreen
{
    readonly PanelOfflineEarnings panel;
    /// <summary>
    /// The amount last handed to the heap. Refresh compares it with the world's gold to notice a
    /// change.
    /// </summary>
    double shownGold;

    public OfflineEarningsScreen(UiManager ui) : base(ui, UiState.OFFLINE_EARNINGS)
    {
        panel = Add(new PanelOfflineEarnings(), Layer.POPUP);
        panel.gameButton.onClick = () =>
        {
            ui.command = new UiCommandCollectOfflineEarnings();
            Close();
        };
    }

    public override void InitStrings() => panel.InitStrings();
    /// <summary>
    /// Going back does nothing here, so it can't close the screen without the collect command.
    /// </summary>
    public override void Back(UiState state) { }

    public override Menu Enter(UiState state, UiState old)
    {
        ui.AddUiSound("welcomeBack");
        Show();
        return Over(panel);
    }

    /// <summary>The computer may have slept once more before anybody took it.</summary>
    public override void Refresh(float dt)
    {
        // Show stores the new amount, so one change starts one new count instead of one per frame.
        if (activeWorld.offlineGold != shownGold) Show();
    }

    void Show()
    {
        var mode = Modes.Look(activeWorld.gameMode);
        (panel.textMode.text, panel.textMode.symbol, panel.textMode.color) = (LM.Get(mode.nameKey), mode.sprite, mode.color);
        var reached = activeWorld.GetStageNumber();
        // Takes the waves gained offline off the total to find the stage where the night began:
        // 120 waves with 20 gained gives the stage of wave 100. With no gain both stages are
        // equal, which picks the text for a held position below.
        var from = activeWorld.offlineWaveProgression > 0
            ? ChallengeStandard.GetStageNo(activeWorld.activeChallenge.GetTotWave() - activeWorld.offlineWaveProgression) : reached;
        // Falls back to 0 if no unlock of the standard world gives a compass.
        var compassStage = sim.worldStandard.unlocks.Find(static unlock => unlock.reward is UnlockRewardCompass)?.GetReqAmount() ?? 0;
        panel.imageStageProgression.Show(activeWorld.heroes, LM.Get("STAGE_ADVENTURE", from), LM.Get("UI_PRESTIGE_STAGE"),
            sim.hasCompass ? reached : compassStage, sim.hasCompass);
        // The order decides: a missing compass hides everything else, and a disabled one is
        // reported even if the stage rose.
        panel.textStageInfo.text = !sim.hasCompass ? LM.GetFormat("UI_OFFLINE_UNLOCK_COMPASS", compassStage, LM.Get("UI_OFFLINE_COMPASS"))
            : LM.Get(sim.settings.compassDisabled ? "UI_OFFLINE_STAGE_COMPASS_DISABLED_DESC"
                : from < reached ? "UI_OFFLINE_STAGE_DESC" : "UI_OFFLINE_STAGE_HELD");
        panel.textReward.text = LM.Get(sim.hasCompass ? "UI_OFFLINE_REWARD_DESC" : "UI_OFFLINE_REWARD_DESC2");
        panel.textGold.sprite = ui.spriteGoldIcon;
        // The amount is remembered in the same step that shows it, so the two can't differ.
        panel.textGold.Count(shownGold = activeWorld.offlineGold);
    }
}
