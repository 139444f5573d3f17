/*
 * Runs the endless adventure on a single counter, totWave, from which stage, wave, boss and
 * environment are worked out. Update moves the enemies, runs the boss clock and, when nobody is
 * left alive and a short delay has passed, calls AdvanceWave, which raises the counter, may skip
 * ahead, switches the environment and creates enemies. A boss that outlasts its clock leaves
 * through LeaveBoss, which steps back a wave and sets hasComeFromBoss; AdvanceWave then repeats
 * that wave until GoToBoss. JumpStages uses the same AdvanceWave without its events to pass many
 * stages in one step.
 */
using System.Numerics;
using System.Text;
using static Vandrel.Simulation.EnemyFactory;

namespace Vandrel.Simulation;

/// <summary>The adventure: stages of ten waves and a boss, without end. It starts over by a prestige.</summary>
public sealed class ChallengeStandard : Challenge
{
    /// <summary>
    /// Ten regular waves and the boss. Multiples of 11 are bosses, and the stage number rises on
    /// the boss wave itself: wave 21 is wave 10 of stage 1, wave 22 the boss of stage 2.
    /// </summary>
    public const int NUM_WAVES_PER_STAGE = 11;

    const int NUM_STAGES_REQUIRED_FOR_PRESTIGE = 80, NUM_STAGES_PER_ENV_CHANGE = 30, STAGES_PER_EPIC_BOSS = 5;
    const float DUR_BEFORE_ENEMY_SPAWN_WAVE = 0.1f, DUR_AFTER_BOSS = 0.6f, GO_TO_BOSS_COOLDOWN_MAX = 10;
    const float CHEST_CANDY_DROP_PERIOD = 10;
    const int CHEST_CANDY_DROP_AMOUNT = 5;
    const int FIRST_RAID_WAVE = 22;
    const float durBossBattle = 30;
    /// <summary>
    /// 80 * 11 + 1 = 881, the first wave after the boss of stage 80, so that boss must have been
    /// passed.
    /// </summary>
    const int minTotWaveForPrestige = NUM_STAGES_REQUIRED_FOR_PRESTIGE * NUM_WAVES_PER_STAGE + 1;

    /// <summary>
    /// Matched exactly in OnStageFinished, so a skip that passes over one of these stages logs
    /// nothing for it.
    /// </summary>
    static readonly int[] trackedStages = [20, 30, 50, 70, 100];

    float timeCounterWithoutAliveEnemy, goToBossCooldown, bossClock, chestCandyDropTimer, stageFinishTimer;
    /// <summary>
    /// True only while Update is inside AdvanceWave after a boss wave. It allows a raid of chests
    /// and reports the finished stage.
    /// </summary>
    bool justFinishedBossWave;
    /// <summary>
    /// Starts at the limit, so no chest can drop candies until chestCandyDropTimer has filled for
    /// the first time.
    /// </summary>
    int chestsThatHadDroppedLoot = CHEST_CANDY_DROP_AMOUNT;

    /// <summary>When each boss came last: some don't come again soon.</summary>
    readonly Dictionary<string, float> bossTimes = [];

    public int totWave { get; private set; }
    public float timeLeftBoss { get; private set; }

    /// <summary>The boss was too strong: the last wave before it repeats until the player tries again.</summary>
    public bool hasComeFromBoss { get; private set; }
    public string bossName { get; private set; } = "";

    public static int GetStageNo(int totWave) => totWave / NUM_WAVES_PER_STAGE;
    public static int GetWaveNo(int totWave) => totWave % NUM_WAVES_PER_STAGE;
    /// <summary>
    /// Wave 0, before the first fight, also counts as a boss wave. A new run therefore waits
    /// DUR_AFTER_BOSS, and its first advance passes through the steps that follow a boss.
    /// </summary>
    public static bool IsBossWave(int totWave) => GetWaveNo(totWave) == 0;
    /// <summary>
    /// Every fifth boss is epic: wave 55 is stage 5, wave 110 stage 10.
    /// </summary>
    public static bool IsBossEpicWave(int totWave) => IsBossWave(totWave) && GetStageNo(totWave) % STAGES_PER_EPIC_BOSS == 0;

    public override void Init(World world)
    {
        base.Init(world);
        doesUpdateInBg = hasRing = heroesCanRevive = true;
        (numHeroesMin, numHeroesMax) = (0, 5);
        buffDataReviveInvulnerability = new BuffDataInvulnerability { id = BuffIds.Invulnerability5, dur = 5, visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY };
        InitData();
    }

