using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Something to see for a moment. The rules only leave these records; nothing here draws.</summary>
public sealed class VisualEffect(VisualEffect.Type type, float dur)
{
    public enum Type
    {
        REVERSED_EXCALIBUR_MUD, BOMBERMAN_DINAMIT, DEREK_BOOK, TOTEM_THUNDERBOLT, TOTEM_THUNDERBOLT_PURPLE, TOTEM_FIRE_SMOKE,
        MAGOLIES_PROJECTILE_EXPLOSION, GREEN_APPLE_EXPLOSION, SAM_BOTTLE_EXPLOSION, DUCK, DUCK_CHARM, HIT, ENEMY_DEATH, TOTEM_EARTH_IMPACT,
        TOTEM_EARTH_TAP, TOTEM_EARTH_TAP_DISABLE, TOTEM_EARTH_STAR_IMPACT, TAM_FLARE, GOBLIN_SACK, GOBLIN_SMOKE, WARLOCK_SWARM,
        SNAKE_PROJECTILE_EXPLOSION, BABU_SOUP, ORNAMENT_DROP,
    }

    public readonly Type type = type;
    public readonly float dur = dur;
    public float time;
    public Vector3 pos;
    public float scale = 1;
    public int skinIndex = -1;
    public float dirX = 1;

    public VisualEffect GetCopy() => new(type, dur) { time = time, pos = pos };
    public void Update(float dt) => time += dt;
    public bool IsToBeRemoved() => time > dur;
}

/// <summary>A strike of the ring from one point to another.</summary>
public sealed class VisualLinedEffect
{
    public enum Type { TOTEM_LIGHTNING, TOTEM_FIRE }

    public readonly Type type;
    public readonly float dur;
    public readonly bool isWithoutEnemies;
    public readonly Vector3 posStart, posEnd;
    public float time;

    public VisualLinedEffect(Type type, Vector3 posStart, Vector3 posEnd, float dur) =>
        (this.type, this.posStart, this.posEnd, this.dur) = (type, posStart, posEnd, dur);

    public VisualLinedEffect(Type type, Vector3 posStart, float dur, bool isWithoutEnemies) =>
        (this.type, this.posStart, this.dur, this.isWithoutEnemies) = (type, posStart, dur, isWithoutEnemies);

    public void Update(float dt) => time += dt;
    public bool IsToBeRemoved() => time > dur;
}

/// <summary>The circle around the wise snake: a piece breaks with each of its minions.</summary>
public sealed class WiseSnakeInvulnerabilityVisualEffect
{
    const float DESTROYED_DELAY = 1;

    readonly World world;
    readonly string id;
    readonly Sound pieceBrokenSound, circleBrokenSound;

    /// <summary>Seconds since each minion died; -1 for one that was never seen.</summary>
    public float[] minionsDeathTime { get; }

    public WiseSnakeInvulnerabilityVisualEffect(int minionsCount, World world, float soundEventDelay, string id)
    {
        this.world = world;
        this.id = id;
        minionsDeathTime = new float[minionsCount];
        Array.Fill(minionsDeathTime, -1);
        pieceBrokenSound = new SoundDelayed(soundEventDelay, "wiseSnakeCirclePieceBroken", 1);
        circleBrokenSound = new SoundDelayed(soundEventDelay, "wiseSnakeLastCirclePieceBroken", 1);
    }

    public void Update(float dt, int numAliveMinions)
    {
        for (var i = 0; i < minionsDeathTime.Length; i++)
        {
            ref var sinceDeath = ref minionsDeathTime[i];
            if (i < numAliveMinions) sinceDeath = 0;
            else if (sinceDeath >= 0)
            {
                if (sinceDeath == 0) Play(numAliveMinions > 0 ? pieceBrokenSound : circleBrokenSound);
                sinceDeath += dt;
            }
        }
    }

    public void OnDead() => Play(new SoundDelayed(DESTROYED_DELAY, "wiseSnakeCircleDestroyed", 1));

    void Play(Sound sound) => world.Play(id, sound);
}
