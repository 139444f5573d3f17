/*
 * Keeps the state and the enemies of one run, and gives derived modes the tools to build waves.
 * Init ties it to a world and must come first; OnSetupComplete then moves it from SETUP to ACTION,
 * and the mode's own Update drives it. A mode can fill a list with AddRegularEnemies and hand it
 * to Place, which puts the enemies on the field and ends in OnNewEnemies, where stats and total
 * health are renewed. UpdateEnemies moves them on and takes out those that are finished.
 */
using System.Numerics;
using System.Text;

namespace Vandrel.Simulation;

/// <summary>The rules of one run: its waves, when they come, and how the run ends. Each game mode derives its own.</summary>
public abstract class Challenge
{
    public enum State { SETUP, ACTION, WON, LOST }

    /// <summary>
    /// The normal ratio holds for players with 0 to 2 prestiges, the fast one from the third on;
    /// spawnRatio chooses.
    /// </summary>
    public const float FAST_SPAWN_RATIO = 3.2f, NORMAL_SPAWN_RATIO = 1.95f;

    protected const int MAX_ENEMIES = 5;
    const int PRESTIGES_FOR_FAST_SPAWN = 3;
    const float MINION_SPAWN_SPEED = 2.2f, SPREAD = 0.05f, WALK_IN = 0.75f, SPAWN_PAUSE = 0.1f;

    public State state { get; internal set; }
    /// <summary>
    /// Null until Init has run, although its type doesn't say so.
    /// </summary>
    public World world { get; private set; } = null!;

    /// <summary>Goes on while another mode is shown, and while the game is closed.</summary>
    public bool doesUpdateInBg { get; protected set; }
    public bool hasRing { get; protected set; }
    public int numHeroesMin { get; protected set; }
    public int numHeroesMax { get; protected set; }
    public bool heroesCanRevive { get; protected set; }
    public BuffDataInvulnerability? buffDataReviveInvulnerability { get; protected set; }
    public List<Environment> allEnvironments { get; } = [];
    public Environment activeEnv { get; protected set; } = null!;
    public List<Enemy> enemies { get; } = [];
    /// <summary>
    /// Set by OnNewEnemies only. Deaths don't lower it until enemies are added again.
    /// </summary>
    public double waveTotHealthMax { get; protected set; }
    public List<ChallengeUpgrade> allUpgrades { get; } = [];
    public ChallengeUpgradesTotal totalGainedUpgrades { get; } = new();

    /// <summary>
    /// SetEnvironments comes last because it needs the world in place and the old environments
    /// gone; whatever it added earlier would be cleared.
    /// </summary>
    public virtual void Init(World world)
    {
        this.world = world;
        enemies.Clear();
        allUpgrades.Clear();
        allEnvironments.Clear();
        totalGainedUpgrades.Init();
        SetEnvironments();
    }

    protected abstract void SetEnvironments();
    /// <summary>
    /// Changes only the state: enemies and gained upgrades stay unless an override clears them.
    /// </summary>
    public virtual void Reset() => state = State.SETUP;

    /// <summary>
    /// An override has to call this one or set ACTION itself. The arguments aren't used here; they
    /// are for the modes.
    /// </summary>
    public virtual void OnSetupComplete(TotemDataBase? totem, List<Rune> wornRunes, IReadOnlyList<HeroDataBase> heroesData, List<Gear> gears)
    {
        state = State.ACTION;
        world.visualEffects.Clear();
    }

    /// <param name="unwarpedDt">The frame's time, before the battle slows or hurries.</param>
    public abstract void Update(float dt, float unwarpedDt);

