namespace Vandrel.Simulation;

/// <summary>For lists whose order doesn't matter.</summary>
public static class Utility
{
    /// <summary>Puts the last item into the free place.</summary>
    public static void RemoveFastAt<T>(this List<T> list, int index)
    {
        list[index] = list[^1];
        list.RemoveAt(list.Count - 1);
    }

    public static void RemoveFast<T>(this List<T> list, T item)
    {
        var index = list.IndexOf(item);
        if (index >= 0) list.RemoveFastAt(index);
    }
}

/// <summary>Something that a weighted shuffle can order.</summary>
public interface IProvideWeight
{
    float GetWeight();
}
