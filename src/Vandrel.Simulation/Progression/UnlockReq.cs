/*
 * Decides whether a milestone has been reached and words it for the player. Each condition keeps
 * just its target, given at construction, and IsSatisfied compares that with the live state of the
 * simulator, the world or a challenge on every call. Nothing is remembered, so an answer can
 * change when that state does. The text methods step down from a wording with numbers to vaguer
 * ones, with a separate one for a condition that is met, and some classes use one text for two
 * steps.
 */
namespace Vandrel.Simulation;

/// <summary>What a milestone asks for, with texts in three lengths.</summary>
public abstract class UnlockReq
{
    public abstract bool IsSatisfied(Simulator sim, World world);
    public abstract string GetReqString();
    public abstract string GetReqStringLessDetail();
    public abstract string GetReqStringEvenLessDetail();

    /// <summary>The number that the screen shows as the target, or -1.</summary>
    public virtual int GetReqInt() => -1;
    public abstract string GetReqSatisfiedString();
}

public sealed class UnlockReqReachStage(int stageNo) : UnlockReq
{
    /// <summary>
    /// The initializer reads the constructor parameter, while the methods below bind to this field
    /// of the same name, so the target is stored once.
    /// </summary>
    public readonly int stageNo = stageNo;

    /// <summary>
    /// The target itself counts: with stageNo 80, a maxStageReached of 79 fails and 80 passes.
    /// </summary>
    public override bool IsSatisfied(Simulator sim, World world) => world.maxStageReached >= stageNo;
    public override string GetReqString() => LM.Get("UNLOCK_REQ_STAGE", stageNo);
    public override string GetReqStringLessDetail() => LM.Get("UNLOCK_REQ_LESS_STAGE");
    public override string GetReqStringEvenLessDetail() => LM.Get("UNLOCK_REQ_LEAST_STAGE");
    public override int GetReqInt() => stageNo;
    public override string GetReqSatisfiedString() => LM.Get("UNLOCK_REQ_SATISFIED_STAGE", stageNo);
    public int GetStageNo() => stageNo;
}

public sealed class UnlockReqTimeChallenge(ChallengeWithTime challenge) : UnlockReq
{
    public readonly ChallengeWithTime challenge = challenge;

    /// <summary>
    /// Ignores both arguments. The answer lies in the challenge given to the constructor, so that
    /// must be the very object whose state the game updates.
    /// </summary>
    public override bool IsSatisfied(Simulator sim, World world) => challenge.state == Challenge.State.WON;
    public override string GetReqStringLessDetail() => LM.Get("UNLOCK_REQ_LESS_TIME_CHALLENGE");
    public override string GetReqStringEvenLessDetail() => LM.Get("UNLOCK_REQ_LEAST_TIME_CHALLENGE");

    /// <summary>
    /// The wave count and duration are read from a TimeChallenge; another kind of ChallengeWithTime
    /// gets the text without numbers. GetReqSatisfiedString falls back one step further, to the
    /// shortest text.
    /// </summary>
    public override string GetReqString() => challenge is TimeChallenge time
        ? LM.GetFormat("UNLOCK_REQ_TIME_CHALLENGE", time.numWaves, GameMath.GetTimeLessDetailedString(time.dur, true))
        : GetReqStringLessDetail();

    public override string GetReqSatisfiedString() => challenge is TimeChallenge time
        ? LM.GetFormat("UNLOCK_REQ_SATISFIED_TIME_CHALLENGE", time.numWaves, GameMath.GetTimeLessDetailedString(time.dur, false))
        : GetReqStringEvenLessDetail();
}

public sealed class UnlockReqRiftChallenge(ChallengeRift challenge) : UnlockReq
{
    public readonly ChallengeRift challenge = challenge;

    public override bool IsSatisfied(Simulator sim, World world) => challenge.state == Challenge.State.WON;
    public override string GetReqStringLessDetail() => LM.Get("UNLOCK_REQ_LESS_TIME_CHALLENGE");
    public override string GetReqStringEvenLessDetail() => LM.Get("UNLOCK_REQ_LEAST_TIME_CHALLENGE");

