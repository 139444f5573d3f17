/*
 * Compares two moments for the weapons of heroes: when the animation shows the hit and when the
 * rules deal the damage. The test walks through the heroes, finds the figure of each and checks
 * the normal weapon and, if the great skill brings one, the temporary weapon.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public class BlowTests
{
    const float FRAME = 1 / 30f;

    /// <summary>
    /// Keyed by art name, which has to be the hero's id in lower case; two figures of one name
    /// would throw here.
    /// </summary>
    static readonly Dictionary<string, SpineAnimHero> figures = typeof(SpineAnimHero).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(SpineAnimHero)))
        .Select(type => (SpineAnimHero)Activator.CreateInstance(type)!).ToDictionary(figure => figure.art.name);

    /// <summary>The same holds for what the great skills put into their hands.</summary>
    [Fact]
    public void Heroes_strike_when_it_hurts()
    {
        var sim = new Simulator(new RestingHost(new DateTime(2026, 3, 1), new TitleData()), new Profile());
        sim.InitZero();
        List<string> late = [];
        foreach (var hero in sim.GetAllHeroes())
        {
            var figure = figures[hero.id.ToLowerInvariant()];
            var ulti = new SkillActiveData(hero.skillTree.ulti, [], 0);
            var temp = ulti.events.OfType<SkillEventBuffSelf>()
                .SelectMany(e => e.buff.events ?? []).OfType<BuffEventChangeWeaponToTemp>().FirstOrDefault()?.weapon;
            Check(hero.weapon, figure.animsAttack);
            Check(temp, figure.animsAttackUlti ?? figure.animsAttack);

            void Check(Weapon? weapon, Animation[] attacks)
            {
                if (weapon is not WeaponCycle cycle) return;
                foreach (var (i, attack) in attacks.Index())
                {
                    // With two moments the third attack uses the first again, as 2 % 2 = 0. A list
                    // that holds just a 0 is passed over for damageMoment.
                    var hurts = weapon is WeaponLoaded { damageMoments: var moments and not [0] } ? moments[i % moments.Length] : cycle.damageMoment;
                    // A mark at 0.4 s of 0.8 s lands at 0.6 s when the attack lasts 1.2 s.
                    var hits = attack.marks["hit"] / attack.duration * cycle.durAttack;
                    if (MathF.Abs(hits - hurts) > FRAME) late.Add($"{hero.id} strikes at {hits:0.000} s in {attack.name}, and it hurts at {hurts:0.000} s");
                }
            }
        }
        Assert.Empty(late);
    }
}
