/*
 * Applies the player's choices about heroes, their skins, gear and runes. Heroes, skins and runes
 * are mostly named by id and looked up when the command runs, while skill and gear upgrades hold
 * the object itself. The skin commands check the id themselves, and purchases go through the Try
 * methods of the simulator.
 */
namespace Vandrel.Simulation;

public sealed class UiCommandNewHeroIconSelected(string heroId) : UiCommand
{
    public override void Apply(Simulator sim) => sim.OnNewHeroIconSelected(heroId);
}

public sealed class UiCommandBuyNewHero(string heroId) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryBuyNewHero(heroId);
}

/// <param name="branchIndex">Below 0 it is the ultimate.</param>
public sealed class UiCommandUpgradeSkill(Hero hero, int branchIndex, int skillIndex) : UiCommand
{
    public override void Apply(Simulator sim) => sim.activeWorld.TryUpgradeSkill(hero, branchIndex, skillIndex);
}

public sealed class UiCommandUpgradeGear(Gear gear) : UiCommand
{
    public override void Apply(Simulator sim) => sim.TryUpgradeGear(gear);
}

/// <summary>A hero that evolves puts on the skin of the new level.</summary>
public sealed class UiCommandEvolveHero(string heroId) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        sim.TryEvolveHero(heroId);
        // The level is read after the attempt; read before, it would give the skin of the old
        // level.
        var hero = sim.GetHeroDataBase(heroId);
        hero.equippedSkin = sim.GetHeroEvolveSkin(heroId, hero.evolveLevel);
    }
}

public sealed class UiCommandBuyHeroSkin(int skinId) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // An unknown id throws instead of being ignored; so does any id while allSkins is empty.
        if (sim.allSkins.All(skin => skin.id != skinId)) throw new KeyNotFoundException($"skin with id: {skinId} not found");
        // Said twice, it is done once.
        if (!sim.IsSkinBought(skinId)) sim.TryBuySkin(skinId);
    }
}

public sealed class UiCommandChangeHeroSkin(int skinId, string heroId, bool random) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        var hero = sim.GetHeroDataBase(heroId);
        // Searches only the bought skins, so one not yet owned throws as well. The throw comes
        // before either assignment, and the hero keeps both its skin and its random setting.
        hero.equippedSkin = sim.boughtSkins.Find(skin => skin.id == skinId)
            ?? throw new KeyNotFoundException($"skin with id: {skinId} for hero: {heroId} not found");
        hero.randomSkinsEnabled = random;
    }
}

/// <summary>The player has seen a new skin.</summary>
public sealed class UiCommandSkinSelected(int skinId) : UiCommand
{
    public override void Apply(Simulator sim)
    {
        // Unlike in the commands above, an unknown id is ignored. A skin whose requirement isn't
        // met stays new, so looking at it early doesn't use up the mark.
        if (sim.allSkins.Find(skin => skin.id == skinId) is { } skin && skin.IsUnlockRequirementSatisfied(sim)) skin.isNew = false;
    }
}

public sealed class UiCommandRuneUse(string runeId) : UiCommand
{
    public override void Apply(Simulator sim) => sim.runes.TryUseRune(sim.runes.GetRune(runeId));
}

public sealed class UiCommandRuneRemove(string runeId) : UiCommand
{
    public override void Apply(Simulator sim) => sim.runes.TryRemoveRune(sim.runes.GetRune(runeId));
}
