/*
 * Describes each hero as data: base stats, voice, weapon with its timing, skill tree and three
 * pieces of gear. A creator passes its numbers to Create, which scales them by the starting
 * values, builds the HeroDataBase and appends the gear to the caller's list. The gear points back
 * to that very object, and HeroDataBase.CanEvolve looks for it by that reference, so a hero and
 * the gear made in the same call belong together. Time, Any and GD only keep the weapon entries
 * short.
 */
using System.Numerics;
using static Vandrel.Simulation.HeroClass;
using static Vandrel.Simulation.HeroDataBase.UltiCatagory;

namespace Vandrel.Simulation;

/// <summary>The heroes. Every call builds a new one and adds its three pieces of gear to the list.</summary>
public static class HeroFactory
{
    /// <summary>
    /// What a multiplier of 1 stands for. HeroData multiplies these by its growth, which is 1 at
    /// progress 0 without evolution, so a hero starts with exactly its scaled values.
    /// </summary>
    const double STARTING_HEALTH = 1000, STARTING_DAMAGE = 6, CRIT_FACTOR = 2;
    /// <summary>
    /// DUR_REVIVE is only the base: HeroData adds 3 for each level, so a hero of level 5 has 10 +
    /// 15 = 25.
    /// </summary>
    const float CRIT_CHANCE = 0.03f, DUR_REVIVE = 10;
    const float ANIM_FPS = 30;

    /// <summary>
    /// Starts with 1000 health and 6 * 2 = 12 damage. Counting from 1, the gold piece (2, 3) raises
    /// SonOfWind, the healing piece (1, 2) Dodge and the striking piece (2, 2) LuckyBoy. Reordering
    /// a branch therefore silently moves gear to other skills, here and for the other heroes.
    /// </summary>
    public static HeroDataBase CreateHoratio(List<GearData> allGears) => Create(allGears, HeroIds.HORATIO, "HILT", ATTACKER, ORANGE,
        health: 1, damage: 2, height: 1.6f, aim: 0.5f, spread: 0.1f, voice: "Horatio", death: "babuDeath",
        Time(new WeaponWood { id = WeaponIds.HILT_DEFAULT, soundsAttack = [Any(0, "horatioAttacks", 0.25f), Any(0.4f, "horatioDamages", 0.5f)] },
            GD(35), GD(16), GD(21)),
        new(new SkillDataBaseDeadlyTwirl(),
            [new SkillDataBaseHeHasThePower(), new SkillDataBaseDodge(), new SkillDataBaseSonOfForest(), new SkillDataBaseParanoia(),
                new SkillEnhancerBaseEverlastingSpin()],
            [new SkillDataBaseReversedExcalibur(), new SkillDataBaseLuckyBoy(), new SkillDataBaseSonOfWind(), new SkillDataBaseFriendship(),
                new SkillDataBaseSharpEdge()]),
        gold: new(2, 3, "SLAP_GLOVES"), healing: new(1, 2, "HARMBURGER"), striking: new(2, 2, "LETTER_OPENER"));

    /// <summary>
    /// Starts with 2000 health and 9 damage. The sound time 16f / 37 is written over the same 37
    /// frames as the attack, so the two should be changed together. Gold raises Resilience, healing
    /// Bash and striking FullStomach.
    /// </summary>
    public static HeroDataBase CreateThour(List<GearData> allGears) => Create(allGears, HeroIds.THOUR, "BELLYLARF", DEFENDER, BLUE,
        health: 2, damage: 1.5, height: 2.05f, aim: 0.65f, spread: 0.1f, voice: "Thour", death: "heroDeathCommon1",
        Time(new WeaponWood { id = WeaponIds.BELLYLARF_DEFAULT, soundsAttack = [Any(16f / 37, "thourAttacks")] }, GD(37), GD(19), GD(27)),
        new(new SkillDataBaseAnger(),
            [new SkillDataBaseTaunt(), new SkillDataBaseBash(), new SkillDataBaseResilience(), new SkillDataBaseAngerManagement(), new SkillDataBaseBigGuy()],
            [new SkillDataBaseLunchTime(), new SkillDataBaseFullStomach(), new SkillDataBaseToughness(), new SkillEnhancerBaseFreshMeat(),
                new SkillDataBaseRegeneration()]),
        gold: new(1, 3, "SHINY_HELMET"), healing: new(1, 2, "LEG_OF_BEEF"), striking: new(2, 2, "MORNING_STAR"), marks: 1.25f);

