/*
 * Keeps one task with a fixed end, completed by prestiges, and its gem reward. Quests calls Update
 * with the time, which sets isExpired, and OnPrestige reads that flag, so progress stops only
 * after an update has seen the end.
 */
namespace Vandrel.Simulation;

/// <summary>A task that comes with an update and ends on a date. None is on offer now; old saves may still hold one.</summary>
public sealed class QuestOfUpdate
{
    public const int Anniversary01 = 10;

    public int id { get; } = Anniversary01;
    public DateTime startDate { get; } = new(2018, 3, 5);
    public DateTime endDate { get; } = new(2018, 4, 21);
    public DateTime startTime { get; internal set; }
    public bool isExpired { get; internal set; }
    public double goal { get; } = 1;
    public double progress { get; internal set; }
    public UnlockRewardCurrency reward { get; } = new(CurrencyType.GEM, 250) { uiState = UiState.HUB_ACHIEVEMENTS };

    public bool IsCompleted() => goal <= progress;
    /// <summary>
    /// Capped at 1, whereas progress itself may pass the goal.
    /// </summary>
    public float GetProgress() => (float)GameMath.Clamp01(progress / goal);
    /// <summary>
    /// Turns negative once the end has passed.
    /// </summary>
    public double GetRemainingDuration(DateTime time) => (endDate - time).TotalSeconds;
    /// <summary>
    /// The end itself still counts as in time.
    /// </summary>
    public void Update(DateTime time) => isExpired = endDate < time;

    public void OnPrestige()
    {
        if (!isExpired) progress++;
    }

    public static string GetQuestName(int id) => LM.Get(GetKey(id) + "_NAME");
    public static string GetQuestDesc(int id) => LM.Get(GetKey(id) + "_DESC");
    static string GetKey(int id) => id == Anniversary01 ? "QUEST_OF_UPDATE_ANNIVERSARY_01" : throw new KeyNotFoundException($"Quest not found id: {id}");
}
