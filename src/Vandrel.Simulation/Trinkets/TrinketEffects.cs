/*
 * Describes what each trinket effect does at a given level, and turns a saved id into that
 * description. An entry holds its growth twice: as values with a start and a step for the text,
 * and as factories that build buffs from L. Both must be changed together, or players read other
 * numbers than the ones that work. For DAMAGE_TOTEM at level 5 both sides give 0.2 + 0.04 * 5 =
 * 0.4. TrinketEffect fetches its kind through Get, while the shelf follows its own list of ids, so
 * a new kind needs an entry in both places.
 */
using static Vandrel.Simulation.TrinketEffectGroup;

namespace Vandrel.Simulation;

/// <summary>Everything that a trinket can do. L is the level.</summary>
public static class TrinketEffects
{
    /// <summary>What boxes hold and the smithy forges. Seeded draws depend on the order within each group.</summary>
    public static readonly IReadOnlyList<TrinketEffectKind> all =
    [
        new(4, "DAMAGE_TOTEM", COMMON, 4, 20, [1, 0, 0], [Percent(0.2, 0.04)],
            (BuffIds.DamageTETotem, L => new BuffDataDamageTETotem { damageAdd = 0.2 + 0.04 * L })),
        new(53, "HEALTH_ALL", COMMON, 3, 20, [0, 1, 0], [Percent(0.5, 0.1)],
            (BuffIds.HealthMaxAllTE, L => new BuffDataHealthMaxAllTE { healthMaxFactorAdd = 0.5 + 0.1 * L })),
        new(60, "DAMAGE_GLOBAL", COMMON, 4, 20, [0, 2, 1], [Percent(0.12, 0.03)],
            (BuffIds.DamageGlobal, L => new BuffDataDamageGlobalTE { damageAdd = 0.12 + 0.03 * L })),
        new(54, "DAMAGE_HEALTH_GLOBAL", COMMON, 4, 20, [1, 1, 0], [Percent(0.06, 0.012)],
            (BuffIds.DamageGlobal1, L => new BuffDataDamageGlobalTE { damageAdd = 0.06 + 0.012 * L }),
            (BuffIds.HealthMaxAllTE1, L => new BuffDataHealthMaxAllTE { healthMaxFactorAdd = 0.06 + 0.012 * L })),
        new(55, "UPGRADE_COST_ALL", COMMON, 5, 10, [1, 0, 1], [Percent(0.02, 0.003)],
            (BuffIds.UpgradeCostReduce1, L => new BuffDataUpgradeCostReduceAllTE { reductionRatio = 0.02 + 0.003 * L })),
        new(19, "HEALTH", COMMON, 0, 20, [0, 1, 1], [Percent(1, 0.2)],
            (BuffIds.HealthMaxTE, L => new BuffDataHealthMaxTE { healthMaxFactorAdd = 1 + 0.2 * L })),
        new(62, "DAMAGE", COMMON, 2, 20, [1, 2, 1], [Percent(0.32, 0.08)], (BuffIds.DamageTE, L => new BuffDataDamageTE { damageAdd = 0.32 + 0.08 * L })),
        new(56, "DAMAGE_HEALTH", COMMON, 2, 20, [0, 0], [Percent(0.2, 0.04)],
            (BuffIds.DamageTE1, L => new BuffDataDamageTE { damageAdd = 0.2 + 0.04 * L }),
            (BuffIds.HealthTE1, L => new BuffDataHealthMaxTE { healthMaxFactorAdd = 0.2 + 0.04 * L })),
        new(6, "UPGRADE_COST", COMMON, 3, 10, [1, 0], [Percent(0.05, 0.01)],
            (BuffIds.UpgradeCostReduce1, L => new BuffDataUpgradeCostReduceTE { reductionRatio = 0.05 + 0.01 * L })),
        new(18, "GOLD", COMMON, 0, 20, [0, 1], [Percent(0.06, 0.012)], (BuffIds.GoldTE, L => new BuffDataGoldTE { goldAdd = 0.06 + 0.012 * L })),
        new(57, "CRIT_CHANCE", COMMON, 0, 10, [1, 1], [Percent(0.1, 0.025)],
            (BuffIds.CritChanceTE, L => new BuffDataCritChance { critChanceAdd = 0.1f + 0.025f * L })),
        new(11, "ATTACK_SPEED", COMMON, 2, 20, [0], [Percent(0.2, 0.04)],
            (BuffIds.AttackSpeed8, L => new BuffDataAttackSpeed { attackSpeedAdd = 0.2f + 0.04f * L })),
        new(7, "DAMAGE_CONSECUTIVE", COMMON, 3, 10, [1], [Percent(0.1, 0.02), Count(10)],
            (BuffIds.DamageConsecutive, L => new BuffDataDamageConsecutive { damageAdd = 0.1 + 0.02 * L, maxStack = 10 })),
        new(63, "FOUNTAIN", COMMON, 3, 20, [2, 0, 0], [Percent(0.1, 0.02)], (BuffIds.HealthRegen7, L => new BuffDataFountain(1.1f + 0.02f * L))),

        new(41, "HARMFUL_SHIELD", SECONDARY, 1, 15, [0], [Percent(0.25, 0.05)], (BuffIds.HarmfulShield, L => new BuffDataHarmfulShield(0.25 + 0.05 * L))),
        new(42, "PROTECTED_SHIELD", SECONDARY, 1, 10, [1], [Percent(0.1, 0.03)], (BuffIds.ProtectedShield, L => new BuffDataProtectedShield(0.1 + 0.03 * L))),
        new(43, "SKILL_SHIELD", SECONDARY, 3, 10, [2], [Percent(0.2, 0.04)], (BuffIds.SkillShield, L => new BuffDataSkillShield(0.2f + 0.04f * L))),
        new(44, "REGENERATION", SECONDARY, 1, 10, [3], [Percent(0.005, 0.001)],
            (BuffIds.Regeneration, L => new BuffDataHealthRegen { healthRegenAdd = 0.005 + 0.001 * L })),
        new(15, "STUN", SECONDARY, 3, 10, [4], [Percent(0.05), Seconds(2, 0.2), Percent(0.5, 0.05)],
            (BuffIds.TEStun, L => new BuffDataTEStun(0.05f, 2 + 0.2f * L, 0.5 + 0.05 * L))),
        new(45, "BLIND", SECONDARY, 1, 5, [5], [Percent(0.05), Seconds(3, 0.4), Percent(0.5, 0.05)],
            (BuffIds.Blind, L => new BuffDataBlind(0.05f, 3 + 0.4f * L, 0.5f + 0.05f * L))),
        new(46, "CURSE", SECONDARY, 3, 10, [6], [Percent(0.05), Seconds(8), Percent(0.2, 0.02)],
            (BuffIds.Curse, L => new BuffDataCurse(0.05f, 8, 0.2 + 0.02 * L))),
        new(47, "CRITCRIT", SECONDARY, 2, 10, [7], [Percent(0.25, 0.05)], (BuffIds.CritCrit, L => new BuffDataCritCrit(0.25f + 0.05f * L))),
        new(48, "POWERED_SKILL", SECONDARY, 2, 20, [8], [Percent(0.2, 0.04)], (BuffIds.PoweredSkill, L => new BuffDataPoweredSkill(1.2 + 0.04 * L))),
        new(49, "DIRTY_FIGHTER", SECONDARY, 0, 15, [9], [Percent(0.5, 0.1)], (BuffIds.DirtyFighter, L => new BuffDataDirtyFighter(1.5 + 0.1 * L))),
        new(50, "PROSPER", SECONDARY, 1, 5, [10], [Percent(0.1, 0.05)],
            (BuffIds.Prosper, L => new BuffDataReviveDur { reviveDurFactorFactor = 0.9f - 0.05f * L })),
        new(51, "BLOCK", SECONDARY, 4, 10, [11], [Percent(0.3, 0.03), Percent(0.3, 0.03)],
            (BuffIds.Block2, L => new BuffDataBlock { chance = 0.3f + 0.03f * L, damageBlockFactor = 0.3 + 0.03 * L })),
        new(58, "ABILITYSHIELD", SECONDARY, 2, 15, [12], [Percent(0.05, 0.05), Seconds(10)],
            (BuffIds.AbilityShield, L => new BuffDataAbilityShield(0.95f - 0.05f * L, 10))),
        new(64, "GOLDYSTAND", SECONDARY, 5, 15, [13], [Count(10), Percent(1, 0.2)], (BuffIds.GoldyStand, L => new BuffDataGoldyStand(10, 1 + 0.2f * L))),
        new(67, "OFFENCE_DEFFENCE", SECONDARY, 1, 15, [14], [Count(20), Percent(0.05, 0.02)],
            (BuffIds.OffenceDeffence, L => new BuffDataOffenceDeffence(20, 0.05f + 0.02f * L))),

        new(22, "GUIDANCE", SPECIAL, 3, 10, [0], [Seconds(70, -5), Percent(0.1, 0.05), Seconds(5)],
            (BuffIds.TrinketGuidance, L => new BuffDataTrinketGuidance(0.1f + 0.05f * L, 5, 70 - 5 * L))),
        new(13, "RAGE", SPECIAL, 3, 10, [1], [Percent(1, 0.1), Seconds(8, 0.5), Seconds(50)],
            (BuffIds.Rage, L => new BuffDataRage(1 + 0.1f * L, 8 + 0.5f * L, 50))),
        new(24, "LIGHTNING_SHIELD", SPECIAL, 4, 20, [2], [Percent(1, 0.2), Seconds(10), Seconds(80, -2)],
            (BuffIds.LightningShield, L => new BuffDataLightningShield(1 + 0.2 * L, 10, 80 - 2 * L))),
        new(25, "FURY", SPECIAL, 3, 10, [3], [Seconds(1, 0.1), Seconds(5, 0.5), Seconds(60)],
            (BuffIds.Fury, L => new BuffDataFury(1 + 0.1f * L, 5 + 0.5f * L, 60))),
        new(26, "SPREE", SPECIAL, 2, 20, [4], [Percent(1, 0.2), Seconds(6, -0.2)], (BuffIds.Spree, L => new BuffDataSpree(1 + 0.2 * L, 6 - 0.2f * L))),
        new(27, "ACROBACY", SPECIAL, 2, 20, [5], [Percent(0.3, 0.03), Seconds(5, 0.5), Seconds(45)],
            (BuffIds.Acrobacy, L => new BuffDataAcrobacy(0.3f + 0.03f * L, 5 + 0.5f * L, 45))),
        new(28, "ANTICIPATION", SPECIAL, 3, 10, [6], [Percent(2, 0.2), Seconds(10), Seconds(150, -10)],
            (BuffIds.Anticipation, L => new BuffDataAnticipation(2 + 0.2 * L, 10, 150 - 10 * L))),
        new(29, "CHEAT_DEATH", SPECIAL, 4, 20, [7], [Percent(0.2, 0.04), Seconds(90, -2)],
            (BuffIds.CheatDeath, L => new BuffDataCheatDeath(0.2 + 0.04 * L, 90 - 2 * L))),
        new(30, "PARLEY", SPECIAL, 0, 10, [8], [Percent(0.3, 0.05), Seconds(15, -1)], (BuffIds.Parley, L => new BuffDataParley(0.3 + 0.05 * L, 15 - L))),
        new(31, "ALACRITY", SPECIAL, 5, 20, [9], [Seconds(2, 0.4), Seconds(20, -0.5)],
            (BuffIds.Alacrity, L => new BuffDataAlacrity(2 + 0.4f * L, 20 - 0.5f * L))),
        new(32, "RESTORATION", SPECIAL, 3, 20, [10], [Percent(0.3, 0.01), Seconds(3), Seconds(90, -4)],
            (BuffIds.Restoration, L => new BuffDataRestoration(0.3 + 0.01 * L, 90 - 4 * L))),
        new(33, "HATRED", SPECIAL, 5, 20, [11], [Percent(0.6, 0.03), Percent(0.2, -0.01), Seconds(20)],
            (BuffIds.Restoration, L => new BuffDataHatred(0.6f + 0.03f * L, 0.2 - 0.01 * L, 20))),
        new(34, "HEMORRHAGE", SPECIAL, 3, 20, [12], [Percent(1, 0.1), Seconds(3), Seconds(15, -0.5)],
            (BuffIds.Hemorrhage, L => new BuffDataHemorrhage(1 + 0.1 * L, 15 - 0.5f * L, 3))),
        new(35, "PICK_POCKET", SPECIAL, 5, 20, [13], [Percent(1, 0.15), Seconds(15)], (BuffIds.PickPocket, L => new BuffDataPickPocket(1 + 0.15 * L, 15))),
        new(36, "DEEP_POCKET", SPECIAL, 5, 20, [14], [Percent(0.25, 0.05), Seconds(10), Seconds(30)],
            (BuffIds.DeepPocket, L => new BuffDataDeepPocket(0.25 + 0.05 * L, 10, 30))),
        new(37, "PROTECTION", SPECIAL, 4, 10, [15], [Percent(0.25, 0.05), Seconds(30)], (BuffIds.Protection, L => new BuffDataProtection(0.25 + 0.05 * L, 30))),
        new(8, "LIGHTNING", SPECIAL, 4, 20, [16], [Percent(1, 0.2), Seconds(5)], (BuffIds.Lightning, L => new BuffDataLightning(1 + 0.2 * L, 5))),
        new(38, "BOLT", SPECIAL, 4, 20, [17], [Percent(5, 0.5), Seconds(15)], (BuffIds.Bolt, L => new BuffDataBolt(5 + 0.5 * L, 15))),
        new(39, "UNHARMED", SPECIAL, 4, 10, [18], [Seconds(10, -0.5), Percent(1, 0.4)],
            (BuffIds.Unharmed, L => new BuffDataUnharmed(1 + 0.4 * L, 10 - 0.5f * L))),
        new(40, "BACK_FOR_REVENGE", SPECIAL, 2, 5, [19], [Seconds(420, -60)], (BuffIds.BackForRevenge, L => new BuffDataBackForRevenge(420 - 60 * L))),
        new(2, "BANDAGE", SPECIAL, 0, 15, [20], [Seconds(25), Percent(0.25, 0.05)], (BuffIds.Bandage1, L => new BuffDataBandage(25, 0.25 + 0.05 * L))),
        new(9, "METEOR", SPECIAL, 4, 20, [21], [Percent(1, 0.2), Seconds(8)], (BuffIds.Meteor, L => new BuffDataMeteor(1 + 0.2 * L, 8))),
        new(14, "REVIVE_HALF", SPECIAL, 1, 10, [22], [Percent(0.2, 0.06)], (BuffIds.ReviveHalf, L => new BuffDataReviveHalf { chance = 0.2f + 0.06f * L })),
        new(65, "ANGER_STUN", SPECIAL, 3, 10, [23], [Seconds(3, 1), Count(15)], (BuffIds.AngerStun, L => new BuffDataAngerStun(3 + L, 15))),
        new(66, "SHIELD_ON_DEATH", SPECIAL, 4, 10, [24], [Percent(0.1, 0.05), Seconds(90, -6)],
            (BuffIds.ShieldOnDeath, L => new ShieldOnDeath(90 - 6 * L, 0.1f + 0.05f * L))),
    ];

