namespace Vandrel.Engine.Audio;

/// <summary>Short-time spectra of a clip.</summary>
public static class Spectrum
{
    public const int SIZE = 2048;

    /// <summary>Power per frequency bin for a window that starts at a frame; several channels are averaged.</summary>
    public static float[] PowerAt(Clip clip, int frame)
    {
        var real = new float[SIZE];
        var imaginary = new float[SIZE];
        for (var i = 0; i < SIZE; i++)
        {
            var at = frame + i;
            if (at < 0 || at >= clip.frames) continue;
            var sum = 0f;
            for (var c = 0; c < clip.channels; c++) sum += clip.samples[at * clip.channels + c];
            real[i] = sum / clip.channels * (0.5f - 0.5f * MathF.Cos(2f * MathF.PI * i / SIZE));
        }
        Transform(real, imaginary);
        var power = new float[SIZE / 2];
        for (var i = 0; i < power.Length; i++) power[i] = real[i] * real[i] + imaginary[i] * imaginary[i];
        return power;
    }

    public static float BinToHertz(int bin) => (float)bin * Clip.RATE / SIZE;

    static void Transform(float[] real, float[] imaginary)
    {
        var n = real.Length;
        for (int i = 1, j = 0; i < n; i++)
        {
            var bit = n >> 1;
            for (; (j & bit) != 0; bit >>= 1) j ^= bit;
            j ^= bit;
            if (i < j) (real[i], real[j], imaginary[i], imaginary[j]) = (real[j], real[i], imaginary[j], imaginary[i]);
        }
        for (var length = 2; length <= n; length <<= 1)
        {
            var angle = -2 * Math.PI / length;
            for (var k = 0; k < length / 2; k++)
            {
                float cos = (float)Math.Cos(angle * k), sin = (float)Math.Sin(angle * k);
                for (var i = k; i < n; i += length)
                {
                    var j = i + length / 2;
                    float r = real[j] * cos - imaginary[j] * sin, m = real[j] * sin + imaginary[j] * cos;
                    (real[j], imaginary[j]) = (real[i] - r, imaginary[i] - m);
                    (real[i], imaginary[i]) = (real[i] + r, imaginary[i] + m);
                }
            }
        }
    }
}
