using static Vandrel.Simulation.TutorialManager;

namespace Vandrel.Simulation;

public sealed partial class Simulator
{
    /// <summary>Before the rest of the save: the set-up of a game asks where the guide stands.</summary>
    public void LoadTutorialState(SaveData saveData)
    {
        tutorial.first = (First)Load(First.WELCOME, saveData.tutStateFirst);
        // A lesson that was broken off starts again.
        tutorial.hubTab = (HubTab)Finished(HubTab.FIN, saveData.tutStateHub);
        tutorial.modeTab = (ModeTab)Finished(ModeTab.FIN, saveData.tutStateMode);
        tutorial.artifactsTab = (ArtifactsTab)Finished(ArtifactsTab.FIN, saveData.tutStateArtifacts);
        tutorial.shopTab = (ShopTab)Finished(ShopTab.FIN, saveData.tutStateShop);
        tutorial.prestige = (Prestige)Finished(Prestige.FIN, saveData.tutStatePrestige);
        tutorial.skillScreen = (SkillScreen)Finished(SkillScreen.FIN, saveData.tutStateSkillScreen);
        tutorial.fightBossButton = (FightBossButton)Finished(FightBossButton.FIN, saveData.tutStateFightBossButton);
        tutorial.gearScreen = (GearScreen)Finished(GearScreen.FIN, saveData.tutStateGearScreen);
        tutorial.runeScreen = (RuneScreen)Finished(RuneScreen.FIN, saveData.tutStateRuneScreen);
        tutorial.ringPrestigeReminder = (RingPrestigeReminder)Finished(RingPrestigeReminder.FIN, saveData.tutStateRingPrestigeReminder);
        tutorial.heroPrestigeReminder = (HeroPrestigeReminder)Finished(HeroPrestigeReminder.FIN, saveData.tutStateHeroPrestigeReminder);
        tutorial.mythicalArtifactsTab = (MythicalArtifactsTab)Finished(MythicalArtifactsTab.FIN, saveData.tutStateMythicalArtifactsTab);
        tutorial.trinketShop = (TrinketShop)Finished(TrinketShop.FIN, saveData.tutStateTrinketShop);
        tutorial.mineUnlock = (MineUnlock)Finished(MineUnlock.FIN, saveData.tutStateMineUnlock);
        tutorial.dailyUnlock = (DailyUnlock)Finished(DailyUnlock.FIN, saveData.tutStateDailyUnlock);
        tutorial.dailyComplete = (DailyComplete)Finished(DailyComplete.FIN, saveData.tutStateDailyComplete);
        tutorial.riftsUnlock = (RiftsUnlock)Finished(RiftsUnlock.FIN, saveData.tutStateRiftsUnlocked);
        tutorial.riftEffects = (RiftEffects)Finished(RiftEffects.FIN, saveData.tutStateRiftEffects);
        tutorial.firstCharm = (FirstCharm)Finished(FirstCharm.FIN, saveData.tutStateFirstCharm);
        tutorial.charmHub = (CharmHub)Finished(CharmHub.FIN, saveData.tutStateCharmHub);
        tutorial.firstCharmPack = (FirstCharmPack)Finished(FirstCharmPack.FIN, saveData.tutStateFirstCharmPack);
        tutorial.charmLevelUp = (CharmLevelUp)Finished(CharmLevelUp.FIN, saveData.tutStateCharmLevelUp);
        tutorial.aeonDust = (AeonDust)Finished(AeonDust.FIN, saveData.tutStateAeonDust);
        tutorial.repeatRifts = (RepeatRifts)Finished(RepeatRifts.FIN, saveData.tutStateRepeatRifts);
        tutorial.allRiftsFinished = (AllRiftsFinished)Finished(AllRiftsFinished.FIN, saveData.tutStateAllRiftsFinished);
        tutorial.flashOffersUnlocked = (FlashOffersUnlocked)Finished(FlashOffersUnlocked.FIN, saveData.tutStateFlashOffersUnlocked);
        tutorial.cursedGates = (CursedGates)Finished(CursedGates.FIN, saveData.tutStateCursedGates);
        tutorial.missionsFinished = (MissionsFinished)Finished(MissionsFinished.FIN, saveData.tutStateMissionsFinished);
        tutorial.trinketSmithingUnlocked = (TrinketSmithingUnlocked)Finished(TrinketSmithingUnlocked.FIN, saveData.tutStateTrinketSmithingUnlocked);
        tutorial.trinketRecycleUnlocked = (TrinketRecycleUnlocked)Finished(TrinketRecycleUnlocked.FIN, saveData.tutStateTrinketRecycleUnlocked);
        tutorial.christmasTreeEventUnlocked = (ChristmasTreeEventUnlocked)Finished(ChristmasTreeEventUnlocked.FIN, saveData.tutStateChristmasTreeEventUnlocked);
        var trinketHeroTab = (TrinketHeroTab)Load(TrinketHeroTab.FIN, saveData.tutStateTrinketHeroTab);
        tutorial.trinketHeroTab = trinketHeroTab >= TrinketHeroTab.EQUIP ? TrinketHeroTab.FIN : default;
        tutorial.artifactOverhaul = (ArtifactOverhaul)Math.Clamp(saveData.tutStateArtifaceOverhaul, 0, (int)ArtifactOverhaul.FIN);
        tutorial.timeCounter = saveData.tutTimeCounter;
        tutorial.ringPrestigeReminderPeriod = saveData.tutRingPrestigeReminderPeriod;

        tutorial.missionIndex = Math.Clamp(saveData.tutorialMissionIndex, -1, tutorial.missionCount);
        tutorial.currentMission?.SetLoadState(saveData.tutorialMissionProgress, saveData.tutorialMissionClaimed);

        Enum Finished(Enum fin, int code) => Load(fin, code) is var state && state.Equals(fin) ? fin : (Enum)Enum.ToObject(fin.GetType(), 0);

        Enum Load(Enum track, int code)
        {
            try
            {
                return SaveLoadManager.ConvertTutState(track, code);
            }
            catch (NotImplementedException e)
            {
                outbox.log.Add($"Left out of the save: {e.Message}");
                return (Enum)Enum.ToObject(track.GetType(), 0);
            }
        }
    }
}
