using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One piece of a hero's gear: what it gives now, what it will give next, and what that costs.</summary>
public sealed class PanelGear : Element
{
    const float SHRINK = 0.2f, OVERSHOOT = 2.5f;

    public readonly ButtonUpgradeAnim buttonUpgrade;
    public readonly GameButton buttonShop;

    readonly GearPicture imageIcon;
    readonly Label textGearName, notLootedDescription;
    readonly Chip textLevel, badgeMaxLevel;
    readonly Element infoParent;
    readonly BonusLine universalBonus, skillBonus;
    readonly Picture upgradeFlash;
    GearData? gear;
    Sequence? anim;
    Tween? punch;

    public PanelGear() => Children =
    [
        new Card(),
        imageIcon = new GearPicture { area = (22, 18, 184, 184) },
        upgradeFlash = new Picture { area = (24, 20, 180, 180), sprite = "star/star", alpha = 0 },
        textGearName = new Label { style = Styles.CardName.At(36), align = Align.Left },
        infoParent = new Element
        {
            area = (230, 0, 788, 226),
            Children =
            [
                textLevel = new Chip { area = (286, 20, 210, 44) },
                universalBonus = new BonusLine { area = (0, 78, 496, 56) },
                skillBonus = new BonusLine { area = (0, 142, 496, 56) },
                buttonUpgrade = new ButtonUpgradeAnim { area = (514, 46, 274, 130), iconUpType = ButtonUpgradeAnim.IconType.SCRAPS },
                badgeMaxLevel = new Chip { area = (534, 76, 234, 70), color = Col.Gold, symbol = "crown/gold" },
            ],
        },
        notLootedDescription = new Label { area = (230, 76, 494, 116), style = Styles.CardBody.At(32), align = Align.Left, valign = 1,
            wrap = true, onPaper = true },
        buttonShop = new GameButton { area = (744, 56, 274, 110), look = "blue" },
    ];

    public void InitStrings()
    {
        buttonUpgrade.textDown.text = LM.Get("UI_UPGRADE");
        badgeMaxLevel.text = LM.Get("UI_MAX");
        notLootedDescription.text = LM.Get("UI_GEAR_NO_ITEM_DESC");
        buttonShop.label = LM.Get("UI_GO_TO_SHOP");
    }

    public void SetDetails(Gear gear, bool upgradable, string gearPrice)
    {
        Show(gear.data, gear.level);
        textLevel.text = GearScreen.GearLevelString(gear.level);
        textLevel.color = GearScreen.GetLevelColor(gear.level);
        var next = gear.IsMaxLevel() ? null : (int?)1;
        universalBonus.Show(gear.UniversalBonusString(), gear.UniversalBonusPercentString(0), next == null ? "" : gear.UniversalBonusPercentString(1));
        skillBonus.Show(LM.Get(gear.data.skillToLevelUp.nameKey), gear.SkillBonusPercentString(0), next == null ? "" : gear.SkillBonusPercentString(1),
            UiData.GetSpriteSkillIconSkillScreen(gear.data.skillToLevelUp));
        badgeMaxLevel.active = next == null;
        buttonUpgrade.active = next != null;
        buttonUpgrade.gameButton.interactable = upgradable;
        buttonUpgrade.textUp.text = gearPrice;
    }

    public void SetUnLooted(GearData gear, bool canGoToShop)
    {
        Show(gear, GearPicture.NOT_LOOTED);
        buttonShop.active = canGoToShop;
    }

    void Show(GearData shown, int level)
    {
        textGearName.text = LM.Get(shown.nameKey);
        infoParent.active = level != GearPicture.NOT_LOOTED;
        notLootedDescription.active = !infoParent.active;
        // What isn't found has no rank beside its name.
        textGearName.area = (230, 18, infoParent.active ? 276 : 494, 50);
        buttonShop.active = false;
        PlayTransitionAnimationIfNeeded(shown, level);
    }

    /// <summary>The pictures of another hero's gear pop up in place of the old ones.</summary>
    void PlayTransitionAnimationIfNeeded(GearData shown, int level)
    {
        var isOther = gear != null && gear != shown;
        gear = shown;
        if (!isOther)
        {
            // What the card still turns to must not bring back an old level.
            if (anim is { IsPlaying: true }) return;
            SetGearVisual();
            return;
        }
        anim?.Kill();
        imageIcon.SetScale(1);
        anim = Tweens.Sequence()
            .Append(imageIcon.ScaleTo(0.75f, SHRINK).SetEase(Ease.InBack, OVERSHOOT))
            .AppendCallback(SetGearVisual)
            .Append(imageIcon.ScaleTo(1, SHRINK).SetEase(Ease.OutBack, OVERSHOOT));
        anim.Play();

        void SetGearVisual() => imageIcon.Show(UiData.GetSpriteGearIcon(shown), level);
    }

    /// <summary>The second half of a double click would pay for the next level, too, and that costs several times as much.</summary>
    public bool isJustUpgraded => punch is { IsPlaying: true };

    /// <summary>It was just paid for.</summary>
    public void OnUpgraded()
    {
        upgradeFlash.Flare(0.5f);
        Tweens.Kill(imageIcon);
        imageIcon.SetScale(1);
        punch = imageIcon.PunchScale(new(0.16f), 0.4f, 5);
    }

    /// <summary>What it improves, by how much, and by how much after the next upgrade.</summary>
    sealed class BonusLine : Element
    {
        (string name, string now, string next, string skill) view = ("", "", "", "");

        /// <param name="skill">The icon of the skill whose levels are counted, if it is one.</param>
        public void Show(string name, string now, string next, string skill = "") => Set(ref view, (name, now, next, skill));

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box, 14, Col.PaperShade.Fade(0.55f));
            var (style, hasNext) = (Styles.CardNumber.At(30), view.next != "");
            var name = Paints.Box(box.Left + 16, box.Top, hasNext ? 216 : 330, box.Height);
            if (view.skill != "")
            {
                Icons.Paint(canvas, view.skill, Paints.Box(box.Left + 6, box.Top + 4, 48, 48));
                // Levels are short numbers and leave the name its room.
                name.Offset(46, 0);
            }
            canvas.Fit(view.name, name, Styles.CardBody.At(26), Align.Left);
            if (!hasNext)
            {
                canvas.Fit(view.now, Paints.Box(box.Right - 140, box.Top, 124, box.Height), style.With(Col.GreenText), Align.Right);
                return;
            }
            canvas.Fit(view.now, Paints.Box(box.Left + 240, box.Top, 94, box.Height), style, Align.Right);
            Icons.Named(canvas, "up/green", box.Left + 358, box.MidY, 34);
            canvas.Fit(view.next, Paints.Box(box.Left + 380, box.Top, 104, box.Height), style.With(Col.GreenText), Align.Right);
        }
    }
}
