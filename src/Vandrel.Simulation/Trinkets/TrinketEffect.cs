namespace Vandrel.Simulation;

public enum TrinketEffectGroup { COMMON, SECONDARY, SPECIAL }

/// <summary>One power of a trinket. What it does stands in its kind.</summary>
/// <param name="id">The key in the save.</param>
public sealed class TrinketEffect(int id)
{
    public readonly TrinketEffectKind kind = TrinketEffects.Get(id);
    public int id => kind.id;

    /// <summary>0 is the first.</summary>
    public int level { get; internal set; }

    /// <summary>The smithy has forgotten how to make some.</summary>
    public bool isForgeable => TrinketEffects.all.Contains(kind);

    public TrinketEffectGroup GetGroup() => kind.group;
    public int GetRarity() => kind.rarity;
    public int GetMaxLevel() => kind.maxLevel;

    /// <param name="withUpgrade">Adds what the next level brings.</param>
    /// <param name="lev">Another level than its own.</param>
    public string GetDesc(bool withUpgrade, int lev = -1) => kind.GetDesc(lev < 0 ? level : lev, withUpgrade);
}

/// <summary>A number in a description that grows with the level.</summary>
public sealed record TrinketValue(Func<double, string> format, double start, double step);

/// <param name="sprites">Its beads, its hanger or its icon.</param>
/// <param name="buffs">Each with its id, made for a level.</param>
public sealed record TrinketEffectKind(
    int id, string keyWord, TrinketEffectGroup group, int rarity, int maxLevel, int[] sprites, TrinketValue[] values,
    params (int id, Func<int, BuffData> create)[] buffs)
{
    public string GetDesc(int level, bool withUpgrade) => LM.GetFormat("TRINKET_EFFECT_" + keyWord, [.. values.Select(value =>
        VM.csr(value.format(value.start + value.step * level))
            + (withUpgrade && value.step != 0 ? VM.csr($" ({(value.step > 0 ? "+" : "")}{value.format(value.step)})") : ""))]);

    /// <summary>At its first level.</summary>
    public string GetDescFirstWithoutColor() => LM.GetFormat("TRINKET_EFFECT_" + keyWord, [.. values.Select(value => value.format(value.start))]);

    internal IEnumerable<BuffData> CreateBuffs(int level)
    {
        foreach (var (buffId, create) in buffs)
        {
            var buff = create(level);
            (buff.id, buff.isPermenant) = (buffId, true);
            yield return buff;
        }
    }
}
