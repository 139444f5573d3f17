namespace Vandrel.Simulation;

/// <summary>What one kind of enemy says, and how often.</summary>
public sealed class EnemyVoices
{
    public VoiceData? spawn { get; init; }
    public VoiceData? summonMinions { get; init; }
    public VoiceData? hurt { get; init; }
    public VoiceData? death { get; init; }

    /// <param name="clips">A clip or a set of them.</param>
    public sealed class VoiceData(string clips, float probability)
    {
        public readonly Sound sound = new SoundVariedSimple(clips, 1f);
        public readonly float probability = probability;

        public void Play(World world, string id)
        {
            if (world.random.GetProbabilityOutcome(probability))
                world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, id, true, 0, sound));
        }
    }
}
