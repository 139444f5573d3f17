/*
 * Moves the tutorial on when something happens in the game. Each tutorial is a track with its own
 * state, and the Next methods take one track a step further. Most event methods first compare the
 * track with the one state that waits for this event, so they may be called at any time and do
 * nothing when it is not awaited. Others set a track straight to FIN, since the player has shown
 * that the lesson is no longer needed.
 */
namespace Vandrel.Simulation;

/// <summary>What the rest of the game tells the tutorial.</summary>
public sealed partial class TutorialManager
{
    /// <summary>
    /// These step without looking at the present state, so the caller must know that the step is
    /// due.
    /// </summary>
    public void NextFirstState() => first = Next(first);
    public void NextHubTabState() => hubTab = Next(hubTab);
    public void NextModeTabState() => modeTab = Next(modeTab);
    public void NextArtifactsTabState() => artifactsTab = Next(artifactsTab);
    public void NextShopTabState() => shopTab = Next(shopTab);
    public void NextPrestigeState() => prestige = Next(prestige);
    public void NextRiftsUnlockedState() => riftsUnlock = Next(riftsUnlock);
    public void NextRiftEffectsState() => riftEffects = Next(riftEffects);
    public void NextFirstCharmState() => firstCharm = Next(firstCharm);
    public void NextCharmHubState() => charmHub = Next(charmHub);
    public void NextFirstCharmPackState() => firstCharmPack = Next(firstCharmPack);
    public void NextCharmLevelUpState() => charmLevelUp = Next(charmLevelUp);
    public void NextAeonDustState() => aeonDust = Next(aeonDust);
    public void NextRepeatRiftState() => repeatRifts = Next(repeatRifts);
    public void NextAllRiftsFinishedState() => allRiftsFinished = Next(allRiftsFinished);
    public void NextFlashOffersUnlockedState() => flashOffersUnlocked = Next(flashOffersUnlocked);
    public void NextCursedGatesState() => cursedGates = Next(cursedGates);
    public void NextMissionsFinishedState() => missionsFinished = Next(missionsFinished);
    public void NextTrinketSmithingUnlockedState() => trinketSmithingUnlocked = Next(trinketSmithingUnlocked);
    public void NextTrinketRecycleUnlockedState() => trinketRecycleUnlocked = Next(trinketRecycleUnlocked);
    public void NextChristmasTreeEventUnlockedState() => christmasTreeEventUnlocked = Next(christmasTreeEventUnlocked);
    public void NextArtifactOverhaulState() => artifactOverhaul = Next(artifactOverhaul);

    public void PressedOkay() => pressedOkay = true;

    public void SawTreats()
    {
        if (christmasTreeEventUnlocked == ChristmasTreeEventUnlocked.OPEN_SHOP_TAB) NextChristmasTreeEventUnlockedState();
    }

    public void SawCursedGates()
    {
        if (cursedGates == CursedGates.OPEN_CURSES_TAB) NextCursedGatesState();
    }

    public void RingUpgraded()
    {
        // Later upgrades leave here, so the voice is heard only for the upgrade that the guide
        // asked for.
        if (first != First.RING_UPGRADE) return;
        NextFirstState();
        Say("voGreenManFirstRingUpgradeDone");
    }

    public void HeroUpgraded()
    {
        if (first == First.HERO_UPGRADE_TAB) NextFirstState();
    }

    public void SkillUsed()
    {
        if (first == First.ULTIMATE_SELECT) NextFirstState();
    }

    public void UnlockCollected()
    {
        if (modeTab == ModeTab.BEFORE_BEGIN) NextModeTabState();
    }

    public void UnlockedGameMode()
    {
        if (hubTab == HubTab.BEFORE_BEGIN) NextHubTabState();
    }

    public void Prestiged()
    {
        // A prestige also counts as an unlocked mode and starts the hub tab's track if it has not
        // begun.
        UnlockedGameMode();
        // Done before the tracks are gone through, so that the loop already finds the prestige
        // track at its end.
        if (prestige != Prestige.FIN) FinishPrestige();
        // What the guide points at may go with the run, and nothing else could be touched. He begins anew, as after the game was closed.
        foreach (var track in tracks) track.set(this, track.GoOn(track.get(this)));
        // Comes last, so that it judges the states as the loop has left them.
        CheckTutorialState();
    }

