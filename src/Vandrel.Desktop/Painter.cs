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
    /// <summary>Rows of pixels at the lower edge that the game may not cover, because it keeps its own shape.</summary>
    const int LEFT_OVER = 3;

    protected readonly SDL_Window* window = window;
    protected readonly Changes changes = new();
    readonly SKPictureRecorder recorder = new();

    /// <summary>Nobody has the last picture any more, so the next one can't be painted over it.</summary>
    protected bool paintsAll = true;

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

    /// <summary>Paints what has changed since the last picture.</summary>
    /// <returns>False if nothing has.</returns>
    public abstract bool Paint(IGame game);

    /// <summary>Brings what was painted onto the screen.</summary>
    public abstract void Show();

    /// <summary>The window may have lost what it showed.</summary>
    public void OnUncovered() => paintsAll = true;

    /// <summary>Has the game draw its picture, and finds where it differs from the last one.</summary>
    protected SKPicture Record(IGame game, int width, int height)
    {
        changes.Begin(width, height, isLost: paintsAll);
        paintsAll = false;
        var canvas = recorder.BeginRecording(new SKRect(0, 0, width, height), useRTree: true);
        var picture = Surroundings.Fit(width, height);
        if (picture.Width < width || picture.Height < height) game.DrawAround(canvas, width, height, changes);
        canvas.ClipRect(picture);
        canvas.Translate(picture.Left, picture.Top);
        // Nothing old shall show through there.
        canvas.DrawRect(0, picture.Height - LEFT_OVER, picture.Width, LEFT_OVER, Paints.Fill(Col.PanelDeep));
        game.Draw(canvas, picture.Width, picture.Height, changes);
        changes.End();
        return recorder.EndRecording();
    }

    public virtual void Dispose() => recorder.Dispose();
}

sealed unsafe class GpuPainter : Painter
{
    const uint RGBA8 = 0x8058, RENDERER = 0x1F01;
    const int STENCIL = 8;

    /// <summary>Milliseconds after which the card forgets a picture that no frame showed.</summary>
    const long FORGET = 10_000;

    /// <summary>Milliseconds after which the last picture is painted anew. Some cards lose it while the computer sleeps, and tell nobody.</summary>
    const long TRUST = 5000;

    static readonly string[] softwareRenderers = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic", "Software Rasterizer"];

    readonly SDL_GLContextState* gl;
    readonly GRContext context;
    readonly delegate* unmanaged<uint> getResetStatus;
    GRBackendRenderTarget? target;

    /// <summary>The last picture: the window forgets its own as soon as it is shown. While everything moves, nothing is kept.</summary>
    SKSurface? kept;
    bool wasLost;
    long renewed;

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

    /// <summary>The window, until its picture is shown.</summary>
    public SKSurface? surface { get; private set; }

    public override bool waitsForScreen => true;

    /// <summary>The driver tells it only once.</summary>
    public override bool isLost => wasLost |= getResetStatus is not null && getResetStatus() != 0;

    public override bool Paint(IGame game)
    {
        var now = size;
        int width = Math.Max(1, (int)now.X), height = Math.Max(1, (int)now.Y);
        if (target is null || target.Width != width || target.Height != height) Resize(width, height);
        var time = Environment.TickCount64;
        if (time - renewed > TRUST) (paintsAll, renewed) = (true, time);
        using var picture = Record(game, width, height);
        if (changes.areAny)
        {
            // What moves everywhere will do so in the next frame, too.
            paintsAll = changes.areEverywhere;
            changes.Paint((paintsAll ? surface : kept)!.Canvas, picture);
            if (!paintsAll) surface!.Canvas.DrawSurface(kept, 0, 0);
            context.Flush();
        }
        context.PurgeUnusedResources(FORGET);
        return changes.areAny;
    }

    public override void Show() => SDL_GL_SwapWindow(window);

    void Resize(int width, int height)
    {
        DisposeSurfaces();
        target = new GRBackendRenderTarget(width, height, 0, STENCIL, new GRGlFramebufferInfo(0, RGBA8));
        surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        kept = SKSurface.Create(context, budgeted: false, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        if (surface is null || kept is null) throw new InvalidOperationException("The graphics card gives no surface to draw on");
        paintsAll = true;
    }

    void DisposeSurfaces()
    {
        kept?.Dispose();
        surface?.Dispose();
        target?.Dispose();
    }

    public override void Dispose()
    {
        if (isLost) context.AbandonContext();
        DisposeSurfaces();
        context.Dispose();
        SDL_GL_DestroyContext(gl);
        base.Dispose();
    }
}

/// <summary>Draws with the processor straight into the window's memory. While that is much work, several threads paint a band of the picture each.</summary>
sealed unsafe class MemoryPainter : Painter
{
    /// <summary>Milliseconds. More threads make a short painting hardly shorter, but each of them has to be woken.</summary>
    const double MUCH_WORK = 8;

    static readonly int mostBands = Math.Clamp(Environment.ProcessorCount / 2, 1, 6);

    /// <summary>It holds the last picture, and only what has changed is painted over it.</summary>
    (nint memory, int width, int height, int pitch) painted;

    /// <summary>What all threads together needed for the last frames.</summary>
    double work = MUCH_WORK;

    public MemoryPainter(SDL_Window* window) : base(window) => Graphics.current.keepsPoses = true;

    public override bool Paint(IGame game)
    {
        var pixels = SDL_GetWindowSurface(window);
        if (pixels is null)
        {
            Log.Once($"The window can't be painted: {SDL_GetError()}");
            return false;
        }
        (var width, var height, var pitch, var memory) = (pixels->w, pixels->h, pixels->pitch, pixels->pixels);
        paintsAll |= painted != (memory, width, height, pitch);
        painted = (memory, width, height, pitch);
        using (var picture = Record(game, width, height))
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
        return changes.areAny;
    }

    public override void Show() => SDL_UpdateWindowSurface(window);
}
