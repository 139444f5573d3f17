using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A hero shown large. Another one jumps in when the choice changes.</summary>
public sealed class HeroAnimation : Element
{
    /// <summary>All times of the jumps are whole numbers of these.</summary>
    const float KeyFrameDur = 1 / 30f;

    /// <summary>Some strike a pose in menus.</summary>
    static readonly Dictionary<string, string> heroPoseIdles = new() { [HeroIds.SHEELA] = "idle_2_buy", [HeroIds.GOBLIN] = "idle_3" };

    /// <summary>The other shape of a hero who has two stands behind him, larger, and looks the other way.</summary>
    const float TWIN_SCALE = 1.6f, TWIN_ASIDE = -104, TWIN_AHEAD = 0.8f;

    /// <summary>Two need more room than one.</summary>
    const float SHARED = 0.74f, WIDE = 0.9f;

    /// <summary>Room above a head that moves.</summary>
    const float BREATH = 32;

    readonly SkeletonGraphic figure;
    SkeletonGraphic? twin;
    readonly Element transitionPivot;
    (string? hero, int skin) shown, wanted;
    Sequence? jump;
    bool isArriving, willBeStranger;
    int passes;

    public HeroAnimation()
    {
        Add(transitionPivot = new Element { pivot = new(0.5f, 0), Children = [figure = new SkeletonGraphic()] });
        transitionPivot.SetScale(0);
        figure.Complete += _ =>
        {
            if (shown.hero == null || figure.currentAnimation != idle) return;
            passes++;
            if (performs && passes % 2 == 0) Play(SpineAnimHero.GetPerformance(shown.hero));
            // Goblins don't stand still for long.
            else if (shown.hero == HeroIds.GOBLIN && passes % 5 == 0) Play(["idle_2"]);
        };
    }

    string idle => heroPoseIdles.GetValueOrDefault(shown.hero!, "idle_1");

    void Play(IEnumerable<string> movements)
    {
        figure.ClearTracks();
        foreach (var movement in movements) figure.AddAnimation(movement, false);
        figure.AddAnimation(idle, true);
    }

