/*
 * Checks how a hero's buffs run, renew, stack, end and survive a save. Each test hires a hero from
 * a fresh Arena and adds buffs, and time moves only by the steps passed to Update. Note and Diary
 * write into a list shared with the test, so the order of timeline events, beginnings and ends can
 * be compared as plain text.
 */
namespace Vandrel.Simulation.Tests;

public sealed class BuffTests
{
    sealed class Note(List<string> log, string what) : BuffEvent
    {
        public override void Apply(Unit by, World world) => log.Add(what);
    }

    sealed class Diary(List<string> log) : BuffData
    {
        public override void OnInit(Buff buff) => log.Add("init");
        public override void OnFinished(Buff buff) => log.Add("finished");
    }

    /// <summary>
    /// A buff ends in the first step that takes its time past dur, not onto it. With dur 1 and
    /// steps of 0.25, the fourth reaches 1.0 and the fifth, at 1.25, ends it. With steps of 0.5 the
    /// third lands on 1.5, which ends the buff and still fires c.
    /// </summary>
    [Theory]
    [InlineData(1, 0.25f, "a b", 5)]      // over before c is due
    [InlineData(1, 0.5f, "a b c", 3)]     // the step that ends it still fires
    [InlineData(1.5f, 0.5f, "a b c", 4)]  // due exactly at the end
    [InlineData(0, 0.25f, "a", 1)]
    [InlineData(0, 2, "a b c", 1)]
    public void A_timeline_runs_to_the_end(float dur, float step, string fired, int steps)
    {
        List<string> log = [];
        var hero = new Arena().Hire(HeroIds.HORATIO);
        var data = new BuffData { dur = dur, id = 5000, events = [new Note(log, "a"), new Note(log, "b") { time = 0.6f }, new Note(log, "c") { time = 1.5f }] };
        hero.AddBuff(data);
        var lasted = 0;
        for (; hero.HasBuffWithId(5000); lasted++) hero.Update(step, 0);
        Assert.Equal((fired, steps), (string.Join(' ', log), lasted));
    }

    [Fact]
    public void Buffs_are_renewed_stacked_and_spent()
    {
        var hero = new Arena().Hire(HeroIds.HORATIO);
        List<string> log = [];
        var data = new Diary(log) { id = 30, dur = 4, events = [new Note(log, "event") { time = 2 }] };

        // Renewed in place: it starts again without a second greeting.
        hero.AddBuff(data);
        hero.Update(3, 0);
        // The first 3 units passed the event at 2. Adding the data again restarts the time, so the
        // next 3 pass it once more.
        hero.AddBuff(data, 7);
        hero.Update(3, 0);
        Assert.Equal(["init", "event", "event"], log);
        Assert.Equal(7, hero.GetBuffWithId(30)!.genericCounter);

        // Prolonged: what has happened doesn't happen again.
        hero.IncrementDurationOfBuff(typeof(Diary), 5);
        // With 3 of 4 gone, 5 more make the end 9. This step reaches 8.5, the next 9.5.
        hero.Update(5.5f, 0);
        Assert.True(hero.HasBuffWithId(30));
        hero.Update(1, 0);
        Assert.Equal(["init", "event", "event", "finished"], log);

        // Another class under the same id is another buff; stackable ones pile up.
        hero.AddBuff(new BuffDataCritFactor { id = 30, dur = 9 });
        hero.AddBuff(new BuffDataCrackShot { id = 30, dur = 9 });
        for (var i = 0; i < 3; i++) hero.AddBuff(new BuffDataDamageAdd { id = 30, dur = 9, isStackable = true, damageAdd = 0.5 });
        Assert.Equal(5, hero.GetBuffsCountWithId(30));
        // Rebuilds the total from the buffs: 1 plus three times 0.5 gives 2.5.
        hero.UpdateStats(0);
        Assert.Equal(2.5, hero.buffTotalEffect.damageAddFactor);

        // Spent lives end a buff early, unless it is there for good.
        hero.AddBuff(new BuffData { id = 5001, dur = 9, lifeCounter = 2 });
        hero.AddBuff(new BuffData { id = 5002, isPermenant = true, lifeCounter = 1 });
        for (var i = 0; i < 2; i++)
        {
            // Holds in the second round too, when one of two lives is spent.
            Assert.True(hero.HasBuffWithId(5001));
            hero.GetBuffWithId(5001)!.DecreaseLifeCounter();
            hero.GetBuffWithId(5002)!.DecreaseLifeCounter();
            hero.Update(0.1f, 0);
        }
        Assert.Equal((false, true), (hero.HasBuffWithId(5001), hero.HasBuffWithId(5002)));
    }

    [Fact]
    public void Counters_come_back_from_a_save_and_a_broken_one_costs_only_itself()
    {
        var hero = new Arena().Hire(HeroIds.THOUR);
        hero.AddBuff(new BuffDataResilience { id = BuffIds.Resilience, isPermenant = true }, 7);
        hero.AddBuff(new BuffDataCollectScraps { id = BuffIds.CollectScraps, isPermenant = true }, 3);
        var saved = hero.GetSaveDataGeneric();
        Assert.Equal("7", saved["BuffGeneric.Resilience"]);

        // Zeroed so that the 7 can only come from the save. The other counter keeps its 3, because
        // "many" is no number, and that failure leaves the single log entry.
        hero.GetBuffWithId(BuffIds.Resilience)!.ZeroGenericCounter();
        saved["BuffGeneric.CollectScraps"] = "many";
        hero.LoadSaveDataGeneric(saved);
        Assert.Equal((7, 3), (hero.GetBuffWithId(BuffIds.Resilience)!.genericCounter, hero.GetBuffWithId(BuffIds.CollectScraps)!.genericCounter));
        Assert.Single(hero.world.currentSim.outbox.log);
    }
}
