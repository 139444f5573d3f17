/*
 * Sorts the touches of a frame into new taps, which hit what they touch, and held positions, which
 * only collect. A touch that began on a screen never counts for the field, even when it slides
 * off. Accepted taps raise a chance of losing the next, which slows automatic clicking.
 */
using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Touches on the battlefield.</summary>
public sealed partial class Main
{
    readonly Taps taps = new();
    readonly HashSet<int> touchesStartedOnUi = [];
    readonly Random tapRandom = new();

    /// <summary>The chance that the next tap is lost. It grows with taps faster than fingers, and passes at once.</summary>
    float autoClickerDetection;

    bool IsPositionOnUi(Vector2 pixel) => uiManager.canvas.IsPointerOverUi(pixel);

    Vector3 ToField(Vector2 pixel) => BattleCamera.ToField(pixel / uiManager.canvas.pixelsPerUnit);

    void UpdateTaps()
    {
        taps.Reset();
        foreach (var touch in input.touches)
        {
            if (touch.phase is TouchPhase.Ended or TouchPhase.Canceled) continue;
            var isOnUi = IsPositionOnUi(touch.position);
            if (touch.phase != TouchPhase.Began)
            {
                if (!isOnUi && !touchesStartedOnUi.Contains(touch.id)) taps.AddOldSimPos(BattleCamera.BringBack(ToField(touch.position)));
                continue;
            }
            // Ids can come again, so the mark of an earlier touch has to go before this one is
            // judged.
            touchesStartedOnUi.Remove(touch.id);
            if (isOnUi) touchesStartedOnUi.Add(touch.id);
            else if (tapRandom.NextSingle() >= autoClickerDetection)
            {
                var finger = ToField(touch.position);
                taps.AddNewSimPos(renderManager.GetTouched(finger));
                // What lies around is collected where the finger is.
                taps.AddOldSimPos(BattleCamera.BringBack(finger));
                sim.profile.stats.OnTap();
                uiManager.Get<Guide>().OnFieldTapped();
                if (autoClickerDetection < 1) autoClickerDetection += 0.2f;
            }
        }
        // A tap adds 0.2 and a frame takes 0.1. One tap in every second frame stays level, while
        // one in each frame gains 0.1 per accepted tap.
        autoClickerDetection = Math.Max(0, autoClickerDetection - 0.1f);
    }
}