    /// <summary>
    /// Uses the same text keys as the time challenge, filled from the rift's own wave target and
    /// duration, so editing one of those texts changes both kinds.
    /// </summary>
    public override string GetReqString() =>
        LM.GetFormat("UNLOCK_REQ_TIME_CHALLENGE", challenge.targetTotWaveNo, GameMath.GetTimeLessDetailedString(challenge.dur, true));

    public override string GetReqSatisfiedString() =>
        LM.GetFormat("UNLOCK_REQ_SATISFIED_TIME_CHALLENGE", challenge.targetTotWaveNo, GameMath.GetTimeLessDetailedString(challenge.dur, false));
}

public sealed class UnlockReqPrestigeAfterStage(int stageNo) : UnlockReq
{
    public readonly int stageNo = stageNo;

    /// <summary>
    /// With no prestige on record the stage counts as 0, which fails for a target of 1 or more.
    /// Only the run held in lastPrestigeRunstats is looked at, not the best one.
    /// </summary>
    public override bool IsSatisfied(Simulator sim, World world) => (sim.lastPrestigeRunstats?.stage ?? 0) >= stageNo;
    public override string GetReqString() => LM.Get("UNLOCK_REQ_PRESTIGE_STAGE", stageNo);
    public override string GetReqStringLessDetail() => LM.Get("UNLOCK_REQ_LESS_PRESTIGE");
    /// <summary>
    /// There is no shorter prestige text, so the last two steps read the same.
    /// </summary>
    public override string GetReqStringEvenLessDetail() => GetReqStringLessDetail();
    public override int GetReqInt() => stageNo;
    public override string GetReqSatisfiedString() => GetReqString();
}

public sealed class UnlockReqHeroes(int numHeroes) : UnlockReq
{
    public readonly int numHeroes = numHeroes;

    public override bool IsSatisfied(Simulator sim, World world) => sim.unlockedHeroIds.Count >= numHeroes;
    public override string GetReqString() => LM.Get("UNLOCK_REQ_HEROES", numHeroes);
    public override string GetReqStringLessDetail() => LM.Get("UNLOCK_REQ_LESS_HEROES");
    public override string GetReqStringEvenLessDetail() => LM.Get("UNLOCK_REQ_LEAST_HEROES");
    public override int GetReqInt() => numHeroes;
    public override string GetReqSatisfiedString() => LM.Get("UNLOCK_REQ_SATISFIED_HEROES", numHeroes);
}

public sealed class UnlockReqPrestige(int numPrestiges) : UnlockReq
{
    public readonly int numPrestiges = numPrestiges;

    public override bool IsSatisfied(Simulator sim, World world) => sim.numPrestiges >= numPrestiges;
    public override string GetReqString() => LM.Get("UNLOCK_REQ_PRESTIGE", numPrestiges);
    public override string GetReqStringLessDetail() => LM.Get("UNLOCK_REQ_LESS_PRESTIGE");
    public override string GetReqStringEvenLessDetail() => GetReqStringLessDetail();
    public override int GetReqInt() => numPrestiges;
    public override string GetReqSatisfiedString() => GetReqString();
}

/// <param name="level">Counted from 0; players read it from 1.</param>
public sealed class UnlockReqReachHeroLevel(int level) : UnlockReq
{
    public readonly int level = level;

    /// <summary>
    /// One hero is enough, and a world without heroes gives false. The comparison uses the raw
    /// level: with level 9 a hero at 9 passes, while the texts and GetReqInt show 10 and GetLevel
    /// still returns 9.
    /// </summary>
    public override bool IsSatisfied(Simulator sim, World world) => world.heroes.Any(hero => hero.level >= level);
    public override string GetReqString() => LM.Get("UNLOCK_REQ_HERO_LEVEL", level + 1);
    public override string GetReqStringLessDetail() => LM.Get("UNLOCK_REQ_LESS_HERO_LEVEL");
    public override string GetReqStringEvenLessDetail() => LM.Get("UNLOCK_REQ_LEAST_HERO_LEVEL");
    public override int GetReqInt() => level + 1;
    public override string GetReqSatisfiedString() => LM.Get("UNLOCK_REQ_SATISFIED_HERO_LEVEL", level + 1);
    public int GetLevel() => level;
}