    void InitData()
    {
        const int passes = 100, passesWithSkillPoints = 7;
        for (var pass = 0; pass < passes; pass++)
        {
            // The order in this list is the order of the milestones, because stage and cost below
            // come from the place. Five per pass while skill points are given, then four, make 407
            // in all.
            allUpgrades.AddRange([new ChallengeUpgradeDamageTotem(2), new ChallengeUpgradeGold(2), new ChallengeUpgradeDamage(2),
                new ChallengeUpgradeHealth(2)]);
            if (pass < passesWithSkillPoints) allUpgrades.Add(new ChallengeUpgradeSkillPoints(2));
        }
        foreach (var (i, upgrade) in allUpgrades.Index())
        {
            // The first needs stage 10 and costs 50 * 1.185^10, about 273; the second needs stage
            // 20. Skill points, fifth in their pass, come at stages 50, 100 and so on up to 350.
            upgrade.stageReq = 10 * (i + 1);
            upgrade.cost = 50 * GameMath.PowInt(1.185, upgrade.stageReq);
        }
    }

    protected override void SetEnvironments()
    {
        var (chest, epicOrc, epicMagolis) = (CreateChest(), CreateEpicBossOrc(), CreateEpicBossMagolis());
        // The same boss objects serve several environments. ChooseBoss remembers bosses by name,
        // so a pause goes on when the run moves elsewhere.
        var (human, elf, dwarf) = (CreateBossHuman(), CreateBossElf(), CreateBossDwarf());
        List<EnemyDataBase> humans = [CreateHumanSemiCorrupted(), CreateHumanCorrupted(), CreateRegularBandit()];
        List<EnemyDataBase> elves = [CreateElfCorrupted(), CreateElfSemiCorrupted(), CreateRegularWolf()];
        List<EnemyDataBase> dwarves = [CreateDwarfSemiCorrupted(), CreateDwarfCorrupted()];
        List<EnemyDataBase> beasts = [CreateRegularSpider(), CreateRegularBat(), CreateRegularMagolies()];

        void Add(Environment.Bg bg, List<EnemyDataBase> regular, EnemyDataBase epic, params List<EnemyDataBase> bosses) =>
            allEnvironments.Add(new Environment(bg, regular, bosses, [epic], chest));

        Add(Environment.Bg.VILLAGE, humans, epicOrc, human);
        Add(Environment.Bg.FOREST, elves, epicOrc, elf);
        Add(Environment.Bg.DEAD_LAND, dwarves, epicMagolis, dwarf);
        Add(Environment.Bg.DUNGEON, dwarves, epicMagolis, dwarf);
        Add(Environment.Bg.DESERT, humans, epicOrc, human);
        Add(Environment.Bg.LAVA, beasts, epicMagolis, CreateBossOrc(), human, dwarf, elf);
        activeEnv = allEnvironments[0];
    }

    /// <summary>
    /// Each environment lasts 30 * 11 = 330 waves, and after the last the first returns.
    /// Subtracting 1 keeps a closing boss in its own environment: wave 330 gives 329 / 330 = 0,
    /// wave 331 gives 1. Max covers wave 0.
    /// </summary>
    Environment GetEnvironment(int totWave) =>
        allEnvironments[Math.Max(0, totWave - 1) / (NUM_STAGES_PER_ENV_CHANGE * NUM_WAVES_PER_STAGE) % allEnvironments.Count];

    /// <summary>Where the next stage lies.</summary>
    public Environment nextEnv => GetEnvironment(totWave + NUM_WAVES_PER_STAGE);

    /// <summary>
    /// bossClock and bossTimes aren't touched, so the pause of a boss carries over into the next
    /// run.
    /// </summary>
    public override void Reset()
    {
        base.Reset();
        waveTotHealthMax = 0;
        totWave = 0;
        timeCounterWithoutAliveEnemy = timeLeftBoss = 0;
        hasComeFromBoss = false;
        enemies.Clear();
        activeEnv = allEnvironments[0];
    }

    public override void Prestige()
    {
        base.Prestige();
        enemies.Clear();
        totWave = 0;
    }

    // ---------------------------------------------------------------- the step

