/*
 * Draw fills a rectangle of a picture with a title, a quarter of its height as waveform and the
 * rest as spectrogram. Both halves map the whole clip onto the width, so a column means the same
 * moment in each. Each is scaled to the clip's own loudest value, so two plots can't be compared
 * for loudness.
 */
using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>Draws a clip as a waveform above a spectrogram with a logarithmic frequency axis.</summary>
internal static class Plot
{
    const int INK = 0xF4EBD8, DIM = 0x8A84A8, BACK = 0x1E1A30, WAVE = 0xF2B84B;
    const float LOWEST_HERTZ = 60f, HIGHEST_HERTZ = 16000f, RANGE = 75f;
    static readonly float[] marks = [100f, 300f, 1000f, 3000f, 10000f];

    public static void Draw(Picture picture, Clip clip, string title, int x, int y, int width, int height)
    {
        picture.Fill(x, y, width, height, BACK);
        picture.Text(x + 4, y + 3, title, INK, width > 500 ? 3 : 2);
        int top = y + (width > 500 ? 24 : 17), waveHeight = height / 4;
        DrawWave(picture, clip, x, top, width, waveHeight);
        DrawSpectrogram(picture, clip, x, top + waveHeight + 2, width, y + height - top - waveHeight - 4);
    }

    static void DrawWave(Picture picture, Clip clip, int x, int y, int width, int height)
    {
        // The floor keeps silence from dividing by zero. Max throws on a clip without samples.
        var peak = MathF.Max(clip.samples.Max(MathF.Abs), 1e-6f);
        for (var column = 0; column < width; column++)
        {
            // The product is taken as long because samples times columns can exceed an int.
            int from = (int)((long)clip.samples.Length * column / width), to = (int)((long)clip.samples.Length * (column + 1) / width);
            // At least one sample, for clips that are shorter than the picture is wide.
            ReadOnlySpan<float> part = clip.samples.AsSpan(from, Math.Max(1, Math.Min(to, clip.samples.Length) - from));
            float low = 0f, high = 0f;
            foreach (var sample in part) (low, high) = (MathF.Min(low, sample), MathF.Max(high, sample));
            // The peak touches the top, zero the middle and the negative peak the bottom.
            int start = y + (int)((1f - high / peak) * 0.5f * height), stop = y + (int)((1f - low / peak) * 0.5f * height);
            picture.Fill(x + column, start, 1, Math.Max(1, stop - start), WAVE);
        }
    }

    static void DrawSpectrogram(Picture picture, Clip clip, int x, int y, int width, int height)
    {
        var columns = new float[width][];
        var loudest = 1e-9f;
        for (var column = 0; column < width; column++)
        {
            // Half a window is taken off so that the window is centred on the column's moment; the
            // first columns therefore ask for a start before frame 0.
            columns[column] = Spectrum.PowerAt(clip, (int)((long)clip.frames * column / width) - Spectrum.SIZE / 2);
            loudest = MathF.Max(loudest, columns[column].Max());
        }
        for (var row = 0; row < height; row++)
        {
            float low = HertzAt(row + 1, height), high = HertzAt(row, height);
            // Bin 0, the constant part, is left out. Low rows are narrower than a bin and still
            // get one.
            int from = Math.Max(1, (int)(low * Spectrum.SIZE / Clip.RATE)), to = Math.Max(from + 1, (int)(high * Spectrum.SIZE / Clip.RATE));
            for (var column = 0; column < width; column++)
            {
                var power = 0f;
                for (var bin = from; bin < to; bin++) power = MathF.Max(power, columns[column][bin]);
                // The loudest bin gives 1 and RANGE decibels below it gives 0: a thousandth of the
                // power is -30 dB, so 1 - 30 / 75 = 0.6. The tiny addend keeps the logarithm
                // finite.
                picture.Set(x + column, y + row, Heat(1f + 10f * MathF.Log10(power / loudest + 1e-12f) / RANGE));
            }
        }
        foreach (var mark in marks)
        {
            // The inverse of HertzAt: 1000 Hz lies at log(16) / log(266.7), about half the height.
            var row = (int)(height * MathF.Log(HIGHEST_HERTZ / mark) / MathF.Log(HIGHEST_HERTZ / LOWEST_HERTZ));
            picture.Fill(x, y + row, 6, 1, INK);
            picture.Text(x + 8, y + row - 4, mark >= 1000 ? $"{mark / 1000}K" : $"{mark}", DIM, 1);
        }
    }

    static float HertzAt(int row, int height) => HIGHEST_HERTZ * MathF.Pow(LOWEST_HERTZ / HIGHEST_HERTZ, (float)row / height);

    static int Heat(float value)
    {
        value = Math.Clamp(value, 0f, 1f);
        var red = (int)(255 * Math.Clamp(value * 2.2f - 0.35f, 0.06f, 1f));
        var green = (int)(255 * Math.Clamp(value * 1.9f - 0.85f, 0.04f, 1f));
        var blue = (int)(255 * Math.Clamp(value < 0.5f ? value * 1.3f + 0.1f : 1.35f - value * 1.4f + MathF.Max(0f, value - 0.85f) * 5f, 0f, 1f));
        return red << 16 | green << 8 | blue;
    }
}
