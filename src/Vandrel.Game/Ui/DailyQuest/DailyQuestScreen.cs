using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One favour after the other: do it and be paid, or pay for another one.</summary>
public sealed class DailyQuestScreen : PopupScreen
{
    public const string GUIDE = "guides/hedge";
    const int TIME_SIZE = 60;

    /// <param name="seconds">Until the next quest; -1 while nobody knows what time it is.</param>
    readonly record struct View(DailyQuest? quest, int progress, double skipCost, bool canAffordSkip, int seconds);

    public readonly DailyQuestPopup dailyQuestPopup;
    View? shown;

    public DailyQuestScreen(UiManager ui) : base(ui, UiState.DAILY_QUEST)
    {
        dailyQuestPopup = Add(new DailyQuestPopup { onClose = Close }, Layer.POPUP);
        dailyQuestPopup.buttonCollect.gameButton.onClick = OnClickedDailyCollect;
        dailyQuestPopup.buttonSkip.gameButton.onClick = OnClickedDailySkip;
    }

    public override void InitStrings()
    {
        dailyQuestPopup.InitStrings();
        shown = null;
    }

    public override Menu Enter(UiState state, UiState old)
    {
        shown = null;
        return Over(dailyQuestPopup);
    }

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        var next = new View(sim.quests.dailyQuest, sim.quests.dailyQuest?.progress ?? 0, sim.quests.GetSkipDailyCost(), sim.quests.CanAffordSkipDailyQuest(),
            GetSecondsToNextQuest());
        if (next == shown) return;
        var isNew = shown is not { } last || last.quest != next.quest;
        if (isNew) dailyQuestPopup.ShowBody(next.quest != null, isAnimated: shown != null);
        if (next.quest is { } quest) ShowQuest(quest, next, isNew);
        else
        {
            if (isNew) dailyQuestPopup.ShowFigure(GUIDE, 0, shown == null ? "greet_1" : "victory_1");
            dailyQuestPopup.textComebackLater.text = next.seconds < 0 ? LM.Get("UI_ACHIEVEMENTS_DAILY_SERVER_WARNING")
                : LM.Get("DAILY_QUEST_COME_BACK", VM.SizeText(GameMath.GetTimeString(TimeSpan.FromSeconds(next.seconds)), TIME_SIZE));
        }
        shown = next;
    }

    void ShowQuest(DailyQuest quest, in View view, bool isNew)
    {
        var (panel, isDone) = (dailyQuestPopup, sim.quests.CanCollectDailyQuest());
        if (isNew)
        {
            panel.textDescription.text = quest.GetQuestString();
            panel.buttonCollect.textUp.text = "+" + GameMath.GetDoubleString(quest.GetRewardAmount(sim));
        }
        if (isNew || view.progress == quest.goal)
        {
            var asked = sim.allHeroes.Find(hero => hero.nameKey == quest.heroNameKey);
            panel.away.active = asked != null && !isDone && !activeWorld.heroes.Exists(hero => hero.GetData().GetDataBase() == asked);
            var hero = asked ?? GetAnybody(quest);
            panel.ShowFigure(hero == null ? GUIDE : HeroPortrait.GetFigure(hero.id), hero?.equippedSkin.index ?? 0, isDone ? "victory_1" : "idle_1");
        }
        panel.progressBar.SetScale(Math.Min(view.progress, quest.goal) / (float)quest.goal);
        panel.textProgressBar.text = $"{view.progress}/{quest.goal}";
        panel.buttonCollect.gameButton.interactable = isDone;
        panel.buttonSkip.gameButton.interactable = sim.quests.CanSkipDailyQuest();
        panel.buttonSkip.textUp.text = GameMath.GetDoubleString(view.skipCost);
        panel.buttonSkip.textUpCantAffordColorChangeForced = panel.buttonSkip.textCantAffordColorChangeManual = !view.canAffordSkip;
        panel.buttonSkip.textDownCantAffordColorChangeForced = isDone;
    }

    /// <summary>What all can do, one of the team does.</summary>
    HeroDataBase? GetAnybody(DailyQuest quest) => activeWorld.heroes is { Count: > 0 } team ? team[quest.id % team.Count].GetData().GetDataBase() : null;

    int GetSecondsToNextQuest()
    {
        if (sim.quests.dailyQuest != null) return 0;
        if (sim.host.trustedNow is not { } now) return -1;
        var wait = DailyQuest.GetTimeBetweenQuests();
        return (int)Math.Clamp(wait - (now - sim.quests.dailyQuestCollectedTime).TotalSeconds, 0, wait);
    }

    // ---------------------------------------------------------------- what the player does

    void OnClickedDailyCollect()
    {
        if (!sim.quests.CanCollectDailyQuest()) return;
        ui.command = new UiCommandCollectDailyQuest(SideCurrencies.GetFlight(dailyQuestPopup.buttonCollect, dailyQuestPopup.currencyAeon));
    }

    void OnClickedDailySkip() => ui.Get<GeneralPopup>().Ask(new(LM.Get("DAILY_QUEST_SKIP_POPUP_TITLE"),
        LM.Get("DAILY_QUEST_SKIP_POPUP_DESC"), LM.Get("UI_SKIP"), () =>
    {
        ui.command = new UiCommandSkipDaily();
        ui.AddUiSound("uiWorldUpgrade");
    })
    {
        no = LM.Get("UI_CANCEL"), getCost = () => (CurrencyType.GEM, sim.quests.GetSkipDailyCost(), sim.quests.CanSkipDailyQuest()),
        scene = new("background-2", new Tableau.Actor("guides/hedge", -190, 60, "offer_1"), new Tableau.Thing("scroll/scroll", 30, 110, 150, -12),
            new Tableau.Thing("scroll/scroll", 250, 100, 150, 14), new Tableau.Thing("scroll/scroll", 150, 130, 180, -4)),
    });
}
