using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vandrel.Engine;
using static SDL.SDL3;

namespace Vandrel.Desktop;

/// <summary>Without its server, the library of X windows ends the program on the spot. First everything is saved.</summary>
static unsafe class LostDisplay
{
    static Action? save;

    [DllImport("libX11.so.6")] static extern nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    public static void SaveFirst(Action save)
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        LostDisplay.save = save;
        XSetIOErrorHandler(&OnLost);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int OnLost(nint display)
    {
        // Saving may ask the display for something, and come here again.
        if (Interlocked.Exchange(ref save, null) is not { } once) return 0;
        Log.Write("The screen is gone. The game is saved and ends.");
        once();
        Environment.Exit(1);
        return 0;
    }
}
