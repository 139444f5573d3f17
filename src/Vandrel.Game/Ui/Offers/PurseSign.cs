using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Stands beside prices in dollars, which bear its pig, so that nobody takes them for real ones.</summary>
public sealed class PurseSign : VndBehaviour
{
    public const float HEIGHT = 46;
    public const string SPRITE = "piggy/piggy";

    string text { get; set => Set(ref field, value); } = "";

    protected override void Update(float dt) => text = GetText(manager.shell.store.purse);

    public static string GetText(PocketMoney purse) => LM.Get("STORE_PURSE", IapManager.GetPriceString(purse.Count()));

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        var width = Math.Min(box.Width, Text.Width(text, Styles.Label.At(HEIGHT * 0.58f)) + 76);
        canvas.Chip(Paints.Box(box.MidX - width / 2, box.Top, width, HEIGHT), text, Col.PanelLight, SPRITE);
    }
}
