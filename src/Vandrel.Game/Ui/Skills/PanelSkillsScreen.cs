using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A hero's tree: the great skill in the middle, two arms that mirror each other through it, and a box that explains the chosen one.</summary>
public sealed class PanelSkillsScreen : Element
{
    public const int NONE = -2, ULTI = -1;
    const int BRANCHES = 2;

    /// <summary>Places of the first arm from the middle, y up.</summary>
    static readonly Vector2[] arm = [new(-226, 36), new(-352, 190), new(-196, 316), new(14, 352), new(222, 292)];

    public readonly ButtonSkillUpgrade buttonUlti;
    public readonly ButtonSkillUpgrade[][] buttonsBranches = [.. Enumerable.Range(0, BRANCHES).Select(static branch => arm.Select(at => new ButtonSkillUpgrade
    {
        anchor = new(0.5f, 0.5f), anchoredPosition = At(branch, at), sizeDelta = new(132, 132),
    }).ToArray())];
    public readonly ButtonUpgradeAnim buttonUpgrade;
    public readonly ButtonOnOff buttonOneTapUpgrade;
    public readonly GameButton buttonPanelSkillInfoBg;

    readonly Label textUnspentSkillPoints, textSkillPointsAvailable, textOneTapUpgrade, textUltimate, textSkillName, textSkillInfo, textHint;
    readonly ButtonSkillUpgrade buttonSelectedIllusion;
    readonly Element panelPoints, panelSkillInfo, maxLevel;
    readonly Chip mastered;
    readonly UltiBadge ultiBadge;
    readonly Tree tree;
    readonly Picture upgradeFlash;

    public PanelSkillsScreen() => Children =
    [
        panelPoints = new Element
        {
            area = (24, 254, 1032, 72),
            Children =
            [
                new Well { area = (0, 0, 480, 72) },
                new Picture { area = (16, 8, 56, 56), sprite = "star/starpurple" },
                textSkillPointsAvailable = new Label { area = (84, 0, 270, 72), style = Styles.PanelBody.At(30), align = Align.Left },
                textUnspentSkillPoints = new Label { area = (356, 0, 96, 72), style = Styles.Number.At(42), align = Align.Right, steady = true },
                new Well { area = (496, 0, 536, 72) },
                textOneTapUpgrade = new Label { area = (524, 0, 350, 72), style = Styles.PanelBody.At(30), align = Align.Left },
                buttonOneTapUpgrade = new ButtonOnOff { area = (898, 8, 114, 56) },
            ],
        },
        tree = new Tree
        {
            area = (24, 338, 1032, 880),
            Children =
            [
                buttonPanelSkillInfoBg = new GameButton { deltaScaleOnDown = 0, Children = [new Fill { color = new(0x12, 0x0B, 0x2B, 0x57), radius = 28 }] },
                new Element { Children = [.. buttonsBranches[0], .. buttonsBranches[1]] },
                buttonUlti = new ButtonSkillUpgrade { anchor = new(0.5f, 0.5f), anchoredPosition = new(0, 5), sizeDelta = new(204, 204) },
                buttonSelectedIllusion = new ButtonSkillUpgrade { anchor = new(0.5f, 0.5f), sizeDelta = new(140, 140),
                    isChosen = true, blocksRaycasts = false },
                textUltimate = new Label { anchor = new(0.5f, 0.5f), anchoredPosition = new(0, 121), sizeDelta = new(220, 40), style = Styles.Heading.At(32) },
                ultiBadge = new UltiBadge { anchor = new(0.5f, 0.5f), anchoredPosition = new(82, 67), sizeDelta = new(58, 58) },
                upgradeFlash = new Picture { anchor = new(0.5f, 0.5f), sizeDelta = new(220, 220), sprite = "star/starpurple",
                    alpha = 0, blocksRaycasts = false },
            ],
        },
        textHint = new Label { area = (24, 1230, 1032, 300), style = Styles.PanelNote.At(32) },
        panelSkillInfo = new Card
        {
            area = (24, 1230, 1032, 300), selected = true,
            Children =
            [
                textSkillName = new Label { area = (28, 19, 660, 54), style = Styles.CardName.At(42), align = Align.Left },
                textSkillInfo = new Label { area = (28, 77, 660, 200), style = Styles.CardBody.At(30), align = Align.Left, valign = 1,
                    wrap = true, onPaper = true },
                buttonUpgrade = new ButtonUpgradeAnim { area = (732, 67, 272, 150), iconUpType = ButtonUpgradeAnim.IconType.SKILL_POINT,
                    spriteNotInteractable = "button/grey", textCantAffordColorChange = false },
                maxLevel = new Element { area = (732, 107, 272, 70), Children = [mastered = new Chip { color = Col.Gold, symbol = "crown/gold" }] },
            ],
        },
    ];

