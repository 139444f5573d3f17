/*
 * Turns a unit's base data and its bonuses into final combat numbers, with one update method for
 * heroes, one for enemies and one for the ring. Each method overwrites the fields that matter to
 * its kind and leaves the rest as they were, so an instance should stay with one kind of unit.
 * Nothing accumulates between calls: results are computed afresh from the arguments, and a changed
 * buff shows after the next update. Additive bonuses are mostly summed before the factors multiply
 * them.
 */
namespace Vandrel.Simulation;

/// <summary>
/// The numbers that a unit fights with in this step, out of its own data, its buffs (u), the buffs of the whole battle (w) and the lasting
/// bonuses (b). Everything else reads only these.
/// </summary>
public sealed class UnitStatCache
{
    /// <summary>
    /// Applied after the factors, so no combination of revive bonuses brings a hero back sooner
    /// than this.
    /// </summary>
    const float MIN_REVIVE_DUR = 8;

    public float attackSpeed, damageAreaRFactor, missChance, critChance, dodgeChance, reviveDur, skillCoolFactor, reloadSpeed;
    public double damage, damageAreaFactor, critFactor, healthMax, healthRegen, damageTakenFactor, goldToDrop, upgradeCostFactor;
    /// <summary>
    /// Among the update methods only UpdateEnemy writes these two; on a hero or totem they keep
    /// their default of 0.
    /// </summary>
    public double extraDamageTakenFromHeroesFactor, extraDamageTakenFromRingFactor;
    public int weaponLoadExtra, totemChargeReq;
    /// <summary>
    /// None of the update methods touches the totem fields here and below, so values put there by
    /// other code survive a refresh.
    /// </summary>
    public float totemHeatMax, totemHeatPerFire, totemCoolSpeed, totemOverCoolSpeed;
    public float totemIceManaMax, totemIceManaGatherSpeed, totemIceManaUseSpeed, totemIceShardReqMana;

    /// <summary>The ring's damage apart: what buffs add flatly, and what grows with it.</summary>
    public double damageAdded, damageNonAdded;

    public void UpdateHero(HeroData d, BuffTotalUnitEffect u, BuffTotalWorldEffect w, UniversalTotalBonus b, ChallengeUpgradesTotal c,
        int attackers, int defenders)
    {
        // The 1 is the base speed to which bonuses are added before multiplying: adds of 0.2 and
        // 0.3 with one factor of 1.5 give 2.25.
        attackSpeed = (u.attackSpeedAdd + 1 + w.heroAttackSpeedAdd) * w.heroAttackSpeedFactor * u.attackSpeedFactor;
        // The general and the hero damage factor both count from 1, so they are joined by adding
        // their gains: 1.5 and 1.2 give 1.7, not 1.8. damageNonCritFactor is multiplied in here
        // and divided out of critFactor below, so the two lines must change together.
        damage = d.damage * c.heroDamageFactor * u.damageAddFactor * u.damageMulFactor * u.damageTEFactor * w.heroDamageFactor * w.heroDamageFactorTE
            * b.gearDamageFactor * (b.damageFactor + b.damageHeroFactor - 1) * b.charmDamageFactor * b.mineDamageFactor * w.damageNonCritFactor
            * b.damageHeroNonSkillFactor * b.GetDamageFactorForCurrentAttackersInTeam(attackers);
        healthMax = d.healthMax * c.healthFactor * u.healthMaxFactor * u.healthMaxFactorTE * b.gearHealthFactor * b.healthHeroFactor * b.charmHealthFactor
            * b.mineHealthFactor * w.heroHealthMaxFactorTE * w.heroHealthMaxFactor * b.GetHealthFactorForCurrentDefendersInTeam(defenders);
        upgradeCostFactor = b.costHeroUpgradeFactor * u.upgradeCostFactor * u.upgradeCostFactorTE * w.upgradeCostFactor * w.upgradeCostFactorTE;
        damageAreaFactor = u.damageAreaFactor;
        damageAreaRFactor = u.damageAreaRFactor;
        // The factor scales the hero's own chance and not the additions: 0.2 halved, plus 0.1 and
        // 0.05, gives 0.25. The sum isn't limited to 1 here.
        missChance = d.GetMissChance() * u.missChanceFactor + u.missChanceAdd + w.heroMissChance;
        critChance = d.critChance + u.critChanceAdd + b.critChanceHeroAdd + w.critChanceAdd;
        // Critical hits don't gain from what only strengthens the others.
        critFactor = (d.critFactor + u.critFactorAdd + b.critFactorHeroAdd) / w.damageNonCritFactor;
        healthRegen = (d.healthRegen + u.healthRegenAdd + w.heroesRegenAdd) * w.heroHealFactor;
        damageTakenFactor = d.damageTakenFactor * u.damageTakenFactor * w.heroDamageTakenFactor;
        dodgeChance = d.dodgeChance + u.dodgeChanceAdd + w.allUnitsDodgeChanceAdd;
        // A constant above zero replaces the hero's own duration, but the factors and the minimum
        // still apply: a constant of 5 with neutral factors ends at 8.
        var baseRevive = w.constantHeroReviveTime > 0 ? w.constantHeroReviveTime : d.durRevive;
        reviveDur = Math.Max(MIN_REVIVE_DUR, w.reviveTimeFactor * b.reviveTimeFactor * u.reviveDurFactor * baseRevive);
        skillCoolFactor = u.skillCoolFactor * w.heroSkillCoolFactor;
        reloadSpeed = u.reloadSpeedAdd + 1;
        weaponLoadExtra = u.weaponLoadAdd;
    }

