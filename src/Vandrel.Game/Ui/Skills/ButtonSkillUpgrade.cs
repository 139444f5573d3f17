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
    /// <param name="before">The icon of the skill that must be learned first.</param>
    /// <param name="requiredLevel">The hero's level that opens it, if that is still missing.</param>
    public void SetDetails(string icon, Kind kind, int level, int maxLevel, string before, int requiredLevel, bool canSeeSkill) =>
        node.Show(icon, kind, level, maxLevel, before, requiredLevel, canSeeSkill);

    /// <summary>What the skill is, without anybody who learns it.</summary>
    public void SetDetails(string icon, Kind kind, int requiredLevel, bool everUnlocked) =>
        SetDetails(icon, kind, everUnlocked ? 1 : 0, 0, "", requiredLevel, everUnlocked);

    public bool isChosen { set => node.isChosen = value; }
    public void StealInfo(ButtonSkillUpgrade other) => node.Show(other.node);

    sealed class SkillNode : Element
    {
        const float FLOOD = 0.45f;

        /// <summary>What isn't learned shows its picture in the colours of night.</summary>
        static readonly SKColorFilter colourless = SKColorFilter.CreateColorMatrix(
        [
            0.20f, 0.40f, 0.07f, 0, 0.10f,
            0.19f, 0.38f, 0.07f, 0, 0.09f,
            0.25f, 0.50f, 0.09f, 0, 0.20f,
            0, 0, 0, 1, 0,
        ]);

        static readonly SKColor dim = new(0x4A, 0x42, 0x80), locked = new(0x2E, 0x27, 0x58), rimOff = new(0xB7, 0xAC, 0xE6), rimLocked = new(0x5A, 0x4F, 0x8C),
            plateTop = new(0x6A, 0x5C, 0xB8), plateBottom = new(0x40, 0x37, 0x7A), missing = new(0xFF, 0xB3, 0xA8);

        (string icon, Kind kind, int level, int maxLevel, string before, int requiredLevel, bool canSee) view = ("", Kind.Passive, 0, 1, "", 0, false);

        /// <summary>How far the colour has come since the skill was learned, 0 to 1.</summary>
        float flood = 1;

        bool isLearned => view.canSee && view.level > 0;

        public bool isChosen { get; set => Set(ref field, value); }

        public void Show(string icon, Kind kind, int level, int maxLevel, string before, int requiredLevel, bool canSee)
        {
            var (was, wasLearned) = (view.icon, isLearned);
            Set(ref view, (icon, kind, level, maxLevel, before, requiredLevel, canSee));
            if (was == icon && !wasLearned && isLearned) flood = 0;
        }

        public void Show(SkillNode other) => Set(ref view, other.view);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (view.icon == "") return;
            var (x, y, size) = (box.MidX, box.MidY, box.Width);
            if (isChosen) canvas.Glow(x, y, size * 0.95f, Col.Gold.Fade(0.9f));
            var element = Icons.Element(view.icon);
            var rim = isLearned ? Col.Gold : view.canSee ? rimOff : rimLocked;
            canvas.SoftShadow(Paints.Around(x, y, size), size / 2, 6, 7, 0.5f);
            Fill(canvas, Paints.Around(x, y, size), Col.Ink, Col.Ink);
            Fill(canvas, Paints.Around(x, y, size - 10), rim.Light(0.5f), rim.Shade(0.7f));
            Fill(canvas, Paints.Around(x, y, size - 26), Col.Ink, Col.Ink);
            if (!isLearned || flood < 1) PaintFace(view.canSee ? element.Mix(dim, 0.7f) : locked, colourless);
            if (isLearned)
            {
                canvas.Save();
                if (flood < 1) canvas.ClipRound(Paints.Around(x, y, size * flood), size * flood / 2);
                PaintFace(element, null);
                canvas.Restore();
            }
            if (!view.canSee) Icons.Small(canvas, "lock", "lock", x + size * 0.3f, y - size * 0.3f, size * 0.32f);
            PaintPlate(canvas, x, box.Bottom - 16);

            void PaintFace(SKColor ground, SKColorFilter? filter)
            {
                Fill(canvas, Paints.Around(x, y, size - 32), ground.Light(0.22f), ground.Shade(0.8f));
                using var paint = new SKPaint { ColorFilter = filter };
                if (filter != null) canvas.SaveLayer(paint);
                Icons.Bare(canvas, view.icon, Paints.Around(x, y, size * 0.62f));
                if (filter != null) canvas.Restore();
            }
        }

        protected override void Update(float dt)
        {
            if (flood >= 1) return;
            flood = Math.Min(1, flood + dt / FLOOD);
            Repaint();
        }

        void PaintPlate(SKCanvas canvas, float x, float y)
        {
            var isOpen = view.canSee;
            if (!isOpen && view.requiredLevel <= 0)
            {
                if (view.before != "") PaintWaiting(canvas, x, y);
                return;
            }
            var hasLevels = isOpen && view.maxLevel > 0;
            var isMaxed = hasLevels && view.level >= view.maxLevel;
            var text = hasLevels ? $"{view.level} / {view.maxLevel}" : $"{LM.Get("UI_HEROES_LV")} {view.requiredLevel}";
            var style = Styles.Label;
            var plate = Paints.Box(x, y, Math.Max(86, Text.Width(text, style) + 30), 40);
            plate.Offset(-plate.Width / 2, 0);
            canvas.Round(plate, 14, Col.Ink);
            canvas.Round(plate.In(3.5f), 11, isMaxed ? Col.Gold : isOpen ? plateTop : dim, isMaxed ? Col.Gold.Shade(0.5f) : isOpen ? plateBottom : Col.Panel);
            canvas.Fit(text, plate.In(8, 0), style.With(isOpen ? Col.White : missing));
        }

        /// <summary>A point belongs into another skill first: this one.</summary>
        void PaintWaiting(SKCanvas canvas, float x, float y)
        {
            var plate = Paints.Box(x - 43, y, 86, 40);
            canvas.Round(plate, 14, Col.Ink);
            canvas.Round(plate.In(3.5f), 11, dim, Col.Panel);
            Icons.Bare(canvas, view.before, Paints.Around(x - 15, plate.MidY, 32));
            Icons.Small(canvas, "star", "starpurple", x + 19, plate.MidY, 30);
        }

        void Fill(SKCanvas canvas, SKRect box, SKColor top, SKColor bottom)
        {
            using var shape = view.kind == Kind.Passive ? Paints.Octagon(box) : Paints.Circle(box.MidX, box.MidY, box.Width / 2);
            canvas.DrawPath(shape, Paints.Fill(box, top, bottom));
        }
    }
}
