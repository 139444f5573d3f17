namespace Vandrel.Simulation;

// Buffs that only change numbers of the whole battle.

/// <summary>All heroes deal more damage.</summary>
public sealed class BuffDataDamageGlobal : BuffData
{
    public double damageAdd;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.heroDamageFactor += damageAdd;
}

/// <summary>All heroes deal more damage thanks to a trinket.</summary>
public sealed class BuffDataDamageGlobalTE : BuffData
{
    public double damageAdd;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.heroDamageFactorTE += damageAdd;
}

/// <summary>The ring deals more damage thanks to a trinket.</summary>
public sealed class BuffDataDamageTETotem : BuffData
{
    public double damageAdd;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.ringDamageTEFactor += damageAdd;
}

/// <summary>A living hero lends the ring part of its strength.</summary>
public sealed class BuffDataDamageTETotemByHero : BuffData
{
    public double heroDamageRatio;

    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff)
    {
        if (buff.by is Hero hero && hero.IsAlive()) totalEffect.ringDamageAdd += hero.GetDamage() * heroDamageRatio;
    }
}

/// <summary>The ring deals more damage while the carrier lives.</summary>
public sealed class BuffDataDamageTotem : BuffData
{
    public double damageAdd;

    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff)
    {
        if (buff.IsCarrierAlive()) totalEffect.ringDamageFactor += damageAdd;
    }
}

/// <summary>A living carrier lends the ring part of its strength.</summary>
public sealed class BuffDataDamageTotemInSelfDamage : BuffData
{
    public double factor;

    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff)
    {
        if (buff.IsCarrierAlive()) totalEffect.ringDamageAdd += buff.by.GetDamage() * factor;
    }
}

/// <summary>More gold from everything.</summary>
public sealed class BuffDataCityThief : BuffData
{
    public double goldAdd;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.goldFactor += goldAdd;
}

/// <summary>More gold from everything.</summary>
public sealed class BuffDataNotSoFast : BuffData
{
    public double amount;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.goldFactor += amount;
}

/// <summary>More gold from everything.</summary>
public sealed class BuffDataRecycle : BuffData
{
    public double goldFactor;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.goldFactor += goldFactor;
}

/// <summary>More gold from chests.</summary>
public sealed class BuffDataGoldChest : BuffData
{
    public double goldFactorAdd;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.goldChestFactor += goldFactorAdd;
}

/// <summary>More gold thanks to a trinket.</summary>
public sealed class BuffDataGoldTE : BuffData
{
    public double goldAdd;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.goldFactorTE += goldAdd;
}

/// <summary>More health for all heroes thanks to a trinket.</summary>
public sealed class BuffDataHealthMaxAllTE : BuffData
{
    public double healthMaxFactorAdd;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.heroHealthMaxFactorTE += healthMaxFactorAdd;
}

/// <summary>All heroes heal better.</summary>
public sealed class BuffDataFountain(float increase) : BuffData
{
    public float increase = increase;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.heroHealFactor *= increase;
}

/// <summary>Finds chests more often.</summary>
public sealed class BuffDataTracker : BuffData
{
    public float chestChanceAdd;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.chestChanceAdd += chestChanceAdd;
}

/// <summary>All heroes take less damage while none of them is dead.</summary>
public sealed class BuffDataTogetherWeStand : BuffData
{
    public double damageTakenFactor;

    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff)
    {
        var allies = buff.by.GetAllies();
        for (var i = 0; i < allies.Count; i++)
            if (!allies[i].IsAlive()) return;
        totalEffect.heroDamageTakenFactor *= damageTakenFactor;
    }
}

/// <summary>All upgrades cost less thanks to a trinket.</summary>
public sealed class BuffDataUpgradeCostReduceAllTE : BuffData
{
    public double reductionRatio;
    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) => totalEffect.upgradeCostFactorTE *= 1 - reductionRatio;
}
