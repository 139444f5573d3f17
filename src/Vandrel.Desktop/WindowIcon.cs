/*
 * Paints the program's icon in several sizes on a worker and hands it to the window on the main
 * thread. The callback's one argument carries the icon, so Set leaves the window in a static field
 * for Apply. Draw's surface belongs to Apply, which destroys it.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using Vandrel.Game;
using static SDL.SDL3;

namespace Vandrel.Desktop;

/// <summary>Systems that know no icon of a program ask its window. Each takes the size that fits its bar.</summary>
static unsafe class WindowIcon
{
    /// <summary>
    /// The first size becomes the icon itself, the others its alternates.
    /// </summary>
    static readonly int[] sizes = [64, 16, 32, 48, 128];
    static SDL_Window* window;

    /// <summary>A worker draws it; the window gets it a moment later.</summary>
    public static void Set(SDL_Window* window)
    {
        WindowIcon.window = window;
        Task.Run(static () => SDL_RunOnMainThread(&Apply, (nint)Draw(), false));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Apply(nint icon)
    {
        SDL_SetWindowIcon(window, (SDL_Surface*)icon);
        SDL_DestroySurface((SDL_Surface*)icon);
    }

    static SDL_Surface* Draw()
    {
        SDL_Surface* icon = null;
        foreach (var size in sizes)
        {
            var surface = SDL_CreateSurface(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888);
            if (surface is null) break;
            // Skia paints straight into the surface's memory: on a little-endian machine ARGB8888
            // and Bgra8888 are the same bytes.
            using (var drawn = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Premul), surface->pixels, surface->pitch))
            {
                drawn.Canvas.Clear();
                ProgramIcon.Paint(drawn.Canvas, new SKRect(0, 0, size, size));
            }
            if (icon is null) icon = surface;
            else
            {
                SDL_AddSurfaceAlternateImage(icon, surface);
                // The icon holds its own reference to the alternate; this gives up only Draw's.
                SDL_DestroySurface(surface);
            }
        }
        return icon;
    }
}
