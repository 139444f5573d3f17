using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What it costs to take trinkets apart, in either currency, and what comes out.</summary>
public sealed class PanelTrinketRecycle : Popup
{
    const int SHOWN = 3;

    public readonly ButtonUpgradeAnim buttonGems, buttonTokens;
    public readonly MenuShowCurrency gems, tokens, scraps;

    readonly TrinketUi[] pictures = [.. Enumerable.Range(0, SHOWN).Select(static _ => new TrinketUi { anchor = new(.5f, .5f), sizeDelta = new(220, 220) })];
    readonly Label desc, orLabel;
    readonly MenuShowCurrency reward;

    public PanelTrinketRecycle() : base((90, 480, 900, 926), 600)
    {
        popupRect.Add(new EvolveStage { area = (28, 72, 844, 420), Children = pictures });
        popupRect.Add(new Picture { area = (700, 330, 150, 150), sprite = "hammer/steel" });
        popupRect.Add(gems = new MenuShowCurrency { area = (60, 92, 230, 56) });
        popupRect.Add(tokens = new MenuShowCurrency { area = (345, 92, 230, 56) });
        popupRect.Add(scraps = new MenuShowCurrency { area = (630, 92, 220, 56) });
        popupRect.Add(desc = new Label { area = (50, 506, 800, 120), style = Styles.PanelBody.At(34), wrap = true });
        popupRect.Add(reward = new MenuShowCurrency { area = (320, 640, 260, 66) });
        popupRect.Add(buttonGems = new ButtonUpgradeAnim { area = (28, 740, 390, 150), iconUpType = ButtonUpgradeAnim.IconType.CREDITS, spriteNormal = "button/red" });
        popupRect.Add(orLabel = new Label { area = (418, 740, 64, 150), style = Styles.PanelBody.At(30) });
        popupRect.Add(buttonTokens = new ButtonUpgradeAnim { area = (482, 740, 390, 150), iconUpType = ButtonUpgradeAnim.IconType.TOKENS, spriteNormal = "button/red" });
    }

    public void InitStrings() => orLabel.text = LM.Get("UI_OR");

    public Vector2 rewardPlace => reward.GetCurrencyTransform().centre;

    public void Show(IReadOnlyList<Trinket> trinkets, string action, string text)
    {
        textHeader.text = buttonGems.textDown.text = buttonTokens.textDown.text = action;
        desc.text = text;
        reward.SetCurrency(CurrencyType.SCRAP, "+" + GameMath.GetDoubleString(trinkets.Sum(static trinket => trinket.GetDestroyReward())), setColor: true);
        var count = Math.Min(trinkets.Count, SHOWN);
        for (var i = 0; i < SHOWN; i++)
        {
            pictures[i].active = i < count;
            if (i >= count) continue;
            pictures[i].Init(trinkets[i]);
            pictures[i].anchoredPosition = new((i - (count - 1) / 2f) * 230, -40);
        }
    }
}

/// <summary>The last moments of a trinket, before everything else. A touch hurries them.</summary>
public sealed class PanelTrinketDisenchantAnim : Element
{
    readonly Fill background;
    readonly TrinketUi trinketUi;
    Sequence? sequence;

    public PanelTrinketDisenchantAnim()
    {
        GameButton backgroundButton;
        Children =
        [
            backgroundButton = new GameButton { deltaScaleOnDown = 0, Children = [background = new Fill { color = new SKColor(0x12, 0x0B, 0x2B, 0xCC) }] },
            trinketUi = new TrinketUi { anchor = new(.5f, .5f), sizeDelta = new(300, 300), anchoredPosition = new(0, 60) },
        ];
        backgroundButton.onClick = () => sequence?.Complete();
    }

    public void DoDisenchant(Trinket trinket)
    {
        sequence?.Complete();
        active = true;
        background.alpha = 1;
        trinketUi.Init(trinket);
        trinketUi.Mend();
        sequence = trinketUi.Break().AppendInterval(.1f).Append(background.FadeTo(0, .15f)).OnComplete(() => active = false);
        sequence.Play();
    }
}