    public float zoom
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    } = 1;

    /// <summary>The player has never met him, or seen these clothes.</summary>
    public bool isStranger { get => figure.isStranger; set => figure.isStranger = value; }

    /// <summary>Shows now and then what the hero's great skill looks like.</summary>
    public bool performs { get; init; }

    /// <summary>From the skin of a hero to that of his other shape, in the art's list; 0 while only one of them is shown.</summary>
    public int transformedSkinIndex
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    void Fit()
    {
        var isShown = transformedSkinIndex > 0 && shown.hero != null;
        // A wizard's hat must fit in, too: cut off, its end hangs in the air.
        var tall = height > 0 ? MathF.Min(1, (height - BREATH) / (zoom * figure.artHeight)) : 1;
        figure.zoom = zoom * (isShown ? SHARED : shown.hero == HeroIds.TAM ? WIDE : tall);
        figure.insets = isShown ? (-TWIN_ASIDE, 0, TWIN_ASIDE, 0) : default;
        if (twin != null) twin.active = isShown;
        if (!isShown) return;
        if (twin == null) transitionPivot.Insert(0, twin = new SkeletonGraphic { flip = true, insets = (TWIN_ASIDE, 0, -TWIN_ASIDE, 12) });
        (twin.zoom, twin.isStranger) = (figure.zoom * TWIN_SCALE, isStranger);
        twin.art = figure.art;
        twin.skinIndex = shown.skin + transformedSkinIndex;
        if (twin.currentAnimation != null) return;
        twin.SetAnimation("idle_beast", true);
        twin.Advance(TWIN_AHEAD);
    }

    protected override void Arrange() => Fit();

    public string? hero => wanted.hero;

    /// <summary>Place of the skin in the art's list: 0 is the plain one.</summary>
    public int lastSkinIndex => wanted.skin;

    public void SetHeroAnimation(string hero, int skinIndex)
    {
        if (wanted == (hero, skinIndex)) return;
        wanted = (hero, skinIndex);
        if (hero == shown.hero)
        {
            shown = wanted;
            figure.skinIndex = skinIndex;
            Fit();
        }
        else if (jump is not { IsPlaying: true }) Disappear();
        else if (isArriving)
        {
            // Whoever is hardly in sight needs no farewell.
            var isHardlySeen = jump.Elapsed < 0.3f * jump.Duration;
            jump.Kill();
            if (isHardlySeen) Appear();
            else Disappear();
        }
    }

    /// <summary>Frozen in one moment of a movement, for pictures that are kept.</summary>
    /// <param name="at">How far the movement has got, from 0 to 1.</param>
    public static void PoseHeroAnimation(SKCanvas canvas, string figure, int skinIndex, string animation, float at, float zoom, bool mirror)
    {
        var skeleton = new Skeleton(Graphics.current.Character(figure)) { skin = skinIndex };
        var movement = skeleton.art.GetAnimation(animation);
        skeleton.Apply(movement, at * movement.duration, false);
        skeleton.Draw(canvas, 0, 0, zoom, mirror);
    }

    /// <summary>A leap, a turn in the air, and down in other clothes.</summary>
    /// <param name="isUnknown">See <see cref="isStranger"/>.</param>
    public void ChangeClothes(int skinIndex, bool isUnknown)
    {
        if (wanted.skin == skinIndex) return;
        var isChanging = shown != wanted;
        (wanted.skin, willBeStranger) = (skinIndex, isUnknown);
        // Whoever is on the way up changes into the latest choice.
        if (isChanging) return;
        jump?.Kill();
        isArriving = true;
        jump = Tweens.Sequence()
            .Append(transitionPivot.ScaleTo(new Vector2(1.16f, 0.78f), 3 * KeyFrameDur).SetEase(Ease.OutQuad))
            .Append(transitionPivot.MoveYTo(height * 0.2f, 5 * KeyFrameDur).SetEase(Ease.OutQuad))
            .Join(transitionPivot.ScaleTo(new Vector2(0, 1.16f), 5 * KeyFrameDur).SetEase(Ease.InQuad))
            .AppendCallback(() =>
            {
                (shown, isStranger) = (wanted, willBeStranger);
                figure.skinIndex = shown.skin;
                Play(["victory_1"]);
                Fit();
            })
            .Append(transitionPivot.ScaleTo(new Vector2(0.94f, 1.1f), 4 * KeyFrameDur).SetEase(Ease.OutQuad))
            .Append(transitionPivot.MoveYTo(0, 4 * KeyFrameDur).SetEase(Ease.InQuad))
            .Append(transitionPivot.ScaleTo(new Vector2(1.18f, 0.76f), 2 * KeyFrameDur))
            .Append(transitionPivot.ScaleTo(new Vector2(0.96f, 1.06f), 4 * KeyFrameDur))
            .Append(transitionPivot.ScaleTo(1, 5 * KeyFrameDur));
        jump.Play();
    }

    /// <summary>Nobody.</summary>
    public void OnClose()
    {
        jump?.Kill();
        shown = wanted = default;
        transitionPivot.SetScale(0);
    }

    void Disappear()
    {
        if (shown.hero == null)
        {
            Appear();
            return;
        }
        isArriving = false;
        transitionPivot.SetScale(1);
        jump = Tweens.Sequence()
            .Append(transitionPivot.ScaleTo(new Vector2(1.1f, 0.92f), 3 * KeyFrameDur))
            .Append(transitionPivot.ScaleTo(new Vector2(0.21f, 1.39f), 2 * KeyFrameDur))
            .Append(transitionPivot.MoveYTo(height, 4 * KeyFrameDur))
            .AppendInterval(0.1f);
        jump.OnComplete(Appear).Play();
    }

    void Appear()
    {
        (shown, isArriving) = (wanted, true);
        if (shown.hero == null) return;
        figure.art = Graphics.current.Character(HeroPortrait.GetFigure(shown.hero));
        figure.skinIndex = shown.skin;
        figure.SetAnimation(idle, true);
        Fit();
        transitionPivot.scale = new(0.27f, 1);
        transitionPivot.SetAnchorPosY(height);
        jump = Tweens.Sequence()
            .Append(transitionPivot.ScaleTo(new Vector2(0.2f, 1.24f), 3 * KeyFrameDur))
            .Join(transitionPivot.MoveYTo(0, 4 * KeyFrameDur))
            .Append(transitionPivot.ScaleTo(new Vector2(1.19f, 0.72f), KeyFrameDur))
            .Append(transitionPivot.ScaleTo(new Vector2(0.98f, 1.06f), 4 * KeyFrameDur))
            .Append(transitionPivot.ScaleTo(1, 6 * KeyFrameDur));
        jump.Play();
    }
}

/// <summary>The place where a chosen hero stands: a landscape and a pedestal.</summary>
public sealed class HeroStage : Element
{
    static readonly SKColor rim = new(0xFF, 0xDB, 0x92), top = new(0xCC, 0x95, 0x47);

    public readonly HeroAnimation heroAnimation;

    /// <param name="performs">See <see cref="HeroAnimation.performs"/>.</param>
    public HeroStage(bool performs = false)
    {
        clip = true;
        clipRadius = 22;
        Add(heroAnimation = new HeroAnimation { insets = (0, 0, 0, 72), zoom = 1.14f, performs = performs });
    }

    public string place { get; set => Set(ref field, value); } = "background-4";

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box.In(-4), 26, Col.Ink);
        canvas.Scene(box, Graphics.current.Place(place), 22, 620, 1.05f);
        canvas.Glow(box.MidX, box.Bottom - 190, 260, Col.White.Fade(0.5f));
        canvas.Oval(box.MidX, box.Bottom - 66, 150, 34, Col.Ink.Fade(0.85f));
        canvas.Oval(box.MidX, box.Bottom - 70, 144, 30, rim);
        canvas.Oval(box.MidX, box.Bottom - 74, 122, 23, top);
    }
}
