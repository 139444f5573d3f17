using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One trinket from close by.</summary>
public sealed class PanelTrinketInfoPopup : Popup
{
    const float ROW = 152, STEP = 162;

    public readonly GameButton buttonEquip, togglePinTrinket, buttonRecycle, buttonNext, buttonPrevious, changeColorButton, changeBodyButton;
    public readonly ButtonUpgradeAnim buttonUpgrade;
    public readonly TrinketUi trinketUiSelected;

    readonly TrinketDetails details;
    readonly Chip imageMax;

    /// <summary>In the camp there is no hero who could put it on.</summary>
    public bool canEquip
    {
        set
        {
            buttonEquip.active = value;
            buttonRecycle.area = (28, 1030, value ? 300 : 414, 140);
            buttonUpgrade.area = value ? (600, 1030, 272, 140) : (458, 1030, 414, 140);
            imageMax.area = value ? (622, 1064, 230, 72) : (550, 1064, 230, 72);
        }
    }

    public PanelTrinketInfoPopup() : base((90, 310, 900, 1204), 560)
    {
        LevelPlate textLevel;
        PanelTrinketEffect[] panelTrinketEffects = [.. Enum.GetValues<TrinketEffectGroup>()
            .Select(static (group, i) => new PanelTrinketEffect(group, 844, ROW) { area = (28, 520 + i * STEP, 844, ROW) })];
        popupRect.Add(new EvolveStage { area = (28, 72, 844, 432) });
        foreach (var panel in panelTrinketEffects) popupRect.Add(panel);
        popupRect.Add(trinketUiSelected = new TrinketUi { area = (310, 128, 280, 280) });
        popupRect.Add(textLevel = new LevelPlate { area = (370, 436, 160, 50) });
        popupRect.Add(new MenuShowCurrency { area = (60, 92, 220, 56), purse = CurrencyType.SCRAP });
        popupRect.Add(togglePinTrinket = new GameButton { area = (768, 88, 88, 88), look = "blue", symbol = "heart/heart" });
        popupRect.Add(buttonPrevious = new GameButton { area = (48, 236, 96, 96), look = "blue", symbol = "back/white" });
        popupRect.Add(buttonNext = new GameButton { area = (756, 236, 96, 96), look = "blue", symbol = "back/white" });
        popupRect.Add(changeBodyButton = new GameButton { area = (220, 408, 88, 88), look = "violet", symbol = "mirror/mirror" });
        popupRect.Add(changeColorButton = new GameButton { area = (592, 408, 88, 88), look = "violet", symbol = "brush/brush" });
        popupRect.Add(buttonRecycle = new GameButton { area = (28, 1030, 300, 140), look = "red", label = "" });
        popupRect.Add(buttonEquip = new GameButton { area = (342, 1030, 244, 140), look = "green", label = "" });
        popupRect.Add(buttonUpgrade = new ButtonUpgradeAnim { area = (600, 1030, 272, 140), iconUpType = ButtonUpgradeAnim.IconType.SCRAPS,
            spriteNormal = "button/gold" });
        popupRect.Add(imageMax = new Chip { area = (622, 1064, 230, 72), color = Col.Gold, symbol = "crown/gold" });
        buttonNext.icon!.scale = new(-1, 1);
        details = new TrinketDetails(trinketUiSelected, textLevel, buttonUpgrade, imageMax, togglePinTrinket, panelTrinketEffects);
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_TRINKET");
        details.InitStrings();
    }

    public void SetTrinket(Trinket trinket, bool canUpgrade, bool isPinned) => details.Show(trinket, canUpgrade, isPinned);
    public void PlayTrinketUpgradedAnim() => details.PlayUpgraded(0.15f);
}

/// <summary>Who gives a trinket away, and who gets it.</summary>
public sealed class TrinketTransfer : Element
{
    public TrinketTransfer(HeroDataBase from, HeroDataBase to, Trinket trinket)
    {
        HeroPortrait giver, taker;
        TrinketUi picture;
        Children =
        [
            giver = new HeroPortrait { area = (90, 14, 154, 148) },
            new Picture { area = (262, 62, 52, 52), sprite = "chevron/white", rotation = 90 },
            picture = new TrinketUi { area = (308, 8, 160, 160) },
            new Picture { area = (462, 62, 52, 52), sprite = "chevron/white", rotation = 90 },
            taker = new HeroPortrait { area = (532, 14, 154, 148) },
        ];
        giver.SetHero(from);
        taker.SetHero(to);
        picture.Init(trinket);
    }
}

public sealed class TrinketInfoPopup : PopupScreen
{
    public readonly PanelTrinketInfoPopup panel;

