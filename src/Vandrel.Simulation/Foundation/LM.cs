using System.Globalization;

namespace Vandrel.Simulation;

public enum Language { EN, TR, ES, IT, FR, DE, PT, RU, ZH, JP, KR }

/// <summary>All texts of the game in the language that the player chose. The program loads the tables.</summary>
public static class LM
{
    const string LINE_BREAK = "</br>";

    /// <summary>Writers type ', as it stands on their keyboard.</summary>
    const char APOSTROPHE = '’';

    /// <summary>A language with fewer of the texts isn't offered yet. The missing ones are shown in English.</summary>
    const float LEAST_SHARE = 0.9f;

    // In the order of the language button, each with what stands before the parts of a number and between its thousands.
    static readonly (Language language, string culture, string point, string thousands)[] languages =
    [
        (Language.EN, "en-US", ".", ","), (Language.TR, "tr-TR", ",", "."), (Language.ES, "es-ES", ",", "."), (Language.IT, "it-IT", ",", "."),
        (Language.FR, "fr-FR", ",", "\u202F"), (Language.DE, "de-DE", ",", "."), (Language.PT, "pt-BR", ",", "."), (Language.RU, "ru-RU", ",", "\u00A0"),
        (Language.ZH, "zh-CN", ".", ","), (Language.JP, "ja-JP", ".", ","), (Language.KR, "ko-KR", ".", ","),
    ];

    static readonly Dictionary<string, string>?[] data = new Dictionary<string, string>?[languages.Length];
    static Dictionary<string, string> current = [];
    static readonly PluralForms plurals = new();

    public static Language currentLanguage { get; private set; }

    /// <summary>Writes the numbers of this language. The computer's own way of writing them never shows.</summary>
    public static CultureInfo culture { get; private set; } = GetCulture(Language.EN);

    /// <summary>Loads the texts of a language as soon as somebody wants them: one start needs one or two of eleven.</summary>
    public static Action<Language>? onWanted { get; set; }

    /// <summary>Screens set all their texts again and clear it.</summary>
    public static bool uiShouldInitStrings { get; set; }

    /// <summary>Those that the player can choose.</summary>
    public static IEnumerable<Language> availableLanguages => languages.Select(row => row.language)
        .Where(language => GetTable(language).Count >= Math.Max(1, GetTable(Language.EN).Count * LEAST_SHARE));

    static Dictionary<string, string> GetTable(Language language)
    {
        if (data[(int)language] == null) onWanted?.Invoke(language);
        return data[(int)language] ?? [];
    }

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
            else if (!table.TryAdd(line[..split].Trim(), line[(split + 1)..].Trim().Replace(LINE_BREAK, "\n").Replace('\'', APOSTROPHE)))
                faults.Add($"{language} {number + 1}: {line[..split].Trim()} is already contained.");
        }
        data[(int)language] = table;
        if (language == currentLanguage) SelectLanguage(language);
        return faults;
    }

    public static void SelectLanguage(Language language)
    {
        if (GetTable(language).Count == 0) language = Language.EN;
        current = GetTable(language);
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

    public static string GetLanguageID_N(Language language) => languages.First(row => row.language == language).culture;

    public static Language GetSystemLanguageId()
    {
        var code = CultureInfo.CurrentUICulture.Name.Split('-')[0];
        return languages.FirstOrDefault(row => GetCode(row.language) == code).language;
    }

    public static bool Speaks(string code) => languages.Any(row => GetCode(row.language) == code);

    /// <summary>Such as "de"; its texts are in a file of this name.</summary>
    public static string GetCode(Language language) => GetLanguageID_N(language).Split('-')[0];

    public static bool Has(string key) => current.ContainsKey(key);

    /// <summary>What isn't translated yet is better in English than not at all.</summary>
    public static string Get(string key) => current.GetValueOrDefault(key) is { Length: > 0 } text ? text : GetFromEN(key);

    public static string Get(string key, object? format) => GetFormat(key, format);

    /// <summary>Fills the placeholders. A text with a broken placeholder is shown as it is, since no translation may stop the game.</summary>
    public static string GetFormat(string key, params object?[] args)
    {
        var text = Get(key);
        try
        {
            return string.Format(plurals, text, args);
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>The text of a language that isn't the player's, such as its own name.</summary>
    public static string GetFrom(Language language, string key) => GetTable(language).GetValueOrDefault(key) ?? GetFromEN(key);

    /// <summary>The English text, whatever the language.</summary>
    public static string GetFromEN(string id) => GetTable(Language.EN).GetValueOrDefault(id) ?? "#" + id;
}
