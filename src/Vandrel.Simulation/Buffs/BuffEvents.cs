using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>A single action on a buff's timeline. Events are shared by all carriers of their definition and keep no state.</summary>
public abstract class BuffEvent
{
    public float time;

    /// <param name="by">The buff's carrier.</param>
    public abstract void Apply(Unit by, World world);

    /// <summary>The blow of a skill, before its targets vary it.</summary>
    protected static double GetAmount(Unit by, double inDps, double inTeamDps) => (inDps > 0 ? by.GetDps() * inDps : 0) + (inTeamDps > 0 ? by.GetDpsTeam() * inTeamDps : 0);

    /// <summary>Attaches one definition to every opponent of the carrier.</summary>
    protected static void BuffOpponents(Unit by, World world, BuffData effect)
    {
        if (by is Enemy)
            for (int i = 0; i < world.heroes.Count; i++)
                world.heroes[i].AddBuff(effect, 0, false);
        else
            for (int i = 0; i < world.activeChallenge.enemies.Count; i++)
                world.activeChallenge.enemies[i].AddBuff(effect, 0, false);
    }

    protected static UnitHealthy? GetRandomFriend(Unit by, World world, bool alive) => by is Enemy
        ? alive ? world.GetRandomAliveEnemy() : world.GetRandomEnemy()
        : alive ? world.GetRandomAliveHero() : world.GetRandomHero();
}

public sealed class BuffEventAction : BuffEvent
{
    public const int ID_BABU_ULTI_FINISH = 0;

    public readonly int id;

    public BuffEventAction(float time, int id) => (this.time, this.id) = (time, id);

    public override void Apply(Unit by, World world) => by.OnActionBuffEventTriggered(this, by);
}

public sealed class BuffEventBuffRandomAlly : BuffEvent
{
    public required BuffData effect;
    public override void Apply(Unit by, World world) => GetRandomFriend(by, world, alive: true)?.AddBuff(effect, 0, false);
}

public sealed class BuffEventBuffSelf : BuffEvent
{
    public required BuffData effect;
    public override void Apply(Unit by, World world) => by.AddBuff(effect, 0, false);
}

public sealed class BuffEventCancelCurrentOverheat : BuffEvent
{
    public override void Apply(Unit by, World world) => by.CancelCurrentOverheat();
}

public sealed class BuffEventChangeWeaponToOrig : BuffEvent
{
    public float durChange;
    public override void Apply(Unit by, World world) => (by as Hero)?.ChangeWeaponToOrig(durChange);
}

public sealed class BuffEventChangeWeaponToTemp : BuffEvent
{
    public float durChange;
    public required Weapon weapon;
    public float durChangeIfAlreadyUsingTempWeapon = -1f;
    public override void Apply(Unit by, World world) => (by as Hero)?.ChangeWeaponToTemp(durChange, weapon, durChangeIfAlreadyUsingTempWeapon);
}

public sealed class BuffEventCurseAll : BuffEvent
{
    public required BuffDataDefense effect;
    public override void Apply(Unit by, World world) => BuffOpponents(by, world, effect);
}

public sealed class BuffEventStunAll : BuffEvent
{
    public required BuffDataStun effect;
    public override void Apply(Unit by, World world) => BuffOpponents(by, world, effect);
}

public sealed class BuffEventDamageAll : BuffEvent
{
    public double damageInDps;
    public double damageInTeamDps;
    public DamageType damageType;

    public override void Apply(Unit by, World world)
    {
        Damage damage = by.MakeDamage(GetAmount(by, damageInDps, damageInTeamDps), damageType);
        if (by is Enemy)
        {
            for (int i = 0; i < world.heroes.Count; i++)
                world.DamageMain(by, world.heroes[i], damage.GetCopy());
            return;
        }
        damage.amount *= world.universalBonus.skillDamageRatio;
        List<Enemy> enemies = world.activeChallenge.enemies;
        for (int i = 0; i < enemies.Count; i++)
            world.DamageMain(by, enemies[i], damage.GetCopy());
    }
}

public sealed class BuffEventDamageRandom : BuffEvent
{
    public double damageInDps;
    public double damageInTeamDps;

