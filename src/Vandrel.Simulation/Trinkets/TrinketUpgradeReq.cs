/*
 * Tracks how far a hero has come with the deed a trinket demands. Each subclass joins a text key,
 * a counting buff and a formula for the number of deeds at a level. The base class holds progress
 * and the goal, req, which starts at 0 and has to be set before progress can be gathered.
 */
namespace Vandrel.Simulation;

/// <summary>A deed that a trinket asks of its hero, and how often it was done.</summary>
/// <param name="buffData">Counts the deeds of whoever carries it.</param>
public abstract class TrinketUpgradeReq(string descKey, BuffData buffData, int buffId)
{
    public double progress { get; private set; }
    public double req { get; internal set; }
    /// <summary>
    /// Each requirement owns its buff, since the subclasses create a new one in every constructor
    /// call.
    /// </summary>
    public readonly BuffData buffData = Init(buffData, buffId);
    public readonly string descKey = descKey;

    public float GetChanceWeight() => 1;
    public abstract int GetLevelReq(int level);
    /// <summary>
    /// Gives a fresh requirement of the same kind: progress and req are back at 0, and the buff is
    /// a new one.
    /// </summary>
    public abstract TrinketUpgradeReq GetCopy();

    public bool IsSatisfied() => progress >= req;
    /// <summary>
    /// Stops at the goal, so surplus deeds are lost: 28 of 30 plus 5 gives 30. While req is 0,
    /// nothing is added.
    /// </summary>
    public void IncreaseProgress(int amount) => progress = Math.Min(progress + amount, req);
    /// <summary>
    /// A goal of 0 counts as full, in line with IsSatisfied, and avoids dividing by zero.
    /// </summary>
    public float GetProgress() => req > 0 ? (float)(progress / req) : 1;
    public string GetDesc() => LM.GetFormat(descKey, req);

    /// <summary>
    /// Changes the buff it is given and returns the same object, so that it can run inside the
    /// field initializer.
    /// </summary>
    static BuffData Init(BuffData buffData, int id)
    {
        (buffData.id, buffData.isPermenant) = (id, true);
        return buffData;
    }
}

public sealed class TrinketUpgradeReqKill() : TrinketUpgradeReq("TRINKET_REQ_KILL", new BuffDataTrinketKill(), BuffIds.TrinketKill)
{
    public override int GetLevelReq(int level) => 30 + 3 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqKill();
}

public sealed class TrinketUpgradeReqAttack() : TrinketUpgradeReq("TRINKET_REQ_ATTACK", new BuffDataTrinketAttack(), BuffIds.TrinketAttack)
{
    public override int GetLevelReq(int level) => 100 + 10 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqAttack();
}

public sealed class TrinketUpgradeReqCastSpell() : TrinketUpgradeReq("TRINKET_REQ_CAST_SPELL", new BuffDataTrinketCastSpell(), BuffIds.TrinketCastSpell)
{
    public override int GetLevelReq(int level) => 20 + 2 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqCastSpell();
}

public sealed class TrinketUpgradeReqTakeDamage() : TrinketUpgradeReq("TRINKET_REQ_TAKE_DAMAGE", new BuffDataTrinketTakeDamage(), BuffIds.TrinketTakeDamage)
{
    public override int GetLevelReq(int level) => 60 + 6 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqTakeDamage();
}

public sealed class TrinketUpgradeReqUpgrade() : TrinketUpgradeReq("TRINKET_REQ_UPGRADE", new BuffDataTrinketUpgrade(), BuffIds.TrinketUpgrade)
{
    public override int GetLevelReq(int level) => 100 + 10 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqUpgrade();
}

public sealed class TrinketUpgradeReqDie() : TrinketUpgradeReq("TRINKET_REQ_DIE", new BuffDataTrinketDie(), BuffIds.TrinketDie)
{
    /// <summary>
    /// Whole-number division: levels 0 and 1 ask for 5 deaths, levels 2 and 3 for 6.
    /// </summary>
    public override int GetLevelReq(int level) => 5 + level / 2;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqDie();
}

public sealed class TrinketUpgradeReqEpicBoss() : TrinketUpgradeReq("TRINKET_REQ_EPIC_BOSS", new BuffDataTrinketEpicBoss(), BuffIds.TrinketEpicBoss)
{
    /// <summary>
    /// Grows by one every three levels: 3 for levels 0 to 2, then 4 from level 3.
    /// </summary>
    public override int GetLevelReq(int level) => 3 + level / 3;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqEpicBoss();
}

public sealed class TrinketUpgradeReqCritAttack() : TrinketUpgradeReq("TRINKET_REQ_CRIT_ATTACK", new BuffDataTrinketCritAttack(), BuffIds.TrinketCritAttack)
{
    public override int GetLevelReq(int level) => 40 + 4 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqCritAttack();
}

public sealed class TrinketUpgradeReqStage() : TrinketUpgradeReq("TRINKET_REQ_STAGE", new BuffDataTrinketStage(), BuffIds.TrinketStage)
{
    public override int GetLevelReq(int level) => 20 + 2 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqStage();
}
