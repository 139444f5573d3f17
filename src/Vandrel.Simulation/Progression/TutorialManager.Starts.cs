/*
 * Decides which lesson of the guide comes next. UpdateTutorialStateChecks walks the starts table
 * from the top and lets the first row begin whose track stands at 0, whose screens fit and whose
 * condition holds, so the order of the rows is their priority. Several conditions ask for another
 * track's FIN, which chains lessons: firstCharm, charmHub, firstCharmPack and charmLevelUp follow
 * one another. A begun track is moved on by Update, which comes after this check in a frame.
 */
using static Vandrel.Simulation.UiState;

namespace Vandrel.Simulation;

/// <summary>When each track begins.</summary>
public sealed partial class TutorialManager
{
    /// <summary>
    /// Held credits and those spent in this save count together, so 400 held and 600 spent reach
    /// the 1000 and spending doesn't delay the offers. A payer needs neither, but the other
    /// conditions of that row still hold for him.
    /// </summary>
    const double GEMS_FOR_FLASH_OFFERS = 1000;
    /// <summary>
    /// The hero reminder wants exactly this many heroes in the standard world and more than this
    /// many unlocked: with 5 in the team and 6 unlocked it may begin, with 5 and 5 there is nobody
    /// left over to bring.
    /// </summary>
    const int HEROES_IN_A_TEAM = 5;

    /// <param name="hasNotBegun">The track still stands at its first step.</param>
    /// <param name="at">The screens over which it may begin; none for all.</param>
    /// <param name="leadsTo">The screen that it is about.</param>
    /// <param name="isReady">There is something to be taught.</param>
    sealed record Start(Func<TutorialManager, bool> hasNotBegun, UiState[] at, UiState leadsTo, Func<Simulator, bool> isReady, Action<TutorialManager> begin);

