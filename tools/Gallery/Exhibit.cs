using SkiaSharp;

namespace Vandrel.Gallery;

/// <summary>Something to look at. Its name is a path: all that share the part before the last slash stand on one contact sheet.</summary>
sealed record Exhibit(string name, int width, int height, Action<SKCanvas> draw);

/// <summary>One area of the game with its pictures. A class that implements this is all that the gallery needs to find them.</summary>
interface IArea
{
    IEnumerable<Exhibit> Exhibits();

    /// <summary>What is wrong with the art, each with the file's name.</summary>
    IEnumerable<string> Mistakes() => [];
}
