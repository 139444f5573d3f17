/*
 * Turns heroes and enemies into drawable skeletons and sets their poses. The typed lookups build a
 * relative name and pass it to the string one, which loads a JSON file on first use and keeps the
 * skeleton by name. Actors with the same name therefore share one skeleton, so each has to be
 * posed and drawn before the next one is posed.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The drawn actors of the battle, loaded when somebody first needs them.</summary>
public sealed class Figures(string folder)
{
    /// <summary>
    /// An enemy name missing here throws in Get, so a new enemy needs an entry as well as a file.
    /// </summary>
    static readonly Dictionary<string, string> enemies = new()
    {
        ["BANDIT"] = "bandit", ["SEMI CORRUPTED HUMAN"] = "human_semi", ["CORRUPTED HUMAN"] = "human_corrupted", ["WOLF"] = "wolf",
        ["SEMI CORRUPTED ELF"] = "elf_semi", ["CORRUPTED ELF"] = "elf_corrupted", ["SEMI CORRUPTED DWARF"] = "dwarf_semi", ["CORRUPTED DWARF"] = "dwarf_corrupted",
        ["BAT"] = "bat", ["SPIDER"] = "spider", ["MANGOLIES"] = "magolies", ["SNAKE"] = "snake", ["CHEST"] = "chest", ["BOSS HUMAN"] = "boss_human", ["BOSS"] = "boss",
        ["BOSS ELF"] = "boss_elf", ["BOSS DWARF"] = "boss_dwarf", ["BOSS SNOWMAN"] = "boss_snowman", ["BOSS WISE SNAKE"] = "boss_wise_snake", ["BOSS MANGOLIES"] = "boss_mangolies",
    };

    readonly Dictionary<string, Skeleton> loaded = [];

    public Skeleton Get(Hero hero) => Get("heroes/" + hero.GetId().ToLowerInvariant());
    public Skeleton Get(HeroDataBase hero) => Get("heroes/" + hero.id.ToLowerInvariant());
    public Skeleton Get(Enemy enemy) => Get("enemies/" + enemies[enemy.GetName()]);

    /// <summary>
    /// "enemies/wolf" reads enemies/wolf.json under the folder. A failed load stores nothing, so
    /// the next call tries again.
    /// </summary>
    public Skeleton Get(string name) => loaded.TryGetValue(name, out var figure) ? figure : loaded[name] = new Skeleton(CharacterArt.Load(Path.Combine(folder, name + ".json")));

    /// <summary>The first of these movements that the figure has.</summary>
    public static Animation Find(Skeleton figure, params ReadOnlySpan<string> names)
    {
        // Earlier names win, so callers list the preferred movement first.
        foreach (var name in names)
            if (figure.art.FindAnimation(name) is { } found) return found;
        return figure.art.animations[0];
    }

    /// <param name="ratio">How far the movement has got, from 0 to 1.</param>
    public static void Pose(Skeleton figure, Animation animation, float ratio) => figure.Apply(animation, Math.Clamp(ratio, 0, 1) * animation.duration, loop: false);

    public static void Rest(Skeleton figure, float time) => figure.Apply(Find(figure, "idle_1", "idle"), time, loop: true);
}
