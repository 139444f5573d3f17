using Vandrel.Engine;
using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>
/// All clips, by the names under which the rules and the screens ask for them. A worker reads the texts and renders; no frame waits.
/// Sounds that belong together are a bundle: a folder that is rendered ahead and forgotten as a whole. Whatever else is asked for
/// comes a moment later.
/// </summary>
public abstract class SoundArchieve(string folder)
{
    public const string TutorialBundleName = "greenman-tutorial", TimeChallengeBundleName = "timechallenge-mode", RiftModeBundleName = "rift-mode";

    /// <summary>The sounds that are always there.</summary>
    const string SCENE = "";
    const string HEROES = "heroes/";

    readonly Task<SoundLibrary> loading = Task.Run(() => SoundLibrary.Load(folder));
    readonly Dictionary<string, ClipSet> sets = [];
    readonly Dictionary<string, AudioClipPromise> promises = [];

    /// <summary>True from when a bundle's clips are being rendered.</summary>
    readonly Dictionary<string, bool> bundlesLoaded = new() { [SCENE] = false };
    bool isBundleWaiting = true;

    readonly PriorityQueue<AudioClipPromise, (bool isAhead, int order)> soundLoaders = new();
    int order;
    bool isRendering;

    /// <summary>Null until the texts are read, and for good if they are broken.</summary>
    SoundLibrary? library
    {
        get
        {
            if (loading.IsFaulted) Log.Once($"No sounds: {loading.Exception.InnerException?.Message}");
            return loading.IsCompletedSuccessfully ? loading.Result : null;
        }
    }

    // ---------------------------------------------------------------- names

    protected bool Has(string name) => library?.Has(name) == true;

    protected ClipSet? GetSet(string name)
    {
        if (sets.TryGetValue(name, out var known)) return known;
        if (library is not { } all) return null;
        if (!all.Has(name))
        {
            Log.Once($"Nothing sounds like {name}.");
            return null;
        }
        var set = sets[name] = new ClipSet(name, all);
        foreach (var promise in set.promises) promises[promise.name] = promise;
        return set;
    }

    public int ClipCount(string set) => GetSet(set)?.promises.Length ?? 0;
    public string GetClip(string set, int index) => GetSet(set)!.promises[index].name;
    public float GetClipLength(string clip) => (float)(Find(clip)?.Clip?.Seconds ?? 0);

    /// <summary>A clip by its own name or, if it has no others beside it, by that of its set.</summary>
    protected AudioClipPromise? Find(string clip)
    {
        if (promises.TryGetValue(clip, out var promise)) return promise;
        return GetSet(clip) is { promises: [var only, ..] } ? only : null;
    }

    // ---------------------------------------------------------------- bundles

    /// <summary>The heroes' folders. Some go by another name there than in saves.</summary>
    static string GetHeroBundleName(string heroId) => HEROES + heroId switch
    {
        HeroIds.KIND_LENNY => "kindlenny",
        HeroIds.WENDLE => "wendle",
        HeroIds.LIA => "lia",
        _ => heroId.ToLowerInvariant(),
    };

    /// <summary>For a battle that begins, and for heroes who join it.</summary>
    public void LoadGameSounds(World world)
    {
        LoadBundle(HEROES + "common");
        foreach (var hero in world.heroes) LoadBundle(GetHeroBundleName(hero.GetId()));
    }

    public void LoadUiBundle(string bundleName) => LoadBundle(bundleName);

    void LoadBundle(string bundleName) => isBundleWaiting |= bundlesLoaded.TryAdd(bundleName, false);

    public void UnloadUiBundle(string bundleName)
    {
        if (!bundlesLoaded.Remove(bundleName)) return;
        foreach (var set in sets.Values)
            if (set.bundle == bundleName)
                foreach (var promise in set.promises) promise.UnloadAsset();
    }

    public void UnloadHeroSounds(string heroId) => UnloadUiBundle(GetHeroBundleName(heroId));

    public void UnloadGameSounds()
    {
        foreach (var bundle in bundlesLoaded.Keys.Where(name => name.StartsWith(HEROES, StringComparison.Ordinal)).ToList()) UnloadUiBundle(bundle);
    }

    public void UnloadGameModesVoices()
    {
        UnloadUiBundle(RiftModeBundleName);
        UnloadUiBundle(TimeChallengeBundleName);
    }

    /// <param name="heroesCount">How many different heroes fight.</param>
    public bool AreAllSoundBundlesLoaded(int heroesCount)
    {
        var count = 0;
        foreach (var (name, isLoaded) in bundlesLoaded)
        {
            if (!name.StartsWith(HEROES, StringComparison.Ordinal)) continue;
            // Broken texts must not keep the curtain closed.
            if (!isLoaded && !loading.IsFaulted) return false;
            count++;
        }
        return count == heroesCount + 1;
    }

    protected void UpdateBundles()
    {
        if (!isBundleWaiting || library is not { } all) return;
        isBundleWaiting = false;
        foreach (var (bundle, isLoaded) in bundlesLoaded.ToList())
        {
            if (isLoaded) continue;
            bundlesLoaded[bundle] = true;
            foreach (var name in all.SoundNames)
                if (all.FolderOf(name) == bundle)
                    foreach (var promise in GetSet(name)!.promises) LoadSound(promise, isWaitedFor: false);
        }
    }

    /// <summary>Songs are as large as a hundred other clips.</summary>
    protected void ForgetMusic(params ReadOnlySpan<string> except)
    {
        foreach (var set in sets.Values)
            if (set.family.Name == "music" && !except.Contains(set.name)) set.promises[0].UnloadAsset();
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
        if (promise.IsReady() || library is not { } all) return;
        // A song takes as long as hundreds of other clips, so nothing may wait behind it.
        if (promise.set.family.Name == "music")
        {
            if (!promise.isRequested) Task.Run(() => promise.Render(all));
            promise.isRequested = true;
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
            while (Next() is { } next) next.Render(all);
        });
    }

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
