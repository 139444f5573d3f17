using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The picture on the table before it is sent. The guide reads aloud what he would write below it.</summary>
public sealed class PanelShareScreenshot : CanvasGroup
{
    const float DROP = 0.4f, FLASH = 0.5f, REST = 2.2f, ZOOM = 0.86f, TALL_ZOOM = 0.64f;

    public readonly GameButton backButton, shareButton, buttonSquare, buttonTall;
    readonly Format square = new(false), tall = new(true);
    readonly Element screenshotParent = new() { anchor = new(0.5f, 0.5f), anchoredPosition = new(0, 130) };
    readonly Fill flashCurtain = new() { color = Col.White, active = false };
    readonly Speech speech;

    public PanelShareScreenshot() => Children =
    [
        new Fill { color = new(0x2A, 0x23, 0x58, 0xE6), touchable = true },
        screenshotParent,
        new SkeletonGraphic { area = (40, 1430, 260, 400), art = Graphics.current.Character("guides/hedge"), zoom = 1.12f },
        speech = new Speech { area = (322, 1396, 700, 136), tail = 70, fontSize = 36 },
        buttonSquare = new GameButton { area = (322, 1566, 150, 150), Children = [square] },
        buttonTall = new GameButton { area = (488, 1566, 150, 150), Children = [tall] },
        shareButton = new GameButton { area = (664, 1566, 376, 150), look = "green", symbol = "share/white" },
        backButton = new GameButton { area = (26, 26, 100, 100), look = "blue", symbol = "back/white" },
        flashCurtain,
    ];

    public string caption { set => speech.text = value; }
    public void InitStrings() => shareButton.label = LM.Get("UI_SHARE");

    public void Show(TeamPortrait.View view, bool isTall)
    {
        (square.isChosen, tall.isChosen) = (!isTall, isTall);
        foreach (var old in screenshotParent.Children.ToArray()) old.Destroy();
        var (width, height) = TeamPortrait.GetSize(isTall);
        screenshotParent.sizeDelta = new(width, height);
        screenshotParent.Add(new TeamPortrait(view, isTall));
        Drop(isTall ? TALL_ZOOM : ZOOM);
    }

    /// <summary>The camera flashes, and what it took falls onto the table.</summary>
    void Drop(float zoom)
    {
        flashCurtain.active = true;
        flashCurtain.alpha = 1;
        Tweens.Kill(flashCurtain);
        flashCurtain.FadeTo(0, FLASH).SetEase(Ease.InCubic).OnComplete(() => flashCurtain.active = false);
        Tweens.Kill(screenshotParent);
        screenshotParent.anchoredPosition = new(0, 130);
        screenshotParent.SetScale(1.6f * zoom);
        screenshotParent.rotation = 15;
        screenshotParent.ScaleTo(zoom, DROP).SetEase(Ease.InCubic);
        screenshotParent.RotateTo(REST, DROP).OnComplete(() => screenshotParent.ShakePosition(new(20), 0.3f, 20));
    }

    /// <summary>A square for a message, or a tall one for a wall.</summary>
    sealed class Format(bool isTall) : Element
    {
        public bool isChosen { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Card(box, isChosen);
            var shape = isTall ? Paints.Box(box.MidX - 25, box.MidY - 48, 50, 88) : Paints.Box(box.MidX - 36, box.MidY - 40, 72, 72);
            canvas.Round(shape, 10, Col.Ink);
            canvas.Round(shape.In(6), 5, isChosen ? Col.Gold : Col.Paper);
        }
    }
}
