namespace Vandrel.Simulation;

// Buffs that only change numbers of their carrier.

/// <summary>Strikes and reloads faster, or slower when negative.</summary>
public sealed class BuffDataAttackSpeed : BuffData
{
    public float attackSpeedAdd, reloadSpeedAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.attackSpeedAdd += attackSpeedAdd;
        totalEffect.reloadSpeedAdd += reloadSpeedAdd;
    }
}

/// <summary>Multiplies the speed of attacks.</summary>
public sealed class BuffDataAttackSpeedFactor : BuffData
{
    public float attackSpeedFactor;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.attackSpeedFactor *= attackSpeedFactor;
}

/// <summary>Hits harder and faster while the rage lasts.</summary>
public sealed class BuffDataAnger : BuffData
{
    public double damageFactor;
    public float attackSpeedFactor;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.damageAddFactor += damageFactor;
        totalEffect.attackSpeedAdd += attackSpeedFactor;
        if (buff.by.GetId() == HeroIds.THOUR) buff.world.Did(Deed.BellylarfAnger, dt);
    }
}

/// <summary>Critical hits come more often.</summary>
public sealed class BuffDataCritChance : BuffData
{
    public float critChanceAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.critChanceAdd += critChanceAdd;
}

/// <summary>Critical hits hurt more.</summary>
public sealed class BuffDataCritFactor : BuffData
{
    public double critFactorAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.critFactorAdd += critFactorAdd;
}

/// <summary>Deals more damage, or less when negative.</summary>
public sealed class BuffDataDamageAdd : BuffData
{
    public double damageAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageAddFactor += damageAdd;
}

/// <summary>Multiplies the damage dealt.</summary>
public sealed class BuffDataDamageMul : BuffData
{
    public double damageMul;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageMulFactor *= damageMul;
}

/// <summary>A war cry makes everybody hit harder.</summary>
public sealed class BuffDataRoar : BuffData
{
    public float heroDamageFactor;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageMulFactor *= heroDamageFactor;
}

/// <summary>More damage from a trinket; adds up apart from skills.</summary>
public sealed class BuffDataDamageTE : BuffData
{
    public double damageAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageTEFactor += damageAdd;
}

/// <summary>What stands around the target is hurt more.</summary>
public sealed class BuffDataDamageArea : BuffData
{
    public double damageAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageAreaFactor += damageAdd;
}

/// <summary>Stronger with every living companion.</summary>
public sealed class BuffDataFriendship : BuffData
{
    public double damageAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) =>
        totalEffect.damageAddFactor += damageAdd * buff.world.GetNumHeroesAliveExcluding(buff.by);
}

/// <summary>Hits harder while healthy.</summary>
public abstract class BuffDataDamageWhenHealthy : BuffData
{
    public double minHealthRatio, damageAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.GetHealthRatio() >= minHealthRatio) totalEffect.damageAddFactor += damageAdd;
    }
}

public sealed class BuffDataFullStomach : BuffDataDamageWhenHealthy;
public sealed class BuffDataWellFed : BuffDataDamageWhenHealthy;

/// <summary>Hits harder in forests.</summary>
public sealed class BuffDataSonOfForest : BuffData
{
    public double damageAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.world.IsEnvironmentForest()) totalEffect.damageAddFactor += damageAdd;
    }
}

/// <summary>Hidden daggers: a larger load, and more damage.</summary>
public sealed class BuffDataWeaponLoad : BuffData
{
    public int weaponLoadAdd;
    public double damageAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.weaponLoadAdd += weaponLoadAdd;
        totalEffect.damageAddFactor += damageAdd;
    }
}

/// <summary>Reloads faster, and loads more at once.</summary>
public sealed class BuffDataReloadSpeed : BuffData
{
    public float amount;
    public int loadAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.reloadSpeedAdd += amount;
        totalEffect.weaponLoadAdd += loadAdd;
    }
}

