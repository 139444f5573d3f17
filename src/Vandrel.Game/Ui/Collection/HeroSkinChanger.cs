/*
 * Builds the wardrobe popup and the popup that confirms a purchase. Neither holds game rules:
 * HeroSkinScreen works out names, prices and ownership, passes them in, and hangs its handlers on
 * the public buttons. HeroSkinChanger remembers only which place is chosen; SetSelectedSkinIndex
 * changes that, while Show fills in captions and buttons without touching the choice.
 * PanelSkinBuyingPopup gets its hero and name from Show, its price and scraps from the screen's
 * refresh, and its OnClose ends the hero animation when the player leaves.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Choosing what a hero wears: the fitting room above, the whole wardrobe below.</summary>
public sealed class HeroSkinChanger : Popup
{
    /// <summary>What is said about the chosen outfit.</summary>
    /// <param name="hint">Why it can't be worn yet, or why it is cheap today.</param>
    /// <param name="cost">Null for what isn't for sale.</param>
    public sealed record Details(string name, string hint, bool isOwned, bool isWorn, (CurrencyType type, double amount, bool isPossible)? cost)
    {
        /// <summary>What it costs on other days.</summary>
        public double? originalPrice { get; init; }

        /// <summary>They come with it.</summary>
        public int scraps { get; init; }

        /// <summary>Looked at, but out of reach.</summary>
        public bool isLocked { get; init; }

        /// <summary>It hangs in the winter tree, and is sold only there.</summary>
        public bool isInTree { get; init; }
    }

    /// <summary>
    /// Two rows of seven make 14 places. The first belongs to the random choice, which leaves 13
    /// for outfits.
    /// </summary>
    const int COLUMNS = 7, BUTTONCOUNT = 2 * COLUMNS;
    const float collumnGap = 137, rowGap = 150, SIZE = 118;

    public readonly ButtonUpgradeAnim equipButton;
    public readonly GameButton soloEquipButton, gotToShopButton;
    /// <summary>
    /// Places are laid out around the middle of the well: i = 0 lands at x = (0 - 3) * 137 = -411
    /// and y = 75, i = 13 at x = 411 and y = -75. HeroSkinScreen relies on this order, because the
    /// place in the array is also the selection index.
    /// </summary>
    public readonly SkinInventoryButton[] skinInvButtons = [.. Enumerable.Range(0, BUTTONCOUNT).Select(static i => new SkinInventoryButton
    {
        anchor = new(0.5f, 0.5f), sizeDelta = new(SIZE, SIZE),
        anchoredPosition = new((i % COLUMNS - (COLUMNS - 1) / 2f) * collumnGap, rowGap * (i < COLUMNS ? 0.5f : -0.5f)),
    })];
    public readonly FittingRoom fittingRoom;

    readonly NamePlate skinName;
    readonly Label skinDescription;
    /// <summary>
    /// Its purse follows the currency of the outfit on show and is set in Show, unlike the second
    /// one, which is tied to scraps from the start.
    /// </summary>
    public readonly MenuShowCurrency currency;
    readonly MenuShowCurrency currencySecondary;
    readonly Chip equipped, halloweenExtra;
    readonly OldPrice originalPriceAmount;

    public HeroSkinChanger() : base((30, 262, 1020, 1388), 560)
    {
        popupRect.Add(new Element
        {
            Children =
            [
                fittingRoom = new FittingRoom { area = At(56, 334, 968, 640) },
                currency = new MenuShowCurrency { area = At(86, 356, 232, 58) },
                currencySecondary = new MenuShowCurrency { area = At(86, 424, 232, 58), purse = CurrencyType.SCRAP },
                skinName = new NamePlate { area = At(230, 934, 620, 84) },
                new Well { area = At(50, 1034, 980, 318), Children = skinInvButtons },
                skinDescription = new Label { area = At(90, 1364, 900, 88), style = Styles.PanelBody.At(32), wrap = true },
                equipButton = new ButtonUpgradeAnim { area = At(290, 1464, 500, 150) },
                originalPriceAmount = new OldPrice { area = At(832, 1504, 160, 70), onDark = true },
                halloweenExtra = new Chip { area = At(76, 1508, 196, 60), color = Col.PanelLight, symbol = UiData.currencySprites[(int)CurrencyType.SCRAP] },
                soloEquipButton = new GameButton { area = At(290, 1464, 500, 150), look = "green" },
                gotToShopButton = new GameButton { area = At(290, 1464, 500, 150), look = "green", symbol = "stocking/stocking" },
                equipped = new Chip { area = At(380, 1500, 320, 76), color = Col.Green.Shade(0.5f), symbol = "check/green" },
            ],
        });
    }

    /// <summary>0 is the one that chance chooses, the others follow in the order of the wardrobe.</summary>
    public int selectedButtonIndex { get; private set; }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_SELECT_SKIN");
        equipButton.textDown.text = LM.Get("UI_BUY");
        soloEquipButton.label = LM.Get("UI_EQUIP_SKIN");
        gotToShopButton.label = LM.Get("GO_TO_TREE");
        equipped.text = LM.Get("UI_EQUIPPED_SKIN");
    }

    /// <summary>
    /// Keeps the index and the frames in step, so that one button at most is marked. It redraws
    /// nothing else: the caller has to see to it that the details are shown anew.
    /// </summary>
    public void SetSelectedSkinIndex(int index)
    {
        selectedButtonIndex = index;
        for (var i = 0; i < skinInvButtons.Length; i++) skinInvButtons[i].selected = i == index;
    }

    public void Show(Details details, SKColor color)
    {
        (skinName.text, skinName.color) = (details.name, color);
        skinDescription.text = details.hint;
        equipped.active = details.isWorn;
        // This button, the one to the tree, the buy button and the worn chip sit in the same spot,
        // so no two may be active together. HeroSkinScreen.GetDetails ensures it: an owned outfit
        // has neither a cost nor a place in the tree, and one in the tree has no cost.
        soloEquipButton.active = details.isOwned && !details.isWorn;
        gotToShopButton.active = details.isInTree;
        equipButton.active = currency.active = details.cost != null;
        currencySecondary.active = halloweenExtra.active = details.scraps > 0;
        halloweenExtra.text = "+" + GameMath.GetDoubleString(details.scraps);
        // Set before the early return below, so that an old price is wiped even when the next
        // outfit isn't for sale.
        originalPriceAmount.text = details.originalPrice is { } old ? GameMath.GetDoubleString(old) : "";
        // Without a cost the buy button is already hidden, and whatever it last said can stay
        // until the next outfit that has one.
        if (details.cost is not { } cost) return;
        currency.purse = cost.type;
        equipButton.iconUpType = ButtonUpgradeAnim.GetIconTypeFromCurrency(cost.type);
        equipButton.textUp.text = GameMath.GetDoubleString(cost.amount);
        // Only a locked outfit makes the button dead. One that is too expensive must stay
        // clickable, or InitiateBuySelectedSkin could never open the currency warning.
        equipButton.gameButton.interactable = !details.isLocked;
        // What is merely too expensive still leads to a way to get it.
        equipButton.fakeDisabled = !cost.isPossible;
        // The two flags are opposites, so the colour of the price follows isPossible in either
        // case and not a check made by the button.
        equipButton.textUpCantAffordColorChangeForced = !cost.isPossible;
        equipButton.textUpNoCantAffordColorChangeForced = cost.isPossible;
    }
}

/// <summary>Sure?</summary>
public sealed class PanelSkinBuyingPopup : Popup
{
    public readonly GameButton buttonNo;
    public readonly ButtonUpgradeAnim buttonYes;
    readonly HeroStage stage;
    readonly NamePlate skinName;
    readonly Chip halloweenScrap;

    public PanelSkinBuyingPopup() : base((130, 430, 820, 960), 480)
    {
        popupRect.Add(stage = new HeroStage { area = At(166, 506, 748, 560), place = "background-2" });
        popupRect.Add(skinName = new NamePlate { area = At(240, 1024, 600, 84) });
        popupRect.Add(halloweenScrap = new Chip { area = At(420, 1122, 240, 60), color = Col.PanelLight,
            symbol = UiData.currencySprites[(int)CurrencyType.SCRAP] });
        popupRect.Add(buttonNo = new GameButton { area = At(170, 1204, 350, 140), look = "blue" });
        popupRect.Add(buttonYes = new ButtonUpgradeAnim { area = At(560, 1204, 350, 140) });
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_SKIN");
        buttonNo.label = LM.Get("UI_CANCEL");
        buttonYes.textDown.text = LM.Get("UI_BUY");
    }

    /// <summary>They come with the outfit.</summary>
    public double scraps
    {
        set
        {
            // Zero hides the chip, so the "+0" written below is not seen.
            halloweenScrap.active = value > 0;
            halloweenScrap.text = "+" + GameMath.GetDoubleString(value);
        }
    }

    /// <summary>
    /// Fills in hero and name, then appears. Price, scraps and whether yes can be pressed come from
    /// HeroSkinScreen.UpdateSkinBuyingWarningPopup.
    /// </summary>
    public void Show(SkinData skin, SKColor color)
    {
        // The stage is reused for each purchase, so the previous animation is closed before the
        // next hero is set.
        stage.heroAnimation.OnClose();
        stage.heroAnimation.SetHeroAnimation(skin.belongsTo.id, skin.index);
        (skinName.text, skinName.color) = (skin.GetName(), color);
        Appear();
    }

    public void OnClose() => stage.heroAnimation.OnClose();
}
