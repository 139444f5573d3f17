using System.Numerics;
using SkiaSharp;

namespace Vandrel.Game;

/// <summary>
/// Turns the field into a picture of <see cref="WIDTH"/> by <see cref="HEIGHT"/>. On the field (0, 0) is the middle and y points up.
/// </summary>
public static class BattleCamera
{
    public const float WIDTH = 1080, HEIGHT = 1920;

    /// <summary>Half of the picture's height on the field.</summary>
    public const float SIZE = 1.33f;

    /// <summary>Picture units for one unit of the field, and for one unit of a drawn figure.</summary>
    public const float ZOOM = HEIGHT / 2 / SIZE, FIGURE_ZOOM = 0.76f;

    public static SKPoint ToPicture(Vector3 at) => new(WIDTH / 2 + ZOOM * at.X, HEIGHT / 2 - ZOOM * at.Y);
    public static Vector3 ToField(Vector2 at) => new((at.X - WIDTH / 2) / ZOOM, (HEIGHT / 2 - at.Y) / ZOOM, 0);

    /// <summary>Who stands lower stands in front: the smaller the depth, the nearer.</summary>
    public static Vector3 ConvertToScreenSpace(Vector3 at) => new(at.X, at.Y, at.Y / 100);
}
