/*
 * Checks one language's texts against the English ones, after merging new lines if a file with
 * them is given. Translation does the comparing; Run reads and writes the files, with paths
 * relative to the working directory, and prints the findings.
 */
namespace Vandrel.Gallery;

/// <summary>Translating: print what is unfinished, write it, and give it back.</summary>
static class TextCommand
{
    public static int Run(string language, string? more)
    {
        var folder = Path.Combine("assets", "texts");
        var file = Path.Combine(folder, language + ".txt");
        string english = File.ReadAllText(Path.Combine(folder, "en.txt")), own = File.Exists(file) ? File.ReadAllText(file) : "";
        // Written before the checks, and own is replaced too, so the report is about the merged
        // texts.
        if (more != null) File.WriteAllText(file, own = new Translation(english, own).Merge(File.ReadAllText(more)));
        var translation = new Translation(english, own);
        string[] unfinished = [.. translation.GetUnfinished()], mistakes = [.. translation.GetMistakes()];
        foreach (var line in unfinished) Console.WriteLine(line);
        if (unfinished.Length == 0)
            foreach (var line in translation.GetOddWords(ReadGlossary(language))) Console.WriteLine("// Another word? " + line);
        foreach (var line in mistakes) Console.WriteLine("// Other values than in English: " + line);
        // The counts go to the error stream, so the output can be redirected without them. Only
        // mistakes make the exit code 1.
        Console.Error.WriteLine($"{unfinished.Length} unfinished, {mistakes.Length} wrong");
        return mistakes.Length > 0 ? 1 : 0;
    }

    static IEnumerable<(string, string)> ReadGlossary(string language)
    {
        string[][] rows = [.. File.ReadLines(Path.Combine("tools", "Gallery", "Texts", "glossary.tsv")).Where(static line => !line.StartsWith('#'))
            .Select(static line => line.Split('\t'))];
        // The first row that isn't a comment names the languages. One without a column has no
        // glossary.
        var column = Array.IndexOf(rows[0], language);
        return column < 0 ? [] : rows[1..].Select(row => (row[0], row[column]));
    }
}
