/*
 * Puts the buff classes through real fights without asking for exact numbers. One test finds every
 * concrete kind by reflection, fills it by means of Make and lets heroes and ring carry it through
 * deaths and revivals. The other plays whole teams and uses Describe to take a picture of
 * definitions that several units carry, then compares it after a minute of battle.
 */
using System.Reflection;

namespace Vandrel.Simulation.Tests;

public sealed class AllBuffsTests
{
    static IEnumerable<Type> kinds => typeof(BuffData).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(BuffData)) && !type.IsAbstract);

    /// <summary>Some sensible value for everything that a source would set.</summary>
    static object Make(Type type)
    {
        if (type == typeof(float)) return 0.5f;
        if (type == typeof(double)) return 0.5;
        if (type == typeof(int)) return 2;
        if (type == typeof(SoundEvent)) return new SoundEventCancelBy("");
        if (type == typeof(Unit)) return new Arena().Hire(HeroIds.JIM);
        if (type == typeof(Projectile)) return new Projectile { durFly = 0.5f, damageMomentTimeRatio = 1 };
        // Takes the longest constructor and makes its parameters the same way. A parameter type
        // that is neither listed above nor has a public constructor, such as bool, ends in an
        // exception, so a new kind may need a line above.
        var constructor = type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length)!;
        var made = constructor.Invoke([.. constructor.GetParameters().Select(parameter => Make(parameter.ParameterType))]);
        // Fills only what is still null or zero, so values from the constructor stay. Fields of
        // BuffData itself are left alone, and so are bools, since false matches none of these
        // patterns.
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (!field.IsInitOnly && field.DeclaringType != typeof(BuffData) && (field.FieldType.IsSubclassOf(typeof(BuffData)) || field.FieldType.IsPrimitive
                || field.FieldType == typeof(SoundEvent) || field.FieldType == typeof(Projectile))
                && field.GetValue(made) is null or 0f or 0.0 or 0) field.SetValue(made, Make(field.FieldType));
        return made;
    }

    [Fact]
    public void Every_kind_stands_a_real_fight_on_any_carrier()
    {
        Assert.All(kinds, kind =>
        {
            var game = TestGame.New();
            game.Play(8);
            foreach (var id in (string[])[HeroIds.THOUR, HeroIds.IDA, HeroIds.WARLOCK])
                game.world.LoadNewHero(game.sim.GetHeroDataBase(id), game.sim.boughtGears, false);
            foreach (var carrier in game.world.heroes.Append<Unit>(game.world.totem!))
            {
                // Made anew for each carrier, because some kinds keep running numbers in the data
                // itself.
                var buff = (BuffData)Make(kind);
                (buff.id, buff.isPermenant, buff.doNotRemoveOnRefresh) = (5000, true, true);
                carrier.AddBuff(buff);
            }
            for (var i = 0; i < 4; i++)
            {
                game.Play(2);
                // Fells one hero after another, so that the buff also meets deaths, with its
                // carriers in different states.
                game.world.heroes[i % game.world.heroes.Count].TakeDamage(new Damage(1e30) { isPure = true }, null, 0);
            }
            Assert.All(game.world.heroes, hero => Assert.InRange(hero.healthRatio, 0, 1));
            Assert.True(double.IsFinite(game.world.gold.amount));
        });
    }

    static string Describe(BuffData data)
    {
        var text = data.GetType().Name;
        // Climbs the base classes one at a time, as reflection on the last class alone would hide
        // their private fields. Objects appear as their ToString, so changes inside them may not
        // show.
        for (var type = data.GetType(); type != typeof(object); type = type!.BaseType)
            foreach (var field in type!.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                text += FormattableString.Invariant($" {field.Name}={field.GetValue(data)}");
        return text;
    }

    /// <summary>Two battles wear the same runes, and a skill gives one definition to a whole team.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void What_several_units_carry_never_changes(int team)
    {
        var game = TestGame.New();
        var (sim, world) = (game.sim, game.world);
        sim.UnlockAllHeroes();
        foreach (var hero in sim.allHeroes.Skip(team * 5).Take(5))
        {
            world.gold.Increment(1e9);
            Assert.True(sim.TryBuyNewHero(hero.id));
        }
        foreach (var hero in world.heroes) hero.SetLevel(60, 0);
        game.adventure.LoadTotWave(300);
        var runes = sim.runes.allRunes.ToDictionary(rune => rune.buff, rune => Describe(rune.buff));
        foreach (var rune in sim.runes.allRunes) world.totem!.AddBuff(rune.buff);
        var shared = new Dictionary<BuffData, string>(runes);
        for (var i = 0; i < 120; i++)
        {
            game.Play(0.5f);
            var carried = world.heroes.Concat<Unit>(game.adventure.enemies).SelectMany(unit => unit.buffs).GroupBy(buff => buff.data);
            // The first picture stays, since TryAdd doesn't replace it with a later one.
            foreach (var buffs in carried.Where(buffs => buffs.Count() > 1)) shared.TryAdd(buffs.Key, Describe(buffs.Key));
        }
        // Without a definition shared by a team, the comparison would cover the runes alone and
        // prove too little.
        Assert.True(shared.Count > runes.Count);
        Assert.All(shared, pair => Assert.Equal(pair.Value, Describe(pair.Key)));
    }
}
