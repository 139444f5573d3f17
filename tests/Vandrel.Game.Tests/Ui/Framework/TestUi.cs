/*
 * Gives component tests a canvas, a finger and a clock of their own. Down leaves a touch waiting
 * in input for the next Run, while Up also runs the frame that handles it. Within a frame come
 * input, tweens and updates, and then input moves on.
 */
using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>Components on a canvas, moved frame by frame and touched at pixels of a 1080 x 1920 window.</summary>
sealed class TestUi
{
    public readonly UiManager manager = new();
    public readonly InputFrame input = new();

    public TestUi(params Element[] elements)
    {
        // Tweens are static, so those of an earlier instance would run on here.
        Tweens.KillAll();
        foreach (var e in elements) manager.canvas.Add(e);
        Run(0.2f);
    }

    public IEnumerable<string> clips => manager.sounds.OfType<SoundEventUiSimple>().Select(s => s.clip);

    /// <summary>Frames of 1/64 s, so that times add up exactly.</summary>
    public void Run(float seconds)
    {
        // Broken frames are rounded up: 0.1 s is 6.4 frames and becomes 7.
        for (var i = 0; i < seconds * 64; i++)
        {
            const float DT = 1 / 64f;
            manager.canvas.HandleInput(input);
            Tweens.Step(DT, DT);
            manager.UpdateElements(DT);
            input.Next();
            input.Resume();
        }
    }

    public void Press(Element e, float seconds)
    {
        Down(e);
        Run(seconds);
        Up(e);
    }

    public void Down(Element e) => input.Touch(0, TouchPhase.Began, Pixel(e));
    public void Up(Element e)
    {
        input.Touch(0, TouchPhase.Ended, Pixel(e));
        Run(1 / 64f);
    }

    static Vector2 Pixel(Element e)
    {
        // Finds the element's middle whatever its pivot: a pivot of 0 and a width of 300 give 150.
        // The canvas counts from its centre with y upwards, pixels from the top left.
        var middle = e.TransformPoint((new Vector2(0.5f) - e.pivot) * e.size);
        return new(540 + middle.X, 960 - middle.Y);
    }
}