/// <summary>Strikes faster when badly wounded.</summary>
public sealed class BuffDataEnrage : BuffData
{
    public double healthRatioMin;
    public float attackSpeedAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.GetHealthRatio() <= healthRatioMin) totalEffect.attackSpeedAdd += attackSpeedAdd;
    }
}

/// <summary>Dodges more when wounded.</summary>
public sealed class BuffDataEvasion : BuffData
{
    public double healthRatioMax;
    public float dodgeChanceAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.GetHealthRatio() <= healthRatioMax) totalEffect.dodgeChanceAdd += dodgeChanceAdd;
    }
}

/// <summary>Dodges more and finds the weak points.</summary>
public sealed class BuffDataSwiftMoves : BuffData
{
    public float dodgeChanceAdd, critChanceAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.dodgeChanceAdd += dodgeChanceAdd;
        totalEffect.critChanceAdd += critChanceAdd;
    }
}

/// <summary>Misses more often, or less when negative.</summary>
public sealed class BuffDataMissChanceAdd : BuffData
{
    public float missChanceAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.missChanceAdd += missChanceAdd;
}

/// <summary>Changes the carrier's own clumsiness.</summary>
public sealed class BuffDataMissChanceFactor : BuffData
{
    public float missChanceFactorAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.missChanceFactor += missChanceFactorAdd;
}

/// <summary>Takes less damage; above 1, more.</summary>
public sealed class BuffDataDefense : BuffData
{
    public double damageTakenFactor;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageTakenFactor *= damageTakenFactor;
}

/// <summary>An easy target takes more damage.</summary>
public sealed class BuffDataDamageTakenIncreased : BuffData
{
    public double damageFactor;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageTakenFactor *= damageFactor;
}

/// <summary>Part of every hit is lost.</summary>
public sealed class BuffDataDamageReduction : BuffData
{
    public double damageReductionFactor;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageTakenFactor *= 1 - damageReductionFactor;
}

/// <summary>Harder to bring down when wounded.</summary>
public sealed class BuffDataToughness : BuffData
{
    public double healthRatioReqMax, damageTakenFactor;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.GetHealthRatio() <= healthRatioReqMax) totalEffect.damageTakenFactor *= damageTakenFactor;
    }
}

/// <summary>More health.</summary>
public sealed class BuffDataHealthMax : BuffData
{
    public double healthMaxAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.healthMaxFactor += healthMaxAdd;
}

/// <summary>More health from a trinket; adds up apart from skills.</summary>
public sealed class BuffDataHealthMaxTE : BuffData
{
    public double healthMaxFactorAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.healthMaxFactorTE += healthMaxFactorAdd;
}

/// <summary>Recovers over time.</summary>
public sealed class BuffDataHealthRegen : BuffData
{
    /// <summary>Part of the maximum per second.</summary>
    public double healthRegenAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.IsCarrierAlive()) totalEffect.healthRegenAdd += healthRegenAdd;
    }
}

/// <summary>More health, which also recovers.</summary>
public sealed class BuffDataMaxHealthAndRegen : BuffData
{
    public double healthRegenAdd, healthBonus;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.healthRegenAdd += healthRegenAdd;
        totalEffect.healthMaxFactor += healthBonus;
    }
}

/// <summary>Changes the carrier's health in one way and that of all other heroes in another.</summary>
public sealed class BuffDataHealthMaxSelfAndAllies : BuffData
{
    public double healthMaxAddSelf, healthMaxAddAllies;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) =>
        totalEffect.healthMaxFactor += healthMaxAddSelf - healthMaxAddAllies;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.heroHealthMaxFactor += healthMaxAddAllies;
}

/// <summary>Enemies rather strike the carrier.</summary>
public sealed class BuffDataTaunt : BuffData
{
    public const float TauntAgroBabuUlti = 1000000, TauntAgroThourPassive = 50000;

    public float tauntAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.tauntAdd += tauntAdd;
}