    /// <summary>
    /// The highest damage multiplier here, 6 * 3.1 = 18.6, is paired with a weapon that heats up:
    /// at 25 per damage and no cooling, four times reach heatMax. Gold raises VillageGirl, healing
    /// HardTraining and striking Recycle.
    /// </summary>
    public static HeroDataBase CreateIda(List<GearData> allGears) => Create(allGears, HeroIds.IDA, "VEXX", ATTACKER, BLUE,
        health: 1, damage: 3.1, height: 1.8f, aim: 0.5f, spread: 0.1f, voice: "Ida", death: "heroDeathCommon1",
        Time(new WeaponHeat
        {
            id = WeaponIds.IDA_DEFAULT, heatMax = 100, heatPerDamage = 25, coolingSpeed = 5, overCoolingSpeed = 15,
            soundsAttack = [Any(17f / 63, "idaAttacks"), Any(10f / 21, "idaDamages")],
        }, GD(61), GD(33), GD(9)),
        new(new SkillDataBaseShockWave(),
            [new SkillDataBaseConcentration(), new SkillDataBaseVillageGirl(), new SkillDataBaseMadGirl(), new SkillDataBaseChillDown(),
                new SkillDataBaseCollectScraps()],
            [new SkillDataBaseFastCheerful(), new SkillDataBaseHardTraining(), new SkillDataBaseRecycle(), new SkillDataBaseForge(),
                new SkillEnhancerBaseEarthquake()]),
        gold: new(1, 2, "GOLDEN_CROWN"), healing: new(2, 2, "IRRESISTIBLE_CAKE"), striking: new(2, 3, "BELT_OF_MIGHT"));

    /// <summary>
    /// Ammo and reload time come from the FastReloader skill's constants, so a change there alters
    /// the plain weapon too. The f on 1.8f matters slightly: widened to double it is a little under
    /// 1.8, so damage is a hair below 10.8. Gold raises the enhancer Constitution, healing Xxl and
    /// striking SharpShooter. This is the one hero with its own revive sound.
    /// </summary>
    public static HeroDataBase CreateKindLenny(List<GearData> allGears) => Create(allGears, HeroIds.KIND_LENNY, "KIND_LENNY", ATTACKER, ORANGE,
        health: 1.5, damage: 1.8f, height: 1.9f, aim: 0.65f, spread: 0.1f, voice: "Lenny", death: "lennyDeath",
        Time(new WeaponLoadedRanged
        {
            id = WeaponIds.LENNY_DEFAULT, loadMax = SkillDataBaseFastReloader.BASE_AMMO, durReload = SkillDataBaseFastReloader.BASE_RELOAD,
            projectileType = Projectile.Type.APPLE, durFly = 0.42f, projectilePath = new ProjectilePathBomb { heightAddMax = 0.13f },
            impactVisualEffect = new(VisualEffect.Type.GREEN_APPLE_EXPLOSION, 0.333f), soundReload = new SoundSimple("lennyReload", 1),
            soundsAttack = [Any(0.5f, "lennyAttacks"), Any(19f / 24, "lennyDamages")],
        }, GD(24), GD(11), 0.25f),
        new(new SkillDataBaseMiniCannon(),
            [new SkillDataBaseBombard(), new SkillDataBaseXxl(), new SkillDataBaseRottenApple(), new SkillEnhancerBaseConstitution(),
                new SkillDataBaseWellFed()],
            [new SkillDataBaseEatApple(), new SkillDataBaseSharpShooter(), new SkillDataBaseFastReloader(), new SkillEnhancerBaseBigStomach(),
                new SkillDataBaseNicestKiller()]),
        gold: new(1, 4, "GOLDEN_APPLE"), healing: new(1, 2, "COOKED_CHICKEN"), striking: new(2, 2, "POCKET_CANNON"), marks: 1.25f, revive: "lennyRevive");

