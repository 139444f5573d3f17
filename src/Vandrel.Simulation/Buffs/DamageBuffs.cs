/*
 * Effects on the blows a unit deals, hung on two hooks around each hit. OnPreDamage may still
 * change the Damage or burden the target before the hit counts; OnPostDamage sees the result and
 * leaves effects, shortens cooldowns or uses up a life counter. All buffs of the carrier work on
 * the same Damage object, so their order matters wherever one adds, or asks for a crit that
 * another may set. A few classes also write into the unit's totals through ApplyStats. Bonuses
 * come in two forms, as a plain factor or as a share that gets 1 added, so check the formula
 * before setting a value.
 */
namespace Vandrel.Simulation;

// Buffs that act when their carrier deals damage.

// ---------------------------------------------------------------- they change the hit on its way

/// <summary>Now and then a blow is harder and stuns.</summary>
public sealed class BuffDataBash : BuffData
{
    public float chance;
    public required BuffDataStun effect;
    /// <summary>
    /// A plain factor: 1.5 makes the blow half as strong again, while 0 would wipe it out.
    /// </summary>
    public double damageFactor;
    /// <summary>
    /// Carries the draw from OnPreDamage to OnPostDamage, so that the harder blow and the stun come
    /// together or not at all.
    /// </summary>
    public bool bashJustHappened;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Written for every hit, whether the draw succeeds or not, so an older success can't leak
        // into this one.
        bashJustHappened = buff.Draw(chance);
        if (bashJustHappened) damage.amount *= damageFactor;
    }

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (!bashJustHappened) return;
        bashJustHappened = false;
        // The stun comes only after the damage, so bonuses that ask for a stunned target in
        // OnPreDamage don't profit from the blow that caused it.
        target.AddBuff(effect);
    }
}

/// <summary>Every miss makes the next hit stronger.</summary>
public sealed class BuffDataAccuracy : BuffData
{
    public double damageFactorAdd;

    public override void OnMissed(Buff buff, UnitHealthy target, Damage damage) => buff.IncreaseGenericCounter();

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // A blow that doesn't land keeps the counter, so the bonus waits for one that does.
        if (damage.isDodged || damage.isMissed) return;
        // With 0.2 and three misses the factor is 0.2 * 3 + 1 = 1.6; without misses it is 1.
        damage.amount *= damageFactorAdd * buff.genericCounter + 1;
        buff.ZeroGenericCounter();
    }
}

/// <summary>Blows that are no skills hurt more.</summary>
public sealed class BuffDataBasicAttacksDamage : BuffData
{
    public double damageFactor;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Goes by the type of the damage, not by what the carrier is doing at the moment.
        if (damage.type == DamageType.NONE) damage.amount *= damageFactor;
    }
}

/// <summary>Hits the last enemy harder.</summary>
public sealed class BuffDataCrackShot : BuffData
{
    public double damageFactor;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // The count includes the target itself, so 1 means that no other enemy lives. Hits on
        // allies get no bonus even then.
        if (buff.world.GetNumAliveEnemies() <= 1 && !buff.IsAlly(target)) damage.amount *= damageFactor;
    }
}

/// <summary>A critical hit may double.</summary>
public sealed class BuffDataCritCrit(float chance) : BuffData
{
    public float chance = chance;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Doubles what the amount has become so far, the critical factor included. A crit set by
        // another buff, such as BuffDataHeartSeeker, counts only if that one ran earlier.
        if (damage.isCrit && buff.Draw(chance)) damage.amount *= 2;
    }
}

/// <summary>Breaks chests faster.</summary>
public sealed class BuffDataDamageChest : BuffData
{
    /// <summary>
    /// A share on top: 0.5 gives one and a half times the damage, and 0 changes nothing.
    /// </summary>
    public double damageAdd;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (target is Enemy enemy && enemy.IsChest()) damage.amount *= damageAdd + 1;
    }
}

/// <summary>The first hits on a fresh target are stronger.</summary>
public sealed class BuffDataDamageUndamaged : BuffData
{
    /// <summary>
    /// The damageFactor is a share added to 1, and healthFactor is the health ratio above which a
    /// target passes as fresh.
    /// </summary>
    public double damageFactor, healthFactor;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // The limit itself is excluded: at 0.9, a target with exactly 0.9 of its health gets the
        // plain blow.
        if (target.healthRatio > healthFactor) damage.amount *= damageFactor + 1;
    }

    /// <summary>
    /// Uses up one hit even if the target was too wounded for the bonus.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) => buff.DecreaseLifeCounter();
}

