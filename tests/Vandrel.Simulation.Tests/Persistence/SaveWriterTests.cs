/*
 * Checks saves made at awkward moments: while rewards are still falling, while a bought item
 * waits, or before a victory has been paid. Each test brings a game into such a state, sends it
 * through SaveText and looks at the loaded copy. What was earned or bought must be there exactly
 * once.
 */
namespace Vandrel.Simulation.Tests;

/// <summary>A save may be made, and the game may end, at any moment.</summary>
public sealed class SaveWriterTests
{
    /// <summary>
    /// The empty profile leaves the text as the only source, and the same host keeps the clock
    /// where it was.
    /// </summary>
    static Simulator Reload(TestGame game) => SaveText.Read(SaveText.Write(game.sim), game.host, new Profile());

    [Fact]
    public void A_prestige_pays_once_and_ends_the_run_though_its_rain_still_falls()
    {
        var game = TestGame.New();
        game.Play(60);
        game.adventure.LoadTotWave(11 * 150);
        // Asked before the prestige, because the run it is worked out from ends with it.
        var mythstones = game.sim.activeWorld.GetNumMythstonesOnPrestige(false);
        game.sim.TryPrestige(isMega: false);
        // Half a second is enough to start the rain but not to finish it. The next assertion makes
        // sure of this; otherwise the test would prove nothing about unpaid rewards.
        game.Step(0.5f);
        Assert.True(mythstones > 0 && game.sim.mythstones.amount < mythstones && game.world.isRainingGlory);

        var loaded = Reload(game);
        // The loaded game has the full sum at once, with nothing left to fall.
        Assert.Equal(mythstones, loaded.mythstones.amount, 1e-6);
        Assert.Equal((1, Challenge.State.SETUP, 0), (loaded.numPrestiges, loaded.worldStandard.activeChallenge.state, loaded.worldStandard.heroes.Count));
        Assert.False(loaded.activeWorld.CanPrestigeNow());
        Assert.Equal((0, null), (loaded.worldStandard.gold.amount, loaded.worldStandard.totem));
    }

    [Fact]
    public void What_was_bought_and_still_waits_to_act_is_kept()
    {
        var game = TestGame.New();
        game.Play(60);
        game.sim.tokens.Increment(10_000);
        var item = game.world.merchantItems.Find(item => item is MerchantItemWaveClear)!;
        item.level = 0;
        game.sim.merchant.TryBuyMerchantItem(game.world.merchantItems.IndexOf(item), 2, false);
        var kept = Reload(game).worldStandard.merchantItems.Find(item => item is MerchantItemWaveClear)!;
        // Both counts matter: how many still lie in the inventory and how many the merchant has
        // left to sell.
        Assert.Equal((2, item.GetNumLeft()), (kept.numInInventory, kept.GetNumLeft()));
    }

    [Fact]
    public void An_upgrade_that_was_free_yesterday_is_free_today()
    {
        var game = TestGame.New();
        game.Play(60);
        var (hero, ring) = (game.world.heroes[0], game.world.totem!);
        hero.nextUpgradeFree = ring.nextUpgradeFree = true;
        var kept = Reload(game).worldStandard;
        Assert.Equal((0, 0), (kept.heroes[0].GetUpgradeCost(true), kept.totem!.GetUpgradeCost(true)));
    }

    [Fact]
    public void Every_skill_goes_on_cooling_down_whatever_was_learnt_first()
    {
        var game = TestGame.New();
        game.Play(60);
        var hero = game.world.heroes[0];
        hero.SetLevel(60, 0);
        hero.IncrementNumUnspentSkillPoints(60);
        for (var branch = 0; branch < 2; branch++)
        {
            for (var i = 0; i < hero.GetSkillTree().branches[branch].Length; i++) hero.TryUpgradeSkill(branch, i);
            // The second between the two branches gives their skills different times left. The
            // last assertion checks that, since equal times would hide a mix-up.
            game.Step(1);
        }
        Type[] skills = [typeof(SkillDataBaseHeHasThePower), typeof(SkillDataBaseReversedExcalibur)];
        var kept = Reload(game).worldStandard.heroes[0];
        Assert.All(skills, skill => Assert.Equal(Left(hero, skill), Left(kept, skill)));
        Assert.NotEqual(Left(hero, skills[0]), Left(hero, skills[1]));

        // Looks the place up by skill type, because the index may differ between the two heroes
        // when the skills were learnt in another order.
        static float Left(Hero hero, Type skill) => hero.GetSkillCooldowns()[hero.GetSkillCooldownIndex(skill)];
    }

    [Fact]
    public void The_time_of_a_first_victory_outlives_a_game_that_ends_before_its_reward_was_taken()
    {
        var game = TestGame.New();
        var rift = (ChallengeRift)game.sim.worldRift.activeChallenge;
        (rift.state, rift.finishingRecord) = (Challenge.State.WON, 75);
        Assert.Equal(75, ((ChallengeRift)Reload(game).worldRift.activeChallenge).finishingRecord);
    }

    [Fact]
    public void A_cursed_gate_whose_rewards_still_fall_pays_no_second_time()
    {
        var game = TestGame.New();
        game.sim.UnlockGameMode(GameMode.RIFT);
        game.sim.SwitchGameMode(GameMode.RIFT);
        game.sim.rifts.AddCursedRift(3, 4);
        var world = game.sim.worldRift;
        (world.activeChallenge = world.cursedChallenges[0]).state = Challenge.State.WON;
        // Runs the command that follows a win, which starts the rain of rewards. The save is then
        // made before the rain has ended.
        new UiCommandChallengeWinLose(isWin: true).Apply(game.sim);
        Assert.True(world.isRainingGlory);
        var loaded = Reload(game);
        // The gate must be gone from the loaded game, as it could otherwise be won again, while
        // its scraps are already paid.
        Assert.Empty(loaded.worldRift.cursedChallenges);
        Assert.True(loaded.scraps.amount > 0);
    }

    /// <summary>The account's sums outlive the game that the player ends. What they are for must be shown again.</summary>
    [Fact]
    public void The_guide_starts_over_with_the_player()
    {
        var old = TestGame.New().sim;
        old.mythstones.Decrement(5);
        old.scraps.Decrement(5);
        old.profile.stats.ResetSoft();
        // Takes over the old profile, so the new game starts with whatever that account has kept
        // after the soft reset.
        var fresh = new Simulator(old.host, old.profile);
        fresh.InitZero();
        // Read with another, empty profile: the guide's steps have to follow from the text alone.
        var tutorial = SaveText.Read(SaveText.Write(fresh), old.host, new Profile()).tutorial;
        Assert.Equal((TutorialManager.ArtifactsTab.BEFORE_BEGIN, TutorialManager.GearScreen.BEFORE_BEGIN), (tutorial.artifactsTab, tutorial.gearScreen));
    }
}
