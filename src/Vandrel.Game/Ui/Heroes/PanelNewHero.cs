using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Choosing a hero: all faces below, the chosen one large above.</summary>
public sealed class PanelNewHero : Popup
{
    public readonly HeroStage stage;
    public readonly ButtonUpgradeAnim buttonNewHeroBuy;
    public readonly GameButton buttonSelectHero;
    public readonly ButtonNewHeroSelect[] newHeroButtons;

    readonly Element heroInfosParent, noHeroSelectedObject;
    readonly NamePlate imageHeroName;
    readonly EvolveStars evolveStars;
    readonly Chip panelHeroClass;
    readonly Label textSelectedHeroDesc, textUltimate, textUltimateName, textUltimateDesc, textNoHeroDesc, textHint;
    readonly Picture imageUltimate, imageNoHero;
    readonly ScrollView scroll;

    public PanelNewHero(int numHeroes) : base((30, 262, 1020, 1388), 560)
    {
        newHeroButtons = [.. Enumerable.Range(0, numHeroes).Select(static i => new ButtonNewHeroSelect
        {
            anchor = new(0, 0.5f), sizeDelta = new(140, 168), anchoredPosition = new(i / 2 * 160 + 120, i % 2 == 0 ? 110 : -85),
        })];
        popupRect.Add(new Element
        {
            Children =
            [
                stage = new HeroStage(performs: true) { area = At(56, 340, 440, 560) },
                new Card { area = At(516, 340, 508, 560) },
                heroInfosParent = new Element
                {
                    area = At(516, 340, 508, 560),
                    Children =
                    [
                        imageHeroName = new NamePlate { area = (22, 20, 464, 80) },
                        evolveStars = new EvolveStars { area = (98, 110, 312, 52) },
                        panelHeroClass = new Chip { area = (124, 172, 260, 52) },
                        imageUltimate = new Picture { area = (26, 236, 88, 88) },
                        textUltimate = new Label { area = (128, 236, 354, 34), style = Styles.CardNote, align = Align.Left },
                        textUltimateName = new Label { area = (128, 270, 354, 48), style = Styles.CardName.At(36), align = Align.Left },
                        textUltimateDesc = new Label { area = (28, 334, 452, 126), style = Styles.CardBody.At(28), wrap = true, onPaper = true },
                        textSelectedHeroDesc = new Label { area = (28, 464, 452, 66), style = Styles.CardNote.At(25), wrap = true },
                    ],
                },
                noHeroSelectedObject = new Element
                {
                    area = At(516, 340, 508, 560),
                    Children = [imageNoHero = new Picture { area = (169, 84, 170, 170) },
                        textNoHeroDesc = new Label { insets = (40, 264, 40, 50), style = Styles.CardBody.At(34), wrap = true, onPaper = true }],
                },
                new Well { area = At(50, 926, 980, 424) },
                scroll = new ScrollView
                {
                    area = At(54, 930, 972, 416), horizontal = true, vertical = false,
                    content = new Element { anchorMin = new(0, 0), anchorMax = new(0, 1), pivot = new(0, 0.5f),
                        sizeDelta = new((numHeroes + 1) / 2 * 160 + 80, 0), Children = newHeroButtons },
                },
                buttonNewHeroBuy = new ButtonUpgradeAnim { area = At(270, 1396, 540, 150), iconUpType = ButtonUpgradeAnim.IconType.GOLD },
                buttonSelectHero = new GameButton { area = At(270, 1396, 540, 150), look = "green" },
                textHint = new Label { area = At(110, 1574, 860, 44), style = Styles.PanelNote.At(27) },
            ],
        });
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_NEW_HERO_HEADER");
        textUltimate.text = LM.Get("UI_SKILLS_ULTIMATE");
        buttonNewHeroBuy.textDown.text = LM.Get("UI_HEROES_GET_NEW");
        buttonSelectHero.label = LM.Get("UI_NEW_HERO_SELECT");
        textHint.text = LM.Get("UI_NEW_HERO_PRICE_HINT");
    }

    /// <summary>Over the hub nothing stays in reach, and nobody asks for gold.</summary>
    public void SetPicking(bool isPicking)
    {
        buttonCloseBg.insets = isPicking ? (0, -TabMenu.TOP, 0, -TabMenu.TAB_BAR) : default;
        textHint.active = !isPicking;
    }

    public void SetScrollToZero() => scroll.normalizedPosition = default;

    /// <summary>Nobody can be taken: the card says why.</summary>
    /// <param name="stranger">Whose shape stands there already.</param>
    public void ShowHint(string hint, HeroDataBase? stranger = null)
    {
        stage.heroAnimation.isStranger = true;
        if (stranger == null) stage.heroAnimation.OnClose();
        else stage.heroAnimation.SetHeroAnimation(stranger.id, 0);
        imageNoHero.sprite = stranger == null ? "helmet/knight" : "lock/lock";
        textNoHeroDesc.text = hint;
        Switch(false);
    }

