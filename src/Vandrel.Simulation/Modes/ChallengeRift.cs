/*
 * Runs a timed rift in which wave follows wave until targetTotWaveNo is passed or the clock of the
 * base class runs out. Init takes duration and team size from riftData, Reset empties the lists of
 * the run, and OnSetupComplete then applies effects and curses. Update moves enemies and clock
 * through base.Update, lets curses grow and fall, opens the next wave once the field is clear and
 * advances the draft; after a win it only calls Finish. Charms and curses exist twice, as data in
 * the active lists and as behaviour in the buff lists, joined by enchantmentData.
 */
namespace Vandrel.Simulation;

/// <summary>A run through a rift: waves against the clock, under rules of its own and with charms that the player picks on the way.</summary>
public sealed class ChallengeRift(RiftData riftData) : ChallengeWithTime
{
    /// <summary>
    /// Turns a rate per minute into one per second: at 2 per minute, a step of one second adds 2 /
    /// 60, so a curse grows every 30 seconds.
    /// </summary>
    const float MINUTES_PER_SECOND = 1 / 60f;
    const int WAVE_OF_FORCED_DRAFT = 10, WAVES_PER_BOSS = 10;
    const float SPAWN_SPEED = 2.2f;

    public RiftData riftData { get; } = riftData;
    public int id => riftData.id;

    /// <summary>As players count them. A cursed gate keeps that of the gate that it copies.</summary>
    public int number => riftData.index + 1;
    public int discoveryIndex => riftData.discovery;
    public bool IsCursed => riftData.cursesSetup != null;
    public int targetTotWaveNo { get; } = riftData.setup.numWaves;
    public int heroStartLevel { get; } = riftData.startLevel;
    public bool isBossRift { get; } = riftData.effects.Any(effect => effect is RiftEffectBoss);

    /// <summary>Dust for each win after the first.</summary>
    public double riftPointReward { get; } = RiftFactory.GetDust(riftData.index) * riftData.rewardFactor * riftData.setup.rewardMul;
    public double baseEnemyPower { get; } = RiftFactory.GetBaseEnemyPower(riftData);
    /// <summary>
    /// The difficulty level scales the step between waves: at difLevel 50 the factor is 1 + 0.6, so
    /// enemies gain 1.6 times diffPerWave with each wave.
    /// </summary>
    public double incEnemyPowerPerWave { get; } = riftData.setup.diffPerWave * (1 + 0.012 * riftData.difLevel);

    /// <summary>
    /// Keeps the win from being reported again, since Update calls Finish in each step while the
    /// state stays WON. AdvanceWave clears it at the moment of winning.
    /// </summary>
    bool rewardGiven;

    /// <summary>The best time in seconds.</summary>
    public double finishingRecord { get; internal set; } = double.PositiveInfinity;
    public Listeners<RiftEffect> riftEffects { get; } = [.. riftData.effects];
    /// <summary>
    /// Built at the first access, because a property initializer can't pass this.
    /// </summary>
    public CharmDraft draft => field ??= new(this);
    public List<CharmEffectData> activeCharmEffects { get; } = [];
    public List<CurseEffectData> activeCurseEffects { get; } = [];

    /// <summary>Fills until the next curse grows.</summary>
    public float curseProgress { get; internal set; }

    /// <summary>Who grows then, by its place among the current curses; -1 for none.</summary>
    public int curseSpawnIndex { get; internal set; }
    public Listeners<CharmBuff> charmBuffs { get; } = [];
    public Listeners<CurseBuff> curseBuffs { get; } = [];

    /// <summary>Charms and curses, in the order in which they hear of events.</summary>
    public Listeners<EnchantmentBuff> allEnchantments { get; } = [];

    public override void Init(World world)
    {
        base.Init(world);
        (dur, numHeroesMin, numHeroesMax) = (riftData.setup.duration, riftData.numHeroes, riftData.numHeroes);
    }

    protected override void SetEnvironments()
    {
        allEnvironments.Add(RiftFactory.CreateEnvironment(riftData));
        activeEnv = allEnvironments[0];
    }

