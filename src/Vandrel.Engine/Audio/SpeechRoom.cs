namespace Vandrel.Engine.Audio;

/// <summary>
/// Takes out of a mix what would cover a voice: the middle, from 300 to 5000 hertz. Bass and air stay, so that nobody notices that
/// the music has stepped back.
/// </summary>
public sealed class SpeechRoom
{
    static readonly float floor = GetShare(300f), ceiling = GetShare(5000f);

    float lowLeft, lowRight, highLeft, highRight, depth;

    /// <summary>Works in place on interleaved stereo samples.</summary>
    /// <param name="target">Where the depth arrives at the end of the block: 0 takes nothing away, 1 almost all.</param>
    public void Process(Span<float> block, float target)
    {
        if (depth == 0f && target == 0f) return;
        var slope = (target - depth) / (block.Length / 2);
        for (var i = 0; i < block.Length; i += 2, depth += slope)
        {
            block[i] -= GetMiddle(block[i], ref lowLeft, ref highLeft) * depth;
            block[i + 1] -= GetMiddle(block[i + 1], ref lowRight, ref highRight) * depth;
        }
        depth = target;
    }

    static float GetMiddle(float sample, ref float low, ref float high)
    {
        high += (sample - high) * ceiling;
        low += (high - low) * floor;
        return high - low;
    }

    static float GetShare(float hertz) => 1f - MathF.Exp(-2f * MathF.PI * hertz / Clip.RATE);
}
