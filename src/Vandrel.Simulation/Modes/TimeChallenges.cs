/*
 * Describes the timed challenges as a table and turns each row into a TimeChallenge. A row holds
 * plain numbers for line-up, waves, time and enemy power, and three functions for enemies, spawn
 * points per wave and upgrades. The functions run when a challenge needs them, not when the table
 * is built, so each set-up calls the factories afresh. The helpers at the end scale enemies, shape
 * spawn points, and give upgrades their wave and cost.
 */
using static Vandrel.Simulation.EnemyFactory;

namespace Vandrel.Simulation;

/// <summary>What makes one timed challenge different from the others.</summary>
/// <param name="numHeroes">0: the ring fights alone.</param>
/// <param name="filledTo">The line-up is copied up to this size.</param>
/// <param name="ratPower">Below 1 the enemies grow early, above 1 late.</param>
public sealed record TimeChallengeRules(int numHeroes, bool hasRing, int filledTo, int numWaves, int minutes, double minPower, double maxPower, double ratPower,
    Func<List<EnemyDataBase>> getEnemies, Func<int, float> getSpawnPoints, Func<IEnumerable<ChallengeUpgrade>> getUpgrades);

/// <summary>The thirty challenges in the order in which they are played.</summary>
public static class TimeChallenges
{
    /// <summary>
    /// A row's position becomes the challenge's id, so moving or inserting rows changes the ids of
    /// those after it. The sequence is lazy and each enumeration makes new challenges, so keep the
    /// result in a list if their state matters.
    /// </summary>
    public static IEnumerable<TimeChallenge> CreateAll() => rules.Select((row, id) => new TimeChallenge(id, row));

