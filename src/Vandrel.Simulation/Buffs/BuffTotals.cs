/*
 * Running totals into which buffs write their share of a step, one set for a unit and one for the
 * battle. Init has to run before anything is applied: a new object holds 0 in its factors too, and
 * a product that begins at 0 stays 0. After that, the ApplyStats of each buff multiplies into a
 * factor or adds to a sum, and the finished numbers are read from the fields. The list of cost
 * reductions is filled by BuffHelp.ReduceUpgradeCost and answers IsUpgradeCheapest.
 */
namespace Vandrel.Simulation;

/// <summary>What all buffs of one unit add up to in this step. Rebuilt every step.</summary>
public sealed class BuffTotalUnitEffect
{
    /// <summary>
    /// The net of haste and slowing, so it may be negative: +0.2 and -0.5 leave -0.3.
    /// BuffDataDirtyFighter takes a target for slowed when this is below 0, so a slow that is
    /// outweighed by haste doesn't count.
    /// </summary>
    public float attackSpeedAdd;
    public float attackSpeedFactor;
    /// <summary>
    /// Begins at 1 but is added to, so bonuses don't compound: two of 0.25 give 1.5, not 1.5625.
    /// </summary>
    public double damageAddFactor;
    public double damageMulFactor;
    public double damageTEFactor;
    public double damageAreaFactor;
    public float damageAreaRFactor;
    public float missChanceFactor;
    public float missChanceAdd;
    public float critChanceAdd;
    public double critFactorAdd;
    public double healthMaxFactor;
    public double healthMaxFactorTE;
    public double healthRegenAdd;
    /// <summary>
    /// Multiplied by each protection or weakness: 0.8 twice leaves 0.64 of the damage.
    /// </summary>
    public double damageTakenFactor;
    public float dodgeChanceAdd;
    public float tauntAdd;
    public float reviveDurFactor;
    /// <summary>
    /// Each reduction takes its part of what the others left: 0.1 and 0.2 give 0.9 * 0.8 = 0.72,
    /// not 0.7.
    /// </summary>
    public double upgradeCostFactor;
    public double upgradeCostFactorTE;
    public float reloadSpeedAdd;
    public int weaponLoadAdd;
    public float skillCoolFactor;
    public float ultiCoolFactor;
    public double dropGoldFactor;
    public int totemChargeReqAdd;
    public float totemHeatFactor;
    public float totemHeatMaxAdd;
    public float totemCoolFactor;
    public float totemOverCoolFactor;
    public float totemIceManaMaxFactor;
    public float totemIceManaGatherSpeedFactor;
    public float totemIceManaUseSpeedFactor;
    public float totemIceShardReqManaFactor;
    public float heatMaxFactor;
    public float heatOvercoolFactor;
    public bool totemHasShotAuto;
    public float totemIceManaSpendSpeedFactor;
    public float reviveSpeedFactor;
    public bool totemEarthMeteoriteAuto;
    public float totemEarthDurationAdd;
    public float totemEarthTapRecharge;
    public bool totemEarthMeteoriteTap;

    /// <summary>One entry from each cost reduction: whether it is as large as it can get.</summary>
    public readonly List<bool> maxCostReductionReached = [];

    /// <summary>Waiting longer makes the next upgrade no cheaper.</summary>
    public bool IsUpgradeCheapest() => maxCostReductionReached.Count > 0 && !maxCostReductionReached.Contains(false);

