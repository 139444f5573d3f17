/*
 * Turns hits and thrown projectiles into lasting or wider effects. The damage and projectile hooks
 * note what happened or change the blow, and the outcome follows at once, through another buff
 * given with AddBuff, or in ApplyStats, which advances timers by dt and adds bonuses to the
 * totals. Plain counts and timers mostly live in the Buff passed in, but chosen targets and
 * running drops or bleeds live in the data object's own fields, so two carriers sharing one such
 * object would overwrite each other's state. Buffs with a cooldown build on BuffDataCharged: they
 * ask Discharge only after their other conditions, and pass ApplyStats on to the base.
 */
using System.Numerics;

namespace Vandrel.Simulation;

// Buffs that gather from hit to hit, or reach further than the hit.

// ---------------------------------------------------------------- they wait until they are ready again

/// <summary>A hit makes gold fall out of an enemy for some time.</summary>
public sealed class BuffDataDeepPocket(double goldFactor, int numDropTimes, float cooldown) : BuffDataCharged(cooldown)
{
    public double goldFactor = goldFactor;
    /// <summary>
    /// dropCounter is the number of drops still to come; zero means that no theft is running.
    /// </summary>
    public int numDropTimes = numDropTimes, dropCounter;
    public float timerDrop;
    public Enemy? enemyChosen;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Discharge comes last, so a hit on a dead target or on something other than an Enemy
        // never reaches it and cannot use up the charge.
        if (target is not Enemy enemy || !enemy.IsAlive() || !Discharge(buff)) return;
        timerDrop = 1;
        dropCounter = numDropTimes;
        // One more than the number of drops, because timerDrop also starts at a full 1: five drops
        // give a timerVisual of 6.
        timerVisual = numDropTimes + 1;
        enemyChosen = enemy;
        ReportTheft(buff, enemy);
    }

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The base must still get its dt here, or the cooldown kept by BuffDataCharged would miss
        // this step.
        base.ApplyStats(totalEffect, buff, dt);
        if (dropCounter > 0) Steal(buff, dt);
    }

    /// <summary>
    /// Runs only while drops are left. Each drop uses the whole goldFactor, so the sum grows with
    /// numDropTimes: 0.1 with five drops comes to half of an unchanged total loot.
    /// </summary>
    void Steal(Buff buff, float dt)
    {
        // An enemy that dies early takes the remaining drops with it; they do not pass to another
        // target.
        if (enemyChosen == null || !enemyChosen.IsAlive())
        {
            dropCounter = 0;
            enemyChosen = null;
            return;
        }
        if (!BuffHelp.Tick(ref timerDrop, 1, dt)) return;
        dropCounter--;
        SpillGold(buff, enemyChosen, goldFactor, buff.world.random.GetRandomInt(1, 4), 0.25f);
    }

    /// <summary>
    /// Shared with BuffDataPickPocket. The gold is a share of the enemy's total loot, and count and
    /// spread do not enter into that amount.
    /// </summary>
    internal static void SpillGold(Buff buff, Enemy enemy, double goldFactor, int count, float spread) =>
        buff.by.SpillGold(enemy.GetTotalLootToDrop() * goldFactor, count, spread, enemy.pos + new Vector3(0, buff.by.GetHeight() * 0.5f, 0));

    /// <summary>
    /// Counts as a deed only if the victim is a boss and the carrier is SHEELA; both thieving buffs
    /// call it once per discharge, not once per drop.
    /// </summary>
    internal static void ReportTheft(Buff buff, Enemy enemy)
    {
        if (enemy.IsBoss() && buff.by.GetId() == HeroIds.SHEELA) buff.world.Did(Deed.VStealFromBoss);
    }
}

/// <summary>A hit makes gold fall out of an enemy.</summary>
public sealed class BuffDataPickPocket(double goldFactor, float cooldown) : BuffDataCharged(cooldown)
{
    public double goldFactor = goldFactor;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // As in BuffDataDeepPocket, the target is checked before the charge is spent. The gold
        // falls at once here, so no enemy has to be remembered.
        if (target is not Enemy enemy || !enemy.IsAlive() || !Discharge(buff)) return;
        BuffDataDeepPocket.SpillGold(buff, enemy, goldFactor, buff.world.random.GetRandomInt(3, 5), 0.5f);
        timerVisual = 2;
        BuffDataDeepPocket.ReportTheft(buff, enemy);
    }
}

