using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>
/// What only the battle needs. Its art comes behind a curtain, the sounds of its heroes follow, and both go when the player leaves for the hub.
/// While nobody looks, nothing is missing.
/// </summary>
public sealed partial class Main : IAssetSource
{
    const string ART = "art";

    readonly DynamicLoadManager assets;

    /// <summary>The bundles that the battle holds.</summary>
    readonly HashSet<string> held = [];
    bool assetsLoaded;
    int heroesLoaded;

    bool assetsStartedLoading => held.Contains(ART);

    /// <summary>A frame can't show anything new before they are done.</summary>
    internal bool isWaitingForWorkers => isCatchingUp || assetsStartedLoading && !AreAllGameAssetsLoaded();

    Task IAssetSource.Load(string bundleName) => bundleName == ART ? renderManager.LoadGameAssets(sim.activeWorld) : soundManager.LoadBundle(bundleName);

    void IAssetSource.Unload(string bundleName)
    {
        if (bundleName == ART) renderManager.UnloadGameAssets();
        else soundManager.UnloadBundle(bundleName);
    }

    void Hold(string bundle, Action? onLoaded = null)
    {
        if (held.Add(bundle)) assets.GetPermanentReferenceToBundle(bundle, onLoaded);
    }

    public void LoadGameAssets()
    {
        if (!isInBackground) Hold(ART, () => assetsLoaded = true);
    }

    /// <summary>A battle that could be shown once stays: who joins it later comes as soon as the art is there.</summary>
    public bool AreAllGameAssetsLoaded() => isInBackground || assetsLoaded;

    public void UnloadInGameAssets()
    {
        foreach (var bundle in held) assets.RemovePermanentReferenceToBundle(bundle);
        held.Clear();
        assetsLoaded = false;
        heroesLoaded = 0;
    }

    void UpdateAssets()
    {
        assets.UpdatePendingRequests();
        assets.UnloadUnusedBundles();
        if (!assetsLoaded || heroesLoaded == sim.activeWorld.heroes.Count) return;
        heroesLoaded = sim.activeWorld.heroes.Count;
        foreach (var bundle in SoundArchieve.GetGameSoundBundles(sim.activeWorld)) Hold(bundle);
    }
}
