namespace Vandrel.Simulation;

// Buffs that only change numbers of the player's ring.

/// <summary>Hotter shots hurt more.</summary>
public sealed class BuffDataBurningBalls : BuffData
{
    public double damageFactorAdd;
    public float heatFactorAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.damageAddFactor += damageFactorAdd;
        totalEffect.totemHeatFactor += heatFactorAdd;
    }
}

/// <summary>Hits harder, but the thunderbolt takes longer to gather.</summary>
public sealed class BuffDataHeavier : BuffData
{
    public double damageFactorAdd;
    public int chargeReqAdd;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.damageAddFactor += damageFactorAdd;
        totalEffect.totemChargeReqAdd += chargeReqAdd;
    }
}

/// <summary>Fewer lightnings make a thunderbolt.</summary>
public sealed class BuffDataCharge : BuffData
{
    public int chargeRed;

    public BuffDataCharge(int chargeRed) => (this.chargeRed, id) = (chargeRed, BuffIds.Charge);
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemChargeReqAdd -= chargeRed;
}

/// <summary>The ring strikes by itself now and then, but thunderbolts take longer.</summary>
public sealed class BuffDataRash : BuffData
{
    public float delay;
    public int chargeRequired;

    public BuffDataRash(float delay, int chargeRequired) => (this.delay, this.chargeRequired, id) = (delay, chargeRequired, BuffIds.Rash);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.totemChargeReqAdd += chargeRequired;
        totalEffect.totemHasShotAuto |= RingTimer.IsDue(buff, delay, dt);
    }
}

/// <summary>The ring throws a shard by itself now and then.</summary>
public sealed class BuffDataStinger : BuffData
{
    public float delay;

    public BuffDataStinger(float delay) => (this.delay, id) = (delay, BuffIds.Stinger);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) =>
        totalEffect.totemHasShotAuto |= RingTimer.IsDue(buff, delay, dt);
}

/// <summary>Cools slower in use and faster from too much heat.</summary>
public sealed class BuffDataCooler : BuffData
{
    public float coolFactor, overCoolFactor;

    public BuffDataCooler(float coolFactor, float overCoolFactor) => (this.coolFactor, this.overCoolFactor, id) = (coolFactor, overCoolFactor, BuffIds.Cooler);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.totemCoolFactor -= coolFactor;
        totalEffect.totemOverCoolFactor += overCoolFactor;
    }
}

/// <summary>Cools faster.</summary>
public sealed class BuffDataSuperCooler : BuffData
{
    public float coolFactorAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemCoolFactor += coolFactorAdd;
}

/// <summary>The fire ring bears more heat.</summary>
public sealed class BuffDataFireResistance : BuffData
{
    public float heatMaxAdd;

    public BuffDataFireResistance(float heatMaxAdd) => (this.heatMaxAdd, id) = (heatMaxAdd, BuffIds.FireResistance);
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemHeatMaxAdd += heatMaxAdd;
}

/// <summary>The ring bears more heat.</summary>
public sealed class BuffDataResistance : BuffData
{
    public float heatMaxAdd;
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemHeatMaxAdd += heatMaxAdd;
}

/// <summary>The hotter the fire ring, the harder it hits; and it heats faster.</summary>
public sealed class BuffDataIgnition : BuffData
{
    public float damageInc, heatInc;

    public BuffDataIgnition(float damageInc, float heatInc) => (this.damageInc, this.heatInc, id) = (damageInc, heatInc, BuffIds.Ignition);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.by is not TotemFire ring) return;
        totalEffect.damageAddFactor += ring.GetChargeRatio() * damageInc;
        totalEffect.totemHeatFactor += heatInc;
    }
}

/// <summary>Holding the ice ring through its rain saves mana.</summary>
public sealed class BuffDataBleak : BuffData
{
    public float speedFactor;

    public BuffDataBleak(float speedFactor) => (this.speedFactor, id) = (speedFactor, BuffIds.Bleak);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        if (buff.by is TotemIce { isHoldingWhileRaining: true }) totalEffect.totemIceManaSpendSpeedFactor -= speedFactor;
    }
}

/// <summary>Mana comes and goes faster.</summary>
public sealed class BuffDataIceBlast : BuffData
{
    public float speedFactor;

