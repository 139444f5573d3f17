/*
 * Drives the tutorial without a screen and checks how its tracks start, wait, advance and end. A
 * track is an enum-valued property of TutorialManager that ends at FIN. Time passed to Update,
 * PressedOkay, the host's uiState and commands to the simulator push it on, while
 * UpdateTutorialStateChecks decides whether a waiting track may begin. Tests call Reset for a new
 * player or Done for one who has finished, and may then set single tracks by hand.
 */
namespace Vandrel.Simulation.Tests;

public class TutorialTests
{
    [Fact]
    public void A_fresh_game_waits_for_the_player()
    {
        var sim = TestGame.New(seed: 1).sim;
        sim.tutorial.Reset();
        Assert.True(sim.tutorial.IsPaused());
        Assert.True(sim.tutorial.IsThereTutorialCurrently());
        Assert.False(sim.tutorial.CanTotemFire());
        Assert.False(sim.tutorial.IsHeroesTabUnlocked());
        Assert.True(sim.tutorial.ShouldLootpackRewardGearForFirstBoughtHero());

        sim.tutorial.Done();
        Assert.False(sim.tutorial.IsPaused());
        Assert.False(sim.tutorial.IsThereTutorialCurrently());
        Assert.True(sim.tutorial.CanTotemFire());
        Assert.True(sim.tutorial.IsHubTabUnlocked());
    }

    [Fact]
    public void The_first_taps_lead_to_the_ring()
    {
        var sim = TestGame.New(seed: 1).sim;
        sim.tutorial.Reset();
        var taps = new Taps();
        taps.AddNewSimPos(default);
        // Half a second is too short to leave WELCOME; the next 0.6 brings the total to 1.1 and
        // moves the guide on.
        sim.tutorial.Update(0.5f, taps);
        Assert.Equal(TutorialManager.First.WELCOME, sim.tutorial.first);
        sim.tutorial.Update(0.6f, taps);
        Assert.Equal(TutorialManager.First.RING_OFFER, sim.tutorial.first);
        // RING_OFFER waits for the player's answer, which this call stands for; after it, another
        // 1.1 seconds lead to FIGHT_RING.
        sim.tutorial.NextFirstState();
        sim.tutorial.Update(1.1f, taps);
        Assert.Equal(TutorialManager.First.FIGHT_RING, sim.tutorial.first);
        Assert.False(sim.tutorial.IsPaused());
        Assert.Equal(0, sim.tutorial.missionIndex);
    }

    [Fact]
    public void A_mission_ends_with_the_last_enemy_or_tap_that_it_names()
    {
        var sim = TestGame.New().sim;
        var taps = new Taps();
        taps.AddNewSimPos(default);
        var counts = TutorialMission.CreateList().Where(static mission => mission is TutorialMissionKillEnemies or TutorialMissionTap).Select(mission =>
        {
            var count = 0;
            // A pass gives the mission one tap and one kill, and the mission counts the kind it
            // needs, so the number of passes until it is complete is its goal. The tap stays in
            // taps because nothing resets it.
            for (; !mission.IsComplete; count++)
            {
                mission.Update(sim, taps);
                mission.OnEnemyKilled(null!, null);
            }
            return count;
        });
        Assert.Equal([250, 150, 200, 250, 250, 150, 250, 75, 500, 250, 300, 500, 300], counts);
    }

    /// <summary>The 17th mission wants stage 100 and then a prestige; whoever has less starts over for nothing.</summary>
    [Theory]
    [InlineData(14, 92, null)]
    [InlineData(15, 92, 100)]
    [InlineData(16, 99, 100)]
    [InlineData(16, 100, null)]
    [InlineData(17, 92, null)]
    public void A_prestige_may_come_too_early_for_a_mission(int mission, int stage, int? wanted)
    {
        var sim = TestGame.New().sim;
        // missionIndex counts from 0, so the 17th mission is index 16. Index 15, just before it,
        // already gets the 100 at stage 92, index 14 does not, and reaching stage 100 ends it.
        sim.tutorial.missionIndex = mission;
        sim.activeWorld.activeChallenge.LoadTotWave(stage * ChallengeStandard.NUM_WAVES_PER_STAGE + 1);
        Assert.Equal(wanted, sim.tutorial.stageBeforePrestige);
    }

    [Fact]
    public void The_guides_clock_never_stands_still()
    {
        var tutorial = TestGame.New().sim.tutorial;
        // Near 1e6 neighbouring floats are 0.0625 apart, so a frame's small step would be rounded
        // or lost. The first Update has to bring the counter back to a small value; the second
        // must then add STEP to within 0.001.
        tutorial.timeCounter = 1e6f;
        tutorial.Update(TestGame.STEP, null);
        var before = tutorial.timeCounter;
        tutorial.Update(TestGame.STEP, null);
        Assert.Equal(TestGame.STEP, tutorial.timeCounter - before, 1e-3f);
    }

