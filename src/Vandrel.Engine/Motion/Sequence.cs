/*
 * Plays child tweens and callbacks as one tween, from a list sorted by start time. The append,
 * join and insert methods place entries and stretch end, which the base class reads as the length
 * of a pass. Seek in the base then calls Show, which hands each child its own local time and fires
 * the callbacks that were crossed.
 */
namespace Vandrel.Engine;

/// <summary>Tweens, waits and calls on one line of time. Runs only after <see cref="Tween.Play"/>.</summary>
public sealed class Sequence : Tween
{
    readonly record struct Entry(float at, float length, Tween? tween, Action? call);

    readonly List<Entry> entries = [];
    float end, last;

    private protected override float length => end;

    /// <summary>After everything so far.</summary>
    public Sequence Append(Tween tween) => Insert(last = end, tween);

    /// <summary>Together with what was appended last.</summary>
    public Sequence Join(Tween tween) => Insert(last, tween);

    public Sequence Insert(float at, Tween tween)
    {
        if (tween.total == double.PositiveInfinity) throw new ArgumentException("An endless tween can't be part of a sequence.");
        // Play does nothing on a nested tween, so from here Show moves it through Seek.
        tween.nested = true;
        tween.Pause();
        // Seek ignores the delay, so it is added here; a delay or loop count set later doesn't
        // change the entry.
        Add(new(at + tween.delay, (float)tween.total, tween, null));
        return this;
    }

    public Sequence AppendInterval(float seconds)
    {
        // With end at 2, an interval of 1 makes a following Join start at 2, but an Append at 3.
        last = end;
        end += seconds;
        return this;
    }

    public Sequence AppendCallback(Action call) => InsertCallback(last = end, call);

    public Sequence InsertCallback(float at, Action call)
    {
        Add(new(at, 0, null, call));
        return this;
    }

    void Add(Entry entry)
    {
        // Entries with equal times keep their order of insertion.
        var at = entries.Count;
        while (at > 0 && entries[at - 1].at > entry.at) at--;
        entries.Insert(at, entry);
        end = Math.Max(end, entry.at + entry.length);
    }

    private protected override void Show(float from, float to, bool quiet)
    {
        if (to >= from)
        {
            for (var i = 0; i < entries.Count && !IsKilled; i++)
            {
                var e = entries[i];
                if (e.at > to) break;
                if (e.call != null)
                {
                    // The first show comes from -1, so a call at 0 still fires.
                    if (e.at > from && !quiet) e.call();
                }
                else if (from < e.at + e.length || from < e.at) e.tween!.Seek(to - e.at, quiet);
            }
            return;
        }
        // Backwards runs in reverse order, so the earliest tween of a shared value is applied
        // last.
        for (var i = entries.Count - 1; i >= 0 && !IsKilled; i--)
        {
            var e = entries[i];
            if (e.call != null)
            {
                if (e.at < from && e.at >= to && !quiet) e.call();
            }
            else if (from > e.at && to < e.at + e.length && !e.tween!.NeverShown) e.tween.Seek(to - e.at, quiet);
        }
    }
}