    /// <summary>Factors become 1, additions 0.</summary>
    public void Init()
    {
        // A field that is missing here would carry its value into the next step, and a factor
        // would then grow or shrink with every step. The chains are split by type because an
        // assignment passes its own type on, and a double can't go into a float without a cast.
        attackSpeedFactor = damageAreaRFactor = missChanceFactor = reviveDurFactor = skillCoolFactor = ultiCoolFactor =
            totemHeatFactor = totemCoolFactor = totemOverCoolFactor = totemIceManaMaxFactor = totemIceManaGatherSpeedFactor =
            totemIceManaUseSpeedFactor = totemIceShardReqManaFactor = heatMaxFactor = heatOvercoolFactor =
            totemIceManaSpendSpeedFactor = reviveSpeedFactor = 1;
        damageAddFactor = damageMulFactor = damageTEFactor = damageAreaFactor = healthMaxFactor = healthMaxFactorTE =
            damageTakenFactor = upgradeCostFactor = upgradeCostFactorTE = dropGoldFactor = 1;
        attackSpeedAdd = missChanceAdd = critChanceAdd = dodgeChanceAdd = tauntAdd = reloadSpeedAdd = totemHeatMaxAdd =
            totemEarthDurationAdd = totemEarthTapRecharge = 0;
        critFactorAdd = healthRegenAdd = 0;
        weaponLoadAdd = totemChargeReqAdd = 0;
        totemHasShotAuto = totemEarthMeteoriteAuto = totemEarthMeteoriteTap = false;
        // A false left from an earlier step would keep IsUpgradeCheapest false even after all
        // reductions have reached their limit.
        maxCostReductionReached.Clear();
    }
}

/// <summary>What the buffs of all units, the boosts and the challenge's rules add up to for the whole battle. Rebuilt every step.</summary>
public sealed class BuffTotalWorldEffect
{
    public double heroHealthMaxFactorTE;
    public double heroHealthMaxFactor;
    public double goldFactor;
    public double goldFactorTE;
    public double goldChestFactor;
    public float chestChanceAdd;
    public double heroDamageFactor;
    public double heroDamageFactorTE;
    public double heroDamageTakenFactor;
    public double heroHealFactor;
    public float heroSkillCoolFactor;
    public float heroUltiCoolFactor;
    public float heroUltiCooldownMaxFactor;
    /// <summary>
    /// Starts at 0 like the additions, though its name doesn't say so.
    /// </summary>
    public float heroMissChance;
    public double ringDamageAdd;
    public double ringDamageFactor;
    public double ringDamageEvolveFactor;
    public double ringDamageTEFactor;
    public double goldBoostFactor;
    public float critChanceAdd;
    /// <summary>
    /// Starts at 1 like the factors, so 1 is the neutral value and not 0.
    /// </summary>
    public float reviveSpeed;
    public float reviveTimeFactor;
    public double upgradeCostFactorTE;
    public double damageNonCritFactor;
    public float allUnitsDodgeChanceAdd;
    public bool noGoldDrop;
    public float enemyAttackSpeedAdd;
    public float enemyAttackSpeedFactor;
    public double enemyDamageFactor;
    public double enemiesRegenAdd;
    public double heroesRegenAdd;
    /// <summary>
    /// Starts at 0 in each rebuild, so a rule that sets it has to do so again in every step.
    /// </summary>
    public float constantHeroReviveTime;
    public float heroAttackSpeedAdd;
    public float heroAttackSpeedFactor;
    public float timeUpdateFactor;
    public double upgradeCostFactor;
    public float charmSelectionTimerFactor;

    /// <summary>Factors become 1, additions 0.</summary>
    public void Init()
    {
        // Same rule as for a unit's totals: a new field needs its neutral value in the chain of
        // its own type, or it keeps what the last step left.
        heroHealthMaxFactorTE = heroHealthMaxFactor = goldFactor = goldFactorTE = goldChestFactor = heroDamageFactor =
            heroDamageFactorTE = heroDamageTakenFactor = heroHealFactor = ringDamageFactor = ringDamageEvolveFactor =
            ringDamageTEFactor = goldBoostFactor = upgradeCostFactorTE = damageNonCritFactor = enemyDamageFactor = upgradeCostFactor = 1;
        heroSkillCoolFactor = heroUltiCoolFactor = heroUltiCooldownMaxFactor = reviveSpeed = reviveTimeFactor =
            enemyAttackSpeedFactor = heroAttackSpeedFactor = timeUpdateFactor = charmSelectionTimerFactor = 1;
        chestChanceAdd = heroMissChance = critChanceAdd = allUnitsDodgeChanceAdd = enemyAttackSpeedAdd = constantHeroReviveTime =
            heroAttackSpeedAdd = 0;
        ringDamageAdd = enemiesRegenAdd = heroesRegenAdd = 0;
        noGoldDrop = false;
    }
}
