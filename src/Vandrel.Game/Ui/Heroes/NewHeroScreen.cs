using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The line-up of a mode that is being prepared.</summary>
public interface ILineUp
{
    GameMode mode { get; }
    bool Contains(HeroDataBase hero);

    /// <summary>Puts a hero on the place that was touched.</summary>
    void Pick(HeroDataBase hero);
}

/// <summary>Hires a hero for gold, or picks one for a line-up.</summary>
public sealed class NewHeroScreen : PopupScreen
{
    readonly PanelNewHero panel;
    readonly Dictionary<string, HeroUnlockDescKey> heroUnlockHintKeys;

    /// <summary>Heroes with random clothes keep those in which they were first shown.</summary>
    readonly Dictionary<string, int> shownHeroes = [];
    int selected = -1;

    public NewHeroScreen(UiManager ui) : base(ui, UiState.HEROES_NEW, UiState.HUB_MODE_SETUP_HERO)
    {
        heroUnlockHintKeys = sim.GetHeroUnlockHintStrings();
        panel = Add(new PanelNewHero(sim.allHeroes.Count) { isOverMenu = true }, Layer.POPUP);
        for (var i = 0; i < panel.newHeroButtons.Length; i++)
        {
            var index = i;
            panel.newHeroButtons[i].gameButton.onClick = () => OnClickedNewHero(index);
        }
        panel.onClose = Close;
        panel.buttonNewHeroBuy.gameButton.onClick = OnClickedBuyNewHero;
        panel.buttonSelectHero.onClick = OnClickedSelectNewHero;
    }

    /// <summary>Set by the preparation of a mode before it asks for a hero.</summary>
    public ILineUp? lineUp { get; set; }

    bool isPicking => ui.state == UiState.HUB_MODE_SETUP_HERO;
    GameMode mode => isPicking && lineUp != null ? lineUp.mode : activeWorld.gameMode;
    HeroDataBase hero => panel.newHeroButtons[selected].hero;

