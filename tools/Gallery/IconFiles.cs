using System.Buffers.Binary;
using System.Text;
using SkiaSharp;
using Vandrel.Game;

namespace Vandrel.Gallery;

/// <summary>The program's icon in the forms that systems ask for. Each holds the same drawing in several sizes.</summary>
static class IconFiles
{
    static readonly int[] windows = [16, 24, 32, 48, 64, 256];

    /// <summary>What each size is called there; a name for the finer screens stands for twice its size.</summary>
    static readonly (string name, int size)[] apple = [("icp4", 16), ("icp5", 32), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic11", 32), ("ic12", 64)];

    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, "vandrel.png"), Draw(256));
        WriteIco(Path.Combine(folder, "vandrel.ico"));
        WriteIcns(Path.Combine(folder, "vandrel.icns"));
    }

    static byte[] Draw(int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        ProgramIcon.Paint(surface.Canvas, new SKRect(0, 0, size, size));
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }

    static void WriteIco(string file)
    {
        const int HEAD = 6, ENTRY = 16;
        var pictures = windows.Select(Draw).ToList();
        using var to = new BinaryWriter(File.Create(file));
        to.Write((short)0);
        to.Write((short)1);
        to.Write((short)windows.Length);
        var at = HEAD + ENTRY * windows.Length;
        foreach (var (size, picture) in windows.Zip(pictures))
        {
            // 0 stands for 256.
            to.Write((byte)size);
            to.Write((byte)size);
            to.Write((short)0);
            to.Write((short)1);
            to.Write((short)32);
            to.Write(picture.Length);
            to.Write(at);
            at += picture.Length;
        }
        foreach (var picture in pictures) to.Write(picture);
    }

    static void WriteIcns(string file)
    {
        const int HEAD = 8;
        var pictures = apple.Select(row => Draw(row.size)).ToList();
        using var to = File.Create(file);
        Chunk("icns", pictures.Sum(picture => picture.Length + HEAD));
        foreach (var (row, picture) in apple.Zip(pictures))
        {
            Chunk(row.name, picture.Length);
            to.Write(picture);
        }

        void Chunk(string name, int length)
        {
            Span<byte> head = stackalloc byte[HEAD];
            Encoding.ASCII.GetBytes(name, head);
            BinaryPrimitives.WriteInt32BigEndian(head[4..], length + HEAD);
            to.Write(head);
        }
    }
}
