/*
 * Moves the running tracks on, once per frame. Update advances the shared clock, steps the opening
 * track, then the others by the open screen, the okay button and the state of the game, and lastly
 * the missions. UpdateTracks reads pressedOkay once for all of them and Update clears it
 * afterwards, so a press lives for one frame. Some steps have no condition here, such as
 * RING_OFFER, and wait for a step operation called from outside.
 */
namespace Vandrel.Simulation;

/// <summary>How the tracks start and move. What only a screen knows, that screen reports with the step operations.</summary>
public sealed partial class TutorialManager
{
    const float CLOCK_PERIOD = 1000;
    const float TAP_DELAY = 1;
    const float ULTIMATE_DELAY = 1;
    const float UPGRADE_DELAY = 3;
    const float REMINDER_DELAY = 1;
    const float CHARM_PACK_DELAY = 0.2f;
    const float DROPS_FLY = 2, TREE_SCROLLS = 2.5f;

    /// <summary>
    /// Shared by WELCOME and RING_CLAIMED, so the greeting is spoken once per manager; one that was
    /// loaded at RING_CLAIMED still greets.
    /// </summary>
    bool hasWelcomed;

    /// <summary>
    /// Restored from the save, unlike heroPrestigeReminderPeriod: with 0.6 loaded, a little more
    /// than 0.4 is left before okay counts.
    /// </summary>
    public float ringPrestigeReminderPeriod { get; internal set; }
    float heroPrestigeReminderPeriod, waitTime;

    /// <summary>Once per frame, before the guide's panel is laid out.</summary>
    public void Update(float dt, Taps? taps)
    {
        // Folded back, or after some days a frame would be too short to move it.
        timeCounter = (timeCounter + dt) % CLOCK_PERIOD;
        if (first != First.FIN) UpdateFirst(taps);
        UpdateTracks(dt);
        // Cleared even if no track used it. A press that came too early for a reminder is gone and
        // must be made again.
        pressedOkay = false;
        UpdateMissions(taps);
    }

    /// <summary>
    /// Follows what the player can do now: when the gold or the screen that a step needs is gone,
    /// the track goes back to the step that asks for it. One case at most runs per call. None leads
    /// forward from RING_OFFER, RING_UPGRADE, ULTIMATE_SELECT or HERO_UPGRADE_TAB; those wait for a
    /// report from outside.
    /// </summary>
    void UpdateFirst(Taps? taps)
    {
        var ui = sim.host.uiState;
        var world = sim.activeWorld;
        switch (first)
        {
            case First.WELCOME or First.RING_CLAIMED:
                if (!hasWelcomed) Say("voGreenManFirstWelcome");
                hasWelcomed = true;
                // Null taps count as no tap. A tap before TAP_DELAY is not saved up, so the player
                // has to tap again.
                if (taps == null || taps.HasNoNew() || timeCounter < TAP_DELAY) break;
                NextFirstState();
                if (first == First.RING_OFFER) Say("voGreenManFirstRingOffer");
                break;
            case First.FIGHT_RING when world.CanAffordTotemUpgrade():
                NextFirstState();
                Say("voGreenManFirstHeroesTabUnlock");
                break;
            case First.HEROES_TAB_UNLOCK:
                if (ui == UiState.HEROES)
                {
                    NextFirstState();
                    Say("voGreenManFirstRingUpgrade");
                }
                // Stands after the screen check and so has the last word: without the gold for the
                // ring the track returns to FIGHT_RING, also when it was just moved on.
                if (!world.CanAffordTotemUpgrade()) first = First.FIGHT_RING;
                break;
            case First.RING_UPGRADE when ui == UiState.NONE: GoBack(First.HEROES_TAB_UNLOCK); break;
            case First.RING_UPGRADE_DONE when ui == UiState.NONE: NextFirstState(); break;
            case First.FIGHT_RING_2 when world.CanAffordNewHero(): NextFirstState(); break;
            case First.HERO_AVAILABLE:
                if (!world.CanAffordNewHero()) GoBack(First.FIGHT_RING_2);
                else if (ui == UiState.HEROES) NextFirstState();
                break;
            case First.HERO_BUY_BUTTON:
                // Asked before the gold, since buying spends it: with a hero there, an empty purse
                // must not send the track back.
                if (world.heroes.Count > 0) NextFirstState();
                else if (!world.CanAffordNewHero()) GoBack(First.FIGHT_RING_2);
                else if (ui == UiState.NONE) GoBack(First.HERO_AVAILABLE);
                break;
            case First.FIGHT_HERO when IsBossWave(): NextFirstState(); break;
            // heroes[0] needs a hero in the world; the way here leads through HERO_BUY_BUTTON,
            // which moves on only when there is one.
            case First.FIGHT_HERO_BOSS_WAIT when timeCounter >= ULTIMATE_DELAY && world.heroes[0].HasMainSkillAvailable(): NextFirstState(); break;
            case First.FIGHT_HERO_BOSS_DIE when !IsBossWave(): NextFirstState(); break;
            case First.FIGHT_HERO_2 when timeCounter > UPGRADE_DELAY && CanUpgradeFirstHero(): NextFirstState(); break;
            case First.HERO_UPGRADE_AVAILABLE:
                if (!CanUpgradeFirstHero()) GoBack(First.FIGHT_HERO_2);
                else if (ui == UiState.HEROES) NextFirstState();
                break;
            case First.HERO_UPGRADE_TAB:
                if (!CanUpgradeFirstHero()) GoBack(First.FIGHT_HERO_2);
                else if (ui == UiState.NONE) GoBack(First.HERO_UPGRADE_AVAILABLE);
                break;
        }
    }

