/*
 * Describes something thrown at a target: what it carries, how long it flies and along which path.
 * The constructor copies a path and fixes its two ends, after which Update moves only the clock
 * and GetPos asks the path for the place at the current share of the flight. Effects aren't
 * applied here; the caller watches the clock and uses the damage, buffs and callback stored in the
 * object. ReTarget is the exception to the fixed course, as it replaces path and clock in
 * mid-flight.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Carries an effect to a target in a fixed time. Only its clock advances; where it is follows from its path.</summary>
public sealed class Projectile
{
    public enum Type
    {
        REVERSED_EXCALIBUR_MUD, BOSS, APPLE, APPLE_BOMBARD, APPLE_AID, DEREK_MAGIC_BALL, DEREK_BOOK, BOMBERMAN_DINAMIT, BOMBERMAN_FIREWORK,
        BOMBERMAN_FIRE_CRACKER, SHEELA, DWARF_CORRUPTED, HUMAN_CORRUPTED, SAM_AXE, SAM_BOTTLE, BLIND_ARCHER_ATTACK, BLIND_ARCHER_AUTO,
        BLIND_ARCHER_ULTI, ELF_CORRUPTED, TOTEM_ICE_SHARD, MANGOLIES, TOTEM_EARTH, TOTEM_EARTH_SMALL, TOTEM_EARTH_STAR, GOBLIN_SACK,
        GOBLIN_SMOKE_BOMB, WARLOCK_ATTACK, WARLOCK_SWARM, WARLOCK_REGRET, CHARM_DAGGER, METEOR, FLUTE, QUICK_STUDY, SNAKE, WISE_SNAKE,
        BABU_SOUP, BABU_TEA_CUP, CHRISTMAS_ORNAMENT,
    }

    public enum TargetType { SINGLE_ENEMY, ALL_ENEMIES, SINGLE_ALLY_ANY, SINGLE_ALLY_MIN_HEALTH, SINGLE_ALLY_ANY_SELF, NONE }

    /// <summary>
    /// Keeps a projectile redirected just before impact from jumping to its new target at once.
    /// </summary>
    const float MIN_RETARGET_TIME = 0.2f;

    /// <summary>Null for what nobody throws, such as charms.</summary>
    public Unit? by;
    public Type type;
    public TargetType targetType;
    public UnitHealthy? target;
    /// <summary>
    /// targetPosition is used as the aim only with TargetType.NONE.
    /// </summary>
    public Vector3 targetPosition, startPointOffset, endPointOffset;
    public float durFly;

    /// <summary>The part of the flight after which the effect comes.</summary>
    public float damageMomentTimeRatio;
    public ProjectilePath path = new ProjectilePathLinear();
    public float timeOnAir;
    public bool hasDamaged;

    public Damage? damage;
    public List<BuffData>? buffs;
    public Action<UnitHealthy?>? onHit;
    public Damage? damageArea;
    public float damageAreaR;
    public VisualEffect? visualEffect;
    public SoundEventSound? soundImpact;

    public int visualVariation;
    public float scale = 1;
    public int projectileAlternativeIndex = -1;
    public float rotateSpeed;

    /// <summary>The effect goes to the target itself, not to whoever stands at the end point.</summary>
    public bool targetLocked;

    /// <summary>Set by a buff of the thrower that takes the projectile away.</summary>
    public bool discarded;

    /// <summary>A template, to be copied.</summary>
    public Projectile() { }

    public Projectile(Unit? by, Type type, TargetType targetType, UnitHealthy? target, float durFly, ProjectilePath pathToCopy,
        Vector3 targetPosition = default)
    {
        (this.by, this.type, this.targetType, this.target, this.durFly) = (by, type, targetType, target, durFly);
        // Must be set before InitPath, which reads it when there is no target type.
        this.targetPosition = targetPosition;
        damageMomentTimeRatio = 1;
        // Copied because Init writes the end points into the path, and a shared template would
        // then move for all its users.
        path = pathToCopy.GetCopy();
        // The two point offsets are still zero at this moment. Whoever sets them afterwards has to
        // call InitPath again for them to count.
        InitPath();
    }

    public bool TargetsSingleAlly() => targetType is TargetType.SINGLE_ALLY_ANY or TargetType.SINGLE_ALLY_MIN_HEALTH or TargetType.SINGLE_ALLY_ANY_SELF;

    public void InitPath()
    {
        var start = AttachmentOffsets.GetProjectileStart(type) + startPointOffset + (by?.pos ?? Vector3.Zero);
        // Randomness comes from the thrower, else from the target; with neither, the path gets
        // null and must cope with it.
        path.Init(start, GetAim(durFly) + endPointOffset, by?.random ?? target?.random);
    }

    public void InitPath(Vector3 posStart, Vector3 posEnd) => path.Init(posStart, posEnd, by?.random ?? target?.random);

    Vector3 GetAim(float time)
    {
        if (!Enum.IsDefined(targetType)) throw new NotImplementedException($"No target type {targetType}");
        if (targetType == TargetType.NONE) return targetPosition;
        // Without a target even the single-target types aim at the middle of the enemy side.
        if (targetType == TargetType.ALL_ENEMIES || target == null) return World.ENEMY_CENTER;
        // An enemy is aimed at where it will be when the flight ends, so durFly must be known
        // first. Others are aimed at where they stand now.
        var there = target is Enemy enemy ? enemy.GetPosAfterTime(time) : target.pos;
        var spread = target.random.GetRandomPointInUnitCircle() * target.GetProjectileTargetRandomness();
        return there + target.GetProjectileTargetOffset() + new Vector3(spread, 0);
    }

    public void Update(float dt) => timeOnAir += dt;
    public bool HasReached() => timeOnAir >= durFly;
    /// <summary>
    /// A flight without duration counts as finished, which avoids dividing by zero. The ratio isn't
    /// capped and passes 1 if updates go on after arrival.
    /// </summary>
    public float GetFlyRatio() => durFly > 0 ? timeOnAir / durFly : 1;
    public float GetEstimatedTime() => durFly - timeOnAir;
    public Vector3 GetPos() => path.GetPos(GetFlyRatio());
    public Vector3 GetDir() => path.GetDir(GetFlyRatio());
    public Vector3 GetPosEnd() => path.posEnd;

    /// <summary>
    /// Path and damage objects are copied, but the buffs list is shared. Fields not named here,
    /// such as onHit, scale and hasDamaged, start from their defaults.
    /// </summary>
    public Projectile GetCopy() => new()
    {
        by = by, type = type, targetType = targetType, target = target, targetPosition = targetPosition, durFly = durFly, timeOnAir = timeOnAir,
        damageMomentTimeRatio = damageMomentTimeRatio, buffs = buffs, damageAreaR = damageAreaR, targetLocked = targetLocked,
        visualVariation = visualVariation, path = path.GetCopy(), damage = damage?.GetCopy(), damageArea = damageArea?.GetCopy(),
    };

    /// <summary>Sends a flying projectile to somebody else, from where it is now.</summary>
    public void ReTarget(UnitHealthy tar)
    {
        // Taken first, because GetPos depends on the path and clock that are replaced below.
        var start = GetPos();
        target = tar;
        // With 0.1 seconds left the new flight takes 0.2; with 0.7 left it takes 0.7.
        durFly = Math.Max(GetEstimatedTime(), MIN_RETARGET_TIME);
        timeOnAir = 0;
        path = new ProjectilePathBomb { heightAddMax = 0.1f };
        path.Init(start, GetAim(durFly), tar.random);
    }
}
