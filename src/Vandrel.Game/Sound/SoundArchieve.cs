using Vandrel.Engine;
using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>
/// All clips, by the names under which the rules and the screens ask for them. A worker reads the texts and renders; no frame waits.
/// Sounds that belong together are a bundle: a folder that is rendered ahead and forgotten as a whole. Whatever else is asked for
/// comes a moment later.
/// </summary>
/// <param name="shelf">Keeps what is rendered. Without it, everything stays in memory.</param>
public abstract class SoundArchieve(string folder, SoundShelf? shelf)
{
    /// <summary>The bundle of the sounds that are always there.</summary>
    public const string SCENE = "";

    const string HEROES = "heroes/";

    /// <summary>After so many clips the collector is asked to come by. It wouldn't for minutes, and a hundred megabytes would lie there.</summary>
    const int MANY = 50;

    readonly Task<Contents> loading = Task.Run(() => new Contents(folder, shelf));

    readonly PriorityQueue<AudioClipPromise, (bool isAhead, int order)> soundLoaders = new();
    readonly Lock songs = new();
    int order;
    bool isRendering, isClosed;

    // ---------------------------------------------------------------- names

    sealed class Contents
    {
        public readonly Dictionary<string, ClipSet> sets = [];
        public readonly Dictionary<string, AudioClipPromise> clips = [];

        public Contents(string folder, SoundShelf? shelf)
        {
            var library = SoundLibrary.Load(folder);
            foreach (var name in library.soundNames.Concat(library.songNames))
            {
                try
                {
                    sets[name] = new ClipSet(name, library, shelf);
                }
                catch (SoundTextException error)
                {
                    Log.Write(error.Message);
                    continue;
                }
                foreach (var promise in sets[name].promises) clips[promise.name] = promise;
            }
        }
    }

    /// <summary>Null until the texts are read, and for good if they are broken.</summary>
    Contents? contents
    {
        get
        {
            if (loading.IsFaulted) Log.Once($"No sounds: {loading.Exception.InnerException?.Message}");
            return loading.IsCompletedSuccessfully ? loading.Result : null;
        }
    }

    protected bool isLoaded => contents != null;
    protected bool Has(string name) => contents?.sets.ContainsKey(name) == true;

    ClipSet? GetSet(string name)
    {
        if (contents is not { } all) return null;
        if (all.sets.TryGetValue(name, out var set)) return set;
        Log.Once($"Nothing sounds like {name}.");
        return null;
    }

    public int ClipCount(string set) => GetSet(set)?.promises.Length ?? 0;
    public string GetClip(string set, int index) => GetSet(set)?.promises.ElementAtOrDefault(index)?.name ?? set;
    public float GetClipLength(string clip) => (float)(Find(clip)?.Clip?.seconds ?? 0);

    /// <summary>Chance for what is only heard.</summary>
    public GameRandom random { get; } = new();

    public string GetAnyClip(string clips) => (GetSet(clips) is { } set ? Pick(set) : null)?.name ?? clips;

    protected virtual AudioClipPromise? Pick(ClipSet set) => set.PickRested(random);

    /// <summary>A clip by its own name, or any of a set.</summary>
    protected AudioClipPromise? Find(string clip) =>
        contents?.clips.TryGetValue(clip, out var promise) == true ? promise : GetSet(clip) is { } set ? Pick(set) : null;

    // ---------------------------------------------------------------- bundles

    /// <summary>The heroes' folders. Some go by another name there than in saves.</summary>
    static string GetHeroBundleName(string heroId) => HEROES + heroId switch
    {
        HeroIds.KIND_LENNY => "kindlenny",
        HeroIds.DEREK => "wendle",
        HeroIds.BLIND_ARCHER => "lia",
        _ => heroId.ToLowerInvariant(),
    };

    /// <summary>What those who fight may be heard with.</summary>
    public static IEnumerable<string> GetGameSoundBundles(World world) => world.heroes.Select(hero => GetHeroBundleName(hero.GetId()))
        .Append(HEROES + "common");

    /// <summary>Has all sounds of a folder rendered, each after those that somebody waits for.</summary>
    public async Task LoadBundle(string bundleName)
    {
        foreach (var set in (await loading).sets.Values)
            if (set.bundle == bundleName)
                foreach (var promise in set.promises) LoadSound(promise, isWaitedFor: false);
    }

    public void UnloadBundle(string bundleName) => Forget(set => set.bundle == bundleName);

    /// <summary>The game is over, or nobody listens: nothing more is rendered.</summary>
    public void Close()
    {
        isClosed = true;
        lock (soundLoaders) soundLoaders.Clear();
        Forget(static _ => true);
    }

    protected void Forget(Func<ClipSet, bool> isUnwanted)
    {
        foreach (var set in contents?.sets.Values.Where(isUnwanted) ?? [])
            foreach (var promise in set.promises) promise.UnloadAsset();
    }

    protected bool IsMusicReady(string song)
    {
        if (Find(song) is not { } promise) return false;
        LoadSound(promise, isWaitedFor: true);
        return promise.IsReady();
    }

    // ---------------------------------------------------------------- rendering

    /// <summary>What is waited for comes first.</summary>
    protected void LoadSound(AudioClipPromise promise, bool isWaitedFor)
    {
        if (isClosed || promise.IsReady()) return;
        var isNew = promise.Request();
        // Nothing may wait behind a song.
        if (promise.set.isSong)
        {
            if (isNew) Task.Run(() =>
            {
                // Each takes seventy megabytes until it is done.
                lock (songs) promise.Render();
                CleanUp();
            });
            return;
        }
        lock (soundLoaders)
        {
            soundLoaders.Enqueue(promise, (!isWaitedFor, order++));
            if (isRendering) return;
            isRendering = true;
        }
        Task.Run(() =>
        {
            var count = 0;
            for (; Next() is { } next; count++) next.Render();
            if (count > MANY) CleanUp();
        });
    }

    /// <summary>Goes on beside the game, which doesn't wait.</summary>
    static void CleanUp() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);

    AudioClipPromise? Next()
    {
        lock (soundLoaders)
        {
            if (soundLoaders.TryDequeue(out var next, out _)) return next;
            isRendering = false;
            return null;
        }
    }
}
