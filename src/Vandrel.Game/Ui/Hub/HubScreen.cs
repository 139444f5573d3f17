using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Where the player chooses a mode, and everything that belongs to no fight.</summary>
public sealed class HubScreen : Screen
{
    /// <summary>Seconds.</summary>
    const float HASTE = 2;

    const int STAGE_FOR_CHARMS = 600;

    public readonly PanelHub panelHub;
    float timeHere, sinceCount;

    /// <summary>The dust that the player has seen so far.</summary>
    double shownDust = double.NaN;

    public HubScreen(UiManager ui) : base(ui, UiState.HUB)
    {
        panelHub = Add(new PanelHub(), Layer.HUB);
        for (var i = 0; i < PanelHub.modes.Length; i++) SetModeButton(panelHub.buttonsGameMode[i], PanelHub.modes[i]);
        panelHub.buttonOptions.onClick = () => Open(UiState.HUB_OPTIONS);
        panelHub.buttonAchievements.onClick = () => Open(UiState.HUB_ACHIEVEMENTS);
        panelHub.buttonHeroes.gameButton.onClick = () => Open(UiState.HUB_DATABASE_HEROES_ITEMS);
        panelHub.buttonTrinkets.gameButton.onClick = () => Open(UiState.HUB_DATABASE_TRINKETS);
        panelHub.buttonArtifacts.gameButton.onClick = () => Open(UiState.HUB_ARTIFACTS);
        panelHub.buttonCharms.gameButton.onClick = () => Open(UiState.HUB_CHARMS);
        // What opens them may be here already: the guide explains both in the next fight.
        panelHub.buttonArtifacts.gameButton.onRefused = () => Refuse(panelHub.buttonArtifacts,
            sim.artifactsManager.CanCraftAnArtifact(sim) ? "UI_HUB_LOCKED" : "UI_TAB_LOCKED_ARTIFACTS");
        panelHub.buttonShop.gameButton.onRefused = () => Refuse(panelHub.buttonShop, sim.credits.CanAfford(1) ? "UI_HUB_LOCKED" : "UI_TAB_LOCKED_SHOP");
        panelHub.buttonCharms.gameButton.onRefused = () => Refuse(panelHub.buttonCharms, "UI_HUB_LOCKED_CHARMS");
        gateCard.buttonCollectRiftReward.onClick = CollectRiftReward;
        panelHub.buttonShop.gameButton.onClick = () => ui.Get<ShopScreen>().OpenVault();
        panelHub.openChristmasPopupButton.onClick = () =>
        {
            ui.AddUiSound("uiPopupAppear");
            ui.Push(UiState.CHRISTMAS_PANEL);
        };
    }

    public GateCard gateCard => panelHub.buttonsGameMode[Array.IndexOf(PanelHub.modes, GameMode.RIFT)].gateCard;

    void Refuse(HubButton door, string why) => panelHub.Refuse(door, LM.Get(why));

    void Open(UiState state)
    {
        ui.AddUiSound("uiTabSwitch");
        ui.state = state;
    }

    void SetModeButton(ButtonGameMode button, GameMode mode)
    {
        button.buttonInfo.onClick = () => ToggleInfo(button);
        button.gameButton.onClick = () =>
        {
            if (button.IsInfoEnabled) ToggleInfo(button);
            else OnClickedGameMode(mode);
        };
    }

    void ToggleInfo(ButtonGameMode button)
    {
        ui.AddUiSound(button.IsInfoEnabled ? "uiToggleOff" : "uiToggleOn");
        if (button.IsInfoEnabled) button.Disableinfo();
        else button.Enableinfo();
    }

    public override Menu Enter(UiState state, UiState old)
    {
        timeHere = 0;
        foreach (var button in panelHub.buttonsGameMode) button.Disableinfo();
        panelHub.ShowTeam(sim.worldStandard.heroes);
        panelHub.DoFadeIn();
        return new Menu(true, -1, panelHub);
    }

    /// <summary>The way out of the game. Whoever came here with the same key may still be pressing it.</summary>
    public override void Back(UiState state)
    {
        if (timeHere < HASTE) return;
        ui.Get<GeneralPopup>().Ask(new(LM.Get(LKeys.QUIT_HEADER), LM.Get(LKeys.QUIT_BODY), LM.Get(LKeys.QUIT_YES),
            ui.shell.Quit)
        {
            no = LM.Get(LKeys.QUIT_NO),
            // This is how hard it is.
            scene = new("background-9", new Tableau.Light(10, 110, 250, Col.Gold.Fade(0.8f)), new Tableau.Actor("heroes/ida", -300, 70, "camp_sleep", 0.8f),
                new Tableau.Actor("heroes/horatio", -150, 50, "camp_toast", 0.8f), new Tableau.Thing("campfire/campfire", 10, 100, 150),
                new Tableau.Actor("heroes/thour", 170, 50, "camp_toast", 0.8f, true), new Tableau.Thing("zzz/zzz", -330, 280, 80)),
        });
    }

