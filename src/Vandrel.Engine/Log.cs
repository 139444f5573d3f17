namespace Vandrel.Engine;

public enum LogType { Log, Warning, Error }

/// <summary>One line for each thing that went wrong. The program decides where the lines go; safe from any thread.</summary>
public static class Log
{
    /// <summary>Some lines name what is never the same twice, and the game runs for days.</summary>
    const int REMEMBERED = 500;

    static readonly HashSet<string> said = [];
    static readonly Queue<string> order = [];

    public static event Action<string>? Written;

    /// <summary>The same lines, for whoever sorts them.</summary>
    public static event Action<LogType, string>? Received;

    public static void Write(string line, LogType type = LogType.Log)
    {
        Written?.Invoke(line);
        Received?.Invoke(type, line);
    }

    /// <summary>Writes a line that would otherwise come again every frame or with every use of an asset.</summary>
    public static void Once(string line)
    {
        lock (said)
        {
            if (!said.Add(line)) return;
            order.Enqueue(line);
            if (order.Count > REMEMBERED) said.Remove(order.Dequeue());
        }
        Write(line, LogType.Warning);
    }
}
