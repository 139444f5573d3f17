using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

// Which screens are open. Pages take each other's place; popups lie over them, and over each other.
public sealed partial class UiManager
{
    readonly Dictionary<UiState, Screen> screenOf = [];
    NavigationStack windows = null!;

    /// <summary>Up during the first whole frame after a change of state or a command: screens then do their one-time layout.</summary>
    public bool stateJustChanged { get; private set; }

    /// <summary>Something was chosen: the open screen lays itself out anew.</summary>
    public void MarkStateChanged() => stateJustChanged = true;

    /// <summary>
    /// The uppermost screen. Setting it opens a page in place of everything or a popup over it, or leads back to what is open below.
    /// The same state again opens it anew.
    /// </summary>
    public UiState state
    {
        get => windows.top.state;
        set
        {
            if (Find(value) is not { } screen) return;
            if (value == state) Change(() => windows.ReplaceWindow(screen, value));
            else if (windows.IndexOf(value) is >= 0 and var open) Change(() => windows.CloseFrom(open + 1));
            else if (screen is PopupScreen) Push(value);
            else Change(() => windows.ReplaceAll(screen, value));
        }
    }

    /// <summary>Opens a screen over whatever is open. <see cref="Pop"/> leads back, and everything is as it was.</summary>
    public void Push(UiState state)
    {
        if (Find(state) is not { } screen) return;
        if (state == this.state) Change(() => windows.ReplaceWindow(screen, state));
        else Change(() => windows.OpenWindow(screen, state));
    }

    /// <summary>One step back. A page without anything below it leads to the camp or to the battle.</summary>
    public void Pop()
    {
        if (windows.Count < 2 && state is not (UiState.HUB or UiState.NONE)) state = menu.hub ? UiState.HUB : UiState.NONE;
        else Change(windows.MoveBack);
    }

    /// <summary>Opens a screen in place of the uppermost one: the way back stays the same. Below a popup, its page stays.</summary>
    public void Replace(UiState state)
    {
        if (Find(state) is not { } screen) return;
        if (screen is PopupScreen && windows.top.screen is not PopupScreen) Push(state);
        else Change(() => windows.ReplaceWindow(screen, state));
    }

    /// <summary>Closes a popup, also if something has opened over it meanwhile. Nothing happens if it is gone already.</summary>
    public void Close(PopupScreen popup)
    {
        for (var i = windows.Count - 1; i > 0; i--)
        {
            if (windows[i].screen != popup) continue;
            var index = i;
            Change(() => windows.Close(index));
            return;
        }
    }

    /// <summary>Whether a screen is open, perhaps below others.</summary>
    public bool IsOpen(UiState state) => windows.IndexOf(state) >= 0;

    public bool HasScreen(UiState state) => screenOf.ContainsKey(state);

    Screen? Find(UiState state)
    {
        if (screenOf.TryGetValue(state, out var screen)) return screen;
        if (isStrict) throw new ArgumentException($"No screen shows {state}.");
        Log.Once($"No screen shows {state}.");
        return null;
    }

    void Change(Action change)
    {
        var old = state;
        change();
        if (state != old) stateJustChanged = true;
        OpenMenu();
    }

    /// <summary>Whether the battle is covered, also by what lies below a popup.</summary>
    public bool IsInHubMenus() => menu.hub;

    /// <summary>The merchant's crowd is heard as long as one is with him.</summary>
    public bool IsInShop() => state is UiState.SHOP or UiState.HUB_SHOP
        or UiState.SHOP_LOOTPACK_SELECT or UiState.SHOP_LOOTPACK_OPENING or UiState.SHOP_LOOTPACK_SUMMARY;

    /// <summary>A show that has much to be heard itself.</summary>
    public bool IsLoud() => state is UiState.ARTIFACTS_CRAFT or UiState.ARTIFACT_EVOLVE or UiState.INTERMISSION
        or UiState.SHOP_LOOTPACK_OPENING or UiState.SHOP_SKINPACK_OPENING or UiState.SHOP_CHARM_PACK_OPENING;

    /// <summary>Nothing else may open over these.</summary>
    public static bool IsInUnclosableMenus(UiState state) => state is UiState.ARTIFACTS_CRAFT or UiState.ARTIFACTS_REROLL or UiState.SHOP_LOOTPACK_OPENING
        or UiState.HEROES_EVOLVE or UiState.AD_POPUP or UiState.HUB_DATABASE_EVOLVE or UiState.UPDATE_REQUIRED or UiState.GENERAL_POPUP
        or UiState.SHOP_SKINPACK_OPENING or UiState.INTERMISSION or UiState.OFFLINE_EARNINGS or UiState.MODE_UNLOCK_REWARD;
}
