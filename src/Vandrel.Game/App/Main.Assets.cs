namespace Vandrel.Game;

/// <summary>What only the battle needs. It comes behind a curtain, and goes when the player leaves for the hub. While nobody looks, nothing is missing.</summary>
public sealed partial class Main
{
    bool assetsStartedLoading;

    public void LoadGameAssets()
    {
        if (isInBackground) return;
        assetsStartedLoading = true;
        renderManager.LoadGameAssets(sim.activeWorld);
        soundManager.LoadGameSounds(sim.activeWorld);
    }

    public bool AreAllGameAssetsLoaded()
    {
        if (isInBackground) return true;
        var heroes = sim.activeWorld.heroes;
        return assetsStartedLoading && renderManager.AreAllAssetsLoaded(heroes)
            && soundManager.AreAllSoundBundlesLoaded(heroes.Select(hero => hero.GetId()).Distinct().Count());
    }

    public void UnloadInGameAssets()
    {
        assetsStartedLoading = false;
        renderManager.UnloadGameAssets();
        soundManager.UnloadGameSounds();
    }
}
