using Vandrel.Simulation;

namespace Vandrel.Gallery;

sealed class MenuScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        UiStage.Show("menu/heroes", UiState.HEROES),
        UiStage.Show("menu/heroes-start", static () => BattleScreens.Start(3, 2, 4, false), static (ui, _) => ui.state = UiState.HEROES),
    ];
}