    /// <summary>
    /// curseSpawnIndex keeps its old value here. That does no harm to GrowCurses, which returns
    /// while the list of curses is empty, and OnSetupComplete sets the index anew for a cursed
    /// rift.
    /// </summary>
    public override void Reset()
    {
        base.Reset();
        activeCharmEffects.Clear();
        activeCurseEffects.Clear();
        charmBuffs.Clear();
        curseBuffs.Clear();
        allEnchantments.Clear();
        curseProgress = 0;
    }

    public override void OnSetupComplete(TotemDataBase? totem, List<Rune> wornRunes, IReadOnlyList<HeroDataBase> heroesData, List<Gear> gears)
    {
        foreach (var effect in riftEffects) effect.OnRiftSetup(world, this, totem, wornRunes, heroesData, gears);
        draft.Reset();
        if (IsCursed)
        {
            foreach (var curse in world.currentSim.rifts.GetCurrentCurses())
            {
                // Must come before the curse is applied, because Welcome hands the level of the
                // data on to the buff. Level 0 is the lowest that acts; -1 means asleep.
                curse.level = 0;
                AddCurseEffect(curse);
            }
            curseSpawnIndex = 0;
            // The search begins one place after the index, so with three curses that can grow the
            // order is 1, 2, 0. If none can grow the result is -1 and GrowCurses does nothing.
            curseSpawnIndex = GetNextCurseSpawnIndex();
        }
        base.OnSetupComplete(totem, wornRunes, heroesData, gears);
    }

    // ---------------------------------------------------------------- the run

    public override void Update(float dt, float unwarpedDt)
    {
        // base.Update returns at once unless the state is ACTION, so a won run needs a path of its
        // own.
        if (state == State.WON)
        {
            Finish(dt);
            return;
        }
        // Nobody loses because the last boss takes its time to fall.
        timerPaused = totWave >= targetTotWaveNo - 1 && GetLastBoss() is { } boss && boss.IsDead();
        base.Update(dt, unwarpedDt);
        // base.Update may just have ended the run because the time was up; then no curse may grow
        // and no wave may start.
        if (state != State.ACTION) return;
        GrowCurses(dt);
        DispelCurses();
        // A boss that is dead but still in the list holds back the next wave until it is gone.
        if (!IsThereAliveEnemy() && GetLastBoss() == null) AdvanceWave();
        draft.Update(world.buffTotalEffect.charmSelectionTimerFactor * dt);
    }

    /// <summary>
    /// Finds the boss by its isInmuneWithMinions flag, dead or alive; callers that care check
    /// IsDead themselves.
    /// </summary>
    Enemy? GetLastBoss()
    {
        foreach (var enemy in enemies)
            if (enemy.dataBase.isInmuneWithMinions) return enemy;
        return null;
    }

    void AdvanceWave()
    {
        // Reset leaves 0, so the first step without enemies opens wave 1. The win comes one past
        // the target: with 30 waves, the step to 31 sets WON and creates no enemies, though
        // OnNewWave has still run.
        totWave++;
        OnNewWave();
        if (totWave <= targetTotWaveNo) CreateNewEnemies();
        else
        {
            (state, rewardGiven) = (State.WON, false);
            // The record starts at infinity, so the first win sets it and later ones only lower
            // it.
            finishingRecord = Math.Min(finishingRecord, timeCounter);
        }
        if (riftData.index == 0 && totWave == WAVE_OF_FORCED_DRAFT) draft.HurryFirst();
    }

    void Finish(float dt)
    {
        if (GetLastBoss() != null)
        {
            UpdateEnemies(dt);
            return;
        }
        if (!rewardGiven)
        {
            rewardGiven = true;
            world.OnRiftWon();
        }
        else enemies.RemoveAll(static enemy => enemy.IsAlive());
    }

    protected override void OnNewWave()
    {
        base.OnNewWave();
        foreach (var enchantment in allEnchantments) enchantment.OnWavePassed();
        // Waves and time fill the same meter. GrowCurses spends it later, one level per step.
        if (riftData.cursesSetup is { } curses) curseProgress += curses.progressPerWave;
    }

