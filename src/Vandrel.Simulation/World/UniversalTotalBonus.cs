namespace Vandrel.Simulation;

/// <summary>All lasting bonuses of the player in one table. Artifacts, gear, mines and charms write it; the battle reads it.</summary>
public sealed class UniversalTotalBonus
{
    public double healthHeroFactor, healthHeroFactorWithOneDefender, healthHeroFactorWithTwoDefenders, healthHeroFactorWithSeveralDefenders;
    public double healthHeroFactorMuliplier, healthBossFactor, healthEnemyFactor;
    public double goldFactor, goldFactorWithOneSupporter, goldFactorWithTwoSupporters, goldFactorWithSeveralSupporters;
    public double goldBossFactor, goldEnemyFactor, goldChestFactor, goldChestRaidFactor, goldOfflineFactor, goldIdleFactor, goldBagAdDragonFactor;
    public double damageFactor, damageTotemFactor, damageHeroFactor, damageHeroSkillFactor, damageHeroNonSkillFactor;
    public double damageHeroFactorWithOneAttacker, damageHeroFactorWithTwoAttackers, damageHeroFactorWithSeveralAttackers;
    public double damageEnemyFactor, damageBossFactor, extraDamageTakenFromHeroesFactor, extraDamageTakenFromRingFactor;
    public double critFactorTotemAdd, critFactorHeroAdd, costTotemUpgradeFactor, costHeroUpgradeFactor;
    public double epicBossDropMythstonesFactor, prestigeMythFactor, ringUltraCritFactor;
    public double gearAddMultiplierFactor, commonArtifactFactor, commonArtifactDamageFactor, commonArtifactHealthFactor, autoUpgradeMaxCost;
    public double powerupNonCritDamageFactorBonus, powerupReviveHealthRegen, bountyIncreasePerDamageTakenFromHero;
    public double mineHealthFactor, mineGoldFactor, mineDamageFactor, charmDamageFactor, charmHealthFactor, charmGoldFactor;
    public double gearDamageFactor, gearHealthFactor, gearGoldFactor, milestoneBonusFactor, milestoneCostFactor;
    public double currencyInFreeChestFactor, artifactUpgradeCostFactor, qpIncrease;

    public float chestChanceFactor, goldMultTenChanceAdd, critChanceTotemAdd, critChanceHeroAdd, reviveTimeFactor, ultiCoolDownMaxFactor;
    public float bossTimeAdd, autoTapDurationAdd, waveSkipChanceAdd, freePackCooldownFactor, dragonSpawnRateFactor;
    public float goldBagValueFactor, timeWarpSpeedFactor, timeWarpDurationAdd, horseshoeValueFactor, horseshoeDurationAdd, shieldDurationAdd;
    public float afterBossDurationFactor, ringUltraCritChance, ringUltraCritCd, treasureRaidChance, freeUpgradeChance, idleBonusAfter;
    public float powerupNonCritDamageDropChance, powerupNonCritDamageDuration, powerupCooldownDropChance, powerupCooldownDuration;
    public float powerupCooldownUltiAdd, powerupReviveDropChance, powerupReviveDuration, powerupReviveSpeedAdd;

    public int heroLevelRequiredForSkillDecrease, epicBossDropMythstonesAdd, fastEnemySpawnBelow, heroItemsInFreeChestAdd, stagesToJumpInAdventure;
    public int autoTapCountAdd, goldBagCountAdd, timeWarpCountAdd, powerUpCountAdd, refresherOrbCountAdd, horseshoeCountAdd, shieldCountAdd, destructionCountAdd;

    public LevelSkipPairs? stageSkipPair;

    public UniversalTotalBonus() => Init();

    /// <summary>What skills deal, measured on blows: blows have their own factor in already.</summary>
    public double skillDamageRatio => damageHeroSkillFactor / damageHeroNonSkillFactor;

