/*
 * Reactions to a skill cast by the carrier, most of them started in OnCastSpellSelf. Some only set
 * a timer or a ratio there, which ApplyStats then runs down or writes into the unit's totals in
 * the following steps; others give a new buff or shorten cooldowns at once. Those built on
 * BuffDataCharged act only if Discharge returns true. Timers kept in the Buff belong to one
 * carrier, while values kept in the data object are shared by all buffs that use that object. The
 * last class differs: it counts hits taken and pays them out on an event or on death.
 */
namespace Vandrel.Simulation;

// Buffs that answer the casting of skills.

/// <summary>Better protected for a while after casting.</summary>
public sealed class BuffDataAbilityShield(float reduction, float duration) : BuffData
{
    /// <summary>
    /// The reduction is the part of the damage that remains: 0.7 lets 70 percent through, and a
    /// smaller number protects better.
    /// </summary>
    public float reduction = reduction, duration = duration;

    /// <summary>
    /// Sets the timer instead of adding to it, so casts in quick succession prolong the protection
    /// but don't pile up.
    /// </summary>
    public override void OnCastSpellSelf(Buff buff, Skill skill) => buff.genericTimer = duration;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The time is taken off before the test, so the step in which it runs out is no longer
        // protected. With a duration of 1 and steps of 0.4 the timer goes 0.6, 0.2, -0.2: two
        // protected steps.
        if (buff.genericTimer > 0) buff.genericTimer -= dt;
        visuals = buff.genericTimer > 0 ? VISUAL_BIT_OFFSET_SHIELD : 0;
        if (buff.genericTimer > 0) totalEffect.damageTakenFactor *= reduction;
    }
}

/// <summary>Critical hits hurt more for a while after casting.</summary>
public sealed class BuffDataAnticipation(double critFactorAdd, float duration, float cooldown) : BuffDataCharged(cooldown)
{
    public double critFactorAdd = critFactorAdd;
    public float duration = duration;

    public override void OnCastSpellSelf(Buff buff, Skill skill)
    {
        if (Discharge(buff))
            buff.by.AddBuff(new BuffDataCritFactor { id = BuffIds.CritFactor3, visuals = VISUAL_BIT_OFFSET_TRINKET, dur = duration,
                critFactorAdd = critFactorAdd });
    }
}

/// <summary>A cast may call thunder on all enemies.</summary>
public sealed class BuffDataBolt(double damageRatio, float cooldown) : BuffDataCharged(cooldown)
{
    public double damageRatio = damageRatio;
    /// <summary>
    /// Time left until the thunder falls; 0 or less means that none is on its way.
    /// </summary>
    public float castThunderDelay;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        // The base class has its own work in each step, so this call must stay ahead of the early
        // return below.
        base.ApplyStats(totalEffect, buff, dt);
        // Lets the strike happen only in the step in which the delay crosses 0. With steps of 0.25
        // a delay of 1 goes 0.75, 0.5, 0.25, 0 and strikes in the fourth.
        if (castThunderDelay <= 0) return;
        castThunderDelay -= dt;
        if (castThunderDelay <= 0) CastThunder(buff);
    }

    public override void OnCastSpellSelf(Buff buff, Skill skill)
    {
        if (Discharge(buff)) timerVisual = castThunderDelay = 1;
    }

    void CastThunder(Buff buff)
    {
        var world = buff.world;
        // Without a ring or an enemy the thunder is lost and not put off, since the delay has
        // already run out.
        if (world.totem is not { } ring || world.GetClosestEnemy(buff.by.pos) == null) return;
        var enemies = world.activeChallenge.enemies;
        for (var i = 0; i < enemies.Count; i++)
        {
            var enemy = enemies[i];
            if (enemy.IsDead()) continue;
            // The ring deals the damage and sets its size, but the carrier makes it. Each enemy
            // gets a Damage of its own, so luck is drawn anew for each, and a change to one hit
            // doesn't reach the next.
            world.DamageMain(ring, enemy, buff.MakeRingDamage(ring.GetDamage() * damageRatio));
            world.visualEffects.Add(new VisualEffect(VisualEffect.Type.TOTEM_THUNDERBOLT, 0.5f) { pos = enemy.pos });
        }
        buff.Play(new SoundVariedSimple("thunderbolts", world.random.GetRandomFloat(0.6f, 0.85f)));
    }
}