    public override void Update(float dt, float unwarpedDt)
    {
        stageFinishTimer += dt;
        JumpStages();
        UpdateEnemies(dt);
        goToBossCooldown -= dt;
        bossClock += unwarpedDt;
        // The timer stops once it is full. At that moment the counter returns to 0, and the next
        // five chests can drop candies.
        if (chestCandyDropTimer < CHEST_CANDY_DROP_PERIOD)
        {
            chestCandyDropTimer += unwarpedDt;
            if (chestCandyDropTimer >= CHEST_CANDY_DROP_PERIOD) chestsThatHadDroppedLoot = 0;
        }

        if (IsThereAliveEnemy())
        {
            // Once the boss is dead or leaving, its clock is cleared even if its companions still
            // fight.
            if (!IsThereAliveNonleavingBoss()) timeLeftBoss = 0;
            else if ((timeLeftBoss -= dt) <= 0) LeaveBoss();
            return;
        }
        timeLeftBoss = 0;
        var tutorial = world.currentSim.tutorial;
        if (world.isRainingGlory || tutorial.IsPaused()) return;
        // spawnRatio shortens the wait: at 2, the 0.1 seconds before a regular wave pass in 0.05.
        timeCounterWithoutAliveEnemy += dt * spawnRatio;
        // Read before AdvanceWave changes totWave, so here and below it speaks of the wave that
        // has just ended.
        var isBossWave = IsBossWave(totWave);
        if (timeCounterWithoutAliveEnemy >= (isBossWave ? DUR_AFTER_BOSS : DUR_BEFORE_ENEMY_SPAWN_WAVE) || tutorial.ShouldEnemiesSpawnWithoutWaiting())
        {
            timeCounterWithoutAliveEnemy = 0;
            justFinishedBossWave = isBossWave;
            AdvanceWave(true);
            justFinishedBossWave = false;
        }
        if (isBossWave) return;
        // The tutorial overrides the counter: it either holds the run at wave 1 or, in FIGHT_HERO,
        // lifts it to wave 10, so that the next advance leads to the first boss.
        if (!tutorial.ShouldIncrementTotWave()) totWave = 1;
        else if (tutorial.first == TutorialManager.First.FIGHT_HERO && totWave < NUM_WAVES_PER_STAGE - 1) totWave = NUM_WAVES_PER_STAGE - 1;
    }

    /// <summary>Artifacts let a run begin far ahead. The stages between aren't fought.</summary>
    void JumpStages()
    {
        var target = world.universalBonus.stagesToJumpInAdventure;
        // canProgressStage matters for the loop too: without it AdvanceWave would leave totWave as
        // it is, and the loop would never end.
        if (state != State.ACTION || GetStageNumber() >= target || !world.canProgressStage) return;
        // A boss that was left would hold the run where it is.
        hasComeFromBoss = false;
        double goldOfLastWave;
        int stage;
        // The stage is read before the advance, so the loop ends after leaving the boss of the
        // target stage. With a target of 5 the last wave passed is 55 and the run stands at 56.
        // Only the gold of that last wave is paid, and it must be read before the enemies are
        // cleared.
        do
        {
            stage = GetStageNumber();
            goldOfLastWave = GetTotalGoldOfWave();
            enemies.Clear();
            AdvanceWave(false);
        }
        while (stage < target);
        world.RainGold(goldOfLastWave);
    }

    void AdvanceWave(bool triggerEvents)
    {
        // After a retreat from a boss, or when progress is barred, the counter stands still and
        // the same wave is created again.
        if (!hasComeFromBoss && world.canProgressStage)
        {
            var old = totWave++;
            if (triggerEvents && IsBossWave(old)) SkipStages();
            // Rolled only if the new wave isn't a boss, so chance never skips a boss: from wave 9
            // the run can reach 11, but from 10 it goes just to 11.
            if (triggerEvents && !IsBossWave(totWave) && world.random.GetProbabilityOutcome(world.universalBonus.waveSkipChanceAdd)) totWave++;
            // Looked up after the skips, because they can carry the run into another environment.
            var env = GetEnvironment(totWave);
            if (env != GetEnvironment(old))
            {
                activeEnv = env;
                world.OnEnvironmentIsToChange();
            }
        }
        CreateNewEnemies();
        if (!triggerEvents) return;
        OnNewWave();
        if (justFinishedBossWave) OnStageFinished();
        if (GetWaveNumber() == 1) world.shouldSoftSave = true;
    }

    void SkipStages()
    {
        // stageFinishTimer still holds the time of the stage just finished; OnStageFinished clears
        // it later in the same advance.
        if (world.universalBonus.stageSkipPair is not { } pairs || pairs.GetSkipCountForRecord(stageFinishTimer, GetStageNumber()) is not (var count and > 0))
            return;
        // Whole stages keep the place within the stage: wave 12 with a count of 2 becomes 34,
        // again wave 1.
        totWave += NUM_WAVES_PER_STAGE * count;
        world.skippedStageNo = count;
        world.Did(Deed.PassStage, count);
    }

