/*
 * Keeps an image as one array of three bytes per pixel, row after row from the top, and writes it
 * as a PNG. Fill and Text both end in Set, which drops what lies outside, so callers may draw
 * across an edge. Save writes the pixels as they are at that moment and leaves them unchanged.
 */
using System.Buffers.Binary;
using System.IO.Compression;

using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>A small RGB picture with lines and text, saved as PNG.</summary>
internal sealed class Picture(int width, int height)
{
    readonly byte[] pixels = new byte[width * height * 3];

    public int width { get; } = width;
    public int height { get; } = height;

    public void Set(int x, int y, int colour)
    {
        if (x < 0 || y < 0 || x >= width || y >= height) return;
        var at = (y * width + x) * 3;
        pixels[at] = (byte)(colour >> 16);
        pixels[at + 1] = (byte)(colour >> 8);
        pixels[at + 2] = (byte)colour;
    }

    public void Fill(int x, int y, int w, int h, int colour)
    {
        for (var row = y; row < y + h; row++)
        {
            for (var column = x; column < x + w; column++) Set(column, row, colour);
        }
    }

    public void Text(int x, int y, string text, int colour, int scale = 2)
    {
        foreach (var c in text.ToUpperInvariant())
        {
            // A glyph is 15 bits, three columns by five rows, with the highest bit at the top
            // left. Bit 4 is column 1 of row 1, so at scale 2 it lands two pixels right and two
            // down.
            var glyph = Font.Glyph(c);
            for (var bit = 0; bit < 15; bit++)
            {
                if ((glyph >> (14 - bit) & 1) == 1) Fill(x + bit % 3 * scale, y + bit / 3 * scale, scale, scale, colour);
            }
            x += 4 * scale;
        }
    }

    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        file.Write([0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A]);
        // Width, height, 8 bits per channel and colour type 2 (RGB); the last three bytes stay
        // zero.
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 2);
        WriteChunk(file, "IHDR"u8, header);
        using var packed = new MemoryStream();
        // The inner block closes the stream before ToArray, or the end of the compressed data
        // would be missing.
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, true))
        {
            for (var row = 0; row < height; row++)
            {
                // PNG wants a filter type before each row; 0 means unfiltered bytes.
                zip.WriteByte(0);
                zip.Write(pixels, row * width * 3, width * 3);
            }
        }
        WriteChunk(file, "IDAT"u8, packed.ToArray());
        WriteChunk(file, "IEND"u8, []);
    }

    static void WriteChunk(Stream file, ReadOnlySpan<byte> type, byte[] data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(type);
        file.Write(data);
        // The sum covers type and data but not the length. It starts with all bits set and is
        // inverted at the end.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Check(Check(uint.MaxValue, type), data));
        file.Write(number);
    }

    /// <summary>The checksum that PNG asks for (CRC-32).</summary>
    static uint Check(uint sum, ReadOnlySpan<byte> data)
    {
        foreach (var value in data)
        {
            sum ^= value;
            for (var bit = 0; bit < 8; bit++) sum = (sum & 1) == 0 ? sum >> 1 : sum >> 1 ^ 0xEDB88320u;
        }
        return sum;
    }
}
