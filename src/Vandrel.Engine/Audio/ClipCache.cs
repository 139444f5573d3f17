using System.Collections.Concurrent;

namespace Vandrel.Engine.Audio;

/// <summary>Keeps rendered clips, and renders ahead on worker threads so that the game never waits.</summary>
public sealed class ClipCache(SoundLibrary library)
{
    readonly ConcurrentDictionary<(string, int), Lazy<Clip>> clips = new();

    /// <summary>The clip, rendered now if it isn't ready yet.</summary>
    public Clip Get(string name, int variation = 0) =>
        clips.GetOrAdd((name, variation), key => new Lazy<Clip>(() => library.Render(key.Item1, key.Item2))).Value;

    /// <summary>Renders sounds with all their variations in the background, in the given order.</summary>
    public Task Prepare(IEnumerable<string> names, CancellationToken stop = default) => Task.Run(() =>
    {
        foreach (string name in names)
        {
            for (int variation = 0; variation < library.VariationsOf(name); variation++)
            {
                stop.ThrowIfCancellationRequested();
                Get(name, variation);
            }
        }
    }, stop);

    /// <summary>Frees the memory of sounds that are no longer needed, such as those of a hero who left the team.</summary>
    public void Forget(Func<string, bool> unwanted)
    {
        foreach ((string, int) key in clips.Keys.Where(key => unwanted(key.Item1))) clips.TryRemove(key, out _);
    }
}
