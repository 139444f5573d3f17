using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Boosts that run for a time. Starting one only sets its clock and factors; the step does the rest.</summary>
public sealed partial class World
{
    internal float timeWarpTimeLeft, timeWarpSpeed = 1, autoTapTimeLeft, powerUpTimeLeft, goldBoostTimeLeft, refresherOrbTimeLeft, refresherOrbSkillCoolFactor;
    internal float shieldTimeLeft, shieldTimeToAdd, catalystTimeLeft, catalystProgressPercentage, catalystActTimer;
    internal float blizzardTimeLeft, blizzardSlowFactor, hotCocoaTimeLeft, hotCocoaCooldownReductionFactor, hotCocoaDamageFactor;
    internal float ornamentDropTimeLeft, ornamentDropTargetTime, ornamentDropTeamDamageFactor, ornamentDropCurrentTime;
    internal int ornamentDropProjectilesCount, throwOrnamentDropsCount;
    internal double powerUpDamageFactorAdd, goldBoostFactor = 1;

    public float GetTimeWarpTimeLeft() => timeWarpTimeLeft;
    public float GetAutoTapTimeLeft() => autoTapTimeLeft;
    public float GetPowerUpTimeLeft() => powerUpTimeLeft;
    public float GetGoldBoostTimeLeft() => goldBoostTimeLeft;
    public float GetRefresherOrbTimeLeft() => refresherOrbTimeLeft;
    public float GetShieldTimeLeft() => shieldTimeLeft;
    public float GetCatalystTimeLeft() => catalystTimeLeft;
    public float GetBlizzardTimeLeft() => blizzardTimeLeft;
    public float GetHotCocoaTimeLeft() => hotCocoaTimeLeft;
    public float GetOrnamentDropTimeLeft() => ornamentDropTimeLeft;
    public float GetPowerupCooldownTimeLeft() => powerupCooldownTimeLeft;
    public float GetPowerupNonCritDamageTimeLeft() => powerupNonCritDamageTimeLeft;
    public float GetPowerupReviveTimeLeft() => powerupReviveTimeLeft;

    /// <summary>-1 where no clock runs.</summary>
    public float GetTimeHolderTimeLeft() => activeChallenge is ChallengeWithTime challenge ? challenge.timeShield : -1;

    public void StartTimeWarp(float dur, float speed) => (timeWarpTimeLeft, timeWarpSpeed) = (timeWarpTimeLeft + dur, speed);
    public void StartAutoTap(float dur) => autoTapTimeLeft += dur;
    public void StartPowerUp(float dur, double damageFactorAdd) => (powerUpTimeLeft, powerUpDamageFactorAdd) = (powerUpTimeLeft + dur, damageFactorAdd);
    public void StartGoldBoost(float dur, double goldFactorAdd) => (goldBoostTimeLeft, goldBoostFactor) = (goldBoostTimeLeft + dur, 1 + goldFactorAdd);
    public void StartRefresherOrb(float dur, float skillCoolFactor) =>
        (refresherOrbTimeLeft, refresherOrbSkillCoolFactor) = (refresherOrbTimeLeft + dur, skillCoolFactor);
    public void StartShield(float dur) => shieldTimeLeft += dur;
    public void StartCatalyst(float dur, float progressPercentage) =>
        (catalystTimeLeft, catalystProgressPercentage) = (catalystTimeLeft + dur, progressPercentage);
    public void StopStageProgression() => canProgressStage = false;

