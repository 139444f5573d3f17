using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>One property at a time, and the tweens that go with them.</summary>
public static class UiUtility
{
    public static void SetSizeDeltaX(this Element e, float x) => e.sizeDelta = e.sizeDelta with { X = x };
    public static void SetSizeDeltaY(this Element e, float y) => e.sizeDelta = e.sizeDelta with { Y = y };
    public static void SetAnchorPosX(this Element e, float x) => e.anchoredPosition = e.anchoredPosition with { X = x };
    public static void SetAnchorPosY(this Element e, float y) => e.anchoredPosition = e.anchoredPosition with { Y = y };

    // Distances from the parent's edges.
    public static void SetLeftDelta(this Element e, float delta) => e.offsetMin = e.offsetMin with { X = delta };
    public static void SetBottomDelta(this Element e, float delta) => e.offsetMin = e.offsetMin with { Y = delta };
    public static void SetRightDelta(this Element e, float delta) => e.offsetMax = e.offsetMax with { X = -delta };
    public static void SetTopDelta(this Element e, float delta) => e.offsetMax = e.offsetMax with { Y = -delta };

    public static void SetScale(this Element e, float scale) => e.scale = new(scale);
    public static void SetScale(this Element e, float x, float y) => e.scale = new(x, y);
    public static void SetScaleX(this Element e, float x) => e.scale = e.scale with { X = x };
    public static void SetScaleY(this Element e, float y) => e.scale = e.scale with { Y = y };
    public static void SetPosX(this Element e, float x) => e.position = e.position with { X = x };
    public static void SetPosY(this Element e, float y) => e.position = e.position with { Y = y };

    /// <summary>A point of the element's box, from (0, 0) at its lower left to (1, 1), on the canvas.</summary>
    public static Vector2 RectViewportToWorldPosition(this Element e, Vector2 viewPos) => e.TransformPoint((viewPos - e.pivot) * e.size);

    public static void SetAlpha(this Picture p, float a) => p.color = p.color.WithAlpha((byte)(Math.Clamp(a, 0, 1) * 255));
    public static void SetRGB(this Picture p, SKColor c) => p.color = c.WithAlpha(p.color.Alpha);
    public static void SetImageLumminity(this Picture p, float a) => p.SetRGB(new((byte)(a * 255), (byte)(a * 255), (byte)(a * 255)));

    // ---------------------------------------------------------------- tweens; stopping the element's tweens stops them

    public static ValueTween DoTopDelta(this Element e, float delta, float duration, bool snapping = false) =>
        Tweens.To(() => e.offsetMax, v => e.offsetMax = Snap(v, snapping), e.offsetMax with { Y = -delta }, duration).SetTarget(e);
    public static ValueTween DoBottomDelta(this Element e, float delta, float duration, bool snapping = false) =>
        Tweens.To(() => e.offsetMin, v => e.offsetMin = Snap(v, snapping), e.offsetMin with { Y = delta }, duration).SetTarget(e);
    public static ValueTween DOSizeDeltaX(this Element e, float endValue, float duration, bool snapping = false) =>
        Tweens.To(() => e.sizeDelta, v => e.sizeDelta = Snap(v, snapping), e.sizeDelta with { X = endValue }, duration).SetTarget(e);
    public static ValueTween DOSizeDeltaY(this Element e, float endValue, float duration, bool snapping = false) =>
        Tweens.To(() => e.sizeDelta, v => e.sizeDelta = Snap(v, snapping), e.sizeDelta with { Y = endValue }, duration).SetTarget(e);

    static Vector2 Snap(Vector2 v, bool snapping) => snapping ? new(MathF.Round(v.X), MathF.Round(v.Y)) : v;

    /// <summary>Flashes towards one colour and settles at another.</summary>
    public static Sequence DOColorWithShot(this Picture p, SKColor targetColor, SKColor shotColor, float duration, float mixPivot) =>
        Shot(() => p.color, c => p.color = c, targetColor, shotColor, duration, mixPivot, p);
    public static Sequence DOColorWithShot(this Label l, SKColor targetColor, SKColor shotColor, float duration, float mixPivot) =>
        Shot(() => l.color, c => l.color = c, targetColor, shotColor, duration, mixPivot, l);

    static Sequence Shot(Func<SKColor> get, Action<SKColor> set, SKColor target, SKColor shot, float duration, float mixPivot, Element owner)
    {
        var s = Tweens.Sequence()
            .Append(Tweens.To(get, set, get().Mix(shot, .65f), duration * mixPivot))
            .Append(Tweens.To(get, set, target, duration * (1 - mixPivot)))
            .SetTarget(owner);
        s.Play();
        return s;
    }

    /// <summary>Only for its completion call.</summary>
    public static ValueTween TimerTween(float duration) => Tweens.Wait(duration);

    // ---------------------------------------------------------------- texts

    public static float GetTextPreferredWidth(this Label text) => text.preferredWidth;
    public static float GetTextPreferredHeight(this Label text) => text.preferredHeight;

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

    // ---------------------------------------------------------------- lists of elements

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
