using Vandrel.Engine;
using Vandrel.Simulation;
using static Vandrel.Simulation.TutorialManager;
using static Vandrel.Simulation.UiState;

namespace Vandrel.Game;

/// <summary>What the guide says at one step, and what he points at.</summary>
/// <param name="isOn">Whether the player stands at this step.</param>
/// <param name="at">The open screen; null for any outside the camp.</param>
/// <param name="y">Of the speech box, from the middle of the window. It never covers the target.</param>
/// <param name="text">Empty while he keeps quiet and lets the player play.</param>
sealed record Lesson(Func<TutorialManager, bool> isOn, UiState? at, float y, string text = "")
{
    /// <summary>Something else that must be seen; null if nothing must.</summary>
    public Func<UiManager, bool>? sees { get; init; }

    /// <summary>The arrow's target.</summary>
    public Func<UiManager, Element>? target { get; init; }

    /// <summary>The arrow stands above its target.</summary>
    public bool isUp { get; init; }

    /// <summary>Only the target can be touched.</summary>
    public bool hasCurtain { get; init; }

    /// <summary>Can be touched, too, but no arrow points at it.</summary>
    public Func<UiManager, Element>? lifted { get; init; }

    public bool isVeiled => hasCurtain || lifted != null;

    /// <summary>Stays until the player has read it.</summary>
    public bool hasOkay { get; init; }

    /// <summary>What the player does by saying that; null if it only leads on.</summary>
    public Action<UiManager>? onOkay { get; init; }
    public string okay { get; init; } = "UI_OKAY";

    /// <summary>What the text's placeholders stand for.</summary>
    public Func<Simulator, object[]>? values { get; init; }

    /// <summary>Who speaks.</summary>
    public string figure { get; init; } = "guides/hedge";

    /// <summary>What he does with his hands while he speaks.</summary>
    public string gesture { get => field ?? (figure == ALCHEMIST ? "conduct_1" : target == null ? "talk_1" : isUp ? "point_down" : "point_up"); init; }

    /// <summary>Behind the fence, where nobody fights; at the fence, if the arrow needs the room above it.</summary>
    const float ABOVE_FIGHT = 520, AT_FENCE = 330;

    /// <summary>Over the campfire, so that he stands on nobody's head.</summary>
    const float IN_SMOKE = -190;

    /// <summary>Before the skills that are locked for a long time yet: the chosen one and its price stay in sight.</summary>
    const float AMONG_STARS = 220;

    const string ALCHEMIST = "guides/alchemist", SERPENT = "enemies/boss_wise_snake";

    static Lesson Quiet(Func<TutorialManager, bool> isOn, UiState? at = null) => new(isOn, at, 0);

    /// <summary>Sends the player to another tab, wherever he is.</summary>
    static Lesson ToTab(Func<UiManager, Element> tab, Func<TutorialManager, bool> isOn, string text, UiState? at = null) =>
        new(isOn, at, ABOVE_FIGHT, text) { target = tab, isUp = true, hasCurtain = true };

    static Func<UiManager, Element> Tab(int tab) => ui => ui.Get<TabBar>().tabBarButtons[tab];
    static readonly Func<UiManager, bool> isRiftInSetup = ui => ui.Get<ModeSetupScreen>().mode == GameMode.RIFT;
    static PanelHeroes Heroes(UiManager ui) => ui.Get<HeroesScreen>().panelHeroes;
    static PanelTrinketSelect Trinkets(UiManager ui) => ui.Get<SelectTrinketScreen>().panelTrinketSelect;
    static PanelShop Shop(UiManager ui) => ui.Get<ShopScreen>().panelShop;
    static PanelHubShop HubShop(UiManager ui) => ui.Get<ShopScreen>().panelHubShop;
    static PanelArtifactScroller Artifacts(UiManager ui) => ui.Get<ArtifactsScreen>().panelArtifactScroller;
    static readonly Func<UiManager, Element> modeTab = Tab(1), heroesTab = Tab(2), artifactsTab = Tab(3), shopTab = Tab(4),
        firstPortrait = ui => Heroes(ui).heroPanels[0].buttonHeroPortrait,
        selectRift = ui => ui.Get<ModeSetupScreen>().panelRiftSetup.buttonSelectRift, charmsDoor = ui => ui.Get<HubScreen>().panelHub.buttonCharms,
        dailyQuest = ui => ui.Get<TopHud>().dailyQuestIndicatorWidget, newestCharm = ui => ui.Get<RunningCharmsScreen>().panel.newestCharm,
        evolvablePortrait = ui => Heroes(ui).heroPanels[Math.Max(0, ui.Get<GearScreen>().GetFirstEvolvableHeroIndex())].buttonHeroPortrait;

