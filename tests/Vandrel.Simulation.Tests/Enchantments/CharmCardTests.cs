/*
 * Checks how charm cards are drawn: the preview must match the pack that is opened after it, and
 * broken counters in a save must not remove the larger card stacks.
 */
namespace Vandrel.Simulation.Tests;

public class CharmCardTests
{
    [Fact]
    public void A_pack_holds_what_its_preview_showed_even_if_charms_get_complete_on_the_way()
    {
        for (var seed = 1; seed <= 5; seed++)
        {
            var sim = TestGame.New(seed: seed).sim;
            sim.aeons.Increment(1e6);
            // Leaves each charm one card short of what it needs from level 10 to 20, so a single
            // card completes it while the pack is still being handed out.
            foreach (var charm in sim.charms.allCharmEffects.Values)
                (charm.level, charm.unspendDuplicates) = (10, CharmEffectData.GetNeededDuplicateToLevelUpToTargetLevel(10, 20) - 1);
            var before = sim.charms.GetAllCharms().ConvertAll(charm => charm.unspendDuplicates);
            // Taken before the pack is opened, because opening it changes the state that the
            // preview is drawn from.
            var preview = sim.charms.GetRandomCharmDuplicatesPreview(9);
            sim.charms.OpenBigCharmPack();
            Assert.Equal(sim.charms.GetAllCharms().Select((charm, i) => before[i] + preview.Where(card => card.charmData == charm).Sum(card => card.count)),
                sim.charms.GetAllCharms().Select(charm => charm.unspendDuplicates));
        }
    }

    [Fact]
    public void Damaged_counters_of_a_save_cost_no_rare_cards()
    {
        var save = SaveText.Parse(SaveText.Write(TestGame.New().sim));
        (save.cardPackCounters, save.numCharmPacksOpened) = ([0, int.MaxValue, -5], -1);
        var sim = SaveText.Read(SaveText.Write(save), new RestingHost(DateTime.UnixEpoch, new TitleData()), new Profile());
        // Forty draws are enough for each stack size to turn up: 5, 20 and 50 must all appear.
        var steps = sim.charms.GetRandomCharmDuplicatesPreview(40).SelectMany(card => card.counts);
        Assert.Equal([5, 20, 50], steps.Distinct().Order());
    }
}
