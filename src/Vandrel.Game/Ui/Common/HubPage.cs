using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A page of the hub: covers everything, with the way back in its upper left corner.</summary>
public class HubPage : Element
{
    public readonly GameButton buttonBack;
    public readonly Label textHeader;

    /// <param name="ground">With a header of its own.</param>
    public HubPage(string symbol, Element? ground = null)
    {
        touchable = true;
        Children =
        [
            ground ?? new Ground(),
            buttonBack = new GameButton { area = (26, 8, 88, 88), look = "blue", symbol = "back/white" },
            // Where the word beside the arrow is "Back", it keeps its promise.
            new GameButton { area = (114, 8, 300, 88), deltaScaleOnDown = 0, onClick = () => buttonBack!.onClick?.Invoke() },
            textHeader = new Label { area = (126, 12, 560, 80), style = Styles.Title.At(46), align = Align.Left },
            new Picture { area = (967, 19, 66, 66), sprite = symbol },
        ];
    }

    sealed class Ground : Element
    {
        static readonly SKColor top = new(0x63, 0x55, 0xB4), bottom = new(0x46, 0x3B, 0x86);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.DrawRect(box, Paints.Fill(Col.PanelDeep));
            canvas.Panel(new SKRect(box.Left + 6, box.Top - 30, box.Right - 6, box.Bottom - 6));
            var header = new SKRect(box.Left + 16, box.Top, box.Right - 16, box.Top + 104);
            canvas.DrawRect(header, Paints.Fill(header, top, bottom));
            canvas.DrawRect(header with { Top = header.Bottom, Bottom = header.Bottom + 4 }, Paints.Fill(Col.Ink.Fade(0.5f)));
        }
    }
}
