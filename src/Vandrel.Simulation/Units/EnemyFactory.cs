using System.Numerics;
using static Vandrel.Simulation.EnemyDataBase.Type;

namespace Vandrel.Simulation;

/// <summary>Builds the kinds of enemies. Every call gives a new one.</summary>
public static class EnemyFactory
{
    const float NEVER = float.PositiveInfinity;
    const float HIT_SOUND = 0.51428574f, CRY_SOUND = 0.31428573f, BOSS_SOUND = 0.3448276f;

    public static EnemyDataBase CreateRegularBandit() =>
        Regular("BANDIT", 20, 1.6, 0.8f, 1.35f, 0.4333333f, [0.5f, 0.25f, 0.35f, 0.9f, 0.3333333f, 0.6f],
            new(0.202f, 0.014f), 0, 3, 0.6f, 0.85f, Voice("bandit"), hitSound: 0);

    public static EnemyDataBase CreateHumanSemiCorrupted() =>
        Regular("SEMI CORRUPTED HUMAN", 40, 4, 1.1666666f, 1.6f, 0.6f, [2, 0, 0.5f, 1.0666667f, 0.8f, 0.6f],
            new(0.594f, 0.034f), 1, 6, 2, 1, Voice("humanSemiCorrupted"));

    public static EnemyDataBase CreateHumanCorrupted()
    {
        var enemy = Regular("CORRUPTED HUMAN", 75, 3.5, 1.3333334f, 1.25f, 0.6666667f, [0.3f, 0, 0.9f, 1.2f, 0.9333333f, 0.6f],
            new(0.538f, -0.025f), 2, 9, 3.5f, 0.7f, Voice("humanCorrupted"));
        enemy.projectile = Throw(Projectile.Type.HUMAN_CORRUPTED, 0.8f, 0.32f, new VisualEffect(VisualEffect.Type.BOMBERMAN_DINAMIT, 0.2f));
        enemy.soundImpact = new SoundVariedSimple("bombermanAttackImpacts", 0.6f);
        return enemy;
    }

    public static EnemyDataBase CreateRegularWolf()
    {
        var enemy = Regular("WOLF", 20, 1.2, 1.1666666f, 0.75f, 0.6f, [0.4f, 0, 0.6f, 1, 0.7333333f, 0.5f],
            new(0, 0.105f), 0, 3, 0.8f, 0.4f, new("wolfSpawns", "wolfDeaths", "wolfDamages", 0.25f));
        enemy.scaleBuffVisual = 0.85f;
        enemy.soundSpawn = new SoundVariedSimple("wolfSpawns", 0.5f);
        enemy.soundDeath = new SoundVariedSimple("wolfDeaths", 0.3f);
        enemy.soundsAttack.Insert(0, new TimedSound(CRY_SOUND, new SoundVariedSimple("wolfAttacks", 0.25f)));
        return enemy;
    }

    public static EnemyDataBase CreateElfSemiCorrupted()
    {
        var enemy = Regular("SEMI CORRUPTED ELF", 60, 4, 1.6666666f, 2.7f, 0.9666666f, [0.6f, 0, 0.3f, 1.2f, 0.9333333f, 0.6f],
            new(0.785f, -0.021f), 1, 8, 2.25f, 1, Voice("elfHalfCorrupted"));
        enemy.soundsAttack.Insert(0, new TimedSound(CRY_SOUND, new SoundVariedSimple("elfHalfCorruptedAttack", 1)));
        return enemy;
    }

    public static EnemyDataBase CreateElfCorrupted()
    {
        var enemy = Regular("CORRUPTED ELF", 60, 6, 1.2f, 0.25f, 0.7333333f, [0.5f, 0, 0.6f, 1.2666667f, 1, 0.6f],
            new(0.851f, -0.016f), 2, 15, 4, 0.5f, Voice("elfCorrupted"));
        enemy.projectile = Throw(Projectile.Type.ELF_CORRUPTED, 0.7f, 0.4f);
        enemy.soundsAttack.Insert(0, new TimedSound(CRY_SOUND, new SoundVariedSimple("elfCorruptedAttack", 1)));
        return enemy;
    }

    public static EnemyDataBase CreateDwarfSemiCorrupted() =>
        Regular("SEMI CORRUPTED DWARF", 20, 3, 0.9666666f, 2, 0.3333333f, [0.7f, 0, 0.8f, 1.0666667f, 0.8333333f, 0.7f],
            new(0.24f, 0), 1, 5, 1, 1, Voice("dwarf", 0.4f));

