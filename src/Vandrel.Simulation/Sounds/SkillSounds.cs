/*
 * Plays the sounds of particular skills, most of them timed against the skill's animation. A Play
 * call hands all its clips to the player at once: the first sounds immediately, later ones carry
 * delays or fade times counted from that call. SoundSkill supplies event times and the shape of a
 * loop, and SoundLoopingUlti builds start, loop and end from them for subclasses that only name
 * clips. Nothing here stops a clip again; a skill that ends early needs its owner's sounds
 * cancelled.
 */
namespace Vandrel.Simulation;

/// <summary>Clips timed against a skill's animation. The skill may change with its level, so the times are read when it sounds.</summary>
public abstract class SoundSkill(SkillActiveData skillData, float volume) : Sound
{
    // Loops swell and fade around the moments that they mark.
    const float HALF_FADE = 0.5f;

    public readonly SkillActiveData skillData = skillData;
    public readonly float volume = volume;

    public override float GetVolume() => volume;

    /// <summary>
    /// The animation events must be set by the time the sound plays; a missing list or an index
    /// past its end throws.
    /// </summary>
    protected float TimeOfEvent(int index) => skillData.animEvents![index].time;
    /// <summary>
    /// Takes the last entry, not the latest time, so the list has to be in time order. An empty
    /// list throws.
    /// </summary>
    protected float TimeOfLastEvent() => TimeOfEvent(skillData.animEvents!.Count - 1);

    /// <summary>
    /// The loop is at full volume between start and end, with the fades outside: 2 to 5 fades in
    /// from 1.5 and out until 5.5. A start below 0.5 passes a negative fade-in start.
    /// </summary>
    protected void PlayLoopBetween(float start, float end, string clip, SoundType type, string by, float priority, ISoundPlayer player) =>
        player.PlayLooped(type, by, priority, volume, clip, start - HALF_FADE, start, end, end + HALF_FADE);
}

/// <summary>A start, a loop from one animation event to the last, and an end; the start and the end may be missing.</summary>
public abstract class SoundLoopingUlti(SkillActiveData skillData, float volume, string? start, string loop, string? end, int loopFrom = 0)
    : SoundSkill(skillData, volume)
{
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player)
    {
        if (start != null) player.PlaySimple(type, by, isVoice, priority, volume, start);
        PlayLoopBetween(TimeOfEvent(loopFrom), TimeOfLastEvent(), loop, type, by, priority, player);
        // Begins as the loop starts to fade, so the two overlap for half a second.
        if (end != null) player.PlayDelayed(type, by, priority, volume, end, TimeOfLastEvent());
    }
}

public sealed class SoundHoratioUlti(SkillActiveData skillData, float volume)
    : SoundLoopingUlti(skillData, volume, "horatioUltiStart", "horatioUltiLoop", null);

public sealed class SoundLennyUlti(SkillActiveData skillData, float volume)
    : SoundLoopingUlti(skillData, volume, "lennyUltiStart", "lennyUltiLoop", "lennyUltiEnd");

public sealed class SoundJimUlti(SkillActiveData skillData, float volume)
    : SoundLoopingUlti(skillData, volume, "jimUltiStart", "jimUltiLoop", "jimUltiEnd");

/// <summary>
/// The loop waits for the second animation event, so the skill needs at least two.
/// </summary>
public sealed class SoundBabuUlti(SkillActiveData skillData, float volume)
    : SoundLoopingUlti(skillData, volume, "babuUltiStart", "babuUltiLoop", "babuUltiEnd", loopFrom: 1);

/// <summary>Only the loop: the skill plays start and end itself, since it can be ended early.</summary>
public sealed class SoundWarlockUlti(SkillActiveData skillData, float volume)
    : SoundLoopingUlti(skillData, volume, null, "warlockUltiLoop", null);

