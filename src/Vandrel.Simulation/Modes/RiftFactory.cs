/*
 * Defines the 120 rifts as rows of data and derives from a row what its battle needs. CreateAll
 * builds new rows and new effects on each call, but the enemy sets and setups that the rows point
 * to are static and shared, so they must not be changed in place. GetBaseEnemyPower turns a row
 * into the strength of its enemies and CreateEnvironment into a landscape with its inhabitants,
 * while GetDust needs the index alone. Curse makes a cursed copy of a row, which goes through the
 * same methods. In the table the index equals the position, and the last row of each five has
 * bosses.
 */
namespace Vandrel.Simulation;

/// <param name="rewardMul">Of the dust that a win brings.</param>
/// <param name="difficulty">Added to the strength of its enemies.</param>
/// <param name="diffPerWave">What each wave adds.</param>
public sealed record RiftSetup(float duration, int numWaves, double rewardMul, double difficulty, double diffPerWave)
{
    /// <summary>In long runs each wave feeds the curses a little less.</summary>
    public float curseProgressPerWave { get; init; } = 0.28f;
}

/// <summary>Who lives in a rift.</summary>
public sealed record RiftEnemySet(int numEnemiesMin, int numEnemiesMax, string[] types, string[]? bosses = null, bool dontSpawnRegularEnemiesWithBoss = false);

/// <summary>What makes one rift different from the others.</summary>
/// <param name="index">Its place among the 120, which a cursed copy keeps.</param>
/// <param name="difLevel">How hard it is. Rises from rift to rift.</param>
/// <param name="startLevel">Of the heroes who enter.</param>
public sealed record RiftData(int index, int difLevel, int startLevel, int numHeroes, RiftEnemySet enemySet, RiftSetup setup, double rewardFactor,
    params RiftEffect[] effects)
{
    /// <summary>
    /// Integer division puts indices 0 to 4 into set 0, 5 to 9 into set 1 and 115 to 119 into set
    /// 23. GetDust has its own 5 for the same steps, and the table places its bosses by it too, so
    /// changing this number alone would pull the sets apart from both.
    /// </summary>
    const int RIFTS_PER_DISCOVERY = 5;

    /// <summary>
    /// Runs from 10 for index 0 to 1200 for index 119. It is worked out from the index, so a cursed
    /// copy has the same id as the rift it came from: whoever looks up a rift by id must also know
    /// whether the cursed one is meant.
    /// </summary>
    public int id => 10 * (index + 1);

    /// <summary>Rifts are found in sets.</summary>
    public int discovery { get; init; } = index / RIFTS_PER_DISCOVERY;
    /// <summary>
    /// Null for the rows of the table; Curse fills it in. Cursing rift 3 to be as hard as rift 60
    /// gives difLevel 60, startLevel 29 and discovery 12, but keeps index 3, id 40, four heroes,
    /// the enemy set, setupI and the reward factor 0.85. The curse setup is then 0.28 per wave, 2
    /// per minute and original 3. The discovery has to be set there by hand, because a
    /// with-expression copies the stored value and doesn't run the initializer again. The effects
    /// are cloned so that both rifts don't share clocks.
    /// </summary>
    public RiftCursesSetup? cursesSetup { get; init; }

    /// <summary>The same gate with curses in it, as hard as the rifts of another set.</summary>
    public RiftData Curse(RiftData asHardAs) => this with
    {
        difLevel = asHardAs.difLevel, startLevel = asHardAs.startLevel, discovery = asHardAs.discovery,
        effects = [.. effects.Select(effect => effect.Clone()), new RiftEffectCurse()],
        cursesSetup = new RiftCursesSetup(setup.curseProgressPerWave, 2, index),
    };
}

/// <summary>How fast the curses of a cursed rift grow.</summary>
/// <param name="originalRiftNo">The rift that it is a copy of.</param>
public sealed record RiftCursesSetup(float progressPerWave, float progressPerMinute, int originalRiftNo);

/// <summary>The 120 rifts.</summary>
public static class RiftFactory
{
    /// <summary>
    /// The lowest startLevel in the table and the zero point of GetBaseEnemyPower. Lowering it by
    /// one would count one more level for each rift, which adds 8 points and a further step of
    /// growth, so it shifts the balance of the whole table.
    /// </summary>
    const int START_LEVEL = 9;

