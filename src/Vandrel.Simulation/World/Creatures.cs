using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>A clock for things that go through states.</summary>
public abstract class Creature<TState> where TState : struct, Enum
{
    public Vector3 pos;
    public TState state { get; private set; }
    public float stateTime { get; protected set; }
    public float totalTime { get; private set; }

    public void SetState(TState newState)
    {
        if (EqualityComparer<TState>.Default.Equals(newState, state)) return;
        (state, stateTime) = (newState, 0);
    }

    public void Update(float dt)
    {
        stateTime += dt;
        totalTime += dt;
    }
}

/// <summary>A summoned dragon that scatters a currency when it is tapped.</summary>
public sealed class CurrencyDragon : Creature<CurrencyDragon.State>
{
    public enum State { ENTER, IDLE, DROP, EXIT }

    /// <summary>No two may begin alike: sounds are cancelled by the start of their owner's id.</summary>
    public string soundId { get; internal set; } = "";
    public float stateOffset, yOffset, speed;
    public float direction = 1, maxTime = 22;
    public CurrencyType dropCurrency;
    public double dropAmount;
    public bool dropsSpawned;
    public int visualVariation;
}

/// <summary>Seeks an enemy and bites it once.</summary>
public sealed class SwarmDragon : Creature<SwarmDragon.State>
{
    public enum State { INITIAL_KICK, SEEKING, HEADING, HIT, DISAPPEAR, DEAD }

    public UnitHealthy? target;
    public required Unit by;
    public required Damage damage;
    public Vector3 targetPos;
    public Vector2 direction;
    public float speed, rotationSpeed, currentRotation, seekTime;
    public float speedMult = 1;
}

/// <summary>Runs to a hero, gives it a buff and runs back.</summary>
public sealed class SupportAnimal : Creature<SupportAnimal.State>
{
    public enum State { SELECTING_TARGET, HEADING, GIVING_BUFF, RETURNING, DEAD }
    public enum Skin { LARRY, CURLY, MOE }

    public const float GiveBuffDuration = 0.733f, GiveBuffTime = 0.3f;

    public Vector3 initialPos, movement;
    public Hero? target;
    public Hero? master;
    public required BuffData buff;
    public Skin skin;
    public float speed, timeToReachTarget;
    public SoundEvent? spawnSound, disappearSound;
    public bool buffGiven;
}

/// <summary>Crosses the field and hits every enemy once.</summary>
public sealed class Stampede : Creature<Stampede.State>
{
    public enum State { HEADING, HIT, DISAPPEAR, DEAD }

    public static readonly Vector3[] AnimalsOffsets = [new(-0.2f, 0.3f, 0), new(0, 0, 0), new(-0.2f, -0.3f, 0)];
    public const float DisappearDuration = 1.5f;

    public Vector3 movement;
    public float timeToReachTarget;
    public required Unit by;
    public required Damage damage;
}
