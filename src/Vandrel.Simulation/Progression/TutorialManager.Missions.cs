namespace Vandrel.Simulation;

/// <summary>The small tasks beside the guide's steps.</summary>
public sealed partial class TutorialManager
{
    readonly TutorialMission[] missions = TutorialMission.CreateList();

    /// <summary>-1 before the missions start; the list's length once all are done.</summary>
    public int missionIndex { get; internal set; } = -1;
    public int missionCount => missions.Length;
    public TutorialMission? currentMission => missionIndex >= 0 && missionIndex < missions.Length ? missions[missionIndex] : null;

    /// <summary>Whoever prestiges before this stage comes all the way again for the open mission, or for the next one. Null if none wants that.</summary>
    public int? stageBeforePrestige =>
        missions.Skip(missionIndex).Take(2).OfType<TutorialMissionReachStageAndPrestige>().FirstOrDefault()?.GetMissingStage(sim);

    public void OnEnemyTookDamage(Damage damage, Unit? damager, Enemy enemy) => currentMission?.OnEnemyTookDamage(damage, damager, enemy);
    public void OnUltiUsed(Hero hero) => currentMission?.OnUltiUsed(hero);
    public void OnEnemyKilled(Enemy enemy, Unit? killer) => currentMission?.OnEnemyKilled(enemy, killer);
    public void OnGoldCollected(double amount) => currentMission?.OnGoldCollected(amount);
    public void OnPrestige() => currentMission?.OnPrestige();

    public void MissionRewardClaimed()
    {
        if (currentMission is not { Claimed: false, IsComplete: true } mission) return;
        mission.Claim(sim);
        sim.outbox.Tell("TUTORIAL_MISSION_COMPLETED", new() { ["index"] = missionIndex });
    }
}