    /// <summary>
    /// Names that EnemyFactory.CreateEnemy has to know. This must stay above the sets: static
    /// fields are initialized from top to bottom, and setAll and setBosses would otherwise take
    /// null for their types, which would only show when Create walks through the names. Both sets
    /// hold this same array, so a name added here joins both.
    /// </summary>
    static readonly string[] everybody = ["CORRUPTED HUMAN", "CORRUPTED ELF", "CORRUPTED DWARF", "MANGOLIES"];

    /// <summary>
    /// The two numbers are the least and the most enemies, followed by the regular types and then
    /// the bosses. Without bosses the field stays null, which CreateEnvironment turns into an empty
    /// list. Sets and effects are chosen together in the table: rows with setBosses also list
    /// RiftEffectBoss, the row with setFinalBoss lists RiftEffectWiseSnakeBoss, and rows with
    /// setChest list RiftEffectTreasureChests. Keep these pairs when a row changes. Only
    /// setFinalBoss asks for its boss to come without regular enemies.
    /// </summary>
    static readonly RiftEnemySet
        setHuman = new(3, 5, ["CORRUPTED HUMAN", "SEMI CORRUPTED HUMAN"]),
        setElf = new(3, 5, ["CORRUPTED ELF", "SEMI CORRUPTED ELF"]),
        setDwarf = new(3, 5, ["CORRUPTED DWARF", "SEMI CORRUPTED DWARF"]),
        setMagolies = new(2, 4, ["MANGOLIES"]),
        setAll = new(2, 5, everybody),
        setAnimals = new(3, 6, ["BAT", "SPIDER"]),
        setChest = new(1, 5, ["CHEST"]),
        setBosses = new(3, 5, everybody, ["BOSS ELF", "BOSS DWARF", "BOSS HUMAN", "BOSS MANGOLIES"]),
        setFinalBoss = new(3, 5, ["MANGOLIES"], ["BOSS WISE SNAKE"], true);

    /// <summary>
    /// The arguments are duration, waves, reward, flat difficulty and difficulty per wave. The last
    /// one falls as the waves grow in number, so that the product of both stays between 5 (setupA,
    /// 25 * 0.2) and 8.4 (setupM, 150 * 0.056); whoever adds waves should lower it to match. The
    /// setups with 100 waves or more also lower the curse progress: setupK comes to 150 * 0.25 =
    /// 37.5 over a full run, where the default 0.28 would give 42. The time for each wave differs
    /// widely, from 3.5 in setupD to 24 in setupH.
    /// </summary>
    static readonly RiftSetup
        setupA = new(300, 25, 0.5, 0, 0.2),
        setupB = new(300, 25, 0.5, 0, 0.2),
        setupC = new(300, 50, 1.05, 0.5, 0.12),
        setupD = new(420, 120, 1.6, 0, 0.06) { curseProgressPerWave = 0.25f },
        setupE = new(480, 60, 1.25, 0.5, 0.1),
        setupF = new(480, 80, 1.5, 0.5, 0.08),
        setupG = new(480, 100, 1.75, 0.5, 0.07) { curseProgressPerWave = 0.26f },
        setupH = new(600, 25, 0.55, 1, 0.25),
        setupI = new(600, 50, 1.05, 0.5, 0.14),
        setupJ = new(600, 75, 1.55, 0.5, 0.1),
        setupK = new(750, 150, 2.75, 1, 0.055) { curseProgressPerWave = 0.25f },
        setupL = new(750, 50, 1.1, 1.5, 0.15),
        setupM = new(750, 150, 2.85, 1, 0.056) { curseProgressPerWave = 0.25f };

