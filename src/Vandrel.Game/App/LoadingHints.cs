using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>
/// What the player may read while the game loads. Each hint waits for the stage at which it makes sense, and comes again only after all others.
/// </summary>
public sealed class LoadingHints(Preferences preferences, Random random)
{
    const string HintsShownSaveKey = "HintsShown", MAX_STAGE = "MaxStageReached", ANNIVERSARY = "IsAnniversary";

    static readonly (int unlockStage, int[] hints)[] hints =
    [
        (0, [2, 3, 4, 5, 6, 7, 49, 63, 71, 72]), (3, [47]), (5, [11]), (6, [12, 33]), (10, [46]), (20, [13]), (30, [62]), (35, [17]), (50, [77]), (60, [1]),
        (80, [14, 65, 66, 68, 69, 70, 78, 79, 80, 81]), (85, [74]), (100, [26, 60]), (120, [19, 21]), (140, [27]), (150, [18]), (160, [22, 23]), (200, [24]),
        (245, [31]), (300, [28]),
        (400, [73]), (415, [36]), (500, [61]), (600, [67]), (645, [41]), (700, [39, 40, 51]), (900, [48, 50]), (1000, [42, 43, 75, 76]),
        (1210, [44]), (1500, [57, 59]),
    ];

    /// <summary>They talk of a birthday.</summary>
    static readonly int[] anniversary = [63, 71, 72, 73];

    /// <summary>Which hints the player will understand.</summary>
    public static void Remember(Preferences preferences, Simulator sim)
    {
        preferences.SetInt(MAX_STAGE, Math.Max(sim.worldStandard.maxStageReached, sim.maxStagePrestigedAt));
        preferences.SetInt(ANNIVERSARY, sim.feasts.IsSecondAnniversaryEventEnabled() ? 1 : 0);
    }

    public static IEnumerable<string> GetHints(int stageReached, bool isAnniversary) => hints.Where(row => row.unlockStage <= stageReached)
        .SelectMany(static row => row.hints)
        .Where(hint => isAnniversary || !anniversary.Contains(hint)).Order().Select(static hint => $"LOADING_HINT_{hint:000}");

    /// <summary>One that wasn't shown since the last time all were.</summary>
    public string GetNext()
    {
        string[] all = [.. GetHints(preferences.GetInt(MAX_STAGE), preferences.GetInt(ANNIVERSARY) == 1)];
        string[] shown = preferences.GetString(HintsShownSaveKey).Split('|', StringSplitOptions.RemoveEmptyEntries), left = [.. all.Except(shown)];
        if (left.Length == 0) (shown, left) = ([], all);
        var next = left[random.Next(left.Length)];
        preferences.SetString(HintsShownSaveKey, string.Join('|', [.. shown, next]));
        return next;
    }
}
