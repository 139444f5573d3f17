/*
 * Converts artifacts, trinkets, skill trees, mines and the update quest between live objects and
 * plain records, and charms in the writing direction only. Each pair mirrors itself, so a shift or
 * marker applied on writing has to be undone on reading. Reading is the strict side: numbers that
 * can be brought into range are clamped, and what makes no sense throws. SaveReader runs the
 * artifact and trinket conversions inside callbacks paired with a second one that puts the raw
 * record into its unknown save.
 */
namespace Vandrel.Simulation;

/// <summary>Objects that a save holds as records of their own.</summary>
public static partial class SaveLoadManager
{
    /// <summary>
    /// Types are shifted by one, so type 0 is written as 1. The two lists are parallel: position i
    /// in both describes the same effect.
    /// </summary>
    public static ArtifactSerializable ConvertArtifact(OldArtifact artifact) => new()
    {
        effectTypes = [.. artifact.effects.Select(effect => effect.type + 1)],
        amounts = [.. artifact.effects.Select(effect => effect.amount)],
    };

    public static OldArtifact ConvertArtifact(ArtifactSerializable record)
    {
        OldArtifact artifact = new();
        // Zip stops at the shorter list, so a type without an amount is dropped without an error.
        // Code 1 becomes type 0 again.
        foreach (var (type, amount) in record.effectTypes.Zip(record.amounts, (code, amount) => (code - 1, amount)))
        {
            // Checked before either lookup, so that NaN or infinity can't enter through any kind
            // of effect.
            if (!double.IsFinite(amount)) throw new InvalidDataException($"No artifact effect has an amount of {amount}");
            // An old kind passes the amount through its own Keep, while a mythical one takes it as
            // saved. One unknown type refuses the whole artifact, not just that effect.
            if (OldArtifactKind.Find(type) is { } kind) artifact.effects.Add(new(type, kind.Keep(amount)));
            else if (MythicalArtifact.Find(type) != null) artifact.effects.Add(new(type, amount));
            else throw new NotImplementedException($"No artifact effect {type}");
        }
        return artifact;
    }

    public static TrinketSerializable ConvertTrinket(Trinket trinket) => new()
    {
        effects = [.. trinket.effects.Select(effect => effect.id)],
        levels = [.. trinket.effects.Select(effect => effect.level)],
        bodyColorIndex = trinket.bodyColorIndex,
        bodySpriteIndex = trinket.bodySpriteIndex,
        req = ConverTrinketUpgradeReq(trinket.req),
    };

    /// <summary>Whatever can't be true is brought within its bounds.</summary>
    public static Trinket ConvertTrinket(TrinketSerializable record)
    {
        if (record.effects.Count == 0) throw new InvalidDataException("A trinket without effects");
        var effects = record.effects.ConvertAll(id => new TrinketEffect(id));
        // A missing level counts as 0: three effects with the levels [2] get 2, 0 and 0, if the
        // first allows 2. Surplus levels are ignored.
        for (var i = 0; i < effects.Count; i++) effects[i].level = Math.Clamp(record.levels.ElementAtOrDefault(i), 0, effects[i].GetMaxLevel());
        return new(effects, ConvertTrinketUpgradeReq(record.req))
        {
            bodyColorIndex = Math.Clamp(record.bodyColorIndex, 0, Trinket.LOOKS - 1),
            bodySpriteIndex = Math.Clamp(record.bodySpriteIndex, 0, Trinket.LOOKS - 1),
        };
    }

    public static SkillTreeProgressSerializable ConvertSkillTreeProgress(SkillTreeProgress progress) =>
        new() { ulti = progress.ulti, branches = progress.branches };

    /// <summary>
    /// The zeros given to the constructor are replaced at once by the initializer. Any number of
    /// branches other than two throws, so code that indexes both can rely on them.
    /// </summary>
    public static SkillTreeProgress ConvertSkillTreeProgress(SkillTreeProgressSerializable record) =>
        new(0, 0) { ulti = record.ulti, branches = record.branches.Length == 2 ? record.branches
            : throw new InvalidOperationException("A skill tree has two branches") };

    public static CharmLevelStatusSerializable ConvertCharmEffect(CharmEffectData charm) => new() { lvl = charm.level, usdupe = charm.unspendDuplicates };

    public static MineSerializable ConvertMine(Mine mine) => new() { unlocked = mine.unlocked, level = mine.level, time = mine.timeCollected.Ticks };

    /// <summary>
    /// The right side is worked out in full before anything is assigned. Ticks outside the range of
    /// DateTime throw there and leave the mine as it was.
    /// </summary>
    public static void SetMine(Mine mine, MineSerializable record) =>
        (mine.unlocked, mine.level, mine.timeCollected) = (record.unlocked, Math.Clamp(record.level, 0, Mine.CURRENCY_REWARDS.Length - 1),
            new DateTime(record.time));

    /// <summary>
    /// Type 1 marks a real quest; no quest is an untouched record, which the reader below turns
    /// back into null.
    /// </summary>
    public static QuestOfUpdateSerializable ConvertQuestOfUpdate(QuestOfUpdate? quest) => quest == null ? new()
        : new() { type = 1, progress = quest.progress, startTime = quest.startTime.Ticks, isExpired = quest.isExpired };

    public static QuestOfUpdate? ConvertQuestOfUpdate(QuestOfUpdateSerializable record) => record.type != 1 ? null
        : new() { progress = record.progress, startTime = new DateTime(record.startTime), isExpired = record.isExpired };
}
