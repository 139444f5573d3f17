namespace Vandrel.Engine;

/// <summary>Knows what belongs to a bundle: assets that come and go together.</summary>
public interface IAssetSource
{
    /// <summary>Begins to load, on other threads. The task ends when the bundle can be used.</summary>
    Task Load(string bundleName);

    void Unload(string bundleName);
}

/// <summary>
/// Loads bundles for whoever asks, and lets go of them when nobody holds them any more. Everything here belongs to the game thread; whoever
/// waits is called at the start of a frame, also when a part of the bundle is broken.
/// </summary>
public sealed class DynamicLoadManager(IAssetSource source)
{
    sealed class AssetBundleWrapper(string name)
    {
        public readonly string BundleName = name;
        public int References;
        public Task? bundleRequest;

        public bool IsLoaded => bundleRequest is { IsCompleted: true };
    }

    readonly Dictionary<string, AssetBundleWrapper> assetBundles = [];
    readonly List<(AssetBundleWrapper bundle, Action onBundleLoaded)> requests = [];

    /// <summary>Holds a bundle, and has it loaded. If it is there already, the callback comes before this returns.</summary>
    public void GetPermanentReferenceToBundle(string name, Action? onBundleLoaded = null)
    {
        if (!assetBundles.TryGetValue(name, out var bundle)) assetBundles[name] = bundle = new(name);
        bundle.References++;
        bundle.bundleRequest ??= Load(name);
        if (onBundleLoaded == null) return;
        if (bundle.IsLoaded) onBundleLoaded();
        else requests.Add((bundle, onBundleLoaded));
    }

    async Task Load(string name)
    {
        try
        {
            await source.Load(name);
        }
        catch (Exception error)
        {
            Log.Write($"Error while loading Asset Bundle {name}: {error}");
        }
    }

    public void RemovePermanentReferenceToBundle(string name)
    {
        if (assetBundles.TryGetValue(name, out var bundle) && bundle.References > 0) bundle.References--;
        else Log.Write($"Bundle not found: {name}");
    }

    /// <summary>Once per frame.</summary>
    public void UpdatePendingRequests()
    {
        // A callback may ask for more.
        for (var i = requests.Count - 1; i >= 0; i--)
        {
            var (bundle, onBundleLoaded) = requests[i];
            if (!bundle.IsLoaded) continue;
            requests.RemoveAt(i);
            if (bundle.References > 0) onBundleLoaded();
        }
    }

    /// <summary>Once per frame. What is still loading goes when it is there.</summary>
    public void UnloadUnusedBundles()
    {
        foreach (var bundle in assetBundles.Values)
            if (bundle.References == 0 && bundle.IsLoaded)
            {
                bundle.bundleRequest = null;
                source.Unload(bundle.BundleName);
            }
    }
}
