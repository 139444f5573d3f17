/*
 * Holds the figures for the kinds of enemies and builds a fresh EnemyDataBase from them on each
 * call. The Create methods pass their figures to Regular, which fills the common fields, or to
 * Boss, which calls Regular and overwrites what differs for bosses; Epic and Small adjust such a
 * finished object, and a Create method may change more before returning it. The later assignment
 * wins, so the order of these steps counts. The list holds the methods themselves, byName finds
 * them by the name on their product, and CreateEnemy turns the bosses it finds there into regular
 * fighters. Health, damage and gold are base values that EnemyData multiplies by power, while
 * times and weights stay as written.
 */
using System.Numerics;
using static Vandrel.Simulation.EnemyDataBase.Type;

namespace Vandrel.Simulation;

/// <summary>Builds the kinds of enemies. Every call gives a new one.</summary>
public static class EnemyFactory
{
    /// <summary>
    /// Infinite, so no timer compared with it ever arrives: a wait of this length never ends, and a
    /// cloud due then never rises.
    /// </summary>
    const float NEVER = float.PositiveInfinity;
    /// <summary>
    /// Fractions of a swing, not seconds, as Enemy compares them with the part of the swing done.
    /// HIT_SOUND in a swing of 1.1666666 falls at 0.6 seconds, just when the semi corrupted human's
    /// hit lands; BOSS_SOUND in the elf boss's 1.9333333 falls at 0.667, again with the hit.
    /// </summary>
    const float HIT_SOUND = 0.51428574f, CRY_SOUND = 0.31428573f, BOSS_SOUND = 0.3448276f;

    /// <summary>
    /// The one kind with a slide: he still moves for 0.25 of his 0.35 seconds of dropping in. His
    /// hit sound is set to 0, so it starts with the swing and not when the hit lands at 0.43.
    /// </summary>
    public static EnemyDataBase CreateRegularBandit() =>
        Regular("BANDIT", health: 20, damage: 1.6, swing: 0.8f, wait: 1.35f, hit: 0.4333333f,
            walk: 0.5f, slide: 0.25f, drop: 0.35f, corpse: 0.9f, burst: 0.3333333f, burstSize: 0.6f, burstAt: new(0.202f, 0.014f), corruption: 0,
            gold: 3, weight: 0.6f, probability: 0.85f, voice: Voice("bandit"), hitSound: 0);

    /// <summary>
    /// The wait counts from the start of a swing, so after one of 1.17 seconds he stands idle for
    /// about 0.43 before the next, give or take the tenth that Enemy varies it by.
    /// </summary>
    public static EnemyDataBase CreateHumanSemiCorrupted() =>
        Regular("SEMI CORRUPTED HUMAN", health: 40, damage: 4, swing: 1.1666666f, wait: 1.6f, hit: 0.6f,
            walk: 2, drop: 0.5f, corpse: 1.0666667f, burst: 0.8f, burstSize: 0.6f, burstAt: new(0.594f, 0.034f), corruption: 1,
            gold: 6, weight: 2, probability: 1, voice: Voice("humanSemiCorrupted"));

    public static EnemyDataBase CreateHumanCorrupted()
    {
        var enemy = Regular("CORRUPTED HUMAN", health: 75, damage: 3.5, swing: 1.3333334f, wait: 1.25f, hit: 0.6666667f,
            walk: 0.3f, drop: 0.9f, corpse: 1.2f, burst: 0.9333333f, burstSize: 0.6f, burstAt: new(0.538f, -0.025f), corruption: 2,
            gold: 9, weight: 3.5f, probability: 0.7f, voice: Voice("humanCorrupted"));
        // Leaves his hand 0.67 seconds into the swing and flies for 0.8, so it arrives about 1.47
        // seconds after the swing began at attack speed 1.
        enemy.projectile = Throw(Projectile.Type.HUMAN_CORRUPTED, 0.8f, 0.32f, new VisualEffect(VisualEffect.Type.BOMBERMAN_DINAMIT, 0.2f));
        // Enemy hands this sound to the projectile it throws, so it belongs with the line above.
        enemy.soundImpact = new SoundVariedSimple("bombermanAttackImpacts", 0.6f);
        return enemy;
    }