    public TrinketInfoPopup(UiManager ui) : base(ui, UiState.TRINKET_INFO_POPUP)
    {
        panel = Add(new PanelTrinketInfoPopup { onClose = Close }, Layer.POPUP);
        panel.buttonNext.onClick = () => Browse(1);
        panel.buttonPrevious.onClick = () => Browse(-1);
        panel.buttonEquip.onClick = OnClickedEquip;
        panel.togglePinTrinket.onClick = () =>
        {
            ui.command = new UiCommandTrinketTogglePin(selectedTrinket);
            ui.AddUiSound("uiTabSwitch");
        };
        panel.buttonRecycle.onClick = () => ui.Get<TrinketRecyclePopup>().Open([selectedTrinket], page);
        panel.buttonUpgrade.gameButton.onClick = Button_OnTrinketUpgradeClicked;
        panel.changeColorButton.onClick = () => ChangeLook(0, 1);
        panel.changeBodyButton.onClick = () => ChangeLook(1, 0);
    }

    public Trinket selectedTrinket { get; private set; } = null!;
    TrinketPage page = null!;
    HeroDataBase hero => ui.selectedHeroGearSkills!.GetData().GetDataBase();

    /// <param name="page">Where it hangs.</param>
    public void Open(Trinket trinket, TrinketPage page)
    {
        (selectedTrinket, this.page) = (trinket, page);
        ui.state = UiState.TRINKET_INFO_POPUP;
        ui.AddUiSound("uiPopupAppear");
    }

    public override void InitStrings() => panel.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        panel.canEquip = page.state == UiState.SELECT_TRINKET;
        return Over(panel);
    }

    public override void Refresh(float dt)
    {
        if (panel.buttonEquip.active)
        {
            var (wait, isWorn) = (hero.trinketEquipTimer, hero.trinket == selectedTrinket);
            panel.buttonEquip.interactable = !isWorn && wait <= 0;
            panel.buttonEquip.label = isWorn ? LM.Get("UI_EQUIPPED") : wait > 0 ? GameMath.GetTimeString(MathF.Ceiling(wait)) : LM.Get("UI_EQUIP");
        }
        if (!HasNews(sim.scraps.amount)) return;
        panel.buttonNext.active = panel.buttonPrevious.active = sim.trinkets.allTrinkets.Count > 1;
        panel.buttonRecycle.label = LM.Get(TrinketRecyclePopup.GetActionKey(sim));
        panel.SetTrinket(selectedTrinket, sim.trinkets.CanUpgradeTrinket(selectedTrinket), sim.trinkets.IsTrinketPinned(selectedTrinket));
    }

    /// <summary>Beyond the end it goes on at the other one, and sounds like it.</summary>
    void Browse(int way)
    {
        var sorted = sim.trinkets.GetSortedTrinkets();
        var next = sorted.IndexOf(selectedTrinket) + way;
        var isForward = next >= 0 && next < sorted.Count ? way > 0 : way < 0;
        selectedTrinket = sorted[(next + sorted.Count) % sorted.Count];
        ui.MarkStateChanged();
        ui.AddUiSound(isForward ? "uiToggleOn" : "uiToggleOff");
    }

    void Button_OnTrinketUpgradeClicked()
    {
        if (!sim.trinkets.CanUpgradeTrinket(selectedTrinket)) return;
        ui.command = new UiCommandTrinketUpgrade(selectedTrinket, selectedTrinket.GetTrinketEffectIndexToUpgrade());
        ui.AddUiSound("uiWorldUpgrade");
        panel.PlayTrinketUpgradedAnim();
    }

    void ChangeLook(int body, int color)
    {
        sim.trinkets.ChangeTrinketLook(selectedTrinket, selectedTrinket.bodySpriteIndex + body, selectedTrinket.bodyColorIndex + color);
        panel.trinketUiSelected.InitVisual(true);
        page.panelTrinketsScroller.OnTrinketUiChanged(selectedTrinket);
        ui.AddUiSound("uiToggleOn");
    }

    void OnClickedEquip()
    {
        // Whoever changed a moment ago must wait, and is told so.
        if (!sim.trinkets.CanEquipUnequipTrinket(selectedTrinket, hero)) ui.AddUiSound("uiDefaultFailClick");
        else if (sim.trinkets.GetHeroWithTrinket(selectedTrinket) is { } wearer)
            ui.Get<GeneralPopup>().Ask(new(LM.Get("TRINKET_TRANSFER_TITLE"), $"{LM.Get("TRINKET_TRANSFER_DESC0")}\n{LM.Get("TRINKET_TRANSFER_DESC1")}",
                LM.Get("UI_YES"), () => Equip(UiState.SELECT_TRINKET))
            {
                no = LM.Get("UI_CANCEL"), content = new TrinketTransfer(wearer, hero, selectedTrinket),
            });
        else Equip(UiState.HEROES_TRINKETS);
    }

    void Equip(UiState next)
    {
        ui.command = new UiCommandTrinketEquipUnequip(selectedTrinket, hero);
        ui.AddUiSound("uiWorldUpgrade");
        ui.state = next;
    }
}
