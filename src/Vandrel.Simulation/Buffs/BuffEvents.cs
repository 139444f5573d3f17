/*
 * Carries out the timed steps of a buff, such as damage, healing, further buffs, weapon changes
 * and things that appear in the battle. Buff.Update calls Apply when its clock reaches an event's
 * time and then moves on to the next one. Apply gets the carrier and the battle as arguments and
 * passes the work on to them, so damage is worked out when the event fires and not when the
 * definition is made. An event that finds no fitting carrier or target simply does nothing.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>A single action on a buff's timeline. Events are shared by all carriers of their definition and keep no state.</summary>
public abstract class BuffEvent
{
    /// <summary>
    /// Measured on the clock of the Buff, from its start. A long step can fire several events in
    /// one update, and setting the clock back with IncreaseDuration delays those still to come.
    /// </summary>
    public float time;

    /// <param name="by">The buff's carrier.</param>
    public abstract void Apply(Unit by, World world);

    /// <summary>
    /// Friend is meant from the carrier's side: enemies for an Enemy, heroes for any other unit.
    /// The result can be null, so callers use it with a null check.
    /// </summary>
    protected static UnitHealthy? GetRandomFriend(Unit by, World world, bool alive) => by is Enemy
        ? alive ? world.GetRandomAliveEnemy() : world.GetRandomEnemy()
        : alive ? world.GetRandomAliveHero() : world.GetRandomHero();
}

public sealed class BuffEventAction : BuffEvent
{
    public const int ID_BABU_ULTI_FINISH = 0;

    /// <summary>
    /// Tells the receiving hook which action is meant, as the event has no effect of its own.
    /// </summary>
    public readonly int id;

    public BuffEventAction(float time, int id) => (this.time, this.id) = (time, id);

    /// <summary>
    /// Goes back to the carrier, and what happens is written in the OnActionBuffEventTriggered of a
    /// BuffData.
    /// </summary>
    public override void Apply(Unit by, World world) => by.OnActionBuffEventTriggered(this, by);
}

public sealed class BuffEventBuffRandomAlly : BuffEvent
{
    public required BuffData effect;
    /// <summary>
    /// Asks for a living friend, unlike the healing events below.
    /// </summary>
    public override void Apply(Unit by, World world) => GetRandomFriend(by, world, alive: true)?.AddBuff(effect);
}

public sealed class BuffEventBuffSelf : BuffEvent
{
    public required BuffData effect;
    /// <summary>
    /// The effect becomes a buff with its own clock, so it may outlast the one whose timeline
    /// started it.
    /// </summary>
    public override void Apply(Unit by, World world) => by.AddBuff(effect);
}

public sealed class BuffEventCancelCurrentOverheat : BuffEvent
{
    public override void Apply(Unit by, World world) => by.CancelCurrentOverheat();
}

public sealed class BuffEventChangeWeaponToOrig : BuffEvent
{
    public float durChange;
    /// <summary>
    /// Only heroes change weapons; for other carriers the cast gives null and the event passes
    /// without effect.
    /// </summary>
    public override void Apply(Unit by, World world) => (by as Hero)?.ChangeWeaponToOrig(durChange);
}

public sealed class BuffEventChangeWeaponToTemp : BuffEvent
{
    public float durChange, durChangeIfAlreadyUsingTempWeapon = -1;
    public required Weapon weapon;
    public override void Apply(Unit by, World world) => (by as Hero)?.ChangeWeaponToTemp(durChange, weapon, durChangeIfAlreadyUsingTempWeapon);
}

/// <summary>Puts one definition on every opponent of the carrier.</summary>
public abstract class BuffEventBuffOpponents<TEffect> : BuffEvent where TEffect : BuffData
{
    public required TEffect effect;

    public override void Apply(Unit by, World world)
    {
        var opponents = by.GetOpponents();
        // Goes by index and reads the count anew each round, since a foreach would throw if adding
        // a buff changed the list.
        for (var i = 0; i < opponents.Count; i++) opponents[i].AddBuff(effect);
    }
}

/// <summary>
/// This and the next class only fix the type of the effect, so a timeline can't be given a curse
/// that is no BuffDataDefense.
/// </summary>
public sealed class BuffEventCurseAll : BuffEventBuffOpponents<BuffDataDefense>;
public sealed class BuffEventStunAll : BuffEventBuffOpponents<BuffDataStun>;

public sealed class BuffEventDamageAll : BuffEvent
{
    public double damageInDps, damageInTeamDps;
    public DamageType damageType;

    public override void Apply(Unit by, World world)
    {
        var damage = by.MakeDamage(by.GetSkillDamage(damageInDps, damageInTeamDps), damageType);
        // The bonus belongs to the player's side, so enemies go without it. It has to be
        // multiplied in before the damage is dealt.
        if (by is not Enemy) damage.amount *= world.universalBonus.skillDamageRatio;
        by.DamageAll(damage);
    }
}

public sealed class BuffEventDamageRandom : BuffEvent
{
    public double damageInDps, damageInTeamDps;

    public override void Apply(Unit by, World world)
    {
        // Built directly and not by MakeDamage, so no damage type is passed here.
        var damage = new Damage(by.GetSkillDamage(damageInDps, damageInTeamDps));
        if (by is not Enemy) damage.amount *= world.universalBonus.skillDamageRatio;
        // The cast gives both branches a common type, as Hero and Enemy have none that the
        // compiler would pick. Without a target the damage is dropped.
        if ((by is Enemy ? (UnitHealthy?)world.GetRandomHero() : world.GetRandomEnemy()) is { } target) world.DamageMain(by, target, damage);
    }
}

public sealed class BuffEventGreedGrenade : BuffEvent
{
    public double goldFactor;
    /// <summary>
    /// The sum follows the current wave: with 200 gold in it and a factor of 0.1, 20 are spilled.
    /// The random number is a separate argument and doesn't change that sum.
    /// </summary>
    public override void Apply(Unit by, World world) =>
        by.SpillGold(world.activeChallenge.GetTotalGoldOfWave() * goldFactor, world.random.GetRandomInt(5, 9), 0.25f,
            by.pos + new Vector3(1, by.GetHeight() * 0.5f, 0));
}

public sealed class BuffEventStealGold : BuffEvent
{
    public double goldFactor;

    public override void Apply(Unit by, World world)
    {
        by.SpillGold(world.activeChallenge.GetTotalGoldOfWave() * goldFactor, world.random.GetRandomInt(5, 9), 0.5f,
            by.pos + new Vector3(0, by.GetHeight() * 0.5f, 0));
        // The gold is spilled with or without a boss; only the deed needs a living one, and it is
        // reported once for each.
        foreach (var enemy in world.activeChallenge.enemies)
            if (enemy.IsAlive() && enemy.IsBoss()) world.Did(Deed.VStealFromBoss);
    }
}

public sealed class BuffEventHealOverTimeRandom : BuffEvent
{
    public required BuffData effect;
    /// <summary>
    /// Doesn't insist on a living friend.
    /// </summary>
    public override void Apply(Unit by, World world) => GetRandomFriend(by, world, alive: false)?.AddBuff(effect);
}

public sealed class BuffEventHealRandom : BuffEvent
{
    public double healRatio;
    public override void Apply(Unit by, World world) => GetRandomFriend(by, world, alive: false)?.Heal(healRatio);
}

public sealed class BuffEventProjectile : BuffEvent
{
    public Projectile.Type projectileType;
    public Projectile.TargetType targetType;
    public float durFly, damageTimeRatio = 1;
    public required ProjectilePath path;
    public List<BuffData>? buffs;
    public double damageInDps, damageInTeamDps;
    public bool canCrit;
    public VisualEffect? visualEffect;
    public DamageType damageType;

    /// <summary>
    /// The damage is worked out at launch, from the carrier's strength at that moment, and travels
    /// with the projectile.
    /// </summary>
    public override void Apply(Unit by, World world) =>
        by.OnEventProjectile(projectileType, targetType, durFly, path, by.MakeDamage(by.GetSkillDamage(damageInDps, damageInTeamDps), damageType, canCrit),
            buffs, visualEffect, false, Vector3.Zero, damageTimeRatio);
}

public sealed class BuffEventShieldSelf : BuffEvent
{
    public double ratio;
    public float dur;
    /// <summary>
    /// Only a UnitHealthy can hold a shield; other carriers are passed over.
    /// </summary>
    public override void Apply(Unit by, World world) => (by as UnitHealthy)?.GainShield(ratio, dur);
}

public sealed class BuffEventSpawnStampede : BuffEvent
{
    /// <summary>
    /// Together they give the time until the hit, 1.9 / 1.2 or about 1.58. Changing the speed alone
    /// keeps the place: starting at -1.5, the stampede has reached 0.4 by then.
    /// </summary>
    const float SPEED = 1.2f, WAY = 1.9f;

    public double damageMul;

    public override void Apply(Unit by, World world)
    {
        // Based on the carrier's plain damage and not on GetSkillDamage, although its type is
        // SKILL.
        var damage = by.MakeDamage(by.GetDamage() * damageMul, DamageType.SKILL);
        damage.doNotHighlight = true;
        world.stampedes.Add(new Stampede
        {
            pos = new Vector3(-1.5f, world.random.GetRandomFloat(-0.3f, 0.1f), 0), movement = new Vector3(SPEED, 0, 0), timeToReachTarget = WAY / SPEED,
            by = by, damage = damage,
        });
    }
}

public sealed class BuffEventSpawnSupportAnimal : BuffEvent
{
    /// <summary>
    /// Handed to the animal and not put on anyone here.
    /// </summary>
    public required BuffData buff;
    public SupportAnimal.Skin skin;
    public SoundEvent? spawnSound, disappearSound;

    public override void Apply(Unit by, World world)
    {
        // Starts at a fixed X but near the carrier's height, at most 0.05 off. Both positions of
        // the animal begin with this value.
        var start = new Vector3(-1.5f, by.pos.Y + world.random.GetRandomFloat(-0.05f, 0.05f), 0);
        world.supportAnimals.Add(new SupportAnimal
        {
            speed = 0.5f, pos = start, initialPos = start, buff = buff, skin = skin, spawnSound = spawnSound, disappearSound = disappearSound,
            master = by as Hero,
        });
    }
}

public sealed class BuffEventSwarmDragon : BuffEvent
{
    public double damageMul;

    /// <summary>
    /// Starts at a small offset from where the carrier stands when the event fires, with its damage
    /// already worked out.
    /// </summary>
    public override void Apply(Unit by, World world) => world.swarmDragons.Add(new SwarmDragon
    {
        pos = by.pos + new Vector3(-0.04f, 0.22f, 0), rotationSpeed = 4, speed = 1.6f, by = by,
        damage = by.MakeDamage(by.GetDamage() * damageMul, DamageType.SKILL),
    });
}

public sealed class BuffEventZeroBuffGenericCounter : BuffEvent
{
    /// <summary>
    /// Any Type is accepted by the compiler, so take care to name a kind of BuffData.
    /// </summary>
    public required Type buffType;
    /// <summary>
    /// Goes through the carrier because the counter is kept in its Buff and not in the shared
    /// definition.
    /// </summary>
    public override void Apply(Unit by, World world) => by.ZeroBuffGenericCounter(buffType);
}
