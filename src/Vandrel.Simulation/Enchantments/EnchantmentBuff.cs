namespace Vandrel.Simulation;

/// <summary>A charm or a curse at work in a rift.</summary>
public abstract class EnchantmentBuff
{
    public float progress { get; protected set; }

    public abstract void Update(float dt);
    public virtual void OnPreDamage(Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnPostDamage(Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnWeaponUsed(Hero by) { }
    public virtual void OnDeathAny(Unit unit) { }
    public virtual void OnAbilityCast(Skill skill) { }
    public virtual void OnAnyCharmTriggered(World world, CharmBuff charm) { }
    public virtual void OnDodgeAny(UnitHealthy dodger) { }
    public virtual void OnHeroRevived(Hero hero) { }
    public virtual void OnHeroShielded(UnitHealthy hero) { }
    public virtual void OnHeroHealed(UnitHealthy hero, double ratioHealed) { }
    public virtual void OnEnemyStunned(Enemy enemy) { }
    public virtual void OnCollectDrop(Drop drop) { }
    public virtual void OnCollectGold() { }
}

public abstract class CharmBuff : EnchantmentBuff
{
    public virtual bool isAlwaysActive => false;

    /// <summary>A full charm strikes in the next step.</summary>
    public void AddProgress(float amount) => progress += amount;
}

public enum CharmSortType { Default, Level, Type, LevelupStatus }

/// <summary>A charm of the player's collection.</summary>
public sealed class CharmEffectData(int id, string keyWord)
{
    public sealed record Base(int id);

    public Base BaseData { get; } = new(id);
    public string nameKey { get; } = $"CHARM_{keyWord}_NAME";

    /// <summary>-1 is locked.</summary>
    public int level { get; internal set; } = -1;
    public int unspendDuplicates { get; internal set; }
    public bool isNew { get; internal set; }
}

/// <summary>The keys of charms in the save.</summary>
public static class CharmIds
{
    public const int
        FieryFire = 101, BootlegFireworks = 102, PowerOverwhelming = 103, ProfessionalStrike = 104, Berserk = 105, BribedAccuracy = 106,
        LooseLessons = 107, ThirstingFiends = 108, BouncingBolt = 109, ExplosiveEnergy = 110,
        CallFromGrave = 201, RustyDagger = 202, BodyBlock = 203, SweetMoves = 204, SpellShield = 205, FrostyStorm = 206, ProtectiveWard = 207,
        StaryStaryDay = 208, AppleADay = 209, Quackatoa = 210,
        GrimRewards = 301, EndlessSparks = 302, QuickStudy = 303, VengefulSparks = 304, SpecialDelivery = 305, ExtremeImpatience = 306,
        WealthFromAbove = 307, EmergencyFlute = 308, TimeWarper = 309, LucrativeLightning = 310;

    /// <summary>In the order of the collection.</summary>
    internal static readonly (int id, string keyWord)[] all =
    [
        (FieryFire, "FIERY_FIRE"), (PowerOverwhelming, "POWER_OVERWHELMING"), (Berserk, "BERSERK"), (BribedAccuracy, "BRIBED_ACCURACY"),
        (LooseLessons, "LOOSE_LESSONS"), (ThirstingFiends, "THIRSTING_FIENDS"), (BouncingBolt, "BOUNCING_BOLT"), (ExplosiveEnergy, "EXPLOSIVE_ENERGY"),
        (ProfessionalStrike, "PROFESSIONAL_STRIKE"), (BootlegFireworks, "BOOTLEG_FIREWORKS"), (CallFromGrave, "CALL_FROM_GRAVE"), (BodyBlock, "BODY_BLOCK"),
        (SweetMoves, "SWEET_MOVES"), (SpellShield, "NINJA_SHIELD"), (FrostyStorm, "FROSTY_STORM"), (StaryStaryDay, "STARY_STARY_DAY"),
        (AppleADay, "APPLE_A_DAY"), (Quackatoa, "QUACKATOA"), (RustyDagger, "RUSTY_DAGGER"), (ProtectiveWard, "ANGELIC_WARD"),
        (GrimRewards, "GRIM_REWARDS"), (EndlessSparks, "ENDLESS_SPARKS"), (VengefulSparks, "VENGEFUL_SPARKS"), (SpecialDelivery, "SPECIAL_DELIVERY"),
        (ExtremeImpatience, "EXTREME_IMPATIENCE"), (WealthFromAbove, "WEALTH_FROM_ABOVE"), (EmergencyFlute, "EMERGENCY_FLUTE"),
        (LucrativeLightning, "LUCRATIVE_LIGHTNING"), (QuickStudy, "QUICK_STUDY"), (TimeWarper, "TIME_WARPER"),
    ];
}

/// <summary>A curse that may lie on rifts.</summary>
public sealed class CurseEffectData(int id)
{
    public int id { get; } = id;
    public int level { get; internal set; }
    public bool isNew { get; internal set; } = true;
}

/// <summary>The keys of curses in the save.</summary>
public static class CurseIds
{
    public const int
        CDReduction = 1000, DealDamage = 1001, TimeSlow = 1002, CharmProgress = 1003, ReflectDamage = 1004, Miss = 1005, UpgradeCost = 1006, HeroDamage = 1007,
        StunHero = 1008, AntiRegeneration = 1009, HeavyLimbs = 1010, UncannyRegeneration = 1011, PartingShot = 1012, DelayedCharms = 1013, HauntingVisage = 1014,
        MoltenGold = 1015, DezZeal = 1016, DampenedWill = 1017, IncantationInversion = 1018, GhostlyHeroes = 1019;

    internal static readonly IEnumerable<int> all = Enumerable.Range(CDReduction, GhostlyHeroes - CDReduction + 1);
}
