/*
 * Ends a run in two stages. The won, lost and not-completed handlers record the result and clear
 * the field; the two UI confirmations then either start a rain or a duck, or reset the run at
 * once. A prestige skips the confirmation and goes straight to its rain. Rain and duck are only
 * flagged here: Update watches isRainingGlory and isRainingDuck and finishes the run once the
 * field is empty. The choice of the next challenge starts from activeChallenge, so that must still
 * be the finished one when the choice is made.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>How a run ends: the adventure by a prestige, everything else won or lost.</summary>
public sealed partial class World
{
    const int MAX_PRESTIGE_DROPS = 50;
    const int RIFT_THAT_ASKS_FOR_RATING = 4;

    /// <summary>
    /// Index into allChallenges, with -1 for no rift beaten. The rift after it is the furthest one
    /// open, so this number decides what can be played.
    /// </summary>
    internal int cachedLatestBeatenRiftChallengeIndex = -1;
    /// <summary>
    /// Losses in a row on the same challenge. The id of -1 stands for none lost yet, and a
    /// different id starts the count again at 1.
    /// </summary>
    internal int lastRiftIdLost = -1, sameRiftLoseCount, lastTimeChallengeIdLost = -1, sameTimeChallengeLoseCount;

    /// <summary>Clears the field and puts the heroes at rest.</summary>
    void InitRainResult()
    {
        activeChallenge.enemies.Clear();
        ClearCreatures();
        projectiles.Clear();
        foreach (var hero in heroes)
        {
            hero.pos.X += 0.3f;
            hero.buffs.Clear();
            hero.SetHealthFull();
            hero.CancelSkills();
            hero.UpdateState(Hero.State.IDLE);
            hero.InterruptWeapon();
        }
    }

    void Prestige(bool isMega)
    {
        InitRainResult();
        isRainingGlory = true;
        // A dragon that is waiting or being answered is cancelled, and one that isn't there starts
        // its waiting time from zero. In its other states it carries on untouched.
        if (adDragonState is AdDragonState.IDLE or AdDragonState.WAIT_UI or AdDragonState.ACTIVATE) OnAdCancel();
        else if (adDragonState == AdDragonState.NONEXISTANCE) adDragonTimeCounter = 0;
        CreatePrestigeRain(isMega);
        shouldSave = true;
        currentSim.tutorial.Prestiged();
    }

    public double GetNumMythstonesOnPrestige(bool isMega) => (isMega ? 2 : 1) * activeChallenge.GetNumMythstonesOnPrestige();
    public double GetNumMythstonesOnPrestigePure() => activeChallenge.GetNumMythstonesOnPrestigePure();
    public double GetNumMythstonesOnPrestigeArtifactBonus() => activeChallenge.GetNumMythstonesOnPrestigeArtifactBonus();

    void CreatePrestigeRain(bool isMega)
    {
        // The sum is split over at most 50 drops, and dividing by the count keeps the total
        // whatever the cast cuts off. For example 120 gives 50 drops of 2.4, and 7 gives 7 drops
        // of 1.
        var amount = GetNumMythstonesOnPrestige(isMega);
        var count = (int)Math.Min(amount, MAX_PRESTIGE_DROPS);
        for (var i = 0; i < count; i++)
        {
            var x = random.GetRandomFloat(-0.9f, 0.9f);
            var ground = random.GetRandomFloat(-0.4f, 0.4f);
            var drop = new DropCurrency(CurrencyType.MYTHSTONE, amount / count, this, false);
            drop.InitVel(0, new Vector3(x, 2 + i, 0), ground, Vector3.Zero);
            drops.Add(drop);
        }
    }

    void Say(string voice) => AddSoundEvent(new SoundEventUiVariedVoiceSimple(voice, HeroIds.GREEN_MAN, 1));

    // ---------------------------------------------------------------- timed challenges and rifts

    public void OnChallengeWon()
    {
        shouldSave = true;
        // Outside the adventure this number is the unbroken row of challenges in state WON, so the
        // one just won is counted only if its state has been set before this call.
        currentSim.profile.stats.OnChallengeWin(GetNumCollectedUnlocks());
        Say("voGreenManTimeChallengeComplete");
        InitRainResult();
    }

    public void OnChallengeLost()
    {
        Say("voGreenManTimeChallengeFail");
        InitRainResult();
        if (gameMode == GameMode.CRUSADE)
            currentSim.outbox.Tell("TIME_CHALLENGE_FAILED", new() { ["index"] = allChallenges.IndexOf(activeChallenge) });
    }

    public void OnTimeChallengeNotCompleted(int challengeId)
    {
        // Compares with the previous id, so it must run before the next line overwrites that.
        // Losing 3, 3, 3 and then 5 gives the counts 1, 2, 3 and 1.
        sameTimeChallengeLoseCount = challengeId == lastTimeChallengeIdLost ? sameTimeChallengeLoseCount + 1 : 1;
        lastTimeChallengeIdLost = challengeId;
        currentSim.timeChallengesLostCount++;
        InitRainResult();
    }

    public void OnRiftWon()
    {
        // Must be called while a rift is active; any other challenge makes this cast throw.
        var rift = (ChallengeRift)activeChallenge;
        shouldSave = true;
        Say("voRiftComplete");
        sameRiftLoseCount = 0;
        InitRainResult();
        // Only the first win of a regular rift moves the progress on. A replay has its unlock
        // collected already, and cursed rifts are outside allChallenges' order.
        if (rift.unlock is { isCollected: false } && !rift.IsCursed)
        {
            // One step is enough, since IsRiftChallengeUnlocked lets nobody past the index after
            // the latest beaten one.
            cachedLatestBeatenRiftChallengeIndex++;
            // The index counts from 0, so 4 is the fifth entry, and it can only ask on that rift's
            // first win.
            if (allChallenges.IndexOf(rift) == RIFT_THAT_ASKS_FOR_RATING && currentSim.ratingState is RatingState.NeverAsked or RatingState.AskLater)
                currentSim.shouldAskForRate = true;
        }
        currentSim.profile.stats.numRiftWon++;
        if (!rift.IsCursed) return;
        currentSim.profile.stats.numCursedRiftWon++;
        currentSim.outbox.Tell("DEZ_CURSED_GATE_COMPLETED", new() { ["num_cursed_gate_completed"] = currentSim.profile.stats.numCursedRiftWon });
    }

    public void OnRiftLost() => Say("voRiftFail");

    public void OnRiftNoCompleted(int challengeId)
    {
        // The same counting as for timed challenges, with its own pair of fields so that the two
        // modes don't break each other's row.
        sameRiftLoseCount = challengeId == lastRiftIdLost ? sameRiftLoseCount + 1 : 1;
        lastRiftIdLost = challengeId;
        InitRainResult();
    }

    // ---------------------------------------------------------------- the player has seen the result

    public void OnChallengeUiConfirmWin()
    {
        // Without a time limit or without an unlock there is nothing to hand out and no next
        // challenge to choose, so only the save is asked for.
        if (activeChallenge is not ChallengeWithTime { unlock: { } unlock } challenge)
        {
            shouldSave = true;
            return;
        }
        var rift = challenge as ChallengeRift;
        // Taken once before anything is handed out, so that all the branches below agree on it.
        var isFirstWin = !unlock.isCollected;
        // A replayed rift pays points, as its unlock has been given already.
        if (!isFirstWin && rift != null) earnedRiftPoints += rift.riftPointReward;
        if (unlock.DoesRewardCurrency())
        {
            // The move to the next rift waits for the end of the rain, because OnRainGloryComplete
            // still has to reset the won rift through activeChallenge.
            advanceToNextRiftAfterRainGlory = rift != null && isFirstWin;
            // Raised for a replay too, although that rains nothing: with no drops on the field,
            // Update completes the run in its next step.
            isRainingGlory = true;
            if (isFirstWin) unlock.RainCurrency();
            if (rift is { IsCursed: true }) currentSim.rifts.cursedGatesBeaten++;
            else if (rift != null && isFirstWin) currentSim.rifts.RecalculateUnlockedCursedRiftSlots();
            return;
        }
        // Other rewards don't rain. The unlock is kept in earnedUnlock, and the run is reset right
        // here instead of in OnRainGloryComplete.
        earnedUnlock = unlock;
        if (rift == null) SetupNextChallenge();
        else if (rift.IsCursed) SelectNextCursedRiftOrRegular();
        else
        {
            // A replayed regular rift stays the active one, ready to be played again; only a first
            // win moves on.
            rift.Reset();
            if (isFirstWin) AdvanceToNextRiftChallenge();
        }
        ResetPrestige();
        shouldSave = true;
    }

    public void OnChallengeUiConfirmLose()
    {
        // UpdateDuck counts from here, so the duck comes a full duckInitPeriod after the
        // confirmation and not at once.
        duckInitTimer = 0;
        isRainingDuck = true;
        shouldSave = true;
    }

    internal void SetupNextChallenge()
    {
        // Takes the first challenge in list order that isn't won, which may lie before the one
        // just played.
        if (allChallenges.Find(challenge => challenge.state != Challenge.State.WON) is { } next)
        {
            activeChallenge = next;
            next.Reset();
            return;
        }
        activeChallenge = allChallenges[0];
        // Reached only when all are won. The |= never takes back a completion, and rifts don't
        // count as completing the mode.
        isCompleted |= activeChallenge is not ChallengeRift;
    }

    void AdvanceToNextRiftChallenge()
    {
        // The active rift stays when it is the last one or when the next isn't discovered yet.
        var next = allChallenges.IndexOf(activeChallenge) + 1;
        if (next < allChallenges.Count && IsDiscovered(next)) activeChallenge = allChallenges[next];
    }

    bool IsDiscovered(int index) => ((ChallengeRift)allChallenges[index]).discoveryIndex <= currentSim.rifts.riftDiscoveryIndex;

    void SelectNextCursedRiftOrRegular()
    {
        // The place is looked up before the removal, because afterwards the same index belongs to
        // the follower. Of three rifts, removing index 1 selects the former third; removing index
        // 2 leaves two, so the choice wraps to 0.
        var index = cursedChallenges.IndexOf(activeChallenge);
        cursedChallenges.RemoveAt(index);
        if (cursedChallenges.Count > 0)
        {
            activeChallenge = cursedChallenges[index < cursedChallenges.Count ? index : 0];
            return;
        }
        // With no cursed rift left, goes back to the gate the player had last, cut to the list's
        // end, and from there down to one that is discovered. Index 0 is taken without asking.
        var regular = Math.Min(currentSim.rifts.lastSelectedRegularGateIndex, allChallenges.Count - 1);
        while (regular > 0 && !IsDiscovered(regular)) regular--;
        activeChallenge = allChallenges[regular];
    }

    /// <summary>What comes after a cursed rift that has faded away.</summary>
    internal Challenge GetNextCursedRiftOrRegular()
    {
        if (cursedChallenges.Count > 0) return cursedChallenges[0];
        var next = GetLatestUnlockedRiftChallengeIndex();
        // Falls back by one when the next rift is open but undiscovered: with 4 as the latest
        // beaten, that is 5 if discovered and otherwise 4.
        return allChallenges[next > 0 && !IsDiscovered(next) ? next - 1 : next];
    }

    // ---------------------------------------------------------------- how far the player has come

    public int GetActiveChallengeIndex() => (IsActiveChallengeCursed() ? cursedChallenges : allChallenges).IndexOf(activeChallenge);
    /// <summary>
    /// With nothing beaten, -1 + 1 gives the first rift. With all of ten beaten, 9 + 1 is cut back
    /// to 9.
    /// </summary>
    public int GetLatestUnlockedRiftChallengeIndex() => Math.Min(cachedLatestBeatenRiftChallengeIndex + 1, allChallenges.Count - 1);
    public bool IsActiveChallengeCursed() => activeChallenge is ChallengeRift { IsCursed: true };
    /// <summary>
    /// The id must belong to a rift in allChallenges, as First throws when it finds none.
    /// </summary>
    public bool IsRiftBeaten(int id) => allChallenges.OfType<ChallengeRift>().First(rift => rift.id == id).unlock is { isCollected: true };

    /// <summary>
    /// Index 0 is open whatever the discovery. Others need both conditions: with 2 as the latest
    /// beaten, indexes up to 3 pass the second one.
    /// </summary>
    public bool IsRiftChallengeUnlocked(int index, int discoveryIndex) => index == 0
        || discoveryIndex >= ((ChallengeRift)allChallenges[index]).discoveryIndex && cachedLatestBeatenRiftChallengeIndex + 1 >= index;

    /// <summary>After a game was loaded.</summary>
    internal void CacheLatestBeatenRiftChallengeIndex() =>
        cachedLatestBeatenRiftChallengeIndex = allChallenges.FindLastIndex(static challenge => challenge is ChallengeRift { unlock.isCollected: true });
}
