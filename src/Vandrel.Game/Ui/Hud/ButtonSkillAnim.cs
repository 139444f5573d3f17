using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The button of one hero's great skill.</summary>
public sealed class ButtonSkillAnim : VndBehaviour
{
    public enum State { AVAILABLE, COOLDOWN, ACTIVE, HERO_DEAD, HERO_STUNNED, HERO_SILENCED, LOCKED }

    /// <param name="cooldownRatio">What is still to run: 1 has just begun.</param>
    /// <param name="canToggleOff">The skill runs until it is pressed again.</param>
    public readonly record struct ButtonStateArguments(bool isLocked, bool isActive, bool canActivate, bool canToggleOff, bool rechargeBuff,
        bool stunnBuff, bool silenceBuff,
        float heroReviveTime, float heroReviveMax, float cooldownRatio, float cooldownMax)
    {
        public static readonly ButtonStateArguments Locked = new() { isLocked = true, cooldownMax = 1 };

        public State state =>
            isLocked ? State.LOCKED
            : heroReviveTime > 0 ? State.HERO_DEAD
            : isActive ? State.ACTIVE
            : stunnBuff ? State.HERO_STUNNED
            : silenceBuff ? State.HERO_SILENCED
            : canActivate ? State.AVAILABLE
            : State.COOLDOWN;
    }

    public const float SIZE = 136;

    static readonly SKColor textColorDead = new(0xFF, 0x8F, 0x86), textColorCooldown = new(0x8F, 0xE3, 0xFF);

    readonly SkillFace imageSkillIcon;
    readonly SkillRefill imageCooldownAnimatedCircle;
    readonly Element imageActiveSkill;
    readonly Picture imageToggleOffCross, imageStunned;
    readonly OwnerChip owner;
    readonly Label text;
    readonly SkeletonGraphic spineUse;
    SkeletonGraphic? spineRechargeBuff;
    Tween? stunnedImageAnim;

    HeroDataBase? shownHero;
    ButtonStateArguments shown = ButtonStateArguments.Locked;
    State stateOld = State.LOCKED;
    float activeSkillFadeOutTimer, pulseTimer, lastCrossScale;
    bool wasToggling;
    int shownSeconds = -1;

    public ButtonSkillAnim()
    {
        Children =
        [
            gameButton = new GameButton(),
            spineUse = new SkeletonGraphic { anchor = new(0.5f, 0.5f), pivot = new(0.5f, 0), active = false, zoom = 0.8f },
        ];
        gameButton.face.Add(imageSkillIcon = new SkillFace());
        gameButton.face.Add(imageCooldownAnimatedCircle = new SkillRefill());
        gameButton.face.Add(imageActiveSkill = new Flash { active = false });
        gameButton.face.Add(imageToggleOffCross = new Picture { insets = (34, 34, 34, 34), sprite = "cross/red", active = false });
        gameButton.face.Add(imageStunned = new Picture { insets = (38, 38, 38, 38), sprite = "star/star", active = false });
        gameButton.face.Add(text = new Label { insets = (14, 0, 14, 0), style = Styles.Title.At(46), steady = true });
        gameButton.face.Add(owner = new OwnerChip { anchor = new(0.14f, 0.14f), sizeDelta = new(60, 60) });
    }

    public GameButton gameButton { get; }
    public State state => shown.state;

    /// <summary>It is being switched off.</summary>
    public bool isToggling { get; set; }

    /// <summary>Two other skills of the hero refill by themselves; not a number hides their half rings.</summary>
    public (float first, float second) autoActive { get; set => imageSkillIcon.autoActive = field = value; } = (float.NaN, float.NaN);

    public void SetHero(HeroDataBase hero)
    {
        owner.Set(hero.id, hero.equippedSkin.index);
        if (hero == shownHero) return;
        shownHero = hero;
        imageSkillIcon.icon = UiData.GetSpriteSkillIconSkillScreen(hero.skillTree.ulti);
    }

    protected override void Init() => spineUse.Complete += _ => spineUse.active = false;

    public void SetState(in ButtonStateArguments arguments)
    {
        shown = arguments;
        if (shown.rechargeBuff && spineRechargeBuff == null)
        {
            spineRechargeBuff = new SkeletonGraphic { anchor = new(0.5f, 0.5f), pivot = new(0.5f, 0), anchoredPosition = new(0, -42), zoom = 0.55f,
                art = Graphics.current.Character("effects/buff_attack_fast") };
            spineRechargeBuff.timeScale = 0.8f + 0.4f * manager.random.NextSingle();
            spineRechargeBuff.SetAnimation("attack_speed", true);
            Add(spineRechargeBuff);
        }
        if (spineRechargeBuff != null) spineRechargeBuff.active = shown.rechargeBuff;
    }

    public void PressedButton()
    {
        spineUse.art = Graphics.current.Character("effects/hit");
        spineUse.active = true;
        spineUse.SetAnimation("hit", false);
    }