    public void SelectHero(HeroDataBase hero, int skinIndex)
    {
        stage.heroAnimation.isStranger = false;
        stage.heroAnimation.SetHeroAnimation(hero.id, skinIndex);
        imageHeroName.text = LM.Get(hero.nameKey);
        imageHeroName.color = HeroPortrait.colorsHeroLevel[hero.evolveLevel];
        evolveStars.SetNumberOfStars(hero.evolveLevel, HeroDataBase.EVOLVE_LEVEL_MAX);
        (panelHeroClass.symbol, panelHeroClass.color) = HeroClasses.Look(hero.heroClass);
        panelHeroClass.text = HeroClasses.Name(hero.heroClass);
        textSelectedHeroDesc.text = LM.Get(hero.descKey);
        var ulti = hero.skillTree.ulti;
        imageUltimate.sprite = UiData.GetSpriteSkillIconSkillScreen(ulti);
        (textUltimateName.text, textUltimateDesc.text) = (LM.Get(ulti.nameKey), ulti.GetDescZero());
        Switch(true);
    }

    void Switch(bool hasHero) => (heroInfosParent.active, noHeroSelectedObject.active) = (hasHero, !hasHero);
}

/// <summary>One face of the choice.</summary>
public sealed class ButtonNewHeroSelect : Element
{
    public enum Look { FREE, NEW, TAKEN, LOCKED }

    public readonly GameButton gameButton;
    readonly HeroPortrait heroPortrait;
    readonly Picture lockIcon;
    readonly TinyPlate plate;
    readonly NewMark cornerNew;
    readonly Element rim;

    public ButtonNewHeroSelect() => Add(gameButton = new GameButton
    {
        Children =
        [
            rim = new Rim { insets = (-7, -7, -7, -7), active = false },
            heroPortrait = new HeroPortrait(),
            lockIcon = new Picture { anchor = new(0.5f, 0.5f), anchoredPosition = new(0, 8), sizeDelta = new(54, 54), sprite = "lock/lock" },
            plate = new TinyPlate { anchorMin = new(0, 0), anchorMax = new(1, 0), sizeDelta = new(-16, 34), anchoredPosition = new(0, 25) },
            cornerNew = new NewMark { anchor = new(1, 1), pivot = new(1, 1), sizeDelta = new(120, 40), anchoredPosition = new(10, 10) },
        ],
    });

    public HeroDataBase hero { get; private set; } = null!;

    /// <param name="note">Where a taken hero is, or what unlocks a locked one.</param>
    public void Show(HeroDataBase hero, Look look, string note)
    {
        this.hero = hero;
        heroPortrait.SetHero(hero.id, look == Look.LOCKED ? HeroPortrait.LOCKED : hero.evolveLevel, hero.equippedSkin.index);
        heroPortrait.alpha = look == Look.TAKEN ? 0.6f : 1;
        lockIcon.active = look == Look.LOCKED;
        plate.text = note;
        cornerNew.active = look == Look.NEW;
        cornerNew.Repaint();
    }

    public bool selected
    {
        set
        {
            rim.active = value;
            layer = value ? 1 : 0;
            this.SetScale(value ? 1.1f : 1);
        }
    }

    sealed class Rim : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box, 26, Col.Ink);
            canvas.Round(box.In(3), 24, Col.Gold.Light(0.4f), Col.Gold);
        }
    }

    sealed class TinyPlate : Element
    {
        public string text { get; set => Set(ref field, value); } = "";

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (text == "") return;
            var lines = RichText.Fit(text, box.Width - 6, 60, Styles.Tiny, false, even: true);
            box.Top = box.Bottom - lines.height - 5;
            canvas.Round(box, 10, Col.Ink.Fade(0.75f));
            lines.Paint(canvas, box.Left, box.Top + 2, box.Width, Align.Centre);
        }
    }
}

/// <summary>The player hasn't looked at it yet.</summary>
sealed class NewMark : Element
{
    public override void Paint(SKCanvas canvas, SKRect box)
    {
        var width = Math.Clamp(Text.Width(LM.Get("UI_NEW"), Styles.Label.At(box.Height * 0.58f)) + 26, 66, box.Width);
        canvas.Chip(box with { Left = box.Right - width }, LM.Get("UI_NEW"), Col.Red);
    }
}

/// <summary>A name on the colour of its owner's evolution.</summary>
public sealed class NamePlate : Element
{
    public string text { get; set => Set(ref field, value); } = "";
    public SKColor color { get; set => Set(ref field, value); }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box, 18, Col.Ink);
        canvas.Round(box.In(4), 14, color.Light(0.3f), color.Shade(0.3f));
        canvas.Fit(text, box.In(16, 0), Styles.Heading);
    }
}
