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

    /// <summary>
    /// All screens share the words and the way of writing numbers, so they follow the game that is shown. Whoever changes its settings calls this.
    /// A game without a language takes the one that is spoken.
    /// </summary>
    public static void Apply(Settings settings)
    {
        GameMath.NOTATION_STYLE = settings.scientificNotation ? NotationStyle.SCIENTIFIC : NotationStyle.CLASSIC;
        LM.SelectLanguage(settings.language ??= LM.currentLanguage);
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