    [Fact]
    public void Whoever_finds_the_smithy_alone_is_not_led_there()
    {
        var sim = TestGame.New().sim;
        sim.tutorial.Reset();
        // Without hasTrinketSmith an opened smithy leaves the track unbegun; once it is owned, the
        // same call jumps straight to FIN.
        sim.tutorial.OnSmithyOpened();
        Assert.Equal(TutorialManager.TrinketSmithingUnlocked.BEFORE_BEGIN, sim.tutorial.trinketSmithingUnlocked);
        sim.trinkets.hasTrinketSmith = true;
        sim.tutorial.OnSmithyOpened();
        Assert.Equal(TutorialManager.TrinketSmithingUnlocked.FIN, sim.tutorial.trinketSmithingUnlocked);
    }

    [Fact]
    public void A_finished_track_is_reported_once()
    {
        var sim = TestGame.New(seed: 1).sim;
        sim.tutorial.Reset();
        sim.outbox.Clear();
        sim.tutorial.Prestiged();
        sim.tutorial.Prestiged();
        // The first prestige finishes two tracks, HubTab and then Prestige; the second adds no
        // event.
        Assert.Equal(["HubTab", "Prestige"], sim.outbox.events.Where(e => e.id == "TUTORIAL_STEP_COMPLETE").Select(e => e.body["name"]));
    }

    /// <summary>A new player who does what the guide says, one thing at a time.</summary>
    [Fact]
    public void The_guide_leads_to_the_first_upgraded_hero()
    {
        const float STEP = 1 / 30f;
        var host = new RestingHost(new DateTime(2026, 3, 1), new TitleData()) { frameTime = STEP };
        var sim = new Simulator(host, new Profile());
        sim.random.Reseed(3);
        sim.InitZero();
        var (tutorial, taps) = (sim.tutorial, new Taps());
        HashSet<TutorialManager.First> seen = [];
        // The cap of 27,000 frames is 900 seconds at 30 frames a second, so a guide that gets
        // stuck fails the check after the loop and does not hang.
        for (var frame = 0; tutorial.first != TutorialManager.First.FIN && frame < 30 * 900; frame++)
        {
            seen.Add(tutorial.first);
            taps.Reset();
            // A tap comes on each eighth frame, while the choices below are made once a second,
            // when the frame divides by 30.
            if (frame % 8 == 0) taps.AddNewSimPos(new(0.4f, 0, 0));
            List<UiCommand> commands = [];
            if (frame % 30 == 0)
                switch (tutorial.first)
                {
                    case TutorialManager.First.RING_OFFER: tutorial.NextFirstState(); break;
                    case TutorialManager.First.HEROES_TAB_UNLOCK or TutorialManager.First.HERO_AVAILABLE or TutorialManager.First.HERO_UPGRADE_AVAILABLE:
                        host.uiState = UiState.HEROES;
                        break;
                    case TutorialManager.First.RING_UPGRADE: commands.Add(new UiCommandUpgradeTotem()); break;
                    case TutorialManager.First.HERO_BUY_BUTTON: commands.Add(new UiCommandBuyNewHero(sim.allHeroes[0].id)); break;
                    case TutorialManager.First.ULTIMATE_SELECT: commands.Add(new UiCommandSkill(0)); break;
                    case TutorialManager.First.HERO_UPGRADE_TAB: commands.Add(new UiCommandUpgradeHero(0)); break;
                    default: host.uiState = UiState.NONE; break;
                }
            // A pause stops the simulator's time but not its commands, and the guide itself goes
            // on with the full step, so a paused step that waits for time can still end.
            sim.Update(tutorial.IsPaused() ? 0 : STEP, taps, commands);
            tutorial.Update(STEP, taps);
        }
        Assert.Equal(TutorialManager.First.FIN, tutorial.first);
        // FIN is not among the 17, because the loop ends before adding it.
        Assert.Equal(17, seen.Count);
        Assert.True(sim.worldStandard.heroes[0].xp + sim.worldStandard.heroes[0].level > 0);
    }

    /// <summary>From the first step to the last: a screen opens, the player presses okay, or time goes by.</summary>
    [Theory]
    [InlineData("modeTab", "MODE okay")]
    [InlineData("heroPrestigeReminder", "NONE okay")]
    [InlineData("riftsUnlock", "okay")]
    [InlineData("riftEffects", "RIFT_EFFECTS_INFO")]
    [InlineData("firstCharm", "CHARM_SELECTING NONE RIFT_RUN_CHARMS okay okay")]
    [InlineData("charmHub", "HUB HUB_CHARMS okay okay")]
    [InlineData("firstCharmPack", "HUB HUB_SHOP HUB_SHOP SHOP_CHARM_PACK_OPENING")]
    [InlineData("charmLevelUp", "HUB HUB_CHARMS CHARM_INFO_POPUP okay")]
    [InlineData("repeatRifts", "RIFT_SELECT_POPUP okay HUB_MODE_SETUP okay")]
    [InlineData("flashOffersUnlocked", "SHOP okay")]
    [InlineData("trinketRecycleUnlocked", "TRINKET_INFO_POPUP NONE")]
    [InlineData("missionsFinished", "okay")]
    public void Each_lesson_has_an_end(string track, string path)
    {
        var game = TestGame.New();
        var tutorial = game.sim.tutorial;
        var property = typeof(TutorialManager).GetProperty(track)!;
        // The value 1 starts the track at its first step, so the numbering of the enum's members
        // matters to the paths above.
        property.SetValue(tutorial, Enum.ToObject(property.PropertyType, 1));
        foreach (var step in path.Split(' '))
        {
            // Tested before each step, so a path that is longer than its track fails here and a
            // shorter one fails after the loop.
            Assert.NotEqual("FIN", property.GetValue(tutorial)!.ToString());
            if (step == "okay") tutorial.PressedOkay();
            else game.host.uiState = Enum.Parse<UiState>(step);
            // A name given twice keeps the same screen open for another 1.1 seconds.
            tutorial.Update(1.1f, null);
        }
        Assert.Equal("FIN", property.GetValue(tutorial)!.ToString());
    }

