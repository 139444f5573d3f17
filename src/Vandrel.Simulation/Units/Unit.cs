/*
 * Keeps a unit's buffs, builds their joint effect on its stats and passes game events on to them.
 * UpdateStats rebuilds buffTotalEffect from the list, while Update moves the buffs' time on, takes
 * off those that have ended and runs the clocks of the visual marks. Events come in through the On
 * methods, which call the matching hook on the data of the buffs. A hook may add or remove buffs
 * in the middle of a walk; Backwards is built to stand this, and AddBuff can hold a newcomer in
 * buffToAdd until the totals are done. Permanent buffs are refreshed in two moves:
 * ClearPermenantBuffs takes them off into a BuffProgress, then AddPermanentBuff puts the new ones
 * on with what their forerunners had counted.
 */
using System.Globalization;
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Whatever fights: a hero, an enemy or the player's ring. Here is its side of the buffs.</summary>
public abstract class Unit(World world)
{
    public readonly World world = world;
    public Vector3 pos;
    public float inStateTimeCounter { get; internal set; }
    public readonly List<Buff> buffs = [];
    /// <summary>
    /// Emptied and filled again by UpdateStats, so anything written here from elsewhere lasts only
    /// until the next call.
    /// </summary>
    public readonly BuffTotalUnitEffect buffTotalEffect = new();
    public readonly UnitStatCache statCache = new();

    /// <summary>
    /// Waits here from a late AddBuff until UpdateStats has finished its walk; until then no search
    /// through buffs finds it.
    /// </summary>
    Buff? buffToAdd;

    /// <summary>One clock per mark, by its bit: seconds since it came on, or minus the seconds since it went off.</summary>
    readonly float[] markTimes = Enumerable.Repeat(float.NegativeInfinity, 16).ToArray();

    public GameRandom random => world.random;

    public abstract string GetId();
    public abstract float GetHeight();
    public abstract float GetScaleHealthBar();
    public abstract float GetScaleBuffVisual();
    public abstract double GetDps();
    public abstract double GetDpsTeam();

    /// <summary>The unit itself and the dead included.</summary>
    public abstract IReadOnlyList<UnitHealthy> GetAllies();
    public abstract IReadOnlyList<UnitHealthy> GetOpponents();

    /// <summary>Also of itself.</summary>
    public bool IsAlly(Unit unit)
    {
        var allies = GetAllies();
        for (var i = 0; i < allies.Count; i++)
            if (allies[i] == unit) return true;
        return false;
    }

    /// <summary>
    /// These do nothing here, so a caller that holds a plain Unit needs no type test; a kind of
    /// unit with something to cool, charge or fill overrides them.
    /// </summary>
    public virtual void CoolWeapon(float coolRatio) { }
    public virtual void AttackImmediately(UnitHealthy target) { }
    public virtual void CancelCurrentOverheat() { }
    public virtual void AddCharge(int amount) { }
    public virtual void MultiplyTotemHeat(float factor) { }
    public virtual void AddIceMana(float amount) { }

    /// <summary>
    /// The getters from here on read statCache, which UpdateStats of this class doesn't write: it
    /// only builds buffTotalEffect.
    /// </summary>
    public float GetAttackSpeed() => statCache.attackSpeed;
    public double GetDamage() => statCache.damage;
    public double GetDamageAreaFactor() => statCache.damageAreaFactor;
    public float GetMissChance() => statCache.missChance;
    public float GetCritChance() => statCache.critChance;
    public double GetCritFactor() => statCache.critFactor;
    public float GetReloadSpeed() => statCache.reloadSpeed;

    // ---------------------------------------------------------------- striking

    /// <summary>What a skill strikes with.</summary>
    public double GetSkillDamage(double inDps, double inTeamDps) => (inDps > 0 ? GetDps() * inDps : 0) + (inTeamDps > 0 ? GetDpsTeam() * inTeamDps : 0);

    /// <summary>Harder by chance, as the unit's own hits are.</summary>
    public Damage MakeDamage(double amount, DamageType type = DamageType.NONE, bool canCrit = true)
    {
        var damage = new Damage(amount) { type = type };
        // With canCrit false the test stops before GetProbabilityOutcome, so no chance is drawn.
        // On a crit an amount of 100 with a factor of 3 leaves as 300, with isCrit set.
        if (!canCrit || !random.GetProbabilityOutcome(GetCritChance())) return damage;
        damage.isCrit = true;
        damage.amount *= GetCritFactor();
        return damage;
    }

