/*
 * Draws the name letter by letter on an arch, with a flower on top. Paint hands the work to Write
 * through Sprite.Draw, and Write can also be called directly. Write measures the letters to find
 * the scale that fits the box's width, lays them down in three passes through Letter, and adds the
 * daisy last. Its own units have their origin at the middle of the box's lower edge.
 */
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>The name of the game as it is drawn everywhere: seven gold letters on a hill, and a daisy that didn't ask.</summary>
public sealed class GameTitle : Element
{
    const string NAME = "Vandrel";
    /// <summary>
    /// Must equal the length of NAME: as the default of painted, a smaller number would leave the
    /// last letters raw.
    /// </summary>
    const int NAME_LENGTH = 7;
    const float SIZE = 250, FIRST = 1.34f, RISE = 46;

    static readonly SKColor top = new(0xFF, 0xF7, 0xCF), bottom = new(0xFF, 0xA9, 0x1F), side = new(0xB5, 0x3F, 0x2A), raw = new(0xD2, 0xC8, 0xEC),
        rawSide = new(0x8A, 0x7C, 0xB4);

    /// <summary>How many letters are gold already. The others wait for their paint.</summary>
    public int painted { get; init; } = NAME_LENGTH;

    public override void Paint(SKCanvas canvas, SKRect box) => Sprite.Draw(canvas, painted, box, 70, static (c, r, painted) => Write(c, r, painted));

    /// <summary>As wide as the box, standing on its lower edge.</summary>
    public static void Write(SKCanvas c, SKRect box, int painted = NAME_LENGTH)
    {
        var plain = new TextStyle(SIZE, 900, Col.Ink) { PuffEm = 0.05f };
        Span<float> widths = stackalloc float[NAME.Length];
        var whole = 0f;
        // Measured with the same SizeOf as in the passes below, or the letters would not fill the
        // width that sets the scale.
        for (var i = 0; i < NAME.Length; i++) whole += widths[i] = Text.Width(NAME[i..(i + 1)], plain.At(SizeOf(i))) * 0.985f + 7;
        c.Save();
        c.Translate(box.MidX, box.Bottom);
        // One factor serves both directions, so the height follows from the width and the box's
        // own height plays no part.
        c.Scale(box.Width / whole);
        // Outlines lie below all letters, so that no letter cuts into its neighbour.
        foreach (var pass in (ReadOnlySpan<int>)[0, 1, 2])
        {
            var x = -whole / 2;
            for (var i = 0; i < NAME.Length; i++)
            {
                // The letter's middle, from -1 at the left end of the word to 1 at the right. It
                // steers both arch and tilt: at 0 a letter is raised by 46 and upright, at 0.5 it
                // is raised by 34.5 and turned by 3.5 degrees.
                var at = (x + widths[i] / 2) / (whole / 2);
                c.Save();
                // The first letter is larger, 335 against 250, and hangs 26 lower than the arch
                // would put it.
                c.Translate(x + widths[i] / 2, -RISE * (1 - at * at) + (i == 0 ? 26 : 0));
                c.RotateDegrees(at * 7);
                Letter(c, NAME[i..(i + 1)], plain.At(SizeOf(i)), pass, i < painted);
                c.Restore();
                x += widths[i];
            }
        }
        // Placed by the measured widths, 30% into the third letter, so that it stays there if they
        // change.
        Daisy(c, widths[0] + widths[1] + widths[2] * 0.3f - whole / 2, -208);
        c.Restore();
    }

    /// <summary>Wherever heroes rest for long enough, something grows.</summary>
    static void Daisy(SKCanvas c, float x, float y)
    {
        using var stem = Paints.Svg("M0 26 C2 4 -6 -14 -2 -40");
        using var leaf = Paints.Svg("M0 6 C12 -22 34 -26 50 -18 C44 2 20 14 0 6 Z");
        c.Save();
        c.Translate(x, y);
        // The ink round comes first and wider, which leaves one outline around the whole plant and
        // no dark seams between its parts.
        foreach (var isInk in (ReadOnlySpan<bool>)[true, false])
        {
            c.DrawPath(stem, Paints.Pen(isInk ? Col.Ink : Col.Green.Shade(), isInk ? 22 : 9));
            c.DrawPath(leaf, isInk ? Paints.Pen(Col.Ink, 14) : Paints.Fill(Col.Green));
            for (var petal = 0; petal < 6; petal++)
            {
                var turn = petal * MathF.Tau / 6 + 0.2f;
                c.Disc(-2 + 21 * MathF.Cos(turn), -60 + 21 * MathF.Sin(turn), isInk ? 22 : 15, isInk ? Col.Ink : Col.White);
            }
            c.Disc(-2, -60, 14, isInk ? Col.Ink : Col.Gold);
        }
        c.Restore();
    }

    static float SizeOf(int letter) => letter == 0 ? SIZE * FIRST : SIZE;

    static void Letter(SKCanvas c, string letter, TextStyle style, int pass, bool isPainted)
    {
        switch (pass)
        {
            case 0:
                // Dividing by the size gives the larger first letter an outline just as thick as
                // the others have: 22 / 335 for it, 22 / 250 for them.
                c.Line(letter, 0, 0, style with { Outline = Col.Ink, OutlineEm = 22 / style.Size, DropEm = 30 / style.Size }, Align.Centre);
                break;
            case 1:
                // Six copies, from 18 down to 3 units below the face, form the letter's thick
                // side. The last pass covers their upper part.
                for (var depth = 18; depth > 0; depth -= 3) c.Line(letter, 0, depth, style.With(isPainted ? side : rawSide), Align.Centre);
                break;
            default:
                c.Line(letter, 0, 0, isPainted ? style with { Colour = top, Bottom = bottom } : style with { Colour = Col.White, Bottom = raw }, Align.Centre);
                break;
        }
    }
}
