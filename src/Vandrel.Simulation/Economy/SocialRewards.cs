namespace Vandrel.Simulation;

/// <summary>Gems for a visit to the game's pages, once for each network.</summary>
public static class SocialRewards
{
    public enum Network { Facebook, Twitter, Instagram }

    public sealed class Status
    {
        public bool pendingReward, rewardGiven;
    }
}
