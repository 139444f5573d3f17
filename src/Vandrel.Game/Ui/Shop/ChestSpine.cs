using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A chest that knows what it is worth.</summary>
public sealed class ChestSpine : SkeletonGraphic
{
    public ChestSpine() => art = Graphics.current.Character("guides/lootchest");

    /// <summary>It falls from above the window.</summary>
    protected override float bleed => 1400 * zoom;

    public void SetSkin(ShopPack shopPack) =>
        skin = shopPack switch { ShopPackLootpackRare => "rare", ShopPackLootpackEpic => "epic", ShopPackTrinket => "trinket", _ => "common" };

    /// <summary>Rattles now and then if it may be opened at once.</summary>
    public bool isImpatient
    {
        set
        {
            var name = value ? "idle" : "rest";
            if (currentAnimation != name) SetAnimation(name, true);
        }
    }

    public void Spawn() => Play("spawn", "rest");
    public void Open() => Play("openning", "open");
    
    /// <param name="isLast">Nobody shows what isn't there any more.</param>
    public void NewItemAppears(bool isLast) => Play("release", isLast ? "empty" : "open");

    void Play(string name, string after)
    {
        SetAnimation(name, false);
        AddAnimation(after, true);
    }
}