    /// <summary>Nobody makes them any more, but whoever has one keeps it.</summary>
    public static readonly IReadOnlyList<TrinketEffectKind> retired =
    [
        new(5, "KILLS_HEAL", COMMON, 4, 10, [0, 0, 0], [Percent(0.03, 0.01)], (BuffIds.KillsHeal, L => new BuffDataKillsHeal { healRatio = 0.03 + 0.01 * L })),
        new(10, "MISS_CHANCE", COMMON, 2, 10, [0, 0, 0], [Percent(0.01, 0.01)],
            (BuffIds.TEMissChance, L => new BuffDataTEMissChance(1 - MathF.Pow(0.99f, 1 + L)))),
        new(12, "EXTRA_LOOT", COMMON, 1, 10, [0, 0, 0], [Percent(0.5, 0.15)],
            (BuffIds.TEExtraLoot, L => new BuffDataTEExtraLoot { goldFactor = 1.5 + 0.15 * L })),
        new(16, "DAMAGE_CHEST", COMMON, 2, 10, [0, 0, 0], [Percent(1, 0.2)], (BuffIds.DamageChest, L => new BuffDataDamageChest { damageAdd = 1 + 0.2 * L })),
        new(17, "DEFENSE", COMMON, 0, 10, [0, 0, 0], [Percent(0.2, 0.02)], (BuffIds.Defense9, L => new BuffDataDefense { damageTakenFactor = 0.8 - 0.02 * L })),
        new(20, "SKILL_REDUCE_UPGRADE_COST", COMMON, 3, 10, [0, 0, 0], [Percent(0.03, 0.004), Percent(0.5)],
            (BuffIds.SkillReduceUpgradeCost, L => new BuffDataSkillReduceUpgradeCost { reductionOnSkill = 0.03 + 0.004 * L, reductionMax = 0.5 })),
        new(21, "ULTI_COOLDOWN", COMMON, 2, 10, [0, 0, 0], [Seconds(20, 2)], (BuffIds.UltiCooldown, L => new BuffDataUltiCooldownTE(20 + 2 * L))),
        new(23, "SKILL_LIFESTEAL", SECONDARY, 0, 10, [2], [Percent(0.03, 0.01)],
            (BuffIds.SkillLifeSteal, L => new BuffDataSkillLifeSteal { healRatio = 0.03 + 0.01 * L })),
    ];

