namespace Vandrel.Simulation;

/// <summary>A deed that a trinket asks of its hero, and how often it was done.</summary>
/// <param name="buffData">Counts the deeds of whoever carries it.</param>
/// <param name="bodySpriteIndex">The body of trinkets that ask for it.</param>
public abstract class TrinketUpgradeReq(string descKey, string debugName, BuffData buffData, int buffId, int bodySpriteIndex)
{
    public double progress { get; private set; }
    public double req { get; internal set; }
    public readonly BuffData buffData = Init(buffData, buffId);
    public readonly string descKey = descKey;

    public float GetChanceWeight() => 1;
    public string GetDebugName() => debugName;
    public int GetBodySpriteIndex() => bodySpriteIndex;
    public abstract int GetLevelReq(int level);
    public abstract TrinketUpgradeReq GetCopy();

    public bool IsSatisfied() => progress >= req;
    public void IncreaseProgress(int amount) => progress = Math.Min(progress + amount, req);
    public float GetProgress() => req > 0 ? (float)(progress / req) : 1;
    public string GetProgressString() => $"{GameMath.GetDoubleString(progress)}/{GameMath.GetDoubleString(req)}";
    public string GetDesc() => LM.GetFormat(descKey, req);

    static BuffData Init(BuffData buffData, int id)
    {
        (buffData.id, buffData.isPermenant) = (id, true);
        return buffData;
    }
}

public sealed class TrinketUpgradeReqKill() : TrinketUpgradeReq("TRINKET_REQ_KILL", "Kill", new BuffDataTrinketKill(), BuffIds.TrinketKill, 0)
{
    public override int GetLevelReq(int level) => 30 + 3 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqKill();
}

public sealed class TrinketUpgradeReqAttack() : TrinketUpgradeReq("TRINKET_REQ_ATTACK", "Attack", new BuffDataTrinketAttack(), BuffIds.TrinketAttack, 0)
{
    public override int GetLevelReq(int level) => 100 + 10 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqAttack();
}

public sealed class TrinketUpgradeReqCastSpell() : TrinketUpgradeReq("TRINKET_REQ_CAST_SPELL", "Cast Spell", new BuffDataTrinketCastSpell(),
    BuffIds.TrinketCastSpell, 1)
{
    public override int GetLevelReq(int level) => 20 + 2 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqCastSpell();
}

public sealed class TrinketUpgradeReqTakeDamage() : TrinketUpgradeReq("TRINKET_REQ_TAKE_DAMAGE", "Take Damage", new BuffDataTrinketTakeDamage(),
    BuffIds.TrinketTakeDamage, 2)
{
    public override int GetLevelReq(int level) => 60 + 6 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqTakeDamage();
}

public sealed class TrinketUpgradeReqUpgrade() : TrinketUpgradeReq("TRINKET_REQ_UPGRADE", "Upgrade", new BuffDataTrinketUpgrade(), BuffIds.TrinketUpgrade, 2)
{
    public override int GetLevelReq(int level) => 100 + 10 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqUpgrade();
}

public sealed class TrinketUpgradeReqDie() : TrinketUpgradeReq("TRINKET_REQ_DIE", "Die", new BuffDataTrinketDie(), BuffIds.TrinketDie, 2)
{
    public override int GetLevelReq(int level) => 5 + level / 2;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqDie();
}

public sealed class TrinketUpgradeReqEpicBoss() : TrinketUpgradeReq("TRINKET_REQ_EPIC_BOSS", "Kill Boss", new BuffDataTrinketEpicBoss(),
    BuffIds.TrinketEpicBoss, 3)
{
    public override int GetLevelReq(int level) => 3 + level / 3;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqEpicBoss();
}

public sealed class TrinketUpgradeReqCritAttack() : TrinketUpgradeReq("TRINKET_REQ_CRIT_ATTACK", "CritAttack", new BuffDataTrinketCritAttack(),
    BuffIds.TrinketCritAttack, 5)
{
    public override int GetLevelReq(int level) => 40 + 4 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqCritAttack();
}

public sealed class TrinketUpgradeReqStage() : TrinketUpgradeReq("TRINKET_REQ_STAGE", "Stage", new BuffDataTrinketStage(), BuffIds.TrinketStage, 4)
{
    public override int GetLevelReq(int level) => 20 + 2 * level;
    public override TrinketUpgradeReq GetCopy() => new TrinketUpgradeReqStage();
}
