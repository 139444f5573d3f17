using System.Numerics;

namespace Vandrel.Simulation;

// Buffs that act when somebody dies or comes back.

// ---------------------------------------------------------------- the carrier kills

/// <summary>A kill brings the first skills nearer.</summary>
public sealed class BuffDataAlacrity(float cdReduce, float cooldown) : BuffDataCharged(cooldown)
{
    public float cdReduce = cdReduce;

    public override void OnKilled(Buff buff, UnitHealthy killed)
    {
        if (buff.by is not Hero hero || buff.IsAlly(killed) || !Discharge(buff)) return;
        timerVisual = 1;
        var tree = hero.GetSkillTree();
        hero.DecreaseSkillCooldown(tree.ulti.GetType(), cdReduce);
        foreach (var branch in tree.branches) hero.DecreaseSkillCooldown(branch[0].GetType(), cdReduce);
    }
}

/// <summary>After a kill, the next hit is stronger.</summary>
public sealed class BuffDataSpree(double damageAdd, float cooldown) : BuffDataCharged(cooldown)
{
    public double damageAdd = damageAdd;

    public override void OnKilled(Buff buff, UnitHealthy killed)
    {
        // Late, or the killing hit itself would use it up.
        if (!buff.IsAlly(killed) && Discharge(buff))
            buff.by.AddBuff(new BuffDataDamageCounted
            {
                id = BuffIds.DamageCounted3, dur = float.PositiveInfinity, lifeCounter = 1, visuals = VISUAL_BIT_OFFSET_TRINKET, damageAdd = damageAdd,
            }, lateAdd: true);
    }
}

/// <summary>Every kill prolongs the rage, up to a limit.</summary>
public sealed class BuffDataAngerManagement : BuffData
{
    public float durInc, durMax;

    public override void OnKilled(Buff buff, UnitHealthy killed)
    {
        if (durMax <= durInc * buff.genericCounter) return;
        buff.IncreaseGenericCounter();
        buff.by.IncrementDurationOfBuff(typeof(BuffDataAnger), durInc);
    }
}

/// <summary>Every kill cools the weapon.</summary>
public sealed class BuffDataChillDown : BuffData
{
    public float coolRatio;

    public override void OnKilled(Buff buff, UnitHealthy killed)
    {
        if (buff.by is Hero) buff.by.CoolWeapon(coolRatio);
    }
}

/// <summary>Every kill heals for some time.</summary>
public sealed class BuffDataKillsHeal : BuffData
{
    public const float DUR = 4;

    public double healRatio;

    public override void OnKilled(Buff buff, UnitHealthy killed) =>
        buff.by.AddBuff(new BuffDataHealthRegen { id = BuffIds.HealthRegen5, dur = DUR, healthRegenAdd = healRatio / DUR });
}

/// <summary>Every kill heals at once.</summary>
public sealed class BuffDataHealOnKill : BuffData
{
    public double healRatio;

    public override void OnKilled(Buff buff, UnitHealthy killed)
    {
        if (buff.by is not UnitHealthy carrier) return;
        carrier.Heal(healRatio);
        buff.world.Did(Deed.LiaStealHealth);
    }
}

/// <summary>After a number of kills, one shot is enough; bosses stand it.</summary>
public sealed class BuffDataOneShot : BuffData
{
    public int reqNumKill;

    public override void OnKilled(Buff buff, UnitHealthy killed) => buff.IncreaseGenericCounter();

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (buff.genericCounter < reqNumKill || target is not Enemy enemy || enemy.IsBoss()) return;
        buff.ZeroGenericCounter();
        damage.dontCountForDps = true;
        damage.amount = 1.5 * enemy.GetHealthMax();
    }
}

/// <summary>Whoever the carrier kills leaves more gold.</summary>
public sealed class BuffDataTEExtraLoot : BuffData
{
    public double goldFactor;
    public override void OnKilled(Buff buff, UnitHealthy killed) => killed.statCache.goldToDrop *= goldFactor;
}

/// <summary>Every kill cools the fire ring.</summary>
public sealed class BuffDataEnchantedFire : BuffData
{
    public float reduction;

    public BuffDataEnchantedFire(float reduction) => (this.reduction, id) = (reduction, BuffIds.EnchantedFire);
    public override void OnKilled(Buff buff, UnitHealthy killed) => buff.by.MultiplyTotemHeat(1 - reduction);
}

/// <summary>Every kill gives the ice ring mana.</summary>
public sealed class BuffDataIceRage : BuffData
{
    public float manaInc;

    public BuffDataIceRage(float manaInc) => (this.manaInc, id) = (manaInc, BuffIds.IceRage);
    public override void OnKilled(Buff buff, UnitHealthy killed) => buff.by.AddIceMana(manaInc * 100);
}

/// <summary>Every kill charges the earth ring.</summary>
public sealed class BuffDataRecycleEarth : BuffData
{
    public float durationRecharge;

