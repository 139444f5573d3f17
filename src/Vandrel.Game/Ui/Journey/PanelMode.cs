using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What comes next, the big decision, and the shop of the moment: from top to bottom by their weight.</summary>
public sealed class PanelMode : ChildrenContentSizeFitter
{
    const float PanelMerchantUpPos = -544, PanelMerchantDownPos = -642, TABS = 96;
    const float PAGE = 980, ROW = 492;
    const int COLUMNS = 3;

    public readonly Label textNextUnlock, prestigeLabel;
    public readonly PanelUnlock panelNextUnlock;
    public readonly GameButton buttonSeeAllUnlocks, buttonPrestige, buttonAbandonChallenge, toggleInfo, shareScreenshotButton;
    public readonly PanelMerchantItem[] merchantItems = [.. Enumerable.Range(0, 9)
        .Select(static i => new PanelMerchantItem { area = (i % COLUMNS * 348, 10 + i / COLUMNS * ROW, 336, 478) })];

    readonly EndMode imagePrestigeBg;
    readonly Ribbon ribbonMerchantParent;
    readonly Element panelMerchantParent, panelMerchant, mercanInfoParent;
    readonly Companion panelMerchantClosed, merchant;
    readonly Label textSeeAll, textMerchantInfo;
    readonly Element merchantItemTabsParent;
    bool isMercanDealInfoShowing;

    /// <summary>The merchant's own things, and what a feast has left in the player's pockets.</summary>
    public readonly ButtonStateChange merchantItemsTabButton, eventMerchantItemsTabButton;
    public bool lookingEventMerchantItems { get; private set; }

    public PanelMode()
    {
        yOffset = 12;
        Children =
        [
            textNextUnlock = new Label { area = (36, 8, 700, 60), style = Styles.Heading, align = Align.Left },
            panelNextUnlock = new PanelUnlock { area = (24, 74, 822, 150) },
            buttonSeeAllUnlocks = new GameButton
            {
                area = (862, 74, 194, 150), look = "blue",
                Children = [new Picture { area = (58, 17, 78, 78), sprite = "chest/chest" },
                    textSeeAll = new Label { area = (12, 93, 170, 40), style = Styles.Button.At(30) }],
            },
            imagePrestigeBg = new EndMode
            {
                area = (24, 240, 1032, 196),
                Children =
                [
                    prestigeLabel = new Label { area = (206, 6, 620, 56), style = Styles.Label.At(28), wrap = true },
                    buttonPrestige = new GameButton { area = (380, 62, 405, 118), look = "gold", symbol = "crown/gold" },
                    buttonAbandonChallenge = new GameButton { area = (380, 40, 405, 118), look = "red" },
                    shareScreenshotButton = new GameButton { look = "blue", symbol = "share/white" },
                ],
            },
            ribbonMerchantParent = new Ribbon { area = (300, 445, 480, 78) },
            toggleInfo = new GameButton { area = (964, 443, 88, 88), look = "blue", symbol = "info/white" },
            merchantItemTabsParent = new Element
            {
                area = (24, 540, 1032, TABS), active = false,
                Children = [merchantItemsTabButton = new ButtonStateChange { area = (0, 4, 510, 80) },
                    eventMerchantItemsTabButton = new ButtonStateChange { area = (522, 4, 510, 80) }],
            },
            mercanInfoParent = new Well
            {
                pivot = new(0.5f, 1), area = (24, 540, 1032, 92), active = false,
                Children = [textMerchantInfo = new Label { insets = (28, 0, 28, 0), style = Styles.PanelBody.At(30) }],
            },
            panelMerchantParent = new Element
            {
                anchor = new(0, 1), pivot = new(0, 1), anchoredPosition = new(24, PanelMerchantUpPos), sizeDelta = new(1032, PAGE),
                Children =
                [
                    panelMerchant = new Element { Children = merchantItems },
                    panelMerchantClosed = new Companion("guides/hedge", "background-3") { area = (0, 10, 1032, PAGE - 10) },
                    merchant = new Companion("guides/merchant", "background-1"),
                ],
            },
        ];
        toggleInfo.onClick = () =>
        {
            Button_ToggleInfo();
            manager.AddUiSound(isMercanDealInfoShowing ? "uiToggleOn" : "uiToggleOff");
        };
    }

    public void InitStrings()
    {
        textSeeAll.text = LM.Get("UI_MODE_SEE_ALL");
        buttonPrestige.label = LM.Get("UI_PRESTIGE");
        ribbonMerchantParent.text = LM.Get("UI_MERCHANT_DEALS");
        (merchantItemsTabButton.text.text, eventMerchantItemsTabButton.text.text) = (LM.Get("MERCHANT_ITEM_TAB"), LM.Get("EVENT_MERCHANT_ITEM_TAB"));
        GoToMerchantItemsTab(lookingEventMerchantItems);
    }

    public void GoToMerchantItemsTab(bool isEvent)
    {
        lookingEventMerchantItems = isEvent;
        (isEvent ? eventMerchantItemsTabButton : merchantItemsTabButton).ActivateAnim();
        (isEvent ? merchantItemsTabButton : eventMerchantItemsTabButton).DeactivateAnim();
        textMerchantInfo.text = LM.Get(isEvent ? "CHRISTMAS_EVENT_MERCHANT_INFO" : "UI_MERCHANT_INFO");
        merchant.caption = LM.Get("UI_MERCHANT_BUBBLE");
    }

    /// <summary>What she says while there is room for her.</summary>
    public string merchantSays { set => merchant.caption = value; }