/// <summary>Hits harder whoever is slowed or stunned.</summary>
public sealed class BuffDataDirtyFighter(double damageFactorAdd) : BuffData
{
    /// <summary>
    /// Multiplied as it stands, in spite of its name: 1.3 means 30 percent more, and 0.3 would
    /// weaken the blow.
    /// </summary>
    public double damageFactorAdd = damageFactorAdd;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Reads the target's totals as last rebuilt, where haste can cancel a slow. A stun counts
        // regardless of attack speed.
        if (!buff.IsAlly(target) && (target.buffTotalEffect.attackSpeedAdd < 0 || target.HasBuffStun())) damage.amount *= damageFactorAdd;
    }
}

/// <summary>Shards hurt the stunned most.</summary>
public sealed class BuffDataGlacier : BuffData
{
    /// <summary>
    /// Both are shares on top, and one replaces the other: 0.5 and 0.1 give a stunned target 1.5
    /// times the damage, not 1.6, and others 1.1 times.
    /// </summary>
    public double stunExtraDamage, normalDamage;

    public BuffDataGlacier(double stunExtraDamage, double normalDamage) =>
        (this.stunExtraDamage, this.normalDamage, id) = (stunExtraDamage, normalDamage, BuffIds.Glacier);

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage) =>
        damage.amount *= (target.HasBuffStun() ? stunExtraDamage : normalDamage) + 1;
}

/// <summary>Hits harder from behind a shield.</summary>
public sealed class BuffDataHarmfulShield(double damageAdd) : BuffData
{
    public double damageAdd = damageAdd;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // The carrier has to be a UnitHealthy to have a shield at all; for a ring the pattern
        // fails and the damage stays as it is.
        if (buff.by is UnitHealthy carrier && !carrier.HasZeroShield() && !buff.IsAlly(target)) damage.amount *= damageAdd + 1;
    }
}

/// <summary>Finds the heart of the wounded: more critical hits on them.</summary>
public sealed class BuffDataHeartSeeker : BuffData
{
    /// <summary>
    /// Highest health ratio at which a target still counts as wounded, the limit included.
    /// </summary>
    public double healthRatioLimit;
    public float critChance;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // A hit that is already critical is left alone, or the critical factor would be applied
        // twice. The draw comes last, so luck is spent only on hits that qualify.
        if (damage.isCrit || target.healthRatio > healthRatioLimit || !buff.Draw(critChance)) return;
        // Marks the hit for whatever follows: effects such as BuffDataBlaze ask this flag in
        // OnPostDamage.
        damage.isCrit = true;
        damage.amount *= buff.by.GetCritFactor();
    }
}

/// <summary>Skills hurt more.</summary>
public sealed class BuffDataPoweredSkill(double skillPowerFactor) : BuffData
{
    /// <summary>
    /// A plain factor: 1.2 adds a fifth, 1 is neutral.
    /// </summary>
    public double skillPowerFactor = skillPowerFactor;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (damage.type == DamageType.SKILL && !buff.IsAlly(target)) damage.amount *= skillPowerFactor;
    }
}

/// <summary>A trinket's blow now and then: harder, and it stuns.</summary>
public sealed class BuffDataTEStun(float chance, float stunDur, double damageAdd) : BuffData
{
    public float chance = chance, stunDur = stunDur;
    public double damageAdd = damageAdd;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // The invulnerable are tested after the draw, so a hit on them uses up a random number all
        // the same.
        if (buff.IsAlly(target) || !buff.Draw(chance) || target.IsInvulnerable()) return;
        damage.amount *= damageAdd + 1;
        // Given before the damage counts, so a buff that runs later on this same hit can already
        // find the target stunned.
        target.AddBuff(new BuffDataStun { id = BuffIds.Stun8, dur = stunDur });
    }
}

/// <summary>The slow and the stunned are hurt by the strength of the whole team.</summary>
public sealed class BuffDataWeakPoint : BuffData
{
    public double damageFactor;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // An addition, not a factor: a team value of 200 with 0.5 adds 100, however weak the blow
        // is. Factors that run later multiply this part too, earlier ones don't.
        if (target.HasBuffStun() || target.GetAttackSpeed() < 1) damage.amount += buff.by.GetDpsTeam() * damageFactor;
    }
}

