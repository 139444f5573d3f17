/*
 * Fills a set of elements, handed over by the page that owns them, with the values of one trinket.
 * Show writes the whole state on each call, while PlayUpgraded only animates the picture and the
 * level plate.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Whatever tells about one trinket. Each page places the elements in its own way.</summary>
sealed class TrinketDetails(TrinketUi picture, LevelPlate textLevel, ButtonUpgradeAnim buttonUpgrade, Chip imageMax, GameButton buttonPin,
    PanelTrinketEffect[] effects)
{
    public void InitStrings()
    {
        buttonUpgrade.textDown.text = LM.Get("UI_UPGRADE");
        imageMax.text = LM.Get("UI_MAX");
        foreach (var effect in effects) effect.InitStrings();
    }

    public void Show(Trinket trinket, bool canUpgrade, bool isPinned)
    {
        picture.Init(trinket);
        textLevel.level = trinket.GetTotalLevel();
        buttonUpgrade.textUp.text = GameMath.GetDoubleString(Trinket.GetUpgradeCost(trinket.GetTotalLevel()));
        buttonUpgrade.gameButton.interactable = canUpgrade;
        // The upgrade button and the MAX chip exclude each other: a capped trinket shows just the
        // chip.
        buttonUpgrade.active = !trinket.IsCapped();
        imageMax.active = trinket.IsCapped();
        buttonPin.look = isPinned ? "gold" : "blue";
        foreach (var effect in effects) effect.Show(trinket, canUpgrade);
    }

    public void PlayUpgraded(float seconds)
    {
        foreach (var part in (Element[])[picture, textLevel])
        {
            // A second upgrade may come while the parts are still scaled, so both start again from
            // 1.
            Tweens.Kill(part);
            part.SetScale(1);
            // The time is for one way: 0.2 seconds up and 0.2 back make 0.4.
            Tweens.Sequence().Append(part.ScaleTo(1.2f, seconds).SetEase(Ease.InBack))
                .Append(part.ScaleTo(1, seconds).SetEase(Ease.OutBack)).SetTarget(part).Play();
        }
    }
}
