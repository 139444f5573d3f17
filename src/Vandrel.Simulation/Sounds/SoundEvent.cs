/*
 * Carries requests for sound or silence as objects, so that whoever raises them needs no player. A
 * battle sound passes its settings to a shared Sound, interface sounds call the player directly
 * with type UI and priority 0, and cancels stop what is playing. IsCancel and IsVoice let the
 * caller check the switches before it calls Apply. Order counts: a cancel doesn't stop a sound
 * that is applied after it.
 */
namespace Vandrel.Simulation;

/// <summary>The volume group of a sound.</summary>
public enum SoundType { GAMEPLAY, UI, AMBIENT, MUSIC, MUSIC_BOSS }

/// <summary>Something to be heard, or to fall silent. Worlds and screens collect these; the program applies them once per frame.</summary>
public abstract class SoundEvent
{
    /// <summary>Cancels always act, whatever is muted.</summary>
    public virtual bool IsCancel => false;

    /// <summary>Voices follow the voices switch, everything else the sounds switch.</summary>
    public abstract bool IsVoice { get; }

    /// <summary>
    /// Checks no switch itself; the caller has to decide beforehand whether a muted event is
    /// skipped.
    /// </summary>
    public abstract void Apply(ISoundPlayer player);
}

public sealed class SoundEventSound(SoundType soundType, string by, bool isVoice, float priority, Sound sound) : SoundEvent
{
    /// <summary>An ordinary sound of the battle.</summary>
    public SoundEventSound(string by, Sound sound) : this(SoundType.GAMEPLAY, by, false, 0, sound) { }

    public readonly SoundType soundType = soundType;
    /// <summary>
    /// The owner's id, which a cancel matches by its beginning.
    /// </summary>
    public readonly string by = by;
    /// <summary>
    /// Decides both which switch mutes the event and whether the player treats the clip as a voice.
    /// </summary>
    public readonly bool isVoice = isVoice;
    public readonly float priority = priority;
    public readonly Sound sound = sound;

    public override bool IsVoice => isVoice;
    public override void Apply(ISoundPlayer player) => sound.Play(soundType, by, isVoice, priority, player);
}

public sealed class SoundEventCancelAll : SoundEvent
{
    public override bool IsCancel => true;
    public override bool IsVoice => false;
    /// <summary>
    /// Music and voices play on, in spite of the name.
    /// </summary>
    public override void Apply(ISoundPlayer player) => player.CancelSoundEffects();
}

/// <summary>Stops every sound whose owner's id starts with <paramref name="by"/>.</summary>
public sealed class SoundEventCancelBy(string by) : SoundEvent
{
    /// <summary>
    /// Matched as a prefix: "OGRE" stops the sounds of "OGRE" and also of "OGRE_2", so ids that
    /// begin alike fall silent together.
    /// </summary>
    public readonly string by = by;

    public override bool IsCancel => true;
    public override bool IsVoice => false;
    public override void Apply(ISoundPlayer player) => player.CancelBy(by);
}

public sealed class SoundEventUiSimple(string clip, float volume) : SoundEvent
{
    public readonly string clip = clip;
    public readonly float volume = volume;

    public override bool IsVoice => false;
    public override void Apply(ISoundPlayer player) => player.PlaySimple(SoundType.UI, "", false, 0, volume, clip);
}

/// <summary>
/// The clip is picked when the event is applied, not when it is raised. An empty set plays nothing.
/// </summary>
public sealed class SoundEventUiVariedSimple(string clips, float volume) : SoundEvent
{
    public readonly string clips = clips;
    public readonly float volume = volume;

    public override bool IsVoice => false;
    public override void Apply(ISoundPlayer player) => player.PlayAny(SoundType.UI, "", false, 0, volume, clips);
}

public sealed class SoundEventUiDelayed(string clip, float delay, float volume) : SoundEvent
{
    public readonly string clip = clip;
    /// <summary>
    /// Counts from the moment the event is applied, which may be a frame after it was raised.
    /// </summary>
    public readonly float delay = delay;
    public readonly float volume = volume;

    public override bool IsVoice => false;
    public override void Apply(ISoundPlayer player) => player.PlayDelayed(SoundType.UI, "", 0, volume, clip, delay);
}

public sealed class SoundEventUiLooped(string clip, string by, float volume) : SoundEvent
{
    public readonly string clip = clip;
    /// <summary>
    /// The loop has no end of its own, so it needs an owner id by which a cancel can find it.
    /// </summary>
    public readonly string by = by;
    public readonly float volume = volume;

    public override bool IsVoice => false;
    public override void Apply(ISoundPlayer player) => player.PlayLoopedInfinite(SoundType.UI, by, 0, volume, clip);
}

public sealed class SoundEventUiVoiceSimple(string clip, string heroId, float volume) : SoundEvent
{
    public readonly string clip = clip;
    /// <summary>
    /// Passed as the owner, so cancelling the hero's sounds cuts the line off too.
    /// </summary>
    public readonly string heroId = heroId;
    public readonly float volume = volume;

    /// <summary>
    /// The line is muted by the voices switch, yet belongs to the UI volume group.
    /// </summary>
    public override bool IsVoice => true;
    public override void Apply(ISoundPlayer player) => player.PlaySimple(SoundType.UI, heroId, true, 0, volume, clip);
}

public sealed class SoundEventUiVariedVoiceSimple(string clips, string heroId, float volume) : SoundEvent
{
    public readonly string clips = clips;
    public readonly string heroId = heroId;
    public readonly float volume = volume;

    public override bool IsVoice => true;
    /// <summary>
    /// Goes through PlayAny, so the line is chosen at this point and a hero without clips stays
    /// silent.
    /// </summary>
    public override void Apply(ISoundPlayer player) => player.PlayAny(SoundType.UI, heroId, true, 0, volume, clips);
}
