/*
 * Tracks small counting tasks and pays a reward for each. A mission holds a single Progress value,
 * which subclasses move in two ways: event hooks such as OnEnemyKilled add to it as things happen,
 * while Update calls OnUpdate to count new taps or read the current state of the world. Reaching 1
 * makes IsComplete true but pays nothing; the payout and the Claimed mark come from Claim.
 * CreateList gives the sequence, and TutorialManager resets each mission for a new game.
 */
namespace Vandrel.Simulation;

/// <summary>One of the small tasks that a new player does beside the guide's steps, one at a time.</summary>
public abstract class TutorialMission
{
    /// <summary>1 and above is complete.</summary>
    public float Progress { get; protected set; }
    /// <summary>
    /// Claim pays GOLD, SCRAP and GEM and throws for the rest, so another currency needs a branch
    /// there first.
    /// </summary>
    public CurrencyType RewardCurrency { get; init; } = CurrencyType.GOLD;
    public double RewardAmount { get; init; }
    public bool Claimed { get; private set; }
    public bool IsComplete => Progress >= 1f;

    public abstract string GetDescription();
    /// <summary>
    /// Called at the end of Reset. A subclass with fields of its own clears them here, because
    /// SetLoadState covers just Progress and Claimed.
    /// </summary>
    protected virtual void OnReset() { }
    /// <summary>
    /// The event hooks do nothing unless overridden. They don't pass through the check in Update,
    /// so a late event can lift Progress above 1, which is why IsComplete tests for 1 or more.
    /// </summary>
    public virtual void OnEnemyTookDamage(Damage damage, Unit? damager, Enemy damaged) { }
    public virtual void OnUltiUsed(Hero hero) { }
    public virtual void OnEnemyKilled(Enemy enemy, Unit? killer) { }
    public virtual void OnGoldCollected(double amount) { }
    public virtual void OnPrestige() { }
    /// <summary>
    /// Reached through Update, so it stops once the mission is complete or claimed. Taps may be
    /// null.
    /// </summary>
    protected virtual void OnUpdate(Simulator simulator, Taps? taps) { }

    /// <summary>Adds a part of what can be counted. Sums of small parts end below 1, so the count itself is what goes on.</summary>
    protected void Count(int more, int target) => Progress = (MathF.Round(Progress * target) + more) / target;

    public void SetLoadState(float progress, bool claimed) => (Progress, Claimed) = (progress, claimed);

    public void Reset()
    {
        SetLoadState(0, false);
        OnReset();
    }

    public void Update(Simulator simulator, Taps? taps)
    {
        // Freezes a finished mission: a value read from the world, such as the number of heroes,
        // can fall later without undoing the completion.
        if (!IsComplete && !Claimed) OnUpdate(simulator, taps);
    }

    public void Claim(Simulator simulator)
    {
        var world = simulator.activeWorld;
        // The reward falls as drops in the active world, whichever world the progress was made in.
        if (RewardCurrency == CurrencyType.GOLD) world.RainGold(RewardAmount);
        else if (RewardCurrency == CurrencyType.SCRAP) world.RainScraps(RewardAmount);
        else if (RewardCurrency == CurrencyType.GEM) world.RainCredits(RewardAmount);
        else throw new NotImplementedException($"No mission pays {RewardCurrency}");
        // Set after the payout, so an unsupported currency throws and leaves the mission
        // unclaimed.
        Claimed = true;
    }