    /// <summary>
    /// Rows follow the parameter order of TimeChallengeRules. The first is one hero with the ring,
    /// no copies, 50 waves in 3 minutes, power from 0 to 8 with exponent 0.4, wolves with half
    /// damage and double health, at least 2 spawn points, no upgrades.
    /// </summary>
    static readonly TimeChallengeRules[] rules =
    [
        new(1, true, 0, 50, 3, 0, 8, 0.4, () => One(CreateRegularWolf(), damage: 0.5, health: 2), Growing(50, 2), None),
        new(1, true, 0, 25, 5, 3, 20, 0.5, () => One(CreateRegularBandit(), damage: 0.5, health: 3), Growing(25, 1), None),
        new(2, false, 0, 10, 8, 0, 30, 0.25, () => One(CreateElfSemiCorrupted(), damage: 0.1, health: 2.2), t => Math.Max((float)t / 10 * 6 + 1, 2), () =>
        [
            Points(2, 1, 100), Level(3, 2, 1000), Points(3, 4, 5000), Points(4, 6, 15000), Points(5, 8, 50000),
        ]),
        new(0, true, 0, 40, 4, -3, 55, 0.3, () => One(CreateRegularBat(), health: 5), t => t % 5 + 2,
            () => new[] { 1.5, 1.75, 2, 2.5, 3, 3.5, 4 }.Select((factor, k) => Ring(factor, 5, 10000 * GameMath.PowInt(10, k)))),
        new(2, true, 0, 40, 4, 0, 75, 0.6, () => One(CreateDwarfSemiCorrupted(), health: 8), t => (t % 10 + 1) * 0.5f + 1,
            () => Count(18).Select(k => Gold(1.2 + 0.1 * k, 2 + 2 * k, Math.Pow(1.8 + 0.02 * k, k + 1) * 1000))),
        new(3, false, 0, 100, 12, 0, 80, 0.3, () => One(CreateHumanSemiCorrupted(), damage: 0.15), t => (t % 20 + 1) * 0.2f + 1, () =>
        {
            // Grows by 27% per wave: wave 6 costs about 210, wave 12 about 880.
            double Cost(int wave) => GameMath.PowInt(1.27, wave) * 50;
            return new[] { 6, 12, 18, 24, 30, 36, 42, 51, 60, 69, 78 }
                .Select(wave => wave is 12 or 24 or 36 ? Level(2, wave, Cost(wave)) : Points(2, wave, Cost(wave)));
        }),
        new(0, true, 0, 50, 5, 0, 95, 0.7, () => One(CreateHumanCorrupted(), damage: 0.2), t => (t % 10 + 1) * 0.2f + 1,
            () => Count(60).Select(k => Ring(1.02 + 0.02 * (k % 15), 10, GameMath.PowInt(1.29, k) * 10000))),
        new(2, true, 0, 5, 5, 10, 90, 0.8, () => One(CreateElfCorrupted(), damage: 0.1), t => 0.75f * t + 1, None),
        new(3, true, 0, 250, 12, 8, 95, 0.8, () => One(CreateRegularWolf()), t => (t % 25 + 1) * 0.18f + 1,
            () => Count(50).SelectMany(k => new[] { Gold(1.03, 5 * k, 1), Damage(1.03, 5 * k, 1), Health(1.03, 5 * k, 1), Ring(1.03, 5 * k, 1) })),
        new(3, false, 0, 15, 10, 0, 60, 0.35, () => One(CreateDwarfCorrupted(), gold: 0.001), _ => 8, () => [Level(15, 1, 0), Points(20, 1, 0)]),
        new(2, true, 0, 1, 3, 22, 22, 1, () => One(CreateRegularMagolies(), health: 25, damage: 0.12, gold: 0), _ => 6, None),
        new(1, false, 0, 10, 3, -25, 110, 0.45, () => One(CreateRegularBandit(), gold: 1000, damage: 0.01), t => 0.5f * t + 1, () =>
            Count(10).SelectMany(k =>
            {
                // Doubles from 1000 at k = 0 to 512000 at k = 9, while the damage factor falls
                // from 1.5 to 1.05.
                var cost = GameMath.PowInt(2, k) * 1000;
                // Three of the steps offer skill points beside the damage, at the same cost.
                return k is 2 or 5 or 8 ? new[] { Damage(1.5 - 0.05 * k, 1, cost), Points(2, 1, cost) } : [Damage(1.5 - 0.05 * k, 1, cost)];
            })),
        new(3, true, 0, 450, 20, -5, 115, 0.3, () => Corrupted(gold: 0.5, damage: 0.025), t => t % 50 * 0.1f + 1, () =>
        {
            List<ChallengeUpgrade> upgrades = [];
            for (var k = 0; k <= 18; k++)
            {
                var wave = 25 * (k + 1);
                upgrades.AddRange([Gold(1.35, wave), Damage(1.15, wave), Health(1.35, wave), Ring(1.5, wave), Points(1, wave)]);
                // Level requirements are lowered in the first eight steps only, at waves 25 to
                // 200.
                if (k <= 7) upgrades.Add(Level(1, wave));
            }
            // List order sets the price, so a changed order above changes the costs: gold at wave
            // 25 costs 10000, damage 4.02 times that, 40200, and health 4.04 times that, 162408.
            return Priced(upgrades, 10000, i => 4 + 0.02 * i);
        }),
        new(0, true, 0, 3, 2, 20, 30, 1.2, () => One(CreateDwarfSemiCorrupted(), gold: 0), t => 2 * t + 1, None),
        new(4, false, 0, 50, 20, 5, 110, 0.6, () => One(CreateRegularSpider(), gold: 0.01, damage: 0.1, health: 5), t => 0.2f * t + 1,
            () => [Level(15, 1, 1), Points(10, 1, 1e7)]),
        new(4, true, 0, 10, 10, -70, 110, 0.25, () =>
        {
            var slow = One(CreateHumanSemiCorrupted(), damage: 0.5, gold: 0.01);
            slow[0].durSpawnTranslate = 5;
            return slow;
        }, t => t % 8 * 0.6f + 1, () => Priced([.. Count(30).Select(_ => Health(1.3, 1))], 3000, _ => 2.5)),
        new(1, false, 0, 20, 10, 22, 35, 0.75, () => One(CreateHumanCorrupted(), gold: 0, damage: 2, health: 1.25), t => t % 5 * 0.6f + 2,
            () => [Level(10, 0, 0), .. Count(19).Select(k => Points(1, k, 0))]),
        new(4, true, 0, 100, 5, 15, 125, 0.5, () => One(CreateRegularMagolies()), t => t % 20 * 0.7f + 2, None),
        new(5, false, 0, 40, 15, 20, 43, 1.1, () => One(CreateRegularMagolies(), health: 5, damage: 0.3, gold: 0), InTens,
            () => [Level(5, 0, 0), .. Count(20).Select(k => Points(1, 2 * k, 0))]),
        new(3, true, 0, 60, 15, -20, 160, 0.28, () => One(CreateRegularMagolies(), damage: 0.1), t => t % 10 * 0.7f + 2, () =>
            Priced([.. Count(15).Select(k => Points(2, 2 * k)), .. Count(10).Select(k => k % 2 == 0 ? Health(1.65, 30 + 2 * k) : Damage(1.3, 30 + 2 * k))],
                100000, _ => 6)),
        new(1, true, 2, 50, 5, -25, 180, 0.35, () => One(CreateRegularWolf(), damage: 0.2f), Growing(50, 2),
            () => Count(9).Select(k => Points(2, 5 * k, GameMath.PowInt(2.5, 6 * k) * 1e6))),
        new(2, false, 4, 10, 20, -70, 160, 0.3, () => Corrupted(gold: 1, damage: 0.000001), _ => 3,
            () => Count(5).Select(k => Points(3, 2 * k, GameMath.PowInt(3, 3 * k) * 1e6))),
        new(0, true, 0, 100, 15, -65, 305, 0.25, () => One(CreateRegularBat(), damage: 0.01), _ => 5, () =>
            Count(20).SelectMany(k =>
            {
                // Factors climb from 6 to 15 over the first ten steps, then jump to 35 and rise by
                // 2 up to 53, three waves apart and free.
                var ring = Ring(k <= 9 ? k + 6 : 15 + 2 * k, 3 * k, 0);
                // Each gold cut stands at 3 * k + 3, the wave of the next ring upgrade, so the two
                // arrive together. The last step has no next one and therefore no cut.
                return k == 19 ? new[] { ring } : [ring, LessGold(k switch { < 5 => 0.5, < 10 => 0.25, < 15 => 0.1, _ => 0.01 }, 3 * k + 3)];
            })),
        new(1, false, 3, 100, 15, -50, 215, 0.4, () => One(CreateRegularWolf(), damage: 0.1f), Growing(100, 2),
            () => Count(10).Select(k => Points(3, 4 * k, GameMath.PowInt(3, 5 * k) * 1e6))),
        new(4, true, 0, 200, 25, -40, 340, 0.5, () => One(CreateRegularWolf(), health: 0.1f), Growing(200, 2), () =>
            Count(20).SelectMany(k =>
            {
                // One step of k multiplies the cost by 2.5^4, about 39; the first is 2.5^10 * 1e8,
                // roughly 9.5e11.
                var cost = GameMath.PowInt(2.5, 4 * k + 10) * 1e8;
                // Within a step each upgrade comes two waves later and costs five times the one
                // before. The ring's cost is 3.2 times that of the next step's skill points, so
                // costs do not rise strictly by wave.
                return new[] { Points(k < 10 ? 1 : 2, 8 * k, cost), Health(3, 8 * k + 2, cost * 5), Damage(2, 8 * k + 4, cost * 25),
                    Ring(2, 8 * k + 6, cost * 125) };
            })),
        new(1, false, 5, 100, 15, 40, 60, 0.75, () => One(CreateRegularMagolies(), health: 2.5, damage: 0.03, gold: 0), InTens,
            () => [Level(10, 0, 0), .. Count(5).Select(k => Points(5, 10 * k, 0))]),
        new(5, false, 0, 40, 15, 40, 65, 0.4, () => One(CreateRegularMagolies(), health: 5, damage: 0.3, gold: 0), InTens,
            () => [Level(15, 0, 0), .. Count(15).Select(k => Points(3, 2 * k, 0))]),
        new(1, false, 0, 60, 8, 40, 60, 0.4, () => One(CreateRegularBandit(), damage: 0.01f, gold: 0), _ => 5, () => [Level(15, 0, 0), Points(40, 0, 0)]),
        new(2, true, 5, 10, 10, 0, 190, 0.4, () => One(CreateDwarfCorrupted(), damage: 0.0001f, gold: 0.0001), t => Math.Max(t % 5, 2),
            () => [Level(5, 0, 0), .. Count(5).Select(k => Points(3, 2 * k, GameMath.PowInt(4, 3 * k) * 1e6))]),
        new(3, false, 5, 50, 20, 0, 295, 0.4, () => One(CreateRegularMagolies(), damage: 0.25, gold: 10000), t => Math.Max(t % 5 + 1, 2),
            () => Count(15).Select(k => Points(2, 2 * k, 0))),
    ];