    /// <summary>The first that can begin does.</summary>
    static readonly Start[] starts =
    [
        new(t => t.artifactOverhaul == 0, [HUB], ARTIFACT_OVERHAUL, OldArtifactsConverter.DoesPlayerNeedsConversion,
            t => t.artifactOverhaul = ArtifactOverhaul.WELCOME),
        new(t => t.shopTab == 0, [NONE], SHOP, sim => sim.credits.CanAfford(1), t => t.shopTab = ShopTab.UNLOCKED),
        new(t => t.artifactsTab == 0, [NONE], ARTIFACTS, sim => sim.artifactsManager.CanCraftAnArtifact(sim) && sim.IsActiveWorldInAction(),
            t => t.artifactsTab = ArtifactsTab.UNLOCKED),
        new(t => t.prestige == 0, [NONE], MODE_PRESTIGE, sim => sim.CanShowPrestigeTutorial() && IsCollected(sim, UnlockIds.PRESTIGE)
            && IsCollected(sim, UnlockIds.HERO_WENDLE),
            t => t.prestige = Prestige.UNLOCKED),
        new(t => t.skillScreen == 0, [NONE, HEROES], HEROES_SKILL, sim => sim.activeWorld.heroes is [{ } hero, ..] && hero.CanUpgradeSkillUlti(),
            t => t.skillScreen = SkillScreen.UNLOCKED),
        new(t => t.runeScreen == 0, [NONE], HEROES_RUNES, sim => sim.runes.GetNumAvailableToWearRunes() > 0, t => t.runeScreen = RuneScreen.UNLOCKED),
        // News only in the run that won it.
        new(t => t.ringPrestigeReminder == 0, [NONE], MODE_PRESTIGE,
            sim => sim.IsTotemUnlocked("totemFire") && sim.worldStandard.GetStageNumber() > sim.maxStagePrestigedAt,
            t => t.ringPrestigeReminder = RingPrestigeReminder.UNLOCKED),
        new(t => t.heroPrestigeReminder == 0, [NONE], MODE_PRESTIGE,
            // Only who knows what a prestige is.
            sim => sim.tutorial.prestige == Prestige.FIN && sim.activeWorld == sim.worldStandard && sim.activeWorld.heroes.Count == HEROES_IN_A_TEAM
                && sim.unlockedHeroIds.Count > HEROES_IN_A_TEAM,
            t => t.heroPrestigeReminder = HeroPrestigeReminder.UNLOCKED),
        new(t => t.mythicalArtifactsTab == 0, [NONE], ARTIFACTS, sim => sim.artifactsManager.NumArtifactSlotsMythical > 0,
            t => t.mythicalArtifactsTab = MythicalArtifactsTab.UNLOCKED),
        new(t => t.gearScreen == 0, [NONE], HEROES_GEAR, sim => sim.activeWorld.heroes.Exists(hero => sim.GetHeroEvolvability(hero.GetData().GetDataBase())),
            t => t.gearScreen = GearScreen.UNLOCKED),
        // Nobody buys a box when the next reward is one.
        new(t => t.trinketShop == 0, [NONE], SHOP_TRINKET_OPEN_POPUP,
            sim => sim.trinkets.numTrinketSlots > 0 && sim.worldStandard.GetNextUnhiddenUnlock() is not { reward: UnlockRewardTrinketPack },
            t => t.trinketShop = TrinketShop.UNLOCKED),
        new(t => t.trinketHeroTab == 0, [NONE, HEROES, HEROES_GEAR, HEROES_SKILL], SELECT_TRINKET,
            sim => sim.trinkets.allTrinkets.Count > 0 && sim.activeWorld.heroes is [{ trinket: null } hero, ..]
                && hero.GetData().GetDataBase().trinketEquipTimer <= 0,
            t => t.trinketHeroTab = TrinketHeroTab.UNLOCKED),
        new(t => t.mineUnlock == 0, [NONE], SHOP_MINE, sim => sim.mines.CanCollectMine(sim.mines.mineScrap), t => t.mineUnlock = MineUnlock.UNLOCKED),
        new(t => t.dailyUnlock == 0, [NONE], DAILY_QUEST, sim => sim.hasDailies && sim.quests.dailyQuest != null, t => t.dailyUnlock = DailyUnlock.UNLOCKED),
        new(t => t.dailyComplete == 0, [NONE], DAILY_QUEST, sim => sim.hasDailies && sim.quests.CanCollectDailyQuest(),
            t => t.dailyComplete = DailyComplete.UNLOCKED),
        new(t => t.riftsUnlock == 0, [HUB], RIFT_SELECT_POPUP, sim => sim.worldRift.IsModeUnlocked(), t =>
        {
            // The step is set before the voice, so the row can't match again; UpdateRiftTracks
            // moves it on when okay is pressed.
            t.riftsUnlock = RiftsUnlock.UNLOCKED;
            t.Say("voWiseSnakeUnlockRift", HeroIds.WISE_SNAKE);
        }),
        new(t => t.riftEffects == 0, [HUB_MODE_SETUP], RIFT_EFFECTS_INFO, IsRiftInSetup, t => t.riftEffects = RiftEffects.IN_TAB),
        new(t => t.firstCharm == 0, [], CHARM_SELECTING, sim => sim.activeWorld.activeChallenge is ChallengeRift { draft.numCharmSelection: > 0 }, t =>
        {
            // This row names no screens, so it may begin over an open menu and even while mustWait
            // holds the others back. The menu is therefore closed, and the track stands at WARNING
            // until CHARM_SELECTING is seen, or falls back to its start in the hub.
            t.firstCharm = FirstCharm.WARNING;
            t.CloseMenu();
        }),
        new(t => t.charmHub == 0, [HUB], HUB_CHARMS, sim => sim.tutorial.firstCharm == FirstCharm.FIN && sim.worldRift.unlocks[0].isCollected,
            t => t.charmHub = CharmHub.OPEN_COLLECTION),
        new(t => t.firstCharmPack == 0, [HUB], SHOP_CHARM_PACK_SELECT, sim => sim.tutorial.charmHub == CharmHub.FIN && sim.charms.numSmallCharmPacks > 0,
            t => t.firstCharmPack = FirstCharmPack.OPEN_SHOP),
        new(t => t.charmLevelUp == 0, [HUB, HUB_SHOP], CHARM_INFO_POPUP, sim => sim.tutorial.firstCharmPack == FirstCharmPack.FIN,
            t => t.charmLevelUp = CharmLevelUp.EXIT_SHOP),
        new(t => t.aeonDust == 0, [HUB], HUB, sim => sim.rifts.IsRiftQuestCompleted(), t => t.aeonDust = AeonDust.COLLECT),
        new(t => t.repeatRifts == 0, [HUB_MODE_SETUP], RIFT_SELECT_POPUP, sim => sim.tutorial.aeonDust == AeonDust.FIN && IsRiftInSetup(sim),
            t => t.repeatRifts = RepeatRifts.UNLOCK),
        new(t => t.flashOffersUnlocked == 0, [NONE, SHOP], BUY_FLASH_OFFER,
            sim => sim.tutorial.shopTab == ShopTab.FIN && sim.activeWorld == sim.worldStandard
                && (sim.profile.stats.IsPayer || sim.credits.amount + sim.profile.stats.spentCreditsDuringThisSaveFile >= GEMS_FOR_FLASH_OFFERS)
                // What was just bought must not fall in the dark.
                && !sim.activeWorld.drops.Exists(static drop => drop is DropCurrency { currencyType: not CurrencyType.GOLD }),
            t => t.flashOffersUnlocked = FlashOffersUnlocked.OPEN_SHOP),
        new(t => t.cursedGates == 0, [HUB_MODE_SETUP], RIFT_SELECT_POPUP, sim => sim.rifts.IsCursedRiftsModeUnlocked() && IsRiftInSetup(sim),
            t => t.cursedGates = CursedGates.OPEN_SELECT_GATE_PANEL),
        new(t => t.trinketSmithingUnlocked == 0, [NONE], HUB_DATABASE_TRINKETS, sim => sim.trinkets.hasTrinketSmith,
            t => t.trinketSmithingUnlocked = TrinketSmithingUnlocked.GO_TO_HUB),
        new(t => t.trinketRecycleUnlocked == 0, [TRINKET_INFO_POPUP], TRINKET_RECYCLE_POPUP, sim => sim.trinkets.hasTrinketSmith,
            t => t.trinketRecycleUnlocked = TrinketRecycleUnlocked.MESSAGE),
        new(t => t.christmasTreeEventUnlocked == 0, [NONE], CHRISTMAS_PANEL, sim => sim.feasts.IsChristmasTreeEnabled() && sim.tutorial.IsShopTabUnlocked(),
            t => t.christmasTreeEventUnlocked = ChristmasTreeEventUnlocked.OPEN_POPUP),
    ];

