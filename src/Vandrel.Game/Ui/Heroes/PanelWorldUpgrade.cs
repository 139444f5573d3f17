using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The next milestone of the run: dark among light rows, because it helps everybody.</summary>
public sealed class PanelWorldUpgrade : Element
{
    public readonly ButtonUpgradeAnim buttonUpgradeAnim;
    public readonly Label textName;
    public readonly Scaler xpBar;
    public readonly Papyr papyr;
    readonly GameButton buttonCantUpgrade;
    float targetXpBarScale;

    public GameButton buttonUpgrade => buttonUpgradeAnim.gameButton;

    public PanelWorldUpgrade() => Children =
    [
        new Ground(),
        papyr = new Papyr { area = (28, -6, 100, 150) },
        textName = new Label { area = (154, 18, 560, 48), style = Styles.Button.At(34), align = Align.Left, wrap = true },
        xpBar = new Scaler { area = (154, 76, 540, 38), color = Col.Gold },
        buttonUpgradeAnim = new ButtonUpgradeAnim { area = (740, 15, 272, 110), iconUpType = ButtonUpgradeAnim.IconType.GOLD, spriteNormal = "button/gold" },
        buttonCantUpgrade = new GameButton { area = (740, 15, 272, 110), look = "grey", symbol = "lock/lock", interactable = false },
    ];

    /// <summary>Without a bar the text stands in the middle.</summary>
    protected override void Arrange() => textName.SetAnchorPosY(xpBar.active ? -42 : -69);

    public void InitStrings() => buttonUpgradeAnim.textDown.text = buttonCantUpgrade.label = LM.Get("UI_UPGRADE");

    public void SetButtonState(bool canAfford, bool isUnlocked, ChallengeUpgrade? worldUpgrade)
    {
        buttonCantUpgrade.active = !isUnlocked;
        buttonUpgradeAnim.active = isUnlocked;
        buttonUpgrade.interactable = canAfford;
        papyr.SetUnlocked(isUnlocked && worldUpgrade != null, worldUpgrade);
    }

    public void SetBarState(int current, int required)
    {
        var ratio = required <= 0 ? 1 : Math.Clamp(current / (float)required, 0, 1);
        if (ratio == targetXpBarScale) return;
        targetXpBarScale = ratio;
        Tweens.Kill(xpBar);
        Tweens.To(xpBar.GetScale, xpBar.SetScale, ratio, 2).SetSpeedBased().SetTarget(xpBar);
    }

    sealed class Ground : Element
    {
        static readonly SKColor top = new(0x5A, 0x3F, 0xA8), bottom = new(0x35, 0x25, 0x6E);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Round(box, 24, Col.Ink);
            canvas.Round(box.In(4), 20, Col.Gold.Light(0.3f), Col.Gold.Shade(0.6f));
            canvas.Round(box.In(8), 17, Col.Ink);
            canvas.Round(box.In(10), 15, top, bottom);
            canvas.Save();
            canvas.ClipRound(box.In(10), 15);
            canvas.Glow(box.Left + 78, box.MidY, 180, Col.Gold.Fade(0.4f));
            canvas.Restore();
        }
    }
}

/// <summary>A scroll that unrolls and shows what the milestone gives, as soon as it can be bought.</summary>
public sealed class Papyr : Element
{
    const float minHeight = 56, maxHeight = 150, periodOpen = 1, periodClose = 0.5f;

    readonly Picture imageIcon, imageArrow, imageLock;
    readonly Parchment rect;
    float timer = periodOpen;
    bool unlocked;

    public Papyr() => Children =
    [
        rect = new Parchment { anchor = new(0.5f, 0.5f), sizeDelta = new(100, minHeight) },
        imageIcon = new Picture { anchor = new(0.5f, 0.5f), sizeDelta = new(62, 62), active = false,
            Children = [imageArrow = new Picture { anchor = new(0.9f, 0.15f), sizeDelta = new(36, 36) }] },
        imageLock = new Picture { anchor = new(0.5f, 0.5f), sizeDelta = new(44, 44), sprite = "lock/lock" },
    ];

    public void SetUnlocked(bool isUnlocked, ChallengeUpgrade? upgrade)
    {
        if (upgrade != null) (imageIcon.sprite, imageArrow.sprite) = GetIcon(upgrade);
        imageArrow.rotation = upgrade is ChallengeDegradeGold ? 180 : 0;
        if (isUnlocked == unlocked) return;
        unlocked = isUnlocked;
        timer = 0;
    }

    /// <summary>Bought: it rolls up, and opens anew if the next milestone is there already.</summary>
    public void OnUpgrade() => (unlocked, timer) = (false, 0);

    static (string icon, string arrow) GetIcon(ChallengeUpgrade upgrade) => upgrade switch
    {
        ChallengeUpgradeHealth => ("heart/heart", "up/green"),
        ChallengeUpgradeDamage => ("sword/steel", "up/green"),
        ChallengeUpgradeDamageTotem => ("ring/ring", "up/green"),
        ChallengeUpgradeGold => ("coin/gold", "up/green"),
        ChallengeDegradeGold => ("coin/gold", "up/red"),
        ChallengeUpgradeSkillPoints => ("star/star", "plus/white"),
        ChallengeUpgradeReduceSkillLevelReq => ("key/gold", "star/starpurple"),
        _ => throw new NotImplementedException($"{upgrade} has no picture."),
    };

    protected override void Update(float dt)
    {
        var ratio = Math.Min(timer / (unlocked ? periodOpen : periodClose), 1);
        timer += dt;
        var open = unlocked ? Easing.At(Ease.OutBack, ratio) : 1 - Easing.At(Ease.OutCirc, ratio);
        rect.SetSizeDeltaY(MathF.Round(minHeight + open * (maxHeight - minHeight)));
        imageIcon.active = unlocked;
        imageIcon.SetScale(Math.Clamp(open, 0.01f, 1));
        imageLock.alpha = unlocked ? 1 - Math.Min(timer / 0.3f, 1) : ratio;
        imageLock.SetScale(unlocked ? 1 + Math.Min(timer / 0.3f, 1) : 2 - Easing.At(Ease.OutCirc, ratio));
    }

    sealed class Parchment : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            var roll = Math.Min(26, box.Width * 0.2f);
            var sheet = new SKRect(box.Left + roll * 0.45f, box.Top + roll * 0.5f, box.Right - roll * 0.45f, box.Bottom - roll * 0.5f);
            canvas.Round(sheet.In(-4), 6, Col.Ink);
            canvas.Round(sheet, 3, Col.Paper, Col.PaperShade.Light(0.3f));
            foreach (var y in (ReadOnlySpan<float>)[box.Top, box.Bottom - roll])
            {
                var rolled = Paints.Box(box.Left, y, box.Width, roll);
                canvas.Round(rolled.In(-4), roll / 2 + 4, Col.Ink);
                canvas.Round(rolled, roll / 2, Col.Paper.Light(0.5f), Col.PaperShade.Shade(0.5f));
                canvas.Oval(rolled.Right - roll * 0.4f, rolled.MidY, roll * 0.26f, roll * 0.34f, Col.PaperShade.Shade());
            }
        }
    }
}