    static IEnumerable<ChallengeUpgrade> None() => [];
    /// <summary>
    /// Starts at 0, so Count(18) gives k from 0 to 17.
    /// </summary>
    static IEnumerable<int> Count(int count) => Enumerable.Range(0, count);
    /// <summary>
    /// The cast to float avoids integer division. With 50 waves and a floor of 2, wave 16 still
    /// gets 2 (1.92 before the floor), wave 17 gets 2.04 and wave 50 gets 6.
    /// </summary>
    static Func<int, float> Growing(int numWaves, float atLeast) => t => Math.Max((float)t / numWaves * 6, atLeast);
    /// <summary>
    /// A cycle of ten waves: wave 1 gives 3.6, wave 8 the peak of 5.7, and wave 9 starts again at
    /// 3.
    /// </summary>
    static float InTens(int totWave) => (totWave + 1) % 10 * 0.3f + 3;

    /// <summary>
    /// Scales the given object in place, so it needs a new enemy from the factory at each call; on
    /// a shared one the factors would compound with each set-up. Factors left out are 1 and change
    /// nothing.
    /// </summary>
    static List<EnemyDataBase> One(EnemyDataBase enemy, double health = 1, double damage = 1, double gold = 1)
    {
        enemy.healthMax *= health;
        enemy.damage *= damage;
        enemy.goldToDrop *= gold;
        return [enemy];
    }

