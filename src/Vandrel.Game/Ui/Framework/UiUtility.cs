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
        const float DURATION = .5f;
        Tweens.Kill(e);
        (e.alpha, e.rotation) = (1, 0);
        e.SetScale(fromScale);
        e.ScaleTo(1.5f, DURATION).SetEase(Ease.OutCubic);
        e.RotateTo(72, DURATION).SetEase(Ease.OutCubic);
        e.FadeTo(0, DURATION).SetEase(Ease.InCubic);
    }

    /// <summary>Gives a group of labels the one size at which the longest of them fits.</summary>
    public static void OptimizeFontSizes(params ReadOnlySpan<Label> texts)
    {
        var longest = texts[0];
        foreach (var t in texts)
            if (t.text.Length > longest.text.Length) longest = t;
        float size = longest.fontSize, wanted = longest.preferredWidth;
        if (wanted > longest.width) size = MathF.Max(18, MathF.Floor(size * longest.width / wanted));
        foreach (var t in texts) t.fontSize = size;
    }

    /// <summary>Makes or destroys elements at the end of a list until there are as many as wanted.</summary>
    public static void FillUiElementList<T>(Func<T> template, Element parent, int targetCount, List<T> list,
        Action<T, Element, int>? onSpawnCommand = null, Action<T, Element, int>? onDestroyCommand = null) where T : Element
    {
        while (list.Count < targetCount)
        {
            var made = template();
            parent.Add(made);
            list.Add(made);
            onSpawnCommand?.Invoke(made, parent, list.Count - 1);
        }
        while (list.Count > targetCount)
        {
            int last = list.Count - 1;
            var gone = list[last];
            list.RemoveAt(last);
            onDestroyCommand?.Invoke(gone, parent, last);
            gone.Destroy();
        }
    }
}

/// <summary>Elements that come and go, kept for the next time.</summary>
public sealed class Pool<T>(Func<T> template, int max = int.MaxValue) where T : Element
{
    readonly Stack<T> freeObjects = [];

    public int Count => freeObjects.Count;

    /// <summary>Most that were ever free at once.</summary>
    public int Peak { get; private set; }

    public T Obtain()
    {
        var obj = freeObjects.Count > 0 ? freeObjects.Pop() : template();
        obj.active = true;
        return obj;
    }

    public void Free(T obj)
    {
        ArgumentNullException.ThrowIfNull(obj);
        if (freeObjects.Count < max)
        {
            freeObjects.Push(obj);
            obj.active = false;
            Peak = Math.Max(Peak, freeObjects.Count);
        }
        (obj as IPoolable)?.Reset();
    }

    public void Clear() => freeObjects.Clear();
}

public interface IPoolable
{
    void Reset();
}

public interface IMatchRemovable
{
    bool willDispose { get; set; }
}

/// <summary>One object for each id. Those that nobody used between two clean-ups go.</summary>
public sealed class ObjectMatcher<TId, T>(Func<TId, T> creator, Action<T, bool> disposer) where TId : notnull where T : IMatchRemovable
{
    readonly Dictionary<TId, T> pairs = [];
    readonly List<T> objs = [];
    readonly List<TId> ids = [];

    public T GetObjectFor(TId id)
    {
        if (pairs.TryGetValue(id, out var obj)) return obj;
        obj = creator(id);
        objs.Add(obj);
        ids.Add(id);
        return pairs[id] = obj;
    }

    /// <summary>Users clear <see cref="IMatchRemovable.willDispose"/> whenever they use an object.</summary>
    public void RemoveDisposibles(bool challengeActive)
    {
        for (int i = objs.Count - 1; i >= 0; i--)
        {
            var obj = objs[i];
            if (!obj.willDispose)
            {
                obj.willDispose = true;
                continue;
            }
            pairs.Remove(ids[i]);
            objs.RemoveAt(i);
            ids.RemoveAt(i);
            disposer(obj, challengeActive);
        }
    }
}
