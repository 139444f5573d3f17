using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

// What opens by itself, and the back key.
public sealed partial class UiManager
{
    const float SECONDS_BETWEEN_NEWS = 1;

    /// <summary>Whoever comes back to the fight first sees what he did: a hired hero walks in.</summary>
    const float SECONDS_BEFORE_NEWS = 4;

    /// <summary>What may open by itself while the player only watches the fight, in this order. Each screen says when it <see cref="Screen.IsDue"/>.</summary>
    static readonly UiState[] news =
    [
        UiState.OPTIONAL_UPDATE, UiState.RATE_POPUP, UiState.ALLOW_NOTIFICATIONS, UiState.OFFER_POPUP, UiState.CHRISTMAS_PANEL, UiState.CHRISTMAS_EVENT_POPUP,
        UiState.CONVERT_XMAS_SCRAP, UiState.SERVER_REWARD, UiState.SOCIAL_REWARD_POPUP,
    ];

    /// <summary>What may also open in the camp.</summary>
    static readonly UiState[] newsOfHub = [UiState.SERVER_REWARD, UiState.RATE_POPUP, UiState.SOCIAL_REWARD_POPUP];

    float newsTimer;
    Screen? lastRefreshed;

    /// <summary>The reward that its screen is about to show.</summary>
    public Unlock? unlockAboutToBeCollected { get; set; }

    /// <summary>The guide leads the player. A lesson that waits for another screen holds nobody up.</summary>
    bool isGuided => sim.tutorial.IsThereTutorialCurrently() && Lesson.Find(this) != null;

    void OnBackKey()
    {
        // Whatever the mouse can leave, Escape can leave, too.
        if (isBlocked || isGuided && Lesson.Find(this) is { isVeiled: true }) return;
        windows.top.screen.Back(state);
        AddUiSound("uiMenuBack");
    }

    /// <summary>At most one screen opens by itself in a frame. The order of the rules decides which.</summary>
    void CheckImmidiateStates(float dt)
    {
        if (state is not (UiState.NONE or UiState.HUB)) newsTimer = SECONDS_BETWEEN_NEWS - SECONDS_BEFORE_NEWS;
        // What the player just did hasn't happened yet: a reward that was taken would open again.
        if (loadingTransition.active || shell.isCatchingUp || commands.Count > 0 || IsInUnclosableMenus(state)) return;
        // Nor does anything open over a page that has nothing to show yet.
        if (windows.top.screen != lastRefreshed) return;
        if (shell.playfab.forceUpdate && shell.mailbox.rewardToClaim == null)
        {
            state = UiState.UPDATE_REQUIRED;
            return;
        }
        if (isGuided)
        {
            // The lesson needs the battle's own buttons.
            if (sim.tutorial.first == TutorialManager.First.ULTIMATE_SELECT && state != UiState.NONE) state = UiState.NONE;
            return;
        }
        var challenge = sim.activeWorld.activeChallenge;
        var next = challenge.state switch
        {
            Challenge.State.SETUP => CheckSetup(),
            Challenge.State.ACTION => CheckFight(dt),
            Challenge.State.WON => sim.activeWorld.isRainingGlory || challenge.ShouldWaitToFinish() ? UiState.NONE : UiState.CHALLENGE_WIN,
            Challenge.State.LOST => sim.activeWorld.isRainingDuck ? UiState.NONE : UiState.CHALLENGE_LOSE,
            _ => throw new NotImplementedException($"Nothing opens after {challenge.state}."),
        };
        if (next == UiState.NONE && state == UiState.HUB) next = CheckNews(newsOfHub, dt);
        if (next != UiState.NONE && !IsOpen(next) && state != UiState.SHARE_SCREENSHOT_PANEL && HasScreen(next)) state = next;
    }

    /// <summary>Without a running fight the hub is the place to be.</summary>
    UiState CheckSetup()
    {
        if (GetPayout() is var payout and not UiState.NONE) return payout;
        // Nobody hears of a mode that can't be entered.
        if (sim.allWorlds.Find(world => !world.IsModeUnlocked() && world.unlockMode?.IsReqSatisfied(sim) == true
            && (world.gameMode != GameMode.RIFT || HasScreen(UiState.RIFT_SELECT_POPUP))) is { } found)
        {
            unlockAboutToBeCollected = found.unlockMode;
            return UiState.MODE_UNLOCK_REWARD;
        }
        if (!IsInHubMenus()) GoToHub();
        return UiState.NONE;
    }

    UiState CheckFight(float dt)
    {
        // Everything waits until the new place can be seen.
        if (sim.activeWorld.doTransition || panelTransitionFade.isRunning) return UiState.NONE;
        if (IsDue(UiState.CURSES)) return UiState.CURSES;
        if (state == UiState.NONE && CheckRewards() is var reward and not UiState.NONE) return reward;
        // Who flies by doesn't wait for the player to close a menu.
        if (GetPayout() is var payout and not UiState.NONE) return payout;
        return state == UiState.NONE && !sim.activeWorld.activeChallenge.isHurried ? CheckNews(news, dt) : UiState.NONE;
    }

    UiState CheckNews(UiState[] news, float dt)
    {
        if ((newsTimer += dt) < SECONDS_BETWEEN_NEWS) return UiState.NONE;
        newsTimer = 0;
        return Array.Find(news, IsDue);
    }

    /// <summary>What a video was watched for, wherever the player is by now.</summary>
    UiState GetPayout() => IsDue(UiState.BUY_FLASH_OFFER) ? UiState.BUY_FLASH_OFFER : IsDue(UiState.AD_POPUP) ? UiState.AD_POPUP : UiState.NONE;

    bool IsDue(UiState state) => screenOf.TryGetValue(state, out var screen) && screen.IsDue(state);

    UiState CheckRewards()
    {
        if (sim.activeWorld.offlineGold > 0) return UiState.OFFLINE_EARNINGS;
        // One that a lesson held back may meet the next boss.
        if (sim.activeWorld.activeChallenge is not ChallengeStandard adventure || adventure.IsThereAliveNonleavingBoss()) return UiState.NONE;
        foreach (var unlock in sim.activeWorld.unlocks)
        {
            if (unlock.isCollected) continue;
            if (!unlock.IsReqSatisfied(sim)) break;
            if (unlock.isHidden || unlock.reward is UnlockRewardPrestige && sim.numPrestiges > 0)
            {
                command = new UiCommandUnlockCollectReward(unlock);
                continue;
            }
            unlockAboutToBeCollected = unlock;
            return UiState.MODE_UNLOCK_REWARD;
        }
        return UiState.NONE;
    }
}
