using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Vandrel.Desktop;

/// <summary>The computer lacks something without which there is no game. The message is one sentence for the player.</summary>
sealed class MissingNeedException(string message) : Exception(message);

static partial class Needs
{
    /// <summary>Looks for the libraries that pictures and texts come from, before a window opens.</summary>
    public static void Check()
    {
        try
        {
            _ = SKImageInfo.PlatformColorType;
        }
        catch (Exception error) when (error is TypeInitializationException or DllNotFoundException)
        {
            var what = MissingLibrary().Match(error.ToString()) is { Success: true } found ? found.Value : "libSkiaSharp";
            throw new MissingNeedException(what.Contains("fontconfig")
                ? "Vandrel can't write without the library fontconfig: install the package libfontconfig1 (Debian, Ubuntu) or fontconfig (Fedora)."
                : $"Vandrel can't draw without the library {what}: install the package that has it.");
        }
    }

    /// <summary>Why no window opens: there may be a screen, and only the libraries that speak with it are missing.</summary>
    public static MissingNeedException NoScreen(string? reason)
    {
        var isAnnounced = OperatingSystem.IsLinux() && !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"));
        return new MissingNeedException(isAnnounced && !NativeLibrary.TryLoad("libXext.so.6", out _)
            ? "Vandrel can't open a window without the libraries of X11: install the package libxrandr2 (Debian, Ubuntu) or libXrandr (Fedora)."
            : $"Vandrel needs a screen, and none answers: {reason}.");
    }

    [GeneratedRegex(@"lib[\w.+-]+?\.so[.\d]*(?=: cannot open)")]
    private static partial Regex MissingLibrary();
}