    public static EnemyDataBase CreateRegularWolf()
    {
        var enemy = Regular("WOLF", health: 20, damage: 1.2, swing: 1.1666666f, wait: 0.75f, hit: 0.6f,
            walk: 0.4f, drop: 0.6f, corpse: 1, burst: 0.7333333f, burstSize: 0.5f, burstAt: new(0, 0.105f), corruption: 0,
            gold: 3, weight: 0.8f, probability: 0.4f, voice: new("wolfSpawns", "wolfDeaths", "wolfDamages", 0.25f));
        enemy.scaleBuffVisual = 0.85f;
        // These two replace what Regular made from the clips, to give each a volume of its own;
        // the 0.25 above is left for the hit sound alone.
        enemy.soundSpawn = new SoundVariedSimple("wolfSpawns", 0.5f);
        enemy.soundDeath = new SoundVariedSimple("wolfDeaths", 0.3f);
        // Goes in at the front because the list must ascend in time: the cry at 0.31 of the swing,
        // the hit sound at 0.51. Added at the end, it would be held back until the hit sound had
        // played.
        enemy.soundsAttack.Insert(0, new TimedSound(CRY_SOUND, new SoundVariedSimple("wolfAttacks", 0.25f)));
        return enemy;
    }

    public static EnemyDataBase CreateElfSemiCorrupted()
    {
        var enemy = Regular("SEMI CORRUPTED ELF", health: 60, damage: 4, swing: 1.6666666f, wait: 2.7f, hit: 0.9666666f,
            walk: 0.6f, drop: 0.3f, corpse: 1.2f, burst: 0.9333333f, burstSize: 0.6f, burstAt: new(0.785f, -0.021f), corruption: 1,
            gold: 8, weight: 2.25f, probability: 1, voice: Voice("elfHalfCorrupted"));
        enemy.soundsAttack.Insert(0, new TimedSound(CRY_SOUND, new SoundVariedSimple("elfHalfCorruptedAttack", 1)));
        return enemy;
    }

    public static EnemyDataBase CreateElfCorrupted()
    {
        // A wait of 0.25 is long over when the swing of 1.2 ends, so at normal speed the next one
        // begins in the same step. For such kinds the swing sets the pace, not the wait.
        var enemy = Regular("CORRUPTED ELF", health: 60, damage: 6, swing: 1.2f, wait: 0.25f, hit: 0.7333333f,
            walk: 0.5f, drop: 0.6f, corpse: 1.2666667f, burst: 1, burstSize: 0.6f, burstAt: new(0.851f, -0.016f), corruption: 2,
            gold: 15, weight: 4, probability: 0.5f, voice: Voice("elfCorrupted"));
        enemy.projectile = Throw(Projectile.Type.ELF_CORRUPTED, 0.7f, 0.4f);
        enemy.soundsAttack.Insert(0, new TimedSound(CRY_SOUND, new SoundVariedSimple("elfCorruptedAttack", 1)));
        return enemy;
    }

    public static EnemyDataBase CreateDwarfSemiCorrupted() =>
        Regular("SEMI CORRUPTED DWARF", health: 20, damage: 3, swing: 0.9666666f, wait: 2, hit: 0.3333333f,
            walk: 0.7f, drop: 0.8f, corpse: 1.0666667f, burst: 0.8333333f, burstSize: 0.7f, burstAt: new(0.24f, 0), corruption: 1,
            gold: 5, weight: 1, probability: 1, voice: Voice("dwarf", 0.4f));

    public static EnemyDataBase CreateDwarfCorrupted()
    {
        // The clips are named one by one because the spawn sound is borrowed from the bandit,
        // which Voice could not express with its single prefix.
        var enemy = Regular("CORRUPTED DWARF", health: 60, damage: 7, swing: 0.9666666f, wait: 2, hit: 0.3333333f,
            walk: 0.5f, drop: 0.8f, corpse: 1.0666667f, burst: 0.8333333f, burstSize: 0.7f, burstAt: new(0.259f, -0.023f), corruption: 2,
            gold: 12, weight: 2.25f, probability: 0.5f, voice: new("banditSpawns", "dwarfDeaths", "dwarfDamages", 0.4f));
        enemy.projectile = Throw(Projectile.Type.DWARF_CORRUPTED, 0.7f, 0.4f);
        return enemy;
    }

