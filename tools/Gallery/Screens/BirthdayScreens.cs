using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The game's second birthday is held once more.</summary>
sealed class BirthdayScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        UiStage.Show("birthday/shop", Guest, static (ui, run) =>
        {
            ui.state = UiState.HUB_SHOP;
            ui.Get<ShopScreen>().LookAt(isOffers: true);
        }),
        Show("party", static (_, _) => { }),
        Show("presents", static (ui, run) =>
            ui.canvas.Descendants().OfType<SecondAnniversaryPopup>().Single().contentScroll.scrollRect.normalizedPosition = default),
        Show("outfit", static (ui, run) => ui.canvas.Descendants().OfType<SecondAnniversaryPopup>().Single().skinOfferPacks.cards[0].onClick!()),
        Show("present", static (ui, run) => ui.canvas.Descendants().OfType<SecondAnniversaryPopup>().Single().freeStuffPacks.cards[0].onClick!()),
    ];

    /// <summary>On the third of ten days.</summary>
    static Simulator Guest()
    {
        var team = UiStage.Late();
        var start = team.host.deviceNow.AddDays(-2);
        EventConfig party = new(start, start.AddDays(10), new Dictionary<string, EventConfig.InternalEvent>
        {
            ["freeTokens"] = Days(0, 10), ["freeScraps"] = Days(3, 10), ["freeGems"] = Days(5, 10), ["currencyBundle"] = Days(1, 5),
        });
        var sim = SaveText.Read(SaveText.Write(team),
            new RestingHost(team.host.deviceNow,
            new TitleData { eventsInfo = new() { events = new Dictionary<string, EventConfig> { ["secondAnniversary"] = party } } }), new Profile());
        sim.tutorial.Done();
        sim.credits.SetAmountForLoading(1840);
        sim.UnlockSkin(HeroSkins.HILT_VIKING);
        sim.Update(0.1f, null, []);
        return sim;

        EventConfig.InternalEvent Days(int from, int to) => new(start.AddDays(from), start.AddDays(to));
    }

    static Exhibit Show(string name, Action<UiManager, Action<float>> play) => UiStage.Show("birthday/" + name, Guest, (ui, run) =>
    {
        ui.state = UiState.SECOND_ANNIVERSARY_POPUP;
        run(0.8f);
        play(ui, run);
    });
}
