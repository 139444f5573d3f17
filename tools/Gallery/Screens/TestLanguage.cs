using System.Text;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>English made 40 % longer (but for names), with letters that the game's own fonts lack: whatever fits this fits every translation.</summary>
sealed class TestLanguage : IArea
{
    static readonly string[] words = ["Щедрый", "漢字", "größer", "ежик", "勇者", "plutôt", "жук"];

    /// <summary>Languages that were asked for, such as IN=de,fr.</summary>
    public static Language[] wanted =>
        [.. Enum.GetValues<Language>()
        .Where(static language => System.Environment.GetEnvironmentVariable("IN")?.Split(',').Contains(LM.GetCode(language)) == true)];

    /// <summary>Shows nothing itself: all other screens are drawn in it.</summary>
    public IEnumerable<Exhibit> Exhibits()
    {
        if (wanted.Length > 0) LM.SelectLanguage(wanted[0]);
        if (System.Environment.GetEnvironmentVariable("LONG") != null) Select();
        return [];
    }

    public static void Select()
    {
        var lines = new StringBuilder();
        foreach (var line in File.ReadLines(Path.Combine(AppContext.BaseDirectory, "assets", "texts", "en.txt")))
            lines.Append(line).AppendLine(line.StartsWith("//") || line.StartsWith("HERO_NAME")
                || line.IndexOf('=') is not (> 0 and var at) ? "" : Filler(line[(at + 1)..].Count(char.IsLetter), at));
        LM.Load(Language.KR, lines.ToString());
        LM.SelectLanguage(Language.KR);
    }

    static string Filler(int letters, int start)
    {
        var filler = "";
        // Units and signs are as short everywhere.
        if (letters >= 3)
            for (var i = start; filler.Length < letters * 0.4f; i++) filler += " " + words[i % words.Length];
        return filler[..Math.Min(filler.Length, (int)(letters * 0.4f) + 2)].TrimEnd();
    }
}
