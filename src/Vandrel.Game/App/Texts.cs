using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The files with all texts, one for each language.</summary>
public static class Texts
{
    /// <summary>Begins in the computer's language; a save knows better.</summary>
    public static void Load(string folder)
    {
        LM.onWanted = language => Load(language, Path.Combine(folder, LM.GetCode(language) + ".txt"));
        LM.onWanted(Language.EN);
        LM.SelectLanguage(LM.GetSystemLanguageId());
    }

    /// <summary>Without them, the screens are in English, or show the names of the texts.</summary>
    static void Load(Language language, string file)
    {
        try
        {
            foreach (var fault in LM.Load(language, File.ReadAllText(file))) Log.Write(fault);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Once($"No texts: {error.Message}");
            LM.Load(language, "");
        }
    }
}
