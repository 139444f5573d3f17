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

    [GeneratedRegex(@"lib[\w.+-]+?\.so[.\d]*(?=: cannot open)")]
    private static partial Regex MissingLibrary();
}
