using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>No menu at all: the player watches the fight.</summary>
sealed class BattleScreen(UiManager ui) : Screen(ui, UiState.NONE)
{
    public override Menu Enter(UiState state, UiState old) => new(false, -1);

    public override void Back(UiState state)
    {
        // As with the tabs: nobody leaves while a reward rains down.
        if (sim.tutorial.IsHubTabUnlocked() && !activeWorld.IsRaining()) ui.GoToHub();
    }
}