    /// <summary>Without, skills are only there to be read about.</summary>
    public bool updradesAvailable
    {
        get;
        init
        {
            field = panelPoints.active = value;
            if (value) return;
            textSkillName.area = (28, 19, 976, 54);
            textSkillInfo.area = (28, 77, 976, 200);
        }
    } = true;

    public (int branch, int skill) selected { get; private set; } = (NONE, 0);
    static Vector2 At(int branch, Vector2 place) => (branch == 0 ? place : -place) + new Vector2(0, 5);

    public void InitStrings()
    {
        textSkillPointsAvailable.text = LM.Get("UI_SKILLS_POINTS");
        textOneTapUpgrade.text = LM.Get("UI_SKILLS_ONE_TAP_UPGRADE");
        textUltimate.text = LM.Get("UI_SKILLS_ULTIMATE");
        buttonUpgrade.textUp.text = "1";
        buttonUpgrade.textDown.text = LM.Get("UI_UPGRADE");
        mastered.text = LM.Get("UI_SKILLS_MASTERED");
        textHint.text = LM.Get("UI_SKILLS_HINT");
    }

    public void SelectSkill(int branch, int skill)
    {
        selected = (branch, skill);
        var hasSkill = branch != NONE;
        textHint.active = !hasSkill;
        panelSkillInfo.active = buttonPanelSkillInfoBg.active = buttonSelectedIllusion.active = hasSkill;
        if (!hasSkill) return;
        buttonSelectedIllusion.anchoredPosition = selectedButton.anchoredPosition;
        buttonSelectedIllusion.sizeDelta = selectedButton.sizeDelta * 1.06f;
    }

    ButtonSkillUpgrade selectedButton => selected.branch == ULTI ? buttonUlti : buttonsBranches[selected.branch][selected.skill];

    public void ResetSelectedSkill() => SelectSkill(NONE, 0);

    // ---------------------------------------------------------------- the tree

    /// <summary>After a change of state or a command.</summary>
    public void ShowTree(Hero hero, Simulator sim)
    {
        var skills = hero.GetSkillTree();
        var levels = hero.GetSkillTreeProgress();
        var ulti = skills.ulti;
        buttonUlti.SetDetails(UiData.GetSpriteSkillIconSkillScreen(ulti), ButtonSkillUpgrade.Kind.Ultimate, levels.ulti + 1,
            ulti.maxLevel + sim.GetSkillEnhancerGearLevel(ulti) + 1, "", 0, true);
        ultiBadge.category = hero.GetData().GetDataBase().ultiCatagory;
        for (var branch = 0; branch < BRANCHES; branch++)
            for (var i = 0; i < skills.branches[branch].Length; i++)
            {
                var node = skills.branches[branch][i];
                var canSee = hero.CanSeeSkillInSkillScreen(branch, i);
                var required = hero.GetRequiredLevel(branch, i);
                buttonsBranches[branch][i].SetDetails(UiData.GetSpriteSkillIconSkillScreen(node),
                    node is SkillActiveDataBase ? ButtonSkillUpgrade.Kind.AutoActive : ButtonSkillUpgrade.Kind.Passive,
                    levels.branches[branch][i] + 1, node.maxLevel + sim.GetSkillEnhancerGearLevel(node) + 1, i == 0 ? ""
                        : UiData.GetSpriteSkillIconSkillScreen(skills.branches[branch][i - 1]), hero.level < required ? required + 1 : 0, canSee);
                tree.SetPath(branch, i, levels.branches[branch][i] >= 0);
            }
        if (selected.branch != NONE) buttonSelectedIllusion.StealInfo(selectedButton);
    }

