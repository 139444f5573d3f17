/*
 * Lays one curse at a time on a staged RiftFight and compares the harm with the promised numbers.
 * A table maps each curse to a function that returns the measured and the promised value; the
 * helpers Scales, Adds and Costs cover the common ways of measuring. The last test feeds a curse
 * the events that lift it and checks what remains. Both theories run over the game's own list of
 * curses, so each needs an entry in the table.
 */
namespace Vandrel.Simulation.Tests;

public class CurseTests
{
    /// <summary>What changes in a fight that a curse lies on, beside what its numbers promise. All at level 1.</summary>
    static readonly Dictionary<int, Func<RiftFight, (double is_, double promised)>> cases = new()
    {
        [CurseIds.CDReduction] = fight => Scales(fight, CurseIds.CDReduction, f => f.world.buffTotalEffect.heroUltiCoolFactor, 1 - 0.2256),
        [CurseIds.DealDamage] = fight => Costs(fight, CurseIds.DealDamage, () => fight.Happen("ACTIVATE_OTHER_CHARMS"), 0.2775),
        [CurseIds.TimeSlow] = fight => Scales(fight, CurseIds.TimeSlow, f => f.world.buffTotalEffect.timeUpdateFactor, 1 - 0.1536),
        [CurseIds.CharmProgress] = fight =>
        {
            var charm = fight.Join(CharmIds.SweetMoves, 0);
            // Nearly full, so there is progress to lose, yet below 1, so the charm does not go
            // off.
            charm.progress = 0.9f;
            fight.Impose(CurseIds.CharmProgress, 1);
            fight.Run(4.1f);
            return (0.9 - charm.progress, 0.1164);
        },
        [CurseIds.ReflectDamage] = fight => Costs(fight, CurseIds.ReflectDamage,
            () => fight.world.DamageMain(fight.hero, fight.enemy, new Damage(fight.hero.GetHealthMax() * 0.1) { isExact = true }), 0.1 * 3 * 0.4375),
        [CurseIds.Miss] = fight => Adds(fight, CurseIds.Miss, f => f.hero.GetMissChance(), 0.19),
        [CurseIds.UpgradeCost] = fight => Scales(fight, CurseIds.UpgradeCost, f => f.hero.GetUpgradeCost(false), 1.5625),
        [CurseIds.HeroDamage] = fight => Scales(fight, CurseIds.HeroDamage, f => f.teamDps, 1 - 0.2256),
        [CurseIds.StunHero] = fight =>
        {
            fight.Impose(CurseIds.StunHero, 1);
            fight.Happen("KILL_ENEMIES");
            // Reads the duration from the stun's data instead of waiting for it to end. Single
            // also demands that exactly one such stun lies on the team.
            return (fight.heroes.SelectMany(hero => hero.buffs).Single(buff => buff.data.id == BuffIds.Stun13).data.dur, 2.5);
        },
        [CurseIds.AntiRegeneration] = fight => Costs(fight, CurseIds.AntiRegeneration, () => fight.Run(1.01f), 3 * 0.0199),
        [CurseIds.HeavyLimbs] = fight => Scales(fight, CurseIds.HeavyLimbs, f => f.hero.statCache.attackSpeed, 0.6),
        [CurseIds.UncannyRegeneration] = fight =>
        {
            // Half health leaves the enemy room to recover.
            fight.enemy.SetHealthRatio(0.5);
            fight.Impose(CurseIds.UncannyRegeneration, 1);
            // Slightly more than five seconds, so that an effect due at the fifth second is not
            // missed by rounding.
            fight.Run(5.01f);
            return (fight.enemy.healthRatio - 0.5, 0.1);
        },
        [CurseIds.PartingShot] = fight => Costs(fight, CurseIds.PartingShot, () => fight.Happen("KILL_ENEMIES"), 3 * 0.02),
        [CurseIds.DelayedCharms] = fight => Scales(fight, CurseIds.DelayedCharms, f => f.world.buffTotalEffect.charmSelectionTimerFactor, 0.8),
        [CurseIds.HauntingVisage] = fight =>
        {
            fight.Impose(CurseIds.HauntingVisage, 1);
            var seconds = 0f;
            // Counts in tenths of a second until some hero is silenced. The loop has no other end,
            // so a curse that never silences would hang the test.
            for (; !fight.heroes.Exists(hero => hero.buffs.Exists(buff => buff.data is BuffDataSilence)); seconds += 0.1f) fight.Run(0.1f);
            return (seconds, 11);
        },
        [CurseIds.MoltenGold] = fight => Costs(fight, CurseIds.MoltenGold, () =>
        {
            // Tells the curses directly that one piece of gold was collected, so no drop has to
            // fall and be picked up.
            foreach (var curse in fight.rift.curseBuffs) curse.OnCollectDrop(new DropCurrency(CurrencyType.GOLD, 1, fight.world, false));
            // Gives the damage time to land before the losses are read.
            fight.Run(0.2f);
        }, fight.heroes.Sum(hero => fight.teamDps * 0.02 / hero.GetHealthMax())),
        [CurseIds.DezZeal] = fight => Adds(fight, CurseIds.DezZeal, f => f.enemy.GetAttackSpeed(), 1),
        [CurseIds.DampenedWill] = fight => Scales(fight, CurseIds.DampenedWill, f => f.hero.GetReviveDuration(), 1.3),
        [CurseIds.IncantationInversion] = fight => Costs(fight, CurseIds.IncantationInversion, () =>
        {
            fight.Happen("ABILITIES_CAST");
            fight.Run(0.2f);
        }, fight.heroes.Sum(hero => fight.teamDps * 2 / hero.GetHealthMax())),
        [CurseIds.GhostlyHeroes] = fight =>
        {
            // The curse must be in the current list before the rift is added, as it is the new
            // rift that has to allow repeated heroes. The ordinary rift serves as the
            // counterexample.
            fight.sim.rifts.currentCurses.Add(CurseIds.GhostlyHeroes);
            fight.sim.rifts.AddCursedRift(0, 0);
            return (((ChallengeRift)fight.world.cursedChallenges[0]).AreRepeatedHeroesAllowed() && !fight.rift.AreRepeatedHeroesAllowed() ? 1 : 0, 1);
        },
    };

