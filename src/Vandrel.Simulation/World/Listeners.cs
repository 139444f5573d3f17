using System.Collections;

namespace Vandrel.Simulation;

/// <summary>
/// Who hears of a battle's events, in order. A hook may add, end or replace others, itself too, and raise further events: whoever is new
/// joins from the next event on, and whoever is gone hears no more. The array is never changed, only exchanged, so a walk costs no garbage.
/// </summary>
public sealed class Listeners<T> : IReadOnlyList<T> where T : class
{
    T[] all = [];

    public int Count => all.Length;
    public T this[int index] => all[index];

    public void Add(T listener) => all = [.. all, listener];
    public void Clear() => all = [];

    /// <summary>The new one takes the place of the old one.</summary>
    public void Replace(T old, T listener) => all = Array.ConvertAll(all, other => other == old ? listener : other);

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => ((IEnumerable<T>)all).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => all.GetEnumerator();

    public struct Enumerator(Listeners<T> listeners)
    {
        readonly T[] atStart = listeners.all;
        int next;

        public T Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (next < atStart.Length)
            {
                Current = atStart[next++];
                if (atStart == listeners.all || Array.IndexOf(listeners.all, Current) >= 0) return true;
            }
            return false;
        }
    }
}
