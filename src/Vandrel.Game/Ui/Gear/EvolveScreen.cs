using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Lets a hero evolve and celebrates it.</summary>
public sealed class EvolveScreen : PopupScreen
{
    readonly PanelHeroEvolveSkin panel;

    /// <summary>What the shop has for the hero from now on.</summary>
    SkinData[] outfits = [];

    public EvolveScreen(UiManager ui) : base(ui, UiState.HEROES_EVOLVE)
    {
        panel = Add(new PanelHeroEvolveSkin(ui), Layer.SHOW);
        panel.buttonClose.onClick = panel.buttonNext.onClick = OnClickedPanelHeroEvolve;
    }

    public override void InitStrings() => panel.InitStrings();

    public void DoEvolve(HeroDataBase hero)
    {
        // The show begins with the hero as they still are.
        outfits = [.. sim.GetSkinDataToBeUnlocked(hero, hero.evolveLevel, hero.evolveLevel + 1)
            .Where(skin => skin.unlockType == SkinData.UnlockType.CURRENCY && !sim.IsSkinBought(skin))];
        panel.DoEvolve(hero.id, hero.equippedSkin.index, hero.evolveLevel,
            [.. outfits.Select(skin => (skin, GameMath.GetDoubleString(ui.Get<HeroSkinScreen>().GetPrice(skin))))]);
        ui.command = new UiCommandEvolveHero(hero.id);
        ui.Push(UiState.HEROES_EVOLVE);
        ui.AddUiSound("uiPopupAppear");
    }

    public override Menu Enter(UiState state, UiState old) => Over(panel);

    public override void Leave(UiState state, UiState next)
    {
        panel.Stop();
        // They have just been unveiled. Only what can be put on still calls.
        foreach (var skin in outfits) ui.command = new UiCommandSkinSelected(skin.id);
    }

    public override void Back(UiState state) => OnClickedPanelHeroEvolve();

    /// <summary>While something moves, the player watches.</summary>
    void OnClickedPanelHeroEvolve()
    {
        switch (panel.state)
        {
            case PanelHeroEvolveSkin.State.WAITING_EVOLVE:
                panel.DoSkinTransform();
                ui.AddUiSound("heroEvolveFirstClick");
                break;
            case PanelHeroEvolveSkin.State.WAITING_REVEAL_SKIN:
                panel.DoStep();
                break;
            case PanelHeroEvolveSkin.State.END:
                Close();
                break;
        }
    }
}
