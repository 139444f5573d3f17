using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

public partial class Element
{
    /// <summary>How visible the element is with all its children, as one picture.</summary>
    public float alpha { get; set; } = 1;

    /// <summary>Share of white mixed into the element and its children, for flashes.</summary>
    public float white { get; set; }

    /// <summary>Share of the colour taken out of the element and its children.</summary>
    public float grey { get; set; }

    /// <summary>Children are cut off at the own box, and can't be touched outside it.</summary>
    public bool clip { get; set; }

    /// <summary>Corner radius of <see cref="clip"/>.</summary>
    public float clipRadius { get; set; }

    /// <summary>Clipped children vanish softly over these heights at the upper and the lower edge.</summary>
    public (float top, float bottom) clipFade { get; set; }

    /// <summary>
    /// Draws the element itself into its box. Called again only after its size or one of its properties changed
    /// (<see cref="Repaint"/>), unless it is <see cref="live"/>.
    /// </summary>
    public virtual void Paint(SKCanvas canvas, SKRect box) => bare = true;

    /// <summary>Paints anew in every frame: figures and other things that never rest.</summary>
    protected virtual bool live => false;
    internal bool isLive => live;

    /// <summary>How many paintings a second a <see cref="live"/> element needs. What only flickers or drifts looks the same with few.</summary>
    protected virtual float paintRate => EVERY_FRAME;

    const float EVERY_FRAME = float.PositiveInfinity;

    /// <summary>Painting it is as quick as copying it, so it needs no image.</summary>
    protected virtual bool isPlain => false;

    /// <summary>How far the paint may reach beyond the box.</summary>
    protected virtual float bleed => 80;

    SKRect GetPaintedBox(Vector2 size) => new(-bleed, -bleed, size.X + bleed, size.Y + bleed);

    public void Repaint() => stale = true;

