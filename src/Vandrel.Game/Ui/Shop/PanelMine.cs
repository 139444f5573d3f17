/*
 * Shows a mine in two places: as a card on the shop shelf and as a popup with its reward, level
 * and upgrade price. Both lay a MineFigure into a MineStage and are filled from outside. On the
 * card, Show settles whether the mine is open, and SetStatus adds the skin, text and button state
 * of an open one. On the popup, InitStrings sets the fixed words and Show the numbers.
 * DoUpgradeAnimation delays the new level text, and Show leaves that text alone while
 * upgradeAnimSequence plays.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The door of a mine, with what waits there.</summary>
public sealed class MineFigure : SkeletonGraphic
{
    /// <summary>
    /// Skin numbers of a mine that is not full. The full skin is the next number, so the two must
    /// stay at least 2 apart.
    /// </summary>
    const int SCRAP = 1, TOKEN = 3;

    public MineFigure()
    {
        art = Graphics.current.Character("guides/mine");
        SetAnimation("idle", true);
    }

    /// <summary>
    /// A full token mine gets skin 3 + 1 = 4, a scrap mine that is not full gets 1. What is no
    /// MineToken counts as scrap.
    /// </summary>
    public void SetMineStatus(bool isFull, Mine mine) => skinIndex = (mine is MineToken ? TOKEN : SCRAP) + (isFull ? 1 : 0);

    public void DoUpgradeAnimation()
    {
        SetAnimation("upgrade", false);
        // Queued behind the single run of the upgrade, so that the figure falls back into its
        // loop.
        AddAnimation("idle", true);
    }
}

/// <summary>Where a mine lies. Nobody knows it yet while it is locked.</summary>
public sealed class MineStage : Element
{
    /// <summary>
    /// Cuts the figure off at the radius of 20 that Paint gives the ground, so nothing sticks out
    /// at the corners.
    /// </summary>
    public MineStage() => (clip, clipRadius) = (true, 20);

    public bool locked { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box.In(-4), 24, Col.Ink.Fade(locked ? 0.4f : 1));
        if (locked) canvas.Round(box, 20, Col.ClosedLight, Col.Closed);
        else canvas.Scene(box, Graphics.current.Place("background-3"), 20, 700, 1.1f);
    }
}

/// <summary>A mine on the shelf: empty it, or see how long the miners need. One that is still closed tells what opens it.</summary>
public sealed class MineCard : GameButton
{
    static readonly SKColor shadow = new(0x46, 0x3C, 0x78);

    readonly Card card;
    readonly MineStage stage;
    readonly MineFigure imageItem;
    readonly Label textUpper, textLocked;
    readonly Picture imageLock;
    readonly ButtonUpgradeAnim buttonUpgradeAnim;

    public MineCard()
    {
        deltaScaleOnDown = -0.04f;
        // Later children lie in front, so the lock covers the figure. textLocked and the button
        // share one place, and Show lets one of them be seen. The button lets touches through to
        // the card, which is what gets pressed.
        Children =
        [
            card = new Card(),
            textUpper = new Label { area = (20, 12, 470, 52), style = Styles.CardName.At(40) },
            stage = new MineStage { area = (22, 74, 466, 240), Children = [imageItem = new MineFigure { area = (33, 0, 400, 226), zoom = 0.78f }] },
            imageLock = new Picture { area = (205, 140, 100, 100), sprite = "lock/lock" },
            textLocked = new Label { area = (24, 322, 462, 92), style = Styles.PanelBody.At(32), wrap = true },
            buttonUpgradeAnim = new ButtonUpgradeAnim { area = (18, 326, 474, 98), blocksRaycasts = false },
        ];
    }

    /// <param name="lockedBy">Null for an open mine.</param>
    public void Show(Mine mine, string name, string? lockedBy)
    {
        interactable = lockedBy == null;
        textUpper.text = name;
        textLocked.text = lockedBy ?? "";
        textUpper.color = lockedBy == null ? Styles.CardName.Colour : Col.Muted;
        card.locked = stage.locked = imageLock.active = textLocked.active = lockedBy != null;
        buttonUpgradeAnim.active = lockedBy == null;
        imageItem.color = lockedBy == null ? SKColors.White : shadow;
        // A closed mine gets its skin here. An open one keeps the skin it has until SetStatus
        // brings the right one.
        if (lockedBy != null) imageItem.SetMineStatus(false, mine);
    }

    public void SetStatus(Mine mine, string text, bool isFull)
    {
        imageItem.SetMineStatus(isFull, mine);
        buttonUpgradeAnim.textUp.text = text;
        // The inner button follows isFull, while the card's own interactable stays as Show set it.
        buttonUpgradeAnim.gameButton.interactable = isFull;
    }
}

/// <summary>One mine: what it gives, what it would give, and what that costs.</summary>
public sealed class PanelMine : Popup
{
    const float TOP = 330, HEIGHT = 1130;

    public readonly ButtonUpgradeAnim buttonMineUpgrade;
    public readonly GameButton buttonMineCollect;
    public readonly MenuShowCurrency menuShowCurrency, menuShowCurrencyAeon;
    public readonly MineFigure mineImageParent;

    readonly Label textDesc;
    readonly Chip currentLevel, iconMaxed;
    readonly Yield now, nextLevelParent;
    /// <summary>
    /// Null until the first upgrade. Kept so that a new run can kill it and Show can ask whether it
    /// plays.
    /// </summary>
    Sequence? upgradeAnimSequence;

    public PanelMine() : base((110, TOP, 860, HEIGHT), 620)
    {
        popupRect.Add(new MineStage { area = (28, 72, 804, 420), Children = [mineImageParent = new MineFigure { area = (152, 20, 500, 384), zoom = 1.26f }] });
        popupRect.Add(currentLevel = new Chip { area = (46, 92, 200, 56), color = Col.Purple });
        popupRect.Add(menuShowCurrencyAeon = new MenuShowCurrency { area = (346, 92, 220, 56), purse = CurrencyType.AEON });
        popupRect.Add(menuShowCurrency = new MenuShowCurrency { area = (594, 92, 220, 56) });
        popupRect.Add(textDesc = new Label { area = (40, 506, 780, 84), style = Styles.PanelBody.At(32), wrap = true });
        popupRect.Add(now = new Yield { area = (24, 604, 400, 290) });
        popupRect.Add(nextLevelParent = new Yield { area = (436, 604, 400, 290), isNext = true });
        popupRect.Add(iconMaxed = new Chip { area = (46, 160, 200, 56), color = Col.Gold, symbol = "crown/gold" });
        popupRect.Add(buttonMineCollect = new GameButton { area = (24, 924, 400, 150), look = "green" });
        popupRect.Add(buttonMineUpgrade = new ButtonUpgradeAnim { area = (436, 924, 400, 150), iconUpType = ButtonUpgradeAnim.IconType.AEONS,
            spriteNormal = "button/gold" });
    }

    public void InitStrings()
    {
        textDesc.text = LM.Get("MINE_DESC");
        now.title = LM.Get("MINE_PRODUCES");
        nextLevelParent.title = LM.Get("MINE_NEXT_LEVEL");
        buttonMineUpgrade.textDown.text = LM.Get("UI_UPGRADE");
        iconMaxed.text = LM.Get("UI_MAX");
    }

    public void Show(Mine mine, string bonusName, double factor, double nextFactor)
    {
        // Null passes this test, and so does a sequence that has ended. While one plays, its
        // callback writes the level, and writing it here would give the number away too early.
        if (upgradeAnimSequence is not { IsPlaying: true }) currentLevel.text = GetLevel(mine.level);
        var sprite = UiData.currencySprites[(int)mine.rewardCurrency];
        now.view = (sprite, GameMath.GetDoubleString(mine.GetReward()), "x" + factor.ToString(LM.culture), bonusName);
        nextLevelParent.active = buttonMineUpgrade.active = !mine.IsMaxed();
        iconMaxed.active = mine.IsMaxed();
        // Without a next level the rest stands in the middle.
        now.SetAnchorPosX(mine.IsMaxed() ? 430 : 224);
        buttonMineCollect.SetAnchorPosX(now.anchoredPosition.X);
        // A maxed mine is not asked for a next reward or cost. The hidden parts keep their old
        // text.
        if (mine.IsMaxed()) return;
        nextLevelParent.view = (sprite, GameMath.GetDoubleString(mine.GetNextLevelReward()), "x" + nextFactor.ToString(LM.culture), bonusName);
        buttonMineUpgrade.textUp.text = GameMath.GetDoubleString(mine.GetUpgradeCost());
    }

    /// <summary>
    /// Levels count from 0, players from 1: level 0 reads as 1.
    /// </summary>
    static string GetLevel(int level) => LM.Get("UI_LEVEL", level + 1);

    /// <summary>The miners dig first, then the new level is there.</summary>
    public void DoUpgradeAnimation(int level)
    {
        mineImageParent.DoUpgradeAnimation();
        // An earlier run would otherwise still write its own level over this one.
        upgradeAnimSequence?.Kill();
        upgradeAnimSequence = Tweens.Sequence().AppendInterval(1.1f).AppendCallback(() => currentLevel.text = GetLevel(level))
            .Append(currentLevel.PunchScale(new(0.3f), 0.35f, 8));
        upgradeAnimSequence.Play();
    }

    /// <summary>What a level is worth: a load a day, and a lasting bonus.</summary>
    sealed class Yield : Element
    {
        public string title { get; set => Set(ref field, value); } = "";
        public bool isNext { get; init; }
        public (string sprite, string amount, string factor, string bonus) view { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            // The default tuple has a null sprite, so nothing is drawn until Show fills the view.
            if (view.sprite is null) return;
            canvas.Card(box);
            var color = isNext ? Col.GreenText : Col.Ink;
            canvas.Fit(title, Paints.Box(box.Left + 20, box.Top + 12, box.Width - 40, 44), Styles.CardNote.At(30));
            canvas.Price(Paints.Box(box.Left + 20, box.Top + 62, box.Width - 40, 84), view.amount, view.sprite, Styles.CardName.At(64).With(color));
            canvas.Divider(box.Left + 30, box.Right - 30, box.Top + 162, onPaper: true);
            canvas.Fit(view.factor, Paints.Box(box.Left + 20, box.Top + 172, box.Width - 40, 52), Styles.CardName.At(44).With(color));
            canvas.Fit(view.bonus, Paints.Box(box.Left + 20, box.Top + 222, box.Width - 40, 44), Styles.CardNote.At(28));
        }
    }
}
