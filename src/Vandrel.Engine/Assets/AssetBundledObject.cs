namespace Vandrel.Engine;

/// <summary>One asset of a bundle for as long as a popup is open.</summary>
public sealed class AssetBundledObject<T>(DynamicLoadManager manager, string bundleName) where T : class
{
    T? obj;
    int visit;

    public string bundleName { get; } = bundleName;
    public bool isReady { get; private set; }
    public bool isLoading { get; private set; }

    /// <summary>Only the first caller of one load is called back.</summary>
    public void LoadObjectAsync(Action<T?> onLoad)
    {
        if (isReady)
        {
            onLoad(obj);
            return;
        }
        if (isLoading) return;
        isLoading = true;
        // The popup may close, and even open again, before its asset comes.
        int asked = ++visit;
        manager.GetPermanentReferenceToBundle(bundleName, () =>
        {
            if (asked == visit) manager.LoadAllAndGetAssetOfType<T>(bundleName, Take, false);
        }, false);

        void Take(T? asset)
        {
            if (asked != visit) return;
            obj = asset;
            isReady = true;
            isLoading = false;
            onLoad(asset);
        }
    }

    public void Unload()
    {
        if (!isReady && !isLoading) return;
        visit++;
        obj = null;
        isReady = isLoading = false;
        manager.RemovePermanentReferenceToBundle(bundleName);
        manager.UnloadUnusedBundles();
    }

    public T? GetObject()
    {
        if (!isReady) Log.Write("The object is not ready returning null");
        return isReady ? obj : null;
    }
}
