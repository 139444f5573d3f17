/*
 * Writes a clip as uncompressed PCM: a header of 44 bytes, then the samples in their interleaved
 * order. BinaryWriter puts the low byte first, as WAV requires.
 */
using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>Writes 16-bit WAV files.</summary>
internal static class WavFile
{
    public static void Write(string path, Clip clip)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var writer = new BinaryWriter(File.Create(path));
        var bytes = clip.samples.Length * 2;
        writer.Write("RIFF"u8);
        // The size of all that follows this field: 36 more header bytes and the data.
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)clip.channels);
        writer.Write(Clip.RATE);
        writer.Write(Clip.RATE * clip.channels * 2);
        writer.Write((short)(clip.channels * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
        // Clamped first, as a louder sample wouldn't fit into 16 bits.
        foreach (var sample in clip.samples) writer.Write((short)MathF.Round(Math.Clamp(sample, -1f, 1f) * 32767f));
    }
}
