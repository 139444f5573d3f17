/*
 * Lays out the album pages of the camp: a shared base with tabs and a back button, and the page of
 * heroes. DatabasePage moves between pages by setting ui.state, and ShowTab arranges the tabs for
 * the state being shown. PanelHubDatabase shows gear, skills or a stranger's outline for the
 * chosen hero, and its owner decides between ShowHero and ShowStranger. Marking the hero's button
 * is a separate step, SetSelectedHero, so the two must be given the same hero.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A page of the camp's album, with the tabs that lead to the others.</summary>
public abstract class DatabasePage : HubPage
{
    protected const float LEFT = 24, WIDTH = 1032, TOP = 206;
    const float TABS = 122;

    /// <summary>
    /// The order here is the order on screen, and tabButtons uses the same indices.
    /// </summary>
    static readonly (UiState state, string key)[] tabs =
        [(UiState.HUB_DATABASE_HEROES_ITEMS, "UI_TAB_GEAR"), (UiState.HUB_DATABASE_HEROES_SKILLS, "UI_TAB_SKILLS"), (UiState.HUB_DATABASE_TOTEMS, "UI_RINGS")];

    readonly UiManager ui;
    readonly ButtonStateChange[] tabButtons = [.. tabs.Select(static _ => new ButtonStateChange())];

    protected DatabasePage(UiManager ui, string symbol) : base(symbol)
    {
        this.ui = ui;
        Add(new MenuShowCurrency { area = (706, 23, 244, 58), purse = CurrencyType.SCRAP });
        for (var i = 0; i < tabs.Length; i++)
        {
            // Copied for the lambda, which would otherwise read tabs[i] with the i left after the
            // loop, one past the end.
            var state = tabs[i].state;
            Add(tabButtons[i]);
            tabButtons[i].gameButton.onDown = () =>
            {
                // Touching the tab that is already open does nothing, not even a sound.
                if (ui.state == state) return;
                ui.AddUiSound("uiTabSwitch");
                ui.state = state;
            };
        }
        buttonBack.onClick = () =>
        {
            ui.AddUiSound("uiMenuBack");
            ui.state = UiState.HUB;
        };
    }

    public virtual void InitStrings()
    {
        textHeader.text = LM.Get("UI_HUB_DATABASE");
        for (var i = 0; i < tabs.Length; i++) tabButtons[i].text.text = LM.Get(tabs[i].key);
    }

    /// <summary>Pages that exist share the width.</summary>
    public void ShowTab(UiState state)
    {
        // The last tab needs no gap behind it, so 8 is added before dividing. With two tabs each
        // step is 1040 / 2 = 520 and each button 512 wide: they start at 24 and 544, and the
        // second ends at 1056, the right edge of the page.
        var width = (WIDTH + 8) / tabs.Count(tab => ui.HasScreen(tab.state));
        var x = LEFT;
        for (var i = 0; i < tabs.Length; i++)
        {
            tabButtons[i].active = ui.HasScreen(tabs[i].state);
            // A skipped tab must not move x, or a hole would be left in the row.
            if (!tabButtons[i].active) continue;
            tabButtons[i].area = (x, TABS, width - 8, 72);
            x += width;
            if (tabs[i].state == state) tabButtons[i].ActivateAnim();
            else tabButtons[i].DeactivateAnim();
        }
    }
}

/// <summary>All heroes, and whatever the chosen one has.</summary>
public sealed class PanelHubDatabase : DatabasePage
{
    const float LIST_HEIGHT = 224, NAME = 444, PAGE = 554, heroAvatarButtonInterval = 156, heroAvatarButtonPadding = 98;

    public readonly ButtonNewHeroSelect[] buttonHeroes;
    public readonly PanelGearScreen panelGear;
    public readonly PanelSkillsScreen panelSkills;

    readonly Element heroUnlockHintParent;
    readonly HeroNameCard panelHero;
    readonly HeroStage stranger;
    readonly Label heroUnlockHintLabel;

    public PanelHubDatabase(UiManager ui, int numHeroes) : base(ui, "helmet/knight")
    {
        // Positions and the width of the scrolled content come from the same two constants and
        // must change together. With 8 heroes the first sits at 98, the last at 7 * 156 + 98 =
        // 1190, and the content is 1092 + 196 = 1288 wide, which leaves 98 at either end.
        buttonHeroes = [.. Enumerable.Range(0, numHeroes).Select(static i => new ButtonNewHeroSelect
        {
            anchor = new(0, 0.5f), sizeDelta = new(140, 168), anchoredPosition = new(i * heroAvatarButtonInterval + heroAvatarButtonPadding, 0),
        })];
        Add(new Well { area = (LEFT, TOP, WIDTH, LIST_HEIGHT) });
        Add(new ScrollView
        {
            area = (LEFT + 4, TOP + 4, WIDTH - 8, LIST_HEIGHT - 8), horizontal = true, vertical = false,
            content = new Element
            {
                anchorMin = new(0, 0), anchorMax = new(0, 1), pivot = new(0, 0.5f), Children = buttonHeroes,
                sizeDelta = new((numHeroes - 1) * heroAvatarButtonInterval + 2 * heroAvatarButtonPadding, 0),
            },
        });
        Add(panelHero = new HeroNameCard { area = (LEFT, NAME, WIDTH, 96) });
        Add(heroUnlockHintParent = new Element
        {
            area = (LEFT, PAGE, WIDTH, 1320),
            Children =
            [
                stranger = new HeroStage { area = (4, 4, 1024, 960), place = "background-0" },
                new Card { area = (0, 980, 1032, 320) },
                new Picture { area = (100, 1050, 170, 170), sprite = "lock/lock" },
                heroUnlockHintLabel = new Label { area = (300, 1000, 672, 280), style = Styles.CardBody.At(42), wrap = true, onPaper = true },
            ],
        });
        // Both pages begin below the header of a hero's own page.
        Add(panelGear = new PanelGearScreen { area = (0, PAGE - 254, 1080, 1600) });
        // Both panels start above PAGE by the height of the header they leave out: gear at 554 -
        // 254 = 300, skills at 554 - 338 = 216. The stranger's panel has no such header and starts
        // at PAGE itself.
        Add(panelSkills = new PanelSkillsScreen { area = (0, PAGE - 338, 1080, 1600), updradesAvailable = false });
        stranger.heroAnimation.zoom = 1.9f;
        // Set once, since this stage shows nobody but strangers.
        stranger.heroAnimation.isStranger = true;
    }

    public override void InitStrings()
    {
        base.InitStrings();
        panelGear.InitStrings();
        panelSkills.InitStrings();
    }

    /// <summary>
    /// An index outside the row, such as -1, leaves all buttons unmarked.
    /// </summary>
    public void SetSelectedHero(int index)
    {
        for (var i = 0; i < buttonHeroes.Length; i++) buttonHeroes[i].selected = i == index;
    }

    /// <param name="where">The mode whose team has the hero.</param>
    public void ShowHero(HeroDataBase hero, GameMode? where, bool isSkills)
    {
        // Exactly one of the three panels below is active after this or ShowStranger; a fourth
        // would have to be switched in both.
        panelHero.Show(hero, where);
        (panelGear.active, panelSkills.active, heroUnlockHintParent.active) = (!isSkills, isSkills, false);
        // The stranger's panel has just been hidden, so its animation is closed as well.
        stranger.heroAnimation.OnClose();
    }

    /// <summary>Nobody knows more than a shape, and where it was seen.</summary>
    public void ShowStranger(HeroDataBase hero, string hint)
    {
        // Two nulls reduce the card to "???", without class or mode.
        panelHero.Show(null, null);
        (panelGear.active, panelSkills.active, heroUnlockHintParent.active) = (false, false, true);
        // Skin 0 is taken whatever the hero wears.
        stranger.heroAnimation.SetHeroAnimation(hero.id, 0);
        heroUnlockHintLabel.text = hint;
    }
}

/// <summary>Who the page is about.</summary>
sealed class HeroNameCard : Element
{
    readonly Label textName;
    readonly Chip panelHeroClass, imageModeFlag;

    public HeroNameCard() => Children =
    [
        new Card(),
        textName = new Label { style = Styles.CardName.At(46), align = Align.Left },
        imageModeFlag = new Chip { area = (516, 20, 236, 52) },
        panelHeroClass = new Chip { area = (768, 20, 236, 52) },
    ];

    /// <param name="hero">Null for somebody who is still to come.</param>
    public void Show(HeroDataBase? hero, GameMode? where)
    {
        // The name gives way to the chips. With a mode it ends at 32 + 470 = 502, before the flag
        // at 516; without one it may run to 748, before the class chip at 768.
        textName.area = (32, 12, where == null ? 716 : 470, 64);
        textName.text = hero == null ? "???" : LM.Get(hero.nameKey);
        panelHeroClass.active = hero != null;
        imageModeFlag.active = where != null;
        if (where is { } mode) imageModeFlag.Show(mode);
        // The class chip is hidden by now, so it can keep its old look until a known hero comes.
        if (hero == null) return;
        (panelHeroClass.symbol, panelHeroClass.color) = HeroClasses.Look(hero.heroClass);
        panelHeroClass.text = HeroClasses.Name(hero.heroClass);
    }
}