    /// <summary>The tree of somebody who needn't be in any team: everything that was ever seen of it.</summary>
    public void ShowTree(HeroDataBase hero)
    {
        var ulti = hero.skillTree.ulti;
        buttonUlti.SetDetails(UiData.GetSpriteSkillIconSkillScreen(ulti), ButtonSkillUpgrade.Kind.Ultimate, 1, true);
        ultiBadge.category = hero.ultiCatagory;
        for (var branch = 0; branch < BRANCHES; branch++)
            for (var i = 0; i < hero.skillTree.branches[branch].Length; i++)
            {
                var (node, everUnlocked) = (hero.skillTree.branches[branch][i], hero.skillBranchesEverUnlocked[branch] >= i);
                buttonsBranches[branch][i].SetDetails(UiData.GetSpriteSkillIconSkillScreen(node),
                    node is SkillActiveDataBase ? ButtonSkillUpgrade.Kind.AutoActive : ButtonSkillUpgrade.Kind.Passive,
                    node.requiredHeroLevel + 1, everUnlocked);
                tree.SetPath(branch, i, everUnlocked);
            }
        var (from, skill) = selected;
        if (from == NONE) return;
        var chosen = from == ULTI ? ulti : hero.skillTree.branches[from][skill];
        buttonSelectedIllusion.StealInfo(selectedButton);
        textSkillName.text = LM.Get(chosen.nameKey);
        textSkillInfo.text = chosen.GetDescZero();
        buttonUpgrade.active = maxLevel.active = false;
    }

    public void UpdateDetails(Hero hero, bool oneTap)
    {
        var points = hero.GetNumUnspentSkillPoints();
        textHint.text = LM.Get(oneTap && points > 0 ? "UI_SKILLS_HINT_ONE_TAP" : "UI_SKILLS_HINT");
        textUnspentSkillPoints.text = points.ToString(LM.culture);
        textUnspentSkillPoints.color = points > 0 ? Col.Gold : Col.Muted;
        var (branch, skill) = selected;
        if (branch == NONE) return;
        var isUlti = branch == ULTI;
        textSkillName.text = LM.Get((isUlti ? hero.GetSkillTree().ulti : hero.GetSkillTree().branches[branch][skill]).nameKey);
        textSkillInfo.text = isUlti ? hero.GetSkillDescUlti() : hero.GetSkillDesc(branch, skill) + GetObstacle(hero, branch, skill);
        maxLevel.active = isUlti ? hero.HasSkillUltiReachedMaxLevel() : hero.HasSkillReachedMaxLevel(branch, skill);
        buttonUpgrade.active = !maxLevel.active;
        buttonUpgrade.gameButton.interactable = isUlti ? hero.CanUpgradeSkillUlti() : hero.CanUpgradeSkill(branch, skill);
    }

    static string GetObstacle(Hero hero, int branch, int skill)
    {
        var level = hero.GetRequiredLevel(branch, skill);
        return hero.level < level ? $"\n{{r:{LM.GetFormat("UI_SKILLS_NEEDS_LEVEL", level + 1)}}}"
            : hero.CanSeeSkillInSkillScreen(branch, skill) ? "" : $"\n{{r:{LM.Get("UI_SKILLS_NEEDS_PATH")}}}";
    }

