/*
 * Draws the scroll that announces a won or lost challenge, or a milestone reward. RewardScroll
 * builds veil, ornaments, paper and title, and animates them in FadeIn and FadeOut, while its two
 * subclasses put their own content on the sheet. PanelChallengeWin shows a reward on a
 * RewardStage, PanelChallengeLose the progress made and a beaten hero. The texts are filled in
 * before FadeIn. FadeOut ends by putting the ornaments back, which the next FadeIn needs, and then
 * calls its callback.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A paper that unrolls with good or bad news, while ornaments fall in around its title.</summary>
public abstract class RewardScroll : Element
{
    /// <summary>
    /// Height of the rolled and the open paper, and how far above their places the ornaments start.
    /// The sheet has the full height as well, so the content fits the open paper exactly.
    /// </summary>
    protected const float START_HEIGHT = 60, END_HEIGHT = 894, FALL = 600;

    static readonly SKColor veilColor = new(0x12, 0x0B, 0x2B, 0xC7), badLight = new(0x6A, 0x5C, 0xB8, 0x80);

    readonly Element veil, paper, left, right, top;
    /// <summary>
    /// The last fade started, or null before the first. Both fades deal with it before they start
    /// their own.
    /// </summary>
    Sequence? motion;

    public readonly Label textTitle;
    public readonly GameButton button;

    /// <summary>Lies on the paper and comes to light as it unrolls.</summary>
    protected readonly Element sheet;

    protected RewardScroll(bool isGood)
    {
        touchable = true;
        // The order is the drawing order: the paper covers the ornaments, and the title lies over
        // both. The paper hangs from its top edge and clips its content, while the sheet keeps its
        // full height, so unrolling uncovers the content instead of stretching it.
        Children =
        [
            veil = new Element { Children = [new Fill { color = veilColor },
                isGood ? new Sunbeams() : new Glow { area = (-220, 100, 1520, 1520), color = badLight }] },
            left = isGood ? CreateOrnament(314, 316, 250, "flag/flaggreen", 1) : CreateOrnament(151, 430, 142, "skull/bone", 1),
            right = isGood ? CreateOrnament(766, 316, 250, "flag/flaggreen", -1) : CreateOrnament(929, 430, 142, "skull/bone", -1),
            top = new Element
            {
                area = (430, 178, 220, 220),
                Children = [new Glow { insets = (-95, -95, -95, -95), color = isGood ? Col.Gold.Fade(0.8f) : badLight },
                    new Picture { sprite = isGood ? "crown/gold" : "skullboss/boss" }],
            },
            paper = new Parchment
            {
                pivot = new(0.5f, 1), area = (160, 530, 760, END_HEIGHT),
                Children = [new Element { insets = (0, 26, 0, 30), clip = true,
                    Children = [sheet = new Element { anchorMin = new(0, 1), pivot = new(0.5f, 1), sizeDelta = new(0, END_HEIGHT) }] }],
            },
            textTitle = new Label { area = (170, 372, 740, 106), style = isGood ? Styles.Display : Styles.Display with { Bottom = new(0xC9, 0xB8, 0xFF) } },
        ];
        // At takes window coordinates and subtracts the paper's corner: 160 across, and 530 plus
        // the inset of 26 down. So (362, 1250) becomes (202, 694) on the sheet.
        sheet.Add(button = new GameButton { area = At(362, 1250, 356, 124), look = isGood ? "green" : "blue" });
    }

    /// <summary>
    /// Here x and y are the centre: 314, 316 with size 250 gives a corner at 189, 191. Side is 1
    /// for the left and -1 for the right, which mirrors the left picture and tilts the pair in
    /// opposite directions.
    /// </summary>
    static Picture CreateOrnament(float x, float y, float size, string sprite, int side) =>
        new() { area = (x - size / 2, y - size / 2, size, size), sprite = sprite, scale = new(-side, 1), rotation = side * 12 };

    /// <summary>A place of the window, for something on the paper.</summary>
    protected static (float x, float y, float w, float h) At(float x, float y, float w, float h) => (x - 160, y - 556, w, h);

    public void FadeIn()
    {
        motion?.Kill();
        veil.alpha = 0;
        paper.SetScale(0);
        paper.SetSizeDeltaY(START_HEIGHT);
        (textTitle.scale, textTitle.alpha) = (new(2), 0);
        // Reads the places to land on before anything is moved, so the ornaments must be at rest
        // when this is called. The left height serves for the right one too, as both are built at
        // the same y.
        float resting = left.anchoredPosition.Y, high = top.anchoredPosition.Y;
        foreach (var ornament in (Element[])[left, right]) ornament.anchoredPosition += new Vector2(0, FALL);
        top.anchoredPosition += new Vector2(0, FALL);
        top.rotation = 15;
        // The steps overlap: the paper pops up and starts to unroll at 0.1, the side ornaments
        // land from 0.3 on, title and top piece follow at 0.4. All of it is over at 0.8, before
        // OutcomeScreen accepts a click at 1.
        motion = Tweens.Sequence()
            .Insert(0, paper.ScaleTo(1, 0.2f).SetEase(Ease.OutQuint))
            .Insert(0, veil.FadeTo(1, 0.3f).SetEase(Ease.OutCubic))
            .Insert(0.1f, paper.DOSizeDeltaY(END_HEIGHT, 0.3f).SetEase(Ease.OutBack))
            .Insert(0.4f, textTitle.ScaleTo(1, 0.15f).SetEase(Ease.InSine))
            .Insert(0.4f, textTitle.FadeTo(1, 0.15f).SetEase(Ease.InSine))
            .Insert(0.3f, left.MoveYTo(resting, 0.3f).SetEase(Ease.OutBack))
            .Insert(0.35f, right.MoveYTo(resting, 0.3f).SetEase(Ease.OutBack))
            .Insert(0.4f, top.MoveYTo(high, 0.3f).SetEase(Ease.OutBack))
            .Insert(0.5f, top.RotateTo(0, 0.3f).SetEase(Ease.OutElastic, 1.7f, 0.4f));
        motion.Play();
    }

    public void FadeOut(Action onComplete)
    {
        // Jumps to the end of a fade-in that still runs, so that the positions read next are the
        // resting ones and not some point of the fall.
        motion?.Complete();
        float resting = left.anchoredPosition.Y, high = top.anchoredPosition.Y;
        // Roughly the way in, backwards: the top piece leaves first, and the paper rolls up before
        // it shrinks away. Everything ends at 0.6.
        motion = Tweens.Sequence()
            .Insert(0, veil.FadeTo(0, 0.3f).SetEase(Ease.OutCubic))
            .Insert(0.1f, textTitle.ScaleTo(0, 0.4f).SetEase(Ease.InBack))
            .Insert(0.1f, paper.DOSizeDeltaY(START_HEIGHT, 0.3f).SetEase(Ease.InBack))
            .Insert(0.4f, paper.ScaleTo(0, 0.2f).SetEase(Ease.InSine))
            .Insert(0.2f, top.MoveYTo(high + FALL, 0.3f).SetEase(Ease.InBack))
            .Insert(0.25f, right.MoveYTo(resting + FALL, 0.3f).SetEase(Ease.InBack))
            .Insert(0.3f, left.MoveYTo(resting + FALL, 0.3f).SetEase(Ease.InBack));
        motion.OnComplete(() =>
        {
            // Back in place for the next news.
            (left.anchoredPosition, right.anchoredPosition, top.anchoredPosition) =
                (left.anchoredPosition with { Y = resting }, right.anchoredPosition with { Y = resting }, top.anchoredPosition with { Y = high });
            // Comes last, because the callback may change the state and so bring up the next
            // screen.
            onComplete();
        }).Play();
    }

    sealed class Parchment : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Scroll(box);
    }
}

/// <summary>Something was won: a round stage shows it.</summary>
public sealed class PanelChallengeWin : RewardScroll
{
    public readonly GameButton shareButton;
    public readonly Label textNextReward, textReward;
    readonly RewardStage stage;

    public PanelChallengeWin() : base(isGood: true)
    {
        sheet.Add(textNextReward = new Label { area = At(210, 582, 660, 56), style = Styles.CardNote.At(36) });
        sheet.Add(stage = new RewardStage { area = At(318, 648, 444, 444) });
        sheet.Add(textReward = new Label { area = At(200, 1100, 680, 136), style = Styles.CardName.At(42), wrap = true, onPaper = true });
        sheet.Add(shareButton = new GameButton { area = At(296, 1250, 130, 124), look = "blue", symbol = "share/white", active = false });
    }

    public void SetRewardDetails(UnlockReward reward, bool showShareButton)
    {
        shareButton.active = showShareButton;
        // Both layouts are centred on 540. With sharing, the small button spans 296 to 426 and
        // this one 444 to 784. Alone, it spans 362 to 718.
        button.area = showShareButton ? At(444, 1250, 340, 124) : At(362, 1250, 356, 124);
        textReward.text = reward.GetRewardedString();
        stage.Show(reward);
    }
}

/// <summary>A round stage with a hero, a cart full of a currency, or one large thing.</summary>
public sealed class RewardStage : Element
{
    readonly Picture imageReward;
    readonly SkeletonGraphic hero;
    /// <summary>
    /// The sprite of the currency in the cart, or empty if there is no cart. Paint goes by it.
    /// </summary>
    string cart = "";

    public RewardStage() => Children =
    [
        imageReward = new Picture { insets = (78, 78, 78, 78) },
        hero = new SkeletonGraphic { insets = (0, 0, 0, 40) },
    ];

    // Whoever cheers with a hammer mustn't cover the line above the stage.
    protected override void Arrange() => hero.zoom = width / 540;

    public void Show(UnlockReward reward)
    {
        hero.active = reward is UnlockRewardHero;
        // A hero has his own figure and a currency is painted into the cart, so the plain picture
        // would cover either of them.
        imageReward.active = reward is not (UnlockRewardHero or UnlockRewardCurrency);
        imageReward.sprite = RewardPictures.Get(reward);
        // Takes the name from the hidden picture, so that has to be set first.
        cart = reward is UnlockRewardCurrency ? imageReward.sprite : "";
        if (reward is UnlockRewardHero who)
        {
            hero.art = Graphics.current.Character(HeroPortrait.GetFigure(who.heroId));
            // Cheers once, then stays in the idle loop that is queued behind it.
            hero.SetAnimation("victory_1", false);
            hero.AddAnimation("idle_1", true);
        }
        Repaint();
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Spot(box.MidX, box.MidY, box.Width / 2, cart != "" ? Col.Purple : Col.Blue);
        canvas.Rays(box.MidX, box.MidY, box.Width / 2 - 20, Col.White);
        // The cart grows with the stage: a width of 444 gives a scale of about 1.13.
        if (cart != "") canvas.Cart(box.MidX, box.MidY + 24, box.Width / 392, cart);
    }
}

/// <summary>The time was over first, or the player went home. Says how far it went.</summary>
public sealed class PanelChallengeLose : RewardScroll
{
    readonly Label textComfort;
    readonly Bar fillMask;
    readonly Element challengeLostHintParent;
    readonly Label challengeLostHint;
    readonly SkeletonGraphic winner, loser;

    public PanelChallengeLose() : base(isGood: false)
    {
        sheet.Add(textComfort = new Label { area = At(210, 576, 660, 96), style = Styles.CardNote.At(34), wrap = true });
        // The inner element is 390 - 2 * 19 = 352 wide, and its clip radius of 176 is half of
        // that, so the fighters are cut off in a circle just inside the stage. The loser is listed
        // last and stands in front where the two overlap.
        sheet.Add(new Element
        {
            area = At(345, 690, 390, 390),
            Children =
            [
                new Stage(),
                new Element
                {
                    insets = (19, 19, 19, 19), clip = true, clipRadius = 176,
                    Children = [winner = new SkeletonGraphic { area = (160, -20, 200, 340), zoom = 0.74f, flip = true },
                        loser = new SkeletonGraphic { area = (8, -20, 200, 340), zoom = 0.72f }],
                },
            ],
        });
        sheet.Add(fillMask = new Bar { area = At(230, 1118, 620, 70), color = Col.Gold });
        // Added to the scroll itself and not to the sheet, because it lies below the paper, which
        // ends at 530 + 894 = 1424. For that reason the fades don't move it.
        Add(challengeLostHintParent = new Card
        {
            area = (120, 1488, 840, 150),
            Children =
            [
                new Picture { area = (30, 27, 92, 92), sprite = "lantern/lantern" },
                challengeLostHint = new Label { area = (142, 14, 670, 116), style = Styles.CardBody.At(30), align = Align.Left, wrap = true, onPaper = true },
            ],
        });
    }

    public void InitStrings() => button.label = LM.Get("UI_OKAY");

    /// <summary>Whoever leaves early hears nothing about the clock.</summary>
    public static (string title, string comfort) GetNews(ChallengeWithTime challenge) => challenge.wasAbandoned
        ? (LM.Get("UI_CHALLENGE_LEFT"), LM.Get("UI_CHALLENGE_LEFT_COMFORT"))
        : (LM.Get("UI_CHALLENGE_LOSE"), Advice.ForClock(challenge));

    public void Show(ChallengeWithTime challenge, Hero? hero, string hint)
    {
        (textTitle.text, textComfort.text) = GetNews(challenge);
        var (currentWave, totWave) = (challenge.GetTotWave(), challenge.GetTargetTotWave());
        // The cast keeps the fraction, where whole numbers would divide down to 0. In wave 8 of 20
        // the bar stands at 0.4, while the text counts one wave less and says 7.
        fillMask.value = currentWave / (float)totWave;
        fillMask.text = LM.GetFormat("UI_CHALLENGE_LOSE_DESC", currentWave - 1, totWave);
        challengeLostHintParent.active = hint != "";
        challengeLostHint.text = hint;
        // Without a hero, Horatio takes the beating in his skin 0.
        loser.art = Graphics.current.Character(HeroPortrait.GetFigure(hero?.GetId() ?? HeroIds.HORATIO));
        loser.skinIndex = hero?.GetEquippedSkinIndex() ?? 0;
        loser.SetAnimation("hit", true);
        // Slows the looping hit to about a third of its speed.
        loser.timeScale = 0.35f;
        winner.art = Graphics.current.Character("enemies/bandit");
        winner.SetAnimation("victory_1", true);
    }

    /// <summary>
    /// Called before FadeOut. The next Show decides anew whether the card is seen.
    /// </summary>
    public void HideHint() => challengeLostHintParent.active = false;

    sealed class Stage : Element
    {
        static readonly SKColor ground = new(0x5A, 0x4D, 0xA0);
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Spot(box.MidX, box.MidY, box.Width / 2, ground);
    }
}
