/*
 * Runs the wardrobe of one hero and the purchase that may follow. Enter picks the hero and the
 * first selection, Refresh fills whichever popup belongs to the current state, and the click
 * handlers write to ui.command instead of changing the simulation themselves. Everything hangs on
 * one index in HeroSkinChanger: 0 means chance, and any other is a place in the sorted skins list
 * plus one. CHANGE_SKIN has to be entered before SKIN_BUYING_WARNING, since only the former sets
 * selectedHero.
 */
using SkiaSharp;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Lets a hero try on everything, wear what is owned, and buy the rest.</summary>
public sealed class HeroSkinScreen : PopupScreen
{
    readonly HeroSkinChanger heroSkinChanger;
    readonly PanelSkinBuyingPopup panelSkinBuyingPopup;
    /// <summary>
    /// Null until CHANGE_SKIN is first entered; skins and nearly everything below read it.
    /// </summary>
    HeroDataBase selectedHero = null!;

    public HeroSkinScreen(UiManager ui) : base(ui, UiState.CHANGE_SKIN, UiState.SKIN_BUYING_WARNING)
    {
        heroSkinChanger = Add(new HeroSkinChanger { isOverMenu = true }, Layer.POPUP);
        panelSkinBuyingPopup = Add(new PanelSkinBuyingPopup(), Layer.WARNING);
        for (var i = 0; i < heroSkinChanger.skinInvButtons.Length; i++)
        {
            // A for loop shares one i among all its lambdas. Without the copy, each button would
            // report 14, the value after the loop.
            var index = i;
            heroSkinChanger.skinInvButtons[i].gameButton.onClick = () => Button_OnSkinSelected(index);
        }
        heroSkinChanger.onClose = Close;
        heroSkinChanger.soloEquipButton.onClick = OnClickedEquip;
        heroSkinChanger.equipButton.gameButton.onClick = InitiateBuySelectedSkin;
        heroSkinChanger.gotToShopButton.onClick = () =>
        {
            ui.AddUiSound("uiPopupAppear");
            ui.Push(UiState.CHRISTMAS_PANEL);
        };
        panelSkinBuyingPopup.onClose = panelSkinBuyingPopup.buttonNo.onClick = Close;
        panelSkinBuyingPopup.buttonYes.gameButton.onClick = BuySelectedSkin;
    }

    /// <summary>What can be worn first, and the most precious last.</summary>
    List<SkinData> skins => [.. sim.GetHeroSkins(selectedHero.id)
        .OrderByDescending(skin => skin.IsUnlockRequirementSatisfied(sim)).ThenBy(static skin => skin.targetEvolveLevel).ThenBy(static skin => skin.index)];

    /// <summary>Null while chance is to decide.</summary>
    public SkinData? selectedSkin => heroSkinChanger.selectedButtonIndex is > 0 and var index ? skins[index - 1] : null;

    /// <summary>
    /// The colour table is read only for outfits unlocked by evolving, where targetEvolveLevel is
    /// the index. The random choice (null) and all others are purple.
    /// </summary>
    static SKColor GetColor(SkinData? skin) =>
        skin is { unlockType: SkinData.UnlockType.HERO_EVOLVE_LEVEL } ? HeroPortrait.colorsHeroLevel[skin.targetEvolveLevel] : Engine.Col.Purple;

    public override void InitStrings()
    {
        heroSkinChanger.InitStrings();
        panelSkinBuyingPopup.InitStrings();
    }

    protected override string closeSound => "uiMenuBack";

    public override Menu Enter(UiState state, UiState old)
    {
        if (state == UiState.SKIN_BUYING_WARNING)
        {
            // The warning is pushed only by InitiateBuySelectedSkin, which has made sure that an
            // outfit is chosen, hence no null check.
            var skin = selectedSkin!;
            panelSkinBuyingPopup.Show(skin, GetColor(skin));
            return Over(panelSkinBuyingPopup);
        }
        // The wardrobe can be opened from two places: in the hub the album knows the hero,
        // elsewhere the gear and skills panel does.
        selectedHero = ui.IsInHubMenus() ? ui.Get<DatabaseScreen>().hero : ui.selectedHeroGearSkills!.GetData().GetDataBase();
        sim.OnSkinsOpened();
        heroSkinChanger.fittingRoom.OnClose();
        // Shifts by one because place 0 is chance: an outfit third in the list has index 2 and
        // gets button 3. One that isn't found gives -1 and so falls back to 0.
        heroSkinChanger.SetSelectedSkinIndex(selectedHero.randomSkinsEnabled ? 0 : skins.IndexOf(selectedHero.equippedSkin) + 1);
        return Over(heroSkinChanger);
    }