    public override void Apply(Unit by, World world)
    {
        var damage = new Damage(GetAmount(by, damageInDps, damageInTeamDps));
        if (by is not Enemy)
            damage.amount *= world.universalBonus.skillDamageRatio;
        if ((by is Enemy ? (UnitHealthy?)world.GetRandomHero() : world.GetRandomEnemy()) is { } target)
            world.DamageMain(by, target, damage);
    }
}

public sealed class BuffEventGreedGrenade : BuffEvent
{
    public double goldFactor;
    public override void Apply(Unit by, World world) =>
        by.SpillGold(world.activeChallenge.GetTotalGoldOfWave() * goldFactor, world.random.GetRandomInt(5, 9), 0.25f, by.pos + new Vector3(1, by.GetHeight() * 0.5f, 0));
}

public sealed class BuffEventStealGold : BuffEvent
{
    public double goldFactor;

    public override void Apply(Unit by, World world)
    {
        by.SpillGold(world.activeChallenge.GetTotalGoldOfWave() * goldFactor, world.random.GetRandomInt(5, 9), 0.5f, by.pos + new Vector3(0, by.GetHeight() * 0.5f, 0));
        foreach (Enemy enemy in world.activeChallenge.enemies)
            if (enemy.IsAlive() && enemy.IsBoss())
                world.OnVStealFromBoss();
    }
}

public sealed class BuffEventHealOverTimeRandom : BuffEvent
{
    public required BuffData effect;
    public override void Apply(Unit by, World world) => GetRandomFriend(by, world, alive: false)?.AddBuff(effect, 0, false);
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
    public float durFly;
    public float damageTimeRatio = 1f;
    public required ProjectilePath path;
    public List<BuffData>? buffs;
    public double damageInDps;
    public double damageInTeamDps;
    public bool canCrit;
    public VisualEffect? visualEffect;
    public DamageType damageType;

    public override void Apply(Unit by, World world)
    {
        var amount = GetAmount(by, damageInDps, damageInTeamDps);
        var damage = canCrit ? by.MakeDamage(amount, damageType) : new Damage(amount) { type = damageType };
        by.OnEventProjectile(projectileType, targetType, durFly, path, damage, buffs, visualEffect, false, Vector3.Zero, damageTimeRatio);
    }
}

public sealed class BuffEventShieldSelf : BuffEvent
{
    public double ratio;
    public float dur;
    public override void Apply(Unit by, World world) => (by as UnitHealthy)?.GainShield(ratio, dur);
}

public sealed class BuffEventSpawnStampede : BuffEvent
{
    public double damageMul;

    public override void Apply(Unit by, World world)
    {
        var damage = by.MakeDamage(by.GetDamage() * damageMul, DamageType.SKILL);
        damage.doNotHighlight = true;
        world.stampedes.Add(new Stampede
        {
            pos = new Vector3(-1.5f, world.random.GetRandomFloat(-0.3f, 0.1f), 0),
            movement = new Vector3(1.2f, 0, 0),
            timeToReachTarget = 1.9f / 1.2f,
            by = by,
            damage = damage,
        });
    }
}

public sealed class BuffEventSpawnSupportAnimal : BuffEvent
{
    public required BuffData buff;
    public SupportAnimal.Skin skin;
    public SoundEvent? spawnSound;
    public SoundEvent? disappearSound;

    public override void Apply(Unit by, World world)
    {
        var start = new Vector3(-1.5f, by.pos.Y + world.random.GetRandomFloat(-0.05f, 0.05f), 0);
        world.supportAnimals.Add(new SupportAnimal
        {
            speed = 0.5f, pos = start, initialPos = start, buff = buff, skin = skin,
            spawnSound = spawnSound, disappearSound = disappearSound, master = by as Hero,
        });
    }
}

public sealed class BuffEventSwarmDragon : BuffEvent
{
    public double damageMul;

    public override void Apply(Unit by, World world) => world.swarmDragons.Add(new SwarmDragon
    {
        pos = by.pos + new Vector3(-0.04f, 0.22f, 0),
        rotationSpeed = 4f,
        speed = 1.6f,
        by = by,
        damage = by.MakeDamage(by.GetDamage() * damageMul, DamageType.SKILL),
    });
}

public sealed class BuffEventZeroBuffGenericCounter : BuffEvent
{
    public required Type buffType;
    public override void Apply(Unit by, World world) => by.ZeroBuffGenericCounter(buffType);
}