    /// <summary>No bonus at all: factors 1, additions and chances 0.</summary>
    public void Init()
    {
        healthHeroFactor = healthHeroFactorWithOneDefender = healthHeroFactorWithTwoDefenders = healthHeroFactorWithSeveralDefenders = 1;
        healthHeroFactorMuliplier = healthBossFactor = healthEnemyFactor = 1;
        goldFactor = goldFactorWithOneSupporter = goldFactorWithTwoSupporters = goldFactorWithSeveralSupporters = 1;
        goldBossFactor = goldEnemyFactor = goldChestFactor = goldChestRaidFactor = goldOfflineFactor = goldIdleFactor = goldBagAdDragonFactor = 1;
        damageFactor = damageTotemFactor = damageHeroFactor = damageHeroSkillFactor = damageHeroNonSkillFactor = 1;
        damageHeroFactorWithOneAttacker = damageHeroFactorWithTwoAttackers = damageHeroFactorWithSeveralAttackers = 1;
        damageEnemyFactor = damageBossFactor = costTotemUpgradeFactor = costHeroUpgradeFactor = 1;
        epicBossDropMythstonesFactor = prestigeMythFactor = ringUltraCritFactor = 1;
        commonArtifactFactor = commonArtifactDamageFactor = commonArtifactHealthFactor = powerupNonCritDamageFactorBonus = 1;
        mineHealthFactor = mineGoldFactor = mineDamageFactor = charmDamageFactor = charmHealthFactor = charmGoldFactor = 1;
        gearDamageFactor = gearHealthFactor = gearGoldFactor = milestoneBonusFactor = milestoneCostFactor = 1;
        currencyInFreeChestFactor = artifactUpgradeCostFactor = 1;
        chestChanceFactor = reviveTimeFactor = ultiCoolDownMaxFactor = freePackCooldownFactor = dragonSpawnRateFactor = 1;
        goldBagValueFactor = timeWarpSpeedFactor = horseshoeValueFactor = afterBossDurationFactor = 1;

        extraDamageTakenFromHeroesFactor = extraDamageTakenFromRingFactor = critFactorTotemAdd = critFactorHeroAdd = 0;
        gearAddMultiplierFactor = autoUpgradeMaxCost = powerupReviveHealthRegen = bountyIncreasePerDamageTakenFromHero = qpIncrease = 0;
        goldMultTenChanceAdd = critChanceTotemAdd = critChanceHeroAdd = bossTimeAdd = autoTapDurationAdd = waveSkipChanceAdd = 0;
        timeWarpDurationAdd = horseshoeDurationAdd = shieldDurationAdd = ringUltraCritChance = ringUltraCritCd = 0;
        treasureRaidChance = freeUpgradeChance = idleBonusAfter = powerupNonCritDamageDropChance = powerupNonCritDamageDuration = 0;
        powerupCooldownDropChance = powerupCooldownDuration = powerupCooldownUltiAdd = 0;
        powerupReviveDropChance = powerupReviveDuration = powerupReviveSpeedAdd = 0;
        heroLevelRequiredForSkillDecrease = epicBossDropMythstonesAdd = fastEnemySpawnBelow = heroItemsInFreeChestAdd = stagesToJumpInAdventure = 0;
        autoTapCountAdd = goldBagCountAdd = timeWarpCountAdd = powerUpCountAdd = refresherOrbCountAdd = horseshoeCountAdd = shieldCountAdd = destructionCountAdd = 0;
        stageSkipPair = null;
    }

    public double GetDamageFactorForCurrentAttackersInTeam(int numAttackersInTeam) =>
        ByCount(numAttackersInTeam, damageHeroFactorWithOneAttacker, damageHeroFactorWithTwoAttackers, damageHeroFactorWithSeveralAttackers);

    public double GetHealthFactorForCurrentDefendersInTeam(int numDefendersInTeam) =>
        ByCount(numDefendersInTeam, healthHeroFactorWithOneDefender, healthHeroFactorWithTwoDefenders, healthHeroFactorWithSeveralDefenders);

    public double GetGoldFactorForCurrentSupportersInTeam(int numSupportersInTeam) =>
        ByCount(numSupportersInTeam, goldFactorWithOneSupporter, goldFactorWithTwoSupporters, goldFactorWithSeveralSupporters);

    static double ByCount(int count, double one, double two, double several) => count switch { <= 0 => 1, 1 => one, 2 => two, _ => several };
}

public sealed partial class World
{
    public void OnUniversalBonusChanged()
    {
        foreach (var item in merchantItems) item.numMaxAdd = item.GetCountAdd(universalBonus);
        RefreshChallengeUpgrades(activeChallenge.totalGainedUpgrades.numBought);
    }

    /// <summary>Works out all milestones again from how many were bought.</summary>
    public void RefreshChallengeUpgrades(int numBought)
    {
        var totals = activeChallenge.totalGainedUpgrades;
        totals.Init();
        for (var i = 0; i < numBought && i < activeChallenge.allUpgrades.Count; i++) activeChallenge.allUpgrades[i].Apply(this, totals);
        totals.numBought = numBought;
    }

    public void OnGearsChanged()
    {
        foreach (var hero in heroes) hero.OnGearsChanged();
    }
}
