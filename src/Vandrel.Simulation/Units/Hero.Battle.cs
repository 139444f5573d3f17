/*
 * Drives a hero's battle life as a state machine. Each call of Update first settles death, silence
 * and stun, then lets an idle hero strike, and only if it is still idle afterwards cast a skill.
 * Within the step, state changes pass through UpdateState, which restarts inStateTimeCounter, the
 * clock behind both weapon changes and revival. A dead hero skips all that and only counts towards
 * Revive. The remaining overrides add the hero's own reactions to heals, damage, buffs and kills,
 * and report deeds to the world.
 */
namespace Vandrel.Simulation;

/// <summary>What a hero does in a step: wait, strike, cast, be stunned, die and come back.</summary>
public sealed partial class Hero
{
    public enum State { IDLE, WEAPON_CHANGE_TO_TEMP, WEAPON_CHANGE_TO_ORIG, ATTACK, SKILL, DEAD, STUN }

    const float REVIVE_SOUND_LEAD = 1;
    const float REVIVING_TIME = 0.65f;

    Weapon weapon;
    bool isToChangeToOrigWeapon;
    float durWeaponChange;
    /// <summary>
    /// Null until the first ultimate and kept after it has faded, so the time counter and not this
    /// field tells whether the dark is up.
    /// </summary>
    SkillActiveDataBase? curtain;

    public State state { get; private set; }

    /// <summary>Counts departures from idling, so that the picture can vary it.</summary>
    public int idleChanger { get; private set; }
    public Skill? castedSkillDuringDeath { get; private set; }
    public float weaponChangeTimeRatio => durWeaponChange > 0 ? Math.Min(1, inStateTimeCounter / durWeaponChange) : 1;

    public bool IsIdle() => state is State.IDLE or State.STUN;
    public bool IsStunned() => state == State.STUN;
    public override bool IsDead() => state == State.DEAD;
    public bool IsUsingSkill() => state == State.SKILL;
    public bool IsAttacking() => state == State.ATTACK;
    public float GetReviveDuration() => statCache.reviveDur;
    public float GetTillReviveTime() => IsDead() ? statCache.reviveDur - inStateTimeCounter : 0;
    public bool IsReviving() => IsDead() && GetTillReviveTime() < REVIVING_TIME;

    /// <summary>
    /// Puts the hero straight into death with t left to wait: with a reviveDur of 10 and a t of 4
    /// the clock is set to 6. It bypasses UpdateState and Fall, so no weapon is interrupted and no
    /// sound played. Zero or less changes nothing.
    /// </summary>
    public void SetTillReviveTime(float t)
    {
        if (t <= 0) return;
        state = State.DEAD;
        inStateTimeCounter = statCache.reviveDur - t;
    }

    public void DecreaseDeadWaitTime(float t)
    {
        if (IsDead()) inStateTimeCounter += t;
    }

    // ---------------------------------------------------------------- weapon

    public Weapon GetWeapon() => weapon;
    public override double GetDps() => weapon.GetDps();
    public override double GetDpsTeam() => world.GetHeroTeamDps();
    public int GetWeaponLoadExtra() => statCache.weaponLoadExtra;
    public override void CoolWeapon(float coolRatio) => weapon.Cool(coolRatio);
    public override void AttackImmediately(UnitHealthy target) => weapon.AttackImmediately(target);
    public override void CancelCurrentOverheat() => weapon.CancelCurrentOverheat();
    public void InterruptWeapon() => weapon.OnInterrupted();
    /// <summary>
    /// Compared by id, because TakeOwnWeapon hands out a clone and not the object in the data.
    /// </summary>
    public bool IsUsingTempWeapon() => weapon.id != data.GetDataBase().weapon.id;

    Weapon TakeOwnWeapon()
    {
        var own = data.GetDataBase().weapon.Clone();
        own.Init(this, world);
        return own;
    }

    public void ChangeWeaponToTemp(float dur, Weapon tempWeapon, float durIfAlreadyTempWeapon)
    {
        isToChangeToOrigWeapon = false;
        // Must be asked before weapon is replaced, since IsUsingTempWeapon looks at the current
        // one. A durIfAlreadyTempWeapon of 0 means that dur applies in either case.
        tempWeapon.isRepeatedTempWeapon = durIfAlreadyTempWeapon > 0 && IsUsingTempWeapon();
        durWeaponChange = tempWeapon.isRepeatedTempWeapon ? durIfAlreadyTempWeapon : dur;
        weapon = tempWeapon;
        weapon.Init(this, world);
        UpdateState(State.WEAPON_CHANGE_TO_TEMP);
    }

    /// <summary>
    /// Only a request: UpdateIdle makes the swap, so a running attack or cast isn't broken off for
    /// it.
    /// </summary>
    public void ChangeWeaponToOrig(float dur) => (isToChangeToOrigWeapon, durWeaponChange) = (true, dur);