    public void DamageAll(Damage damage)
    {
        var opponents = GetOpponents();
        // Each opponent needs a copy of its own, because UnitHealthy.TakeDamage writes the dodge
        // and the reduced amount back into the Damage it gets; a shared one would carry the first
        // target's result to the next.
        for (var i = 0; i < opponents.Count; i++) world.DamageMain(this, opponents[i], damage.GetCopy());
    }

    // ---------------------------------------------------------------- the step

    public virtual void UpdateBuffTotalWorldEffect(BuffTotalWorldEffect totalEffect)
    {
        // Adds to what the caller hands in and doesn't reset it, so the effects of several units
        // can be gathered in one object.
        for (var i = 0; i < buffs.Count; i++) buffs[i].data.ApplyWorldEffect(totalEffect, buffs[i]);
    }

    public virtual void UpdateStats(float dt)
    {
        // Without this the totals of the step before would stay in and the same buffs would count
        // again.
        buffTotalEffect.Init();
        foreach (var buff in backwards) buff.data.ApplyStats(buffTotalEffect, buff, dt);
        // Joins only after the walk, so the totals just built don't hold it yet; it first counts
        // in the next UpdateStats.
        if (buffToAdd == null) return;
        buffs.Add(buffToAdd);
        buffToAdd = null;
    }

    public virtual void Update(float dt, int addVisuals)
    {
        // Time moves on for the whole list before any buff is tested for its end.
        foreach (var buff in backwards) buff.Update(dt);
        for (var i = buffs.Count - 1; i >= 0; i--)
        {
            // OnFinished may have taken off further buffs, so i can lie past the end by now; then
            // the loop just steps down until it is inside the list again.
            if (i >= buffs.Count || !buffs[i].HasEnded()) continue;
            var ended = buffs[i];
            // Off the list before its hook runs, so OnFinished sees the unit without this buff and
            // may add it anew.
            buffs.RemoveFastAt(i);
            ended.data.OnFinished(ended);
        }

        // Gathered after the ended buffs are gone, so a mark goes off in the same step as the last
        // buff that showed it.
        for (var i = 0; i < buffs.Count; i++) addVisuals |= buffs[i].data.visuals;
        // The shield mark needs a shield that still holds, whatever the buffs or the caller ask
        // for. UnitHealthy lets its shield run out after this call, so the mark then goes off one
        // step later.
        if (this is UnitHealthy { shieldRatio: <= 0 }) addVisuals &= ~BuffData.VISUAL_BIT_OFFSET_SHIELD;
        for (var bit = 0; bit < markTimes.Length; bit++)
        {
            ref var time = ref markTimes[bit];
            // The sign tells on from off, and a change of state starts the clock anew. With dt
            // 0.1, a mark off for 3 s stands at -3, comes on at max(0.1, -2.9) = 0.1 and then goes
            // to 0.2; switched off it falls to min(-0.1, 0.1) = -0.1. A mark that has not been on
            // yet stays at negative infinity.
            time = (addVisuals >> bit & 1) != 0 ? Math.Max(dt, time + dt) : Math.Min(-dt, time - dt);
        }
    }

    /// <param name="visualBit">One of the marks of <see cref="BuffData"/>.</param>
    public float GetMarkTime(int visualBit) => markTimes[BitOperations.TrailingZeroCount(visualBit)];

    // ---------------------------------------------------------------- buffs

    /// <summary>From the last to the first. A hook may change the list: what it appends isn't visited, what it removes is skipped.</summary>
    Backwards backwards => new(buffs);

    /// <summary>
    /// A foreach over the List itself would throw as soon as a hook changed it. This one keeps only
    /// an index, and being made of structs it needs no allocation for each event.
    /// </summary>
    readonly struct Backwards(List<Buff> list)
    {
        public Enumerator GetEnumerator() => new(list);

        public struct Enumerator(List<Buff> list)
        {
            int at = list.Count;
            /// <summary>
            /// Valid only after MoveNext has returned true; before that the index equals the count
            /// and lies outside the list.
            /// </summary>
            public readonly Buff Current => list[at];
            /// <summary>
            /// Cut down to the present count before stepping. If at is 4 and the hook shrank the
            /// list to 2, the next index is min(4, 2) - 1 = 1 and not 3, which would be out of
            /// range.
            /// </summary>
            public bool MoveNext() => (at = Math.Min(at, list.Count) - 1) >= 0;
        }
    }

