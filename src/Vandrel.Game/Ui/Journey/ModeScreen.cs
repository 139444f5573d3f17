using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The journey of the active mode: next gift, end of the run, merchant.</summary>
public sealed class ModeScreen : Screen
{
    public readonly PanelMode panelMode = new();
    readonly VndScrollView page;

    public ModeScreen(UiManager ui) : base(ui, UiState.MODE)
    {
        page = Add(new VndScrollView { content = panelMode }, Layer.MENU);
        panelMode.buttonSeeAllUnlocks.onClick = () => Open(UiState.MODE_UNLOCKS, "uiTabSwitch");
        panelMode.buttonPrestige.onClick = () => Open(UiState.MODE_PRESTIGE, "uiPrestigeSelected");
        panelMode.buttonAbandonChallenge.onClick = OnClickedAbandonChallenge;
        panelMode.shareScreenshotButton.onClick = () => ui.Push(UiState.SHARE_SCREENSHOT_PANEL);
        for (var i = 0; i < panelMode.merchantItems.Length; i++)
        {
            var index = i;
            panelMode.merchantItems[i].buttonUpgradeAnim.gameButton.onClick = () =>
                ui.Get<MerchantItemScreen>().Open(index, panelMode.lookingEventMerchantItems);
        }
        panelMode.merchantItemsTabButton.gameButton.onClick = () => OnMerchantTabClicked(isEvent: false);
        panelMode.eventMerchantItemsTabButton.gameButton.onClick = () => OnMerchantTabClicked(isEvent: true);
    }

    void Open(UiState state, string clip)
    {
        ui.AddUiSound(clip);
        ui.Push(state);
    }

    public override Menu Enter(UiState state, UiState old) =>
        new(false, 1, page) { header = "UI_TAB_MODE", icon = "map/map", scrolls = true };
    public override void InitStrings() => panelMode.InitStrings();

    public override void Refresh(float dt)
    {
        panelMode.buttonPrestige.interactable = activeWorld.CanPrestigeNow();
        panelMode.buttonAbandonChallenge.interactable = !activeWorld.IsRaining();
        for (var i = 0; i < Math.Min(items.Count, panelMode.merchantItems.Length); i++)
            panelMode.merchantItems[i].canAfford = items[i].numInInventory > 0 || items[i].GetNumMax() > 0 && items[i].CanAfford(sim.tokens);
        // The fight goes on meanwhile, and with it the way to the next gift.
        if (!HasNews(activeWorld.activeChallenge.GetTotWave())) return;
        if (activeWorld.activeChallenge is ChallengeWithTime timed) ShowChallenge(timed);
        else ShowAdventure();
        RefreshMerchant();
    }

    EnemyLook? enemy => activeWorld.activeChallenge.activeEnv.enemiesRegular is [var first, ..] ? EnemyLook.Get(first.name) : null;

    void ShowAdventure()
    {
        panelMode.SetMode(isAdventure: true, activeWorld.heroes, enemy);
        panelMode.prestigeLabel.text = activeWorld.activeChallenge.CanPrestigeNowExceptRainingGlory() ? Modes.OpenedByPrestige(sim) ?? LM.Get("UI_PRESTIGE_WARNING")
            : LM.Get("UI_MODE_BEAT_STAGE", activeWorld.activeChallenge.GetPrestigeReqStageNo());
        var next = activeWorld.GetNextUnhiddenUnlock();
        panelMode.panelNextUnlock.active = next != null;
        panelMode.textNextUnlock.text = LM.Get(next is { isCollected: false } ? "UI_MODE_NEXT_QUEST" : "UI_MODE_ALL_COLLECTED");
        // After the last one, that one stays in its place.
        if (next != null)
            panelMode.panelNextUnlock.view = PanelUnlock.GetView(next, sim, next.isCollected ? PanelUnlock.Look.COLLECTED : PanelUnlock.Look.NEXT);
    }