/// <summary>Hits may blind.</summary>
public sealed class BuffDataBlind(float chance, float duration, float missChance) : BuffData
{
    public float chance = chance, duration = duration, missChance = missChance;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Allies are ruled out first, so hits on them cost no draw.
        if (!buff.IsAlly(target) && buff.Draw(chance))
            target.AddBuff(new BuffDataMissChanceAdd { id = BuffIds.MissChanceAdd, visuals = VISUAL_BIT_OFFSET_MISS, dur = duration,
                missChanceAdd = missChance });
    }
}

/// <summary>Hits may leave the target defenseless.</summary>
public sealed class BuffDataCurse(float chance, float duration, double damageTakeFactorAdd) : BuffData
{
    public float chance = chance, duration = duration;
    /// <summary>
    /// A share on top: 0.5 becomes a damageTakenFactor of 1.5 on the target.
    /// </summary>
    public double damageTakeFactorAdd = damageTakeFactorAdd;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (!buff.IsAlly(target) && buff.Draw(chance))
            target.AddBuff(new BuffDataDefense { id = BuffIds.Defense10, visuals = VISUAL_BIT_OFFSET_DEFENSELESS, dur = duration,
                damageTakenFactor = damageTakeFactorAdd + 1 });
    }
}

/// <summary>All heroes learn to break chests.</summary>
public sealed class BuffDataAlliesDamageChest : BuffData
{
    public required BuffDataDamageChest effect;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        var allies = buff.by.GetAllies();
        // Runs with every hit, whatever the target is, so the heroes get the effect before anyone
        // reaches a chest. The carrier isn't left out.
        for (var i = 0; i < allies.Count; i++)
            if (allies[i] is Hero) allies[i].AddBuff(effect);
    }
}

/// <summary>Whoever is hit leaves more gold; chests don't.</summary>
public sealed class BuffDataManOfHill : BuffData
{
    public required BuffDataDropGold effect;
    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage) => AddLoot(target, effect);

    /// <summary>Counts at once, even when this very hit kills.</summary>
    internal static void AddLoot(UnitHealthy target, BuffDataDropGold loot)
    {
        // Heroes and other targets that are no Enemy are passed over as well.
        if (target is not Enemy enemy || enemy.IsChest()) return;
        enemy.AddBuff(loot);
        // Rebuilds the enemy's totals with no time passing, so the new loot is in them before the
        // damage is dealt. Without this call a killing blow would come too early for it.
        enemy.UpdateStats(0);
    }
}

/// <summary>Whoever is hit leaves more gold; chests don't.</summary>
public sealed class BuffDataMasterThief : BuffData
{
    /// <summary>
    /// Handed to the same helper as in BuffDataManOfHill, so changes to the rules there apply here
    /// too.
    /// </summary>
    public required BuffDataDropGold lootIncBuff;
    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage) => BuffDataManOfHill.AddLoot(target, lootIncBuff);
}

/// <summary>Plain blows bring the next shock wave nearer.</summary>
public sealed class BuffDataHardTraining : BuffData
{
    public float cooldownDecrease;

    public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Asks what the hero is doing, not the type of the damage, so a hit that lands while a
        // skill runs brings nothing.
        if (buff.by is Hero hero && !hero.IsUsingSkill()) hero.DecreaseSkillCooldown(typeof(SkillDataBaseShockWave), cooldownDecrease);
    }
}

// ---------------------------------------------------------------- they follow the hit

/// <summary>Critical hits of the fire ring weaken the target.</summary>
public sealed class BuffDataBlaze : BuffData
{
    /// <summary>
    /// Built once in the constructor and given again at every crit.
    /// </summary>
    public BuffDataDamageAdd effect;

    public BuffDataBlaze(double reduction, float duration)
    {
        id = BuffIds.Blaze;
        // The reduction is passed in as a positive number and turned round here: 0.3 becomes a
        // damageAdd of -0.3.
        effect = new BuffDataDamageAdd { id = BuffIds.Damage1, dur = duration, damageAdd = -reduction, visuals = VISUAL_BIT_OFFSET_DAMAGE_DEC };
    }

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (damage.isCrit) target.AddBuff(effect);
    }
}

/// <summary>Every hit that lands makes the next ones stronger.</summary>
public sealed class BuffDataBlindNotDeaf : BuffData
{
    public required BuffDataDamageAdd damageBuff;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Goes to the carrier and not to the target. As it comes after the damage, the hit that
        // earns it isn't strengthened itself.
        if (!damage.isMissed && !damage.isDodged) buff.by.AddBuff(damageBuff);
    }
}