    public BuffDataRecycleEarth(float durationRecharge) => (this.durationRecharge, id) = (durationRecharge, BuffIds.RecycleEarth);
    public override void OnKilled(Buff buff, UnitHealthy killed) => (buff.by as TotemEarth)?.RechargeMeteorShower(durationRecharge);
}

/// <summary>Every kill brings all skills nearer.</summary>
public sealed class BuffDataReduceCooldownsOnKill : BuffData
{
    public float cooldownReduction;
    public override void OnKilled(Buff buff, UnitHealthy killed) => (buff.by as Hero)?.DecreaseAllSkillCooldowns(cooldownReduction);
}

/// <summary>Hits harder after a kill.</summary>
public sealed class BuffDataBloodRage : BuffData
{
    public required BuffDataDamageAdd effect;
    public override void OnKilled(Buff buff, UnitHealthy killed) => buff.by.AddBuff(effect);
}

/// <summary>More critical hits after a kill.</summary>
public sealed class BuffDataEnchantFire : BuffData
{
    public required BuffDataCritChance effect;
    public override void OnKilled(Buff buff, UnitHealthy killed) => buff.by.AddBuff(effect);
}

// ---------------------------------------------------------------- the carrier dies

/// <summary>Survives a deadly blow now and then.</summary>
public sealed class BuffDataCheatDeath(double health, float cooldown) : BuffDataCharged(cooldown)
{
    public double health = health;

    public override void OnDeathSelf(Buff buff)
    {
        if (!Discharge(buff)) return;
        timerVisual = 1;
        (buff.by as Hero)?.HealWithoutCallback(health);
    }
}

/// <summary>Death may last only half as long.</summary>
public sealed class BuffDataReviveHalf : BuffData
{
    public float chance;
    public bool tryNow;

    public override void OnDeathSelf(Buff buff) => tryNow = true;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The wait begins only when the body has fallen.
        if (!tryNow || buff.by is not Hero hero || !hero.IsDead()) return;
        tryNow = false;
        if (buff.Draw(chance)) hero.SetTillReviveTime(hero.GetTillReviveTime() * 0.5f);
    }
}

/// <summary>The carrier's death brings the other fallen back sooner.</summary>
public sealed class BuffDataReduceReviveOnDeath : BuffData
{
    public float reduction;

    public override void OnDeathSelf(Buff buff)
    {
        foreach (var ally in buff.by.GetOthers())
        {
            if (ally is not Hero hero || hero.IsAlive()) continue;
            hero.DecreaseDeadWaitTime(reduction);
            hero.AddVisualBuff(3, VISUAL_BIT_OFFSET_REDUCE_REVIVE);
        }
    }
}

/// <summary>The carrier's death shields a companion, now and then.</summary>
public sealed class ShieldOnDeath(float cooldown, float shieldAmount) : BuffData
{
    public float cooldown = cooldown, shieldAmount = shieldAmount;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => buff.genericTimer -= dt;

    public override void OnDeathSelf(Buff buff)
    {
        if (buff.genericTimer > 0) return;
        buff.genericTimer = cooldown;
        var others = buff.by.GetOthers();
        if (others.Count == 0) return;
        var ally = buff.world.random.GetRandomListElement(others);
        ally.GainShield(shieldAmount, float.PositiveInfinity);
        ally.AddVisualBuff(3, VISUAL_BIT_OFFSET_SHIELD);
    }
}

/// <summary>A death that is heard.</summary>
public sealed class BuffDataPlaySoundOnDeath : BuffData
{
    public required SoundEvent sound;
    public override void OnDeathSelf(Buff buff) => buff.world.AddSoundEvent(sound);
}

/// <summary>Some gold falls out of the pockets of the dead.</summary>
public sealed class BuffDataDropGoldOnDeath : BuffData
{
    public double dropGoldFactorAdd;
    public float chance;

    public override void OnDeathSelf(Buff buff)
    {
        if (!buff.Draw(chance)) return;
        var total = buff.world.activeChallenge.GetTotalGoldOfWave() * dropGoldFactorAdd;
        buff.by.SpillGold(total, buff.world.random.GetRandomInt(3, 5), 0.25f, buff.by.pos + new Vector3(0, buff.by.GetHeight() * 0.5f, 0));
    }
}

/// <summary>After many blows taken alive, the next one dealt pays in gold.</summary>
public sealed class BuffDataGoldyStand(int attackCount, float extraGoldPercentage) : BuffData
{
    const int DROPS = 10;

    public int attackCount = attackCount, hitCounter;
    public float extraGoldPercentage = extraGoldPercentage;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage) => hitCounter++;
    public override void OnDodged(Buff buff, Unit attacker, Damage damage) => hitCounter++;
    public override void OnDeathSelf(Buff buff) => hitCounter = 0;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (hitCounter < attackCount || target is not Enemy enemy) return;
        hitCounter = 0;
        buff.by.SpillGold(enemy.GetTotalLootToDrop() * extraGoldPercentage, DROPS, 0.5f, buff.by.pos);
    }
}

