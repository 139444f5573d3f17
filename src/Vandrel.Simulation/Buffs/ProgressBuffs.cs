namespace Vandrel.Simulation;

// Buffs that act when the battle moves on, and those that make upgrades cheaper until one is bought.

/// <summary>Every kill makes the next upgrade cheaper.</summary>
public sealed class BuffDataCollectScraps : BuffData
{
    public double costDecPerKill, costDecMax;

    public override bool IsToSave() => true;
    public override string GetSaveDataGenericKey() => GENERIC_KEY_PREFIX + "CollectScraps";

    public override void OnKilled(Buff buff, UnitHealthy killed) => buff.IncreaseGenericCounter();
    public override void OnUpgradedSelf(Buff buff) => buff.ZeroGenericCounter();
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) => Reduce(totalEffect, buff, costDecPerKill, costDecMax);

    /// <summary>Sums of steps may end a little below the limit.</summary>
    internal static void Reduce(BuffTotalUnitEffect totalEffect, Buff buff, double step, double max)
    {
        var reduction = step * buff.genericCounter;
        buff.ReduceUpgradeCost(totalEffect, reduction, max, reduction >= max - 0.1f * step);
    }
}

/// <summary>The next upgrade is cheaper by what a companion endured.</summary>
public sealed class BuffDataReduceUpgradeCost : BuffData
{
    public double costDecPerHit, costDecMax;

    public override bool IsToSave() => true;
    public override string GetSaveDataGenericKey() => GENERIC_KEY_PREFIX + "ReduceUpdradeCost";

    public override void OnUpgradedSelf(Buff buff) => buff.ZeroGenericCounter();
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) =>
        BuffDataCollectScraps.Reduce(totalEffect, buff, costDecPerHit, costDecMax);
}

/// <summary>Every hit taken makes the next upgrade cheaper.</summary>
public sealed class BuffDataResilience : BuffData
{
    public double costDecPerHit, costDecMax;

    public override bool IsToSave() => true;
    public override string GetSaveDataGenericKey() => GENERIC_KEY_PREFIX + "Resilience";

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage) => buff.IncreaseGenericCounter();
    public override void OnUpgradedSelf(Buff buff) => buff.ZeroGenericCounter();

    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        var reduction = costDecPerHit * buff.genericCounter;
        buff.ReduceUpgradeCost(totalEffect, reduction, costDecMax, reduction >= costDecMax);
    }
}

/// <summary>Every hit the carrier takes makes the next upgrade of some companion cheaper.</summary>
public sealed class BuffDataReduceAllyUpgradeCostOnHit : BuffData
{
    public float reduceCost, maxReduceCost;

    BuffDataReduceUpgradeCost CreateAllyBuff() => new()
    {
        id = BuffIds.UpgradeCostReduce2, isPermenant = true, doNotRemoveOnRefresh = true, costDecPerHit = reduceCost, costDecMax = maxReduceCost,
    };

    /// <summary>Another level changes the steps, not what was counted.</summary>
    public override void OnInit(Buff buff)
    {
        foreach (var ally in buff.by.GetOthers())
        {
            var counted = ally.GetBuffWithId(BuffIds.UpgradeCostReduce2)?.genericCounter ?? 0;
            ally.RemoveBuff(BuffIds.UpgradeCostReduce2);
            ally.AddBuff(CreateAllyBuff(), counted);
        }
    }

    public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage)
    {
        if (buff.IsAlly(attacker)) return;
        var others = buff.by.GetOthers();
        if (others.Count == 0) return;
        var ally = buff.world.random.GetRandomListElement(others);
        if (!ally.HasBuffWithId(BuffIds.UpgradeCostReduce2)) ally.AddBuff(CreateAllyBuff());
        ally.GetBuffWithId(BuffIds.UpgradeCostReduce2)?.IncreaseGenericCounter();
    }
}

// ---------------------------------------------------------------- new enemies, waves and stages

/// <summary>New enemies may be confused: they strike slower for a while.</summary>
public sealed class BuffDataConfusingPresence : BuffData
{
    public float chance, slow, duration;
    public BuffDataAttackSpeed? effect;

