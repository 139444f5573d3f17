/*
 * Checks that a change of language reaches every listed page at once, survives a restart, and
 * falls back to English where a translation is missing. The first test opens the pages in English,
 * switches by a click, and then searches the labels for texts that German words differently. Those
 * texts come from the language files, by way of GetEnglish and ReadTexts. LM holds the language
 * for the whole program, so each test puts English back in a finally block, even when it fails.
 */
using System.Text.RegularExpressions;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>The language belongs to the whole program, so these tests run alone.</summary>
[CollectionDefinition(nameof(LanguageTests), DisableParallelization = true)]
public class LanguageCollection;

[Collection(nameof(LanguageTests))]
public sealed partial class LanguageTests : PlayerTests
{
    static readonly UiState[] pages =
    [
        UiState.HUB, UiState.HUB_OPTIONS, UiState.HUB_ACHIEVEMENTS, UiState.HUB_DATABASE_HEROES_ITEMS, UiState.HUB_DATABASE_HEROES_SKILLS,
        UiState.HUB_DATABASE_TOTEMS, UiState.HUB_MODE_SETUP,
        UiState.MODE, UiState.MODE_UNLOCKS, UiState.HEROES, UiState.ARTIFACTS, UiState.SHOP, UiState.HUB_LANGUAGES,
    ];

    [Fact]
    public void Every_page_speaks_the_chosen_language_at_once_and_next_time()
    {
        try
        {
            Start();
            // Whatever a page keeps, it keeps in English.
            foreach (var page in pages) Open(page);
            Click(Panel<LanguagePage>().buttonsLanguage[LM.availableLanguages.ToList().IndexOf(Language.DE)]);
            Assert.Equal(Language.DE, LM.currentLanguage);
            // Goes backwards, so it begins with the language page that is still open. That one has
            // to change on the spot, not when it is opened next.
            Assert.Empty(pages.Reverse().SelectMany(FindEnglish));

            game.Quit();
            // The language would otherwise still be German from before. Now Start can get it only
            // from what was saved.
            LM.SelectLanguage(Language.EN);
            Start();
            Assert.Equal(Language.DE, LM.currentLanguage);
            Assert.Empty(pages.SelectMany(FindEnglish));
        }
        finally
        {
            LM.SelectLanguage(Language.EN);
        }
    }

    [Theory]
    [InlineData(Language.DE, "Neu", false)]
    [InlineData(Language.FR, "New", true)]
    [InlineData(Language.EN, "New", false)]
    public void News_is_told_in_the_players_language_or_else_in_English(Language language, string text, bool isForeign)
    {
        try
        {
            Start();
            LM.SelectLanguage(language);
            // This note has a German translation and no French one. French therefore shows the
            // English body and is marked as foreign, while for English the body is no fallback.
            var note = PatchNote.Parse("""[{"header":"3.0","body":"New","translations":{"de":"Neu"}}]""")[0];
            Assert.Equal((text, isForeign), (note.text, note.isForeign));
        }
        finally
        {
            LM.SelectLanguage(Language.EN);
        }
    }

    void Open(UiState page)
    {
        ui.state = page;
        game.Play(1);
    }

    /// <summary>
    /// Runs lazily: a page is opened when the assertion reaches it, and its labels are read right
    /// then.
    /// </summary>
    IEnumerable<string> FindEnglish(UiState page)
    {
        Open(page);
        return Find<Label>().Select(static label => label.text).Distinct().Where(english.Contains).Select(text => $"{page}: {text}");
    }

    /// <summary>Texts that German says otherwise. What waits for its translation is shown in English, and a language's own name never changes.</summary>
    static readonly HashSet<string> english = GetEnglish();

    static HashSet<string> GetEnglish()
    {
        var german = ReadTexts("de");
        // Keeps English texts whose key German has too, and drops those that are also a German
        // text. A word spelled alike in both languages can't show which one is on the page.
        return [.. ReadTexts("en").Where(text => german.ContainsKey(text.Key)).Select(static text => text.Value).Except(german.Values)];
    }

    /// <summary>
    /// Lines that don't match are skipped, and a key that came twice would throw. Straight
    /// apostrophes become curly ones, so a text compares equal only to a label that has them curly
    /// as well.
    /// </summary>
    static Dictionary<string, string> ReadTexts(string code) =>
        File.ReadLines(Path.Combine(AppContext.BaseDirectory, "assets", "texts", code + ".txt")).Select(static line => TextLine().Match(line))
            .Where(static line => line.Success).ToDictionary(static line => line.Groups[1].Value, static line => line.Groups[2].Value.Replace('\'', '’'));

    /// <summary>
    /// Reads lines such as "KEY = some text", without trailing blanks. Keys that begin with
    /// LANGUAGE_ are left out, because those names stay the same everywhere.
    /// </summary>
    [GeneratedRegex(@"^(?!LANGUAGE_)(\w+) = (.+?)\s*$")]
    private static partial Regex TextLine();
}
