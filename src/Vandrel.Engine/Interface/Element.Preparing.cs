using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

// The first painting of a page takes longer than many frames. Workers do it, and the page appears as soon as it is done: nothing stutters meanwhile.
public partial class Element
{
    /// <summary>Seconds after which the page appears anyway. For so long, the one before it should stay in sight.</summary>
    public const float PATIENCE = 0.4f;

    Preparation? preparation;
    Painting? sharper;

    /// <summary>Nothing of it can be seen yet.</summary>
    public bool isBeingPainted => preparation != null;

    /// <summary>For a page or popup that is about to be shown, perhaps for the first time.</summary>
    public void AppearPainted()
    {
        if (canvas is { hasWorkers: true } && Descendants().All(static e => !e.isPainted)) preparation = new();
    }

    /// <summary>Whether the element can be drawn now. Its content is complete when it is asked for the first time.</summary>
    bool IsPrepared(DrawPass pass, in Matrix3x2 m, Vector2 size)
    {
        if (preparation is not { } begun) return true;
        if (begun.work == null)
        {
            Collect(pass, pass.visible, m, size, begun.paintings);
            begun.since = pass.time;
            begun.work = Task.Run(begun.Work);
        }
        if (!begun.work.IsCompleted && pass.time - begun.since < PATIENCE) return false;
        foreach (var painting in begun.paintings) painting.Take();
        preparation = null;
        return true;
    }

    /// <summary>What came to rest between the pixels of the window is painted again to meet them. Until then, its image is a little soft.</summary>
    void Sharpen(in Matrix3x2 m, Vector2 size)
    {
        if (sharper == null) Task.Run((sharper = new(this, m, size)).Make);
        else if (sharper.isOver)
        {
            sharper.Take();
            sharper = null;
        }
    }

    void Collect(DrawPass pass, SKRect visible, in Matrix3x2 m, Vector2 size, List<Painting> all)
    {
        if (visible.IntersectsWith(Skia(m).MapRect(GetPaintedBox(size))))
        {
            all.Add(new(this, GetPaintingPlace(pass, m, rests: false), size));
            stale = false;
        }
        if (clip) visible = SKRect.Intersect(visible, Skia(m).MapRect(new SKRect(0, 0, size.X, size.Y)));
        foreach (var child in children)
            if (child.active)
            {
                child.preparation = null;
                var inner = child.SizeIn(size);
                var at = child.ToParent(inner, size) * m;
                if (MathF.Abs(at.GetDeterminant()) > 1e-7f) child.Collect(pass, visible, at, inner, all);
            }
    }

    sealed class Preparation
    {
        static readonly ParallelOptions workers = new() { MaxDegreeOfParallelism = Math.Clamp(Environment.ProcessorCount / 2, 1, 4) };

        public readonly List<Painting> paintings = [];
        public Task? work;
        public double since;

        public void Work() => Parallel.ForEach(paintings, workers, static painting => painting.Make());
    }

    /// <summary>What an element looks like at one place of the window.</summary>
    sealed class Painting(Element element, Matrix3x2 at, Vector2 size)
    {
        readonly long version = element.paintings;
        readonly Lock gate = new();
        SKPicture? picture;
        Still? still;
        bool isLate;

        /// <summary>Well or badly.</summary>
        public volatile bool isOver;

        public void Make()
        {
            using var recorder = new SKPictureRecorder();
            var canvas = recorder.BeginRecording(Skia(at).MapRect(element.GetPaintedBox(size)), useRTree: true);
            canvas.SetMatrix(Skia(at));
            try
            {
                element.Prepare(canvas, new SKRect(0, 0, size.X, size.Y));
                var painted = recorder.EndRecording();
                if (!element.live && !element.isPlain) still = Still.Of(painted);
                picture = painted;
            }
            catch (Exception)
            {
                // It changed meanwhile. When it is shown, it is painted again, and errors count.
            }
            lock (gate)
            {
                isOver = true;
                if (isLate) Drop();
            }
        }

        /// <summary>Unless it isn't ready, or the element looks different by now.</summary>
        public void Take()
        {
            lock (gate)
            {
                if (isOver && picture != null && !element.live && !element.stale && element.paintings == version)
                {
                    element.Keep(picture, still, at, size);
                    return;
                }
                element.stale = isLate = true;
                if (isOver) Drop();
            }
        }

        void Drop()
        {
            picture?.Dispose();
            still?.Dispose();
        }
    }
}
