namespace Vandrel.Game;

/// <summary>
/// What only the battle needs. It comes behind a curtain, and goes when the player leaves for the hub. While nobody looks, nothing is missing.
/// </summary>
public sealed partial class Main
{
    bool assetsStartedLoading, assetsLoaded;
    int heroesLoaded;

    /// <summary>A frame can't show anything new before they are done.</summary>
    internal bool isWaitingForWorkers => isCatchingUp || assetsStartedLoading && !AreAllGameAssetsLoaded();

    public void LoadGameAssets()
    {
        if (isInBackground || assetsStartedLoading) return;
        (assetsStartedLoading, assetsLoaded) = (true, false);
        renderManager.LoadGameAssets(sim.activeWorld);
        LoadHeroSounds();
    }

    void LoadHeroSounds()
    {
        heroesLoaded = sim.activeWorld.heroes.Count;
        soundManager.LoadGameSounds(sim.activeWorld);
    }

    /// <summary>A battle that could be shown once stays: who joins it later comes as soon as the art is there.</summary>
    public bool AreAllGameAssetsLoaded()
    {
        if (isInBackground || assetsLoaded) return true;
        var heroes = sim.activeWorld.heroes;
        return assetsLoaded = assetsStartedLoading && renderManager.AreAllAssetsLoaded(heroes)
            && soundManager.AreAllSoundBundlesLoaded(heroes.Select(hero => hero.GetId()).Distinct().Count());
    }

    public void UnloadInGameAssets()
    {
        assetsStartedLoading = assetsLoaded = false;
        renderManager.UnloadGameAssets();
        soundManager.UnloadGameSounds();
    }
}
