/*
 * Checks that what the battle renderer draws agrees with the rules of the simulation. Play runs
 * simulator and renderer frame by frame, Paint gives the colours of the present state without
 * letting the rules go on, and other tests ask the renderer for the drawn place of a unit. Lines
 * written to the log gather in complaints, which several tests expect to be empty. Tests that
 * compare two results of Paint set host.frameTime to 0, so that a difference can come from the
 * change under test alone.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>
/// Log.Written and Graphics.current are shared by the whole process, and xUnit doesn't run classes
/// of one collection beside each other.
/// </summary>
[Collection(nameof(Listeners))]
public sealed class RenderManagerTests : IDisposable
{
    readonly List<string> complaints = [];
    readonly RestingHost host = new(new DateTime(2026, 3, 1), new TitleData()) { frameTime = 1 / 30f };
    readonly Simulator sim;
    readonly RenderManager renderer = new();
    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(270, 480));

    World world => sim.activeWorld;

    public RenderManagerTests()
    {
        // Listens before the simulator is built, so that lines from its construction count too.
        // Dispose has to take the handler off again, as the static event would keep this object
        // and go on filling its list.
        Log.Written += Listen;
        // The zoom and the scale of the canvas go together: at 0.25, the surface of 270 by 480
        // holds a picture of 1080 by 1920.
        Graphics.current.zoom = 0.25f;
        surface.Canvas.Scale(0.25f);
        sim = new Simulator(host, new Profile());
        sim.random.Reseed(3);
        sim.InitZero();
        sim.tutorial.Done();
    }

    public void Dispose()
    {
        Log.Written -= Listen;
        surface.Dispose();
    }

    void Listen(string line)
    {
        lock (complaints) complaints.Add(line);
    }

    /// <summary>
    /// Works in steps of 1/30 s, whatever host.frameTime says: Play(0.1f) is three frames, Play(1 /
    /// 30f) is one. Frames are counted from 0 in each call, so each call begins with a skill
    /// command for every hero and a drawing, and longer ones add the commands again every 2 s.
    /// </summary>
    void Play(float seconds)
    {
        List<UiCommand> commands = [];
        for (var frame = 0; frame < seconds * 30; frame++)
        {
            if (frame % 60 == 0)
                for (var hero = 0; hero < world.heroes.Count; hero++) commands.Add(new UiCommandSkill(hero));
            sim.Update(1 / 30f, new Taps(), commands);
            sim.ClearOutput();
            if (world.isTransitioning) world.OnEnvironmentTransitionUiWindowClosed();
            renderer.Render(sim, world);
            if (frame % 30 == 0) renderer.Draw(surface.Canvas);
        }
    }

    [Fact]
    public async Task Behind_a_page_that_nobody_touches_the_battle_rests_until_somebody_comes()
    {
        foreach (var hero in sim.GetAllHeroes().Take(3)) world.LoadNewHero(hero, [], false);
        await renderer.LoadGameAssets(world);
        var ui = new UiManager();
        ui.Init(sim, new QuietShell());
        ui.state = UiState.PATCH_NOTES;
        var picture = new GamePicture(renderer, ui);
        var input = new InputFrame();
        Assert.True(Moves(3), "too early");
        // With the 3 s before, 28 s have passed without input when the rest is checked.
        Moves(25);
        Assert.False(Moves(2), "still moves");
        input.pointer = new(10, 10);
        Assert.True(Moves(2), "sleeps on");

        // Plays for the given time and tells whether the picture at the end differs from that at
        // the start. What happens between the two isn't seen.
        bool Moves(float seconds)
        {
            var before = Look();
            for (var time = 0f; time < seconds; time += host.frameTime)
            {
                ui.HandleInput(input);
                sim.Update(host.frameTime, new Taps());
                sim.ClearOutput();
                picture.Render(sim, isReady: true);
                ui.UpdateUi(host.frameTime, sim);
            }
            return !Look().SequenceEqual(before);
        }

        byte[] Look()
        {
            renderer.Draw(surface.Canvas);
            using var pixels = surface.PeekPixels();
            // The span looks into the surface, which the next drawing overwrites, so the pixels
            // are copied.
            return pixels.GetPixelSpan().ToArray();
        }
    }

    /// <summary>The camp shows no field, so nobody takes the picture that was being painted when the player went there.</summary>
    [Fact]
    public async Task Whoever_goes_from_one_place_to_another_doesnt_see_the_first_again()
    {
        await renderer.LoadGameAssets(world);
        renderer.Render(sim, world);
        var first = renderer.worldBackground.own;
        // The boss brings his storm.
        world.activeChallenge.LoadTotWave(ChallengeStandard.NUM_WAVES_PER_STAGE);
        renderer.worldBackground.SetBg(world.activeChallenge);
        var elsewhere = sim.GetWorld(GameMode.CRUSADE);
        await renderer.LoadGameAssets(elsewhere);
        renderer.Render(sim, elsewhere);
        // Identity is compared, not content: the background in use must be another object than the
        // first.
        Assert.NotSame(first, renderer.worldBackground.own);
    }

    [Fact]
    public void Coins_fly_over_the_screens_but_below_the_veil_of_the_guide()
    {
        foreach (var hero in sim.GetAllHeroes().Take(3)) world.LoadNewHero(hero, [], false);
        // Goes on until a drop is on its way, for 60 s at most; the assertion below tells when
        // none came.
        for (var time = 0f; time < 60 && !world.drops.Exists(static drop => drop.IsFlyingToInv()); time += host.frameTime)
            sim.Update(host.frameTime, new Taps());
        // Checked without the veil first, so that the empty surface afterwards is the veil's
        // doing. The rules don't go on between the two.
        Assert.True(IsAnythingOver(), "nothing flies");
        renderer.isVeiled = true;
        Assert.False(IsAnythingOver(), "shines in the dark");

        bool IsAnythingOver()
        {
            renderer.Render(sim, world);
            // Cleared to transparent, all bytes are 0, so a single other byte means that something
            // was painted.
            surface.Canvas.Clear();
            renderer.DrawOverUi(surface.Canvas);
            using var pixels = surface.PeekPixels();
            return pixels.GetPixelSpan().ContainsAnyExcept((byte)0);
        }
    }

    [Fact]
    public void Whoever_can_be_struck_stands_inside_and_every_place_can_be_found_again()
    {
        var last = float.MinValue;
        for (var x = -1.6f; x <= 1.6f; x += 0.01f)
        {
            var at = BattleCamera.BringInside(new(x, 0, 0));
            // Strictly greater at each step means that no two of the tried places fall together,
            // without which BringBack couldn't tell them apart.
            Assert.True(at.X > last, $"two places are one at {x}");
            Assert.Equal(x, BattleCamera.BringBack(at).X, 0.001f);
            last = at.X;
            // Half a body is 70 wide.
            if (MathF.Abs(x) < 0.95f) Assert.InRange(BattleCamera.ToPicture(at).X, 100, BattleCamera.WIDTH - 100);
        }
    }

    /// <summary>An attacker is drawn at his victim, far from where the rules keep him.</summary>
    [Fact]
    public void Nobody_is_cut_off_and_a_touch_hits_whoever_is_drawn_there()
    {
        foreach (var hero in sim.GetAllHeroes().Take(3)) world.LoadNewHero(hero, [], false);
        world.activeChallenge.LoadTotWave(ChallengeStandard.NUM_WAVES_PER_STAGE * 4 + 5);
        // Counts the sightings of attackers drawn more than 0.3 from their place in the rules.
        // With 20 of them, or after 900 frames (30 s), the loop ends.
        var away = 0;
        for (var i = 0; i < 900 && away < 20; i++)
        {
            Play(1 / 30f);
            foreach (var enemy in world.activeChallenge.enemies.Where(static enemy => enemy.state > Enemy.State.SPAWN_NONEXISTANCE))
                Assert.InRange(BattleCamera.ToPicture(renderer.GetDrawnPosition(enemy)).X, 100, BattleCamera.WIDTH - 100);
            foreach (var enemy in world.activeChallenge.enemies.Where(static enemy => enemy.state == Enemy.State.ATTACK && enemy.IsAlive()))
            {
                var at = renderer.GetDrawnPosition(enemy);
                // Touches the middle of the drawn figure. GetTouched turns this point back into
                // one that the rules know, where the closest enemy is looked up.
                var touched = renderer.GetTouched(at + new Vector3(0, enemy.GetHeight() / 2, 0));
                var hit = world.GetClosestEnemy(touched)!;
                // A smaller Y is nearer to the viewer, so somebody in front may take the hit
                // instead.
                Assert.True(hit == enemy || renderer.GetDrawnPosition(hit).Y < at.Y, "somebody behind him was hit");
                if (Vector3.Distance(at, enemy.pos) > 0.3f) away++;
            }
        }
        Assert.True(away > 0, "nobody left his place");
    }

    [Fact]
    public void Nobody_vanishes_here_and_stands_there()
    {
        // A way of 0.3 in 1/60 s is a speed of 18 per second; whatever is faster counts as a jump.
        const float FRAME = 1 / 60f, FARTHEST = 0.3f;
        // The druid begins in the middle of a blow when he is a beast.
        foreach (var hero in sim.GetAllHeroes().Take(4).Append(sim.GetHeroDataBase(HeroIds.DRUID))) world.LoadNewHero(hero, [], false);
        var places = new Dictionary<UnitHealthy, (Vector3 place, string state)>();
        List<string> jumps = [];
        List<UiCommand> commands = [];
        // The fight lasts 90 s. Every 50 frames the next hero gets the command: with five heroes
        // frame 150 takes 150 / 50 % 5 = 3, and frame 250 begins again at 0.
        for (var frame = 0; frame < 90 * 60; frame++)
        {
            // Ultimates tear heroes out of their blows.
            if (frame % 50 == 0) commands.Add(new UiCommandSkill(frame / 50 % world.heroes.Count));
            sim.Update(FRAME, new Taps(), commands);
            sim.ClearOutput();
            if (world.isTransitioning) world.OnEnvironmentTransitionUiWindowClosed();
            renderer.Render(sim, world);
            // The picture of a boss's end stands still for a while.
            if (world.activeChallenge.enemies.Exists(static enemy => enemy.IsBoss() && enemy.IsDead())) places.Clear();
            foreach (var hero in world.heroes) Follow(hero, hero.state.ToString());
            foreach (var enemy in world.activeChallenge.enemies)
                if (enemy.state >= Enemy.State.IDLE) Follow(enemy, enemy.state.ToString());
        }
        Assert.Empty(jumps);

        // Measures from the place of the last sighting and then replaces it. A unit that is new,
        // or was forgotten by places.Clear(), has nothing to be measured from and is just noted.
        void Follow(UnitHealthy unit, string state)
        {
            var place = renderer.GetDrawnPosition(unit);
            if (places.TryGetValue(unit, out var before) && Vector3.Distance(place, before.place) is > FARTHEST and var way)
                jumps.Add($"{(unit as Hero)?.GetId() ?? ((Enemy)unit).GetName()} {before.state} to {state}: {way:0.00}");
            places[unit] = (place, state);
        }
    }

    [Fact]
    public void Who_shoots_keeps_his_place()
    {
        world.LoadNewHero(sim.GetHeroDataBase(HeroIds.BLIND_ARCHER), [], false);
        for (var frame = 0; frame < 200; frame++)
        {
            Play(1 / 30f);
            Assert.Equal(BattleCamera.BringInside(world.heroes[0].pos), renderer.GetDrawnPosition(world.heroes[0]));
        }
    }

    [Fact]
    public void A_new_hero_comes_from_outside_and_those_of_a_loaded_game_are_there()
    {
        var heroes = sim.GetAllHeroes().Take(2).ToArray();
        // Loaded before the first picture is rendered, so he counts as already there; the second
        // hero comes after it and has to walk in.
        world.LoadNewHero(heroes[0], [], false);
        Play(0.1f);
        Assert.InRange(GetX(0), 100, BattleCamera.WIDTH);
        world.LoadNewHero(heroes[1], [], false);
        Play(0.1f);
        Assert.True(GetX(1) < 0);
        Play(1);
        Assert.InRange(GetX(1), 100, BattleCamera.WIDTH);

        float GetX(int hero) => BattleCamera.ToPicture(renderer.GetDrawnPosition(world.heroes[hero])).X;
    }

    /// <summary>Heroes with everything learned go through all they can do; a missing movement or an unknown state would be a line in the log.</summary>
    [Fact]
    public void Every_hero_can_be_shown_in_whatever_it_does()
    {
        foreach (var team in sim.GetAllHeroes().Chunk(5))
        {
            world.heroes.Clear();
            foreach (var hero in team) world.LoadNewHero(hero, [], false);
            foreach (var hero in world.heroes)
            {
                hero.SetLevel(60, 0);
                hero.IncrementNumUnspentSkillPoints(30);
                for (var branch = -1; branch < 2; branch++) sim.activeWorld.TryUpgradeSkill(hero, branch, 0);
            }
            // In 25 s the skills are ordered 13 times, from 0 s to 24 s.
            Play(25);
            world.heroes[0].SetHealthRatio(0);
            Play(12);
        }
        Assert.Empty(complaints);
    }

    [Fact]
    public void Every_enemy_projectile_effect_and_drop_can_be_shown()
    {
        world.LoadNewHero(sim.GetAllHeroes().First(), [], false);
        // The list is emptied and filled by hand, so each kind starts alone: 6 s alive, then 1 s
        // after its health is gone.
        foreach (var create in EnemyFactory.all)
        {
            world.activeChallenge.enemies.Clear();
            var enemy = new Enemy(create(), 1, world);
            world.activeChallenge.enemies.Add(enemy);
            Play(6);
            enemy.SetHealthRatio(0);
            Play(1);
        }
        foreach (var type in Enum.GetValues<Projectile.Type>())
            world.projectiles.Add(new Projectile(world.heroes[0], type, Projectile.TargetType.NONE, null, 2, new ProjectilePathLinear()));
        foreach (var type in Enum.GetValues<VisualEffect.Type>().Where(type => type != VisualEffect.Type.GOBLIN_SACK))
            world.visualEffects.Add(new VisualEffect(type, 2) { skinIndex = 0 });
        foreach (var type in Enum.GetValues<CurrencyType>())
        {
            var drop = new DropCurrency(type, 1, world, false);
            drop.InitVel(0, default, 0, default);
            world.drops.Add(drop);
        }
        Play(1.5f);
        Assert.Empty(complaints);
    }

    /// <summary>Nothing else in the game knows its name.</summary>
    [Fact]
    public void A_new_enemy_is_a_row_and_a_figure()
    {
        world.LoadNewHero(sim.GetAllHeroes().First(), [], false);
        var (hero, battle) = (world.heroes[0], (ChallengeStandard)world.activeChallenge);
        var folk = battle.activeEnv.enemiesRegular;
        // Regular enemies are taken from this list, so the new kind is the only one left to come.
        folk.Clear();
        folk.Add(EnemyFactory.Regular("JELLY", health: 20, damage: 1, swing: 0.7f, wait: 1, hit: 0.322f,
            walk: 0.5f, drop: 0.7f, corpse: 0.9f, burst: 0.4f, burstSize: 0.5f, burstAt: new(0.5f, 0), corruption: 1,
            gold: 5, weight: 1, probability: 1, voice: EnemyFactory.Voice("spider")));
        battle.LoadTotWave(2);
        for (var time = 0f; time < 20 && hero.HasFullHealth(); time += 0.1f) Play(0.1f);
        Assert.False(hero.HasFullHealth());

        var jelly = battle.enemies.Single(enemy => enemy is { state: Enemy.State.ATTACK, data.dataBase.name: "JELLY" });
        host.frameTime = 0;
        var there = Paint();
        // Two pictures without a change must be equal, or the difference below could come from
        // something else than the missing enemy.
        Assert.True(there.SequenceEqual(Paint()));
        battle.enemies.Remove(jelly);
        Assert.False(there.SequenceEqual(Paint()));
        battle.enemies.Add(jelly);

        jelly.SetHealthRatio(0.001);
        jelly.TakeDamage(new Damage(1e9), hero, 0);
        Assert.Contains(world.drops, drop => drop is DropCurrency { currencyType: CurrencyType.GOLD, amount: > 0 });
        // Now 0.6 s is past the burst at 0.4 s, and after one more second the corpse time of 0.9 s
        // is over as well. The rules go on despite a frameTime of 0, as Play has its own step.
        Play(0.6f);
        Assert.Contains(world.visualEffects, effect => effect is { type: VisualEffect.Type.ENEMY_DEATH, skinIndex: 1 });
        Play(1);
        Assert.DoesNotContain(jelly, battle.enemies);
        Assert.Empty(complaints);
    }

    /// <summary>
    /// The returned colours are a copy, so pictures taken earlier stay comparable.
    /// </summary>
    SKColor[] Paint()
    {
        renderer.Render(sim, world);
        renderer.Render(sim, world);
        renderer.Draw(surface.Canvas);
        using var picture = surface.Snapshot();
        using var bitmap = SKBitmap.FromImage(picture);
        return bitmap.Pixels;
    }

    [Fact]
    public void Who_buys_an_outfit_sees_it_in_his_animals_too_but_not_in_sparks()
    {
        host.frameTime = 0;   // The clouds stand still.
        foreach (var id in new[] { HeroIds.WARLOCK, HeroIds.DRUID }) world.LoadNewHero(sim.GetHeroDataBase(id), [], false);
        var (warlock, druid) = (world.heroes[0], world.heroes[1]);
        // The heroes themselves are taken out of the picture, so a difference between outfits has
        // to come from their animals.
        world.heroes.Clear();

        world.swarmDragons.Add(new SwarmDragon { by = warlock, damage = new Damage(1) });
        world.swarmDragons[0].SetState(SwarmDragon.State.SEEKING);
        AssertWorn(warlock);
        world.swarmDragons.Clear();
        foreach (var animal in Enum.GetValues<SupportAnimal.Skin>())
        {
            world.supportAnimals.Add(new SupportAnimal { master = druid, skin = animal, buff = new BuffDataDamageAdd() });
            AssertWorn(druid);
            world.supportAnimals.Clear();
        }
        var spark = new VisualEffect(VisualEffect.Type.HIT, 1) { time = 0.3f, skinIndex = 1 };
        world.visualEffects.Add(spark);
        var seen = Paint();
        spark.skinIndex = 2;
        Assert.True(seen.SequenceEqual(Paint()));

        // Paints once for each outfit. The colours are joined into text because strings are equal
        // by content, while two arrays would count as distinct even with the same colours.
        void AssertWorn(Hero hero) =>
            Assert.Distinct(sim.GetHeroSkins(hero.GetId()).Select(outfit =>
            {
                hero.GetData().GetDataBase().equippedSkin = outfit;
                return string.Concat(Paint());
            }));
    }

    /// <summary>The rules forget it at once, but the curtain still has to fall.</summary>
    [Fact]
    public void A_team_stays_in_sight_after_its_last_fight()
    {
        host.frameTime = 0;   // The clouds stand still.
        world.LoadNewHero(sim.allHeroes[0], [], false);
        var there = Paint();
        world.ResetPrestige();
        Assert.Equal(there, Paint());
        // This rendering lets go of the old team, so the next picture differs.
        renderer.RenderWhileUiCovering(sim, world, renderBackground: true);
        Assert.NotEqual(there, Paint());
    }

    [Fact]
    public void A_broken_record_costs_itself_only()
    {
        host.frameTime = 0;   // The clouds stand still.
        var there = Paint();
        // It stands at the front of the list, so a failure that broke off the loop would take
        // along whatever follows.
        world.projectiles.Insert(0, new Projectile { type = (Projectile.Type)999 });
        Assert.Equal(there, Paint());
        // Paint renders twice, so a single line means that the same record is reported once and
        // not per frame.
        Assert.Single(complaints);
    }

    /// <summary>The weapon must touch its target in the moment in which the rules take the health.</summary>
    [Fact]
    public void Enemies_strike_when_it_hurts()
    {
        foreach (var enemy in EnemyFactory.all.Select(create => create()).DistinctBy(enemy => enemy.name).Where(enemy => enemy.damage > 0))
        {
            var look = EnemyLook.Get(enemy.name);
            var art = Graphics.current.Character("enemies/" + look.figure);
            // One look may name several attacks, separated by spaces, and each must fit the same
            // damage time.
            foreach (var attack in look.attack.Split(' '))
            {
                var anim = art.GetAnimation(attack);
                // A mark at 0.5 s of a 1 s animation lands at 0.4 s when the attack lasts 0.8 s.
                var hit = anim.marks["hit"] / anim.duration * enemy.durAttackActive;
                Assert.True(Math.Abs(hit - enemy.timeDamage) < 1 / 30f,
                    $"{enemy.name} strikes at {hit:0.00} s in {attack}, and it hurts at {enemy.timeDamage:0.00} s");
            }
        }
    }

    /// <summary>
    /// The last expected value is about 0.6872; four decimals are compared.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 4, 0.3f)]
    [InlineData(5, 0.4f, 2)]
    [InlineData(1.53333336f, 2.46666674f, 0.53333336f + 3 / 2.6f - 1)]
    public void Ida_breathes_a_whole_number_of_times(float time, float timeLeft, float expected) =>
        Assert.Equal(expected, SpineAnimIda.GetBreathTime(time, timeLeft), 4);
}
