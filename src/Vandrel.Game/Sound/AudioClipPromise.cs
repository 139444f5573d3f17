using Vandrel.Engine;
using Vandrel.Engine.Audio;

namespace Vandrel.Game;

/// <summary>What one thing sounds like: one clip, or several that take turns.</summary>
public sealed class ClipSet
{
    public readonly string name, bundle;
    public readonly Family family;
    public readonly AudioClipPromise[] promises;

    /// <summary>When it was last heard, on the manager's clock.</summary>
    internal float lastStart = float.NegativeInfinity;

    internal ClipSet(string name, SoundLibrary library)
    {
        this.name = name;
        bundle = library.FolderOf(name);
        family = library.FamilyOf(name);
        promises = [.. Enumerable.Range(0, library.VariationsOf(name)).Select(index => new AudioClipPromise(this, index, library))];
    }

    /// <summary>A song takes as long to render, and as much memory, as a hundred other clips.</summary>
    public bool isSong => family.Name == "music";
}

/// <summary>A clip that a worker renders: ahead, or when it is first asked for.</summary>
public sealed class AudioClipPromise(ClipSet set, int index, SoundLibrary library)
{
    volatile Clip? clip;
    bool isRequested;

    public readonly ClipSet set = set;

    /// <summary>What the rules call it.</summary>
    public readonly string name = $"{set.name}/{index}";

    public Clip? Clip => clip;
    public bool IsReady() => clip is not null;

    /// <returns>False if somebody asked for it before.</returns>
    internal bool Request()
    {
        lock (this)
        {
            return !isRequested && (isRequested = true);
        }
    }

    /// <summary>It may just be rendered, or still wait for that.</summary>
    public void UnloadAsset()
    {
        lock (this)
        {
            (clip, isRequested) = (null, false);
        }
    }

    /// <summary>What can't be rendered is silence, and what nobody wants any more isn't kept.</summary>
    internal void Render()
    {
        if (clip is not null || !isRequested) return;
        Clip rendered;
        try
        {
            rendered = library.Render(set.name, index).Pack();
        }
        catch (Exception error)
        {
            Log.Once($"{set.name} can't be rendered: {error.Message}");
            rendered = new Clip([], 1);
        }
        lock (this)
        {
            if (isRequested) clip = rendered;
        }
    }
}
