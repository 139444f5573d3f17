using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The evening camp: the team rests while the player chooses where to go.</summary>
public sealed class PanelHub : Element
{
    const float STEP = 381, FIRST = 217, DROP = 50;

    static readonly SKColor dark = new(0x24, 0x1C, 0x4C);

    public static readonly GameMode[] modes = [GameMode.STANDARD, GameMode.CRUSADE, GameMode.RIFT];

    public readonly ButtonGameMode[] buttonsGameMode = [.. modes.Select(static (mode, i) => new ButtonGameMode(mode)
    {
        anchor = new(0.5f, 1), sizeDelta = new(1020, 352), anchoredPosition = new(0, -STEP * i - FIRST),
    })];
    public readonly GameButton buttonAchievements, buttonOptions;
    public readonly HubButton buttonHeroes, buttonTrinkets, buttonArtifacts, buttonCharms, buttonShop;
    public readonly NotificationBadge notificationAchievements;

    /// <summary>Hangs over the camp in winter. Its rim fills with the candies of the day.</summary>
    public readonly OfferButton openChristmasPopupButton;

    readonly Campfire camp;
    readonly Element topBar, bottomBar;
    readonly TabNote note;
    readonly Label textHeader;

    public PanelHub()
    {
        touchable = true;
        Children =
        [
            new Painting(static (canvas, box) => canvas.DrawRect(box, Paints.Fill(box, dark, Col.PanelDeep))),
            camp = new Campfire { area = (30, 112, 1020, 356), blocksRaycasts = false, restRate = 8 },
            new Element { area = (0, 436, 1080, 1200), Children = buttonsGameMode },
            topBar = new Band
            {
                anchorMin = new(0, 1), anchorMax = new(1, 1), sizeDelta = new(0, 100), anchoredPosition = new(0, -50),
                Children =
                [
                    buttonAchievements = new GameButton { area = (18, 6, 88, 88), look = "gold", symbol = "trophy/trophy" },
                    notificationAchievements = new NotificationBadge { area = (81, -5, 42, 42) },
                    textHeader = new Label { area = (130, 10, 820, 80), style = Styles.Title.At(50) },
                    buttonOptions = new GameButton { area = (974, 6, 88, 88), look = "blue", symbol = "cog/white" },
                    openChristmasPopupButton = new OfferButton { area = (948, 122, OfferButton.SIZE, OfferButton.SIZE), sprite = "stocking/stocking",
                        active = false },
                ],
            },
            bottomBar = new Band
            {
                anchorMin = new(0, 0), anchorMax = new(1, 0), pivot = new(0.5f, 0), sizeDelta = new(0, 255),
                Children =
                [
                    buttonHeroes = new HubButton("helmet/knight"),
                    buttonTrinkets = new HubButton("trinket/trinket") { active = false },
                    buttonArtifacts = new HubButton("potion/potiongreen"),
                    buttonCharms = new HubButton("bolt-charm/crystal") { active = false },
                    buttonShop = new HubButton("cart/shop"),
                    note = new TabNote(),
                ],
            },
        ];
        ArrangeDoors();
    }

    /// <summary>The doors that are there share the room.</summary>
    public void ArrangeDoors()
    {
        const float GAP = 16, MARGIN = 30;
        HubButton[] doors = [.. bottomBar.Children.OfType<HubButton>().Where(static door => door.active)];
        var width = (UiCanvas.WIDTH - 2 * MARGIN - GAP * (doors.Length - 1)) / doors.Length;
        foreach (var (i, door) in doors.Index()) door.area = (MARGIN + i * (width + GAP), 20, width, 206);
    }

    public void InitStrings()
    {
        textHeader.text = LM.Get("UI_SELECT_GAME_MODE");
        buttonHeroes.text = LM.Get("UI_TAB_HEROES");
        buttonTrinkets.text = LM.Get("UI_TAB_TRINKETS");
        buttonArtifacts.text = LM.Get("UI_TAB_ARTIFACTS");
        buttonCharms.text = LM.Get("UI_CHARMS");
        buttonShop.text = LM.Get("UI_TAB_SHOP");
    }

