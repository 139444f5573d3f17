using System.Numerics;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>How often something was evolved, out of how often it can be.</summary>
public sealed class EvolveStars : Element
{
    const float PITCH = 0.92f;

    readonly Picture[] stars;
    readonly Picture imageEmpty;
    (Vector2 size, int count) arranged;
    int count;

    /// <param name="most">The largest number of stars that it ever shows.</param>
    public EvolveStars(int most = 6)
    {
        Add(imageEmpty = new Picture { anchor = new(0.5f, 0.5f), sprite = "star/empty", active = false });
        stars = new Picture[most];
        for (var i = 0; i < most; i++) Add(stars[i] = new Picture { anchor = new(0.5f, 0.5f), sprite = "star/empty" });
        count = most;
    }

    protected override void Arrange()
    {
        // A star on its way is left alone.
        if (arranged == (size, count)) return;
        arranged = (size, count);
        var star = Math.Min(height, width / (count * PITCH + 1 - PITCH));
        imageEmpty.sizeDelta = new(star);
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].sizeDelta = new(star);
            stars[i].anchoredPosition = new((i - (count - 1) / 2f) * star * PITCH, 0);
        }
    }

    public void SetNumberOfStars(int numStars, int maxStars)
    {
        count = Math.Clamp(maxStars, 1, stars.Length);
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].sprite = i < numStars ? "star/star" : "star/empty";
            stars[i].active = i < maxStars;
        }
    }

    /// <summary>The same, and the newest star springs up.</summary>
    public void SetNumberOfStarsAnimated(int numStars, int maxStars)
    {
        if (Prepare(numStars, maxStars) is not { } star) return;
        star.SetScale(0);
        star.ScaleTo(1, 0.6f).SetEase(Ease.OutElastic, 1.2f, 0.5f).SetTarget(this).OnComplete(() => imageEmpty.active = false);
    }

    Picture? Prepare(int numStars, int maxStars)
    {
        // One that is still on its way has arrived.
        Tweens.Kill(this);
        foreach (var old in stars) (old.scale, old.rotation) = (Vector2.One, 0);
        imageEmpty.active = false;
        SetNumberOfStars(numStars, maxStars);
        if (numStars < 1 || numStars > stars.Length) return null;
        arranged = default;
        Arrange();
        var star = stars[numStars - 1];
        imageEmpty.active = true;
        imageEmpty.anchoredPosition = star.anchoredPosition;
        return star;
    }
}
