using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Everything that the interface is made of.</summary>
static class Screens
{
    public static Screen[] Create(UiManager ui) =>
    [
        new BattleScreen(ui),
        new GeneralPopup(ui),
        new CurrencyWarning(ui),
        new HeroesScreen(ui),
        new NewHeroScreen(ui),
        new SkillsScreen(ui),
        new GearScreen(ui),
        new EvolveScreen(ui),
        new RunesScreen(ui),
        new TrinketsScreen(ui),
        new SelectTrinketScreen(ui),
        new TrinketInfoPopup(ui),
        new TrinketRecyclePopup(ui),
        new TrinketPackPopup(ui),
        new ArtifactsScreen(ui, UiState.ARTIFACTS),
        new ArtifactsScreen(ui, UiState.HUB_ARTIFACTS),
        new ArtifactPopup(ui),
        new ArtifactShowScreen(ui),
        new ArtifactEffectsScreen(ui),
        new CanNotEvolveArtifactPopup(ui),
        new ModeScreen(ui),
        new MerchantItemScreen(ui),
        new UnlocksScreen(ui),
        new PrestigeScreen(ui),
        new ShopScreen(ui),
        new LootpackScreen(ui),
        new MineScreen(ui),
        new FlashOfferScreen(ui),
        new HubScreen(ui),
        new ModeSetupScreen(ui),
        new SelectTotemScreen(ui),
        new DatabaseScreen(ui),
        new RingDatabaseScreen(ui),
        new HeroSkinScreen(ui),
        new AchievementsScreen(ui),
        new DailyQuestScreen(ui),
        new OptionsScreen(ui),
        new UnlockRewardScreen(ui),
        new ChallengeWinScreen(ui),
        new ChallengeLoseScreen(ui),
        new OfflineEarningsScreen(ui),
    ];

    /// <summary>Refreshed in this order.</summary>
    public static Display[] CreateDisplays(UiManager ui) =>
    [
        new TopHud(ui),
        new BoostHud(ui),
        new SkillHud(ui),
        new RingHud(ui),
        new SideCurrencies(ui),
        new MenuCurrencies(ui),
        new TabBar(ui),
        new Guide(ui),
    ];
}