    bool IsBossWave() => ChallengeStandard.IsBossWave(sim.activeWorld.activeChallenge.GetTotWave());
    bool CanUpgradeFirstHero() => sim.activeWorld.gold.CanAfford(sim.activeWorld.heroes[0].GetUpgradeCost(true));

    /// <summary>
    /// Takes a step back and cancels the sounds of GREEN_MAN, so that he doesn't go on about a step
    /// that no longer holds. timeCounter is not reset.
    /// </summary>
    void GoBack(First state)
    {
        first = state;
        sim.outbox.uiSounds.Add(new SoundEventCancelBy(HeroIds.GREEN_MAN));
    }

    void UpdateTracks(float dt)
    {
        // One snapshot for all, so the order of the calls below doesn't decide who sees the press;
        // one okay may move several tracks.
        var (ui, okay) = (sim.host.uiState, pressedOkay);
        UpdateMenuTracks(dt, ui, okay);
        UpdateFightBossButton(dt, okay);
        UpdateReminders(dt, okay);
        UpdateTrinketTracks(ui, okay);
        UpdateQuestTracks(okay);
        UpdateRiftTracks(ui, okay);
        UpdateCharmTracks(dt, ui, okay);
        UpdateChristmasTrack(ui, okay);
        UpdateOverhaul(ui, okay);
    }

