/*
 * Feeds short texts in the sound language to the library and checks what it makes of them or how
 * it complains. Read puts a mix table in front of each text, because the sounds name a family from
 * it. The two tests of errors expect Read itself to succeed and the exception to come only when
 * the sound is rendered or the song's notes are asked for.
 */
using Vandrel.Engine.Audio;

namespace Vandrel.Engine.Tests;

public class SoundTextTests
{
    /// <summary>
    /// Takes up two lines, so line numbers in error messages are two higher than in a test's own
    /// text.
    /// </summary>
    const string MIX = "mix table\n  test loudness=-20 peak=-3\n";

    static SoundLibrary Read(string text) => SoundLibrary.FromTexts([("test.sound", MIX + text)]);

    [Fact]
    public void A_misspelt_key_is_reported_with_its_place()
    {
        var library = Read("sound a\n  clip family=test\n  body tone pich=300\n");
        var error = Assert.Throws<SoundTextException>(() => library.Render("a"));
        Assert.StartsWith("test.sound:5: unknown key 'pich'", error.Message);
    }

    [Fact]
    public void A_child_changes_only_what_it_names()
    {
        var library = Read("""
            sound parent
              clip family=test
              body tone pitch=300 decay=0.2
            sound child : parent
              body decay=0.4
            """);
        // The child names neither tone nor pitch and has to inherit them. Its decay is doubled,
        // but 1.5 leaves room for parts of the length that don't grow with it.
        Assert.True(library.Render("child").seconds > 1.5 * library.Render("parent").seconds);
    }

    [Fact]
    public void Variations_take_turns_with_the_ways_in_which_a_value_is_written()
    {
        var library = Read("""
            sound call
              clip family=test
              body tone pitch=300 decay=0.2|0.6|1
            sound silence : call
              clip variations=0
            """);
        Assert.Equal(3, library.VariationsOf("call"));
        // The child's own 0 has to win over the three ways of writing decay that it inherits.
        Assert.Equal(0, library.VariationsOf("silence"));
        // Variations 0, 1 and 2 take the decays 0.2, 0.6 and 1 in turn, so each is longer than the
        // one before.
        Assert.True(library.Render("call", 2).seconds > library.Render("call", 1).seconds);
        Assert.True(library.Render("call", 1).seconds > library.Render("call").seconds);
    }

    /// <summary>A bar lasts a second, and the sound half of one.</summary>
    [Theory]
    [InlineData(0.2, "F4 A4 C5")]
    [InlineData(1.2, "E4 A4 C5")]
    [InlineData(2.2, "F4 Bb4 C5")]
    [InlineData(0.9, "D4 A4 C5")]
    [InlineData(2.9, "F4 G4 C5")]
    [InlineData(3.2, "F4 A4 C5")]
    public void A_sound_takes_its_notes_from_the_music_while_it_is_heard(double at, string expected)
    {
        var library = Read("""
            sound prize
              clip family=test
              body tone notes=F4,A4,C5 every=0 attack=0 hold=0.5 decay=0
            sound pipe
              clip family=test
              body tone pitch=C4 hold=note
            song tune
              tempo 240
              track pipe
              section A
                chords F C Bb
                pipe 1...
              play A
            """);
        var harmony = library.HarmonyOf("tune");
        // The sound counts time from its own start, so at is added to find the place in the song.
        // Started at 0.9 it is heard until 1.4, across the bars of F and C, and F4 becomes D4. At
        // 3.2 the three bars have begun again with F.
        var tuning = Tuning.To(library.TimedNotesOf("prize"), (from, to) => harmony.Between(at + from, at + to));
        // An expected name that can't be read becomes 0.
        Assert.Equal(expected.Split(' ').Select(name => Values.TryReadNote(name, out var note) ? note : 0),
            library.TimedNotesOf("prize", 0, tuning).Select(note => note.note));
    }

    [Fact]
    public void A_melody_with_a_wrong_bar_is_reported()
    {
        var library = Read("""
            sound pipe
              clip family=test
              body tone pitch=C4 hold=note
            song tune
              track pipe
              section A
                chords F
                pipe | C4:1 D4 E4 |
              play A
            """);
        var error = Assert.Throws<SoundTextException>(() => library.NotesOf("tune"));
        // No metre is given in the text, so this also pins four beats as the default bar.
        Assert.Contains("bar 1 of pipe has 3 beats instead of 4", error.Message);
    }

    /// <summary>
    /// Notes become hertz, tuned to A4 = 440: C4 lies nine semitones lower, 440 / 2^(9/12) =
    /// 261.63. Plain numbers, negative ones too, pass through unchanged.
    /// </summary>
    [Theory]
    [InlineData("A4", 440f)]
    [InlineData("C4", 261.63f)]
    [InlineData("Bb3", 233.08f)]
    [InlineData("-6", -6f)]
    public void Numbers_and_notes_are_read(string text, float expected)
    {
        Assert.True(Values.TryRead(text, out var value));
        Assert.Equal(expected, value, 0.01f);
    }
}
