/*
 * Checks heroes end to end: the catalogue of heroes, gears and skins, then upgrading, evolving,
 * dying, casting and being stunned. A test builds an Arena, hires heroes into its world, calls
 * hero methods directly and lets time pass with arena.Wait, then compares the resulting state. No
 * state is shared between tests, as the Arena is a local variable. Order matters within a test:
 * values such as maximum health or cooldown are read before the action that changes them, and
 * stats are refreshed with UpdateStats(0) where no time should pass.
 */
namespace Vandrel.Simulation.Tests;

public sealed class HeroTests
{
    [Fact]
    public void No_hero_lacks_anything()
    {
        var sim = new Arena().sim;
        // Pins the size of the catalogue: 15 heroes with 45 gears is three gears a hero on
        // average. Adding or removing content means changing these numbers too.
        Assert.Equal((15, 45, 166), (sim.allHeroes.Count, sim.allGears.Count, sim.allSkins.Count));
        Assert.Equal(sim.allSkins.Count, sim.allSkins.Select(skin => skin.id).Distinct().Count());
        // Collects the names of the public fields in LKeys, not their values, so a nameKey or
        // descKey has to be spelt exactly like a field.
        var keys = typeof(LKeys).GetFields().Select(key => key.Name).ToHashSet();
        Assert.All(sim.allSkins.Select(skin => skin.nameKey).Concat(sim.allGears.Select(gear => gear.nameKey)), key => Assert.Contains(key, keys));
        Assert.All(sim.allHeroes, hero =>
        {
            Assert.Contains(hero.nameKey, keys);
            Assert.Contains(hero.descKey, keys);
            var nodes = hero.skillTree.branches.SelectMany(branch => branch).ToList();
            // Counts node classes, not nodes: two branches of five must hold ten different types,
            // so a class used twice in a tree gives 9 and fails. The ulti stands outside the
            // branches, which is why the gear check below appends it.
            Assert.Equal(10, nodes.Select(node => node.GetType()).Distinct().Count());
            Assert.All(sim.allGears.Where(gear => gear.belongsTo == hero), gear => Assert.Contains(gear.skillToLevelUp, nodes.Append(hero.skillTree.ulti)));
            Assert.Equal(HeroSkins.GetEvolveSkinKey(hero.id, 0), hero.equippedSkin.id);

            // Everything learnt, to the top and beyond by gear.
            var arena = new Arena();
            // A fresh Arena for each hero keeps bought gears and hired fighters from reaching the
            // next one.
            var fighter = arena.Hire(hero.id, Hero.LEVEL_CAP);
            arena.sim.boughtGears.AddRange(arena.sim.allGears.Select(gear => new Gear(gear, 5)));
            fighter.SetNumUnspentSkillPoints(1000);
            // Branch 0 is learnt from its first node to its last, then branch 1, then the ulti.
            // The loops end when CanUpgradeSkill refuses; the 1000 points have to outlast them, or
            // the check for the maximum level at the end fails.
            for (var branch = 0; branch < 2; branch++)
                for (var i = 0; i < 5; i++)
                    while (fighter.CanUpgradeSkill(branch, i)) fighter.TryUpgradeSkill(branch, i);
            while (fighter.CanUpgradeSkillUlti()) fighter.TryUpgradeSkillUlti();
            // The gears went straight into the list, so the hero must be told of them before
            // UpdateStats computes with the raised skill levels.
            fighter.OnGearsChanged();
            fighter.UpdateStats(0);
            // IsFinite also rejects NaN, so an overflow or a division of zero by zero among the
            // stacked bonuses shows up here.
            Assert.True(fighter.GetDps() > 0 && double.IsFinite(fighter.GetDps()));
            for (var branch = 0; branch < 2; branch++)
                for (var i = 0; i < 5; i++) Assert.True(fighter.HasSkillReachedMaxLevel(branch, i), $"{hero.id} {branch} {i}");
        });
    }

