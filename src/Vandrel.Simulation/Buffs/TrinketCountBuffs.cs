/*
 * Each buff overrides one event hook of BuffData and answers it with buff.CountForTrinket(), so
 * the hook alone decides which deed is counted. The classes hold no state of their own; the count
 * is reached through the Buff passed in. Two of them test the event first.
 */
namespace Vandrel.Simulation;

// Buffs that count deeds for the upgrade of a trinket.

public sealed class BuffDataTrinketKill : BuffData
{
    public override void OnKilled(Buff buff, UnitHealthy killed) => buff.CountForTrinket();
}

public sealed class BuffDataTrinketEpicBoss : BuffData
{
    public override void OnKilled(Buff buff, UnitHealthy killed)
    {
        // The type test comes first because IsEpic is asked of an Enemy; a killed unit of another
        // type counts nothing.
        if (killed is Enemy enemy && enemy.IsEpic()) buff.CountForTrinket();
    }
}

public sealed class BuffDataTrinketAttack : BuffData
{
    /// <summary>
    /// Neither the target nor the amount is looked at, so every call counts.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) => buff.CountForTrinket();
}

public sealed class BuffDataTrinketCritAttack : BuffData
{
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (damage.isCrit) buff.CountForTrinket();
    }
}

public sealed class BuffDataTrinketTakeDamage : BuffData
{
    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage) => buff.CountForTrinket();
}

public sealed class BuffDataTrinketCastSpell : BuffData
{
    public override void OnCastSpellSelf(Buff buff, Skill skill) => buff.CountForTrinket();
}

public sealed class BuffDataTrinketDie : BuffData
{
    public override void OnDeathSelf(Buff buff) => buff.CountForTrinket();
}

public sealed class BuffDataTrinketUpgrade : BuffData
{
    public override void OnUpgradedSelf(Buff buff) => buff.CountForTrinket();
}

public sealed class BuffDataTrinketStage : BuffData
{
    public override void OnNewStage(Buff buff) => buff.CountForTrinket();
}
