/*
 * Puts the simulator into a state deep in the game and plays the rifts from there. Veteran writes
 * fields directly, which Player itself doesn't do; after that the tests go on through touches and
 * keys, apart from some more preparation for the cursed gate. One test wins three gates after a
 * prestige, the other follows the curses through a run and then upgrades a charm.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>The late game, played with one finger.</summary>
public sealed class RiftPlaythroughTests
{
    /// <summary>Months of play are over, but nobody has heard of the rifts yet.</summary>
    static Player Veteran(int seed)
    {
        Player player = new(seed);
        var sim = player.sim;
        var world = sim.worldStandard;
        // Done comes first, and the zeros after it open the lessons on rifts and charms again.
        sim.tutorial.Done();
        sim.tutorial.riftsUnlock = 0;
        sim.tutorial.riftEffects = 0;
        sim.tutorial.firstCharm = 0;
        sim.tutorial.charmHub = 0;
        sim.tutorial.firstCharmPack = 0;
        sim.tutorial.charmLevelUp = 0;
        sim.tutorial.aeonDust = 0;
        sim.tutorial.repeatRifts = 0;
        sim.tutorial.cursedGates = 0;
        sim.UnlockAllHeroes();
        foreach (var totem in sim.allTotems) sim.UnlockTotem(totem.id);
        foreach (var hero in sim.allHeroes) hero.evolveLevel = 6;
        sim.mythstones.Increment(1e9);
        sim.scraps.Increment(5000);
        // Waves are counted through all stages, so stage 705 begins at 705 times the waves of a
        // stage. maxStageReached and the gifts below use the same 705 and have to move with it.
        world.activeChallenge.LoadTotWave(705 * ChallengeStandard.NUM_WAVES_PER_STAGE);
        world.maxStageReached = 705;
        foreach (var unlock in world.unlocks.Where(static unlock => unlock.GetReqInt() <= 705)) unlock.isCollected = true;
        sim.UpdateUniversalTotalBonus();
        return player;
    }

    [Fact]
    public void A_first_prestige_at_stage_700_opens_the_gates()
    {
        using var player = Veteran(11);
        var (sim, ui) = (player.sim, player.ui);
        player.WaitFor(UiState.NONE);
        player.Press("tabBarButtons[1]");
        player.Press("panelMode.buttonPrestige");
        player.Press("panel.buttonPrestige");
        player.PlayUntil("the gates are open", () => sim.worldRift.IsModeUnlocked(), 300);

        for (var won = 0; won < 3;)
            if (player.PlayRift()) won++;
        Assert.Equal(3, sim.profile.stats.numRiftWon);
        TestContext.Current.TestOutputHelper!.WriteLine(string.Join('\n', player.Diary));
    }

    [Fact]
    public void Behind_a_cursed_gate()
    {
        using var player = Veteran(12);
        var (sim, ui) = (player.sim, player.ui);
        // Closes the lessons that Veteran opened again, so that of those the one about cursed
        // gates alone is left to come.
        sim.tutorial.Done();
        sim.tutorial.cursedGates = 0;
        sim.UnlockGameMode(GameMode.RIFT);
        foreach (var beaten in sim.worldRift.allChallenges.Take(21).Cast<ChallengeRift>()) beaten.unlock!.isCollected = true;
        // isCollected was written directly, so the cached index has to be worked out again.
        sim.worldRift.CacheLatestBeatenRiftChallengeIndex();
        sim.rifts.riftDiscoveryIndex = 4;
        sim.rifts.riftQuestDustCollected = sim.rifts.GetRiftQuestDustRequired();
        foreach (var charm in sim.charms.GetAllCharms()) sim.charms.AddCharmCard(charm.id, 40);
        player.WaitUntil("a cursed gate has come", () => sim.rifts.GetCursedRiftChallenges().Count > 0, 30);

        // Read before OpenGate, which already presses buttonCollectRiftReward when it sees it;
        // read later, the gain could be missed.
        var aeons = sim.aeons.GetAmount();
        player.OpenGate();
        player.WaitUntil("the dust was paid", () => sim.aeons.GetAmount() > aeons);
        while (sim.tutorial.cursedGates != TutorialManager.CursedGates.FIN) player.DoWhatTheGuideSays();
        player.Press("riftOptionWidgets[0].gameButton");
        player.Press("buttonSelect");
        player.WaitFor(UiState.HUB_MODE_SETUP);
        Assert.True(sim.worldRift.IsActiveChallengeCursed());

        var rift = (ChallengeRift)sim.worldRift.activeChallenge;
        // A level of -1 means that no frame was seen yet, so the first sum counts neither as
        // growth nor as lifting.
        int grown = 0, lifted = 0, level = -1;
        player.played += () =>
        {
            // Adding 1 makes a curse of level 0 count: curses of level 0 and 2 give 1 + 3 = 4, and
            // losing the first gives 3.
            var now = rift.activeCurseEffects.Sum(static curse => curse.level + 1);
            if (now > level && level >= 0) grown++;
            if (now < level) lifted++;
            level = now;
        };
        player.PlayRift();
        Assert.True(grown > 0 && lifted > 0, $"{grown} grew, {lifted} were lifted");

        player.WaitFor(UiState.HUB);
        player.Press("buttonCharms");
        var card = sim.charms.GetAllCharms()[0];
        player.Press(ui.Get<HubCharmsScreen>().panel.charmCards[card.id].button);
        player.Press("upgradeButton");
        player.WaitUntil("the card has grown", () => card.level == 1);
    }
}
