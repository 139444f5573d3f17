using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One charm, large. It hovers in its own light, and the button below says what the next level costs.</summary>
public sealed class CharmInfoPopup : RiftPopup
{
    public readonly ButtonUpgradeAnim upgradeButton;

    readonly Stage stage;
    readonly Painting words, bonus;
    readonly Label cannotUpgradeDesc, maxedText;
    readonly Bar levelProgresBar;
    EnchantmentView? view;
    double factor;

    public CharmInfoPopup() : base((60, 210, 960, 1456), 680, Mood.Plain)
    {
        popupRect.Add(stage = new Stage { area = (14, 14, 932, 760) });
        popupRect.Add(words = new Painting(PaintWords) { area = (50, 790, 860, 240) });
        popupRect.Add(bonus = new Painting(PaintBonus) { area = (50, 1044, 860, 92) });
        popupRect.Add(cannotUpgradeDesc = new Label { area = (60, 1044, 840, 92), style = Styles.PanelBody.At(34).With(Mood.Plain.text), wrap = true });
        popupRect.Add(levelProgresBar = new Bar { area = (80, 1156, 800, 50) });
        popupRect.Add(upgradeButton = new ButtonUpgradeAnim { area = (230, 1236, 500, 176), iconUpType = ButtonUpgradeAnim.IconType.SCRAPS });
        popupRect.Add(maxedText = new Label { area = (80, 1200, 800, 140), style = Styles.Title.At(56) with { Bottom = Col.Gold } });
        popupRect.Add(new MenuShowCurrency { area = (40, 92, 240, 58), purse = CurrencyType.SCRAP });
    }

    public void InitStrings()
    {
        upgradeButton.textDown.text = LM.Get("UI_UPGRADE");
        maxedText.text = LM.Get("UI_HEROES_MAXED_OUT");
    }

    /// <param name="factor">What all cards of this kind do together.</param>
    public void Show(CharmEffectData charm, double factor, double cost, bool canPay)
    {
        view = EnchantmentView.Of(charm, showUpgrade: true);
        this.factor = factor;
        stage.view = view;
        textHeader.text = view.name;
        words.Repaint();
        bonus.Repaint();
        var (isMaxed, isReady) = (charm.IsMaxed(), charm.CanLevelUp());
        upgradeButton.active = levelProgresBar.active = !isMaxed;
        maxedText.active = isMaxed;
        upgradeButton.gameButton.interactable = isReady && canPay;
        bonus.active = isReady && canPay;
        cannotUpgradeDesc.active = !bonus.active;
        cannotUpgradeDesc.text = LM.Get(isMaxed ? "CHARM_FULL_UPGRADED_DESC" : isReady ? "CHARM_UPGRADE_COLLECT_MORE_SCRAP"
            : "CHARM_UPGRADE_COLLECT_MORE_DUPE");
        if (isMaxed) return;
        (levelProgresBar.value, levelProgresBar.text, levelProgresBar.color) = (charm.GetProgress(), charm.GetProgresString(),
            isReady ? Col.Green : Col.Gold.Shade(0.2f));
        upgradeButton.textUp.text = GameMath.GetDoubleString(cost);
    }

    /// <summary>Light gathers, the card leaps, and comes down larger than it was.</summary>
    public void DoUpgradeAnim() => stage.Flash();

    void PaintWords(SKCanvas c, SKRect r)
    {
        if (view == null) return;
        var strip = r with { Bottom = r.Top + 64 };
        c.Hollow(strip, Mood.Plain, 16);
        Icons.Named(c, "bolt-charm/crystal", strip.Left + 38, strip.MidY, 46);
        c.Passage(view.trigger, new SKRect(strip.Left + 76, strip.Top, strip.Right - 16, strip.Bottom), Styles.PanelBody.At(32).With(Mood.Plain.text));
        c.Passage(view.text, r with { Top = r.Top + 76 }, Styles.PanelBody.At(38), Align.Centre);
    }

    /// <summary>What the card adds everywhere in the rifts, before and after.</summary>
    void PaintBonus(SKCanvas c, SKRect r)
    {
        if (view?.type is not { } type) return;
        c.Hollow(r, Mood.Plain, 16);
        Icons.Named(c, CharmLook.GetBonusIcon(type), r.Left + 158, r.MidY, 74);
        c.Fit("x" + GameMath.GetDetailedNumberString(factor), Paints.Box(r.Left + 212, r.Top, 190, 88), Styles.Number.At(44), Align.Left);
        c.Save();
        c.RotateDegrees(-90, r.MidX, r.MidY);
        Icons.Small(c, "chevron", "green", r.MidX, r.MidY, 48);
        c.Restore();
        c.Fit("x" + GameMath.GetDetailedNumberString(factor * CharmEffectData.GLOBAL_BONUS_PER_LEVEL), Paints.Box(r.Left + 490, r.Top, 240, 88),
            Styles.Number.At(50).With(Col.Lime), Align.Left);
    }