    public virtual bool ShouldWaitToFinish() => false;
    public virtual bool AreRepeatedHeroesAllowed() => false;
    public abstract bool HasWaveProgression();
    /// <summary>
    /// In this group, -1 says that a mode has no such value, so callers must not take it for a real
    /// wave or stage.
    /// </summary>
    public virtual int GetTotWave() => -1;
    public virtual int GetStageNumber() => -1;
    public virtual int GetWaveNumber() => -1;
    public virtual string GetWaveName() => "$NONE$";
    public virtual void LoadTotWave(int newTotWave) { }
    public abstract bool CanGoToBoss();
    public virtual void GoToBoss() { }
    public abstract bool CanLeaveBoss();
    public virtual void LeaveBoss() { }
    public virtual float GetBossTimeRatio() => -1;
    public virtual float GetBossTimePassed() => -1;
    public abstract bool HasTargetTotWave();
    public virtual int GetTargetTotWave() => -1;
    public abstract bool CanPrestigeNowExceptRainingGlory();
    public virtual int GetPrestigeReqStageNo() => -1;
    public virtual double GetNumMythstonesOnPrestige() => -1;
    public virtual double GetNumMythstonesOnPrestigePure() => -1;
    public virtual double GetNumMythstonesOnPrestigeArtifactBonus() => -1;
    public abstract StringBuilder GetWaveProgress(StringBuilder builder);
    public string GetWaveProgress() => GetWaveProgress(new StringBuilder()).ToString();

    /// <summary>
    /// Gives up the gained upgrades before the tutorial hears of it. Enemies on the field aren't
    /// touched here.
    /// </summary>
    public virtual void Prestige()
    {
        state = State.SETUP;
        totalGainedUpgrades.Init();
        world.currentSim.tutorial.OnPrestige();
    }

    public abstract double GetEnemyPower(int totalWave);

    protected virtual void OnNewWave()
    {
        world.totem?.OnNewWave();
        foreach (var hero in world.heroes) hero.OnNewWave();
    }

    protected void OnNewStage()
    {
        world.Did(Deed.PassStage);
        world.totem?.OnNewStage();
        foreach (var hero in world.heroes) hero.OnNewStage();
    }

    // ---------------------------------------------------------------- the wave

    protected float spawnRatio => world.currentSim.numPrestiges < PRESTIGES_FOR_FAST_SPAWN ? NORMAL_SPAWN_RATIO : FAST_SPAWN_RATIO;

    protected void UpdateEnemies(float dt)
    {
        // Runs backwards because RemoveFastAt moves the last enemy into the gap. If B of A, B, C,
        // D goes, D takes its place; D was already updated, and A is next, so nobody is skipped or
        // updated twice.
        for (var i = enemies.Count - 1; i >= 0; i--)
        {
            // A death may empty the field.
            if (i >= enemies.Count) continue;
            enemies[i].Update(dt, 0);
            // The count is checked again since the update just made may have shortened the list.
            if (i < enemies.Count && enemies[i].IsToBeRemoved()) enemies.RemoveFastAt(i);
        }
    }

    /// <summary>Neither a boss nor a clock waits for somebody who reads.</summary>
    public bool isHurried => this is ChallengeWithTime || enemies.Exists(static enemy => enemy.IsBoss());

    public bool IsThereAliveEnemy()
    {
        // A filled list isn't enough: the dead stay in it until IsToBeRemoved lets them go.
        for (var i = 0; i < enemies.Count; i++)
            if (enemies[i].IsAlive()) return true;
        return false;
    }

    public double GetTotalGoldOfWave()
    {
        var sum = 0.0;
        foreach (var enemy in enemies) sum += enemy.GetTotalLootToDrop();
        return sum;
    }

    /// <summary>After every change that adds enemies.</summary>
    public void OnNewEnemies()
    {
        // Stats come first, so that the sum below reads the maximum health of the newcomers as it
        // now stands.
        world.UpdateUnitStats(0);
        waveTotHealthMax = 0;
        foreach (var enemy in enemies)
            if (!enemy.IsDead()) waveTotHealthMax += enemy.GetHealthMax();
        world.totem?.OnNewEnemies();
        foreach (var hero in world.heroes) hero.OnNewEnemies();
        foreach (var boost in world.boosts)
            if (boost.timeLeft > 0) boost.OnNewEnemies(world);
    }

