using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What would have helped in a fight that was just lost. All of it is true of that fight.</summary>
public static class Advice
{
    public static string ForBoss(World world) =>
        LM.Get(world.heroes.Exists(static hero => hero.HasMainSkillAvailable()) ? "UI_BOSS_LEFT_ULTIMATE" : world.heroes.Exists(hero => CanPay(world, hero)) ? "UI_BOSS_LEFT"
            : world.CanPrestigeNow() && world.currentSim.tutorial.stageBeforePrestige == null ? "UI_BOSS_LEFT_PRESTIGE" : "UI_BOSS_LEFT_POOR");

    /// <summary>What the player left unused; comfort, if that was nothing.</summary>
    public static string ForClock(ChallengeWithTime challenge) => LM.Get(challenge.hadUltimateLeft ? "UI_BOSS_LEFT_ULTIMATE"
        : challenge is ChallengeRift { draft.numCharmSelection: > 0 } ? "UI_LOSE_CHARM"
        : HasGoldForAll(challenge.world) ? "UI_CHALLENGE_LOSE_GOLD" : "UI_CHALLENGE_LOSE_COMFORT");

    /// <summary>What was hard about this gate. Empty if nothing was.</summary>
    public static string ForGate(ChallengeRift rift)
    {
        if (rift.wasAbandoned) return "";
        if (rift.activeCurseEffects.Count > 0) return LM.GetFormat("UI_LOSE_CURSES", rift.activeCurseEffects.Count);
        var hardest = rift.riftEffects.Where(rule => Hurts(rule, rift)).MinBy(static rule => rule.difficultyFactor);
        return hardest == null ? "" : LM.GetFormat("UI_LOSE_RULE", hardest.GetDesc());
    }

    static bool Hurts(RiftEffect rule, ChallengeRift rift) => rule switch
    {
        RiftEffectLongerRespawns => rift.hadFallenHero,
        RiftEffectHalfHeal => rift.world.GetNumHeroesOfClassInTeam(HeroClass.SUPPORTER) > 0,
        RiftEffectCharmFilter => false,
        _ => rule.difficultyFactor < 0,
    };

    static bool CanPay(World world, Hero hero) => world.gold.CanAfford(hero.GetUpgradeCost(true));

    /// <summary>Everybody could have been upgraded once more.</summary>
    static bool HasGoldForAll(World world) => world.heroes.Count > 0 && world.gold.CanAfford(world.heroes.Sum(static hero => hero.GetUpgradeCost(true)));
}