    /// <summary>The missions in their order, new for each game.</summary>
    public static TutorialMission[] CreateList() =>
    [
        new TutorialMissionCollectGold(200) { RewardAmount = 500 },
        new TutorialMissionTap(250) { RewardAmount = 2_000 },
        new TutorialMissionKillEnemies(150) { RewardAmount = 5_000 },
        new TutorialMissionDealDamage(250_000) { RewardAmount = 20_000 },
        new TutorialMissionCollectGold(50_000) { RewardAmount = 100_000 },
        new TutorialMissionKillEnemies(200) { RewardAmount = 1_000_000 },
        new TutorialMissionDealDamage(10_000_000) { RewardAmount = 5_000_000 },
        new TutorialMissionKillEnemies(250) { RewardAmount = 10_000_000 },
        new TutorialMissionTap(250) { RewardAmount = 15_000_000 },
        new TutorialMissionDealDamage(500_000_000) { RewardAmount = 20_000_000 },
        new TutorialMissionCollectGold(50_000_000) { RewardAmount = 50_000_000 },
        new TutorialMissionKillEnemies(150) { RewardAmount = 100_000_000 },
        new TutorialMissionTap(250) { RewardAmount = 500_000_000 },
        new TutorialMissionDealDamage(50_000_000_000) { RewardAmount = 1_000_000_000 },
        new TutorialMissionKillEnemies(75) { RewardAmount = 3_000_000_000 },
        new TutorialMissionHireHeroes(5) { RewardAmount = 2_000_000_000 },
        new TutorialMissionReachStageAndPrestige(100) { RewardAmount = 1_000 },
        new TutorialMissionHireHeroes(1) { RewardAmount = 10_000 },
        new TutorialMissionTap(500) { RewardAmount = 20_000 },
        new TutorialMissionKillEnemies(250) { RewardAmount = 50_000 },
        new TutorialMissionCollectGold(250_000) { RewardAmount = 250_000 },
        new TutorialMissionDealDamage(2_000_000) { RewardAmount = 1_000_000 },
        new TutorialMissionKillEnemies(300) { RewardAmount = 5_000_000 },
        new TutorialMissionTap(500) { RewardAmount = 10_000_000 },
        new TutorialMissionCollectGold(25_000_000) { RewardAmount = 25_000_000 },
        new TutorialMissionDealDamage(500_000_000) { RewardAmount = 100_000_000 },
        new TutorialMissionKillEnemies(300) { RewardAmount = 500_000_000 },
        new TutorialMissionReachStage(100) { RewardCurrency = CurrencyType.GEM, RewardAmount = 100 },
    ];
}

public sealed class TutorialMissionCollectGold(double targetGoldCollected) : TutorialMission
{
    public override string GetDescription() => LM.Get("TUTORIAL_MISSION_COLLECT_GOLD", GameMath.GetDoubleString(targetGoldCollected));
    /// <summary>
    /// Adds the share of the target, divided as double before it is narrowed: 50 gold of 200 adds
    /// 0.25.
    /// </summary>
    public override void OnGoldCollected(double amount) => Progress += (float)(amount / targetGoldCollected);
}

public sealed class TutorialMissionTap(int targetTaps) : TutorialMission
{
    public override string GetDescription() => LM.Get("TUTORIAL_MISSION_TAP", targetTaps);

    protected override void OnUpdate(Simulator simulator, Taps? taps)
    {
        // Without tap input the progress stays as it is. With a target of 250, three new taps at
        // 0.4 give (100 + 3) / 250 = 0.412.
        if (taps != null) Count(taps.GetNumNew(), targetTaps);
    }
}

public sealed class TutorialMissionKillEnemies(int targetEnemiesKilledCount) : TutorialMission
{
    public override string GetDescription() => LM.Get("TUTORIAL_MISSION_KILL_ENEMIES", targetEnemiesKilledCount);
    /// <summary>
    /// Each kill counts as one, whoever made it; the killer isn't looked at and may be null.
    /// </summary>
    public override void OnEnemyKilled(Enemy enemy, Unit? killer) => Count(1, targetEnemiesKilledCount);
}

