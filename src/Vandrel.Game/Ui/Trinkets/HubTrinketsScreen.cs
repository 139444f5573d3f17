using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The trinkets in the camp: all that there are, and the smithy that makes new ones.</summary>
public sealed class PanelHubTrinkets : HubPage
{
    public readonly TrinketPage page;

    public PanelHubTrinkets(UiManager ui) : base("trinket/trinket")
    {
        textHeader.area = (126, 12, 300, 80);
        var scraps = new MenuShowCurrency { area = (446, 23, 236, 58), purse = CurrencyType.SCRAP };
        Add(scraps);
        Add(new MenuShowCurrency { area = (714, 23, 236, 58), purse = CurrencyType.GEM });
        Add(page = new TrinketPage(ui, (24, 122, 1032, 1774), scraps) { state = UiState.HUB_DATABASE_TRINKETS });
    }
}

public sealed class HubTrinketsScreen : Screen
{
    public readonly PanelHubTrinkets panelHubTrinkets;

    public HubTrinketsScreen(UiManager ui) : base(ui, UiState.HUB_DATABASE_TRINKETS)
    {
        panelHubTrinkets = Add(new PanelHubTrinkets(ui), Layer.HUB);
        panelHubTrinkets.buttonBack.onClick = () =>
        {
            ui.state = UiState.HUB;
            ui.AddUiSound("uiMenuBack");
        };
    }

    public override void InitStrings()
    {
        panelHubTrinkets.textHeader.text = LM.Get("UI_TAB_TRINKETS");
        panelHubTrinkets.page.InitStrings();
    }

    public override Menu Enter(UiState state, UiState old)
    {
        panelHubTrinkets.page.Open();
        return new Menu(true, -1, panelHubTrinkets);
    }

    public override void Return(UiState state, UiState from) => panelHubTrinkets.page.Return(from);

    public override void Refresh(float dt)
    {
        panelHubTrinkets.page.Refresh();
        if (panelHubTrinkets.page.isSmithing) sim.tutorial.OnSmithyOpened();
    }
}
