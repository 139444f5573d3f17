using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Copies of a charm, on the way to its next level. The last level needs none.</summary>
public sealed class CopyBar : Bar
{
    public static int GetNeeded(CharmEffectData charm) =>
        charm.IsMaxed() ? 0 : CharmEffectData.GetNeededDuplicateToLevelUpFromLevel(Math.Max(0, charm.level));

    public void Show(int copies, int needed)
    {
        active = needed > 0;
        if (active) (value, text, color) = (copies / (float)needed, $"{copies}/{needed}", copies >= needed ? Col.Green : Col.Gold.Shade(0.2f));
    }

    /// <summary>What came out of a pack arrives.</summary>
    public ValueTween Count(PackCard.View card) =>
        Tweens.To(() => 0f, share => Show(card.before + (int)MathF.Round(share * card.count), card.needed), 1, 0.4f);
}
