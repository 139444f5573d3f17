namespace Vandrel.Simulation;

/// <summary>An item that goes on helping for a time. Another copy prolongs it.</summary>
public abstract class MerchantBoost(string id, string titleKey, string descKey, int baseCount, double baseCost, bool isOpen = false)
    : MerchantItem(id, titleKey, descKey, baseCount, baseCost, isOpen)
{
    public float timeLeft { get; internal set; }
    public override float GetTimeLeft(World world) => timeLeft;
    public void Prolong(float dur) => timeLeft += dur;

    internal void Update(World world, float dt)
    {
        timeLeft = Math.Max(timeLeft - dt, 0);
        if (timeLeft > 0) Help(world, world.buffTotalEffect, dt);
    }

    /// <summary>In each step while it runs, before the units know their totals.</summary>
    protected virtual void Help(World world, BuffTotalWorldEffect total, float dt) { }

    /// <summary>At the end of each step while it runs.</summary>
    internal virtual void OnStepped(World world) { }
    internal virtual void OnNewEnemies(World world) { }

    /// <summary>What the heroes show while it runs.</summary>
    internal virtual int visuals => 0;

    internal abstract void Write(WorldMerchantUseState save);

    /// <summary>The boosts of events end with the session.</summary>
    internal virtual void Read(WorldMerchantUseState save) { }
}