/// <summary>A hit makes the target bleed.</summary>
public sealed class BuffDataHemorrhage(double damageTotal, float cooldown, float bleedDuration) : BuffDataCharged(cooldown)
{
    public const float EVERY_TICK = 0.25f;

    /// <summary>
    /// damageMultiplier scales the hit that opens the wound; damageTotalAmount is the product,
    /// fixed at that hit and left alone by later ones until the next discharge.
    /// </summary>
    public double damageMultiplier = damageTotal, damageTotalAmount;
    public float bleedDuration = bleedDuration, timerBleed, timerTick;
    public UnitHealthy? enemyChosen;

    /// <summary>
    /// Works on the damage as it stands before the blow lands. A discharge during a running bleed
    /// replaces target, amount and timers, so what was left of the old bleed is dropped.
    /// </summary>
    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (!target.IsAlive() || buff.IsAlly(target) || !Discharge(buff)) return;
        timerVisual = 1;
        enemyChosen = target;
        damageTotalAmount = damage.amount * damageMultiplier;
        timerBleed = 0;
        // Starts with a full tick, so the first loss comes at the next ApplyStats instead of a
        // quarter of a second later.
        timerTick = EVERY_TICK;
    }

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        base.ApplyStats(totalEffect, buff, dt);
        if (enemyChosen != null) Bleed(buff, enemyChosen, dt);
    }

    void Bleed(Buff buff, UnitHealthy target, float dt)
    {
        if (target.IsAlive())
        {
            timerBleed += dt;
            timerTick += dt;
            // A loop, since a long step may hold several ticks. A hit of 100 with multiplier 2 and
            // a duration of 4 costs 200 / 4 * 0.25 = 12.5 each tick. bleedDuration must not be
            // zero.
            for (; timerTick >= EVERY_TICK; timerTick -= EVERY_TICK) target.TakeDamage(new Damage(damageTotalAmount / bleedDuration * EVERY_TICK), buff.by, 0);
            if (timerBleed < bleedDuration) return;
        }
        // Reached when the target is dead or the time is up; clearing the target is what stops
        // further calls from ApplyStats.
        enemyChosen = null;
    }
}

/// <summary>Attacks one enemy in a frenzy of faster, but weaker hits.</summary>
public sealed class BuffDataHatred(float attackSpeed, double lessDamage, float cooldown) : BuffDataCharged(cooldown)
{
    public float attackSpeed = attackSpeed;
    public double lessDamage = lessDamage;
    public UnitHealthy? enemyChosen;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        base.ApplyStats(totalEffect, buff, dt);
        // The frenzy holds on to its enemy until that enemy is dead. Only then can OnPostDamage
        // choose another.
        if (enemyChosen is { } enemy && !enemy.IsAlive()) enemyChosen = null;
    }

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // A lessDamage of 0.3 leaves 70 percent. While nobody is chosen the comparison fails, so
        // other hits keep their full damage.
        if (target == enemyChosen) damage.amount *= 1 - lessDamage;
    }

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Choosing after the damage means the hit that starts the frenzy is not weakened itself. A
        // target killed by that hit is not chosen and costs no charge.
        if (enemyChosen != null || !target.IsAlive() || !Discharge(buff)) return;
        enemyChosen = target;
        buff.by.AddBuff(new BuffDataAttackSpeedCounted
        {
            id = BuffIds.AttackSpeedCounted, dur = float.PositiveInfinity, lifeCounter = 1, visuals = VISUAL_BIT_OFFSET_TRINKET,
            attackSpeedFactor = attackSpeed,
        });
    }
}

