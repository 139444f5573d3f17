/*
 * Shows one hero together with the trinket that the hero wears, or a card with a text when there
 * is none. ShowHero chooses between the two layouts by whether hero.trinket is null, and sizes the
 * stage and places the equip buttons to match. What the trinket itself shows goes through
 * SetDetails to a TrinketDetails, which works on elements built in the constructor here.
 * SetEmptyText fills the other layout, and SetEquipTimer decides which equip button is visible. No
 * click handler is set here: the buttons are public so that the owner can wire them.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A hero with what hangs on the belt, and what it is good for.</summary>
public sealed class PanelTrinketsScreen : Element
{
    /// <summary>
    /// STEP is ROW plus a gap of 12, so the rows start at 0, 170 and 340.
    /// </summary>
    const float ROW = 158, STEP = 170;

    public readonly GameButton buttonEquip, buttonUnequip, pinTrinketButton;
    public readonly ButtonUpgradeAnim buttonUpgrade;

    /// <summary>Holds the rows.</summary>
    public readonly Element trinketEffectsParent;

    readonly TrinketDetails details;
    readonly Element parentSelected, parentNotSelected;
    readonly EvolveStage stage;
    readonly HeroAnimation heroAnimation;
    readonly Label textNotSelected;
    readonly GameButton buttonCannotEquip;
    readonly Picture pictureNotSelected;

    public PanelTrinketsScreen()
    {
        TrinketUi trinketUiSelected;
        LevelPlate textLevel;
        Chip imageMax;
        // One row for each TrinketEffectGroup. Their parent is 2 * STEP + ROW = 498 high, which
        // holds three rows; a fourth would start at 788 + 510 = 1298 and run into the buttons at
        // 1330.
        PanelTrinketEffect[] panelTrinketEffects = [.. Enum.GetValues<TrinketEffectGroup>()
            .Select(static (group, i) => new PanelTrinketEffect(group, 1032, ROW) { area = (0, i * STEP, 1032, ROW) })];
        Children =
        [
            stage = new EvolveStage { Children = [heroAnimation = new HeroAnimation { insets = (0, 0, 0, 60), zoom = 1.2f }] },
            parentSelected = new Element
            {
                Children =
                [
                    new Card { area = (584, 254, 472, 520) },
                    new Glow { area = (680, 268, 280, 280), color = Col.Gold.Fade(0.5f) },
                    trinketUiSelected = new TrinketUi { area = (690, 278, 260, 260) },
                    pinTrinketButton = new GameButton { area = (954, 266, 88, 88), look = "blue", symbol = "heart/heart" },
                    textLevel = new LevelPlate { area = (740, 552, 160, 48) },
                    buttonUpgrade = new ButtonUpgradeAnim { area = (640, 616, 360, 140), iconUpType = ButtonUpgradeAnim.IconType.SCRAPS },
                    imageMax = new Chip { area = (700, 650, 240, 72), color = Col.Gold, symbol = "crown/gold" },
                    trinketEffectsParent = new Element { area = (24, 788, 1032, 2 * STEP + ROW), Children = panelTrinketEffects },
                    buttonUnequip = new GameButton { area = (130, 1330, 390, 130), look = "blue" },
                ],
            },
            parentNotSelected = new Element
            {
                Children =
                [
                    new Card { area = (24, 1070, 1032, 190) },
                    pictureNotSelected = new Picture { area = (60, 1090, 150, 150) },
                    textNotSelected = new Label { area = (230, 1084, 790, 160), style = Styles.CardBody.At(40), wrap = true, onPaper = true },
                ],
            },
            buttonEquip = new GameButton { look = "green", label = "" },
            buttonCannotEquip = new GameButton { look = "blue", symbol = "clock/clock", label = "", interactable = false },
        ];
        // Has to follow the Children assignment, because the locals and fields passed here get
        // their values inside it.
        details = new TrinketDetails(trinketUiSelected, textLevel, buttonUpgrade, imageMax, pinTrinketButton, panelTrinketEffects);
    }

    public void InitStrings()
    {
        details.InitStrings();
        buttonUnequip.label = LM.Get("UI_UNEQUIP");
    }

    /// <param name="isHint">There is nothing to choose from.</param>
    public void ShowHero(HeroDataBase hero, bool isHint)
    {
        var hasTrinket = hero.trinket != null;
        (parentSelected.active, parentNotSelected.active) = (hasTrinket, !hasTrinket);
        // Alone, the hero takes all the room.
        stage.area = hasTrinket ? (24, 254, 548, 520) : (24, 254, 1032, isHint ? 1020 : 800);
        // Top and bottom shift by the same 220, so the card moves down and keeps its size. It
        // follows the taller stage: 254 + 800 = 1054 leaves 16 above the card at 1070, and 254 +
        // 1020 = 1274 leaves 16 above 1290.
        parentNotSelected.insets = isHint ? (0, 220, 0, -220) : default;
        heroAnimation.zoom = hasTrinket ? 1.2f : isHint ? 2.2f : 1.8f;
        heroAnimation.SetHeroAnimation(hero.id, hero.equippedSkin.index);
        buttonEquip.label = LM.Get(hasTrinket ? "UI_TRINKET_CHANGE" : "UI_EQUIP");
        // Both equip buttons share one place because SetEquipTimer swaps one for the other. With a
        // trinket they stand right of buttonUnequip, which ends at 130 + 390 = 520.
        buttonEquip.area = buttonCannotEquip.area = hasTrinket ? (560, 1330, 390, 130) : (310, 1300, 460, 140);
    }

    public void SetDetails(Trinket trinket, bool canUpgrade, bool isPinned) => details.Show(trinket, canUpgrade, isPinned);

    /// <param name="isHint">The player has none yet, and can't choose.</param>
    public void SetEmptyText(string text, bool isHint)
    {
        textNotSelected.text = text;
        (pictureNotSelected.sprite, pictureNotSelected.grey) = isHint ? (UiData.currencySprites[(int)CurrencyType.TRINKET_BOX], 0) : ("trinket/trinket", 0.8f);
    }

    /// <param name="seconds">Until this hero may put on another one.</param>
    public void SetEquipTimer(float seconds, bool isHint)
    {
        // A wait shows the locked button and hides the green one. Without a wait the green one
        // shows, unless isHint is set, and then both are hidden.
        buttonCannotEquip.active = seconds > 0;
        buttonEquip.active = seconds <= 0 && !isHint;
        // Rounded up, so that the countdown doesn't reach zero while the button is still locked:
        // 0.2 seconds left counts as 1.
        if (seconds > 0) buttonCannotEquip.label = GameMath.GetTimeString(MathF.Ceiling(seconds));
    }

    public void PlayTrinketUpgradedAnim() => details.PlayUpgraded(0.2f);
}
