/*
 * Plays clips that are picked by a variation number, which the caller stores through SetVariation
 * before Play. The two plain kinds pass their group of clips to PlayVaried, which asks the player
 * for one of them. SoundVariedMultiple instead tests the number against its rules and hands over
 * to the sound of the rule it picks. The number stays set between calls, so the next Play uses it
 * again until it is replaced.
 */
namespace Vandrel.Simulation;

/// <summary>One of several clips: any, or the one that a weapon's hit counter chooses.</summary>
public abstract class SoundVaried : Sound
{
    /// <summary>
    /// Negative stands for no choice, so a new sound plays any clip of its group.
    /// </summary>
    public int variation { get; private set; } = -1;

    public void SetVariation(int variation) => this.variation = variation;
    public bool IsRandom() => variation < 0;

    protected void PlayVaried(SoundType soundType, string by, bool isVoice, float priority, string clips, float volume, ISoundPlayer player)
    {
        var count = player.ClipCount(clips);
        // An empty group stays silent; without this return the remainder below would divide by
        // zero.
        if (count == 0) return;
        // The number wraps around the group: with 3 clips, variation 7 plays the clip at index 1.
        player.PlaySimple(soundType, by, isVoice, priority, volume, IsRandom() ? player.GetAnyClip(clips) : player.GetClip(clips, variation % count));
    }
}

public sealed class SoundVariedSimple(string clips, float volume) : SoundVaried
{
    public readonly string clips = clips;
    public readonly float volume = volume;

    public override float GetVolume() => volume;
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player) =>
        PlayVaried(type, by, isVoice, priority, clips, volume, player);
}

public sealed class SoundTotemThrow(float volume) : SoundVaried
{
    public readonly float volume = volume;

    public override float GetVolume() => volume;
    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player) =>
        PlayVaried(type, by, isVoice, priority, "totemThrows", volume, player);
}

/// <summary>Gives some hits a sound of their own, such as every tenth.</summary>
public sealed class SoundVariedMultiple(float volume, SoundVariedMultiple.SoundsInfo[] sounds) : Sound
{
    public readonly float volume = volume;
    public readonly SoundsInfo[] sounds = sounds;
    /// <summary>
    /// Starts at 0 and not at -1, so the rules are tested against 0 until a number is set.
    /// </summary>
    public int variation { get; private set; }

    public void SetVariation(int variation) => this.variation = variation;
    public override float GetVolume() => volume;

    public override void Play(SoundType type, string by, bool isVoice, float priority, ISoundPlayer player)
    {
        var index = GetClipIndex();
        // The rule's sound has a variation of its own, which isn't set from here.
        if (index >= 0) sounds[index].sounds.Play(type, by, isVoice, priority, player);
    }

    /// <summary>The rarest matching rule wins; -1 if none matches.</summary>
    public int GetClipIndex()
    {
        int best = -1, chosen = -1;
        for (var i = 0; i < sounds.Length; i++)
        {
            var rule = sounds[i];
            // A larger module counts as rarer, and among equal ones the first in the array stays.
            // Take rules with module 1, result 0 and module 10, result 9, both without offset:
            // variation 19 matches both and picks the second, while 12 only matches the first.
            if (rule.module <= best || (variation + rule.variationOffset) % rule.module != rule.expectedResult) continue;
            best = rule.module;
            chosen = i;
        }
        return chosen;
    }

    public sealed record SoundsInfo(int module, int expectedResult, int variationOffset, SoundVariedSimple sounds);
}
