using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using static SDL.SDL3;

namespace Vandrel.Desktop;

/// <summary>Brings the game's picture onto the window.</summary>
abstract unsafe class Painter(SDL_Window* window) : IDisposable
{
    protected readonly SDL_Window* window = window;

    /// <summary>The window's inside in real pixels.</summary>
    public Vector2 size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return new Vector2(width, height);
        }
    }

    /// <summary>Where in the window the game's picture stands.</summary>
    public SKRectI picture => Surroundings.Fit((int)size.X, (int)size.Y);

    /// <summary>Nothing that it paints appears any more. A new one can go on.</summary>
    public virtual bool isLost => false;

    /// <summary>A finished picture waits until the screen is ready for it.</summary>
    public virtual bool waitsForScreen => false;

    /// <param name="waitForTurn">Called when the picture is ready: frames appear evenly, however long they took to paint.</param>
    public abstract void Paint(IGame game, Action waitForTurn);

    protected static void Draw(IGame game, SKCanvas canvas, int width, int height, Changes? changes = null)
    {
        var picture = Surroundings.Fit(width, height);
        if (picture.Width < width || picture.Height < height) game.DrawAround(canvas, width, height, changes);
        var state = canvas.Save();
        canvas.ClipRect(picture);
        canvas.Translate(picture.Left, picture.Top);
        game.Draw(canvas, picture.Width, picture.Height, changes);
        canvas.RestoreToCount(state);
    }

    public abstract void Dispose();
}

sealed unsafe class GpuPainter : Painter
{
    const uint RGBA8 = 0x8058, RENDERER = 0x1F01;
    const int STENCIL = 8;

    /// <summary>Milliseconds after which the card forgets a picture that no frame showed.</summary>
    const long FORGET = 10_000;

    static readonly string[] softwareRenderers = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic", "Software Rasterizer"];

    readonly SDL_GLContextState* gl;
    readonly GRContext context;
    readonly delegate* unmanaged<uint> getResetStatus;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    GpuPainter(SDL_Window* window, SDL_GLContextState* gl, GRContext context) : base(window)
    {
        this.gl = gl;
        this.context = context;
        getResetStatus = (delegate* unmanaged<uint>)SDL_GL_GetProcAddress("glGetGraphicsResetStatusARB"u8);
    }

    /// <summary>0: never use a card. 1: take whatever driver answers, even one that does a card's work with the processor, as tests do.</summary>
    static readonly string? wish = Environment.GetEnvironmentVariable("VANDREL_GL");

    /// <summary>False where a driver would only load a large library to do a card's work.</summary>
    public static bool hasCard => wish switch
    {
        "0" => false,
        "1" => true,
        _ => !OperatingSystem.IsLinux() || Array.Exists(["/dev/dri", "/dev/nvidiactl", "/dev/dxg"], Path.Exists),
    };

