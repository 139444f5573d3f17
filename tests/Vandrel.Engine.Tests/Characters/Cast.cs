/*
 * Lists as plain text which movements and skins the figures are asked for. Movements pairs a
 * figure's path with names separated by commas, while EFFECTS and SKINS pack many figures into one
 * string each. There a colon follows the figure, commas separate its names, and an entry ends at a
 * semicolon or at the end of the line, so a reader has to split at both. The class only holds the
 * text and checks nothing, so a name counts exactly as it is spelled, with its spaces, underscores
 * and digits.
 */
namespace Vandrel.Engine.Tests;

/// <summary>The movements that battle and screens show, by figure.</summary>
static class Cast
{
    /// <summary>
    /// HERO already contains GROWS, so an entry that begins with HERO has seven movements and must
    /// not add GROWS again. Horatio and Tam can't use HERO, because their idle, passive or victory
    /// names differ from it; they spell those out and take GROWS alone. Both are constants, so they
    /// can be built into each other and are fixed at compile time.
    /// </summary>
    const string GROWS = "death, evolve_start, evolve_end", HERO = $"idle_1, passive_1, passive_2, victory_1, {GROWS}";
    /// <summary>
    /// For heroes whose ultimate starts, loops and ends under just these names. Where the middle
    /// part is called idle, repeat or attack, or the ultimate is a single movement, the entry
    /// writes its names out instead. Adding a name here would demand it of each hero that uses the
    /// constant.
    /// </summary>
    const string ULTIMATE = "ultimate_start, ultimate_loop, ultimate_end";
    /// <summary>
    /// Leaves out the idle on purpose, since some of these enemies call it idle and others idle_1;
    /// each entry adds its own, together with its attacks. Enemies that write "spawn to idle" with
    /// spaces, have no such movement or have more than one death don't use this constant and list
    /// everything themselves.
    /// </summary>
    const string WALKER = "spawn, spawn_to_idle, hit, death";
    /// <summary>
    /// Contains no hit, unlike WALKER, but a leave. The idle is again left to the entry, because
    /// its name varies. The wise snake shares none of these names except in part of its attacks and
    /// idle, and so stands on its own.
    /// </summary>
    const string BOSS = "spawn, death, leave";

    /// <summary>
    /// One entry for each figure, with the folder as part of its name, in the order heroes,
    /// enemies, guides, effects. The constants are filled in when the program is compiled, so a
    /// reader sees only a flat list: "enemies/boss_human" comes out as spawn, death, leave, idle,
    /// attack_1, attack_2. A new entry has to keep the comma between a constant and the names after
    /// it, or two movements run together into one. The dragon and the swarm stand here with their
    /// folder, while the names in EFFECTS have none.
    /// </summary>
    public static readonly (string figure, string movements)[] Movements =
    [
        ("heroes/horatio", $"idle_1, passive_1, passive_2, victoty_1, {GROWS}, {ULTIMATE}, attack_1, attack_2, attack_3"),
        ("heroes/thour", $"{HERO}, ultimate_start, ultimate_end, ultimate_idle, attack_1, ultimate_attack_1, ultimate_attack_2"),
        ("heroes/kind_lenny", $"{HERO}, {ULTIMATE}, attack_1, reload"),
        ("heroes/ida", $"{HERO}, {ULTIMATE}, attack_1, attack_2, attack_3, breath"),
        ("heroes/derek", $"{HERO}, ultimate, attack_1"),
        ("heroes/sheela", $"{HERO}, ultimate_start, ultimate_end, ultimate_idle, ultimate_attack, attack_1, attack_2, reload, idle_2_buy"),
        ("heroes/bomberman", $"{HERO}, ultimate, attack_1"),
        ("heroes/sam", $"{HERO}, ultimate_start, ultimate_end, ultimate_idle, ultimate_attack, attack_1"),
        ("heroes/blind_archer", $"{HERO}, ultimate_start, ultimate_end, ultimate_idle, ultimate_attack, attack_1, attack_2"),
        ("heroes/jim", $"{HERO}, {ULTIMATE}, attack_1, attack_2"),
        ("heroes/tam", $"idle_1, passive_2, passive_3, victory_1, {GROWS}, ultimate, attack_1, attack_2, reload"),
        ("heroes/warlock", $"{HERO}, ultimate_start, ultimate_end, ultimate_attack1, ultimate_attack2, attack_1, attack_2, attack_3, attack_4"),
        ("heroes/babu", $"{HERO}, ultimate_start, ultimate_idle, ultimate_end, attack_1, attack_2, death_ultimate"),
        ("heroes/goblin", $"{HERO}, idle_2, idle_3, ultimate, attack_1, attack_2"),
        ("heroes/druid", $"{HERO}, idle_beast, ultimate_start, ultimate_repeat, ultimate_end, attack_1, attack_2, attack_3, death_detransform"),

        ("enemies/bandit", $"{WALKER}, idle_1, attack_1, attack_2, attack_3"),
        ("enemies/wolf", $"{WALKER}, idle_1, attack_1, attack_2, attack_3"),
        ("enemies/spider", "spawn, spawn to idle, idle, attack_1, attack_2, hit, death"),
        ("enemies/bat", "spawn, idle, attack_1, attack_2, hit, death"),
        ("enemies/elf_semi", $"{WALKER}, idle, attack_1, attack_2"),
        ("enemies/elf_corrupted", $"{WALKER}, idle, attack_1"),
        ("enemies/dwarf_semi", $"{WALKER}, idle_1, attack_1"),
        ("enemies/dwarf_corrupted", $"{WALKER}, idle_1, attack_1, attack_2"),
        ("enemies/human_semi", "spawn, spawn to idle, idle, attack_1, attack_2, hit, death"),
        ("enemies/human_corrupted", $"{WALKER}, idle, attack_1, attack_2"),
        ("enemies/magolies", "spawn, spawn_to_idle, idle, attack_1, attack_2, hit, death_1, death_2"),
        ("enemies/chest", $"{WALKER}, idle, hit_1, hit_2"),
        ("enemies/snake", "appear, idle, attack1, attack2, hit, dead"),
        ("enemies/boss", $"{BOSS}, idle_1, attack_1, attack_2"),
        ("enemies/boss_elf", $"{BOSS}, idle_1, attack_1, attack_2, attack_3"),
        ("enemies/boss_human", $"{BOSS}, idle, attack_1, attack_2"),
        ("enemies/boss_dwarf", $"{BOSS}, idle, attack_1, attack_2, attack_3"),
        ("enemies/boss_mangolies", $"{BOSS}, idle, attack_1, attack_2"),
        ("enemies/boss_snowman", $"{BOSS}, idle, attack_1, attack_2"),
        ("enemies/boss_wise_snake", "appear, idle, attack1, attack2, dead, hurt, summon"),
        ("guides/hedge", "idle_1, greet_1, offer_1, victory_1, talk_1, worry_1, point_down, point_down_loop, point_up, point_up_loop"),
        ("guides/merchant", "idle_1, bow_1"),
        ("guides/alchemist", "animation, animation_crafting, animation_artifact_idle"),
        ("guides/cauldron", "animation_idle, animation_crafting, fall"),

        ("effects/ad_dragon", "idle, activate, escape"),
        ("effects/swarm", "attack_1, run, death"),
    ];

