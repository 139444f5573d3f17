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

    public readonly ClipSet set = set;

    /// <summary>What the rules call it.</summary>
    public readonly string name = $"{set.name}/{index}";

    public Clip? Clip => clip;
    public bool IsReady() => clip is not null;

    /// <summary>A worker was sent for it.</summary>
    internal bool isRequested;

    public void UnloadAsset()
    {
        clip = null;
        isRequested = false;
    }

    /// <summary>What can't be rendered is silence.</summary>
    internal void Render()
    {
        if (clip is not null) return;
        try
        {
            clip = library.Render(set.name, index).Pack();
        }
        catch (Exception error)
        {
            Log.Once($"{set.name} can't be rendered: {error.Message}");
            clip = new Clip([], 1);
        }
    }
}
