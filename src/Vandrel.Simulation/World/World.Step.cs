/*
 * Advances the whole battle by one step through Update. It works out how fast time runs, rebuilds
 * the buffs, then the unit stats, then moves challenge, ring, heroes, projectiles and effects, so
 * that each part acts on this step's values. Three times are in use: dt is real time, warpedDt
 * adds time warp and buffs, and battleDt is slowed further by a hero's black curtain. At the end
 * it looks at the two raining flags, which the outcome methods raise, and resets the run when the
 * rain or the duck is over.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>One step of the battle, in its order.</summary>
public sealed partial class World
{
    const float BLACK_CURTAIN_SLOWING = 0.75f;
    const float AUTO_UPGRADE_PERIOD = 0.07f;
    const float duckInitPeriod = 1;

    /// <summary>
    /// The step's real length, kept for those that must not follow the time warp.
    /// </summary>
    internal float dtUnwarp;
    float autoUpgradeTimer, duckInitTimer;
    /// <summary>
    /// Set when a win is confirmed and read when the rain ends, since the rift can't change in
    /// between.
    /// </summary>
    bool advanceToNextRiftAfterRainGlory;

    /// <summary>The rewards of a finished run lie on the field.</summary>
    public bool isRainingGlory { get; internal set; }

    /// <summary>A lost run ends with a duck.</summary>
    public bool isRainingDuck { get; internal set; }

    public bool IsRaining() => isRainingGlory || isRainingDuck;
    public float GetTimeSpeedFactor() => timeWarpTimeLeft > 0 ? timeWarpSpeed : 1;

    public void Update(float dt, Taps? taps)
    {
        dtUnwarp = dt;
        // The buff total still holds the last step's values here, because UpdateBuffEffect runs
        // further down. A dt of 0.02 with a warp of 2 and a factor of 1 gives 0.04.
        var warpedDt = dt * GetTimeSpeedFactor() * buffTotalEffect.timeUpdateFactor;
        // Counts down in real time, or a warp would use itself up faster the stronger it is.
        timeWarpTimeLeft = Math.Max(timeWarpTimeLeft - dt, 0);

        hasJustActivatedCurencyDragon = false;
        // Both tap flags last for one step only. The distance is compared in squares, and a tap
        // counts only while the dragon is idle.
        hasJustActivatedAdDragon = adDragonState == AdDragonState.IDLE && taps != null && taps.HasAtLeastOneNew()
            && GameMath.D2xy(taps.GetAnyNew(), adDragonPos) < AD_DRAGON_TAP_R2;

        timeSinceStartup += warpedDt;
        pastDamageTimer -= warpedDt;
        if (pastDamageTimer < 0) (numPastDamages, pastDamageTimer) = (0, 0);
        // Fades by 0.3% per step, whatever the step's length, and stops once it is at 100 or less.
        if (highestDamageBefore > 100) highestDamageBefore *= 0.997;
        ringUltraCritTimer += warpedDt;

        blackCurtainRatio = 0;
        for (var i = 0; i < heroes.Count; i++) blackCurtainRatio = Math.Max(blackCurtainRatio, heroes[i].GetBlackCurtainRatio());

        // Must run before the next line, which reads whether a currency dragon was tapped in this
        // step.
        UpdateCurrencyDragons(dt, taps);
        var isDragonTapped = hasJustActivatedAdDragon || hasJustActivatedCurencyDragon;
        // A tap that hit a dragon isn't also a tap for the ring.
        var hasAnyRingTap = taps != null && taps.HasAtLeastOneNew() && !isDragonTapped;

        // An ultimate slows everything but whoever casts it.
        var blackCurtainTimeFactor = 1 - BLACK_CURTAIN_SLOWING * blackCurtainRatio;
        // With the curtain fully drawn 1 - 0.75 leaves a quarter of the speed; at half, 0.625 of
        // it.
        var battleDt = warpedDt * blackCurtainTimeFactor;
        UpdateBuffEffect(battleDt, hasAnyRingTap);
        if (activeChallenge is ChallengeRift rift) rift.UpdateEffects(battleDt);
        UpdateUnitStats(battleDt);
        activeChallenge.Update(battleDt, dtUnwarp);
        UpdateAdDragon(dt);
        // Without taps the ring still updates, but a tap on a dragon or outside the action doesn't
        // reach it.
        UpdateTotem(battleDt, isDragonTapped || activeChallenge.state != Challenge.State.ACTION ? null : taps);
        // Gets the two factors apart, because each hero decides whether the curtain slows it.
        UpdateHeroes(warpedDt, blackCurtainTimeFactor);

        UpdateProjectiles(battleDt);
        UpdateTreasureDrops(battleDt);
        UpdateSwarmDragons(battleDt);
        UpdateDruidStampedes(battleDt);
        UpdateSupportAnimals(battleDt);
        UpdateDrops(battleDt, taps);
        UpdatePastDamages(battleDt);
        UpdateFutureDamages(battleDt);
        UpdateVisualEffects(battleDt);
        UpdateMaxStageReached();
        foreach (var boost in boosts)
            if (boost.timeLeft > 0) boost.OnStepped(this);

        // Collecting the last drop ends the rain, so nothing else needs to report that it is over.
        if (isRainingGlory && drops.Count == 0) OnRainGloryComplete();
        if (isRainingDuck && !HasActiveDuck()) UpdateDuck(warpedDt);
    }

    void UpdateBuffEffect(float dt, bool hasAnyRingTap)
    {
        // The total is built anew in each step. Init has to come first, as it would wipe out what
        // the others add.
        buffTotalEffect.Init();
        if (gameMode == GameMode.RIFT) buffTotalEffect.constantHeroReviveTime = RIFT_REVIVE_TIME;
        UpdateBoosts(dt, hasAnyRingTap);
        UpdateAutoUpgrade(dt);
        totem?.UpdateBuffTotalWorldEffect(buffTotalEffect);
        for (var i = 0; i < heroes.Count; i++) heroes[i].UpdateBuffTotalWorldEffect(buffTotalEffect);
        var enemies = activeChallenge.enemies;
        for (var i = 0; i < enemies.Count; i++) enemies[i].UpdateBuffTotalWorldEffect(buffTotalEffect);
    }

    void UpdateAutoUpgrade(float dt)
    {
        // Only in the adventure, and a limit of 0 or less means that the player has no automatic
        // upgrades.
        if (gameMode != GameMode.STANDARD || autoUpgradeDisabled || universalBonus.autoUpgradeMaxCost <= 0) return;
        autoUpgradeTimer += dt;
        if (autoUpgradeTimer <= AUTO_UPGRADE_PERIOD) return;
        // Back to 0 and not reduced by the period, so a long step gives one round of purchases and
        // not several to catch up.
        autoUpgradeTimer = 0;

        var maxCost = universalBonus.autoUpgradeMaxCost;
        Hero? hero = null;
        var heroPrice = double.MaxValue;
        // The cost asked with false is held against the limit, and the one asked with true is what
        // will be paid, so the latter picks the cheapest.
        foreach (var candidate in heroes)
            if (candidate.GetUpgradeCost(false) <= maxCost && candidate.GetUpgradeCost(true) is var price && price < heroPrice)
                (hero, heroPrice) = (candidate, price);
        // MaxValue stands for no candidate, so that the other side wins the Math.Min below.
        var ringPrice = totem != null && totem.GetUpgradeCost(false) <= maxCost ? totem.GetUpgradeCost(true) : double.MaxValue;
        if (gold.CanAfford(Math.Min(heroPrice, ringPrice)))
        {
            // On equal prices the hero goes first. With heroes at 80 and a ring at 60, the ring is
            // bought.
            if (hero != null && heroPrice <= ringPrice) TryUpgradeHero(hero);
            else TryUpgradeTotem();
            currentSim.outbox.stateJustChanged = true;
        }
        // Independent of the purchase above, and only after it, so the milestone has to be paid
        // from what is left.
        if (autoUpgradeMilestones && GetNextChallangeUpgradeCost() <= maxCost) TryBuyWorldUpgrade();
    }

    internal void UpdateUnitStats(float dt)
    {
        totem?.UpdateStats(dt);
        for (var i = 0; i < heroes.Count; i++) heroes[i].UpdateStats(dt);
        var enemies = activeChallenge.enemies;
        for (var i = 0; i < enemies.Count; i++) enemies[i].UpdateStats(dt);
    }

    void UpdateTotem(float dt, Taps? taps)
    {
        if (totem == null) return;
        // Read before the countdown, so the step in which the time runs out still taps.
        var autoTap = autoTapTimeLeft > 0;
        autoTapTimeLeft = Math.Max(autoTapTimeLeft - dt, 0);
        totem.UpdateTotem(dt, taps, autoTap);
    }

    void UpdateHeroes(float dt, float blackCurtainTimeFactor)
    {
        // The boosts' visuals are bit flags, joined so that each hero gets the looks of all
        // running boosts at once.
        var visuals = 0;
        foreach (var boost in boosts)
            if (boost.timeLeft > 0) visuals |= boost.visuals;
        for (var i = 0; i < heroes.Count; i++)
        {
            var hero = heroes[i];
            hero.Update(hero.CanBeSlowedByBlackCurtain() ? dt * blackCurtainTimeFactor : dt, visuals);
            // Spends at most one point per hero and step, so a larger stock goes over several
            // steps.
            if (autoSkillDistribute && hero.GetNumUnspentSkillPoints() > 0) SpendSkillPoint(hero);
        }
    }

    void SpendSkillPoint(Hero hero)
    {
        List<(int branch, int index)> skills = [];
        // -1 is how TryUpgradeSkill recognises the ultimate; the 0 beside it is only a filler.
        if (hero.CanUpgradeSkillUlti()) skills.Add((-1, 0));
        for (var i = 0; i < hero.GetSkillBranchLength(0); i++)
            for (var branch = 0; branch < 2; branch++)
                if (hero.CanUpgradeSkill(branch, i)) skills.Add((branch, i));
        // With nothing to upgrade yet the point stays unspent, and the next step tries again.
        if (skills.Count == 0) return;
        var chosen = random.GetRandomListElement(skills);
        TryUpgradeSkill(hero, chosen.branch, chosen.index);
    }

    void UpdateVisualEffects(float dt)
    {
        for (var i = visualEffects.Count - 1; i >= 0; i--)
        {
            visualEffects[i].Update(dt);
            if (visualEffects[i].IsToBeRemoved()) visualEffects.RemoveFastAt(i);
        }
        for (var i = visualLinedEffects.Count - 1; i >= 0; i--)
        {
            visualLinedEffects[i].Update(dt);
            if (visualLinedEffects[i].IsToBeRemoved()) visualLinedEffects.RemoveFastAt(i);
        }
    }

    void UpdateMaxStageReached()
    {
        var stage = activeChallenge.GetStageNumber();
        // A stage counts only once a wave of it is counted, and only a higher one than before goes
        // on.
        if (activeChallenge.GetWaveNumber() <= 0 || stage <= maxStageReached) return;
        maxStageReached = stage;
        // The news goes out only after a first prestige, and once the flag is up further records
        // in the adventure stay silent.
        if (gameMode != GameMode.STANDARD || currentSim.numPrestiges == 0 || currentSim.maxStageReachedInCurrentAdventure) return;
        currentSim.maxStageReachedInCurrentAdventure = currentSim.outbox.adventureMaxStageJustReached = true;
    }

    // ---------------------------------------------------------------- the end of a run

    internal void OnRainGloryComplete()
    {
        // After a prestige the adventure simply starts over. Any other rain belongs to a won
        // challenge, and the one to follow has to be chosen before ResetPrestige.
        if (!activeChallenge.CanPrestigeNowExceptRainingGlory())
        {
            if (activeChallenge is ChallengeRift rift)
            {
                rift.Reset();
                if (advanceToNextRiftAfterRainGlory)
                {
                    if (rift.IsCursed)
                    {
                        // A beaten cursed rift has new curses drawn before it gives up its place
                        // in the list.
                        currentSim.rifts.PickRandomCurses();
                        SelectNextCursedRiftOrRegular();
                    }
                    else AdvanceToNextRiftChallenge();
                }
            }
            else SetupNextChallenge();
        }
        ResetPrestige();
        isTransitioning = true;
    }

    bool HasActiveDuck() => visualEffects.Exists(static effect => effect.type == VisualEffect.Type.DUCK);

    void UpdateDuck(float dt)
    {
        // The method is entered again only when the duck is gone, and the timer, still at the
        // period, then shows that it has been here. So the lost run is reset at this point.
        if (duckInitTimer >= duckInitPeriod)
        {
            activeChallenge.Reset();
            ResetPrestige();
            isTransitioning = true;
            return;
        }
        duckInitTimer += dt;
        // Only the one step that crosses the period gets past here, so there is a single duck.
        if (duckInitTimer < duckInitPeriod) return;
        // Without heroes there is none to sit on, and the duck appears at the origin.
        var hero = GetRandomHero();
        visualEffects.Add(new VisualEffect(VisualEffect.Type.DUCK, 1)
        {
            pos = hero == null ? Vector3.Zero : hero.pos + new Vector3(0, 0.9f * hero.GetHeight(), 0),
        });
        AddSoundEvent(new SoundEventSound(SoundType.UI, "", false, 0, new SoundDelayed(0.4f, "uiDuck", 1)));
    }
}
