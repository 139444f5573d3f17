using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A book about the game. It grows with what the player has met.</summary>
public sealed class WikiScreen : Screen
{
    const int CONTENTS = -1;

    readonly HubOptionsWiki hubOptionsWiki;
    bool isRift;
    int section = CONTENTS;
    int[] known = [];

    public WikiScreen(UiManager ui) : base(ui, UiState.HUB_OPTIONS_WIKI)
    {
        hubOptionsWiki = Add(new HubOptionsWiki(), Layer.HUB);
        hubOptionsWiki.buttonBack.onClick = () => Back(UiState.HUB_OPTIONS_WIKI);
        hubOptionsWiki.tabGameInfoButton.onClick = () => OpenTab(false);
        hubOptionsWiki.tabDezInfoButton.onClick = () => OpenTab(true);
    }

    public override void InitStrings()
    {
        hubOptionsWiki.InitStrings();
        Open(section);
    }

    public override Menu Enter(UiState state, UiState old)
    {
        hubOptionsWiki.tabGameInfoButton.active = hubOptionsWiki.tabDezInfoButton.active = sim.worldRift.IsModeUnlocked();
        isRift &= sim.worldRift.IsModeUnlocked();
        // The contents stand there since the start, painted. They grow rarely.
        if (section != CONTENTS || !known.SequenceEqual(GetKnown())) Open(CONTENTS);
        return new Menu(true, -1, hubOptionsWiki);
    }

    /// <summary>From a page to the contents, and from there out of the book.</summary>
    public override void Back(UiState state)
    {
        ui.AddUiSound("uiTabSwitch");
        if (section == CONTENTS) ui.Pop();
        else Open(CONTENTS);
    }

    void OpenTab(bool isRift)
    {
        if (this.isRift == isRift && section == CONTENTS) return;
        this.isRift = isRift;
        TurnTo(CONTENTS);
    }

    public void TurnTo(int section)
    {
        ui.AddUiSound("uiTabSwitch");
        if (section != CONTENTS) isRift = section >= HubOptionsWiki.GAME;
        Open(section);
    }

    void Open(int section)
    {
        this.section = section;
        known = GetKnown();
        if (section == CONTENTS) hubOptionsWiki.ShowContents(isRift, known, TurnTo);
        else hubOptionsWiki.ShowSection(section, known, TurnTo, () => TurnTo(CONTENTS));
    }

    int[] GetKnown() => [.. Enumerable.Range(isRift ? HubOptionsWiki.GAME : 0, HubOptionsWiki.GAME).Where(IsKnown)];

    bool IsKnown(int section) => section switch
    {
        HubOptionsWiki.TRINKETS => sim.trinkets.numTrinketSlots > 0,
        HubOptionsWiki.TRINKET_SMITHING => sim.GetUnlock(UnlockIds.TRINKET_DISASSEMBLE).isCollected,
        _ => true,
    };
}
