using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

// What all elements share.
public sealed partial class UiManager
{
    public const float MinSecondsToAllowButtonClickEvent = 0.1f;
    const float DOUBLE_CLICK = 0.2f;

    public UiManager() => canvas = new() { owner = this };

    public UiCanvas canvas { get; }

    /// <summary>What the screens want to be heard in this frame.</summary>
    public List<SoundEvent> sounds { get; } = [];

    /// <summary>One click may not reach two buttons: none answers for a moment after another did.</summary>
    public float secondsSinceLastButtonClick { get; set; } = MinSecondsToAllowButtonClickEvent;

    /// <summary>A click has turned the page. If it was half of a double click, the other half isn't meant for what lies there now.</summary>
    public bool isJustTurned => realTime - turned < DOUBLE_CLICK;
    double turned = -DOUBLE_CLICK;

    /// <summary>For a button that goes when it is clicked, and where another is then.</summary>
    public void IgnoreEcho() => turned = realTime;

    /// <summary>For one frame after the program was away: nothing is held any more.</summary>
    public bool resetButtonStates { get; set; }

    /// <summary>The active mode's own kind of gold, for every screen that shows a price.</summary>
    public string spriteGoldIcon { get; set; } = "coin/gold";

    /// <summary>Seconds of all frames, whatever the battle's time does.</summary>
    public double realTime { get; private set; }

    public void AddUiSound(string clip) => sounds.Add(new SoundEventUiSimple(clip, 1));

    /// <summary>Once after the start: a worker paints what the player may open later.</summary>
    public Task PrepareScreens() => canvas.PrepareHidden();

    /// <summary>After the screens have said what there is to see.</summary>
    public void UpdateElements(float dt)
    {
        secondsSinceLastButtonClick += dt;
        realTime += dt;
        canvas.Step(dt);
        resetButtonStates = false;
    }
}