    void UpdateMenuTracks(float dt, UiState ui, bool okay)
    {
        if (modeTab == ModeTab.UNLOCKED && ui == UiState.MODE || modeTab == ModeTab.IN_TAB && (okay || ui != UiState.MODE)) NextModeTabState();
        // The "or" belongs to the pattern, so the screen is required for both steps named before
        // it.
        if (shopTab is ShopTab.UNLOCKED or ShopTab.LOOTPACK_OPENED && ui == UiState.SHOP || shopTab == ShopTab.GO_TO_GEARS && ui == UiState.HEROES_GEAR)
            NextShopTabState();
        if (artifactsTab is ArtifactsTab.UNLOCKED or ArtifactsTab.CRAFTING_ARTIFACT && ui == UiState.ARTIFACTS
            || artifactsTab == ArtifactsTab.SELECT_ARTIFACT && ui == UiState.ARTIFACT_SELECTED_POPUP) NextArtifactsTabState();
        if (prestige == Prestige.UNLOCKED && ui == UiState.MODE) NextPrestigeState();
        if (skillScreen == SkillScreen.UNLOCKED) skillScreenTimer += dt;
        if (gearScreen == GearScreen.UNLOCKED && ui == UiState.HEROES_GEAR && okay) gearScreen = GearScreen.FIN;
        if (flashOffersUnlocked == FlashOffersUnlocked.OPEN_SHOP && ui is UiState.SHOP or UiState.HUB_SHOP
            || flashOffersUnlocked == FlashOffersUnlocked.SHOW_MESSAGE && (okay || ui is not (UiState.SHOP or UiState.HUB_SHOP)))
            NextFlashOffersUnlockedState();
        if (mineUnlock == MineUnlock.UNLOCKED && okay) mineUnlock = MineUnlock.FIN;
    }

    void UpdateReminders(float dt, bool okay)
    {
        if (ringPrestigeReminder == RingPrestigeReminder.UNLOCKED)
        {
            ringPrestigeReminderPeriod += dt;
            // The period must be past the delay before okay counts: a press at 0.9 does nothing,
            // one at 1.1 ends the reminder.
            if (ringPrestigeReminderPeriod > REMINDER_DELAY && okay) ringPrestigeReminder = RingPrestigeReminder.FIN;
        }
        if (heroPrestigeReminder == HeroPrestigeReminder.UNLOCKED)
        {
            heroPrestigeReminderPeriod += dt;
            if (heroPrestigeReminderPeriod > REMINDER_DELAY && okay) heroPrestigeReminder = HeroPrestigeReminder.FIN;
        }
        if (mythicalArtifactsTab == MythicalArtifactsTab.UNLOCKED)
        {
            if (okay) mythicalArtifactsTab = MythicalArtifactsTab.FIN;
            // There lie charms where the artifacts were. It begins again outside.
            else if (sim.IsActiveMode(GameMode.RIFT)) mythicalArtifactsTab = MythicalArtifactsTab.BEFORE_BEGIN;
        }
    }

    void UpdateTrinketTracks(UiState ui, bool okay)
    {
        if (trinketShop == TrinketShop.UNLOCKED && okay) trinketShop = TrinketShop.FIN;
        // The else chain allows one step per frame. EQUIP looks at the first hero alone, the one
        // the start condition asked about, so a trinket on another hero doesn't move it.
        if (trinketHeroTab == TrinketHeroTab.UNLOCKED && ui == UiState.SELECT_TRINKET) trinketHeroTab = TrinketHeroTab.EQUIP;
        else if (trinketHeroTab == TrinketHeroTab.EQUIP && sim.activeWorld.heroes is [{ trinket: not null }, ..]) trinketHeroTab = TrinketHeroTab.EFFECTS;
        else if (trinketHeroTab == TrinketHeroTab.EFFECTS && okay) trinketHeroTab = TrinketHeroTab.FIN;
        if (trinketSmithingUnlocked == TrinketSmithingUnlocked.GO_TO_HUB && ui == UiState.HUB
            || trinketSmithingUnlocked == TrinketSmithingUnlocked.OPEN_TRINKETS_SCREEN && ui == UiState.HUB_DATABASE_TRINKETS)
            NextTrinketSmithingUnlockedState();
        if (trinketRecycleUnlocked == TrinketRecycleUnlocked.MESSAGE && ui != UiState.TRINKET_INFO_POPUP) NextTrinketRecycleUnlockedState();
    }

