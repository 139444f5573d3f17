/*
 * Describes buffs as definitions with settings and empty hooks, which a kind overrides where it
 * wants to react. Buff runs the clock of one carrier and reads the settings here to fire timeline
 * events and to decide when it has ended. Whatever advances per carrier, such as time, counters
 * and flags, is kept in Buff, which the hooks receive. BuffDataCharged builds on this: its
 * ApplyStats loads the buff, and a derived kind calls Discharge from the hook that is its moment.
 */
namespace Vandrel.Simulation;

public static class BuffTags
{
    public const int LENNY_HEAL = 1, BABU_HEAL = 2;
}

/// <summary>
/// What a buff does. Kinds override the hooks they need; each gets the served <see cref="Buff"/> first. One definition may sit on several
/// units, also in two battles, so what differs between them lives in the <see cref="Buff"/>. Only kinds that are made for one carrier, as
/// what a hero has learned and a trinket's effects are, may keep something of their own.
/// </summary>
public class BuffData
{
    /// <summary>
    /// Despite the word offset these are masks and not shift counts, one bit each, so that several
    /// fit into one number: 0x1 | 0x4 gives 0x5. A new one needs a bit of its own, the next being
    /// 0x10000.
    /// </summary>
    public const int
        VISUAL_BIT_OFFSET_ATTACK_FAST = 0x1,
        VISUAL_BIT_OFFSET_ATTACK_SLOW = 0x2,
        VISUAL_BIT_OFFSET_CRIT_CHANCE = 0x4,
        VISUAL_BIT_OFFSET_DAMAGE_ADD = 0x8,
        VISUAL_BIT_OFFSET_DAMAGE_DEC = 0x10,
        VISUAL_BIT_OFFSET_DEFENSELESS = 0x20,
        VISUAL_BIT_OFFSET_HEALTH_REGEN = 0x40,
        VISUAL_BIT_OFFSET_IMMUNITY = 0x80,
        VISUAL_BIT_OFFSET_SHIELD = 0x100,
        VISUAL_BIT_OFFSET_STUN = 0x200,
        VISUAL_BIT_OFFSET_MARK = 0x400,
        VISUAL_BIT_OFFSET_MISS = 0x800,
        VISUAL_BIT_OFFSET_TRINKET = 0x1000,
        VISUAL_BIT_OFFSET_CRIT_DAMAGE = 0x2000,
        VISUAL_BIT_OFFSET_DODGE_CHANCE = 0x4000,
        VISUAL_BIT_OFFSET_REDUCE_REVIVE = 0x8000;

    public const string GENERIC_KEY_PREFIX = "BuffGeneric.";

    public int visuals;
    public int tag;
    /// <summary>
    /// Overrules both dur and lifeCounter in Buff.HasEnded.
    /// </summary>
    public bool isPermenant;
    public bool doNotRemoveOnRefresh;
    /// <summary>
    /// The buff ends once its time is greater than this, not when it is equal. To prolong a single
    /// buff, Buff.IncreaseDuration sets its time back, because a change here would reach every
    /// carrier.
    /// </summary>
    public float dur;
    /// <summary>
    /// The count a new Buff starts with. At 0 lives aren't counted and only time ends it; at 3 it
    /// ends with the third decrease.
    /// </summary>
    public int lifeCounter;
    public bool isStackable;
    /// <summary>
    /// Must be sorted by time, since Buff.Update stops at the first event that isn't due. With
    /// times 2 and 1 in this order, the second would wait until 2 as well.
    /// </summary>
    public List<BuffEvent>? events;
    /// <summary>
    /// Buff.HasSameId compares this and the class, so two nameless definitions of one class count
    /// as the same.
    /// </summary>
    public int id = -1;

    public virtual bool IsToSave() => false;
    public virtual bool DontRemoveOnDeath() => false;
    /// <summary>
    /// Buff.LoadSaveDataGeneric looks the saved counter up under this key. A kind that restores its
    /// counter needs a key of its own, or it reads the number of another.
    /// </summary>
    public virtual string GetSaveDataGenericKey() => "";

