using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>
/// A window on a larger content. Drags with inertia, gives way at the ends like rubber, turns with the wheel.
/// The content hangs on the upper left unless it says otherwise.
/// </summary>
public class ScrollView : Element
{
    const float RUBBER = 0.55f, SPRING = 14, FRICTION = 0.135f, WHEEL = 150, WHEEL_SPEED = 16;

    readonly Thumb thumb = new();
    Vector2 exact, last, shown, wheel, grip, gripPosition;
    Pointer? holder;

    public ScrollView()
    {
        touchable = clip = true;
        Add(thumb);
    }

    public Element content
    {
        get;
        set
        {
            field?.Destroy();
            field = value;
            if (value.anchorMin == Vector2.Zero && value.anchorMax == Vector2.One)
            {
                // As wide as the view, as high as itself.
                value.anchorMin = new(0, 1);
                value.pivot = new(0.5f, 1);
                value.anchoredPosition = Vector2.Zero;
            }
            Insert(0, value);
        }
    } = new();

    public bool horizontal { get; set; }
    public bool vertical { get; set; } = true;

    /// <summary>Units per second, y up.</summary>
    public Vector2 velocity { get; set; }
    public Action<Vector2>? onValueChanged { get; set; }

    /// <summary>Where the list goes on, it fades over this height; 0 for a hard edge.</summary>
    public float fade { get; set; } = 48;

    /// <summary>Whether the player can move it.</summary>
    public bool interactable { get; set; } = true;

    public bool isDragging => holder != null;

    public void StopMovement() => velocity = wheel = Vector2.Zero;

    /// <summary>0 to 1 from the left and from the bottom. Without anything to scroll: 0 and 1.</summary>
    public Vector2 normalizedPosition
    {
        get
        {
            var (low, high) = Range();
            var at = content.anchoredPosition;
            return new(high.X - low.X < 1 ? 0 : (high.X - at.X) / (high.X - low.X), high.Y - low.Y < 1 ? 1 : (high.Y - at.Y) / (high.Y - low.Y));
        }
        set
        {
            Layout();
            var (low, high) = Range();
            var share = Vector2.Clamp(value, Vector2.Zero, Vector2.One);
            StopMovement();
            Go(high - (high - low) * share);
        }
    }

    /// <summary>Scrolls just as far as needed to show a part of the content.</summary>
    public void Show(Element part, float margin = 24, float seconds = 0.25f)
    {
        Layout();
        var (low, high) = Range();
        var to = content.anchoredPosition;
        for (var axis = 0; axis < 2; axis++)
        {
            var a = InverseTransformPoint(part.TransformPoint(-part.size * part.pivot)) + size * pivot;
            var b = a + part.size;
            if (a[axis] - margin < 0) to[axis] -= a[axis] - margin;
            else if (b[axis] + margin > size[axis]) to[axis] -= b[axis] + margin - size[axis];
        }
        StopMovement();
        Tweens.To(() => exact, Go, Vector2.Clamp(to, low, high), seconds).SetEase(Ease.OutCubic).SetUnscaled().SetTarget(this);
    }

    // ---------------------------------------------------------------- movement

    /// <summary>Allowed positions of the content: at low its right and upper ends show, at high its left and lower ones.</summary>
    (Vector2 low, Vector2 high) Range()
    {
        var inner = content.size * Vector2.Abs(content.scale);
        var anchor = (content.anchorMin + (content.anchorMax - content.anchorMin) * content.pivot) * size;
        // Lower left corner of the content in the view for position 0.
        var corner = anchor - inner * content.pivot;
        var a = -corner;
        var b = size - inner - corner;
        var low = Vector2.Min(a, b);
        var high = Vector2.Max(a, b);
        // What fits stays at its left and upper edge.
        if (inner.X <= size.X) low.X = high.X = a.X;
        if (inner.Y <= size.Y) low.Y = high.Y = b.Y;
        return (low, high);
    }

    void Go(Vector2 to)
    {
        exact = to;
        // Letters stay sharp only on whole pixels.
        var zoom = canvas?.pixelsPerUnit ?? 1;
        shown = new(MathF.Round(to.X * zoom) / zoom, MathF.Round(to.Y * zoom) / zoom);
        if (content.anchoredPosition == shown) return;
        content.anchoredPosition = shown;
        thumb.Wake();
        onValueChanged?.Invoke(normalizedPosition);
    }

    protected internal override bool OnPointerDown(Pointer pointer)
    {
        StopMovement();
        Tweens.Kill(this);
        return false;
    }

