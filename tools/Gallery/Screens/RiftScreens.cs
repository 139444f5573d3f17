using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The rifts from the camp's gate to the last wave.</summary>
sealed class RiftScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits() =>
    [
        Show("camp", 0, static (ui, _) => ui.state = UiState.HUB),
        Show("camp-far", 7, static (ui, _) => ui.state = UiState.HUB),
        Show("setup", 7, static (ui, run) =>
        {
            OpenSetup(ui, run);
            ui.Get<ModeSetupScreen>().panelRiftSetup.randomTeam.onClick!();
        }),
        Show("setup-cursed", 22, ChooseCursed),
        Show("curses", 22, static (ui, run) =>
        {
            ChooseCursed(ui, run);
            ui.Get<ModeSetupScreen>().panelRiftSetup.buttonStart.onClick!();
        }, 6),
        Show("gates", 7, static (ui, run) =>
        {
            OpenSetup(ui, run);
            ui.Push(UiState.RIFT_SELECT_POPUP);
        }),
        Show("gates-cursed", 22, static (ui, run) =>
        {
            OpenSetup(ui, run);
            ui.Push(UiState.RIFT_SELECT_POPUP);
            run(0.3f);
            ui.Get<RiftSelectScreen>().panel.buttonTabCursed.onClick!();
        }),
        Show("discover", 5, static (ui, run) =>
        {
            OpenSetup(ui, run);
            ui.Push(UiState.RIFT_SELECT_POPUP);
            run(0.3f);
            ui.Get<RiftSelectScreen>().panel.buttonDiscover.onClick!();
        }),
        Show("rules", 12, static (ui, run) =>
        {
            OpenSetup(ui, run);
            ui.Get<RiftEffectsPopup>().ShowRules();
        }),
        Show("rules-cursed", 22, static (ui, run) =>
        {
            ChooseCursed(ui, run);
            ui.Get<ModeSetupScreen>().panelRiftSetup.buttonRiftInfo.onClick!();
        }),
        Fight("fight", 12, 30, static (_, _) => { }),
        Fight("draft", 12, 12, static (ui, _) => ui.Get<CharmSelectScreen>().Open(), 3),
        Fight("running", 12, 60, static (ui, _) => ui.state = UiState.RIFT_RUN_CHARMS),
        Fight("team", 12, 30, static (ui, _) => ui.state = UiState.HEROES),
        Fight("won", 3, 5, Win, 3),
        Fight("lost", 3, 20, UiStage.LetClockWin, 4),
        .. ((float[])[0.24f, 0.75f, 1.05f]).Select(static t => Strike(false, t)),
        .. ((float[])[0.4f, 0.75f, 1.05f]).Select(static t => Strike(true, t)),
        Show("collection", 7, static (ui, _) => ui.state = UiState.HUB_CHARMS),
        Show("charm", 7, static (ui, run) =>
        {
            ui.state = UiState.HUB_CHARMS;
            run(0.3f);
            ui.Get<CharmInfoScreen>().Open(CharmIds.Quackatoa);
        }),
        Show("pack", 7, static (ui, _) => ui.Get<CharmPackScreen>().Open(true)),
        Show("pack-small", 7, static (ui, _) => ui.Get<CharmPackScreen>().Open(false)),
        Show("opening", 7, static (ui, run) =>
        {
            ui.Get<CharmPackScreen>().Open(true);
            run(0.8f);
            UiStage.Press(ui, "", static button => button.parent is ButtonUpgradeAnim { textDown.text: var text } && text == LM.Get("UI_BUY"));
            run(2.5f);
            for (var i = 0; i < 6; i++) ui.Get<CharmPackOpeningScreen>().Back(UiState.SHOP_CHARM_PACK_OPENING);
        }, 2),
        .. Enumerable.Range(0, 4).Select(static knocks => Show($"opening-small-{knocks}", 7, (ui, run) =>
        {
            ui.Get<CharmPackOpeningScreen>().cards = [new(new CharmDuplicate(ui.sim.charms.allCharmEffects[CharmIds.Quackatoa], [4, 6, 8]))];
            ui.Push(UiState.SHOP_CHARM_PACK_OPENING);
            for (var i = 0; i < knocks; i++)
            {
                run(1.3f);
                ui.Get<CharmPackOpeningScreen>().Back(UiState.SHOP_CHARM_PACK_OPENING);
            }
        }, knocks < 3 ? 1.2f : 4)),
        Show("offer", 7, static (ui, run) =>
        {
            for (var i = 0; i < 400 && ui.sim.offers.flashOfferBundle == null; i++) ui.sim.Update(1 / 60f, null);
            ui.Get<FlashOfferScreen>().ShowBuyFlashOfferPopup(ui.sim.offers.flashOfferBundle!.offers![0]);
        }),
        new("rifts/cards", 1080, 1920, DrawCards),
        new("rifts/rules", 1080, 1920, DrawRules),
    ];

    static Exhibit Show(string name, int won, Action<UiManager, Action<float>> play, float seconds = 1) =>
        UiStage.Show("rifts/" + name, () => Start(won), play, seconds);

    static Exhibit Fight(string name, int won, float seconds, Action<UiManager, Action<float>> play, float after = 1) => UiStage.Show("rifts/" + name, () =>
    {
        var sim = Start(won);
        sim.TrySwitchGameMode(GameMode.RIFT);
        sim.TrySetupChallenge(GameMode.RIFT, sim.allTotems[1], [.. sim.GetHeroesAvailableToBuy().Take(sim.worldRift.activeChallenge.numHeroesMin)]);
        var rift = (ChallengeRift)sim.worldRift.activeChallenge;
        for (var t = 0f; t < seconds; t += 1 / 60f)
        {
            if (rift.draft.numCharmSelection > 0 && t < seconds - 3)
            {
                rift.draft.TryToPickNextCharmEffects();
                rift.draft.TryToClaimCharm(1);
            }
            sim.Update(1 / 60f, null);
        }
        sim.outbox.Clear();
        return sim;
    }, play, after);

    /// <summary>Somewhere in a long run something comes through the gate.</summary>
    /// <param name="t">Seconds after that.</param>
    static Exhibit Strike(bool isCurse, float t) => UiStage.Show($"rifts/{(isCurse ? "curse" : "strike")}-{t}", () =>
    {
        var sim = Start(22);
        sim.TrySwitchGameMode(GameMode.RIFT);
        if (isCurse)
        {
            for (var i = 0; i < 400 && sim.rifts.GetCursedRiftChallenges().Count == 0; i++) sim.Update(1 / 60f, null);
            new UiCommandSetActiveRiftChallenge(0, true).Apply(sim);
        }
        sim.TrySetupChallenge(GameMode.RIFT, sim.allTotems[1], [.. sim.GetHeroesAvailableToBuy().Skip(3).Take(sim.worldRift.activeChallenge.numHeroesMin)]);
        var rift = (ChallengeRift)sim.worldRift.activeChallenge;
        sim.activeWorld.gold.Increment(1e60);
        for (var i = 0; i < 400; i++) sim.activeWorld.TryUpgradeHeroWithIndex(i % sim.activeWorld.heroes.Count);
        for (var step = 0; step < 60 * 200; step++)
        {
            if (rift.draft.numCharmSelection > 0)
            {
                rift.draft.TryToPickNextCharmEffects();
                rift.draft.TryToClaimCharm(step % 3);
            }
            sim.Update(1 / 60f, null);
            sim.ClearOutput();
            EnchantmentBuff? found = isCurse ? rift.curseBuffs.FirstOrDefault(curse => curse.sinceStrike >= t)
                : rift.charmBuffs.FirstOrDefault(charm => charm.sinceStrike >= t && CharmLook.GetAim(charm.enchantmentData.id) != CharmAim.None);
            if (found is { sinceStrike: < 2 }) break;
        }
        return sim;
    }, static (_, _) => { }, 0);

    static void Win(UiManager ui, Action<float> run)
    {
        ui.sim.activeWorld.activeChallenge.LoadTotWave(ui.sim.activeWorld.activeChallenge.GetTargetTotWave());
        ui.sim.activeWorld.activeChallenge.enemies.Clear();
    }

    static void OpenSetup(UiManager ui, Action<float> run)
    {
        ui.state = UiState.HUB;
        run(0.3f);
        ui.Get<ModeSetupScreen>().Open(GameMode.RIFT);
        run(0.3f);
    }

    static void ChooseCursed(UiManager ui, Action<float> run)
    {
        new UiCommandSetActiveRiftChallenge(0, true).Apply(ui.sim);
        ui.sim.rifts.currentCurses.AddRange([CurseIds.MoltenGold, CurseIds.IncantationInversion, CurseIds.GhostlyHeroes]);
        OpenSetup(ui, run);
        ui.Get<ModeSetupScreen>().panelRiftSetup.randomTeam.onClick!();
    }

    /// <summary>Somebody who has beaten the first gates and found most charms.</summary>
    static Simulator Start(int won)
    {
        var sim = UiStage.Late();
        UiStage.UnlockModes(sim);
        sim.scraps.SetAmountForLoading(2480);
        sim.aeons.SetAmountForLoading(9000);
        foreach (var (i, charm) in sim.charms.GetAllCharms().Index())
        {
            if (i % 5 == 4) continue;
            sim.charms.AddCharmCard(charm.id, 2000);
            for (var level = 0; level < i * 7 % 20; level++) sim.charms.TryUpgradeCharm(charm);
            if (i % 7 != 0) new UICommandCharmSelected(charm.id).Apply(sim);
        }
        sim.scraps.SetAmountForLoading(2480);
        for (var i = 0; i < won; i++) Win(sim);
        sim.TrySwitchGameMode(GameMode.STANDARD);
        sim.outbox.Clear();
        return sim;
    }

    public static void Win(Simulator sim)
    {
        if (sim.rifts.IsNextRiftsDiscoverable()) new UiCommandDiscoverNextRiftChallenges().Apply(sim);
        sim.TrySwitchGameMode(GameMode.RIFT);
        var rift = sim.worldRift.activeChallenge;
        sim.TrySetupChallenge(GameMode.RIFT, null, [.. sim.GetHeroesAvailableToBuy().Take(rift.numHeroesMin)]);
        rift.LoadTotWave(rift.GetTargetTotWave());
        rift.enemies.Clear();
        for (var i = 0; i < 4; i++) sim.Update(1 / 60f, null);
        sim.Update(0, null, [new UiCommandChallengeWinLose(true)]);
        sim.PrepareForCloseAndSave();
        for (var i = 0; i < 4; i++) sim.Update(1 / 60f, null);
    }

    /// <summary>All thirty, and what their levels do to them.</summary>
    static void DrawCards(SKCanvas c)
    {
        const float WIDTH = 176, ROW = 312;
        int[] levels = [1, 8, 3, 11, 19, 5, 14, 0, 9, 16];
        c.Night(Paints.Box(0, 0, 1080, 1920), Mood.Plain);
        foreach (var (i, charm) in UiStage.Team().charms.GetAllCharms().OrderBy(static charm => charm.BaseData.charmType).Index())
        {
            var box = Paints.Box(32 + i % 5 * 210, 46 + i / 5 * ROW + i / 10 * 10, WIDTH, WIDTH * Cards.RATIO);
            c.Charm(box, new(CharmLook.GetIcon(charm), charm.BaseData.charmType, levels[(i + i / 10 * 3) % 10]));
            c.Fit(charm.GetName(), Paints.Box(box.Left - 16, box.Bottom + 7, WIDTH + 32, 34), Styles.Label.At(25));
        }
    }

    /// <summary>What helps, what is merely odd, and what bites: the rim says it before one has read a word.</summary>
    static void DrawRules(SKCanvas c)
    {
        c.Night(Paints.Box(0, 0, 1080, 1920), Mood.Plain);
        var rules = UiStage.Team().worldRift.allChallenges.Cast<ChallengeRift>()
            .SelectMany(static rift => rift.riftEffects).DistinctBy(static rule => rule.keyWord);
        foreach (var (i, rule) in rules.OrderBy(static rule => rule.difficultyFactor).Index())
        {
            float x = 20 + i % 2 * 524, top = 12 + i / 2 * 104;
            Icons.Paint(c, CharmLook.GetIcon(rule), Paints.Box(x, top, 96, 96));
            c.Passage(rule.GetDesc(), Paints.Box(x + 108, top, 400, 96), Styles.PanelBody.At(28));
        }
    }
}
