/*
 * Turns a chord symbol into semitone steps above a root, and those steps into note numbers near a
 * track's centre. Read splits the text into root, quality and optional bass. Voice tries the
 * stackings that Stack builds and keeps the cheapest, while Tone gives one single note; both find
 * their place through Nearest.
 */
namespace Vandrel.Engine.Audio;

/// <summary>A chord symbol such as Dm7, Bbmaj7, Csus4 or F/A.</summary>
internal sealed record Chord(int root, int[] steps, int bass)
{
    /// <summary>
    /// Semitones above the root. Tone picks them by position, so the order matters: under sus4 the
    /// mark 3 sounds the fourth.
    /// </summary>
    static readonly Dictionary<string, int[]> qualities = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["sus4"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7],
        ["5"] = [0, 7, 12],
        ["dim"] = [0, 3, 6],
    };

    public NoteSet notes => NoteSet.Of(steps.Select(step => root + step).Append(bass));

    public static Chord Read(string text, string place)
    {
        var parts = text.Split('/');
        // A sharp or flat belongs to the root: Bbmaj7 splits into Bb and maj7, Dm7 into D and m7.
        var rootLength = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        var known = qualities.TryGetValue(parts[0][rootLength..], out var steps);
        if (!known || parts[0][0] is < 'A' or > 'G') throw new SoundTextException(place, $"unknown chord '{text}'");
        var root = Values.PitchClass(parts[0][..rootLength]);
        return new Chord(root, steps!, parts.Length > 1 ? Values.PitchClass(parts[1]) : root);
    }

    /// <summary>The inversion that moves least from the previous chord and stays near a centre. Chords that fall by fifths would climb for ever.</summary>
    public int[] Voice(int[]? previous, int centre)
    {
        const float farthest = 7f, leash = 12f;
        int[] best = [];
        var least = float.MaxValue;
        for (var lowest = 0; lowest < steps.Length; lowest++)
        {
            for (var octave = -1; octave <= 1; octave++)
            {
                var voicing = Stack(lowest, centre + 12 * octave);
                // Up to 7 semitones from the centre a voicing pays 0.6 for each; beyond that each
                // costs 12 more. At 9 away that is 5.4 + 24 = 29.4, more than most moves between
                // chords cost.
                float distance = MathF.Abs((float)voicing.Average() - centre), movement = distance * 0.6f + MathF.Max(0f, distance - farthest) * leash;
                if (previous is not null) movement += voicing.Zip(previous, (a, b) => MathF.Abs(a - b)).Sum();
                if (movement < least) (least, best) = (movement, voicing);
            }
        }
        return best;
    }

    /// <summary>A chord tone by its number in the chord's scale: 1 root, 3 third, 5 fifth, 7 the added tone, 8 octave, 4 the fifth below.</summary>
    public int Tone(char degree, int centre)
    {
        // Only mark 1 follows a bass after the slash: in F/A it gives A, while the other marks
        // still count from F.
        var lowest = Nearest(degree == '1' ? bass : root, centre);
        return degree switch
        {
            '3' => lowest + steps[1],
            '5' => lowest + steps[2],
            '7' => lowest + (steps.Length > 3 ? steps[3] : 12),
            '8' => lowest + 12,
            '4' => lowest + steps[2] - 12,
            _ => lowest,
        };
    }

    public static int Nearest(int pitchClass, int centre)
    {
        // The distance lies between -6 and 5, so a tritone goes down. Around 60, pitch class 11
        // gives 59 and pitch class 6 gives 54.
        var distance = ((pitchClass - centre) % 12 + 18) % 12 - 6;
        return centre + distance;
    }

    int[] Stack(int lowest, int centre)
    {
        var voicing = new int[steps.Length];
        // Starts 4 below the centre because the other tones pile up above. C major round 60 with
        // its fifth lowest starts at 55 and becomes 55, 60, 64.
        var note = Nearest((root + steps[lowest]) % 12, centre - 4);
        for (var i = 0; i < steps.Length; i++)
        {
            var pitchClass = (root + steps[(lowest + i) % steps.Length]) % 12;
            while (note % 12 != pitchClass) note++;
            // Stepping on after each tone keeps the voicing rising, even where two steps share a
            // pitch class, as in the quality 5.
            voicing[i] = note++;
        }
        return voicing;
    }
}