    /// <summary>Otherwise the ring would rest until the rift is lost.</summary>
    [Fact]
    public void The_way_to_the_artifacts_is_shown_only_where_there_is_one()
    {
        var sim = TestGame.New().sim;
        var tutorial = sim.tutorial;
        tutorial.Done();
        tutorial.mythicalArtifactsTab = TutorialManager.MythicalArtifactsTab.UNLOCKED;
        sim.artifactsManager.NumArtifactSlotsMythical = 1;
        // The rift comes first: there the unlocked track must leave the ring free, and the same
        // tutorial then stops it in the standard world.
        foreach (var (mode, canFire) in new[] { (GameMode.RIFT, true), (GameMode.STANDARD, false) })
        {
            sim.SwitchGameMode(mode);
            tutorial.Update(0.1f, null);
            tutorial.UpdateTutorialStateChecks();
            Assert.Equal(canFire, tutorial.CanTotemFire());
        }
    }

    /// <summary>His veil would cover it.</summary>
    [Fact]
    public void The_guide_waits_until_what_was_bought_has_come()
    {
        var sim = TestGame.New().sim;
        var tutorial = sim.tutorial;
        tutorial.Done();
        // After Done, this track alone is put back to its start, so that the checks can begin it
        // once the scrap no longer lies in the world.
        tutorial.flashOffersUnlocked = 0;
        sim.credits.Increment(1000);
        sim.activeWorld.drops.Add(new DropCurrency(CurrencyType.SCRAP, 5000, sim.activeWorld, false));
        tutorial.UpdateTutorialStateChecks();
        Assert.Equal(TutorialManager.FlashOffersUnlocked.BEFORE_BEGIN, tutorial.flashOffersUnlocked);
        sim.activeWorld.drops.Clear();
        tutorial.UpdateTutorialStateChecks();
        Assert.Equal(TutorialManager.FlashOffersUnlocked.OPEN_SHOP, tutorial.flashOffersUnlocked);
    }

    /// <summary>
    /// A host that lacks a single screen. Passing NONE leaves the other states present, and passing
    /// SHOP keeps the shop's lesson from beginning, which gives the skill screen's lesson its turn.
    /// </summary>
    sealed class SmallHost(UiState missing) : IHost
    {
        public DateTime? trustedNow => deviceNow;
        public DateTime deviceNow => new(2026, 3, 1);
        public float frameTime => 0;
        public TitleData titleData { get; } = new();
        public UiState uiState { get; set; }
        public bool HasScreen(UiState state) => state != missing;
        public System.Numerics.Vector3 GetFlyTarget(Drop drop) => default;
    }

    [Theory]
    [InlineData(UiState.NONE, "SHOP_TAB")]
    [InlineData(UiState.SHOP, "SKILL_SCREEN")]
    public void One_lesson_at_a_time_and_none_without_its_screen(UiState missing, string expected)
    {
        var sim = new Simulator(new SmallHost(missing), new Profile());
        sim.InitZero();
        sim.tutorial.first = TutorialManager.First.FIN;
        sim.credits.Increment(5);
        sim.worldStandard.gold.Increment(1e6);
        sim.TryBuyNewHero(HeroIds.HORATIO);
        sim.worldStandard.heroes[0].SetLevel(5, 0);
        sim.worldStandard.heroes[0].SetNumUnspentSkillPoints(5);
        sim.tutorial.UpdateTutorialStateChecks();
        // The second call would begin the other lesson too if a running one did not hold it back.
        sim.tutorial.UpdateTutorialStateChecks();
        // Folds both tracks into one word; another pair, such as both begun, shows up as text in
        // the failure.
        Assert.Equal(expected, (sim.tutorial.shopTab, sim.tutorial.skillScreen) switch
        {
            (TutorialManager.ShopTab.UNLOCKED, TutorialManager.SkillScreen.BEFORE_BEGIN) => "SHOP_TAB",
            (TutorialManager.ShopTab.BEFORE_BEGIN, TutorialManager.SkillScreen.UNLOCKED) => "SKILL_SCREEN",
            var other => other.ToString(),
        });
    }
}
