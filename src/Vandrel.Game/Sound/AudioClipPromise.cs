using Vandrel.Engine;
using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What one thing sounds like: one clip, or several that take turns.</summary>
public sealed class ClipSet
{
    public readonly string name, bundle;
    public readonly Family family;
    public readonly AudioClipPromise[] promises;

    /// <summary>When it was last heard, on the manager's clock.</summary>
    internal float lastStart = float.NegativeInfinity;

    /// <summary>From the one that was heard longest ago to the last.</summary>
    readonly List<AudioClipPromise> rested;

    internal ClipSet(string name, SoundLibrary library, SoundShelf? shelf)
    {
        this.name = name;
        bundle = library.FolderOf(name);
        family = library.FamilyOf(name);
        promises = [.. Enumerable.Range(0, library.VariationsOf(name)).Select(index => new AudioClipPromise(this, index, library, shelf))];
        rested = [.. promises];
        secondsPerBar = library.SecondsPerBar(name);
        tune = library.TuneOf(name);
        harmony = secondsPerBar > 0 ? library.HarmonyOf(name) : null;
    }

    /// <summary>0 for what has no bars.</summary>
    public float secondsPerBar { get; }

    /// <summary>The same for all bands that play the same bars.</summary>
    public string tune { get; }

    /// <summary>What the music above it must fit. Null for what has no chords.</summary>
    public Harmony? harmony { get; }

    /// <summary>Any that has rested: neither of the last two, nor the later half of many.</summary>
    internal AudioClipPromise? PickRested(GameRandom random)
    {
        var count = rested.Count;
        return count == 0 ? null : rested[random.GetRandomInt(0, count - Math.Min(count - 1, Math.Max(2, count / 2)))];
    }

    internal void OnHeard(int index)
    {
        rested.Remove(promises[index]);
        rested.Add(promises[index]);
    }

    /// <summary>A song takes as long to render, and as much memory, as a hundred other clips.</summary>
    public bool isSong => family.name == "music";
}

/// <summary>A clip that a worker renders: ahead, or when it is first asked for.</summary>
public sealed class AudioClipPromise(ClipSet set, int index, SoundLibrary library, SoundShelf? shelf, Tuning tuning = default)
{
    volatile Clip? clip;
    bool isRequested;

    /// <summary>In the notes of other chords, as far as somebody wanted it.</summary>
    readonly Dictionary<Tuning, AudioClipPromise> tuned = [];

    public readonly ClipSet set = set;
    public readonly int index = index;

    /// <summary>What the rules call it.</summary>
    public readonly string name = $"{set.name}/{index}";

    public Clip? Clip => clip;
    public bool IsReady() => clip is not null;

    /// <summary>The notes that are heard in it.</summary>
    public IReadOnlyList<TimedNote> notes => field ??= GetNotes();

    /// <summary>The same sound in notes that fit what else sounds.</summary>
    /// <param name="sounding">What is held between two moments after its beginning.</param>
    internal AudioClipPromise TuneTo(Func<float, float, NoteSet> sounding)
    {
        var chord = Tuning.To(notes, sounding);
        if (chord == tuning) return this;
        return tuned.TryGetValue(chord, out var other) ? other : tuned[chord] = new(set, index, library, shelf, chord);
    }

    IReadOnlyList<TimedNote> GetNotes()
    {
        try
        {
            return library.TimedNotesOf(set.name, index, tuning);
        }
        catch (SoundTextException)
        {
            // Whoever renders it tells what is wrong.
            return [];
        }
    }

    /// <returns>False if somebody asked for it before.</returns>
    internal bool Request()
    {
        lock (this)
        {
            return !isRequested && (isRequested = true);
        }
    }

    /// <summary>It may just be rendered, or still wait for that. On the shelf it is in nobody's way.</summary>
    public void UnloadAsset()
    {
        lock (this)
        {
            if (clip?.isOnShelf != true) (clip, isRequested) = (null, false);
        }
        foreach (var other in tuned.Values) other.UnloadAsset();
    }

    /// <summary>What can't be rendered is silence, and what nobody wants any more isn't kept, unless it lies on the shelf: its place there is taken.</summary>
    internal void Render()
    {
        if (clip is not null || !isRequested) return;
        Clip rendered;
        try
        {
            rendered = library.Render(set.name, index, tuning).Pack(shelf);
        }
        catch (Exception error)
        {
            Log.Once($"{set.name} can't be rendered: {error.Message}");
            rendered = new Clip([], 1);
        }
        lock (this)
        {
            if (isRequested || rendered.isOnShelf) clip ??= rendered;
        }
    }
}
