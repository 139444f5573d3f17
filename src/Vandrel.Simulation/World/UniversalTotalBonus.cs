using System.Reflection;

namespace Vandrel.Simulation;

/// <summary>All lasting bonuses of the player in one table. Artifacts, gear, mines and charms write it; the battle reads it.</summary>
public sealed class UniversalTotalBonus
{
    public double healthHeroFactor = 1, healthHeroFactorWithOneDefender = 1, healthHeroFactorWithTwoDefenders = 1;
    public double healthHeroFactorWithSeveralDefenders = 1;
    public double healthHeroFactorMuliplier = 1, healthBossFactor = 1, healthEnemyFactor = 1;
    public double goldFactor = 1, goldFactorWithOneSupporter = 1, goldFactorWithTwoSupporters = 1, goldFactorWithSeveralSupporters = 1;
    public double goldBossFactor = 1, goldEnemyFactor = 1, goldChestFactor = 1, goldChestRaidFactor = 1, goldOfflineFactor = 1, goldIdleFactor = 1;
    public double goldBagAdDragonFactor = 1;
    public double damageFactor = 1, damageTotemFactor = 1, damageHeroFactor = 1, damageHeroSkillFactor = 1, damageHeroNonSkillFactor = 1;
    public double damageHeroFactorWithOneAttacker = 1, damageHeroFactorWithTwoAttackers = 1, damageHeroFactorWithSeveralAttackers = 1;
    public double damageEnemyFactor = 1, damageBossFactor = 1, extraDamageTakenFromHeroesFactor, extraDamageTakenFromRingFactor;
    public double critFactorTotemAdd, critFactorHeroAdd, costTotemUpgradeFactor = 1, costHeroUpgradeFactor = 1;
    public double epicBossDropMythstonesFactor = 1, prestigeMythFactor = 1, ringUltraCritFactor = 1;
    public double gearAddMultiplierFactor, commonArtifactFactor = 1, commonArtifactDamageFactor = 1, commonArtifactHealthFactor = 1;
    public double autoUpgradeMaxCost;
    public double powerupNonCritDamageFactorBonus = 1, powerupReviveHealthRegen, bountyIncreasePerDamageTakenFromHero;
    public double mineHealthFactor = 1, mineGoldFactor = 1, mineDamageFactor = 1, charmDamageFactor = 1, charmHealthFactor = 1, charmGoldFactor = 1;
    public double gearDamageFactor = 1, gearHealthFactor = 1, gearGoldFactor = 1, milestoneBonusFactor = 1, milestoneCostFactor = 1;
    public double currencyInFreeChestFactor = 1, artifactUpgradeCostFactor = 1, qpIncrease;

    public float chestChanceFactor = 1, goldMultTenChanceAdd, critChanceTotemAdd, critChanceHeroAdd, reviveTimeFactor = 1, ultiCoolDownMaxFactor = 1;
    public float bossTimeAdd, autoTapDurationAdd, waveSkipChanceAdd, freePackCooldownFactor = 1, dragonSpawnRateFactor = 1;
    public float goldBagValueFactor = 1, timeWarpSpeedFactor = 1, timeWarpDurationAdd, horseshoeValueFactor = 1, horseshoeDurationAdd;
    public float shieldDurationAdd;
    public float afterBossDurationFactor = 1, ringUltraCritChance, ringUltraCritCd, treasureRaidChance, freeUpgradeChance, idleBonusAfter;
    public float powerupNonCritDamageDropChance, powerupNonCritDamageDuration, powerupCooldownDropChance, powerupCooldownDuration;
    public float powerupCooldownUltiAdd, powerupReviveDropChance, powerupReviveDuration, powerupReviveSpeedAdd;

    public int heroLevelRequiredForSkillDecrease, epicBossDropMythstonesAdd, fastEnemySpawnBelow, heroItemsInFreeChestAdd, stagesToJumpInAdventure;
    public int autoTapCountAdd, goldBagCountAdd, timeWarpCountAdd, powerUpCountAdd, refresherOrbCountAdd, horseshoeCountAdd, shieldCountAdd;
    public int destructionCountAdd;

    public LevelSkipPairs? stageSkipPair;

    /// <summary>What skills deal, measured on blows: blows have their own factor in already.</summary>
    public double skillDamageRatio => damageHeroSkillFactor / damageHeroNonSkillFactor;

    static readonly FieldInfo[] fields = typeof(UniversalTotalBonus).GetFields(BindingFlags.Public | BindingFlags.Instance);
    static readonly UniversalTotalBonus neutral = new();

    /// <summary>No bonus at all.</summary>
    public void Init()
    {
        foreach (var field in fields) field.SetValue(this, field.GetValue(neutral));
    }

    public double GetDamageFactorForCurrentAttackersInTeam(int numAttackersInTeam) =>
        ByCount(numAttackersInTeam, damageHeroFactorWithOneAttacker, damageHeroFactorWithTwoAttackers, damageHeroFactorWithSeveralAttackers);

    public double GetHealthFactorForCurrentDefendersInTeam(int numDefendersInTeam) =>
        ByCount(numDefendersInTeam, healthHeroFactorWithOneDefender, healthHeroFactorWithTwoDefenders, healthHeroFactorWithSeveralDefenders);

    public double GetGoldFactorForCurrentSupportersInTeam(int numSupportersInTeam) =>
        ByCount(numSupportersInTeam, goldFactorWithOneSupporter, goldFactorWithTwoSupporters, goldFactorWithSeveralSupporters);

    static double ByCount(int count, double one, double two, double several) => count switch { <= 0 => 1, 1 => one, 2 => two, _ => several };
}