    public static EnemyDataBase CreateRegularBat()
    {
        // With no walk and no slide it stands at its end position from the first step of the drop,
        // so the 0.8 seconds of dropping in are its whole entrance.
        var enemy = Regular("BAT", health: 20, damage: 1.7, swing: 1.5f, wait: 1.2f, hit: 0.4666667f,
            walk: 0, drop: 0.8f, corpse: 1.3f, burst: 1.0666667f, burstSize: 0.4f, burstAt: new(0.8f, -0.012f), corruption: 0,
            gold: 5, weight: 1, probability: 0.7f, voice: Voice("bat"));
        enemy.scaleBuffVisual = 0.8f;
        return enemy;
    }

    public static EnemyDataBase CreateRegularSpider() =>
        Small(Regular("SPIDER", health: 25, damage: 2.2, swing: 1.5666667f, wait: 1, hit: 0.6333333f,
            walk: 0.4f, drop: 0.3f, corpse: 1.1f, burst: 0.8333333f, burstSize: 0.5f, burstAt: new(1.191f, 0.038f), corruption: 0,
            gold: 8, weight: 1.25f, probability: 0.4f, voice: Voice("spider")));

    public static EnemyDataBase CreateRegularMagolies()
    {
        // CreateEnemy finds this kind by the text MANGOLIES, whatever the method is called, so
        // changing the text changes the key.
        var enemy = Regular("MANGOLIES", health: 45, damage: 7.5, swing: 1.9333333f, wait: 0.7f, hit: 0.8333333f,
            walk: 0.4f, drop: 0.5333334f, corpse: 1, burst: 0.6666667f, burstSize: 0.65f, burstAt: new(1.944f, 0), corruption: 2,
            gold: 15, weight: 2.25f, probability: 1, voice: Voice("magolies"), height: 2.3f);
        enemy.projectile = Throw(Projectile.Type.MANGOLIES, 0.4f, 0.05f, new VisualEffect(VisualEffect.Type.MAGOLIES_PROJECTILE_EXPLOSION, 0.4333333f));
        return enemy;
    }

    public static EnemyDataBase CreateSnake()
    {
        var enemy = Small(Regular("SNAKE", health: 55, damage: 3, swing: 1, wait: 1, hit: 0.45f,
            walk: 1, drop: 2, corpse: 1.1f, burst: 1, burstSize: 0.75f, burstAt: new(0.7f, -0.2f), corruption: 3,
            gold: 8, weight: 1.25f, probability: 0.4f, voice: new("snakeSpawns", "snakeDeaths", "snakeAttacks", 1), hitSound: 0.45f));
        enemy.projectile = Throw(Projectile.Type.SNAKE, 0.3f, 0.05f, new VisualEffect(VisualEffect.Type.SNAKE_PROJECTILE_EXPLOSION, 0.933f));
        // The first swing is by hand, the second throws, and so on in turn. A swing broken off by
        // a stun is not counted, so the turn stays where it was.
        enemy.useProjectileOnNumHit = [false, true];
        return enemy;
    }

    /// <summary>Never strikes, and withers by itself.</summary>
    public static EnemyDataBase CreateChest()
    {
        // An infinite wait means that it never picks a target, so the infinite swing and hit are
        // never put to use.
        var enemy = Regular("CHEST", health: 40, damage: -1, swing: NEVER, wait: NEVER, hit: NEVER,
            walk: 0.7f, drop: 0.8f, corpse: 0.3333333f, burst: NEVER, burstSize: 1, burstAt: default, corruption: 0,
            gold: 35, weight: 1, probability: 1, voice: Voice("chest"), height: 1.1f);
        // Decides what is reported when it falls: the world counts a chest, not an enemy.
        enemy.type = CHEST;
        // Below zero, so it drains health where others would regain it. EnemyData copies this
        // without the power factor, unlike health itself.
        enemy.healthRegen = -0.015;
        enemy.scaleBuffVisual = 0.9f;
        enemy.soundsAttack.Clear();
        (enemy.numDropMin, enemy.numDropMax, enemy.durLoot) = (15, 15, 0.3f);
        (enemy.numCandiesMin, enemy.numCandiesMax) = (4, 4);
        return enemy;
    }