    public void StartBlizzard(float dur, float slowFactor)
    {
        if (blizzardTimeLeft <= 0) AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, "", false, 0, new SoundSimple("blizzardStartSound", 1, 2)));
        (blizzardTimeLeft, blizzardSlowFactor) = (blizzardTimeLeft + dur, slowFactor);
        AddBlizzardBuffToEnemies(dur);
    }

    public void StartHotCocoa(float dur, float cooldownReductionFactor, float damageFactor) =>
        (hotCocoaTimeLeft, hotCocoaCooldownReductionFactor, hotCocoaDamageFactor) = (hotCocoaTimeLeft + dur, 1 + cooldownReductionFactor, 1 + damageFactor);

    public void StartOrnamentDrop(float dur, float teamDamageFactor, float targetTime, int projectilesCount)
    {
        ornamentDropTimeLeft += dur;
        (ornamentDropTeamDamageFactor, ornamentDropTargetTime, ornamentDropProjectilesCount) = (teamDamageFactor, targetTime, projectilesCount);
    }

    public void ResetMerchantItems()
    {
        foreach (var item in merchantItems) item.numUsed = 0;
        // What was paid for and has done nothing yet is still the player's.
        foreach (var item in merchantItemsToEvaluate) item.AddNumInInventory(1);
        merchantItemsToEvaluate.Clear();
        timeWarpTimeLeft = powerUpTimeLeft = autoTapTimeLeft = goldBoostTimeLeft = refresherOrbTimeLeft = shieldTimeLeft = 0;
        blizzardTimeLeft = hotCocoaTimeLeft = ornamentDropTimeLeft = catalystTimeLeft = 0;
        powerupNonCritDamageTimeLeft = powerupCooldownTimeLeft = powerupReviveTimeLeft = 0;
    }

    internal void AddBlizzardBuffToEnemies(float dur)
    {
        foreach (var enemy in activeChallenge.enemies)
        {
            if (enemy.IsChest()) continue;
            if (enemy.GetBuffWithId(BuffIds.AttackSpeedBlizzard) is { } buff) buff.IncreaseDuration(dur);
            else
                enemy.AddBuff(new BuffDataAttackSpeedFactor
                {
                    id = BuffIds.AttackSpeedBlizzard, visuals = BuffData.VISUAL_BIT_OFFSET_ATTACK_SLOW, dur = dur, attackSpeedFactor = blizzardSlowFactor,
                }, 0, false);
        }
    }

    static bool Count(ref float timeLeft, float dt)
    {
        timeLeft = Math.Max(timeLeft - dt, 0);
        return timeLeft > 0;
    }

    /// <summary>Folds the boosts into the totals of this step.</summary>
    void UpdateBoosts(float dt, bool hasAnyRingTap)
    {
        var total = buffTotalEffect;
        if (Count(ref powerUpTimeLeft, dt)) total.heroDamageFactor += powerUpDamageFactorAdd;
        if (Count(ref goldBoostTimeLeft, dt)) total.goldBoostFactor *= goldBoostFactor;
        if (Count(ref powerupNonCritDamageTimeLeft, dt)) total.damageNonCritFactor *= universalBonus.powerupNonCritDamageFactorBonus;
        if (Count(ref powerupCooldownTimeLeft, dt)) total.heroUltiCoolFactor *= 1 + universalBonus.powerupCooldownUltiAdd;
        if (Count(ref powerupReviveTimeLeft, dt)) total.reviveSpeed *= 1 + universalBonus.powerupReviveSpeedAdd;
        if (Count(ref shieldTimeLeft, dt)) ShieldHeroes();
        if (Count(ref refresherOrbTimeLeft, dt)) total.heroUltiCoolFactor += refresherOrbSkillCoolFactor;
        if (Count(ref catalystTimeLeft, dt)) UpdateCatalyst(dt);
        UpdateIdleGain(dt, hasAnyRingTap);
        Count(ref blizzardTimeLeft, dt);
        if (Count(ref hotCocoaTimeLeft, dt))
        {
            total.heroSkillCoolFactor *= hotCocoaCooldownReductionFactor;
            total.heroUltiCoolFactor *= hotCocoaCooldownReductionFactor;
            total.heroDamageFactor *= hotCocoaDamageFactor;
        }
        if (Count(ref ornamentDropTimeLeft, dt))
        {
            ornamentDropCurrentTime += dt;
            if ((hasAnyRingTap || autoTapTimeLeft > 0 && totem is { } ring && ring.CanAutoTapOnThisFrame(dt))
                && ornamentDropCurrentTime >= ornamentDropTargetTime)
                throwOrnamentDropsCount = ornamentDropProjectilesCount;
        }
        else (ornamentDropCurrentTime, throwOrnamentDropsCount) = (0, 0);
    }

    readonly BuffDataInvulnerability shieldInvulnerability = new() { id = BuffIds.Invulnerability6, dur = 1, visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY };
    readonly BuffDataReviveSpeed shieldReviveSpeed = new() { id = BuffIds.ReviveSpeed, dur = 1, reviveSpeedFactorAdd = 10 };

    void ShieldHeroes()
    {
        foreach (var hero in heroes)
        {
            var isShielded = false;
            foreach (var buff in hero.buffs)
                if (buff.GetDataId() is BuffIds.Invulnerability6 or BuffIds.ReviveSpeed)
                {
                    buff.ResetTime();
                    isShielded = true;
                }
            if (isShielded) continue;
            hero.AddBuff(shieldReviveSpeed, 0, false);
            hero.AddBuff(shieldInvulnerability, 0, false);
        }
    }

    void UpdateCatalyst(float dt)
    {
        catalystActTimer += dt;
        for (; catalystActTimer >= 1; catalystActTimer--)
            if (activeChallenge is ChallengeRift rift && rift.GetCharmsThatAreNotAlwaysActive() is { Count: > 0 } charms)
                random.GetRandomListElement(charms).AddProgress(catalystProgressPercentage);
    }

    float noRingTabDur, idleDuration;
    bool isIdleGainActive;

    public bool IsIdleGainActive() => isIdleGainActive;

    /// <summary>Time without a tap, for skills that like to be left alone.</summary>
    internal float timeSinceRingTap => noRingTabDur;

    void UpdateIdleGain(float dt, bool hasAnyRingTap)
    {
        noRingTabDur = hasAnyRingTap ? 0 : noRingTabDur + dt;
        isIdleGainActive = false;
        var isIdle = !hasAnyRingTap && autoTapTimeLeft <= 0 || universalBonus.idleBonusAfter <= 0;
        if (universalBonus.goldIdleFactor <= 1 || !isIdle)
        {
            idleDuration = 0;
            return;
        }
        idleDuration += dt;
        if (idleDuration <= universalBonus.idleBonusAfter) return;
        buffTotalEffect.goldBoostFactor *= universalBonus.goldIdleFactor;
        isIdleGainActive = true;
    }

    readonly List<Enemy> cachedEnemyList = [];
    readonly Dictionary<Enemy, int> cachedEnemyHits = [];

    /// <summary>Ornaments fall on those who aren't doomed yet; the rest of a volley waits.</summary>
    void ThrowOrnamentDrops()
    {
        cachedEnemyList.Clear();
        cachedEnemyHits.Clear();
        for (var i = activeChallenge.enemies.Count - 1; i >= 0; i--)
            if (activeChallenge.enemies[i].IsAlive()) cachedEnemyList.Add(activeChallenge.enemies[i]);
        var amount = GetHeroTeamDps() * ornamentDropTeamDamageFactor;
        for (var k = 0; throwOrnamentDropsCount > 0 && cachedEnemyList.Count > 0; k++)
        {
            var target = random.GetRandomListElement(cachedEnemyList);
            var end = target.posSpawnEnd + new Vector3(0, target.GetHeight(), 0);
            var height = 1.7f + 0.3f * (k - 1);
            var durFly = MathF.Abs(end.Y - height) / 2.5f;
            ornamentDropCurrentTime = -durFly;
            var ornament = new Projectile(null, Projectile.Type.CHRISTMAS_ORNAMENT, Projectile.TargetType.SINGLE_ENEMY, target, durFly,
                new ProjectilePathLinear())
            {
                damage = new Damage(amount),
                visualEffect = new VisualEffect(VisualEffect.Type.ORNAMENT_DROP, 0.333f),
                rotateSpeed = random.GetRandomFloat(0, 360),
                targetLocked = true,
                soundImpact = new SoundEventSound(SoundType.GAMEPLAY, "", false, 0, new SoundVariedSimple("ornamentDropImpacts", 1)),
                visualVariation = random.GetRandomInt(1, 4),
            };
            ornament.InitPath(new Vector3(end.X + random.GetRandomFloat(-0.2f, 0.2f), height, end.Z), end);
            projectiles.Add(ornament);
            throwOrnamentDropsCount--;
            var hits = cachedEnemyHits.GetValueOrDefault(target, 1);
            cachedEnemyHits[target] = hits + 1;
            if (target.GetHealth() + target.GetShield() < amount * hits) cachedEnemyList.Remove(target);
        }
    }
}
