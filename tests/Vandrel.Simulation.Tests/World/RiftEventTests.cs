/*
 * Raises stun events in a rift's world and checks who hears them, in which order, and what happens
 * when a listener changes the lists while it is being called. The nested charm, curse and rule
 * write to one shared list, heard, which Stun empties before raising the event and then joins into
 * a string to compare. Other tests drive charge, activation and expiry through UpdateEffects or
 * Update. The constructor builds world, rift and enemy again for each test.
 */
namespace Vandrel.Simulation.Tests;

/// <summary>What rules, charms and curses hear of a rift, while they change each other.</summary>
public class RiftEventTests
{
    sealed class Data : EnchantmentEffectData
    {
        public override int id => 0;
        public override string nameKey => "";
        public override void Apply(ChallengeRift rift) { }
        public override string GetDesc() => "";
        public override string GetConditionDescription() => "";
        public override string? GetConditionDescFormat() => null;
    }

    sealed class Charm(string name, List<string> heard) : CharmBuff
    {
        /// <summary>
        /// Runs after the name is logged, so a hook that removes its own charm still leaves its
        /// entry.
        /// </summary>
        public Action? onStun;
        /// <summary>
        /// Lets a test hold back activation while the progress is already full.
        /// </summary>
        public bool isReady = true;

        /// <summary>
        /// Makes the level visible in pic: level 0 gives 0.1 and level 5 gives 0.2. Levels have to
        /// stay below 10, where the divisor becomes 0.
        /// </summary>
        public override void SetLevel(int level) => pic = 1f / (10 - level);
        protected override bool TryActivating() => isReady;
        public override void OnAnyCharmTriggered(World world, CharmBuff charm) => heard.Add(name + " hears a charm");

        public override void OnEnemyStunned(Enemy enemy)
        {
            heard.Add(name);
            onStun?.Invoke();
        }
    }

    sealed class Curse(string name, List<string> heard) : CurseBuff
    {
        public int level;

        /// <summary>
        /// Half a unit of progress per stun, whatever the level, so two stuns fill a curse.
        /// </summary>
        public override void SetLevel(int level) => (this.level, pic) = (level, 0.5f);
        public override void OnEnemyStunned(Enemy enemy) => AddProgress(pic);
        public override void OnCurseDispelled() => heard.Add(name + " hears a curse go");
    }

    sealed class Rule(List<string> heard) : RiftEffect("BOSS", 0)
    {
        public override void OnEnemyStunned(Enemy enemy, World world) => heard.Add("rule");
        /// <summary>
        /// Multiplies instead of setting, so totals that were carried over from one step to the
        /// next would show up as 25 instead of 5.
        /// </summary>
        public override void Apply(World world, float dt) => world.buffTotalEffect.heroDamageFactor *= 5;
    }

    readonly List<string> heard = [];
    readonly World world;
    readonly ChallengeRift rift;
    readonly Enemy enemy;

    public RiftEventTests()
    {
        var arena = new Arena();
        world = arena.world;
        enemy = arena.Meet(EnemyFactory.CreateEnemy("BANDIT", false));
        rift = new ChallengeRift(RiftFactory.CreateAll()[1]);
        rift.Init(world);
        world.activeChallenge = rift;
    }

    Charm AddCharm(string name, int level = 0)
    {
        // The level is given only through enchantmentData; AddCharmBuff passes it on to SetLevel,
        // as the check of pic in the charm test shows.
        var charm = new Charm(name, heard) { enchantmentData = new Data { level = level } };
        rift.AddCharmBuff(charm);
        return charm;
    }

    Curse AddCurse(string name, int level)
    {
        var curse = new Curse(name, heard) { enchantmentData = new Data { level = level } };
        rift.AddCurseBuff(curse);
        return curse;
    }

    string Stun()
    {
        heard.Clear();
        world.OnEnemyStunned(enemy);
        return string.Join(' ', heard);
    }

    [Fact]
    public void A_hook_may_add_and_end_others_and_itself()
    {
        AddCharm("a");
        var b = AddCharm("b");
        AddCharm("c");
        rift.riftEffects.Add(new Rule(heard));
        // In the first event b clears the list, so c is not called, and d and e arrive too late to
        // hear it. In the second d resets the rift, which silences e. The rule is heard all three
        // times.
        b.onStun = () =>
        {
            b.onStun = null;
            rift.allEnchantments.Clear();
            AddCharm("d").onStun = rift.Reset;
            AddCharm("e");
        };
        Assert.Equal("a b rule", Stun());
        Assert.Equal("d rule", Stun());
        Assert.Equal("rule", Stun());
    }