    /// <param name="genericCounter">What it has counted already.</param>
    /// <param name="lateAdd">Joins after the totals of the next step, for hooks that run while these are being built.</param>
    /// <returns>Whether the unit took it.</returns>
    public virtual bool AddBuff(BuffData buffData, int genericCounter = 0, bool lateAdd = false)
    {
        // The only refusal in this method: a unit that is invulnerable takes no stun.
        if (buffData is BuffDataStun && IsInvulnerable()) return false;
        var buff = new Buff(buffData, this, world, genericCounter);
        if (!buffData.isStackable)
            for (var i = buffs.Count - 1; i >= 0; i--)
            {
                var old = buffs[i];
                // The very same data object is replaced in any case. Other data with the same id,
                // such as another level of the buff, is replaced only if the old buff has no
                // unfired timeline; otherwise both stay, so that what is still to fire isn't lost.
                if (old.data != buffData && (!old.HasSameId(buffData) || old.HasUnfiredTimeline)) continue;
                // Takes over the old one's place at once, even for a late add: the length of the
                // list doesn't change, so a walk under way isn't disturbed. OnInit isn't called on
                // this path.
                buffs[i] = buff;
                return true;
            }
        if (lateAdd) buffToAdd = buff;
        else buffs.Add(buff);
        // Runs only for a buff that is new to the list. After a late add the buff isn't in the
        // list yet, so the hook can't find it there.
        buffData.OnInit(buff);
        return true;
    }

    /// <summary>
    /// Carries nothing but a mark and a duration: Update shows the mark for as long as this buff is
    /// in the list.
    /// </summary>
    public void AddVisualBuff(float dur, int visualBit) => AddBuff(new BuffData { dur = dur, visuals = visualBit });

    /// <summary>
    /// Takes off one buff at most, the last with this id, and does nothing if there is none.
    /// </summary>
    public void RemoveBuff(int id) => Remove(buffs.FindLastIndex(buff => buff.data.id == id));

    public void RemoveBuff(BuffData buffData)
    {
        // The exact data object comes first. Only without it does the search fall back to the id,
        // and then it passes over a buff with an unfired timeline, by the same rule as in AddBuff.
        var index = buffs.FindLastIndex(buff => buff.data == buffData);
        Remove(index >= 0 ? index : buffs.FindLastIndex(buff => buff.HasSameId(buffData) && !buff.HasUnfiredTimeline));
    }

    /// <summary>
    /// Accepts the -1 of a search that found nothing. OnFinished isn't called, as it is for a buff
    /// that runs out in Update.
    /// </summary>
    void Remove(int index)
    {
        if (index >= 0) buffs.RemoveFastAt(index);
    }

    protected void RemoveBuffsOnDeath() => buffs.RemoveAll(static buff => !buff.data.DontRemoveOnDeath());
    /// <summary>
    /// Leaves the permanent buffs and also those that outlast a death; like the removal on death it
    /// calls no OnFinished.
    /// </summary>
    protected void ClearNonpermenantBuffs() => buffs.RemoveAll(static buff => !buff.data.isPermenant && !buff.data.DontRemoveOnDeath());

    /// <summary>Before permanent buffs are built anew: takes them off and remembers them.</summary>
    protected BuffProgress ClearPermenantBuffs()
    {
        var progress = new BuffProgress();
        for (var i = buffs.Count - 1; i >= 0; i--)
        {
            var buff = buffs[i];
            // A permanent buff marked doNotRemoveOnRefresh stays in the list and isn't remembered,
            // so it has no entry in the progress.
            if (!buff.data.isPermenant || buff.data.doNotRemoveOnRefresh) continue;
            progress.Remember(buff);
            buffs.RemoveFastAt(i);
        }
        return progress;
    }

