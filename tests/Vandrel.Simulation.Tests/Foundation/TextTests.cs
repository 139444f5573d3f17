/*
 * Checks how amounts, times and texts are written, and that the translations fit the English. LM
 * and GameMath keep language and notation in static state. The constructor therefore starts each
 * test from the invariant culture and a freshly loaded English, and Dispose puts culture, notation
 * and language back. Tests of Translation compare two texts directly, while the last test walks
 * through the game's content and looks for texts that were left without words or values.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Vandrel.Gallery;

namespace Vandrel.Simulation.Tests;

/// <summary>Language and notation belong to the whole program, so these tests run alone.</summary>
[CollectionDefinition(nameof(TextTests), DisableParallelization = true)]
public class TextTestsCollection;

[Collection(nameof(TextTests))]
public partial class TextTests : IDisposable
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "texts");
    /// <summary>
    /// Field initializers run before the constructor's body, so this holds the culture from before
    /// the change.
    /// </summary>
    readonly CultureInfo culture = CultureInfo.CurrentCulture;

    public TextTests()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        // Load returns the mistakes it found, so a bad line in the English file fails every test
        // here.
        Assert.Empty(LM.Load(Language.EN, File.ReadAllText(Path.Combine(folder, "en.txt"))));
        LM.SelectLanguage(Language.EN);
    }

    public void Dispose()
    {
        CultureInfo.CurrentCulture = culture;
        // Amounts switches to scientific, which would otherwise stay for the tests that follow.
        GameMath.NOTATION_STYLE = NotationStyle.CLASSIC;
        LM.SelectLanguage(Language.EN);
    }

    /// <summary>
    /// Fractions of small amounts are dropped, so 999.99 stays 999. From 1000 on three digits
    /// remain and the suffix moves on with each factor of a thousand: 1.5e300 is 1.50R5, and
    /// 1.79e308, two suffixes later, is 179T5.
    /// </summary>
    [Theory]
    [InlineData(0, "0", "0")]
    [InlineData(-0.5, "0", "0")]
    [InlineData(-1234, "-1.23K", "-1.23E3")]
    [InlineData(-4.999999, "-5", "-5")]
    [InlineData(999.99, "999", "999")]
    [InlineData(1000, "1.00K", "1.00E3")]
    [InlineData(12345, "12.3K", "1.23E4")]
    [InlineData(123456, "123K", "1.23E5")]
    [InlineData(1e15, "1.00AA", "1.00E15")]
    [InlineData(1.5e300, "1.50R5", "1.50E300")]
    [InlineData(1.79e308, "179T5", "1.79E308")]
    [InlineData(double.NegativeInfinity, "INF", "INF")]
    [InlineData(double.NaN, "NaN", "NaN")]
    public void Amounts(double amount, string classic, string scientific)
    {
        Assert.Equal(classic, GameMath.GetDoubleString(amount));
        GameMath.NOTATION_STYLE = NotationStyle.SCIENTIFIC;
        Assert.Equal(scientific, GameMath.GetDoubleString(amount));
    }

    [Theory]
    [InlineData("tr-TR")]
    [InlineData("ar-EG")]
    public void Numbers_follow_the_language_and_not_the_computer(string locale)
    {
        // The culture changes first, so that the selected language has the last word. Turkish
        // alone would write a decimal comma.
        CultureInfo.CurrentCulture = new CultureInfo(locale);
        LM.SelectLanguage(Language.EN);
        Assert.Equal("-4.00K", GameMath.GetDoubleString(-4000));
    }

    /// <summary>
    /// A balance that reads too high would promise a purchase that fails. 999999.99 may therefore
    /// read as 990K, but not as a million.
    /// </summary>
    [Theory]
    [InlineData(1999, "1.99K")]
    [InlineData(999999.99, "990K")]
    [InlineData(12.7, "12")]
    [InlineData(1.5e300, "1.50R5")]
    public void Balances_are_never_rounded_up(double amount, string text) => Assert.Equal(text, GameMath.GetFlooredDoubleString(amount));

    [Theory]
    [InlineData(0.1f, "0.1")]
    [InlineData(0.05f, "0.05")]
    [InlineData(2f, "2")]
    [InlineData(10f, "10")]
    [InlineData(100.4f, "100")]
    [InlineData(0f, "0")]
    public void Numbers_lose_their_zeros(float number, string text) => Assert.Equal(text, GameMath.GetDetailedNumberString(number));

    [Fact]
    public void Shares_and_times()
    {
        // The flag asks for whole percents; without it one decimal stays.
        Assert.Equal("12.3%", GameMath.GetPercentString(0.12345f, false));
        Assert.Equal("25%", GameMath.GetPercentString(0.25, true));
        // In binary 2.15 - 1 and 0.29f lie just below 1.15 and 0.29, so plain cutting would show
        // 114% and 28%.
        Assert.Equal(["115%", "29%"], [GameMath.GetPercentString(2.15 - 1, true), GameMath.GetPercentString(0.29f, true)]);
        // Plain seconds don't turn into days: 90000 are 25 hours. The overload for a TimeSpan does
        // count days.
        Assert.Equal(["0", "59", "1:00", "1:00:05", "25:00:00"], new[] { 0, 59, 60, 3605, 90000 }.Select(GameMath.GetTimeString));
        Assert.Equal("1 day 2:03:04", GameMath.GetTimeString(new TimeSpan(1, 2, 3, 4)));
        Assert.Equal("1h 02m 05s", GameMath.GetLocalizedTimeString(TimeSpan.FromSeconds(3725)));
        // 400 days are a year of 365 and 35 days. Units that are zero, here the hours, are left
        // out.
        Assert.Equal("1y 35d 5m", GameMath.GetTimeRecursive(new TimeSpan(400, 0, 5, 0)));
        // 7300 seconds are 2 hours, 1 minute and 40 seconds, of which only the largest unit is
        // shown.
        Assert.Equal("2 hours", GameMath.GetTimeLessDetailedString(7300, true));
        Assert.Equal("1 h 5 sec", GameMath.GetTimeDetailedString(3605, false));
        // 3.47 is rounded to one decimal while 3.05 keeps both, and 3.96 rounds up to a whole 4s.
        Assert.Equal(["3.5s", "3.05s", "3s", "4s", "-1.5s"], new[] { 3.47f, 3.05f, 3.004f, 3.96f, -1.5f }.Select(GameMath.GetTimeInMilliSecondsString));
    }

    [Fact]
    public void What_is_missing_is_English_and_never_stops_the_game()
    {
        Assert.Equal("#NOTHING", LM.Get("NOTHING"));
        Assert.Equal(["DE 2: no \"=\"", "DE 3: A is already contained."], LM.Load(Language.DE, "A = {0} und {1}</br>mehr\nb\nA = 2\nUI_OKAY ="));
        LM.SelectLanguage(Language.DE);
        // The first A has won over the second. A value that wasn't passed leaves its placeholder
        // standing instead of throwing.
        Assert.Equal("{0} und {1}\nmehr", LM.Get("A", "eins"));
        // An empty German text and an absent one both fall back to English.
        Assert.Equal(["Okay", "Cancel"], [LM.Get("UI_OKAY"), LM.Get("UI_CANCEL")]);
        // So little German isn't offered.
        Assert.Equal([Language.EN], LM.availableLanguages);
        // No Korean was loaded, so the selection ends at English.
        LM.SelectLanguage(Language.KR);
        Assert.Equal(Language.EN, LM.currentLanguage);
    }

    /// <param name="numbers">Those of each form.</param>
    [Theory]
    [InlineData(Language.DE, "Welle|Wellen", "1 +1 <color=#112233>1</color> {b:1}", "0 2 11 1.50K 1→3")]
    [InlineData(Language.FR, "vague|vagues", "0 1", "2 1.50K")]
    [InlineData(Language.RU, "волна|волны|волн", "1 21 101", "2 104", "0 11 113 1.50K")]
    public void Words_fit_their_numbers(Language language, string forms, params string[] numbers)
    {
        // Doubled braces are literal, so the German line reads A = {0:Welle|Wellen}.
        LM.Load(language, $"A = {{0:{forms}}}");
        LM.SelectLanguage(language);
        // The forms and the groups of numbers run in parallel: the numbers in group i must all
        // choose form i.
        foreach (var (i, form) in forms.Split('|').Index())
            foreach (var number in numbers[i].Split(' '))
            {
                // The arrow stands for " > ", which can't be written in the data because the
                // numbers are split at spaces.
                Assert.Equal(form, LM.Get("A", number.Replace("→", " > ")));
                // A count may arrive as a number or as text, and both ways must choose the same
                // form. 1.50K doesn't parse and is tried only as text.
                if (int.TryParse(number, out var count)) Assert.Equal(form, LM.Get("A", count));
            }
    }

    [Fact]
    public void Every_text_has_sound_placeholders()
    {
        var english = File.ReadAllText(Path.Combine(folder, "en.txt"));
        foreach (var file in Directory.GetFiles(folder, "*.txt"))
        {
            // Once the valid placeholders are cut out, a brace that remains belongs to a broken
            // one.
            foreach (var line in File.ReadLines(file).Where(line => line.Contains('=') && !line.StartsWith("//")))
                Assert.DoesNotMatch("[{}]", Placeholder().Replace(line, ""));
            Assert.Empty(new Translation(english, File.ReadAllText(file)).GetMistakes());
        }
    }

    [Fact]
    public void Translations_follow_the_English()
    {
        const string ENGLISH = "// English\n\nA = One\nB = {0} of {1}\nC = This is a sentence.\n";
        // The translation comes in another order than the English, repeats {0} where {1} belongs,
        // leaves C in English and has a key that the English lacks.
        var german = new Translation(ENGLISH, "").Merge("B = {0} von {0}\nA = Eins\nC = This is a sentence.\nGONE = Weg");
        Assert.Equal(["C = This is a sentence."], new Translation(ENGLISH, german).GetUnfinished());
        Assert.Equal(["B = {0} von {0}"], new Translation(ENGLISH, german).GetMistakes());
        // Merging nothing into a merged text must change nothing, or each run would alter the
        // files.
        Assert.Equal(german, new Translation(ENGLISH, german).Merge(""));
        // The English of A has changed from One to Two, so Eins is out of date. That can be
        // noticed only because the merged text keeps the English it was made from.
        Assert.Equal(["A = Two"], new Translation("A = Two", german).GetUnfinished());
    }

    [Fact]
    public void What_players_read_is_written()
    {
        var sim = TestGame.New(seed: 1).sim;
        List<string?> texts =
        [
            .. sim.allWorlds.SelectMany(world => world.unlocks).SelectMany(unlock =>
                new[] { unlock.GetReqString(), unlock.GetReqStringLessDetail(), unlock.GetReqSatisfiedString(), unlock.GetRewardString(),
                    unlock.GetRewardedString() }),
            .. sim.allWorlds.SelectMany(world => world.merchantItems.Concat(world.eventMerchantItems)).SelectMany(item =>
                new[] { item.GetTitleString(), item.GetDescriptionString(sim), item.GetSecondaryDescriptionString(sim) }),
            .. Enumerable.Range(1, 36).Select(id => DailyQuest.Create(id)!.GetQuestString()),
            .. TutorialMission.CreateList().Select(mission => mission.GetDescription()),
            .. sim.runes.allRunes.SelectMany(rune => new[] { LM.Get(rune.nameKey), rune.GetDesc() }),
            .. sim.allGears.Select(gear => LM.Get(gear.nameKey)),
            .. sim.allTotems.SelectMany(totem => new[] { totem.GetName(), totem.GetDesc() }),
            .. sim.allHeroes.SelectMany(hero => new[] { LM.Get(hero.nameKey), LM.Get(hero.descKey) }),
            .. sim.allHeroes.SelectMany(hero => hero.skillTree.branches.SelectMany(branch => branch).Prepend(hero.skillTree.ulti))
                .SelectMany(skill => new[] { LM.Get(skill.nameKey), skill.GetDescZero() }),
        ];
        // A text that isn't found comes back as # and its key, and a brace is a value that wasn't
        // filled in. Color tags contain a # of their own and are cut first. Null means that there
        // is nothing to show and is passed over.
        string?[] unfinished = [.. texts.Where(text => text != null && (Color().Replace(text, "").Contains('#') || text.Contains('{')))];
        Assert.Empty(unfinished);
    }

    [GeneratedRegex("<color=#")]
    private static partial Regex Color();

    /// <summary>Values, words that fit them, and words with a tone: {0}, {0:wave|waves}, {g:better}.</summary>
    [GeneratedRegex(@"\{\d(:[^{}]+\|[^{}]+)?\}|\{[grbyi]:[^{}]+\}")]
    private static partial Regex Placeholder();
}
