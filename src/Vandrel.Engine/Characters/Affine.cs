using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>A 2D transform: x' = A*x + C*y + X, y' = B*x + D*y + Y.</summary>
struct Affine
{
    public float A, B, C, D, X, Y;

    public static readonly Affine Identity = new() { A = 1, D = 1 };

    public readonly SKPoint Map(float x, float y) => new(A * x + C * y + X, B * x + D * y + Y);

    /// <summary>Moves to (x, y) in the parent, then rotates by degrees, then scales.</summary>
    public static Affine Child(in Affine parent, float x, float y, float degrees, float scaleX, float scaleY)
    {
        var (sin, cos) = MathF.SinCos(degrees * (MathF.PI / 180f));
        float a = cos * scaleX, b = sin * scaleX, c = -sin * scaleY, d = cos * scaleY;
        return new Affine
        {
            A = parent.A * a + parent.C * b,
            B = parent.B * a + parent.D * b,
            C = parent.A * c + parent.C * d,
            D = parent.B * c + parent.D * d,
            X = parent.A * x + parent.C * y + parent.X,
            Y = parent.B * x + parent.D * y + parent.Y,
        };
    }
}
