using System.Text;

namespace Vandrel.Simulation;

/// <summary>A run against the clock: a number of waves, and a time for all of them.</summary>
public abstract class ChallengeWithTime : Challenge
{
    /// <summary>The heroes are copied until there are this many; 0 leaves them as chosen.</summary>
    public int numDuplicatesTotal { get; protected set; }

    /// <summary>The next step counts no time.</summary>
    protected bool timerPaused;

    public int totWave { get; protected set; }
    public float dur { get; protected internal set; }
    public Unlock? unlock { get; internal set; }
    public float timeCounter { get; internal set; }

    /// <summary>Time that is used up before the clock runs.</summary>
    public float timeShield { get; internal set; }

    /// <summary>How the team stood when the time was over. For the result everybody is healed and has all ultimates again.</summary>
    public bool hadUltimateLeft { get; private set; }
    public bool hadFallenHero { get; private set; }

    public override void Init(World world)
    {
        base.Init(world);
        numDuplicatesTotal = 0;
        doesUpdateInBg = false;
        heroesCanRevive = true;
        buffDataReviveInvulnerability = new BuffDataInvulnerability { id = BuffIds.Invulnerability0, dur = 3, visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY };
    }

    public override void Reset()
    {
        base.Reset();
        enemies.Clear();
        timeCounter = 0;
        totWave = 0;
    }

    public override void OnSetupComplete(TotemDataBase? totem, List<Rune> wornRunes, IReadOnlyList<HeroDataBase> heroesData, List<Gear> gears)
    {
        base.OnSetupComplete(totem, wornRunes, heroesData, gears);
        if (heroesData.Count == 0) return;
        for (var i = 0; world.heroes.Count < numDuplicatesTotal; i++) world.LoadNewHero(heroesData[i % heroesData.Count], gears, false);
    }

    public override void Update(float dt, float unwarpedDt)
    {
        if (state != State.ACTION) return;
        UpdateEnemies(dt);
        if (timerPaused) timerPaused = false;
        else if ((timeShield -= dt) < 0)
        {
            timeCounter -= timeShield;
            timeShield = 0;
        }
        if (timeCounter < dur) return;
        state = State.LOST;
        hadUltimateLeft = world.heroes.Exists(static hero => hero.HasMainSkillAvailable());
        hadFallenHero = world.heroes.Exists(static hero => hero.IsDead());
        OnChallengeLost();
    }

    /// <summary>The player went home before the time was over.</summary>
    public bool wasAbandoned => state == State.LOST && timeCounter < dur;

    public void AddTimeShield(float timeRatio) => timeShield += dur * timeRatio;
    protected virtual void OnChallengeLost() => world.OnChallengeLost();

    public virtual void Abandon()
    {
        state = State.LOST;
        enemies.Clear();
    }

    // ---------------------------------------------------------------- the waves

    protected abstract void CreateNewEnemies();

    public override void LoadTotWave(int newTotWave)
    {
        totWave = Math.Max(1, newTotWave);
        enemies.Clear();
        CreateNewEnemies();
    }

    public override bool HasWaveProgression() => true;
    public override bool HasTargetTotWave() => true;
    public override int GetTotWave() => totWave;
    public override int GetWaveNumber() => totWave;
    public override StringBuilder GetWaveProgress(StringBuilder builder) =>
        builder.Append(Math.Min(totWave, GetTargetTotWave())).Append('/').Append(GetTargetTotWave());

    public override bool CanGoToBoss() => false;
    public override bool CanLeaveBoss() => false;
    public override bool CanPrestigeNowExceptRainingGlory() => false;
}