    public override void Leave(UiState state, UiState next)
    {
        // Leaving the warning only ends its animation. The fitting room and the new marks are
        // dealt with when the wardrobe itself is left.
        if (state == UiState.SKIN_BUYING_WARNING)
        {
            panelSkinBuyingPopup.OnClose();
            return;
        }
        heroSkinChanger.fittingRoom.OnClose();
        // Whoever was here has seen what is new, and needn't try on everything.
        foreach (var skin in skins.Where(static skin => skin.isNew)) ui.command = new UiCommandSkinSelected(skin.id);
    }

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        // An offer may end while the player is thinking.
        var (purse, price) = selectedSkin is { } skin ? (sim.GetCurrency(skin.currency).amount, GetPrice(skin)) : (0, 0);
        // Purse and price are both handed over, so that a changed balance or an ended offer can
        // cause a redraw. For the random choice both are 0.
        if (!HasNews(purse, price)) return;
        if (ui.state == UiState.SKIN_BUYING_WARNING) UpdateSkinBuyingWarningPopup(selectedSkin!);
        else UpdateHeroSkinPopup();
    }

    void UpdateHeroSkinPopup()
    {
        // The property fetches and sorts anew at each read, so the loop works on one copy.
        var skins = this.skins;
        heroSkinChanger.skinInvButtons[0].ShowRandom(selectedHero.randomSkinsEnabled);
        for (var i = 1; i < heroSkinChanger.skinInvButtons.Length; i++)
        {
            var button = heroSkinChanger.skinInvButtons[i];
            // With five outfits, buttons 1 to 5 are filled and 6 to 13 hidden. The test also
            // guards skins[i - 1] below.
            button.active = i <= skins.Count;
            if (button.active) Show(button, skins[i - 1]);
        }
        if (selectedSkin is not { } skin)
        {
            heroSkinChanger.fittingRoom.ShowRandom();
            // Chance counts as owned and has no cost, so either the equip button or the worn chip
            // shows, depending on randomSkinsEnabled.
            heroSkinChanger.Show(new(LM.GetFormat("RANDOM_SKIN_NAME", LM.Get(selectedHero.nameKey)), LM.Get("RANDOM_SKIN_DESC"), true,
                selectedHero.randomSkinsEnabled, null), GetColor(null));
            return;
        }
        // Only the druid passes on how many skins there are; for other heroes the fitting room
        // gets 0.
        heroSkinChanger.fittingRoom.Show(selectedHero, skin, skin.IsUnlockRequirementSatisfied(sim),
            selectedHero.id == HeroIds.DRUID ? sim.GetNumHeroSkins(selectedHero.id) : 0);
        heroSkinChanger.Show(GetDetails(skin), GetColor(skin));
        // Looking at a new outfit is reported at once, but only if it can be worn. A locked one
        // keeps isNew, and its button hides the badge meanwhile.
        if (skin.isNew && skin.IsUnlockRequirementSatisfied(sim)) ui.command = new UiCommandSkinSelected(skin.id);
    }

    void Show(SkinInventoryButton button, SkinData skin)
    {
        var (isAvailable, isOwned) = (skin.IsUnlockRequirementSatisfied(sim), sim.IsSkinBought(skin));
        // An empty price hides the tag: for owned outfits and for those that aren't unlocked by
        // currency. A locked one still shows what it costs.
        button.Show(skin, isAvailable, isOwned || skin.unlockType != SkinData.UnlockType.CURRENCY ? "" : GameMath.GetDoubleString(GetPrice(skin)),
            skin.isNew && isAvailable && skin != selectedSkin, skin == selectedHero.equippedSkin && !selectedHero.randomSkinsEnabled,
            IsInTree(skin) ? CurrencyType.CANDY : skin.currency);
    }

    HeroSkinChanger.Details GetDetails(SkinData skin)
    {
        var (isAvailable, isOwned) = (skin.IsUnlockRequirementSatisfied(sim), sim.IsSkinBought(skin));
        // While chance decides, no single outfit counts as worn, even though equippedSkin still
        // names one.
        var isWorn = isOwned && skin == selectedHero.equippedSkin && !selectedHero.randomSkinsEnabled;
        var isSold = !isOwned && skin.unlockType == SkinData.UnlockType.CURRENCY;
        // Offers are looked up only for what is unlocked and still for sale, so a locked outfit
        // shows no old price and no scraps.
        var offer = isSold && isAvailable ? sim.GetSkinOfferIfExist(skin) : null;
        // The unlock hint comes first. The text about the flash offer appears only for an unlocked
        // outfit, and otherwise the hint is empty.
        var hint = !isAvailable ? skin.GetUnlockHint() : offer != null ? LM.Get("SKIN_FLASH_OFFER_INFO_DESC") : "";
        // An outfit in the tree gets no cost here, which swaps the buy button for the one that
        // leads to the tree.
        return new(isAvailable ? skin.GetName() : "???", hint, isOwned, isWorn,
            isSold && !IsInTree(skin) ? (skin.currency, GetPrice(skin), CanAfford(skin)) : null)
        {
            isLocked = !isAvailable,
            isInTree = isSold && IsInTree(skin),
            originalPrice = offer != null ? skin.cost : null,
            scraps = offer != null ? GetScraps(skin) : 0,
        };
    }

    /// <summary>They come with outfits of Halloween.</summary>
    int GetScraps(SkinData skin) => sim.GetActiveOfferWithScrapsForSkin(skin) is { } offer ? sim.offers.GetFlashOfferCount(offer) : 0;

    /// <summary>
    /// Both are needed: once the feast is over, a Christmas outfit is treated like any other.
    /// </summary>
    bool IsInTree(SkinData skin) => skin.isChristmasSkin && sim.feasts.IsChristmasTreeEnabled();

    /// <summary>Only whoever may wear it gets it cheaper.</summary>
    public double GetPrice(SkinData skin)
    {
        // The tree's bundle is asked first, whatever the unlock state. Other outfits need their
        // requirement met before an offer counts, and with no offer found the plain cost applies.
        var offer = IsInTree(skin) ? sim.offers.christmasOfferBundle.GetSkinOfferWithId(skin.id)
            : skin.IsUnlockRequirementSatisfied(sim) ? sim.GetSkinOfferIfExist(skin) : null;
        return offer != null ? sim.offers.GetFlashOfferCost(offer) : skin.cost;
    }

    /// <summary>
    /// Goes by GetPrice, so a running offer can make affordable what the plain cost would not.
    /// </summary>
    bool CanAfford(SkinData skin) => sim.CanCurrencyAfford(skin.currency, GetPrice(skin));

    /// <summary>
    /// Runs on refresh while the question is open, so price, scraps and the yes button follow an
    /// offer that ends or a purse that changes.
    /// </summary>
    void UpdateSkinBuyingWarningPopup(SkinData skin)
    {
        panelSkinBuyingPopup.buttonYes.iconUpType = ButtonUpgradeAnim.GetIconTypeFromCurrency(skin.currency);
        panelSkinBuyingPopup.buttonYes.textUp.text = GameMath.GetDoubleString(GetPrice(skin));
        panelSkinBuyingPopup.buttonYes.gameButton.interactable = CanAfford(skin);
        panelSkinBuyingPopup.scraps = GetScraps(skin);
    }

    // ---------------------------------------------------------------- what the player does

    void Button_OnSkinSelected(int index)
    {
        heroSkinChanger.SetSelectedSkinIndex(index);
        ui.AddUiSound("uiRingSelect");
        // Two outfits may cost the same, in which case neither purse nor price would differ. The
        // change is therefore announced.
        ui.MarkStateChanged();
    }

    void OnClickedEquip()
    {
        var skin = selectedSkin;
        if (skin == null)
        {
            // Chance draws at once from the bought outfits, and the last argument tells the
            // command that it was chance. At least one must be bought, since the draw is used as
            // an index into the list.
            var owned = sim.GetHeroBoughtSkins(selectedHero.id);
            ui.command = new UiCommandChangeHeroSkin(owned[ui.random.Next(owned.Count)].id, selectedHero.id, true);
        }
        else ui.command = new UiCommandChangeHeroSkin(skin.id, selectedHero.id, false);
        ui.AddUiSound("uiWorldUpgrade");
        ui.Close(this);
    }

    /// <summary>The game itself would sell it to anybody.</summary>
    void InitiateBuySelectedSkin()
    {
        // Checked here although the button is already dead for locked outfits: the command behind
        // it would not refuse.
        if (selectedSkin is not { } skin || !skin.IsUnlockRequirementSatisfied(sim))
        {
            ui.AddUiSound("uiDefaultFailClick");
            return;
        }
        if (CanAfford(skin))
        {
            ui.AddUiSound("uiLootpackTap");
            ui.Push(UiState.SKIN_BUYING_WARNING);
            return;
        }
        ui.AddUiSound("uiPopupAppear");
        var warning = ui.Get<CurrencyWarning>();
        // Too little money leads to the warning for the outfit's own currency instead of the
        // purchase.
        warning.Warn(CurrencyWarning.GetPopupTypeForCurrency(skin.currency), redirect: warning.wayToGems);
    }

    void BuySelectedSkin()
    {
        var skin = selectedSkin!;
        ui.AddUiSound("uiLootpackCurrency");
        // Scraps that come with it fall from the hero.
        if (sim.GetActiveOfferWithScrapsForSkin(skin) is { } offer)
        {
            // The flight is prepared while the fitting room is at hand, because the offer's
            // command carries it along. Purchases without scraps need only the skin's id.
            var flight = ui.Get<SideCurrencies>().GetFlight(heroSkinChanger.fittingRoom, CurrencyType.SCRAP);
            flight.endPos.Y -= 0.2f;
            ui.command = new UICommandBuyFlashOffer(offer, flight);
        }
        else ui.command = new UiCommandBuyHeroSkin(skin.id);
        ui.Close(this);
        heroSkinChanger.fittingRoom.PlayBuyFX();
    }
}