    /// <summary>
    /// Only queues a request for the empty screen; uiState is read from the host, so code that
    /// follows in the same call can't count on the menu being gone.
    /// </summary>
    void CloseMenu() => sim.outbox.requests.Add(new OpenScreen(NONE));
    static bool IsCollected(Simulator sim, uint unlock) => sim.GetUnlock(unlock).isCollected;
    /// <summary>
    /// Looks at the mode being set up, not the one being played, as the rows that use it begin in
    /// HUB_MODE_SETUP.
    /// </summary>
    static bool IsRiftInSetup(Simulator sim) => sim.host.modeInSetup == GameMode.RIFT;

    /// <summary>Begins the next track that is ready, one at a time. Once per frame, before <see cref="Update"/>.</summary>
    public void UpdateTutorialStateChecks()
    {
        // One lesson at a time: while another has the floor or it rains in the active world, no
        // row is even looked at. Nothing is lost by that, because the conditions are asked anew at
        // the next call.
        if (IsThereTutorialCurrently() || sim.activeWorld.IsRaining()) return;
        var (host, ui) = (sim.host, sim.host.uiState);
        foreach (var start in starts)
        {
            // The cheap tests come first and isReady last, since it may search heroes or drops. &&
            // binds tighter than ||, so mustWait and the screen matter only for a row that names
            // screens. HasScreen keeps a track from beginning when the host lacks the screen it
            // would lead to; such a row is skipped, not used up, and those below it still get
            // their turn.
            if (!start.hasNotBegun(this) || start.at.Length > 0 && (mustWait || !start.at.Contains(ui)) || !host.HasScreen(start.leadsTo)
                || !start.isReady(sim)) continue;
            // begin must move the track off 0; a row that left it there would match again on later
            // calls and keep those below it from starting.
            start.begin(this);
            return;
        }
    }
}
