using Vandrel.Engine.Audio;
using Vandrel.Game;
using Vandrel.Game.Tests;
using Vandrel.Simulation;
using Key = Vandrel.Engine.Key;

namespace Vandrel.Gallery.Sounds;

partial class SoundCommand
{
    const int FIRST_STAGE = 30, SEED = 1;
    const float CAMP_SECONDS = 60, HOLD_SECONDS = 10, PAUSE = 5;

    /// <summary>Lasts for as many purchases as a finger can hold out.</summary>
    const double FORTUNE = 1e100;

    /// <summary>The same evening each time, as long as the rules stay the same: what is heard changes nothing.</summary>
    static partial void Listen(SoundLibrary library, float seconds)
    {
        using var player = new Player(SEED);
        using var ear = new Ear(player, library);
        player.PlayUntil("a full battle", () => player.adventure.GetStageNumber() >= FIRST_STAGE, 4000);
        var end = player.time + seconds;
        ear.Begin();
        player.PlayUntil("the end of the battle", () => player.time >= end, seconds + 60);
        ear.Report("battle");
        while (player.ui.state != UiState.NONE) Leave();

        player.adventure.gold.Increment(FORTUNE);
        player.Press("tabBarButtons[2]");
        player.WaitFor(UiState.HEROES);
        ear.Begin();
        player.Hold("heroPanels[0].buttonUpgradeAnim", HOLD_SECONDS);
        ear.Report("a price that is held");
        ear.ReportNotes("purchase", "level");
        Leave();

        // Whatever the last purchases have won comes first.
        end = player.time + PAUSE;
        player.PlayUntil("a quiet moment", () => player.time >= end && player.ui.state == UiState.NONE && !player.ui.isBlocked, 60);
        player.Press("tabBarButtons[0]");
        player.WaitFor(UiState.HUB);
        ear.Begin();
        player.Wait(CAMP_SECONDS);
        ear.Report("camp");

        void Leave()
        {
            player.Type(Key.Back);
            player.Wait(1);
        }
    }
}
