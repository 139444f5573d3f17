/*
 * Switches a button between a golden, white-lettered look and a plain tab look whenever
 * ActivateAnim or DeactivateAnim is called. Init chooses the plain look, so a choice made before
 * Init is lost.
 */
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

    protected override void Init() => DeactivateAnim();

    public void ActivateAnim() => Show("button/gold", Col.White);
    public void DeactivateAnim() => Show("tab", new(0xD6, 0xCE, 0xF7));

    void Show(string sprite, SKColor color)
    {
        gameButton.raycastTarget.sprite = gameButton.spriteUp = sprite;
        // The colours set here are meant to stand, so the button's own tinting for pressed and
        // disabled is switched off.
        gameButton.allowColorChangeDown = gameButton.allowColorChangeInteractable = false;
        text.color = color;
    }
}
