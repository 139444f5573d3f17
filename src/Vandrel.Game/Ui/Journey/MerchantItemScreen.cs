using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What one of the merchant's things does, and how many the player wants.</summary>
public sealed class PanelMerchantItemSelect : Popup
{
    const float MULTI_ROW = 130;

    public readonly MenuShowCurrency currencyWidget;
    public readonly Picture icon;
    readonly SkeletonGraphic merchant;
    public readonly Label textDesciption0, textDesciptionSecondary, textCopyAmount;
    public readonly Chip textDesciption1;
    public readonly Element multiBuyParent;
    public readonly GameButton buttonInreaseCopy, buttonDecreaseCopy;
    public readonly ButtonUpgradeAnim buttonBuy;

    public PanelMerchantItemSelect() : base((110, 480, 860, 960), 620)
    {
        popupRect.Add(new Element
        {
            area = At(136, 552, 808, 282), clip = true, clipRadius = 22,
            Children = [new Wall(), merchant = new SkeletonGraphic { area = (46, 70, 200, 222), zoom = 0.8f,
                art = Graphics.current.Character("guides/merchant") },
                new Board { area = (0, 210, 808, 72) }],
        });
        popupRect.Add(icon = new Picture { area = At(446, 594, 188, 188) });
        popupRect.Add(currencyWidget = new MenuShowCurrency { area = At(706, 572, 220, 56), purse = CurrencyType.TOKEN });
        popupRect.Add(textDesciption1 = new Chip { area = At(450, 778, 180, 44), color = Col.PanelLight });
        popupRect.Add(new Card { area = At(146, 842, 788, 258) });
        popupRect.Add(textDesciption0 = new Label { wrap = true, onPaper = true, style = Styles.CardBody.At(34) });
        popupRect.Add(textDesciptionSecondary = new Label { area = At(176, 1018, 728, 66), wrap = true, onPaper = true, style = Styles.CardNote.At(26) });
        popupRect.Add(multiBuyParent = new Element
        {
            area = At(340, 1122, 400, 100),
            Children =
            [
                buttonDecreaseCopy = new GameButton { area = (0, 4, 92, 92), look = "blue", symbol = "minus/white" },
                new Picture { area = (112, 14, 176, 72), sprite = "plate" },
                textCopyAmount = new Label { area = (122, 14, 156, 72), style = Styles.Number.At(44) },
                buttonInreaseCopy = new GameButton { area = (308, 4, 92, 92), look = "blue", symbol = "plus/white" },
            ],
        });
        popupRect.Add(buttonBuy = new ButtonUpgradeAnim { anchor = new(0.5f, 0), sizeDelta = new(460, 150), anchoredPosition = new(0, 118) });
    }

    public int copyAmount { get; set; } = 1;

    /// <summary>The back of the merchant's stall.</summary>
    sealed class Wall : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box) => Stall.PaintInside(canvas, box, StallLook.MARKET);
    }

    /// <summary>Her counter.</summary>
    sealed class Board : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box) => Stall.PaintBoard(canvas, box, Col.Wood);
    }

    public void Greet()
    {
        merchant.SetAnimation("bow_1", false);
        merchant.AddAnimation("idle_1", true);
    }

    /// <summary>Players who know the merchant may buy several at once.</summary>
    public bool isMultiBuyEnabled
    {
        set
        {
            multiBuyParent.active = value;
            popupRect.area = (110, 480, 860, value ? 960 : 960 - MULTI_ROW);
        }
    }

    public void SetDescription(string main, string? secondary)
    {
        textDesciption0.text = main;
        textDesciption0.area = At(176, 858, 728, secondary == null ? 220 : 154);
        textDesciptionSecondary.active = secondary != null;
        textDesciptionSecondary.text = secondary ?? "";
    }
}

public sealed class MerchantItemScreen : PopupScreen
{
    readonly PanelMerchantItemSelect panel;
    int selectedMerchantItem;

    /// <summary>Out of the player's own pockets, and never for sale.</summary>
    bool selectedMerchantItemIsFromEvent;