    public static EnemyDataBase CreateDwarfCorrupted()
    {
        var enemy = Regular("CORRUPTED DWARF", 60, 7, 0.9666666f, 2, 0.3333333f, [0.5f, 0, 0.8f, 1.0666667f, 0.8333333f, 0.7f],
            new(0.259f, -0.023f), 2, 12, 2.25f, 0.5f,
            new("banditSpawns", "dwarfDeaths", "dwarfDamages", 0.4f));
        enemy.projectile = Throw(Projectile.Type.DWARF_CORRUPTED, 0.7f, 0.4f);
        return enemy;
    }

    public static EnemyDataBase CreateRegularBat()
    {
        var enemy = Regular("BAT", 20, 1.7, 1.5f, 1.2f, 0.4666667f, [0, 0, 0.8f, 1.3f, 1.0666667f, 0.4f],
            new(0.8f, -0.012f), 0, 5, 1, 0.7f, Voice("bat"));
        enemy.scaleBuffVisual = 0.8f;
        return enemy;
    }

    public static EnemyDataBase CreateRegularSpider() =>
        Small(Regular("SPIDER", 25, 2.2, 1.5666667f, 1, 0.6333333f, [0.4f, 0, 0.3f, 1.1f, 0.8333333f, 0.5f],
            new(1.191f, 0.038f), 0, 8, 1.25f, 0.4f, Voice("spider")));

    public static EnemyDataBase CreateRegularMagolies()
    {
        var enemy = Regular("MANGOLIES", 45, 7.5, 1.9333333f, 0.7f, 0.8333333f, [0.4f, 0, 0.5333334f, 1, 0.6666667f, 0.65f],
            new(1.944f, 0), 2, 15, 2.25f, 1, Voice("magolies"), height: 2.3f);
        enemy.projectile = Throw(Projectile.Type.MANGOLIES, 0.4f, 0.05f, new VisualEffect(VisualEffect.Type.MAGOLIES_PROJECTILE_EXPLOSION, 0.4333333f));
        return enemy;
    }

    public static EnemyDataBase CreateSnake()
    {
        var enemy = Small(Regular("SNAKE", 55, 3, 1, 1, 0.45f, [1, 0, 2, 1.1f, 1, 0.75f],
            new(0.7f, -0.2f), 3, 8, 1.25f, 0.4f, new("snakeSpawns", "snakeDeaths", "snakeAttacks", 1), hitSound: 0.45f));
        enemy.projectile = Throw(Projectile.Type.SNAKE, 0.3f, 0.05f, new VisualEffect(VisualEffect.Type.SNAKE_PROJECTILE_EXPLOSION, 0.933f));
        enemy.useProjectileOnNumHit = [false, true];
        return enemy;
    }

    /// <summary>Never strikes, and withers by itself.</summary>
    public static EnemyDataBase CreateChest()
    {
        var enemy = Regular("CHEST", 40, -1, NEVER, NEVER, NEVER, [0.7f, 0, 0.8f, 0.3333333f, NEVER, 1],
            default, 0, 35, 1, 1, Voice("chest"), height: 1.1f);
        enemy.type = CHEST;
        enemy.healthRegen = -0.015;
        enemy.scaleBuffVisual = 0.9f;
        enemy.soundsAttack.Clear();
        (enemy.numDropMin, enemy.numDropMax, enemy.durLoot) = (15, 15, 0.3f);
        (enemy.numCandiesMin, enemy.numCandiesMax) = (4, 4);
        return enemy;
    }

    public static EnemyDataBase CreateBossHuman() =>
        Boss("BOSS HUMAN", 500, 10, 1.7666667f, 2.65f, 0.7333333f, [0.9666666f, 1.2f, 1.0666667f, 0.9333333f, 1.5f],
            new(-0.796f, -0.056f), 2, 2.7f, 1.5f, "banditBoss");

    public static EnemyDataBase CreateBossElf() =>
        Boss("BOSS ELF", 450, 12, 1.9333333f, 0.15f, 0.6666667f, [1.3333334f, 1.5f, 0.9666666f, 1.2333333f, 1.5f],
            new(-1.537f, -0.173f), 2, 3.3f, 1.3f, "elfBoss");

    public static EnemyDataBase CreateBossDwarf() =>
        Boss("BOSS DWARF", 500, 12, 2, 3, 0.9333333f, [1.7333333f, 1.8333334f, 0.9f, 1.5333333f, 1.5f],
            new(-1.295f, 0.063f), 2, 3.3f, 1.6f, "dwarfBoss");