    public static EnemyDataBase CreateBossHuman() =>
        Boss("BOSS HUMAN", health: 500, damage: 10, swing: 1.7666667f, wait: 2.65f, hit: 0.7333333f,
            drop: 0.9666666f, corpse: 1.2f, leave: 1.0666667f, burst: 0.9333333f, burstSize: 1.5f, burstAt: new(-0.796f, -0.056f), corruption: 2,
            height: 2.7f, marks: 1.5f, voice: "banditBoss");

    public static EnemyDataBase CreateBossElf() =>
        Boss("BOSS ELF", health: 450, damage: 12, swing: 1.9333333f, wait: 0.15f, hit: 0.6666667f,
            drop: 1.3333334f, corpse: 1.5f, leave: 0.9666666f, burst: 1.2333333f, burstSize: 1.5f, burstAt: new(-1.537f, -0.173f), corruption: 2,
            height: 3.3f, marks: 1.3f, voice: "elfBoss");

    public static EnemyDataBase CreateBossDwarf() =>
        Boss("BOSS DWARF", health: 500, damage: 12, swing: 2, wait: 3, hit: 0.9333333f,
            drop: 1.7333333f, corpse: 1.8333334f, leave: 0.9f, burst: 1.5333333f, burstSize: 1.5f, burstAt: new(-1.295f, 0.063f), corruption: 2,
            height: 3.3f, marks: 1.6f, voice: "dwarfBoss");

    public static EnemyDataBase CreateBossSnowman()
    {
        // Uses the sound clips of the human boss. The 180 below is in seconds, which keeps him
        // away for three minutes.
        var enemy = Boss("BOSS SNOWMAN", health: 290, damage: 7, swing: 1.9f, wait: 2.85f, hit: 0.7333333f,
            drop: 0.9f, corpse: 1.4f, leave: 0.663f, burst: 0.9333333f, burstSize: 1.5f, burstAt: new(0.4f, -0.056f), corruption: 0,
            height: 2.7f, marks: 1.5f, voice: "banditBoss");
        (enemy.numCandiesMin, enemy.numCandiesMax, enemy.spawnPause) = (25, 30, 180);
        return enemy;
    }

    public static EnemyDataBase CreateBossOrc()
    {
        // Shares the name BOSS with the epic orc. He stands earlier in the list, so that name
        // finds him.
        var enemy = Boss("BOSS", health: 420, damage: 12, swing: 1.5333333f, wait: 1, hit: 0.5333334f,
            drop: 1.5f, corpse: 1.9666667f, leave: 0.7f, burst: 1.7f, burstSize: 1.2f, burstAt: new(-0.6f, 0.29f), corruption: 0,
            height: 2.3f, marks: 1.3f, voice: "orcBoss", hitSound: 0.30357143f);
        enemy.spawnWeight = 2.2f;
        enemy.projectile = Throw(Projectile.Type.BOSS, 0.5f, 0.2f);
        return enemy;
    }

    public static EnemyDataBase CreateEpicBossOrc()
    {
        // Epic takes the finished boss and replaces his gold, weight and loot; the times, sounds
        // and size given here remain. Since his name is taken by the lesser orc, CreateEnemy does
        // not reach him.
        var enemy = Epic(Boss("BOSS", health: 600, damage: 12, swing: 1.8666667f, wait: 2.8f, hit: 0.5333334f,
            drop: 2.5f, corpse: 2.95f, leave: 0.7f, burst: 2.55f, burstSize: 1.5f, burstAt: new(-0.6f, 0.29f), corruption: 0,
            height: 2.7f, marks: 1.3f, voice: "orcBoss", hitSound: 0.30357143f), 1e9f, 1.3f);
        enemy.projectile = Throw(Projectile.Type.BOSS, 0.5f, 0.2f);
        return enemy;
    }