    /// <summary>One that was there before goes on where it was. One that takes its place, perhaps at another level, knows what it had counted.</summary>
    protected void AddPermanentBuff(BuffData data, BuffProgress progress)
    {
        // Needs the progress from a ClearPermenantBuffs made before. Null means that the buff is
        // new, and its counter starts at 0.
        var before = progress.Find(data);
        // AddBuff doesn't tell where the buff went, as it may have replaced another, so its place
        // is looked up by the data object. Nothing is carried over if the unit refused it or it is
        // no longer in the list.
        if (!AddBuff(data, before?.genericCounter ?? 0) || buffs.FindLastIndex(added => added.data == data) is not (>= 0 and var i)) return;
        // With the same data the old Buff object itself goes back in, with all it holds, and the
        // one just made is dropped. With other data under the same id the new one stays and gets
        // the timer and flag, having had the counter through AddBuff: a count of 7 at one level
        // goes on from 7 at the next.
        if (before?.data == data) buffs[i] = before;
        else if (before != null) (buffs[i].genericTimer, buffs[i].genericFlag) = (before.genericTimer, before.genericFlag);
    }

    public void ZeroBuffGenericCounter(Type buffType) => GetBuffOfType(buffType)?.ZeroGenericCounter();
    public void IncrementDurationOfBuff(Type buffType, float time) => GetBuffOfType(buffType)?.IncreaseDuration(time);

    public bool HasBuffOfType<T>() where T : BuffData => GetBuffOfType(typeof(T)) != null;

    /// <summary>
    /// Compares the exact type, so data of a derived class isn't found. With several of a type the
    /// one nearest the front is returned, and null if there is none.
    /// </summary>
    Buff? GetBuffOfType(Type type)
    {
        for (var i = 0; i < buffs.Count; i++)
            if (buffs[i].data.GetType() == type) return buffs[i];
        return null;
    }

    public Buff? GetBuffWithId(int id)
    {
        for (var i = 0; i < buffs.Count; i++)
            if (buffs[i].data.id == id) return buffs[i];
        return null;
    }

    public bool HasBuffWithId(int id) => GetBuffWithId(id) != null;

    /// <summary>
    /// Stackable buffs stand in the list once for each time they were added, so the count can be
    /// above 1.
    /// </summary>
    public int GetBuffsCountWithId(int id)
    {
        var count = 0;
        for (var i = 0; i < buffs.Count; i++)
            if (buffs[i].data.id == id) count++;
        return count;
    }

    public bool IsInvulnerable() => HasBuffOfType<BuffDataInvulnerability>();
    public bool HasBuffStun() => HasBuffOfType<BuffDataStun>();

    /// <summary>Whoever defends isn't stunned by what enemies do in rifts.</summary>
    public bool CanStunned() => HasBuffOfType<BuffDataDefense>();
    public bool IsSilenced() => HasBuffOfType<BuffDataSilence>();
    public bool HasWeaponAntiHeatBuff() => HasBuffOfType<BuffDataWeaponAntiHeat>();

    /// <summary>What the save keeps of buffs that count over a run.</summary>
    public virtual Dictionary<string, string> GetSaveDataGeneric()
    {
        var saved = new Dictionary<string, string>();
        // Only the counter is kept. If two buffs share a key, the later one in the list overwrites
        // the earlier. The invariant culture keeps the text the same whatever the language of the
        // machine.
        foreach (var buff in buffs)
            if (buff.data.IsToSave()) saved[buff.data.GetSaveDataGenericKey()] = buff.genericCounter.ToString(CultureInfo.InvariantCulture);
        return saved;
    }

    public virtual void LoadSaveDataGeneric(IReadOnlyDictionary<string, string> saved)
    {
        // Fills only buffs the unit already has, so they must be added before this is called;
        // saved values without a buff are passed over. The list must not change during the loop,
        // which is a plain foreach.
        foreach (var buff in buffs)
            if (buff.data.IsToSave()) buff.LoadSaveDataGeneric(saved);
    }

    // ---------------------------------------------------------------- projectiles

