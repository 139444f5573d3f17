using System.Collections.Concurrent;

namespace Vandrel.Game;

/// <summary>
/// One kind of enemy: its figure, which is also its portrait, and the names of its movements. What it lacks, it doesn't show.
/// </summary>
/// <param name="attack">All attacks, in turn. A chest only rattles when it is hit.</param>
/// <param name="mixes">Two of a kind don't strike alike.</param>
/// <param name="thrown">Flies at the viewer with the last blow: a part of the figure, or a picture of something it had in its pockets.</param>
/// <param name="dressesUp">It has a second skin for Halloween.</param>
/// <param name="flees">Dies only in the last wave of a rift; before, it escapes.</param>
public sealed record EnemyLook(string figure, string idle = "idle", string attack = "attack_1 attack_2", string die = "death",
    string? walk = "spawn", string drop = "spawn_to_idle", string? leave = null, string? summon = null, string? flees = null,
    bool mixes = false, float scale = 1, string? thrown = null, bool dressesUp = false)
{
    static readonly ConcurrentDictionary<string, EnemyLook> plain = new();

    public static readonly IReadOnlyDictionary<string, EnemyLook> all = new Dictionary<string, EnemyLook>
    {
        ["BANDIT"] = new("bandit", "idle_1", "attack_1 attack_2 attack_3"),
        ["WOLF"] = new("wolf", "idle_1", "attack_1 attack_2 attack_3"),
        ["SPIDER"] = new("spider", drop: "spawn to idle", mixes: true),
        ["BAT"] = new("bat", walk: null, drop: "spawn", mixes: true),
        ["MANGOLIES"] = new("magolies", die: "death_1 death_2", mixes: true),
        ["SEMI CORRUPTED DWARF"] = new("dwarf_semi", "idle_1", "attack_1"),
        ["SEMI CORRUPTED ELF"] = new("elf_semi"),
        ["SEMI CORRUPTED HUMAN"] = new("human_semi", drop: "spawn to idle"),
        ["CORRUPTED DWARF"] = new("dwarf_corrupted", "idle_1"),
        ["CORRUPTED ELF"] = new("elf_corrupted", attack: "attack_1"),
        ["CORRUPTED HUMAN"] = new("human_corrupted"),
        ["CHEST"] = new("chest", attack: "hit_1 hit_2"),
        ["SNAKE"] = new("snake", attack: "attack1 attack2", die: "dead", walk: null, drop: "appear"),
        ["BOSS"] = Boss("boss", "idle_1", "attack_1") with { scale = 0.75f, thrown = "mug/mug" },
        ["BOSS ELF"] = Boss("boss_elf", "idle_1", "attack_1 attack_2 attack_3") with { thrown = "acorn/acorn" },
        ["BOSS HUMAN"] = Boss("boss_human") with { thrown = "hair", dressesUp = true },
        ["BOSS DWARF"] = Boss("boss_dwarf", attack: "attack_1 attack_2 attack_3") with { thrown = "hair" },
        ["BOSS MANGOLIES"] = Boss("boss_mangolies") with { thrown = "mushroom/shroom" },
        ["BOSS SNOWMAN"] = Boss("boss_snowman") with { thrown = "hair" },
        ["BOSS WISE SNAKE"] = new("boss_wise_snake", attack: "attack1 attack2", die: "dead", walk: null, drop: "appear",
            summon: "summon", flees: "hurt", scale: 2, thrown: "glasses/glasses"),
    };

    /// <summary>Whoever isn't listed has a figure of its own name, and moves as every beast can.</summary>
    public static EnemyLook Get(string name) =>
        all.GetValueOrDefault(name) ?? plain.GetOrAdd(name, static name => new(name.ToLowerInvariant().Replace(' ', '_'), attack: "attack_1", walk: "walk"));

    /// <summary>Bosses don't walk in, they fall from the sky.</summary>
    static EnemyLook Boss(string figure, string idle = "idle", string attack = "attack_1 attack_2") =>
        new(figure, idle, attack, walk: null, drop: "spawn", leave: "leave");
}
