/*
 * Turns a described sound into a call on the player: one clip, one of a set, delayed or looped. A
 * description holds clip, volume and timing, while type, owner and priority arrive with each Play,
 * so one object can serve many owners. The player's delayed and looped calls take no voice flag,
 * so isVoice has an effect only where PlaySimple is used.
 */
namespace Vandrel.Simulation;

/// <summary>Describes what is heard when something happens. Built once with the content and shared by all uses.</summary>
public abstract class Sound
{
    public abstract void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player);
    /// <summary>
    /// The configured volume; Play passes it on itself, so a caller doesn't have to.
    /// </summary>
    public abstract float GetVolume();
}

public sealed class SoundSimple(string clip, float volume, float fadeOutTime = ISoundPlayer.NO_FADE) : Sound
{
    public readonly string clip = clip;
    public readonly float volume = volume;
    public readonly float fadeOutTime = fadeOutTime;

    public override float GetVolume() => volume;
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player) =>
        player.PlaySimple(type, by, isVoice, priority, volume, clip, 0, fadeOutTime);
}

/// <summary>A chosen clip of a set, counted from 0 and over again, or any of them.</summary>
public sealed class SoundOfSet(string clips, int index, float volume, float delay = 0) : Sound
{
    /// <summary>
    /// Other indexes must be 0 or more, since a negative one stays negative in the remainder.
    /// </summary>
    public const int ANY = -1;

    public readonly string clips = clips;
    public readonly int index = index;
    public readonly float volume = volume;
    public readonly float delay = delay;

    public override float GetVolume() => volume;
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player)
    {
        var count = player.ClipCount(clips);
        // An empty set is silent, and leaving here also avoids a remainder by zero.
        if (count == 0) return;
        // An index past the end wraps round: 7 in a set of 3 plays clip 1.
        var clip = index == ANY ? player.GetAnyClip(clips) : player.GetClip(clips, index % count);
        // With a delay, isVoice is dropped, so a voice line must have none.
        if (delay > 0) player.PlayDelayed(type, by, priority, volume, clip, delay);
        else player.PlaySimple(type, by, isVoice, priority, volume, clip);
    }
}

public sealed class SoundDelayed(float delayTime, string clip, float volume) : Sound
{
    public readonly float delayTime = delayTime;
    public readonly string clip = clip;
    public readonly float volume = volume;

    public override float GetVolume() => volume;
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player) =>
        player.PlayDelayed(type, by, priority, volume, clip, delayTime);
}

/// <summary>Sounds until its owner's sounds are cancelled.</summary>
public sealed class SoundLooped(string clip, float volume) : Sound
{
    public readonly string clip = clip;
    public readonly float volume = volume;

    public override float GetVolume() => volume;
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player) =>
        player.PlayLoopedInfinite(type, by, priority, volume, clip);
}

public sealed class SoundLoopedAndDelayed(string clip, float delay, float volume) : Sound
{
    public readonly string clip = clip;
    public readonly float delay = delay;
    public readonly float volume = volume;

    public override float GetVolume() => volume;
    /// <summary>
    /// The last two arguments are both floats, the time and then the delay; swapped, they would
    /// still compile.
    /// </summary>
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player) =>
        player.PlayDelayedLoopedInfinite(type, by, priority, volume, clip, 0, delay);
}

public sealed class SoundAmbient(float volume) : Sound
{
    public readonly float volume = volume;
    /// <summary>
    /// Can be changed after construction and is read at each Play, so a change shows only when the
    /// sound is played again.
    /// </summary>
    public int ambientIndex;

    public override float GetVolume() => volume;
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player)
    {
        // 0, 1 and 2 are accepted and play the same clip; anything else throws.
        if (ambientIndex is < 0 or > 2) throw new NotImplementedException($"No ambience {ambientIndex}");
        player.PlayLoopedInfinite(type, by, priority, volume, "ambientForest");
    }
}
