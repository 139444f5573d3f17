/*
 * Turns names into elements, and elements into a point where a touch would arrive. Find follows a
 * dotted path through the fields of the screens by reflection, FindPoint probes the element with
 * hit tests, and IsReady rules out grey buttons. Sees answers whether all of that succeeds, while
 * Reach returns the point or throws with the reasons. Elements are looked up afresh at each call;
 * only the field lists are cached.
 */
using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;
using Vandrel.Engine;

namespace Vandrel.Game.Tests;

// Finds what is shown by the names that the screens give it: "buttonOptions", "heroPanels[1].buttonUpgradeAnim".
public sealed partial class Player
{
    /// <summary>
    /// Probes per side, so an element gets up to 81 hit tests.
    /// </summary>
    const int LOOKS = 9;

    /// <summary>
    /// Shared by all players in the process, and concurrent because games run side by side.
    /// </summary>
    static readonly ConcurrentDictionary<Type, FieldInfo[]> fields = [];
    static readonly ConcurrentDictionary<(Type, string), FieldInfo[]> fieldsOfName = [];

    /// <summary>
    /// Splits "buttonsBranches[1][3]" into the name and "[1][3]"; the indices may be missing.
    /// </summary>
    [GeneratedRegex(@"^(\w+)((?:\[\d+\])*)$")]
    private static partial Regex NamePattern { get; }

    /// <summary>Whether a finger could touch it now.</summary>
    public bool Sees(string name) => Find(name).Any(e => FindPoint(e, out _) != null && IsReady(e));

    /// <summary>
    /// The first element that can be touched wins. The reasons of the others matter only if there
    /// is none.
    /// </summary>
    Vector2 Reach(string name, IEnumerable<Element> wanted)
    {
        List<string> reasons = [];
        foreach (var e in wanted)
        {
            if (FindPoint(e, out var cover) is not { } at)
                reasons.Add(!e.activeInHierarchy ? "isn't shown" : cover == null ? "is outside of the window" : $"is covered by {Describe(cover)}");
            else if (!IsReady(e)) reasons.Add("is grey");
            else return at;
        }
        var why = reasons.Count == 0 ? "there is no such thing" : "it " + string.Join(", another one ", reasons.Distinct());
        throw Fail($"\"{name}\" can't be touched: {why}.");
    }

    /// <summary>
    /// Looks at the element itself and all that surround it for a popup that is open but doesn't
    /// take touches yet.
    /// </summary>
    static bool IsTooNew(Element e)
    {
        for (var outer = e; outer != null; outer = outer.parent)
            if (outer is Popup { isOpen: true, interactable: false }) return true;
        return false;
    }

    static bool IsReady(Element e)
    {
        // A panel is judged by the first button inside it, and something without any button counts
        // as ready.
        var button = e as GameButton ?? e.Descendants().OfType<GameButton>().FirstOrDefault();
        return button is not { interactable: false };
    }

    /// <summary>The middle of what can be touched of it, in pixels of the window.</summary>
    Vector2? FindPoint(Element e, out Element? cover)
    {
        cover = null;
        if (!e.activeInHierarchy) return null;
        List<Vector2> open = [];
        for (var x = 0; x < LOOKS; x++)
            for (var y = 0; y < LOOKS; y++)
            {
                // Probes the middles of the grid's cells, never the border: across the width they
                // lie at 0.5/9, 1.5/9 and so on. The pivot is taken off because local points are
                // counted from there.
                var at = e.TransformPoint((new Vector2(x + 0.5f, y + 0.5f) / LOOKS - e.pivot) * e.size);
                if (Math.Abs(at.X) > UiCanvas.WIDTH / 2 || Math.Abs(at.Y) > UiCanvas.HEIGHT / 2) continue;
                var hit = ui.canvas.HitTest(at);
                if (hit?.IsInside(e) == true) open.Add(at);
                else cover ??= hit;
            }
        if (open.Count == 0) return null;
        // The average of the open points may itself be covered, for example when something lies
        // over the centre, so the open point nearest to it is taken.
        var middle = open.Aggregate(static (a, b) => a + b) / open.Count;
        var best = open.MinBy(at => Vector2.Distance(at, middle));
        // The canvas counts from its centre with y upwards, the window from its top left corner
        // with y downwards.
        return new(best.X + UiCanvas.WIDTH / 2, UiCanvas.HEIGHT / 2 - best.Y);
    }

    static string Describe(Element e)
    {
        var path = e.ToString();
        // The outermost element is left out of the path, since it would be the same for
        // everything.
        for (var outer = e.parent; outer is { parent: not null }; outer = outer.parent) path = $"{outer} > {path}";
        return path;
    }

    // ---------------------------------------------------------------- names

    IEnumerable<Element> Find(string path)
    {
        // The first name may belong to the manager, to an object in one of its collections or to
        // anything on the canvas.
        IEnumerable<object> owners = [ui, .. GetFields(typeof(UiManager)).SelectMany(field => field.GetValue(ui) as IEnumerable<object> ?? []),
            .. ui.canvas.Descendants()];
        IEnumerable<Element> found = [];
        foreach (var part in path.Split('.'))
        {
            var match = NamePattern.Match(part);
            var name = match.Groups[1].Value;
            int[] indices = [.. Regex.Matches(match.Groups[2].Value, @"\d+").Select(static index => int.Parse(index.Value))];
            found = [.. owners.SelectMany(owner => Get(owner, name, indices)).Distinct()];
            // The next name is looked for in what was found and in everything below it, so a path
            // may skip levels.
            owners = found.SelectMany(static e => e.Descendants().Prepend(e));
        }
        return found;
    }

    static IEnumerable<Element> Get(object owner, string name, int[] indices)
    {
        foreach (var field in fieldsOfName.GetOrAdd((owner.GetType(), name), static key =>
            [.. GetFields(key.Item1).Where(field => field.Name == key.Item2 || field.Name == $"<{key.Item2}>k__BackingField")]))
        {
            var value = field.GetValue(owner);
            // An index past the end, or one on something that is no list, finds nothing instead of
            // throwing.
            foreach (var i in indices) value = value is System.Collections.IList list && i < list.Count ? list[i] : null;
            if (value is Element e) yield return e;
        }
    }

    static FieldInfo[] GetFields(Type type) => fields.GetOrAdd(type, static type =>
    {
        List<FieldInfo> all = [];
        // Reflection doesn't return private fields of base classes, so each class is asked for its
        // own. The walk stops before Element, whose fields aren't names given by a screen.
        for (var t = type; t != null && t != typeof(Element) && t != typeof(object); t = t.BaseType)
            all.AddRange(t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly));
        return [.. all];
    });
}
