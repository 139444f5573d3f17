/*
 * Checks the layout arithmetic of elements and how rarely they are painted. Positions are measured
 * from the middle of a canvas of 1080 x 1920 units with y pointing up, while area and insets count
 * down from the upper edge. The painting test uses Counter, which counts its own paints, to tell a
 * repaint from the reuse of an earlier one.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Engine.Tests;

public sealed class ElementTests
{
    [Fact]
    public void Numbers_count_upwards_and_areas_downwards()
    {
        Element menu, card;
        var ui = new UiCanvas
        {
            Children =
            [
                // Hangs on the lower edge, as a menu that slides in from below.
                menu = new Element
                {
                    anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(0.5f, 0), sizeDelta = new(0, 1807),
                    Children = [card = new Element { area = (24, 98, 1032, 158) }],
                },
            ],
        };
        // The anchors span the whole width, so a sizeDelta of 0 gives 1080; they meet vertically,
        // so there sizeDelta is the height itself.
        Assert.Equal(new Vector2(1080, 1807), menu.size);
        // The upper edge lies at 960. The menu ends 1920 - 1807 = 113 below it, the card begins 98
        // further down, and its middle is half of 158 lower. Across, 24 + 1032 / 2 = 540 is the
        // middle, hence 0.
        Assert.Equal(new Vector2(0, 960 - 113 - 98 - 79), card.position);

        menu.anchoredPosition = new(0, -1640);
        Assert.Equal(new Vector2(0, 960 - 113 - 98 - 79 - 1640), card.position);

        card.position = new(100, 50);
        Assert.Equal(new Vector2(100, 50), card.position);
        card.rotation = 90;
        card.scale = new(2, 2);
        // The point (10, 0) is doubled to (20, 0), turned to (0, 20) and moved by (100, 50).
        Assert.Equal(new Vector2(100, 70), Round(card.TransformPoint(new(10, 0))));
        Assert.Equal(new Vector2(10, 0), Round(card.InverseTransformPoint(new(100, 70))));

        // Lifted above a curtain it keeps its place, size and turn.
        card.SetParent(ui, true);
        Assert.Equal(new Vector2(100, 70), Round(card.TransformPoint(new(10, 0))));
    }

    /// <summary>
    /// Sine and cosine leave tiny remainders that would spoil an exact comparison.
    /// </summary>
    static Vector2 Round(Vector2 v) => new(MathF.Round(v.X, 2), MathF.Round(v.Y, 2));

    [Fact]
    public void Insets_move_one_edge_only()
    {
        var e = new Element { insets = (10, 20, 30, 40) };
        _ = new UiCanvas { Children = [e] };
        // The insets are left, top, right and bottom. Only the top grows, from 20 to 100, so the
        // height is 1920 - 100 - 40 = 1780 and the lower left corner stays.
        e.offsetMax = new(e.offsetMax.X, -100);
        Assert.Equal(new Vector2(1040, 1920 - 140), e.size);
        Assert.Equal(new Vector2(10, 40), e.offsetMin);
    }

    [Fact]
    public void Paints_only_what_changed()
    {
        var counter = new Counter { area = (0, 0, 100, 100) };
        var mover = new Element { area = (0, 0, 100, 100), Children = [counter] };
        var ui = new UiCanvas { Children = [mover] };
        using var window = SKSurface.Create(new SKImageInfo(540, 960));

        void Frame() => ui.Draw(window.Canvas, 540);
        for (var i = 0; i < 5; i++) Frame();
        Assert.Equal(1, counter.painted);

        for (var i = 0; i < 5; i++)
        {
            mover.anchoredPosition += new Vector2(3.3f, 0);
            Frame();
        }
        // Moving the parent must not paint the child anew.
        Assert.Equal(1, counter.painted);

        counter.value = 5;
        Frame();
        // The same value again is no change; the range below leaves room for one paint more than
        // the single change needs.
        counter.value = 5;
        Frame();
        Assert.InRange(counter.painted, 2, 3);
        // Five moves of 3.3 units make 8.25 pixels at half scale, so the square covers x from
        // about 8 to 58 and this pixel lies inside.
        Assert.Equal(SKColors.Red, window.PeekPixels().GetPixelColor(30, 30));

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 50; i++) Frame();
        // Allows 300 bytes for each frame in which nothing changes.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50 * 300);
    }

    sealed class Counter : Element
    {
        public int painted;
        public int value { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            painted++;
            using var red = new SKPaint { Color = SKColors.Red };
            canvas.DrawRect(box, red);
        }
    }
}