    /// <summary>Setter of a property that shows.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        stale = true;
    }

    /// <summary>Setter of a property that shows and may change the element's own size.</summary>
    protected void SetSized<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        stale = true;
        MarkLayout();
    }

    // The painting is kept as it came out at one place of the window, so that letters and edges meet its pixels.
    SKPicture? picture;
    Matrix3x2 paintedAt, undo, lastAt;
    Vector2 paintedSize;
    SKRect reach;
    long paintings;
    bool stale = true, bare;

    /// <summary>They show without being painted.</summary>
    const long LAYER = -1, CLIP = -2;

    /// <summary>The painting as an image, which takes its place once it has stood for a few frames: whatever rests is cheap.</summary>
    Still? still;
    bool isPainted => picture != null || still != null;
    int rested;
    double nextPainting;

    const int FRAMES_TO_REST = 2;

    /// <summary>
    /// Leaves the pictures in the cache that the first painting will need. A worker calls it while the element is hidden; what lives may change meanwhile,
    /// so it prepares only what stays the same.
    /// </summary>
    public virtual void Prepare(SKCanvas canvas, SKRect box)
    {
        if (!live && !bare) Paint(canvas, box);
    }

    internal void Draw(DrawPass pass, in Matrix3x2 outer, Vector2 outerSize)
    {
        if (!active || alpha <= 0) return;
        var size = SizeIn(outerSize);
        var m = ToParent(size, outerSize) * outer;
        if (MathF.Abs(m.GetDeterminant()) < 1e-7f || !IsPrepared(pass, m, size)) return;

        var layered = alpha < 1 || white > 0 || grey > 0;
        if (layered && children.Count == 0 && !live)
        {
            PaintKept(pass, m, size, pass.Mix(alpha, white, grey));
            return;
        }
        if (layered)
        {
            // Only as large as what it holds: a layer costs by its pixels.
            var reach = Reach(m, size);
            if (!pass.Shows(reach, this, LAYER, m, new(alpha, white, grey))) return;
            pass.canvas.SetMatrix(SKMatrix.Identity);
            pass.canvas.SaveLayer(reach, pass.Mix(alpha, white, grey));
        }
        PaintKept(pass, m, size, null);
        if (children.Count > 0)
        {
            if (clip) DrawClipped(pass, m, size);
            else DrawChildren(pass, m, size);
        }
        DrawOver(pass, m);
        if (layered) pass.canvas.Restore();
    }

    void DrawChildren(DrawPass pass, in Matrix3x2 m, Vector2 size)
    {
        foreach (var child in Ordered()) child.Draw(pass, m, size);
    }

    void DrawClipped(DrawPass pass, in Matrix3x2 m, Vector2 size)
    {
        var box = new SKRect(0, 0, size.X, size.Y);
        var inside = Skia(m).MapRect(box);
        if (!pass.Shows(inside, this, CLIP, m, new(clipRadius, clipFade.top, clipFade.bottom))) return;
        var outside = pass.visible;
        pass.visible = SKRect.Intersect(outside, inside);
        pass.canvas.SetMatrix(Skia(m));
        pass.canvas.Save();
        if (clipRadius > 0) pass.canvas.ClipRoundRect(pass.Round(box, clipRadius), antialias: true);
        else pass.canvas.ClipRect(box);
        if (clipFade != default) DrawFading(pass, m, size, box);
        else DrawChildren(pass, m, size);
        pass.canvas.Restore();
        pass.visible = outside;
    }

    /// <summary>Only the two strips that vanish need a layer. The children are recorded once for all three parts.</summary>
    void DrawFading(DrawPass pass, in Matrix3x2 m, Vector2 size, SKRect box)
    {
        var window = pass.canvas;
        var at = Skia(m);
        using var recorder = new SKPictureRecorder();
        pass.canvas = recorder.BeginRecording(at.MapRect(box), useRTree: true);
        DrawChildren(pass, m, size);
        using var inside = recorder.EndRecording();
        pass.canvas = window;

        var (top, bottom) = clipFade;
        Part(box.Top + top, box.Bottom - bottom, vanishes: false);
        if (top > 0) Part(box.Top, box.Top + top, vanishes: true);
        if (bottom > 0) Part(box.Bottom - bottom, box.Bottom, vanishes: true);

        void Part(float from, float to, bool vanishes)
        {
            var part = new SKRect(box.Left, from, box.Right, to);
            window.SetMatrix(at);
            window.Save();
            window.ClipRect(part);
            if (vanishes) window.SaveLayer(part, null!);
            window.SetMatrix(SKMatrix.Identity);
            window.DrawPicture(inside);
            window.SetMatrix(at);
            if (vanishes)
            {
                pass.Vanish(box, top, bottom);
                window.Restore();
            }
            window.Restore();
        }
    }

    /// <summary>For elements that show others which aren't their children.</summary>
    private protected virtual void DrawOver(DrawPass pass, in Matrix3x2 matrix) { }

    SKRect Reach(in Matrix3x2 m, Vector2 size)
    {
        var box = isPainted && !stale && size == paintedSize ? Skia(undo * m).MapRect(reach)
            : Skia(m).MapRect(bare ? new(0, 0, size.X, size.Y) : GetPaintedBox(size));
        if (clip) return box;
        foreach (var child in children)
            if (child.active && child.alpha > 0)
            {
                var inner = child.SizeIn(size);
                box.Union(child.Reach(child.ToParent(inner, size) * m, inner));
            }
        return box;
    }

    void PaintKept(DrawPass pass, in Matrix3x2 m, Vector2 size, SKPaint? paint)
    {
        if (bare || size.X < 0 || size.Y < 0) return;
        if (live && paintRate == EVERY_FRAME)
        {
            PaintMoving(pass, m, size);
            return;
        }
        if (live && pass.time >= nextPainting)
        {
            stale = true;
            nextPainting = pass.time + 1 / paintRate;
        }
        var rests = m == lastAt;
        lastAt = m;
        var isBetween = rests && !SamePixels(m, paintedAt);
        if (isBetween && pass.hasWorkers && still != null && !stale && size == paintedSize) Sharpen(m, size);
        else if (stale || size != paintedSize || isBetween)
        {
            var box = GetPaintedBox(size);
            if (!Skia(m).MapRect(box).IntersectsWith(pass.visible)) return;

            stale = false;
            var place = GetPaintingPlace(pass, m, rests);
            var at = Skia(place);
            var c = pass.recorder.BeginRecording(at.MapRect(box), useRTree: true);
            c.SetMatrix(at);
            PaintAlone(c, new SKRect(0, 0, size.X, size.Y));
            // What just appeared will probably rest; what changed may change again. What had to be painted again for the sake of others will have to.
            var rested = live ? still != null || pass.changes == null && paintRate > 0 ? FRAMES_TO_REST + 1 : 0 : isPainted ? 0 : FRAMES_TO_REST;
            Keep(pass.recorder.EndRecording(), null, place, size);
            this.rested = rested;
            if (bare) ForgetPainting();
        }
        if (!isPainted || reach.IsEmpty) return;
        var isSame = m == paintedAt;
        var undone = isSame ? SKMatrix.Identity : Skia(undo * m);
        var seen = isSame ? reach : undone.MapRect(reach);
        if (!pass.Shows(seen, this, paintings, m, paint == null ? Vector3.UnitX : new(alpha, white, grey))) return;
        // What lives won't look like this for long: unless it is painted again for the sake of others, it needs no image.
        if (still == null && (!live || pass.IsPaintedAgain(seen))) rested++;
        if (still == null && rested > FRAMES_TO_REST && !isPlain) Rest(Still.Of(picture!));
        if (still == null)
        {
            pass.canvas.SetMatrix(undone);
            pass.canvas.DrawPicture(picture, paint);
        }
        else if (SamePixels(m, paintedAt)) still.Draw(pass.canvas, m.M31 - paintedAt.M31, m.M32 - paintedAt.M32, paint);
        else still.Draw(pass.canvas, undone, paint);
    }

    /// <summary>While it grows, turns or shrinks, one painting at full size serves all frames.</summary>
    static Matrix3x2 GetPaintingPlace(DrawPass pass, in Matrix3x2 m, bool rests) =>
        rests || m.M12 == 0 && m.M21 == 0 && m.M11 == pass.zoom && m.M22 == pass.zoom ? m : new(pass.zoom, 0, 0, pass.zoom, 0, 0);

    void Keep(SKPicture picture, Still? still, in Matrix3x2 at, Vector2 size)
    {
        ForgetPainting();
        (this.picture, paintedAt, paintedSize) = (picture, at, size);
        undo = Invert(at);
        reach = picture.CullRect;
        paintings++;
        Rest(still);
    }

    /// <summary>The recording goes: it would hold all the images that were painted with, as large as the new one.</summary>
    void Rest(Still? image)
    {
        still = image;
        if (image == null) return;
        picture?.Dispose();
        picture = null;
    }

    /// <summary>How far it reaches is known only when it is painted.</summary>
    void PaintMoving(DrawPass pass, in Matrix3x2 m, Vector2 size)
    {
        if (pass.visible.Width <= 0 || pass.visible.Height <= 0) return;
        var c = pass.recorder.BeginRecording(pass.visible, useRTree: true);
        c.SetMatrix(Skia(m));
        PaintAlone(c, new SKRect(0, 0, size.X, size.Y));
        using var moment = pass.recorder.EndRecording();
        if (!pass.Shows(moment.CullRect, this, ++paintings, m, default)) return;
        pass.canvas.SetMatrix(SKMatrix.Identity);
        pass.canvas.DrawPicture(moment);
    }

    static bool SamePixels(in Matrix3x2 a, in Matrix3x2 b) =>
        a.M11 == b.M11 && a.M12 == b.M12 && a.M21 == b.M21 && a.M22 == b.M22 && Whole(a.M31 - b.M31) && Whole(a.M32 - b.M32);

    static bool Whole(float d) => MathF.Abs(d - MathF.Round(d)) < 0.02f;

    internal static SKMatrix Skia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    void ForgetPainting()
    {
        picture?.Dispose();
        still?.Dispose();
        (picture, still, rested) = (null, null, 0);
    }

    void Forget()
    {
        ForgetPainting();
        stale = true;
    }

    internal void ForgetAll()
    {
        Forget();
        foreach (var child in children) child.ForgetAll();
    }
}