    public override void InitStrings() => panelHub.InitStrings();

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        timeHere += dt;
        for (var i = 0; i < PanelHub.modes.Length; i++)
        {
            var (button, mode) = (panelHub.buttonsGameMode[i], PanelHub.modes[i]);
            button.Show(GetView(mode));
            button.gameButton.interactable = IsOpen(mode) && !sim.GetWorld(mode).isCompleted;
            if (button.IsInfoEnabled) ShowBonus(button, sim.GetWorld(mode).universalBonus);
        }
        ShowDust();
        // The serpent opens this door while the player stands before it.
        panelHub.buttonCharms.isOpen = sim.tutorial.IsCharmHubUnlocked();
        // Chests become ready and deeds are done while the player sits by the fire.
        if (!ui.stateJustChanged && (sinceCount += dt) < 1) return;
        sinceCount = 0;
        panelHub.buttonAchievements.interactable = ui.HasScreen(UiState.HUB_ACHIEVEMENTS);
        panelHub.notificationAchievements.numNotifications = panelHub.buttonAchievements.interactable ? sim.achievements.GetNumCollectableAchievements()
            + sim.badges.GetNumBadgesToNotify() : 0;
        panelHub.buttonHeroes.isOpen = ui.HasScreen(UiState.HUB_DATABASE_HEROES_ITEMS);
        panelHub.buttonTrinkets.active = sim.trinkets.HasTrinketTabHint() || sim.trinkets.hasEverOwnedATrinket;
        panelHub.buttonTrinkets.isKnown = sim.trinkets.hasEverOwnedATrinket;
        panelHub.buttonArtifacts.isOpen = ui.HasScreen(UiState.HUB_ARTIFACTS) && sim.tutorial.IsArtifactsTabUnlocked();
        panelHub.buttonCharms.active = sim.worldStandard.maxStageReached >= STAGE_FOR_CHARMS || sim.worldRift.IsModeUnlocked();
        panelHub.buttonCharms.notificationBadge.numNotifications = sim.tutorial.IsCharmHubUnlocked()
            ? sim.charms.GetAllCharms().Count(static charm => charm.isNew)
            : 0;
        panelHub.buttonShop.isOpen = ui.HasScreen(UiState.HUB_SHOP) && sim.tutorial.IsShopTabUnlocked();
        panelHub.buttonShop.notificationBadge.numNotifications = sim.tutorial.IsShopTabUnlocked() ? ui.Get<TabBar>().CountShopNews() : 0;
        panelHub.ArrangeDoors();
        ShowWinter(panelHub.openChristmasPopupButton);
    }

    void ShowWinter(OfferButton sign)
    {
        sign.active = sim.feasts.IsChristmasTreeEnabled();
        var cap = sim.host.titleData.christmasCandyCapAmount;
        sign.timeLeft = cap > 0 ? (float)Math.Min(1, sim.feasts.candyAmountCollectedSinceLastDailyCapReset / cap) : 0;
        sign.isNew = !sim.offers.specialOfferBoard.hasAllSeenOutOfShop || sim.feasts.HasNewTreats();
    }

    public void StartUnlockAnim(GameMode mode) => panelHub.buttonsGameMode[Array.IndexOf(PanelHub.modes, mode)].StartUnlockAnim();

    bool IsOpen(GameMode mode) => sim.IsModeUnlocked(mode) && (mode != GameMode.RIFT || ui.HasScreen(UiState.RIFT_SELECT_POPUP));

    ButtonGameMode.View GetView(GameMode mode)
    {
        var world = sim.GetWorld(mode);
        var name = mode == GameMode.CRUSADE && !world.isCompleted ? LM.Get("UI_TIME_CHALLENGE_STAGE", sim.GetNumTimeChallengesComplete() + 1)
            : LM.Get(Modes.Look(mode).nameKey);
        if (!IsOpen(mode)) return new(ButtonGameMode.State.LOCKED, name, "", 0, "", GetLock(world));
        int total = sim.GetGameModeTotNumUnlocks(mode), collected = world.isCompleted ? total : sim.GetGameModeNumCollectedUnlocks(mode);
        // After the end of a run, this is where the next one begins, unless another fight still has the ring.
        var isNext = mode == GameMode.STANDARD && !sim.IsActiveWorldInAction() && !IsWaitingForRing(mode);
        var isFighting = (sim.IsActiveMode(mode) || IsWaitingForRing(GameMode.STANDARD)) && sim.IsGameModeInAction(mode);
        return new(isFighting ? ButtonGameMode.State.SELECTED : isNext ? ButtonGameMode.State.NEXT : ButtonGameMode.State.NONE, name,
            GetProgress(mode, world),
            collected / (float)Math.Max(1, total), LM.GetFormat(mode == GameMode.STANDARD ? "UI_HUB_QUESTS" : "UI_HUB_CHALLENGES", collected, total), "");
    }

    /// <summary>Whoever has come far enough in this run needs only its end.</summary>
    string GetLock(World world) => sim.DoesPrestigeOpen(world) ? LM.Get("UI_HUB_LOCKED_PRESTIGE") : world.unlockMode?.GetReqString() ?? "";

    /// <summary>The fights that go on have them all.</summary>
    bool IsWaitingForRing(GameMode mode) =>
        !sim.IsGameModeInAction(mode) && sim.GetWorld(mode).activeChallenge.hasRing && sim.GetFreeTotems().Count == 0;

    string GetProgress(GameMode mode, World world)
    {
        if (mode != GameMode.STANDARD && world.isCompleted) return LM.Get("CHALLENGE_COMPLETED");
        if (!sim.IsGameModeInAction(mode)) return LM.Get(IsWaitingForRing(mode) ? "UI_HUB_NO_RING" : "TO_PREPERE");
        var waves = $"({world.activeChallenge.GetWaveProgress()})";
        return world.activeChallenge is ChallengeWithTime timed
            ? $"{waves} {GameMath.GetLocalizedTimeString(TimeSpan.FromSeconds(timed.dur - timed.timeCounter))}"
            : $"{LM.Get("STAGE_ADVENTURE", world.GetFoughtStage())} {waves}";
    }

    /// <summary>On the rift's card: what won runs brought trickles in before the player's eyes.</summary>
    void ShowDust()
    {
        var (dust, required, isKnown) = (sim.rifts.riftQuestDustCollected, sim.rifts.GetRiftQuestDustRequired(), sim.tutorial.IsAeonDustUnlocked());
        gateCard.Show(IsOpen(GameMode.RIFT), sim.rifts.hasRiftQuest && isKnown);
        if (gateCard.isAnimatingRiftPoint || !gateCard.active) return;
        if (dust > shownDust) gateCard.DoFillRiftDustBar(shownDust, dust, required, ui.AddUiSound);
        else
        {
            gateCard.riftQuestSlider.SetSlider(dust, required);
            gateCard.ShowReward(sim.rifts.IsRiftQuestCompleted() && isKnown, sim.rifts.GetCurrentRiftQuestStandardReward(),
                sim.rifts.GetCurrentRiftQuestRestReward());
        }
        shownDust = dust;
    }

    void CollectRiftReward()
    {
        ui.command = new UiCommandCollectRiftReward(ui.Get<SideCurrencies>().GetFlight(gateCard.buttonCollectRiftReward, CurrencyType.AEON));
        ui.AddUiSound("uiLootpackSelect/2");
        ui.IgnoreEcho();
    }

    /// <summary>In the rifts, charms count, too.</summary>
    static void ShowBonus(ButtonGameMode button, UniversalTotalBonus bonus)
    {
        var damage = bonus.mineDamageFactor * bonus.gearDamageFactor * bonus.charmDamageFactor;
        button.SetModeGlobalBonus(
            ("sword/steel", "UI_HUB_HERO_DMG", damage * (bonus.damageHeroFactor + bonus.damageFactor - 1) - 1),
            ("ring/ring", "UI_HUB_RING_DMG", damage * (bonus.damageTotemFactor + bonus.damageFactor - 1) - 1),
            ("coin/gold", "UI_HUB_GOLD", bonus.mineGoldFactor * bonus.gearGoldFactor * bonus.goldFactor * bonus.charmGoldFactor - 1),
            ("heart/heart", "UI_HUB_HERO_HP", bonus.mineHealthFactor * bonus.gearHealthFactor * bonus.healthHeroFactor * bonus.charmHealthFactor - 1));
    }

    // ---------------------------------------------------------------- what the player does

    void OnClickedGameMode(GameMode mode)
    {
        if (ui.loadingTransition.active) return;
        if (mode == GameMode.RIFT && gateCard.isAnimatingRiftPoint)
        {
            gateCard.FinishRiftPoint();
            return;
        }
        ui.AddUiSound("uiInteractModeButton");
        if (!sim.IsGameModeAlreadySetup(mode))
        {
            ui.Get<ModeSetupScreen>().Open(mode);
            return;
        }
        var leaving = panelHub.DoFadeOut(() => ui.command = new UiCommandGameModeSwitch(mode));
        ui.loadingTransition.DoTransition(UiState.NONE, 0, leaving, sim.GetWorld(mode));
    }
}
