namespace Vandrel.Simulation;

/// <summary>
/// What plays the sounds. Clips are names; a set's clips are numbered from 0, and a single clip is a set of one.
/// All times are seconds. Only one-shot sounds can be voice lines.
/// </summary>
public interface ISoundPlayer
{
    public const float NO_FADE = float.MaxValue;

    /// <summary>Chance for what is only heard; it never touches the game's own.</summary>
    GameRandom random { get; }

    int ClipCount(string set);
    string GetClip(string set, int index);
    float GetClipLength(string clip);

    void PlaySimple(SoundType soundType, string by, bool isVoice, float priority, float volume, string clip, float time = 0, float fadeOutTime = NO_FADE);
    void PlayDelayed(SoundType soundType, string by, float priority, float volume, string clip, float time);
    void PlayLooped(SoundType soundType, string by, float priority, float volume, string clip,
        float fadeInStart, float fadeInEnd, float fadeOutStart, float fadeOutEnd);
    void PlayLoopedInfinite(SoundType soundType, string by, float priority, float volume, string clip, float time = 0);
    void PlayDelayedLoopedInfinite(SoundType soundType, string by, float priority, float volume, string clip, float time, float delay);

    /// <summary>Stops everything but music and voices.</summary>
    void CancelSoundEffects();

    /// <summary>Stops the sounds of every owner whose id starts with <paramref name="by"/>.</summary>
    void CancelBy(string by);

    /// <summary>Plays any clip of a set, or nothing if it has none.</summary>
    void PlayAny(SoundType soundType, string by, bool isVoice, float priority, float volume, string clips)
    {
        if (ClipCount(clips) > 0) PlaySimple(soundType, by, isVoice, priority, volume, GetAnyClip(clips));
    }

    /// <summary>One that wasn't heard lately.</summary>
    string GetAnyClip(string clips);
}
