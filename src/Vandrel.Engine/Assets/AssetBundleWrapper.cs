namespace Vandrel.Engine;

/// <summary>One bundle with the number of those who hold it. Made once, whether it is loaded or not.</summary>
public sealed class AssetBundleWrapper(string name)
{
    public string BundleName { get; } = name;

    /// <summary>Direct and indirect ones.</summary>
    public List<AssetBundleWrapper> Dependencies { get; } = [];

    public int References { get; internal set; }
    public bool NeverUnload { get; internal set; }

    internal AssetBundle? assetBundle;
    internal Task<AssetBundle>? bundleRequest;
    internal Task<object[]>? AllAssetsRequest;
    internal readonly Dictionary<string, Task<object?>> AssetRequests = [];

    public bool IsMainBundleNotLoaded => assetBundle == null;
    public bool IsLoading => assetBundle == null && bundleRequest != null;

    internal void Load(IAssetSource source)
    {
        if (assetBundle == null) bundleRequest ??= Task.Run(() => source.Open(BundleName));
    }

    /// <summary>Takes over a load that has ended. What could not be opened is an empty bundle from then on.</summary>
    internal void Poll()
    {
        if (bundleRequest is not { IsCompleted: true } done) return;
        bundleRequest = null;
        if (done.IsCompletedSuccessfully)
        {
            assetBundle = done.Result;
            return;
        }
        Log.Once($"Error while loading Asset Bundle {BundleName}: {done.Exception?.InnerException?.Message}");
        assetBundle = AssetBundle.Missing;
    }

    /// <summary>The bundle, once it and all that it needs are loaded.</summary>
    internal AssetBundle? GetBundle()
    {
        foreach (var d in Dependencies)
            if (d.assetBundle == null) return null;
        return assetBundle;
    }

    /// <summary>All assets, or null while they are being made. A broken one costs itself and a line in the log.</summary>
    internal object[]? GetAllAssets()
    {
        if (AllAssetsRequest == null && GetBundle() is { } bundle)
            AllAssetsRequest = Task.Run(() => bundle.assetNames.AsParallel().AsOrdered().Select(a => Make(bundle, a)).OfType<object>().ToArray());
        return AllAssetsRequest is { IsCompletedSuccessfully: true } done ? done.Result : AllAssetsRequest is { IsFaulted: true } ? [] : null;
    }

    /// <returns>Whether the asset has been made, or can't be.</returns>
    internal bool GetAsset(string path, out object? asset)
    {
        asset = null;
        if (!AssetRequests.TryGetValue(path, out var request))
        {
            if (GetBundle() is not { } bundle) return false;
            AssetRequests[path] = request = Task.Run(() => Make(bundle, path));
        }
        if (!request.IsCompleted) return false;
        asset = request.IsCompletedSuccessfully ? request.Result : null;
        return true;
    }

    object? Make(AssetBundle bundle, string asset)
    {
        try
        {
            return bundle.Load(asset);
        }
        catch (Exception e)
        {
            Log.Once($"Asset {asset} of bundle {BundleName} can't be loaded: {e.Message}");
            return null;
        }
    }

    void DropAssets()
    {
        AllAssetsRequest = null;
        AssetRequests.Clear();
    }

    internal void Unload()
    {
        DropAssets();
        assetBundle = null;
    }
}