    /// <summary>
    /// The highest health multiplier here, about 3200 points at the start, with about 12.6 damage.
    /// The weapon's damage moment, frame 16, is the middle of its 32 frames. Gold raises ManOfHill,
    /// healing Block and striking Punishment.
    /// </summary>
    public static HeroDataBase CreateSam(List<GearData> allGears) => Create(allGears, HeroIds.SAM, "SAM", DEFENDER, BLUE,
        health: 3.2f, damage: 2.1f, height: 1.85f, aim: 0.4f, spread: 0.1f, voice: "Sam", death: "samDeath",
        Time(new WeaponWoodRandomRanged
        {
            id = WeaponIds.SAM_DEFAULT, projectileType = Projectile.Type.SAM_BOTTLE, durFly = 0.3f,
            projectilePath = new ProjectilePathBomb { heightAddMax = 0.1f },
            impactVisualEffect = new(VisualEffect.Type.SAM_BOTTLE_EXPLOSION, 0.267f), impactSound = new SoundVariedSimple("samAttackImpacts", 1),
            soundsAttack = [Any(13f / 32, "samAttacks", 0.5f)],
        }, GD(32), GD(16), GD(27)),
        new(new SkillDataBaseRevenge(),
            [new SkillDataBaseShieldAll(), new SkillDataBaseBlock(), new SkillDataBaseRepel(), new SkillDataBaseHoldYourGround(),
                new SkillEnhancerMasterShielder()],
            [new SkillDataBaseSlam(), new SkillDataBaseManOfHill(), new SkillDataBasePunishment(), new SkillDataBaseTranscendence(),
                new SkillEnhancerLetThemCome()]),
        gold: new(2, 2, "GOLDEN_BRACER"), healing: new(1, 2, "SPIT_POT"), striking: new(2, 3, "AXE_OF_REVENGE"));

    /// <summary>
    /// Starts with about 800 health and 13.2 damage. All three pieces sit in the second branch:
    /// gold raises Fragmentation, striking WhatDoesNotKillYou and healing CrackShot, so the first
    /// branch gets nothing from gear.
    /// </summary>
    public static HeroDataBase CreateBomberman(List<GearData> allGears) => Create(allGears, HeroIds.BOMBERMAN, "BOOMER_BADLAD", ATTACKER, RED,
        health: 0.8f, damage: 2.2f, height: 1.8f, aim: 0.45f, spread: 0.12f, voice: "Bomberman", death: "heroDeathCommon3",
        Time(new WeaponWoodRandomRanged
        {
            id = WeaponIds.BOOMER_DEFAULT, projectileType = Projectile.Type.BOMBERMAN_DINAMIT, durFly = 0.4f,
            projectilePath = new ProjectilePathBomb { heightAddMax = 0.2f },
            areaDamageRatio = 0.5, areaDamageRadius = 0.35f,
            impactVisualEffect = new(VisualEffect.Type.BOMBERMAN_DINAMIT, 0.5f), impactSound = new SoundVariedSimple("bombermanAttackImpacts", 0.5f),
            soundsAttack = [Any(1f / 6, "bombermanAttacks", 0.65f)],
        }, GD(42), GD(27), GD(27)),
        new(new SkillDataBaseSelfDestruct(),
            [new SkillDataBaseFireworks(), new SkillDataBaseConcussion(), new SkillDataBaseStubbernness(), new SkillEnhancerBaseMadness(),
                new SkillDataBaseFuelThemUp()],
            [new SkillDataBaseJokesOnYou(), new SkillDataBaseFragmentation(), new SkillDataBaseWhatDoesNotKillYou(), new SkillDataBaseCrackShot(),
                new SkillDataBaseExplosiveShots()]),
        gold: new(2, 2, "PIGGY_BANK"), healing: new(2, 4, "WILDFIRE_POTION"), striking: new(2, 3, "SHORT_FUSED_BOMB"));

