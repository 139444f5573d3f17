using System.Globalization;

namespace Vandrel.Simulation;

public enum Language { EN, TR, ES, IT, FR, DE, PT, RU, ZH, JP, KR }

/// <summary>All texts of the game in the language that the player chose. The program loads the tables.</summary>
public static class LM
{
    const string LINE_BREAK = "</br>";

    // In the order of the language button, each with what stands before the parts of a number and between its thousands.
    static readonly (Language language, string culture, string point, string thousands)[] languages =
    [
        (Language.EN, "en-US", ".", ","), (Language.TR, "tr-TR", ",", "."), (Language.ES, "es-ES", ",", "."), (Language.IT, "it-IT", ",", "."),
        (Language.FR, "fr-FR", ",", "\u202F"), (Language.DE, "de-DE", ",", "."), (Language.PT, "pt-BR", ",", "."), (Language.RU, "ru-RU", ",", "\u00A0"),
        (Language.ZH, "zh-CN", ".", ","), (Language.JP, "ja-JP", ".", ","), (Language.KR, "ko-KR", ".", ","),
    ];

    static readonly Dictionary<Language, Dictionary<string, string>> data = new() { [Language.EN] = [] };
    static Dictionary<string, string> current = data[Language.EN];

    public static Language currentLanguage { get; private set; }

    /// <summary>Writes the numbers of this language. The computer's own way of writing them never shows.</summary>
    public static CultureInfo culture { get; private set; } = GetCulture(Language.EN);

    /// <summary>Screens set all their texts again and clear it.</summary>
    public static bool uiShouldInitStrings { get; set; }

    /// <summary>Those that have texts; the language button walks through them.</summary>
    public static IEnumerable<Language> availableLanguages => languages.Select(row => row.language).Where(data.ContainsKey);

    /// <summary>Reads lines of a key, "=" and a text; an empty text isn't translated yet, and "//" starts a comment line.</summary>
    /// <returns>What is wrong with the file, one entry per line.</returns>
    public static List<string> Load(Language language, string text)
    {
        List<string> faults = [];
        var table = new Dictionary<string, string>();
        foreach (var (number, line) in text.Split('\n').Index())
        {
            if (string.IsNullOrWhiteSpace(line) || line.StartsWith("//")) continue;
            var split = line.IndexOf('=');
            if (split < 0) faults.Add($"{language} {number + 1}: no \"=\"");
            else if (!table.TryAdd(line[..split].Trim(), line[(split + 1)..].Trim().Replace(LINE_BREAK, "\n")))
                faults.Add($"{language} {number + 1}: {line[..split].Trim()} is already contained.");
        }
        data[language] = table;
        if (language == currentLanguage) SelectLanguage(language);
        return faults;
    }

    public static void SelectLanguage(Language language)
    {
        if (!data.TryGetValue(language, out var table)) (language, table) = (Language.EN, data[Language.EN]);
        current = table;
        currentLanguage = language;
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = culture = GetCulture(language);
        uiShouldInitStrings = true;
        GameMath.InitStrings();
    }

    static CultureInfo GetCulture(Language language)
    {
        var (_, _, point, thousands) = languages.First(row => row.language == language);
        var made = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        var numbers = made.NumberFormat;
        numbers.NumberDecimalSeparator = numbers.PercentDecimalSeparator = point;
        numbers.NumberGroupSeparator = numbers.PercentGroupSeparator = thousands;
        return made;
    }

    public static string GetLanguageID(Language language) => GetLanguageID_N(language).Replace('-', '_');
    public static string GetLanguageID_N(Language language) => languages.First(row => row.language == language).culture;

    public static Language GetSystemLanguageId()
    {
        var name = CultureInfo.CurrentUICulture.Name.Split('-')[0];
        return languages.FirstOrDefault(row => row.culture.StartsWith(name + "-")).language;
    }

    public static Language GetNextLanguage() =>
        availableLanguages.SkipWhile(language => language != currentLanguage).Skip(1).FirstOrDefault(Language.EN);

    /// <summary>Saves store a language as its value + 1; 0 means none was ever chosen.</summary>
    public static Language GetStoredLanguage(int stored) => stored is >= 2 and <= 11 ? (Language)(stored - 1) : Language.EN;

    public static bool Has(string key) => current.ContainsKey(key);

    public static string Get(string key)
    {
        if (!current.TryGetValue(key, out var text)) return "#" + key;
        if (text.Length > 0) return text;
        // Not translated yet: better in English than not at all, but marked.
        var english = data[Language.EN].GetValueOrDefault(key);
        return "<color=red>#UNSET_</color>" + (string.IsNullOrEmpty(english) ? key : english);
    }

    public static string Get(string key, object? format) => GetFormat(key, format);

    /// <summary>Fills the placeholders. A text with a broken placeholder is shown as it is, since no translation may stop the game.</summary>
    public static string GetFormat(string key, params object?[] args)
    {
        var text = Get(key);
        try
        {
            return string.Format(text, args);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>The English text, whatever the language.</summary>
    public static string GetFromEN(string id) => data[Language.EN].GetValueOrDefault(id) ?? "#" + id;
}
