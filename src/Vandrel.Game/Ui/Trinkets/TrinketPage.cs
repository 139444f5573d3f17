using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>All trinkets in one tab, and the smithy in the other. Stands in the camp, and over the battle.</summary>
public sealed class TrinketPage : Element
{
    const float TABS = 84;

    public readonly ButtonStateChange buttonTabTrinkets, buttonTabSmithing;
    public readonly PanelTrinketsScroller panelTrinketsScroller;
    public readonly PanelTrinketSmithing panelTrinketSmithing;

    readonly UiManager ui;
    readonly TrinketSmithing smithing;
    readonly Element tabsParent;
    readonly Picture smithLockIcon;
    readonly MenuShowCurrency scraps;

    /// <param name="scraps">Where those of a trinket fly that is taken apart.</param>
    public TrinketPage(UiManager ui, (float x, float y, float width, float height) box, MenuShowCurrency scraps)
    {
        (this.ui, this.scraps, area) = (ui, scraps, box);
        Children =
        [
            panelTrinketsScroller = new PanelTrinketsScroller(ui, box.width),
            panelTrinketSmithing = new PanelTrinketSmithing(box.width, box.height - TABS) { insets = (0, TABS, 0, 0) },
            // What flies to a tab passes over the page.
            tabsParent = new Element
            {
                area = (0, 0, box.width, 72),
                Children =
                [
                    buttonTabTrinkets = new ButtonStateChange { area = (0, 0, box.width / 2 - 4, 72) },
                    buttonTabSmithing = new ButtonStateChange { area = (box.width / 2 + 4, 0, box.width / 2 - 4, 72) },
                    smithLockIcon = new Picture { area = (box.width * 0.75f - 26, 8, 52, 52), sprite = "lock/lock" },
                ],
            },
        ];
        smithing = new TrinketSmithing(ui, panelTrinketSmithing) { onForged = PlayHungUp };
        buttonTabTrinkets.gameButton.onClick = () => OnClickedTab(isSmithing: false);
        buttonTabSmithing.gameButton.onClick = () => OnClickedTab(isSmithing: true);
        panelTrinketsScroller.onTrinketSelected = trinket => ui.Get<TrinketInfoPopup>().Open(trinket, this);
        panelTrinketsScroller.disassembleMultipleTrinketsButton.onClick = () =>
            ui.Get<TrinketRecyclePopup>().Open([.. panelTrinketsScroller.multipleSelectedTrinkets], this);
    }

    /// <summary>Of the screen that it stands on.</summary>
    public required UiState state { get; init; }
    public bool isSmithing { get; private set; }

    /// <summary>Where the scraps of a trinket fly.</summary>
    public Element counter => scraps.imageCurrency;

    public void InitStrings()
    {
        buttonTabTrinkets.text.text = LM.Get("UI_TAB_TRINKETS");
        buttonTabSmithing.text.text = LM.Get("UI_SMITHING");
        panelTrinketsScroller.InitStrings();
        panelTrinketSmithing.InitStrings();
    }

    public void Open() => ShowTab(isSmithing: false);

    void ShowTab(bool isSmithing)
    {
        this.isSmithing = isSmithing;
        tabsParent.active = ui.sim.trinkets.HasTrinketSmithHint() || ui.sim.trinkets.hasTrinketSmith;
        panelTrinketsScroller.insets = (0, tabsParent.active ? TABS : 0, 0, 0);
        (panelTrinketSmithing.active, panelTrinketsScroller.active) = (isSmithing, !isSmithing);
        (isSmithing ? buttonTabSmithing : buttonTabTrinkets).ActivateAnim();
        (isSmithing ? buttonTabTrinkets : buttonTabSmithing).DeactivateAnim();
        smithing.CancelCrafting();
        if (!isSmithing) panelTrinketsScroller.Open();
        ui.MarkStateChanged();
    }

    void OnClickedTab(bool isSmithing)
    {
        if (isSmithing == this.isSmithing) return;
        ShowTab(isSmithing);
        ui.AddUiSound("uiTabSwitch");
    }

    /// <summary>Something has arrived behind this tab.</summary>
    public static void Nod(Element tab)
    {
        Tweens.Kill(tab);
        tab.SetScale(1.08f, 1.2f);
        tab.ScaleTo(1, 0.2f).SetEase(Ease.OutBack);
    }

    /// <summary>From the anvil to the others on the wall.</summary>
    void PlayHungUp(Trinket trinket)
    {
        const float FLIGHT = 0.4f;
        var forge = panelTrinketSmithing.forge;
        var flying = new TrinketUi
        {
            anchor = new(0.5f, 0.5f), sizeDelta = forge.trinketVisual.size * forge.scale, anchoredPosition = InverseTransformPoint(forge.trinketVisual.centre),
        };
        flying.Init(trinket);
        Add(flying);
        ui.AddUiSound("piecesFly");
        Tweens.Sequence()
            .Append(flying.MoveTo(InverseTransformPoint(buttonTabTrinkets.centre), FLIGHT).SetEase(Ease.InQuad))
            .Join(flying.ScaleTo(0.2f, FLIGHT).SetEase(Ease.InQuad))
            .OnComplete(() =>
            {
                flying.Destroy();
                Nod(buttonTabTrinkets);
                ui.AddUiSound("tabNod");
            })
            .Play();
    }

    public void Refresh()
    {
        smithLockIcon.active = !ui.sim.trinkets.hasTrinketSmith;
        buttonTabSmithing.text.active = ui.sim.trinkets.hasTrinketSmith;
        if (isSmithing) smithing.Refresh();
        else if (ui.stateJustChanged) panelTrinketsScroller.UpdateTrinkets();
    }

    /// <summary>The player may have looked through all of them meanwhile.</summary>
    public void Return(UiState from)
    {
        if (from == UiState.TRINKET_INFO_POPUP) panelTrinketsScroller.FocusOnTrinket(ui.Get<TrinketInfoPopup>().selectedTrinket);
    }
}
