/*
 * Turns a hero's level and xp into one number, the progress, from which HeroData works out damage
 * and health. Whoever changes level or xp must call UpdateData before RefreshAllSkills and
 * UpdateStats, since statCache is fed from data. Upgrade runs that whole chain, while SetLevel
 * stops after the skills. Evolution sits in the database that copies of a hero share, whereas
 * level, xp and cost belong to each copy.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>One hired hero in one battle: its level and what the next one costs.</summary>
public sealed partial class Hero : UnitHealthy
{
    public const int LEVEL_CAP = 90;

    const float LEVEL_UP_VOICE_CHANCE = 0.25f;

    readonly List<Gear> gears;
    readonly HeroData data;
    /// <summary>
    /// Progress at which each level starts, indexed by level. GetProgress adds xp to it, so an
    /// entry of 40 with 3 xp gives 43; levels past the end use the last entry.
    /// </summary>
    readonly int[] levelJumps;

    public int level { get; internal set; }
    public int xp { get; internal set; }

    /// <summary>Lowered by some rules of rifts until the next upgrade.</summary>
    public double costMultiplier { get; internal set; } = 1;
    public bool nextUpgradeFree { get; internal set; }

    /// <summary>-1, or which copy of the same hero this is.</summary>
    public int duplicateIndex { get; private set; } = -1;

    public Hero(HeroDataBase dataBase, int[] levelJumps, int level, int xp, World world, List<Gear> gears) : base(world)
    {
        (this.gears, this.levelJumps, this.level, this.xp) = (gears, levelJumps, level, xp);
        // GetProgress reads levelJumps, so the fields above must be set first. UpdateStats needs
        // data in turn, and runs before health is filled up.
        data = new HeroData(dataBase, GetProgress(level, xp), level);
        skillTreeProgressGained = new SkillTreeProgress(dataBase.skillTree);
        skillTreeProgressGeared = new SkillTreeProgress(dataBase.skillTree);
        skillTreeProgressTotal = new SkillTreeProgress(dataBase.skillTree);
        weapon = TakeOwnWeapon();
        UpdateStats(0);
        SetHealthFull();
        RefreshAllSkills();
    }

    public HeroData GetData() => data;
    public override string GetId() => data.GetDataBase().id;
    public string GetDistinctId() => duplicateIndex < 0 ? GetId() : GetId() + duplicateIndex;
    public HeroClass GetHeroClass() => data.GetDataBase().heroClass;
    public Trinket? trinket => data.GetDataBase().trinket;
    public int GetEquippedSkinIndex() => data.GetDataBase().equippedSkin.index;
    public void SetDuplicateIndex(int index) => duplicateIndex = index;

    /// <summary>The druid's beast is taller than he.</summary>
    float heightOffset => GetId() == HeroIds.DRUID && state != State.WEAPON_CHANGE_TO_TEMP && IsUsingTempWeapon() && IsAlive() ? 0.1f : 0;

    public override float GetHeight() => data.GetDataBase().height + heightOffset;
    public override float GetScaleHealthBar() => data.GetDataBase().scaleHealthBar;
    public override float GetScaleBuffVisual() => data.GetDataBase().scaleBuffVisual;
    public override Vector3 GetProjectileTargetOffset() => data.GetDataBase().projectileTargetOffset;
    public override float GetProjectileTargetRandomness() => data.GetDataBase().projectileTargetRandomness;
    public override IReadOnlyList<UnitHealthy> GetAllies() => world.heroes;
    public override IReadOnlyList<UnitHealthy> GetOpponents() => world.activeChallenge.enemies;
    public override bool IsOnWorld() => world.heroes.Contains(this);

    // ---------------------------------------------------------------- level

    public int GetProgress(int level, int xp) => xp + levelJumps[Math.Min(level, levelJumps.Length - 1)];
    /// <summary>
    /// The step that fills a level counts as the start of the next one, just as Upgrade turns it
    /// over, so the preview agrees with the real upgrade.
    /// </summary>
    int GetNextProgress() => xp + 1 == GetXpNeedForNextLevel() ? GetProgress(level + 1, 0) : GetProgress(level, xp + 1);
    public int GetXpNeedForNextLevel() => World.GetRequiredXpToLevelHero(level);

    public void UpdateData() => data.SetProgress(GetProgress(level, xp), level);

    public void Refresh()
    {
        UpdateData();
        RefreshAllSkills();
    }

    public void SetLevel(int level, int xp)
    {
        (this.level, this.xp) = (level, xp);
        Refresh();
    }

    public double GetUpgradeCost(bool takeFreeUpgradeIntoAccount)
    {
        if (takeFreeUpgradeIntoAccount && nextUpgradeFree) return 0;
        if (level is < 0 or >= LEVEL_CAP) return double.PositiveInfinity;
        var (growth, slope) = world.activeChallenge is ChallengeRift ? (1.42, 1.0) : (1.6, 0.65);
        return UnitMath.GetUpgradeCost(GetProgress(level, 0), xp, GetXpNeedForNextLevel(), growth, slope) * statCache.upgradeCostFactor * costMultiplier;
    }

    public void Upgrade()
    {
        // Read before anything grows, to know the gain. Heal gets it as a share of the new
        // maximum, scaled by the health that is missing: at half health, 1000 growing to 1300
        // gives 300 * 0.5 / 1300, about 0.115.
        var healthBefore = GetHealthMax();
        if (++xp == GetXpNeedForNextLevel())
        {
            level++;
            xp = 0;
            numUnspentSkillPoints++;
            if (random.GetProbabilityOutcome(LEVEL_UP_VOICE_CHANCE))
                world.AddSoundEvent(new SoundEventSound(SoundType.UI, GetId(), true, 0, data.GetDataBase().soundVoLevelUp));
        }
        Refresh();
        UpdateStats(0);
        // What was gained comes as health, so that an upgrade never weakens a wounded hero.
        if (IsAlive()) Heal((GetHealthMax() - healthBefore) * (1 - healthRatio) / GetHealthMax());
        OnUpgradedSelf();
        costMultiplier = 1;
        RefreshAllSkills();
    }

    /// <summary>
    /// Taken as a ratio, so whatever else is in GetDamage scales along and evolution cancels out.
    /// One more step of progress multiplies by 1.3, so 100 damage gives about 30.
    /// </summary>
    public double GetDamageDifUpgrade() => GetDamage() * (data.GetDamageFromProgress(GetNextProgress()) / data.damage - 1);

    public bool CanEvolve() => data.GetDataBase().CanEvolve(gears);

    /// <summary>Copies of the hero in the same team grow with it.</summary>
    public void Evolve()
    {
        data.GetDataBase().evolveLevel++;
        // Each copy keeps its own worked-out damage and health in its HeroData, which would stay
        // at the old evolveLevel without this.
        foreach (var hero in world.heroes)
            if (hero.GetId() == GetId()) hero.UpdateData();
        world.shouldSave = true;
    }

    // ---------------------------------------------------------------- stats

    public override void UpdateBuffTotalWorldEffect(BuffTotalWorldEffect totalEffect)
    {
        // Added, not set, because the total gathers more than one source. Growth at progress 0 is
        // 1.5 to the power of evolveLevel: level 0 adds nothing, level 2 adds (2.25 - 1) * 0.05 =
        // 0.0625.
        totalEffect.ringDamageEvolveFactor += (HeroData.GetGrowth(0, data.GetDataBase().evolveLevel) - 1) * 0.05;
        base.UpdateBuffTotalWorldEffect(totalEffect);
    }

    public override void UpdateStats(float dt)
    {
        base.UpdateStats(dt);
        statCache.UpdateHero(data, buffTotalEffect, world.buffTotalEffect, world.universalBonus, world.activeChallenge.totalGainedUpgrades,
            world.GetNumHeroesOfClassInTeam(HeroClass.ATTACKER), world.GetNumHeroesOfClassInTeam(HeroClass.DEFENDER));
    }
}
