/*
 * Shows badges as a grid of buttons that opens a gap under the row of the chosen one for its
 * description. UpdateBadgesList binds badges to a fixed set of widgets and clears the choice; a
 * click changes the choice, and both end in Select, which computes the whole layout anew. Select
 * then passes the new height to onHeight, so that the owner can move what stands below. The fields
 * count and selected hold the state between calls.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One mark of distinction; pale until it is earned.</summary>
public sealed class BadgeWidget : Element
{
    public readonly GameButton gameButton;
    public readonly Picture icon;
    public readonly NotificationBadge notification;

    public BadgeWidget() => Children =
    [
        gameButton = new GameButton { Children = [new Plate(), icon = new Picture { insets = (34, 34, 34, 34) }] },
        notification = new NotificationBadge { anchor = new(1, 1), sizeDelta = new(46, 46), anchoredPosition = new(-20, -16), exclamationOnly = true },
    ];

    /// <summary>
    /// Null until UpdateState has run; the shelf activates a widget only together with that call.
    /// </summary>
    public Badge? Badge { get; private set; }

    public void UpdateState(Badge badge, Simulator simulator)
    {
        Badge = badge;
        icon.sprite = GetBadgeIcon(badge.Id);
        icon.alpha = badge.HasBeenEarnedByPlayer(simulator) ? 1 : 0.5f;
        notification.numNotifications = badge.IsNotificationEnabled(simulator) ? 1 : 0;
    }

    /// <summary>
    /// Throws for an id without a picture, so a new badge that can be displayed needs a line here.
    /// </summary>
    static string GetBadgeIcon(BadgeId id) => id switch
    {
        BadgeId.WintertadeParticipant => "gift/gift",
        BadgeId.WintertideCollector => "ornament/ornament",
        BadgeId.WintertadeTopOfTree => "star/star",
        BadgeId.SnakeEater => "serpent/serpent",
        BadgeId.OneYearAnniversaryParticipant => "cake/cake",
        BadgeId.TwoYearsAnniversaryParticipant => "pie/pie",
        BadgeId.CataclysmSurviver => "potion/potionred",
        _ => throw new NotImplementedException($"{id} has no picture."),
    };

    sealed class Plate : Element
    {
        static readonly SKColor top = new(0x7A, 0x5C, 0xE0), bottom = new(0x3E, 0x2F, 0x94);

        /// <summary>
        /// Painted from back to front: each box covers the middle of the last and leaves a rim, 5
        /// wide in ink and 7 in gold.
        /// </summary>
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box, 30, Col.Ink);
            canvas.Round(box.In(5), 26, Col.Gold.Light(0.3f), Col.Gold.Shade(0.4f));
            canvas.Round(box.In(12), 20, top, bottom);
        }
    }
}

/// <summary>All badges, four in a row. The chosen one says what it is for, between its row and the next.</summary>
public sealed class BadgeShelf : Element
{
    const int BadgesPerRow = 4;
    /// <summary>
    /// Four badges fill the width evenly: they start at 29, 287, 545 and 803, and the last ends at
    /// 1003, 29 short of the 1032 the shelf is given.
    /// </summary>
    const float SIZE = 200, STEP = 258, GapBetweenBadgeRows = 11, SIDE = 29, DESCRIPTION = 120, MOVE = 0.2f, EMPTY = 104;

    readonly BadgeWidget[] badges;
    readonly Card badgeDescriptionParent;
    readonly Label badgeDescription, noBadgesEarnedLabel;
    /// <summary>
    /// An index into the badges shown, or -1 for none.
    /// </summary>
    int count, selected = -1;

    public BadgeShelf(int numBadges)
    {
        Children =
        [
            new Well(),
            .. badges = [.. Enumerable.Range(0, numBadges).Select(static i => new BadgeWidget { area = (SIDE + i % BadgesPerRow * STEP, 0, SIZE, SIZE) })],
            noBadgesEarnedLabel = new Label { style = Styles.PanelBody.At(32) },
            badgeDescriptionParent = new Card
            {
                area = (SIDE, 0, 974, DESCRIPTION - 16), pivot = new(0.5f, 1), active = false,
                Children = [badgeDescription = new Label { insets = (30, 6, 30, 14), style = Styles.CardBody.At(32), wrap = true, onPaper = true }],
            },
        ];
        for (var i = 0; i < numBadges; i++)
        {
            var index = i;
            badges[i].gameButton.onClick = () => OnBadgeClicked(index);
        }
    }

    /// <summary>What stands below must move.</summary>
    public Action<float>? onHeight { get; set; }
    public Action<BadgeWidget>? onOpen { get; set; }

    public void InitStrings() => noBadgesEarnedLabel.text = LM.Get("UI_NO_BADGES_EARNED");

    /// <summary>
    /// The list may not be longer than numBadges, since Select walks count widgets. Widgets left
    /// over are hidden.
    /// </summary>
    public void UpdateBadgesList(IReadOnlyList<Badge> shown, Simulator simulator)
    {
        count = shown.Count;
        for (var i = 0; i < badges.Length; i++)
        {
            badges[i].active = i < count;
            if (i < count) badges[i].UpdateState(shown[i], simulator);
        }
        noBadgesEarnedLabel.active = count == 0;
        Select(-1, 0);
    }

    void OnBadgeClicked(int index)
    {
        // Raised only when a badge opens, not when a second click closes it.
        if (index != selected) onOpen?.Invoke(badges[index]);
        Select(index == selected ? -1 : index, MOVE);
    }

    void Select(int index, float seconds)
    {
        selected = index;
        var y = SIDE;
        for (var i = 0; i < count; i++)
        {
            // At the start of a row, y moves past the one before: from 29 to 240, or to 360 if
            // that row holds the choice. The test for selected >= 0 matters, because -1 / 4 is 0
            // in C# and would pass for the first row.
            if (i > 0 && i % BadgesPerRow == 0)
                y += SIZE + GapBetweenBadgeRows + (selected >= 0 && selected / BadgesPerRow == i / BadgesPerRow - 1 ? DESCRIPTION : 0);
            // Ends a move still running from an earlier click, which would otherwise compete with
            // the new one.
            Tweens.Kill(badges[i]);
            badges[i].MoveYTo(-y - SIZE / 2, seconds).SetEase(Ease.OutBack);
            badges[i].ScaleTo(i == selected ? 1.1f : 1, seconds).SetEase(Ease.OutBack);
            badges[i].layer = i == selected ? 1 : 0;
            // The card hangs 16 below the badge and is 104 high, so together they fill the 120
            // added to y.
            if (i == selected) badgeDescriptionParent.SetAnchorPosY(-y - SIZE - 16);
        }
        badgeDescriptionParent.active = selected >= 0;
        if (selected >= 0) badgeDescription.text = badges[selected].Badge!.Description;
        // No later row adds the description's space when the choice is in the last one, so the
        // height must. Six badges take 469, and 589 with any of them chosen.
        var isLastRow = selected >= 0 && selected / BadgesPerRow == (count - 1) / BadgesPerRow;
        var height = count == 0 ? EMPTY : y + SIZE + SIDE + (isLastRow ? DESCRIPTION : 0);
        this.SetSizeDeltaY(height);
        onHeight?.Invoke(height);
    }
}