    protected internal override bool OnBeginDrag(Pointer pointer)
    {
        if (!interactable || holder != null) return false;
        // A sideways stroke may belong to a view around this one.
        var way = Vector2.Abs(pointer.position - pointer.pressPosition);
        if (!(horizontal && vertical) && (vertical ? way.X > way.Y * 1.5f : way.Y > way.X * 1.5f)) return false;
        Tweens.Kill(this);
        StopMovement();
        holder = pointer;
        grip = pointer.position;
        gripPosition = exact = content.anchoredPosition;
        return true;
    }

    protected internal override void OnDrag(Pointer pointer)
    {
        if (pointer != holder) return;
        var (low, high) = Range();
        var to = gripPosition + Mask(pointer.position - grip);
        for (var axis = 0; axis < 2; axis++)
        {
            float inside = Math.Clamp(to[axis], low[axis], high[axis]), beyond = to[axis] - inside;
            var room = Math.Max(1, size[axis]);
            to[axis] = inside + MathF.Sign(beyond) * (1 - 1 / (MathF.Abs(beyond) * RUBBER / room + 1)) * room;
        }
        Go(to);
    }

    protected internal override void OnEndDrag(Pointer pointer)
    {
        if (pointer == holder) holder = null;
    }

    protected internal override bool OnScroll(Vector2 notches)
    {
        if (!interactable) return false;
        var by = vertical ? new Vector2(0, -notches.Y) : new Vector2(notches.Y + notches.X, 0);
        var (low, high) = Range();
        if (high == low) return false;
        Tweens.Kill(this);
        velocity = Vector2.Zero;
        wheel = Vector2.Clamp(exact + wheel + by * WHEEL, low, high) - exact;
        return true;
    }

    Vector2 Mask(Vector2 v) => new(horizontal ? v.X : 0, vertical ? v.Y : 0);

    protected override void Update(float dt)
    {
        if (content.anchoredPosition != shown) exact = shown = content.anchoredPosition;
        var (low, high) = Range();
        if (holder != null && dt > 0) velocity = Vector2.Lerp(velocity, (exact - last) / dt, Math.Min(1, dt * 14));
        last = exact;
        if (holder == null) Glide(dt, low, high);
        ShowEnds(low, high);
    }

    /// <summary>Whatever was let go moves on, slower and slower, and comes back from beyond an end.</summary>
    void Glide(float dt, Vector2 low, Vector2 high)
    {
        var (to, v) = (exact, velocity);
        for (var axis = 0; axis < 2; axis++)
        {
            var inside = Math.Clamp(to[axis], low[axis], high[axis]);
            if (inside != to[axis])
            {
                // Beyond an end: back, whatever the speed was.
                v[axis] *= MathF.Exp(-SPRING * dt);
                to[axis] += v[axis] * dt;
                to[axis] += (inside - to[axis]) * (1 - MathF.Exp(-SPRING * dt));
                if (MathF.Abs(to[axis] - inside) < 0.5f) (to[axis], v[axis]) = (inside, 0);
            }
            else if (v[axis] != 0)
            {
                v[axis] *= MathF.Pow(FRICTION, dt);
                if (MathF.Abs(v[axis]) < 4) v[axis] = 0;
                to[axis] += v[axis] * dt;
            }
        }
        velocity = v;
        if (wheel != Vector2.Zero)
        {
            var by = wheel.LengthSquared() < 1 ? wheel : wheel * (1 - MathF.Exp(-WHEEL_SPEED * dt));
            wheel -= by;
            to += by;
        }
        if (to != exact) Go(to);
    }

    void ShowEnds(Vector2 low, Vector2 high)
    {
        clipFade = vertical ? (Math.Clamp(exact.Y - low.Y, 0, fade), Math.Clamp(high.Y - exact.Y, 0, fade)) : default;
        thumb.Place(vertical ? 1 : 0, size, content.size, normalizedPosition);
    }

    /// <summary>Shows where in the list one is, for a moment.</summary>
    sealed class Thumb : Element
    {
        float awake;

        public Thumb()
        {
            anchor = new(0, 0);
            pivot = Vector2.Zero;
            alpha = 0;
            layer = 2;
        }

        public void Wake() => awake = 1;

        public void Place(int axis, Vector2 view, Vector2 content, Vector2 at)
        {
            if (awake <= 0 || content[axis] <= view[axis] + 1) return;
            float length = Math.Max(60, view[axis] * view[axis] / content[axis]), room = view[axis] - length - 16;
            sizeDelta = axis == 1 ? new(8, length) : new(length, 8);
            anchoredPosition = axis == 1 ? new(view.X - 12, 8 + room * at.Y) : new(8 + room * at.X, 4);
        }

        protected override void Update(float dt)
        {
            awake = Math.Max(0, awake - dt);
            alpha = Math.Min(1, awake * 3);
        }

        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Round(box, 4, Col.Muted.Fade(0.7f));
    }
}
