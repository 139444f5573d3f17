/*
 * Plays one rift through touches and keys and tells whether it was won. PlayRift lets OpenGate
 * reach the setup page, starts the run there and then takes one action per pass, chosen by what
 * the window shows at that moment, until the hub menu is back. A blocked screen is waited out, and
 * Listen and TakeReward get their turn before the ordinary actions.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

// Through a gate, with whoever the dice choose and the charms that come along.
public sealed partial class Player
{
    /// <summary>
    /// Seconds of buying after the heroes tab was pressed. Pressed at 100 s, the page is used until
    /// 112 s, and the tab is pressed again after 124 s.
    /// </summary>
    const float UPGRADING = 12;

    ChallengeRift? activeRift => sim.activeWorld.activeChallenge as ChallengeRift;

    /// <summary>From the camp through the gate that is chosen there, and back to the camp.</summary>
    /// <returns>Whether the gate was beaten.</returns>
    public bool PlayRift(float patience = 900)
    {
        OpenGate();
        while (ui.state == UiState.HUB_MODE_SETUP || ui.isBlocked)
        {
            if (Listen() || ui.isBlocked) Wait(GLANCE);
            else if (ui.state != UiState.HUB_MODE_SETUP) Type(Vandrel.Engine.Key.Back);
            else Press(Sees("panelRiftSetup.buttonStart") ? "panelRiftSetup.buttonStart" : "panelRiftSetup.randomTeam");
        }
        var (isWon, lastUpgrade) = (false, time);
        for (var end = time + patience; !ui.menu.hub;)
        {
            if (time > end) throw Fail("The gate never ends.");
            // The win screen is gone by the time the hub opens, so it is remembered in passing.
            isWon |= ui.state == UiState.CHALLENGE_WIN;
            if (ui.isBlocked) Wait(GLANCE);
            else if (Listen() || TakeReward()) { }
            else if (ui.state == UiState.CHARM_SELECTING) ChooseCharm();
            else if (ui.state == UiState.HEROES && Sees("heroPanels[0].buttonUpgradeAnim") && time - lastUpgrade < UPGRADING) Press(BestUpgrade());
            else if (ui.state != UiState.NONE) Type(Vandrel.Engine.Key.Back);
            else if (Sees("charmSelectWidget")) Press("charmSelectWidget");
            else if (time - lastUpgrade > 2 * UPGRADING)
            {
                lastUpgrade = time;
                Press("tabBarButtons[2]");
            }
            else if (!UseSkill())
            {
                TapEnemy();
                Wait(GLANCE);
            }
        }
        return isWon;
    }

    /// <summary>
    /// With buttons in sight for heroes 0 and 2, hero 2 is chosen. The fallback is the button that
    /// PlayRift has just seen.
    /// </summary>
    string BestUpgrade() => Enumerable.Range(0, sim.activeWorld.heroes.Count).Select(static i => $"heroPanels[{i}].buttonUpgradeAnim")
        .Where(Sees).LastOrDefault("heroPanels[0].buttonUpgradeAnim");

    public void DoWhatTheGuideSays()
    {
        if (!Listen()) Wait(GLANCE);
    }

    /// <summary>To the team that is put together for the next run.</summary>
    public void OpenGate()
    {
        for (var i = 0; ui.state != UiState.HUB_MODE_SETUP; i++)
        {
            // Passes are counted here, not seconds: after 61 of them without the setup page it
            // gives up.
            if (i > 60) throw Fail("The gate can't be reached.");
            if (ui.isBlocked) Wait(GLANCE);
            else if (Listen() || TakeReward()) { }
            else if (ui.state == UiState.HUB) Press(Sees("buttonCollectRiftReward") ? "buttonCollectRiftReward" : "buttonsGameMode[2].gameButton");
            else if (Sees("buttonOpen")) Press("buttonOpen");
            else if (ui.menu.hub) Type(Vandrel.Engine.Key.Back);
            else Press("tabBarButtons[0]");
        }
    }

    void ChooseCharm()
    {
        // The button is looked for before the card, so a card tapped in one pass can be confirmed
        // in the next.
        if (Sees("selectButton")) Press("selectButton");
        else if (Sees("charmOptionCards[1]")) Press("charmOptionCards[1]");
        else Wait(GLANCE);
    }
}
