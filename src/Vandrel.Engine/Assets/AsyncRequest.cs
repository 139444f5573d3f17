namespace Vandrel.Engine;

/// <summary>Something that waits for a bundle. Looked at once per frame.</summary>
public abstract class AsyncRequest(AssetBundleWrapper bundle, bool canBeCancelled)
{
    public AssetBundleWrapper assetBundleWrapper { get; } = bundle;
    public bool CanBeCancelled { get; } = canBeCancelled;

    /// <returns>Whether it is finished.</returns>
    public abstract bool Update();

    public bool BelongsToBundle(string name) => assetBundleWrapper.BundleName == name;
}

public sealed class BundleRequest(AssetBundleWrapper bundle, Action? onCompleted, bool canBeCancelled) : AsyncRequest(bundle, canBeCancelled)
{
    public override bool Update()
    {
        if (assetBundleWrapper.IsMainBundleNotLoaded) return false;
        onCompleted?.Invoke();
        return true;
    }
}

public abstract class AssetRequest(AssetBundleWrapper bundle, bool canBeCancelled) : AsyncRequest(bundle, canBeCancelled)
{
    public sealed override bool Update()
    {
        bool ready = true;
        var needs = assetBundleWrapper.Dependencies;
        for (int i = needs.Count - 1; i >= 0; i--)
            if (needs[i].GetAllAssets() == null) ready = false;
        return ready && UpdateInternal();
    }

    protected abstract bool UpdateInternal();
}

public sealed class LoadAllAssetsRequest(AssetBundleWrapper bundle, Action<object[]>? onCompleted, bool canBeCancelled) : AssetRequest(bundle, canBeCancelled)
{
    protected override bool UpdateInternal()
    {
        if (assetBundleWrapper.GetAllAssets() is not { } assets) return false;
        onCompleted?.Invoke(assets);
        return true;
    }
}

public sealed class LoadAllAssetsAndGetFromTypeRequest<T>(AssetBundleWrapper bundle, Action<T?> onCompleted, Func<T?> placeholder, bool canBeCancelled)
    : AssetRequest(bundle, canBeCancelled) where T : class
{
    protected override bool UpdateInternal()
    {
        if (assetBundleWrapper.GetAllAssets() is not { } assets) return false;
        var found = assets.OfType<T>().FirstOrDefault();
        if (found == null) Log.Once($"Asset of type {typeof(T).Name} not found in bundle {assetBundleWrapper.BundleName}");
        onCompleted(found ?? placeholder());
        return true;
    }
}

public sealed class LoadAssetRequest<T>(AssetBundleWrapper bundle, string assetPath, Action<T?>? onCompleted, Func<T?> placeholder, bool canBeCancelled)
    : AssetRequest(bundle, canBeCancelled) where T : class
{
    protected override bool UpdateInternal()
    {
        if (!assetBundleWrapper.GetAsset(assetPath, out var asset)) return false;
        onCompleted?.Invoke(asset as T ?? placeholder());
        return true;
    }
}