    void OnStageFinished()
    {
        OnNewStage();
        stageFinishTimer = 0;
        var stage = GetStageNumber();
        if (stage > world.currentSim.maxStagePrestigedAt && trackedStages.Contains(stage)) world.currentSim.outbox.log.Add($"Stage reached {stage}");
    }

    // ---------------------------------------------------------------- the wave

    void CreateNewEnemies()
    {
        // Wave 0 has no enemies of its own and would count as a boss wave, so it becomes 1 before
        // stage and power are read.
        if (totWave < 1) totWave = 1;
        var stage = GetStageNumber();
        var power = GetEnemyPower(totWave);
        // What the wave may spend on regular enemies: 1.8 at stage 0, 11.3 at stage 19, and 1.8
        // again at stage 20. A boss pays its own weight first, and a wave with chests gets nothing
        // more.
        var budget = 0.5f * (stage % 20) + 1.8f;
        List<Enemy> wave = [];
        if (IsBossWave(totWave))
        {
            timeLeftBoss = GetBossDuration();
            var boss = ChooseBoss(stage, out var mythstones);
            wave.Add(new Enemy(boss, power, world) { mythstone = mythstones });
            bossName = boss.name;
            budget -= boss.spawnWeight;
        }
        else if (AddChests(wave, power)) budget = 0;
        AddRegularEnemies(wave, budget, power);
        Place(wave, spawnRatio);
    }

    bool AddChests(List<Enemy> wave, double power)
    {
        if (activeEnv.enemyChest is not { } chest || world.currentSim.tutorial.first != TutorialManager.First.FIN) return false;
        // A raid is rolled only in the wave right after a boss, and first; the ordinary chance for
        // a single chest counts only if it fails.
        var isRaid = totWave >= FIRST_RAID_WAVE && justFinishedBossWave && world.random.GetProbabilityOutcome(GetRaidChestChance());
        if (!isRaid && !world.random.GetProbabilityOutcome(GetChestChance())) return false;
        // The first two chests of a raid make no spawn sound. The candy counter rises as chests
        // are created, not as they die, so chests that nobody kills use up places too.
        for (var count = isRaid ? MAX_ENEMIES : 1; count > 0; count--)
            wave.Add(new Enemy(chest, power, world)
            {
                isChestRaid = isRaid, doNotPlaySpawnSound = isRaid && wave.Count < 2, canDropCandies = chestsThatHadDroppedLoot++ < CHEST_CANDY_DROP_AMOUNT,
            });
        return true;
    }

    EnemyDataBase ChooseBoss(int stage, out double mythstones)
    {
        mythstones = 0;
        var sim = world.currentSim;
        if (IsBossEpicWave(totWave))
        {
            // Without a prestige an epic boss carries no mythstones. While the artifacts tab is at
            // BEFORE_BEGIN it carries exactly the cost of a craft.
            if (sim.numPrestiges >= 1)
                mythstones = sim.tutorial.artifactsTab == TutorialManager.ArtifactsTab.BEFORE_BEGIN ? sim.artifactsManager.GetCraftCost()
                    : world.GetEpicBossMythstoneDrop(stage);
            return world.random.GetRandomListElement(activeEnv.enemiesEpic);
        }
        // A boss that has never come counts as seen at time 0, so one with a pause of 100 can't
        // appear before bossClock reaches 100. Epic bosses aren't recorded here.
        List<EnemyDataBase> candidates =
            [.. activeEnv.enemiesBoss.Where(boss => bossClock - bossTimes.GetValueOrDefault(boss.name) >= boss.spawnPause)];
        var chosen = world.random.GetRandomListElement(candidates);
        bossTimes[chosen.name] = bossClock;
        return chosen;
    }

    float GetRaidChestChance() => world.raidChestDisabled ? 0 : world.universalBonus.treasureRaidChance;
    float GetChestChance() =>
        world.currentSim.host.titleData.goblinChestAppear * world.universalBonus.chestChanceFactor * (1 + world.buffTotalEffect.chestChanceAdd);

    internal void OnChestKilled()
    {
        // Only a full timer restarts, so killing more chests during the period doesn't lengthen
        // it.
        if (chestCandyDropTimer >= CHEST_CANDY_DROP_PERIOD) chestCandyDropTimer = 0;
    }

    // ---------------------------------------------------------------- the boss

