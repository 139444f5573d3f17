/*
 * Follows one daily quest through a simulated player: the guide unveils it, it is swapped for
 * gems, done, paid out, and replaced after a wait. The steps form one story in which each relies
 * on the state left by the one before, so their order matters. Finish does the quest's deeds
 * directly in the simulator, while the buttons are pressed through the player.
 */
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class DailyQuestTests
{
    [Fact]
    public void The_guide_leads_to_a_quest_that_can_be_skipped_or_done_and_pays_once()
    {
        using var player = new Player(6);
        var (sim, tutorial) = (player.sim, player.sim.tutorial);
        player.PlayUntil("the first lessons are over", () => tutorial.first == TutorialManager.First.FIN, 180);
        sim.UnlockDailies();
        player.PlayUntil("the guide has shown the quest", () => tutorial.dailyUnlock == TutorialManager.DailyUnlock.FIN, 240);
        Assert.Equal(UiState.DAILY_QUEST, player.ui.state);

        // Cancelling leads back to the quest, and so does paying for another one.
        sim.credits.SetAmountForLoading(50);
        player.Wait(0.1f);
        // Quest and price are noted before the skip, which replaces the quest; the price is
        // checked below as 50 - cost.
        var (first, cost) = (sim.quests.dailyQuest!, sim.quests.GetSkipDailyCost());
        player.Press("buttonSkip");
        player.Press("buttonNo");
        Assert.Equal((UiState.DAILY_QUEST, first), (player.ui.state, sim.quests.dailyQuest));
        player.Press("buttonSkip");
        player.Press("buttonYesCurrency");
        Assert.NotEqual(first.id, sim.quests.dailyQuest!.id);
        Assert.Equal((UiState.DAILY_QUEST, 50 - cost), (player.ui.state, sim.credits.amount));
        Assert.False(player.Sees("buttonCollect"));
        player.Type(Engine.Key.Back);
        Assert.Equal(UiState.NONE, player.ui.state);

        // Read before collecting, because dailyQuest is null afterwards and the reward could no
        // longer be asked for.
        var (reward, aeons) = (sim.quests.dailyQuest.GetRewardAmount(sim), sim.aeons.amount);
        Finish(sim);
        player.PlayUntil("the reward is collected", () => sim.quests.dailyQuest == null, 60);
        Assert.False(player.Sees("buttonCollect"));
        // The payment reaches the account some time after the quest is gone, hence the wait, with
        // a small tolerance for rounding.
        player.WaitUntil("it has arrived", () => Math.Abs(aeons + reward - sim.aeons.amount) < 1e-6);
        player.Press("buttonClose");
        Assert.Equal(UiState.NONE, player.ui.state);

        // Seven hours away are too few for a new quest; the further hour below brings one. The
        // simulator is now read through player.sim, as the local was taken before the restart.
        player.QuitAndStartAgain(TimeSpan.FromHours(7));
        player.WaitFor(UiState.OFFLINE_EARNINGS);
        Assert.Null(player.sim.quests.dailyQuest);
        player.QuitAndStartAgain(TimeSpan.FromHours(1));
        player.WaitUntil("there is a new quest", () => player.sim.quests.dailyQuest != null);
    }

    /// <summary>
    /// Needs a current quest. Reports its deed goal times, so a goal of 3 means three calls, and
    /// leaves the collecting to the caller.
    /// </summary>
    static void Finish(Simulator sim)
    {
        var quest = sim.quests.dailyQuest!;
        for (var i = 0; i < quest.goal; i++) quest.Did(quest.deed);
        Assert.True(sim.quests.CanCollectDailyQuest());
    }
}