    public static EnemyDataBase CreateBossSnowman()
    {
        var enemy = Boss("BOSS SNOWMAN", 290, 7, 1.9f, 2.85f, 0.7333333f, [0.9f, 1.4f, 0.663f, 0.9333333f, 1.5f],
            new(0.4f, -0.056f), 0, 2.7f, 1.5f, "banditBoss");
        (enemy.numCandiesMin, enemy.numCandiesMax, enemy.spawnPause) = (25, 30, 180);
        return enemy;
    }

    public static EnemyDataBase CreateBossOrc()
    {
        var enemy = Boss("BOSS", 420, 12, 1.5333333f, 1, 0.5333334f, [1.5f, 1.9666667f, 0.7f, 1.7f, 1.2f],
            new(-0.6f, 0.29f), 0, 2.3f, 1.3f, "orcBoss", hitSound: 0.30357143f);
        enemy.spawnWeight = 2.2f;
        enemy.projectile = Throw(Projectile.Type.BOSS, 0.5f, 0.2f);
        return enemy;
    }

    public static EnemyDataBase CreateEpicBossOrc()
    {
        var enemy = Epic(Boss("BOSS", 600, 12, 1.8666667f, 2.8f, 0.5333334f, [2.5f, 2.95f, 0.7f, 2.55f, 1.5f],
            new(-0.6f, 0.29f), 0, 2.7f, 1.3f, "orcBoss", hitSound: 0.30357143f), 1e9f, 1.3f);
        enemy.projectile = Throw(Projectile.Type.BOSS, 0.5f, 0.2f);
        return enemy;
    }

    public static EnemyDataBase CreateEpicBossMagolis()
    {
        var enemy = Epic(Boss("BOSS MANGOLIES", 550, 15, 2.9f, 0.8f, 0.8666667f, [1.7666667f, 1.8333334f, 0.8f, 1.5333333f, 2.25f],
            new(-1.67f, -0.2f), 2, 3.7f, 1.4f, "magoliesBoss"), 9999, 1.3f);
        (enemy.scaleHealthBar, enemy.scaleInRifts) = (2, 0.6f);
        return enemy;
    }

    public static EnemyDataBase CreateBossWiseSnake()
    {
        var enemy = Epic(Boss("BOSS WISE SNAKE", 400, 20, 1, 0.8f, 0.45f, [3, 6, 0.8f, 4.2f, 2.25f],
            default, 0, 3, 1.4f, "wiseSnake"), 9999, 4.5f);
        enemy.type = BOSS;
        enemy.deathEffect = null;
        (enemy.scaleHealthBar, enemy.scaleInRifts) = (2, 1);
        enemy.projectile = new Projectile
        {
            type = Projectile.Type.WISE_SNAKE, targetType = Projectile.TargetType.SINGLE_ALLY_ANY, durFly = 0.3f, path = new ProjectilePathLinear(),
            visualEffect = new VisualEffect(VisualEffect.Type.HIT, 0.25f),
        };
        (enemy.stunHereosWhenSpawn, enemy.stunDurationInSeconds) = (true, 4);
        (enemy.spawnedMinion, enemy.spawnedMinionsCount, enemy.isInmuneWithMinions) = (CreateSnake(), 4, true);
        enemy.spawnMinionsIfAloneAfterSeconds = 15;
        enemy.spawnMinionsTime = 0.2f;
        enemy.secondsBetweenEachMinionSpawn = 0.5f;
        enemy.spawnMinionsAnimDuration = 2.9f;
        enemy.soundSpawn = new SoundSimple("wiseSnakeSpawn", 1);
        enemy.soundSummonMinions = new SoundSimple("wiseSnakeSummonMinions", 1);
        enemy.soundDeath = new SoundDelayed(1, "wiseSnakeDeath", 1);
        enemy.soundHurt = new SoundDelayed(1, "wiseSnakeHurt", 1);
        enemy.soundsAttack = [new TimedSound(0.45f, new SoundVariedSimple("wiseSnakeAttacks", 1))];
        enemy.voices = new EnemyVoices
        {
            spawn = new("voWiseSnakeSpawn", 1), summonMinions = new("voWiseSnakeSummonMinions", 1), hurt = new("voWiseSnakeScape", 1),
            death = new("voWiseSnakeDeath", 1),
        };
        return enemy;
    }

    /// <summary>Every kind. Of two with one name, rifts mean the first.</summary>
    public static readonly IReadOnlyList<Func<EnemyDataBase>> all =
    [
        CreateRegularBandit, CreateHumanSemiCorrupted, CreateHumanCorrupted, CreateRegularWolf, CreateElfSemiCorrupted, CreateElfCorrupted,
        CreateDwarfSemiCorrupted, CreateDwarfCorrupted, CreateRegularBat, CreateRegularSpider, CreateRegularMagolies, CreateSnake, CreateChest,
        CreateBossHuman, CreateBossOrc, CreateBossElf, CreateBossDwarf, CreateBossSnowman, CreateBossWiseSnake, CreateEpicBossMagolis, CreateEpicBossOrc,
    ];