    protected override void Update(float dt)
    {
        var state = shown.state;
        if (state != stateOld && state == State.ACTIVE) activeSkillFadeOutTimer = 1;
        stateOld = state;
        imageActiveSkill.active = activeSkillFadeOutTimer > 0;
        if (imageActiveSkill.active) imageActiveSkill.alpha = activeSkillFadeOutTimer = Math.Max(0, activeSkillFadeOutTimer - dt);

        ShowStunned(state is State.HERO_STUNNED or State.HERO_SILENCED);
        imageSkillIcon.state = state;
        owner.active = state != State.LOCKED;
        var (ready, seconds, color) = state switch
        {
            State.COOLDOWN => (1 - shown.cooldownRatio, shown.cooldownMax * shown.cooldownRatio, textColorCooldown),
            State.HERO_DEAD => (1 - shown.heroReviveTime / Math.Max(shown.heroReviveMax, shown.heroReviveTime), shown.heroReviveTime, textColorDead),
            _ => (-1, -1, default),
        };
        text.active = imageCooldownAnimatedCircle.active = ready >= 0;
        if (ready >= 0)
        {
            (imageCooldownAnimatedCircle.ready, imageCooldownAnimatedCircle.color) = (ready, color);
            text.color = state == State.HERO_DEAD ? color : Col.White;
            // The last second is a second, too.
            if ((int)MathF.Ceiling(seconds) is var whole && whole != shownSeconds) text.text = GameMath.GetTimeString(shownSeconds = whole);
        }
        PulseCross(state == State.ACTIVE && shown.canToggleOff, dt);
    }

    void ShowStunned(bool isStunned)
    {
        if (isStunned && !imageStunned.active)
        {
            imageStunned.active = true;
            imageStunned.SetScale(0);
            imageStunned.ScaleTo(1, 0.2f).SetEase(Ease.OutBack);
        }
        else if (!isStunned && imageStunned.active && stunnedImageAnim == null)
            stunnedImageAnim = imageStunned.ScaleTo(0, 0.2f).SetEase(Ease.InBack).OnComplete(() =>
            {
                imageStunned.active = false;
                stunnedImageAnim = null;
            });
    }

    /// <summary>A skill that runs until it is pressed again says so with a beating cross, which shrinks away while it ends.</summary>
    void PulseCross(bool isShown, float dt)
    {
        imageToggleOffCross.active = isShown;
        if (!isShown) return;
        pulseTimer += dt;
        if (isToggling && !wasToggling) (pulseTimer, lastCrossScale) = (0, imageToggleOffCross.scale.X);
        wasToggling = isToggling;
        imageToggleOffCross.SetScale(isToggling
            ? lastCrossScale * 1.2f * Easing.At(Ease.OutCirc, Math.Clamp(1 - 2.2f * pulseTimer, 0, 1))
            : 1.2f * (0.9f + 0.1f * MathF.Sin(pulseTimer * MathF.Tau)));
    }

    // ---------------------------------------------------------------- parts

    /// <summary>Everything that stays the same for a while.</summary>
    sealed class SkillFace : Element
    {
        (float, float) rings = (float.NaN, float.NaN);

        public string icon { get; set => Set(ref field, value); } = "";
        public State state { get; set => Set(ref field, value); } = State.LOCKED;

        // A degree at a time: they are thin.
        public (float first, float second) autoActive { set => Set(ref rings, (MathF.Round(value.first, 2), MathF.Round(value.second, 2))); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (state == State.LOCKED)
            {
                PaintLock(canvas, box);
                return;
            }
            var isAway = state is State.HERO_DEAD or State.HERO_STUNNED or State.HERO_SILENCED;
            canvas.SkillFace(box, icon, state is State.AVAILABLE or State.ACTIVE, isAway);
            if (state == State.ACTIVE)
            {
                canvas.Ring(box.MidX, box.MidY, box.Width * 0.46f, Col.White, 8);
                canvas.Ring(box.MidX, box.MidY, box.Width * 0.53f, textColorCooldown.Fade(0.55f), 7);
            }
            PaintHalfRing(canvas, box, rings.Item1, 1);
            PaintHalfRing(canvas, box, rings.Item2, -1);
        }

        static void PaintLock(SKCanvas canvas, SKRect box)
        {
            float x = box.MidX, y = box.MidY, r = box.Width / 2;
            canvas.Disc(x, y + 4, r, Col.Ink.Fade(0.4f));
            canvas.Disc(x, y, r, Col.Ink);
            canvas.Disc(x, y, r - 5, Col.PanelEdge.Shade(0.4f));
            canvas.Disc(x, y, r - 12, Col.PanelDeep);
            Icons.Named(canvas, "lock/lock", x, y, box.Width * 0.4f);
        }

        static void PaintHalfRing(SKCanvas canvas, SKRect box, float ratio, int side)
        {
            if (!float.IsFinite(ratio)) return;
            var ring = box.In(-9);
            var sweep = side * 360 * ((1 - ratio) * 0.464f + 0.02f);
            canvas.DrawArc(ring, 90 + side * 5, side * 170, false, Paints.Pen(Col.Ink.Fade(0.6f), 9));
            canvas.DrawArc(ring, 90 + side * 5, sweep, false, Paints.Pen(side > 0 ? Col.Green : Col.Gold, 5));
        }
    }

    sealed class SkillRefill : Element
    {
        public float ready;
        public SKColor color;
        protected override bool live => true;
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.SkillRefill(box, ready, color);
    }

    sealed class Flash : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Glow(box.MidX, box.MidY, box.Width * 0.8f, Col.White);
            canvas.Disc(box.MidX, box.MidY, box.Width / 2, Col.White.Fade(0.8f));
        }
    }

    /// <summary>Whose skill it is.</summary>
    sealed class OwnerChip : Element
    {
        (string heroId, int skin) hero = ("", 0);

        public void Set(string heroId, int skin) => Set(ref hero, (heroId, skin));

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            if (hero.heroId != "") canvas.Owner(box, Graphics.current.Character(HeroPortrait.GetFigure(hero.heroId)), hero.skin);
        }
    }
}