    /// <summary>
    /// The count rises by one every five waves and then wraps. With a minimum of 2 and a maximum of
    /// 5, waves 1 to 4 have 2 enemies, 5 to 9 have 3, 10 to 14 have 4, and wave 15 is back at 2.
    /// </summary>
    public int GetNumEnemies(int totWave) =>
        riftData.enemySet.numEnemiesMin + totWave / 5 % (riftData.enemySet.numEnemiesMax - riftData.enemySet.numEnemiesMin);

    protected override void CreateNewEnemies()
    {
        var isBossWave = isBossRift && totWave % WAVES_PER_BOSS == 0;
        var isBossAlone = isBossWave && activeEnv.dontSpawnRegularEnemiesWithBoss;
        var power = 2 * GetEnemyPower(totWave);
        List<Enemy> wave = [];
        if (isBossWave) wave.Add(new Enemy(world.random.GetRandomListElement(activeEnv.enemiesBoss), power + 0.3, world));
        // The boss takes one of the places: a count of 4 gives a boss and three others. A boss
        // that stands alone already fills its count of 1, so the loop adds nobody.
        for (var count = isBossAlone ? 1 : GetNumEnemies(totWave); wave.Count < count;)
            wave.Add(new Enemy(world.random.GetRandomListElement(activeEnv.enemiesRegular), power, world));
        // The last argument goes by the size of the wave, so three enemies give 2; a lone boss
        // gets the last index of world.enemyPoses instead.
        Place(wave, SPAWN_SPEED, isBossAlone ? world.enemyPoses.Length - 1 : wave.Count - 1);
    }

    internal void Play(string clip, string by) => world.Play(by, new SoundSimple(clip, 1));

    // ---------------------------------------------------------------- charms

    public void AddCharmEffect(CharmEffectData charm)
    {
        charm.Apply(this);
        activeCharmEffects.Add(charm);
    }

    /// <summary>A charm's level has changed. Each goes on where it was.</summary>
    public void RecalculateCharmBuffStats()
    {
        // Taken before the lists are emptied and given back by place, so it relies on Apply adding
        // the buffs again in the order of activeCharmEffects.
        float[] progress = [.. charmBuffs.Select(charm => charm.progress)];
        charmBuffs.Clear();
        allEnchantments.Clear();
        foreach (var curse in curseBuffs) allEnchantments.Add(curse);
        // Calls Apply directly, because AddCharmEffect would add to the very list that is being
        // walked.
        foreach (var charm in activeCharmEffects) charm.Apply(this);
        for (var i = 0; i < progress.Length && i < charmBuffs.Count; i++) charmBuffs[i].progress = progress[i];
    }

    // ---------------------------------------------------------------- curses

    public void AddCurseEffect(CurseEffectData curse)
    {
        curse.Apply(this);
        activeCurseEffects.Add(curse);
    }

    void GrowCurses(float dt)
    {
        // An index of -1 means that no curse can grow, and an index past the end can be left over
        // from an earlier run.
        if (riftData.cursesSetup is not { } curses || curseSpawnIndex < 0 || curseSpawnIndex >= activeCurseEffects.Count) return;
        curseProgress += curses.progressPerMinute * dt * MINUTES_PER_SECOND;
        if (curseProgress < 1) return;
        // The surplus is kept: 1.25 becomes 0.25. If 1 or more is left, the next curse in turn
        // grows in the following step.
        curseProgress--;
        var curse = activeCurseEffects[curseSpawnIndex];
        // First throws when nothing matches, so applying a curse has to register a buff with the
        // same data object.
        var buff = curseBuffs.First(buff => buff.enchantmentData == curse);
        buff.SetLevel(++curse.level);
        buff.sinceStrike = 0;
        // Reaching 0 means that it was asleep at -1, so it must be woken. At higher levels the
        // state stays, so that a dispel still waiting for DispelCurses isn't lost.
        if (curse.level == 0) buff.state = EnchantmentBuffState.ACTIVE;
        curseSpawnIndex = GetNextCurseSpawnIndex();
        Play($"curseAppear.{curse.BaseData.keyWord}", "curses");
    }

