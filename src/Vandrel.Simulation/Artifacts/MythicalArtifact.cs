/*
 * Holds the catalogue of mythical artifact kinds: what a rank costs, which values it has, and how
 * these change a UniversalTotalBonus. ArtifactsManager.ApplyEffects calls GetValues for the rank
 * owned and hands the array to apply, while GetString formats the same values for the description.
 * Both go by position, so whoever reorders the values of a kind must also change the indices in
 * its apply and the text that takes the parts. The manager draws new kinds from the list, and Find
 * looks them up by type in a dictionary built from it.
 */
namespace Vandrel.Simulation;

/// <summary>A number of a mythical artifact at a rank, the first being 0.</summary>
public sealed record MythicalValue(Func<int, double> at, Func<double, string> format);

/// <summary>A kind of mythical artifact. Players own at most one of each.</summary>
/// <param name="type">Saves hold one more.</param>
/// <param name="needs">So many others must be owned before it can be found.</param>
/// <param name="GetUpgradeCost">Mythstones for going from a rank to the next.</param>
/// <param name="apply">Gets the values and the total level of all artifacts.</param>
public sealed record MythicalArtifact(int type, string key, int needs, int MAX_RANK, Func<int, double> GetUpgradeCost, MythicalValue[] values,
    Action<UniversalTotalBonus, double[], int>? apply)
{
    public const int PERFECT_QUASI = 40, CUSTOM_TAILOR = 44, LAZY_FINGER = 49;

    /// <summary>
    /// Total levels are divided by PER_X_TAL as integers, so only full steps count: 1499 gives 2
    /// steps, 499 none. Ranks start at 0, so rank 90 is the 91st.
    /// </summary>
    const int PER_X_TAL = 500, RANK_FOR_MILESTONES = 90;
    const float RELIC_DURATION = 60;

    public bool canBeDisabled { get; init; }
    public string nameKey => "ARTIFACT_NAME_" + key;

    /// <summary>Further parts of the description, which show no gain.</summary>
    Func<Simulator, int, string>[] more { get; init; } = [];
    /// <summary>
    /// If set, it makes the whole text instead of the format string, from the values first and the
    /// parts of more after them.
    /// </summary>
    Func<string[], string>? describe { get; init; }

    internal double[] GetValues(int rank) => Array.ConvertAll(values, value => value.at(rank));

    /// <param name="levelDiff">Marks what so many further ranks bring.</param>
    public string GetString(int rank, int levelDiff, Simulator sim)
    {
        string[] parts =
        [
            .. values.Select(value =>
            {
                var now = value.at(rank);
                // Ranks past MAX_RANK bring nothing: HERO_HEALTH_FROM_QP at rank 197 with a
                // levelDiff of 5 is compared with rank 199, so 1.98 gains 0.02. At the top rank
                // the gain is 0 and the brackets are left out.
                var gain = value.at(Math.Min(rank + levelDiff, MAX_RANK)) - now;
                // The sign is written by hand and the format gets the absolute gain, as some
                // values fall with the rank, such as the time of IDLE_GOLD_GAIN.
                return value.format(now) + (gain == 0 ? "" : VM.csart($" ({(gain > 0 ? '+' : '-')}{value.format(Math.Abs(gain))})"));
            }),
            .. more.Select(part => part(sim, rank)),
        ];
        return describe?.Invoke(parts) ?? LM.GetFormat("ARTIFACT_EFFECT_" + key, parts);
    }

    /// <summary>It buys milestones, too.</summary>
    internal static bool DoesBuyMilestones(OldArtifact artifact) => artifact.mythical?.type == LAZY_FINGER
        && artifact.GetLegendaryPlusRank() >= RANK_FOR_MILESTONES;

    // ---------------------------------------------------------------- the wobbly door

    static readonly int[] skipCountsBase = [3, 2, 1];
    const float SKIP_TIME_LIMIT = 15;

    /// <summary>Each rank raises the limit of one layer in turn, and later ranks by more.</summary>
    static readonly int[][] calculatedLevelLimits = CalculateLevelLimits();

    static int[][] CalculateLevelLimits()
    {
        // One row for each rank from 0 to 299, the MAX_RANK of the kind that reads them. Raising
        // that rank needs more rows here, or the lookup goes out of range.
        var limits = new int[300][];
        limits[0] = [100, 200, 300];
        for (var i = 0; i < limits.Length - 1; i++)
        {
            var layer = i % 3;
            // A copy, since otherwise all ranks would share one array and end up with the last
            // limits.
            limits[i + 1] = [.. limits[i]];
            // Pass i makes rank i + 1: rank 1 is [110, 200, 300], rank 3 is [110, 210, 310] and
            // rank 30 is [200, 300, 400]. After that the layer matters, too: i = 32 adds 15 to
            // layer 2, and i = 80 adds 10 + 5 * 2 = 20 to it.
            limits[i + 1][layer] += i switch { < 30 => 10, < 80 => layer == 2 ? 15 : 10, < 160 => 10 + 5 * layer, < 240 => 15 + 5 * layer,
                _ => 20 + 5 * layer };
        }
        return limits;
    }

    /// <summary>
    /// Pairs limits[i] with skipCountsBase[i], so the kind must have three values, in the order of
    /// the layers.
    /// </summary>
    static string DescribeDoor(string[] limits) => LM.Get("ARTIFACT_EFFECT_BROKEN_TELEPORTER_DESC", GameMath.GetTimeInSecondsString(SKIP_TIME_LIMIT))
        + "\n\n" + string.Concat(
        skipCountsBase.Select((count, i) => LM.GetFormat("ARTIFACT_EFFECT_BROKEN_TELEPORTER_DESC_LAYER", limits[i], count) + "\n"));

    // ---------------------------------------------------------------- all kinds

    /// <summary>Seeded draws depend on the order.</summary>
    public static readonly IReadOnlyList<MythicalArtifact> all =
    [
        new(36, "STAGE_SKIP_CHANCE", 2, 299, r => Base(r) / 1000,
            [Integer(r => calculatedLevelLimits[r][0]), Integer(r => calculatedLevelLimits[r][1]), Integer(r => calculatedLevelLimits[r][2])],
            (b, v, _) => b.stageSkipPair = new LevelSkipPairs([(int)v[0], (int)v[1], (int)v[2]], skipCountsBase, SKIP_TIME_LIMIT)) { canBeDisabled = true,
            describe = DescribeDoor },
        new(37, "HERO_HEALTH_FROM_QP", 0, 199, Base, [Percent(r => 0.01 * (r + 1))], (b, v, tal) => b.commonArtifactHealthFactor += v[0] * (tal / PER_X_TAL))
        {
            // The text gets three parts: the value for one step, the size of a step, and what the
            // present total level makes of it.
            more = perTotalLevel,
        },
        new(39, "TREASURE_RAID", 6, 199, Base, [Percent(r => Math.Min(1, 0.01f * r + 0.5f)), Percent(r => 0.01 * (r + 1))], (b, v, _) =>
        {
            b.treasureRaidChance += (float)v[0];
            b.goldChestRaidFactor += v[1];
            // Multiplies, and so does IDLE_GOLD_GAIN, so the two compound. At rank 99 v[1] is 1,
            // which gives a factor of 1.05 here.
            b.goldBagAdDragonFactor *= 1 + 0.05 * v[1];
        }) { canBeDisabled = true },
        // The manager raises the highest level.
        new(PERFECT_QUASI, "QP_CAP_INCREASE", 10, 199, r => 2 * Base(r + 25), [Integer(r => ArtifactsManager.MaxArtifactLevel + r + 1)], null),
        new(CUSTOM_TAILOR, "GEAR_MULTIPLIER", 5, 299, r => (r % 2 * 0.075 + 0.925) * Base(r / 2 + 20) * (Math.Pow(r, 1.5) + 10),
            [Number(r => (GameMath.PowInt(1.015522, r) - 0.8) * 0.5 + 1)],
            (b, v, _) => b.gearAddMultiplierFactor += v[0] - 1) { more = [Tailored(b => b.gearDamageFactor), Tailored(b => b.gearHealthFactor),
                Tailored(b => b.gearGoldFactor)] },
        new(35, "TOTEM_ULTRA_CRIT", 8, 199, r => 2 * Base(r + 25),
            [Percent(r => 0.25 * GameMath.PowInt(1.038736, r + 1)), Percent(r => (r + 1) / 10 * 0.01f + 0.05f), Percent(r => 0.2 * (r + 1) + 10)], (b, v, _) =>
        {
            b.extraDamageTakenFromRingFactor += v[0];
            // The value divides r + 1 by 10 as integers, so the chance moves only with each tenth
            // rank: 0.05 up to rank 8, 0.06 from rank 9.
            b.ringUltraCritChance += (float)v[1];
            b.ringUltraCritFactor += v[2];
            // The same at all ranks and not among the values, so GetString hands nothing of it to
            // the text.
            b.ringUltraCritCd += 0.5f;
        }),
        new(45, "ALL_DAMAGE_FROM_QP", 0, 199, Base, [Percent(r => 0.01 * (r + 1))], (b, v, tal) => b.commonArtifactDamageFactor += v[0] * (tal / PER_X_TAL))
        {
            more = perTotalLevel,
        },
        new(46, "FREE_UPGRADE", 3, 59, r => Base(2 * r), [Percent(r => (r < 40 ? 21 + r : 60 + 2 * (r - 39)) / 100f)],
            (b, v, _) => b.freeUpgradeChance += (float)v[0]),
        new(47, "ARTIFACT_EFFICIENCY", 11, 299, r => (r % 2 * 0.075 + 0.925) * Base(r / 2 + 60) * (r + 10),
            [Number(r => (GameMath.PowInt(1.015522, r) - 0.8) * 0.5 + 1)],
            (b, v, _) => b.commonArtifactFactor += v[0] - 1),
        new(48, "IDLE_GOLD_GAIN", 3, 249, r => 0.1 * Base(r),
            [Time(r => Math.Max(0, 10 - 0.1f * (r + 1))), Percent(r => GameMath.PowInt(1.02517613, r + 1) - 0.75)], (b, v, _) =>
        {
            // Falls from 9.9 at rank 0 to 0 at rank 99 and stays there, so that later ranks raise
            // only the gold.
            b.idleBonusAfter += (float)v[0];
            b.goldIdleFactor += v[1];
            b.goldBagAdDragonFactor *= 1 + 0.95 * v[1];
        }),
        new(LAZY_FINGER, "AUTO_UPGRADE", 6, 199, Base, [Big(r => GameMath.PowInt(10, r) * 1e21)], (b, v, _) => b.autoUpgradeMaxCost += v[0])
        {
            // The further part of the text is empty below rank 89, stands in brackets as a coming
            // gain at 89, whatever levelDiff is, and is plain from 90, where DoesBuyMilestones
            // begins to hold.
            canBeDisabled = true,
            more =
            [
                (_, r) => LM.Get("ARTIFACT_EFFECT_AUTO_UPGRADE_MILESTONE") is var text && r >= RANK_FOR_MILESTONES ? text : r == RANK_FOR_MILESTONES - 1
                    ? VM.csart($" ({text})") : "",
            ],
        },
        // Its ranks count for the total level, like all others.
        new(50, "QUALITY_POINT", 9, 2221, r => (r % 10 * 0.015 + 0.865) * Base(r / 10), [], null),
        new(51, "POWERUP_NONCRIT_DAMAGE", 14, 199, r => Base(r + 20), [relicDropChance, Percent(r => 0.01f * (r + 1) + 0.5f), relicDuration], (b, v, _) =>
        {
            b.powerupNonCritDamageDropChance += (float)v[0];
            b.powerupNonCritDamageFactorBonus += v[1];
            b.powerupNonCritDamageDuration += (float)v[2];
        }) { canBeDisabled = true },
        new(52, "POWERUP_COOLDOWN", 14, 199, r => Base(r + 20),
            [relicDropChance, Percent(r => Math.Min(1, 0.004f * (r + 1) + 0.2f)), relicDuration], (b, v, _) =>
        {
            b.powerupCooldownDropChance += (float)v[0];
            // Starts at 0.204 and reaches its limit of 1 just at the top rank: 0.004 * 200 + 0.2.
            b.powerupCooldownUltiAdd += (float)v[1];
            b.powerupCooldownDuration += (float)v[2];
        }) { canBeDisabled = true },
        new(53, "POWERUP_REVIVE", 14, 199, r => Base(r + 20),
            [relicDropChance, Percent(r => (r + 1) / 30 * 0.01 + 0.05), Percent(r => 0.005f * (r + 1) + 0.25f), relicDuration], (b, v, _) =>
        {
            b.powerupReviveDropChance += (float)v[0];
            // Another integer division: 0.05 up to rank 28, 0.06 from rank 29, and 0.11 from rank
            // 179.
            b.powerupReviveHealthRegen += v[1];
            b.powerupReviveSpeedAdd += (float)v[2];
            // With four values the duration is at index 3, not at 2 as in the two kinds before.
            b.powerupReviveDuration += (float)v[3];
        }) { canBeDisabled = true },
        new(55, "BODILY_HARM", 12, 199, r => Base(r + 65), [Percent(r => (GameMath.PowInt(1.033995, r + 1) - 1) * 0.2)],
            (b, v, _) => b.extraDamageTakenFromHeroesFactor += v[0]),
        new(56, "CHAMPIONS_BOUNTY", 17, 99, r => Base(2 * r + 30), [Percent(_ => 0.1), Percent(r => 0.01 * (r + 1))],
            (b, v, _) => b.bountyIncreasePerDamageTakenFromHero += v[1] / v[0] * 0.01),
        new(57, "CORPUS_IMPERIUM", 12, 239, r => Base(r + 35), [Percent(r => 2 * GameMath.PowInt(1.0309408, r + 1))],
            (b, v, _) => b.healthHeroFactorMuliplier += v[0]),
        new(64, "HERO_DAMAGE_PER_ATTACKER", 20, 149, r => Base(r + 120),
            [Percent(r => 0.01 * (r + 1)), Percent(r => 0.015 * (r + 1)), Percent(r => 0.02 * (r + 1))], (b, v, _) =>
        {
            // All three are added, whatever the number of attackers. At rank 149 they are 1.5,
            // 2.25 and 3.
            b.damageHeroFactorWithOneAttacker += v[0];
            b.damageHeroFactorWithTwoAttackers += v[1];
            b.damageHeroFactorWithSeveralAttackers += v[2];
        }),
        new(65, "HERO_HEALTH_PER_DEFENDER", 19, 149, r => Base(r + 120),
            [Percent(r => 0.02 * (r + 1)), Percent(r => 0.03 * (r + 1)), Percent(r => 0.04 * (r + 1))], (b, v, _) =>
        {
            b.healthHeroFactorWithOneDefender += v[0];
            b.healthHeroFactorWithTwoDefenders += v[1];
            b.healthHeroFactorWithSeveralDefenders += v[2];
        }),
        new(66, "GOLD_BONUS_PER_SUPPORTER", 18, 149, r => Base(r + 120),
            [Percent(r => 0.01 * (r + 1)), Percent(r => 0.015 * (r + 1)), Percent(r => 0.02 * (r + 1))], (b, v, _) =>
        {
            b.goldFactorWithOneSupporter += v[0];
            b.goldFactorWithTwoSupporters += v[1];
            b.goldFactorWithSeveralSupporters += v[2];
        }),
    ];

    /// <summary>
    /// Must stay below the list, because static fields are set in the order of the text. Two kinds
    /// with the same type would make ToDictionary throw while the class is being set up.
    /// </summary>
    static readonly Dictionary<int, MythicalArtifact> byType = all.ToDictionary(kind => kind.type);

    public static MythicalArtifact? Find(int type) => byType.GetValueOrDefault(type);

    /// <summary>
    /// 100,000 at rank 0, 118,000 at rank 1, then 18 percent more for each rank. Kinds that pass r
    /// / 2 or r / 10 stay on one Base for several ranks, and their factor with r % 2 or r % 10
    /// fills the gap: 0.925, then 1, then 0.925 * 1.18 = 1.09, so the price still rises each time.
    /// </summary>
    static double Base(int rank) => 100_000 * GameMath.PowInt(1.18, rank);

    /// <summary>
    /// From 0.16 at rank 0 to 0.3 at rank 14, where it stops. It is a property because a static
    /// field down here would still be null while the list above is being built.
    /// </summary>
    static MythicalValue relicDropChance => Percent(r => Math.Min(0.3f, 0.01f * (r + 1) + 0.15f));
    static MythicalValue relicDuration => Time(_ => RELIC_DURATION);

    /// <summary>Both of these grow with the total level.</summary>
    static Func<Simulator, int, string>[] perTotalLevel =>
        [(_, _) => PER_X_TAL.ToString(LM.culture),
            (sim, r) => EffectsDatabase.Percent(0.01 * (r + 1) * (sim.artifactsManager.TotalArtifactsLevel / PER_X_TAL))];

    /// <summary>What the tailor adds to a bonus of the gear.</summary>
    static Func<Simulator, int, string> Tailored(Func<UniversalTotalBonus, double> gearFactor) => (sim, _) =>
    {
        // Takes the gain above 1 as already raised by 1 + gearAddMultiplierFactor and returns the
        // raise alone. With a gear factor of 3 and a multiplier of 0.25 that is 2 * 0.25 / 1.25 =
        // 0.4, and the other 1.6 is the gear's own. The rank plays no part, so no gain is shown.
        var bonus = sim.universalTotalBonus;
        return EffectsDatabase.Percent((gearFactor(bonus) - 1) * bonus.gearAddMultiplierFactor / (1 + bonus.gearAddMultiplierFactor));
    };

    /// <summary>
    /// The format given here prints both the value and its gain, so it must suit a difference as
    /// well.
    /// </summary>
    static MythicalValue Percent(Func<int, double> at) => new(at, EffectsDatabase.Percent);
    static MythicalValue Number(Func<int, double> at) => new(at, GameMath.GetDetailedNumberString);
    static MythicalValue Big(Func<int, double> at) => new(at, GameMath.GetDoubleString);
    /// <summary>
    /// The cast cuts off decimals, which loses nothing for the level limits and the highest level,
    /// as they are whole numbers.
    /// </summary>
    static MythicalValue Integer(Func<int, double> at) => new(at, static value => ((int)value).ToString(LM.culture));
    static MythicalValue Time(Func<int, double> at) => new(at, static value => GameMath.GetTimeInMilliSecondsString((float)value));
}