    public void UpdateEnemy(EnemyData d, BuffTotalUnitEffect u, BuffTotalWorldEffect w, UniversalTotalBonus b, int supporters, bool isBoss)
    {
        attackSpeed = (u.attackSpeedAdd + 1 + w.enemyAttackSpeedAdd) * u.attackSpeedFactor * w.enemyAttackSpeedFactor;
        damageAreaFactor = u.damageAreaFactor;
        damageAreaRFactor = u.damageAreaRFactor;
        critChance = d.critChance + u.critChanceAdd;
        critFactor = d.critFactor + u.critFactorAdd;
        healthRegen = d.healthRegen + u.healthRegenAdd + w.enemiesRegenAdd;
        damageTakenFactor = d.damageTakenFactor * u.damageTakenFactor;
        dodgeChance = d.dodgeChance + u.dodgeChanceAdd + w.allUnitsDodgeChanceAdd;
        missChance = d.GetMissChance() * u.missChanceFactor + u.missChanceAdd;
        extraDamageTakenFromHeroesFactor = b.extraDamageTakenFromHeroesFactor;
        extraDamageTakenFromRingFactor = b.extraDamageTakenFromRingFactor;

        // The world's enemy damage factor belongs to the second branch, so it leaves bosses
        // untouched.
        damage = d.damage * u.damageAddFactor * u.damageMulFactor * u.damageTEFactor * (isBoss ? b.damageBossFactor
            : w.enemyDamageFactor * b.damageEnemyFactor);
        healthMax = d.healthMax * u.healthMaxFactor * (isBoss ? b.healthBossFactor : b.healthEnemyFactor);
        goldToDrop = d.goldToDrop * u.dropGoldFactor * b.goldFactor * b.gearGoldFactor * b.charmGoldFactor * b.mineGoldFactor
            * (isBoss ? b.goldBossFactor : b.goldEnemyFactor) * b.GetGoldFactorForCurrentSupportersInTeam(supporters);
    }

    public void UpdateTotem(TotemData d, BuffTotalUnitEffect u, BuffTotalWorldEffect w, UniversalTotalBonus b, ChallengeUpgradesTotal c)
    {
        attackSpeed = (u.attackSpeedAdd + 1) * u.attackSpeedFactor;
        damageNonAdded = d.damage * c.totemDamageFactor * u.damageAddFactor * u.damageMulFactor * w.ringDamageFactor * w.ringDamageEvolveFactor
            * w.ringDamageTEFactor * b.gearDamageFactor * (b.damageFactor + b.damageTotemFactor - 1) * b.mineDamageFactor * w.damageNonCritFactor;
        // The flat part takes two of the ring's factors but not gear, mine, unit buffs or
        // evolution. Keeping it apart from damageNonAdded lets readers tell which share grows with
        // those.
        damageAdded = w.ringDamageAdd * w.ringDamageTEFactor * w.ringDamageFactor;
        damage = damageNonAdded + damageAdded;
        damageAreaFactor = u.damageAreaFactor;
        damageAreaRFactor = u.damageAreaRFactor;
        critChance = d.critChance + u.critChanceAdd + b.critChanceTotemAdd + w.critChanceAdd;
        critFactor = (d.critFactor + u.critFactorAdd + b.critFactorTotemAdd) / w.damageNonCritFactor;
        upgradeCostFactor = b.costTotemUpgradeFactor * u.upgradeCostFactor * w.upgradeCostFactorTE;
    }
}
