/*
 * Lays a song out in lines of twenty bars and saves them as one picture. Draw takes the pitch
 * range and the number of lines from the notes, then paints pitch rows, bar lines and notes in
 * that order, as later fills cover earlier ones. Row places background and notes alike, below 20
 * pixels kept for the track names.
 */
using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>Draws a song's notes: time to the right, pitch upwards, one colour per track.</summary>
internal static class Roll
{
    static readonly int[] colours = [0xF2B84B, 0x6FD3C7, 0xE86F8E, 0x9BD56A, 0x8FA8F5, 0xC08AE8, 0xE89A5C, 0xBFB8A8];

    public static void Draw(IReadOnlyList<ScoredNote> notes, int beatsPerBar, string path)
    {
        const int beatWidth = 14, rowHeight = 9, barsPerLine = 20;
        // One spare pitch on either side. An empty list makes Min throw.
        int low = notes.Min(note => note.pitch) - 1, high = notes.Max(note => note.pitch) + 1;
        int lineBeats = barsPerLine * beatsPerBar, lineHeight = (high - low + 3) * rowHeight;
        // The addend gives a note that starts right on a line's end the next line: with 80 beats
        // per line, beat 80 needs two.
        var lines = (int)Math.Ceiling(notes.Max(note => note.beat + 0.01) / lineBeats);
        var picture = new Picture(lineBeats * beatWidth, lines * lineHeight + 20);
        string[] tracks = [.. notes.Select(note => note.track).Distinct()];
        for (var line = 0; line < lines; line++)
        {
            for (var pitch = low; pitch <= high; pitch++)
                picture.Fill(0, Row(line, pitch), picture.width, rowHeight - 1, pitch % 12 is 1 or 3 or 6 or 8 or 10 ? 0x1A1730 : 0x252140);
            for (var bar = 0; bar < barsPerLine; bar++)
            {
                picture.Fill(bar * beatsPerBar * beatWidth, line * lineHeight + 20, 1, lineHeight - rowHeight, 0x6A6490);
                picture.Text(bar * beatsPerBar * beatWidth + 3, line * lineHeight + 21, $"{line * barsPerLine + bar + 1}", 0x8A84A8);
            }
        }
        foreach (var note in notes)
        {
            var line = (int)(note.beat / lineBeats);
            var x = (int)((note.beat - line * lineBeats) * beatWidth);
            // One pixel less keeps repeated notes apart. What lasts beyond the line is cut off at
            // the picture's edge.
            picture.Fill(x, Row(line, note.pitch), Math.Max(3, (int)(note.beats * beatWidth) - 1), rowHeight - 1,
                colours[Array.IndexOf(tracks, note.track) % colours.Length]);
        }
        for (var i = 0; i < tracks.Length; i++) picture.Text(4 + i * 110, 4, tracks[i], colours[i % colours.Length]);
        picture.Save(path);

        int Row(int line, int pitch) => line * lineHeight + 20 + (high - pitch + 1) * rowHeight;
    }
}