    /// <summary>Effects that became one with another, and which that is.</summary>
    static readonly Dictionary<int, int> successors = new() { [1] = 62, [61] = 62, [3] = 60, [59] = 60, [52] = 4 };

    /// <summary>
    /// Static fields are filled from top to bottom, so this must stay below both lists; above them
    /// it would read null and the class could not be used at all. ToDictionary throws on a
    /// duplicate key, so an id may occur once across the current and retired kinds together, and a
    /// clash shows on first use of the class. Retired kinds are included so that their ids still
    /// resolve. The dictionary hands out the very objects of the lists, which is how isForgeable
    /// finds a kind in the forgeable list and not a retired one.
    /// </summary>
    static readonly Dictionary<int, TrinketEffectKind> byId = all.Concat(retired).ToDictionary(kind => kind.id);

    /// <summary>
    /// Looks for a successor first and falls back to the id itself, then searches the kinds. So 61
    /// leads to the kind with id 62, 5 leads to a retired kind, and an id that is known nowhere
    /// gives null. Only one step is followed: a successor must itself be the id of a listed kind,
    /// and when a successor is merged again, the older entries have to be pointed at the new one
    /// too. The kind that comes back carries its own id, so an effect built from 61 reports 62 from
    /// then on.
    /// </summary>
    public static TrinketEffectKind? Find(int id) => byId.GetValueOrDefault(successors.GetValueOrDefault(id, id));
    /// <summary>
    /// For callers that can't go on without a kind. TrinketEffect calls it while its fields are
    /// being set, so building an effect from an unknown id throws and no half-made effect remains.
    /// The message names the id that was asked for, not its successor, which helps to find the
    /// entry in the save. Where an unknown id is an expected case, ask Find and test for null
    /// instead. Removing a kind from both lists makes each trinket that has it fail here, unless
    /// its id gets a successor.
    /// </summary>
    public static TrinketEffectKind Get(int id) => Find(id) ?? throw new KeyNotFoundException($"Trinket effect does not exist: {id}");

