using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The files with all texts, one for each language.</summary>
public static class Texts
{
    static readonly Lock loading = new();
    static string? loaded;

    /// <summary>Without them, the screens show the names of the texts. Begins in the computer's language; a save knows better.</summary>
    public static void Load(string folder)
    {
        // All games share them.
        lock (loading)
        {
            if (loaded == folder) return;
            LoadAll(folder);
            loaded = folder;
        }
    }

    static void LoadAll(string folder)
    {
        foreach (var language in Enum.GetValues<Language>())
        {
            var file = Path.Combine(folder, LM.GetCode(language) + ".txt");
            try
            {
                if (language != Language.EN && !File.Exists(file)) continue;
                foreach (var fault in LM.Load(language, File.ReadAllText(file))) Log.Write(fault);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Write($"No texts: {error.Message}");
            }
        }
        LM.SelectLanguage(LM.GetSystemLanguageId());
    }
}
