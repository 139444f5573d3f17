/*
 * Adds a rift's state to the battle display: its rules, waiting drafts, charms and curses. Refresh
 * looks for a running rift, hides the root when there is none or something covers the game, and
 * otherwise passes what each part needs. Charms are followed by comparing their count with the
 * last one seen; one more sends an icon flying to its slot. DoCharmGoAnimation has to come before
 * that refresh if the flight is to start at a card. DraftFan and CursePanel take their values from
 * Refresh and add their own movement.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What a rift adds to the battle's display: its rules, drafts that wait, charms at work, and curses that grow.</summary>
public sealed class RiftHud : Display
{
    readonly Element root, slots;
    readonly List<CharmSlot> charmSlots = [];
    readonly CharmSlot iconToTransform;
    readonly RuleStrip rules;
    ChallengeRift? shownRift;
    /// <summary>
    /// Count at the last visible refresh; -1 after a change of rift, when there is nothing to
    /// compare with.
    /// </summary>
    int shownCharms;
    /// <summary>
    /// Start of the next flight, with y counted downwards. ShowCharms clears it on each run, so it
    /// serves the next run or none.
    /// </summary>
    Vector2? nextFrom;

    public readonly DraftFan charmSelectWidget;
    public readonly CursePanel cursePanel;
    public readonly GameButton openRiftEffectsInfoButton;

    public RiftHud(UiManager ui) : base(ui)
    {
        ui.canvas.Add(root = new Element
        {
            layer = Layer.DISPLAY,
            Children =
            [
                openRiftEffectsInfoButton = new GameButton { area = (366, 190, 348, 82), deltaScaleOnDown = -0.05f, Children = [rules = new RuleStrip()] },
                cursePanel = new CursePanel { area = (20, 92, 330, 136) },
                charmSelectWidget = new DraftFan { area = (820, 92, 236, 204) },
                slots = new Element(),
            ],
        });
        ui.canvas.Add(iconToTransform = new CharmSlot { layer = Layer.FLYING, active = false });
        openRiftEffectsInfoButton.onClick = () =>
        {
            ui.AddUiSound("uiOpenTabClick");
            ui.state = UiState.RIFT_RUN_CHARMS;
            ui.Get<RiftEffectsPopup>().ShowRules();
        };
        cursePanel.button.onClick = () => ui.Get<CursesScreen>().Open();
        charmSelectWidget.button.onClick = () => ui.Get<CharmSelectScreen>().Open();
    }

    public override void Refresh(float dt)
    {
        var rift = activeWorld.activeChallenge as ChallengeRift;
        root.active = rift != null && !ui.menu.hub && !ui.IsUiCoveringGame() && rift.state is Challenge.State.ACTION;
        // Done even while root is hidden. The count itself waits until root is back, so a single
        // charm gained meanwhile still flies in then.
        if (rift != shownRift) (shownRift, shownCharms) = (rift, -1);
        if (!root.active || rift == null) return;
        rules.Show(rift);
        charmSelectWidget.Show(rift.draft.numCharmSelection, rift.draft.GetCharmSelectionProgress(), rift.draft.GetCharmSelectionNum());
        cursePanel.active = rift.IsCursed;
        if (rift.IsCursed) cursePanel.Show(rift);
        ShowCharms(rift);
    }

    void ShowCharms(ChallengeRift rift)
    {
        // A rise of exactly one flies: 3 to 4 does, 3 to 5 simply fills the slots. The test for
        // shownCharms >= 0 also keeps an empty list out, since -1 + 1 would equal a count of 0 and
        // there would be no last charm to take.
        var count = rift.charmBuffs.Count;
        UiUtility.FillUiElementList(static () => new CharmSlot(), slots, count, charmSlots);
        // What was chosen by somebody else comes out of the gate.
        if (shownCharms >= 0 && count == shownCharms + 1)
            FlyIn((CharmEffectData)rift.charmBuffs[^1].enchantmentData, nextFrom ?? new(Gates.inField.X, Gates.inField.Y), CharmSlot.GetPlace(count - 1));
        (shownCharms, nextFrom) = (count, null);
        for (var i = 0; i < count; i++)
        {
            var (slot, charm, at) = (charmSlots[i], rift.charmBuffs[i], CharmSlot.GetPlace(i));
            slot.Show(charm);
            // Places count y downwards and anchoredPosition upwards, hence the sign.
            slot.anchoredPosition = new(at.X, -at.Y);
            // The newest slot stays hidden while its icon is in the air, or the charm would be
            // seen twice.
            slot.active = !iconToTransform.active || i < count - 1;
            // It leaps when it strikes.
            slot.SetScale(charm.sinceStrike < 0.32f ? 1.45f - 0.45f * charm.sinceStrike / 0.32f : 1);
        }
    }

    /// <summary>The next charm comes out of this card.</summary>
    public void DoCharmGoAnimation(Element card) => nextFrom = new(UiCanvas.WIDTH / 2 + card.centre.X, UiCanvas.HEIGHT / 2 - card.centre.Y);

    void FlyIn(CharmEffectData charm, Vector2 from, SKPoint to)
    {
        ui.AddUiSound("uiCharmSelected");
        iconToTransform.active = true;
        // An earlier flight of the same icon would pull against this one. Position, alpha and
        // scale are then set anew, as that flight may have stopped anywhere.
        Tweens.Kill(iconToTransform);
        iconToTransform.Show(charm);
        iconToTransform.anchoredPosition = new(from.X, -from.Y);
        iconToTransform.alpha = 1;
        iconToTransform.SetScale(2);
        // To (540, 1160) in 0.35 seconds, a rest of 0.12, then 0.4 to the slot: 0.87 in all. Once
        // the icon goes inactive, the next visible refresh uncovers the slot.
        Tweens.Sequence()
            .Append(iconToTransform.MoveTo(new(540, -1160), 0.35f).SetEase(Ease.InOutCubic)).Join(iconToTransform.ScaleTo(2.6f, 0.35f).SetEase(Ease.OutBack))
            .AppendInterval(0.12f)
            .Append(iconToTransform.MoveTo(new(to.X, -to.Y), 0.4f).SetEase(Ease.InBack)).Join(iconToTransform.ScaleTo(1, 0.4f))
            .SetTarget(iconToTransform).OnComplete(() => iconToTransform.active = false).Play();
    }
}

/// <summary>Drafts that wait: a hand of cards that wants to be taken. Below it, how soon the next one comes.</summary>
public sealed class DraftFan : VndBehaviour
{
    readonly NotificationBadge badge;
    readonly Bar bar;
    readonly Hand hand;
    float beat;

    public readonly GameButton button;

    public DraftFan() => Children =
    [
        button = new GameButton { Children = [hand = new Hand { insets = (10, 0, 10, 40) }] },
        bar = new Bar { area = (26, 168, 184, 28), color = Crystal.Charge },
        badge = new NotificationBadge { area = (184, 2, 54, 54) },
    ];

    /// <param name="cards">How many a draft lays out.</param>
    public void Show(int drafts, float next, int cards)
    {
        hand.cards = cards;
        badge.numNotifications = drafts;
        hand.isHot = button.interactable = drafts > 0;
        // Rounded to ninetieths, so small gains between frames mostly leave the value as it was:
        // 0.503 becomes 0.5.
        bar.value = MathF.Round(next * 90) / 90;
    }

    protected override void Update(float dt)
    {
        // One pulse lasts 1.6 seconds. The sine swells the button to 1.06 at 0.4 seconds and is
        // back at 0.8; its negative half is cut off as a rest. With no draft waiting, beat stays 0
        // and the scale 1.
        beat = button.interactable ? (beat + dt) % 1.6f : 0;
        button.SetScale(1 + 0.06f * MathF.Max(0, MathF.Sin(beat / 1.6f * MathF.Tau)));
    }

    sealed class Hand : Element
    {
        public bool isHot { get; set => Set(ref field, value); }
        public int cards { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas c, SKRect box)
        {
            if (isHot) c.Glow(box.MidX, box.MidY, 170, Crystal.Charge.Fade(0.8f));
            for (var card = 0; card < cards; card++)
            {
                // From the left edge to the right one, however many.
                var i = cards > 1 ? card * 2f / (cards - 1) - 1 : 0;
                // Shift and turn hold for one card; without Restore they would add up. Three cards
                // have i = -1, 0 and 1: the outer two stand 48 to the side, 9 lower and turned by
                // 14 degrees, the middle one upright. A single card takes 0, which avoids dividing
                // by 0.
                c.Save();
                c.Translate(box.MidX + i * 48, box.MidY + MathF.Abs(i) * 9);
                c.RotateDegrees(i * 14);
                var back = Paints.Box(-48, -70, 96, 131);
                c.Back(back, isHot ? Crystal.Charge : default);
                if (!isHot) c.Round(back, 12, Mood.Plain.night.Fade(0.55f));
                c.Restore();
            }
        }
    }
}

/// <summary>Curses with their levels, and how soon the next one rises.</summary>
public sealed class CursePanel : Element
{
    readonly List<CurseSign> signs = [];
    readonly Element row;
    readonly Bar curseEffectsProgress;
    readonly Picture skull;

    public readonly GameButton button;

    public CursePanel() => Add(button = new GameButton
    {
        deltaScaleOnDown = -0.05f,
        Children =
        [
            new Painting(static (c, r) => c.Slab(r, Mood.Cursed, 20)),
            row = new Element { area = (18, 14, 300, 70) },
            curseEffectsProgress = new Bar { area = (18, 94, 294, 26), color = Crystal.Curse },
            skull = new Picture { area = (0, 88, 38, 38), sprite = "skull/bone" },
        ],
    });

    public void Show(ChallengeRift rift)
    {
        curseEffectsProgress.value = MathF.Round(Math.Clamp(rift.curseProgress, 0, 1) * 120) / 120;
        // Follows the end of the bar, which starts at 18 and is 294 wide: half full gives 165.
        skull.SetAnchorPosX(18 + 294 * curseEffectsProgress.value);
        UiUtility.FillUiElementList(static () => new CurseSign(), row, rift.activeCurseEffects.Count, signs);
        for (var i = 0; i < signs.Count; i++)
        {
            signs[i].area = (i * 74, 0, 74, 74);
            var curse = rift.activeCurseEffects[i];
            signs[i].Show(curse, Find(rift, curse)?.progress ?? 0);
        }
    }

    static CurseBuff? Find(ChallengeRift rift, CurseEffectData curse)
    {
        foreach (var buff in rift.curseBuffs)
            if (buff.enchantmentData == curse) return buff;
        return null;
    }

    sealed class CurseSign : Element
    {
        /// <summary>
        /// Progress is kept as whole steps of 10 degrees, with the rest cut off: 0.5 gives 18 and
        /// an arc of 180 degrees, 0.99 gives 35.
        /// </summary>
        const int STEPS = 36;

        (string icon, int level, int lifted, bool isGhost) shown = ("", -1, 0, false);

        public void Show(CurseEffectData curse, float lifted)
        {
            // Taken before Set overwrites them. A sign shown for the first time has no icon yet
            // and does not jump.
            var (before, isFirst) = (shown.level, shown.icon == "");
            Set(ref shown, (CharmLook.GetIcon(curse), curse.level + 1, (int)(lifted * STEPS), curse.BaseData.isPermanent));
            if (isFirst || shown.level == before) return;
            Tweens.Complete(this);
            // It jumps at the player when it rises, and shivers when it falls.
            if (shown.level > before) this.PunchScale(new(0.4f), 0.8f).SetTarget(this);
            else this.PunchRotation(16, 0.5f, 12).SetTarget(this);
        }

        public override void Paint(SKCanvas c, SKRect box)
        {
            if (shown.icon == "") return;
            var colour = shown.isGhost ? Crystal.Ghost : Crystal.Curse;
            // shown.level is curse.level + 1, so a curse at -1 is drawn asleep with a 0; a
            // permanent one counts as awake at any level and gets no number.
            var isAwake = shown.level > 0 || shown.isGhost;
            float x = box.MidX, y = box.MidY;
            c.Disc(x, y, 35, Col.Ink);
            c.DrawCircle(x, y, 31, Paints.Fill(new(x, y), 34, [isAwake ? colour.Mix(Mood.Cursed.night, 0.35f) : Mood.Cursed.slab, Mood.Cursed.night], [0, 1]));
            if (isAwake) c.Cursed(shown.icon, Paints.Around(x, y, 44), colour);
            else Icons.Bare(c, shown.icon, Paints.Around(x, y, 44), 0.3f);
            if (shown.lifted > 0) c.DrawArc(Paints.Around(x, y, 64), -90, 360f * shown.lifted / STEPS, false, Paints.Pen(Crystal.Charge, 5));
            if (shown.isGhost) return;
            c.Disc(x + 24, y + 22, 17, Col.Ink);
            c.Disc(x + 24, y + 22, 14, isAwake ? colour : Col.Grey.Shade());
            c.Fit(shown.level.ToString(LM.culture), Paints.Around(x + 24, y + 22, 28), Styles.Tiny.At(22));
        }
    }
}
