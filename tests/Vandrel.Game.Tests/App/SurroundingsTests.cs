namespace Vandrel.Game.Tests;

public sealed class SurroundingsTests
{
    /// <summary>A window whose shape is right but for a rounded pixel has no edges.</summary>
    [Theory]
    [InlineData(1920, 1080, 656, 0, 608, 1080)]
    [InlineData(500, 1200, 0, 155, 500, 889)]
    [InlineData(563, 1000, 0, 0, 563, 1000)]
    [InlineData(338, 600, 0, 0, 338, 600)]
    [InlineData(1, 1, 0, 0, 1, 1)]
    public void The_whole_picture_stands_in_the_middle_of_any_window(int width, int height, int left, int top, int pictureWidth, int pictureHeight) =>
        Assert.Equal(SkiaSharp.SKRectI.Create(left, top, pictureWidth, pictureHeight), Surroundings.Fit(width, height));
}