    /// <summary>
    /// For curses that multiply a value: a factor of 1 - 0.2256 means that 77.44 percent must be
    /// left.
    /// </summary>
    static (double, double) Scales(RiftFight fight, int curse, Func<RiftFight, double> measure, double factor)
    {
        var before = measure(fight);
        fight.Impose(curse, 1);
        // The short run lets the curse take effect before the second reading.
        fight.Run(0.1f);
        return (measure(fight) / before, factor);
    }

    static (double, double) Adds(RiftFight fight, int curse, Func<RiftFight, double> measure, double amount)
    {
        var before = measure(fight);
        fight.Impose(curse, 1);
        fight.Run(0.1f);
        return (measure(fight) - before, amount);
    }

    /// <summary>
    /// Returns the heroes' whole loss with no earlier reading, so the fight must not have cost them
    /// health before. C# evaluates the health argument before the call, so a promise built on
    /// teamDps uses the damage from before the curse.
    /// </summary>
    static (double, double) Costs(RiftFight fight, int curse, Action act, double health)
    {
        fight.Impose(curse, 1);
        act();
        return (fight.lostByHeroes, health);
    }

    public static TheoryData<int> Curses => [.. CurseIds.all.Select(curse => curse.id)];

    [Theory, MemberData(nameof(Curses))]
    public void A_curse_bites_as_its_description_says(int curse)
    {
        var (is_, promised) = cases[curse](new RiftFight());
        Assert.InRange(is_, promised * 0.84, promised * 1.16);
    }

    [Theory, MemberData(nameof(Curses))]
    public void A_curse_is_lifted_by_what_its_description_names(int curse)
    {
        RiftFight fight = new();
        var buff = fight.Impose(curse, 1);
        // A permanent curse cannot be lifted by events, and the loop below would not end.
        if (buff.BaseData.isPermanent) return;
        // A threshold below 1 is a share and is counted in percent, so 0.25 would take 25 events;
        // from 1 upwards it is the number of events itself.
        var wanted = buff.BaseData.threshold * (buff.BaseData.threshold < 1 ? 100 : 1);
        var events = 0;
        for (; buff.state == EnchantmentBuffState.ACTIVE; events++) fight.Happen(buff.BaseData.condition);
        // One event more is allowed, since fractions added up can fall just short of the
        // threshold.
        Assert.InRange(events, wanted, wanted + 1);
        fight.Run(0.04f);
        // Lifting takes away one level, from 1 to 0, and after the short run the curse is active
        // again at the lower level.
        Assert.Equal((0, EnchantmentBuffState.ACTIVE), (fight.sim.rifts.allCurseEffects[curse].level, buff.state));
    }
}