    /// <summary>
    /// Declining ends the track only while it is running; one that has not begun stays ready for
    /// later.
    /// </summary>
    public void NotYetPrestige()
    {
        if (IsRunning(prestige)) FinishPrestige();
    }

    /// <summary>
    /// Jumps to the end over any states between and reports the step; both callers make sure that
    /// the track was not finished before.
    /// </summary>
    void FinishPrestige()
    {
        prestige = Prestige.FIN;
        OnTutorialStep(nameof(Prestige));
    }

    public void PressedCraftArtifact()
    {
        if (artifactsTab == ArtifactsTab.IN_TAB) NextArtifactsTabState();
    }

    public void OpenedLootpack(ShopPack pack)
    {
        // A trinket pack closes the trinket track and leaves the shop tab's track where it is,
        // even if that one is waiting for a pack.
        if (pack is ShopPackTrinket) trinketShop = TrinketShop.FIN;
        else if (shopTab == ShopTab.IN_TAB) NextShopTabState();
    }

    public void OnClickedTrinketPack() => trinketShop = TrinketShop.FIN;

    public void OnSmithyOpened()
    {
        // The guide's own path comes first; the shortcut below applies only to a track still at
        // its starting value, and only once the smith is there.
        if (trinketSmithingUnlocked == TrinketSmithingUnlocked.SELECT_SMITHING_TAB) NextTrinketSmithingUnlockedState();
        // Whoever found it alone needs nobody to lead him there.
        else if (trinketSmithingUnlocked == 0 && sim.trinkets.hasTrinketSmith) trinketSmithingUnlocked = TrinketSmithingUnlocked.FIN;
    }

    public void UpgradedSkill()
    {
        // Keeps the step from being reported again with each further skill upgrade.
        if (skillScreen == SkillScreen.FIN) return;
        skillScreen = SkillScreen.FIN;
        OnTutorialStep(nameof(SkillScreen));
    }

    public void UpgradedCharm()
    {
        if (charmLevelUp == CharmLevelUp.EXPLAIN_LEVELUP) NextCharmLevelUpState();
    }

    /// <summary>
    /// Once at FIN, CanPressFightBossButton matches neither of its states, so the guide won't point
    /// at the button again.
    /// </summary>
    public void PressedFightBossButton() => fightBossButton = FightBossButton.FIN;

    /// <summary>Called in every frame that shows the button: after a minute the guide points at it.</summary>
    public void CanPressFightBossButton()
    {
        // The first frame only starts the wait, and the reset at the end lets the minute count
        // from there. If another tutorial is running when the minute is over, the state stays at
        // WAIT and the button is shown in the first frame without one.
        if (fightBossButton == FightBossButton.BEFORE_BEGIN) fightBossButton = FightBossButton.WAIT;
        else if (fightBossButton == FightBossButton.WAIT && fightBossButtonTimer > 60f && !IsThereTutorialCurrently())
            fightBossButton = FightBossButton.SHOW_BUTTON;
        else return;
        // Reached only when the state has changed. The return above skips it in waiting frames;
        // otherwise each frame would set the timer back and it could never pass 60.
        fightBossButtonTimer = 0;
    }

    /// <summary>Once, and together with the step, so that no save can hold one without the other.</summary>
    internal void CollectOverhaulMythstones(DropPosition dropPosition)
    {
        // The step taken below leaves this state, so a second call pays nothing.
        if (artifactOverhaul != ArtifactOverhaul.GIVE_MYTHSTONES) return;
        sim.activeWorld.RainCurrencyOnUi(UiState.HUB_ARTIFACTS, CurrencyType.MYTHSTONE, OldArtifactsConverter.GetHalfConversionReward(sim), dropPosition);
        // Asks for a save, because the payment and the new step must both be kept.
        sim.activeWorld.shouldSave = true;
        NextArtifactOverhaulState();
        timeCounter = 0;
    }

    /// <summary>
    /// Upgrading gear and evolving a hero end the same track, so whichever comes first is enough.
    /// </summary>
    public void UpgradedGear() => gearScreen = GearScreen.FIN;
    public void EvolvedHero() => gearScreen = GearScreen.FIN;
    public void EquippedRune() => runeScreen = RuneScreen.FIN;

    /// <summary>
    /// Only queues the sound in the outbox; without a named speaker it is the green man who talks.
    /// </summary>
    void Say(string voice, string speaker = HeroIds.GREEN_MAN) => sim.outbox.uiSounds.Add(new SoundEventUiVoiceSimple(voice, speaker, 1f));
}
