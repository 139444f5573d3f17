using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

namespace Vandrel.Engine;

/// <summary>
/// Things that are made when somebody first asks for them, and given back when nobody has asked for a while. Threads that want
/// the same thing wait for each other, all others don't. Asking for what is there makes no garbage.
/// </summary>
/// <param name="keep">Seconds without a question after which a thing goes.</param>
/// <param name="measure">Size of a thing. With it, those that nobody has asked for longest go as soon as all together are larger than the room.</param>
/// <param name="clock">Milliseconds. Null for the computer's own.</param>
sealed class Cache<TKey, [DynamicallyAccessedMembers(DynamicallyAccessedMemberTypes.PublicParameterlessConstructor)] TValue>(
    int keep, Func<TValue, long>? measure = null, Func<long>? room = null, Func<long>? clock = null) where TKey : notnull where TValue : class, IDisposable
{
    const long LOOK = 250, GRACE = 300;   // milliseconds

    sealed class Entry(Func<TValue> make)
    {
        public readonly Lazy<TValue> value = new(make);
        public long used;
    }

    readonly ConcurrentDictionary<TKey, Entry> entries = new();

    /// <summary>Another thread may have found them just before they went and still draw with them, so whatever was used lately lives a little longer.</summary>
    readonly ConcurrentQueue<Entry> leaving = new();
    long looked = clock?.Invoke() ?? Environment.TickCount64;

    long time => clock?.Invoke() ?? Environment.TickCount64;

    /// <summary>Of all things together.</summary>
    public long size => entries.Sum(pair => Measure(pair.Value));

    /// <summary>More would soon push out what is there.</summary>
    public bool isHalfFull => room != null && size > room() / 2;

    public bool TryGet(in TKey key, out TValue value)
    {
        if (entries.TryGetValue(key, out var entry))
        {
            value = Use(entry);
            return true;
        }
        value = null!;
        return false;
    }

    public TValue Add(in TKey key, Func<TValue> make)
    {
        Sweep();
        var entry = entries.GetOrAdd(key, new Entry(make) { used = time });
        try
        {
            return Use(entry);
        }
        catch
        {
            // What failed once is tried again, not kept.
            entries.TryRemove(new(key, entry));
            throw;
        }
    }

    TValue Use(Entry entry)
    {
        entry.used = time;
        return entry.value.Value;
    }

    /// <summary>Looks for what is old, and for what is too much. Happens with all that is new, too.</summary>
    public void Sweep()
    {
        long now = time, last = looked;
        if (now - last < LOOK || Interlocked.CompareExchange(ref looked, now, last) != last) return;
        DisposeLeaving(now - GRACE);
        long size = 0;
        foreach (var (key, entry) in entries)
            if (now - entry.used > keep * 1000L) Remove(key);
            else size += Measure(entry);
        if (room == null || size <= room()) return;
        // Somewhat more than necessary, or the next look would have to sort them again.
        foreach (var (key, entry) in entries.ToArray().OrderBy(static pair => pair.Value.used))
        {
            if (size <= room() * 3 / 4) return;
            size -= Measure(entry);
            Remove(key);
        }
    }

    /// <summary>Lets go of what nobody has asked for in so many seconds.</summary>
    public void Forget(int seconds)
    {
        var since = time - seconds * 1000L;
        foreach (var (key, entry) in entries)
            if (entry.used < since) Remove(key);
    }

    long Measure(Entry entry) => measure != null && entry.value.IsValueCreated ? measure(entry.value.Value) : 0;

    void Remove(TKey key)
    {
        if (entries.TryRemove(key, out var entry) && entry.value.IsValueCreated) leaving.Enqueue(entry);
    }

    void DisposeLeaving(long until)
    {
        lock (leaving)
            while (leaving.TryPeek(out var oldest) && oldest.used <= until && leaving.TryDequeue(out _)) oldest.value.Value.Dispose();
    }

    /// <summary>Only while no other thread asks.</summary>
    public void Clear()
    {
        foreach (var (key, _) in entries) Remove(key);
        DisposeLeaving(long.MaxValue);
    }
}
