/*
 * Changes a tree of elements at random for 500 frames and compares two surfaces after each. The
 * window keeps its old pixels and receives only what Changes asks for, while the other surface is
 * painted in full from the same recorded picture. The seed is fixed, so a failure comes back in
 * the same frame; an added or removed call to random shifts everything after it.
 */
using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine.Tests;

public class ChangesTests
{
    /// <summary>Whatever happens to the elements, painting only the changes gives the same pixels as painting everything.</summary>
    [Fact]
    public void Changes_leave_nothing_of_the_old_picture_behind()
    {
        var random = new Random(5);
        float Any(float from, float to) => from + (to - from) * random.NextSingle();
        (float, float, float, float) AnyBox() => (Any(-100, 900), Any(-100, 1700), Any(40, 500), Any(40, 500));
        // Alpha lies between 100 and 255, so most fills let what is beneath them shine through,
        // and old pixels left there would be seen.
        Fill AnyFill() => new() { area = AnyBox(), color = new SKColor((uint)random.Next()).WithAlpha((byte)random.Next(100, 256)), radius = Any(0, 40) };

        var ui = new UiCanvas { Children = [new Fill { color = SKColors.Navy }] };
        // The navy background is child 0 and the groups are children 1 to 6. Every other group
        // clips its children.
        for (var i = 0; i < 6; i++) ui.Add(new Element { area = AnyBox(), clip = i % 2 == 0,
            Children = [AnyFill(), AnyFill(), new Spinner { area = (50, 50, 60, 60) }] });
        var changes = new Changes();
        using var window = SKSurface.Create(new SKImageInfo(270, 480));
        using var whole = SKSurface.Create(window.PeekPixels().Info);
        using var recorder = new SKPictureRecorder();
        for (var frame = 0; frame < 500; frame++)
        {
            // Starting at 1 spares the background, which relies on staying at index 0.
            var group = ui.Children[random.Next(1, ui.Children.Count)];
            var one = group.Children[random.Next(group.Children.Count)];
            switch (random.Next(16))
            {
                case 0: group.active = !group.active; break;
                case 1: one.active = !one.active; break;
                case 2: group.anchoredPosition += new Vector2(Any(-30, 30), Any(-30, 30)); break;
                case 3: one.rotation += 20; break;
                case 4: group.alpha = Any(0.3f, 1.5f); break;
                case 5: one.white = Any(-1, 1); break;
                // The first call puts the group before the background, which slips to index 1; the
                // second brings the background back to 0. The group ends up as the lowest of the
                // groups.
                case 6: group.SetAsFirstSibling(); ui.Children[1].SetAsFirstSibling(); break;
                case 7: one.Repaint(); group.Add(AnyFill()); break;
                case 8: group.clipFade = (Any(0, 40), 30); break;
                case 9: (one as Fill)?.color = SKColors.Red; break;
                // Only a fourth child is destroyed, so a group keeps at least three and the choice
                // of one above finds something. Numbers without a case leave the frame to the
                // spinners alone.
                case 10 when group.Children.Count > 3: group.Children[3].Destroy(); break;
            }
            ui.Step(0.02f);
            // Begin and End must enclose Draw, which reports to changes; only then can Paint use
            // the finished picture. In the first frame the window holds nothing yet and counts as
            // lost.
            changes.Begin(270, 480, isLost: frame == 0);
            ui.Draw(recorder.BeginRecording(new SKRect(0, 0, 270, 480), useRTree: true), 270, changes);
            changes.End();
            using var picture = recorder.EndRecording();
            changes.Paint(window.Canvas, picture);
            whole.Canvas.DrawPicture(picture);
            using SKPixmap a = window.PeekPixels(), b = whole.PeekPixels();
            ReadOnlySpan<byte> seen = a.GetPixelSpan<byte>(), right = b.GetPixelSpan<byte>();
            var wrong = 0;
            // Compares single colour channels, four to a pixel, not whole pixels.
            for (var i = 0; i < seen.Length; i++)
                if (Math.Abs(seen[i] - right[i]) > 20) wrong++;
            // A smooth edge may come out a little different where only a part of it is painted.
            Assert.True(wrong < 12, $"{wrong} wrong values in frame {frame}");
        }
    }

    sealed class Spinner : Element
    {
        float time;

        /// <summary>
        /// Update changes a plain field without any call to Repaint, so live is what marks the
        /// element as moving.
        /// </summary>
        protected override bool live => true;
        protected override void Update(float dt) => time += dt;
        /// <summary>
        /// The disc swings up to 200 units from the middle of a box only 60 wide, so it also tests
        /// painting outside an element's own area.
        /// </summary>
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Disc(box.MidX + 200 * MathF.Sin(time * 3), box.MidY, 25, SKColors.Gold);
    }
}
