/*
 * Holds rules that a rift can carry. Many of them write to world.buffTotalEffect in Apply, so they
 * reach heroes and enemies through shared totals. Two others keep a timer and act once per second,
 * the charm filters narrow the draft in OnCharmDraft, and the last ones only pass a keyword and a
 * number to the base class. Additions and factors build on what the totals already hold, so these
 * must be reset between rounds of Apply or the effects would compound.
 */
namespace Vandrel.Simulation;

// Rules that change what holds for everybody, what is offered, or who comes.

public sealed class RiftEffectAllDamageBuff() : RiftEffect("ALL_DAMAGE_BUFF", 0.5f, Percent(FACTOR))
{
    const double FACTOR = 5;

    public override void Apply(World world, float dt)
    {
        world.buffTotalEffect.heroDamageFactor *= FACTOR;
        world.buffTotalEffect.enemyDamageFactor *= FACTOR;
    }
}

public sealed class RiftEffectCritChance() : RiftEffect("CRIT_CHANCE", 0.5f, Percent(ADD))
{
    const float ADD = 0.5f;
    public override void Apply(World world, float dt) => world.buffTotalEffect.critChanceAdd += ADD;
}

public sealed class RiftEffectEveryoneDodges() : RiftEffect("EVERYONE_DODGES", -0.25f, Percent(CHANCE))
{
    const float CHANCE = 0.25f;
    /// <summary>
    /// Assigned rather than added: it replaces a chance set earlier, and repeating it keeps 0.25.
    /// </summary>
    public override void Apply(World world, float dt) => world.buffTotalEffect.allUnitsDodgeChanceAdd = CHANCE;
}

public sealed class RiftEffectFastEnemies() : RiftEffect("FAST_ENEMIES", -1, Percent(ADD))
{
    const float ADD = 2;
    public override void Apply(World world, float dt) => world.buffTotalEffect.enemyAttackSpeedAdd += ADD;
}

public sealed class RiftEffectFastHeroAttackSpeed() : RiftEffect("HERO_ATTACK_SPEED", 0.3f, Percent(ADD))
{
    const float ADD = 1;
    public override void Apply(World world, float dt) => world.buffTotalEffect.heroAttackSpeedAdd += ADD;
}

public sealed class RiftEffectLongerRespawns() : RiftEffect("LONGER_RESPAWNS", -1.2f, Percent(ADD))
{
    const float ADD = 1;
    /// <summary>
    /// 1 + ADD doubles the time. Together with the shorter rule the factor is 2 * 0.1 = 0.2, in
    /// either order.
    /// </summary>
    public override void Apply(World world, float dt) => world.buffTotalEffect.reviveTimeFactor *= 1 + ADD;
}

/// <summary>
/// Percent gets the cut, 1 - 0.1 = 0.9, while Apply uses what is left, 0.1.
/// </summary>
public sealed class RiftEffectShorterRespawns() : RiftEffect("SHORTER_RESPAWNS", 1, Percent(1 - FACTOR))
{
    const float FACTOR = 0.1f;
    public override void Apply(World world, float dt) => world.buffTotalEffect.reviveTimeFactor *= FACTOR;
}

public sealed class RiftEffectLongerUltimateCD() : RiftEffect("LONGER_COOLDOWNS", -1.2f, Percent(ADD))
{
    const float ADD = 1;
    public override void Apply(World world, float dt) => world.buffTotalEffect.heroUltiCooldownMaxFactor *= 1 + ADD;
}

public sealed class RiftEffectShorterUltimateCD() : RiftEffect("SHORTER_COOLDOWNS", 1, Percent(1 - FACTOR))
{
    const float FACTOR = 0.1f;
    public override void Apply(World world, float dt) => world.buffTotalEffect.heroUltiCooldownMaxFactor *= FACTOR;
}

public sealed class RiftEffectNoGoldDrop() : RiftEffect("NO_GOLD_DROP", -1.5f)
{
    public override void Apply(World world, float dt) => world.buffTotalEffect.noGoldDrop = true;
}

public sealed class RiftEffectRegeneration() : RiftEffect("REGEN", 0.3f, Percent(AMOUNT))
{
    const double AMOUNT = 0.02;

    public override void Apply(World world, float dt)
    {
        world.buffTotalEffect.enemiesRegenAdd += AMOUNT;
        world.buffTotalEffect.heroesRegenAdd += AMOUNT;
    }
}

/// <summary>Each second of the fight charges one of the charms.</summary>
public sealed class RiftEffectCharmsProgress() : RiftEffect("CHARM_PROGRESS", 1, Percent(ADD))
{
    const float ADD = 0.1f;
    float timer;

    public override void Apply(World world, float dt)
    {
        // The timer stands still outside a fight and keeps its fraction for the next one.
        if (!IsFighting(world) || world.activeChallenge is not ChallengeRift rift) return;
        // A long step is paid in full: timer 0.3 and dt 2.5 make 2.8, so two draws and 0.8 left. A
        // second passes unused when no charm can be charged.
        for (timer += dt; timer >= 1; timer--)
            if (rift.GetCharmsThatAreNotAlwaysActive() is { Count: > 0 } charms) world.random.GetRandomListElement(charms).AddProgress(ADD);
    }
}

/// <summary>The longer a hero waits for an upgrade, the cheaper it gets.</summary>
public sealed class RiftEffectUpgradeCostReduction() : RiftEffect("UPGRADE_COST_REDUCTION", 3, Percent(REDUCTION))
{
    const double REDUCTION = 0.05;
    float timer;

    public override void Apply(World world, float dt)
    {
        // Runs outside fights too. The cut is stored on the hero and compounds at 0.95 per second,
        // so after 10 seconds the multiplier is about 0.6 of what it was.
        for (timer += dt; timer >= 1; timer--)
            foreach (var hero in world.heroes) hero.costMultiplier *= 1 - REDUCTION;
    }
}

public abstract class RiftEffectCharmFilter(string keyWord, CharmType type) : RiftEffect(keyWord, -0.2f)
{
    /// <summary>
    /// Builds a new list and leaves the given one alone. The result may be empty, and passing it
    /// through a filter of another type would leave nothing.
    /// </summary>
    public override List<CharmEffectData> OnCharmDraft(List<CharmEffectData> list) => list.FindAll(charm => charm.BaseData.charmType == type);
}

public sealed class RiftEffectOnlyAttackCharms() : RiftEffectCharmFilter("ONLY_ATTACK_CHARMS", CharmType.Attack);
public sealed class RiftEffectOnlyDefenseCharms() : RiftEffectCharmFilter("ONLY_DEFENSE_CHARMS", CharmType.Defense);
public sealed class RiftEffectOnlyUtilityCharms() : RiftEffectCharmFilter("ONLY_UTILITY_CHARMS", CharmType.Utility);

// These only say what the gate's builder did.

public class RiftEffectBoss(string keyWord) : RiftEffect(keyWord, -0.5f)
{
    /// <summary>
    /// A derived boss rule brings its own keyword yet still matches a type test for RiftEffectBoss.
    /// </summary>
    public RiftEffectBoss() : this("BOSS") { }
}

public sealed class RiftEffectWiseSnakeBoss() : RiftEffectBoss("WISE_SNAKE_BOSS");
public sealed class RiftEffectTreasureChests() : RiftEffect("ENEMIES_ARE_TREASURE_CHESTS", 3);
public sealed class RiftEffectCurse() : RiftEffect("CURSED_GATE", 0);
