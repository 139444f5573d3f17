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

    [Fact]
    public void Digits_of_steady_numbers_keep_their_places() =>
        Assert.Equal(Text.SteadyWidth("1,111", Styles.Number), Text.SteadyWidth("8,888", Styles.Number));

    [Fact]
    public void A_long_text_stays_in_its_box()
    {
        byte[] pixels = Canvas.Pixels(c => c.Fit("The longest name that anybody ever gave to a turnip", Paints.Box(20, 20, 60, 30), Styles.CardBody));
        Assert.DoesNotContain(Enumerable.Range(0, 100).SelectMany(y => (int[])[y * 100 + 15, y * 100 + 85]), i => pixels[i * 4 + 3] > 0);
    }
}