    [Fact]
    public void An_event_inside_an_event_is_heard_by_those_who_are_there_then()
    {
        var a = AddCharm("a");
        AddCharm("b");
        a.onStun = () =>
        {
            a.onStun = null;
            AddCharm("c");
            world.OnEnemyStunned(enemy);
        };
        // The outer event calls a, whose hook adds c and raises a second event, heard by a, b and
        // c. The outer one then goes on to b but leaves out c, which was not there when it began.
        Assert.Equal("a a b c b", Stun());
    }

    [Fact]
    public void Hearing_costs_no_garbage()
    {
        // Curses are used because their handler only adds progress, while a charm would append to
        // the heard list and allocate by itself.
        for (var i = 0; i < 5; i++) rift.AddCurseBuff(new Curse("", heard) { enchantmentData = new Data { level = 0 } });
        // One event beforehand, so that anything allocated only on first use is not measured.
        world.OnEnemyStunned(enemy);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++) world.OnEnemyStunned(enemy);
        Assert.Equal(bytes, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void A_full_charm_strikes_once_and_keeps_the_rest()
    {
        var charm = AddCharm("a", level: 5);
        Assert.Equal(0.2f, charm.pic);
        (charm.isReady, charm.progress) = (false, 1.5f);
        rift.UpdateEffects(0.5f);
        // Full but held back: the charm waits in READY and keeps its progress of 1.5.
        Assert.Equal((EnchantmentBuffState.READY, 1.5f), (charm.state, charm.progress));
        charm.isReady = true;
        rift.UpdateEffects(0.5f);
        // Striking costs exactly 1 and leaves 0.5 for the next time.
        Assert.Equal((EnchantmentBuffState.ACTIVE, 0.5f), (charm.state, charm.progress));
        Assert.Equal(["a hears a charm"], heard);
        charm.AddProgress(9);
        // While the charm is active, progress stops at 0.99, so it cannot fill up again before it
        // has ended.
        Assert.Equal(0.99f, charm.progress);
        // Three more steps of 0.5 s leave it active and the fourth ends it.
        for (var step = 0; step < 3; step++) rift.UpdateEffects(0.5f);
        Assert.Equal(EnchantmentBuffState.ACTIVE, charm.state);
        rift.UpdateEffects(0.5f);
        Assert.Equal(EnchantmentBuffState.INACTIVE, charm.state);
    }

    [Fact]
    public void A_curse_falls_by_a_level_whenever_its_events_have_happened()
    {
        rift.state = Challenge.State.ACTION;
        rift.dur = 100;
        var (first, second) = (AddCurse("first", 0), AddCurse("second", 1));
        void Step()
        {
            Stun();
            Stun();
            rift.Update(0.01f, 0.01f);
        }
        // Two stuns fill both curses, and the update takes a level from each: the one at level 0
        // drops to -1 and goes inactive, the other goes from 1 to 0 and stays.
        Step();
        Assert.Equal((-1, EnchantmentBuffState.INACTIVE), (first.enchantmentData.level, first.state));
        Assert.Equal((0, EnchantmentBuffState.ACTIVE), (second.level, second.state));
        // Two went in this step; only who is still there hears of it.
        Assert.Equal(["second hears a curse go", "second hears a curse go"], heard);

        second.AddProgress(0.5f);
        // Shares its data object with the second curse, so it replaces that one in both lists, at
        // the same place, and takes over its progress of 0.5.
        var again = new Curse("again", heard) { enchantmentData = second.enchantmentData };
        rift.AddCurseBuff(again);
        Assert.Equal([first, again], rift.curseBuffs);
        Assert.Equal([first, again], rift.allEnchantments);
        Assert.Equal(0.5f, again.progress);
    }

    [Fact]
    public void A_rule_acts_on_the_totals_of_its_step_and_only_in_rifts()
    {
        rift.riftEffects.Add(new Rule(heard));
        world.Update(0.01f, null);
        Assert.Equal(5, world.buffTotalEffect.heroDamageFactor);
        // The rule still sits in the old rift's list, but with another challenge active it hears
        // nothing and the factor returns to 1.
        world.activeChallenge = new ChallengeStandard();
        world.activeChallenge.Init(world);
        Assert.Equal("", Stun());
        world.Update(0.01f, null);
        Assert.Equal(1, world.buffTotalEffect.heroDamageFactor);
    }
}