    /// <summary>
    /// The load size comes from HiddenDaggers, the same skill that the striking piece (1, 3)
    /// raises, so a change to BASE_AMMO touches the plain weapon as well. The reload is given in
    /// frames, 73 / 30 or about 2.43 seconds, while the last two timings are plain seconds. Gold
    /// raises TreasureHunter and healing WeakPoint.
    /// </summary>
    public static HeroDataBase CreateSheela(List<GearData> allGears) => Create(allGears, HeroIds.SHEELA, "V", SUPPORTER, BLUE,
        health: 1, damage: 1.8f, height: 1.7f, aim: 0.5f, spread: 0.15f, voice: "Sheela", death: "heroDeathCommon2",
        Time(new WeaponLoadedRanged
        {
            id = WeaponIds.SHEELA_DEFAULT, loadMax = SkillDataBaseHiddenDaggers.BASE_AMMO, durReload = GD(73),
            projectileType = Projectile.Type.SHEELA, durFly = 0.35f, soundReload = new SoundVariedSimple("sheelaReloads", 1),
            soundsAttack = [Any(11f / 29, "sheelaAttacks", 0.7f)],
        }, GD(29), 0.5f, 0.5f),
        new(new SkillDataBaseMasterThief(),
            [new SkillDataBaseSliceDice(), new SkillDataBasePoisonedDaggers(), new SkillDataBaseHiddenDaggers(), new SkillDataBaseCityThief(),
                new SkillDataBaseWeakPoint()],
            [new SkillDataBaseRunEmmetRun(), new SkillDataBaseTreasureHunter(), new SkillEnhancerBaseSwiftEmmet(), new SkillDataBaseEvasion(),
                new SkillDataBaseHearthSeeker()]),
        gold: new(2, 2, "GOLD_SACK"), healing: new(1, 5, "HEALTH_TRAP"), striking: new(1, 3, "POISONED_DAGGER"));

    /// <summary>
    /// Starts with 750 health and 13.5 damage. On the attack's 44 frames the sound times 1f / 11
    /// and 9f / 22 are frames 4 and 18, the second just before the damage moment at frame 19. Gold
    /// raises SpiritTalk, healing Craziness and striking the enhancer Tricks.
    /// </summary>
    public static HeroDataBase CreateDerek(List<GearData> allGears) => Create(allGears, HeroIds.DEREK, "WENDLE", ATTACKER, RED,
        health: 0.75, damage: 2.25, height: 1.5f, aim: 0.5f, spread: 0.15f, voice: "Derek", death: "heroDeathCommon2",
        Time(new WeaponWoodRandomRanged
        {
            id = WeaponIds.DEREK_DEFAULT, projectileType = Projectile.Type.DEREK_MAGIC_BALL, durFly = 0.6f, projectilePath = new ProjectilePathWiggly(),
            impactSound = new SoundVariedSimple("derekAttackImpacts", 0.8f), soundsAttack = [Any(1f / 11, "derekAttacks"), Any(9f / 22, "derekDamages")],
        }, GD(44), GD(19), 0.5f),
        new(new SkillDataBaseLobMagic(),
            [new SkillDataBaseOutOfControl(), new SkillEnhancerBaseTricks(), new SkillDataBaseForgetful(), new SkillDataBaseCraziness(),
                new SkillDataBaseDoubleMissile()],
            [new SkillDataBaseThunderSomething(), new SkillDataBaseSpiritTalk(), new SkillDataBaseWisdom(), new SkillDataBaseElderness(),
                new SkillEnhancerBaseRapidThunder()]),
        gold: new(2, 2, "BOOK_OF_ECONOMICS"), healing: new(1, 4, "ELIXIR_OF_VITALITY"), striking: new(1, 2, "SCROLL_OF_DARKNESS"));

