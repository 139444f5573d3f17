using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Engine.Characters;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The drawn actors of the battle, loaded when somebody first needs them.</summary>
public sealed class Figures(string folder)
{
    static readonly Dictionary<string, string> enemies = new()
    {
        ["BANDIT"] = "bandit", ["SEMI CORRUPTED HUMAN"] = "human_semi", ["CORRUPTED HUMAN"] = "human_corrupted", ["WOLF"] = "wolf",
        ["SEMI CORRUPTED ELF"] = "elf_semi", ["CORRUPTED ELF"] = "elf_corrupted", ["SEMI CORRUPTED DWARF"] = "dwarf_semi", ["CORRUPTED DWARF"] = "dwarf_corrupted",
        ["BAT"] = "bat", ["SPIDER"] = "spider", ["MANGOLIES"] = "magolies", ["SNAKE"] = "snake", ["CHEST"] = "chest", ["BOSS HUMAN"] = "boss_human", ["BOSS"] = "boss",
        ["BOSS ELF"] = "boss_elf", ["BOSS DWARF"] = "boss_dwarf", ["BOSS SNOWMAN"] = "boss_human", ["BOSS WISE SNAKE"] = "boss_wise_snake", ["BOSS MANGOLIES"] = "boss_mangolies",
    };

    readonly Dictionary<string, Skeleton?> loaded = [];

    public Skeleton? Get(Hero hero) => Get("heroes/" + hero.GetId().ToLowerInvariant());
    public Skeleton? Get(HeroDataBase hero) => Get("heroes/" + hero.id.ToLowerInvariant());
    public Skeleton? Get(Enemy enemy) => Get("enemies/" + enemies[enemy.GetName()]);

    /// <summary>Null, and one line in the log, when its file is missing or broken.</summary>
    public Skeleton? Get(string name)
    {
        if (loaded.TryGetValue(name, out var figure)) return figure;
        try
        {
            figure = new Skeleton(CharacterArt.Load(Path.Combine(folder, name + ".json")));
        }
        catch (Exception e) when (e is IOException or FormatException or KeyNotFoundException)
        {
            Log.Write($"{name}: {e.Message}");
        }
        return loaded[name] = figure;
    }

    /// <summary>The first of these movements that the figure has.</summary>
    public static int Find(Skeleton figure, params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            if (figure.Art.HasAnimation(name)) return figure.Art.AnimationIndex(name);
        return 0;
    }

    /// <param name="ratio">How far the movement has got, from 0 to 1.</param>
    public static void Pose(Skeleton figure, int animation, float ratio) =>
        figure.Apply(animation, Math.Clamp(ratio, 0, 1) * figure.Art.Animations[animation].Duration, loop: false);

    public static void Rest(Skeleton figure, float time) => figure.Apply(Find(figure, "idle_1", "idle"), time, loop: true);

    /// <summary>The face in a frame.</summary>
    public static void Portrait(SKCanvas c, Skeleton? figure, SKRect frame, SKColor colour)
    {
        c.Round(frame, 20, Col.Ink);
        c.Round(frame.In(4), 16, colour.Light(0.5f), colour.Shade(0.5f));
        var face = frame.In(10);
        c.Round(face, 11, colour.Mix(Col.Hex("#6FB4E8"), 0.62f).Light(0.4f), colour.Mix(Col.Hex("#3A4E9A"), 0.55f));
        if (figure == null) return;
        c.Save();
        using (var clip = new SKRoundRect(face, 11)) c.ClipRoundRect(clip, antialias: true);
        const float headX = 16, headY = -264, headSize = 192;
        var scale = face.Height / headSize;
        figure.Apply(Find(figure, "idle_1", "idle"), 0.1f, loop: true);
        figure.Draw(c, face.MidX - headX * scale, face.MidY - headY * scale, scale);
        c.Restore();
        c.RoundLine(face.In(1.5f), 10, Col.White.Fade(0.45f), 2.5f);
    }
}
