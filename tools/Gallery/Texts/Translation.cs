using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Vandrel.Gallery;

/// <summary>
/// A language beside the English texts. Above each line stands a mark of the English that it translates, so that what changed since is found.
/// </summary>
sealed partial class Translation(string english, string translated)
{
    readonly record struct Line(string text, string mark);

    readonly Dictionary<string, Line> lines = Read(translated);

    /// <summary>Lines of the English file that are missing in the other, or were written for an older English.</summary>
    public IEnumerable<string> GetUnfinished() =>
        Split(english).Where(line => GetKey(line) is { } key && !(lines.TryGetValue(key, out var own) && own.mark == GetMark(line) && !IsCopy(line, own.text)));

    /// <summary>Lines that would show a wrong value, or none. Their English is the newest, so nothing but the translation can be wrong.</summary>
    public IEnumerable<string> GetMistakes() =>
        Split(english).Where(line => GetKey(line) is { } key && lines.TryGetValue(key, out var own) && own.mark == GetMark(line)
        && !GetPlaces(GetText(line)).SetEquals(GetPlaces(own.text))).Select(line => $"{GetKey(line)} = {lines[GetKey(line)!].text}");

    /// <summary>Lines that may call something by another name than the rest of the game. Some are right: jokes, and words with two meanings.</summary>
    /// <param name="glossary">Patterns of words in English and in the other language.</param>
    public IEnumerable<string> GetOddWords(IEnumerable<(string english, string own)> glossary) => glossary.SelectMany(word => Split(english)
        .Where(line => GetKey(line) is { } key && lines.TryGetValue(key, out var own) && own.text != GetText(line)
            && Regex.IsMatch(GetText(line), $@"\b({word.english})\b", RegexOptions.IgnoreCase) && !Regex.IsMatch(own.text, word.own, RegexOptions.IgnoreCase))
        .Select(line => $"{GetText(line)} > {lines[GetKey(line)!].text}")).Distinct();

    /// <summary>The whole file anew, in the order of the English one. New lines take the place of old ones.</summary>
    public string Merge(string more)
    {
        foreach (var (key, line) in Read(more)) lines[key] = line with { mark = "" };
        var file = new StringBuilder("// What it translates is in en.txt. A mark above each line tells which English it belongs to.\n");
        foreach (var line in Split(english).SkipWhile(line => line != ""))
        {
            if (GetKey(line) is not { } key) file.Append(line).Append('\n');
            else if (lines.TryGetValue(key, out var own)) file.Append($"//#{(own.mark == "" ? GetMark(line) : own.mark)}\n{key} = {own.text}\n");
        }
        return file.ToString();
    }

    static string[] Split(string file) => file.TrimEnd().Split('\n');

    static string? GetKey(string line) => line.StartsWith("//") || line.IndexOf(" =") is not (> 0 and var end) ? null : line[..end];
    static string GetText(string line) => line[(line.IndexOf('=') + 1)..].Trim();
    static string GetMark(string line) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(GetText(line))))[..4];

    static Dictionary<string, Line> Read(string file)
    {
        Dictionary<string, Line> lines = [];
        var mark = "";
        foreach (var line in Split(file))
        {
            if (GetKey(line) is { } key) lines[key] = new(GetText(line), mark);
            mark = line.StartsWith("//#") ? line[3..] : "";
        }
        return lines;
    }

    /// <summary>Words and names may be the same in both languages, sentences aren't.</summary>
    static bool IsCopy(string line, string text) => text == GetText(line) && text.EndsWith('.') && Word().Count(text) > 3;

    /// <summary>Values, and words with a tone. A value may be told twice, and its plural forms are up to the language.</summary>
    static HashSet<string> GetPlaces(string text) => [.. Place().Matches(text).Select(match => match.Value)];

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Word();

    [GeneratedRegex(@"\{\d\}|\{[grbyi]:|<[a-z/=#0-9]+>(?<!</br>)")]
    private static partial Regex Place();
}