    void UpdateQuestTracks(bool okay)
    {
        if (dailyUnlock == DailyUnlock.UNLOCKED && okay) dailyUnlock = DailyUnlock.FIN;
        // Ends by the deed and not by okay: the track is over as soon as there is no daily quest
        // left to collect.
        if (dailyComplete == DailyComplete.UNLOCKED && !sim.quests.CanCollectDailyQuest()) dailyComplete = DailyComplete.FIN;
        if (missionsFinished == MissionsFinished.MESSAGE && okay) NextMissionsFinishedState();
    }

    void UpdateRiftTracks(UiState ui, bool okay)
    {
        if (riftsUnlock == RiftsUnlock.UNLOCKED && okay) NextRiftsUnlockedState();
        if (riftEffects == RiftEffects.IN_TAB && ui == UiState.RIFT_EFFECTS_INFO) NextRiftEffectsState();
        if (aeonDust == AeonDust.COLLECT && !sim.rifts.IsRiftQuestCompleted()) NextAeonDustState();
        if (repeatRifts == RepeatRifts.UNLOCK && ui == UiState.RIFT_SELECT_POPUP
            || repeatRifts == RepeatRifts.SELECT && (okay || ui == UiState.HUB_MODE_SETUP)
            || repeatRifts == RepeatRifts.WAIT_CLOSE_SELECT && ui == UiState.HUB_MODE_SETUP
            || repeatRifts == RepeatRifts.FINAL_TEXT && (okay || ui != UiState.HUB_MODE_SETUP))
            NextRepeatRiftState();
        if (allRiftsFinished == AllRiftsFinished.MESSAGE && okay) NextAllRiftsFinishedState();
        if (cursedGates == CursedGates.OPEN_SELECT_GATE_PANEL && ui == UiState.RIFT_SELECT_POPUP) NextCursedGatesState();
    }

    void UpdateChristmasTrack(UiState ui, bool okay)
    {
        if (christmasTreeEventUnlocked == ChristmasTreeEventUnlocked.OPEN_POPUP && ui == UiState.CHRISTMAS_PANEL)
        {
            NextChristmasTreeEventUnlockedState();
            // WAIT_ANIM measures TREE_SCROLLS from here; without the reset an old count could
            // already be past 2.5 and skip the wait.
            timeCounter = 0;
        }
        else if (christmasTreeEventUnlocked == ChristmasTreeEventUnlocked.WAIT_ANIM && timeCounter >= TREE_SCROLLS
            || christmasTreeEventUnlocked == ChristmasTreeEventUnlocked.MESSAGE_1 && ui != UiState.CHRISTMAS_PANEL
            || christmasTreeEventUnlocked == ChristmasTreeEventUnlocked.MESSAGE_2 && okay)
            NextChristmasTreeEventUnlockedState();
    }

    /// <summary>The alchemist and his new artifacts.</summary>
    void UpdateOverhaul(UiState ui, bool okay)
    {
        if (artifactOverhaul == ArtifactOverhaul.WELCOME && okay)
        {
            NextArtifactOverhaulState();
            sim.outbox.requests.Add(new OpenScreen(UiState.ARTIFACT_OVERHAUL));
        }
        else if (artifactOverhaul == ArtifactOverhaul.WAIT_GIVE_NEW_ARTIFACTS && ui == UiState.HUB_ARTIFACTS
            || artifactOverhaul == ArtifactOverhaul.WAIT_DROPS && timeCounter >= DROPS_FLY
            || artifactOverhaul == ArtifactOverhaul.SELECT_ARTIFACT && ui == UiState.ARTIFACT_SELECTED_POPUP)
            NextArtifactOverhaulState();
    }

    void UpdateFightBossButton(float dt, bool okay)
    {
        if (!IsRunning(fightBossButton)) return;
        fightBossButtonTimer += dt;
        if (fightBossButton != FightBossButton.SHOW_BUTTON || !okay || fightBossButtonTimer <= 1) return;
        // Okay sends it back to WAIT instead of FIN, with the timer at 0, so the button can be
        // explained again.
        fightBossButton = FightBossButton.WAIT;
        fightBossButtonTimer = 0;
    }

