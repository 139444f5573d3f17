/*
 * Tests the wardrobe popup from trying an outfit on to paying for it and wearing it. OpenOutfits
 * has to come first: it starts the game, prepares the first hero and the gems, and clicks through
 * the hub to the popup. Try then selects an outfit by touching the buttons, and the equip buttons
 * act on that selection. The results are read as interface state, remaining gems and ownership
 * together, so that a purchase which only half happens is noticed.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>A hero in front of the mirror, with the player's gems.</summary>
public sealed class OutfitTests : PlayerTests
{
    /// <summary>
    /// Looked up anew at each use, so it names whichever hero the database screen shows at that
    /// moment.
    /// </summary>
    HeroDataBase hero => ui.Get<DatabaseScreen>().hero;
    HeroSkinChanger popup => Panel<HeroSkinChanger>();

    /// <param name="evolutions">How far the first hero has come.</param>
    void OpenOutfits(int evolutions, double gems)
    {
        Start();
        // Gear and scraps go in before the evolve commands, because evolving costs scraps and asks
        // for good enough gear. With evolutions = 3 the pieces start at 3 and the command runs
        // three times.
        foreach (var gear in sim.GetHeroGears(sim.allHeroes[0])) sim.boughtGears.Add(new Gear(gear, evolutions));
        sim.scraps.SetAmountForLoading(1e6);
        for (var i = 0; i < evolutions; i++) new UiCommandEvolveHero(sim.allHeroes[0].id).Apply(sim);
        sim.credits.SetAmountForLoading(gems);
        ClickTab(UiState.HUB);
        WaitFor(UiState.HUB);
        Click(Panel<PanelHub>().buttonHeroes.gameButton);
        // The rest of the class takes the shown hero for the one prepared above, so this is
        // checked before the wardrobe opens.
        Assert.Equal((UiState.HUB_DATABASE_HEROES_ITEMS, sim.allHeroes[0]), (ui.state, hero));
        Click(Find<PanelGearScreen>().Single().buttonSkin);
        Assert.Equal(UiState.CHANGE_SKIN, ui.state);
    }

    /// <summary>Touches the first outfit that fits, and says which it is.</summary>
    SkinData Try(Func<SkinData, bool> which)
    {
        // The condition is asked after the click, since the outfit is known only through
        // selectedSkin. A button that leaves it null is passed over. On a match the loop stops at
        // once, so the returned outfit is also the one still selected.
        foreach (var button in popup.skinInvButtons.Where(static button => button.active))
        {
            Click(button.gameButton);
            if (ui.Get<HeroSkinScreen>().selectedSkin is { } skin && which(skin)) return skin;
        }
        throw new InvalidOperationException("No such outfit hangs there.");
    }

    [Fact]
    public void An_outfit_is_tried_on_bought_once_and_worn()
    {
        OpenOutfits(3, 700);
        // The price is part of the choice because the sums below depend on it: 700 gems less 500
        // leave 200.
        var skin = Try(skin => skin.currency == CurrencyType.GEM && skin.cost == 500 && skin.IsUnlockRequirementSatisfied(sim));
        Assert.NotEqual(skin, hero.equippedSkin);
        Click(popup.equipButton.gameButton);
        // Asking costs nothing yet; the gems go only with the yes.
        Assert.Equal((UiState.SKIN_BUYING_WARNING, 700), (ui.state, sim.credits.amount));
        Click(Panel<PanelSkinBuyingPopup>().buttonYes.gameButton);
        Assert.Equal((UiState.CHANGE_SKIN, 200, true), (ui.state, sim.credits.amount, sim.IsSkinBought(skin)));
        Click(popup.soloEquipButton);
        Assert.Equal((UiState.HUB_DATABASE_HEROES_ITEMS, skin), (ui.state, hero.equippedSkin));
    }

    [Fact]
    public void Nobody_pays_more_than_the_question_says_when_an_offer_ends_meanwhile()
    {
        OpenOutfits(3, 1000);
        var skin = Try(skin => skin.currency == CurrencyType.GEM && skin.cost == 500 && skin.IsUnlockRequirementSatisfied(sim));
        // The offer is tied to the outfit by genericIntId and brings its price from 500 down to
        // 350.
        FlashOffer offer = new() { type = FlashOffer.Type.COSTUME, costType = FlashOffer.CostType.GEM, genericIntId = skin.id, purchasesLeft = 1 };
        sim.offers.flashOfferBundle = new() { timeCreated = sim.host.trustedNow!.Value, adventureOffers = [offer] };
        Click(popup.equipButton.gameButton);
        var yes = Panel<PanelSkinBuyingPopup>().buttonYes;
        Assert.Equal("350", yes.textUp.text);
        // The offer vanishes while the question is still open. The label must follow to 500 before
        // yes is clicked, and 1000 less 500 leaves 500.
        sim.offers.flashOfferBundle.adventureOffers.Clear();
        game.Play(0.1f);
        Assert.Equal("500", yes.textUp.text);
        Click(yes.gameButton);
        Assert.Equal((500, true), (sim.credits.amount, sim.IsSkinBought(skin)));
    }

    [Fact]
    public void One_look_into_the_wardrobe_is_enough_to_have_seen_what_is_new()
    {
        OpenOutfits(3, 0);
        Assert.True(sim.HasHeroNewSkin(hero.id));
        Close();
        Assert.False(sim.HasHeroNewSkin(hero.id));
        Assert.Equal(0, Find<PanelGearScreen>().Single().skinsNotificationBadge.numNotifications);
    }

    [Fact]
    public void Gems_buy_nothing_that_the_hero_has_not_grown_into()
    {
        // A million gems rule out poverty as the reason for the refusal; what is lacking is the
        // evolution.
        OpenOutfits(1, 1e6);
        var skin = Try(skin => skin.currency == CurrencyType.GEM && !skin.IsUnlockRequirementSatisfied(sim));
        Click(popup.equipButton.gameButton);
        Assert.Equal((UiState.CHANGE_SKIN, 1e6, false), (ui.state, sim.credits.amount, sim.IsSkinBought(skin)));
    }

    [Fact]
    public void Whoever_is_short_of_gems_comes_back_to_the_same_outfit()
    {
        OpenOutfits(3, 10);
        var skin = Try(skin => skin.currency == CurrencyType.GEM && skin.IsUnlockRequirementSatisfied(sim));
        Click(popup.equipButton.gameButton);
        Assert.Equal(UiState.CURRENCY_WARNING, ui.state);
        Close();
        // The selection must survive the warning, and the 10 gems must be untouched.
        Assert.Equal((UiState.CHANGE_SKIN, skin, 10), (ui.state, ui.Get<HeroSkinScreen>().selectedSkin, sim.credits.amount));

        // Chance may choose, but only from what hangs there already.
        Click(popup.skinInvButtons[0].gameButton);
        Click(popup.soloEquipButton);
        Assert.True(hero.randomSkinsEnabled && sim.IsSkinBought(hero.equippedSkin));
    }

    [Fact]
    public void The_way_to_the_shop_leads_to_the_gems()
    {
        OpenOutfits(3, 10);
        Try(skin => skin.currency == CurrencyType.GEM && skin.IsUnlockRequirementSatisfied(sim));
        Click(popup.equipButton.gameButton);
        Click("UI_GO_TO_SHOP");
        Assert.Equal(UiState.HUB_SHOP, ui.state);
        // Positions count from the middle of a 1920 high screen, so a pack is fully in view when
        // its distance from the middle plus half its height is at most 960.
        Assert.All(Panel<PanelHubShop>().panelShop.vault.gemPacks, static pack => Assert.InRange(MathF.Abs(pack.centre.Y) + pack.height / 2, 0, 960));
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.4f)]
    [InlineData(0.7f)]
    public void Impatient_fingers_see_what_they_touched_last(float pause)
    {
        OpenOutfits(3, 0);
        foreach (var index in new[] { 3, 1, 2 })
        {
            // Calling onClick directly goes round the touch handling, which would hold back taps
            // that follow too closely. The changes of outfit can so overlap even at a pause of 0.1
            // s.
            popup.skinInvButtons[index].gameButton.onClick!();
            game.Play(pause);
        }
        game.Play(2);
        // Single also demands that no figure from an earlier choice is left in the fitting room.
        Assert.Equal(ui.Get<HeroSkinScreen>().selectedSkin!.index, popup.fittingRoom.Descendants().OfType<SkeletonGraphic>().Single().skinIndex);
    }
}