    public override void OnNewWave(Buff buff)
    {
        if (!buff.Draw(chance)) return;
        effect = new BuffDataAttackSpeed { isStackable = true, visuals = VISUAL_BIT_OFFSET_ATTACK_SLOW, dur = duration, attackSpeedAdd = -slow };
        foreach (var enemy in buff.world.activeChallenge.enemies) enemy.AddBuff(effect);
    }
}

/// <summary>Bosses hesitate to hit an old friend hard.</summary>
public sealed class BuffDataFormerFriends : BuffData
{
    public required BuffDataDamageAdd effect;
    public float duration, reduction;

    public override void OnNewEnemies(Buff buff)
    {
        foreach (var enemy in buff.world.activeChallenge.enemies)
        {
            if (!enemy.IsBoss()) continue;
            effect.visuals |= VISUAL_BIT_OFFSET_DAMAGE_DEC;
            effect.dur = duration;
            effect.damageAdd = -reduction;
            enemy.AddBuff(effect);
        }
    }
}

/// <summary>Enemies miss more often.</summary>
public sealed class BuffDataTEMissChance(float missChanceFactorAdd) : BuffData
{
    public BuffDataMissChanceAdd buffDataMiss = new() { isPermenant = true, missChanceAdd = missChanceFactorAdd };

    public override void OnNewEnemies(Buff buff)
    {
        foreach (var enemy in buff.world.activeChallenge.enemies) enemy.AddBuff(buffDataMiss);
    }
}

/// <summary>All heroes are prepared for a boss and take less damage from it.</summary>
public sealed class BuffDataPreparation(float duration, double damageTakenFactor) : BuffData
{
    public double damageTakenFactor = damageTakenFactor;
    public BuffDataDefense effect = new() { id = BuffIds.Defense7, dur = duration, lifeCounter = 1, damageTakenFactor = damageTakenFactor };
    public bool addedBuff;

    public override void OnNewEnemies(Buff buff)
    {
        if (buff.world.activeChallenge is not ChallengeStandard challenge) return;
        if (ChallengeStandard.IsBossWave(challenge.GetTotWave()))
        {
            foreach (var hero in buff.world.heroes) hero.AddBuff(effect);
            addedBuff = true;
        }
        else if (addedBuff)
        {
            foreach (var hero in buff.world.heroes) hero.buffs.Find(worn => worn.HasSameId(effect))?.DecreaseLifeCounter();
            addedBuff = false;
        }
    }
}

/// <summary>Hits harder at the start of a stage.</summary>
public sealed class BuffDataForge : BuffData
{
    public required BuffDataDamageAdd effect;
    public override void OnNewStage(Buff buff) => buff.by.AddBuff(effect);
}

/// <summary>Forgets now and then that the spell was just cast.</summary>
public sealed class BuffDataForgetful : BuffData
{
    public float chance;

    public override void OnNewWave(Buff buff)
    {
        if (buff.Draw(chance)) (buff.by as Hero)?.ZeroSkillCooldown(typeof(SkillDataBaseOutOfControl));
    }
}

/// <summary>The more enemies come, the harder the carrier hits.</summary>
public sealed class BuffDataLetThemCome : BuffData
{
    public float effectDur;
    public double damageAddPerEnemy;

    public override void OnNewWave(Buff buff) => buff.by.AddBuff(new BuffDataDamageAdd
    {
        id = BuffIds.Damage5, isStackable = true, dur = effectDur, damageAdd = damageAddPerEnemy * buff.world.activeChallenge.enemies.Count,
    });
}

/// <summary>New enemies share the curse as long as it lasts.</summary>
public sealed class BuffDataCurseAll : BuffData
{
    public double damageTakenFactor;

    public override void OnNewEnemies(Buff buff)
    {
        var curse = new BuffDataDefense { id = BuffIds.Defense5, dur = buff.GetTimeRemaining(), damageTakenFactor = damageTakenFactor };
        foreach (var enemy in buff.world.activeChallenge.enemies) enemy.AddBuff(curse);
    }
}

/// <summary>Every new wave heals.</summary>
public sealed class BuffDataRestlessBody : BuffData
{
    public double healRatio;
    public override void OnNewWave(Buff buff) => (buff.by as UnitHealthy)?.Heal(healRatio);
}
