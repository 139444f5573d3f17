using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Gallery;

/// <summary>All characters and effects: every skin standing, every animation as a strip of moments, and everybody together at game size.</summary>
sealed class Characters : IArea
{
    const int SKIN = 500, CELL = 230, MOMENTS = 8;

    readonly List<(string folder, CharacterArt art)> arts = [];
    readonly List<string> broken = [];

    public Characters()
    {
        var root = Path.Combine(AppContext.BaseDirectory, "assets", "characters");
        foreach (var file in Directory.GetFiles(root, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var folder = Path.GetFileName(Path.GetDirectoryName(file))!;
            if (folder == "archetypes") continue;
            try
            {
                arts.Add((folder, CharacterArt.Read(file)));
            }
            catch (Exception e) when (e is FormatException or IOException)
            {
                broken.Add(e.Message);
            }
        }
        foreach (var line in broken) Log.Write(line);
    }

    public IEnumerable<Exhibit> Exhibits()
    {
        foreach (var (folder, art) in arts)
        {
            if (folder is "heroes" or "enemies" or "guides")
                yield return new($"portraits/{art.name}", 160, 160, c => c.Portrait(Paints.Box(0, 0, 160, 160), art, 0, Col.Gold));
            for (var i = 0; i < art.skins.Count; i++)
            {
                var skin = i;
                yield return new($"{folder}/{art.name}/skins/{art.skins[i].name}", SKIN, SKIN, c => Stand(c, art, skin));
            }
            foreach (var animation in art.animations)
                yield return new($"{folder}/{art.name}/{animation.name}", CELL * MOMENTS, CELL, c => Strip(c, art, animation));
        }
        yield return LineUp();
        yield return new("together/battle", 1080, 760, Battle);
    }


    static bool Stands(CharacterArt art) => art.shadowWidth > 0;

    static void Stand(SKCanvas c, CharacterArt art, int skin)
    {
        var figure = new Skeleton(art) { skin = skin };
        var stands = Stands(art);
        figure.Apply(art.idle, stands ? 0.1f : art.idle.duration * 0.35f, false);
        figure.Draw(c, SKIN / 2, stands ? SKIN - 30 : SKIN * 0.6f, stands ? 1 : 1.15f);
    }

    static void Strip(SKCanvas c, CharacterArt art, Animation animation)
    {
        var figure = new Skeleton(art);
        using var font = new SKFont(SKTypeface.Default, 16);
        using var ink = new SKPaint { Color = Col.Ink, IsAntialias = true };
        for (var i = 0; i < MOMENTS; i++)
        {
            var time = animation.duration * i / (animation.loop ? MOMENTS : MOMENTS - 1);
            figure.Apply(animation, time, animation.loop);
            figure.Draw(c, CELL * (i + 0.5f), CELL * (Stands(art) ? 0.86f : 0.6f), 0.44f);
            c.DrawText($"{time:0.00}", CELL * i + 8, CELL - 6, SKTextAlign.Left, font, ink);
        }
        var marks = string.Concat(animation.marks.Select(m => $"   {m.Key} {m.Value:0.000}"));
        c.DrawText($"{animation.duration:0.000} s{(animation.loop ? " loop" : "")}{marks}", 8, 18, SKTextAlign.Left, font, ink);
    }

    Exhibit LineUp()
    {
        const int WIDTH = 1080, FIRST = 430, ROW = 205;
        const float SCALE = 0.5f;
        var places = new List<(CharacterArt art, float x, int row)>();
        float x = 20;
        var row = 0;
        foreach (var (_, art) in arts.Where(a => Stands(a.art)))
        {
            var room = (MathF.Max(art.shadowWidth, 95) * 2 + 90) * SCALE;
            if (x + room > WIDTH) (x, row) = (20 + row % 2 * 20, row + 1);
            places.Add((art, x + room / 2, row));
            x += room;
        }
        return new("together/line-up", WIDTH, FIRST + row * ROW + 50, c =>
        {
            Field(c, WIDTH, FIRST + row * ROW + 50);
            foreach (var p in places)
            {
                var figure = new Skeleton(p.art);
                figure.Apply(p.art.idle, p.x * 0.01f, true);
                figure.Draw(c, p.x, FIRST + p.row * ROW, SCALE);
            }
        });
    }

    /// <summary>A moment of a fight: poses, trails, effects and a struck enemy together.</summary>
    void Battle(SKCanvas c)
    {
        Field(c, 1080, 760);
        Show("thour", "attack_1", 0.2f, 190, 470);
        Show("ida", "attack_1", 0.4f, 90, 560);
        Show("bat", "idle", 0.3f, 960, 440, true);
        Show("beetle", "walk", 0.2f, 800, 430, true);
        Show("wolf", "hit", 0.2f, 660, 560, true, 0.5f);
        Show("horatio", "attack_1", 0.43f, 420, 560);
        Show("hit", "hit", 0.3f, 565, 490);
        Show("bandit", "attack_1", 0.2f, 890, 560, true);
        Show("heal", "aura", 0.6f, 260, 705);
        Show("horatio", "ultimate_loop", 0.2f, 260, 705);
        Show("jelly", "walk", 0.3f, 560, 710, true);
        Show("bandit", "death", 0.4f, 770, 690, true);
        Show("coins", "burst", 0.35f, 770, 640);
        Show("jelly", "attack_1", 0.35f, 980, 700, true);

        void Show(string name, string animation, float part, float x, float y, bool flip = false, float flash = 0)
        {
            if (arts.Find(a => a.art.name == name).art is not { } art || art.FindAnimation(animation) is not { } moves) return;
            var figure = new Skeleton(art);
            figure.Apply(moves, moves.duration * part, false);
            figure.Draw(c, x, y, 0.52f, flip, new Look(SKColors.White, 1, flash));
        }
    }

    static void Field(SKCanvas c, float w, float h)
    {
        using var paint = new SKPaint();
        paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, 330), [new(0xBF, 0xE6, 0xF2), new(0xF4, 0xF6, 0xDE)], SKShaderTileMode.Clamp);
        c.DrawRect(0, 0, w, h, paint);
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, 320), new SKPoint(0, 760), [new(0xC2, 0xE4, 0xA2), new(0x9E, 0xD2, 0x8A)],
            SKShaderTileMode.Clamp);
        c.DrawRect(0, 330, w, h, paint);
    }

    public IEnumerable<string> Mistakes()
    {
        foreach (var line in broken) yield return line;
        foreach (var (folder, art) in arts)
            foreach (var animation in art.animations)
            {
                if (Jump(art, animation) is { } jump) yield return $"{folder}/{art.name}: {animation.name} {jump}";
                if (Stands(art) && animation.name.StartsWith("attack") && !animation.marks.ContainsKey("hit"))
                    yield return $"{folder}/{art.name}: {animation.name} has no mark \"hit\"";
            }
    }

    // The game changes animations without blending: what goes back to standing must end where standing begins.
    static string? Jump(CharacterArt art, Animation animation)
    {
        string[] back = ["attack", "passive", "hit", "ultimate_end", "reload", "throw", "shoot", "summon", "spawn_to", "spawn to"];
        if (!Stands(art) || animation.loop || !back.Any(animation.name.StartsWith)) return null;
        Skeleton end = new(art), idle = new(art);
        end.Apply(animation.name, animation.duration, false);
        idle.Apply(art.idle, 0, true);
        var (distance, bone) = art.bones.Select((b, i) => (SKPoint.Distance(end.BonePosition(i), idle.BonePosition(i)), b.name)).Max();
        return distance > 12 ? $"ends {distance:0} units from {art.idle.name} ({bone})" : null;
    }
}