    /// <summary>
    /// Joins the four single-enemy lists into one, so that a challenge can draw on all four kinds,
    /// each scaled alike.
    /// </summary>
    static List<EnemyDataBase> Corrupted(double gold, double damage) =>
        [.. new[] { CreateElfSemiCorrupted(), CreateElfCorrupted(), CreateDwarfSemiCorrupted(),
            CreateDwarfCorrupted() }.SelectMany(enemy => One(enemy, gold: gold, damage: damage))];

    static ChallengeUpgrade At(ChallengeUpgrade upgrade, int wave, double cost)
    {
        (upgrade.waveReq, upgrade.cost) = (wave, cost);
        return upgrade;
    }

    /// <summary>
    /// Cost is left at 0 where the upgrade is free or where Priced sets it afterwards.
    /// </summary>
    static ChallengeUpgrade Gold(double factor, int wave, double cost = 0) => At(new ChallengeUpgradeGold(factor), wave, cost);
    static ChallengeUpgrade LessGold(double factor, int wave) => At(new ChallengeDegradeGold(factor), wave, 0);
    static ChallengeUpgrade Damage(double factor, int wave, double cost = 0) => At(new ChallengeUpgradeDamage(factor), wave, cost);
    static ChallengeUpgrade Health(double factor, int wave, double cost = 0) => At(new ChallengeUpgradeHealth(factor), wave, cost);
    static ChallengeUpgrade Ring(double factor, int wave, double cost = 0) => At(new ChallengeUpgradeDamageTotem(factor), wave, cost);
    static ChallengeUpgrade Points(int amount, int wave, double cost = 0) => At(new ChallengeUpgradeSkillPoints(amount), wave, cost);
    static ChallengeUpgrade Level(int amount, int wave, double cost = 0) => At(new ChallengeUpgradeReduceSkillLevelReq(amount), wave, cost);

    /// <summary>Each costs a multiple of the one before.</summary>
    static List<ChallengeUpgrade> Priced(List<ChallengeUpgrade> upgrades, double first, Func<int, double> getFactor)
    {
        // Throws on an empty list. Wave requirements stay as they are; only costs are replaced.
        upgrades[0].cost = first;
        // Must run upwards, as each cost needs the one before to be final. A first cost of 3000
        // and a factor of 2.5 give 3000, 7500, 18750.
        for (var i = 1; i < upgrades.Count; i++) upgrades[i].cost = upgrades[i - 1].cost * getFactor(i);
        return upgrades;
    }
}
