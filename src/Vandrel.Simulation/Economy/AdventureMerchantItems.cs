using static Vandrel.Simulation.MerchantItemIds;

namespace Vandrel.Simulation;

public sealed class MerchantItemGoldBag() : MerchantItem(GOLD_PACK, "MERCHANT_ITEM_GOLDBAG", "MERCHANT_ITEM_DESC_GOLDBAG", 5, 10, isOpen: true)
{
    const double AMOUNT = 15000;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.goldBagCountAdd;

    protected override void Apply(Simulator sim, World world)
    {
        world.RainGold(GetAmountOfGold(sim));
        Sound(sim, "merchantItemGoldBag");
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count)
    {
        var factor = sim.activeWorld.universalBonus.goldBagValueFactor;
        var plain = GetAmountOfGold(sim) * count / factor;
        return [Value(GameMath.GetDoubleString(plain), factor > 1 ? GameMath.GetDoubleString(plain * (factor - 1)) : "")];
    }

    /// <summary>Worth many enemies of the stage.</summary>
    public static double GetAmountOfGold(Simulator sim)
    {
        var world = sim.activeWorld;
        var bonus = world.universalBonus;
        var stage = world.GetStageNumber();
        if (world.activeChallenge is ChallengeStandard standard && ChallengeStandard.IsBossWave(standard.totWave)) stage--;
        return UnitMath.GetGoldToDropForPower(stage * 0.5)
            * bonus.GetGoldFactorForCurrentSupportersInTeam(world.heroes.Count(hero => hero.GetData().GetDataBase().heroClass == HeroClass.SUPPORTER))
            * bonus.goldBagAdDragonFactor * AMOUNT * bonus.goldFactor * bonus.gearGoldFactor * bonus.mineGoldFactor * bonus.goldBagValueFactor
            * world.activeChallenge.totalGainedUpgrades.goldFactor
            * (bonus.bountyIncreasePerDamageTakenFromHero * 50 + 1);
    }
}

public sealed class MerchantItemAutoTap() : MerchantItem(AUTO_TAP, "MERCHANT_ITEM_AUTOTAP", "MERCHANT_ITEM_DESC_AUTOTAP0", 5, 5)
{
    const float DUR = 300;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.autoTapCountAdd;
    public override string GetSecondaryDescriptionString(Simulator sim) => LM.Get("MERCHANT_ITEM_WARNING_TIMEWARP");

    protected override void Apply(Simulator sim, World world)
    {
        world.StartAutoTap(world.universalBonus.autoTapDurationAdd + DUR);
        Sound(sim, "merchantItemAutoTap");
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
        [Value(Time(count * DUR), TimeBonus(sim.activeWorld.universalBonus.autoTapDurationAdd * count))];
}

public sealed class MerchantItemTimeWarp() : MerchantItem(WARP_TIME, "MERCHANT_ITEM_TIMEWARP", "MERCHANT_ITEM_DESC_TIMEWARP", 3, 20)
{
    const float TIME_WARP_DUR = 150;
    const float TIME_WARP_SPEED = 2.5f;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.timeWarpCountAdd;

    protected override void Apply(Simulator sim, World world)
    {
        world.StartTimeWarp(world.universalBonus.timeWarpDurationAdd + TIME_WARP_DUR, world.universalBonus.timeWarpSpeedFactor * TIME_WARP_SPEED);
        Sound(sim, "merchantItemTimeWarp");
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count)
    {
        var bonus = sim.activeWorld.universalBonus;
        return
        [
            Value(Percent(TIME_WARP_SPEED), PercentBonus((bonus.timeWarpSpeedFactor - 1) * TIME_WARP_SPEED)),
            Value(Time(count * TIME_WARP_DUR), TimeBonus(bonus.timeWarpDurationAdd * count)),
        ];
    }
}

public sealed class MerchantItemShield() : MerchantItem(SHIELD, "MERCHANT_ITEM_SHIELD", "MERCHANT_ITEM_DESC_SHIELD", 5, 30)
{
    const float DURATION = 30;
    public const float REVIVE_DUR_SPEED_FACTOR = 10;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.shieldCountAdd;
    public override string GetSecondaryDescriptionString(Simulator sim) => LM.Get("MERCHANT_ITEM_WARNING_TIMEWARP");
    protected override void Apply(Simulator sim, World world) => world.StartShield(world.universalBonus.shieldDurationAdd + DURATION);

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
        [Value(Percent(REVIVE_DUR_SPEED_FACTOR)), Value(Time(count * DURATION), TimeBonus(sim.activeWorld.universalBonus.shieldDurationAdd * count))];
}

public sealed class MerchantItemGoldBoost() : MerchantItem(GOLD_BOOST, "MERCHANT_ITEM_GOLD_BOOST", "MERCHANT_ITEM_DESC_GOLD_BOOST", 3, 30)
{
    const float DUR = 300;
    const double GOLD_FACTOR_ADD = 2;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.horseshoeCountAdd;
    public override string GetSecondaryDescriptionString(Simulator sim) => LM.Get("MERCHANT_ITEM_WARNING_TIMEWARP");