    /// <summary>
    /// The lowest health multiplier here, and the one hero that passes a miss chance; the others
    /// keep the default of 0. It comes from the TargetPractice skill, so tuning that constant
    /// changes ordinary shots too. Gold raises Tracker, healing FeedPoor and striking BlindNotDeaf.
    /// </summary>
    public static HeroDataBase CreateBlindArcher(List<GearData> allGears) => Create(allGears, HeroIds.BLIND_ARCHER, "LIA", ATTACKER, ORANGE,
        health: 0.7f, damage: 2.2f, height: 1.7f, aim: 0.5f, spread: 0.15f, voice: "Lia", death: "heroDeathCommon2",
        Time(new WeaponWoodRandomRanged
        {
            id = WeaponIds.LIA_DEFAULT, projectileType = Projectile.Type.BLIND_ARCHER_ATTACK, durFly = 0.45f,
            projectilePath = new ProjectilePathBomb { heightAddMax = 0.35f },
            impactSound = new SoundVariedSimple("liaAttackImpacts", 1), soundsAttack = [Any(13f / 32, "liaAttacks")],
        }, GD(37), GD(24), GD(12)),
        new(new SkillDataBaseTargetPractice(),
            [new SkillDataBaseSnipe(), new SkillDataBaseFeedPoor(), new SkillDataBaseBlindNotDeaf(), new SkillDataBaseSurvivalist(),
                new SkillDataBaseOneShot()],
            [new SkillDataBaseSwiftMoves(), new SkillDataBaseAccuracy(), new SkillDataBaseElegance(), new SkillDataBaseTracker(),
                new SkillDataBaseMultiShot()]),
        gold: new(2, 4, "GOLDEN_FRAME"), healing: new(1, 2, "FISH_OIL"), striking: new(1, 3, "TARGET_DUMMY"),
        missing: SkillDataBaseTargetPractice.BASE_MISS_CHANCE);

    /// <summary>
    /// Starts with about 800 health and 12.6 damage. Gear may point at enhancers as well as skills:
    /// gold raises NotSoFast and striking Heroism, both enhancers, while healing raises the skill
    /// PrettyFace.
    /// </summary>
    public static HeroDataBase CreateJim(List<GearData> allGears) => Create(allGears, HeroIds.JIM, "HANDSUM_JIM", SUPPORTER, BLUE,
        health: 0.8f, damage: 2.1f, height: 1.93f, aim: 0.5f, spread: 0.15f, voice: "Jim", death: "heroDeathCommon2",
        Time(new WeaponWood { id = WeaponIds.JIM_DEFAULT, soundsAttack = [Any(0.1f, "jimAttacks", 0.5f)] }, GD(35), GD(12), GD(24)),
        new(new SkillDataBaseBittersweet(),
            [new SkillDataBaseBattlecry(), new SkillDataBaseLullaby(), new SkillEnhancerBaseHeroism(), new SkillDataBasePartyTime(),
                new SkillDataBaseTogetherWeStand()],
            [new SkillDataBaseWeepingSong(), new SkillEnhancerBaseDepression(), new SkillEnhancerBaseNotSoFast(), new SkillDataBasePrettyFace(),
                new SkillDataBaseDividedWeFall()]),
        gold: new(2, 3, "PANS_FLUTE"), healing: new(2, 4, "JACKS_MASK"), striking: new(1, 3, "QUELNARS_GUITAR"));

    /// <summary>
    /// One attack of 30 frames has two damage moments, at frames 11 and 19. The first repeats the
    /// single moment given to Time, so keep the two equal, and both inside the attack, when
    /// retiming. Gold raises the enhancer Instincts, healing Preparation and striking Frenzy.
    /// </summary>
    public static HeroDataBase CreateTam(List<GearData> allGears) => Create(allGears, HeroIds.TAM, "TAM", SUPPORTER, GREEN,
        health: 1.1f, damage: 2, height: 1.91f, aim: 0.5f, spread: 0.15f, voice: "Tam", death: "heroDeathCommon2",
        Time(new WeaponLoaded { id = WeaponIds.TAM_DEFAULT, loadMax = 8, durReload = 2.8f, damageMoments = [GD(11), GD(19)],
            soundReload = new SoundSimple("tamReload", 1) }, GD(30), GD(11), GD(40)),
        new(new SkillDataBaseRoar(),
            [new SkillDataBaseFlare(), new SkillDataBaseMark(), new SkillDataBasePreparation(), new SkillDataBaseBandage(), new SkillDataBaseFeignDeath()],
            [new SkillDataBaseCrowAttack(), new SkillDataBaseFrenzy(), new SkillEnhancerBaseInstincts(), new SkillEnhancerBaseDeathFromAbove(),
                new SkillDataBaseCallOfWild()]),
        gold: new(2, 3, "GOLDEN_FEATHER"), healing: new(1, 3, "JUICY_MEAT"), striking: new(2, 2, "DEADLY_SHELLS"));

