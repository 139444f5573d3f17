/*
 * Gives the simulation its arithmetic: powers, rounding to int, clamping, distance, blending and
 * repeated percentages. The methods keep no state and depend on their arguments alone. Rounding
 * differs between helpers of similar name, so check the body before swapping one for another.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Small pure helpers. Everything random is in <see cref="GameRandom"/>.</summary>
public static partial class GameMath
{
    /// <summary>
    /// Raises by repeated squaring. For p = 5, binary 101, it multiplies in x and x^4 and skips
    /// x^2. A p of 0 or less gives 1.
    /// </summary>
    public static double PowInt(double x, int p)
    {
        var result = 1.0;
        for (; p > 0; p >>= 1, x *= x)
            if ((p & 1) != 0) result *= x;
        return result;
    }

    /// <summary>Rounds down, whatever the name says; saves and prices depend on it.</summary>
    public static int RoundDoubleToInt(double x) => (int)Math.Floor(x);
    /// <summary>
    /// Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    public static int RoundToInt(float x) => (int)MathF.Round(x);
    public static int RoundToInt(double x) => (int)Math.Round(x);
    public static int FloorToInt(float x) => (int)MathF.Floor(x);

    public static int Clamp(int value, int min, int max) => value < min ? min : value > max ? max : value;
    public static float Clamp(float value, float min, float max) => value < min ? min : value > max ? max : value;
    public static double Clamp(double value, double min, double max) => value < min ? min : value > max ? max : value;
    public static float Clamp01(float value) => Clamp(value, 0f, 1f);
    public static double Clamp01(double value) => Clamp(value, 0.0, 1.0);

    /// <summary>
    /// Ignores Z and leaves out the root, which is enough for comparing distances with a squared
    /// range.
    /// </summary>
    public static float D2xy(Vector3 a, Vector3 b) => (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y);
    public static float Dxy(Vector3 a, Vector3 b) => MathF.Sqrt(D2xy(a, b));

    public static Vector3 Lerp(Vector3 a, Vector3 b, float ratio) => a + (b - a) * ratio;
    /// <summary>
    /// Unlike the other two overloads, this one holds the ratio within 0 and 1 and can't overshoot.
    /// </summary>
    public static float Lerp(float a, float b, float ratio) => a + (b - a) * Clamp01(ratio);
    public static double Lerp(double a, double b, double ratio) => a + (b - a) * ratio;

    /// <summary>Height on the battlefield is depth in the picture.</summary>
    public static Vector3 ConvertToScreenSpace(Vector3 simPos) => new(simPos.X, simPos.Y, ConvertToScreenSpaceZ(simPos.Y));
    public static float ConvertToScreenSpaceZ(float y) => y / 100f;

    /// <summary>
    /// The percentages compound: 0.1 applied three times leaves 0.9^3 = 0.729, not 0.7.
    /// </summary>
    public static double GetTotalDiscountFactor(double baseDiscountPercent, int timesApplied) => PowInt(1 - baseDiscountPercent, timesApplied);
    public static float GetTotalDiscountFactor(float baseDiscountPercent, int timesApplied) => MathF.Pow(1 - baseDiscountPercent, timesApplied);
    public static double GetTotalIncreaseFactor(double baseIncreasePercent, int timesApplied) => PowInt(1 + baseIncreasePercent, timesApplied);
    public static float GetTotalIncreaseFactor(float baseIncreasePercent, int timesApplied) => MathF.Pow(1 + baseIncreasePercent, timesApplied);
}
