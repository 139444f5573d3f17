/*
 * Runs a fight of numbered waves against the clock, set up from a TimeChallengeRules row. Init
 * copies the row into inherited fields; Update then starts a wave whenever no enemy is left, until
 * the last is cleared and the world is told of the win. Losing and abandoning are both reported
 * under the id.
 */
namespace Vandrel.Simulation;

/// <summary>A number of waves to clear in time.</summary>
/// <param name="id">Its place in the list.</param>
public sealed class TimeChallenge(int id, TimeChallengeRules rules) : ChallengeWithTime
{
    const int MINUTE = 60;

    public int id { get; } = id;
    public int numWaves => rules.numWaves;

    public override void Init(World world)
    {
        base.Init(world);
        hasRing = rules.hasRing;
        numHeroesMin = numHeroesMax = rules.numHeroes;
        numDuplicatesTotal = rules.filledTo;
        dur = rules.minutes * MINUTE;
        allUpgrades.AddRange(rules.getUpgrades());
    }

    protected override void SetEnvironments()
    {
        var enemies = rules.getEnemies();
        foreach (var enemy in enemies) enemy.spawnWeight = 1;
        allEnvironments.Add(activeEnv = new Environment(Environment.Bg.TRAINING_GROUND, enemies, [], [], null));
    }

    public override void Update(float dt, float unwarpedDt)
    {
        base.Update(dt, unwarpedDt);
        if (state != State.ACTION) return;
        // totWave rises only once the field is empty. Clearing wave 50 of 50 makes it 51, so no
        // wave is made and the code below wins.
        if (!IsThereAliveEnemy() && ++totWave <= numWaves) CreateNewEnemies();
        if (totWave <= numWaves) return;
        // Leaving ACTION first keeps the next Update from winning again.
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

    protected override void CreateNewEnemies()
    {
        List<Enemy> wave = [];
        AddRegularEnemies(wave, rules.getSpawnPoints(totWave), 2 * GetEnemyPower(totWave));
        Place(wave, 1);
    }

    public override int GetTargetTotWave() => numWaves;
    /// <summary>
    /// The cast avoids integer division, which would give 0 before the last wave. From 0 to 8 over
    /// 50 waves with ratPower 0.4, wave 25 gets 0.5^0.4 * 8, about 6.1.
    /// </summary>
    public override double GetEnemyPower(int totalWave) =>
        rules.minPower + Math.Pow(totalWave / (double)numWaves, rules.ratPower) * (rules.maxPower - rules.minPower);
}
