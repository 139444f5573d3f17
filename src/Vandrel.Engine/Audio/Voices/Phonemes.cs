namespace Vandrel.Engine.Audio;

/// <summary>The mouth's position and what sounds in it: voice, breath, hiss.</summary>
internal readonly record struct Mouth(float f1, float f2, float f3, float voice, float breath = 0f, float hiss = 0f, float hissPitch = 5000f);

/// <summary>
/// The speech sounds that a line may use. Formants are those of an adult; the character's tract scales them.
/// Closed mouths (i, u, m, n) get more voice, because they let less of it out.
/// </summary>
internal static class Phonemes
{
    static readonly Dictionary<char, Mouth> vowels = new()
    {
        ['a'] = new(760, 1250, 2550, 1f),
        ['A'] = new(680, 1700, 2450, 1f),   // as in "cat"
        ['e'] = new(530, 1800, 2500, 1f),
        ['i'] = new(310, 2200, 2950, 1.3f),
        ['o'] = new(480, 880, 2500, 1f),
        ['u'] = new(330, 900, 2300, 1.35f),
        ['E'] = new(560, 1350, 2450, 0.95f), // as in "uh"
    };

    /// <summary>Consonants with their usual length in seconds. The formants of h come from its neighbour.</summary>
    static readonly Dictionary<char, (Mouth mouth, float seconds)> consonants = new()
    {
        ['h'] = (new(0, 0, 0, 0f, 1f), 0.07f),
        ['y'] = (new(290, 2250, 3000, 0.75f), 0.05f),
        ['w'] = (new(310, 700, 2300, 0.7f), 0.06f),
        ['r'] = (new(360, 1150, 1650, 0.7f), 0.06f),
        ['l'] = (new(370, 1250, 2700, 0.65f), 0.05f),
        ['m'] = (new(260, 1000, 2200, 0.8f), 0.08f),
        ['n'] = (new(270, 1550, 2500, 0.8f), 0.07f),
        ['b'] = (new(250, 800, 2200, 0.12f), 0.035f),
        ['d'] = (new(250, 1700, 2600, 0.12f), 0.03f),
        ['g'] = (new(250, 1900, 2300, 0.12f), 0.035f),
        ['p'] = (new(350, 850, 2200, 0f, 0.25f), 0.04f),
        ['t'] = (new(350, 1750, 2600, 0f, 0.1f, 0.5f, 4200f), 0.03f),
        ['k'] = (new(350, 1900, 2300, 0f, 0.2f, 0.4f, 2300f), 0.04f),
        ['f'] = (new(350, 1100, 2300, 0f, 0.2f, 0.25f, 3800f), 0.07f),
        ['s'] = (new(330, 1700, 2600, 0f, 0f, 0.5f, 5600f), 0.08f),
        ['x'] = (new(330, 1800, 2500, 0f, 0.1f, 0.5f, 3000f), 0.08f), // as in "shy"
    };

    public static bool IsVowel(char c) => vowels.ContainsKey(c);
    public static bool IsKnown(char c) => vowels.ContainsKey(c) || consonants.ContainsKey(c);
    public static Mouth Vowel(char c) => vowels[c];
    public static (Mouth mouth, float seconds) Consonant(char c) => consonants[c];
}