/// <summary>Every shard slows its target.</summary>
public sealed class BuffDataCharmShardSlow : BuffData
{
    /// <summary>
    /// The attackSpeed is the amount taken away, given as a positive number: 0.3 lowers the
    /// target's sum by 0.3.
    /// </summary>
    public float duration, attackSpeed;

    public BuffDataCharmShardSlow(float duration, float attackSpeed) => (this.duration, this.attackSpeed, id) = (duration, attackSpeed, BuffIds.ColdWind2);

    /// <summary>
    /// Asks neither for luck nor for a crit, unlike the otherwise similar BuffDataColdWind.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) =>
        target.AddBuff(new BuffDataAttackSpeed { id = BuffIds.AttackSpeed12, visuals = VISUAL_BIT_OFFSET_ATTACK_SLOW, dur = duration,
            attackSpeedAdd = -attackSpeed });
}

/// <summary>Critical hits of the ice ring slow the target.</summary>
public sealed class BuffDataColdWind : BuffData
{
    public float duration, attackSpeed;

    public BuffDataColdWind(float duration, float attackSpeed) => (this.duration, this.attackSpeed, id) = (duration, attackSpeed, BuffIds.ColdWind);

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // By now the OnPreDamage hooks are through, so crits that they set count as well.
        if (damage.isCrit)
            target.AddBuff(new BuffDataAttackSpeed { id = BuffIds.AttackSpeed7, visuals = VISUAL_BIT_OFFSET_ATTACK_SLOW, dur = duration,
                attackSpeedAdd = -attackSpeed });
    }
}

/// <summary>More critical hits, and they leave something behind.</summary>
public abstract class BuffDataCritEffect<TEffect> : BuffData where TEffect : BuffData
{
    /// <summary>
    /// The type parameter only narrows what may be given; the base treats all effects alike.
    /// </summary>
    public required TEffect effect;
    public float critChance;

    /// <summary>
    /// Raises the carrier's chance for all its blows, and thereby how often the effect below is
    /// given.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.critChanceAdd += critChance;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (damage.isCrit) target.AddBuff(effect);
    }
}

/// <summary>
/// Has no code of its own: the type argument makes sure that only a stun can be set as the effect.
/// </summary>
public sealed class BuffDataConcussion : BuffDataCritEffect<BuffDataStun>;
public sealed class BuffDataSharpEdge : BuffDataCritEffect<BuffDataDefense>;

/// <summary>After a meteor, the next hit on its target hurts more; the shower takes longer to charge.</summary>
public sealed class BuffDataEnchantEarth : BuffData
{
    public float durationAdd;
    /// <summary>
    /// A share on top: 0.5 reaches the target as a factor of 1.5.
    /// </summary>
    public double multNextAttack;

    public BuffDataEnchantEarth(float durationAdd, double multNextAttack) =>
        (this.durationAdd, this.multNextAttack, id) = (durationAdd, multNextAttack, BuffIds.EnchantEarth);

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.totemEarthDurationAdd += durationAdd;

    /// <summary>
    /// The endless duration leaves the count of 1 to end the effect, so the mark waits however long
    /// the next hit takes.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) => target.AddBuff(new BuffDataDefenseCounted(multNextAttack + 1, 1)
    {
        id = BuffIds.DefenseCounted, visuals = VISUAL_BIT_OFFSET_DEFENSELESS, dur = float.PositiveInfinity,
    });
}

/// <summary>Hits may mark the target for the ring.</summary>
public sealed class BuffDataMark(float chance, double damageBonus) : BuffData
{
    public float chance = chance;
    /// <summary>
    /// Made once with the bonus built in, as the bonus isn't kept in a field of its own. Time
    /// doesn't end the mark, and both picture bits are joined so that it shows as marked and
    /// defenseless together.
    /// </summary>
    public BuffDataMarked effect = new(damageBonus, 1)
    {
        id = BuffIds.Marked, dur = float.PositiveInfinity, visuals = VISUAL_BIT_OFFSET_MARK | VISUAL_BIT_OFFSET_DEFENSELESS,
    };

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (buff.Draw(chance)) target.AddBuff(effect);
    }
}

/// <summary>Every hit leaves the target defenseless.</summary>
public sealed class BuffDataRottenApple : BuffData
{
    public required BuffDataDefense effect;
    /// <summary>
    /// Needs no crit and no draw, so how long and how strong the effect is decides everything.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) => target.AddBuff(effect);
}

