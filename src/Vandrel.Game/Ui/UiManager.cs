using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;
using static Vandrel.Simulation.TutorialManager;

namespace Vandrel.Game;

/// <summary>Runs all screens: which one is open, what it may do in a frame, and what it wants from the rest of the game.</summary>
public sealed partial class UiManager
{
    readonly List<Screen> screens = [];
    Display[] displays = [];
    readonly Dictionary<Type, object> parts = [];

    public Simulator sim { get; private set; } = null!;
    public IShell shell { get; private set; } = new QuietShell();

    /// <summary>What the player did. All of it acts at the next step of the simulation.</summary>
    public List<UiCommand> commands { get; } = [];

    /// <summary>Hands an action on. The open screen lays itself out anew, because the action may change what it shows.</summary>
    public UiCommand command
    {
        set
        {
            commands.Add(value);
            stateJustChanged = true;
        }
    }

    /// <summary>Chance for what is only seen and heard.</summary>
    public Random random { get; set; } = new(7);

    /// <summary>Whose skills, gear or trinket is looked at.</summary>
    public Hero? selectedHeroGearSkills { get; set; }

    /// <summary>Something outside the game must answer first; a spinner turns until it did.</summary>
    public bool isPurchasing { get; set; }
    public bool isVideoLate { get; set; }
    public bool acceptingServerReward { get; set; }

    /// <summary>A screen or display by its own type.</summary>
    public T Get<T>() where T : class => (T)parts[typeof(T)];

    /// <summary>Another game takes the place of the running one.</summary>
    public void OnSimChanged(Simulator sim)
    {
        this.sim = sim;
        commands.Clear();
        Open();
    }

    void Open()
    {
        state = UiState.NONE;
        // The alchemist has something to confess to owners of old artifacts, and perhaps hasn't come to the end.
        if (sim.tutorial.artifactOverhaul is not (ArtifactOverhaul.BEFORE_BEGIN or ArtifactOverhaul.FIN))
            loadingTransition.DoTransition(UiState.HUB_ARTIFACTS, 0, 0);
        else if (!sim.IsGameModeAlreadySetup(sim.activeWorld.gameMode) || OldArtifactsConverter.DoesPlayerNeedsConversion(sim))
            loadingTransition.DoTransition(UiState.HUB, 0, 0);
    }

    public void Init(Simulator sim, IShell shell)
    {
        this.sim = sim;
        this.shell = shell;
        CreateFrame();
        foreach (var screen in Screens.Create(this)) AddScreen(screen);
        windows = new(new(screenOf[UiState.NONE], UiState.NONE, menu));
        foreach (var display in displays = Screens.CreateDisplays(this)) parts.Add(display.GetType(), display);
        if (!isStrict) canvas.onError = shell.Report;
        canvas.Start();
        InitStrings();
        Open();
    }

    public void AddScreen(Screen screen)
    {
        screens.Add(screen);
        parts.Add(screen.GetType(), screen);
        foreach (var state in screen.states) screenOf.Add(state, screen);
    }

    /// <summary>In tests and tools every error ends the frame. A player loses only the part that is broken.</summary>
    bool isStrict => shell.platform.isStrict;

    /// <summary>Sets every text again, after the language or the notation of numbers changed.</summary>
    public void InitStrings()
    {
        LM.uiShouldInitStrings = false;
        Text.Language = LM.GetCode(LM.currentLanguage);
        foreach (var screen in screens) screen.InitStrings();
        foreach (var display in displays) display.InitStrings();
        tabMenu.header = menu.header == "" ? "" : LM.Get(menu.header);
        // Some elements write their texts themselves.
        foreach (var element in canvas.Descendants()) element.Repaint();
        stateJustChanged = true;
    }

    // ---------------------------------------------------------------- one frame

    /// <summary>Seconds for which this page has been open without anybody touching anything.</summary>
    public float untouched { get; private set; }
    Vector2? lastPointer;

    /// <summary>Touches and keys, before the simulation's step, so that nothing waits for the next frame.</summary>
    public void HandleInput(InputFrame input)
    {
        if (input.pointer != lastPointer || input.touches.Count > 0 || input.pressed.Count > 0 || input.wheel != default) untouched = 0;
        lastPointer = input.pointer;
        canvas.HandleInput(input);
        if (input.pressed.Contains(Key.Back)) OnBackKey();
        if (input.pressed.Contains(Key.F12)) console?.Toggle();
        keyStroke.Update(state, input);
    }

    /// <summary>After the simulation's step: everything that the player sees of it.</summary>
    public void UpdateUi(float dt, Simulator sim)
    {
        this.sim = sim;
        if (LM.uiShouldInitStrings) InitStrings();
        stateJustChanged |= sim.outbox.stateJustChanged;
        var wasJustChanged = stateJustChanged;
        untouched = wasJustChanged ? 0 : untouched + dt;
        spriteGoldIcon = sim.activeWorld.gameMode switch
        {
            GameMode.CRUSADE => UiData.spriteCurrencyGoldTriangle,
            GameMode.RIFT => UiData.spriteCurrencyGoldSquare,
            _ => UiData.currencySprites[(int)CurrencyType.GOLD],
        };
        UpdateTransition();
        CheckImmidiateStates(dt);
        foreach (var display in displays)
        {
            try
            {
                display.Refresh(dt);
            }
            catch (Exception error) when (!isStrict)
            {
                shell.Report(display, error);
            }
        }
        lastRefreshed = windows.top.screen;
        try
        {
            lastRefreshed.Refresh(dt);
        }
        catch (Exception error) when (!isStrict)
        {
            shell.Report(lastRefreshed, error);
        }
        if (stateJustChanged) FitScrollViewContent();
        UpdateSpinner(dt);
        UpdateElements(dt);
        // A change made during this frame gets a whole frame of its own.
        if (wasJustChanged) stateJustChanged = false;
    }

    public void Draw(SKCanvas target, int width, Changes? changes = null) => canvas.Draw(target, width, changes);

    /// <summary>Nothing of the battle can be seen, so nobody needs to draw it.</summary>
    public bool IsUiCoveringGame() => (menu.hub || menu.tab >= 0) && !uiTabMenuAnim.isAnimating || Get<Theatre>().coversAll;

    public bool IsAnyUiShown() => state != UiState.NONE;
}
