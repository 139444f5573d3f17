using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

sealed class DailyQuestScreens : IArea
{
    const int KILL_MANY = 4, DODGE = 9, HEAL = 20, SING = 18;

    public IEnumerable<Exhibit> Exhibits() =>
    [
        Show("begun", KILL_MANY, 500, static quest => quest.Did(Deed.KillEnemy, 412)),
        Show("hero", DODGE, 500, static quest => Repeat(quest, 280)),
        Show("away", SING, 500, static _ => { }),
        Show("done", HEAL, 500, static quest => Repeat(quest, 90)),
        Show("poor", KILL_MANY, 0, static quest => quest.Did(Deed.KillEnemy, 3)),
        UiStage.Show("daily/collected", () => Start(HEAL, 500, static quest => Repeat(quest, 90)), static (ui, run) =>
        {
            ui.state = UiState.DAILY_QUEST;
            run(1);
            ui.Get<DailyQuestScreen>().dailyQuestPopup.buttonCollect.gameButton.onClick!();
        }, 2),
        UiStage.Show("daily/skip", () => Start(DODGE, 500, static _ => { }), static (ui, run) =>
        {
            ui.state = UiState.DAILY_QUEST;
            run(1);
            ui.Get<DailyQuestScreen>().dailyQuestPopup.buttonSkip.gameButton.onClick!();
        }),
        Lesson("lesson", KILL_MANY, UiState.NONE, static _ => { }),
        Lesson("lesson-open", KILL_MANY, UiState.DAILY_QUEST, static _ => { }),
        Lesson("lesson-done", HEAL, UiState.DAILY_QUEST, static quest => Repeat(quest, 90)),
    ];

    static void Repeat(DailyQuest quest, int times)
    {
        for (var i = 0; i < times; i++) quest.Did(quest.deed);
    }

    static Exhibit Show(string name, int id, double gems, Action<DailyQuest> deeds) =>
        UiStage.Show("daily/" + name, () => Start(id, gems, deeds), static (ui, _) => ui.state = UiState.DAILY_QUEST, 2);

    /// <summary>The guide has told everything else already.</summary>
    static Exhibit Lesson(string name, int id, UiState state, Action<DailyQuest> deeds) => UiStage.Show("daily/" + name, () =>
    {
        var sim = Start(id, 500, deeds);
        var save = SaveLoadManager.GenerateSaveData(sim);
        if (sim.quests.CanCollectDailyQuest()) save.tutStateDailyComplete = 0;
        else save.tutStateDailyUnlock = 0;
        return SaveText.Read(save, sim.host, new Profile());
    }, (ui, run) =>
    {
        ui.sim.tutorial.UpdateTutorialStateChecks();
        run(1);
        ui.state = state;
    }, 3);

    /// <summary>Skips until this quest is drawn.</summary>
    static Simulator Start(int id, double gems, Action<DailyQuest> deeds)
    {
        var sim = UiStage.Late();
        sim.UnlockDailies();
        sim.Update(0, null, []);
        while (sim.quests.dailyQuest!.id != id) sim.quests.SkipDailyQuest();
        sim.credits.SetAmountForLoading(gems);
        sim.aeons.SetAmountForLoading(180);
        deeds(sim.quests.dailyQuest);
        return sim;
    }
}