    /// <summary>Fresh ones each time: rules keep clocks.</summary>
    internal static RiftData[] CreateAll() =>
    [
        new(0, 0, 9, 3, setHuman, setupA, 0.9, new RiftEffectShorterUltimateCD()),
        new(1, 1, 9, 3, setElf, setupB, 0.8, new RiftEffectShorterUltimateCD()),
        new(2, 2, 9, 3, setDwarf, setupE, 0.8, new RiftEffectShorterUltimateCD(), new RiftEffectCritChance()),
        new(3, 3, 10, 4, setMagolies, setupI, 0.85, new RiftEffectFastEnemies(), new RiftEffectLongerUltimateCD()),
        new(4, 4, 10, 5, setBosses, setupF, 0.75, new RiftEffectDyingDealsDamage(), new RiftEffectShorterRespawns(), new RiftEffectBoss()),
        new(5, 5, 10, 5, setAnimals, setupI, 1, new RiftEffectCritChance(), new RiftEffectShorterRespawns()),
        new(6, 6, 11, 5, setHuman, setupG, 1.6, new RiftEffectNoAbilityDamage(), new RiftEffectCritChance()),
        new(7, 7, 11, 3, setElf, setupJ, 1.38, new RiftEffectUpgradeCostReduction(), new RiftEffectLongerUltimateCD(), new RiftEffectRegeneration()),
        new(8, 8, 11, 3, setDwarf, setupG, 1.38, new RiftEffectAllDamageBuff()),
        new(9, 9, 12, 3, setBosses, setupD, 1.65, new RiftEffectNoGoldDrop(), new RiftEffectGoldToDamage(), new RiftEffectBoss()),
        new(10, 10, 12, 3, setAll, setupH, 1.1, new RiftEffectReflectDamage(), new RiftEffectFastEnemies()),
        new(11, 11, 12, 4, setAnimals, setupF, 1, new RiftEffectMeteorShower(), new RiftEffectDyingDealsDamage(), new RiftEffectAllDamageBuff()),
        new(12, 12, 13, 5, setHuman, setupE, 0.95, new RiftEffectUpgradeCostReduction(), new RiftEffectShorterRespawns()),
        new(13, 13, 13, 5, setElf, setupC, 1.25, new RiftEffectFastEnemies(), new RiftEffectEveryoneDodges(), new RiftEffectStunDropsGold()),
        new(14, 14, 13, 5, setBosses, setupD, 1.45, new RiftEffectHeroHealthToDamage(), new RiftEffectOnlyDefenseCharms(), new RiftEffectBoss()),
        new(15, 15, 14, 4, setMagolies, setupF, 0.33, new RiftEffectGoldToDamage(), new RiftEffectCharmsProgress()),
        new(16, 16, 14, 3, setAll, setupB, 1.6, new RiftEffectNoAbilityDamage(), new RiftEffectOnlyAttackCharms()),
        new(17, 17, 14, 3, setAnimals, setupJ, 1.5, new RiftEffectRegeneration(), new RiftEffectLongerRespawns()),
        new(18, 18, 15, 4, setChest, setupE, 0.25, new RiftEffectGoldToDamage(), new RiftEffectTreasureChests()),
        new(19, 19, 15, 5, setBosses, setupI, 0.98, new RiftEffectFastEnemies(), new RiftEffectShorterRespawns(), new RiftEffectBoss()),
        new(20, 20, 15, 4, setDwarf, setupC, 0.95, new RiftEffectShorterUltimateCD(), new RiftEffectStunDropsGold()),
        new(21, 21, 16, 3, setMagolies, setupE, 1.1, new RiftEffectEveryoneDodges(), new RiftEffectAllDamageBuff()),
        new(22, 22, 16, 3, setChest, setupB, 0.75, new RiftEffectReflectDamage(), new RiftEffectTreasureChests()),
        new(23, 23, 16, 2, setAnimals, setupF, 2.25, new RiftEffectLongerUltimateCD(), new RiftEffectOnlyDefenseCharms()),
        new(24, 24, 17, 3, setBosses, setupC, 1.6, new RiftEffectNoGoldDrop(), new RiftEffectDoubledCrits(), new RiftEffectBoss()),
        new(25, 25, 17, 4, setElf, setupI, 0.95, new RiftEffectRegeneration(), new RiftEffectCritChance()),
        new(26, 26, 17, 5, setDwarf, setupK, 1.2, new RiftEffectCharmsProgress(), new RiftEffectOnlyAttackCharms()),
        new(27, 27, 18, 3, setMagolies, setupF, 1.5, new RiftEffectReflectDamage(), new RiftEffectDyingHealsAllies()),
        new(28, 28, 18, 2, setAll, setupE, 1.75, new RiftEffectFastEnemies(), new RiftEffectDyingHealsAllies(), new RiftEffectEveryoneDodges()),
        new(29, 29, 18, 5, setBosses, setupJ, 0.9, new RiftEffectShorterRespawns(), new RiftEffectAllDamageBuff(), new RiftEffectBoss()),
        new(30, 30, 19, 3, setChest, setupC, 1, new RiftEffectTreasureChests()),
        new(31, 31, 19, 3, setElf, setupK, 1.25, new RiftEffectDoubledCrits(), new RiftEffectDyingDealsDamage()),
        new(32, 32, 19, 1, setDwarf, setupB, 2.95, new RiftEffectLongerRespawns(), new RiftEffectEveryoneDodges()),
        new(33, 33, 20, 3, setMagolies, setupJ, 1.65, new RiftEffectAllDamageBuff(), new RiftEffectReflectDamage()),
        new(34, 34, 20, 3, setBosses, setupD, 1.5, new RiftEffectMeteorShower(), new RiftEffectDoubledCrits(), new RiftEffectBoss()),
        new(35, 35, 20, 3, setAnimals, setupF, 1.05, new RiftEffectRegeneration(), new RiftEffectDyingDealsDamage()),
        new(36, 36, 21, 1, setHuman, setupJ, 3.2, new RiftEffectCharmsProgress(), new RiftEffectShorterRespawns(), new RiftEffectCritChance()),
        new(37, 37, 21, 3, setChest, setupJ, 1.3, new RiftEffectTreasureChests(), new RiftEffectNoGoldDrop()),
        new(38, 38, 21, 4, setDwarf, setupB, 0.6, new RiftEffectCritChance(), new RiftEffectStunDropsGold(), new RiftEffectMeteorShower()),
        new(39, 39, 22, 3, setBosses, setupL, 0.9, new RiftEffectCharmsProgress(), new RiftEffectMeteorShower(), new RiftEffectBoss()),
        new(40, 40, 22, 3, setAll, setupC, 1.35, new RiftEffectFastEnemies(), new RiftEffectReflectDamage()),
        new(41, 41, 22, 5, setMagolies, setupG, 0.71, new RiftEffectDyingDealsDamage(), new RiftEffectDoubledCrits()),
        new(42, 42, 23, 3, setHuman, setupI, 1.4, new RiftEffectHeroHealthToDamage(), new RiftEffectLongerUltimateCD(), new RiftEffectDoubledCrits()),
        new(43, 43, 23, 4, setElf, setupD, 1.25, new RiftEffectDyingDealsDamage(), new RiftEffectShorterRespawns()),
        new(44, 44, 23, 3, setBosses, setupE, 1.65, new RiftEffectLongerUltimateCD(), new RiftEffectDyingHealsAllies(), new RiftEffectBoss()),
        new(45, 45, 24, 2, setMagolies, setupB, 0.9, new RiftEffectMeteorShower(), new RiftEffectShorterRespawns()),
        new(46, 46, 24, 3, setAll, setupH, 0.75, new RiftEffectDoubledCrits(), new RiftEffectHeroHealthToDamage(), new RiftEffectAllDamageBuff()),
        new(47, 47, 24, 5, setAnimals, setupC, 1.55, new RiftEffectEveryoneDodges(), new RiftEffectCritChance()),
        new(48, 48, 25, 3, setHuman, setupG, 1.55, new RiftEffectNoGoldDrop(), new RiftEffectLongerRespawns()),
        new(49, 49, 25, 4, setBosses, setupI, 0.35, new RiftEffectOnlyUtilityCharms(), new RiftEffectGoldToDamage(), new RiftEffectBoss()),
        new(50, 50, 25, 3, setDwarf, setupD, 1.85, new RiftEffectCritChance(), new RiftEffectShorterRespawns(), new RiftEffectRegeneration()),
        new(51, 51, 26, 3, setChest, setupE, 1.2, new RiftEffectStunDropsGold(), new RiftEffectTreasureChests()),
        new(52, 52, 26, 4, setAll, setupK, 0.38, new RiftEffectGoldToDamage()),
        new(53, 53, 26, 3, setAnimals, setupG, 1.9, new RiftEffectNoAbilityDamage(), new RiftEffectOnlyAttackCharms()),
        new(54, 54, 27, 3, setBosses, setupC, 1.55, new RiftEffectOnlyUtilityCharms(), new RiftEffectUpgradeCostReduction(), new RiftEffectBoss()),
        new(55, 55, 27, 1, setElf, setupF, 2.3, new RiftEffectDyingHealsAllies(), new RiftEffectReflectDamage()),
        new(56, 56, 27, 5, setDwarf, setupJ, 0.84, new RiftEffectShorterRespawns(), new RiftEffectShorterUltimateCD()),
        new(57, 57, 28, 3, setMagolies, setupD, 1.85, new RiftEffectEveryoneDodges(), new RiftEffectUpgradeCostReduction()),
        new(58, 58, 28, 4, setAll, setupG, 0.83, new RiftEffectShorterUltimateCD()),
        new(59, 59, 28, 3, setBosses, setupK, 1.48, new RiftEffectAllDamageBuff(), new RiftEffectLongerRespawns(), new RiftEffectBoss()),
        new(60, 60, 29, 2, setHuman, setupH, 0.85, new RiftEffectCharmsProgress(), new RiftEffectDyingDealsDamage()),
        new(61, 61, 29, 5, setElf, setupB, 0.95, new RiftEffectDoubledCrits(), new RiftEffectRegeneration()),
        new(62, 62, 29, 1, setChest, setupE, 2.05, new RiftEffectTreasureChests(), new RiftEffectEveryoneDodges(), new RiftEffectNoGoldDrop()),
        new(63, 63, 30, 3, setMagolies, setupD, 1.45, new RiftEffectOnlyAttackCharms(), new RiftEffectAllDamageBuff()),
        new(64, 64, 30, 4, setBosses, setupC, 1.05, new RiftEffectLongerUltimateCD(), new RiftEffectReflectDamage(), new RiftEffectBoss()),
        new(65, 65, 30, 3, setAnimals, setupK, 1.15, new RiftEffectCharmsProgress()),
        new(66, 66, 31, 2, setHuman, setupG, 1.35, new RiftEffectMeteorShower(), new RiftEffectRegeneration()),
        new(67, 67, 31, 5, setElf, setupC, 0.86, new RiftEffectDoubledCrits(), new RiftEffectHeroHealthToDamage()),
        new(68, 68, 31, 3, setDwarf, setupF, 1.74, new RiftEffectDyingHealsAllies(), new RiftEffectReflectDamage()),
        new(69, 69, 32, 4, setBosses, setupE, 0.95, new RiftEffectCritChance(), new RiftEffectDyingHealsAllies(), new RiftEffectBoss()),
        new(70, 70, 32, 1, setAll, setupH, 2.16, new RiftEffectUpgradeCostReduction()),
        new(71, 71, 32, 5, setAnimals, setupJ, 0.7, new RiftEffectShorterUltimateCD(), new RiftEffectRegeneration()),
        new(72, 72, 33, 3, setHuman, setupD, 2.1, new RiftEffectLongerRespawns(), new RiftEffectFastEnemies()),
        new(73, 73, 33, 1, setElf, setupG, 0.85, new RiftEffectDyingDealsDamage(), new RiftEffectShorterRespawns()),
        new(74, 74, 33, 2, setBosses, setupF, 1.9, new RiftEffectShorterRespawns(), new RiftEffectNoAbilityDamage(), new RiftEffectBoss()),
        new(75, 75, 34, 3, setMagolies, setupH, 0.56, new RiftEffectMeteorShower(), new RiftEffectCritChance()),
        new(76, 76, 34, 3, setAll, setupI, 0.4, new RiftEffectGoldToDamage(), new RiftEffectLongerUltimateCD(), new RiftEffectAllDamageBuff()),
        new(77, 77, 34, 3, setAnimals, setupC, 1.9, new RiftEffectNoGoldDrop(), new RiftEffectNoAbilityDamage()),
        new(78, 78, 35, 5, setHuman, setupM, 0.75, new RiftEffectCharmsProgress(), new RiftEffectShorterUltimateCD(), new RiftEffectShorterRespawns()),
        new(79, 79, 35, 5, setBosses, setupM, 1.4, new RiftEffectFastEnemies(), new RiftEffectLongerRespawns(), new RiftEffectBoss()),
        new(80, 80, 35, 2, setAnimals, setupD, 1.42, new RiftEffectShorterUltimateCD(), new RiftEffectAllDamageBuff(), new RiftEffectMeteorShower()),
        new(81, 81, 35, 3, setChest, setupE, 0.28, new RiftEffectGoldDamageToHeroes(), new RiftEffectGoldToDamage(), new RiftEffectTreasureChests()),
        new(82, 82, 36, 4, setMagolies, setupH, 0.55, new RiftEffectTimeDealsDamage(), new RiftEffectStunningEnemies()),
        new(83, 83, 36, 5, setElf, setupC, 0.58, new RiftEffectDyingHeroesDropGold(), new RiftEffectShorterRespawns(), new RiftEffectFastHeroAttackSpeed()),
        new(84, 84, 36, 3, setBosses, setupG, 1.35, new RiftEffectHalfHeal(), new RiftEffectBoss()),
        new(85, 85, 36, 3, setDwarf, setupI, 0.98, new RiftEffectCharmsProgress(), new RiftEffectUpgradeCostReduction()),
        new(86, 85, 37, 2, setHuman, setupB, 1.02, new RiftEffectFastHeroAttackSpeed(), new RiftEffectCritChance()),
        new(87, 86, 37, 1, setAnimals, setupC, 2.35, new RiftEffectNoGoldDrop(), new RiftEffectHalfHeal()),
        new(88, 86, 37, 5, setDwarf, setupG, 0.95, new RiftEffectStunDropsGold(), new RiftEffectDoubleHeal()),
        new(89, 87, 37, 4, setBosses, setupD, 1.55, new RiftEffectDyingHeroesDropGold(), new RiftEffectTimeDealsDamage(), new RiftEffectBoss()),
        new(90, 87, 37, 3, setHuman, setupE, 0.65, new RiftEffectDoubleHeal(), new RiftEffectMeteorShower(), new RiftEffectDyingDealsDamage()),
        new(91, 88, 38, 4, setDwarf, setupC, 0.88, new RiftEffectHeroHealthToDamage(), new RiftEffectStunningEnemies()),
        new(92, 88, 38, 2, setElf, setupI, 0.9, new RiftEffectReflectDamage(), new RiftEffectFastHeroAttackSpeed(), new RiftEffectTimeDealsDamage()),
        new(93, 89, 38, 5, setDwarf, setupF, 1.2, new RiftEffectDoubleHeal(), new RiftEffectGoldDamageToHeroes()),
        new(94, 89, 38, 1, setBosses, setupD, 1.9, new RiftEffectFastEnemies(), new RiftEffectBoss()),
        new(95, 90, 38, 4, setHuman, setupH, 0.9, new RiftEffectDyingDealsDamage(), new RiftEffectShorterUltimateCD()),
        new(96, 90, 39, 3, setMagolies, setupF, 1.5, new RiftEffectOnlyDefenseCharms(), new RiftEffectHalfHeal(), new RiftEffectReflectDamage()),
        new(97, 91, 39, 5, setAnimals, setupC, 1, new RiftEffectStunningEnemies(), new RiftEffectRegeneration()),
        new(98, 91, 39, 3, setChest, setupJ, 1.75, new RiftEffectTreasureChests(), new RiftEffectNoGoldDrop(), new RiftEffectDyingHeroesDropGold()),
        new(99, 92, 39, 2, setFinalBoss, setupM, 1.65, new RiftEffectDyingHealsAllies(), new RiftEffectWiseSnakeBoss()),
        new(100, 92, 39, 4, setMagolies, setupC, 0.55, new RiftEffectMeteorShower(), new RiftEffectOnlyUtilityCharms()),
        new(101, 93, 40, 3, setElf, setupK, 1, new RiftEffectNoAbilityDamage(), new RiftEffectHalfHeal()),
        new(102, 93, 40, 5, setAnimals, setupG, 0.85, new RiftEffectCritChance(), new RiftEffectUpgradeCostReduction()),
        new(103, 94, 40, 4, setDwarf, setupC, 0.75, new RiftEffectFastHeroAttackSpeed(), new RiftEffectReflectDamage(), new RiftEffectDyingHealsAllies()),
        new(104, 94, 40, 4, setBosses, setupF, 0.9, new RiftEffectRegeneration(), new RiftEffectDoubleHeal(), new RiftEffectBoss()),
        new(105, 95, 40, 5, setAnimals, setupD, 0.9, new RiftEffectFastHeroAttackSpeed(), new RiftEffectAllDamageBuff()),
        new(106, 95, 41, 3, setDwarf, setupH, 1.3, new RiftEffectStunningEnemies(), new RiftEffectEveryoneDodges(), new RiftEffectOnlyAttackCharms()),
        new(107, 96, 41, 3, setChest, setupF, 1.9, new RiftEffectTreasureChests(), new RiftEffectDyingDealsDamage(), new RiftEffectNoGoldDrop()),
        new(108, 96, 41, 2, setHuman, setupE, 1.2, new RiftEffectCharmsProgress(), new RiftEffectTimeDealsDamage(), new RiftEffectDyingHealsAllies()),
        new(109, 96, 41, 4, setBosses, setupC, 1.3, new RiftEffectOnlyDefenseCharms(), new RiftEffectLongerUltimateCD(), new RiftEffectBoss()),
        new(110, 97, 41, 1, setElf, setupD, 1.8, new RiftEffectGoldToDamage(), new RiftEffectStunDropsGold(), new RiftEffectDoubleHeal()),
        new(111, 97, 42, 5, setDwarf, setupF, 1.1, new RiftEffectFastEnemies(), new RiftEffectFastHeroAttackSpeed()),
        new(112, 97, 42, 4, setAnimals, setupD, 1.9, new RiftEffectMeteorShower(), new RiftEffectDyingHealsAllies()),
        new(113, 98, 42, 5, setHuman, setupE, 2.3, new RiftEffectDyingHeroesDropGold(), new RiftEffectReflectDamage(), new RiftEffectNoGoldDrop()),
        new(114, 98, 42, 3, setBosses, setupC, 2.1, new RiftEffectRegeneration(), new RiftEffectLongerRespawns(), new RiftEffectBoss()),
        new(115, 98, 42, 3, setDwarf, setupI, 2.5, new RiftEffectCharmsProgress(), new RiftEffectGoldToDamage()),
        new(116, 98, 43, 5, setMagolies, setupD, 2.1, new RiftEffectHeroHealthToDamage(), new RiftEffectNoAbilityDamage(), new RiftEffectFastHeroAttackSpeed()),
        new(117, 99, 43, 5, setChest, setupH, 2.4, new RiftEffectTreasureChests(), new RiftEffectAllDamageBuff(), new RiftEffectRegeneration()),
        new(118, 99, 43, 5, setDwarf, setupF, 2.2, new RiftEffectGoldDamageToHeroes(), new RiftEffectDyingHeroesDropGold()),
        new(119, 100, 43, 5, setBosses, setupM, 2, new RiftEffectTimeDealsDamage(), new RiftEffectStunningEnemies(), new RiftEffectBoss()),
    ];

