/*
 * Builds the heads-up display, the heroes menu and the sound, and draws them over the battle.
 * UpdateUi turns touches into the menu's state and advances its slide and the dark curtain, and
 * DrawAll paints the layers from those ratios. Touches arrive in pixels and are divided by zoom,
 * which DrawAll sets from the canvas width, so input uses the scale of the latest drawing.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the player sees and hears.</summary>
public sealed partial class Main
{
    const float MENU_SPEED = 5;

    readonly Touchables touchables = new();
    internal readonly List<UiCommand> commands = [];
    Figures figures = null!;
    readonly RenderManager renderManager = new();
    Hud hud = null!;
    HeroesMenu menu = null!;
    SoundManager soundManager = null!;
    readonly List<SoundEvent> uiSounds = [];

    bool isMenuOpen;
    /// <summary>
    /// The menu's ratio runs from 0, closed, to 1, open. The curtain is the opacity of the dark,
    /// and zoom is pixels per unit of the battle's width.
    /// </summary>
    float menuRatio, curtain, zoom = 1;

    void CreatePictures(string assets)
    {
        figures = new Figures(Path.Combine(assets, "characters"));
        CreateHud();
        soundManager = new SoundManager(mixer, Path.Combine(assets, "sounds"));
        touchables.onPress = () => uiSounds.Add(new SoundEventUiSimple("uiOpenMenu", 1));
    }

    void CreateHud()
    {
        hud = new Hud(sim, figures, touchables);
        // The menu and the display hold the simulator they are given, so they have to be made
        // again for another one.
        menu = new HeroesMenu(sim, figures, touchables, commands);
    }

    bool IsPositionOnUi(Vector2 pixel) => touchables.IsOver(pixel / zoom);
    Vector3 ToField(Vector2 pixel) => BattleCamera.ToField(pixel / zoom);

    void UpdateUi()
    {
        foreach (var touch in input.touches) touchables.Handle(touch, touch.position / zoom);
        touchables.Update(dt);
        if (input.pressed.Contains(Key.Back)) isMenuOpen = false;
        host.uiState = isMenuOpen ? UiState.HEROES : UiState.NONE;
        // At a speed of 5 the whole way takes 0.2 seconds. Closing halfway turns back from the
        // current place without a jump.
        menuRatio = Math.Clamp(menuRatio + (isMenuOpen ? 1 : -1) * MENU_SPEED * dt, 0, 1);
        UpdateCurtain();
    }

    void UpdateSound()
    {
        soundManager.Update(dt, sim, uiSounds, isInHubMenus: false, isAnyUiShown: isMenuOpen);
        sim.outbox.Clear();
    }

    /// <summary>The way to another country leads through the dark.</summary>
    void UpdateCurtain()
    {
        if (sim.activeWorld.doTransition)
        {
            // While the transition is wanted the screen stays dark and the command is repeated.
            // Afterwards the dark fades within one second.
            curtain = 1;
            commands.Add(new UiCommandTransition());
        }
        else curtain = Math.Max(0, curtain - dt);
    }

    public void Draw(SKCanvas canvas, int width, int height)
    {
        var state = canvas.Save();
        try
        {
            DrawAll(canvas, width);
        }
        catch (Exception error) when (!platform.isStrict)
        {
            Report(nameof(Draw), error);
        }
        canvas.RestoreToCount(state);
    }

    void DrawAll(SKCanvas canvas, int width)
    {
        zoom = width / BattleCamera.WIDTH;
        Graphics.current.zoom = zoom;
        touchables.Clear();
        canvas.Scale(zoom);
        renderManager.Draw(canvas);
        hud.DrawTop(canvas);
        if (menuRatio < 1) hud.DrawBattle(canvas, commands);
        if (menuRatio > 0)
        {
            // The square slows the menu as it arrives: at a ratio of 0.5 it is a quarter of the
            // height down, at 0.9 a hundredth.
            var hidden = 1 - menuRatio;
            canvas.Save();
            canvas.Translate(0, hidden * hidden * BattleCamera.HEIGHT);
            menu.Draw(canvas, ToggleMenu);
            canvas.Restore();
        }
        hud.DrawTabs(canvas, isMenuOpen, ToggleMenu);
        if (curtain > 0) canvas.DrawRect(new SKRect(0, 0, BattleCamera.WIDTH, BattleCamera.HEIGHT), Vandrel.Engine.Draw.Fill(Col.Ink.Fade(curtain)));
    }

    void ToggleMenu() => isMenuOpen = !isMenuOpen;
}