    public float GetBossDuration() => durBossBattle + world.universalBonus.bossTimeAdd;
    public override float GetBossTimeRatio() => timeLeftBoss / GetBossDuration();
    public override float GetBossTimePassed() => GetBossDuration() - timeLeftBoss;
    /// <summary>
    /// May go below zero; the next Update then makes the boss leave if it is still alive.
    /// </summary>
    public void DecreaseTimeLeftBoss(float seconds) => timeLeftBoss -= seconds;

    public bool IsThereAliveNonleavingBoss() => enemies.Exists(static enemy => enemy.IsBoss() && enemy.IsAlive() && !enemy.IsLeaving());
    public bool HasBoss() => enemies.Exists(static enemy => enemy.IsBoss());
    public bool HasEpicBoss() => IsBossEpicWave(totWave) && HasBoss();

    public override bool CanLeaveBoss() => IsBossWave(totWave) && IsThereAliveNonleavingBoss();

    public override void LeaveBoss()
    {
        enemies.Find(static enemy => enemy.IsBoss())?.Leave();
        // Together with the step back this makes the last regular wave repeat: from boss wave 22
        // the run returns to 21, and AdvanceWave holds it there.
        hasComeFromBoss = true;
        totWave--;
        world.AddSoundEvent(new SoundEventSound(SoundType.UI, "", false, 0, new SoundDelayed(0.1f, "uiLeaveBoss", 1)));
    }

    public override bool CanGoToBoss() => hasComeFromBoss && goToBossCooldown <= 0 && !IsThereAliveNonleavingBoss();

    public override void GoToBoss()
    {
        enemies.Clear();
        hasComeFromBoss = false;
        goToBossCooldown = GO_TO_BOSS_COOLDOWN_MAX;
        // Undoes the step back of LeaveBoss, from 21 to 22, and so is only right when CanGoToBoss
        // holds. It bypasses AdvanceWave, so nothing is skipped and OnNewWave isn't called.
        totWave++;
        CreateNewEnemies();
        world.currentSim.tutorial.PressedFightBossButton();
    }

    // ---------------------------------------------------------------- progress

    public override bool HasWaveProgression() => true;
    public override int GetTotWave() => totWave;
    public override int GetStageNumber() => GetStageNo(totWave);
    public override int GetWaveNumber() => GetWaveNo(totWave);
    public override bool HasTargetTotWave() => false;
    /// <summary>
    /// Power is the stage number, equal for all waves that share it; a boss already has that of the
    /// stage it opens.
    /// </summary>
    public override double GetEnemyPower(int totalWave) => GetStageNo(totalWave);

    public override string GetWaveName() => IsBossWave(totWave)
        ? LM.Get(IsBossEpicWave(totWave) ? "UI_BOSS_EPIC" : "UI_BOSS")
        : LM.GetFormat("UI_WAVE_X", GetWaveNumber(), NUM_WAVES_PER_STAGE - 1);

    public override StringBuilder GetWaveProgress(StringBuilder builder) => IsBossWave(totWave)
        ? builder.Append(LM.Get("UI_BOSS"))
        : builder.Append(GetWaveNumber()).Append('/').Append(NUM_WAVES_PER_STAGE - 1);

    public override void LoadTotWave(int newTotWave)
    {
        enemies.Clear();
        totWave = newTotWave;
        // Must be set before CreateNewEnemies, which picks bosses and chests from it.
        activeEnv = GetEnvironment(newTotWave);
        timeLeftBoss = 0;
        hasComeFromBoss = false;
        if (!world.currentSim.tutorial.IsPaused()) CreateNewEnemies();
    }

    // ---------------------------------------------------------------- prestige

    public override bool CanPrestigeNowExceptRainingGlory() => totWave >= minTotWaveForPrestige;
    public override int GetPrestigeReqStageNo() => minTotWaveForPrestige / NUM_WAVES_PER_STAGE;

    public override double GetNumMythstonesOnPrestigePure()
    {
        // On a boss wave the stage number already includes the boss still being fought: wave 880
        // gives 79, wave 881 gives 80.
        var bossesBeaten = GetStageNumber() - (IsBossWave(totWave) ? 1 : 0);
        // At 80 bosses the power is 1, giving 80. At 100 it is 1.03^10, about 1.344, giving 134.
        return Math.Floor(Math.Pow(1.03, (bossesBeaten - NUM_STAGES_REQUIRED_FOR_PRESTIGE) * 0.5) * bossesBeaten);
    }

    public override double GetNumMythstonesOnPrestige() => GetNumMythstonesOnPrestigePure() * world.universalBonus.prestigeMythFactor;
    public override double GetNumMythstonesOnPrestigeArtifactBonus() => GetNumMythstonesOnPrestige() - GetNumMythstonesOnPrestigePure();
}
