using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;
using static SDL.SDL3;

namespace Vandrel.Desktop;

/// <summary>
/// The game's window, in the place where it was last time. By itself it is nine to sixteen; where the system gives it another shape, scenery fills the
/// sides.
/// </summary>
sealed unsafe class Window : IDisposable
{
    const float ASPECT = 9f / 16f;

    /// <summary>Smaller texts can't be read.</summary>
    const int LEAST_HEIGHT = 600;

    const int MIDDLE = (int)SDL_WINDOWPOS_CENTERED;

    /// <summary>What the system may put above the window.</summary>
    const int TITLE_BAR = 40;

    /// <summary>Hidden, the world still goes on, in steps that cost next to nothing.</summary>
    const int HIDDEN_FRAME_RATE = 4;

    /// <summary>Seconds between two looks at what changes outside.</summary>
    const double LOOK_PERIOD = 0.5;

    readonly UserFolder folder;
    readonly SDL_Window* handle;
    Painter painter;
    readonly Preferences places;
    readonly InputFrame input = new();
    IGame game = null!;
    Speaker speaker = null!;
    bool hidden;

    /// <summary>When the next picture shall appear.</summary>
    long due;
    volatile bool quit, isLeftAlone;

    public Window(UserFolder folder)
    {
        this.folder = folder;
        SDL_SetHint("SDL_TOUCH_MOUSE_EVENTS"u8, "0"u8);
        SDL_SetHint("SDL_MOUSE_TOUCH_EVENTS"u8, "0"u8);
        SDL_SetAppMetadata("Vandrel", null, "vandrel");
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw Needs.NoScreen(SDL_GetError());
        places = new Preferences(folder.File("window.json"));
        (var x, var y, var height) = Place();
        const SDL_WindowFlags look = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        if (GpuPainter.hasCard)
        {
            GpuPainter.Prepare();
            handle = Open(x, y, height, look | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        }
        else Log.Write("Drawing without a graphics card");
        var gpu = handle is null ? null : GpuPainter.TryCreate(handle);
        if (gpu is null)
        {
            // A window made for OpenGL may refuse to be painted in any other way.
            if (handle is not null) SDL_DestroyWindow(handle);
            // Else the painted picture would go through the driver that was just found too slow.
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
            handle = Open(x, y, height, look);
            if (handle is null) throw new InvalidOperationException($"The window can't be opened: {SDL_GetError()}");
        }
        painter = gpu ?? (Painter)new MemoryPainter(handle);
        SDL_SetWindowAspectRatio(handle, ASPECT, ASPECT);
        SDL_SetWindowMinimumSize(handle, (int)(LEAST_HEIGHT * ASPECT), LEAST_HEIGHT);
        // What is drawn before the first picture must have its size.
        Graphics.current.zoom = painter.picture.Width / UiCanvas.WIDTH;
    }

    /// <summary>Some systems forget a place that a hidden window gets only after it was made.</summary>
    static SDL_Window* Open(int x, int y, int height, SDL_WindowFlags look)
    {
        var wishes = SDL_CreateProperties();
        SDL_SetStringProperty(wishes, SDL_PROP_WINDOW_CREATE_TITLE_STRING, "Vandrel");
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_X_NUMBER, x);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_Y_NUMBER, y);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_WIDTH_NUMBER, (long)MathF.Round(height * ASPECT));
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_HEIGHT_NUMBER, height);
        SDL_SetNumberProperty(wishes, SDL_PROP_WINDOW_CREATE_FLAGS_NUMBER, (long)look);
        var made = SDL_CreateWindowWithProperties(wishes);
        SDL_DestroyProperties(wishes);
        return made;
    }

    /// <summary>For what has to be said without a game.</summary>
    public static void Say(string text)
    {
        // The box of X windows crashes without this library. Whoever lacks it reads the terminal.
        if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libXrandr.so.2", out _)) return;
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, "Vandrel", text, null);
    }

    /// <summary>Of those that the game speaks, the one that the player likes best, such as "de".</summary>
    public static string GetLanguage()
    {
        int count;
        var all = SDL_GetPreferredLocales(&count);
        var language = "en";
        for (var i = count - 1; i >= 0; i--)
            if (Marshal.PtrToStringUTF8((nint)all[i]->language) is { } code && LM.Speaks(code)) language = code;
        SDL_free(all);
        return language;
    }

    /// <summary>Shows the game until the player closes it.</summary>
    public void Run(IGame shown, Action<string, string> notify)
    {
        game = shown;
        // Logging out or switching off ends the game as closing the window does, with everything saved.
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        // The terminal may close. The game stays, but what comes next may be the end of the session.
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => signal.Cancel = isLeftAlone = true);
        LostDisplay.SaveFirst(game.OnQuit);
        using var speaker = this.speaker = new Speaker(game.mixer, notify);
        long looked = 0;
        var last = Stopwatch.GetTimestamp();
        due = last;
        var visible = false;
        while (!quit && !game.hasQuit)
        {
            input.Next();
            input.Resume();
            SDL_Event e;
            while (SDL_PollEvent(&e)) Take(e);
            var now = Stopwatch.GetTimestamp();
            var dt = (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            if (Stopwatch.GetElapsedTime(looked, now).TotalSeconds > LOOK_PERIOD)
            {
                looked = now;
                LookOutside();
            }
            game.Update(dt, input);
            var rate = hidden ? HIDDEN_FRAME_RATE : Math.Clamp(game.targetFrameRate, 1, 240);
            // The screen's beat and this one would be nearly the same, and stumble over each other. A little earlier, the screen alone sets it.
            var pause = Stopwatch.Frequency / rate;
            due = Math.Max(due + (painter.waitsForScreen ? pause * 98 / 100 : pause), now);
            if (hidden) SDL_WaitEventTimeout(null, (int)Math.Max(0, untilDue * 1000));
            else
            {
                var isNew = painter.Paint(game);
                WaitUntilDue(exactly: isNew);
                if (isNew) painter.Show();
                if (!visible) Show();
                visible = true;
            }
        }
        KeepPlace();
        game.OnQuit();
    }

    /// <summary>Seconds.</summary>
    double untilDue => Stopwatch.GetElapsedTime(Stopwatch.GetTimestamp(), due).TotalSeconds;

    /// <param name="exactly">New pictures appear evenly, however long they took to paint. This kind of waiting takes work itself.</param>
    void WaitUntilDue(bool exactly)
    {
        var wait = (ulong)(Math.Max(0, untilDue) * 1e9);
        if (exactly) SDL_DelayPrecise(wait);
        else SDL_DelayNS(wait);
    }

    void Show()
    {
        SDL_ShowWindow(handle);
        WindowIcon.Set(handle);
        game.OnShown();
    }

    void LookOutside()
    {
        speaker.Update();
        Graphics.current.Tidy();
        if (painter.isLost)
        {
            Log.Write("The graphics card had to start again.");
            painter.Dispose();
            painter = GpuPainter.TryCreate(handle) ?? throw new InvalidOperationException("The graphics card doesn't come back");
        }
        if (isLeftAlone) game.OnFocus(false);
        isLeftAlone = false;
        if (!folder.IsCalled()) return;
        SDL_RestoreWindow(handle);
        SDL_RaiseWindow(handle);
    }

    void Quit(PosixSignalContext signal)
    {
        signal.Cancel = true;
        quit = true;
    }

    public void Dispose()
    {
        painter.Dispose();
        SDL_DestroyWindow(handle);
        SDL_Quit();
    }

    void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                quit = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                game.OnFocus(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                input.CancelAll();
                game.OnFocus(false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN or SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED:
                Hide(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                Hide(false);
                painter.OnUncovered();
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED:
                speaker.OnDeviceAdded();
                break;
            case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED:
                speaker.OnDeviceRemoved();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                input.pointer = null;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.pointer = Pixels(e.motion.x, e.motion.y);
                input.Touch(InputFrame.MOUSE, TouchPhase.Moved, input.pointer.Value);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Touch(InputFrame.MOUSE, TouchPhase.Began, Pixels(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                input.Touch(InputFrame.MOUSE, TouchPhase.Ended, Pixels(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.wheel += new Vector2(-e.wheel.x, e.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION or SDL_EventType.SDL_EVENT_FINGER_UP
                or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                // Fingers count from 1 up; two devices may use the same numbers, one after the other.
                Touch((int)((ulong)e.tfinger.fingerID & 0xFFFFFF), Phase(e.Type), ToPicture(new Vector2(e.tfinger.x, e.tfinger.y) * painter.size));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when !e.key.repeat:
                input.Press(Keys.Of(e.key.key));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                input.Release(Keys.Of(e.key.key));
                break;
        }
    }

    static TouchPhase Phase(SDL_EventType type) => type switch
    {
        SDL_EventType.SDL_EVENT_FINGER_DOWN => TouchPhase.Began,
        SDL_EventType.SDL_EVENT_FINGER_MOTION => TouchPhase.Moved,
        SDL_EventType.SDL_EVENT_FINGER_UP => TouchPhase.Ended,
        _ => TouchPhase.Canceled,
    };

    void Hide(bool away)
    {
        if (hidden == away) return;
        hidden = away;
        game.OnBackground(away);
    }

    Vector2 Pixels(float x, float y) => ToPicture(new Vector2(x, y) * SDL_GetWindowPixelDensity(handle));

    Vector2 ToPicture(Vector2 pixel) => pixel - new Vector2(painter.picture.Left, painter.picture.Top);

    /// <summary>The scenery beside the picture can't be touched.</summary>
    void Touch(int id, TouchPhase phase, Vector2 at)
    {
        var picture = painter.picture;
        if (phase != TouchPhase.Began || at.X >= 0 && at.Y >= 0 && at.X < picture.Width && at.Y < picture.Height) input.Touch(id, phase, at);
    }

    /// <summary>The stored place if it still lies on a screen, else the middle of the screen at nine tenths of its height.</summary>
    (int x, int y, int height) Place()
    {
        SDL_Rect screen;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &screen)) screen = new SDL_Rect { w = 1280, h = 1000 };
        var fitting = (int)Math.Min(screen.h * 0.9f, screen.w / ASPECT * 0.9f);
        int[] stored = [.. places.GetString("place").Split(' ').Select(word =>
            int.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : int.MinValue)];
        if (stored is not [_, _, >= LEAST_HEIGHT]) return (MIDDLE, MIDDLE, Math.Max(fitting, LEAST_HEIGHT));
        // The middle of what one drags a window by.
        var grip = new SDL_Point { x = stored[0] + (int)(stored[2] * ASPECT / 2), y = stored[1] + 20 };
        SDL_Rect there;
        var visible = SDL_GetDisplayUsableBounds(SDL_GetDisplayForPoint(&grip), &there)
            && grip.x > there.x && grip.y > there.y && grip.x < there.x + there.w && grip.y < there.y + there.h;
        if (!visible) return (MIDDLE, MIDDLE, Math.Min(stored[2], fitting));
        var bottom = there.y + there.h;
        if (stored[1] + stored[2] <= bottom) return (stored[0], stored[1], stored[2]);
        // The screen is smaller than last time, and the tabs would lie below its edge.
        var height = Math.Min(stored[2], there.h - TITLE_BAR);
        return (stored[0], Math.Min(stored[1], bottom - height), height);
    }

    void KeepPlace()
    {
        int x, y, width, height;
        const SDL_WindowFlags filling = SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        if (hidden || (SDL_GetWindowFlags(handle) & filling) != 0 || !SDL_GetWindowPosition(handle, &x, &y) || !SDL_GetWindowSize(handle, &width, &height))
            return;
        places.SetString("place", string.Create(CultureInfo.InvariantCulture, $"{x} {y} {height}"));
        places.FlushAndWait();
    }
}
