/*
 * Renders sounds through the library and shows them as files with figures, as lines of a table or
 * as small plots on one sheet. Render and Table get clip and duration from Time, while Sheet
 * renders in parallel and measures no time. Plot does the drawing for both kinds of picture, and
 * Figures the measuring.
 */
using System.Diagnostics;

using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>Shows rendered sounds as files, figures and pictures.</summary>
internal static class Report
{
    public static void Render(SoundLibrary library, string name, int variation, string folder)
    {
        (var clip, var milliseconds) = Time(library, name, variation);
        var path = Path.Combine(folder, name + (variation > 0 ? $"-{variation}" : ""));
        WavFile.Write(path + ".wav", clip);
        var picture = new Picture(1100, 520);
        Plot.Draw(picture, clip, $"{name}  {clip.seconds:0.00} s", 0, 0, picture.width, picture.height);
        picture.Save(path + ".png");
        Console.WriteLine($"{name}   family {library.FamilyOf(name).name}   rendered in {milliseconds:0.0} ms\n{Figures.Of(clip)}\n");
    }

    public static void Table(SoundLibrary library, IEnumerable<string> names, int variation)
    {
        // The widths must match the rows below. There the ends take nine characters and the time
        // five, here eight and six, so the sum is the same.
        Console.WriteLine($"{"name",-32} {"sec",6} {"peak",6} {"LUFS",6} {"0.4s",6} {"att ms",6} {"centre",6} {">5k %",6} {"ends",8} {"ms",6}");
        foreach (var name in names)
        {
            (var clip, var milliseconds) = Time(library, name, variation);
            var f = Figures.Of(clip);
            Console.WriteLine($"{name,-32} {f.seconds,6:0.00} {f.peakDb,6:0.0} {f.integratedLufs,6:0.0} {f.momentaryLufs,6:0.0} "
                + $"{f.attackMs,6:0} {f.centroidHz,6:0} {f.harshShare * 100,6:0.0} {f.startJumpDb,4:0}/{f.endJumpDb,-4:0} {milliseconds,5:0.0}");
        }
    }

    public static void Sheet(SoundLibrary library, IEnumerable<string> names, int variation, string path)
    {
        const int width = 300, height = 220, columns = 5;
        string[] all = [.. names];
        // The number of rows is rounded up: 11 sounds give (11 + 4) / 5 = 3 rows.
        var picture = new Picture(columns * width, (all.Length + columns - 1) / columns * height);
        // AsOrdered keeps clips[i] with all[i]. Render is called from several threads at once
        // here, so it must not depend on unguarded shared state.
        Clip[] clips = [.. all.AsParallel().AsOrdered().Select(name => library.Render(name, variation))];
        for (var i = 0; i < all.Length; i++)
        {
            Plot.Draw(picture, clips[i], $"{all[i]} {clips[i].seconds:0.00}", i % columns * width + 2, i / columns * height + 2, width - 4, height - 4);
        }
        picture.Save(path);
        Console.WriteLine($"{all.Length} sounds in {path}");
    }

    /// <summary>Times the second rendering: the first one also compiles the code.</summary>
    static (Clip clip, double milliseconds) Time(SoundLibrary library, string name, int variation)
    {
        // A name outside soundNames, such as a song, is rendered just once, so its time can
        // include the compiling.
        if (library.soundNames.Contains(name)) library.Render(name, variation);
        var clock = Stopwatch.StartNew();
        var clip = library.Render(name, variation);
        return (clip, clock.Elapsed.TotalMilliseconds);
    }
}
