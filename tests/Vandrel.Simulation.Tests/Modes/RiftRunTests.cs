/*
 * Plays whole rifts and checks that they can be won, saved, resumed and rewarded, for normal gates
 * and cursed ones. Veteran makes a player with a chosen progress, Enter puts a team into a gate,
 * and Run updates the rift's world until the time is up or the fight is decided. Tests of saving
 * write the simulator to text, read it back with a fresh profile and compare or go on playing.
 * Others set a state or the host's clock directly to reach a moment that would take hours to play.
 */
namespace Vandrel.Simulation.Tests;

public class RiftRunTests
{
    /// <summary>A player who has come far: every charm at its top, everything beaten up to a gate.</summary>
    static Simulator Veteran(int beaten, bool isStrong = true)
    {
        var sim = TestGame.New(seed: 5).sim;
        sim.UnlockGameMode(GameMode.RIFT);
        sim.SwitchGameMode(GameMode.RIFT);
        foreach (var charm in sim.charms.allCharmEffects.Values) charm.level = isStrong ? 19 : 0;
        // A gate counts as beaten once its reward is collected. The index of the latest one is
        // cached and must be computed again after these flags are set.
        foreach (var rift in sim.worldRift.allChallenges.Take(beaten)) ((ChallengeRift)rift).unlock!.isCollected = true;
        sim.worldRift.CacheLatestBeatenRiftChallengeIndex();
        sim.rifts.riftDiscoveryIndex = sim.rifts.maxRiftDiscoveryIndex;
        // Comes last, once the charm levels and the unlocks are in place.
        sim.UpdateUniversalTotalBonus();
        return sim;
    }

    /// <summary>
    /// Opens the gate directly, without asking whether the player could enter it. The heroes are
    /// listed twice so that a team starting near the end goes on with the first ones.
    /// </summary>
    static ChallengeRift Enter(Simulator sim, Challenge challenge, int firstHero = 0)
    {
        sim.worldRift.activeChallenge = challenge;
        sim.TrySetupChallenge(GameMode.RIFT, null, [.. sim.allHeroes.Concat(sim.allHeroes).Skip(firstHero).Take(challenge.numHeroesMax)]);
        return (ChallengeRift)challenge;
    }

    static void Run(Simulator sim, float seconds, float step = 0.1f)
    {
        // Ends early when the rift is won or lost, so a caller can pass a generous time and then
        // look at the state.
        for (var time = 0f; time < seconds && sim.worldRift.activeChallenge.state == Challenge.State.ACTION; time += step)
        {
            sim.worldRift.Update(step, null);
            // Nobody reads the output here, so it is emptied at every step instead of growing
            // through a long fight.
            sim.ClearOutput();
        }
    }

    /// <summary>
    /// 24 sets of five rifts make up all 120.
    /// </summary>
    public static TheoryData<int> Sets => [.. Enumerable.Range(0, 24)];

    /// <summary>Not by every team: odd rules want others.</summary>
    [Theory, MemberData(nameof(Sets))]
    public void Every_rift_ends_and_can_be_won(int set)
    {
        // Set 2 covers the indexes 10 to 14. Any stops at the first team that wins, so the
        // remaining teams are tried only where a rift is hard.
        for (var i = 5 * set; i < 5 * set + 5; i++)
            Assert.True(Enumerable.Range(0, 15).Any(first => Wins(i, first)), $"Nobody wins rift {10 * (i + 1)}");
    }

    /// <summary>
    /// Plays one rift with one team. Its assertions hold for lost fights too: a rift that doesn't
    /// end by itself fails the test at once, whichever team is in it.
    /// </summary>
    static bool Wins(int index, int firstHero)
    {
        // As many gates are beaten as lie before this one, so the player stands right in front of
        // it.
        var sim = Veteran(index);
        var rift = Enter(sim, sim.worldRift.allChallenges[index], firstHero);
        sim.worldRift.gold.SetAmountForLoading(1e200);
        // The upgrades go round the team, so that the heroes grow evenly. The gold is set far
        // beyond their cost.
        for (var upgrades = 0; upgrades < 1000; upgrades++) sim.activeWorld.TryUpgradeHeroWithIndex(upgrades % sim.worldRift.heroes.Count);
        rift.draft.pickRandomCharms = true;
        // Twice the rift's own duration, which it must not outlast.
        Run(sim, rift.dur * 2);
        Assert.NotEqual(Challenge.State.ACTION, rift.state);
        Assert.NotEmpty(rift.activeCharmEffects);
        return rift.state == Challenge.State.WON;
    }