/// <summary>Hits may slow the target.</summary>
public sealed class BuffDataVenomSticks : BuffData
{
    public float chance;
    /// <summary>
    /// Must bring a negative attackSpeedAdd itself, since nothing here turns the sign round as
    /// BuffDataColdWind does.
    /// </summary>
    public required BuffDataAttackSpeed effect;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (buff.Draw(chance)) target.AddBuff(effect);
    }
}

/// <summary>Every hit brings the crows nearer.</summary>
public sealed class BuffDataCallOfWild(float durDecrease) : BuffData
{
    public float durDecrease = durDecrease;
    /// <summary>
    /// Shortens just the one skill, found by its type. A carrier that is no hero gets nothing.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) =>
        (buff.by as Hero)?.DecreaseSkillCooldown(typeof(SkillDataBaseCrowAttack), durDecrease);
}

/// <summary>While the fury lasts, every hit brings all skills nearer.</summary>
public sealed class BuffDataFurySkill : BuffData
{
    public float decrease;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // Hits on allies don't count. The class holds no timer, so the bonus lasts as long as the
        // buff itself.
        if (buff.by is Hero hero && !buff.IsAlly(target)) hero.DecreaseSkillCooldowns(decrease);
    }
}

/// <summary>Skills give back part of the damage as health.</summary>
public sealed class BuffDataSkillLifeSteal : BuffData
{
    public double healRatio;

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        // A ring has no health to give back to, so only a UnitHealthy goes on.
        if (damage.type != DamageType.SKILL || buff.by is not UnitHealthy carrier) return;
        // Heal takes a share of the maximum, hence the division: 0.1 of 500 damage at a maximum of
        // 1000 heals 0.05. The amount already includes what the OnPreDamage hooks did.
        carrier.Heal(healRatio * damage.amount / carrier.GetHealthMax());
        if (carrier.GetId() == HeroIds.BLIND_ARCHER) buff.world.Did(Deed.LiaStealHealth);
    }
}

// ---------------------------------------------------------------- they last for a number of hits

/// <summary>The next hits are stronger.</summary>
public sealed class BuffDataDamageCounted : BuffData
{
    public double damageAdd;

    /// <summary>
    /// Joins the other additive bonuses: 0.5 on top of the starting 1 gives 1.5.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.damageAddFactor += damageAdd;
    /// <summary>
    /// Every hit uses one up, even a weak one, so whoever gives the buff has to set the number of
    /// hits in its life counter.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) => buff.DecreaseLifeCounter();
}

/// <summary>Strikes faster until the target falls or changes.</summary>
public sealed class BuffDataAttackSpeedCounted : BuffData
{
    /// <summary>
    /// Added to the sum in spite of its name: 0.5 raises the attack speed sum by 0.5, and the
    /// neutral value is 0.
    /// </summary>
    public float attackSpeedFactor;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.attackSpeedAdd += attackSpeedFactor;
    /// <summary>
    /// A change of target takes one off the life counter whether the old target lives or not; the
    /// kill is noticed separately after the damage.
    /// </summary>
    public override void OnAttackTargetChanged(Buff buff, UnitHealthy? oldTarget, UnitHealthy? newTarget) => buff.DecreaseLifeCounter();

    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage)
    {
        if (!target.IsAlive()) buff.DecreaseLifeCounter();
    }
}

/// <summary>Counts hits that were meant for everybody.</summary>
public sealed class BuffDataTargetAllCounted : BuffData
{
    /// <summary>
    /// Changes no number itself. It only runs down by one with each hit, so its effect lies in
    /// being present.
    /// </summary>
    public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) => buff.DecreaseLifeCounter();
}

/// <summary>Companions who strike the stunned gain a shield.</summary>
public sealed class BuffDataShieldOnStunnedOpponentHit(float shieldAmount) : BuffData
{
    public float shieldAmount = shieldAmount;

    public override void OnOpponentTakenDamage(Buff buff, Unit opponent, Unit attacker, Damage damage)
    {
        // The carrier's own blows earn nothing, and the striker must be a living UnitHealthy,
        // since a shield needs someone to hold it. The shield has no time limit.
        if (attacker != buff.by && attacker is UnitHealthy striker && striker.IsAlive() && opponent.HasBuffStun() && buff.IsAlly(striker))
            striker.GainShield(shieldAmount, float.PositiveInfinity);
    }
}