    /// <summary>
    /// Starts with about 800 health and 10.8 damage. The attack takes 48 frames, 1.6 seconds, with
    /// its damage moment a third of the way in at frame 16. Gold raises TradeSecret, healing
    /// ConfusingPresence and striking FormerFriends.
    /// </summary>
    public static HeroDataBase CreateGoblin(List<GearData> allGears) => Create(allGears, HeroIds.GOBLIN, "GOBLIN", SUPPORTER, GREEN,
        health: 0.8f, damage: 1.8f, height: 1.8f, aim: 0.45f, spread: 0.12f, voice: "Goblin", death: "heroDeathCommon3",
        Time(new WeaponWoodRandomRanged
        {
            id = WeaponIds.GOBLIN_DEFAULT, projectileType = Projectile.Type.GOBLIN_SACK, durFly = 0.4f,
            projectilePath = new ProjectilePathBomb { heightAddMax = 0.2f },
            areaDamageRatio = 0.5, impactSound = new SoundVariedSimple("goblinAttackImpacts", 0.5f), soundsAttack = [Any(1f / 6, "goblinAttacks", 0.65f)],
        }, GD(48), GD(16), GD(27)),
        new(new SkillDataBaseGreedGrenade(),
            [new SkillDataBaseNegotiate(), new SkillDataBaseFormerFriends(), new SkillDataBaseEasyTargets(), new SkillDataBaseConfusingPresence(),
                new SkillEnhancerBaseDistraction()],
            [new SkillDataBaseCommonAffinities(), new SkillDataBaseTradeSecret(), new SkillDataBaseKeenNose(), new SkillDataBaseTimidFriends(),
                new SkillDataBaseLooseChange()]),
        gold: new(2, 2, "GOLDEN_KEY"), healing: new(1, 4, "SPARE_LEG"), striking: new(1, 2, "SPY_LENS"));

    /// <summary>
    /// Two complete weapons inside one that switches between them by the pattern [1, 1, 0]. Time is
    /// called on each inner weapon and not on the outer one, as their attacks differ in length: 1
    /// second at range, 35 frames in melee. Both draw on the clip set babuAttacks with a different
    /// index. Gold raises InnerWorth, healing ToughLove and striking MoraleBooster.
    /// </summary>
    public static HeroDataBase CreateBabu(List<GearData> allGears) => Create(allGears, HeroIds.BABU, "BABU", DEFENDER, ORANGE,
        health: 2.2f, damage: 1.8f, height: 1.8f, aim: 0.45f, spread: 0.12f, voice: "Babu", death: "heroDeathCommon3",
        new WeaponSwitched(
            Time(new WeaponWoodRanged
            {
                id = WeaponIds.BABU_RANGE, projectileIndexPattern = [0, 0, 0], projectileType = Projectile.Type.BABU_SOUP, durFly = 0.6f,
                projectilePath = new ProjectilePathBomb { heightAddMax = 0.6f },
                impactVisualEffect = new(VisualEffect.Type.BABU_SOUP, 0.933f), impactSound = new SoundVariedSimple("babuAttackImpacts", 0.8f),
                soundsAttack = [new(0, new SoundOfSet("babuAttacks", 0, 1))],
            }, 1, 0.41f, 0.833f),
            Time(new WeaponWood { id = WeaponIds.BABU_MELEE, soundsAttack = [new(1f / 11, new SoundOfSet("babuAttacks", 1, 1))] }, GD(35), GD(16), 1),
            [1, 1, 0]) { id = WeaponIds.BABU_DEFAULT },
        new(new SkillDataBaseTakeOneForTheTeam(),
            [new SkillDataBaseGoodCupOfTea(), new SkillDataBaseToughLove(), new SkillDataBaseMoraleBooster(), new SkillDataBaseParticipationTrophy(),
                new SkillEnhancerLongWinded()],
            [new SkillDataBaseGotYourBack(), new SkillDataBaseBrushItOff(), new SkillDataBaseInnerWorth(), new SkillDataBaseShareTheBurden(),
                new SkillDataBaseExpertLoveLore()]),
        gold: new(2, 3, "FAVORITE_TEA_CUP"), healing: new(1, 2, "HERILOOM_SPICES"), striking: new(1, 3, "SENSIBLE_SHOES"));