/// <summary>A hit weakens an enemy for good.</summary>
public sealed class BuffDataParley(double damageReduce, float cooldown) : BuffDataCharged(cooldown)
{
    public double damageReduce = damageReduce;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (!target.IsAlive() || buff.IsAlly(target) || !Discharge(buff)) return;
        timerVisual = 1;
        // A reduction is a negative damageAdd, and the infinite duration means that time does not
        // end it.
        target.AddBuff(new BuffDataDamageTE { id = BuffIds.DamageReduce0, visuals = VISUAL_BIT_OFFSET_DAMAGE_DEC, dur = float.PositiveInfinity,
            damageAdd = -damageReduce });
    }
}

// ---------------------------------------------------------------- they count hits

/// <summary>Counts the hits in a row on one target.</summary>
public abstract class BuffDataRow : BuffData
{
    /// <summary>
    /// Does not look at the target: the row is broken only by OnAttackTargetChanged. A subclass
    /// that overrides either method must call the base, or its bonus will no longer follow the row.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) => buff.IncreaseGenericCounter();
    public override void OnAttackTargetChanged(Buff buff, UnitHealthy? oldTarget, UnitHealthy? newTarget) => buff.ZeroGenericCounter();
}

/// <summary>Every hit on the same target makes the next stronger.</summary>
public sealed class BuffDataDamageConsecutive : BuffDataRow
{
    public double damageAdd;
    public int maxStack;

    /// <summary>
    /// The cap is applied on reading, while the counter runs on. With damageAdd 0.1 and maxStack 5,
    /// seven hits give 0.5. As hits are counted after their damage, the first one of a row gets
    /// nothing from itself.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) =>
        totalEffect.damageTEFactor += damageAdd * Math.Min(maxStack, buff.genericCounter);
}

/// <summary>Every hit on the same target makes the next faster.</summary>
public sealed class BuffDataMadGirl : BuffDataRow
{
    public float attackSpeedAdd;
    public int maxStack;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) =>
        totalEffect.attackSpeedAdd += attackSpeedAdd * Math.Min(maxStack, buff.genericCounter);
}

/// <summary>Every shot of the fire ring at the same target makes the next stronger.</summary>
public sealed class BuffDataMeltdown : BuffDataRow
{
    public double damageFactor, cap;

    public BuffDataMeltdown(double damageFactor, double cap) => (this.damageFactor, this.cap, id) = (damageFactor, cap, BuffIds.Meltdown);

    /// <summary>
    /// Here the cap limits the finished bonus and not the number of hits: a damageFactor of 0.25
    /// and a cap of 1 reach the limit at the fourth shot.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) =>
        totalEffect.damageAddFactor += Math.Min(cap, damageFactor * buff.genericCounter);
}

/// <summary>After some hits in a row on one target, faster for a while; once for each target.</summary>
public sealed class BuffDataAttackSpeedOnHitsCountToSameTarget : BuffData
{
    public int hitsCount;
    public float buffDuration, attackSpeed;
    /// <summary>
    /// Only the latest target is remembered, so going from A to B and back to A lets A earn the
    /// bonus again.
    /// </summary>
    public UnitHealthy? previousTarget;
    public bool buffGiven;

    public override bool IsToSave() => true;
    /// <summary>
    /// The id is part of the key, so that two buffs of this class with different ids do not share
    /// one.
    /// </summary>
    public override string GetSaveDataGenericKey() => nameof(BuffDataAttackSpeedOnHitsCountToSameTarget) + id;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Skill damage does not count, nor do hits made while the carrier still has the speed
        // bonus, whichever target they strike.
        if (damage.type == DamageType.SKILL || buff.by.HasBuffWithId(BuffIds.AttackSpeed15)) return;
        // A new target starts from zero and this hit is its first. With hitsCount 3, the third hit
        // on it gives the bonus, and further hits on it then stop at buffGiven.
        if (target != previousTarget)
        {
            buffGiven = false;
            buff.ZeroGenericCounter();
        }
        else if (buffGiven) return;
        previousTarget = target;
        buff.IncreaseGenericCounter();
        if (buff.genericCounter < hitsCount) return;
        buffGiven = true;
        buff.ZeroGenericCounter();
        buff.by.AddBuff(new BuffDataAttackSpeedFactor { id = BuffIds.AttackSpeed15, visuals = VISUAL_BIT_OFFSET_ATTACK_FAST, dur = buffDuration,
            attackSpeedFactor = attackSpeed });
    }
}

