using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>What can be pressed on the picture just drawn. Later areas lie above earlier ones.</summary>
public sealed class Touchables
{
    const float REPEAT_AFTER = 0.45f, REPEAT_EVERY = 0.09f;

    readonly record struct Area(SKRect box, string name, Action press, bool repeats);

    readonly List<Area> areas = [];

    /// <summary>A finger has come down on a button.</summary>
    public Action? onPress { get; set; }

    string? held;
    int heldBy;
    float heldTime;

    public void Clear() => areas.Clear();

    /// <param name="name">The same button keeps its name from picture to picture.</param>
    /// <param name="repeats">Goes on while it is held.</param>
    public void Add(SKRect box, string name, Action press, bool repeats = false) => areas.Add(new Area(box, name, press, repeats));

    public bool IsPressed(string name) => held == name;

    /// <summary>Covers everything below.</summary>
    public void Block(SKRect box) => Add(box, "", static () => { });

    Area? At(Vector2 point)
    {
        for (var i = areas.Count - 1; i >= 0; i--)
            if (areas[i].box.Contains(point.X, point.Y)) return areas[i];
        return null;
    }

    public bool IsOver(Vector2 point) => At(point) != null;

    /// <returns>Whether a button took the touch.</returns>
    public bool Handle(Touch touch, Vector2 point)
    {
        if (touch.phase == TouchPhase.Began)
        {
            if (At(point) is not { } area) return false;
            if (held != null) return true;
            (held, heldBy, heldTime) = (area.name, touch.id, 0);
            if (area.name != "") onPress?.Invoke();
            return true;
        }
        if (held == null || touch.id != heldBy) return false;
        if (touch.phase == TouchPhase.Ended && At(point) is { } released && released.name == held && !(released.repeats && heldTime > REPEAT_AFTER)) released.press();
        if (touch.phase is TouchPhase.Ended or TouchPhase.Canceled) held = null;
        return true;
    }

    public void Update(float dt)
    {
        if (held == null) return;
        var before = heldTime;
        heldTime += dt;
        if (heldTime <= REPEAT_AFTER || (int)(before / REPEAT_EVERY) == (int)(heldTime / REPEAT_EVERY)) return;
        if (areas.FindLast(area => area.name == held) is { repeats: true } area) area.press();
    }
}