public sealed class SoundIdaUlti(SkillActiveData skillData, float volume) : SoundSkill(skillData, volume)
{
    /// <summary>
    /// Each clip starts this long before its event: one at 2 seconds is heard from 1.35.
    /// </summary>
    const float LEAD = 0.65f;

    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player)
    {
        player.PlaySimple(type, by, isVoice, priority, volume, "idaUltiStart");
        // Clips are used in turn: with 3 of them, the fourth event gets the first again. An empty
        // set skips the loop, which also keeps the remainder from dividing by zero.
        var count = player.ClipCount("idaUltiLoop");
        for (var i = 0; count > 0 && i < skillData.animEvents!.Count; i++)
            player.PlayDelayed(type, by, priority, volume, player.GetClip("idaUltiLoop", i % count), TimeOfEvent(i) - LEAD);
    }
}

public sealed class SoundDruidUlti(string ultiStartSound, float volume) : Sound
{
    /// <summary>
    /// No skill data is read here, so a change to the skill's length does not move the end clip.
    /// </summary>
    const float DURATION = 28.2f;

    public readonly string ultiStartSound = ultiStartSound;
    public readonly float volume = volume;

    public override float GetVolume() => volume;
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player)
    {
        player.PlaySimple(type, by, isVoice, priority, volume, ultiStartSound);
        player.PlayDelayed(type, by, priority, volume, "druidUltiEnd", DURATION);
    }
}

/// <summary>The loop holds until the ring cancels its owner's sounds.</summary>
public sealed class SoundTotemIceCharge : Sound
{
    public override float GetVolume() => 1f;
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player)
    {
        player.PlaySimple(type, by, isVoice, priority, 1f, "totemIceChargeStart");
        // Fades in over the whole length of the start clip; the infinite fade-out times mean that
        // it never ends by itself.
        player.PlayLooped(type, by, priority, 1f, "totemIceChargeLoop",
            0f, player.GetClipLength("totemIceChargeStart"), float.PositiveInfinity, float.PositiveInfinity);
    }
}

public sealed class SoundDerekSkillAuto(int index, SkillActiveData skillData, float volume) : SoundSkill(skillData, volume)
{
    public readonly int index = index;

    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player)
    {
        // The index is not wrapped, so the set must have a clip for each skill that uses this
        // sound.
        player.PlaySimple(type, by, isVoice, priority, volume, player.GetClip("derekAutoSkills", index));
        // Only skill 0 has attack sounds, one for each animation event but the last: 4 events give
        // 3.
        if (index != 0 || player.ClipCount("derekAttacks") == 0) return;
        for (var i = 0; i < skillData.animEvents!.Count - 1; i++)
            player.PlayDelayed(type, by, priority, volume, player.GetAnyClip("derekAttacks"), TimeOfEvent(i));
    }
}

public sealed class SoundBombermanSkillAuto(int index, SkillActiveData skillData, float volume) : SoundSkill(skillData, volume)
{
    const float FIREWORK_DELAY = 1f;
    const float CATCH_DELAY = 0.8f;
    const float THROW_TIME = 1.7f;

    public readonly int index = index;

    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player)
    {
        if (index == 0)
        {
            // Skill 0 must have a self buff with events as its first event, or this throws. Each
            // projectile of the buff gets a firework, so one at 1.5 is heard at 2.5.
            foreach (var buffEvent in ((SkillEventBuffSelf)skillData.events[0]).buff.events!)
                if (buffEvent is BuffEventProjectile && player.ClipCount("bombermanFireworks") > 0)
                    player.PlayDelayed(type, by, priority, AnyVolume(player), player.GetAnyClip("bombermanFireworks"), buffEvent.time + FIREWORK_DELAY);
            player.PlaySimple(type, by, false, priority, volume, "bombermanFireworkLaunch");
        }
        else if (index == 1)
        {
            // The catch moves with the skill's first event, while the throw stays at a fixed time
            // from the start.
            player.PlayDelayed(type, by, priority, AnyVolume(player), "bombermanFriendlyCatch", skillData.events[0].time + CATCH_DELAY);
            player.PlayDelayed(type, by, priority, AnyVolume(player), "bombermanFriendlyThrow", THROW_TIME);
        }
        else throw new NotImplementedException($"No sound for skill {index}");
    }

    /// <summary>
    /// Drawn anew for each clip: a volume of 0.5 gives 0.4 to 0.5.
    /// </summary>
    float AnyVolume(ISoundPlayer player) => volume * player.random.GetRandomFloat(0.8f, 1f);
}