/// <summary>Enough critical hits make all heroes stronger for a while.</summary>
public sealed class BuffDataNicestKiller : BuffData
{
    public int numCritsRequired;
    public float effectDuration;
    public double effectDamageAdd;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Ordinary hits neither count nor break the count, so the critical hits need not follow
        // each other.
        if (!damage.isCrit) return;
        buff.IncreaseGenericCounter();
        if (buff.genericCounter < numCritsRequired) return;
        buff.ZeroGenericCounter();
        // Each hero gets a buff data object of its own, so nothing kept in one is shared with
        // another.
        foreach (var hero in buff.world.heroes)
            hero.AddBuff(new BuffDataDamageAdd { id = BuffIds.Damage4, isStackable = true, dur = effectDuration, damageAdd = effectDamageAdd });
    }
}

/// <summary>Enough hits give a companion a shield.</summary>
public sealed class BuffDataOffenceDeffence(int triggerCount, float shieldAmount) : BuffData
{
    public int triggerCount = triggerCount, hitCount;
    public float shieldAmount = shieldAmount;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // The type is tested first, so skill damage does not raise hitCount.
        if (damage.type == DamageType.SKILL || ++hitCount < triggerCount) return;
        var others = buff.by.GetOthers();
        // Returns before the reset: the count stays at or above triggerCount, and the first
        // counted hit with a companion present gives the shield.
        if (others.Count == 0) return;
        hitCount = 0;
        var ally = buff.world.random.GetRandomListElement(others);
        ally.GainShield(shieldAmount, float.PositiveInfinity);
        ally.AddVisualBuff(3, VISUAL_BIT_OFFSET_SHIELD);
    }
}

/// <summary>Some hits without a miss heal.</summary>
public sealed class BuffDataHealOnConsHit : BuffData
{
    public int consCount;
    public double healRatio;

    /// <summary>The missed hit itself is still counted afterwards.</summary>
    public override void OnMissed(Buff buff, UnitHealthy target, Damage damage) => buff.genericCounter = -1;

    /// <summary>
    /// With consCount 3, a miss sets -1, its own count brings that to 0, and the next three hits
    /// heal.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        buff.IncreaseGenericCounter();
        if (buff.genericCounter < consCount) return;
        buff.ZeroGenericCounter();
        // Not every carrier has health. The count is already spent here, so a dead carrier has to
        // start over.
        if (buff.by is not UnitHealthy carrier || !carrier.IsAlive()) return;
        // No healthRegenAdd is set: the healing itself is done by Heal below, and this buff is
        // there for its visuals.
        carrier.AddBuff(new BuffDataHealthRegen { dur = 0.8f, visuals = VISUAL_BIT_OFFSET_HEALTH_REGEN });
        carrier.Heal(healRatio);
        buff.world.Did(Deed.LiaStealHealth);
    }
}

/// <summary>Enough hits heal whoever is hurt most.</summary>
public sealed class BuffDataTranscendence : BuffData
{
    public const float DURATION = 1;

    public double healRatio;
    public int numHitReq;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        buff.IncreaseGenericCounter();
        if (buff.genericCounter < numHitReq) return;
        buff.ZeroGenericCounter();
        HealMostDamagedAlly(buff);
    }

    /// <summary>
    /// Divided by DURATION so that the rate, kept up for that time, adds up to healRatio. If no
    /// ally is returned nothing happens, though the hits are spent.
    /// </summary>
    void HealMostDamagedAlly(Buff buff) => buff.GetMostDamagedAlly()?.AddBuff(new BuffDataHealthRegen
    {
        id = BuffIds.HealthRegen0, isStackable = true, visuals = VISUAL_BIT_OFFSET_HEALTH_REGEN, dur = DURATION, healthRegenAdd = healRatio / DURATION,
    });
}

/// <summary>Now and then, the damage dealt heals companions for a while.</summary>
public sealed class BuffDataTrinketGuidance(float damageConverted, float period, float eventPeriod) : BuffData
{
    public float damageConverted = damageConverted, period = period, eventPeriod = eventPeriod;

