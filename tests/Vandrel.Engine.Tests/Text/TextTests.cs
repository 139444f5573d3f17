/*
 * Checks text from the font to the finished line: whether letters are drawn, which part of a
 * number is set small, where lines may break and whether text keeps to its box. Drawing tests
 * render through Canvas and look at the resulting pixels, while the others ask Text, Fonts and
 * LineBreaks directly.
 */
using System.Text;

namespace Vandrel.Engine.Tests;

public class TextTests
{
    // The last one has no letters in any font.
    [Theory]
    [InlineData("Hero")]
    [InlineData("Герой")]
    [InlineData("英雄登場")]
    [InlineData("ヒーロー")]
    [InlineData("영웅 Lv. 5")]
    [InlineData("a\uE123\U000F1234 \uD800b")]
    public void Any_script_is_drawn(string text)
    {
        Assert.True(Text.Width(text, Styles.Title) > 20);
        Assert.True(Canvas.Coloured(c => c.Fit(text, Paints.Box(5, 5, 90, 90), Styles.Title)) > 200);
        Assert.True(Canvas.Coloured(c => c.Fit(text, Paints.Box(5, 5, 90, 90), Styles.CardBody)) > 60);
    }

    [Theory]
    [InlineData("8.59OO", "OO")]
    [InlineData("+1.25K", "K")]
    [InlineData("310O4", "O4")]
    [InlineData("1.00E153", "E153")]
    [InlineData("+1,25K%", "K")]
    [InlineData("1.25K/310OO (x2.00M)", "K OO M")]
    [InlineData("12:30", "")]
    [InlineData("Lv 5", "")]
    [InlineData("10TH", "")]
    [InlineData("9F3A21B4", "")]
    public void Only_the_letters_of_an_amount_are_small(string text, string letters) =>
        Assert.Equal(letters, string.Join(' ', Text.Suffix().Matches(text)));

    /// <summary>What the game says looks the same on every computer. If a letter is missing here, run tools/cut-fonts.</summary>
    [Fact]
    public void The_games_own_fonts_have_all_letters_of_its_texts()
    {
        var fonts = new Fonts();
        foreach (var file in Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets", "texts")))
        {
            var language = Path.GetFileNameWithoutExtension(file);
            // Collects the letters that neither the main face nor the language's own font has, so
            // a failure prints exactly what is missing. Spaces and control characters are skipped.
            Assert.Equal("", string.Concat(File.ReadAllText(file).EnumerateRunes().Distinct()
                .Where(letter => letter.Value > ' ' && !Fonts.HasLetter(fonts.Face(700), letter.Value) && fonts.FindOwn(letter.Value, 700, language) == null)));
        }
    }

    [Theory]
    [InlineData("ja", "すべての|敵に|200%の|ダメージ。|お知らせです！")]
    [InlineData("zh", "对|所|有|“敌|人”|造|成|200%伤|害。")]
    [InlineData("ko", "모든 적을 기절시켜요.")]
    public void Lines_end_where_their_readers_expect_it(string language, string text)
    {
        // The bars in the data mark the expected breaks. They are taken out, then put back
        // wherever LineBreaks allows one between two neighbours; the space gives the first letter
        // a neighbour too.
        var before = new Rune(' ');
        var broken = "";
        foreach (var letter in text.Replace("|", "").EnumerateRunes())
        {
            if (language == "ja" ? LineBreaks.IsPhraseOver(before, letter) : LineBreaks.IsAllowed(before, letter)) broken += "|";
            broken += letter;
            before = letter;
        }
        Assert.Equal(text, broken);
    }

    [Fact]
    public void Digits_of_steady_numbers_keep_their_places() =>
        Assert.Equal(Text.SteadyWidth("1,111", Styles.Number), Text.SteadyWidth("8,888", Styles.Number));

    [Fact]
    public void A_long_text_stays_in_its_box()
    {
        var pixels = Canvas.Pixels(c => c.Fit("The longest name that anybody ever gave to a turnip", Paints.Box(20, 20, 60, 30), Styles.CardBody));
        // The box spans x from 20 to 80 on a picture 100 wide. Columns 15 and 85, just outside,
        // must have zero alpha, the fourth byte of a pixel, in all rows.
        Assert.DoesNotContain(Enumerable.Range(0, 100).SelectMany(y => (int[])[y * 100 + 15, y * 100 + 85]), i => pixels[i * 4 + 3] > 0);
    }
}
