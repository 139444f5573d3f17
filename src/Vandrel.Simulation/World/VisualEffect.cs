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
    public float rot;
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
    public float rotationTime { get; private set; }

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
        rotationTime = dt;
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

    void Play(Sound sound) => world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, id, false, 0, sound));
}

/// <summary>Where things leave a figure, in battle coordinates.</summary>
public static class AttachmentOffsets
{
    /// <summary>Figures are measured in units of their drawing; the battlefield is five times as large.</summary>
    public const float UNIT = 0.2f;

    static readonly Dictionary<Projectile.Type, Vector2> projectileStarts = new()
    {
        [Projectile.Type.REVERSED_EXCALIBUR_MUD] = new(1.131f, 1.384f),
        [Projectile.Type.BOSS] = new(-1.6f, 2.2f),
        [Projectile.Type.APPLE] = new(1.44f, 0.63f),
        [Projectile.Type.APPLE_BOMBARD] = new(1.238f, 1.323f),
        [Projectile.Type.APPLE_AID] = new(1, 3),
        [Projectile.Type.DEREK_MAGIC_BALL] = new(0.9f, 0.7f),
        [Projectile.Type.DEREK_BOOK] = new(0.9f, 0.7f),
        [Projectile.Type.BOMBERMAN_DINAMIT] = new(1.73f, 1.736f),
        [Projectile.Type.BOMBERMAN_FIRE_CRACKER] = new(0.714f, 0.869f),
        [Projectile.Type.SHEELA] = new(1.362f, 0.782f),
        [Projectile.Type.SAM_BOTTLE] = new(1.365f, 1.845f),
        [Projectile.Type.SAM_AXE] = new(1.032f, 1.851f),
        [Projectile.Type.BLIND_ARCHER_ATTACK] = new(0.43f, 1.69f),
        [Projectile.Type.BLIND_ARCHER_AUTO] = new(0.32f, 1.49f),
        [Projectile.Type.BLIND_ARCHER_ULTI] = new(0.27f, 1.11f),
        [Projectile.Type.ELF_CORRUPTED] = new(-0.44f, 1.36f),
        [Projectile.Type.DWARF_CORRUPTED] = new(-1.622f, 1.692f),
        [Projectile.Type.HUMAN_CORRUPTED] = new(-0.859f, 1.363f),
        [Projectile.Type.MANGOLIES] = new(-2.28f, 1.72f),
        [Projectile.Type.GOBLIN_SACK] = new(0.9f, 0.7f),
        [Projectile.Type.GOBLIN_SMOKE_BOMB] = new(0.56f, 0.28f),
        [Projectile.Type.WARLOCK_ATTACK] = new(1.3f, 0.8f),
        [Projectile.Type.WARLOCK_SWARM] = new(-1.2f, 1.2f),
        [Projectile.Type.WARLOCK_REGRET] = new(0.25f, 2.75f),
        [Projectile.Type.SNAKE] = new(-1.5f, 0.7f),
        [Projectile.Type.WISE_SNAKE] = new(-1.3f, 1.7f),
        [Projectile.Type.BABU_SOUP] = new(-0.8f, 2),
        [Projectile.Type.BABU_TEA_CUP] = new(0.3f, 1.6f),
    };

    public static Vector3 GetProjectileStart(Projectile.Type type) => new(projectileStarts.GetValueOrDefault(type) * UNIT, 0);

    /// <summary>Scales a figure that was just built.</summary>
    public static T Init<T>(T unit) where T : UnitHealthyDataBase
    {
        unit.height *= UNIT;
        unit.projectileTargetOffset *= UNIT;
        unit.projectileTargetRandomness *= UNIT;
        return unit;
    }
}

/// <summary>One landscape of a challenge, with who lives there.</summary>
public sealed record Environment(Environment.Bg bg, List<EnemyDataBase> enemiesRegular, List<EnemyDataBase> enemiesBoss, List<EnemyDataBase> enemiesEpic,
    EnemyDataBase? enemyChest, bool dontSpawnRegularEnemiesWithBoss = false)
{
    public enum Bg { DUNGEON, DESERT, VILLAGE, FOREST, DEAD_LAND, LAVA, RIFT_DUNGEON, RIFT_DUNGEON_1, RIFT_DUNGEON_2, TRAINING_GROUND }
}

/// <summary>How many stages a fast one skips.</summary>
/// <param name="skipLimits">Ascending; each count holds below its limit.</param>
public sealed record LevelSkipPairs(int[] skipLimits, int[] skipCounts, float timeLimit)
{
    public int GetSkipCountForRecord(float record, int stage)
    {
        if (record > timeLimit) return 0;
        var band = Array.FindIndex(skipLimits, limit => limit > stage);
        return band < 0 ? 0 : skipCounts[band];
    }
}
