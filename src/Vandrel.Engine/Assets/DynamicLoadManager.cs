using System.Text;

namespace Vandrel.Engine;

/// <summary>
/// Loads bundles of assets on demand and lets go of them when nobody holds them any more. Everything here belongs to the game thread:
/// workers make the assets, and whoever waits is called at the start of a frame. Every request ends. What can't be loaded
/// costs one line in the log, and its placeholder is handed out instead.
/// </summary>
public sealed class DynamicLoadManager
{
    readonly IAssetSource source;
    readonly Dictionary<string, AssetBundleWrapper> assetBundles = [];
    readonly List<AsyncRequest> requests = [];
    readonly Dictionary<Type, Func<object>> placeholders = [];

    public DynamicLoadManager(IAssetSource source)
    {
        this.source = source;
        foreach (var (name, needs) in source.ReadManifest())
        {
            var bundle = Wrapper(name);
            foreach (string need in needs) bundle.Dependencies.Add(Wrapper(need));
        }
    }

    AssetBundleWrapper Wrapper(string name) => assetBundles.TryGetValue(name, out var b) ? b : assetBundles[name] = new(name);

    /// <summary>What stands in for a missing asset of a type. Without one, callers get nothing.</summary>
    public void SetPlaceholder<T>(Func<T> make) where T : class => placeholders[typeof(T)] = make;

    T? Placeholder<T>() where T : class => placeholders.TryGetValue(typeof(T), out var make) ? (T)make() : null;

    // ---------------------------------------------------------------- references

    /// <summary>Holds a bundle and has it loaded. The callback may come before this returns.</summary>
    /// <param name="neverUnload">Keeps it for the life of the program, even unused.</param>
    public void GetPermanentReferenceToBundle(string name, Action? onBundleLoaded, bool neverUnload)
    {
        if (!assetBundles.TryGetValue(name, out var bundle))
        {
            Log.Once($"GetPermanentReferenceToBundle failed: Bundle not found {name}");
            onBundleLoaded?.Invoke();
            return;
        }
        bundle.NeverUnload = neverUnload;
        bundle.References++;
        if (bundle.IsMainBundleNotLoaded) LoadBundle(bundle, onBundleLoaded, !neverUnload);
        else onBundleLoaded?.Invoke();
    }

    void LoadBundle(AssetBundleWrapper bundle, Action? onBundleLoaded, bool canBeCancelled)
    {
        if (!bundle.IsLoading)
            foreach (var need in bundle.Dependencies) GetPermanentReferenceToBundle(need.BundleName, null, false);
        bundle.Load(source);
        requests.Add(new BundleRequest(bundle, onBundleLoaded, canBeCancelled));
    }

    public void RemovePermanentReferenceToBundle(string name)
    {
        if (assetBundles.TryGetValue(name, out var bundle) && bundle.References > 0) bundle.References--;
        else Log.Write($"Bundle not found: {name}");
    }

    // ---------------------------------------------------------------- assets of bundles that the caller holds

    public void LoadAllAssets(string bundleName, bool canBeCancelled, Action<object[]>? onCompleted)
    {
        if (Find(bundleName) is { } bundle) requests.Add(new LoadAllAssetsRequest(bundle, onCompleted, canBeCancelled));
        else onCompleted?.Invoke([]);
    }

    public void LoadAllAndGetAssetOfType<T>(string bundleName, Action<T?> onCompleted, bool canBeCancelled) where T : class
    {
        if (Find(bundleName) is { } bundle) requests.Add(new LoadAllAssetsAndGetFromTypeRequest<T>(bundle, onCompleted, Placeholder<T>, canBeCancelled));
        else onCompleted(Placeholder<T>());
    }

    public void LoadAsset<T>(string bundleName, string assetPath, Action<T?>? onCompleted, bool canBeCancelled) where T : class
    {
        if (Find(bundleName) is { } bundle) requests.Add(new LoadAssetRequest<T>(bundle, assetPath, onCompleted, Placeholder<T>, canBeCancelled));
        else onCompleted?.Invoke(Placeholder<T>());
    }

    AssetBundleWrapper? Find(string name)
    {
        if (assetBundles.TryGetValue(name, out var bundle)) return bundle;
        Log.Once($"Bundle not found: {name}");
        return null;
    }

    // ---------------------------------------------------------------- every frame

    public void UpdatePendingRequests()
    {
        foreach (var bundle in assetBundles.Values) bundle.Poll();
        // Callbacks add requests; those wait for the next frame.
        for (int i = requests.Count - 1; i >= 0; i--)
        {
            if (i >= requests.Count) continue;
            var request = requests[i];
            if (!request.Update()) continue;
            // A callback may have dropped requests, this one included.
            int at = i < requests.Count && requests[i] == request ? i : requests.IndexOf(request);
            if (at >= 0) RemoveAt(at);
        }
    }

    void RemoveAt(int i)
    {
        requests[i] = requests[^1];
        requests.RemoveAt(requests.Count - 1);
    }

    public void UnloadUnusedBundles()
    {
        foreach (var bundle in assetBundles.Values)
            if (!bundle.NeverUnload && bundle.References == 0 && !bundle.IsMainBundleNotLoaded)
            {
                bundle.Unload();
                RemovePendingRequestsFromBundle(bundle.BundleName);
                foreach (var need in bundle.Dependencies) RemovePermanentReferenceToBundle(need.BundleName);
            }
    }

    /// <summary>Lets go at once, whoever still holds the bundle.</summary>
    public void UnloadAssetsFromBundle(string name)
    {
        if (assetBundles.TryGetValue(name, out var bundle) && !bundle.IsMainBundleNotLoaded)
        {
            bundle.Unload();
            foreach (var need in bundle.Dependencies) RemovePermanentReferenceToBundle(need.BundleName);
        }
        RemovePendingRequestsFromBundle(name);
    }

    public void CancelPendingRequests()
    {
        for (int i = requests.Count - 1; i >= 0; i--)
            if (requests[i].CanBeCancelled) RemoveAt(i);
    }

    public void RemovePendingRequestsFromBundle(string bundleName)
    {
        for (int i = requests.Count - 1; i >= 0; i--)
            if (requests[i].BelongsToBundle(bundleName)) RemoveAt(i);
    }

    public bool IsLoadingAssets()
    {
        if (requests.Count > 0) return true;
        foreach (var bundle in assetBundles.Values)
            if (bundle.IsLoading) return true;
        return false;
    }

    public string GetDebugInfo()
    {
        var text = new StringBuilder();
        foreach (var b in assetBundles.Values)
        {
            text.Append($"* {b.BundleName}\n\tIs Loaded: {!b.IsMainBundleNotLoaded}\n\tReferences: {b.References}");
            if (b.Dependencies.Count > 0)
            {
                text.Append("\n\tDependencies: ");
                foreach (var need in b.Dependencies) text.Append(need.BundleName).Append(", ");
            }
            text.Append('\n');
        }
        return text.ToString();
    }
}
