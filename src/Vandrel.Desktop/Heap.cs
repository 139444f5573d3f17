using System.Runtime.InteropServices;

namespace Vandrel.Desktop;

/// <summary>Pictures come and go with each place. On Linux their memory would stay with the game, in pieces, and grow by the hour.</summary>
static class Heap
{
    const int MMAP_THRESHOLD = -3, MEGABYTE = 1 << 20;

    [DllImport("libc")] static extern int mallopt(int option, int value);

    /// <summary>Gives every large picture pages of its own, which go back to the system with it.</summary>
    public static void ReturnPictures()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = mallopt(MMAP_THRESHOLD, MEGABYTE);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Other libraries do so by themselves.
        }
    }
}
