/*
 * Brings the guide back from a save in two passes. LoadTutorialState sets each track through the
 * tracks table from its saved code, then the missions, and it has to run first because
 * CheckTutorialState corrects what it left. The second pass reads the loaded game and moves tracks
 * past what the player has evidently done.
 */
namespace Vandrel.Simulation;

/// <summary>Where the guide goes on after the game was closed.</summary>
public sealed partial class TutorialManager
{
    /// <summary>Before the rest of the save: the set-up of a game asks where the guide stands.</summary>
    public void LoadTutorialState(SaveData saveData)
    {
        // Load turns the number into a step, and GoOn decides where that leaves the track: shopTab
        // saved at GO_TO_GEARS, for one, starts over, since only FIN counts as learnt there.
        foreach (var track in tracks) track.set(this, track.GoOn(Load(track, track.note(saveData))));
        timeCounter = saveData.tutTimeCounter;
        ringPrestigeReminderPeriod = saveData.tutRingPrestigeReminderPeriod;

        // missionCount itself is allowed, as it means that all missions are done; then
        // currentMission is null and no progress is restored.
        missionIndex = Math.Clamp(saveData.tutorialMissionIndex, -1, missionCount);
        currentMission?.SetLoadState(saveData.tutorialMissionProgress, saveData.tutorialMissionClaimed);

        Enum Load(Track track, int code)
        {
            try
            {
                return SaveLoadManager.ConvertTutState(track.fin, code);
            }
            catch (NotImplementedException e)
            {
                // A code that can't be converted costs only its own track, which starts again
                // while the loop goes on.
                sim.outbox.log.Add($"Left out of the save: {e.Message}");
                return track.start;
            }
        }
    }

    /// <summary>After a game was loaded: nobody is taught what they have done already.</summary>
    public void CheckTutorialState()
    {
        var (hasPrestiged, stats) = (sim.maxStagePrestigedAt > 0, sim.profile.stats);
        if (hasPrestiged || sim.worldStandard.GetStageNumber() >= 1) first = First.FIN;
        if (sim.worldStandard.unlocks[0].isCollected) modeTab = ModeTab.FIN;
        // GoOn has put a half-finished shop track back to its start, so an opened free pack lifts
        // it to the step after the opening.
        if (shopTab != ShopTab.FIN && sim.chests.lootpacksOpenedCount.ContainsKey(nameof(ShopPackLootpackFree))) shopTab = ShopTab.GO_TO_GEARS;
        if (stats.spentMyth > 0) artifactsTab = ArtifactsTab.FIN;
        if (hasPrestiged) prestige = Prestige.FIN;
        if (hasPrestiged || sim.worldStandard.heroes.Exists(hero => hero.level >= 1)) skillScreen = SkillScreen.FIN;
        if (stats.spentScraps > 0) gearScreen = GearScreen.FIN;
        if (sim.IsTotemUnlocked("totemFire")) ringPrestigeReminder = RingPrestigeReminder.FIN;
        if (sim.unlockedHeroIds.Count > 5 && sim.activeWorld.heroes.Count == 5) heroPrestigeReminder = HeroPrestigeReminder.FIN;
        if (sim.trinkets.allTrinkets.Count >= 2)
        {
            trinketShop = TrinketShop.FIN;
            if (sim.allHeroes.Exists(hero => hero.trinket != null)) trinketHeroTab = TrinketHeroTab.FIN;
        }
        if (missionIndex >= 0 && currentMission == null) missionsFinished = MissionsFinished.FIN;
        // Whoever closed the game while the cauldron was at work finds everything done.
        artifactOverhaul = OldArtifactsConverter.DoesPlayerNeedsConversion(sim) ? ArtifactOverhaul.BEFORE_BEGIN : artifactOverhaul switch
        {
            ArtifactOverhaul.BEFORE_BEGIN => ArtifactOverhaul.FIN,
            < ArtifactOverhaul.GIVE_MYTHSTONES => ArtifactOverhaul.GIVE_MYTHSTONES,
            var step => step,
        };
    }
}