    [Fact]
    public void The_table_holds_its_extremes()
    {
        // Pins the first and the last gate, so a change to the table or to its formula shows at
        // one end or the other.
        var rifts = TestGame.New().sim.worldRift.allChallenges.ConvertAll(rift => (ChallengeRift)rift);
        Assert.Equal((78, 0.2, 25, 300f, 9),
            (rifts[0].baseEnemyPower, rifts[0].incEnemyPowerPerWave, rifts[0].targetTotWaveNo, rifts[0].riftData.setup.duration, rifts[0].riftPointReward));
        // Rounded, as these values aren't whole and would otherwise have to match to the last
        // digit.
        Assert.Equal((615.198, 0.1232, 314070), (Math.Round(rifts[119].baseEnemyPower, 3), Math.Round(rifts[119].incEnemyPowerPerWave, 6),
            Math.Round(rifts[119].riftPointReward)));
        Assert.Equal(120, rifts.Count);
    }

    [Fact]
    public void An_old_save_of_an_open_victory_page_gets_its_time_from_the_clock()
    {
        var sim = Veteran(0);
        var rift = Enter(sim, sim.worldRift.allChallenges[0]);
        (rift.state, rift.timeCounter) = (Challenge.State.WON, 45);
        // Infinity means that no record was set, although the rift is won. Reading the save must
        // then take the 45 seconds from timeCounter.
        Assert.Equal(double.PositiveInfinity, rift.finishingRecord);
        var again = SaveText.Read(SaveText.Write(sim), new RestingHost(default, new TitleData()), new Profile()).worldRift.activeChallenge;
        Assert.Equal((Challenge.State.WON, 45), (again.state, ((ChallengeRift)again).finishingRecord));
    }

    [Fact]
    public void A_rift_goes_on_where_it_was_closed()
    {
        var sim = Veteran(25);
        sim.rifts.currentCurses.AddRange([CurseIds.MoltenGold, CurseIds.DezZeal, CurseIds.GhostlyHeroes]);
        sim.rifts.AddCursedRift(3, 4);
        var rift = Enter(sim, sim.worldRift.cursedChallenges[0]);
        Run(sim, 60);
        // Two claimed charms give the save something to restore besides the curses.
        for (var i = 0; i < 2; i++)
        {
            rift.draft.TryToPickNextCharmEffects();
            rift.draft.TryToClaimCharm(1);
        }
        Run(sim, 20);
        // The save is made while a draft is open, which is harder to resume than a quiet moment.
        rift.draft.TryToPickNextCharmEffects();
        sim.PrepareForCloseAndSave();
        var text = SaveText.Write(sim);

        // A new host and profile make sure that everything compared below comes from the text.
        var again = SaveText.Read(text, TestGame.New().host, new Profile());
        var same = (ChallengeRift)again.worldRift.activeChallenge;
        Assert.Equal(Tell(rift), Tell(same));
        // Two rifts that are both empty would also be equal, so this shows that there was
        // something to lose.
        Assert.True(same.charmBuffs.Count == 2 && same.curseBuffs.Count == 3 && same.totWave > 10 && same.enemies.Count > 0);
        // Asking again must offer the same charms as before the save, or closing the game would be
        // a way to draw new ones.
        same.draft.TryToPickNextCharmEffects();
        Assert.Equal(rift.draft.nextCharmDraftEffects!.Select(charm => charm.id), same.draft.nextCharmDraftEffects!.Select(charm => charm.id));

        // Puts the state that must survive into one string, so that a failure shows the differing
        // value in its place.
        static string Tell(ChallengeRift rift) =>
            string.Join(' ', rift.id, rift.IsCursed, rift.state, rift.totWave, rift.draft.numCharmSelection, rift.draft.charmSelectionAddTimer,
            rift.curseProgress, rift.curseSpawnIndex, rift.timeCounter,
            string.Join(' ', rift.allEnchantments.Select(e => $"{e.enchantmentData.id}/{e.enchantmentData.level}/{e.progress}")));
    }