    public BuffDataIceBlast(float speedFactor) => (this.speedFactor, id) = (speedFactor, BuffIds.IceBlast);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.totemIceManaGatherSpeedFactor += speedFactor;
        totalEffect.totemIceManaUseSpeedFactor += speedFactor;
    }
}

/// <summary>The ice ring holds more mana.</summary>
public sealed class BuffDataLunarBlessing : BuffData
{
    public float inc;

    public BuffDataLunarBlessing(float inc) => (this.inc, id) = (inc, BuffIds.LunarBlessing);
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemIceManaMaxFactor += inc;
}

/// <summary>Shards fall slower and strike a wider area.</summary>
public sealed class BuffDataNova : BuffData
{
    public float slowDown, area;

    public BuffDataNova(float slowDown, float area) => (this.slowDown, this.area, id) = (slowDown, area, BuffIds.Nova);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.totemIceManaUseSpeedFactor -= slowDown;
        totalEffect.damageAreaRFactor += area;
    }
}

/// <summary>More, but weaker shards.</summary>
public sealed class BuffDataShatter : BuffData
{
    public float damageDec, manaReq;

    public BuffDataShatter(float damageDec, float manaReq) => (this.damageDec, this.manaReq, id) = (damageDec, manaReq, BuffIds.Shatter);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.totemIceShardReqManaFactor -= manaReq;
        totalEffect.damageAddFactor -= damageDec;
    }
}

/// <summary>Critical hits of the ring hurt more.</summary>
public sealed class BuffDataMagma : BuffData
{
    public double critFactor;

    public BuffDataMagma(double critFactor) => (this.critFactor, id) = (critFactor, BuffIds.Magma);
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.critFactorAdd += critFactor;
}

/// <summary>A small meteor falls by itself now and then; the shower takes longer to charge.</summary>
public sealed class BuffDataMeteorite : BuffData
{
    public float meteoritePeriod, durationAdd;

    public BuffDataMeteorite(float meteoritePeriod, float durationAdd) =>
        (this.meteoritePeriod, this.durationAdd, id) = (meteoritePeriod, durationAdd, BuffIds.Meteorite);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.totemEarthDurationAdd += durationAdd;
        totalEffect.totemEarthMeteoriteAuto |= RingTimer.IsDue(buff, meteoritePeriod, dt);
    }
}

/// <summary>Each shower brings small meteors too, and takes longer to charge.</summary>
public sealed class BuffDataRemnants : BuffData
{
    public float durationAdd;

    public BuffDataRemnants(float durationAdd) => (this.durationAdd, id) = (durationAdd, BuffIds.Remnants);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        totalEffect.totemEarthMeteoriteTap = true;
        totalEffect.totemEarthDurationAdd += durationAdd;
    }
}

/// <summary>Taps help the earth ring to charge.</summary>
public sealed class BuffDataWishful : BuffData
{
    public float durationRecharge;

    public BuffDataWishful(float durationRecharge) => (this.durationRecharge, id) = (durationRecharge, BuffIds.Wishful);
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemEarthTapRecharge += durationRecharge;
}

/// <summary>The heroes lend the ring their strength, but it takes longer to charge.</summary>
public sealed class BuffDataSmashEarth : BuffData
{
    public double dmgRatio;
    public float durationAdd;

    public BuffDataSmashEarth(double dmgRatio, float durationAdd) => (this.dmgRatio, this.durationAdd, id) = (dmgRatio, durationAdd, BuffIds.SmashEarth);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemEarthDurationAdd += durationAdd;

    public override void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff)
    {
        foreach (var hero in buff.world.heroes)
            if (hero.IsAlive()) totalEffect.ringDamageAdd += hero.GetDamage() * dmgRatio;
    }
}

static class RingTimer
{
    /// <summary>True for one step in each period. Stats that are built anew within a step must not lose its shot.</summary>
    public static bool IsDue(Buff buff, float period, float dt)
    {
        if (dt <= 0) return buff.genericFlag;
        // A new buff waits for a whole period.
        if (buff.genericTimer <= 0) buff.genericTimer = period;
        buff.genericTimer -= dt;
        return buff.genericFlag = buff.genericTimer <= 0;
    }
}
