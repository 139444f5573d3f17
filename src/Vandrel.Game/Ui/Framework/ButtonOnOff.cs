using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>A switch. Screens set <see cref="isOn"/>; look and sound follow.</summary>
public sealed class ButtonOnOff : VndBehaviour
{
    readonly Toggle knob = new() { touchable = false };
    bool wasOn;
    double updateTime = double.NegativeInfinity;

    public ButtonOnOff()
    {
        gameButton = new GameButton { deltaScaleOnDown = 0, touchMargin = 12 };
        gameButton.face.Add(knob);
        Add(gameButton);
    }

    public GameButton gameButton { get; }
    public bool isOn { get; set; }

    protected override void Init()
    {
        wasOn = isOn;
        knob.isOn = isOn;
    }

    protected override void Update(float dt)
    {
        knob.isOn = isOn;
        // A page that opens shows what is set. Only what changes before the player's eyes moves and sounds.
        if (manager.realTime - updateTime > 10 * dt) Tweens.Complete(knob);
        else if (isOn != wasOn) manager.AddUiSound(isOn ? "uiToggleOn" : "uiToggleOff");
        wasOn = isOn;
        updateTime = manager.realTime;
    }
}
