/*
 * Moves drops from the ground to the player's balance and creates the rains of currency. A drop on
 * the ground starts its flight by a tap or by its own Update, which the listeners hear at once;
 * its value is booked by Apply only when the flight is over. Rain and RainCurrencyOnUi split an
 * amount into drops for the same list, so UpdateDrops handles them as well.
 * CollectDropsImmidiately takes a short cut and applies the whole list at once. The power-up
 * timers at the end are extended here up to a common limit.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Collecting, and the rains of currency.</summary>
public sealed partial class World
{
    /// <summary>
    /// A squared distance: 0.0324 is 0.18 * 0.18.
    /// </summary>
    const float DROP_TAP_R2 = 0.0324f;
    const int MAX_RAIN_DROPS = 30;
    const float TRINKET_BOX_Z_OFFSET = -105;

    static readonly Sound soundGoldCollect = new SoundVariedSimple("goldCollects", 0.5f);
    static readonly Sound soundCreditsCollect = new SoundVariedSimple("creditsCollects", 1);
    static readonly Sound soundScrapsCollect = new SoundVariedSimple("scrapsCollects", 1);
    static readonly Sound soundMythstonesCollect = new SoundVariedSimple("mythstonesCollects", 1);
    static readonly Sound soundTokensCollect = new SoundVariedSimple("tokensCollects", 1);
    static readonly Sound soundPowerup = new SoundSimple("uiHeroLevelUp", 1);

    readonly List<Drop> finishedDrops = [];
    bool isCollectingDropsInImmediateMode;

    void UpdateDrops(float dt, Taps? taps)
    {
        finishedDrops.Clear();
        var frameTime = currentSim.host.frameTime;
        for (var i = 0; i < drops.Count; i++)
        {
            var drop = drops[i];
            // Noted before the taps and the update, either of which may start the flight. That way
            // the change from ground to flight is reported exactly once.
            var wasOnGround = drop.state == Drop.State.GROUND;
            if (wasOnGround && taps != null)
            {
                CheckTaps(taps.newSimPoses, drop);
                CheckTaps(taps.oldSimPoses, drop);
            }
            drop.Update(dt, frameTime);
            if (wasOnGround && drop.IsFlyingToInv()) OnDropCollected(drop);
            if (!drop.IsTimeToCollect()) continue;
            finishedDrops.Add(drop);
            if (GetCollectSound(drop) is { } sound) Play("", sound);
        }
        if (finishedDrops.Count == 0) return;
        // Finished drops leave the list before they are applied, so whatever Apply does to the
        // list can't disturb the loop above.
        drops.RemoveAll(static drop => drop.IsTimeToCollect());
        foreach (var drop in finishedDrops) drop.Apply(this);
    }

    static void CheckTaps(List<Vector3> taps, Drop drop)
    {
        for (var i = 0; i < taps.Count; i++)
            if (GameMath.D2xy(taps[i], drop.pos) <= DROP_TAP_R2) drop.CollectManually();
    }

    /// <summary>
    /// Drops other than currency sound like a power-up. Currencies without an entry, such as
    /// trinket boxes, are collected silently.
    /// </summary>
    static Sound? GetCollectSound(Drop drop) => drop is not DropCurrency currency ? soundPowerup : currency.currencyType switch
    {
        CurrencyType.GOLD => soundGoldCollect,
        CurrencyType.SCRAP => soundScrapsCollect,
        CurrencyType.GEM => soundCreditsCollect,
        CurrencyType.MYTHSTONE or CurrencyType.CANDY => soundMythstonesCollect,
        CurrencyType.TOKEN or CurrencyType.AEON => soundTokensCollect,
        _ => null,
    };

    void OnDropCollected(Drop drop)
    {
        foreach (var effect in riftEffects) effect.OnCollectDrop(drop, this);
        foreach (var enchantment in enchantments) enchantment.OnCollectDrop(drop);
    }

    public void AddGold(double amount)
    {
        // While CollectDropsImmidiately runs, the enchantments are not told about the gold; the
        // tutorial and the balance still are.
        if (!isCollectingDropsInImmediateMode)
            foreach (var enchantment in enchantments) enchantment.OnCollectGold();
        currentSim.tutorial.OnGoldCollected(amount);
        gold.Increment(amount);
    }

    /// <summary>Nothing may be lost when the game closes.</summary>
    public void CollectDropsImmidiately()
    {
        isCollectingDropsInImmediateMode = true;
        // The state of a drop doesn't matter here, and OnDropCollected is not called. Count is
        // read again in each round, so a drop that Apply adds is collected too.
        for (var i = 0; i < drops.Count; i++) drops[i].Apply(this);
        drops.Clear();
        isCollectingDropsInImmediateMode = false;
    }

    void UpdateTreasureDrops(float dt)
    {
        for (var i = treasureDrops.Count - 1; i >= 0; i--)
        {
            treasureDrops[i].Update(dt);
            if (treasureDrops[i].state == TreasureDrop.State.REMOVE) treasureDrops.RemoveAt(i);
        }
    }

    public void RainGold(double amount) => Rain(CurrencyType.GOLD, amount);
    public void RainScraps(double amount) => Rain(CurrencyType.SCRAP, amount);
    public void RainCredits(double amount) => Rain(CurrencyType.GEM, amount);
    public void RainCandies(double amount) => Rain(CurrencyType.CANDY, amount);

    public void RainTrinketPacks(int amount) => Rain(CurrencyType.TRINKET_BOX, amount);

    internal void Rain(CurrencyType type, double amount)
    {
        if (!double.IsFinite(amount)) return;
        // Trinket boxes are never bundled: 40 boxes are 40 drops of 1, while 100 gold becomes 30
        // drops of about 3.33.
        var count = (int)(type == CurrencyType.TRINKET_BOX ? amount : Math.Min(amount, MAX_RAIN_DROPS));
        for (var i = 0; i < count; i++)
        {
            var drop = new DropCurrency(type, amount / count, this, false);
            if (type == CurrencyType.TRINKET_BOX) drop.zOffsetInventory = TRINKET_BOX_Z_OFFSET;
            // Each drop starts 0.2 above the one before, so they come down one after another.
            drop.InitVel(0, new Vector3(random.GetRandomFloat(-0.6f, 0.6f), 1.15f + 0.2f * i, 0), random.GetRandomFloat(-0.25f, 0.15f), Vector3.Zero);
            drops.Add(drop);
        }
    }

    /// <summary>Several kinds at once. Nothing ever takes anything away.</summary>
    /// <param name="getDropPosition">Where each kind flies to on a screen, counted from 0; null lets it rain over the battle.</param>
    internal void Rain(IEnumerable<(CurrencyType type, double amount)> money, UiState state, Func<int, DropPosition>? getDropPosition)
    {
        // The index is given after the filter: if gold is 0 and gems are 5, the gems get position
        // 0 and no gap is left on the screen.
        foreach (var (i, (type, amount)) in money.Where(static part => part.amount > 0 && double.IsFinite(part.amount)).Index())
            if (getDropPosition == null) Rain(type, amount);
            else RainCurrencyOnUi(state, type, amount, getDropPosition(i));
    }

    /// <summary>A reward that leaves a button and flies to a counter, outside of battle time.</summary>
    public void RainCurrencyOnUi(UiState state, CurrencyType currencyType, double amount, DropPosition dropPos, int numDrops = MAX_RAIN_DROPS,
        float delay = 0, float durExtraStay = 0, float randomizationPower = 1, float durExtraStayEachDropIncrease = 0)
    {
        // No drop carries less than 1: an amount of 7.5 makes 7 drops of about 1.07. Boxes get one
        // drop each, even beyond numDrops.
        if (currencyType == CurrencyType.TRINKET_BOX || amount < numDrops) numDrops = (int)amount;
        for (var i = 0; i < numDrops; i++)
        {
            var drop = new DropCurrency(currencyType, amount / numDrops, this, false);
            // The drops leave 0.02 seconds apart, so the last of 30 starts 0.58 seconds after the
            // first.
            drop.InitReach(Drop.EaseType.EASE_IN_OUT, delay + 0.02f * i, Near(dropPos.startPos, 0.05f, 0.05f), Near(dropPos.endPos, 0.2f, 0.07f),
                dropPos.invPos, 0.25f, 1.5f);
            drop.durStayOnGround = durExtraStay + i * durExtraStayEachDropIncrease;
            drop.showSideCurrency = dropPos.showSideCurrency;
            drop.targetToScaleOnReach = dropPos.targetToScaleOnReach;
            drop.durFlyToInv = 1.6f;
            drop.scaleDuration = 0.09f;
            drop.scaleDurationBeforeReach = 0.3f;
            drop.uiState = state;
            drops.Add(drop);
        }

        // Scatters a point by up to x and y to each side. A randomizationPower of 0 puts all drops
        // on the exact point.
        Vector3 Near(Vector3 point, float x, float y) =>
            point + new Vector3(random.GetRandomFloat(-x, x), random.GetRandomFloat(-y, y), 0) * randomizationPower;
    }

    // ---------------------------------------------------------------- power-ups that enemies drop

    internal float powerupNonCritDamageTimeLeft, powerupCooldownTimeLeft, powerupReviveTimeLeft;

    public float GetPowerupNonCritDamageTimeLeft() => powerupNonCritDamageTimeLeft;
    public float GetPowerupCooldownTimeLeft() => powerupCooldownTimeLeft;
    public float GetPowerupReviveTimeLeft() => powerupReviveTimeLeft;

    /// <summary>
    /// A further power-up adds to the time that is left instead of restarting it, and the limit
    /// caps the sum.
    /// </summary>
    internal void AddPowerupNonCritDamage() =>
        powerupNonCritDamageTimeLeft = Math.Min(POWERUP_DURATION_MAX, powerupNonCritDamageTimeLeft + universalBonus.powerupNonCritDamageDuration);

    internal void AddPowerupCooldown() =>
        powerupCooldownTimeLeft = Math.Min(POWERUP_DURATION_MAX, powerupCooldownTimeLeft + universalBonus.powerupCooldownDuration);

    internal void AddPowerupRevive()
    {
        powerupReviveTimeLeft = Math.Min(POWERUP_DURATION_MAX, powerupReviveTimeLeft + universalBonus.powerupReviveDuration);
        // The regeneration goes to heroes who are alive at this moment; one who is revived later
        // doesn't get it from this pickup.
        foreach (var hero in heroes)
            if (hero.IsAlive())
                hero.AddBuff(new BuffDataHealthRegen { id = BuffIds.HealthRegen6, dur = 4, healthRegenAdd = 0.25 * universalBonus.powerupReviveHealthRegen });
    }
}
