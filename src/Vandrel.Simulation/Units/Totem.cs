/*
 * Models the player's ring: its fixed data, the damage that grows with progress, and what the
 * kinds share in stepping, levelling and saving. Level and xp are turned through levelJumps into
 * one progress number, from which TotemData computes damage; UpdateStats then mixes in buffs and
 * lets the kind set its own limits. Each step goes through UpdateTotem, which runs the base update
 * and then the kind's Step. SetLevel changes only the data, and the stats follow when UpdateStats
 * or Refresh runs.
 */
using System.Globalization;

namespace Vandrel.Simulation;

/// <summary>A kind of ring, the player's own weapon.</summary>
public abstract class TotemDataBase(string id, string nameKey, string descKey, string specialKey) : UnitDataBase
{
    public static readonly int[] LEVEL_XPS = [.. HeroDataBase.LEVEL_XPS];

    public readonly string id = id;
    public readonly string nameKey = nameKey;

    public string GetName() => LM.Get(nameKey);
    public string GetSpecialName() => LM.Get(specialKey);
    public string GetDesc() => LM.Get(descKey, GetSpecialName());
    internal abstract Totem Create(int[] levelJumps, int level, int xp, World world);
}

public sealed class TotemData(TotemDataBase dataBase) : UnitData
{
    public TotemDataBase GetDataBase() => dataBase;
    /// <summary>
    /// Grows by a constant factor for each point of progress: at 0 it's the base damage, at 2 the
    /// base times TOTEM_DAMAGE_INC twice.
    /// </summary>
    public double GetDamageFromProgress(int progress) => dataBase.damage * GameMath.PowInt(UnitMath.TOTEM_DAMAGE_INC, progress);

    public void SetProgress(int progress) => (damage, critChance, critFactor) = (GetDamageFromProgress(progress), dataBase.critChance, dataBase.critFactor);
}

/// <summary>The ring on the player's finger: it turns taps into hits and has no body of its own.</summary>
public abstract class Totem : Unit
{
    public const int LEVEL_CAP = 90;

    const string CHARGE_KEY = "Charge", FREE_KEY = "NextUpgradeFree";

    readonly int[] levelJumps;
    protected readonly TotemData data;

    public int level { get; internal set; }
    public int xp { get; internal set; }
    public bool nextUpgradeFree { get; internal set; }
    public UnitHealthy? attackTarget { get; protected set; }

    /// <summary>Struck in this step.</summary>
    public bool hasJustFired { get; protected set; }

    protected Totem(TotemDataBase dataBase, int[] levelJumps, int level, int xp, World world) : base(world)
    {
        // Order matters: SetLevel needs levelJumps and data, and UpdateStats needs the damage that
        // SetLevel computes. UpdateStats also calls the kind's UpdateKindStats while this
        // constructor is still running, and reads world.activeChallenge, so the world must have
        // one by then.
        this.levelJumps = levelJumps;
        data = new TotemData(dataBase);
        SetLevel(level, xp);
        UpdateStats(0);
    }

    public static Totem CreateTotem(TotemDataBase? dataBase, int[] levelJumps, int level, int xp, World world) =>
        dataBase?.Create(levelJumps, level, xp, world) ?? throw new NotImplementedException("No such ring");

    public TotemData GetData() => data;
    public override string GetId() => data.GetDataBase().id;
    public override float GetHeight() => -1;
    public override float GetScaleHealthBar() => -1;
    public override float GetScaleBuffVisual() => -1;
    public override double GetDps() => GetDamage() * 10;
    public override double GetDpsTeam() => world.GetHeroTeamDps();
    public override IReadOnlyList<UnitHealthy> GetAllies() => world.heroes;
    public override IReadOnlyList<UnitHealthy> GetOpponents() => world.activeChallenge.enemies;

    /// <summary>How full the ring is, from 0 to 1.</summary>
    public abstract float GetChargeRatio();
    public abstract bool CanAutoTapOnThisFrame(float dt);

    /// <summary>What has gathered in the ring, for the save.</summary>
    protected abstract float storedCharge { get; set; }

    public override Dictionary<string, string> GetSaveDataGeneric()
    {
        var saved = base.GetSaveDataGeneric();
        saved[CHARGE_KEY] = storedCharge.ToString(CultureInfo.InvariantCulture);
        if (nextUpgradeFree) saved[FREE_KEY] = "1";
        return saved;
    }

    public override void LoadSaveDataGeneric(IReadOnlyDictionary<string, string> saved)
    {
        base.LoadSaveDataGeneric(saved);
        nextUpgradeFree = saved.ContainsKey(FREE_KEY);
        // The kinds' setters clip the charge to their limits, so the stats must be computed before
        // loading. Missing or unreadable text, NaN and infinity leave the charge as it is.
        if (float.TryParse(saved.GetValueOrDefault(CHARGE_KEY), CultureInfo.InvariantCulture, out var charge) && float.IsFinite(charge)) storedCharge = charge;
    }

