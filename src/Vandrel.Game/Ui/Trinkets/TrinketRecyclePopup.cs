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

    readonly TrinketUi[] pictures = [.. Enumerable.Range(0, SHOWN).Select(static _ => new TrinketUi { anchor = new(0.5f, 0.5f), sizeDelta = new(220, 220) })];
    readonly HeroPortrait[] portraits =
        [.. Enumerable.Range(0, SHOWN).Select(static _ => new HeroPortrait { anchor = new(0.5f, 0.5f), sizeDelta = new(104, 100) })];
    readonly Label desc, orLabel;
    readonly MenuShowCurrency reward;

    public PanelTrinketRecycle() : base((90, 480, 900, 926), 600)
    {
        popupRect.Add(new EvolveStage { area = (28, 72, 844, 420), Children = [.. pictures, .. portraits] });
        popupRect.Add(new Picture { area = (700, 330, 150, 150), sprite = "hammer/steel" });
        popupRect.Add(gems = new MenuShowCurrency { area = (60, 92, 230, 56), purse = CurrencyType.GEM });
        popupRect.Add(tokens = new MenuShowCurrency { area = (345, 92, 230, 56), purse = CurrencyType.TOKEN });
        popupRect.Add(scraps = new MenuShowCurrency { area = (630, 92, 220, 56), purse = CurrencyType.SCRAP });
        popupRect.Add(desc = new Label { area = (50, 506, 800, 120), style = Styles.PanelBody.At(34), wrap = true });
        popupRect.Add(reward = new MenuShowCurrency { area = (320, 640, 260, 66) });
        popupRect.Add(buttonGems = new ButtonUpgradeAnim { area = (28, 740, 390, 150), iconUpType = ButtonUpgradeAnim.IconType.CREDITS,
            spriteNormal = "button/red" });
        popupRect.Add(orLabel = new Label { area = (418, 740, 64, 150), style = Styles.PanelBody.At(30) });
        popupRect.Add(buttonTokens = new ButtonUpgradeAnim { area = (482, 740, 390, 150), iconUpType = ButtonUpgradeAnim.IconType.TOKENS,
            spriteNormal = "button/red" });
    }

    public void InitStrings() => orLabel.text = LM.Get("UI_OR");

    public Vector2 rewardPlace => reward.imageCurrency.centre;

    /// <param name="trinkets">With whoever wears them.</param>
    public void Show(IReadOnlyList<(Trinket trinket, HeroDataBase? wearer)> trinkets, string action, string text)
    {
        textHeader.text = buttonGems.textDown.text = buttonTokens.textDown.text = action;
        desc.text = text;
        reward.SetCurrency(CurrencyType.SCRAP, "+" + GameMath.GetDoubleString(trinkets.Sum(static item => item.trinket.GetDestroyReward())), setColor: true);
        var count = Math.Min(trinkets.Count, SHOWN);
        for (var i = 0; i < SHOWN; i++)
        {
            pictures[i].active = i < count;
            portraits[i].active = i < count && trinkets[i].wearer != null;
            if (i >= count) continue;
            var (trinket, wearer) = trinkets[i];
            pictures[i].Init(trinket);
            pictures[i].anchoredPosition = new((i - (count - 1) / 2f) * 230, -40);
            portraits[i].anchoredPosition = pictures[i].anchoredPosition + new Vector2(70, -84);
            if (wearer != null) portraits[i].SetHero(wearer);
        }
    }
}

public sealed class TrinketRecyclePopup : PopupScreen
{
    public readonly PanelTrinketRecycle panel;
    readonly PanelTrinketDisenchantAnim disenchantAnim = new();
    IReadOnlyList<Trinket> trinkets = [];
    TrinketPage page = null!;

    public TrinketRecyclePopup(UiManager ui) : base(ui, UiState.TRINKET_RECYCLE_POPUP)
    {
        panel = Add(new PanelTrinketRecycle { onClose = Close }, Layer.WARNING);
        ui.canvas.Add(disenchantAnim);
        panel.buttonGems.gameButton.onClick = () => OnTrinketDestroyOrDisenchantCLicked(CurrencyType.GEM);
        panel.buttonTokens.gameButton.onClick = () => OnTrinketDestroyOrDisenchantCLicked(CurrencyType.TOKEN);
    }

    static bool CanDisassemble(Simulator sim) => sim.GetUnlock(UnlockIds.TRINKET_DISASSEMBLE).isCollected;

    /// <summary>Whoever has no smithy can only destroy.</summary>
    public static string GetActionKey(Simulator sim) => CanDisassemble(sim) ? "TRINKET_DISASSEMBLE" : "UI_DESTROY";

    /// <param name="page">Where they hang.</param>
    public void Open(IReadOnlyList<Trinket> which, TrinketPage page)
    {
        (trinkets, this.page) = (which, page);
        ui.state = UiState.TRINKET_RECYCLE_POPUP;
        ui.AddUiSound("uiPopupAppear");
    }

    public override void InitStrings() => panel.InitStrings();

    protected override string closeSound => "uiTabSwitch";

    public override Menu Enter(UiState state, UiState old)
    {
        var text = trinkets.Count > 1 ? LM.GetFormat("MULTIPLE_TRINKET_DISASSEMBLE_POPUP_DESC", trinkets.Count)
            : LM.Get(CanDisassemble(sim) ? "TRINKET_DISASSEMBLE_DESC" : "TRINKET_DESTROY_DESC0");
        // Nobody loses what he wears without a word, and his comes first.
        var items = trinkets.Select(trinket => (trinket, wearer: sim.trinkets.GetHeroWithTrinket(trinket)))
            .OrderBy(static item => item.wearer == null).ToList();
        if (items[0].wearer is { } wearer)
            text = (trinkets.Count > 1 ? LM.GetFormat("MULTIPLE_TRINKET_DISASSEMBLE_WORN", items.Count(static item => item.wearer != null))
                : LM.Get("TRINKET_DISASSEMBLE_WORN", LM.Get(wearer.nameKey))) + "\n" + text;
        panel.Show(items, LM.Get(GetActionKey(sim)), text);
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        Show(panel.buttonGems, CurrencyType.GEM);
        Show(panel.buttonTokens, CurrencyType.TOKEN);

        void Show(ButtonUpgradeAnim button, CurrencyType fee)
        {
            button.textUp.text = GameMath.GetDoubleString(sim.trinkets.GetDestroyCost(trinkets, fee));
            button.gameButton.interactable = sim.trinkets.CanDestroyTrinkets(trinkets, fee);
        }
    }

    void OnTrinketDestroyOrDisenchantCLicked(CurrencyType fee)
    {
        if (!sim.trinkets.CanDestroyTrinkets(trinkets, fee)) return;
        var (list, counter) = (page.panelTrinketsScroller, SideCurrencies.ToBattle(page.counter.centre));
        ui.command = new UiCommandTrinketDestroy(trinkets, fee, [.. trinkets.Select(trinket =>
        {
            var from = SideCurrencies.ToBattle(trinkets.Count > 1 ? list.GetPlace(trinket) : panel.rewardPlace);
            return new DropPosition { startPos = from, endPos = from, invPos = counter, showSideCurrency = false, targetToScaleOnReach = page.counter };
        })]);
        ui.AddUiSound("uiWorldUpgrade");
        ui.state = page.state;
        if (CanDisassemble(sim)) list.DoMassDisenchantAnim(trinkets, disenchantAnim, page.buttonTabSmithing);
        list.ClearMultipleTrinketsSelection();
    }
}
