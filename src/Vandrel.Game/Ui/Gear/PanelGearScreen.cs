using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A hero on the pedestal of their level, the way to the next one, and the three pieces that lead there.</summary>
public sealed class PanelGearScreen : Element
{
    const int GEARS = 3;

    public readonly PanelGear[] panelGears = [.. Enumerable.Range(0, GEARS).Select(static i => new PanelGear { area = (24, 828 + i * 238, 1032, 226) })];
    public readonly ButtonUpgradeAnim buttonEvolve;
    public readonly GameButton buttonSkin;
    public readonly NotificationBadge skinsNotificationBadge;

    readonly HeroAnimation heroAnimation;
    readonly HeroBase spineAnimCharBase;
    readonly EvolveCard evolveCard;
    readonly NamePlate textLevel;
    readonly EvolveStars evolveStars;
    readonly Label textEvolveDesc;
    readonly Element imageMaxEvolve;
    readonly Chip textMax;

    public PanelGearScreen() => Children =
    [
        new EvolveStage
        {
            area = (24, 254, 548, 562),
            Children =
            [
                spineAnimCharBase = new HeroBase { area = (104, 412, 340, 130) },
                heroAnimation = new HeroAnimation { insets = (0, 0, 0, 100), zoom = 1.2f },
                buttonSkin = new GameButton { area = (444, 16, 88, 88), look = "blue", symbol = "hanger/hanger" },
            ],
        },
        skinsNotificationBadge = new NotificationBadge { area = (528, 262, 42, 42) },
        evolveCard = new EvolveCard
        {
            area = (584, 254, 472, 562),
            Children =
            [
                textLevel = new NamePlate { area = (24, 24, 424, 82) },
                evolveStars = new EvolveStars { area = (60, 126, 352, 60) },
                textEvolveDesc = new Label { area = (36, 204, 400, 160), style = Styles.CardBody.At(32), wrap = true, onPaper = true },
                buttonEvolve = new ButtonUpgradeAnim { area = (56, 382, 360, 150), iconUpType = ButtonUpgradeAnim.IconType.SCRAPS,
                    spriteNormal = "button/gold" },
                imageMaxEvolve = new Element
                {
                    area = (56, 200, 360, 330),
                    Children =
                    [
                        new Glow { area = (30, -20, 300, 300), color = Col.Gold.Fade(0.6f) },
                        new Picture { area = (80, 20, 200, 200), sprite = "crown/gold" },
                        textMax = new Chip { area = (60, 244, 240, 72), color = Col.Gold },
                    ],
                },
            ],
        },
        .. panelGears,
    ];

    public void InitStrings()
    {
        foreach (var panel in panelGears) panel.InitStrings();
        buttonEvolve.textDown.text = LM.Get("UI_EVOLVE");
        textMax.text = LM.Get("UI_MAX");
    }

    public void SetDetails(HeroDataBase hero, string levelName)
    {
        evolveStars.SetNumberOfStars(hero.evolveLevel, HeroDataBase.EVOLVE_LEVEL_MAX);
        textLevel.text = levelName;
        textLevel.color = HeroPortrait.colorsHeroLevel[hero.evolveLevel];
        heroAnimation.SetHeroAnimation(hero.id, hero.equippedSkin.index);
        spineAnimCharBase.SetLevel(hero.evolveLevel);
    }

    /// <param name="cost">Null for a hero that can't evolve any further.</param>
    public void SetEvolve(string desc, string? cost, bool canAfford, bool canEvolve)
    {
        textEvolveDesc.text = desc;
        evolveCard.isReady = cost != null && canAfford && canEvolve;
        imageMaxEvolve.active = cost == null;
        buttonEvolve.active = cost != null;
        buttonEvolve.textUp.text = cost ?? "";
        buttonEvolve.openWarningPopup = buttonEvolve.fakeDisabled = !evolveCard.isReady;
        buttonEvolve.textUpCantAffordColorChangeForced = !canAfford;
        buttonEvolve.textDownCantAffordColorChangeForced = !canEvolve;
    }

    /// <summary>Golden rim while the hero waits for the button to be pressed.</summary>
    sealed class EvolveCard : Element
    {
        public bool isReady { get; set => Set(ref field, value); }
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Card(box, isReady);
    }
}

/// <summary>A clearing at night, lit for whoever stands in it.</summary>
sealed class EvolveStage : Element
{
    public EvolveStage() => (clip, clipRadius) = (true, 22);

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box.In(-4), 26, Col.Ink);
        canvas.Scene(box, Graphics.current.Place("background-4"), 22, 620, 1.05f);
        canvas.Glow(box.MidX, box.Bottom - 250, 300, Col.White.Fade(0.5f));
    }
}
