using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>What several screens do to their elements.</summary>
public static class UiUtility
{
    public static void SetSizeDeltaY(this Element e, float y) => e.sizeDelta = e.sizeDelta with { Y = y };
    public static void SetAnchorPosX(this Element e, float x) => e.anchoredPosition = e.anchoredPosition with { X = x };
    public static void SetAnchorPosY(this Element e, float y) => e.anchoredPosition = e.anchoredPosition with { Y = y };
    public static void SetScale(this Element e, float scale) => e.scale = new(scale);
    public static void SetScale(this Element e, float x, float y) => e.scale = new(x, y);
    public static void SetScaleY(this Element e, float y) => e.scale = e.scale with { Y = y };

    /// <summary>Stopping the element's tweens stops it.</summary>
    public static ValueTween DOSizeDeltaY(this Element e, float endValue, float duration) =>
        Tweens.To(() => e.sizeDelta, v => e.sizeDelta = v, e.sizeDelta with { Y = endValue }, duration).SetTarget(e);

    /// <summary>Grows, turns and fades at once: something was just paid for.</summary>
    public static void Flare(this Element e, float fromScale)
    {
        const float DURATION = 0.5f;
        Tweens.Kill(e);
        (e.alpha, e.rotation) = (1, 0);
        e.SetScale(fromScale);
        e.ScaleTo(1.5f, DURATION).SetEase(Ease.OutCubic);
        e.RotateTo(72, DURATION).SetEase(Ease.OutCubic);
        e.FadeTo(0, DURATION).SetEase(Ease.InCubic);
    }

    /// <summary>Makes or destroys elements at the end of a list until there are as many as wanted.</summary>
    public static void FillUiElementList<T>(Func<T> template, Element parent, int targetCount, List<T> list) where T : Element
    {
        while (list.Count < targetCount)
        {
            var made = template();
            parent.Add(made);
            list.Add(made);
        }
        while (list.Count > targetCount)
        {
            list[^1].Destroy();
            list.RemoveAt(list.Count - 1);
        }
    }
}

/// <summary>Elements that come and go, kept for the next time.</summary>
public sealed class Pool<T>(Func<T> template) where T : Element
{
    readonly Stack<T> freeObjects = [];

    public T Obtain()
    {
        var obj = freeObjects.Count > 0 ? freeObjects.Pop() : template();
        obj.active = true;
        return obj;
    }

    public void Free(T obj)
    {
        freeObjects.Push(obj);
        obj.active = false;
    }
}