    public override void AddProjectile(Projectile projectile)
    {
        // With 5 outfits, outfit 2 gives look 2, or 7 for a projectile that HasOtherLook picks
        // out.
        projectile.visualVariation = GetEquippedSkinIndex() + (HasOtherLook(projectile.type) ? world.currentSim.GetNumHeroSkins(GetId()) : 0);
        base.AddProjectile(projectile);
    }

    /// <summary>What isn't thrown as usual is drawn in a second set of looks, one for each outfit again.</summary>
    bool HasOtherLook(Projectile.Type type) => type switch
    {
        Projectile.Type.SHEELA => IsUsingTempWeapon(),
        Projectile.Type.WARLOCK_ATTACK => weapon.GetProjectileIndex() > 0,
        _ => false,
    };

    // ---------------------------------------------------------------- the dark around an ultimate

    public float GetBlackCurtainRatio()
    {
        // Rises from 0 to 1, stays there and falls back: with a fade-in from 0.2 to 0.6, a counter
        // of 0.3 gives 0.25. The order of the checks matters, as it keeps a fade of no length from
        // ever reaching its division.
        if (curtain is not { } t) return 0;
        var c = blackCurtainTimeCounter;
        if (c < t.timeFadeInStart || c >= t.timeFadeOutEnd) return 0;
        if (c < t.timeFadeInEnd) return (c - t.timeFadeInStart) / (t.timeFadeInEnd - t.timeFadeInStart);
        return c < t.timeFadeOutStart ? 1 : (t.timeFadeOutEnd - c) / (t.timeFadeOutEnd - t.timeFadeOutStart);
    }

    /// <summary>Seconds since the curtain of the latest ultimate began to fall.</summary>
    public float blackCurtainTimeCounter { get; private set; }

    public bool IsInFrontBlackCurtain() => curtain != null && blackCurtainTimeCounter < curtain.durStayInFrontCurtain;
    public bool CanBeSlowedByBlackCurtain() => curtain == null || blackCurtainTimeCounter >= curtain.durNonslowable;

    // ---------------------------------------------------------------- the step

    public void UpdateState(State newState)
    {
        // Repeating the current state keeps its clock running, which lets Update ask for SKILL or
        // STUN in each step without restarting them.
        if (newState == state) return;
        // An attack that ends by itself goes to IDLE; any other way out breaks it off, and the
        // weapon has to hear of it.
        if (state == State.ATTACK && newState != State.IDLE) weapon.OnInterrupted();
        if (state == State.IDLE) idleChanger++;
        state = newState;
        inStateTimeCounter = 0;
    }

    public override void Update(float dt, int addVisuals)
    {
        base.Update(dt, addVisuals);
        inStateTimeCounter += dt;
        blackCurtainTimeCounter += dt;
        // Damage only makes IsAlive false; the fall happens here, which leaves HealWithoutCallback
        // a moment to save the hero.
        if (!IsDead() && !IsAlive()) Fall();
        if (IsDead())
        {
            UpdateDead(dt);
            return;
        }

        if (state == State.SKILL && IsSilenced()) StopCasting(State.IDLE);
        if (runningSkill != null) UpdateState(State.SKILL);
        if (HasBuffStun())
        {
            if (runningSkill != null) StopCasting(State.STUN);
            UpdateState(State.STUN);
        }
        else if (state == State.STUN) UpdateState(State.IDLE);

        if (state is State.WEAPON_CHANGE_TO_TEMP or State.WEAPON_CHANGE_TO_ORIG && inStateTimeCounter >= durWeaponChange) UpdateState(State.IDLE);
        if (state == State.IDLE) UpdateIdle(dt);
        if (state == State.ATTACK)
        {
            weapon.UpdateActive(dt);
            if (!weapon.IsActive()) UpdateState(State.IDLE);
        }
        // Comes after the weapon, so skills are cast between attacks; an attack that ended just
        // above leaves room for a cast in the same step.
        if (state == State.IDLE && !world.IsRaining() && !IsSilenced()) CastWhenReady();
        UpdateActiveSkill(dt);
        UpdateSkillCooldowns(dt);
    }

    void UpdateIdle(float dt)
    {
        if (isToChangeToOrigWeapon)
        {
            isToChangeToOrigWeapon = false;
            weapon = TakeOwnWeapon();
            UpdateState(State.WEAPON_CHANGE_TO_ORIG);
        }
        // In rain or outside ACTION the weapon gets neither an attempt nor its passive update.
        if (world.IsRaining() || world.activeChallenge.state != Challenge.State.ACTION) return;
        weapon.TryActivate();
        if (weapon.IsActive()) UpdateState(State.ATTACK);
        else weapon.UpdatePassive(dt);
    }

    void StopCasting(State newState)
    {
        runningSkill?.Cancel();
        // Must be emptied, or Update would put the hero back into SKILL in the next step.
        runningSkill = null;
        UpdateState(newState);
    }