    [Theory]
    [InlineData(0, 0, 10)]
    [InlineData(0, 4, 65.536)]
    [InlineData(0, 5, 524.288)]
    [InlineData(1, 0, 288.0434)]
    [InlineData(90, 0, double.PositiveInfinity)]
    public void Upgrades_of_heroes_and_rings_cost_the_same(int level, int xp, double cost)
    {
        // Within level 0 each step costs 1.6 times the one before: 10 * 1.6^4 = 65.536. The last
        // step, at xp 5, costs five times as much on top: 10 * 1.6^5 * 5 = 524.288.
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.HORATIO);
        hero.SetLevel(level, xp);
        var ring = arena.Wear<TotemFire>(new TotemDataBaseFire());
        ring.SetLevel(level, xp);
        // The tolerance is relative, a millionth of the cost, because the costs differ by orders
        // of magnitude.
        Assert.Equal(cost, hero.GetUpgradeCost(true), cost * 1e-6);
        Assert.Equal(cost, ring.GetUpgradeCost(true), cost * 1e-6);
    }

    [Fact]
    public void What_a_hero_wears_and_knows_goes_on_while_the_player_upgrades()
    {
        var arena = new Arena();
        Assert.All(arena.sim.allHeroes, kind =>
        {
            kind.trinket = new([.. TrinketEffects.all.Select(effect => new TrinketEffect(effect.id))]);
            var hero = arena.Hire(kind.id, 60);
            for (var branch = 0; branch < 2; branch++)
                for (var i = 0; i < 5; i++)
                {
                    // Exactly one point is granted before each attempt, so every node gets at most
                    // one level and none is left without a point by an earlier one.
                    hero.SetNumUnspentSkillPoints(1);
                    hero.TryUpgradeSkill(branch, i);
                }
            hero.RefreshPermanentBuffs();
            arena.Wait(hero, 0.5f);
            // FindAll returns a new list, so this snapshot keeps the buffs even if Upgrade drops
            // them from hero.buffs.
            var lasting = hero.buffs.FindAll(static buff => buff.IsPermenant());
            // The trinket could account for one buff per effect; a strictly larger count shows
            // that other sources, such as the learnt skills, added some as well.
            Assert.True(lasting.Count > TrinketEffects.all.Count);
            hero.Upgrade();
            Assert.All(lasting, buff => Assert.Contains(buff, hero.buffs));
            arena.world.heroes.Clear();
        });
    }

    [Fact]
    public void An_upgrade_gives_a_wounded_hero_what_it_gained()
    {
        var hero = new Arena().Hire(HeroIds.HORATIO);
        hero.SetHealthRatio(0.5);
        for (var i = 0; i < 6; i++)
        {
            // Both values are read before the upgrade because health must rise by as much as the
            // maximum does. At 50 of 100, a maximum of 110 gives 60 health, not the 55 that
            // keeping the ratio would give.
            var (max, health) = (hero.GetHealthMax(), hero.GetHealth());
            hero.Upgrade();
            Assert.Equal(health + hero.GetHealthMax() - max, hero.GetHealth(), 6);
        }
        Assert.Equal((1, 0, 1), (hero.level, hero.xp, hero.GetNumUnspentSkillPoints()));
        // The table needs an entry for each evolve level from 0 up to and including the maximum.
        Assert.Equal(HeroDataBase.EVOLVE_LEVEL_MAX + 1, HeroDataBase.EVOLVE_COSTS.Length);
    }

    [Fact]
    public void Copies_of_a_hero_evolve_together()
    {
        var arena = new Arena();
        // Two copies with a different hero between them: the copy that did not call Evolve must
        // grow by half too, while THOUR stays at a ratio of 1.
        Hero[] team = [arena.Hire(HeroIds.HORATIO), arena.Hire(HeroIds.THOUR), arena.Hire(HeroIds.HORATIO)];
        var before = team.Select(static hero => hero.GetHealthMax()).ToArray();
        team[0].Evolve();
        foreach (var hero in team) hero.UpdateStats(0);
        Assert.Equal([1.5, 1, 1.5], team.Select((hero, i) => Math.Round(hero.GetHealthMax() / before[i], 6)));
    }

    /// <summary>Six upgrades make a level.</summary>
    [Fact]
    public void No_upgrade_is_free_after_a_free_one_or_at_the_end_of_a_level()
    {
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.HORATIO);
        // A chance of 1 takes luck out, so a false below can only come from a rule that withholds
        // the free upgrade.
        arena.world.universalBonus.freeUpgradeChance = 1;
        arena.world.gold.Increment(1e9);
        // Upgrade 1 makes the next one free, 2 uses that up, 3 grants again, 4 uses it up. After 5
        // the next one would close the level, so it is not free; 6 is paid, opens a new level and
        // grants again.
        Assert.Equal([true, false, true, false, false, true], Enumerable.Range(0, 6).Select(_ =>
        {
            arena.world.TryUpgradeHero(hero);
            return hero.nextUpgradeFree;
        }));
    }

    [Fact]
    public void Gear_waits_until_its_skill_is_within_reach()
    {
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.HORATIO, level: 20);
        var node = hero.GetSkillTree().branches[1][1];
        arena.sim.boughtGears.Add(new Gear(arena.sim.allGears.Find(gear => gear.skillToLevelUp == node)!, 2));
        hero.OnGearsChanged();
        // The gear is bought, but the node before this one in the branch is not learnt, so there
        // is no skill data yet.
        Assert.Null(hero.GetSkillData(node));
        hero.SetNumUnspentSkillPoints(1);
        hero.TryUpgradeSkill(1, 0);
        // Learning node 0 of the branch is enough: node 1 gets level 2 from the gear alone,
        // without a point of its own. Refreshing afterwards must rebuild the same 2 and not add
        // the gear again.
        Assert.Equal(2, hero.GetSkillData(node)?.level);
        hero.RefreshAllSkills();
        Assert.Equal(2, hero.GetSkillData(node)?.level);
    }

    [Fact]
    public void A_fallen_hero_rests_casts_nothing_and_comes_back()
    {
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.HORATIO);
        hero.TryActivateMainSkill();
        var cooldown = hero.GetSkillCooldowns()[0];
        hero.TakeDamage(new Damage(1e9) { isPure = true }, null, 0);
        arena.Wait(hero, 1);
        Assert.True(hero.IsDead());
        Assert.NotNull(hero.castedSkillDuringDeath);

        // What it threw before may still land.
        hero.Heal(0.5);
        hero.TryActivateMainSkill();
        Assert.False(hero.IsAlive() || hero.runningSkill != null);
        // More than a second has passed since the cooldown was read, so an equal value shows that
        // it stands still during death.
        Assert.Equal(cooldown, hero.GetSkillCooldowns()[0]);

        // One second of death is already over, so this wait stops 0.1 s before the revival and the
        // next one ends 0.1 s after it.
        arena.Wait(hero, hero.GetReviveDuration() - 1.1f);
        Assert.True(hero.IsDead());
        arena.Wait(hero, 0.2f);
        Assert.True(hero.IsIdle() && hero.HasFullHealth());
        Assert.Null(hero.castedSkillDuringDeath);
    }

    [Fact]
    public void A_cast_cools_down_only_after_its_end_and_a_stun_breaks_it()
    {
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.HORATIO);
        hero.TryActivateMainSkill();
        var max = hero.GetSkillCoolDownMax(0);
        Assert.True(hero.IsUsingSkill() && hero.IsInvulnerable());
        arena.Wait(hero, 0.5f);
        // Half a second into the cast the cooldown is still at its maximum.
        Assert.Equal(max, hero.GetSkillCooldowns()[0]);

        // The running cast keeps the hero invulnerable, as asserted above, so that buff is taken
        // off before the stun is added.
        hero.RemoveBuff(BuffIds.Invulnerability9);
        hero.AddBuff(new BuffDataStun { dur = 1 });
        arena.Wait(hero, 0.5f);
        Assert.True(hero.IsStunned() && hero.runningSkill == null);
        // The stun broke the cast at once, so about 0.5 s of cooldown has run off, give or take
        // 0.1 s.
        Assert.InRange(hero.GetSkillCooldowns()[0], max - 0.6f, max - 0.4f);
        arena.Wait(hero, 0.6f);
        Assert.False(hero.IsStunned());
        // The stun has ended after 1.1 s, so what still refuses the cast is the cooldown.
        hero.TryActivateMainSkill();
        Assert.False(hero.IsUsingSkill());
    }

    [Fact]
    public void Silence_breaks_a_cast()
    {
        var arena = new Arena();
        var hero = arena.Hire(HeroIds.HORATIO);
        hero.TryActivateMainSkill();
        arena.Wait(hero, 0.1f);
        Assert.NotNull(hero.runningSkill);
        hero.RemoveBuff(BuffIds.Invulnerability9);
        hero.AddBuff(new BuffDataSilence { dur = 1 });
        arena.Wait(hero, 0.1f);
        // The silence lasts 1 s and is still on, yet the hero is idle: it loses the cast, not its
        // freedom to act.
        Assert.True(hero.IsIdle() && hero.runningSkill == null);
    }
}
