/*
 * Turns pointer events into a screen's callbacks and redraws the button to match its state. A
 * press sets isDown, restarts the Hold and begins a short pull on the scale, which release or exit
 * takes back. Update then runs per frame: it repeats onLongPress while the button is held, moves
 * the scale, and writes colour, sprite and the sinking of the face afresh from the state. Init has
 * to come first, because it records the resting colour and scale that the later steps build on.
 * Buttons of the same manager share its click delay, so a callback of one silences the others
 * briefly.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>
/// The button of every screen. Screens hand it callbacks; <see cref="interactable"/> and <see cref="fakeDisabled"/> decide how it looks.
/// <code>new GameButton { area = (310, 1370, 460, 140), look = "green", label = "Collect" }</code>
/// </summary>
public class GameButton : VndBehaviour
{
    /// <summary>
    /// Factors out of 255 for Times: 153 stands for 0.6, 178 for about 0.7. Colours made from three
    /// parts are opaque, so the alpha of the original survives the multiplication.
    /// </summary>
    static readonly SKColor NotInteractableColorMultiplier = new(153, 153, 153), PressedColorMultiplier = new(178, 178, 178);

    public Action? onDown, onUp, onClick, onEnter, onExit, onLongPress;
    public Action<bool>? onSelectionChange;

    public GameButton()
    {
        touchable = true;
        Add(raycastTarget);
        Add(face);
    }

    /// <summary>The ground of the button.</summary>
    public Picture raycastTarget { get; } = new();

    /// <summary>The picture that shows the state, if it isn't the ground.</summary>
    public Picture? graphicTarget { get; set; }
    public Picture targetImage => graphicTarget ?? raycastTarget;

    /// <summary>Holds label and symbol, and sinks with the ground.</summary>
    public Element face { get; } = new();
    public Label? text { get; set; }
    public Picture? icon { get; set; }

    // ---------------------------------------------------------------- the kit's buttons

    /// <summary>Between its words and its sides.</summary>
    public float margin { get; init; } = 25;

    /// <summary>A button of the interface kit: "green", "blue", "gold", "red" or "violet".</summary>
    public string look
    {
        // A spriteNotInteractable or textEffectColors given earlier is kept, but both colour
        // changes are switched off. An initializer that wants them on has to set them after look.
        set
        {
            raycastTarget.sprite = spriteUp = $"button/{value}";
            spriteNotInteractable ??= "button/grey";
            // These pictures show the states themselves.
            allowColorChangeDown = allowColorChangeInteractable = false;
            textEffectColors ??= (Col.Ink, new(0x6A, 0x64, 0x80));
        }
    }

    public string label
    {
        get => text?.text ?? "";
        set
        {
            if (text == null) face.Add(text = new Label { style = Styles.Button });
            text.text = value;
        }
    }

    public string symbol
    {
        get => icon?.sprite ?? "";
        set
        {
            if (icon == null) face.Add(icon = new Picture { touchable = false });
            icon.sprite = value;
        }
    }

    float rim;

    protected override void Arrange()
    {
        // Goes on if at least one of the two sits in face. Where a screen gave them other parents,
        // their places and the rim stay untouched.
        if (text?.parent != face && icon?.parent != face) return;
        var isLone = text is not { text.Length: > 0 };
        // A symbol alone is drawn smaller than what can be touched.
        float old = rim, h = height - 10 - 2 * (rim = isLone && height < Dim.TouchMin + 10 ? 7 : 0);
        if (rim != old) raycastTarget.insets = face.insets = (rim, rim, rim, rim);
        if (text != null) text.fontSize = Math.Clamp(h * 0.42f, 24, 44);
        if (icon is not { sprite.Length: > 0 } || text is not { text.Length: > 0 })
        {
            if (text != null) text.insets = (margin, 8, margin, 14);
            if (icon != null) (icon.anchor, icon.sizeDelta, icon.anchoredPosition) = (new(0.5f, 0.5f), new(h * 0.64f, h * 0.64f), new(0, 1));
            return;
        }
        // Symbol and word stand in the middle together.
        float size = h * 0.62f, room = width - 2 * margin - size - 10, w = Math.Min(text.preferredWidth + 2, room), left = (width - w - size - 10) / 2;
        // For 460 by 140 with margin 25, h is 130 and size 80.6, which leaves 319.4 for the word.
        // A word 160 wide then gives left = (460 - 160 - 80.6 - 10) / 2 = 104.7, and the same
        // 104.7 remains on the right. A longer word is cut to the room, so the symbol never moves
        // left of the margin.
        icon.area = (left, (h - size) / 2 + 3, size, size);
        text.area = (left + size + 10, 8, w, h - 8);
    }

    // ---------------------------------------------------------------- state

    public bool interactable { get; set; } = true;

    /// <summary>It was touched, but can't be pressed now.</summary>
    public Action? onRefused { get; set; }

    /// <summary>Looks as if it didn't work, but works.</summary>
    public bool fakeDisabled { get; set; }
    public bool throwClickEventWhenNoInteractable { get; set; }

    public bool isDown { get; private set; }
    public bool wasLongPress => hold.isLong;
    /// <summary>
    /// Stepped only if onLongPress is set, so without it wasLongPress stays false. Repeats start
    /// after 0.6 s, come about every 0.1 s, and after 3 s about every 0.05 s.
    /// </summary>
    readonly Hold hold = new();
    bool shines;

    // ---------------------------------------------------------------- press animation

    public float deltaScaleOnDown { get; set; } = -0.1f;

    const float animPeriod = 0.05f;
    float animTimer;
    Vector2 firstScale, animScaleFirst, animScaleGoal;
    double updateTime;

    // ---------------------------------------------------------------- look by state

    public bool allowColorChangeDown { get; set; } = true;
    public bool allowColorChangeInteractable { get; set; } = true;
    /// <summary>
    /// Taken once in Init. A colour given to targetImage later is overwritten by UpdateLook while
    /// either colour change is allowed.
    /// </summary>
    SKColor originalColor;

    public string? spriteUp { get; set; }
    public string? spriteNotInteractable { get; set; }
    public bool dontTouchSprite { get; set; }

    public (SKColor interactable, SKColor notInteractable)? textEffectColors { get; set; }

    protected override void Init()
    {
        originalColor = targetImage.color;
        firstScale = animScaleFirst = scale;
        animScaleGoal = default;
        animTimer = animPeriod;
        // Without a picture for the disabled state spriteUp may stay null, and then UpdateLook
        // leaves the sprite to the screen.
        if (spriteNotInteractable != null) spriteUp ??= targetImage.sprite;
        updateTime = manager.realTime;
    }

    // ---------------------------------------------------------------- pointer

    bool debounced => manager.secondsSinceLastButtonClick < UiManager.MinSecondsToAllowButtonClickEvent;
    /// <summary>
    /// Taken at the press and kept until its click, so a press that was ignored can't end in a
    /// click that counts.
    /// </summary>
    bool isEcho;

    protected override bool OnPointerDown(Pointer pointer)
    {
        isEcho = manager.isJustTurned;
        // Comes before the early returns, since otherwise the mark of an earlier long press would
        // swallow the click of this one.
        hold.Begin();
        if (isEcho || debounced) return true;
        if (canvas is { } c) c.selected = this;
        if (!interactable)
        {
            manager.AddUiSound("uiDefaultFailClick");
            Refuse();
            onRefused?.Invoke();
            return true;
        }
        isDown = true;
        if (onDown != null)
        {
            // Set before the call, so the delay already holds while the handler runs. A button
            // without a handler doesn't start it and leaves the others free to answer.
            manager.secondsSinceLastButtonClick = 0;
            onDown();
        }
        Pull(true);
        return true;
    }

    protected override void OnPointerUp(Pointer pointer)
    {
        isDown = false;
        Pull(false);
        if (interactable) onUp?.Invoke();
    }

    protected override void OnPointerClick(Pointer pointer)
    {
        // A disabled button gets past the first test only with throwClickEventWhenNoInteractable.
        // A press that has already acted through onLongPress doesn't act once more as a click.
        if (!interactable && !throwClickEventWhenNoInteractable || wasLongPress || isEcho || debounced) return;
        if (onClick != null)
        {
            manager.secondsSinceLastButtonClick = 0;
            onClick();
        }
    }

    protected override void OnPointerEnter(Pointer pointer)
    {
        // Only a mouse can rest on something.
        shines = pointer.id == InputFrame.MOUSE;
        if (!interactable) return;
        onEnter?.Invoke();
        // Without onLongPress isDown outlasts the exit, so a pointer that comes back presses the
        // button in again.
        if (isDown) Pull(true);
    }

    protected override void OnPointerExit(Pointer pointer)
    {
        shines = false;
        // A price buys nothing more for a pointer that has left it, not even if it can be paid again.
        if (onLongPress != null) isDown = false;
        Pull(false);
        if (interactable) onExit?.Invoke();
    }

    /// <summary>Whoever holds it has a moment to let go.</summary>
    public void Rest() => hold.Rest();

    protected override void OnSelect() => onSelectionChange?.Invoke(true);
    protected override void OnDeselect() => onSelectionChange?.Invoke(false);

    /// <summary>Shakes its head.</summary>
    void Refuse()
    {
        // The shake turns the whole button but is filed under face, so it can be stopped without
        // stopping tweens filed under the button. One that is cut short leaves a tilt, hence the
        // reset to 0. Wide buttons turn less: 600 / 460 gives about 1.3, while a width of 120 or
        // less gets the full 5.
        Tweens.Kill(face);
        rotation = 0;
        this.PunchRotation(Math.Clamp(600 / width, 0.5f, 5), 0.3f, 14).SetTarget(face);
    }

    void Pull(bool inwards)
    {
        if (deltaScaleOnDown == 0) return;
        animTimer = 0;
        animScaleFirst = scale;
        // The goal is a distance from the current scale, not a target. At rest scale 1 a press
        // aims for 0.95 and stores -0.05; let go at 0.97, it stores +0.03, so the way back starts
        // without a jump.
        animScaleGoal = firstScale + (inwards ? new Vector2(deltaScaleOnDown * 0.5f) : default) - scale;
    }

    // ---------------------------------------------------------------- frame

    protected override void Update(float dt)
    {
        if (manager.resetButtonStates) isDown = false;
        // Runs before the look is updated, so a handler that makes the button not interactable is
        // seen in the same frame. Losing interactable also resets the time held, and the next
        // repeat needs the full 0.6 s again.
        if (onLongPress != null && hold.Step(dt, isDown && interactable)) onLongPress();
        if (deltaScaleOnDown != 0) UpdateScale(dt);
        UpdateLook(interactable && !fakeDisabled);
    }

    void UpdateScale(float dt)
    {
        // Hidden for a while: whatever was moving then is over.
        if (manager.realTime - updateTime > 10 * dt)
        {
            scale = animScaleFirst = firstScale;
            animTimer = animPeriod;
            animScaleGoal = default;
        }
        else if (animTimer <= animPeriod - dt)
        {
            // The condition keeps the timer within the period, so the easing never gets more than
            // 1. A frame longer than 0.05 s skips the movement and lands on the end value.
            animTimer += dt;
            scale = animScaleFirst + animScaleGoal * Easing.At(Ease.InSine, animTimer / animPeriod);
        }
        else scale = interactable ? animScaleFirst + animScaleGoal : firstScale;
        updateTime = manager.realTime;
    }

    void UpdateLook(bool works)
    {
        // The colour is worked out from originalColor, not from the colour shown, or it would
        // darken further with each frame. The sprite is also rewritten per frame: to change it,
        // set spriteUp, or take it over with dontTouchSprite.
        var image = targetImage;
        if (allowColorChangeDown || allowColorChangeInteractable)
            image.color = !works && allowColorChangeInteractable ? Times(originalColor, NotInteractableColorMultiplier)
                : allowColorChangeDown && isDown ? Times(originalColor, PressedColorMultiplier)
                : originalColor;
        if (!dontTouchSprite && spriteUp != null)
            image.sprite = (works ? null : spriteNotInteractable) ?? spriteUp;
        image.pressed = isDown;
        image.white = shines && works && !isDown ? 0.12f : 0;

        face.anchoredPosition = new(0, isDown && image.sprite.StartsWith("button/", StringComparison.Ordinal) ? -Dim.Lip : 0);
        if (text != null && textEffectColors is { } lines) text.outline = works ? lines.interactable : lines.notInteractable;
    }

    static SKColor Times(SKColor a, SKColor b) =>
        new((byte)(a.Red * b.Red / 255), (byte)(a.Green * b.Green / 255), (byte)(a.Blue * b.Blue / 255), (byte)(a.Alpha * b.Alpha / 255));
}
