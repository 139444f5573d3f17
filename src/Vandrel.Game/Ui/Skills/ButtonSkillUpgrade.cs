using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One skill of the tree. Round ones act by themselves in the fight, eight-sided ones are always on.</summary>
public sealed class ButtonSkillUpgrade : Element
{
    public enum Kind { Ultimate, AutoActive, Passive }

    public readonly GameButton gameButton;
    readonly SkillNode node;

    public ButtonSkillUpgrade() => Add(gameButton = new GameButton { Children = [node = new SkillNode()] });

    /// <param name="level">As the player counts, with what gear adds; 0 for one that isn't learned.</param>
    /// <param name="requiredLevel">The hero's level that opens it, if that is still missing.</param>
    public void SetDetails(string icon, Kind kind, int level, int maxLevel, int requiredLevel, bool canSeeSkill, bool everUnlocked)
    {
        node.Show(icon, kind, level, maxLevel, requiredLevel, canSeeSkill, everUnlocked);
        gameButton.interactable = canSeeSkill || everUnlocked;
    }

    /// <summary>What the skill is, without anybody who learns it.</summary>
    public void SetDetails(string icon, Kind kind, int requiredLevel, bool everUnlocked) => SetDetails(icon, kind, everUnlocked ? 1 : 0, 0, requiredLevel, everUnlocked, everUnlocked);

    public bool isChosen { set => node.isChosen = value; }
    public void StealInfo(ButtonSkillUpgrade other) => node.Show(other.node);

    sealed class SkillNode : Element
    {
        static readonly SKColor dim = new(0x4A, 0x42, 0x80), locked = new(0x2E, 0x27, 0x58), rimOff = new(0xB7, 0xAC, 0xE6), rimLocked = new(0x5A, 0x4F, 0x8C),
            plateTop = new(0x6A, 0x5C, 0xB8), plateBottom = new(0x40, 0x37, 0x7A), missing = new(0xFF, 0xB3, 0xA8);

        (string icon, Kind kind, int level, int maxLevel, int requiredLevel, bool canSee, bool everUnlocked) view = ("", Kind.Passive, 0, 1, 0, false, false);

        public bool isChosen { get; set => Set(ref field, value); }

        public void Show(string icon, Kind kind, int level, int maxLevel, int requiredLevel, bool canSee, bool everUnlocked) =>
            Set(ref view, (icon, kind, level, maxLevel, requiredLevel, canSee, everUnlocked));
        public void Show(SkillNode other) => Set(ref view, other.view);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (view.icon == "") return;
            var isLearned = view.canSee && view.level > 0;
            var isKnown = view.canSee || view.everUnlocked;
            var (x, y, size) = (box.MidX, box.MidY, box.Width);
            if (isChosen) canvas.Glow(x, y, size * .95f, Col.Gold.Fade(.9f));
            var element = Icons.Element(view.icon);
            var ground = isLearned ? element : isKnown ? element.Mix(dim, .55f) : locked;
            var rim = isLearned ? Col.Gold : isKnown ? rimOff : rimLocked;
            canvas.SoftShadow(Paints.Around(x, y, size), size / 2, 6, 7, .5f);
            Fill(canvas, Paints.Around(x, y, size), Col.Ink, Col.Ink);
            Fill(canvas, Paints.Around(x, y, size - 10), rim.Light(.5f), rim.Shade(.7f));
            Fill(canvas, Paints.Around(x, y, size - 26), Col.Ink, Col.Ink);
            Fill(canvas, Paints.Around(x, y, size - 32), ground.Light(.22f), ground.Shade(.8f));
            if (isKnown) Icons.Bare(canvas, view.icon, Paints.Around(x, y, size * .62f), isLearned ? 1 : .62f);
            else Icons.Small(canvas, "lock", "steelonly", x, y - 2, size * .4f);
            PaintPlate(canvas, x, box.Bottom - 16);
        }

        void PaintPlate(SKCanvas canvas, float x, float y)
        {
            var isOpen = view.canSee;
            if (!isOpen && view.requiredLevel <= 0) return;
            var hasLevels = isOpen && view.maxLevel > 0;
            var isMaxed = hasLevels && view.level >= view.maxLevel;
            var text = hasLevels ? $"{view.level} / {view.maxLevel}" : $"{LM.Get("UI_HEROES_LV")} {view.requiredLevel}";
            var style = Styles.Label;
            var plate = Paints.Box(x, y, Math.Max(86, Text.Width(text, style) + 30), 40);
            plate.Offset(-plate.Width / 2, 0);
            canvas.Round(plate, 14, Col.Ink);
            canvas.Round(plate.In(3.5f), 11, isMaxed ? Col.Gold : isOpen ? plateTop : dim, isMaxed ? Col.Gold.Shade(.5f) : isOpen ? plateBottom : Col.Panel);
            canvas.Fit(text, plate.In(8, 0), style.With(isOpen ? Col.White : missing));
        }

        void Fill(SKCanvas canvas, SKRect box, SKColor top, SKColor bottom)
        {
            using var shape = view.kind == Kind.Passive ? Paints.Octagon(box) : Paints.Circle(box.MidX, box.MidY, box.Width / 2);
            canvas.DrawPath(shape, Paints.Fill(box, top, bottom));
        }
    }
}