    /// <summary>The dust of a rift before its factors, to three digits.</summary>
    internal static double GetDust(int index)
    {
        // Both uses of the index rely on whole numbers: index / 5 is the set, worth 40% more each
        // time, and index % 5 the place in it, worth 5% of the set's first value each. Index 4
        // gives 20 * 1.2 = 24, index 5 starts the next set at 28, and index 12 gives 20 * 1.96 *
        // 1.1 = 43.12.
        var exact = 20 * Math.Pow(1.4, index / 5) * (1 + 0.05 * (index % 5));
        // The value of the third digit: 43.12 has the logarithm 1.63, rounded down to 1, so the
        // digit is worth 10^-1 = 0.1. For 55100.57, at index 119, it is worth 100. The logarithm
        // needs a value above 0, which holds because the smallest is 20.
        var digit = Math.Pow(10, Math.Floor(Math.Log10(exact)) - 2);
        // Counts in units of that digit, rounds and scales back: 43.12 becomes 431 units and then
        // 43.1, while 55100.57 becomes 551 units and then 55100. Small rifts therefore keep a
        // decimal, and large ones end in zeros.
        return Math.Round(exact / digit) * digit;
    }

    /// <summary>
    /// The result is a power on a logarithmic-looking scale of points, not damage itself;
    /// RiftUtility passes such a power through UnitMath.GetDamageForPowerDez before it compares it
    /// with the heroes. A cursed copy brings the levels of the rift it was matched to, but its own
    /// heroes, setup and effects, so its power differs from that rift's.
    /// </summary>
    internal static double GetBaseEnemyPower(RiftData rift)
    {
        // Zero for the first three rifts, which leaves their growth at 1 and the term for levels
        // at 0. The highest startLevel, 43, gives 34.
        var levels = rift.startLevel - START_LEVEL;
        // The base sinks as the level rises, from 1.11935 at level 9 to 1.09045 at level 43, which
        // tempers the exponent. Over the levels of the table the result still climbs, from 1 to
        // about 19.
        var growth = Math.Pow(1.127 - 0.00085 * rift.startLevel, levels);
        // Rift 118 shows the weights: 7.5 * 18.99 = 142.4 from growth, 8 * 34 = 272 from levels,
        // 1.31 * 99 = 129.7 from difLevel, 68 fixed, 0.5 from setupF, 2.5 for five heroes and -0.5
        // + 0.6 = 0.1 from its two effects, about 615 in all. A new effect thus moves the enemies
        // of each rift that lists it, and a negative factor makes them weaker.
        return 7.5 * growth + 8 * levels + 1.31 * rift.difLevel + 68 + rift.setup.difficulty + 0.5 * rift.numHeroes
            + rift.effects.Sum(effect => (double)effect.difficultyFactor);
    }

