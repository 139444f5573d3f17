using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Engine.Audio;

namespace Vandrel.Game;

/// <summary>What a window needs to know of the game that it shows.</summary>
public interface IGame
{
    Mixer mixer { get; }

    int targetFrameRate { get; }

    /// <summary>The player wants to leave.</summary>
    bool hasQuit { get; }

    /// <summary>One displayed frame: input, rules, screens, sound.</summary>
    /// <param name="dt">Seconds since the last frame, however long that was.</param>
    void Update(float dt, InputFrame input);

    /// <summary>Draws the state after <see cref="Update"/> over the whole canvas.</summary>
    /// <param name="changes">Where to list what is drawn, if anybody asks.</param>
    void Draw(SKCanvas canvas, int width, int height, Changes? changes = null);

    /// <summary>Draws what surrounds the picture in a window of another shape.</summary>
    void DrawAround(SKCanvas canvas, int width, int height, Changes? changes = null);

    /// <summary>The first picture can be seen: there is time for what may be needed later.</summary>
    void OnShown();

    void OnFocus(bool gained);

    /// <summary>The window was minimised or hidden, or came back.</summary>
    void OnBackground(bool gone);

    void OnQuit();
}
