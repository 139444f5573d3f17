using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>A kind of enemy. One object serves all enemies built from it.</summary>
public sealed class EnemyDataBase : UnitHealthyDataBase
{
    public enum Type { REGULAR, CHEST, BOSS, EPIC }

    public Type type;
    public required string name;

    /// <summary>Seconds of a swing, between two swings, and until the hit lands.</summary>
    public float durAttackActive, durAttackWait, timeDamage;
    public float durSpawnTranslate, durSpawnDropTranslate, durSpawnDrop, durCorpse, durLeave, deathEffectTime;
    public float deathEffectScale = 1, durLoot = 0.25f, scale = 1;

    /// <summary>Where the cloud rises from its corpse; none for those who leave no cloud.</summary>
    public Vector3? deathEffect;

    /// <summary>How dark that cloud is, from 0 to 3.</summary>
    public int corruption;

    public double goldToDrop;
    public int numDropMin = 2, numDropMax = 4, numCandiesMin, numCandiesMax;

    /// <summary>What it costs of a wave's budget, and how often a wave picks it.</summary>
    public float spawnWeight, spawnProb = 1;

    /// <summary>For bosses: seconds until the same one may come again, and the size of one who fights among others in a rift.</summary>
    public float spawnPause, scaleInRifts = 0.75f;

    public bool stunHereosWhenSpawn, isInmuneWithMinions;
    public float stunDurationInSeconds, spawnMinionsIfAloneAfterSeconds, spawnMinionsAnimDuration, spawnMinionsTime, secondsBetweenEachMinionSpawn;
    public EnemyDataBase? spawnedMinion;
    public int spawnedMinionsCount;

    /// <summary>A template; none strikes by hand.</summary>
    public Projectile? projectile;

    /// <summary>Which swings throw; none means all.</summary>
    public bool[]? useProjectileOnNumHit;

    public required Sound soundSpawn, soundDeath;
    public Sound? soundHurt, soundImpact, soundSummonMinions;
    public List<TimedSound> soundsAttack = [];
    public EnemyVoices? voices;

    public EnemyDataBase() => critFactor = 1;

    public int GetCorruptednessSkinIndex() => corruption;
}

public sealed class EnemyData : UnitHealthyData
{
    public readonly EnemyDataBase dataBase;
    public readonly double goldToDrop;

    public EnemyData(EnemyDataBase dataBase, double power, bool isRiftEnemy)
    {
        this.dataBase = dataBase;
        var p = 0.5 * power;
        healthMax = dataBase.healthMax * (isRiftEnemy ? UnitMath.GetHealthForPowerDez(p) : UnitMath.GetEnemyHealthForPower(p));
        damage = dataBase.damage * (isRiftEnemy ? UnitMath.GetDamageForPowerDez(p) : UnitMath.GetDamageForPower(p));
        goldToDrop = dataBase.goldToDrop * (isRiftEnemy ? UnitMath.GetGoldToDropForPowerDez(p) : UnitMath.GetGoldToDropForPower(p));
        healthRegen = dataBase.healthRegen;
        damageTakenFactor = dataBase.damageTakenFactor;
    }

    public float GetMissChance() => dataBase.missChance;
}