    /// <summary>Everything that flies, bursts or glows, with its movements.</summary>
    public const string EFFECTS = """
        hit: hit; enemy_death: death; smoke: explosion_nugget_bag; explosion: animation; derek_book_explosion: animation; green_apple_explosion: animation
        sam_bottle_explosion: animation; goblin_smoke: start, loop, end; tam_flare: flare_loop; ice_mana_gather: tap_ice; duck: falling; stampede_animal: idle_1
        larry: idle_1, ability_1; curly: idle_1, ability_1; moe: idle_1, ability_1; quick_study: animation; flute: animation; firecracker: animation
        totem_lightning: attack_1; totem_thunderbolt: lightning_1; totem_fire: attack_1, attack_close, attack_no_enemis; totem_smoke: disable_3; totem_shard: attack
        totem_earth: _idle; totem_earth_impact: impact; totem_earth_tap: attack_close; totem_earth_tap_disable: disable_3; totem_starfall: falling_01, impact
        buff_attack_fast: attack_speed; buff_attack_slow: start, loop, end; buff_crit_chance: animation; buff_crit_damage: animation; buff_damage_add: animation4
        buff_damage_dec: damage_reduction; buff_death: animation; buff_defenseless: start, loop, end; buff_dodge_chance: animation; buff_health_regen: animation
        buff_immunity: animation2; buff_mark: animation; buff_miss: animation; buff_reduce_revive: animation; buff_shield: loop; buff_stun: animation3
        apple: animation; apple_aid: animation; apple_bombard: animation; arrow: animation; axe: animation; bomb: animation; book: animation; bottle: animation
        dagger: animation; dark_arrow: animation; dynamite: animation; firework: animation; magic_ball: animation; meteor: falling; ornament: loop, explosion
        rock: idle; sack: animation; skull_rock: animation; smoke_bomb: animation; soup: projectile, explosion; spore: loop, explosion
        teacup: animation; venom: projectile, explosion; warlock_attack: animation; wise_orb: animation
        """;

    /// <summary>Skins that are asked for by name.</summary>
    public const string SKINS = """
        enemies/bandit: skin_1, skin_2, skin_3; enemies/wolf: skin_1, skin_2, skin_3; enemies/spider: skin1, skin2; enemies/elf_semi: skin_1, skin_2, skin_3
        enemies/elf_corrupted: skin_1, skin_2, skin_3; enemies/dwarf_semi: skin_1, skin_2, skin_3; enemies/dwarf_corrupted: skin_1, skin_2, skin_3
        enemies/human_corrupted: skin_1, skin_2, skin_3; enemies/human_semi: skin1, skin2, skin 3; enemies/magolies: skin1, skin2, skin3; enemies/snake: skin1, skin2
        enemies/chest: goblin, goblin_halloween, goblin_xmas, goblin_birthday; enemies/boss_human: skin1, skin2; effects/enemy_death: common, corrupted, half_corrupted, snakes
        effects/ad_dragon: addragon, addragon_goblin, addragon_pinata, addragon_xmas, addragon_anniversary, addragon_goblin_tourist, addragon_halloween
        """;
}
