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
        var constructor = type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length)!;
        var made = constructor.Invoke([.. constructor.GetParameters().Select(parameter => Make(parameter.ParameterType))]);
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (!field.IsInitOnly && field.DeclaringType != typeof(BuffData) && (field.FieldType.IsSubclassOf(typeof(BuffData)) || field.FieldType.IsPrimitive || field.FieldType == typeof(SoundEvent) || field.FieldType == typeof(Projectile))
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
                var buff = (BuffData)Make(kind);
                (buff.id, buff.isPermenant, buff.doNotRemoveOnRefresh) = (5000, true, true);
                carrier.AddBuff(buff, 0, false);
            }
            for (var i = 0; i < 4; i++)
            {
                game.Play(2);
                game.world.heroes[i % game.world.heroes.Count].TakeDamage(new Damage(1e30) { isPure = true }, null, 0);
            }
            Assert.All(game.world.heroes, hero => Assert.InRange(hero.healthRatio, 0, 1));
            Assert.True(double.IsFinite(game.world.gold.amount));
        });
    }
}