    public MerchantItemScreen(UiManager ui) : base(ui, UiState.MODE_MERCHANT_ITEM_SELECT)
    {
        panel = Add(new PanelMerchantItemSelect { onClose = Close }, Layer.POPUP);
        panel.buttonBuy.gameButton.onClick = OnClickedBuyMerchantItem;
        panel.buttonInreaseCopy.onClick = () => ChangeAmount(1);
        panel.buttonDecreaseCopy.onClick = () => ChangeAmount(-1);
        // Too dear: the press tells what is missing.
        panel.buttonBuy.gameButton.throwClickEventWhenNoInteractable = true;
    }

    MerchantItem item => (selectedMerchantItemIsFromEvent ? activeWorld.eventMerchantItems : activeWorld.merchantItems)[selectedMerchantItem];

    public void Open(int index, bool isEventMerchantItem = false)
    {
        (selectedMerchantItem, selectedMerchantItemIsFromEvent) = (index, isEventMerchantItem);
        ui.state = UiState.MODE_MERCHANT_ITEM_SELECT;
        ui.AddUiSound("uiPopupAppear");
    }

    public override Menu Enter(UiState state, UiState old)
    {
        panel.copyAmount = 1;
        panel.isMultiBuyEnabled = sim.merchant.IsMultiMerchantEnabled();
        panel.Greet();
        ShowItem();
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        if (HasNews(sim.tokens.amount)) ShowItem();
    }

    /// <summary>The player's own copies go first and cost nothing.</summary>
    void ShowItem()
    {
        var (item, count) = (this.item, panel.copyAmount);
        var cost = item.GetCost(count);
        panel.textHeader.text = item.GetTitleString();
        panel.icon.sprite = UiData.GetSpriteMerchantItem(item.GetId());
        panel.SetDescription(item.GetDescriptionString(sim, count), item.GetSecondaryDescriptionString(sim));
        panel.textDesciption1.text = cost > 0 ? item.GetNumLeftString() : item.GetNumInInventoryString();
        panel.currencyWidget.active = cost > 0;
        panel.textCopyAmount.text = count.ToString(LM.culture);
        panel.buttonInreaseCopy.interactable = count < most;
        panel.buttonDecreaseCopy.interactable = count > 1;
        panel.buttonBuy.textUp.text = cost > 0 ? GameMath.GetDoubleString(cost) : LM.Get("UI_OPEN");
        panel.buttonBuy.iconUpType = cost > 0 ? ButtonUpgradeAnim.IconType.TOKENS : ButtonUpgradeAnim.IconType.NONE;
        panel.buttonBuy.textDown.text = cost > 0 ? LM.Get("UI_MERCHANT_SELECT_BUY") : "";
        panel.buttonBuy.gameButton.interactable = item.CanAffordAndIsLeft(sim.tokens, count);
        if (!selectedMerchantItemIsFromEvent || most > 0) return;
        (panel.buttonBuy.textUp.text, panel.buttonBuy.textDown.text) = (LM.Get("GO_TO_TREE"), "");
        panel.buttonBuy.iconUpType = ButtonUpgradeAnim.IconType.NONE;
        panel.SetDescription(item.GetDescriptionString(sim, 1), LM.Get("NON_CHRISTMAS_MERCHANT_ITEMS_LEFT"));
        panel.buttonBuy.gameButton.interactable = sim.feasts.IsChristmasTreeEnabled();
    }

    int most => item.numInInventory + Math.Max(0, item.GetNumLeft());

    void ChangeAmount(int by)
    {
        panel.copyAmount = Math.Clamp(panel.copyAmount + by, 1, Math.Max(1, most));
        ui.AddUiSound(by > 0 ? "uiToggleOn" : "uiToggleOff");
        ShowItem();
    }

    void OnClickedBuyMerchantItem()
    {
        if (item.CanAffordAndIsLeft(sim.tokens, panel.copyAmount))
        {
            ui.command = new UiCommandBuyMerchantItem(selectedMerchantItem, selectedMerchantItemIsFromEvent, panel.copyAmount);
            ui.state = UiState.NONE;
        }
        else if (selectedMerchantItemIsFromEvent)
        {
            ui.AddUiSound("uiOpenTabClick");
            if (sim.feasts.IsChristmasTreeEnabled()) ui.state = UiState.CHRISTMAS_PANEL;
        }
        else if (most > 0) ui.Get<CurrencyWarning>().Warn(CurrencyWarning.PopupType.TOKENS);
    }
}
