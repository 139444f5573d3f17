/*
 * Shows every ring in the game and lets the player equip or remove runes on the chosen one.
 * RingDatabaseScreen holds the selection as an index into sim.allTotems, which is also the index
 * of the ring's button. Clicks on a ring change that index and mark the state as changed,
 * whereupon Refresh redraws row and runes; clicks on a rune only issue a command. PanelHubTotems
 * is the layout, sized once in the constructor for the ring with the most runes.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>All rings in a row, and the chosen one with its runes.</summary>
public sealed class PanelHubTotems : DatabasePage
{
    const float ROW = 190, STEP = 300, SMALL = 0.74f;

    public readonly ButtonSelectTotem[] buttonTotems;
    public readonly PanelHeroesRunes panelRunes;

    public PanelHubTotems(UiManager ui, int numTotems, int mostRunes) : base(ui, "ring/ring")
    {
        buttonTotems = ButtonSelectTotem.Row(numTotems, STEP);
        // The row is shrunk as a whole, so a STEP of 300 becomes 300 * 0.74 = 222 within the well.
        Add(new Well { area = (LEFT, TOP, WIDTH, ROW), Children = [new Element { insets = (0, -2, 0, 2), scale = new(SMALL), Children = buttonTotems }] });
        Add(panelRunes = new PanelHeroesRunes(mostRunes, 822) { area = (0, TOP + ROW + 4, 1080, 1500) });
    }

    public override void InitStrings()
    {
        base.InitStrings();
        panelRunes.InitStrings();
    }
}

/// <summary>Looks after rings that nobody wears right now.</summary>
public sealed class RingDatabaseScreen : Screen
{
    readonly PanelHubTotems panelHubTotems;
    /// <summary>
    /// Outlives a visit, so the page reopens on the same ring unless Enter finds it locked.
    /// </summary>
    int selectedTotem;

    public RingDatabaseScreen(UiManager ui) : base(ui, UiState.HUB_DATABASE_TOTEMS)
    {
        // Room is made for the longest list of runes, because the rune panels are created and
        // wired up just once. There must be at least one ring: Max throws on an empty list.
        panelHubTotems = Add(new PanelHubTotems(ui, sim.allTotems.Count, sim.allTotems.Max(ring => sim.runes.GetRunes(ring).Count)), Layer.HUB);
        for (var i = 0; i < panelHubTotems.buttonTotems.Length; i++)
        {
            var index = i;
            panelHubTotems.buttonTotems[i].gameButton.onClick = () => OnClickedButtonSelectTotemDatabase(index);
        }
        for (var i = 0; i < panelHubTotems.panelRunes.panelRunes.Length; i++)
        {
            var index = i;
            panelHubTotems.panelRunes.panelRunes[i].buttonUse.onClick = () => OnClickedPanelRuneUseDatabase(index);
            panelHubTotems.panelRunes.panelRunes[i].buttonRemove.onClick = () => OnClickedPanelRuneRemoveDatabase(index);
        }
        panelHubTotems.panelRunes.buttonShop.onClick = () => ui.Get<ShopScreen>().OpenVault();
    }

    /// <summary>
    /// Looked up anew at each read, so it follows both the index and the current game.
    /// </summary>
    TotemDataBase ring => sim.allTotems[selectedTotem];

    public override void InitStrings() => panelHubTotems.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        // Another game may not have found it yet.
        if (!sim.IsTotemUnlocked(ring.id)) selectedTotem = 0;
        panelHubTotems.ShowTab(state);
        panelHubTotems.panelRunes.ScrollToTop();
        return new Menu(true, -1, panelHubTotems);
    }

    public override void Refresh(float dt)
    {
        // Unlike the wardrobe, this page watches no purse or price; whatever should be seen has to
        // mark the state as changed.
        if (!ui.stateJustChanged) return;
        var used = sim.GetBoughtTotems();
        foreach (var (i, totem) in sim.allTotems.Index())
        {
            var (button, isLocked) = (panelHubTotems.buttonTotems[i], !sim.IsTotemUnlocked(totem.id));
            // A ring missing from the dictionary is worn by nobody, and null is passed for it.
            button.Show(totem, isLocked, used.TryGetValue(totem, out var where) ? where : null, i == selectedTotem, isTakeable: true);
            // A locked ring gets a stage hint only if the standard world has an unlock that grants
            // it.
            if (isLocked && sim.worldStandard.unlocks.Find(unlock => unlock.GetTotemId() == totem.id) is { } gift)
                button.ShowHint(LM.Get("STAGE_ADVENTURE", gift.GetReqAmount()));
        }
        panelHubTotems.panelRunes.SetRing(ring, sim.runes.GetWornRunes(ring));
        // Bought runes come first, then the rest. The click handlers get only a place in this list
        // and read the rune's id from the panel there. The last argument needs both a shop screen
        // and an unlocked shop tab.
        panelHubTotems.panelRunes.SetRunes(sim, [.. sim.runes.GetBoughtRunes(ring), .. sim.runes.GetUnboughtRunesOfTotem(ring.id)],
            ui.HasScreen(UiState.HUB_SHOP)
            && sim.tutorial.IsShopTabUnlocked());
    }

    void OnClickedButtonSelectTotemDatabase(int index)
    {
        // Choosing the same ring again makes no sound, but still scrolls to the top and redraws.
        if (index != selectedTotem) ui.AddUiSound("uiRingSelect");
        selectedTotem = index;
        panelHubTotems.panelRunes.ScrollToTop();
        ui.MarkStateChanged();
    }

    void OnClickedPanelRuneUseDatabase(int index)
    {
        ui.command = new UiCommandRuneUse(panelHubTotems.panelRunes.panelRunes[index].runeId);
        // The number of worn runes gives the target slot: with two worn, 2 is passed.
        panelHubTotems.panelRunes.TweenToSlot(index, sim.runes.GetWornRunes(ring).Count, ring);
        ui.AddUiSound("uiToggleOn");
    }

    void OnClickedPanelRuneRemoveDatabase(int index)
    {
        ui.command = new UiCommandRuneRemove(panelHubTotems.panelRunes.panelRunes[index].runeId);
        ui.AddUiSound("uiToggleOff");
    }
}