/// <summary>What one drawing of the whole canvas shares.</summary>
sealed class DrawPass : IDisposable
{
    public SKCanvas canvas = null!;
    public float zoom;
    public Changes? changes;

    /// <summary>Pixels in which the canvas shows anything now.</summary>
    public SKRect visible;
    public readonly SKPictureRecorder recorder = new();

    /// <summary>Seconds that the canvas has lived.</summary>
    public double time;

    /// <summary>Somebody is watching: what takes long is left to workers.</summary>
    public bool hasWorkers;

    public void Begin(SKCanvas canvas, float zoom, Changes? changes, bool hasWorkers) =>
        (this.canvas, this.zoom, this.changes, visible, this.hasWorkers) = (canvas, zoom, changes, canvas.DeviceClipBounds, hasWorkers);

    /// <summary>Whether there is work in this place although nothing of its own has changed, as far as the last frame tells.</summary>
    public bool IsPaintedAgain(SKRect box) => changes?.Touch(box) ?? true;

    /// <summary>What is painted next, unless it lies out of sight.</summary>
    public bool Shows(SKRect box, object what, long version, in Matrix3x2 at, Vector3 look)
    {
        box.Intersect(visible);
        if (box.Width <= 0 || box.Height <= 0) return false;
        changes?.Add(what, version, at, look, box);
        return true;
    }