/// <summary>Enough hits, and the next attacker is struck with the strength of the whole team.</summary>
public sealed class BuffDataPunishment : BuffData
{
    public int numHitReq;
    public double damageFactor;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        if (damage.amount <= 0 || attacker is not Enemy enemy) return;
        buff.IncreaseGenericCounter();
        if (buff.genericCounter < numHitReq) return;
        buff.ZeroGenericCounter();
        buff.world.DamageMain(buff.by, enemy, buff.by.MakeDamage(buff.by.GetDpsTeam() * damageFactor));
    }

    public override void OnDeathSelf(Buff buff) => buff.ZeroGenericCounter();
}

// ---------------------------------------------------------------- others die

/// <summary>When a companion falls, another one gains a shield.</summary>
public sealed class BuffDataDividedWeFall : BuffData
{
    public double shieldRatio;
    public float shieldDur;

    public override void OnDeathAlly(Buff buff, UnitHealthy dead)
    {
        var living = dead.GetOthers(onlyAlive: true);
        if (living.Count == 0) return;
        var ally = buff.world.random.GetRandomListElement(living);
        ally.GainShield(shieldRatio, shieldDur);
        ally.AddVisualBuff(3, VISUAL_BIT_OFFSET_SHIELD);
    }
}

/// <summary>Hits harder for some time after a companion fell.</summary>
public sealed class BuffDataTasteOfRevenge : BuffData
{
    public float addTime, damageIncrease, timeMax;

    public override void OnDeathAlly(Buff buff, UnitHealthy dead) => buff.genericTimer = Math.Min(timeMax, buff.genericTimer + addTime);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        buff.genericTimer = Math.Max(buff.genericTimer - dt, 0);
        if (buff.genericTimer > 0)
        {
            totalEffect.damageAddFactor += damageIncrease;
            visuals |= VISUAL_BIT_OFFSET_DAMAGE_ADD;
        }
        else visuals = 0;
    }
}

/// <summary>Every fallen enemy charges the lightning ring.</summary>
public sealed class BuffDataEnergy : BuffData
{
    public int chargeToEarn;

    public BuffDataEnergy(int chargeToEarn) => (this.chargeToEarn, id) = (chargeToEarn, BuffIds.Energy);
    public override void OnOpponentDeath(Buff buff, UnitHealthy dead) => buff.by.AddCharge(chargeToEarn);
}

/// <summary>A fallen boss is a reason to celebrate: all heroes hit harder.</summary>
public sealed class BuffDataPartyTime : BuffData
{
    public required BuffDataDamageAdd effect;

    public override void OnOpponentDeath(Buff buff, UnitHealthy dead)
    {
        if (dead is not Enemy enemy || !enemy.IsBoss()) return;
        var winners = enemy.GetOpponents();
        for (var i = 0; i < winners.Count; i++) winners[i].AddBuff(effect);
    }
}

/// <summary>Every fallen opponent makes the living safer.</summary>
public sealed class BuffDataDefenseAlliesOnOpponentDeath : BuffData
{
    public double damageTakenFactor;
    public float damageReductionDuration;
    public int maxBuffsCount;

    public override void OnOpponentDeath(Buff buff, UnitHealthy dead)
    {
        var allies = buff.by.GetAllies();
        for (var i = 0; i < allies.Count; i++)
            if (allies[i].IsAlive() && allies[i].GetBuffsCountWithId(BuffIds.DefenseCapped) < maxBuffsCount)
                allies[i].AddBuff(new BuffDataDefense
                {
                    id = BuffIds.DefenseCapped, isStackable = true, visuals = VISUAL_BIT_OFFSET_STUN, dur = damageReductionDuration,
                    damageTakenFactor = damageTakenFactor,
                });
    }
}

/// <summary>The dead may charge the earth ring.</summary>
public sealed class BuffDataRemmants : BuffData
{
    public const float CHANCE = 0.15f;

    public int chargeAdd;

    public override void OnDeathAny(Buff buff, UnitHealthy dead)
    {
        if (buff.Draw(CHANCE) && buff.by is TotemEarth ring) ring.AddCharge(chargeAdd);
    }
}

// ---------------------------------------------------------------- others come back

/// <summary>Glad to see a companion again: gains a shield.</summary>
public sealed class BuffDataFeelsBetter : BuffData
{
    public double shieldPercentage;

    public override void OnReviveAlly(Buff buff, UnitHealthy revived)
    {
        if (buff.by is not UnitHealthy carrier) return;
        carrier.GainShield(shieldPercentage, 1000);
        carrier.AddVisualBuff(3, VISUAL_BIT_OFFSET_SHIELD);
    }
}

/// <summary>Whoever comes back has the ultimate ready sooner, and so has the carrier.</summary>
public sealed class BuffDataFuelThemUp : BuffData
{
    public float allyCooldownDecrease, selfCooldownDecrease;

    public override void OnReviveAlly(Buff buff, UnitHealthy revived)
    {
        if (buff.by is not Hero hero || !hero.IsAlive() || revived is not Hero ally) return;
        ally.DecreaseUltiCooldown(allyCooldownDecrease);
        hero.DecreaseUltiCooldown(selfCooldownDecrease);
    }
}