    /// <summary>
    /// Starts with about 800 health and 15 damage. The projectile pattern has four entries, of
    /// which only the third differs. Gold raises TasteOfRevege, healing SoulSacrifice and striking
    /// StrikeMirror.
    /// </summary>
    public static HeroDataBase CreateWarlock(List<GearData> allGears) => Create(allGears, HeroIds.WARLOCK, "WARLOCK", ATTACKER, RED,
        health: 0.8f, damage: 2.5, height: 1.9f, aim: 0.5f, spread: 0.15f, voice: "Warlock", death: "warlockDeath",
        Time(new WeaponWoodRanged
        {
            id = WeaponIds.WARLOCK_DEFAULT, projectileIndexPattern = [0, 0, 1, 0], projectileType = Projectile.Type.WARLOCK_ATTACK, durFly = 0.2f,
            impactSound = new SoundVariedSimple("warlockAttackImpacts", 0.8f), soundsAttack = [Any(1f / 11, "warlockAttacks")],
        }, GD(35), GD(22), 0.833f),
        new(new SkillDataBaseDarkRitual(),
            [new SkillDataBaseDemonicSwarm(), new SkillDataBaseSoulSacrifice(), new SkillDataBaseTasteOfRevege(), new SkillEnhancerChakraBooster(),
                new SkillEnhancerWarmerSwarm()],
            [new SkillDataBaseRegret(), new SkillDataBaseTerror(), new SkillDataBaseStrikeMirror(), new SkillDataBaseFeelsBetter(),
                new SkillEnhancerMyPittyTeam()]),
        gold: new(1, 3, "GOLD_AMULET"), healing: new(1, 2, "FRIENDLY_SKULL"), striking: new(2, 3, "VILE_OF_VILENESS"));

    /// <summary>
    /// Hero compares this id with HeroIds.DRUID to add 0.1 to the height while a temporary weapon
    /// is in use, so 1.8 becomes 1.9 then; another id would lose that. Gold raises Impulsive, the
    /// last node of its branch, while healing raises the enhancer Curly and striking the enhancer
    /// HunterInstinct.
    /// </summary>
    public static HeroDataBase CreateDruid(List<GearData> allGears) => Create(allGears, HeroIds.DRUID, "RON", ATTACKER, GREEN,
        health: 0.9f, damage: 2.3f, height: 1.8f, aim: 0.45f, spread: 0.12f, voice: "Druid", death: "heroDeathCommon3",
        Time(new WeaponWood
        {
            id = WeaponIds.DRUID_DEFAULT,
            soundsAttack = [new(1f / 6, new SoundVariedMultiple(0.65f, [new(1, 0, 0, new("druidPawsAttacks", 1)), new(10, 0, 1, new("druidTailAttacks", 1))]))],
        }, GD(42), GD(12), GD(12)),
        new(new SkillDataBaseBeastMode(),
            [new SkillDataBaseStampede(), new SkillEnhancerStrengthInNumbers(), new SkillEnhancerMassivePaws(), new SkillDataBaseGoForTheEyes(),
                new SkillDataBaseImpulsive()],
            [new SkillDataBaseLarry(), new SkillEnhancerHunterInstinct(), new SkillEnhancerCurly(), new SkillEnhancerMoe(), new SkillEnhancerRageDriven()]),
        gold: new(1, 5, "JEWLED_CLAW"), healing: new(2, 3, "CRITTER_KIBBLE"), striking: new(2, 2, "BARELY_USED_TOY"));

    /// <summary>All of them, in the order in which the game counts heroes.</summary>
    public static List<HeroDataBase> CreateAll(List<GearData> allGears) =>
    [
        CreateHoratio(allGears), CreateThour(allGears), CreateIda(allGears), CreateKindLenny(allGears), CreateSam(allGears),
        CreateBomberman(allGears), CreateSheela(allGears), CreateDerek(allGears), CreateBlindArcher(allGears), CreateJim(allGears),
        CreateTam(allGears), CreateGoblin(allGears), CreateBabu(allGears), CreateWarlock(allGears), CreateDruid(allGears),
    ];

    /// <summary>A piece of gear and the skill that it raises; branch and node count from 1.</summary>
    readonly record struct Piece(int branch, int node, string name);

