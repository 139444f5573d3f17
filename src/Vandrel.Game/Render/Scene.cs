using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Everything that is drawn together, from far to near.</summary>
public sealed class Scene
{
    static readonly Comparison<Drawable> farToNear = static (a, b) =>
        b.position.Z.CompareTo(a.position.Z) is var depth and not 0 ? depth : a.order.CompareTo(b.order);

    readonly List<Drawable> drawables = [];

    public bool isEmpty => drawables.Count == 0;

    public void Clear() => drawables.Clear();

    public void Add(Drawable drawable)
    {
        drawable.order = drawables.Count;
        drawables.Add(drawable);
    }

    public void Draw(SKCanvas canvas)
    {
        drawables.Sort(farToNear);
        foreach (var drawable in drawables)
        {
            var state = canvas.Save();
            try
            {
                drawable.Draw(canvas);
            }
            catch (Exception error)
            {
                Log.Once($"{drawable.GetType().Name} can't be drawn: {error}");
            }
            canvas.RestoreToCount(state);
        }
    }
}