    [Fact]
    public void Books_that_fell_before_a_restart_dont_fall_again()
    {
        var sim = Veteran(0);
        var rift = Enter(sim, sim.worldRift.allChallenges[0]);
        var before = GetPoints(sim);
        rift.AddCharmEffect(sim.charms.allCharmEffects[CharmIds.QuickStudy]);
        // Long enough for the charm to give its points, which the first assertion confirms before
        // the save is made.
        Run(sim, 6);
        // Both times.
        Assert.Equal(before + 18, GetPoints(sim));
        sim = SaveText.Read(SaveText.Write(sim), new RestingHost(default, new TitleData()), new Profile());
        // As long again after the restart. Points that were already given must not be given a
        // second time.
        Run(sim, 6);
        Assert.Equal(before + 18, GetPoints(sim));

        static int GetPoints(Simulator sim) => sim.worldRift.heroes.Sum(hero => hero.GetNumUnspentSkillPoints());
    }

    /// <summary>Without its clock, the next draft is due while the save is read.</summary>
    [Fact]
    public void The_merchant_picks_charms_while_the_player_is_elsewhere()
    {
        var sim = Veteran(25);
        Enter(sim, sim.worldRift.allChallenges[0]).draft.pickRandomCharms = true;
        // The rift is left running in the background, so the pick has to happen without its being
        // the active mode.
        sim.SwitchGameMode(GameMode.STANDARD);
        var save = SaveText.Parse(SaveText.Write(sim));
        // The save is taken apart, robbed of its timers and written again, which makes a draft due
        // at once.
        save.worldsCharmSelectionTimers.Clear();
        var again = SaveText.Read(SaveText.Write(save), TestGame.New().host, new Profile());
        Assert.Single(((ChallengeRift)again.worldRift.activeChallenge).activeCharmEffects);
    }

    [Fact]
    public void What_cant_be_costs_its_entry_only()
    {
        var sim = Veteran(25, isStrong: false);
        var draft = Enter(sim, sim.worldRift.allChallenges[0]).draft;
        draft.TryToPickNextCharmEffects();
        draft.TryToClaimCharm(0);
        sim.worldRift.activeChallenge.LoadTotWave(5);
        var save = SaveText.Write(sim);
        var known = ((ChallengeRift)sim.worldRift.activeChallenge).activeCharmEffects[0].id;
        // Replace does nothing when it doesn't find its text, so this makes sure that the damage
        // to the charms is really done.
        Assert.Contains($"\"worldsActiveCharms\":{{\"RIFT\":[{known}]}}", save);
        // 777 and 5555 are ids that nothing has, while 1004 is a known one. The levels are far
        // outside their range in both directions.
        var damaged = save.Replace($"\"worldsActiveCharms\":{{\"RIFT\":[{known}]}}", $"\"worldsActiveCharms\":{{\"RIFT\":[777,{known},5555,1004]}}")
            .Replace("\"worldsCurseLevels\":{\"RIFT\":[]}", "\"worldsCurseLevels\":{\"RIFT\":[3,-2000000000]}")
            .Replace("\"cursedIds\":[]", "\"cursedIds\":[20,77]").Replace("\"cursedLevs\":[]", "\"cursedLevs\":[-5,1000000]");
        var again = SaveText.Read(damaged, TestGame.New().host, new Profile());
        var rift = (ChallengeRift)again.worldRift.activeChallenge;
        // The unknown ids are gone, and those around them keep their order.
        Assert.Equal([known, 1004], rift.allEnchantments.Select(enchantment => enchantment.enchantmentData.id));
        // Of the two gates only 20 exists, and its level of -5 doesn't cost it its place.
        Assert.Single(again.worldRift.cursedChallenges);
        // The bad levels must also do no harm once the fight goes on.
        Run(again, 30);
        Assert.Contains("77", SaveText.Write(again));
    }