    /// <summary>Those that a player may walk out of begin again later.</summary>
    void UpdateCharmTracks(float dt, UiState ui, bool okay)
    {
        if (IsRunning(firstCharm) && ui == UiState.HUB) firstCharm = FirstCharm.BEFORE_BEGIN;
        if (firstCharm == FirstCharm.WARNING && ui == UiState.CHARM_SELECTING
            || firstCharm == FirstCharm.WAIT_SELECT && ui == UiState.NONE
            || firstCharm == FirstCharm.SHOW_COLLECTION && ui == UiState.RIFT_RUN_CHARMS
            || firstCharm is FirstCharm.EXPLAIN_EFFECTS or FirstCharm.EXPLAIN_TRIGGER && okay)
            NextFirstCharmState();

        // HUB_CHARMS is tested before the fallback, as it too differs from HUB; the other way
        // round, opening the collection would break the track off.
        if (charmHub == CharmHub.OPEN_COLLECTION && ui == UiState.HUB_CHARMS || charmHub is CharmHub.MESSAGE_1 or CharmHub.MESSAGE_2 && okay)
            NextCharmHubState();
        else if (charmHub == CharmHub.OPEN_COLLECTION && ui != UiState.HUB) charmHub = CharmHub.BEFORE_BEGIN;

        // The shop needs a moment to scroll to the pack.
        waitTime = firstCharmPack == FirstCharmPack.WAIT_TO_OPEN ? waitTime + dt : 0;
        // waitTime was brought up to date just above and is 0 in other steps, so the count begins
        // on the frame after WAIT_TO_OPEN was entered.
        if (firstCharmPack == FirstCharmPack.OPEN_SHOP && ui == UiState.HUB_SHOP
            || firstCharmPack == FirstCharmPack.WAIT_TO_OPEN && waitTime >= CHARM_PACK_DELAY
            || firstCharmPack == FirstCharmPack.OPEN_PACK && ui == UiState.SHOP_CHARM_PACK_OPENING)
            NextFirstCharmPackState();
        else if (firstCharmPack == FirstCharmPack.OPEN_SHOP && ui != UiState.HUB) firstCharmPack = FirstCharmPack.BEFORE_BEGIN;

        // There is no fallback for this one. Begun in HUB, it passes EXIT_SHOP in the Update that
        // follows; begun in HUB_SHOP, it waits for the player to leave.
        if (charmLevelUp == CharmLevelUp.EXIT_SHOP && ui == UiState.HUB
            || charmLevelUp == CharmLevelUp.OPEN_COLLECTION && ui == UiState.HUB_CHARMS
            || charmLevelUp == CharmLevelUp.SELECT_CHARM && ui == UiState.CHARM_INFO_POPUP
            || charmLevelUp == CharmLevelUp.EXPLAIN_LEVELUP && (okay || ui == UiState.HUB_CHARMS))
            NextCharmLevelUpState();
    }

    void UpdateMissions(Taps? taps)
    {
        // -1 is tested first because currentMission is null there too, which would otherwise read
        // as all done. The missions begin at FIGHT_RING, the step after RING_CLAIMED. A claimed
        // mission only raises the index, and the next one is updated a frame later; with three
        // missions, claiming index 2 leads to 3 and then to the final message.
        if (missionIndex < 0) missionIndex = first > First.RING_CLAIMED ? 0 : -1;
        else if (currentMission is not { } mission) OnTutorialMissionsFinished();
        else if (mission.Claimed) missionIndex++;
        else mission.Update(sim, taps);
    }

    void OnTutorialMissionsFinished()
    {
        // Called on each frame once the missions are over; the test lets the message begin only
        // once.
        if (missionsFinished == MissionsFinished.BEFORE_BEGIN) NextMissionsFinishedState();
    }
}