    public static EnemyDataBase CreateEpicBossMagolis()
    {
        var enemy = Epic(Boss("BOSS MANGOLIES", health: 550, damage: 15, swing: 2.9f, wait: 0.8f, hit: 0.8666667f,
            drop: 1.7666667f, corpse: 1.8333334f, leave: 0.8f, burst: 1.5333333f, burstSize: 2.25f, burstAt: new(-1.67f, -0.2f), corruption: 2,
            height: 3.7f, marks: 1.4f, voice: "magoliesBoss"), 9999, 1.3f);
        (enemy.scaleHealthBar, enemy.scaleInRifts) = (2, 0.6f);
        return enemy;
    }

    public static EnemyDataBase CreateBossWiseSnake()
    {
        // Without a walk, the stun set below strikes the heroes in the very step the drop begins.
        // Its 4 seconds outlast the 3 of the drop, so at normal spawn speed they stay stunned for
        // one second after the boss has landed.
        var enemy = Epic(Boss("BOSS WISE SNAKE", health: 400, damage: 20, swing: 1, wait: 0.8f, hit: 0.45f,
            drop: 3, corpse: 6, leave: 0.8f, burst: 4.2f, burstSize: 2.25f, burstAt: default, corruption: 0,
            height: 3, marks: 1.4f, voice: "wiseSnake"), 9999, 4.5f);
        // Takes back only the type that Epic set: the weight of 9999, the 100 gold and the 20
        // drops remain. Hence CreateEnemy makes it a regular fighter even outside rifts, which it
        // does not do with epics.
        enemy.type = BOSS;
        // No cloud rises from this one, so the burst time and size above have no effect.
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
        // Must leave room for all four minions: the last is due at 0.2 + 3 * 0.5 = 1.7 seconds,
        // and the summons stops when this time is up. The remaining 1.2 seconds are how long the
        // last one is protected.
        enemy.spawnMinionsAnimDuration = 2.9f;
        enemy.soundSpawn = new SoundSimple("wiseSnakeSpawn", 1);
        enemy.soundSummonMinions = new SoundSimple("wiseSnakeSummonMinions", 1);
        // Heard when it falls in the last wave; in earlier waves soundHurt takes its place, as it
        // then only flees.
        enemy.soundDeath = new SoundDelayed(1, "wiseSnakeDeath", 1);
        enemy.soundHurt = new SoundDelayed(1, "wiseSnakeHurt", 1);
        // Replaces the whole list from Regular. In a swing of one second, 0.45 is also the moment
        // of the hit.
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

    /// <summary>
    /// Has to stand below the list, because static fields are filled from top to bottom. Each
    /// method is called for its name only and then kept, so a lookup still builds a new object.
    /// Without DistinctBy the second BOSS would make ToDictionary throw.
    /// </summary>
    static readonly Dictionary<string, Func<EnemyDataBase>> byName = all.DistinctBy(create => create().name).ToDictionary(create => create().name);

    /// <summary>By its name, for rifts, where bosses fight smaller and among the rest.</summary>
    public static EnemyDataBase CreateEnemy(string? name, bool isRift)
    {
        // An unknown name throws. A missing one is looked up as empty text, since the dictionary
        // itself does not accept null.
        var enemy = byName.TryGetValue(name ?? "", out var create) ? create() : throw new NotImplementedException($"No enemy \"{name}\"");
        // A BOSS is changed whatever isRift says, an EPIC only when it is true. The new type also
        // means that its fall counts as that of a common enemy, while health, gold, loot and
        // weight stay those of a boss.
        if (enemy.type != BOSS && !(enemy.type == EPIC && isRift)) return enemy;
        (enemy.type, enemy.scale) = (REGULAR, enemy.scaleInRifts);
        return enemy;
    }

    public readonly record struct Clips(string spawns, string deaths, string hits, float volume);

    /// <summary>
    /// Builds the clip names from a prefix: "bat" gives batSpawns, batDeaths and batDamages. The
    /// last of them is what Regular plays during an attack.
    /// </summary>
    public static Clips Voice(string prefix, float volume = 1) => new(prefix + "Spawns", prefix + "Deaths", prefix + "Damages", volume);

    /// <summary>All times are seconds.</summary>
    /// <param name="swing">An attack, which hurts after <paramref name="hit"/>.</param>
    /// <param name="wait">Between two attacks.</param>
    /// <param name="walk">Coming in. He ends it with <paramref name="drop"/>, and still moves for the first <paramref name="slide"/> of that.</param>
    /// <param name="corpse">How long it lies there. A cloud takes it after <paramref name="burst"/>.</param>
    /// <param name="burstAt">Where that cloud rises, in units of the drawing.</param>
    /// <param name="corruption">Whose cloud it is: 0 for common folk, 1 and 2 for the corrupted, 3 for snakes.</param>
    /// <param name="weight">What it takes of a wave's budget.</param>
    /// <param name="probability">Against the other kinds of its place.</param>
    public static EnemyDataBase Regular(string name, double health, double damage, float swing, float wait, float hit, float walk, float drop,
        float corpse, float burst, float burstSize, Vector2 burstAt, int corruption, double gold, float weight, float probability, Clips voice,
        float slide = 0, float hitSound = HIT_SOUND, float height = 1.7f) =>
        AttachmentOffsets.Init(new EnemyDataBase
        {
            name = name, healthMax = health, damage = damage, durAttackActive = swing, durAttackWait = wait, timeDamage = hit,
            durSpawnTranslate = walk, durSpawnDropTranslate = slide, durSpawnDrop = drop, durCorpse = corpse,
            deathEffectTime = burst, deathEffectScale = burstSize, deathEffect = new Vector3(burstAt * AttachmentOffsets.UNIT, 0), corruption = corruption,
            goldToDrop = gold, spawnWeight = weight, spawnProb = probability,
            height = height, projectileTargetOffset = new Vector3(-0.35f, 0.75f, 0), projectileTargetRandomness = 0.1f,
            soundSpawn = new SoundVariedSimple(voice.spawns, voice.volume), soundDeath = new SoundVariedSimple(voice.deaths, voice.volume),
            soundsAttack = [new TimedSound(hitSound, new SoundVariedSimple(voice.hits, voice.volume))],
        });

    static EnemyDataBase Small(EnemyDataBase enemy)
    {
        // Overwrites the height from Regular, so a height passed there would be lost.
        enemy.height = 1.1f * AttachmentOffsets.UNIT;
        enemy.scaleBuffVisual = 0.75f;
        return enemy;
    }

    /// <param name="marks">Size of what buffs show on him.</param>
    static EnemyDataBase Boss(string name, double health, double damage, float swing, float wait, float hit, float drop, float corpse, float leave,
        float burst, float burstSize, Vector2 burstAt, int corruption, float height, float marks, string voice, float hitSound = BOSS_SOUND)
    {
        // No walk, and no slide either, so a boss appears where he will fight and the drop is his
        // entrance.
        var enemy = Regular(name, health, damage, swing, wait, hit, walk: 0, drop, corpse, burst, burstSize, burstAt, corruption,
            gold: 60, weight: 2.25f, probability: 1, Voice(voice), hitSound: hitSound, height: height);
        // Regular leaves the type at REGULAR, the first of the enum. This has to be set for the
        // world to hear of a fallen boss.
        enemy.type = BOSS;
        enemy.durLeave = leave;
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
        // In place of the 60 that Boss gives. Epic must therefore wrap Boss and not the other way
        // round.
        enemy.goldToDrop = 100;
        (enemy.numDropMin, enemy.numDropMax, enemy.durLoot) = (20, 20, durLoot);
        return enemy;
    }

    /// <summary>
    /// Makes a template that is never thrown itself: for each shot Enemy builds a new projectile
    /// from its type, target type, flight time, path and a copy of its effect. Any other field set
    /// here would not reach the shot.
    /// </summary>
    static Projectile Throw(Projectile.Type type, float durFly, float height, VisualEffect? impact = null) => new()
    {
        type = type, targetType = Projectile.TargetType.SINGLE_ALLY_ANY, durFly = durFly, path = new ProjectilePathBomb { heightAddMax = height },
        visualEffect = impact,
    };
}
