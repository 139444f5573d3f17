/*
 * Plays a skill and a quest that exist only in these tests inside a running world. The skill is
 * put straight into a hero's tree, learned with one point and left for the world's updates to
 * cast. The quest is built from its own row, filled by real kills and then collected for its
 * reward.
 */
namespace Vandrel.Simulation.Tests;

/// <summary>What is added works without being named anywhere else.</summary>
public sealed class NewContentTests
{
    /// <summary>Sings now and then, and everybody fights better.</summary>
    sealed class SkillDataBaseYodel() : SkillActiveDataBase("YODEL", 1, 3)
    {
        public override void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers)
        {
            (data.dur, data.cooldownMax) = (1, 30);
            // The buff comes at 0.5 s of a 1 s cast, and level counts from 0, so the first upgrade
            // gives a damageAdd of 1.
            data.events = [new SkillEventBuffAllAllies { time = 0.5f, buff = new BuffDataDamageAdd { dur = 20, damageAdd = level + 1 } }];
        }

        public override void PlaySound(World world, Unit by, SkillActiveData data) { }
        protected override float GetCooldown(int level, SkillActiveData? data) => 30;
        protected override DescArg[] GetDescArgs(int level, SkillData? data) => [Percent(level + 1, 1)];
    }

    [Fact]
    public void A_skill_is_a_class_and_its_place_in_the_tree()
    {
        var arena = new Arena();
        var tree = arena.sim.GetHeroDataBase(HeroIds.HORATIO).skillTree;
        tree.branches[0][0] = new SkillDataBaseYodel();
        var (singer, friend) = (arena.Hire(HeroIds.HORATIO, level: 20), arena.Hire(HeroIds.THOUR));
        singer.IncrementNumUnspentSkillPoints(1);
        arena.sim.activeWorld.TryUpgradeSkill(singer, 0, 0);

        var harmless = EnemyFactory.CreateRegularBandit();
        // A bandit without damage cannot wear the team down during the 12 seconds.
        harmless.damage = 0;
        arena.Meet(harmless, 100);
        arena.world.activeChallenge.state = Challenge.State.ACTION;
        var before = friend.buffTotalEffect.damageAddFactor;
        for (var time = 0f; time < 12; time += TestGame.STEP) arena.world.Update(TestGame.STEP, null);
        Assert.Equal(before + 1, friend.buffTotalEffect.damageAddFactor);
        Assert.InRange(singer.GetSkillCooldowns()[singer.GetSkillCooldownIndex(typeof(SkillDataBaseYodel))], 25, 30);
    }

    [Fact]
    public void A_side_quest_is_a_row()
    {
        var game = TestGame.New();
        var (sim, world) = (game.sim, game.world);
        sim.quests.dailyQuest = new DailyQuest(new(99, goal: 2, reward: 50, 1, HeroIds.HORATIO, Deed.KillEnemy, "KILL_ENEMIES"));
        while (!sim.quests.CanCollectDailyQuest())
        {
            // The copy lets the loop go on if a death changes the enemy list.
            foreach (var enemy in world.activeChallenge.enemies.ToList()) enemy.TakeDamage(new Damage(1e9) { isPure = true }, null, 0);
            game.Step(1);
            // Ends the loop with a failure after 3600 frames if the kills do not count for the
            // quest.
            Assert.True(sim.frameCount < 60 * 60);
        }
        sim.quests.TryCollectDailyQuest(new DropPosition());
        game.Step(5);
        Assert.Equal((50, 99), (sim.aeons.amount, sim.quests.lastDailyQuest));
    }
}