    /// <summary>Also after a detour.</summary>
    static bool IsOnTheWayToTheSmithy(TutorialManager t) =>
        t.trinketSmithingUnlocked is not (TrinketSmithingUnlocked.BEFORE_BEGIN or TrinketSmithingUnlocked.FIN);

    /// <summary>The first that fits is shown, so earlier features speak first. A feature whose steps aren't here never begins.</summary>
    public static readonly Lesson[] all =
    [
        new(t => t.first == First.WELCOME, null, 0, "TUTO_FIRST0") { gesture = "greet_1" },
        new(t => t.first == First.RING_OFFER, null, 0, "TUTO_FIRST1") { gesture = "offer_1" },
        new(t => t.first == First.RING_CLAIMED, null, 0, "TUTO_FIRST2") { gesture = "victory_1" },
        // Until the first gold: that player has understood.
        new(t => t.first == First.FIGHT_RING, NONE, ABOVE_FIGHT, "TUTO_FIRST_MONSTERS")
        {
            sees = ui => !ui.sim.activeWorld.gold.CanAfford(1) && ui.sim.activeWorld.activeChallenge.enemies.Exists(static enemy => enemy.IsAlive()),
            gesture = "point_down",
        },
        new(t => t.first == First.HEROES_TAB_UNLOCK, null, ABOVE_FIGHT, "TUTO_FIRST3") { target = heroesTab, isUp = true },
        new(t => t.first == First.RING_UPGRADE, HEROES, -100, "TUTO_FIRST4") { target = ui => Heroes(ui).panelTotem.buttonUpgradeAnim },
        new(t => t.first == First.RING_UPGRADE_DONE, null, -200, "TUTO_FIRST5") { target = heroesTab, isUp = true },
        new(t => t.first == First.HERO_AVAILABLE, null, ABOVE_FIGHT, "TUTO_FIRST6") { target = heroesTab, isUp = true },
        new(t => t.first == First.HERO_BUY_BUTTON, HEROES, IN_SMOKE, "TUTO_FIRST7") { target = ui => Heroes(ui).buttonOpenNewHeroPanel, hasCurtain = true },
        new(t => t.first == First.ULTIMATE_SELECT, null, ABOVE_FIGHT, "TUTO_FIRST8")
        {
            target = ui => ui.Get<SkillHud>().buttonSkillAnims[0], isUp = true, hasCurtain = true,
        },
        new(t => t.first == First.HERO_UPGRADE_AVAILABLE, null, ABOVE_FIGHT, "TUTO_FIRST9") { target = heroesTab, isUp = true },
        new(t => t.first == First.HERO_UPGRADE_TAB, HEROES, IN_SMOKE, "TUTO_FIRST10")
        {
            target = ui => Heroes(ui).heroPanels[0].buttonUpgradeAnim, hasCurtain = true,
        },
        Quiet(t => t.first != First.FIN),

        new(t => t.artifactOverhaul == ArtifactOverhaul.WELCOME, HUB, 270, "TUTORIAL_ARTIFACT_OVERHAUL_1")
        {
            figure = ALCHEMIST, hasCurtain = true, hasOkay = true,
        },
        new(t => t.artifactOverhaul == ArtifactOverhaul.GIVE_MYTHSTONES, HUB_ARTIFACTS, -65, "TUTORIAL_ARTIFACT_OVERHAUL_2")
        {
            figure = ALCHEMIST, hasCurtain = true, values = static sim => [GameMath.GetDoubleString(OldArtifactsConverter.GetHalfConversionReward(sim))],
            hasOkay = true, okay = "UI_COLLECT", onOkay = ui => ui.Get<HubArtifactsScreen>().CollectMythstones(),
        },
        new(t => t.artifactOverhaul == ArtifactOverhaul.SELECT_ARTIFACT, HUB_ARTIFACTS, 280, "TUTORIAL_ARTIFACT_OVERHAUL_3")
        {
            figure = ALCHEMIST, target = ui => ui.Get<HubArtifactsScreen>().panelArtifactScroller.buttonArtifacts[0], hasCurtain = true,
        },

        ToTab(modeTab, t => t.modeTab == ModeTab.UNLOCKED, "TUTO_MODE_TAB0"),
        new(t => t.modeTab == ModeTab.IN_TAB, null, -200, "TUTO_MODE_TAB1") { lifted = ui => ui.Get<ModeScreen>().panelMode.panelNextUnlock, hasOkay = true },

        new(t => t.shopTab == ShopTab.IN_TAB, SHOP, -400, "TUTO_SHOP_TAB1") { target = ui => Shop(ui).vault.shopLootPacks[0], hasCurtain = true },
        // Also for somebody who closed the game before the chest was open.
        ToTab(shopTab, t => t.shopTab is ShopTab.UNLOCKED or ShopTab.IN_TAB or ShopTab.LOOTPACK_OPENED, "TUTO_SHOP_TAB0", NONE),
        new(t => t.shopTab == ShopTab.GO_TO_GEARS, HEROES_SKILL, -200, "TUTO_SHOP_TAB3")
        {
            target = ui => ui.Get<SkillsScreen>().header.GetTab(HEROES_GEAR), hasCurtain = true,
        },
        new(t => t.shopTab == ShopTab.GO_TO_GEARS, HEROES, IN_SMOKE, "TUTO_SHOP_TAB4") { target = firstPortrait, hasCurtain = true },
        ToTab(heroesTab, t => t.shopTab == ShopTab.GO_TO_GEARS, "TUTO_SHOP_TAB2"),
        Quiet(t => t.shopTab is not (ShopTab.BEFORE_BEGIN or ShopTab.FIN)),

        ToTab(artifactsTab, t => t.artifactsTab == ArtifactsTab.UNLOCKED, "TUTO_ARTIFACTS_TAB0") with { figure = ALCHEMIST },
        new(t => t.artifactsTab == ArtifactsTab.IN_TAB, ARTIFACTS, -400, "TUTO_ARTIFACTS_TAB1")
        {
            figure = ALCHEMIST, target = ui => Artifacts(ui).craftButton, hasCurtain = true,
        },
        new(t => t.artifactsTab == ArtifactsTab.SELECT_ARTIFACT, ARTIFACTS, 200, "TUTO_ARTIFACTS_TAB2")
        {
            figure = ALCHEMIST, target = ui => Artifacts(ui).buttonArtifacts[0], hasCurtain = true,
        },
        ToTab(artifactsTab, t => t.artifactsTab is not (ArtifactsTab.BEFORE_BEGIN or ArtifactsTab.FIN), "TUTO_ARTIFACTS_TAB0", NONE) with
        {
            figure = ALCHEMIST,
        },
        Quiet(t => t.artifactsTab is not (ArtifactsTab.BEFORE_BEGIN or ArtifactsTab.FIN)),

        new(t => t.prestige == Prestige.IN_TAB, MODE, -300, "TUTO_PRESTIGE1")
        {
            target = ui => ui.Get<ModeScreen>().panelMode.buttonPrestige, hasCurtain = true,
        },
        // Also for somebody who left the tab at once.
        ToTab(modeTab, t => t.prestige == Prestige.UNLOCKED || t.prestige == Prestige.IN_TAB, "TUTO_PRESTIGE0", NONE),
        ToTab(modeTab, t => t.prestige == Prestige.UNLOCKED, "TUTO_PRESTIGE0"),
        Quiet(t => t.prestige == Prestige.IN_TAB),

        Quiet(t => t.skillScreen == SkillScreen.UNLOCKED && t.skillScreenTimer < 2),
        new(t => t.skillScreen == SkillScreen.UNLOCKED, HEROES_SKILL, AMONG_STARS, "TUTO_SKILL_SCREEN4")
        {
            sees = ui => ui.Get<SkillsScreen>().canUpgradeSelected,
        },
        // A locked one can be read about, too, but it isn't a choice yet.
        new(t => t.skillScreen == SkillScreen.UNLOCKED, HEROES_SKILL, AMONG_STARS, "TUTO_SKILL_SCREEN3")
        {
            sees = ui => ui.Get<SkillsScreen>().isSkillSelected,
        },
        new(t => t.skillScreen == SkillScreen.UNLOCKED, HEROES_SKILL, -660, "TUTO_SKILL_SCREEN3"),
        new(t => t.skillScreen == SkillScreen.UNLOCKED, HEROES_GEAR, -200, "TUTO_SKILL_SCREEN2")
        {
            target = ui => ui.Get<GearScreen>().header.GetTab(HEROES_SKILL), hasCurtain = true,
        },
        new(t => t.skillScreen == SkillScreen.UNLOCKED, HEROES, IN_SMOKE, "TUTO_SKILL_SCREEN1") { target = firstPortrait, hasCurtain = true },
        ToTab(heroesTab, t => t.skillScreen == SkillScreen.UNLOCKED, "TUTO_SKILL_SCREEN0", NONE),
        Quiet(t => t.skillScreen == SkillScreen.UNLOCKED),

        new(t => t.fightBossButton == FightBossButton.SHOW_BUTTON, NONE, AT_FENCE, "TUTO_FIGHT_BOSS_BUTTON")
        {
            target = ui => ui.Get<TopHud>().buttonFightBoss, gesture = "worry_1", hasOkay = true,
        },

        new(t => t.gearScreen == TutorialManager.GearScreen.UNLOCKED, HEROES_GEAR, -400, "TUTO_GEAR_SCREEN1")
        {
            sees = ui => ui.sim.GetHeroEvolvability(ui.selectedHeroGearSkills!.GetData().GetDataBase()), target = ui => ui.Get<GearScreen>().buttonEvolve,
            hasCurtain = true, hasOkay = true,
        },
        new(t => t.gearScreen == TutorialManager.GearScreen.UNLOCKED, HEROES_SKILL, -200, "TUTO_GEAR_SCREEN2")
        {
            target = ui => ui.Get<SkillsScreen>().header.GetTab(HEROES_GEAR), hasCurtain = true,
        },
        // The lower heroes have their names where he would stand.
        new(t => t.gearScreen == TutorialManager.GearScreen.UNLOCKED, HEROES, 260, "TUTO_GEAR_SCREEN3")
        {
            sees = ui => ui.Get<GearScreen>().GetFirstEvolvableHeroIndex() > 2, target = evolvablePortrait, hasCurtain = true, gesture = "point_down",
        },
        new(t => t.gearScreen == TutorialManager.GearScreen.UNLOCKED, HEROES, -300, "TUTO_GEAR_SCREEN3") { target = evolvablePortrait, hasCurtain = true },
        ToTab(heroesTab, t => t.gearScreen == TutorialManager.GearScreen.UNLOCKED, "TUTO_GEAR_SCREEN0", NONE),
        Quiet(t => t.gearScreen == TutorialManager.GearScreen.UNLOCKED),

        new(t => t.runeScreen == RuneScreen.UNLOCKED, HEROES, -100, "TUTO_RUNE_SCREEN1")
        {
            target = ui => Heroes(ui).panelTotem.buttonHeroPortrait, hasCurtain = true,
        },
        new(t => t.runeScreen == RuneScreen.UNLOCKED, HEROES_RUNES, -400, "TUTO_RUNE_SCREEN2")
        {
            target = ui => ui.Get<RunesScreen>().panelHeroesRunes.panelRunes[0].buttonUse, hasCurtain = true,
        },
        ToTab(heroesTab, t => t.runeScreen == RuneScreen.UNLOCKED, "TUTO_RUNE_SCREEN0", NONE),
        Quiet(t => t.runeScreen == RuneScreen.UNLOCKED),

        new(t => t.ringPrestigeReminder == RingPrestigeReminder.UNLOCKED, NONE, ABOVE_FIGHT, "TUTO_RING_PRESTIGE_REMINDER")
        {
            gesture = "worry_1", hasOkay = true,
        },
        new(t => t.heroPrestigeReminder == HeroPrestigeReminder.UNLOCKED, NONE, ABOVE_FIGHT, "TUTO_HERO_PRESTIGE_REMINDER") { hasOkay = true },
        new(t => t.trinketShop == TrinketShop.UNLOCKED, SHOP, 350, "TUTO_TRINKET_SHOP_1")
        {
            target = ui => Shop(ui).vault.panelTrinket, isUp = true, hasCurtain = true, hasOkay = true,
        },
        ToTab(shopTab, t => t.trinketShop == TrinketShop.UNLOCKED, "TUTO_TRINKET_SHOP_0"),
        new(t => t.trinketHeroTab is TrinketHeroTab.UNLOCKED or TrinketHeroTab.EQUIP, HEROES_TRINKETS, 100, "TUTO_TRINKET_HERO_TAB_3")
        {
            target = ui => ui.Get<TrinketsScreen>().panelTrinketsScreen.buttonEquip, isUp = true, hasCurtain = true,
        },
        new(t => t.trinketHeroTab == TrinketHeroTab.UNLOCKED, HEROES_SKILL, -100, "TUTO_TRINKET_HERO_TAB_2")
        {
            target = ui => ui.Get<SkillsScreen>().header.GetTab(HEROES_TRINKETS), hasCurtain = true,
        },
        new(t => t.trinketHeroTab == TrinketHeroTab.UNLOCKED, HEROES_GEAR, -100, "TUTO_TRINKET_HERO_TAB_2")
        {
            target = ui => ui.Get<GearScreen>().header.GetTab(HEROES_TRINKETS), hasCurtain = true,
        },
        new(t => t.trinketHeroTab == TrinketHeroTab.UNLOCKED, HEROES, -350, "TUTO_TRINKET_HERO_TAB_1") { target = firstPortrait, hasCurtain = true },
        ToTab(heroesTab, t => t.trinketHeroTab == TrinketHeroTab.UNLOCKED, "TUTO_TRINKET_HERO_TAB_0"),
        new(t => t.trinketHeroTab == TrinketHeroTab.EQUIP, TRINKET_INFO_POPUP, 720, "TUTO_TRINKET_HERO_TAB_5")
        {
            target = ui => ui.Get<TrinketInfoPopup>().panel.buttonEquip, isUp = true, hasCurtain = true,
        },
        new(t => t.trinketHeroTab == TrinketHeroTab.EQUIP, SELECT_TRINKET, -250, "TUTO_TRINKET_HERO_TAB_4")
        {
            target = ui => Trinkets(ui).page.panelTrinketsScroller.trinkets[0], hasCurtain = true,
        },
        new(t => t.trinketHeroTab == TrinketHeroTab.EFFECTS, HEROES_TRINKETS, 350, "TUTO_TRINKET_HERO_TAB_7")
        {
            lifted = ui => ui.Get<TrinketsScreen>().panelTrinketsScreen.trinketEffectsParent, hasOkay = true,
        },
        new(t => t.trinketHeroTab == TrinketHeroTab.EFFECTS, SELECT_TRINKET, 0, "TUTO_TRINKET_HERO_TAB_6")
        {
            target = ui => Trinkets(ui).buttonClose, hasCurtain = true,
        },
        new(t => t.trinketSmithingUnlocked == TrinketSmithingUnlocked.SELECT_SMITHING_TAB, HUB_DATABASE_TRINKETS, 20, "TUTO_TRINKET_SMITHING_UNLOCKED_3")
        {
            target = ui => ui.Get<HubTrinketsScreen>().panelHubTrinkets.page.buttonTabSmithing, hasCurtain = true,
        },
        new(IsOnTheWayToTheSmithy, HUB, 0, "TUTO_TRINKET_SMITHING_UNLOCKED_2")
        {
            target = ui => ui.Get<HubScreen>().panelHub.buttonTrinkets, isUp = true, hasCurtain = true,
        },
        ToTab(Tab(0), IsOnTheWayToTheSmithy, "TUTO_TRINKET_SMITHING_UNLOCKED_1"),
        new(t => t.trinketRecycleUnlocked == TrinketRecycleUnlocked.MESSAGE, TRINKET_INFO_POPUP, 720, "TUTO_TRINKET_RECYCLE_UNLOCKED")
        {
            target = ui => ui.Get<TrinketInfoPopup>().panel.buttonRecycle,
        },

        ToTab(shopTab, t => t.mineUnlock == MineUnlock.UNLOCKED, "TUTO_MINE_SHOP1", NONE),
        new(t => t.mineUnlock == MineUnlock.UNLOCKED, SHOP, 370, "TUTO_MINE_SHOP2")
        {
            target = ui => Shop(ui).vault.panelMineScrap, isUp = true, hasCurtain = true,
        },
        new(t => t.mineUnlock == MineUnlock.UNLOCKED, SHOP_MINE, -720, "TUTO_MINE_SHOP3") { hasOkay = true },
        Quiet(t => t.mineUnlock == MineUnlock.UNLOCKED),
        new(t => t.dailyUnlock == DailyUnlock.UNLOCKED, NONE, AT_FENCE, "TUTO_DAILY_QUEST_START_1") { target = dailyQuest, hasCurtain = true },
        new(t => t.dailyUnlock == DailyUnlock.UNLOCKED, DAILY_QUEST, 688, "TUTO_DAILY_QUEST_START_2") { hasOkay = true },
        Quiet(t => t.dailyUnlock == DailyUnlock.UNLOCKED),
        new(t => t.dailyComplete == DailyComplete.UNLOCKED, NONE, AT_FENCE, "TUTO_DAILY_QUEST_COMPLETE_1") { target = dailyQuest, hasCurtain = true },
        new(t => t.dailyComplete == DailyComplete.UNLOCKED, DAILY_QUEST, 688, "TUTO_DAILY_QUEST_COMPLETE_2")
        {
            target = ui => ui.Get<DailyQuestScreen>().dailyQuestPopup.buttonCollect, hasCurtain = true,
        },
        Quiet(t => t.dailyComplete == DailyComplete.UNLOCKED),

        ToTab(shopTab, t => t.flashOffersUnlocked == FlashOffersUnlocked.OPEN_SHOP, "TUTO_FLASH_OFFERS_UNLOCKED_1", NONE),
        new(t => t.flashOffersUnlocked == FlashOffersUnlocked.SHOW_MESSAGE, SHOP, -260, "TUTO_FLASH_OFFERS_UNLOCKED_2")
        {
            lifted = ui => Shop(ui).offers.adventureFlashOfferPacks, hasOkay = true,
        },
        Quiet(t => t.flashOffersUnlocked is FlashOffersUnlocked.OPEN_SHOP or FlashOffersUnlocked.SHOW_MESSAGE),

        new(t => t.mythicalArtifactsTab == MythicalArtifactsTab.UNLOCKED, ARTIFACTS, -640, "TUTO_MYTHICAL_ARTIFACTS_2")
        {
            figure = ALCHEMIST, sees = ui => ui.Get<ArtifactsScreen>().isLookingAtMythical, hasOkay = true,
        },
        new(t => t.mythicalArtifactsTab == MythicalArtifactsTab.UNLOCKED, ARTIFACTS, -200, "TUTO_MYTHICAL_ARTIFACTS_1")
        {
            figure = ALCHEMIST, target = ui => Artifacts(ui).buttonTabMythical, hasCurtain = true,
        },
        new(t => t.mythicalArtifactsTab == MythicalArtifactsTab.UNLOCKED, null, ABOVE_FIGHT, "TUTO_MYTHICAL_ARTIFACTS_0")
        {
            figure = ALCHEMIST, target = artifactsTab, isUp = true,
        },
        new(t => t.missionsFinished == MissionsFinished.MESSAGE, NONE, ABOVE_FIGHT, "TUTO_MISSIONS_FINISHED_MESSAGE")
        {
            gesture = "victory_1", hasCurtain = true, hasOkay = true,
        },

        new(t => t.christmasTreeEventUnlocked == ChristmasTreeEventUnlocked.OPEN_POPUP, NONE, AT_FENCE, "CHRISTMAS_TREE_EVENT_TUTORIAL_1")
        {
            target = ui => ui.Get<TopHud>().openOfferPopupButton, hasCurtain = true,
        },
        new(t => t.christmasTreeEventUnlocked == ChristmasTreeEventUnlocked.MESSAGE_1, CHRISTMAS_PANEL, 100, "CHRISTMAS_TREE_EVENT_TUTORIAL_2")
        {
            target = ui => ui.Get<ChristmasScreen>().panel.tree.treeOffers[0][0], isUp = true, hasCurtain = true,
        },
        new(t => t.christmasTreeEventUnlocked == ChristmasTreeEventUnlocked.MESSAGE_2, CHRISTMAS_PANEL, 0, "CHRISTMAS_TREE_EVENT_TUTORIAL_3")
        {
            lifted = ui => ui.Get<ChristmasScreen>().panel.candiesDailyCap, hasOkay = true,
            values = static sim => [ChristmasScreen.GetText(sim.host.titleData.christmasCandyCapAmount),
                GameMath.GetTimeDatailedShortenedString(TimeSpan.FromSeconds(Feasts.CANDY_CAP_PERIOD))],
        },
        new(t => t.christmasTreeEventUnlocked == ChristmasTreeEventUnlocked.OPEN_SHOP_TAB, CHRISTMAS_PANEL, 0, "CHRISTMAS_TREE_EVENT_TUTORIAL_4")
        {
            target = ui => ui.Get<ChristmasScreen>().panel.offersTabButton, hasCurtain = true,
        },
        Quiet(t => t.christmasTreeEventUnlocked is not (ChristmasTreeEventUnlocked.BEFORE_BEGIN or ChristmasTreeEventUnlocked.FIN), CHRISTMAS_PANEL),

        new(t => t.riftsUnlock == RiftsUnlock.UNLOCKED, HUB, 170, "TUTO_RIFT_01") { figure = SERPENT, hasCurtain = true, hasOkay = true },
        new(t => t.riftEffects == RiftEffects.IN_TAB, HUB_MODE_SETUP, 300, "TUTO_RIFT_02")
        {
            sees = isRiftInSetup, figure = SERPENT, target = ui => ui.Get<ModeSetupScreen>().panelRiftSetup.buttonRiftInfo, isUp = true, hasCurtain = true,
        },
        new(t => t.firstCharm == FirstCharm.WARNING, NONE, AT_FENCE, "TUTO_RIFT_03") { target = ui => ui.Get<RiftHud>().charmSelectWidget, hasCurtain = true },
        ToTab(artifactsTab, t => t.firstCharm == FirstCharm.SHOW_COLLECTION, "TUTO_RIFT_04", NONE),
        new(t => t.firstCharm == FirstCharm.EXPLAIN_EFFECTS, RIFT_RUN_CHARMS, 40, "TUTO_RIFT_05") { lifted = newestCharm, hasOkay = true },
        new(t => t.firstCharm == FirstCharm.EXPLAIN_TRIGGER, RIFT_RUN_CHARMS, 40, "TUTO_RIFT_06") { lifted = newestCharm, hasOkay = true },
        Quiet(t => t.firstCharm is not (FirstCharm.BEFORE_BEGIN or FirstCharm.FIN)),
        new(t => t.charmHub == CharmHub.OPEN_COLLECTION, HUB, -318, "TUTO_RIFT_07") { target = charmsDoor, isUp = true, hasCurtain = true },
        new(t => t.charmHub == CharmHub.MESSAGE_1, HUB_CHARMS, -680, "TUTO_RIFT_08") { hasOkay = true },
        new(t => t.charmHub == CharmHub.MESSAGE_2, HUB_CHARMS, -200, "TUTO_RIFT_09")
        {
            figure = SERPENT, lifted = ui => ui.Get<HubCharmsScreen>().panel.bonusTabParent, hasOkay = true,
        },
        new(t => t.firstCharmPack == FirstCharmPack.OPEN_SHOP, HUB, -168, "TUTO_RIFT_10")
        {
            target = ui => ui.Get<HubScreen>().panelHub.buttonShop, isUp = true, hasCurtain = true,
        },
        new(t => t.firstCharmPack == FirstCharmPack.OPEN_PACK, HUB_SHOP, 200, "TUTO_RIFT_10")
        {
            sees = ui => ui.sim.charms.numSmallCharmPacks > 0, target = ui => HubShop(ui).panelShop.vault.shopCharmPacks[0], isUp = true, hasCurtain = true,
        },
        new(t => t.charmLevelUp == CharmLevelUp.EXIT_SHOP, HUB_SHOP, 0, "TUTO_RIFT_11")
        {
            figure = SERPENT, target = ui => HubShop(ui).buttonBack, hasCurtain = true,
        },
        new(t => t.charmLevelUp == CharmLevelUp.OPEN_COLLECTION, HUB, -318, "TUTO_RIFT_12") { target = charmsDoor, isUp = true, hasCurtain = true },
        new(t => t.charmLevelUp == CharmLevelUp.SELECT_CHARM, HUB_CHARMS, -500, "TUTO_RIFT_13") { target = ui => ui.Get<HubCharmsScreen>().GetCardToGrow() },
        new(t => t.charmLevelUp == CharmLevelUp.EXPLAIN_LEVELUP, CHARM_INFO_POPUP, 360, "TUTO_RIFT_14") { hasOkay = true },
        new(t => t.aeonDust == AeonDust.COLLECT, HUB, 36, "TUTO_RIFT_15")
        {
            figure = ALCHEMIST, target = ui => ui.Get<HubScreen>().gateCard.buttonCollectRiftReward, isUp = true, hasCurtain = true,
        },
        new(t => t.repeatRifts == RepeatRifts.UNLOCK, HUB_MODE_SETUP, -155, "TUTO_RIFT_16")
        {
            sees = isRiftInSetup, figure = ALCHEMIST, target = selectRift, hasCurtain = true,
        },
        new(t => t.repeatRifts == RepeatRifts.SELECT, RIFT_SELECT_POPUP, 100, "TUTO_RIFT_17")
        {
            figure = ALCHEMIST, lifted = ui => ui.Get<RiftSelectScreen>().panel.aeonDustMissionParent, hasOkay = true,
        },
        new(t => t.repeatRifts == RepeatRifts.FINAL_TEXT, HUB_MODE_SETUP, -105, "TUTO_RIFT_18")
        {
            sees = isRiftInSetup, figure = SERPENT, hasCurtain = true, hasOkay = true,
        },
        new(t => t.allRiftsFinished == AllRiftsFinished.MESSAGE, HUB, -60, "TUTO_RIFT_19") { figure = SERPENT, hasCurtain = true, hasOkay = true },
        new(t => t.cursedGates == CursedGates.OPEN_SELECT_GATE_PANEL, HUB_MODE_SETUP, -120, "TUTO_CURSE_1")
        {
            sees = isRiftInSetup, figure = SERPENT, target = selectRift, hasCurtain = true,
        },
        new(t => t.cursedGates == CursedGates.OPEN_CURSES_TAB, RIFT_SELECT_POPUP, 0, "TUTO_CURSE_2")
        {
            figure = SERPENT, target = ui => ui.Get<RiftSelectScreen>().panel.buttonTabCursed, hasCurtain = true,
        },
    ];

    public static Lesson? Find(UiManager ui)
    {
        if (ui.sim.tutorial.mustWait) return null;
        // In the camp he only talks about the camp.
        foreach (var lesson in all)
            if ((lesson.at == null ? !ui.menu.hub : lesson.at == ui.state) && lesson.isOn(ui.sim.tutorial) && lesson.sees?.Invoke(ui) != false) return lesson;
        return null;
    }
}
