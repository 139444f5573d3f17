/*
 * Queues two clicks within one frame and checks that InputFrame gives out their four phases in
 * order, one per frame.
 */
using System.Numerics;

namespace Vandrel.Engine.Tests;

public sealed class InputFrameTests
{
    [Fact]
    public void Two_clicks_in_one_frame_are_seen_one_after_the_other()
    {
        var input = new InputFrame();
        foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Ended }) input.Touch(1, phase, Vector2.One);
        List<TouchPhase> seen = [input.touches[0].phase];
        // Three phases remain for five frames, so the last two must add nothing; a repeated touch
        // would make the list too long.
        for (var frame = 0; frame < 5; frame++)
        {
            input.Next();
            input.Resume();
            seen.AddRange(input.touches.Select(touch => touch.phase));
        }
        Assert.Equal([TouchPhase.Began, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Ended], seen);
    }
}