    public void OnEventProjectile(Projectile.Type projectileType, Projectile.TargetType targetType, float durFly, ProjectilePath path, Damage? damage,
        List<BuffData>? buffs, VisualEffect? visualEffect, bool targetLocked, Vector3 targetPosition, float damageTimeRatio)
    {
        // A target is picked only for the single kinds; for all enemies or none it stays null.
        // With SINGLE_ALLY_ANY_SELF a hero with no other living hero aims at itself, while a unit
        // that isn't a Hero gets null from the cast.
        UnitHealthy? target = targetType switch
        {
            Projectile.TargetType.SINGLE_ENEMY => world.GetRandomAliveEnemy(),
            Projectile.TargetType.SINGLE_ALLY_ANY => world.GetRandomAliveHeroExcluding(this),
            Projectile.TargetType.SINGLE_ALLY_MIN_HEALTH => world.GetAliveHeroWithMinHealthExcluding(this),
            Projectile.TargetType.SINGLE_ALLY_ANY_SELF => world.GetRandomAliveHeroExcluding(this) ?? this as Hero,
            Projectile.TargetType.ALL_ENEMIES or Projectile.TargetType.NONE => null,
            _ => throw new NotImplementedException($"No target type {targetType}"),
        };
        // Inside this method buffs means the parameter, which the projectile carries, and not the
        // unit's own list.
        var projectile = new Projectile(this, projectileType, targetType, target, durFly, path, targetPosition)
        {
            targetLocked = targetLocked, damage = damage, buffs = buffs, visualEffect = visualEffect?.GetCopy(), damageMomentTimeRatio = damageTimeRatio,
        };
        // Without an ally to fly to, the projectile is dropped. One meant for an enemy is launched
        // even with a null target.
        if (target != null || !projectile.TargetsSingleAlly()) AddProjectile(projectile);
    }

    public virtual void AddProjectile(Projectile projectile)
    {
        // The buffs come before the world, so a hook can change the projectile or set discarded to
        // stop it. The remaining hooks still run after that.
        foreach (var buff in backwards) buff.data.OnPreProjectile(buff, projectile);
        if (!projectile.discarded) world.AddProjectile(projectile);
    }

    // ---------------------------------------------------------------- events, passed on to the buffs

    public void OnNewEnemies() { foreach (var buff in backwards) buff.data.OnNewEnemies(buff); }
    public void OnNewWave() { foreach (var buff in backwards) buff.data.OnNewWave(buff); }
    public void OnNewStage() { foreach (var buff in backwards) buff.data.OnNewStage(buff); }

    public void OnDeathSelf()
    {
        // The world hears of the death before the unit's own buffs do.
        world.OnDeathAny(this);
        foreach (var buff in backwards) buff.data.OnDeathSelf(buff);
    }

    public void OnDeathAny(UnitHealthy dead) { foreach (var buff in backwards) buff.data.OnDeathAny(buff, dead); }
    public void OnReviveAlly(UnitHealthy revived) { foreach (var buff in backwards) buff.data.OnReviveAlly(buff, revived); }
    public void OnShieldBreakSelf() { foreach (var buff in backwards) buff.data.OnShieldBreakSelf(buff); }
    public void OnShieldBreakAlly(UnitHealthy shieldBroken) { foreach (var buff in backwards) buff.data.OnShieldBreakAlly(buff, shieldBroken); }
    public virtual void OnDeathAlly(UnitHealthy dead) { foreach (var buff in backwards) buff.data.OnDeathAlly(buff, dead); }
    public void OnOpponentDeath(UnitHealthy dead) { foreach (var buff in backwards) buff.data.OnOpponentDeath(buff, dead); }
    /// <summary>
    /// TakeDamage calls this after the dodge but before the taken factor, so an amount changed by a
    /// hook is still scaled by that factor.
    /// </summary>
    public void OnPreTakeDamage(Unit damager, Damage damage) { foreach (var buff in backwards) buff.data.OnPreTakeDamage(buff, damager, damage); }

    public void OnOpponentTakenDamage(Unit opponent, Unit attacker, Damage damage)
    {
        foreach (var buff in backwards) buff.data.OnOpponentTakenDamage(buff, opponent, attacker, damage);
    }

    /// <summary>
    /// TakeDamage calls this for a dodged or fully shielded hit too, as long as somebody dealt it,
    /// so a hook that wants real hits must look at the damage.
    /// </summary>
    public void OnTakenDamage(Unit damager, Damage damage)
    {
        foreach (var buff in backwards) buff.data.OnTakenDamage(buff, damager, damage);
        var opponents = GetOpponents();
        // The unit's own buffs have finished by now, so opponents see the damage as those hooks
        // left it.
        for (var i = 0; i < opponents.Count; i++) opponents[i].OnOpponentTakenDamage(this, damager, damage);
        if (GetId() == HeroIds.BABU) world.Did(Deed.BabuGetHit);
    }

