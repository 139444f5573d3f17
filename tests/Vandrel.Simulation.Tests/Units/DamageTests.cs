/*
 * Pins down how a blow travels: who is told and in what order, what shield, reduction, dodging and
 * invulnerability take from it, and when it cannot kill. Blows go through World.DamageMain where
 * the striker's side matters, and straight to TakeDamage where only the outcome for the target
 * does. The Arena keeps other events away.
 */
namespace Vandrel.Simulation.Tests;

public sealed class DamageTests
{
    sealed class Listener(List<string> log, string name) : BuffData
    {
        /// <summary>
        /// The listeners share one list, so the log shows the order across units and not just
        /// within one.
        /// </summary>
        void Hear(string what) => log.Add($"{name} {what}");
        public override void OnPreDamage(Buff buff, UnitHealthy target, Damage damage) => Hear("strikes");
        public override void OnPreTakeDamage(Buff buff, Unit attacker, Damage damage) => Hear("is struck");
        public override void OnShieldBreakSelf(Buff buff) => Hear("loses its shield");
        public override void OnKilled(Buff buff, UnitHealthy killed) => Hear("kills");
        public override void OnDeathSelf(Buff buff) => Hear("dies");
        public override void OnDeathAlly(Buff buff, UnitHealthy dead) => Hear("loses a friend");
        public override void OnOpponentDeath(Buff buff, UnitHealthy dead) => Hear("outlives it");
        public override void OnTakenDamage(Buff buff, Unit attacker, Damage damage) => Hear("was hit");
        public override void OnOpponentTakenDamage(Buff buff, Unit opponent, Unit attacker, Damage damage) => Hear("saw it");
        public override void OnHealthLost(Buff buff, double ratio) => Hear("lost health");
        public override void OnPostDamage(Buff buff, UnitHealthy target, Damage damage) => Hear("has struck");
    }

    [Fact]
    public void Everybody_hears_of_a_deadly_blow_in_order()
    {
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.HORATIO);
        var victim = arena.Meet(EnemyFactory.CreateRegularBandit());
        var friend = arena.Meet(EnemyFactory.CreateRegularBandit());
        List<string> log = [];
        hero.AddBuff(new Listener(log, "hero"));
        victim.AddBuff(new Listener(log, "victim"));
        friend.AddBuff(new Listener(log, "friend"));
        // A shield of half the health is far too small for the blow, so its breaking is part of
        // the sequence.
        victim.GainShield(0.5, 10);

        arena.world.DamageMain(hero, victim, new Damage(1e9));

        // The death is announced before the hit itself: hooks for taken damage and lost health
        // still run on a victim that is already dead, and the striker's closing hook comes last.
        Assert.Equal(
        [
            "hero strikes", "victim is struck", "victim loses its shield", "hero kills", "victim dies", "friend loses a friend", "hero outlives it",
            "victim was hit", "hero saw it", "victim lost health", "hero has struck",
        ], log);
        Assert.NotEmpty(arena.world.drops);
    }

    /// <summary>
    /// Ratios are parts of full health, and the shield starts at 0.5. A blow of 0.7 uses up the
    /// shield and takes the remaining 0.2 from health, leaving 0.8. Softened, 0.4 becomes 0.2 and
    /// leaves a shield of 0.3. A blow of -1 must neither heal nor add shield.
    /// </summary>
    [Theory]
    [InlineData("", 0.4, 0.1, 1)]
    [InlineData("", 0.5, 0, 1)]
    [InlineData("", 0.7, 0, 0.8)]
    [InlineData("ignoreShield", 0.4, 0.5, 0.6)]
    [InlineData("softened", 0.4, 0.3, 1)]
    [InlineData("softened ignoreReduction", 0.4, 0.1, 1)]
    [InlineData("invulnerable", 0.4, 0.5, 1)]
    [InlineData("invulnerable isPure", 0.4, 0.1, 1)]
    [InlineData("dodging", 0.4, 0.5, 1)]
    [InlineData("dodging canNotBeDodged", 0.4, 0.1, 1)]
    [InlineData("isMissed", 0.4, 0.5, 1)]
    [InlineData("", -1, 0.5, 1)]
    public void Shields_and_skins_soften_a_blow(string how, double ratio, double shieldLeft, double healthLeft)
    {
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.THOUR);
        hero.GainShield(0.5, 10);
        // Written over the computed stats, so this has to come after Hire, which computes them.
        if (how.Contains("softened")) hero.statCache.damageTakenFactor = 0.5;
        if (how.Contains("dodging")) hero.statCache.dodgeChance = 1;
        if (how.Contains("invulnerable")) hero.AddBuff(new BuffDataInvulnerability { dur = 9 });

        hero.TakeDamage(new Damage(ratio * hero.GetHealthMax(), isMissed: how.Contains("isMissed"))
        {
            isPure = how.Contains("isPure"), ignoreShield = how.Contains("ignoreShield"), ignoreReduction = how.Contains("ignoreReduction"),
            canNotBeDodged = how.Contains("canNotBeDodged"),
        }, null, 0);

        // Rounding removes the binary remainder of sums such as 0.5 - 0.4.
        Assert.Equal((shieldLeft, healthLeft), (Math.Round(hero.shieldRatio, 9), Math.Round(hero.healthRatio, 9)));
    }

    [Fact]
    public void Nobody_dies_before_arriving_on_the_field()
    {
        var arena = new Arena();
        var enemy = arena.Meet(EnemyFactory.CreateRegularBandit());
        // Moves the enemy out from the 0.4 where Meet puts it, to where even a huge blow leaves it
        // alive and without drops.
        enemy.pos.X = 1.2f;
        enemy.TakeDamage(new Damage(1e9), null, 0);
        Assert.True(enemy.IsAlive());
        Assert.Empty(arena.world.drops);
    }

    [Fact]
    public void A_mark_never_replaces_a_cast_that_still_has_something_to_do()
    {
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.HORATIO);
        var enemy = arena.Meet(EnemyFactory.CreateBossHuman());
        // The cast does its damage only at 0.5 seconds, so it must still be there by then.
        hero.AddBuff(new BuffData { dur = 1, events = [new BuffEventDamageAll { time = 0.5f, damageInDps = 1 }] });
        var before = hero.buffs.Count;
        hero.AddVisualBuff(3, BuffData.VISUAL_BIT_OFFSET_HEALTH_REGEN);
        hero.AddVisualBuff(3, BuffData.VISUAL_BIT_OFFSET_SHIELD);
        // Two marks add one buff between them: they may share an entry with each other, but not
        // with the cast.
        Assert.Equal(before + 1, hero.buffs.Count);
        // Long enough for the event at 0.5, short enough that the cast of 1 second has not run
        // out.
        arena.Wait(hero, 0.6f);
        Assert.True(enemy.healthRatio < 1);
    }
}