    static readonly Dictionary<string, Func<EnemyDataBase>> byName = all.DistinctBy(create => create().name).ToDictionary(create => create().name);

    /// <summary>By its name, for rifts, where bosses fight smaller and among the rest.</summary>
    public static EnemyDataBase CreateEnemy(string? name, bool isRift)
    {
        var enemy = byName.TryGetValue(name ?? "", out var create) ? create() : throw new NotImplementedException($"No enemy \"{name}\"");
        if (enemy.type != BOSS && !(enemy.type == EPIC && isRift)) return enemy;
        (enemy.type, enemy.scale) = (REGULAR, enemy.scaleInRifts);
        return enemy;
    }

    public readonly record struct Clips(string spawns, string deaths, string hits, float volume);

    public static Clips Voice(string prefix, float volume = 1) => new(prefix + "Spawns", prefix + "Deaths", prefix + "Damages", volume);

    /// <param name="times">Walking in, the way left while dropping, dropping in, the corpse, until the death effect, and the scale of that.</param>
    /// <param name="death">Where the cloud rises from the corpse, in units of the drawing, and how dark it is.</param>
    public static EnemyDataBase Regular(string name, double health, double damage, float swing, float wait, float hit, float[] times,
        Vector2 death, int corruption, double gold, float weight, float probability, Clips clips, float hitSound = HIT_SOUND, float height = 1.7f) =>
        AttachmentOffsets.Init(new EnemyDataBase
        {
            name = name, healthMax = health, damage = damage, durAttackActive = swing, durAttackWait = wait, timeDamage = hit,
            durSpawnTranslate = times[0], durSpawnDropTranslate = times[1], durSpawnDrop = times[2], durCorpse = times[3],
            deathEffectTime = times[4], deathEffectScale = times[5], deathEffect = new Vector3(death * AttachmentOffsets.UNIT, 0), corruption = corruption,
            goldToDrop = gold, spawnWeight = weight, spawnProb = probability,
            height = height, projectileTargetOffset = new Vector3(-0.35f, 0.75f, 0), projectileTargetRandomness = 0.1f,
            soundSpawn = new SoundVariedSimple(clips.spawns, clips.volume), soundDeath = new SoundVariedSimple(clips.deaths, clips.volume),
            soundsAttack = [new TimedSound(hitSound, new SoundVariedSimple(clips.hits, clips.volume))],
        });

    static EnemyDataBase Small(EnemyDataBase enemy)
    {
        enemy.height = 1.1f * AttachmentOffsets.UNIT;
        enemy.scaleBuffVisual = 0.75f;
        return enemy;
    }

    /// <param name="times">Dropping in, the corpse, leaving, until the death effect, and the scale of that.</param>
    static EnemyDataBase Boss(string name, double health, double damage, float swing, float wait, float hit, float[] times,
        Vector2 death, int corruption, float height, float marks, string clips, float hitSound = BOSS_SOUND)
    {
        var enemy = Regular(name, health, damage, swing, wait, hit, [0, 0, times[0], times[1], times[3], times[4]],
            death, corruption, 60, 2.25f, 1, Voice(clips), hitSound, height);
        enemy.type = BOSS;
        enemy.durLeave = times[2];
        enemy.scaleBuffVisual = marks;
        enemy.projectileTargetOffset = new Vector3(0, AttachmentOffsets.UNIT, 0);
        (enemy.numDropMin, enemy.numDropMax, enemy.durLoot) = (10, 10, 0.8f);
        return enemy;
    }

    /// <summary>Too heavy for any company.</summary>
    static EnemyDataBase Epic(EnemyDataBase enemy, float weight, float durLoot)
    {
        enemy.type = EPIC;
        enemy.spawnWeight = weight;
        enemy.goldToDrop = 100;
        (enemy.numDropMin, enemy.numDropMax, enemy.durLoot) = (20, 20, durLoot);
        return enemy;
    }

    static Projectile Throw(Projectile.Type type, float durFly, float height, VisualEffect? impact = null) => new()
    {
        type = type, targetType = Projectile.TargetType.SINGLE_ALLY_ANY, durFly = durFly, path = new ProjectilePathBomb { heightAddMax = height },
        visualEffect = impact,
    };
}
