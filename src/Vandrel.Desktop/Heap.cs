using System.Runtime.InteropServices;

namespace Vandrel.Desktop;

/// <summary>Pictures come and go with each place. On Linux their memory would stay with the game, in pieces, and grow by the hour.</summary>
static class Heap
{
    const int MMAP_THRESHOLD = -3, ARENA_MAX = -8, LARGE = 16 << 10, FEW = 2;

    [DllImport("libc")] static extern int mallopt(int option, int value);

    /// <summary>Gives every picture pages of its own, which go back to the system with it. What is small shares its pieces between all threads.</summary>
    public static void ReturnPictures()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = mallopt(MMAP_THRESHOLD, LARGE);
            _ = mallopt(ARENA_MAX, FEW);
        }
        catch (Exception error) when (error is DllNotFoundException or EntryPointNotFoundException)
        {
            // Other libraries do so by themselves.
        }
    }
}