/// <summary>A cast may heal all companions.</summary>
public sealed class BuffDataRestoration(double healthRegen, float cooldown) : BuffDataCharged(cooldown)
{
    /// <summary>
    /// Also the divisor for the healing below, so changing it spreads the same total over another
    /// time.
    /// </summary>
    const float DURATION = 3;

    public double healthRegen = healthRegen;

    public override void OnCastSpellSelf(Buff buff, Skill skill)
    {
        if (!Discharge(buff)) return;
        timerVisual = 1;
        foreach (var ally in buff.by.GetOthers(onlyAlive: true))
            ally.AddBuff(new BuffDataHealthRegen
            {
                id = BuffIds.HealthRegen7, isStackable = true, dur = DURATION, visuals = VISUAL_BIT_OFFSET_HEALTH_REGEN,
                healthRegenAdd = healthRegen / DURATION,
            });
    }
}

/// <summary>Every cast makes the next upgrade cheaper.</summary>
public sealed class BuffDataSkillReduceUpgradeCost : BuffData
{
    /// <summary>
    /// The ratio is the reduction gathered so far, between 0 and reductionMax. The limit has to
    /// stay below 1, or the upgrade would cost nothing or less.
    /// </summary>
    public double reductionMax, reductionOnSkill, reductionRatio;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => totalEffect.upgradeCostFactor *= 1 - reductionRatio;
    /// <summary>
    /// With 0.05 for each cast and a limit of 0.3, the sixth cast reaches the limit and further
    /// ones change nothing.
    /// </summary>
    public override void OnCastSpellSelf(Buff buff, Skill skill) => reductionRatio = Math.Min(reductionRatio + reductionOnSkill, reductionMax);
    public override void OnUpgradedSelf(Buff buff) => reductionRatio = 0;
}

/// <summary>The ultimate brings the first two skills nearer.</summary>
public sealed class BuffDataUltiCooldownTE(float decreaseCooldown) : BuffData
{
    public float decreaseCooldown = decreaseCooldown;

    public override void OnCastSpellSelf(Buff buff, Skill skill)
    {
        // Compares with the skill tree's own ultimate, so other skills of the hero pass without
        // effect.
        if (buff.by is not Hero hero || skill.GetDataBase() != hero.GetSkillTree().ulti) return;
        // Takes the first skill of every branch and finds it by its runtime type. A branch without
        // skills would throw here.
        foreach (var branch in hero.GetSkillTree().branches) hero.DecreaseSkillCooldown(branch[0].GetType(), decreaseCooldown);
    }
}

/// <summary>Nothing hurts for a while after blowing oneself up.</summary>
public sealed class BuffDataImmunityAfterSelfDestruct(float immunityDuration, float immunityPeriod) : BuffData
{
    /// <summary>
    /// The period runs from the same cast as the immunity: a duration of 5 and a period of 30 leave
    /// 25 unprotected.
    /// </summary>
    public float immunityDuration = immunityDuration, immunityPeriod = immunityPeriod;

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => buff.genericTimer -= dt;

    public override void OnCastSpellSelf(Buff buff, Skill skill)
    {
        // A self-destruct within the period gives nothing and doesn't start the period again.
        if (buff.genericTimer > 0 || !skill.GetDataBase().IsSelfDestruct) return;
        buff.genericTimer = immunityPeriod;
        buff.by.AddBuff(new BuffDataInvulnerability(immunityDuration) { id = BuffIds.Invulnerability3, visuals = VISUAL_BIT_OFFSET_IMMUNITY });
    }
}