    void Fall()
    {
        if (runningSkill != null)
        {
            castedSkillDuringDeath = runningSkill;
            runningSkill.Cancel();
            runningSkill = null;
        }
        ClearNonpermenantBuffs();
        UpdateState(State.DEAD);
        // The cancel event names the same hero as the sounds of death, so it has to come before
        // them.
        world.AddSoundEvent(new SoundEventCancelBy(GetId()));
        Play(data.GetDataBase().soundDeath);
        if (random.GetProbabilityOutcome(0.4f)) Play(data.GetDataBase().soundVoDeath, isVoice: true, 999);
        world.OnHeroDead();
    }

    void UpdateDead(float dt)
    {
        // The two speeds are added and 1 is taken off, so 1.5 and 1.25 make 1.75: a dt of 0.1
        // counts as 0.175. Update has already added the 0.1, hence only the difference is added
        // below.
        var step = dt * (buffTotalEffect.reviveSpeedFactor + world.buffTotalEffect.reviveSpeed - 1);
        inStateTimeCounter += step - dt;
        if (world.activeChallenge.heroesCanRevive && inStateTimeCounter >= statCache.reviveDur)
        {
            Revive();
            return;
        }
        weapon.UpdatePassive(dt);
        var soundTime = statCache.reviveDur - REVIVE_SOUND_LEAD;
        // Lets the sound through only in the step in which the clock crosses soundTime, so it
        // isn't repeated; where heroes can't revive, it stays silent.
        if (inStateTimeCounter - step > soundTime || inStateTimeCounter <= soundTime || !world.activeChallenge.heroesCanRevive) return;
        Play(data.GetDataBase().soundRevive);
        if (random.GetProbabilityOutcome(0.3f)) Play(data.GetDataBase().soundVoRevive, isVoice: true);
    }

    public void Revive()
    {
        // Health comes first: a hero back in IDLE with IsAlive still false would fall again in the
        // next Update.
        SetHealthFull();
        weapon = TakeOwnWeapon();
        isToChangeToOrigWeapon = false;
        if (world.activeChallenge.buffDataReviveInvulnerability is { } protection) AddBuff(protection);
        UpdateState(State.IDLE);
        world.OnHeroRevived(this);
        // Cleared only now, so that OnHeroRevived can still read the interrupted skill.
        castedSkillDuringDeath = null;
        foreach (var ally in world.heroes)
            if (ally != this) ally.OnReviveAlly(this);
    }

    void Play(Sound sound, bool isVoice = false, float priority = 0) =>
        world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, GetId(), isVoice, priority, sound));

    // ---------------------------------------------------------------- what a hero adds to the events of its buffs

    /// <summary>A skill of a fallen hero may still land and heal; that must not wake the dead.</summary>
    public override void Heal(double healRatio)
    {
        if (IsAlive()) HealWithoutCallback(healRatio);
    }

    /// <summary>Also saves a hero in the very moment of death.</summary>
    public void HealWithoutCallback(double healRatio)
    {
        // IsDead turns true only once the fall is carried out, so a hero whose IsAlive has just
        // become false is still healed here, unlike in Heal.
        if (!IsDead()) base.Heal(healRatio * world.buffTotalEffect.heroHealFactor);
    }

    public override void TakeDamage(Damage damage, Unit? by, double minHealth)
    {
        // Compared before and after, so further hits on a hero already down don't tell the weapon
        // again.
        var wasAlive = IsAlive();
        base.TakeDamage(damage, by, minHealth);
        if (wasAlive && !IsAlive()) weapon.OnDied();
    }

    public override bool AddBuff(BuffData buffData, int genericCounter = 0, bool lateAdd = false)
    {
        if (!base.AddBuff(buffData, genericCounter, lateAdd)) return false;
        if ((buffData.visuals & BuffData.VISUAL_BIT_OFFSET_HEALTH_REGEN) != 0 && GetId() == HeroIds.DEREK) world.Did(Deed.WendleHeal);
        else if (buffData.tag == BuffTags.LENNY_HEAL && GetId() != HeroIds.KIND_LENNY) world.Did(Deed.LennyHealAlly);
        return true;
    }

    public override void OnDeathAlly(UnitHealthy dead)
    {
        base.OnDeathAlly(dead);
        if (GetId() == HeroIds.JIM && IsAlive()) world.Did(Deed.JimAllyDeath);
    }

    public override void OnPostDamage(UnitHealthy damaged, Damage damage)
    {
        base.OnPostDamage(damaged, damage);
        if (!damage.isCrit) return;
        if (GetId() == HeroIds.HORATIO) world.Did(Deed.HiltCrit);
        else if (GetId() == HeroIds.DRUID) world.Did(Deed.RonCrit);
    }

    public override void OnKilled(UnitHealthy killed)
    {
        if (GetId() == HeroIds.KIND_LENNY && killed.HasBuffStun()) world.Did(Deed.LennyKillStunned);
        else if (GetId() == HeroIds.TAM && killed.GetMissChance() > 0) world.Did(Deed.TamKillBlinded);
        base.OnKilled(killed);
    }
}