    [Fact]
    public void Cursed_gates_come_every_four_hours_until_their_places_are_taken()
    {
        var game = TestGame.New();
        var sim = game.sim;
        sim.UnlockGameMode(GameMode.RIFT);
        foreach (var rift in sim.worldRift.allChallenges.Take(21)) ((ChallengeRift)rift).unlock!.isCollected = true;
        sim.worldRift.CacheLatestBeatenRiftChallengeIndex();
        sim.rifts.riftDiscoveryIndex = 4;
        // Starts the four hours now, so the first step may not bring a gate yet.
        sim.rifts.lastAddedCurseChallengeTime = game.host.deviceNow;
        game.Step(0.1f);
        Assert.Empty(sim.worldRift.cursedChallenges);
        game.host.deviceNow = game.host.deviceNow.AddHours(9);
        game.Step(0.1f);
        // Nine hours hold two full spans of four, so two gates come at once. The hour left over
        // counts towards the next, which is why three hours remain.
        Assert.Equal((2, 1), (sim.worldRift.cursedChallenges.Count, sim.rifts.currentCurses.Count));
        Assert.Equal(3 * 3600, sim.rifts.GetSecondsUntilNextCursedRift(), 1.0);
        game.host.deviceNow = game.host.deviceNow.AddDays(30);
        game.Step(0.1f);
        // Thirty days would be enough for 180 gates, but there are four places. The ids must
        // differ, so no gate is there twice.
        Assert.Equal(4, sim.worldRift.cursedChallenges.Select(rift => ((ChallengeRift)rift).id).Distinct().Count());
    }

    /// <summary>Whether its reward rains down or waits for the next step.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void A_beaten_rift_opens_its_place_for_a_cursed_gate_at_once(int number)
    {
        var sim = Veteran(number - 1);
        // Veteran sets the flags directly, so the places have to be counted once before they can
        // serve as a comparison.
        sim.rifts.RecalculateUnlockedCursedRiftSlots();
        var before = sim.rifts.cursedRiftSlots.slotCount;
        // The fight is skipped. Only what follows the victory matters here.
        Enter(sim, sim.worldRift.allChallenges[number - 1]).state = Challenge.State.WON;
        sim.worldRift.OnChallengeUiConfirmWin();
        sim.Update(0.1f, null);
        Assert.Equal(before + 1, sim.rifts.cursedRiftSlots.slotCount);
    }

    /// <summary>Also if no reward was collected while the clock was known.</summary>
    [Fact]
    public void Half_a_day_of_rest_pays_half_the_bonus()
    {
        var game = TestGame.New();
        game.sim.rifts.numRiftQuestsCompleted = 1;
        // This step shows the game the clock before it is moved, so the twelve hours have a known
        // beginning.
        game.Step(0.1f);
        game.host.deviceNow = game.host.deviceNow.AddHours(12);
        Assert.Equal(game.sim.rifts.GetRiftRestBonusPerDay() / 2, game.sim.rifts.GetCurrentRiftQuestRestReward(), 1.0);
    }