/// <summary>More critical hits after casting.</summary>
public sealed class BuffDataCraziness : BuffData
{
    /// <summary>
    /// Whoever builds the buff must set its id, length and strength, as nothing is filled in here.
    /// </summary>
    public required BuffDataCritChance effect;
    public override void OnCastSpellSelf(Buff buff, Skill skill) => buff.by.AddBuff(effect);
}

/// <summary>Crows drive their master on: strikes and reloads faster.</summary>
public sealed class BuffDataFrenzy(float attackSpeed, float duration) : BuffData
{
    /// <summary>
    /// The one number serves both attack speed and reload speed.
    /// </summary>
    public float attackSpeed = attackSpeed, duration = duration;

    public override void OnCastSpellSelf(Buff buff, Skill skill)
    {
        if (skill.GetDataBase() is SkillDataBaseCrowAttack)
            buff.by.AddBuff(new BuffDataAttackSpeed
            {
                id = BuffIds.AttackSpeed0, visuals = VISUAL_BIT_OFFSET_ATTACK_FAST, dur = duration, attackSpeedAdd = attackSpeed, reloadSpeedAdd = attackSpeed,
            });
    }
}

/// <summary>Crows bring the next war cry nearer.</summary>
public sealed class BuffDataInstincts : BuffData
{
    public float cooldownReductionAmount;

    public override void OnCastSpellSelf(Buff buff, Skill skill)
    {
        if (skill.GetDataBase() is SkillDataBaseCrowAttack) (buff.by as Hero)?.DecreaseSkillCooldown(typeof(SkillDataBaseRoar), cooldownReductionAmount);
    }
}

/// <summary>Every cast brings all skills of all heroes nearer.</summary>
public sealed class BuffDataLullaby : BuffData
{
    public float cooldownReductionAmount;

    public override void OnCastSpellSelf(Buff buff, Skill skill)
    {
        var allies = buff.by.GetAllies();
        // Unlike GetOthers, this loop leaves out neither the caster nor the dead. Allies that are
        // no heroes are passed over.
        for (var i = 0; i < allies.Count; i++) (allies[i] as Hero)?.DecreaseSkillCooldowns(cooldownReductionAmount);
    }
}

/// <summary>Counts the hits it takes for the others, and heals them by that many at the end.</summary>
public sealed class BuffDataHealAlliesWhenHit : BuffData
{
    /// <summary>
    /// Share of health for each counted hit: 0.02 after 5 hits heals 0.1, a tenth of the maximum.
    /// </summary>
    public double healRatio;
    public Sound? onDeathSound;

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        // Blows from the carrier's own side don't add to the healing.
        if (!buff.IsAlly(attacker)) buff.IncreaseGenericCounter();
    }

    public override void OnActionBuffEventTriggered(Buff buff, Unit by, BuffEventAction action)
    {
        if (action.id == BuffEventAction.ID_BABU_ULTI_FINISH) HealAllies(buff);
    }

    public override void OnDeathSelf(Buff buff)
    {
        // Goes in before the death sound, because both are tied to the carrier's id and a later
        // cancel could reach that sound too.
        buff.world.AddSoundEvent(new SoundEventCancelBy(buff.by.GetId()));
        if (onDeathSound != null) buff.Play(onDeathSound);
        HealAllies(buff);
    }

    void HealAllies(Buff buff)
    {
        foreach (var ally in buff.by.GetOthers(onlyAlive: true))
        {
            ally.Heal(healRatio * buff.genericCounter);
            ally.AddVisualBuff(1, VISUAL_BIT_OFFSET_HEALTH_REGEN);
            // Counts once for each companion healed, not once for each payout.
            if (buff.by.GetId() == HeroIds.BABU) buff.world.Did(Deed.BabuHealAlly);
        }
    }
}
