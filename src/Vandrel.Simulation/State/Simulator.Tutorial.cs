/*
 * Brings the tutorial in line with a loaded game by looking for proof of what the player has done,
 * so worlds, statistics, heroes and trinkets must be loaded first. Most checks write a step only
 * when they find proof and otherwise leave the loaded one. The artifact overhaul goes back to its
 * start when a conversion is needed; if not, it moves forward by the numeric order of its enum, so
 * reordering those values would change the outcome.
 */
namespace Vandrel.Simulation;

public sealed partial class Simulator
{
    /// <summary>After a game was loaded: nobody is taught what they have done already.</summary>
    public void CheckTutorialState()
    {
        // A past prestige is proof enough for several steps below, even if the current run is at
        // stage 0 with no hero levelled.
        var (hasPrestiged, stats) = (maxStagePrestigedAt > 0, profile.stats);
        if (hasPrestiged || worldStandard.GetStageNumber() >= 1) tutorial.first = TutorialManager.First.FIN;
        if (worldStandard.unlocks[0].isCollected) tutorial.modeTab = TutorialManager.ModeTab.FIN;
        // Opening the free pack proves only part of this step, so it goes on to GO_TO_GEARS, not
        // to FIN. The key is the class name: renaming the class changes what is looked up.
        if (tutorial.shopTab != TutorialManager.ShopTab.FIN && lootpacksOpenedCount.ContainsKey(nameof(ShopPackLootpackFree)))
            tutorial.shopTab = TutorialManager.ShopTab.GO_TO_GEARS;
        if (stats.spentMyth > 0) tutorial.artifactsTab = TutorialManager.ArtifactsTab.FIN;
        if (hasPrestiged) tutorial.prestige = TutorialManager.Prestige.FIN;
        if (hasPrestiged || worldStandard.heroes.Exists(hero => hero.level >= 1)) tutorial.skillScreen = TutorialManager.SkillScreen.FIN;
        if (stats.spentScraps > 0) tutorial.gearScreen = TutorialManager.GearScreen.FIN;
        if (IsTotemUnlocked("totemFire")) tutorial.ringPrestigeReminder = TutorialManager.RingPrestigeReminder.FIN;
        // With 6 heroes unlocked and 5 in the active world the reminder is finished; with just 5
        // unlocked it stays as loaded.
        if (unlockedHeroIds.Count > 5 && activeWorld.heroes.Count == 5) tutorial.heroPrestigeReminder = TutorialManager.HeroPrestigeReminder.FIN;
        // A trinket worn by a hero counts only inside this check: with a single trinket, even one
        // in use, both steps stay as loaded.
        if (trinkets.allTrinkets.Count >= 2)
        {
            tutorial.trinketShop = TutorialManager.TrinketShop.FIN;
            if (allHeroes.Exists(hero => hero.trinket != null)) tutorial.trinketHeroTab = TutorialManager.TrinketHeroTab.FIN;
        }
        // An index of 0 or more with no current mission is taken to mean that the missions have
        // run out; a negative index leaves the step alone.
        if (tutorial is { missionIndex: >= 0, currentMission: null }) tutorial.missionsFinished = TutorialManager.MissionsFinished.FIN;
        // Whoever closed the game while the cauldron was at work finds everything done.
        tutorial.artifactOverhaul = OldArtifactsConverter.DoesPlayerNeedsConversion(this) ? TutorialManager.ArtifactOverhaul.BEFORE_BEGIN
            : tutorial.artifactOverhaul switch
        {
            TutorialManager.ArtifactOverhaul.BEFORE_BEGIN => TutorialManager.ArtifactOverhaul.FIN,
            < TutorialManager.ArtifactOverhaul.GIVE_MYTHSTONES => TutorialManager.ArtifactOverhaul.GIVE_MYTHSTONES,
            var step => step,
        };
    }
}