    /// <summary>
    /// Counts up without a limit; the hit that finds eventPeriod reached sets it back. It also runs
    /// during the effect, so an eventPeriod of 10 and a period of 4 leave at least 6 without
    /// healing.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => buff.genericTimer += dt;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (buff.genericTimer < eventPeriod) return;
        buff.genericTimer = 0;
        buff.by.AddBuff(new BuffDataHealAllyOnDamage { id = BuffIds.HealOnDamage, isStackable = true, visuals = VISUAL_BIT_OFFSET_TRINKET, dur = period,
            healRatio = damageConverted });
    }
}

/// <summary>Part of the damage dealt heals the companion who is hurt most.</summary>
public sealed class BuffDataHealAllyOnDamage : BuffData
{
    public double healRatio;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Heal takes a share of full health, hence the division: 200 damage at a healRatio of 0.1
        // on an ally with 1000 health gives 0.02.
        if (buff.GetMostDamagedAlly(canBeCarrier: false) is { } ally) ally.Heal(damage.amount * healRatio / ally.GetHealthMax());
    }
}

// ---------------------------------------------------------------- projectiles

/// <summary>May throw a second one at somebody else.</summary>
public sealed class BuffDataDoubleMissile : BuffData
{
    public float chance;

    public override void OnPreProjectile(Buff buff, Projectile projectile)
    {
        if (projectile.type == Projectile.Type.DEREK_BOOK || !buff.Draw(chance) || buff.world.GetRandomAliveEnemy() is not { } other) return;
        // The copy must be made before ReTarget, as it is the copy that flies on to the old target
        // while the original turns to the other one.
        var second = projectile.GetCopy();
        projectile.ReTarget(other);
        buff.world.AddProjectile(second);
    }
}

/// <summary>May shoot at everybody at once.</summary>
public sealed class BuffDataMultiShot : BuffData
{
    public float chance;

    public override void OnPreProjectile(Buff buff, Projectile projectile)
    {
        // One draw decides for the whole volley, not one for each opponent.
        if (!buff.Draw(chance)) return;
        var opponents = buff.by.GetOpponents();
        for (var i = 0; i < opponents.Count; i++)
        {
            // The original projectile already flies at this one.
            if (opponents[i] == projectile.target) continue;
            var copy = projectile.GetCopy();
            copy.target = opponents[i];
            // Must follow the change of target, since the path has to lead to the new one.
            copy.InitPath();
            buff.world.projectiles.Add(copy);
        }
    }
}

/// <summary>Poisoned daggers weaken whoever they hit.</summary>
public sealed class BuffDataPoisonedDaggers : BuffData
{
    /// <summary>
    /// The same object is hung on every projectile, so anything stored in it while it works would
    /// be shared by all who are hit.
    /// </summary>
    public required BuffDataDamageAdd effect;
    public override void OnPreProjectile(Buff buff, Projectile projectile) => AddEffect(projectile, effect);

    /// <summary>The projectile's list may belong to the skill that throws it, so it gets its own.</summary>
    internal static void AddEffect(Projectile projectile, BuffData effect) => projectile.buffs = [.. projectile.buffs ?? [], effect];
}

/// <summary>Whoever the ring's projectiles hit takes more damage; thunderbolts take longer to gather.</summary>
public sealed class BuffDataEnchant : BuffData
{
    public required BuffDataDefense effect;
    public int chargeReqAdd;

    public override void OnPreProjectile(Buff buff, Projectile projectile) => BuffDataPoisonedDaggers.AddEffect(projectile, effect);
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemChargeReqAdd += chargeReqAdd;
}

/// <summary>What the carrier throws goes on hurting for a while.</summary>
public sealed class BuffDataPaticipationThrophy(double damageFactorAdd) : BuffData
{
    public double damageFactorAdd = damageFactorAdd;
    public float duration;

    public override void OnPreProjectile(Buff buff, Projectile projectile)
    {
        // Built anew for each throw, because the damage depends on the team's DPS at that moment.
        if (projectile.type != Projectile.Type.BABU_TEA_CUP)
            BuffDataPoisonedDaggers.AddEffect(projectile, new BuffDataDamageOverTime(buff.by.GetDpsTeam() * damageFactorAdd, duration, buff.by));
    }
}