    public override void InitStrings() => panel.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        selected = -1;
        shownHeroes.Clear();
        panel.SetPicking(state == UiState.HUB_MODE_SETUP_HERO);
        panel.SetScrollToZero();
        panel.stage.heroAnimation.OnClose();
        return Over(panel);
    }

    public override void Leave(UiState state, UiState next) => panel.stage.heroAnimation.OnClose();

    // ---------------------------------------------------------------- what it shows

    public override void Refresh(float dt)
    {
        panel.buttonNewHeroBuy.gameButton.interactable = activeWorld.CanAffordNewHero();
        if (!ui.stateJustChanged) return;
        var roster = SortHeroesByUnlocked(sim.allHeroes, sim.unlockedHeroIds);
        var bought = sim.GetBoughtHeroIdsWithModes();
        for (var i = 0; i < roster.Count; i++) Show(panel.newHeroButtons[i], roster[i], bought);
        for (var i = 0; i < roster.Count; i++) panel.newHeroButtons[i].selected = i == selected;
        panel.buttonNewHeroBuy.textUp.text = GameMath.GetDoubleString(activeWorld.GetNewHeroCost());
        ShowSelection(bought);
    }

    void Show(ButtonNewHeroSelect button, HeroDataBase hero, Dictionary<string, GameMode> bought)
    {
        if (!sim.IsHeroUnlocked(hero.id))
            button.Show(hero, ButtonNewHeroSelect.Look.LOCKED, heroUnlockHintKeys.GetValueOrDefault(hero.id).GetPlace());
        else if (GetBusyMode(hero, bought) is { } busy)
            button.Show(hero, ButtonNewHeroSelect.Look.TAKEN, busy == mode ? LM.Get("UI_IN_TEAM") : GetModeName(busy));
        else
        {
            // Where heroes may come twice, those that are in say so, and can still be taken.
            var look = sim.newHeroIconSelectedHeroIds.Contains(hero.id) ? ButtonNewHeroSelect.Look.FREE : ButtonNewHeroSelect.Look.NEW;
            button.Show(hero, look, isPicking && lineUp?.Contains(hero) == true ? LM.Get("UI_IN_TEAM") : "");
        }
    }

    /// <summary>The mode that keeps a hero from being taken here.</summary>
    GameMode? GetBusyMode(HeroDataBase hero, Dictionary<string, GameMode> bought)
    {
        var mayRepeat = sim.GetWorld(mode).DoesActiveChallengeAllowRepeatedHeroes();
        if (bought.TryGetValue(hero.id, out var where) && !(where == mode && mayRepeat)) return where;
        return isPicking && !mayRepeat && lineUp?.Contains(hero) == true ? mode : null;
    }

    void ShowSelection(Dictionary<string, GameMode> bought)
    {
        var canTake = false;
        if (selected < 0) panel.ShowHint(LM.Get(sim.HasAvailableHero() ? "UI_NEW_HERO_DESC" : "UI_NEW_HERO_NO_HEROES"));
        else if (!sim.IsHeroUnlocked(hero.id))
            panel.ShowHint(heroUnlockHintKeys.TryGetValue(hero.id, out var hint) ? hint.GetStringDarkBrownAmount() : "", hero);
        else if (GetBusyMode(hero, bought) is { } busy) panel.ShowHint(LM.Get("HERO_BUSY_HINT", "\n" + VM.csdb(GetModeName(busy)) + "\n"));
        else
        {
            panel.SelectHero(hero, GetSkin(hero));
            canTake = true;
        }
        // Never hidden in between: whatever disappears lets go of the finger.
        panel.buttonNewHeroBuy.active = canTake && !isPicking;
        panel.buttonSelectHero.active = isPicking;
        panel.buttonSelectHero.interactable = canTake;
    }

    int GetSkin(HeroDataBase hero)
    {
        if (!hero.randomSkinsEnabled) return hero.equippedSkin.index;
        if (shownHeroes.TryGetValue(hero.id, out var skin)) return skin;
        var skins = sim.GetHeroBoughtSkins(hero.id);
        return shownHeroes[hero.id] = skins[ui.random.Next(skins.Count)].index;
    }

    static string GetModeName(GameMode mode) =>
        LM.Get(mode switch { GameMode.CRUSADE => "UI_TIME_CHALLENGE", GameMode.RIFT => "UI_RIFT", _ => "UI_ADVENTURE" });

    /// <summary>Brings unlocked heroes to the front by swapping, so that the others may change their order.</summary>
    public static List<HeroDataBase> SortHeroesByUnlocked(IReadOnlyList<HeroDataBase> heroes, HashSet<string> unlocked)
    {
        List<HeroDataBase> sorted = [.. heroes];
        for (var i = 0; i < sorted.Count; i++)
        {
            if (unlocked.Contains(sorted[i].id)) continue;
            var next = sorted.FindIndex(i + 1, hero => unlocked.Contains(hero.id));
            if (next < 0) break;
            (sorted[i], sorted[next]) = (sorted[next], sorted[i]);
        }
        return sorted;
    }

    // ---------------------------------------------------------------- what the player does

    public void OnClickedNewHero(int index)
    {
        if (selected >= 0 && selected != index) ui.sounds.Add(new SoundEventCancelBy(hero.id));
        selected = selected == index ? -1 : index;
        if (selected >= 0 && sim.IsHeroUnlocked(hero.id))
        {
            ui.sounds.Add(new SoundEventUiVariedVoiceSimple(hero.soundVoSelected, hero.id, 1));
            ui.command = new UiCommandNewHeroIconSelected(hero.id);
        }
        else ui.AddUiSound(selected >= 0 ? "uiToggleOn" : "uiToggleOff");
        ui.MarkStateChanged();
    }

    void OnClickedBuyNewHero()
    {
        sim.WearSkin(hero, panel.stage.heroAnimation.lastSkinIndex);
        ui.command = new UiCommandBuyNewHero(hero.id);
        ui.AddUiSound("uiNewHeroBuy");
        ui.state = UiState.NONE;
    }

    void OnClickedSelectNewHero()
    {
        sim.WearSkin(hero, panel.stage.heroAnimation.lastSkinIndex);
        lineUp?.Pick(hero);
        ui.AddUiSound("uiNewHeroBuy");
        ui.Close(this);
    }
}
