using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vandrel.Bench;

/// <summary>How long the processor worked for this thread. Whatever else the machine does meanwhile hardly shows.</summary>
static partial class Effort
{
    const int THREAD = 3;

    [StructLayout(LayoutKind.Sequential)]
    struct Time
    {
        public long seconds, nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Time time);

    /// <summary>Milliseconds since some moment.</summary>
    public static double now => OperatingSystem.IsLinux() && GetTime(THREAD, out var time) == 0 ? time.seconds * 1e3 + time.nanoseconds / 1e6
        : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;
}