    /// <summary>
    /// Turns a count of animation frames into seconds, so GD(21) is 0.7. The parameter is a float,
    /// which keeps the division from dropping the fraction.
    /// </summary>
    static float GD(float numFrames) => numFrames / ANIM_FPS;

    /// <summary>
    /// The time goes through unconverted. Callers write it as a plain number or a fraction such as
    /// 16f / 37, where the f is needed: 16 / 37 in integers would be 0.
    /// </summary>
    static TimedSound Any(float time, string clips, float volume = 1) => new(time, new SoundVariedSimple(clips, volume));

    /// <summary>
    /// Sets the timing on the weapon it is given and returns that same object, so a weapon can be
    /// built and timed inside one expression. Each caller here keeps damageMoment below durAttack.
    /// </summary>
    static T Time<T>(T weapon, float durAttack, float damageMoment, float durAdditionalWait) where T : WeaponCycle
    {
        weapon.SetTiming(durAttack, damageMoment, durAdditionalWait);
        return weapon;
    }

    /// <param name="name">The end of its text keys.</param>
    /// <param name="health">Measured on a plain hero, like <paramref name="damage"/>.</param>
    /// <param name="aim">How high projectiles hit it, and <paramref name="spread"/> around there.</param>
    /// <param name="voice">What all its voice lines are called by.</param>
    /// <param name="marks">Size of the marks that buffs leave.</param>
    static HeroDataBase Create(List<GearData> allGears, string id, string name, HeroClass heroClass, HeroDataBase.UltiCatagory ultiCatagory,
        double health, double damage, float height, float aim, float spread, string voice, string death, Weapon weapon, SkillTree tree,
        Piece gold, Piece healing, Piece striking, float marks = 1, float missing = 0, string revive = "heroRevive")
    {
        // The hero must exist before its gear, because each GearData takes a reference to it.
        // Weapon and tree arrive already built, and the local functions below use voice, tree and
        // hero from this call.
        var hero = AttachmentOffsets.Init(new HeroDataBase
        {
            id = id, nameKey = "HERO_NAME_" + name, descKey = "HERO_DESC_" + name, heroClass = heroClass, ultiCatagory = ultiCatagory,
            healthMax = STARTING_HEALTH * health, damage = STARTING_DAMAGE * damage, critChance = CRIT_CHANCE, critFactor = CRIT_FACTOR, missChance = missing,
            durRevive = DUR_REVIVE, height = height, projectileTargetOffset = new Vector3(0, aim, 0), projectileTargetRandomness = spread,
            scaleBuffVisual = marks,
            weapon = weapon, skillTree = tree,
            soundDeath = new SoundSimple(death, 1), soundRevive = new SoundSimple(revive, 1),
            soundVoDeath = Vo("Death"), soundVoRevive = Vo("Revive"), soundVoSpawn = Vo("Spawn"), soundVoLevelUp = Vo("LevelUp"),
            soundVoWelcome = Vo("Welcome"), soundVoEnvChange = Vo("EnvChange"),
            soundVoItem = $"vo{voice}UpgradeItem", soundVoSelected = $"vo{voice}Selected", soundVoCheer = $"vo{voice}Cheer",
        });
        // HeroDataBase.CanEvolve wants exactly three pieces that belong to the hero, so leaving
        // one out, or adding a fourth, would stop it from ever evolving.
        AddGear(GearData.UniversalBonusType.GOLD, gold);
        AddGear(GearData.UniversalBonusType.HEALTH, healing);
        AddGear(GearData.UniversalBonusType.DAMAGE, striking);
        return hero;

        // Builds the clip name from voice and occasion: "Horatio" and "Death" give
        // "voHoratioDeath". The voice is separate from the name used in the text keys, so the
        // druid speaks as "Druid" though his key ends in "RON".
        Sound Vo(string occasion) => new SoundVariedSimple($"vo{voice}{occasion}", 1);
        // Takes 1 off both numbers to index the tree, so (2, 3) reads branches[1][2]. A 0 in
        // either place becomes -1 and throws.
        void AddGear(GearData.UniversalBonusType type, Piece piece) =>
            allGears.Add(new GearData(type, hero, tree.branches[piece.branch - 1][piece.node - 1], "ITEM_NAME_" + piece.name));
    }
}
