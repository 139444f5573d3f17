using SkiaSharp;
using Vandrel.Engine.Audio;

namespace Vandrel.Game;

/// <summary>What the game needs from the computer it runs on. Tests and tools use <see cref="QuietPlatform"/>.</summary>
public interface IPlatform
{
    Preferences preferences { get; }

    /// <summary>What outlives even a hard reset: the account, and all that the service keeps for it.</summary>
    Preferences account { get; }

    /// <summary>The computer's clock, in UTC.</summary>
    DateTime now { get; }

    /// <summary>Errors in a frame stop the program. Players never see that, tests do.</summary>
    bool isStrict => false;

    /// <summary>Somebody works on the game, and wants to read its log over it.</summary>
    bool isDeveloper => false;

    /// <summary>Sounds wait there instead of in memory.</summary>
    SoundShelf? OpenShelf() => null;

    string clipboard { set; }

    /// <summary>Whether the screen stays on while nobody touches anything.</summary>
    bool keepAwake { set; }

    /// <summary>Opens a web page or a mail in the system's own program.</summary>
    void Open(Uri link);

    /// <summary>Tells something outside the window.</summary>
    void Notify(string title, string text);

    /// <summary>Keeps a picture where the player finds it, and copies it. Either may fail.</summary>
    /// <returns>The file, or null, and whether the clipboard has it.</returns>
    (string? file, bool isCopied) Share(SKImage picture, string name);
}

/// <summary>Pages and mailboxes of the makers, named as in the title data "links".</summary>
public enum OutsidePlace { Support, Store, Wiki, Community, Facebook, Twitter, Instagram }

/// <summary>Links that may leave the game: web pages over a safe connection, and mails.</summary>
public static class Links
{
    public static Uri? Parse(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var link) && link.Scheme is "https" or "mailto" ? link : null;
}

/// <summary>A computer without screen, clipboard and network, whose clock stands still until it is set.</summary>
public sealed class QuietPlatform : IPlatform
{
    public Preferences preferences { get; init; } = new(null);
    public Preferences account { get; init; } = new(null);
    public DateTime now { get; set; } = new(2026, 1, 1, 12, 0, 0, DateTimeKind.Utc);
    public bool isStrict { get; init; } = true;
    public string clipboard { get; set; } = "";
    public bool keepAwake { get; set; }
    public List<Uri> opened { get; } = [];
    public List<string> notified { get; } = [];

    public void Open(Uri link) => opened.Add(link);
    public void Notify(string title, string text) => notified.Add($"{title}: {text}");
    public (string? file, bool isCopied) Share(SKImage picture, string name) => (null, isCopied: true);
}