    protected override void Apply(Simulator sim, World world)
    {
        var bonus = world.universalBonus;
        world.StartGoldBoost(bonus.horseshoeDurationAdd + DUR, bonus.horseshoeValueFactor - 1 + GOLD_FACTOR_ADD);
        Sound(sim, "merchantItemPowerUp");
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count)
    {
        var bonus = sim.activeWorld.universalBonus;
        return
        [
            Value(Percent(GOLD_FACTOR_ADD), PercentBonus(bonus.horseshoeValueFactor - 1)),
            Value(Time(count * DUR), TimeBonus(bonus.horseshoeDurationAdd * count)),
        ];
    }
}

/// <summary>Strikes every enemy down. Several bought at once act one after another.</summary>
public sealed class MerchantItemWaveClear() : MerchantItem(WAVE_CLEAR, "MERCHANT_ITEM_WAVE_CLEAR", "MERCHANT_ITEM_DESC_WAVE_CLEAR", 2, 30)
{
    const float PAUSE = 1;
    const float DELAY = 0.5f;

    public override int GetCountAdd(UniversalTotalBonus bonus) => bonus.destructionCountAdd;

    public override bool CanEvaulate(World world) =>
        world.activeChallenge.enemies.Count > 0 && world.lastUsedMerchantItemDuration > PAUSE
        && world.activeChallenge.enemies.TrueForAll(enemy => enemy.GetHealthRatio() > 0 || enemy.IsOutOfDeathlessZone());

    protected override void Apply(Simulator sim, World world)
    {
        foreach (var enemy in world.activeChallenge.enemies)
        {
            world.DamageFuture(world.totem, enemy, new Damage(enemy.GetHealthMax() * 2), DELAY);
            world.visualEffects.Add(new VisualEffect(VisualEffect.Type.TOTEM_THUNDERBOLT_PURPLE, 1f) { pos = enemy.pos });
        }
        world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, "world", false, 0,
            new SoundVariedSimple("thunderbolts", world.random.GetRandomFloat(0.6f, 0.85f))));
    }

    protected override string GetDescriptionKey(int count) => count < 2 ? base.GetDescriptionKey(count) : "MERCHANT_ITEM_DESC_WAVE_CLEAR_NEXT";
    protected override object[] GetDescriptionArgs(Simulator sim, int count) => [count];
}

public sealed class MerchantItemBlizzard() : MerchantItem(BLIZZARD, "MERCHANT_ITEM_BLIZZARD_NAME", "MERCHANT_ITEM_BLIZZARD_DESC", 0, 0, isOpen: true)
{
    const float DUR = 900;
    const float SLOW_FACTOR = 0.5f;

    protected override void Apply(Simulator sim, World world)
    {
        world.StartBlizzard(DUR, SLOW_FACTOR);
        Sound(sim, "merchantItemPowerUp");
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
        [Value(GameMath.GetTimeLessDetailedString(count * DUR, false)), Value(Percent(SLOW_FACTOR))];
}

public sealed class MerchantItemHotCocoa() : MerchantItem(HOT_COCOA, "MERCHANT_ITEM_HOT_COCOA_NAME", "MERCHANT_ITEM_HOT_COCOA_DESC", 0, 0, isOpen: true)
{
    const float DUR = 360;
    const float COOLDOWN_FACTOR = 1;
    const float DAMAGE_FACTOR = 2;

    protected override void Apply(Simulator sim, World world)
    {
        world.StartHotCocoa(DUR, COOLDOWN_FACTOR, DAMAGE_FACTOR);
        Sound(sim, "merchantItemPowerUp");
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
        [Value(Percent(COOLDOWN_FACTOR)), Value(Percent(DAMAGE_FACTOR)), Value(GameMath.GetTimeLessDetailedString(count * DUR, false))];
}

public sealed class MerchantItemOrnamentDrop()
    : MerchantItem(ORNAMENT_DROP, "MERCHANT_ITEM_ORNAMENT_DROP_NAME", "MERCHANT_ITEM_ORNAMENT_DROP_DESC", 0, 0, isOpen: true)
{
    const float DUR = 600;
    const float TIME_TARGET = 1;
    const int PROJECTILES_COUNT = 10;
    const float TEAM_DAMAGE_FACTOR = 2.5f;

    protected override void Apply(Simulator sim, World world)
    {
        world.StartOrnamentDrop(DUR, TEAM_DAMAGE_FACTOR, TIME_TARGET, PROJECTILES_COUNT);
        Sound(sim, "merchantItemPowerUp");
    }

    protected override object[] GetDescriptionArgs(Simulator sim, int count) =>
    [
        Value(GameMath.GetTimeInSecondsString(TIME_TARGET)), Value(PROJECTILES_COUNT.ToString()), Value(Percent(TEAM_DAMAGE_FACTOR)), Value(Time(count * DUR)),
    ];
}
