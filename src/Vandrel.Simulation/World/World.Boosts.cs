namespace Vandrel.Simulation;

/// <summary>What helps for a time: the merchant's boosts, power-ups, and idling.</summary>
public sealed partial class World
{
    internal readonly MerchantBoost[] boosts;

    // These two belong to the battle: a rune hurries it, too, and the ring taps.
    internal float timeWarpTimeLeft, timeWarpSpeed = 1, autoTapTimeLeft;

    public void StartTimeWarp(float dur, float speed) => (timeWarpTimeLeft, timeWarpSpeed) = (timeWarpTimeLeft + dur, speed);
    public void StartAutoTap(float dur) => autoTapTimeLeft += dur;
    public T? GetBoost<T>() where T : MerchantBoost => Array.Find(boosts, static boost => boost is T) as T;

    public void ResetMerchantItems()
    {
        foreach (var item in merchantItems) item.numUsed = 0;
        // What was paid for and has done nothing yet is still the player's.
        foreach (var item in merchantItemsToEvaluate) item.AddNumInInventory(1);
        merchantItemsToEvaluate.Clear();
        foreach (var boost in boosts) boost.timeLeft = 0;
        timeWarpTimeLeft = autoTapTimeLeft = powerupNonCritDamageTimeLeft = powerupCooldownTimeLeft = powerupReviveTimeLeft = 0;
    }

    static bool Count(ref float timeLeft, float dt)
    {
        timeLeft = Math.Max(timeLeft - dt, 0);
        return timeLeft > 0;
    }

    /// <summary>Folds the boosts into the totals of this step.</summary>
    void UpdateBoosts(float dt, bool hasAnyRingTap)
    {
        var total = buffTotalEffect;
        if (Count(ref powerupNonCritDamageTimeLeft, dt)) total.damageNonCritFactor *= universalBonus.powerupNonCritDamageFactorBonus;
        if (Count(ref powerupCooldownTimeLeft, dt)) total.heroUltiCoolFactor *= 1 + universalBonus.powerupCooldownUltiAdd;
        if (Count(ref powerupReviveTimeLeft, dt)) total.reviveSpeed *= 1 + universalBonus.powerupReviveSpeedAdd;
        UpdateIdleGain(dt, hasAnyRingTap);
        foreach (var boost in boosts) boost.Update(this, dt);
    }

    float idleDuration;
    bool isIdleGainActive;

    public bool IsIdleGainActive() => isIdleGainActive;

    /// <summary>Time without a tap, for skills that like to be left alone.</summary>
    internal float timeSinceRingTap { get; private set; }

    void UpdateIdleGain(float dt, bool hasAnyRingTap)
    {
        timeSinceRingTap = hasAnyRingTap ? 0 : timeSinceRingTap + dt;
        isIdleGainActive = false;
        var isIdle = !hasAnyRingTap && autoTapTimeLeft <= 0 || universalBonus.idleBonusAfter <= 0;
        if (universalBonus.goldIdleFactor <= 1 || !isIdle)
        {
            idleDuration = 0;
            return;
        }
        idleDuration += dt;
        if (idleDuration <= universalBonus.idleBonusAfter) return;
        buffTotalEffect.goldBoostFactor *= universalBonus.goldIdleFactor;
        isIdleGainActive = true;
    }
}
