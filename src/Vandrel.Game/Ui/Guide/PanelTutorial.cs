/*
 * Runs the guide: a figure with a speech box that opens, closes, moves and types, and an arrow
 * with a halo that points at a target. SetText and SetArrow work out their picture from the time
 * the caller passes in, while OpenClose, OpenCloseOkay and Move set a goal and restart a timer
 * that Update plays out. What closes stays active until its timer has run, because Update switches
 * it off. The constructor builds the elements, those of the mission included; Init then gives the
 * figure its first art, which Gesture can't do without.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The guide beside his speech box, his arrow, and the curtain that leaves only the right things to touch.</summary>
public sealed partial class PanelTutorial : VndBehaviour
{
    const float animPeriodOpen = 0.5f, animPeriodClose = 0.14f, animOkayPeriod = 0.2f, animMovePeriod = 0.4f;
    const float DefaultXPosition = 64, DefaultBgWidth = 620, DefaultTextWidth = 400;
    const float charPerSec = 60;
    const float LEAST_HEIGHT = 150, MOST_HEIGHT = 260, MARGIN = 40;

    readonly Label text;
    readonly SpeechBox box;
    readonly SkeletonGraphic imageCharacter;
    readonly Element imageArrow, imageOkayBg;
    readonly Halo halo;

    public readonly Veil imageBlackCurtain;
    public readonly GameButton buttonOkay, buttonRingOffer;
    public readonly Element imageRingBg;

    /// <summary>The ring in the guide's box, and the same on its way to the player's finger.</summary>
    public readonly RingPicture imageRingOffered, imageRing;

    bool isActive, isOkayActive;
    /// <summary>
    /// The timers start at their full periods, so no animation plays until a call sets one back to
    /// 0.
    /// </summary>
    float animTimer = animPeriodOpen, animPeriod = animPeriodOpen, animOkayTimer = animOkayPeriod, animMoveTimer = animMovePeriod;
    float yBegin, yGoal;

    /// <summary>
    /// The curtain, the flying ring, the halo, the arrow and the mission are added to the canvas
    /// and not to Children, so the panel's opening scale and its moves don't carry them along.
    /// </summary>
    public PanelTutorial(UiCanvas canvas)
    {
        var ring = RingLook.Of("totemLightning");
        (layer, anchor, anchoredPosition, active) = (Layer.GUIDE, new(0.5f, 0.5f), new(DefaultXPosition, 0), false);
        // The figure spans -466 to -196 and so covers the left 114 of the speech box, which begins
        // at -310. The label's first inset, 620 - 400 - 82 = 138, starts the words at -172, clear
        // of the figure.
        Children =
        [
            imageRingBg = new Card
            {
                pivot = new(0.5f, 0.63f), area = (-190, -130, 380, 356),
                Children =
                [
                    imageRingOffered = new RingPicture { area = (95, 30, 190, 190), look = ring },
                    buttonRingOffer = new GameButton { area = (40, 240, 300, 98), look = "green" },
                ],
            },
            box = new SpeechBox
            {
                area = (-DefaultBgWidth / 2, -130, DefaultBgWidth, MOST_HEIGHT),
                Children = [text = new Label { insets = (DefaultBgWidth - DefaultTextWidth - 82, 12, 36, 12), style = Styles.CardBody.At(35),
                    wrap = true, onPaper = true }],
            },
            imageCharacter = new SkeletonGraphic { area = (-466, -244, 270, 382) },
            imageOkayBg = new Element { area = (46, 104, 250, 96), active = false, Children = [buttonOkay = new GameButton { look = "green" }] },
        ];
        canvas.Add(imageBlackCurtain = new Veil { layer = Layer.GUIDE, active = false });
        canvas.Add(this);
        canvas.Add(imageRing = new RingPicture { layer = Layer.GUIDE, anchor = new(0.5f, 0.5f), sizeDelta = new(190, 190), look = ring, active = false });
        // The halo lies over the target, so it must let touches through to it.
        canvas.Add(halo = new Halo { layer = Layer.GUIDE, anchor = new(0.5f, 0.5f), active = false, blocksRaycasts = false });
        canvas.Add(imageArrow = new Arrow { layer = Layer.GUIDE, anchor = new(0.5f, 0.5f), sizeDelta = new(160, 224), active = false });
        canvas.Add(missionParent = CreateMission());
    }

    protected override void Init()
    {
        imageCharacter.art = Graphics.current.Character("guides/hedge");
        imageCharacter.SetAnimation("idle_1", true);
    }

    public void InitStrings()
    {
        buttonRingOffer.label = LM.Get("UI_ACCEPT");
        claimMissionRewardButton.textDown.text = LM.Get("UI_COLLECT");
    }

    // ---------------------------------------------------------------- speaking

    /// <summary>Types it, one letter after the other.</summary>
    public void SetText(string said, float time)
    {
        // The layout is worked out when the words change, and from the whole text, so the box
        // keeps its size while the letters appear.
        if (text.text != said)
        {
            // Set first, because preferredHeight below measures it. Words 120 high give a box of
            // 200; 40 would give 120 and is raised to 150; 200 would give 280 and is cut to 260.
            text.text = said;
            // As high as his words, but he needs something to stand beside.
            var height = Math.Clamp(text.preferredHeight + 2 * MARGIN, LEAST_HEIGHT, MOST_HEIGHT);
            // The box grows evenly around the panel's middle, and the okay button follows its
            // lower edge, overlapping by 26: a height of 200 spans -100 to 100, and the button
            // starts at 74.
            box.area = (-DefaultBgWidth / 2, -height / 2, DefaultBgWidth, height);
            imageOkayBg.area = (46, height / 2 - 26, 250, 96);
        }
        // 30 letters show 15 after 0.25 s and all of them from 0.5 s on. Passing a time past the
        // end therefore skips the typing.
        text.letters = time * charPerSec >= said.Length ? int.MaxValue : (int)MathF.Round(time * charPerSec);
    }

    /// <summary>
    /// Changes art and place but starts no animation. Call Gesture afterwards, since it looks up
    /// its animations in the current art.
    /// </summary>
    public string figure
    {
        set
        {
            imageCharacter.art = Graphics.current.Character(value);
            // The serpent reads while it speaks, and holds its book far out.
            imageCharacter.area = (value.StartsWith("enemies/") ? -512 : -466, -244, 270, 382);
        }
    }

    /// <summary>Where his words stand in the window; nowhere while he is silent.</summary>
    public SKRect speech => !active ? default : Paints.Around(UiCanvas.WIDTH / 2 + box.centre.X, UiCanvas.HEIGHT / 2 - box.centre.Y, 0)
        .In(-box.width / 2 * scale.X, -box.height / 2 * scale.Y);

    /// <summary>The same figure on the page behind him.</summary>
    public Element? FindTwin() => canvas!.Descendants().OfType<SkeletonGraphic>().FirstOrDefault(other => other != imageCharacter && other.activeInHierarchy
        && other.art == imageCharacter.art);

    /// <summary>Once for everything that he says. Then he waits, or goes on pointing.</summary>
    public void Gesture(string gesture)
    {
        // A serpent has no hands.
        var idle = imageCharacter.art!.FindAnimation("idle_1") != null ? "idle_1" : "idle";
        // Art without this gesture plays its idle once and then loops it. A name that starts with
        // point goes on with its own loop, "point" with "point_loop", so art that has the one
        // needs the other.
        if (imageCharacter.art.FindAnimation(gesture) == null) gesture = idle;
        imageCharacter.SetAnimation(gesture, false);
        imageCharacter.AddAnimation(gesture.StartsWith("point") ? gesture + "_loop" : idle, true);
    }

    /// <summary>
    /// Repeating the same value does nothing, so it can be called in every frame without restarting
    /// the animation. A reversal half way starts from the full or the zero scale, not from the
    /// current one.
    /// </summary>
    public void OpenClose(bool isActive)
    {
        if (this.isActive == isActive) return;
        this.isActive = isActive;
        animTimer = 0;
        animPeriod = isActive ? animPeriodOpen : animPeriodClose;
        this.SetScale(isActive ? 0 : 1);
        if (isActive) active = true;
    }

    /// <summary>
    /// Follows the same pattern as OpenClose, with one period for both directions.
    /// </summary>
    public void OpenCloseOkay(bool isOkayActive)
    {
        if (this.isOkayActive == isOkayActive) return;
        this.isOkayActive = isOkayActive;
        animOkayTimer = 0;
        imageOkayBg.SetScale(isOkayActive ? 0 : 1);
        if (isOkayActive) imageOkayBg.active = true;
    }

    /// <summary>
    /// Starts from the current place, so a new goal in mid-move causes no jump. Called before
    /// OpenClose(true), it puts him there in the next Update; called after it, he slides there in
    /// 0.4 s.
    /// </summary>
    public void Move(float y)
    {
        if (y == yGoal) return;
        (yBegin, yGoal) = (anchoredPosition.Y, y);
        // Nobody sees him come from the place of his last words.
        animMoveTimer = isActive ? 0 : animMovePeriod;
    }

    protected override void Update(float dt)
    {
        animMoveTimer = Math.Min(animMoveTimer + dt, animMovePeriod);
        this.SetAnchorPosY(yBegin + (yGoal - yBegin) * Easing.At(Ease.OutSine, animMoveTimer / animMovePeriod));

        // A step that would pass the end gives way to the exact final state. Closing takes 0.14 s:
        // with a dt of 0.05 the timer reaches 0.05, then 0.1, and the third Update deactivates the
        // panel.
        if (animTimer <= animPeriod - dt)
        {
            animTimer += dt;
            var t = animTimer / animPeriod;
            // Opening grows from nothing, with the height swinging past its goal; closing shrinks
            // the width to a half while the height goes to 0.
            scale = isActive ? new(Easing.At(Ease.OutCubic, t), Easing.At(Ease.InOutBack, t))
                : new(1 - 0.5f * Easing.At(Ease.OutCubic, t), 1 - Easing.At(Ease.OutCubic, t));
        }
        else if (isActive) this.SetScale(1);
        else active = false;

        if (animOkayTimer <= animOkayPeriod - dt)
        {
            animOkayTimer += dt;
            // Closing runs the opening curve backwards: t falls from 1 to 0, the width goes from 1
            // to 1.1 and the height from 1 to 0.
            var t = isOkayActive ? animOkayTimer / animOkayPeriod : 1 - animOkayTimer / animOkayPeriod;
            imageOkayBg.scale = new(1.1f - 0.1f * t, Easing.At(Ease.OutSine, t));
        }
        else if (isOkayActive) imageOkayBg.SetScale(1);
        else imageOkayBg.active = false;
    }

    // ---------------------------------------------------------------- pointing

    /// <param name="isUp">Stands above the target; otherwise below it.</param>
    public void SetArrow(Element? target, bool isUp, float time)
    {
        // Distances from the target's edge: for a target 100 high the arrow's position swings
        // between 50 + 96 = 146 and 180 from its centre.
        const float TIP = 96, SWAY = 34;
        // A target that is null or hidden, itself or through a parent, takes both the arrow and
        // the halo away.
        halo.active = imageArrow.active = target is { activeInHierarchy: true };
        if (!imageArrow.active) return;
        // Y grows upwards here, so 1 places the arrow above and -1 below. The same sign goes into
        // the vertical scale and turns the picture over, so that it points at the target from
        // either side.
        var direction = isUp ? 1 : -1;
        // Wave gives 0 at 0 s, 1 at 1 s and 0 again at 2 s, and the easing softens its sharp
        // turns. It needs a time of 0 or more, as a negative one leads below 0.
        var sway = Easing.At(Ease.InOutSine, Wave(time));
        // Runs between 0.5 and -0.5, so the arrow is 1.1 wide when it is 0.9375 high, and 0.9 wide
        // when it is 1.0625 high. The 0.4 s keep this out of step with the sway.
        var breath = 0.5f - Easing.At(Ease.InOutCubic, Wave(time + 0.4f));
        imageArrow.scale = new(1 + breath / 5, direction * (1 - breath * 0.125f));
        // Its tip touches the target in every sway.
        var tip = target!.centre + new Vector2(0, direction * (target.height / 2 + TIP + SWAY * sway));
        // What stands in a corner leaves no room for a whole arrow above its middle.
        var room = (UiCanvas.WIDTH - imageArrow.width) / 2;
        imageArrow.position = tip with { X = Math.Clamp(tip.X, -room, room) };
        // The halo keeps to the target's true centre, even where the arrow has been held back from
        // the window's edge.
        halo.position = target.centre;
        halo.sizeDelta = new(target.width, target.height);
    }

    /// <summary>Somebody touched beside the target.</summary>
    public void Insist()
    {
        // Ends a punch still running and restores the scale, so that quick touches in a row don't
        // start from a distorted figure and leave it that way.
        Tweens.Kill(imageCharacter);
        imageCharacter.SetScale(1);
        imageCharacter.PunchScale(new(0.12f, 0.2f), 0.35f, 6);
        halo.Flash();
    }

    /// <summary>Rings that spread from what he points at.</summary>
    sealed class Halo : Element
    {
        const float PERIOD = 1.1f, REACH = 46, CALM = 0.5f;

        float time, insisting;

        /// <summary>
        /// Starts a new ring at once instead of waiting for the current one to finish; the extra
        /// strength then fades within CALM.
        /// </summary>
        public void Flash() => (time, insisting) = (0, 1);

        protected override bool live => true;

        protected override void Update(float dt) => (time, insisting) = ((time + dt) % PERIOD, Math.Max(0, insisting - dt / CALM));

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            var way = time / PERIOD;
            // A calm ring grows from 6 to 52 outside the target. Insisting adds up to 40 to the
            // reach, but is gone after 0.5 s, well before the ring ends at 1.1 s.
            var ring = box.In(-6 - (REACH + 40 * insisting) * way);
            var radius = Math.Min(ring.Width, ring.Height) * 0.32f;
            // The strength reaches 0 as way reaches 1, so the jump back to the start can't be
            // seen. The dark line is wider than the gold one drawn over it and shows as a rim on
            // both sides.
            canvas.RoundLine(ring, radius, Col.Ink.Fade(0.5f * (1 - way)), 16 + 10 * insisting);
            canvas.RoundLine(ring, radius, Col.Gold.Light(0.3f).Fade(1 - way), 9 + 8 * insisting);
        }
    }

    /// <summary>Up and down between 0 and 1 in two seconds.</summary>
    static float Wave(float time) => 1 - Math.Abs(time % 2 - 1);

    sealed class Arrow : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Glow(box.MidX, box.MidY, 170, Col.Gold.Fade(0.5f));
            canvas.Save();
            canvas.Translate(box.MidX, box.MidY);
            // The negative factor turns the "up" symbol over, so unscaled it points down, as an
            // arrow above its target must. 208 * 1.08 is about 224, the height given to the
            // element.
            canvas.Scale(1, -1.08f);
            Icons.Symbol(canvas, "up", "gold", 0, 0, 208);
            canvas.Restore();
        }
    }

    sealed class SpeechBox : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Glow(box.Left - 11, box.MidY - 30, 290, Col.Green.Light(0.2f).Fade(0.36f));
            canvas.SoftShadow(box, 30, 14, 18, 0.6f);
            // Drawn 5 larger than the paper that follows, with a radius larger by 5 too, so that
            // an even dark border remains.
            canvas.Round(box.In(-5), 34, Col.Ink);
            canvas.Round(box, 29, Col.Paper.Light(0.4f), Col.Paper);
            canvas.RoundLine(box.In(5), 25, Col.White.Fade(0.8f), 4);
        }

        /// <summary>
        /// The glow is centred 11 left of the box and given 290, so it can reach 301 past the edge.
        /// Keep this value above that if the glow grows.
        /// </summary>
        protected override float bleed => 320;
    }
}
