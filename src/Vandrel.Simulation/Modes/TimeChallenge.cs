using System.Text;

namespace Vandrel.Simulation;

/// <summary>A number of waves to clear in time.</summary>
/// <param name="id">Its place in the list.</param>
public sealed class TimeChallenge(int id, TimeChallengeRules rules) : ChallengeWithTime
{
    const int MINUTE = 60;

    public int id { get; } = id;
    public int numWaves => rules.numWaves;
    public int totWave { get; private set; }

    public override void Init(World world)
    {
        base.Init(world);
        heroesCanRevive = true;
        hasRing = rules.hasRing;
        numHeroesMin = numHeroesMax = rules.numHeroes;
        numDuplicatesTotal = rules.filledTo;
        buffDataReviveInvulnerability = new BuffDataInvulnerability { id = BuffIds.Invulnerability0, dur = 3, visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY };
        dur = rules.minutes * MINUTE;
        totWave = 0;
        allUpgrades.AddRange(rules.getUpgrades());
    }

    protected override void SetEnvironments()
    {
        var enemies = rules.getEnemies();
        foreach (var enemy in enemies) enemy.spawnWeight = 1;
        allEnvironments.Add(activeEnv = new Environment(Environment.Bg.TRAINING_GROUND, enemies, [], [], null));
    }

    public override void Reset()
    {
        base.Reset();
        totWave = 0;
    }

    public override void Update(float dt, float unwarpedDt)
    {
        base.Update(dt, unwarpedDt);
        if (state != State.ACTION) return;
        if (!IsThereAliveEnemy() && ++totWave <= numWaves) CreateNewEnemies();
        if (totWave <= numWaves) return;
        state = State.WON;
        world.OnChallengeWon();
    }

    protected override void OnChallengeLost()
    {
        base.OnChallengeLost();
        world.OnTimeChallengeNotCompleted(id);
    }

    public override void Abandon()
    {
        base.Abandon();
        world.OnTimeChallengeNotCompleted(id);
    }

    void CreateNewEnemies()
    {
        List<Enemy> wave = [];
        AddRegularEnemies(wave, rules.getSpawnPoints(totWave), 2 * GetEnemyPower(totWave));
        Place(wave, 1);
    }

    public override bool HasWaveProgression() => true;
    public override bool HasTargetTotWave() => true;
    public override int GetTargetTotWave() => numWaves;
    public override int GetTotWave() => totWave;
    public override int GetWaveNumber() => totWave;
    public override double GetEnemyPower(int totalWave) => 
        rules.minPower + Math.Pow(totalWave / (double)numWaves, rules.ratPower) * (rules.maxPower - rules.minPower);
    public override StringBuilder GetWaveProgress(StringBuilder builder) => builder.Append(Math.Min(totWave, numWaves)).Append('/').Append(numWaves);

    public override void LoadTotWave(int newTotWave)
    {
        totWave = Math.Max(1, newTotWave);
        enemies.Clear();
        CreateNewEnemies();
    }
}
