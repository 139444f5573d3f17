using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A trinket box. Those that were found are opened first, others are paid with gems or aeon dust.</summary>
public sealed class PanelTrinketPack : Popup
{
    const float HEIGHT = 880;

    public readonly GameButton openButton;
    public readonly ButtonUpgradeAnim buyWithGemButton, buyWithAeonButton;
    public readonly MenuShowCurrency menuShowCurrencyAeon;

    readonly ChestSpine chest;
    readonly Label description, orLabel;
    readonly Chip stockCountLabel;

    public PanelTrinketPack() : base((90, 960 - HEIGHT / 2, 900, HEIGHT), 620)
    {
        ChestStage stage;
        popupRect.Add(stage = new ChestStage { area = (28, 72, 844, 440) });
        popupRect.Add(chest = new ChestSpine { area = (200, 150, 500, 340), zoom = 1 });
        popupRect.Add(menuShowCurrencyAeon = new MenuShowCurrency { area = (370, 92, 220, 56), purse = CurrencyType.AEON });
        popupRect.Add(new MenuShowCurrency { area = (628, 92, 220, 56), purse = CurrencyType.GEM });
        popupRect.Add(stockCountLabel = new Chip { area = (56, 92, 240, 56), color = Col.Green });
        popupRect.Add(description = new Label { area = (50, 530, 800, 124), style = Styles.PanelBody.At(34), wrap = true });
        popupRect.Add(openButton = new GameButton { area = (220, 672, 460, 150), look = "green", label = "" });
        popupRect.Add(buyWithAeonButton = new ButtonUpgradeAnim { iconUpType = ButtonUpgradeAnim.IconType.AEONS });
        popupRect.Add(orLabel = new Label { area = (418, 672, 64, 150), style = Styles.PanelBody.At(30) });
        popupRect.Add(buyWithGemButton = new ButtonUpgradeAnim { iconUpType = ButtonUpgradeAnim.IconType.CREDITS });
        var pack = new ShopPackTrinket();
        stage.SetColor(pack);
        chest.SetSkin(pack);
        chest.isImpatient = true;
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("SHOP_PACK_TRINKET");
        description.text = LM.Get("UI_TRINKET_OPENING_DESC");
        orLabel.text = LM.Get("UI_OR");
        openButton.label = LM.Get("UI_OPEN");
        buyWithGemButton.textDown.text = buyWithAeonButton.textDown.text = LM.Get("UI_BUY");
    }

    /// <param name="found">Boxes that cost nothing.</param>
    public void Show(int found, bool hasAeons)
    {
        openButton.active = stockCountLabel.active = found > 0;
        stockCountLabel.text = LM.Get("UI_MERCHANT_ITEM_HOWMANY", found);
        buyWithGemButton.active = found == 0;
        buyWithAeonButton.active = orLabel.active = found == 0 && hasAeons;
        menuShowCurrencyAeon.active = hasAeons;
        buyWithAeonButton.area = (28, 672, 390, 150);
        buyWithGemButton.area = hasAeons ? (482, 672, 390, 150) : (220, 672, 460, 150);
    }
}

public sealed class TrinketPackPopup : PopupScreen
{
    readonly PanelTrinketPack panel;

    public TrinketPackPopup(UiManager ui) : base(ui, UiState.SHOP_TRINKET_OPEN_POPUP)
    {
        panel = Add(new PanelTrinketPack { onClose = Close }, Layer.POPUP);
        panel.openButton.onClick = panel.buyWithGemButton.gameButton.onClick = () => OnClickedShopTrinketPackSelect(false);
        panel.buyWithAeonButton.gameButton.onClick = () => OnClickedShopTrinketPackSelect(true);
        // Too dear: the press tells what is missing.
        panel.buyWithGemButton.gameButton.throwClickEventWhenNoInteractable = panel.buyWithAeonButton.gameButton.throwClickEventWhenNoInteractable = true;
    }

    ShopPackTrinket pack => sim.offers.shopPackTrinket;

    public void OnClickedTrinketPack()
    {
        sim.tutorial.OnClickedTrinketPack();
        sim.trinkets.OnTrinketPacksSeen();
        ui.AddUiSound("uiLootpackTap");
        if (!sim.trinkets.HasEmptyTrinketSlot())
        {
            ui.Get<GeneralPopup>().Ask(new(LM.Get("SHOP_PACK_TRINKET_WARNING_0"), LM.Get("SHOP_PACK_TRINKET_WARNING_1"), LM.Get("UI_OKAY"), static () => { }));
            return;
        }
        ui.state = UiState.SHOP_TRINKET_OPEN_POPUP;
    }

    public override void InitStrings() => panel.InitStrings();

    public override Menu Enter(UiState state, UiState old) => Over(panel);

    public override void Refresh(float dt)
    {
        panel.Show(sim.trinkets.numTrinketPacks, sim.hasDailies);
        panel.buyWithGemButton.textUp.text = GameMath.GetDoubleString(pack.cost);
        panel.buyWithAeonButton.textUp.text = GameMath.GetDoubleString(pack.specialCost);
        panel.buyWithGemButton.gameButton.interactable = sim.trinkets.CanOpenTrinketPack(pack, false);
        panel.buyWithAeonButton.gameButton.interactable = sim.trinkets.CanOpenTrinketPack(pack, true);
    }

    void OnClickedShopTrinketPackSelect(bool isSpecial)
    {
        if (sim.trinkets.CanOpenTrinketPack(pack, isSpecial)) ui.Get<LootpackScreen>().Open(pack, new UiCommandOpenTrinketPack(pack, isSpecial));
        else
        {
            ui.Get<CurrencyWarning>().Warn(isSpecial ? CurrencyWarning.PopupType.AEONS : CurrencyWarning.PopupType.GEMS);
            ui.AddUiSound("uiDefaultFailClick");
        }
    }
}