    public void ShowTeam(IReadOnlyList<Hero> heroes) => camp.Show("background-0", [.. heroes.Select(Campfire.Guest.Of)], null);

    /// <summary>Tells what opens a locked door.</summary>
    public void Refuse(HubButton door, string why) => note.Show(why, door.anchoredPosition.X);

    public void DoFadeIn()
    {
        Tweens.Complete(this);
        topBar.SetAnchorPosY(150);
        bottomBar.SetAnchorPosY(-255);
        var s = Tweens.Sequence().Insert(0, topBar.MoveYTo(-50, 0.3f).SetEase(Ease.OutCubic)).Insert(0, bottomBar.MoveYTo(0, 0.3f).SetEase(Ease.OutCubic));
        for (var i = 0; i < buttonsGameMode.Length; i++)
        {
            var rest = -STEP * i - FIRST;
            buttonsGameMode[i].alpha = 0;
            buttonsGameMode[i].SetAnchorPosY(rest + DROP);
            s.Insert(0.1f * i, buttonsGameMode[i].FadeTo(1, 0.1f)).Insert(0.1f * i, buttonsGameMode[i].MoveYTo(rest, 0.1f));
        }
        s.SetTarget(this).Play();
    }

    /// <returns>Seconds until everything is gone.</returns>
    public float DoFadeOut(Action onComplete)
    {
        Tweens.Complete(this);
        var s = Tweens.Sequence().Insert(0, topBar.MoveYTo(150, 0.3f).SetEase(Ease.OutCubic)).Insert(0, bottomBar.MoveYTo(-255, 0.3f).SetEase(Ease.OutCubic));
        for (var i = 0; i < buttonsGameMode.Length; i++)
            s.Insert(0.1f * i, buttonsGameMode[i].FadeTo(0, 0.1f).SetEase(Ease.OutCubic)).Insert(0.1f * i,
                buttonsGameMode[i].MoveYTo(-STEP * i - FIRST + DROP, 0.1f).SetEase(Ease.OutCubic));
        s.SetTarget(this).OnComplete(onComplete).Play();
        return 0.3f;
    }

    sealed class Band : Element
    {
        static readonly SKColor top = new(0x5A, 0x4D, 0xA0), bottom = new(0x2D, 0x25, 0x59);

        public Band() => touchable = true;

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.DrawRect(box.In(0, -5), Paints.Fill(Col.Ink));
            canvas.DrawRect(box, Paints.Fill(box, top, bottom));
            canvas.DrawRect(box with { Bottom = box.Top + 4 }, Paints.Fill(Col.PanelEdge.Light(0.3f)));
        }
    }
}

/// <summary>One of the large doors at the bottom of the hub.</summary>
public sealed class HubButton : Element
{
    public readonly GameButton gameButton;
    public readonly NotificationBadge notificationBadge;
    public readonly Picture icon;
    readonly string sprite;
    readonly Label label;

    public HubButton(string sprite)
    {
        this.sprite = sprite;
        Children =
        [
            gameButton = new GameButton
            {
                look = "violet",
                Children =
                [
                    icon = new Picture { anchor = new(0.5f, 1), sizeDelta = new(122, 122), anchoredPosition = new(0, -81) },
                    label = new Label { anchorMin = new(0, 0), anchorMax = new(1, 0), sizeDelta = new(-24, 48), anchoredPosition = new(0, 44),
                        style = Styles.Button.At(34) },
                ],
            },
            notificationBadge = new NotificationBadge { anchor = new(1, 1), sizeDelta = new(46, 46), anchoredPosition = new(-18, -12) },
        ];
    }

    public string text { set => label.text = value; }

    public bool isOpen
    {
        set
        {
            gameButton.interactable = value;
            isKnown = value;
        }
    }

    /// <summary>Behind some locks there is at least a hint.</summary>
    public bool isKnown { set => icon.sprite = value ? sprite : "lock/lock"; }
}
