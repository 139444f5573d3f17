/*
 * Gives the rift pages their crystal look: a popup base that hands a painted ground and a title to
 * Popup, and a separate ground for a whole page. A caller chooses only a Mood, and its colours
 * reach the painters. Slab, Dark and CrystalTitle take it once in the constructor, while
 * NightGround has it as a property that can change later.
 */
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A popup of the rifts: cut from crystal instead of painted wood.</summary>
public abstract class RiftPopup : Popup
{
    protected RiftPopup((float x, float y, float w, float h) box, float ribbon, Mood mood)
        : base(box, ribbon, ground: new Slab(mood), title: new CrystalTitle(mood)) { }

    /// <summary>Fills the whole window, before a starry dark.</summary>
    protected RiftPopup(Mood mood) : base((0, 0, UiCanvas.WIDTH, UiCanvas.HEIGHT), 700, ground: new Dark(mood), title: new CrystalTitle(mood)) =>
        buttonClose.area = (966, 30, 92, 92);

    sealed class Slab(Mood mood) : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Slab(box, mood, 44);
    }

    sealed class Dark(Mood mood) : Element
    {
        public override void Paint(SKCanvas c, SKRect box)
        {
            c.DrawRect(box, Paints.Fill(new(0, 0), new SKPoint(0, box.Bottom), [mood.night.Fade(0.4f), mood.night.Fade(0.8f), mood.night.Fade(0.5f)],
                [0, 0.5f, 1]));
            c.Glow(box.MidX, 880, 900, mood.edge.Fade(0.28f));
            // Only the place across scales with the box. Heights are absolute, so they suit a
            // ground as tall as the window.
            for (var i = 0; i < 26; i++)
                c.Twinkle(Paints.Rnd(i, 41) * box.Width, 120 + Paints.Rnd(i, 42) * 1640, 4 + 9 * Paints.Rnd(i, 43), i % 2 == 0 ? mood.glow : mood.edge);
        }
    }
}

/// <summary>A band of light between two shards.</summary>
public sealed class CrystalTitle(Mood mood) : Ribbon
{
    public override void Paint(SKCanvas canvas, SKRect box)
    {
        // With an empty text nothing is painted at all, not even the band.
        if (text != "") canvas.Title(box, text, mood);
    }
}

/// <summary>The ground of a whole page, with its header.</summary>
public sealed class NightGround : Element
{
    public Mood mood { get; set => Set(ref field, value); } = Mood.Plain;

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Night(box, mood);
        // The header takes the top 108 units. The bright line lies on its last 4, from 104 to 108,
        // and so has to be drawn after it.
        var header = box with { Bottom = box.Top + 108 };
        canvas.DrawRect(header, Paints.Fill(header, mood.edge.Mix(mood.slabLight, 0.5f), mood.slabLight));
        canvas.DrawRect(header with { Top = header.Bottom - 4 }, Paints.Fill(mood.glow.Fade(0.8f)));
    }
}