    public virtual void OnInit(Buff buff) { }
    public virtual void OnFinished(Buff buff) { }
    /// <summary>
    /// Gets the time step too, so kinds can advance their timers here.
    /// </summary>
    public virtual void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt) { }
    public virtual void ApplyWorldEffect(BuffTotalWorldEffect totalEffect, Buff buff) { }

    public virtual void OnNewEnemies(Buff buff) { }
    public virtual void OnNewWave(Buff buff) { }
    public virtual void OnNewStage(Buff buff) { }
    public virtual void OnReviveAlly(Buff buff, UnitHealthy revived) { }
    public virtual void OnDeathSelf(Buff buff) { }
    public virtual void OnDeathAny(Buff buff, UnitHealthy dead) { }
    public virtual void OnDeathAlly(Buff buff, UnitHealthy dead) { }
    public virtual void OnOpponentTakenDamage(Buff buff, Unit opponent, Unit attacker, Damage damage) { }
    public virtual void OnOpponentDeath(Buff buff, UnitHealthy dead) { }
    public virtual void OnUpgradedSelf(Buff buff) { }
    public virtual void OnPreDamage(Buff buff, UnitHealthy target, Damage damage) { }
    public virtual void OnPreProjectile(Buff buff, Projectile projectile) { }
    public virtual void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) { }
    public virtual void OnPreTakeDamage(Buff buff, Unit attacker, Damage damage) { }
    public virtual void OnTakenDamage(Buff buff, Unit attacker, Damage damage) { }
    public virtual void OnKilled(Buff buff, UnitHealthy killed) { }
    public virtual void OnAttackTargetChanged(Buff buff, UnitHealthy? oldTarget, UnitHealthy? newTarget) { }
    public virtual void OnDodged(Buff buff, Unit attacker, Damage damage) { }
    public virtual void OnMissed(Buff buff, UnitHealthy target, Damage damage) { }
    public virtual void OnHealthLost(Buff buff, double ratio) { }
    /// <summary>
    /// Answers a BuffEventAction on a timeline; compare action.id, as one hook serves different
    /// actions.
    /// </summary>
    public virtual void OnActionBuffEventTriggered(Buff buff, Unit by, BuffEventAction action) { }
    public virtual void OnBlocked(Buff buff, Unit attacker, Damage damage, double damageBlockFactor) { }
    public virtual void OnCastSpellSelf(Buff buff, Skill skill) { }
    public virtual void OnCastSpellAlly(Buff buff, Unit ally, Skill skill) { }
    public virtual void OnOverheated(Buff buff) { }
    public virtual void OnOverheatFinished(Buff buff) { }
    public virtual void OnPreThunderbolt(Buff buff, UnitHealthy target, Damage damage, bool isSecondary) { }
    public virtual void OnAfterThunderbolt(Buff buff, UnitHealthy target, Damage damage, bool isSecondary) { }
    public virtual void OnPreLightning(Buff buff, UnitHealthy target, Damage damage) { }
    public virtual void OnAfterLightning(Buff buff, UnitHealthy target, Damage damage) { }
    public virtual void OnAfterIceShardRain(Buff buff) { }
    public virtual void OnIceManaFull(Buff buff) { }
    public virtual void OnMeteorShower(Buff buff) { }
    public virtual void OnShieldBreakAlly(Buff buff, UnitHealthy shieldBroken) { }
    public virtual void OnShieldBreakSelf(Buff buff) { }
}

/// <summary>Loads for some time and then waits, ready, for its moment. The trinket shines for a while after it.</summary>
public abstract class BuffDataCharged(float cooldown) : BuffData
{
    /// <summary>
    /// The glow's timer sits in the definition, so a charged kind must be made for one carrier; the
    /// charge itself is kept in the Buff.
    /// </summary>
    public float cooldown = cooldown, timerVisual;

    /// <summary>
    /// An override has to call this one, or the buff never loads.
    /// </summary>
    public override void ApplyStats(BuffTotalUnitEffect totalEffect, Buff buff, float dt)
    {
        this.Glow(ref timerVisual, dt);
        // Once ready, the timer stands still, so a long wait doesn't save up a second charge.
        if (!buff.genericFlag) buff.genericFlag = BuffHelp.Tick(ref buff.genericTimer, cooldown, dt);
    }

    /// <returns>Whether it was ready.</returns>
    protected static bool Discharge(Buff buff)
    {
        // Read before it is cleared, as the caller needs the old state. A call during loading
        // returns false and leaves the progress in genericTimer alone.
        var wasCharged = buff.genericFlag;
        buff.genericFlag = false;
        return wasCharged;
    }
}
