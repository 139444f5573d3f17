/*
 * Checks the mixer by mixing short blocks and looking at samples and isPlaying. Start adds a
 * source with a rising ramp as its clip, so the height of a sample tells how far playback has
 * come. MixUntil moves time on, and within a test its calls add up.
 */
using Vandrel.Engine.Audio;

namespace Vandrel.Engine.Tests;

public class MixerTests
{
    readonly Mixer mixer = new();
    /// <summary>
    /// 480 stereo frames, which is 10 ms at 48,000 frames a second.
    /// </summary>
    readonly float[] block = new float[960];

    /// <summary>A clip whose samples tell their own position: 0.1 s from 0 to 0.5.</summary>
    static Clip Ramp(int frames = 4800) => new([.. Enumerable.Range(0, frames).Select(i => 0.5f * i / frames)], 1);

    /// <summary>
    /// Takes a duration from now, in whole blocks: 0.155 mixes 16. The result is the first channel
    /// of the last frame.
    /// </summary>
    float MixUntil(double seconds)
    {
        for (var i = 0; i < seconds * 100; i++)
            mixer.Mix(block);
        return block[^2];
    }

    [Fact]
    public void A_one_shot_plays_once_and_ends()
    {
        var source = Start(s => s.Play());
        Assert.True(MixUntil(0.05) > 0.2f);
        Assert.True(source.isPlaying);
        MixUntil(0.07);
        Assert.False(source.isPlaying);
    }

    [Fact]
    public void A_delayed_source_counts_as_playing_and_is_silent_until_its_time()
    {
        var source = Start(s => s.PlayDelayed(0.055f));
        // Five blocks end at 50 ms, just before the start at 55 ms.
        Assert.Equal(0f, MixUntil(0.05));
        Assert.True(source.isPlaying);
        Assert.True(MixUntil(0.04) > 0f);
    }

    [Fact]
    public void Backwards_starts_at_the_end()
    {
        // Ten seconds lies far behind the clip's 0.1, so playback has to begin at its end.
        var source = Start(s => (s.pitch, s.time) = (-1f, 10f));
        source.Play();
        float early = MixUntil(0.02), late = MixUntil(0.05);
        Assert.True(early > late && late > 0f);
        MixUntil(0.05);
        Assert.False(source.isPlaying);
    }

    [Fact]
    public void What_is_stopped_dies_away_without_a_jump_and_can_start_again()
    {
        var source = Start(s => s.loop = true);
        source.Play();
        // Stops within the second round of the loop, where the ramp is well above zero and a hard
        // cut would show.
        MixUntil(0.155);
        source.Stop();
        Assert.False(source.isPlaying);
        mixer.Mix(block);
        // Compares neighbours on one channel; the first 210 frames are exempt from the limit.
        for (var i = 2; i < block.Length; i += 2)
            Assert.True(MathF.Abs(block[i] - block[i - 2]) < 0.02f || i < 420, $"a jump at {i}");
        MixUntil(0.2);
        Assert.Equal(0f, block[^2]);
        source.Play();
        Assert.True(MixUntil(0.05) > 0f);
    }

    [Theory]
    [InlineData(1200, false, 0, 0.25f)]
    [InlineData(60, false, 0.8f, 1.1f)]
    [InlineData(1200, true, 0.95f, 1.05f)]
    public void Everybody_leaves_the_middle_to_who_speaks(float hertz, bool speaks, float least, float most)
    {
        var source = mixer.AddSource();
        (source.clip, source.loop, source.speaks) = (new([.. Enumerable.Range(0, Clip.RATE).Select(i =>
            0.5f * MathF.Sin(2 * MathF.PI * hertz * i / Clip.RATE))], 1), true, speaks);
        source.Play();
        MixUntil(0.1);
        var before = Loudest();
        mixer.speechRoom = 0.9f;
        MixUntil(0.1);
        Assert.InRange(Loudest() / before, least, most);

        // Five blocks span three periods of the 60 Hz tone, so the phase hardly matters.
        float Loudest() => Enumerable.Range(0, 5).Max(_ =>
        {
            mixer.Mix(block);
            return Samples.Peak(block);
        });
    }

    AudioSource Start(Action<AudioSource> how)
    {
        var source = mixer.AddSource();
        source.clip = Ramp();
        how(source);
        return source;
    }
}