    /// <summary>
    /// The rifts take these in turn by index: 0, 1 and 2 get one each, and 3 begins again with the
    /// first. Changing the order or the number gives existing rifts another landscape.
    /// </summary>
    static readonly Environment.Bg[] places = [Environment.Bg.RIFT_DUNGEON, Environment.Bg.RIFT_DUNGEON_1, Environment.Bg.RIFT_DUNGEON_2];

    /// <summary>
    /// A cursed copy keeps its landscape, since that hangs on the index, but its enemies are made
    /// for the new startLevel. Epic enemies and the chest enemy stay empty here, and a set without
    /// bosses gets an empty list in place of null, so readers of the boss list needn't test for it.
    /// </summary>
    internal static Environment CreateEnvironment(RiftData rift) =>
        new(places[rift.index % places.Length], Create(rift.enemySet.types, rift.startLevel), Create(rift.enemySet.bosses ?? [], rift.startLevel), [], null,
            rift.enemySet.dontSpawnRegularEnemiesWithBoss);

    /// <summary>
    /// Makes one entry for each name, in the order of the set. An empty array gives an empty list,
    /// and a name listed twice would give two entries.
    /// </summary>
    static List<EnemyDataBase> Create(string[] names, int startLevel) => [.. names.Select(name =>
    {
        // The next step changes this object, so it has to be a new one for each call. If the
        // factory handed out a shared one, its gold would be multiplied again by each rift that
        // uses the name.
        var enemy = EnemyFactory.CreateEnemy(name, isRift: true);
        // Gold grows much faster than the level, because the level raises both the base and the
        // exponent: level 9 gives 3.697^9, about 129 thousand, and level 43 gives 4.819^43, about
        // 2.3 * 10^29. That is far beyond the range of a long, so the amount has to stay a double.
        enemy.goldToDrop *= Math.Pow(3.4 + 0.033 * startLevel, startLevel);
        return enemy;
    })];
}
