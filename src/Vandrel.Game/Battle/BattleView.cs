/*
 * Turns the state of a World into one picture, from back to front: backdrop, heroes and enemies,
 * health bars, projectiles, effects, bolts, drops, numbers and a dark curtain. Draw is the way in
 * and hands each thing to a method for its kind, which converts field positions with ToPicture and
 * picks a pose from the thing's state and timers. Skeletons come from the Figures given to the
 * constructor and are posed right before they are drawn. Between frames the view itself keeps only
 * loaded backdrops and a reused list of units, so movement comes from the times stored in the
 * World.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;
using Environment = Vandrel.Simulation.Environment;

namespace Vandrel.Game;

/// <summary>Paints the field: its place, everybody who fights and everything that flies.</summary>
public sealed class BattleView(Figures figures)
{
    /// <summary>
    /// Everything here is placed in a picture of this size. Draw doesn't scale the canvas, so its
    /// caller has to fit these units to the real surface.
    /// </summary>
    public const float WIDTH = 1080, HEIGHT = 1920;
    /// <summary>
    /// UNITS is how many picture units one field unit covers, so the field's visible half width is
    /// 540 / 721.8, about 0.75. FLASH_TIME is how long a hit brightens its victim: GetFlash begins
    /// at 0.4 and falls evenly, so 0.2 is left at 0.075 and nothing from 0.15 on.
    /// </summary>
    const float UNITS = 721.8f, SCALE = 0.76f, FLASH_TIME = 0.15f;

    /// <summary>
    /// The values are names below "effects/" in the figures. A type without an entry is skipped by
    /// Draw without a word, so a new one stays unseen until it is added here.
    /// </summary>
    static readonly Dictionary<VisualEffect.Type, string> effects = new()
    {
        [VisualEffect.Type.HIT] = "hit", [VisualEffect.Type.ENEMY_DEATH] = "enemy_death", [VisualEffect.Type.TOTEM_THUNDERBOLT] = "totem_thunderbolt",
        [VisualEffect.Type.TOTEM_THUNDERBOLT_PURPLE] = "totem_thunderbolt", [VisualEffect.Type.BOMBERMAN_DINAMIT] = "explosion",
        [VisualEffect.Type.DEREK_BOOK] = "derek_book_explosion", [VisualEffect.Type.GREEN_APPLE_EXPLOSION] = "green_apple_explosion",
        [VisualEffect.Type.SAM_BOTTLE_EXPLOSION] = "sam_bottle_explosion", [VisualEffect.Type.DUCK] = "duck", [VisualEffect.Type.TOTEM_EARTH_IMPACT] = "totem_earth_impact",
        [VisualEffect.Type.TOTEM_EARTH_TAP] = "totem_earth_tap", [VisualEffect.Type.TOTEM_FIRE_SMOKE] = "totem_smoke", [VisualEffect.Type.TAM_FLARE] = "tam_flare",
        [VisualEffect.Type.GOBLIN_SMOKE] = "goblin_smoke", [VisualEffect.Type.REVERSED_EXCALIBUR_MUD] = "poof", [VisualEffect.Type.MAGOLIES_PROJECTILE_EXPLOSION] = "spore",
    };

    /// <summary>
    /// Works like the table of effects: DrawProjectile leaves out a type that has no entry. Several
    /// types may share one figure, as the three kinds of arrow do.
    /// </summary>
    static readonly Dictionary<Projectile.Type, string> projectiles = new()
    {
        [Projectile.Type.REVERSED_EXCALIBUR_MUD] = "rock", [Projectile.Type.BOSS] = "skull_rock", [Projectile.Type.APPLE] = "apple", [Projectile.Type.APPLE_BOMBARD] = "apple_bombard",
        [Projectile.Type.APPLE_AID] = "apple_aid", [Projectile.Type.DEREK_MAGIC_BALL] = "magic_ball", [Projectile.Type.DEREK_BOOK] = "book", [Projectile.Type.BOMBERMAN_DINAMIT] = "dynamite",
        [Projectile.Type.BOMBERMAN_FIREWORK] = "firework", [Projectile.Type.BOMBERMAN_FIRE_CRACKER] = "firecracker", [Projectile.Type.SHEELA] = "dagger",
        [Projectile.Type.DWARF_CORRUPTED] = "axe", [Projectile.Type.HUMAN_CORRUPTED] = "bomb", [Projectile.Type.SAM_AXE] = "axe", [Projectile.Type.SAM_BOTTLE] = "bottle",
        [Projectile.Type.BLIND_ARCHER_ATTACK] = "arrow", [Projectile.Type.BLIND_ARCHER_AUTO] = "arrow", [Projectile.Type.BLIND_ARCHER_ULTI] = "arrow",
        [Projectile.Type.ELF_CORRUPTED] = "dark_arrow", [Projectile.Type.MANGOLIES] = "spore", [Projectile.Type.GOBLIN_SACK] = "sack", [Projectile.Type.WARLOCK_ATTACK] = "warlock_attack",
        [Projectile.Type.SNAKE] = "venom", [Projectile.Type.WISE_SNAKE] = "wise_orb", [Projectile.Type.BABU_SOUP] = "soup", [Projectile.Type.BABU_TEA_CUP] = "teacup",
    };

    /// <summary>
    /// Filled anew by each Draw and kept only to spare a new list per frame. Its content means
    /// nothing outside of Draw.
    /// </summary>
    readonly List<UnitHealthy> units = [];
    /// <summary>
    /// Filled by GetPlace on first use and never emptied, so each place is read from disk once for
    /// this view.
    /// </summary>
    readonly Dictionary<Environment.Bg, Backdrop> places = [];

    /// <summary>From the rules' coordinates to the picture's.</summary>
    public static SKPoint ToPicture(Vector3 at) => new(WIDTH / 2 + UNITS * at.X, HEIGHT / 2 - UNITS * at.Y);
    /// <summary>
    /// The inverse of ToPicture for X and Y. Depth can't be recovered from a picture, so Z is 0.
    /// The point (900.9, 599.1) gives (0.5, 0.5).
    /// </summary>
    public static Vector3 ToField(Vector2 at) => new((at.X - WIDTH / 2) / UNITS, (HEIGHT / 2 - at.Y) / UNITS, 0);

    public void Draw(SKCanvas c, World world)
    {
        GetPlace(world.activeChallenge.activeEnv.bg).Draw(c, world.timeSinceStartup);
        units.Clear();
        // Heroes go in before enemies, and the stable sort keeps that order at equal height: there
        // the enemy is painted over the hero, and the two don't swap from frame to frame.
        units.AddRange(world.heroes);
        units.AddRange(world.activeChallenge.enemies);
        // Who stands lower stands in front.
        units.StableSort(static (a, b) => b.pos.Y.CompareTo(a.pos.Y));
        // Whatever is no Hero is cast to Enemy, so a third kind of unit in this list would throw
        // here.
        foreach (var unit in units)
            if (unit is Hero hero) DrawHero(c, hero, world.timeSinceStartup);
            else DrawEnemy(c, (Enemy)unit, world.timeSinceStartup);
        // A second pass over the units, so that no figure covers the bar of somebody behind it.
        foreach (var unit in units) DrawHealth(c, unit);
        foreach (var projectile in world.projectiles) DrawProjectile(c, projectile);
        foreach (var effect in world.visualEffects)
            if (effects.TryGetValue(effect.type, out var name)) DrawEffect(c, name, effect.pos, effect.time / effect.dur, effect.scale);
        // The strength falls from 1 to 0 over the effect's duration, so a bolt fades out instead
        // of vanishing at once.
        foreach (var effect in world.visualLinedEffects) DrawStrike(c, ToPicture(effect.posStart), ToPicture(effect.posEnd), 1 - effect.time / effect.dur);
        foreach (var drop in world.drops) DrawDrop(c, drop);
        DrawNumbers(c, world);
        // Painted last, so it darkens the numbers and drops as well. Even at a ratio of 1 it
        // covers only with 0.35.
        if (world.blackCurtainRatio > 0) c.DrawRect(Vandrel.Engine.Draw.Box(0, 0, WIDTH, HEIGHT), Vandrel.Engine.Draw.Fill(Col.Ink.Fade(0.35f * world.blackCurtainRatio)));
    }

    /// <summary>
    /// The folder is named by the enum's number, so renumbering Environment.Bg would show other
    /// places. The first frame in a new place waits for the load.
    /// </summary>
    Backdrop GetPlace(Environment.Bg bg) => places.TryGetValue(bg, out var place) ? place
        : places[bg] = Backdrop.Load(Path.Combine(AppContext.BaseDirectory, "assets", "backgrounds", $"background-{(int)bg}", "place.json"));

    // ---------------------------------------------------------------- units

    static float GetFlash(UnitHealthy unit) => unit.lastDamage is { } hit && hit.time < FLASH_TIME ? 0.4f * (1 - hit.time / FLASH_TIME) : 0;

    void DrawHero(SKCanvas c, Hero hero, float time)
    {
        var figure = figures.Get(hero);
        var at = ToPicture(hero.pos);
        var alpha = 1f;
        var rage = hero.IsUsingTempWeapon();
        // The guards matter: a SKILL state without a running skill, or an ATTACK whose weapon
        // isn't active, falls through to the idle movement in default.
        switch (hero.state)
        {
            case Hero.State.DEAD:
                Figures.Pose(figure, Figures.Find(figure, "death"), hero.inStateTimeCounter);
                // A dead hero is opaque until 1.2, then fades to 0.3 at 2.6 and stays visible at
                // that. One who is reviving has a steady 0.75.
                alpha = hero.IsReviving() ? 0.75f : Math.Clamp(1.6f - hero.inStateTimeCounter * 0.5f, 0.3f, 1);
                break;
            case Hero.State.SKILL when hero.runningSkill is { } skill:
                Figures.Pose(figure, GetSkillMovement(figure, hero, skill), skill.GetCurAnimTimeRatio());
                break;
            case Hero.State.ATTACK when hero.GetWeapon().IsActive():
                // Even and odd hit counts alternate between two attacks. "attack_1" comes again at
                // the end as the name to fall back on.
                Figures.Pose(figure, rage ? Figures.Find(figure, "ultimate_attack_1", "ultimate_attack", "attack_1") : Figures.Find(figure, hero.GetNumHits() % 2 == 0 ? "attack_1" : "attack_2", "attack_1"),
                    hero.GetWeapon().GetAnimTimeRatio());
                break;
            case Hero.State.WEAPON_CHANGE_TO_TEMP: Figures.Pose(figure, Figures.Find(figure, "ultimate_start", "idle_1"), hero.weaponChangeTimeRatio); break;
            case Hero.State.WEAPON_CHANGE_TO_ORIG: Figures.Pose(figure, Figures.Find(figure, "ultimate_end", "idle_1"), hero.weaponChangeTimeRatio); break;
            // The position shifts the time, so heroes side by side don't breathe in step: 0.2
            // apart in X makes 0.6 in the animation.
            default: figure.Apply(rage ? Figures.Find(figure, "ultimate_idle", "idle_1") : Figures.Find(figure, "idle_1"), time + hero.pos.X * 3, loop: true); break;
        }
        figure.Draw(c, at.X, at.Y, SCALE, false, new Look(SKColors.White, alpha, GetFlash(hero)));
        // Starts over whenever the time passes a whole number. It is painted along with its hero,
        // so units further in front can cover it.
        if (hero.IsStunned()) DrawEffect(c, "buff_stun", hero.pos + new Vector3(0, hero.GetHeight(), 0), time % 1, 1);
    }

    static Animation GetSkillMovement(Skeleton figure, Hero hero, Skill skill)
    {
        var tree = hero.GetSkillTree();
        // Only the first skill of the first branch has "passive_1"; all others that aren't the
        // ultimate ask for "passive_2" first.
        if (skill.GetDataBase() != tree.ulti) return Figures.Find(figure, skill.GetDataBase() == tree.branches[0][0] ? "passive_1" : "passive_2", "passive_1");
        return skill.animIndex switch
        {
            0 => Figures.Find(figure, "ultimate_start", "ultimate"),
            1 => Figures.Find(figure, "ultimate_loop", "ultimate_attack", "ultimate"),
            _ => Figures.Find(figure, "ultimate_end", "ultimate"),
        };
    }

    void DrawEnemy(SKCanvas c, Enemy enemy, float time)
    {
        if (enemy.state is Enemy.State.SPAWN_NONEXISTANCE or Enemy.State.LEFT) return;
        var figure = figures.Get(enemy);
        var alpha = 1f;
        switch (enemy.state)
        {
            case Enemy.State.SPAWN_TRANSLATE: figure.Apply(Figures.Find(figure, "walk", "idle_1", "idle"), enemy.inStateTimeCounter, loop: true); break;
            case Enemy.State.SPAWN_DROP:
                // Extra speed shortens the drop, and values below 1 don't lengthen it: a duration
                // of 1.2 at speed 2 takes 0.6, so a counter of 0.3 is half way. Without any
                // duration the pose is the final one, which also avoids dividing by zero.
                var drop = enemy.dataBase.durSpawnDrop / Math.Max(enemy.extraSpawnSpeed, 1);
                Figures.Pose(figure, Figures.Find(figure, "spawn", "appear", "idle_1", "idle"), drop > 0 ? enemy.inStateTimeCounter / drop : 1);
                break;
            case Enemy.State.ATTACK: Figures.Pose(figure, Figures.Find(figure, enemy.numHits % 2 == 0 ? "attack_1" : "attack_2", "attack_1", "attack1"), enemy.GetAttackTimeRatio()); break;
            case Enemy.State.DEAD:
                var ratio = enemy.inStateTimeCounter / enemy.dataBase.durCorpse;
                Figures.Pose(figure, Figures.Find(figure, "death", "dead", "death_1"), ratio);
                // The corpse stays opaque for the first 1.2 / 2.2 of its time, about 55 percent,
                // and is gone exactly at the end.
                alpha = Math.Clamp(2.2f - 2.2f * ratio, 0, 1);
                break;
            case Enemy.State.LEAVING: Figures.Pose(figure, Figures.Find(figure, "leave", "idle_1"), enemy.inStateTimeCounter / Math.Max(0.1f, enemy.dataBase.durLeave)); break;
            // The random number gives each enemy one of several offsets, so that a group of the
            // same kind doesn't move in step: 10 leaves 3, which makes 0.9.
            default: figure.Apply(Figures.Find(figure, "idle_1", "idle"), time + enemy.genericRandom % 7 * 0.3f, loop: true); break;
        }
        var at = ToPicture(enemy.pos);
        figure.Draw(c, at.X, at.Y, SCALE * enemy.dataBase.scale, true, new Look(SKColors.White, alpha, GetFlash(enemy)));
    }

    static void DrawHealth(SKCanvas c, UnitHealthy unit)
    {
        if (unit.IsDead() || unit is Enemy { state: Enemy.State.SPAWN_NONEXISTANCE or Enemy.State.SPAWN_DROP }) return;
        var top = ToPicture(unit.pos + new Vector3(0, unit.GetHeight() + 0.06f, 0));
        var width = 104 * unit.GetScaleHealthBar();
        c.Bar(Vandrel.Engine.Draw.Box(top.X - width / 2, top.Y - 18, width, 18), (float)unit.healthRatio, unit is Hero ? Col.Green : Col.Red);
        // The shield's bar ends 20 above the anchor and the health bar begins at 18, which leaves
        // a gap of 2.
        if (unit.shieldRatio > 0) c.Bar(Vandrel.Engine.Draw.Box(top.X - width / 2, top.Y - 36, width, 16), (float)unit.shieldRatio, Col.Blue);
    }

    // ---------------------------------------------------------------- everything else

    void DrawEffect(SKCanvas c, string name, Vector3 pos, float ratio, float scale)
    {
        var figure = figures.Get("effects/" + name);
        // Takes the first animation whatever its name is, so the art of an effect needs at least
        // one.
        Figures.Pose(figure, figure.art.animations[0], ratio);
        var at = ToPicture(pos);
        figure.Draw(c, at.X, at.Y, SCALE * scale);
    }

    void DrawProjectile(SKCanvas c, Projectile projectile)
    {
        if (!projectiles.TryGetValue(projectile.type, out var name)) return;
        var figure = figures.Get("effects/" + name);
        figure.Apply(figure.art.animations[0], projectile.timeOnAir, loop: true);
        var at = ToPicture(projectile.GetPos());
        c.Save();
        // Moves the origin to the projectile, so that the rotation below turns it about its own
        // position and not about the picture's corner.
        c.Translate(at.X, at.Y);
        var dir = projectile.GetDir();
        // A projectile with a rotation speed spins by its time in the air; others follow their
        // direction. The minus is there because the field's Y points up and the canvas's down: a
        // flight along (1, 1) gives -45 degrees, which is counterclockwise.
        c.RotateDegrees(projectile.rotateSpeed != 0 ? projectile.timeOnAir * projectile.rotateSpeed : -MathF.Atan2(dir.Y, MathF.Abs(dir.X)) * 180 / MathF.PI);
        figure.Draw(c, 0, 0, SCALE * projectile.scale, dir.X < 0);
        c.Restore();
    }

    /// <summary>
    /// Ordered from broad to narrow, since later layers cover earlier ones. DrawStrike treats a
    /// width above 30 as the faint halo and the rest as the bright core, so keep that limit in mind
    /// when changing widths.
    /// </summary>
    static readonly (float width, SKColor colour)[] strikeLayers = [(34, new SKColor(0xFF5CC8FF)), (14, new SKColor(0xFFB6ECFF)), (6, Col.White)];

    /// <summary>A bolt of the ring: light without an outline.</summary>
    static void DrawStrike(SKCanvas c, SKPoint from, SKPoint to, float strength)
    {
        const int bends = 6;
        c.Glow(to.X, to.Y - 60, 130, new SKColor(0xFF8FE3FF).Fade(0.6f * strength));
        var top = new SKPoint(to.X + 60, to.Y - 640);
        // Holds X and Y in turn for seven points, the ends of six straight pieces.
        Span<float> points = stackalloc float[2 * (bends + 1)];
        for (var i = 0; i <= bends; i++)
        {
            var t = i / (float)bends;
            // The zigzag shrinks towards the target, so the last point lies exactly above it. Half
            // way, at the third bend, X is 30 - 11 = 19 right of the target.
            points[2 * i] = top.X + (to.X - top.X) * t + (i % 2 == 0 ? 22 : -22) * (1 - t);
            points[2 * i + 1] = top.Y + (to.Y - 60 - top.Y) * t;
        }
        foreach (var (width, colour) in strikeLayers)
            for (var i = 0; i < bends; i++)
                c.DrawLine(points[2 * i], points[2 * i + 1], points[2 * i + 2], points[2 * i + 3], Vandrel.Engine.Draw.Pen(colour.Fade((width > 30 ? 0.3f : 0.9f) * strength), width));
    }

    static void DrawDrop(SKCanvas c, Drop drop)
    {
        if (drop.state is Drop.State.NON_EXISTENCE or Drop.State.COLLECTED) return;
        var at = ToPicture(drop.pos);
        // A drop that isn't a currency is shown as a green "up" sign.
        var (glyph, palette) = drop is DropCurrency currency ? GetIcon(currency.currencyType) : ("up", "green");
        Icons.Small(c, glyph, palette, at.X, at.Y - 14, 42 * Math.Max(0.3f, drop.scale));
    }

    /// <summary>
    /// A currency that isn't listed looks like gold, so a new one needs its own line to be told
    /// apart.
    /// </summary>
    public static (string glyph, string palette) GetIcon(CurrencyType type) => type switch
    {
        CurrencyType.SCRAP => ("scrap", "scrap"),
        CurrencyType.MYTHSTONE => ("mythstone", "mythstone"),
        CurrencyType.GEM => ("gem", "gem"),
        CurrencyType.TOKEN => ("token", "token"),
        CurrencyType.AEON => ("aeon", "aeon"),
        CurrencyType.CANDY => ("apple", "apple"),
        _ => ("coin", "gold"),
    };

    static readonly TextStyle hit = Styles.Display.At(46) with { Colour = Col.White, Bottom = new SKColor(0xFFFFF1C9), OutlineEm = 0.14f };
    static readonly TextStyle critical = Styles.Display.At(78) with { Colour = new SKColor(0xFFFFF3A8), Bottom = new SKColor(0xFFFF8A2B), OutlineEm = 0.12f };
    static readonly TextStyle healing = Styles.Display.At(46) with { Colour = new SKColor(0xFFD9FFB8), Bottom = new SKColor(0xFF57C84D), OutlineEm = 0.14f };

    static void DrawNumbers(SKCanvas c, World world)
    {
        foreach (var number in world.pastDamages)
        {
            // Damage to heroes shows no number; their bar and the flash have to tell it.
            if (number.damage.dontShow || number.damaged is Hero) continue;
            var damage = number.damage;
            var isStrong = damage.isCrit || damage.isUltraCrit || number.highlight;
            // The exclamation mark belongs to the amount only. A miss shows the bare word, though
            // a highlighted one still gets the critical style.
            DrawNumber(c, number, damage.isMissed ? LM.Get("DAMAGE_MISS") : GameMath.GetDoubleString(damage.amount) + (isStrong ? "!" : ""), isStrong ? critical : hit);
        }
        foreach (var number in world.pastHeals) DrawNumber(c, number, "+" + GameMath.GetDoubleString(number.heal), healing);
    }

    static void DrawNumber(SKCanvas c, FloatingNumber number, string text, TextStyle style)
    {
        var at = ToPicture(number.pos);
        c.Save();
        c.Translate(at.X, at.Y);
        // Never quite zero, because a scale of 0 would leave the canvas a matrix that can't be
        // inverted.
        c.Scale(Math.Max(0.05f, number.scale));
        c.Line(text, 0, 0, style, Align.Centre, number.alpha);
        c.Restore();
    }
}