public sealed class TutorialMissionDealDamage(double targetDamage) : TutorialMission
{
    public override string GetDescription() => LM.Get("TUTORIAL_MISSION_DEAL_DAMAGE", GameMath.GetDoubleString(targetDamage));
    /// <summary>
    /// Adds damage as a share of the target, whoever dealt it: 62,500 of 250,000 adds 0.25.
    /// </summary>
    public override void OnEnemyTookDamage(Damage damage, Unit? damager, Enemy damaged) => Progress += (float)(damage.amount / targetDamage);
}

public sealed class TutorialMissionHireHeroes(int targetHeroes) : TutorialMission
{
    /// <summary>
    /// A target of one has a text of its own that takes no number.
    /// </summary>
    public override string GetDescription() => targetHeroes < 2 ? LM.Get("TUTORIAL_MISSION_HERO") : LM.Get("TUTORIAL_MISSION_HEROES", targetHeroes);
    /// <summary>
    /// Replaces the progress instead of adding to it, so it follows the heroes now in the active
    /// world: 3 of 5 gives 0.6.
    /// </summary>
    protected override void OnUpdate(Simulator simulator, Taps? taps) => Progress = simulator.activeWorld.heroes.Count / (float)targetHeroes;
}

public sealed class TutorialMissionReachStage(int targetStage) : TutorialMission
{
    public override string GetDescription() => LM.Get("TUTORIAL_MISSION_STAGE", targetStage);

    /// <summary>
    /// The extra 1 asks for the first wave beyond the target stage's last one, and as a float it
    /// keeps the division from being a whole-number one. The standard world is read even while
    /// another is active.
    /// </summary>
    protected override void OnUpdate(Simulator simulator, Taps? taps) =>
        Progress = simulator.worldStandard.activeChallenge.GetTotWave() / (targetStage * ChallengeStandard.NUM_WAVES_PER_STAGE + 1f);
}

/// <summary>The stage fills the bar almost; only a prestige after it completes the mission.</summary>
public sealed class TutorialMissionReachStageAndPrestige(int targetStage) : TutorialMission
{
    /// <summary>
    /// Set once the stage is reached and kept until Reset, so a lower wave count afterwards doesn't
    /// send the player back to the first phase.
    /// </summary>
    bool waitingPrestige;
    /// <summary>
    /// The number of prestiges when the stage was reached; only a higher number completes the
    /// mission.
    /// </summary>
    int previousNumPrestiges;

    public override string GetDescription() => LM.Get("UNLOCK_REQ_PRESTIGE_STAGE", targetStage);

    /// <summary>The stage that is still missing; null once the player may start over.</summary>
    public int? GetMissingStage(Simulator simulator) =>
        IsComplete || waitingPrestige || simulator.worldStandard.activeChallenge.GetTotWave() >= stageWaves ? null : targetStage;

    /// <summary>
    /// The total wave that counts as reaching the stage, shared by GetMissingStage and OnUpdate so
    /// that both switch at the same wave.
    /// </summary>
    int stageWaves => targetStage * ChallengeStandard.NUM_WAVES_PER_STAGE + 1;

    protected override void OnReset() => (waitingPrestige, previousNumPrestiges) = (false, 0);

    protected override void OnUpdate(Simulator simulator, Taps? taps)
    {
        // The bar has one unit more than the waves, kept for the prestige. Were 11 waves needed,
        // it would have 12 units: wave 10 shows 10/12, and waiting shows 11/12.
        float stageWaves = this.stageWaves, all = stageWaves + 1;
        if (waitingPrestige)
        {
            // Stays below 1 while waiting, which also keeps Update calling this method until the
            // prestige is seen.
            Progress = simulator.numPrestiges > previousNumPrestiges ? 1f : stageWaves / all;
            return;
        }
        var wave = simulator.worldStandard.activeChallenge.GetTotWave();
        // At the threshold only the phase and the prestige count are stored; Progress moves to its
        // waiting value on the next update.
        if (wave < stageWaves) Progress = wave / all;
        else (waitingPrestige, previousNumPrestiges) = (true, simulator.numPrestiges);
    }
}
