using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>What many kinds of buffs ask and do in the same way.</summary>
static class BuffHelp
{
    public static bool IsAlly(this Buff buff, Unit other) => buff.by.IsAlly(other);
    public static bool IsCarrierAlive(this Buff buff) => buff.by is UnitHealthy carrier && carrier.IsAlive();

    /// <summary>A ring has none: no comparison with it holds.</summary>
    public static double GetHealthRatio(this Buff buff) => (buff.by as UnitHealthy)?.healthRatio ?? double.NaN;

    public static bool Draw(this Buff buff, float chance) => buff.world.random.GetProbabilityOutcome(chance);

    /// <summary>A strike of the ring that the carrier calls: it has the carrier's luck, and the ring's own on top.</summary>
    public static Damage MakeRingDamage(this Buff buff, double amount)
    {
        var damage = buff.by.MakeDamage(amount);
        buff.world.TryRingUltraCrit(damage);
        return damage;
    }

    /// <summary>Keeps a buff on as long as its source lasts, without a new one in every step.</summary>
    public static void Renew(this Unit unit, BuffData data)
    {
        for (var i = 0; i < unit.buffs.Count; i++)
            if (unit.buffs[i].data == data)
            {
                unit.buffs[i].ResetTime();
                return;
            }
        unit.AddBuff(data);
    }

    /// <summary>Takes the reduction off the next upgrade; the screens hear of a new price once.</summary>
    public static void ReduceUpgradeCost(this Buff buff, BuffTotalUnitEffect totalEffect, double reduction, double max, bool isMax)
    {
        totalEffect.maxCostReductionReached.Add(isMax);
        if (isMax) reduction = max;
        totalEffect.upgradeCostFactor *= 1 - reduction;
        if (reduction == buff.shownReduction) return;
        buff.shownReduction = reduction;
        buff.world.currentSim.outbox.stateJustChanged = true;
    }

    public static void Play(this Buff buff, Sound sound) => buff.world.Play(buff.by.GetId(), sound);

    public static void CountForTrinket(this Buff buff) => (buff.by as Hero)?.trinket?.req?.IncreaseProgress(1);

    /// <summary>Throws gold out of a point, down to where the unit stands.</summary>
    /// <param name="spread">How much one piece may differ from the others.</param>
    public static void SpillGold(this Unit by, double total, int count, float spread, Vector3 start)
    {
        var (world, random) = (by.world, by.random);
        for (var i = 0; i < count; i++)
        {
            var drop = new DropCurrency(CurrencyType.GOLD, 0, world, false);
            drop.InitVel(0, start, by.pos.Y, new Vector3(random.GetRandomFloat(-0.8f, 0.8f) - start.X, random.GetRandomFloat(1.2f, 1.8f), 0));
            drop.amount = total * random.GetRandomDouble(1 - spread, 1 + spread) / count;
            if (drop.amount > 0) world.drops.Add(drop);
        }
    }

    /// <summary>Everybody on a unit's side but the unit itself.</summary>
    public static List<UnitHealthy> GetOthers(this Unit unit, bool onlyAlive = false)
    {
        List<UnitHealthy> others = [];
        var allies = unit.GetAllies();
        for (var i = 0; i < allies.Count; i++)
            if (allies[i] != unit && (!onlyAlive || allies[i].IsAlive())) others.Add(allies[i]);
        return others;
    }

    public static List<UnitHealthy> GetAttackableOpponents(this Unit unit, UnitHealthy excluded)
    {
        List<UnitHealthy> found = [];
        var opponents = unit.GetOpponents();
        for (var i = 0; i < opponents.Count; i++)
            if (opponents[i] != excluded && opponents[i].IsAttackable()) found.Add(opponents[i]);
        return found;
    }

    public static UnitHealthy? GetMostDamagedAlly(this Buff buff, bool canBeCarrier = true)
    {
        UnitHealthy? worst = null;
        var allies = buff.by.GetAllies();
        for (var i = 0; i < allies.Count; i++)
        {
            var ally = allies[i];
            if (!ally.IsAlive() || !canBeCarrier && ally == buff.by) continue;
            if (worst == null || ally.healthRatio < worst.healthRatio) worst = ally;
        }
        return worst;
    }

    /// <summary>True once in each period.</summary>
    public static bool Tick(ref float timer, float period, float dt)
    {
        timer += dt;
        if (timer < period) return false;
        timer = 0;
        return true;
    }

    /// <summary>The trinket shines for a moment after it acted.</summary>
    public static void Glow(this BuffData data, ref float timerVisual, float dt)
    {
        data.visuals = timerVisual > 0 ? BuffData.VISUAL_BIT_OFFSET_TRINKET : 0;
        if (timerVisual > 0) timerVisual -= dt;
    }
}