    sealed class Stage : Element
    {
        readonly Card card;
        readonly Glow glow;

        public Stage() => Children = [card = new Card { area = (276, 136, 380, 517) },
            glow = new Glow { area = (-134, -200, 1200, 1200), color = Crystal.Moon, alpha = 0 }];

        public EnchantmentView? view
        {
            get;
            set
            {
                field = value;
                // While it leaps it stays what it was.
                if (glow.alpha == 0) Take();
            }
        }

        void Take()
        {
            card.view = view;
            Repaint();
        }

        public void Flash()
        {
            Tweens.Complete(this);
            glow.alpha = 0.01f;
            Tweens.Sequence()
                .Append(card.ScaleTo(0.86f, 0.25f).SetEase(Ease.OutCubic)).Join(glow.FadeTo(1, 0.3f).SetEase(Ease.InCubic))
                .AppendCallback(Take)
                .Append(card.ScaleTo(1.16f, 0.16f).SetEase(Ease.OutBack)).Join(glow.FadeTo(0, 0.5f).SetEase(Ease.OutCubic))
                .Append(card.ScaleTo(1, 0.25f).SetEase(Ease.InOutCubic))
                .SetTarget(this).OnComplete(Take).Play();
        }

        public override void Paint(SKCanvas c, SKRect r)
        {
            if (view == null) return;
            var look = view.look;
            using var window = Crystal.Path(Crystal.Cut(r, 34));
            c.Save();
            c.ClipPath(window, antialias: true);
            c.DrawPaint(Paints.Fill(new(r.MidX, r.MidY + 30), 640,
                [look.mid.Mix(Mood.Plain.slabLight, 0.35f), look.deep.Mix(Mood.Plain.slabLight, 0.6f), Mood.Plain.slab], [0, 0.5f, 1]));
            c.Facets(r, 190, 0.16f, 6);
            c.Rays(r.MidX, r.MidY + 16, 640, look.light, 18);
            for (var side = -1; side <= 1; side += 2)
            {
                c.Cluster(r.MidX + side * 400, r.Bottom + 16, 300, side < 0 ? look.mid : Mood.Plain.edge,
                    side < 0 ? Mood.Plain.edge : Mood.Plain.glow, 5, side * -6);
                c.Cluster(r.MidX + side * 250, r.Bottom + 26, 150, Mood.Plain.glow, look.light, 3, side * 10);
            }
            c.Restore();
            c.Shine(r.MidX, r.Bottom - 54, 330, look.light.Fade(0.5f));
        }

        sealed class Card : Element
        {
            public EnchantmentView? view { get; set => Set(ref field, value); }
            public override void Paint(SKCanvas canvas, SKRect box) => view?.PaintCard(canvas, box);
        }
    }
}

public sealed class CharmInfoScreen : PopupScreen
{
    readonly CharmInfoPopup panel;
    int selectedCharmId;

    public CharmInfoScreen(UiManager ui) : base(ui, UiState.CHARM_INFO_POPUP)
    {
        panel = Add(new CharmInfoPopup { onClose = Close }, Layer.POPUP);
        panel.upgradeButton.gameButton.onClick = Button_OnClickCharmUpgrade;
    }

    CharmEffectData charm => sim.charms.allCharmEffects[selectedCharmId];

    public override void InitStrings() => panel.InitStrings();

    public void Open(int charmId)
    {
        selectedCharmId = charmId;
        ui.AddUiSound("uiPopupAppear");
        ui.Push(UiState.CHARM_INFO_POPUP);
        ui.command = new UICommandCharmSelected(charmId);
    }

    public override Menu Enter(UiState state, UiState old) => Over(panel);

    public override void Refresh(float dt)
    {
        if (!HasNews(sim.scraps.amount)) return;
        var bonus = sim.worldRift.universalBonus;
        panel.Show(charm, charm.BaseData.charmType switch { CharmType.Attack => bonus.charmDamageFactor, CharmType.Defense => bonus.charmHealthFactor,
            _ => bonus.charmGoldFactor },
            charm.IsMaxed() ? 0 : sim.charms.GetCharmUpgradeCost(charm), sim.charms.CanAffordCharmUpgrade(charm));
    }

    void Button_OnClickCharmUpgrade()
    {
        ui.command = new UICommandUpgradeCharm(selectedCharmId);
        ui.AddUiSound("uiWorldUpgrade");
        panel.DoUpgradeAnim();
    }
}
