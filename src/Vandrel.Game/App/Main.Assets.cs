namespace Vandrel.Game;

/// <summary>What only the battle needs. It comes behind a curtain, and goes when the player leaves for the hub.</summary>
public sealed partial class Main
{
    bool assetsStartedLoading;

    public void LoadGameAssets()
    {
        assetsStartedLoading = true;
        renderManager.LoadGameAssets(sim.activeWorld);
        soundManager.LoadGameSounds(sim.activeWorld);
    }

    public bool AreAllGameAssetsLoaded()
    {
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
