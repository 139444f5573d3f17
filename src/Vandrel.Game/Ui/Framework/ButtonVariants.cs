/*
 * Turns properties set by the screens into the look of several buttons, a count badge and a
 * currency plate. ButtonOnOff, ButtonTabBar and ButtonUpgradeAnim read their properties in Update,
 * so a change shows with the next Update and not on assignment. ButtonStateChange and
 * MenuShowCurrency have no Update and change when their methods are called. NotificationBadge lies
 * between: setting its count starts an animation, and Update plays it. ButtonTabBar and
 * ButtonUpgradeAnim read gameButton.interactable but never set it.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A switch. Screens set <see cref="isOn"/>; look and sound follow.</summary>
public sealed class ButtonOnOff : VndBehaviour
{
    /// <summary>
    /// Not touchable, so that the button around it gets the tap.
    /// </summary>
    readonly Toggle knob = new() { touchable = false };
    bool wasOn;
    /// <summary>
    /// Infinitely long ago, which makes the first Update count as a page that has just opened: no
    /// movement and no sound.
    /// </summary>
    double updateTime = double.NegativeInfinity;

    public ButtonOnOff()
    {
        gameButton = new GameButton { deltaScaleOnDown = 0, touchMargin = 12 };
        gameButton.face.Add(knob);
        Add(gameButton);
    }

    public GameButton gameButton { get; }
    public bool isOn { get; set; }

    /// <summary>Pictures instead of the kit's switch.</summary>
    public (string on, string off)? sprites { get; set; }

    /// <summary>Colours of a label, which then says "On" or "Off".</summary>
    public (SKColor on, SKColor off)? textColors { get; set; }
    /// <summary>
    /// Moves the label only while the switch is off, and only if textColors is set.
    /// </summary>
    public float offTextYOffset { get; set; }

    public static string onString => LM.Get("UI_OPTIONS_ON");
    public static string offString => LM.Get("UI_OPTIONS_OFF");

    protected override void Init()
    {
        wasOn = isOn;
        knob.isOn = isOn;
    }

    protected override void Update(float dt)
    {
        // With sprites the button's own picture shows the state, so the knob is hidden; its isOn
        // is still kept up to date.
        knob.active = sprites == null;
        knob.isOn = isOn;
        if (sprites is { } s) gameButton.raycastTarget.sprite = isOn ? s.on : s.off;
        if (textColors is { } colors)
        {
            // The label is set before text is used, which can be null on a button.
            gameButton.label = isOn ? onString : offString;
            gameButton.text!.color = isOn ? colors.on : colors.off;
            gameButton.text.anchoredPosition = new(0, isOn ? 0 : offTextYOffset);
        }
        // A page that opens shows what is set. Only what changes before the player's eyes moves and sounds.
        if (manager.realTime - updateTime > 10 * dt) Tweens.Complete(knob);
        else if (isOn != wasOn) manager.AddUiSound(isOn ? "uiToggleOn" : "uiToggleOff");
        // Taken over in the silent case too, so a change made while the page was closed does not
        // sound one frame after it opens.
        wasOn = isOn;
        // Stamped by each Update, so a long gap means that Update did not run. At a dt of 0.016 s,
        // more than 0.16 s since the last stamp counts as a page opening.
        updateTime = manager.realTime;
    }
}

/// <summary>A button that is either the chosen one of its row or not.</summary>
public sealed class ButtonStateChange : Element
{
    public ButtonStateChange()
    {
        gameButton = new GameButton { label = "" };
        gameButton.text!.style = Styles.Label;
        Add(gameButton);
    }

    public GameButton gameButton { get; }
    public Label text => gameButton.text!;
    public string spriteActive { get; set; } = "button/gold";
    public string spriteNotActive { get; set; } = "tab";
    /// <summary>
    /// Null leaves the text in whatever colour it has.
    /// </summary>
    public (SKColor active, SKColor notActive)? textColors { get; set; } = (Col.White, new(0xD6, 0xCE, 0xF7));

    /// <summary>
    /// Overwrites an earlier choice, so ActivateAnim has to be called after Init. The sprites and
    /// colours are read only in these calls; setting them later shows nothing until the next one.
    /// </summary>
    protected override void Init() => DeactivateAnim();

    public void ActivateAnim() => Show(spriteActive, textColors?.active);
    public void DeactivateAnim() => Show(spriteNotActive, textColors?.notActive);

    void Show(string sprite, SKColor? color)
    {
        // Both are set: the first changes the picture now, and spriteUp is what the button holds
        // for its released state.
        gameButton.raycastTarget.sprite = gameButton.spriteUp = sprite;
        gameButton.allowColorChangeDown = gameButton.allowColorChangeInteractable = false;
        if (color is { } c) text.color = c;
    }
}

/// <summary>One of the tabs at the bottom of the window. Rises while its menu is open.</summary>
public sealed class ButtonTabBar : Element
{
    /// <summary>
    /// NONE is the value before the first Update and after SetIconSprites. Update never computes
    /// it, so it forces a full restyle.
    /// </summary>
    public enum State { NONE, INTERACTABLE, PRESSED, NOT_INTERACTABLE }

    public ButtonTabBar() => Children =
    [
        gameButton = new GameButton
        {
            Children =
            [
                image = new Picture(),
                imageSymbol = new Picture { anchor = new(.5f, 1), sizeDelta = new(78, 78), anchoredPosition = new(0, -56) },
                imageLock = new Picture { anchor = new(.5f, 1), sizeDelta = new(68, 68), anchoredPosition = new(0, -82), sprite = "lock/lock" },
                text = new Label { anchorMin = new(0, 0), anchorMax = new(1, 0), sizeDelta = new(-20, 36), anchoredPosition = new(0, 32), style = Styles.Label },
            ],
        },
        notificationBadge = new NotificationBadge { anchor = new(1, 1), sizeDelta = new(42, 42), anchoredPosition = new(-34, -24) },
    ];

    public readonly GameButton gameButton;
    public readonly Picture image, imageSymbol, imageLock;
    public readonly Label text;
    public readonly NotificationBadge notificationBadge;

    public string spriteSymbolUp { get; private set; } = "";
    public string spriteSymbolDown { get; private set; } = "";
    /// <summary>
    /// Both text colours are read only when the state changes; one set later waits for the next
    /// change.
    /// </summary>
    public SKColor colorTextUp { get; set; } = new(0xCF, 0xC6, 0xF5);
    public SKColor colorTextDown { get; set; } = Col.White;

    /// <summary>Its menu is the open one.</summary>
    public bool isDown { get; set; }
    public UiState uiState { get; set; }
    public State state { get; private set; }

    /// <summary>A line between the tabs.</summary>
    public override void Paint(SKCanvas canvas, SKRect box) => canvas.DrawRect(Paints.Box(box.Left - 1.5f, box.Top + 24, 3, box.Height - 48), Paints.Fill(Col.Ink.Fade(.4f)));

    protected override void Init()
    {
        gameButton.deltaTextPosYOnDown = 0;
        gameButton.allowColorChangeInteractable = gameButton.allowColorChangeDown = false;
    }

    public void SetIconSprites(string up, string down)
    {
        // Has to compare before the names are replaced. Setting the same pair again costs nothing,
        // while a new one makes Update run through even though the tab stays in its state.
        if (up != spriteSymbolUp || down != spriteSymbolDown) state = State.NONE;
        (spriteSymbolUp, spriteSymbolDown) = (up, down);
    }

    protected override void Update(float dt)
    {
        // The lock comes first: with isDown set and the button not interactable, the result is
        // NOT_INTERACTABLE.
        var to = !gameButton.interactable ? State.NOT_INTERACTABLE : isDown ? State.PRESSED : State.INTERACTABLE;
        if (to == state) return;
        state = to;
        bool open = to == State.PRESSED, locked = to == State.NOT_INTERACTABLE;
        image.sprite = open ? "tab/open" : "";
        // Negative insets let the picture of the open tab reach 26 and 30 units beyond the box.
        image.insets = open ? (2, -26, 2, -30) : (0, 0, 0, 0);
        imageSymbol.active = text.active = !locked;
        imageLock.active = locked;
        imageSymbol.sprite = open ? spriteSymbolDown : spriteSymbolUp;
        imageSymbol.sizeDelta = open ? new(106, 106) : new(78, 78);
        imageSymbol.anchoredPosition = new(0, open ? -36 : -56);
        text.style = (open ? Styles.Button.At(32) : Styles.Label).With(open ? colorTextDown : colorTextUp);
        // The open tab goes one layer up, so that its larger picture is not covered by its
        // neighbours.
        layer = open ? 1 : 0;
    }
}

/// <summary>Buys or upgrades something: the price above, what it gives below.</summary>
public sealed class ButtonUpgradeAnim : VndBehaviour
{
    public enum IconType { NONE, GOLD, SCRAPS, MYTHSTONES, CREDITS, TOKENS, UPGRADE_ARROW, SKILL_POINT, AEONS, CANDY }

    static readonly SKColor colorCantAfford = new(0xFF, 0x9C, 0x94);

    public ButtonUpgradeAnim()
    {
        Add(gameButton = new GameButton { look = "green", deltaTextPosYOnDown = 0 });
        gameButton.face.Add(textUp = new Label { anchor = new(.5f, .5f), style = Styles.Number });
        gameButton.face.Add(textDown = new Label { anchor = new(.5f, .5f), style = Styles.Button });
        gameButton.face.Add(iconUp = new Picture { anchor = new(.5f, .5f) });
        gameButton.face.Add(iconDown = new Picture { anchor = new(.5f, .5f) });
    }

    public GameButton gameButton { get; }
    public readonly Label textUp, textDown;
    public readonly Picture iconUp, iconDown;
    public IconType iconUpType { get; set; }
    public IconType iconDownType { get; set; }

    /// <summary>The next step is a special one: the button turns golden.</summary>
    public bool isLevelUp { get; set; }

    /// <summary>For the screens: a tap explains instead of buying.</summary>
    public bool openWarningPopup { get; set; }
    /// <summary>
    /// Shows the sprite and text colours of a disabled button while gameButton.interactable stays
    /// untouched.
    /// </summary>
    public bool fakeDisabled { get; set; }

    public string spriteNormal { get; set; } = "button/green";
    public string spriteLevelUp { get; set; } = "button/gold";
    public string spriteNotInteractable { get; set; } = "button/dear";
    /// <summary>
    /// Leaves the button's picture to the screen; isLevelUp and fakeDisabled then no longer change
    /// it.
    /// </summary>
    public bool dontChangeSprites { get; set; }

    public SKColor textUpEnabledColor { get; set; } = Col.White;
    public SKColor textDownEnabledColor { get; set; } = Col.White;
    public SKColor textUpDisabledColor { get; set; } = Col.White;
    public SKColor textDownDisabledColor { get; set; } = Col.White;
    /// <summary>
    /// Holds only while the button can be used and the price is not too dear. In the other cases
    /// Update still writes both colours, and they stay afterwards, so a screen that sets this has
    /// to colour the texts again itself.
    /// </summary>
    public bool doNotTouchToTextColor { get; set; }

    /// <summary>A price is red while the button can't be used.</summary>
    public bool textCantAffordColorChange { get; set; } = true;
    public bool textCantAffordColorChangeManual { get; set; }
    /// <summary>
    /// For each text the forced flag comes first, then the exemption, then the automatic red. With
    /// both the forced flag and the exemption set, the text is red.
    /// </summary>
    public bool textUpCantAffordColorChangeForced { get; set; }
    public bool textDownCantAffordColorChangeForced { get; set; }
    public bool textUpNoCantAffordColorChangeForced { get; set; }
    public bool textDownNoCantAffordColorChangeForced { get; set; }

    /// <summary>
    /// Keeps the button from replacing the sprite that Update, or the screen with
    /// dontChangeSprites, has chosen.
    /// </summary>
    protected override void Init() => gameButton.dontTouchSprite = true;

    // Gold is missing: it looks different in every mode.
    static readonly Dictionary<IconType, string> icons = new()
    {
        [IconType.NONE] = "",
        [IconType.SCRAPS] = UiData.currencySprites[(int)CurrencyType.SCRAP],
        [IconType.MYTHSTONES] = UiData.currencySprites[(int)CurrencyType.MYTHSTONE],
        [IconType.CREDITS] = UiData.currencySprites[(int)CurrencyType.GEM],
        [IconType.TOKENS] = UiData.currencySprites[(int)CurrencyType.TOKEN],
        [IconType.AEONS] = UiData.currencySprites[(int)CurrencyType.AEON],
        [IconType.CANDY] = UiData.currencySprites[(int)CurrencyType.CANDY],
        [IconType.UPGRADE_ARROW] = "up/green",
        [IconType.SKILL_POINT] = "star/starpurple",
    };

    /// <summary>
    /// The dictionary has no GOLD, so that case must be caught before the lookup. Any other type
    /// without an entry throws.
    /// </summary>
    public string GetSpriteFromIconType(IconType iconType) => iconType == IconType.GOLD ? manager.spriteGoldIcon : icons[iconType];

    /// <summary>
    /// Throws for a currency without a symbol here, so a new one has to be added both to IconType
    /// and to this switch.
    /// </summary>
    public static IconType GetIconTypeFromCurrency(CurrencyType currency) => currency switch
    {
        CurrencyType.GOLD => IconType.GOLD,
        CurrencyType.SCRAP => IconType.SCRAPS,
        CurrencyType.MYTHSTONE => IconType.MYTHSTONES,
        CurrencyType.GEM => IconType.CREDITS,
        CurrencyType.TOKEN => IconType.TOKENS,
        CurrencyType.AEON => IconType.AEONS,
        CurrencyType.CANDY => IconType.CANDY,
        _ => throw new NotImplementedException($"No button shows {currency}."),
    };

    protected override void Update(float dt)
    {
        bool works = gameButton.interactable;
        if (!dontChangeSprites)
            gameButton.raycastTarget.sprite = !works || fakeDisabled ? spriteNotInteractable : isLevelUp ? spriteLevelUp : spriteNormal;

        // True for a button that can't be used, unless textCantAffordColorChange is off, and
        // always true with the manual flag.
        bool dear = !works && textCantAffordColorChange || textCantAffordColorChangeManual;
        if (!works || !doNotTouchToTextColor || dear)
        {
            bool enabled = works && !fakeDisabled;
            // With the button not interactable, GOLD above and UPGRADE_ARROW below, the upper text
            // turns red, and the lower, being no price, takes textDownDisabledColor.
            textUp.color = textUpCantAffordColorChangeForced || dear && IsPrice(iconUpType) && !textUpNoCantAffordColorChangeForced ? colorCantAfford
                : enabled ? textUpEnabledColor : textUpDisabledColor;
            textDown.color = textDownCantAffordColorChangeForced || dear && IsPrice(iconDownType) && !textDownNoCantAffordColorChangeForced ? colorCantAfford
                : enabled ? textDownEnabledColor : textDownDisabledColor;
        }
        iconUp.sprite = GetSpriteFromIconType(iconUpType);
        iconDown.sprite = GetSpriteFromIconType(iconDownType);
        // Last, since the layout depends on whether each icon has a sprite.
        ResetIcons();
    }

    static bool IsPrice(IconType type) => type is not (IconType.NONE or IconType.UPGRADE_ARROW);

    /// <summary>Each symbol stands before its text, and both together in the middle. A lone text takes the whole height.</summary>
    public void ResetIcons()
    {
        float h = height - 14;
        // At a height of 94, h is 80. Two texts stand at 16.4 and -18.4 in sizes 28.8 and 24, the
        // latter raised from 21.6 by the lower limit. An upper text alone stands at 0 in size 40.
        bool both = textUp.text != "" && textDown.text != "";
        Line(textUp, iconUp, both ? h * .205f : 0, Math.Clamp(h * (both ? .36f : .5f), 28, both ? 42 : 50));
        Line(textDown, iconDown, both ? h * -.23f : 0, Math.Clamp(h * .27f, 24, 32));
    }

    void Line(Label text, Picture icon, float y, float size)
    {
        // Must precede preferredWidth, which is measured in the current font size.
        text.fontSize = size;
        // A symbol without a text is hidden as well, and then takes neither width nor gap.
        icon.active = icon.sprite != "" && text.text != "";
        float symbol = icon.active ? size * 1.16f : 0, gap = symbol * .17f;
        // At a width of 200 and size 50, the symbol takes 58 and the gap 9.86, which leaves the
        // text at most 100.14 after 16 on either side.
        float w = Math.Min(text.preferredWidth + 2, width - 32 - symbol - gap);
        text.sizeDelta = new(w, size * 1.2f);
        // Half of symbol and gap to the right, and the symbol half of text and gap to the left, so
        // that the pair as a whole is centred.
        text.anchoredPosition = new((symbol + gap) / 2, y + 3);
        icon.sizeDelta = new(symbol, symbol);
        icon.anchoredPosition = new(-(w + gap) / 2, y + 3);
    }
}

/// <summary>Red count on a corner: something waits here.</summary>
public sealed class NotificationBadge : Element
{
    const float AnimPeriod = .7f;

    string label = "";
    /// <summary>
    /// A timer that starts at its period means that no animation is pending.
    /// </summary>
    float scaleFirst, scaleGoal, animTimer = AnimPeriod, animPeriod = AnimPeriod;

    /// <summary>
    /// Read only when the count is set, so it has to be set before numNotifications to shape the
    /// label.
    /// </summary>
    public bool exclamationOnly { get; set; }
    public System.Numerics.Vector2 maxScale { get; set; } = System.Numerics.Vector2.One;

    public int numNotifications
    {
        get;
        set
        {
            // The old count decides which animation runs, so it is read before the field changes.
            int old = field;
            field = value;
            Set(ref label, exclamationOnly ? "!" : value.ToString());
            // From 0 to 3 this starts the full growth; the bump on the next line then finds it
            // running and does not restart it. From 3 to 5 only the bump runs, and from 5 to 0
            // only the shrinking. An unchanged count starts nothing.
            if (old < 1 && value > 0) Animate(1, false);
            if (value > 0 && value != old) Animate(1, true);
            else if (old > 0 && value < 1) Animate(0, false);
        }
    }

    protected override void Init()
    {
        // A count set before Init is lost. ResetScale follows to end at once any animation the
        // setter has started.
        numNotifications = 0;
        ResetScale();
    }

    public void ResetScale()
    {
        scale = default;
        animPeriod = animTimer = AnimPeriod;
        scaleGoal = 0;
    }

    void Animate(float goal, bool bump)
    {
        // Starts from the present size, so a change in the middle of an animation does not jump.
        scaleFirst = scale.X;
        scaleGoal = goal;
        // A bump never restarts a running animation; it only gives it a new start and goal, while
        // its time runs on.
        if (bump && animTimer < animPeriod) return;
        animTimer = 0;
        // Bumping and shrinking take 0.35 s, growing 0.7 s.
        animPeriod = bump || scale.X > goal ? AnimPeriod / 2 : AnimPeriod;
    }

    protected override void Update(float dt)
    {
        // The extra dt lets a frame with t at 1 be shown before the scale is simply held at its
        // goal.
        if (animTimer > animPeriod + dt)
        {
            scale = maxScale * scaleGoal;
            return;
        }
        animTimer += dt;
        float t = Math.Clamp(animTimer / animPeriod, 0, 1), way = scaleGoal - scaleFirst;
        // Equal start and goal mean a pulse: at t 0.5 the badge stands 0.2 above its goal, and at
        // 0 and 1 exactly on it. Shrinking uses InBack, which swells a little first, and Max keeps
        // it from falling below the goal. Growing bounces into place.
        scale = maxScale * (way == 0 ? scaleGoal + .2f * Easing.At(Ease.OutSine, t < .5f ? t * 2 : 2 - t * 2)
            : way < 0 ? Math.Max(scaleGoal, scaleFirst + way * Easing.At(Ease.InBack, t))
            : scaleFirst + way * Easing.At(Ease.OutBounce, t));
    }

    public override void Paint(SKCanvas canvas, SKRect box) => canvas.Badge(box.MidX, box.MidY, label, box.Height);
}

/// <summary>An amount of one currency.</summary>
public sealed class MenuShowCurrency : Element
{
    public readonly Picture image, imageCurrency;
    public readonly Label text;

    public MenuShowCurrency() => Children =
    [
        image = new Picture { sprite = "plate" },
        imageCurrency = new Picture(),
        text = new Label { steady = true, align = Align.Right, style = Styles.Number },
    ];

    protected override void Arrange()
    {
        float h = height;
        // All sizes follow the height. At 100, the symbol is 122 wide and hangs 19 over the left
        // edge, and the text starts at 105, behind it.
        imageCurrency.area = (h * -.19f, h * -.11f, h * 1.22f, h * 1.22f);
        text.insets = (h * 1.05f, 0, h * .42f, 0);
        text.fontSize = h * .54f;
    }

    /// <summary>
    /// RIFT and CRUSADE show their own gold symbol whatever v is, while the text colour still goes
    /// by v. A mode not listed keeps the present sprite.
    /// </summary>
    public void SetCurrency(CurrencyType v, string amount, bool setColor = false, GameMode coinType = GameMode.STANDARD, bool showIcon = true)
    {
        imageCurrency.active = showIcon;
        if (showIcon)
            imageCurrency.sprite = coinType switch
            {
                GameMode.RIFT => UiData.spriteCurrencyGoldSquare,
                GameMode.CRUSADE => UiData.spriteCurrencyGoldTriangle,
                GameMode.STANDARD => UiData.currencySprites[(int)v],
                _ => imageCurrency.sprite,
            };
        text.text = amount;
        // Without setColor an earlier colour stays, so an element used for several currencies has
        // to pass it each time.
        if (setColor) text.color = UiData.colorCurrencyTypes[(int)v];
    }

    /// <summary>Where collected currency flies to.</summary>
    public Element GetCurrencyTransform() => imageCurrency;
}
