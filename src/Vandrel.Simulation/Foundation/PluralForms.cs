using System.Text.RegularExpressions;

namespace Vandrel.Simulation;

/// <summary>
/// Chooses the word that fits a number: "{0} {0:wave|waves}". A language has as many forms as it needs: Russian three, Japanese none.
/// Numbers may arrive as finished texts, with colours and signs around them.
/// </summary>
sealed partial class PluralForms : IFormatProvider, ICustomFormatter
{
    public object? GetFormat(Type? type) => type == typeof(ICustomFormatter) ? this : LM.culture.GetFormat(type);

    public string Format(string? format, object? arg, IFormatProvider? provider) =>
        format?.Contains('|') == true ? Choose(format.Split('|'), arg)
        : arg is IFormattable value ? value.ToString(format, LM.culture)
        : arg?.ToString() ?? "";

    static string Choose(string[] forms, object? arg) => forms[Math.Min(GetForm(LM.currentLanguage, GetCount(arg)), forms.Length - 1)];

    /// <summary>The last number counts: "3 > 5". What isn't a whole number, such as 1.50K, takes the form of many.</summary>
    static int GetCount(object? arg)
    {
        if (arg is int number) return number;
        var last = Marks().Replace(arg?.ToString() ?? "", "").Split(" (")[0].Split(' ')[^1];
        return int.TryParse(last.Trim('+', '-', '}'), out var count) ? count : int.MaxValue / 100 * 100;
    }

    static int GetForm(Language language, int count) => language switch
    {
        Language.FR or Language.PT => count <= 1 ? 0 : 1,
        Language.RU => (count % 10, count % 100) switch { (1, not 11) => 0, (2 or 3 or 4, not (12 or 13 or 14)) => 1, _ => 2 },
        _ => count == 1 ? 0 : 1,
    };

    [GeneratedRegex(@"<[^>]*>|\{\w:")]
    private static partial Regex Marks();
}
