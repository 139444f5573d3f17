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
    public Listeners<RiftEffect> riftEffects { get; } = [];
    public List<CharmEffectData> activeCharmEffects { get; } = [];

    /// <summary>The open draft, if any.</summary>
    public List<CharmEffectData>? nextCharmDraftEffects { get; internal set; }

    /// <summary>Offered and not chosen, once for each time.</summary>
    public List<int> discardedCharms { get; } = [];
    public List<CurseEffectData> activeCurseEffects { get; } = [];

    /// <summary>Fills until the next curse grows.</summary>
    public float curseProgress { get; internal set; }
    public int curseSpawnIndex { get; internal set; }
    public Listeners<CharmBuff> charmBuffs { get; } = [];
    public Listeners<CurseBuff> curseBuffs { get; } = [];

    /// <summary>Charms and curses, in the order in which they hear of events.</summary>
    public Listeners<EnchantmentBuff> allEnchantments { get; } = [];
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
        curseBuffs.Clear();
        allEnchantments.Clear();
        totWave = 0;
    }

    public override void OnSetupComplete(TotemDataBase? totem, List<Rune> wornRunes, IReadOnlyList<HeroDataBase> heroesData, List<Gear> gears)
    {
        foreach (var effect in riftEffects) effect.OnRiftSetup(world, this, totem, wornRunes, heroesData, gears);
        base.OnSetupComplete(totem, wornRunes, heroesData, gears);
    }

    public override void Update(float dt, float unwarpedDt)
    {
        base.Update(dt, unwarpedDt);
        if (state == State.ACTION) DispelCurses();
    }

    protected override void OnNewWave()
    {
        base.OnNewWave();
        foreach (var enchantment in allEnchantments) enchantment.OnWavePassed();
    }

    // ---------------------------------------------------------------- rules, charms and curses

    /// <summary>They act before the units.</summary>
    internal void UpdateEffects(float dt)
    {
        foreach (var effect in riftEffects) effect.Apply(world, dt);
        foreach (var charm in charmBuffs) charm.Update(dt);
        foreach (var curse in curseBuffs)
            if (curse.state != EnchantmentBuffState.INACTIVE) curse.Update(dt);
    }

    public void AddCharmBuff(CharmBuff buff)
    {
        Welcome(buff);
        charmBuffs.Add(buff);
        allEnchantments.Add(buff);
    }

    /// <summary>A curse acts once. If it comes again, the new behaviour goes on where the old one was.</summary>
    public void AddCurseBuff(CurseBuff buff)
    {
        Welcome(buff);
        if (curseBuffs.FirstOrDefault(other => other.enchantmentData == buff.enchantmentData) is { } old)
        {
            buff.progress = old.progress;
            curseBuffs.Replace(old, buff);
            allEnchantments.Replace(old, buff);
            return;
        }
        curseBuffs.Add(buff);
        allEnchantments.Add(buff);
    }

    void Welcome(EnchantmentBuff buff)
    {
        (buff.world, buff.isLoaded) = (world, buff.enchantmentData.isLoading);
        buff.SetLevel(buff.enchantmentData.level);
    }

    /// <summary>A curse whose events have all happened falls by a level. Below the first one it sleeps until it grows again.</summary>
    void DispelCurses()
    {
        var count = 0;
        foreach (var curse in curseBuffs)
        {
            var data = curse.enchantmentData;
            if (data.level < 0) continue;
            if (curse.state == EnchantmentBuffState.INACTIVE)
            {
                count++;
                curse.progress = 0;
                if (--data.level < 0) continue;
                curse.SetLevel(data.level);
            }
            curse.state = EnchantmentBuffState.ACTIVE;
        }
        if (count == 0) return;
        for (; count > 0; count--)
            foreach (var curse in curseBuffs)
                if (curse.state != EnchantmentBuffState.INACTIVE) curse.OnCurseDispelled();
        world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, "curses", false, 0, new SoundSimple("curseDispel", 1)));
    }

    public List<CharmBuff> GetCharmsThatAreNotAlwaysActive() => [.. charmBuffs.Where(static charm => charm is not CharmBuffPermanent)];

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
