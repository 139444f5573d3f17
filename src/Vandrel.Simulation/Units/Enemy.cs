/*
 * Runs one enemy of a wave as a state machine, from waiting to spawn through walking in, dropping,
 * striking and summoning to corpse or departure. Update drives it: each step advances
 * inStateTimeCounter, deals with leaving and death first, then calls the method for the present
 * state, while UpdateState changes the state and restarts that counter. Damage enters through
 * TakeDamage, which drops the loot at once, though the state turns to DEAD only in a later Update.
 * Figures common to a kind come from the shared dataBase, those grown by power from data. The
 * constructor leaves the spawn positions and delay unset, and Arrive needs them from the first
 * step on.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>One of a wave: it walks in, strikes until it falls, and leaves gold.</summary>
public sealed partial class Enemy : UnitHealthy
{
    /// <summary>
    /// The order carries meaning: states up to SPAWN_DROP are the arrival, and a stun takes hold
    /// only from IDLE on, so a new state must go in on the right side of those comparisons.
    /// SPAWN_NONEXISTANCE is first, hence zero, and so the state of a new enemy.
    /// </summary>
    public enum State { SPAWN_NONEXISTANCE, SPAWN_TRANSLATE, SPAWN_DROP, IDLE, ATTACK, STUN, SPAWN_MINIONS, DEAD, LEAVING, LEFT }

    /// <summary>
    /// An enemy with a greater X than this is still in the deathless zone; at the limit itself it
    /// is out.
    /// </summary>
    const float DEATHLESS_ZONE_LIMIT_X = 1 + AspectRatioOffset.ENEMY_X;
    const double DEATHLESS_HEALTH = 0.001;

    /// <summary>The last part of the way is done while dropping in.</summary>
    const float DROP_SHARE = 0.3f;

    /// <summary>
    /// Both buffs are shared by all enemies and never run out. Leaving ends only in LEFT, so this
    /// one can stay, but the other has to be taken off by WatchMinions.
    /// </summary>
    static readonly BuffDataInvulnerability BUFF_INV_LEAVING = new() { dur = float.PositiveInfinity, id = BuffIds.Invulnerability7 };
    static readonly BuffDataInvulnerability BUFF_INV_MINIONS =
        new() { dur = float.PositiveInfinity, id = BuffIds.Invulnerability9, visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY };

    readonly string id;
    public readonly EnemyDataBase dataBase;
    float timeCounterAttackActive, timeCounterAttackWait, secondsToNextMinionSpawn;
    /// <summary>
    /// hasDamagedThisCycle lets a swing land once; each change of state clears it for the next.
    /// </summary>
    bool hasDamagedThisCycle, hasReleasedDeathEffect, firstMinionsSpawned;
    int atAttackSound, minionsSpawnedCount;

    /// <summary>How much of its health heroes took, not the ring.</summary>
    double percentageDamageTakenFromHeroes;

    public State state { get; private set; }
    public EnemyData data { get; }
    public double mythstone { get; internal set; }
    public float durSpawnNonexistent { get; internal set; }
    public Vector3 posSpawnStart { get; internal set; }
    public Vector3 posSpawnEnd { get; internal set; }
    public float extraSpawnSpeed { get; internal set; }
    public bool isChestRaid { get; internal set; }
    public bool canDropCandies { get; internal set; }
    internal bool doNotPlaySpawnSound;
    public UnitHealthy? attackTarget { get; private set; }
    public int numHits { get; private set; }

    /// <summary>Chooses the look.</summary>
    public int genericRandom { get; }
    public WiseSnakeInvulnerabilityVisualEffect? invulnerabilityVisualEffect { get; }

    /// <summary>
    /// The order matters: UpdateStats reads data, and health is filled only once the stats are
    /// worked out.
    /// </summary>
    public Enemy(EnemyDataBase dataBase, double power, World world) : base(world)
    {
        this.dataBase = dataBase;
        // The count goes up before it is used, so after a count of 0 comes enemy0000000001. Sounds
        // are played and cancelled under this id.
        id = "enemy" + (++world.currentSim.numEnemiesCreated).ToString("D10");
        data = new EnemyData(dataBase, power, world.gameMode == GameMode.RIFT);
        genericRandom = random.GetRandomInt(0, 0x3FFFFFFF);
        if (dataBase.spawnedMinionsCount > 0 && dataBase.isInmuneWithMinions)
        {
            invulnerabilityVisualEffect = new WiseSnakeInvulnerabilityVisualEffect(dataBase.spawnedMinionsCount, world, dataBase.spawnedMinion!.durCorpse, id);
            AddBuff(BUFF_INV_MINIONS);
        }
        UpdateStats(0);
        SetHealthFull();
    }

    public override string GetId() => id;
    public string GetName() => dataBase.name;
    public override float GetHeight() => dataBase.height;
    public override float GetScaleHealthBar() => dataBase.scaleHealthBar;
    public override float GetScaleBuffVisual() => dataBase.scaleBuffVisual;
    public override Vector3 GetProjectileTargetOffset() => dataBase.projectileTargetOffset;
    public override float GetProjectileTargetRandomness() => dataBase.projectileTargetRandomness;
    public override double GetDps() => GetDamage() / dataBase.durAttackWait;
    public override double GetDpsTeam() => world.GetEnemyTeamDps();
    public override IReadOnlyList<UnitHealthy> GetAllies() => world.activeChallenge.enemies;
    public override IReadOnlyList<UnitHealthy> GetOpponents() => world.heroes;
    public override bool IsOnWorld() => world.activeChallenge.enemies.Contains(this);

    /// <summary>
    /// Tells the state, not the health: an enemy struck down since its last Update is neither alive
    /// nor dead by this test.
    /// </summary>
    public override bool IsDead() => state == State.DEAD;
    public bool IsLeaving() => state == State.LEAVING;
    public bool IsChest() => dataBase.type == EnemyDataBase.Type.CHEST;
    public bool IsBoss() => dataBase.type is EnemyDataBase.Type.BOSS or EnemyDataBase.Type.EPIC;
    public bool IsEpic() => dataBase.type == EnemyDataBase.Type.EPIC;
    public bool IsToBeRemoved() => state == State.LEFT || state == State.DEAD && inStateTimeCounter > dataBase.durCorpse;
    public bool IsOutOfDeathlessZone() => pos.X <= DEATHLESS_ZONE_LIMIT_X;
    public float GetAttackTimeRatio() => timeCounterAttackActive / dataBase.durAttackActive;

    /// <summary>Whether it is still on its way; a walk counts only up to this part of it.</summary>
    public bool IsSpawning(float stateTime) => state switch
    {
        State.SPAWN_TRANSLATE => inStateTimeCounter / (dataBase.durSpawnTranslate + DROP_SHARE * dataBase.durSpawnDropTranslate) <= stateTime,
        State.SPAWN_NONEXISTANCE or State.SPAWN_DROP => true,
        _ => false,
    };

    Vector3 GetSpawnPos(float ratio) => GameMath.Lerp(posSpawnStart, posSpawnEnd, ratio);

    /// <summary>Where a projectile thrown now will meet it.</summary>
    public Vector3 GetPosAfterTime(float timePass)
    {
        if (state > State.SPAWN_TRANSLATE) return pos;
        // Time still to be waited before spawning is taken off first. With a delay of 1, 0.4 of it
        // past and a flight of 0.8, it will have walked 0.2 seconds. A walk of zero length never
        // reaches the division, as the case before it catches it.
        var walked = inStateTimeCounter + timePass - (state == State.SPAWN_NONEXISTANCE ? durSpawnNonexistent : 0);
        return walked < 0 ? posSpawnStart : walked >= dataBase.durSpawnTranslate ? posSpawnEnd : GetSpawnPos(walked / dataBase.durSpawnTranslate);
    }

    public void Leave()
    {
        UpdateState(State.LEAVING);
        AddBuff(BUFF_INV_LEAVING);
    }

    public override bool AddBuff(BuffData buffData, int genericCounter = 0, bool lateAdd = false)
    {
        if (!base.AddBuff(buffData, genericCounter, lateAdd)) return false;
        if ((buffData.visuals & BuffData.VISUAL_BIT_OFFSET_STUN) != 0) world.OnEnemyStunned(this);
        return true;
    }

    public override void UpdateStats(float dt)
    {
        base.UpdateStats(dt);
        statCache.UpdateEnemy(data, buffTotalEffect, world.buffTotalEffect, world.universalBonus,
            world.GetNumHeroesOfClassInTeam(HeroClass.SUPPORTER), IsBoss());
    }

    // ---------------------------------------------------------------- being hit

    protected override double GetTakenFactor(Unit? by) => statCache.damageTakenFactor * by switch
    {
        Hero => (1 + statCache.extraDamageTakenFromHeroesFactor) * (1 + world.currentSim.host.titleData.extraDamageTakenFromHeroes),
        Totem => 1 + statCache.extraDamageTakenFromRingFactor,
        _ => 1,
    };

    protected override void OnHitBy(Unit? by, double lostRatio)
    {
        if (by is Hero) percentageDamageTakenFromHeroes += GameMath.Clamp01(lostRatio);
    }

    public override void TakeDamage(Damage damage, Unit? by, double minHealth)
    {
        var wasAlive = IsAlive();
        // Until it has come in far enough, the caller's minimum is replaced by one just above
        // zero, so that a hit cannot finish it out there.
        base.TakeDamage(damage, by, IsOutOfDeathlessZone() ? minHealth : DEATHLESS_HEALTH);
        var tutorial = world.currentSim.tutorial;
        // Comparing before and after gives the loot once, however many more hits strike the body.
        if (wasAlive && !IsAlive())
        {
            DropLoot();
            tutorial.OnEnemyKilled(this, by);
        }
        tutorial.OnEnemyTookDamage(damage, by, this);
    }

    // ---------------------------------------------------------------- the step

    void UpdateState(State newState)
    {
        if (newState == state) return;
        state = newState;
        inStateTimeCounter = 0;
        hasDamagedThisCycle = false;
        // Silent for the first summons, because WatchMinions sets firstMinionsSpawned only after
        // this call. Setting it earlier would add this sound to the arrival.
        if (newState == State.SPAWN_MINIONS && firstMinionsSpawned)
        {
            if (dataBase.soundSummonMinions != null) Play(dataBase.soundSummonMinions);
            dataBase.voices?.summonMinions?.Play(world, id);
        }
        if (newState != State.SPAWN_TRANSLATE || !dataBase.stunHereosWhenSpawn) return;
        var stun = new BuffDataStun { id = BuffIds.Stun13, isStackable = false, visuals = BuffData.VISUAL_BIT_OFFSET_STUN,
            dur = dataBase.stunDurationInSeconds };
        foreach (var hero in world.heroes) hero.AddBuff(stun);
    }

    void Play(Sound sound) => world.Play(id, sound);

    public override void Update(float dt, int addVisuals)
    {
        base.Update(dt, addVisuals);
        inStateTimeCounter += dt;
        if (state == State.LEFT) return;
        if (state == State.LEAVING)
        {
            if (inStateTimeCounter >= dataBase.durLeave) UpdateState(State.LEFT);
            return;
        }
        // Health may have run out since the last step. A leaving enemy has already returned above,
        // so it never turns into a corpse.
        if (state != State.DEAD && !IsAlive()) Fall();
        if (state == State.DEAD)
        {
            UpdateCorpse(dt);
            return;
        }
        if (dataBase.spawnedMinionsCount > 0) WatchMinions(dt);
        if (state <= State.SPAWN_DROP) Arrive(dt);

        // A stun breaks off a swing or a summons, and the enemy goes on from IDLE afterwards. The
        // return below holds the wait for the next swing still meanwhile.
        if (state is >= State.IDLE and not State.STUN && HasBuffStun()) UpdateState(State.STUN);
        if (state == State.STUN)
        {
            if (!HasBuffStun()) UpdateState(State.IDLE);
            return;
        }
        timeCounterAttackWait += Math.Max(GetAttackSpeed(), 0) * dt;
        if (state == State.ATTACK) UpdateAttack(dt);
        if (state == State.IDLE) ChooseTarget();
        if (state == State.SPAWN_MINIONS) SummonMinions();
    }

    void Fall()
    {
        if (IsBoss()) world.OnBossKilled();
        else if (IsChest()) world.OnChestKilled();
        else world.OnEnemyKilled();
        UpdateState(State.DEAD);
        RemoveBuffsOnDeath();
        // Must come before the death sound, which plays under the same id and would be cancelled
        // with the rest.
        world.AddSoundEvent(new SoundEventCancelBy(id));
        // Some only flee until the last wave.
        var challenge = world.activeChallenge;
        var isLastWave = challenge.HasTargetTotWave() && challenge.GetTargetTotWave() == challenge.GetTotWave();
        Play(isLastWave ? dataBase.soundDeath : dataBase.soundHurt ?? dataBase.soundDeath);
        invulnerabilityVisualEffect?.OnDead();
        (isLastWave ? dataBase.voices?.death : dataBase.voices?.hurt)?.Play(world, id);
    }

    void UpdateCorpse(float dt)
    {
        if (!hasReleasedDeathEffect && dataBase.deathEffect is { } offset && inStateTimeCounter > dataBase.deathEffectTime)
        {
            hasReleasedDeathEffect = true;
            world.visualEffects.Add(new VisualEffect(VisualEffect.Type.ENEMY_DEATH, 0.6f)
            {
                pos = pos + offset, scale = dataBase.deathEffectScale, skinIndex = dataBase.GetCorruptednessSkinIndex(),
            });
        }
        invulnerabilityVisualEffect?.Update(dt, 0);
    }

    void Arrive(float dt)
    {
        float walk = dataBase.durSpawnTranslate, drop = dataBase.durSpawnDropTranslate, all = walk + DROP_SHARE * drop;
        if (state == State.SPAWN_NONEXISTANCE)
        {
            pos = posSpawnStart;
            // Update has already added dt, so the arrival runs at 1 + extraSpawnSpeed times the
            // normal pace: 0 changes nothing, 1 doubles it.
            inStateTimeCounter += extraSpawnSpeed * dt;
            if (inStateTimeCounter >= durSpawnNonexistent) UpdateState(State.SPAWN_TRANSLATE);
        }
        if (state == State.SPAWN_TRANSLATE)
        {
            inStateTimeCounter += extraSpawnSpeed * dt;
            if (inStateTimeCounter >= walk)
            {
                pos = posSpawnEnd;
                UpdateState(State.SPAWN_DROP);
                if (!doNotPlaySpawnSound)
                {
                    dataBase.voices?.spawn?.Play(world, id);
                    Play(dataBase.soundSpawn);
                }
            }
            else pos = GetSpawnPos(inStateTimeCounter / all);
        }
        if (state != State.SPAWN_DROP) return;
        inStateTimeCounter += extraSpawnSpeed * dt;
        // The slide covers the rest of the way, fast at first. With a walk of 0.5 and a slide of
        // 0.25, all is 0.575 and the walk ends at 0.87 of the way; a quarter into the slide the
        // root gives 0.5, so it stands at 0.935. Without a slide the first case applies, which
        // also avoids dividing by zero.
        pos = inStateTimeCounter >= drop ? posSpawnEnd : GetSpawnPos(walk / all + MathF.Sqrt(inStateTimeCounter / drop) * (1 - walk / all));
        if (inStateTimeCounter < dataBase.durSpawnDrop) return;
        pos = posSpawnEnd;
        UpdateState(State.IDLE);
    }

    // ---------------------------------------------------------------- striking

    void ChooseTarget()
    {
        var wait = dataBase.durAttackWait;
        if (timeCounterAttackWait < wait) return;
        timeCounterAttackActive = 0;
        // Restarts as the swing begins and keeps running through it, so the wait is measured from
        // start to start. A wait of 1.35 puts the next swing 1.215 to 1.485 seconds after this one
        // at attack speed 1, if the swing is over by then.
        timeCounterAttackWait = random.GetRandomFloat(-0.1f * wait, 0.1f * wait);
        attackTarget = world.GetHeroToAttack();
        // The wait has been restarted already, so with nobody to strike it asks again only after
        // another one.
        if (attackTarget == null) return;
        UpdateState(State.ATTACK);
        atAttackSound = 0;
    }

    void UpdateAttack(float dt)
    {
        // However slowed, a swing once begun runs at half speed or more and so comes to its end.
        timeCounterAttackActive += Math.Max(GetAttackSpeed(), 0.5f) * dt;
        if (!hasDamagedThisCycle && timeCounterAttackActive > dataBase.timeDamage) Hit();
        var ratio = GetAttackTimeRatio();
        if (timeCounterAttackActive > dataBase.durAttackActive)
        {
            UpdateState(State.IDLE);
            numHits++;
        }
        // The times are fractions of the swing and must ascend, as the loop stops at the first one
        // not yet reached. After a long step it plays all that are due.
        for (; atAttackSound < dataBase.soundsAttack.Count && ratio >= dataBase.soundsAttack[atAttackSound].time; atAttackSound++)
        {
            var sound = dataBase.soundsAttack[atAttackSound].sound;
            (sound as SoundVaried)?.SetVariation(numHits);
            Play(sound);
        }
    }

    void Hit()
    {
        hasDamagedThisCycle = true;
        var target = attackTarget!;
        var isMissed = random.GetProbabilityOutcome(GetMissChance());
        var damage = new Damage(GetDamage(), isMissed: isMissed);
        if (isMissed)
        {
            world.AddPastDamage(new GlobalPastDamage(this, new Damage(0, isMissed: true)));
            OnMissed(target, damage);
        }
        // The pattern is read with the swings finished so far, so [false, true] strikes by hand
        // first and throws second. It needs at least one entry, its length being the divisor.
        if (dataBase.projectile is not { } template || dataBase.useProjectileOnNumHit is { } pattern && !pattern[numHits % pattern.Length])
        {
            world.DamageMain(this, target, damage);
            return;
        }
        AddProjectile(new Projectile(this, template.type, template.targetType, target, template.durFly, template.path)
        {
            damage = damage,
            visualEffect = template.visualEffect?.GetCopy(),
            soundImpact = dataBase.soundImpact == null ? null : new SoundEventSound("", dataBase.soundImpact),
        });
    }

    // ---------------------------------------------------------------- minions

    void WatchMinions(float dt)
    {
        // The first of the list is the summoner.
        var living = 0;
        var enemies = world.activeChallenge.enemies;
        for (var i = 1; i < enemies.Count; i++)
            if (enemies[i].state is not (State.SPAWN_NONEXISTANCE or State.SPAWN_TRANSLATE or State.DEAD)) living++;
        invulnerabilityVisualEffect?.Update(dt, living);
        if (dataBase.isInmuneWithMinions)
        {
            // The immunity given at birth holds until the first minions have come and died. While
            // a summons is under way it is not taken off, though none may be standing yet.
            if (living > 0 && !IsInvulnerable()) AddBuff(BUFF_INV_MINIONS);
            else if (living == 0 && state != State.SPAWN_MINIONS && firstMinionsSpawned) RemoveBuff(BUFF_INV_MINIONS);
        }
        if (state <= State.SPAWN_DROP || living > 0 || dataBase.spawnMinionsIfAloneAfterSeconds <= 0) return;
        // Counts only in steps that find no living minion, which includes the time until the new
        // ones have walked in. It starts at zero, so the first summons follow right after the
        // arrival.
        secondsToNextMinionSpawn -= dt;
        if (secondsToNextMinionSpawn > 0) return;
        secondsToNextMinionSpawn = dataBase.spawnMinionsIfAloneAfterSeconds;
        minionsSpawnedCount = 0;
        UpdateState(State.SPAWN_MINIONS);
        firstMinionsSpawned = true;
    }

    void SummonMinions()
    {
        var total = dataBase.spawnedMinionsCount;
        // One at most per step. With a start at 0.2 and a gap of 0.5, four minions are due at 0.2,
        // 0.7, 1.2 and 1.7 seconds.
        if (minionsSpawnedCount < total && inStateTimeCounter - dataBase.spawnMinionsTime >= dataBase.secondsBetweenEachMinionSpawn * minionsSpawnedCount)
        {
            minionsSpawnedCount++;
            // Lasts for what is left of the animation, so all minions of one summons lose it
            // together.
            var protection = !dataBase.isInmuneWithMinions ? null : new BuffDataInvulnerability
            {
                id = BuffIds.Invulnerability9, visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY, dur = dataBase.spawnMinionsAnimDuration - inStateTimeCounter,
            };
            world.activeChallenge.SpawnOneMinion(dataBase.spawnedMinion!, total, minionsSpawnedCount, protection);
        }
        if (inStateTimeCounter >= dataBase.spawnMinionsAnimDuration) UpdateState(State.IDLE);
    }
}
