/*
 * Covers long-term progress: milestones and their rewards, daily quests, and achievements. Quest
 * progress arrives in two ways, straight through quest.Did, or through world.Did, which gathers
 * deeds until ReportDeeds hands them to a quest. The tests change the simulator's state directly
 * and then read quests, drops or statistics back, so the order of calls inside a test matters.
 */
namespace Vandrel.Simulation.Tests;

public class MilestoneTests
{
    /// <summary>
    /// xUnit builds a new instance for each test case, so changes to this simulator do not leak
    /// from one test into another.
    /// </summary>
    readonly Simulator sim = TestGame.New(seed: 1).sim;

    [Fact]
    public void Every_world_has_its_milestones()
    {
        var stages = sim.worldStandard.unlocks;
        Assert.Equal((163, 30, 120), (stages.Count, sim.worldCrusade.unlocks.Count, sim.worldRift.unlocks.Count));
        // The list must already stand in rising order of required amount, since it is compared
        // with its own sorted copy.
        Assert.Equal(stages.Select(unlock => unlock.GetReqAmount()).Order(), stages.Select(unlock => unlock.GetReqAmount()));
        Assert.Equal((6, 3200), (stages[0].GetReqInt(), stages[^1].GetReqInt()));
        Assert.Equal(UnlockIds.PRESTIGE, Assert.Single(stages, unlock => unlock.isHidden).id);

        // Two milestones of one number would share their line in the save.
        var all = sim.allWorlds.SelectMany(world => world.unlocks).Concat(sim.oldUnlocks).ToList();
        Assert.Equal(all.Count, all.DistinctBy(unlock => unlock.id).Count());
        Assert.Equal(15, sim.runes.rewardedRunes.Count);
        Assert.All(sim.runes.rewardedRunes, rune => Assert.Equal(0, rune.lootpackChance));
    }

    [Fact]
    public void A_reward_is_given_once()
    {
        var unlock = sim.GetUnlock(UnlockIds.TRINKET_SLOT_01);
        unlock.GiveReward(sim);
        unlock.GiveReward(sim);
        Assert.Equal(3, sim.trinkets.numTrinketSlots);
    }

    [Theory]
    [InlineData(100, 30)]
    [InlineData(12.7, 12)]
    [InlineData(0.5, 0)]
    public void Drops_carry_the_whole_amount(double amount, int count)
    {
        var world = sim.activeWorld;
        world.drops.Clear();
        // 12.7 falls as 12 drops that still add up to 12.7, 100 falls as 30 drops, and 0.5 gives
        // none.
        new UnlockRewardCurrency(CurrencyType.GEM, amount).Give(sim, world);
        Assert.Equal(count, world.drops.Count);
        if (count > 0) Assert.Equal(amount, world.drops.OfType<DropCurrency>().Sum(drop => drop.amount), 6);
    }

    [Fact]
    public void Daily_quests_count_their_own_event_up_to_the_goal()
    {
        var quest = DailyQuest.Create(1)!;
        quest.Did(Deed.KillEnemy, 995);
        quest.Did(Deed.PassStage, 3);
        Assert.Equal(995, quest.progress);
        // The three passed stages left this quest at 995; ten more kills would make 1005, but
        // progress stops at the goal.
        quest.Did(Deed.KillEnemy, 10);
        Assert.Equal(quest.goal, quest.progress);
        Assert.Null(DailyQuest.Create(-1));
    }

    [Theory]
    [InlineData(10, Deed.BellylarfAnger, 2.5f, 2, 3)]
    [InlineData(9, Deed.HiltDodge, 3, 1, 1)]
    [InlineData(25, Deed.StunEnemy, 3, 3, 3)]
    public void Deeds_count_by_the_whole_and_some_once_per_step(int id, Deed deed, float amount, int first, int second)
    {
        var (quest, world) = (DailyQuest.Create(id)!, sim.activeWorld);
        world.Did(deed, amount);
        // With 2.5 the first report hands over 2 and the world keeps 0.5; another 0.5 completes a
        // whole, so the second report gives 3. HiltDodge counts 1 for an amount of 3.
        world.ReportDeeds(quest);
        Assert.Equal(first, quest.progress);
        if (amount % 1 != 0) world.Did(deed, 0.5f);
        world.ReportDeeds(quest);
        Assert.Equal(second, quest.progress);
        world.Did(deed, 5);
        // The five new deeds are thrown away before they are reported, so the quest stays where it
        // was.
        world.ResetDailyQuestProgress();
        world.ReportDeeds(quest);
        Assert.Equal(second, quest.progress);
    }

    [Fact]
    public void The_next_daily_quest_is_another_task()
    {
        sim.quests.lastDailyQuest = 4;
        sim.quests.dailyQuestsAppearedCount = 3;
        var ids = DailyQuest.GetAllAvailable(sim).Select(quest => quest.id).ToList();
        Assert.Contains(3, ids);
        Assert.DoesNotContain(1, ids);
        Assert.DoesNotContain(4, ids);

        sim.quests.dailyQuestsAppearedCount = 4;
        Assert.All(DailyQuest.GetAllAvailable(sim), quest => Assert.True(quest.goal >= 100));
    }

    [Fact]
    public void Skipping_quests_gets_dearer_until_one_is_done()
    {
        sim.credits.Increment(1000);
        sim.quests.dailyQuest = DailyQuest.Create(1);
        List<double> costs = [];
        for (var i = 0; i < 5; i++)
        {
            // The cost is read before the skip, so the list starts at the base of 15 and shows 30
            // twice, where it stops rising.
            costs.Add(sim.quests.GetSkipDailyCost());
            sim.quests.SkipDailyQuest();
        }
        Assert.Equal([15, 20, 25, 30, 30], costs);
        sim.quests.dailyQuest!.progress = sim.quests.dailyQuest.goal;
        sim.quests.TryCollectDailyQuest(new DropPosition());
        Assert.Equal(15, sim.quests.GetSkipDailyCost());
    }

    [Fact]
    public void Achievements_come_with_their_counters()
    {
        var stats = sim.profile.stats;
        for (var i = 0; i < 1999; i++) stats.OnTap();
        Assert.False(stats.GetAchievement("TAP_1"));
        stats.OnTap();
        Assert.True(stats.GetAchievement("TAP_1"));

        foreach (var hero in sim.allHeroes.Take(10)) hero.evolveLevel = 6;
        stats.OnHeroEvolve(sim.allHeroes);
        Assert.True(stats.GetAchievement("EVOLVE_6"));
        Assert.False(stats.GetAchievement("EVOLVE_ALL_1"));
        // The least evolved hero decides: this one held back EVOLVE_ALL_1, and at 3 it brings
        // EVOLVE_ALL_3 but not 4, although ten others stand at 6.
        sim.allHeroes[10].evolveLevel = 3;
        stats.OnHeroEvolve(sim.allHeroes);
        Assert.Equal((true, false), (stats.GetAchievement("EVOLVE_ALL_3"), stats.GetAchievement("EVOLVE_ALL_4")));
        Assert.Equal(47, stats.GetAchievementsDict().Count());
    }
}
