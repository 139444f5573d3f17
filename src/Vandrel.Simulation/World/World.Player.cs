/*
 * Turns player input into purchases, skill use, boss moves and prestige, and answers what the UI
 * needs to offer them. A purchase reads its price first, pays, and only then upgrades, because the
 * upgrade changes what the next one costs. The step loop's automatic upgrades come through the
 * same methods, so the checks here hold for both. Milestones are bought strictly in order, with
 * numBought as the position in allUpgrades.
 */
namespace Vandrel.Simulation;

/// <summary>What the player does to the battle. Each operation checks its own condition, and does nothing when it doesn't hold.</summary>
public sealed partial class World
{
    public void TryUpgradeHero(Hero hero)
    {
        // Read once, before the upgrade, so that the sum checked is the sum paid.
        var price = hero.GetUpgradeCost(true);
        if (!gold.CanAfford(price)) return;
        gold.Decrement(price);
        hero.Upgrade();
        // Rolled after the upgrade, with the new xp, while nextUpgradeFree still tells whether the
        // step just taken was free. At xp 4 of 5 the next step would complete the level, so the
        // answer is false and no random number is drawn.
        hero.nextUpgradeFree = RollFreeUpgrade(hero.xp, hero.GetXpNeedForNextLevel(), hero.nextUpgradeFree);
        maxHeroLevelReached = Math.Max(maxHeroLevelReached, hero.level);
        currentSim.tutorial.HeroUpgraded();
    }

    public void TryUpgradeHeroWithIndex(int index)
    {
        // An index without a hero is ignored, so an empty place in the team can be tapped.
        if (index >= 0 && index < heroes.Count) TryUpgradeHero(heroes[index]);
    }

    public void TryUpgradeTotem()
    {
        if (totem == null || !CanAffordTotemUpgrade()) return;
        // Paid before Upgrade for the same reason as with heroes: afterwards the cost would be
        // that of the next level.
        gold.Decrement(totem.GetUpgradeCost(true));
        totem.Upgrade();
        totem.nextUpgradeFree = RollFreeUpgrade(totem.xp, totem.GetXpNeedForNextLevel(), totem.nextUpgradeFree);
        currentSim.tutorial.RingUpgraded();
    }

    /// <summary>Never the step that completes a level, and never twice in a row.</summary>
    bool RollFreeUpgrade(int xp, int xpNeed, bool wasFree) =>
        xp + 1 != xpNeed && !wasFree && random.GetProbabilityOutcome(universalBonus.freeUpgradeChance);

    // ---------------------------------------------------------------- milestones

    public ChallengeUpgrade? GetNextChallangeUpgrade() => activeChallenge.allUpgrades.ElementAtOrDefault(activeChallenge.totalGainedUpgrades.numBought);
    /// <summary>
    /// Before the first purchase the index is -1, for which ElementAtOrDefault gives null instead
    /// of throwing.
    /// </summary>
    public ChallengeUpgrade? GetPrevChallangeUpgrade() => activeChallenge.allUpgrades.ElementAtOrDefault(activeChallenge.totalGainedUpgrades.numBought - 1);
    /// <summary>
    /// Infinity when all are bought, which lies above any finite limit that the automatic upgrade
    /// compares it with.
    /// </summary>
    public double GetNextChallangeUpgradeCost() => GetNextChallangeUpgrade()?.GetCost(this) ?? double.PositiveInfinity;
    public bool CanAffordWorldUpgrade() => gold.CanAfford(GetNextChallangeUpgradeCost());

    public bool IsNextWorldUpgradeUnlocked()
    {
        if (GetNextChallangeUpgrade() is not { } next) return false;
        // Outside the adventure the required wave must be behind the player: a waveReq of 10 opens
        // at wave 11.
        if (gameMode != GameMode.STANDARD) return next.waveReq < activeChallenge.GetTotWave();
        var stage = GetStageNumber();
        // In the required stage itself at least one wave must be counted, while any later stage is
        // enough by itself.
        return next.stageReq < stage || next.stageReq == stage && activeChallenge.GetWaveNumber() > 0;
    }

    public void TryBuyWorldUpgrade()
    {
        if (!IsNextWorldUpgradeUnlocked() || !CanAffordWorldUpgrade()) return;
        // Can't be null here, since IsNextWorldUpgradeUnlocked answers false when no upgrade is
        // left.
        var next = GetNextChallangeUpgrade()!;
        gold.Decrement(next.GetCost(this));
        next.Apply(this, activeChallenge.totalGainedUpgrades);
        // Comes last, because numBought is what GetNextChallangeUpgrade and its cost go by.
        activeChallenge.totalGainedUpgrades.numBought++;
    }

    // ---------------------------------------------------------------- heroes and skills

