using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Emptying a mine, and digging deeper.</summary>
public sealed class MineScreen : PopupScreen
{
    readonly PanelMine panelMine;
    Mine selected = null!;

    /// <summary>The player has heard enough: the mine is emptied as soon as the guide is quiet.</summary>
    bool isWaitingForGuide;
    bool isGuideTalking => sim.tutorial.mineUnlock == TutorialManager.MineUnlock.UNLOCKED;

    public MineScreen(UiManager ui) : base(ui, UiState.SHOP_MINE)
    {
        panelMine = Add(new PanelMine { onClose = Close }, Layer.POPUP);
        panelMine.buttonMineCollect.onClick = OnClickedMineCollect;
        panelMine.buttonMineUpgrade.gameButton.onClick = OnClickedMineUpgrade;
        // Too dear: the press tells what is missing.
        panelMine.buttonMineUpgrade.gameButton.throwClickEventWhenNoInteractable = true;
    }

    public static string GetName(Mine mine) => LM.Get(mine is MineToken ? "MINE_TOKEN" : "MINE_SCRAP");

    /// <summary>How a mine's button speaks of it.</summary>
    public static string GetStatus(Simulator sim, Mine mine) =>
        sim.mines.CanCollectMine(mine) ? LM.Get("UI_COLLECT") : sim.mines.GetTimeToCollectMine(mine) is var seconds and >= 0 ? GameMath.GetTimeString(seconds)
            : LM.Get("UI_SHOP_CHEST_0_WAIT");

    public void OnClickedMine(Mine mine)
    {
        selected = mine;
        ui.AddUiSound("uiLootpackTap");
        ui.Push(UiState.SHOP_MINE);
    }

    public override void InitStrings() => panelMine.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        isWaitingForGuide = false;
        panelMine.textHeader.text = GetName(selected);
        return Over(panelMine);
    }

    public override void Refresh(float dt)
    {
        if (isWaitingForGuide && !isGuideTalking) OnClickedMineCollect();
        var isFull = sim.mines.CanCollectMine(selected);
        panelMine.mineImageParent.SetMineStatus(isFull, selected);
        panelMine.buttonMineCollect.interactable = isFull;
        panelMine.buttonMineCollect.label = GetStatus(sim, selected);
        panelMine.buttonMineUpgrade.gameButton.interactable = sim.mines.CanUpgradeMine(selected);
        panelMine.menuShowCurrency.purse = selected.rewardCurrency;
        if (!ui.stateJustChanged) return;
        if (selected is MineToken token) panelMine.Show(token, LM.Get("MINE_TOKEN_BONUS"), token.GetDamageFactor(), token.GetDamageFactorNext());
        else if (selected is MineScrap scrap) panelMine.Show(scrap, LM.Get("MINE_SCRAP_BONUS"), scrap.GetGoldFactor(), scrap.GetGoldFactorNext());
    }

    void OnClickedMineCollect()
    {
        isWaitingForGuide = isGuideTalking;
        if (isWaitingForGuide)
        {
            sim.tutorial.PressedOkay();
            return;
        }
        ui.command = new UiCommandCollectMine(selected, SideCurrencies.GetFlight(panelMine.mineImageParent, panelMine.menuShowCurrency));
        ui.AddUiSound("uiPurchaseGemPack");
    }

    void OnClickedMineUpgrade()
    {
        if (!sim.mines.CanUpgradeMine(selected))
        {
            ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.AEONS);
            return;
        }
        ui.command = new UiCommandUpgradeMine(selected);
        ui.AddUiSound("uiWorldUpgrade");
        panelMine.DoUpgradeAnimation(selected.level + 1);
        // A double click digs one level deeper.
        panelMine.Guard();
    }
}
