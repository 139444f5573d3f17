/*
 * Lets the player pick a gate in one of two tabs, normal and cursed, and discover further ones.
 * Enter takes the selection of both tabs from the simulation, OnModeChange repairs it, and Fill
 * paints the rows. The choice and the discovery go out as commands in ui.command. Both
 * selectedRiftIndex and rifts depend on isCurseMode, so that flag must be right before either is
 * used. Refresh keeps the quest bar, the rest bonus and the wait for the next cursed gate up to
 * date.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The player chooses a gate for the next run, and discovers new ones when all that he knows are beaten.</summary>
public sealed class RiftSelectScreen : Screen
{
    public readonly PanelRiftSelect panel;
    bool isCurseMode;

    /// <summary>What was chosen last in each tab; -1 for nothing yet.</summary>
    int currentNormalSelection = -1, currentCurseSelection = -1;

    /// <summary>
    /// Returns a reference, so an assignment writes the field of the open tab. It is resolved at
    /// each use: once isCurseMode flips, the same name means the other field.
    /// </summary>
    ref int selectedRiftIndex => ref isCurseMode ? ref currentCurseSelection : ref currentNormalSelection;

    public RiftSelectScreen(UiManager ui) : base(ui, UiState.RIFT_SELECT_POPUP)
    {
        panel = Add(new PanelRiftSelect(), Layer.HUB);
        panel.buttonClose.onClick = () => Back(UiState.RIFT_SELECT_POPUP);
        panel.buttonSelect.onClick = Button_OnRiftSelected;
        panel.buttonDiscover.onClick = OpenDiscover;
        panel.discoverPage.buttonDiscover.onClick = Button_OnRiftDiscover;
        panel.buttonTabNormal.onClick = () => Button_OnModeChange(false);
        panel.buttonTabCursed.onClick = () => Button_OnModeChange(true);
        panel.buttonToggleInfo.onClick = () =>
        {
            // Asked before the toggle, so info that is showing now gets the sound of switching
            // off.
            ui.AddUiSound(panel.isRestBonusInfoShowing ? "uiToggleOff" : "uiToggleOn");
            panel.ToggleRestBonusInfo();
        };
        panel.buttonCurseInfo.onClick = () => ui.Get<RiftEffectsPopup>().ShowCurses();
    }

    World riftWorld => sim.worldRift;
    List<ChallengeRift> rifts => isCurseMode ? sim.rifts.GetCursedRiftChallenges() : sim.rifts.GetDiscoveredRiftChallenges();

    public override void InitStrings() => panel.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        panel.discoverPage.active = false;
        // The rift world's active challenge has to be a ChallengeRift here, for the cast throws on
        // any other kind.
        var active = (ChallengeRift)riftWorld.activeChallenge;
        // IndexOf gives -1 when the active gate is not in the cursed list, which is just the mark
        // for nothing chosen.
        currentCurseSelection = sim.rifts.GetCursedRiftChallenges().IndexOf(active);
        // While a cursed gate is active, the normal tab starts from the regular gate that the
        // simulation remembers.
        currentNormalSelection = active.IsCursed ? sim.rifts.lastSelectedRegularGateIndex : riftWorld.GetActiveChallengeIndex();
        // Not through the button's handler: that one returns early if the tab is the same as last
        // time, and the rows would not be filled.
        OnModeChange(active.IsCursed);
        return new Menu(true, -1, panel);
    }

    /// <summary>
    /// Ignored while the discovery animates, since its callback still has to select the new gate.
    /// An open discover page takes the first call for itself; only the next one leaves the screen.
    /// </summary>
    public override void Back(UiState state)
    {
        if (panel.discoverPage.isAnimatingLevelUp) return;
        if (panel.discoverPage.active)
        {
            panel.discoverPage.Close();
            ui.AddUiSound("uiMenuDown");
            return;
        }
        ui.AddUiSound("uiPopupDisappear");
        ui.Pop();
    }

    void Button_OnModeChange(bool isCursed)
    {
        if (isCursed == isCurseMode) return;
        ui.AddUiSound("uiOpenTabClick");
        OnModeChange(isCursed);
    }

    /// <summary>
    /// The order matters: the flag first, because selectedRiftIndex, rifts and IsOpen look at it,
    /// then the repair of the selection, and only then Fill and the scrolling, which use the
    /// result.
    /// </summary>
    void OnModeChange(bool isCursed)
    {
        isCurseMode = isCursed;
        // A selection of -1 passes and stays. An index past the end or a shut gate is replaced, by
        // nothing on the cursed tab and by the latest unlocked gate on the normal one. With 3
        // cursed gates, a remembered index of 3 becomes -1.
        if (selectedRiftIndex >= rifts.Count || selectedRiftIndex >= 0 && !IsOpen(selectedRiftIndex))
            selectedRiftIndex = isCursed ? -1 : riftWorld.GetLatestUnlockedRiftChallengeIndex();
        panel.SetTheme(sim.rifts.IsCursedRiftsModeUnlocked(), isCursed);
        Fill();
        panel.SetScrollPosition(selectedRiftIndex);
    }

    /// <summary>
    /// On the cursed tab each index counts as open, so callers compare it with the length of the
    /// list first.
    /// </summary>
    bool IsOpen(int index) => isCurseMode || riftWorld.IsRiftChallengeUnlocked(index, sim.rifts.riftDiscoveryIndex);

    // ---------------------------------------------------------------- the list

    void Fill()
    {
        var shown = rifts;
        // The cursed tab has a row for each possible slot: 2 gates and at most 4 slots make 4
        // rows. The normal tab gets one row more than its gates while there is something to
        // discover that can't be discovered yet.
        var count = isCurseMode ? Math.Max(shown.Count, sim.rifts.cursedRiftSlots.GetMaxSlotCount())
            : shown.Count + (sim.rifts.HasRiftDiscover() && !sim.rifts.IsNextRiftsDiscoverable() ? 1 : 0);
        panel.SetUnhiddenChallengeCount(count, isCurseMode ? Mood.Cursed : Mood.Plain, Button_OnClickedRiftSelected);
        for (var i = 0; i < count; i++) panel.riftOptionWidgets[i].Show(GetView(shown, i));
        if (isCurseMode) panel.SetCurseEffectIcons(sim.rifts.GetCurrentCurses());
        ShowSelection();
    }

    GateRow.View GetView(List<ChallengeRift> shown, int index)
    {
        if (index >= shown.Count)
            return isCurseMode ? GetPlace(index, shown.Count) : new(GateState.Unknown, 0, null, overgrown: 3, note: LM.Get("UI_DISCOVER_HINT"));
        var rift = shown[index];
        // A shut gate is more overgrown the farther it lies behind the latest unlocked one, up to
        // 3. If that one has index 5, index 6 gets 1, 7 gets 2, and 8 and later get 3. The view of
        // a shut gate has its number but no rift.
        return IsOpen(index) ? new(index == selectedRiftIndex ? GateState.Chosen : GateState.Open, rift.number, rift, RiftUtility.GetDifficulty(sim, rift))
            : new(GateState.Shut, rift.number, null, overgrown: Math.Min(3, index - riftWorld.GetLatestUnlockedRiftChallengeIndex()),
                note: LM.Get("UI_RIFT_UNLOCK_HINT"));
    }

    /// <summary>Where no cursed gate stands: one comes, one may come, or there is no room yet.</summary>
    GateRow.View GetPlace(int index, int count)
    {
        var slots = sim.rifts.cursedRiftSlots;
        // Of the empty slots that the player has, only the first shows the time until the next
        // gate.
        if (index < slots.slotCount) return new(GateState.Unknown, 0, null, note: index == count ? GetNextCurseRiftString() : "");
        // Rows from slotCount on are locked. The list of locked slots begins after the base ones:
        // with a baseCount of 2, row 3 reads lockedSlots[1]. This relies on slotCount not being
        // less than baseCount. The index counts from 0, the hint from 1.
        var gate = sim.rifts.GetRiftIndex(slots.lockedSlots[index - slots.baseCount].riftIdToBeat) + 1;
        return new(GateState.Shut, 0, null, note: LM.GetFormat("RIFT_UNLOCK_HINT", gate));
    }

    /// <summary>
    /// Without a trusted time no countdown is worked out, and a text about waiting stands in its
    /// place.
    /// </summary>
    string GetNextCurseRiftString() => sim.host.trustedNow == null ? LM.Get("UI_SHOP_CHEST_0_WAIT")
        : LM.GetFormat("NEW_CURSED_RIFT_IN", GameMath.GetTimeString(TimeSpan.FromSeconds(sim.rifts.GetSecondsUntilNextCursedRift())));

    void Button_OnClickedRiftSelected(int index)
    {
        ui.AddUiSound("uiOpenTabClick");
        if (index == selectedRiftIndex) return;
        // The old index is kept before the assignment. GetView compares with selectedRiftIndex, so
        // the loop then paints the old row as open and the new one as chosen. Its range check
        // covers an old index of -1.
        var (old, shown) = (selectedRiftIndex, rifts);
        selectedRiftIndex = index;
        foreach (var changed in (int[])[old, index])
            if (changed >= 0 && changed < panel.riftOptionWidgets.Count) panel.riftOptionWidgets[changed].Show(GetView(shown, changed));
        panel.riftOptionWidgets[index].DoBoingAnimation();
        ShowSelection();
    }

    /// <summary>How far the chosen gate's dust would lead.</summary>
    void ShowSelection()
    {
        panel.buttonSelect.interactable = selectedRiftIndex >= 0;
        if (isCurseMode || selectedRiftIndex < 0) return;
        var rift = rifts[selectedRiftIndex];
        // An uncollected unlock takes the place of the usual points, and counts 0 if its reward is
        // not dust. A gate without an unlock, or with a collected one, gives riftPointReward.
        var dust = rift.unlock is { isCollected: false } unlock ? (unlock.reward as UnlockRewardAeonDust)?.amount ?? 0 : rift.riftPointReward;
        panel.riftScoreProgresBar.preview = dust > 0 ? (float)sim.rifts.GetRiftQuestProgress(dust) : 0;
    }

    public override void Refresh(float dt)
    {
        panel.SetDiscoverable(!isCurseMode && sim.rifts.IsNextRiftsDiscoverable());
        if (isCurseMode)
        {
            // Whoever has chosen one of them before begins here.
            sim.tutorial.SawCursedGates();
            // A gate has come while the player looks on.
            var count = rifts.Count;
            // If the row of the last gate can't be clicked, it was painted as an empty place
            // before that gate came, so all rows are filled again. Otherwise the row after the
            // last gate is the first empty slot, and only its note is renewed.
            if (count > 0 && count <= panel.riftOptionWidgets.Count && !panel.riftOptionWidgets[count - 1].gameButton.interactable) Fill();
            else if (sim.rifts.GetEmptyCursedRiftSlotCount() > 0) panel.riftOptionWidgets[count].note = GetNextCurseRiftString();
            return;
        }
        ShowQuest();
    }

    void ShowQuest()
    {
        panel.riftScoreProgresBar.SetSlider(sim.rifts.riftQuestDustCollected, sim.rifts.GetRiftQuestDustRequired());
        panel.rewardText.text = "+" + GameMath.GetDoubleString(sim.rifts.GetCurrentRiftQuestStandardReward());
        var isKnown = sim.host.trustedNow != null;
        panel.ShowRestBonus(LM.Get(isKnown ? "RIFT_AEON_DAILY_BONUS" : "UI_SHOP_CHEST_0_WAIT"),
            isKnown ? "+" + GameMath.GetDoubleString(sim.rifts.GetCurrentRiftQuestRestReward()) : "",
            sim.rifts.IsRiftQuestRestBonusCapped() ? Col.Gold : Col.Lime);
        if (!panel.isRestBonusInfoShowing) return;
        // A part of a day: after 0.25 days 0.75 are left, which makes 64800 seconds. Below 0 the
        // day is over, and the text shows the notice instead of a time.
        var daysLeft = 1 - sim.rifts.GetDaysPassedSinceLastTimeRiftRestBonusCollected();
        var bonus = LM.Get("UNLOCK_REWARD_AEONS", GameMath.GetDoubleString(sim.rifts.GetRiftRestBonusPerDay()));
        var time = isKnown ? GameMath.GetTimeLessDetailedString((float)(daysLeft * 86400), true) : LM.Get("UI_SHOP_CHEST_0_WAIT");
        panel.infoRestBonus.text = $"{LM.Get("REST_BONUS_INFO_MAX_BONUS")}: {bonus}\n"
            + (isKnown && daysLeft < 0 ? LM.Get("NOTIF_REST_BONUS") : $"{LM.Get("REST_BONUS_INFO_TIME_TO_MAX")}: {time}");
    }

    // ---------------------------------------------------------------- what the player does

    void Button_OnRiftSelected()
    {
        // The tab goes along with the index, since the same index means another gate in the other
        // list.
        ui.command = new UiCommandSetActiveRiftChallenge(selectedRiftIndex, isCurseMode);
        ui.AddUiSound("uiOpenMenu");
        ui.Pop();
    }

    void OpenDiscover()
    {
        ui.AddUiSound("uiMenuUp");
        panel.discoverPage.Open(sim.rifts.GetRiftCountWillDiscover(), sim.rifts.IsCursedRiftsModeUnlocked());
    }

    void Button_OnRiftDiscover()
    {
        // The rows are filled again only in the second callback, when the latest unlocked gate is
        // looked up and selected on the normal tab.
        ui.command = new UiCommandDiscoverNextRiftChallenges();
        panel.discoverPage.DoLevelUp(() => ui.AddUiSound("uiFillAeonDustBarProgress"), () =>
        {
            currentNormalSelection = riftWorld.GetLatestUnlockedRiftChallengeIndex();
            OnModeChange(false);
        });
    }
}
