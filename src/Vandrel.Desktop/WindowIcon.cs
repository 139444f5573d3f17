using SDL;
using SkiaSharp;
using Vandrel.Game;
using static SDL.SDL3;

namespace Vandrel.Desktop;

static unsafe class WindowIcon
{
    static readonly int[] sizes = [64, 16, 32, 48, 128];

    /// <summary>Systems that know no icon of a program ask its window. Each takes the size that fits its bar.</summary>
    public static void Set(SDL_Window* window)
    {
        SDL_Surface* icon = null;
        foreach (int size in sizes)
        {
            var surface = SDL_CreateSurface(size, size, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888);
            if (surface is null) return;
            using (var drawn = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Bgra8888, SKAlphaType.Premul), surface->pixels, surface->pitch))
            {
                drawn.Canvas.Clear();
                ProgramIcon.Paint(drawn.Canvas, new SKRect(0, 0, size, size));
            }
            if (icon is null) icon = surface;
            else
            {
                SDL_AddSurfaceAlternateImage(icon, surface);
                SDL_DestroySurface(surface);
            }
        }
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }
}
