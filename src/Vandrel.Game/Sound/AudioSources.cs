using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Knows what else sounds when a voice begins.</summary>
public interface IConductor
{
    /// <summary>Gives a clip the notes of the moment, and has it rendered.</summary>
    AudioClipPromise Tune(AudioClipPromise promise);

    /// <summary>Says whether a voice may sound now, and prepares its source. Asked once.</summary>
    bool MayStart(AudioSourceSimple voice);
}

/// <summary>A voice: one clip that sounds, or waits to.</summary>
public class AudioSourceSimple(AudioClipPromise promise, AudioSource source)
{
    /// <summary>A clip that comes later than this would no longer fit what is seen.</summary>
    const float MaxWaitTimeForPromise = 2;

    readonly AudioClipPromise written = promise;

    /// <summary>In the notes that fit what else sounds.</summary>
    public AudioClipPromise audioClipPromise { get; private set; } = promise;
    public readonly AudioSource source = source;

    public SoundType type { get; init; }
    public string by { get; init; } = "";
    public bool isVoice { get; init; }
    public float priority { get; init; }
    public float individualVolumeFactor { get; init; }

    /// <summary>Where in the clip it begins.</summary>
    public float timeOffset { get; init; }

    /// <summary>From this place in the clip it fades until the clip's end.</summary>
    public float timeFadeOut { get; init; } = float.PositiveInfinity;

    public required IConductor conductor { get; init; }

    /// <summary>What a slow change leaves of its volume, and where that goes to.</summary>
    public float weight { get; private set; } = 1;
    float goal = 1, pace;

    public void Appear(float seconds) => (weight, goal, pace) = (0, 1, 1 / seconds);

    /// <summary>Fades away, and ends.</summary>
    public void Leave(float seconds) => (goal, pace) = (0, 1 / seconds);

    public bool isLeaving => goal == 0;

    /// <summary>It sounds, sounded, or gave up.</summary>
    protected bool hasStarted { get; private set; }
    float timeWaitingLoad;

    public virtual void Update(float dt)
    {
        weight = Math.Clamp(weight + (goal - weight < 0 ? -pace : pace) * dt, 0, 1);
        if (isLeaving && weight == 0) Cancel();
        if (!hasStarted) StartOrWait(dt);
        else if (source.time is var at && at >= timeFadeOut && audioClipPromise.Clip is { } clip)
            source.volume *= 1 - (at - timeFadeOut) / ((float)clip.seconds - timeFadeOut);
    }

    /// <summary>Takes the notes that would fit now, and has them rendered.</summary>
    public void Tune() => audioClipPromise = conductor.Tune(written);

    public void StartOrWait(float dt)
    {
        Tune();
        if (audioClipPromise.Clip is { } clip)
        {
            hasStarted = true;
            if (!conductor.MayStart(this)) return;
            source.clip = clip;
            source.time = timeOffset;
            source.Play();
        }
        // Music fits at any time.
        else if ((timeWaitingLoad += dt) > MaxWaitTimeForPromise && type is not (SoundType.MUSIC or SoundType.MUSIC_BOSS)) hasStarted = true;
    }

    public bool HasEnded() => hasStarted && !source.isPlaying;

    public void Cancel()
    {
        hasStarted = true;
        source.Stop();
    }
}

public abstract class AudioSourceTimed(AudioClipPromise promise, AudioSource source) : AudioSourceSimple(promise, source)
{
    protected float time;
}

public sealed class AudioSourceDelayed(AudioClipPromise promise, AudioSource source, float timePlay) : AudioSourceTimed(promise, source)
{
    public override void Update(float dt)
    {
        if (hasStarted || (time += dt) >= timePlay) base.Update(dt);
    }
}

/// <summary>Swells, holds and fades. Its volume is this curve alone, so menus don't lower it.</summary>
public sealed class AudioSourceLoop(AudioClipPromise promise, AudioSource source, float fadeInStart, float fadeInEnd, float fadeOutStart, float fadeOutEnd)
    : AudioSourceTimed(promise, source)
{
    public override void Update(float dt)
    {
        time += dt;
        if (time < fadeInStart) return;
        if (!hasStarted) StartOrWait(dt);
        source.volume = time < fadeInEnd ? (time - fadeInStart) / (fadeInEnd - fadeInStart)
            : time < fadeOutStart ? 1
            : time < fadeOutEnd ? (fadeOutEnd - time) / (fadeOutEnd - fadeOutStart) : 0;
        if (time >= fadeOutEnd) source.Stop();
    }
}
