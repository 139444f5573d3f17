using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The running game: owns the simulator and drives everything once per frame.</summary>
public sealed class Main : IGame
{
    const float MENU_SPEED = 5;

    readonly GameHost host;
    readonly Simulator sim;
    readonly Taps taps = new();
    readonly Touchables touchables = new();
    readonly List<UiCommand> commands = [];
    readonly BattleView battle;
    readonly Hud hud;
    readonly HeroesMenu menu;
    readonly SoundManager soundManager;
    readonly List<SoundEvent> uiSounds = [];

    bool isMenuOpen;
    float menuRatio, curtain, zoom = 1;

    public Main(IPlatform platform)
    {
        this.platform = platform;
        var assets = Path.Combine(AppContext.BaseDirectory, "assets");
        foreach (var fault in LM.Load(Language.EN, File.ReadAllText(Path.Combine(assets, "texts", "en.txt")))) Log.Write(fault);
        LM.SelectLanguage(Language.EN);

        host = new GameHost(platform);
        sim = new Simulator(host, new Profile());
        sim.InitZero();
        sim.tutorial.Done();
        var figures = new Figures(Path.Combine(assets, "characters"));
        battle = new BattleView(figures);
        hud = new Hud(sim, figures, touchables);
        menu = new HeroesMenu(sim, figures, touchables, commands);
        soundManager = new SoundManager(mixer, Path.Combine(assets, "sounds"));
        soundManager.LoadGameSounds(sim.activeWorld);
        touchables.onPress = () => uiSounds.Add(new SoundEventUiSimple("uiOpenMenu", 1));
    }

    public IPlatform platform { get; }
    public Mixer mixer { get; } = new();
    public int targetFrameRate => 60;

    public void Update(float dt, InputFrame input)
    {
        host.frameTime = Math.Clamp(dt, 0, 1);
        host.uiState = isMenuOpen ? UiState.HEROES : UiState.NONE;
        taps.Reset();
        foreach (var touch in input.touches)
        {
            var point = touch.position / zoom;
            if (touchables.Handle(touch, point) || touch.phase is TouchPhase.Ended or TouchPhase.Canceled) continue;
            if (touch.phase == TouchPhase.Began) taps.AddNewSimPos(BattleView.ToField(point));
            else taps.AddOldSimPos(BattleView.ToField(point));
        }
        touchables.Update(host.frameTime);
        if (input.pressed.Contains(Key.Back)) isMenuOpen = false;

        sim.Update(dt, taps, commands);
        soundManager.Update(host.frameTime, sim, uiSounds, isInHubMenus: false, isAnyUiShown: isMenuOpen);
        foreach (var line in sim.outbox.log) Log.Write(line);
        sim.outbox.Clear();
        menuRatio = Math.Clamp(menuRatio + (isMenuOpen ? 1 : -1) * MENU_SPEED * host.frameTime, 0, 1);
        UpdateCurtain();
    }

    /// <summary>The way to another country leads through the dark.</summary>
    void UpdateCurtain()
    {
        if (sim.activeWorld.doTransition)
        {
            curtain = 1;
            commands.Add(new UiCommandTransition());
        }
        else curtain = Math.Max(0, curtain - host.frameTime);
    }

    public void Draw(SKCanvas canvas, int width, int height)
    {
        zoom = width / BattleView.WIDTH;
        Graphics.current.zoom = zoom;
        touchables.Clear();
        canvas.Save();
        canvas.Scale(zoom);
        battle.Draw(canvas, sim.activeWorld);
        hud.DrawTop(canvas);
        if (menuRatio < 1) hud.DrawBattle(canvas, commands);
        if (menuRatio > 0)
        {
            var hidden = 1 - menuRatio;
            canvas.Save();
            canvas.Translate(0, hidden * hidden * BattleView.HEIGHT);
            menu.Draw(canvas, ToggleMenu);
            canvas.Restore();
        }
        hud.DrawTabs(canvas, isMenuOpen, ToggleMenu);
        if (curtain > 0) canvas.DrawRect(new SKRect(0, 0, BattleView.WIDTH, BattleView.HEIGHT), Vandrel.Engine.Draw.Fill(Col.Ink.Fade(curtain)));
        canvas.Restore();
    }

    void ToggleMenu() => isMenuOpen = !isMenuOpen;

    public void OnFocus(bool gained) { }
    public void OnBackground(bool gone) { }
    public void OnQuit() { }
}