    [Fact]
    public void Curses_grow_in_turn_and_the_won_gate_pays_once()
    {
        var sim = Veteran(25);
        sim.rifts.currentCurses.AddRange([CurseIds.HeavyLimbs, CurseIds.GhostlyHeroes, CurseIds.StunHero]);
        sim.rifts.AddCursedRift(4, 4);
        // Keeps new cursed gates away, since one arriving during the long run would spoil the
        // count at the end.
        sim.rifts.lastAddedCurseChallengeTime = DateTime.MaxValue;
        var rift = Enter(sim, sim.worldRift.cursedChallenges[0]);
        Assert.Equal([0, 0, 0], rift.activeCurseEffects.Select(curse => curse.level));
        for (var i = 0; i < 2; i++)
        {
            // A full bar makes one curse grow at the next update and starts again from there, so
            // it is filled by hand for each round.
            rift.curseProgress = 1;
            rift.Update(0.01f, 0.01f);
        }
        // Two rounds raised two different curses by one level each, instead of the same one twice.
        Assert.Equal([1, 0, 1], rift.activeCurseEffects.Select(curse => curse.level));
        Run(sim, rift.dur);
        Assert.Equal(Challenge.State.WON, rift.state);
        // Earlier requests are cleared, so that shouldSave below can come only from the victory.
        sim.ClearSaveRequests();
        // Ten seconds on the victory page must not count the win again at every update.
        for (var i = 0; i < 100; i++) sim.worldRift.Update(0.1f, null);
        Assert.Equal((1, true), (sim.profile.stats.numCursedRiftWon, sim.worldRift.shouldSave));
        sim.worldRift.OnChallengeUiConfirmWin();
        // Somebody looks into the camp while the reward still rains.
        sim.SwitchGameMode(GameMode.STANDARD);
        for (var i = 0; i < 50; i++) sim.Update(0.1f, null);
        sim.SwitchGameMode(GameMode.RIFT);
        for (var i = 0; i < 200; i++) sim.Update(0.1f, null);
        Assert.Equal((Challenge.State.SETUP, 0), (sim.worldRift.activeChallenge.state, sim.worldRift.heroes.Count));
        // The reward is paid once although the mode was changed while it was raining, and the
        // beaten gate has left the list.
        Assert.Equal((48, 1, 0), (sim.scraps.amount, sim.rifts.cursedGatesBeaten, sim.worldRift.cursedChallenges.Count));
        // One of the three curses goes with the beaten gate.
        Assert.Equal(2, sim.rifts.currentCurses.Count);
    }

    [Fact]
    public void A_lifted_curse_comes_back_when_it_is_its_turn()
    {
        var sim = Veteran(25);
        sim.rifts.currentCurses.Add(CurseIds.HeavyLimbs);
        sim.rifts.AddCursedRift(4, 4);
        var rift = Enter(sim, sim.worldRift.cursedChallenges[0]);
        var curse = rift.curseBuffs.Single();
        // The curse's own bar works against it: when full, it takes a level away. From level 0
        // that leads to -1, where the curse rests but stays in the list.
        curse.AddProgress(1);
        rift.Update(0.01f, 0.01f);
        Assert.Equal((-1, EnchantmentBuffState.INACTIVE), (curse.enchantmentData.level, curse.state));
        // The rift's bar works the other way and raises the curse whose turn it is, here from -1
        // back to 0.
        rift.curseProgress = 1;
        rift.Update(0.01f, 0.01f);
        Assert.Equal((0, EnchantmentBuffState.ACTIVE), (curse.enchantmentData.level, curse.state));
    }

    /// <summary>The borders themselves belong to the harder side.</summary>
    [Theory]
    [InlineData(601, RiftDifficulty.TRIVIAL)]
    [InlineData(600, RiftDifficulty.EASY)]
    [InlineData(1, RiftDifficulty.HARD)]
    [InlineData(0.002, RiftDifficulty.IMPOSSIBLE)]
    [InlineData(double.NaN, RiftDifficulty.IMPOSSIBLE)]
    public void A_difficulty_comes_from_the_heroes_power(double power, RiftDifficulty expected) => Assert.Equal(expected, RiftUtility.GetDifficulty(power));

    [Fact]
    public void Gates_get_harder_and_heroes_grow_into_them()
    {
        // Neither has beaten a gate, so the two differ only in the levels of their charms.
        var (beginner, veteran) = (Veteran(0, isStrong: false), Veteran(0));
        RiftDifficulty Judge(Simulator sim, int rift) => RiftUtility.GetDifficulty(sim, (ChallengeRift)sim.worldRift.allChallenges[rift]);
        // The comparison relies on the order of the enum, in which a harder level is greater.
        Assert.True(Judge(beginner, 119) > Judge(beginner, 0));
        Assert.True(Judge(veteran, 30) < Judge(beginner, 30));
    }
}
