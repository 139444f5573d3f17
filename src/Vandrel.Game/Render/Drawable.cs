using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>One thing that a frame shows. It is taken from a pool, placed anew in every frame, and remembers nothing.</summary>
public abstract class Drawable
{
    /// <summary>On the field; z is the depth, and what has less of it covers the rest.</summary>
    public Vector3 position;
    public Vector2 scale;

    /// <summary>Degrees, counterclockwise.</summary>
    public float rotation;

    /// <summary>Multiplied with the picture.</summary>
    public SKColor color;

    internal int order;

    internal virtual void Reset() => (position, scale, rotation, color) = (default, Vector2.One, 0, SKColors.White);

    public void Draw(SKCanvas canvas)
    {
        if (scale.X == 0 || scale.Y == 0) return;
        var at = BattleCamera.ToPicture(position);
        canvas.Translate(at.X, at.Y);
        if (rotation != 0) canvas.RotateDegrees(-rotation);
        if (scale != Vector2.One) canvas.Scale(scale.X, scale.Y);
        Paint(canvas);
    }

    /// <summary>Paints around (0, 0), in picture units.</summary>
    protected abstract void Paint(SKCanvas canvas);
}

public interface IRenderPool
{
    void OnPreFrame();
}

/// <summary>Hands out drawables of one kind: the first request of a frame gets the first of them, and so on.</summary>
public sealed class RenderPool<T>(Func<T> create) : IRenderPool where T : Drawable
{
    readonly List<T> instances = [];
    int atInstance;

    public void OnPreFrame() => atInstance = 0;

    /// <summary>In this frame.</summary>
    public bool isUsed => atInstance > 0;

    public T GetInstance(Scene scene)
    {
        if (atInstance == instances.Count) instances.Add(create());
        var instance = instances[atInstance++];
        instance.Reset();
        scene.Add(instance);
        return instance;
    }
}
