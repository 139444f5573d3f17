/*
 * Checks that a command sent twice in the same update has the effect of one, and that a failing
 * command doesn't block the rest of the queue. Each entry of the dictionary first brings a new
 * game into a state where its command can work, then returns that command. Do sends it a given
 * number of times and sums the game up as text, and the theory compares the texts for one, two and
 * zero times.
 */
using System.Numerics;

namespace Vandrel.Simulation.Tests;

public sealed class CommandTests
{
    static readonly DropPosition here = new() { startPos = Vector3.Zero, endPos = Vector3.Zero, invPos = Vector3.Zero };

    /// <summary>Each makes its command possible once.</summary>
    static readonly Dictionary<string, Func<Simulator, UiCommand>> commands = new()
    {
        ["hire"] = sim => new UiCommandBuyNewHero(HeroIds.HORATIO),
        ["open a free chest"] = sim => new UiCommandOpenLootpack(sim.chests.lootpacks[0]),
        ["collect offline gold"] = sim =>
        {
            sim.activeWorld.offlineGold = 1000;
            return new UiCommandCollectOfflineEarnings();
        },
        ["collect a mine"] = sim =>
        {
            sim.mines.UnlockMineScrap();
            return new UiCommandCollectMine(sim.mines.mineScrap, here);
        },
        ["collect a milestone"] = sim =>
        {
            sim.worldStandard.maxStageReached = 40;
            return new UiCommandUnlockCollectReward(sim.worldStandard.unlocks.Find(unlock => unlock.DoesRewardCurrency())!);
        },
        ["collect a quest"] = sim =>
        {
            sim.quests.dailyQuest = DailyQuest.Create(1)!;
            sim.quests.dailyQuest.progress = sim.quests.dailyQuest.goal;
            return new UiCommandCollectDailyQuest(here);
        },
        ["collect an achievement"] = sim =>
        {
            sim.profile.stats.OnPrestige(1000);
            return new UiCommandCollectAchievement("PRESTIGE_1", here);
        },
        ["collect from a dragon"] = sim =>
        {
            sim.video = new Video(CurrencyType.GEM, 10) { isWatched = true };
            return new UiCommandAdCollect();
        },
        ["prestige"] = sim =>
        {
            sim.numPrestiges = 3;
            sim.activeWorld.activeChallenge.LoadTotWave(1000);
            return new UiCommandPrestige(true);
        },
        ["confirm a victory"] = sim =>
        {
            sim.SwitchGameMode(GameMode.CRUSADE);
            sim.activeWorld.activeChallenge.state = Challenge.State.WON;
            return new UiCommandChallengeWinLose(true);
        },
        ["take a free flash offer"] = sim =>
        {
            sim.offers.flashOfferBundle = FlashOfferFactory.CreateRandomBundle(sim, sim.host.deviceNow, sim.host.deviceNow, false);
            // The bundle is random, so a free offer is put in front, where the command below picks
            // it up by index 0.
            sim.offers.flashOfferBundle.adventureOffers.Insert(0, new FlashOffer { type = FlashOffer.Type.SCRAP, costType = FlashOffer.CostType.FREE });
            return new UICommandBuyFlashOffer(sim.offers.flashOfferBundle.adventureOffers[0], here);
        },
        ["buy a skin"] = sim =>
        {
            sim.GetHeroDataBase(HeroIds.HORATIO).evolveLevel = 6;
            return new UiCommandBuyHeroSkin(HeroSkins.HILT_VIKING);
        },
        ["buy a skin that is on offer"] = sim =>
        {
            sim.GetHeroDataBase(HeroIds.HORATIO).evolveLevel = 6;
            FlashOffer offer = new() { type = FlashOffer.Type.COSTUME, tier = 1, genericIntId = HeroSkins.HILT_VIKING };
            sim.offers.flashOfferBundle = new FlashOfferBundle { timeCreated = sim.host.deviceNow, adventureOffers = [offer] };
            return new UICommandBuyFlashOffer(offer, here);
        },
        ["collect the rift quest"] = sim =>
        {
            sim.rifts.AddRiftDust(150);
            return new UiCommandCollectRiftReward(here);
        },
        ["collect for following"] = sim => new UiCommandSocialRewardCollect(SocialRewards.Network.Twitter, 50, here),
        ["collect a present"] = sim =>
        {
            // The 5 credits alone make one collection differ from none. The negative and NaN
            // amounts travel in the same present and go through the same comparison.
            RewardData reward = new() { amountCredits = 5, amountScraps = -1e9, amountToken = double.NaN, skinIds = [HeroSkins.HILT_VIKING, 123456] };
            sim.rewardsToGive.Add(reward);
            return new UiCommandServerRewardCollect(reward, _ => here);
        },
        ["turn candies into scraps"] = sim =>
        {
            sim.candies.Increment(1000);
            return new UiCommandConvertCandyIntoScraps(here);
        },
        ["confirm a defeat that never was"] = sim => new UiCommandChallengeWinLose(false),
    };

    public static TheoryData<string> Names => [.. commands.Keys];

    static string Do(string name, int times)
    {
        var game = TestGame.New();
        var sim = game.sim;
        // Gives plenty of each, so that a second purchase would not fail just for lack of money
        // and would show up in the text.
        foreach (var currency in new[] { sim.worldStandard.gold, sim.credits, sim.tokens, sim.scraps }) currency.Increment(1e6);
        var command = commands[name](sim);
        // The same command object is queued several times for one update of zero length, so the
        // second run meets exactly what the first left behind. With times at 0 the queue is empty,
        // but the preparation has still been done, so a difference comes from the command alone.
        sim.Update(0, null, [.. Enumerable.Repeat(command, times)]);
        sim.PrepareForCloseAndSave();
        // Amounts are rounded to two decimals, so a smaller change goes unseen. SkipLast leaves
        // out the currency type with the highest value.
        return string.Join(' ', Enum.GetValues<CurrencyType>().SkipLast(1).Select(type => $"{type} {sim.GetCurrency(type).amount:0.##}"))
            + $" {sim.numPrestiges} {sim.boughtGears.Count} {sim.boughtSkins.Count}"
            + $" {sim.allWorlds.Sum(world => world.unlocks.Count(unlock => unlock.isCollected))}";
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void What_is_asked_twice_is_done_once(string name)
    {
        var once = Do(name, 1);
        Assert.Equal(once, Do(name, 2));
        // A command must also do something, or doing it once and twice would be equal for no
        // reason. Only a name containing "never" is expected to change nothing, so that word in a
        // key decides what is tested.
        Assert.Equal(name.Contains("never"), once == Do(name, 0));
    }

    sealed class Fails : UiCommand
    {
        public override void Apply(Simulator sim) => throw new InvalidOperationException();
    }

    [Fact]
    public void A_command_that_fails_is_not_tried_again_and_costs_no_other()
    {
        var game = TestGame.New();
        game.world.gold.Increment(1000);
        List<UiCommand> queue = [new Fails(), new UiCommandBuyNewHero(HeroIds.HORATIO)];
        // The exception reaches the caller, and the same list is passed in again. The second
        // update must neither throw nor lose the hire: the failed command has to be gone from the
        // queue by then, and the one behind it has to be carried out exactly once.
        Assert.Throws<InvalidOperationException>(() => game.sim.Update(0, null, queue));
        game.sim.Update(0, null, queue);
        Assert.Single(game.world.heroes);
        Assert.Empty(queue);
    }
}
