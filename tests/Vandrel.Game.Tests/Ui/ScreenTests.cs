/*
 * Compares the source code with the screens that exist. ReadCode yields the lines under src, Find
 * turns the matches of a pattern into distinct states, and the test checks both directions. The
 * broad pattern Named serves the first check, the strict Opened the second.
 */
using System.Text.RegularExpressions;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed partial class ScreenTests
{
    /// <summary>A state that is compared, asked for or described opens nothing.</summary>
    [GeneratedRegex(@"(?<![=!]= |\b(is|or|not|and|case) |(HasScreen|IsOpen)\()UiState\.(?<state>\w+)\b(?!\]| =>)")]
    private static partial Regex Named { get; }

    /// <summary>What is opened without asking whether it exists.</summary>
    [GeneratedRegex(@"^(?!.*HasScreen\().*((Push|Replace|OpenScreen)\(|\bstate = )UiState\.(?<state>\w+)")]
    private static partial Regex Opened { get; }

    /// <summary>
    /// Climbs from the test binaries to the folder with the solution file, and throws at the
    /// drive's root. Lines with either constructor text are dropped, so a state named there doesn't
    /// count as opened.
    /// </summary>
    static IEnumerable<string> ReadCode()
    {
        var root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Vandrel.slnx")))
            root = Path.GetDirectoryName(root) ?? throw new DirectoryNotFoundException("The tests have lost their sources.");
        return Directory.EnumerateFiles(Path.Combine(root, "src"), "*.cs", SearchOption.AllDirectories).SelectMany(File.ReadLines)
            .Where(static line => !line.Contains("base(ui, ") && !line.Contains("(ui, UiState."));
    }

    static UiState[] Find(Regex what) =>
        [.. ReadCode().SelectMany(line => what.Matches(line)).Select(static found => Enum.Parse<UiState>(found.Groups["state"].Value)).Distinct()];

    [Fact]
    public void Every_screen_is_opened_by_somebody_and_whatever_is_opened_has_one()
    {
        var ui = new Main(new QuietPlatform()).uiManager;
        var shown = Enum.GetValues<UiState>().Where(ui.HasScreen).ToList();
        Assert.Empty(shown.Except(Find(Named)));
        Assert.Empty(Find(Opened).Except(shown));
    }
}
