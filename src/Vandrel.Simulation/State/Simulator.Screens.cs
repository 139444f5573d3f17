namespace Vandrel.Simulation;

public enum RatingState { NeverAsked, AskLater, PlayerRated, DontAskAgain }

/// <summary>What screens write themselves: settings, and what the player has seen. Everything else is a command.</summary>
public sealed partial class Simulator
{
    public Settings settings { get; internal set; } = new();

    public void ToggleAutoSkillDistribute() => activeWorld.autoSkillDistribute = !activeWorld.autoSkillDistribute;

    // ---------------------------------------------------------------- seen

    /// <summary>Puts on what the preview showed.</summary>
    public void WearSkin(HeroDataBase hero, int skinIndex)
    {
        if (GetHeroBoughtSkins(hero.id).Find(skin => skin.index == skinIndex) is { } skin) hero.equippedSkin = skin;
    }

    public bool isSkinsEverClicked { get; private set; }
    public void OnSkinsOpened() => isSkinsEverClicked = true;

    public bool askedForRate { get; internal set; }
    public RatingState ratingState { get; internal set; }

    /// <summary>The next quiet moment is a good one.</summary>
    public bool shouldAskForRate { get; internal set; }

    /// <summary>The question was put, or answered.</summary>
    public void OnRatingAsked(RatingState answer)
    {
        (shouldAskForRate, ratingState) = (false, answer);
        RequestSoftSave();
    }

    /// <summary>The screen is getting dark; the way to the next country starts.</summary>
    public void OnTransitionStarted() => activeWorld.doTransition = false;
    public void OnSkippedStagesShown() => activeWorld.skippedStageNo = -1;

    /// <summary>Whether the player has lost often enough to want advice. It counts anew then.</summary>
    public bool TakeLoseHint()
    {
        const int LOSSES = 3;
        if (activeWorld.gameMode == GameMode.RIFT)
        {
            if (activeWorld.sameRiftLoseCount < LOSSES) return false;
            activeWorld.sameRiftLoseCount = 0;
            return true;
        }
        if (activeWorld.sameTimeChallengeLoseCount < LOSSES && timeChallengesLostCount != 1) return false;
        activeWorld.sameTimeChallengeLoseCount = 0;
        return true;
    }

    // ---------------------------------------------------------------- saves

    /// <summary>Something worth keeping happened; the next save may take a few seconds.</summary>
    public void RequestSoftSave() => activeWorld.shouldSoftSave = true;

    public void ClearSaveRequests()
    {
        foreach (var world in allWorlds) world.shouldSave = world.shouldSoftSave = false;
    }

    /// <summary>Ticks of the newest save that is kept safe.</summary>
    public long lastSaveTime { get; private set; }
    public void OnSaved(long saveTime) => lastSaveTime = saveTime;
}