    /// <summary>How the smithy's shelf lists them.</summary>
    public static readonly IReadOnlyList<int> order =
    [
        36, 33, 34, 32, 28, 2, 25, 40, 39, 13, 27, 26, 31, 66, 29, 30, 24, 35, 65, 14, 9, 22, 38, 37, 8, 15, 45, 46, 48, 67, 51, 47, 43, 64, 49, 50,
        44, 58, 41, 42, 23,
        7, 54, 60, 53, 57, 56, 63, 4, 11, 62, 18, 19, 55, 6, 5, 10, 12, 16, 17, 20, 21,
    ];

    /// <summary>
    /// Takes fractions, so 0.25 stands for 25 percent. Rounding to six digits removes the tiny
    /// binary remainders that start + step * level can leave, while steps as fine as 0.001 survive.
    /// The same format is used for the value and for the step alone, so it has to suit both.
    /// Without a step the value stays the same at each level, and GetDesc adds no upgrade part in
    /// brackets. STUN shows both: its chance is fixed at 0.05, while its last value grows by 0.05 a
    /// level.
    /// </summary>
    static TrinketValue Percent(double start, double step = 0) => new(static value => GameMath.GetPercentString(Math.Round(value, 6), false), start, step);
    /// <summary>
    /// Takes the same number of seconds that the buff gets. A negative step shortens a time as the
    /// level rises: GUIDANCE starts at 70 and reaches 70 - 5 * 10 = 20 at level 10. Nothing here
    /// stops it at zero, so check the last value before raising a maximum level or a step; SPREE,
    /// with 6 - 0.2 * L, would be down to 0 at level 30. GetDesc puts a plus only before a positive
    /// step and leaves the sign of a negative one to this format.
    /// </summary>
    static TrinketValue Seconds(double start, double step = 0) => new(static value => GameMath.GetTimeInMilliSecondsString((float)value), start, step);
    /// <summary>
    /// For whole numbers that don't grow, such as the 10 stacks of DAMAGE_CONSECUTIVE. The step is
    /// 0, so GetDesc shows no change for the next level, and the cast back to int loses nothing
    /// because the value began as one. The culture is read each time the text is made, not when the
    /// table is built, so a change of LM.culture shows in the next description. The buff has the
    /// number written a second time, as in maxStack = 10, and the two must stay equal.
    /// </summary>
    static TrinketValue Count(int count) => new(static value => ((int)value).ToString(LM.culture), count, 0);
}