    /// <param name="minionIndex">From 1; 0 is the place of who summons.</param>
    public void SpawnOneMinion(EnemyDataBase minionData, int targetMinionsCount, int minionIndex, BuffData? spawnBuff)
    {
        // The power follows GetTotWave, which is -1 in a mode that doesn't override it.
        var minion = new Enemy(minionData, GetEnemyPower(GetTotWave()), world) { extraSpawnSpeed = MINION_SPAWN_SPEED };
        enemies.Add(minion);
        // Row n of enemyPoses serves n + 1 enemies. Two minions use row 2, with the summoner at 0
        // and themselves at 1 and 2. Equal start and end make a minion appear on the spot instead
        // of walking in.
        minion.pos = minion.posSpawnStart = minion.posSpawnEnd = Near(world.enemyPoses[targetMinionsCount][minionIndex]);
        minion.durSpawnNonexistent = 0;
        // Added before OnNewEnemies, so the stats computed there can include it.
        if (spawnBuff != null) minion.AddBuff(spawnBuff);
        OnNewEnemies();
    }

    Vector3 Near(Vector3 place) => place + new Vector3(world.random.GetRandomPointInUnitCircle() * SPREAD, 0);

    /// <summary>Fills a wave with random enemies as long as the budget pays for them.</summary>
    protected void AddRegularEnemies(List<Enemy> wave, float budget, double power)
    {
        // A copy, since candidates are struck off below and the environment must keep its own
        // list.
        List<EnemyDataBase> candidates = [.. activeEnv.enemiesRegular];
        var total = 0f;
        foreach (var candidate in candidates) total += candidate.spawnProb;
        while (wave.Count < MAX_ENEMIES && candidates.Count > 0)
        {
            // Draws by spawnProb. With 3 and 1, r = 3.5 leaves 0.5 after the first and lands on
            // the second. The walk stops at the last candidate, so rounding in the total can't
            // lead past the end.
            var r = world.random.GetRandomFloat(0, total);
            var at = 0;
            while (at < candidates.Count - 1 && (r -= candidates[at].spawnProb) >= 0) at++;
            var drawn = candidates[at];
            // The budget doesn't grow, so what is too dear now stays so. It leaves with its share
            // of the total, and the others are drawn in their old proportions. Enemies already in
            // the wave count towards MAX_ENEMIES.
            if (budget < drawn.spawnWeight)
            {
                candidates.RemoveAt(at);
                total -= drawn.spawnProb;
                continue;
            }
            wave.Add(new Enemy(drawn, power, world));
            budget -= drawn.spawnWeight;
        }
    }

    /// <summary>They arrive one after another, from the right; a boss drops in at its place.</summary>
    protected void Place(List<Enemy> wave, float extraSpawnSpeed) => Place(wave, extraSpawnSpeed, wave.Count - 1);

    /// <param name="formation">One for each number of enemies.</param>
    protected void Place(List<Enemy> wave, float extraSpawnSpeed, int formation)
    {
        for (var i = 0; i < wave.Count; i++)
        {
            var enemy = wave[i];
            // The row must hold at least as many places as the wave has enemies.
            enemy.posSpawnEnd = Near(world.enemyPoses[formation][i]);
            enemy.pos = enemy.posSpawnStart = enemy.posSpawnEnd + new Vector3(enemy.IsBoss() ? 0 : WALK_IN, 0, 0);
            // The first comes at once, the third after 0.2.
            enemy.durSpawnNonexistent = SPAWN_PAUSE * i;
            enemy.extraSpawnSpeed = extraSpawnSpeed;
        }
        // The wave has to be on the field before OnNewEnemies, which counts only what is in this
        // list.
        enemies.AddRange(wave);
        OnNewEnemies();
    }
}
