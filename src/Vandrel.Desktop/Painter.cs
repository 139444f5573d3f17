using System.Numerics;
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

    public abstract void Paint(IGame game);
    public abstract void Dispose();
}

sealed unsafe class GpuPainter : Painter
{
    const uint RGBA8 = 0x8058;

    readonly SDL_GLContextState* gl;
    readonly GRContext context;
    GRBackendRenderTarget? target;
    SKSurface? surface;

    GpuPainter(SDL_Window* window, SDL_GLContextState* gl, GRContext context) : base(window)
    {
        this.gl = gl;
        this.context = context;
    }

    /// <summary>Null where no usable OpenGL answers; VANDREL_NO_GL asks for that.</summary>
    public static GpuPainter? TryCreate(SDL_Window* window)
    {
        if (Environment.GetEnvironmentVariable("VANDREL_NO_GL") is not (null or ""))
            return null;
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GLContextState* gl = SDL_GL_CreateContext(window);
        if (gl is null)
        {
            Log.Write($"Drawing without a graphics card: {SDL_GetError()}");
            return null;
        }
        SDL_GL_SetSwapInterval(1);
        // Skia asks for functions of another window system as well. Some drivers answer with ones that crash.
        GRGlInterface? calls = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        GRContext? context = calls is null ? null : GRContext.CreateGl(calls);
        if (context is not null)
            return new GpuPainter(window, gl, context);
        Log.Write("Drawing without a graphics card: its driver lacks what the pictures need");
        SDL_GL_DestroyContext(gl);
        return null;
    }

    public override void Paint(IGame game)
    {
        Vector2 now = size;
        int width = Math.Max(1, (int)now.X), height = Math.Max(1, (int)now.Y);
        if (surface is null || target!.Width != width || target.Height != height)
        {
            surface?.Dispose();
            target?.Dispose();
            target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, RGBA8));
            surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException("The graphics card gives no surface to draw on");
        }
        game.Draw(surface.Canvas, width, height);
        surface.Canvas.Flush();
        context.Flush();
        SDL_GL_SwapWindow(window);
    }

    public override void Dispose()
    {
        surface?.Dispose();
        target?.Dispose();
        context.Dispose();
        SDL_GL_DestroyContext(gl);
    }
}

/// <summary>Draws with the processor straight into the window's memory.</summary>
sealed unsafe class MemoryPainter(SDL_Window* window) : Painter(window)
{
    public override void Paint(IGame game)
    {
        SDL_Surface* pixels = SDL_GetWindowSurface(window);
        if (pixels is null)
        {
            Log.Once($"The window can't be painted: {SDL_GetError()}");
            return;
        }
        // On all systems here a window's memory holds blue, green, red in this order.
        var info = new SKImageInfo(pixels->w, pixels->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
        using (SKSurface surface = SKSurface.Create(info, pixels->pixels, pixels->pitch))
            game.Draw(surface.Canvas, info.Width, info.Height);
        SDL_UpdateWindowSurface(window);
    }

    public override void Dispose() { }
}