public sealed class TrinketRecyclePopup : PopupScreen
{
    public readonly PanelTrinketRecycle panel;
    readonly PanelTrinketDisenchantAnim disenchantAnim;
    IReadOnlyList<Trinket> trinkets = [];

    public TrinketRecyclePopup(UiManager ui) : base(ui, UiState.TRINKET_RECYCLE_POPUP)
    {
        panel = Add(new PanelTrinketRecycle { onClose = Close }, Layer.WARNING);
        ui.canvas.Add(disenchantAnim = new PanelTrinketDisenchantAnim { layer = Layer.SHOW, active = false });
        panel.buttonGems.gameButton.onClick = () => OnTrinketDestroyOrDisenchantCLicked(CurrencyType.GEM);
        panel.buttonTokens.gameButton.onClick = () => OnTrinketDestroyOrDisenchantCLicked(CurrencyType.TOKEN);
    }

    static bool CanDisassemble(Simulator sim) => sim.GetUnlock(UnlockIds.TRINKET_DISASSEMBLE).isCollected;

    /// <summary>Whoever has no smithy can only destroy.</summary>
    public static string GetActionKey(Simulator sim) => CanDisassemble(sim) ? "TRINKET_DISASSEMBLE" : "UI_DESTROY";

    public void Open(IReadOnlyList<Trinket> which)
    {
        trinkets = which;
        ui.state = UiState.TRINKET_RECYCLE_POPUP;
        ui.AddUiSound("uiPopupAppear");
    }

    public override void InitStrings() => panel.InitStrings();

    protected override string closeSound => "uiTabSwitch";

    public override Menu Enter(UiState state, UiState old)
    {
        var text = trinkets.Count > 1 ? LM.GetFormat("MULTIPLE_TRINKET_DISASSEMBLE_POPUP_DESC", trinkets.Count) : LM.Get(CanDisassemble(sim) ? "TRINKET_DISASSEMBLE_DESC" : "TRINKET_DESTROY_DESC0");
        panel.Show(trinkets, LM.Get(GetActionKey(sim)), text);
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        Show(panel.buttonGems, CurrencyType.GEM);
        Show(panel.buttonTokens, CurrencyType.TOKEN);
        panel.gems.SetCurrency(CurrencyType.GEM, sim.credits.GetString(), setColor: true);
        panel.tokens.SetCurrency(CurrencyType.TOKEN, sim.tokens.GetString(), setColor: true);
        panel.scraps.SetCurrency(CurrencyType.SCRAP, sim.scraps.GetString(), setColor: true);

        void Show(ButtonUpgradeAnim button, CurrencyType fee)
        {
            button.textUp.text = GameMath.GetDoubleString(sim.GetDestroyCost(trinkets, fee));
            button.gameButton.interactable = sim.CanDestroyTrinkets(trinkets, fee);
        }
    }

    void OnTrinketDestroyOrDisenchantCLicked(CurrencyType fee)
    {
        if (!sim.CanDestroyTrinkets(trinkets, fee)) return;
        var select = ui.Get<SelectTrinketScreen>().panelTrinketSelect;
        var counter = SideCurrencies.ToBattle(select.menuShowCurrencyScraps.GetCurrencyTransform().centre);
        ui.command = new UiCommandTrinketDestroy(trinkets, fee, [.. trinkets.Select(trinket =>
        {
            var from = SideCurrencies.ToBattle(trinkets.Count > 1 ? select.panelTrinketsScroller.GetPlace(trinket) : panel.rewardPlace);
            return new DropPosition { startPos = from, endPos = from, invPos = counter, showSideCurrency = false };
        })]);
        ui.AddUiSound("uiWorldUpgrade");
        if (trinkets.Count == 1 && CanDisassemble(sim))
        {
            disenchantAnim.DoDisenchant(trinkets[0]);
            ui.AddUiSound("uiTrinketDisenchant");
        }
        select.panelTrinketsScroller.ClearMultipleTrinketsSelection();
        ui.state = UiState.SELECT_TRINKET;
    }
}
