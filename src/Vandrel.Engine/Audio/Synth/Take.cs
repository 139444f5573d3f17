namespace Vandrel.Engine.Audio;

/// <summary>What differs from one rendering of a sound to the next.</summary>
internal sealed record Take(float pitchRatio, float filterRatio, float stretch, float noteSeconds, float looseness, Dice dice)
{
    /// <summary>A random factor around 1 for small differences between variations.</summary>
    public float Wobble(float amount) => 1f + amount * looseness * dice.Next();
}