    /// <param name="autoTap">The ring taps by itself.</param>
    public void UpdateTotem(float dt, Taps? taps, bool autoTap)
    {
        base.Update(dt, 0);
        // Cleared before Step, which sets it again if the ring strikes.
        hasJustFired = false;
        Step(dt, taps, autoTap);
    }

    protected abstract void Step(float dt, Taps? taps, bool autoTap);

    public override void Update(float dt, int addVisuals) => throw new InvalidOperationException("Don`t call me!!! Call UpdateTotem instead..");

    // ---------------------------------------------------------------- level

    public int GetXpNeedForNextLevel() => World.GetRequiredXpToLevelRing(level);
    /// <summary>
    /// Levels past the end of the table use its last jump. With jumps of 0, 3 and 7, level 1 and xp
    /// 2 make 3 + 2 = 5.
    /// </summary>
    int GetProgress(int level, int xp) => levelJumps[Math.Min(level, levelJumps.Length - 1)] + xp;
    int GetNextProgress() => xp + 1 == GetXpNeedForNextLevel() ? GetProgress(level + 1, 0) : GetProgress(level, xp + 1);
    void UpdateData() => data.SetProgress(GetProgress(level, xp));

    public void SetLevel(int level, int xp)
    {
        this.level = level;
        // Xp equal to the need would already be the next level, and Upgrade, which tests for
        // equality, would then step past it without levelling up.
        this.xp = Math.Min(xp, GetXpNeedForNextLevel() - 1);
        UpdateData();
    }

    public void Refresh()
    {
        UpdateData();
        UpdateStats(0);
    }

    public void Upgrade()
    {
        // With a need of 4, xp 3 turns into the next level with xp 0. OnUpgradedSelf runs before
        // UpdateData, so whatever it calls still finds the old damage in data.
        if (++xp == GetXpNeedForNextLevel()) (level, xp) = (level + 1, 0);
        OnUpgradedSelf();
        UpdateData();
    }

    public double GetUpgradeCost(bool takeFreeUpgradeIntoAccount)
    {
        if (takeFreeUpgradeIntoAccount && nextUpgradeFree) return 0;
        if (level is < 0 or >= LEVEL_CAP) return double.PositiveInfinity;
        return UnitMath.GetUpgradeCost(GetProgress(level, 0), xp, GetXpNeedForNextLevel()) * statCache.upgradeCostFactor;
    }

    public double GetDamageAll() => GetDamage();
    /// <summary>
    /// The base damage cancels out, leaving TOTEM_DAMAGE_INC to the power of the progress gained,
    /// less one. An upgrade that completes a level may gain more than one point, as levelJumps
    /// decides.
    /// </summary>
    public double GetDamageDifUpgrade() => statCache.damageNonAdded * (data.GetDamageFromProgress(GetNextProgress()) / data.damage - 1);

    public void RefreshRunes(List<Rune> wornRunes)
    {
        var progress = ClearPermenantBuffs();
        foreach (var rune in wornRunes) AddPermanentBuff(rune.buff, progress);
    }

    public override void UpdateStats(float dt)
    {
        base.UpdateStats(dt);
        statCache.UpdateTotem(data, buffTotalEffect, world.buffTotalEffect, world.universalBonus, world.activeChallenge.totalGainedUpgrades);
        UpdateKindStats(buffTotalEffect);
    }

    protected virtual void UpdateKindStats(BuffTotalUnitEffect u) { }

    // ---------------------------------------------------------------- what all kinds do

    protected Damage MakeRingDamage(double amount)
    {
        var damage = MakeDamage(amount);
        world.TryRingUltraCrit(damage);
        return damage;
    }

    protected void Play(Sound sound) => world.Play(GetId(), sound);
    protected void Play(string clips, float volume = 1) => Play(new SoundVariedSimple(clips, volume));
    protected SoundEventSound Impact(string clips, float volume = 1) => new(GetId(), new SoundVariedSimple(clips, volume));
    protected void Show(VisualEffect.Type type, float dur, System.Numerics.Vector3 at, float scale = 1) =>
        world.visualEffects.Add(new VisualEffect(type, dur) { pos = at, scale = scale });

    /// <summary>Counts the taps that a clock makes: 0 while none is due.</summary>
    protected static int CountAutoTaps(ref float timeCounter, float dt, float period, bool autoTap)
    {
        if (!autoTap) return 0;
        timeCounter += dt;
        // Time left over is kept for the next step: with a period of 0.08, a dt of 0.2 makes 2
        // taps and leaves 0.04.
        var taps = (int)(timeCounter / period);
        timeCounter -= taps * period;
        return taps;
    }
}
