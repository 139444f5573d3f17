using System.Collections.Concurrent;

namespace Vandrel.Engine;

/// <summary>One line for each thing that went wrong. The program decides where the lines go; safe from any thread.</summary>
public static class Log
{
    static readonly ConcurrentDictionary<string, bool> said = new();

    public static event Action<string>? Written;

    public static void Write(string line) => Written?.Invoke(line);

    /// <summary>Writes a line that would otherwise come again every frame or with every use of an asset.</summary>
    public static void Once(string line)
    {
        if (said.TryAdd(line, true)) Write(line);
    }
}