/// <summary>Holds the ground in front while healthy.</summary>
public sealed class BuffDataTauntWhenHealthy : BuffData
{
    public double minHealthRatio;
    public float tauntAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.GetHealthRatio() >= minHealthRatio) totalEffect.tauntAdd += tauntAdd;
    }
}

/// <summary>Changes how long the carrier stays dead.</summary>
public sealed class BuffDataReviveDur : BuffData
{
    public float reviveDurFactorFactor;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.reviveDurFactor *= reviveDurFactorFactor;
}

/// <summary>The dead come back sooner.</summary>
public sealed class BuffDataReviveSpeed : BuffData
{
    public float reviveSpeedFactorAdd;
    public override bool DontRemoveOnDeath() => true;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.reviveSpeedFactor += reviveSpeedFactorAdd;
}

/// <summary>Upgrades cost less.</summary>
public sealed class BuffDataUpgradeCostReduce : BuffData
{
    public double reductionRatio;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.upgradeCostFactor *= 1 - reductionRatio;
}

/// <summary>Upgrades cost less thanks to a trinket.</summary>
public sealed class BuffDataUpgradeCostReduceTE : BuffData
{
    public double reductionRatio;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.upgradeCostFactorTE *= 1 - reductionRatio;
}

/// <summary>Leaves more gold.</summary>
public sealed class BuffDataDropGold : BuffData
{
    public double dropGoldFactorAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.dropGoldFactor += dropGoldFactorAdd;
}

/// <summary>Skills of the carrier are ready sooner.</summary>
public sealed class BuffDataAccelerateCdSingle : BuffData
{
    public float skillCooldownFactor;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.skillCoolFactor *= skillCooldownFactor;
}

/// <summary>The ultimate is ready sooner.</summary>
public sealed class BuffDataAccelerateUltiCd : BuffData
{
    public float skillCooldownFactor;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.ultiCoolFactor += skillCooldownFactor;
}

/// <summary>Changes how fast all heroes but the carrier get their skills back.</summary>
public sealed class BuffDataBittersweet : BuffData
{
    public float skillCooldownFactor;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.skillCoolFactor /= skillCooldownFactor;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.heroSkillCoolFactor *= skillCooldownFactor;
}

/// <summary>Skills are ready sooner behind a shield.</summary>
public sealed class BuffDataSkillShield(float skillCdAdd) : BuffData
{
    public float skillCdAdd = skillCdAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.by is UnitHealthy carrier && !carrier.HasZeroShield()) totalEffect.skillCoolFactor += skillCdAdd;
    }
}

/// <summary>The weapon bears more heat and cools down faster from too much.</summary>
public sealed class BuffDataVillageGirl : BuffData
{
    public float heatMaxAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.heatMaxFactor += heatMaxAdd;
        totalEffect.heatOvercoolFactor += heatMaxAdd;
    }
}

// Buffs that act by being there: units look for them.

/// <summary>Nothing hurts or stuns the carrier.</summary>
public sealed class BuffDataInvulnerability : BuffData
{
    public BuffDataInvulnerability() { }
    public BuffDataInvulnerability(float dur) => this.dur = dur;
}

/// <summary>The carrier can do nothing.</summary>
public sealed class BuffDataStun : BuffData
{
    public BuffDataStun()
    {
        isStackable = true;
        visuals |= VISUAL_BIT_OFFSET_STUN;
    }
}

/// <summary>The carrier can't cast.</summary>
public sealed class BuffDataSilence : BuffData
{
    public BuffDataSilence() => isStackable = true;
}

/// <summary>The weapon doesn't get hot.</summary>
public sealed class BuffDataWeaponAntiHeat : BuffData
{
    public BuffDataWeaponAntiHeat() => isStackable = true;
}

/// <summary>Shows the carrier as slowed.</summary>
public sealed class BuffDataUnitSlowDown : BuffData
{
    public BuffDataUnitSlowDown() => visuals = VISUAL_BIT_OFFSET_ATTACK_SLOW;
}