    /// <summary>Without them there is nothing to choose, and everything moves up.</summary>
    public bool hasEventMerchantItems
    {
        get => merchantItemTabsParent.active;
        set
        {
            if (merchantItemTabsParent.active == value) return;
            merchantItemTabsParent.active = value;
            mercanInfoParent.area = (24, value ? 540 + TABS : 540, 1032, 92);
            panelMerchantParent.SetAnchorPosY(merchantY);
            if (!value) GoToMerchantItemsTab(isEvent: false);
        }
    }

    float merchantY => (isMercanDealInfoShowing ? PanelMerchantDownPos : PanelMerchantUpPos) - (hasEventMerchantItems ? TABS : 0);

    /// <param name="enemy">Whom the team has before it.</param>
    public void SetMode(bool isAdventure, IReadOnlyList<Hero> team, EnemyLook? enemy)
    {
        buttonPrestige.active = prestigeLabel.active = buttonSeeAllUnlocks.active = toggleInfo.active = isAdventure;
        buttonAbandonChallenge.active = !isAdventure;
        shareScreenshotButton.area = (248, isAdventure ? 62 : 40, 118, 118);
        panelNextUnlock.area = (24, 74, isAdventure ? 822 : 1032, 150);
        imagePrestigeBg.Show(isAdventure, team, enemy);
        if (!isAdventure && isMercanDealInfoShowing) Button_ToggleInfo();
    }

    /// <summary>The room for the merchant's cards ends with the last of them. If they are few, the merchant stands below.</summary>
    /// <param name="opensBy">What the merchant waits for; null once the shop is open.</param>
    public void SetMerchant(string? opensBy, int numItems)
    {
        var isOpen = opensBy == null;
        panelMerchant.active = isOpen;
        panelMerchantClosed.active = !isOpen;
        if (!isOpen) panelMerchantClosed.caption = $"{LM.Get("UI_MERCHANT_CLOSED")}\n{{b:{opensBy}}}";
        merchant.active = isOpen && numItems <= COLUMNS;
        merchant.area = (0, 10 + ROW, 1032, PAGE - 10 - ROW);
        for (var i = 0; i < merchantItems.Length; i++) merchantItems[i].active = i < numItems;
        panelMerchantParent.sizeDelta = new(1032, isOpen && numItems > COLUMNS ? 10 + (numItems + COLUMNS - 1) / COLUMNS * ROW : PAGE);
    }

    void Button_ToggleInfo()
    {
        isMercanDealInfoShowing = !isMercanDealInfoShowing;
        Tweens.Kill(mercanInfoParent);
        Tweens.Kill(panelMerchantParent);
        var ease = isMercanDealInfoShowing ? Ease.OutBack : Ease.OutCirc;
        panelMerchantParent.MoveYTo(merchantY, 0.2f).SetEase(ease);
        if (isMercanDealInfoShowing) (mercanInfoParent.active, mercanInfoParent.scale) = (true, new(1, 0));
        var fold = mercanInfoParent.ScaleTo(new System.Numerics.Vector2(1, isMercanDealInfoShowing ? 1 : 0), 0.2f).SetEase(ease);
        if (!isMercanDealInfoShowing) fold.OnComplete(() => mercanInfoParent.active = false);
    }
}

/// <summary>The end of a run: a picture, so that nobody takes it for one more row.</summary>
sealed class EndMode : Element
{
    // Teal for the adventure, blue for challenges.
    static readonly (SKColor top, SKColor bottom, SKColor light)[] looks =
        [(new(0x00, 0xA8, 0x8C), new(0x00, 0x70, 0x5E), new(0xB8, 0xFF, 0xE8)), (new(0x2F, 0x8E, 0xAC), new(0x20, 0x70, 0x88), new(0xBE, 0xEC, 0xFF))];

    readonly SkeletonGraphic left, right;
    bool isAdventure = true;

    public EndMode(float zoom = 0.44f) => Children =
    [
        left = new SkeletonGraphic { anchor = new(0, 0), pivot = new(0.5f, 0), sizeDelta = new(200, 170),
            anchoredPosition = new(60 + 150 * zoom, 16), zoom = zoom },
        right = new SkeletonGraphic { anchor = new(1, 0), pivot = new(0.5f, 0), sizeDelta = new(200, 170), anchoredPosition = new(-60 - 150 * zoom, 16),
            zoom = zoom, flip = true },
    ];

    /// <summary>Two of the team, or those who would miss them.</summary>
    public void Show(bool isAdventure, IReadOnlyList<Hero> team, EnemyLook? enemy)
    {
        Set(ref this.isAdventure, isAdventure);
        Place(left, team.FirstOrDefault(), enemy);
        Place(right, team.Skip(1).FirstOrDefault(), enemy);
    }

    static void Place(SkeletonGraphic figure, Hero? hero, EnemyLook? enemy)
    {
        figure.active = hero != null || enemy != null;
        if (!figure.active) return;
        figure.art = Graphics.current.Character(hero == null ? "enemies/" + enemy!.figure : HeroPortrait.GetFigure(hero.GetId()));
        figure.skinIndex = hero?.GetData().GetDataBase().equippedSkin.index ?? 0;
        if (figure.currentAnimation == null) figure.SetAnimation(hero == null ? enemy!.idle : "idle_1", true);
    }

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        var (top, bottom, light) = looks[isAdventure ? 0 : 1];
        canvas.Round(box, 24, Col.Ink);
        canvas.Round(box.In(4), 20, top, bottom);
        canvas.Save();
        canvas.ClipRound(box.In(4), 20);
        canvas.Glow(box.MidX, box.MidY, 360, light.Fade(0.4f));
        canvas.Restore();
    }
}
