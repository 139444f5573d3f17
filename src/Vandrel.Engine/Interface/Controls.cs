/*
 * Turns pointer events into clicks and builds a two-state switch on them. A click that arrives
 * while interactable runs Click, which Toggle overrides to flip isOn; its setter moves shown
 * towards 0 or 1, and Paint draws from shown alone.
 */
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>Anything that can be clicked. The game's own buttons have more manners; this one serves veils, rows and tools.</summary>
public class Clickable : Element
{
    public Clickable() => touchable = true;

    public bool interactable { get; set => Set(ref field, value); } = true;
    public bool isDown { get; private set => Set(ref field, value); }
    public Action? onClick { get; set; }

    protected internal override bool OnPointerDown(Pointer pointer) => isDown = interactable;
    protected internal override void OnPointerUp(Pointer pointer) => isDown = false;
    protected internal override void OnPointerClick(Pointer pointer)
    {
        // Checked again, since interactable may have changed after the press.
        if (interactable) Click();
    }

    protected virtual void Click() => onClick?.Invoke();
}

/// <summary>On or off, at once.</summary>
public class Toggle : Clickable
{
    float shown;

    public Action<bool>? onValueChanged { get; set; }

    public bool isOn
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            // An older slide would go on writing shown against the new one, so it ends first.
            Tweens.Kill(this);
            if (canvas == null) Slide(value ? 1 : 0);
            else Tweens.To(() => shown, Slide, value ? 1 : 0, Motion.Toggle).SetEase(Ease.InOutCubic).SetUnscaled().SetTarget(this);
        }
    }

    void Slide(float to)
    {
        shown = to;
        Repaint();
    }

    protected override void Click()
    {
        // Flipped first, so both callbacks read the new state; setting isOn from code calls
        // neither.
        isOn = !isOn;
        onValueChanged?.Invoke(isOn);
        base.Click();
    }

    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Toggle(box, shown);
}
