using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A button that is either the chosen one of its row or not.</summary>
public sealed class ButtonStateChange : Element
{
    public ButtonStateChange()
    {
        gameButton = new GameButton { label = "" };
        gameButton.text!.style = Styles.Label;
        Add(gameButton);
    }

    public GameButton gameButton { get; }
    public Label text => gameButton.text!;
    public string spriteActive { get; set; } = "button/gold";
    public string spriteNotActive { get; set; } = "tab";
    public (SKColor active, SKColor notActive)? textColors { get; set; } = (Col.White, new(0xD6, 0xCE, 0xF7));

    protected override void Init() => DeactivateAnim();

    public void ActivateAnim() => Show(spriteActive, textColors?.active);
    public void DeactivateAnim() => Show(spriteNotActive, textColors?.notActive);

    void Show(string sprite, SKColor? color)
    {
        gameButton.raycastTarget.sprite = gameButton.spriteUp = sprite;
        gameButton.allowColorChangeDown = gameButton.allowColorChangeInteractable = false;
        if (color is { } c) text.color = c;
    }
}
