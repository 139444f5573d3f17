/*
 * Renders the sounds that lie beside the test program and checks them by numbers: peaks, endings,
 * song lengths and what packing loses. The tests of loudness and limiter make their own samples,
 * so that the right answer can be calculated. Library is loaded once and shared between the tests.
 */
using Vandrel.Engine.Audio;

namespace Vandrel.Engine.Tests;

public class SoundTests
{
    static readonly SoundLibrary Library = SoundLibrary.Load(Path.Combine(AppContext.BaseDirectory, "assets", "sounds"));

    /// <summary>One variation of each; "sound check" in the gallery renders them all.</summary>
    [Fact]
    public void Every_sound_can_be_read_and_renders_cleanly()
    {
        foreach (var name in Library.soundNames)
        {
            // Later variations are only designed, so that one which can't be built throws here; a
            // single one is rendered below.
            for (var variation = 0; variation < Library.VariationsOf(name); variation++) Library.Recipe(name).Design(variation);
            var clip = Library.Render(name);
            // One NaN sample makes the whole sum NaN, so a single check covers the clip.
            Assert.False(float.IsNaN(clip.samples.Sum()), name);
            // Peak as decibels: 0.5 gives about -6. Silence gives minus infinity and passes.
            Assert.True(20 * MathF.Log10(Samples.Peak(clip.samples)) < Library.FamilyOf(name).peak + 0.1f, name);
            // A one-shot that ended above zero would click. A loop is exempt because its end runs
            // on into its start.
            if (!clip.loops) Assert.Equal(0f, clip.samples[^1], 0.0001f);
        }
    }

    [Fact]
    public void The_same_name_gives_the_same_sound_and_variations_differ()
    {
        // Arrays are compared value by value without tolerance, so rendering has to be repeatable
        // to the last bit.
        Assert.Equal(Library.Render("goldCollects", 1).samples, Library.Render("goldCollects", 1).samples);
        Assert.NotEqual(Library.Render("goldCollects", 1).samples, Library.Render("goldCollects", 2).samples);
    }

    [Fact]
    public void Songs_that_follow_each_other_have_the_same_length()
    {
        foreach (var tune in Library.songNames.GroupBy(Library.TuneOf))
            Assert.Single(tune.Select(song => Library.HarmonyOf(song).seconds).Distinct());
        // A boss rises in the middle of his country's song.
        foreach (var song in Library.songNames.Where(song => song.Split('.')[0] == "musicStandard"))
            Assert.Equal(song, Library.TuneOf(song.Replace("musicStandard", "musicStandardBoss")));
    }

    [Fact]
    public void Loudness_follows_the_standard()
    {
        // The standard's own reference: a sine of 997 Hz at full scale on one channel of a stereo clip reads -3.01.
        var samples = new float[2 * 2 * Clip.RATE];
        // The index starts again each second. 997 whole periods fit into one, so the wave has no
        // seam, and the small argument keeps the float sine exact.
        for (var i = 0; i < samples.Length; i += 2) samples[i] = MathF.Sin(2f * MathF.PI * 997f * (i / 2 % Clip.RATE) / Clip.RATE);
        Assert.Equal(-3.01f, Loudness.Integrated(new Clip(samples, 2)), 0.05f);
    }

    [Fact]
    public void The_limiter_holds_the_ceiling_and_leaves_quiet_sound_alone()
    {
        var limiter = new Limiter(channels: 1, ceilingDb: -1f);
        var samples = new float[Clip.RATE];
        // The first half stays below the ceiling, the second goes far above it.
        for (var i = 0; i < samples.Length; i++) samples[i] = (i < Clip.RATE / 2 ? 0.3f : 2.5f) * MathF.Sin(i * 0.05f);
        float[] original = [.. samples];
        limiter.Process(samples);
        // The output comes latency samples late, so the comparison is shifted by that much.
        Assert.Equal(original[1000], samples[1000 + limiter.latency], 0.0001f);
        Assert.True(Samples.Peak(samples) <= 0.8914f);
        // From 2.5 (+7.96 dB) down to -1 dB takes a reduction of about 8.96 dB.
        Assert.InRange(limiter.deepestReduction, -9.2f, -8.5f);
    }

    /// <summary>A hum, metal, a crackle and a breath.</summary>
    [Theory]
    [InlineData("totemIceChargeLoop")]
    [InlineData("smithLastBlow")]
    [InlineData("placeCamp")]
    [InlineData("flute")]
    public void A_packed_clip_sounds_the_same(string name)
    {
        float[] before = Library.Render(name).samples, after = Library.Render(name).Pack().samples;
        float lost = before.Zip(after, (a, b) => (a - b) * (a - b)).Sum(), heard = before.Sum(sample => sample * sample);
        // The energy of the error against that of the sound; -42 dB is about 1 in 16,000. No error
        // at all gives minus infinity, which the range allows.
        Assert.InRange(10 * MathF.Log10(lost / heard), float.NegativeInfinity, -42);
    }

    [Theory]
    [InlineData("")]   // As on Windows a folder in the network.
    [InlineData("/nowhere/at/all")]
    public void Where_no_drive_is_there_is_no_shelf(string folder) => Assert.Null(SoundShelf.Open(folder, spare: 0));

    [Fact]
    public void A_clip_on_the_shelf_sounds_the_same()
    {
        var folder = Directory.CreateTempSubdirectory("vandrel-shelf");
        var shelf = SoundShelf.Open(folder.FullName, spare: 0);
        Assert.NotNull(shelf);
        // An open shelf must leave no visible file in its folder.
        Assert.Empty(folder.GetFiles());
        foreach (var name in new[] { "placeCamp", "goldCollects" })
        {
            var clip = Library.Render(name).Pack(shelf);
            Assert.True(clip.isOnShelf);
            // Compared with a clip packed without a shelf, because packing itself alters the
            // samples slightly.
            Assert.Equal(Library.Render(name).Pack().samples, clip.samples);
        }
        // A disk that doesn't answer takes no more.
        folder.Delete();
        // With the folder gone, Pack has to go on without the shelf instead of throwing.
        Assert.False(Library.Render("goldCollects").Pack(shelf).isOnShelf);
    }
}