    readonly SKPaint paint = new();
    readonly SKRoundRect round = new();
    readonly float[] matrix = new float[20];
    (float, float) mixed;

    public SKPaint Mix(float alpha, float white, float grey)
    {
        if (mixed != (white, grey))
        {
            mixed = (white, grey);
            paint.ColorFilter?.Dispose();
            paint.ColorFilter = null;
            if (white > 0 || grey > 0)
            {
                // Rows: red, green, blue, alpha. Grey first, then white on top.
                ReadOnlySpan<float> light = [0.2126f, 0.7152f, 0.0722f];
                for (var row = 0; row < 3; row++)
                {
                    for (var col = 0; col < 3; col++)
                        matrix[row * 5 + col] = ((row == col ? 1 - grey : 0) + light[col] * grey) * (1 - white);
                    matrix[row * 5 + 4] = white;
                }
                matrix[18] = 1;
                paint.ColorFilter = SKColorFilter.CreateColorMatrix(matrix);
            }
        }
        paint.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(alpha, 0, 1) * 255 + 0.5f));
        return paint;
    }

    /// <summary>Takes the upper and lower edge of a layer away.</summary>
    public void Vanish(SKRect box, float top, float bottom)
    {
        if (top > 0) Edge(box.Top, top);
        if (bottom > 0) Edge(box.Bottom, -bottom);

        void Edge(float y, float height)
        {
            canvas.Save();
            canvas.Translate(0, y);
            canvas.Scale(1, height);
            canvas.DrawRect(new SKRect(box.Left, 0, box.Right, 1), vanishing);
            canvas.Restore();
        }
    }

    readonly SKPaint vanishing = new()
    {
        BlendMode = SKBlendMode.DstIn,
        Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, 1), [SKColors.Transparent, SKColors.White], SKShaderTileMode.Clamp),
    };

    public SKRoundRect Round(SKRect box, float radius)
    {
        round.SetRect(box, radius, radius);
        return round;
    }

    public void Dispose()
    {
        paint.Dispose();
        vanishing.Dispose();
        round.Dispose();
        recorder.Dispose();
    }
}
