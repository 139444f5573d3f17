using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The guide's notice board: what is asked for, how far it is, and what it pays.</summary>
public sealed class DailyQuestPopup : Popup
{
    const float HEIGHT = 780, HEIGHT_WITHOUT_QUEST = 532, RESIZE = 0.25f, ROOM = 380;

    public readonly MenuShowCurrency currencyAeon, currencyCredits;
    public readonly Label textDescription, textComebackLater, textProgressBar;
    public readonly Scaler progressBar;

    /// <summary>Says above its word what the quest pays.</summary>
    public readonly ButtonUpgradeAnim buttonCollect;
    public readonly ButtonUpgradeAnim buttonSkip;

    /// <summary>The hero who must do it isn't here.</summary>
    public readonly Chip away;

    readonly Element body;
    readonly SkeletonGraphic figure;
    string shownFigure = "";

    public DailyQuestPopup() : base((110, 570, 860, HEIGHT), 620)
    {
        popupRect.Add(new QuestBoard
        {
            area = (28, 72, 804, 420),
            Children =
            [
                figure = new SkeletonGraphic { pivot = new(0.5f, 0), area = (22, 70, 320, 326) },
                away = new Chip { area = (16, 352, 332, 54), color = Col.PanelLight, active = false },
                textDescription = new Label { area = QuestBoard.NOTE, wrap = true, onPaper = true, style = Styles.CardBody.At(40) },
                textComebackLater = new Label { area = QuestBoard.NOTE, wrap = true, onPaper = true, style = Styles.CardBody.At(40) },
            ],
        });
        popupRect.Add(currencyAeon = new MenuShowCurrency { area = (346, 92, 220, 56), purse = CurrencyType.AEON });
        popupRect.Add(currencyCredits = new MenuShowCurrency { area = (594, 92, 220, 56), purse = CurrencyType.GEM });
        popupRect.Add(body = new Element
        {
            area = (0, 0, 860, HEIGHT),
            Children =
            [
                progressBar = new Scaler { area = (28, 514, 804, 56), color = Col.Gold },
                textProgressBar = new Label { area = (28, 514, 804, 56), style = Styles.Label.At(34) },
                buttonSkip = new ButtonUpgradeAnim { area = (24, 594, 400, 150), iconUpType = ButtonUpgradeAnim.IconType.CREDITS,
                    spriteNormal = "button/blue" },
                buttonCollect = new ButtonUpgradeAnim { area = (436, 594, 400, 150), iconUpType = ButtonUpgradeAnim.IconType.AEONS,
                    textCantAffordColorChange = false },
            ],
        });
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("DAILY_QUEST");
        away.text = LM.Get("DAILY_QUEST_AWAY");
        buttonCollect.textDown.text = LM.Get("UI_COLLECT");
        buttonSkip.textDown.text = LM.Get("UI_SKIP");
    }

    /// <summary>Without a quest only the board is left.</summary>
    public void ShowBody(bool hasQuest, bool isAnimated)
    {
        body.active = textDescription.active = hasQuest;
        away.active = false;
        textComebackLater.active = !hasQuest;
        var height = hasQuest ? HEIGHT : HEIGHT_WITHOUT_QUEST;
        if (isAnimated) popupRect.DOSizeDeltaY(height, RESIZE).SetEase(Ease.OutCubic);
        else popupRect.SetSizeDeltaY(height);
    }

    /// <summary>Whoever must do it stands beside the note.</summary>
    public void ShowFigure(string name, int skin, string gesture)
    {
        if (name != shownFigure)
        {
            shownFigure = name;
            figure.art = Graphics.current.Character(name);
            Tweens.Kill(figure);
            figure.SetScale(0.2f, 1.2f);
            figure.ScaleTo(1, 0.3f).SetEase(Ease.OutBack);
        }
        figure.skinIndex = skin;
        // There must be room for a wizard's hat, and for the guide's flower above his hair.
        figure.zoom = name == DailyQuestScreen.GUIDE ? 0.86f : Math.Min(1, ROOM / figure.artHeight);
        figure.SetAnimation(gesture, false);
        figure.AddAnimation("idle_1", true);
    }

    /// <summary>Planks in the open, with a note that somebody pinned there.</summary>
    sealed class QuestBoard : Element
    {
        public static readonly (float x, float y, float w, float h) NOTE = (396, 150, 348, 196);

        static readonly SKColor plankDark = Col.Wood.Shade(), pin = Col.Red;

        public QuestBoard() => (clip, clipRadius) = (true, 20);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box.In(-4), 24, Col.Ink);
            canvas.Save();
            canvas.ClipRound(box, 20);
            canvas.Scene(box, Graphics.current.Place("background-4"), 20, 1300, 1.05f);
            canvas.Oval(box.Left + 182, box.Bottom - 24, 130, 18, Col.Ink.Fade(0.3f));

            var board = Paints.Box(box.Left + 344, box.Top + 88, 436, 286);
            foreach (var x in (float[])[board.Left + 50, board.Right - 50])
            {
                canvas.Round(Paints.Box(x - 18, board.Top, 36, 400), 8, Col.Ink);
                canvas.Round(Paints.Box(x - 13, board.Top, 26, 400), 5, Col.Wood, plankDark);
            }
            canvas.Round(board.In(-5), 18, Col.Ink);
            for (var i = 0; i < 4; i++)
            {
                var plank = Paints.Box(board.Left, board.Top + i * board.Height / 4, board.Width, board.Height / 4 - 4);
                canvas.Round(plank, 10, Col.Wood.Light(0.12f), Col.Wood);
                canvas.DrawRect(Paints.Box(plank.Left + 40 + 90 * Paints.Rnd(i, 3), plank.MidY + 8, 130, 4), Paints.Fill(plankDark.Fade(0.5f)));
            }

            var note = Paints.Box(box.Left + NOTE.x - 22, box.Top + NOTE.y - 34, NOTE.w + 44, NOTE.h + 52);
            // The last one still hangs behind it.
            canvas.Save();
            canvas.RotateDegrees(3.4f, note.MidX, note.Top);
            canvas.Round(note.In(-4), 10, Col.Ink);
            canvas.Round(note, 7, Col.PaperShade);
            canvas.Restore();
            canvas.Round(note.In(-4), 10, Col.Ink);
            canvas.Round(note, 7, Col.Paper.Light(0.4f), Col.Paper);
            canvas.Disc(note.MidX, note.Top + 14, 15, Col.Ink);
            canvas.Disc(note.MidX, note.Top + 14, 11, pin);
            canvas.Disc(note.MidX - 3, note.Top + 10, 4, Col.White.Fade(0.7f));
            canvas.Restore();
        }
    }
}
