using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>A figure on a screen that plays its animations one after the other. Its feet stand in the middle of the lower edge.</summary>
public class SkeletonGraphic : Element
{
    readonly Queue<(string name, bool loop)> queue = [];
    readonly List<(Element follower, string bone)> followers = [];
    Skeleton? skeleton;
    Animation? animation;
    float time;
    (Animation?, int) shown;
    bool playing, loops;

    public CharacterArt? art
    {
        get => skeleton?.art;
        set
        {
            if (value == skeleton?.art) return;
            skeleton = value == null ? null : new Skeleton(value);
            Repaint();
            // It belongs to the old figure.
            animation = null;
            ClearTracks();
        }
    }

    /// <summary>Place in the art's list; 0 is the default.</summary>
    public int skinIndex
    {
        get => skeleton?.skin ?? 0;
        set
        {
            if (skeleton == null || skeleton.skin == value) return;
            skeleton.skin = value;
            Repaint();
        }
    }

    public string skin
    {
        set
        {
            if (skeleton != null) skinIndex = skeleton.art.SkinIndex(value);
        }
    }

    /// <summary>With hair, hat and feather, in units of the art.</summary>
    public float artHeight => skeleton?.GetFullHeight() ?? 1;

    /// <summary>Canvas units for one unit of the art.</summary>
    public float zoom { get; set => Set(ref field, value); } = 1;
    public bool flip { get; set => Set(ref field, value); }
    public SKColor color { get; set => Set(ref field, value); } = SKColors.White;

    /// <summary>A dark shape with light on its edge, for somebody who isn't known yet.</summary>
    public bool isStranger { get; set => Set(ref field, value); }
    public float timeScale { get; set; } = 1;

    public string? currentAnimation => playing ? animation!.name : null;

    /// <summary>At the end of an animation, and of every pass of one that loops.</summary>
    public event Action<string>? Complete;

    /// <summary>With an unknown name, the figure just stands there.</summary>
    public void SetAnimation(string name, bool loop)
    {
        queue.Clear();
        Start(name, loop);
    }

    /// <summary>Plays after the current one, or at its next end if that loops.</summary>
    public void AddAnimation(string name, bool loop)
    {
        if (playing) queue.Enqueue((name, loop));
        else Start(name, loop);
    }

    void Start(string name, bool loop)
    {
        if (skeleton == null) return;
        animation = skeleton.art.GetAnimation(name);
        (time, loops, playing) = (0, loop, true);
        Pose();
    }

    public void ClearTracks()
    {
        queue.Clear();
        playing = false;
    }

    /// <summary>Moves the animation on by hand, for example to show a moment of it.</summary>
    public void Advance(float seconds)
    {
        if (skeleton == null || !playing) return;
        float length = animation!.duration, before = time;
        time += seconds;
        var ended = loops ? MathF.Floor(time / length) > MathF.Floor(before / length) : time >= length;
        if (ended)
        {
            var name = animation.name;
            var beyond = loops ? time % length : time - length;
            if (!loops) playing = false;
            if (queue.TryDequeue(out var next))
            {
                Start(next.name, next.loop);
                time = beyond;
            }
            // Keeps the seconds small: menus stay open for hours.
            else if (loops) time = beyond;
            Complete?.Invoke(name);
        }
        Pose();
    }

    void Pose()
    {
        if (skeleton == null || animation == null) return;
        skeleton.Apply(animation, time, loops);
        Set(ref shown, (animation, (int)MathF.Round(time * KeptPose.RATE)));
        foreach (var (follower, bone) in followers)
        {
            var at = skeleton.BonePosition(bone);
            follower.anchoredPosition = new(at.X * (flip ? -zoom : zoom), -at.Y * zoom);
        }
    }

    /// <summary>Makes one of the children stay on a bone. Its anchor becomes the figure's feet.</summary>
    public void Follow(Element child, string bone)
    {
        if (skeleton == null) return;
        child.anchor = new(0.5f, 0);
        followers.RemoveAll(other => other.follower == child);
        followers.Add((child, bone));
        Pose();
    }

    protected override void Update(float dt) => Advance(dt * timeScale);

    protected override bool live => true;

    /// <summary>Where poses are kept, there is nothing new to see until the next one.</summary>
    protected override float paintRate => Graphics.current.keepsPoses ? 0 : base.paintRate;

    /// <summary>High jumps, long weapons.</summary>
    protected override float bleed => 500 * Math.Max(1, zoom);

    public override void Prepare(SKCanvas canvas, SKRect box)
    {
        if (art is { } figure) Skeleton.Prepare(figure, skinIndex, zoom * canvas.TotalMatrix.ScaleX);
    }

    public override void Paint(SKCanvas canvas, SKRect box) =>
        skeleton?.Draw(canvas, box.MidX, box.Bottom, zoom, flip,
            isStranger ? new Look(Col.Shadow) { IsSoft = isSoft, Rim = Col.Gold, RimSide = 1 } : new Look(color) { IsSoft = isSoft });

    /// <inheritdoc cref="Look.IsSoft"/>
    public bool isSoft { get; init; }
}
