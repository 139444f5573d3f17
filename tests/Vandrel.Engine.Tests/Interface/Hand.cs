/*
 * Turns pointer steps into touches and runs the canvas on by whole frames. The steps return the
 * same object, so they can be chained.
 */
using System.Numerics;
using Vandrel.Engine;

namespace Vandrel.Engine.Tests;

/// <summary>Plays pointer steps on a canvas, frame by frame. Points are pixels of a 540 x 960 window.</summary>
sealed class Hand(UiCanvas ui)
{
    public readonly InputFrame input = new();

    public Hand Frames(int count, float dt = 1 / 60f)
    {
        for (var i = 0; i < count; i++)
        {
            // A window of 540 pixels shows 1080 units. This must be set before HandleInput, which
            // receives points in pixels.
            ui.pixelsPerUnit = 0.5f;
            ui.HandleInput(input);
            ui.Step(dt);
            Tweens.Step(dt, dt);
            // Only after the canvas has seen the touches may the input move on to the next frame.
            input.Next();
            input.Resume();
        }
        return this;
    }

    public Hand Down(float x, float y, int id = 0) => Step(id, TouchPhase.Began, x, y);
    public Hand Move(float x, float y, int id = 0) => Step(id, TouchPhase.Moved, x, y);
    public Hand Up(float x, float y, int id = 0) => Step(id, TouchPhase.Ended, x, y);
    /// <summary>
    /// Takes seven frames: one in Down, five held and one in Up.
    /// </summary>
    public Hand Tap(float x, float y, int id = 0) => Down(x, y, id).Frames(5).Up(x, y, id);

    Hand Step(int id, TouchPhase phase, float x, float y)
    {
        input.Touch(id, phase, new Vector2(x, y));
        return Frames(1);
    }
}