    /// <summary>A point went into the chosen skill.</summary>
    public void OnClickUpgradeSkill()
    {
        upgradeFlash.anchoredPosition = selectedButton.anchoredPosition;
        upgradeFlash.Flare(0.4f);
    }

    /// <summary>A night sky; golden paths lead to what is learned.</summary>
    sealed class Tree : Element
    {
        static readonly SKColor inner = new(0x5B, 0x45, 0xB4), middle = new(0x30, 0x24, 0x6E), outer = new(0x1B, 0x14, 0x42), off = new(0x51, 0x47, 0x8C),
            shine = new(0xFF, 0xE7, 0x9A);

        /// <summary>Paths bow outwards, so that the tree turns like a wheel.</summary>
        const float BOW = 34;

        int learned;

        public void SetPath(int branch, int skill, bool isOn)
        {
            var bit = 1 << branch * arm.Length + skill;
            Set(ref learned, isOn ? learned | bit : learned & ~bit);
        }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            var hub = new SKPoint(box.MidX, box.MidY - 5);
            canvas.Save();
            canvas.ClipRound(box, 28);
            canvas.DrawRect(box, Paints.Fill(hub, 620, [inner, middle, outer], [0, 0.5f, 1]));
            for (var i = 0; i < 60; i++)
                canvas.Disc(box.Left + Paints.Rnd(i, 1) * box.Width, box.Top + Paints.Rnd(i, 2) * box.Height, 1.4f + Paints.Rnd(i, 3) * 2.4f,
                Col.White.Fade(0.14f + 0.4f * Paints.Rnd(i, 4)));
            canvas.Restore();
            for (var branch = 0; branch < BRANCHES; branch++)
            {
                var last = hub;
                for (var i = 0; i < arm.Length; i++)
                {
                    var side = branch == 0 ? 1 : -1;
                    var next = new SKPoint(hub.X + side * arm[i].X, hub.Y - side * arm[i].Y);
                    PaintPath(canvas, hub, last, next, i == 0 ? 0 : BOW, (learned >> branch * arm.Length + i & 1) != 0);
                    last = next;
                }
            }
            canvas.Glow(hub.X, hub.Y, 190, Col.Gold.Fade(0.5f));
        }

        static void PaintPath(SKCanvas canvas, SKPoint hub, SKPoint from, SKPoint to, float bow, bool isOn)
        {
            var between = new SKPoint((from.X + to.X) / 2, (from.Y + to.Y) / 2);
            var away = between - hub;
            var distance = MathF.Max(1, away.Length);
            using var builder = new SKPathBuilder();
            builder.MoveTo(from.X, from.Y);
            builder.QuadTo(between.X + away.X / distance * bow, between.Y + away.Y / distance * bow, to.X, to.Y);
            using var path = builder.Detach();
            canvas.DrawPath(path, Paints.Pen(Col.Ink, 26));
            canvas.DrawPath(path, Paints.Pen(isOn ? Col.Gold.Shade(0.4f) : off, 16));
            if (isOn) canvas.DrawPath(path, Paints.Pen(shine, 6));
        }
    }

    /// <summary>Whether the great skill heals, protects, helps or strikes.</summary>
    sealed class UltiBadge : Element
    {
        public HeroDataBase.UltiCatagory category { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            var (sprite, color) = category switch
            {
                HeroDataBase.UltiCatagory.GREEN => ("plus/white", Col.Green),
                HeroDataBase.UltiCatagory.BLUE => ("shield/white", Col.Blue),
                HeroDataBase.UltiCatagory.ORANGE => ("sword/white", Col.Gold.Shade()),
                HeroDataBase.UltiCatagory.RED => ("claw/white", Col.Red),
                _ => throw new NotImplementedException(category.ToString()),
            };
            canvas.Disc(box.MidX, box.MidY, 29, Col.Ink);
            canvas.Disc(box.MidX, box.MidY, 25, color);
            Icons.Named(canvas, sprite, box.MidX, box.MidY, 32);
        }
    }
}
