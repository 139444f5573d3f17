using System.Text;

namespace Vandrel.Simulation;

/// <summary>A run through a rift: waves against the clock, under rules of its own and with charms that the player picks on the way.</summary>
public sealed class ChallengeRift(RiftData riftData) : ChallengeWithTime
{
    public RiftData riftData { get; } = riftData;
    public int id => riftData.id;
    public int discoveryIndex => riftData.discovery;
    public bool IsCursed => riftData.cursesSetup != null;
    public int targetTotWaveNo { get; internal set; }
    public int heroStartLevel { get; internal set; } = 20;

    /// <summary>Charms that the player may still pick.</summary>
    public int numCharmSelection { get; internal set; }
    /// <summary>Seconds until the next one.</summary>
    public float charmSelectionAddTimer { get; internal set; }

    /// <summary>The best time in seconds.</summary>
    public double finishingRecord { get; internal set; } = double.PositiveInfinity;
    public List<RiftEffect> riftEffects { get; } = [];
    public List<CharmEffectData> activeCharmEffects { get; } = [];

    /// <summary>The open draft, if any.</summary>
    public List<CharmEffectData>? nextCharmDraftEffects { get; internal set; }

    /// <summary>Offered and not chosen, once for each time.</summary>
    public List<int> discardedCharms { get; } = [];
    public List<CurseEffectData> activeCurseEffects { get; } = [];

    /// <summary>Fills until the next curse grows.</summary>
    public float curseProgress { get; internal set; }
    public int curseSpawnIndex { get; internal set; }
    public List<CharmBuff> charmBuffs { get; } = [];

    /// <summary>Charms and curses, in the order in which they hear of events.</summary>
    public List<EnchantmentBuff> allEnchantments { get; } = [];
    public int totWave { get; private set; }

    public override void Init(World world)
    {
        base.Init(world);
        heroesCanRevive = true;
        buffDataReviveInvulnerability = new BuffDataInvulnerability { id = BuffIds.Invulnerability0, dur = 3, visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY };
    }

    protected override void SetEnvironments()
    {
        allEnvironments.Add(new Environment(Environment.Bg.RIFT_DUNGEON, [], [], [], null));
        activeEnv = allEnvironments[0];
    }

    public override void Reset()
    {
        base.Reset();
        activeCharmEffects.Clear();
        activeCurseEffects.Clear();
        discardedCharms.Clear();
        charmBuffs.Clear();
        allEnchantments.Clear();
        totWave = 0;
    }

    /// <summary>The rules and charms act before the units.</summary>
    internal void UpdateEffects(float dt)
    {
        foreach (var effect in riftEffects) effect.Apply(world, dt);
        for (var i = 0; i < allEnchantments.Count; i++) allEnchantments[i].Update(dt);
    }

    public List<CharmBuff> GetCharmsThatAreNotAlwaysActive() => charmBuffs.FindAll(charm => !charm.isAlwaysActive);

    protected override void OnChallengeLost()
    {
        world.OnRiftLost();
        world.OnRiftNoCompleted(id);
    }

    public override void Abandon()
    {
        base.Abandon();
        world.OnRiftNoCompleted(id);
    }

    public override bool ShouldWaitToFinish() => enemies.Count > 0;
    public override bool HasWaveProgression() => true;
    public override bool HasTargetTotWave() => true;
    public override int GetTargetTotWave() => targetTotWaveNo;
    public override int GetTotWave() => totWave;
    public override int GetWaveNumber() => totWave;
    public override double GetEnemyPower(int totalWave) => 500 + 0.1f * totalWave;
    public override StringBuilder GetWaveProgress(StringBuilder builder) => builder.Append(Math.Min(totWave, targetTotWaveNo)).Append('/').Append(targetTotWaveNo);
}

/// <summary>What makes one rift different from the others.</summary>
/// <param name="discovery">Rifts are found in sets.</param>
public sealed record RiftData(int id, int discovery, RiftCursesSetup? cursesSetup = null);

/// <summary>How fast the curses of a cursed rift grow.</summary>
public sealed record RiftCursesSetup(float progressPerWave, float progressPerMinute, int originalRiftNo);

/// <summary>A rule of a rift.</summary>
public abstract class RiftEffect
{
    /// <summary>The charms that may be offered.</summary>
    public virtual List<CharmEffectData> OnCharmDraft(List<CharmEffectData> charms) => charms;
    public virtual void Apply(World world, float dt) { }
    public virtual void OnPreDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnPostDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnPreAttack(Hero by, Damage damage, Projectile? projectile) { }
    public virtual void OnDeathAny(Unit unit) { }
    public virtual void OnHeroPreHeal(UnitHealthy hero, ref double ratioHealed) { }
    public virtual void OnEnemyStunned(Enemy enemy, World world) { }
    public virtual void OnCollectDrop(Drop drop, World world) { }
}