    /// <summary>
    /// The ratio is a share of the maximum health, after the shield has taken its part: 0.25 is a
    /// quarter. It can exceed what health was left.
    /// </summary>
    public void OnHealthLost(double ratio) { foreach (var buff in backwards) buff.data.OnHealthLost(buff, ratio); }
    public virtual void OnPostDamage(UnitHealthy damaged, Damage damage) { foreach (var buff in backwards) buff.data.OnPostDamage(buff, damaged, damage); }
    public virtual void OnKilled(UnitHealthy killed) { foreach (var buff in backwards) buff.data.OnKilled(buff, killed); }

    public void OnCastSpellSelf(Skill skill)
    {
        if (GetId() == HeroIds.DEREK) world.Did(Deed.WendleCast);
        if (skill.GetDataBase().IsSelfDestruct) world.Did(Deed.BoomerBoom);
        foreach (var buff in backwards) buff.data.OnCastSpellSelf(buff, skill);
    }

    public void OnCastSpellAlly(Unit ally, Skill skill) { foreach (var buff in backwards) buff.data.OnCastSpellAlly(buff, ally, skill); }
    public void OnOverheated() { foreach (var buff in backwards) buff.data.OnOverheated(buff); }
    public void OnOverheatFinished() { foreach (var buff in backwards) buff.data.OnOverheatFinished(buff); }
    public void OnPreDamage(UnitHealthy target, Damage damage) { foreach (var buff in backwards) buff.data.OnPreDamage(buff, target, damage); }
    public void OnDodged(Unit attacker, Damage damage) { foreach (var buff in backwards) buff.data.OnDodged(buff, attacker, damage); }

    public void OnMissed(UnitHealthy target, Damage damage)
    {
        if (GetId() == HeroIds.GOBLIN) world.Did(Deed.GoblinMiss);
        foreach (var buff in backwards) buff.data.OnMissed(buff, target, damage);
    }

    public void OnBlocked(Unit attacker, Damage damage, double damageBlockFactor)
    {
        foreach (var buff in backwards) buff.data.OnBlocked(buff, attacker, damage, damageBlockFactor);
    }

    public void OnPreThunderbolt(UnitHealthy target, Damage damage, bool isSecondary)
    {
        foreach (var buff in backwards) buff.data.OnPreThunderbolt(buff, target, damage, isSecondary);
    }

    public void OnAfterThunderbolt(UnitHealthy target, Damage damage, bool isSecondary)
    {
        foreach (var buff in backwards) buff.data.OnAfterThunderbolt(buff, target, damage, isSecondary);
    }

    public void OnAttackTargetChanged(UnitHealthy? oldTarget, UnitHealthy? newTarget)
    {
        foreach (var buff in backwards) buff.data.OnAttackTargetChanged(buff, oldTarget, newTarget);
    }

    public void OnActionBuffEventTriggered(BuffEventAction action, Unit by)
    {
        // Goes forwards and reads the count anew each turn, so unlike in the other events a buff
        // appended by a hook is asked in the same pass. The data's hook takes the unit before the
        // action.
        for (var i = 0; i < buffs.Count; i++) buffs[i].data.OnActionBuffEventTriggered(buffs[i], by, action);
    }

    public void OnPreLightning(UnitHealthy target, Damage damage) { foreach (var buff in backwards) buff.data.OnPreLightning(buff, target, damage); }
    public void OnAfterLightning(UnitHealthy target, Damage damage) { foreach (var buff in backwards) buff.data.OnAfterLightning(buff, target, damage); }
    public void OnAfterIceShardRain() { foreach (var buff in backwards) buff.data.OnAfterIceShardRain(buff); }
    public void OnIceManaFull() { foreach (var buff in backwards) buff.data.OnIceManaFull(buff); }
    public void OnMeteorShower() { foreach (var buff in backwards) buff.data.OnMeteorShower(buff); }
    protected void OnUpgradedSelf() { foreach (var buff in backwards) buff.data.OnUpgradedSelf(buff); }
}

/// <summary>What permanent buffs had counted before they were built anew.</summary>
public sealed class BuffProgress
{
    readonly List<Buff> buffs = [];

    internal void Remember(Buff buff) => buffs.Add(buff);
    /// <summary>
    /// The same data object wins over one that only shares the id. ClearPermenantBuffs remembers
    /// from the back, so among equals the one that stood last in the unit's list is found.
    /// </summary>
    internal Buff? Find(BuffData data) => buffs.Find(buff => buff.data == data) ?? buffs.Find(buff => buff.HasSameId(data));
}