    void ShowChallenge(ChallengeWithTime challenge)
    {
        var isRift = challenge is ChallengeRift;
        panelMode.SetMode(isAdventure: false, activeWorld.heroes, enemy);
        panelMode.textNextUnlock.text = LM.Get(isRift ? "UI_RIFT_GATE_REWARD" : "UI_MODE_CURRENT_CLG");
        panelMode.buttonAbandonChallenge.label = LM.Get(isRift ? "UI_MODE_ABANDON_RIFT" : "UI_MODE_ABANDON");
        panelMode.panelNextUnlock.active = challenge.unlock != null;
        if (challenge.unlock is not { } unlock) return;
        var view = PanelUnlock.GetView(unlock, sim, PanelUnlock.Look.NEXT);
        // A gate gives something of its own once, and dust ever after.
        if (unlock.isCollected && challenge is ChallengeRift rift)
        {
            UnlockRewardAeonDust dust = new(rift.riftPointReward);
            view = view with { reward = dust.GetRewardString(), sprite = RewardPictures.Get(dust), hero = "" };
        }
        panelMode.panelNextUnlock.view = view;
    }

    List<MerchantItem> items => panelMode.lookingEventMerchantItems ? activeWorld.eventMerchantItems : activeWorld.merchantItems;

    void RefreshMerchant()
    {
        panelMode.hasEventMerchantItems = sim.merchant.isMerchantUnlocked && sim.feasts.IsChristmasTreeEnabled() && activeWorld.eventMerchantItems.Count > 0;
        var items = this.items;
        if (panelMode.lookingEventMerchantItems && sim.host.trustedNow is { } now && sim.host.titleData.christmasOfferConfig is { } feast)
            panelMode.merchantSays = LM.Get("EVENT_MERCHANT_ITEMS_TIMER", GameMath.GetTimeDatailedShortenedString(feast.offerConfig.endDateParsed - now));
        panelMode.SetMerchant(sim.merchant.isMerchantUnlocked ? null : GetUnlockHint(static unlock => unlock.reward is UnlockRewardMerchant) ?? "",
            items.Count);
        if (!sim.merchant.isMerchantUnlocked) return;
        for (var i = 0; i < Math.Min(items.Count, panelMode.merchantItems.Length); i++) panelMode.merchantItems[i].Show(GetView(items[i]));
    }

    PanelMerchantItem.View GetView(MerchantItem item)
    {
        var sprite = UiData.GetSpriteMerchantItem(item.GetId());
        if (!item.IsUnlocked())
            return new(LM.Get("UI_LOCKED"), sprite, "", "", false, false, GetUnlockHint(unlock => unlock.GetMerchantItemId() == item.GetId()) ?? "");
        // What only comes from a feast can be looked at even when there is none.
        if (item.GetNumMax() == 0) return new(item.GetTitleString(), sprite, "", item.GetNumInInventoryString(), true, true, null);
        // The player's own copies go first. Above their number, 'Sold out' would say the opposite.
        var isFree = item.numInInventory > 0;
        return new(item.GetTitleString(), sprite, isFree ? "" : item.GetNumLeftString(),
            isFree ? item.GetNumInInventoryString() : item.GetPriceString(), isFree, isFree || item.GetNumLeft() > 0, null);
    }

    // ---------------------------------------------------------------- what the player does

    void OnMerchantTabClicked(bool isEvent)
    {
        ui.AddUiSound(isEvent == panelMode.lookingEventMerchantItems ? "uiDefaultFailClick" : "uiTabSwitch");
        panelMode.GoToMerchantItemsTab(isEvent);
        ui.MarkStateChanged();
    }

    void OnClickedAbandonChallenge()
    {
        var isRift = sim.IsActiveMode(GameMode.RIFT);
        ui.Get<GeneralPopup>().Ask(new(LM.Get(isRift ? "UI_MODE_ABANDON_RIFT" : "UI_MODE_ABANDON"),
            LM.Get(isRift ? "UI_ABANDON_CHECK_RIFT" : "UI_ABANDON_CHECK"), LM.Get("UI_YES"), () =>
        {
            ui.command = new UiCommandAbandonChallenge();
            ui.state = UiState.NONE;
        })
        {
            no = LM.Get("UI_NO"), isDangerous = true,
            scene = new(isRift ? "background-6" : "background-9", new Tableau.Actor("heroes/horatio", -190, 50, "walk", flip: true),
                new Tableau.Thing("flag/white", -70, 200, 150, 16), new Tableau.Actor("enemies/wolf", 190, 60, "idle_1", flip: true),
                new Tableau.Word("?", 190, 300, 96)),
        });
    }
}
