using System.Collections.Concurrent;

namespace Vandrel.Engine;

/// <summary>
/// Things that are made when somebody first asks for them, and given back when nobody has asked for a while. Threads that want
/// the same thing wait for each other, all others don't. Asking for what is there makes no garbage.
/// </summary>
sealed class Cache<TKey, TValue> where TKey : notnull where TValue : class, IDisposable
{
    const long KEEP = 10_000, LOOK = 1_000;   // milliseconds

    sealed class Entry(Func<TValue> make)
    {
        public readonly Lazy<TValue> value = new(make);
        public long used;
    }

    readonly ConcurrentDictionary<TKey, Entry> entries = new();
    long looked = Environment.TickCount64;

    public int count => entries.Count;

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
        return Use(entries.GetOrAdd(key, new Entry(make) { used = Environment.TickCount64 }));
    }

    static TValue Use(Entry entry)
    {
        entry.used = Environment.TickCount64;
        return entry.value.Value;
    }

    // Only what is new can make the cache grow, so this is the time to look for what is old.
    void Sweep()
    {
        long now = Environment.TickCount64, last = looked;
        if (now - last < LOOK || Interlocked.CompareExchange(ref looked, now, last) != last) return;
        foreach (var (key, entry) in entries)
            if (now - entry.used > KEEP) Remove(key);
    }

    void Remove(TKey key)
    {
        if (entries.TryRemove(key, out var entry) && entry.value.IsValueCreated) entry.value.Value.Dispose();
    }

    public void Clear()
    {
        foreach (var (key, _) in entries) Remove(key);
    }
}