    /// <summary>The caller has checked that it can be paid.</summary>
    public void BuyNewHero(HeroDataBase newBoughtHero, List<Gear> gears)
    {
        gold.Decrement(GetNewHeroCost());
        LoadNewHero(newBoughtHero, gears, false);
        shouldSave = true;
        // Relies on LoadNewHero having put the new hero at the end of the team.
        Say(heroes[^1], newBoughtHero.soundVoSpawn);
    }

    public Hero? GetHero(string heroId) => heroes.Find(hero => hero.GetId() == heroId);

    /// <param name="skillIndex">Whose ultimate, by the place in the team.</param>
    public void TryUseSkill(int skillIndex)
    {
        if (skillIndex < 0 || skillIndex >= heroes.Count) return;
        heroes[skillIndex].TryActivateMainSkill();
        currentSim.tutorial.SkillUsed();
    }

    public void TryUpgradeSkill(Hero hero, int branchIndex, int skillIndex)
    {
        shouldSoftSave = true;
        // A negative branch means the ultimate, and skillIndex is then ignored. CanUpgradeSkill
        // and SpendSkillPoint follow the same convention.
        if (branchIndex < 0) hero.TryUpgradeSkillUlti();
        else hero.TryUpgradeSkill(branchIndex, skillIndex);
    }

    public bool CanUpgradeSkill(string heroId, int branchIndex, int skillIndex) =>
        GetHero(heroId) is { } hero && (branchIndex < 0 ? hero.CanUpgradeSkillUlti() : hero.CanUpgradeSkill(branchIndex, skillIndex));

    public void ZeroSkillCooldowns() => heroes.ForEach(hero => hero.ZeroSkillCooldowns());

    // ---------------------------------------------------------------- boss and prestige

    public int GetStageNumber() => activeChallenge.GetStageNumber();

    /// <summary>The same, but that a boss still counts with the stage that it ends.</summary>
    public int GetFoughtStage() =>
        GetStageNumber() - (activeChallenge is ChallengeStandard adventure && ChallengeStandard.IsBossWave(adventure.totWave) ? 1 : 0);

    public float GetBossTimeScale() => activeChallenge.GetBossTimeRatio();
    public float GetBossTimePassed() => activeChallenge.GetBossTimePassed();
    /// <summary>
    /// Refused during a rain, so that a second prestige can't begin while the rewards of the first
    /// still lie there.
    /// </summary>
    public bool CanPrestigeNow() => !isRainingGlory && activeChallenge.CanPrestigeNowExceptRainingGlory();

    public void TryLeaveBoss()
    {
        if (activeChallenge.CanLeaveBoss()) activeChallenge.LeaveBoss();
    }

    public void TryGoToBoss()
    {
        if (activeChallenge.CanGoToBoss()) activeChallenge.GoToBoss();
    }

    public bool TryPrestige(bool isMega)
    {
        // The result tells whether a prestige has begun, not that it is over: the reset follows
        // when the drops are gone.
        if (!CanPrestigeNow()) return false;
        Prestige(isMega);
        return true;
    }

    // ---------------------------------------------------------------- unlocks

    public Unlock? GetNextUnhiddenUnlock() => unlocks.Find(unlock => !unlock.isHidden && !unlock.isCollected) ?? unlocks.LastOrDefault();

    /// <summary>-1 when no stage ahead gives anything.</summary>
    public int GetNextUnlockStage()
    {
        // Asks with the fought stage, so that a reward at the stage a boss ends isn't passed over
        // while the boss still stands. The first unlock in list order with an answer decides, not
        // the smallest stage.
        var stage = GetFoughtStage();
        foreach (var unlock in unlocks)
            if (unlock.GetNextUnlockStage(stage) is var next and >= 0) return next;
        return -1;
    }

    /// <summary>Of timed challenges those won without a gap from the first.</summary>
    public int GetNumCollectedUnlocks() => gameMode == GameMode.STANDARD
        ? unlocks.Count(unlock => unlock.isCollected)
        : allChallenges.TakeWhile(challenge => challenge.state == Challenge.State.WON).Count();

    /// <summary>The badge of the heroes tab: what is worth buying now.</summary>
    public int GetNumNotificationsHeroesTab()
    {
        var count = IsNextWorldUpgradeUnlocked() && CanAffordWorldUpgrade() ? 1 : 0;
        // Only an upgrade that completes a level counts, such as xp 4 of 5; cheaper steps in
        // between don't light the badge.
        foreach (var hero in heroes)
            if (hero.GetXpNeedForNextLevel() == hero.xp + 1 && gold.CanAfford(hero.GetUpgradeCost(true))) count++;
        if (totem != null && CanAffordTotemUpgrade() && totem.GetXpNeedForNextLevel() == totem.xp + 1) count++;
        return count;
    }
}
