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

    /// <summary>From the middle of the field: up to where things stand as the rules say, and from where on nobody can be struck yet.</summary>
    const float AS_IT_IS = 0.35f, STRIKABLE = 0.95f;

    /// <summary>How gently the places between them move together, and how quickly those beyond leave the picture.</summary>
    const float GENTLE = 0.28f, QUICK = 2.6f;

    static readonly float edge = Squeeze(STRIKABLE);

    static float Squeeze(float x) => AS_IT_IS + GENTLE * (1 - MathF.Exp((AS_IT_IS - x) / GENTLE));

    /// <summary>
    /// The rules let everybody fight up to the window's edge and beyond it. The picture brings them inside; <see cref="BringBack"/> leads from there
    /// to the place that the rules know.
    /// </summary>
    public static Vector3 BringInside(Vector3 pos)
    {
        var x = MathF.Abs(pos.X);
        if (x <= AS_IT_IS) return pos;
        return pos with { X = MathF.CopySign(x < STRIKABLE ? Squeeze(x) : edge + (x - STRIKABLE) * QUICK, pos.X) };
    }

    public static Vector3 BringBack(Vector3 at)
    {
        var x = MathF.Abs(at.X);
        if (x <= AS_IT_IS) return at;
        return at with { X = MathF.CopySign(x < edge ? AS_IT_IS - GENTLE * MathF.Log(1 - (x - AS_IT_IS) / GENTLE) : STRIKABLE + (x - edge) / QUICK, at.X) };
    }

    /// <summary>Who stands lower stands in front: the smaller the depth, the nearer.</summary>
    public static Vector3 WithDepth(Vector3 at) => at with { Z = at.Y / 100 };

    /// <summary>Where the picture shows what the rules see there.</summary>
    public static Vector3 ConvertToScreenSpace(Vector3 pos) => WithDepth(BringInside(pos));
}