    /// <summary>They grow in turn, but for those that have no levels.</summary>
    int GetNextCurseSpawnIndex()
    {
        // The last step comes back to the current curse, so a single one that can grow keeps its
        // turn.
        for (var step = 1; step <= activeCurseEffects.Count; step++)
            if ((curseSpawnIndex + step) % activeCurseEffects.Count is var next && !activeCurseEffects[next].BaseData.isPermanent) return next;
        return -1;
    }

    public override bool AreRepeatedHeroesAllowed() => IsCursed && world.currentSim.rifts.currentCurses.Contains(CurseIds.GhostlyHeroes);

    // ---------------------------------------------------------------- rules, charms and curses

    /// <summary>They act before the units.</summary>
    internal void UpdateEffects(float dt)
    {
        foreach (var effect in riftEffects) effect.Apply(world, dt);
        // Counted before the buffs update, so that they see the time with this step included. It
        // also runs for sleeping curses, which the last loop leaves out.
        foreach (var enchantment in allEnchantments) enchantment.sinceStrike += dt;
        foreach (var charm in charmBuffs) charm.Update(dt);
        foreach (var curse in curseBuffs)
            if (curse.state != EnchantmentBuffState.INACTIVE) curse.Update(dt);
    }

    public void AddCharmBuff(CharmBuff buff)
    {
        Welcome(buff);
        charmBuffs.Add(buff);
        allEnchantments.Add(buff);
    }

    /// <summary>A curse acts once. If it comes again, the new behaviour goes on where the old one was.</summary>
    public void AddCurseBuff(CurseBuff buff)
    {
        Welcome(buff);
        if (curseBuffs.FirstOrDefault(other => other.enchantmentData == buff.enchantmentData) is { } old)
        {
            buff.progress = old.progress;
            curseBuffs.Replace(old, buff);
            allEnchantments.Replace(old, buff);
            return;
        }
        curseBuffs.Add(buff);
        allEnchantments.Add(buff);
    }

    void Welcome(EnchantmentBuff buff)
    {
        // World and level are set before the buff enters a list, so nothing that walks the lists
        // meets it half prepared.
        buff.world = world;
        buff.SetLevel(buff.enchantmentData.level);
    }

    /// <summary>A curse whose events have all happened falls by a level. Below the first one it sleeps until it grows again.</summary>
    void DispelCurses()
    {
        var count = 0;
        foreach (var curse in curseBuffs)
        {
            var data = curse.enchantmentData;
            // Sleeping curses stay INACTIVE below level 0; without this check they would fall
            // further in every step.
            if (data.level < 0) continue;
            if (curse.state == EnchantmentBuffState.INACTIVE)
            {
                count++;
                curse.progress = 0;
                // A curse at level 2 falls to 1 and is made active again below. One at level 0
                // falls to -1 and stays INACTIVE until GrowCurses wakes it.
                if (--data.level < 0) continue;
                curse.SetLevel(data.level);
            }
            curse.state = EnchantmentBuffState.ACTIVE;
        }
        if (count == 0) return;
        // Runs after all levels are settled. If two curses fell in this step, each one that is
        // awake hears of it twice, including one that has just fallen but still acts.
        for (; count > 0; count--)
            foreach (var curse in curseBuffs)
                if (curse.state != EnchantmentBuffState.INACTIVE) curse.OnCurseDispelled();
        Play("curseDispel", "curses");
    }

    public List<CharmBuff> GetCharmsThatAreNotAlwaysActive() => [.. charmBuffs.Where(static charm => charm is not CharmBuffPermanent)];

    /// <summary>
    /// Replaces the base's report to the world with those for rifts. Abandon shares only the second
    /// one, so OnRiftLost is kept for runs whose time ran out.
    /// </summary>
    protected override void OnChallengeLost()
    {
        world.OnRiftLost();
        world.OnRiftNoCompleted(id);
    }

    public override void Abandon()
    {
        base.Abandon();
        world.OnRiftNoCompleted(id);
    }

    public override bool ShouldWaitToFinish() => enemies.Count > 0;
    public override int GetTargetTotWave() => targetTotWaveNo;
    public override double GetEnemyPower(int totalWave) => baseEnemyPower + incEnemyPowerPerWave * totalWave;
}