    /// <summary>What the next window needs for it.</summary>
    public static void Prepare() => SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, STENCIL);

    /// <summary>Null where no usable OpenGL answers.</summary>
    public static GpuPainter? TryCreate(SDL_Window* window)
    {
        // A driver that had to start again tells it only to those who asked. Not every driver can.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_ROBUST_ACCESS_FLAG);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION, SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);
        var gl = SDL_GL_CreateContext(window);
        if (gl is null)
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, 0);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION, 0);
            gl = SDL_GL_CreateContext(window);
        }
        if (gl is null)
        {
            Log.Write($"Drawing without a graphics card: {SDL_GetError()}");
            return null;
        }
        // Where no card is, some drivers do its work with the processor, which is slower than painting directly.
        if (wish != "1" && GetRenderer() is { } renderer && Array.Exists(softwareRenderers, renderer.Contains))
        {
            Log.Write($"Drawing without a graphics card: {renderer}");
            SDL_GL_DestroyContext(gl);
            return null;
        }
        SDL_GL_SetSwapInterval(1);
        // Skia asks for functions of another window system as well. Some drivers answer with ones that crash.
        var calls = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        var context = calls is null ? null : GRContext.CreateGl(calls);
        if (context is not null) return new GpuPainter(window, gl, context);
        Log.Write("Drawing without a graphics card: its driver lacks what the pictures need");
        SDL_GL_DestroyContext(gl);
        return null;
    }

    static string? GetRenderer()
    {
        var getString = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        return getString is null ? null : Marshal.PtrToStringUTF8((nint)getString(RENDERER));
    }

    public override bool waitsForScreen => true;

    public override bool isLost => getResetStatus is not null && getResetStatus() != 0;

    public override void Paint(IGame game, Action waitForTurn)
    {
        var now = size;
        int width = Math.Max(1, (int)now.X), height = Math.Max(1, (int)now.Y);
        if (surface is null || target!.Width != width || target.Height != height)
        {
            surface?.Dispose();
            target?.Dispose();
            target = new GRBackendRenderTarget(width, height, 0, STENCIL, new GRGlFramebufferInfo(0, RGBA8));
            surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException("The graphics card gives no surface to draw on");
        }
        Draw(game, surface.Canvas, width, height);
        surface.Canvas.Flush();
        context.Flush();
        context.PurgeUnusedResources(FORGET);
        waitForTurn();
        SDL_GL_SwapWindow(window);
    }

    public override void Dispose()
    {
        if (isLost) context.AbandonContext();
        surface?.Dispose();
        target?.Dispose();
        context.Dispose();
        SDL_GL_DestroyContext(gl);
    }
}

/// <summary>Draws with the processor straight into the window's memory. While that is much work, several threads paint a band of the picture each.</summary>
sealed unsafe class MemoryPainter : Painter
{
    /// <summary>Milliseconds. More threads make a short painting hardly shorter, but each of them has to be woken.</summary>
    const double MUCH_WORK = 8;

    static readonly int mostBands = Math.Clamp(Environment.ProcessorCount / 2, 1, 6);

    readonly SKPictureRecorder recorder = new();
    readonly Changes changes = new();

    /// <summary>It holds the last picture, and only what has changed is painted over it.</summary>
    (nint memory, int width, int height, int pitch) painted;

    /// <summary>What all threads together needed for the last frames.</summary>
    double work = MUCH_WORK;

    public MemoryPainter(SDL_Window* window) : base(window) => Graphics.current.keepsPoses = true;

    public override void Paint(IGame game, Action waitForTurn)
    {
        var pixels = SDL_GetWindowSurface(window);
        if (pixels is null)
        {
            Log.Once($"The window can't be painted: {SDL_GetError()}");
            waitForTurn();
            return;
        }
        (var width, var height, var pitch, var memory) = (pixels->w, pixels->h, pixels->pitch, pixels->pixels);
        changes.Begin(width, height, isLost: painted != (memory, width, height, pitch));
        painted = (memory, width, height, pitch);
        Draw(game, recorder.BeginRecording(new SKRect(0, 0, width, height), useRTree: true), width, height, changes);
        changes.End();
        using (var picture = recorder.EndRecording())
        {
            var bands = work < MUCH_WORK ? 1 : mostBands;
            long ticks = 0;
            if (bands == 1) PaintBand(0);
            else Parallel.For(0, bands, PaintBand);
            work += (ticks * 1000.0 / Stopwatch.Frequency - work) * 0.2;

            void PaintBand(int band)
            {
                var start = Stopwatch.GetTimestamp();
                int top = height * band / bands, bottom = height * (band + 1) / bands;
                // On all systems here a window's memory holds blue, green, red in this order.
                var info = new SKImageInfo(width, bottom - top, SKColorType.Bgra8888, SKAlphaType.Opaque);
                using var surface = SKSurface.Create(info, memory + top * pitch, pitch);
                surface.Canvas.Translate(0, -top);
                changes.Paint(surface.Canvas, picture);
                Interlocked.Add(ref ticks, Stopwatch.GetTimestamp() - start);
            }
        }
        waitForTurn();
        SDL_UpdateWindowSurface(window);
    }

    public override void Dispose() => recorder.Dispose();
}