/// <summary>The ring's projectiles hurt what stands around their target; thunderbolts take longer to gather.</summary>
public sealed class BuffDataSmash : BuffData
{
    public const float areaR = 0.3f;

    public double areaDamageRatio;
    public int chargeReqAdd;

    public override void OnPreProjectile(Buff buff, Projectile projectile)
    {
        // A projectile without damage of its own has nothing to take a share of, and keeps its
        // area values.
        if (projectile.damage == null) return;
        projectile.damageAreaR = areaR;
        // A share of the amount as it is now: 200 with a ratio of 0.5 gives 100 around the target.
        // Changes made to the projectile's damage later do not reach it.
        projectile.damageArea = new Damage(projectile.damage.amount * areaDamageRatio);
    }

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemChargeReqAdd += chargeReqAdd;
}

/// <summary>Throws a number of axes, stronger with every fallen companion.</summary>
public sealed class BuffDataRainOfAxes : BuffData
{
    public double damageInTeamDps, damageBonusPerDeadHero;
    public float durChangeWeaponToOrig;

    public override void OnPreProjectile(Buff buff, Projectile projectile)
    {
        var dead = 0;
        var allies = buff.by.GetAllies();
        for (var i = 0; i < allies.Count; i++)
            if (!allies[i].IsAlive()) dead++;
        projectile.type = Projectile.Type.SAM_AXE;
        projectile.InitPath();
        // Replaces the projectile's own damage instead of scaling it. With damageInTeamDps 2, a
        // bonus of 0.5, two dead allies and a team DPS of 100, an axe deals (2 + 0.5 * 2) * 100 =
        // 300.
        if (projectile.damage != null) projectile.damage.amount = (damageInTeamDps + damageBonusPerDeadHero * dead) * buff.by.GetDpsTeam();
        buff.DecreaseLifeCounter();
        // Each throw uses up one life, so this is the last axe; a carrier that is not a Hero has
        // no weapon to change back.
        if (buff.lifeCounter == 0) (buff.by as Hero)?.ChangeWeaponToOrig(durChangeWeaponToOrig);
    }
}

// ---------------------------------------------------------------- they spread the hit

/// <summary>A blow may strike one or more others too.</summary>
public sealed class BuffDataMultipleTargetsProbability : BuffData
{
    public float firstProbability, secondProbability;
    public int firstEnemiesAmount, secondEnemiesAmount;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (damage.type == DamageType.SKILL || !buff.Draw(firstProbability)) return;
        var others = target.GetOthers();
        // The second draw is made only after the first succeeds: chances of 0.4 and 0.25 give the
        // second amount in 0.1 of blows. Fewer are struck if the others run out.
        for (var n = buff.Draw(secondProbability) ? secondEnemiesAmount : firstEnemiesAmount; n > 0 && others.Count > 0; n--)
        {
            var copy = damage.GetCopy();
            // Or it would spread again.
            copy.type = DamageType.SKILL;
            // Popping takes the victim out of the list, so one blow does not strike the same unit
            // twice.
            buff.world.DamageMain(buff.by, buff.world.random.PopRandomItem(others), copy);
        }
    }
}

/// <summary>The heat of a shot runs on through those who stand near its target.</summary>
public sealed class BuffDataHotWave : BuffData
{
    public double percentage;
    /// <summary>
    /// The radius squared, to be compared with a squared distance: a radius of 0.5 is stored as
    /// 0.25. Code that sets this field directly must square it too.
    /// </summary>
    public float r2;

    public BuffDataHotWave(double percentage, float radius) => (this.percentage, r2, id) = (percentage, radius * radius, BuffIds.DamageArea1);

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // One wave for all: whatever stops it keeps it from the next.
        var wave = new Damage(damage.amount * percentage);
        // The wave is dealt without a source, unlike the bleeding of BuffDataHemorrhage, which
        // names the carrier. The target itself is left out, as it has already taken the shot.
        foreach (var other in target.GetOthers())
            if (GameMath.D2xy(other.pos, target.pos) <= r2) other.TakeDamage(wave, null, 0);
    }
}
