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
        isOn = !isOn;
        onValueChanged?.Invoke(isOn);
        base.Click();
    }

    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Toggle(box, shown);
}

/// <summary>An amount between 0 and 1.</summary>
public class Slider : Element
{
    public Slider() => touchable = true;

    public float value { get; set => Set(ref field, Math.Clamp(value, 0, 1)); }
    public Action<float>? onValueChanged { get; set; }

    protected internal override bool OnPointerDown(Pointer pointer)
    {
        Follow(pointer);
        return true;
    }

    protected internal override bool OnBeginDrag(Pointer pointer) => true;
    protected internal override void OnDrag(Pointer pointer) => Follow(pointer);

    void Follow(Pointer pointer)
    {
        // The knob's middle never leaves the track.
        float x = InverseTransformPoint(pointer.position).X + width * pivot.X, old = value;
        value = (x - height / 2) / Math.Max(1, width - height);
        if (value != old) onValueChanged?.Invoke(value);
    }

    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Slider(box, value);
}
