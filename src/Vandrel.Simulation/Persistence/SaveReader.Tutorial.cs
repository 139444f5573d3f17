using static Vandrel.Simulation.TutorialManager;

namespace Vandrel.Simulation;

public sealed partial class Simulator
{
    /// <summary>Before the rest of the save: the set-up of a game asks where the guide stands.</summary>
    public void LoadTutorialState(SaveData saveData)
    {
        tutorial.first = Load(saveData.tutStateFirst, First.WELCOME);
        // A lesson that was broken off starts again.
        tutorial.hubTab = Finished<HubTab>(saveData.tutStateHub);
        tutorial.modeTab = Finished<ModeTab>(saveData.tutStateMode);
        tutorial.artifactsTab = Finished<ArtifactsTab>(saveData.tutStateArtifacts);
        tutorial.shopTab = Finished<ShopTab>(saveData.tutStateShop);
        tutorial.prestige = Finished<Prestige>(saveData.tutStatePrestige);
        tutorial.skillScreen = Finished<SkillScreen>(saveData.tutStateSkillScreen);
        tutorial.fightBossButton = Finished<FightBossButton>(saveData.tutStateFightBossButton);
        tutorial.gearScreen = Finished<GearScreen>(saveData.tutStateGearScreen);
        tutorial.runeScreen = Finished<RuneScreen>(saveData.tutStateRuneScreen);
        tutorial.ringPrestigeReminder = Finished<RingPrestigeReminder>(saveData.tutStateRingPrestigeReminder);
        tutorial.heroPrestigeReminder = Finished<HeroPrestigeReminder>(saveData.tutStateHeroPrestigeReminder);
        tutorial.mythicalArtifactsTab = Finished<MythicalArtifactsTab>(saveData.tutStateMythicalArtifactsTab);
        tutorial.trinketShop = Finished<TrinketShop>(saveData.tutStateTrinketShop);
        tutorial.mineUnlock = Finished<MineUnlock>(saveData.tutStateMineUnlock);
        tutorial.dailyUnlock = Finished<DailyUnlock>(saveData.tutStateDailyUnlock);
        tutorial.dailyComplete = Finished<DailyComplete>(saveData.tutStateDailyComplete);
        tutorial.riftsUnlock = Finished<RiftsUnlock>(saveData.tutStateRiftsUnlocked);
        tutorial.riftEffects = Finished<RiftEffects>(saveData.tutStateRiftEffects);
        tutorial.firstCharm = Finished<FirstCharm>(saveData.tutStateFirstCharm);
        tutorial.charmHub = Finished<CharmHub>(saveData.tutStateCharmHub);
        tutorial.firstCharmPack = Finished<FirstCharmPack>(saveData.tutStateFirstCharmPack);
        tutorial.charmLevelUp = Finished<CharmLevelUp>(saveData.tutStateCharmLevelUp);
        tutorial.aeonDust = Finished<AeonDust>(saveData.tutStateAeonDust);
        tutorial.repeatRifts = Finished<RepeatRifts>(saveData.tutStateRepeatRifts);
        tutorial.allRiftsFinished = Finished<AllRiftsFinished>(saveData.tutStateAllRiftsFinished);
        tutorial.flashOffersUnlocked = Finished<FlashOffersUnlocked>(saveData.tutStateFlashOffersUnlocked);
        tutorial.cursedGates = Finished<CursedGates>(saveData.tutStateCursedGates);
        tutorial.missionsFinished = Finished<MissionsFinished>(saveData.tutStateMissionsFinished);
        tutorial.trinketSmithingUnlocked = Finished<TrinketSmithingUnlocked>(saveData.tutStateTrinketSmithingUnlocked);
        tutorial.trinketRecycleUnlocked = Finished<TrinketRecycleUnlocked>(saveData.tutStateTrinketRecycleUnlocked);
        tutorial.christmasTreeEventUnlocked = Finished<ChristmasTreeEventUnlocked>(saveData.tutStateChristmasTreeEventUnlocked);
        tutorial.trinketHeroTab = Load(saveData.tutStateTrinketHeroTab, TrinketHeroTab.BEFORE_BEGIN) >= TrinketHeroTab.EQUIP ? TrinketHeroTab.FIN : default;
        tutorial.artifactOverhaul = (ArtifactOverhaul)Math.Clamp(saveData.tutStateArtifaceOverhaul, 0, (int)ArtifactOverhaul.FIN);
        tutorial.timeCounter = saveData.tutTimeCounter;
        tutorial.ringPrestigeReminderPeriod = saveData.tutRingPrestigeReminderPeriod;

        // A game that replaces another one never brings missions back.
        if (saveData.tutorialMissionIndex < tutorial.missionIndex) return;
        tutorial.missionIndex = Math.Min(saveData.tutorialMissionIndex, tutorial.missionCount);
        tutorial.currentMission?.SetLoadState(saveData.tutorialMissionProgress, saveData.tutorialMissionClaimed);

        T Finished<T>(int code) where T : struct, Enum
        {
            var fin = Enum.GetValues<T>()[^1];
            return EqualityComparer<T>.Default.Equals(Load<T>(code, default), fin) ? fin : default;
        }

        T Load<T>(int code, T otherwise) where T : struct, Enum
        {
            try
            {
                return SaveLoadManager.ConvertTutState<T>(code);
            }
            catch (NotImplementedException e)
            {
                outbox.log.Add($"Left out of the save: {e.Message}");
                return otherwise;
            }
        }
    }
}
