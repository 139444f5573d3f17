namespace Vandrel.Simulation;

/// <summary>
/// Guides a new player. Each feature has a track of its own that counts up to FIN; the rest of the game asks the gates
/// whether a feature is open yet or whether the battle must wait.
/// </summary>
public sealed partial class TutorialManager(Simulator sim)
{
    First _first;

    /// <summary>Seconds since the first track last moved.</summary>
    public float timeCounter { get; internal set; }
    public float fightBossButtonTimer { get; internal set; }
    public float skillScreenTimer { get; internal set; }

    public bool pressedOkay { get; internal set; }

    public First first
    {
        get => _first;
        internal set
        {
            if (value == _first) return;
            timeCounter = 0;
            _first = value;
        }
    }

    public bool ShouldShowRingUi() => first > First.RING_OFFER;
    public bool ShouldShowTopUi() => first > First.RING_CLAIMED;
    public bool IsHeroesTabUnlocked() => first > First.FIGHT_RING;
    public bool ShouldShowNewHeroButton() => first > First.FIGHT_RING_2;
    public bool ShouldIncrementTotWave() => first > First.HERO_BUY_BUTTON;
    public bool ShouldShowWaveName() => first > First.FIGHT_HERO;
    public bool ShouldShowSkillButtons() => first > First.FIGHT_HERO_BOSS_WAIT;
    public bool ShouldShowStageBar() => first > First.FIGHT_HERO_BOSS_DIE;
    public bool ShouldShowBossButtons() => first > First.FIGHT_HERO_BOSS_DIE;
    public bool ShouldEnemiesSpawnWithoutWaiting() => first == First.FIGHT_RING;
    public bool IsHubTabUnlocked() => first == First.FIN;

    public bool IsModeTabUnlocked() => modeTab != ModeTab.BEFORE_BEGIN;
    public bool IsArtifactsTabUnlocked() => artifactsTab != ArtifactsTab.BEFORE_BEGIN;
    public bool IsShopTabUnlocked() => shopTab != ShopTab.BEFORE_BEGIN;
    public bool ShouldLootpackRewardGearForFirstBoughtHero() => shopTab != ShopTab.FIN;
    public bool IsCharmHubUnlocked() => charmHub != CharmHub.BEFORE_BEGIN;
    public bool IsAeonDustUnlocked() => aeonDust >= AeonDust.COLLECT || sim.rifts.riftQuestDustCollected > 0;
    public bool AreFlashOffersUnlocked() => flashOffersUnlocked != FlashOffersUnlocked.BEFORE_BEGIN;

    /// <summary>The battle must stand still.</summary>
    public bool IsPaused()
    {
        if (first is First.WELCOME or First.RING_OFFER or First.RING_CLAIMED or First.RING_UPGRADE or First.RING_UPGRADE_DONE or First.ULTIMATE_SELECT)
            return true;
        return IsRunning(firstCharm) && sim.host.uiState switch
        {
            UiState.NONE => sim.activeWorld.activeChallenge.state == Challenge.State.ACTION,
            UiState.CHARM_SELECTING => true,
            UiState.RIFT_RUN_CHARMS => firstCharm != FirstCharm.SHOW_COLLECTION,
            _ => false,
        };
    }

    /// <summary>
    /// Nobody listens while a boss or a clock is there, or when the run is over: the guide goes on afterwards, and the ring is the player's own.
    /// </summary>
    public bool mustWait => sim.host.uiState == UiState.NONE
        && sim.activeWorld.activeChallenge is { isHurried: true } or { state: Challenge.State.SETUP } && !IsPaused();

    public bool CanTotemFire() => !IsPaused() && (mustWait
        || first is not (First.HEROES_TAB_UNLOCK or First.HERO_AVAILABLE or First.HERO_BUY_BUTTON or First.HERO_UPGRADE_AVAILABLE or First.HERO_UPGRADE_TAB)
        && trinketHeroTab != TrinketHeroTab.UNLOCKED && !IsThereTutorialCurrently(thatHoldsRing: true));

    /// <summary>Only one track speaks at a time.</summary>
    public bool IsThereTutorialCurrently(bool thatHoldsRing = false)
    {
        foreach (var track in tracks)
            if ((track.holdsRing || !thatHoldsRing) && track.isSpeaking(this)) return true;
        return false;
    }

    /// <summary>The tutorial of a new game.</summary>
    public void Reset()
    {
        SetAll(isFinished: false);
        // These came when everybody they were written for had played for years.
        allRiftsFinished = AllRiftsFinished.FIN;
        artifactOverhaul = ArtifactOverhaul.FIN;
        timeCounter = fightBossButtonTimer = skillScreenTimer = ringPrestigeReminderPeriod = 0;
        hasWelcomed = false;
        missionIndex = -1;
        foreach (var mission in missions) mission.Reset();
    }

    /// <summary>Finishes the whole tutorial at once.</summary>
    public void Done()
    {
        SetAll(isFinished: true);
        missionIndex = missions.Length;
    }

    static bool IsRunning<T>(T state) where T : struct, Enum =>
        !EqualityComparer<T>.Default.Equals(state, default) && !EqualityComparer<T>.Default.Equals(state, Steps<T>.fin);

    /// <summary>The step after this one. A track that gets to its end is reported.</summary>
    T Next<T>(T state) where T : struct, Enum
    {
        if (EqualityComparer<T>.Default.Equals(state, Steps<T>.fin)) return state;
        var next = Steps<T>.all[Array.IndexOf(Steps<T>.all, state) + 1];
        if (EqualityComparer<T>.Default.Equals(next, Steps<T>.fin)) OnTutorialStep(typeof(T).Name);
        return next;
    }

    void OnTutorialStep(string track) =>
        sim.outbox.Tell("TUTORIAL_STEP_COMPLETE", new() { ["name"] = track });

    static class Steps<T> where T : struct, Enum
    {
        public static readonly T[] all = Enum.GetValues<T>();
        public static readonly T fin = all[^1];
    }
}
