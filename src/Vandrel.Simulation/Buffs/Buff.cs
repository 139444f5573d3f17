using System.Globalization;

namespace Vandrel.Simulation;

/// <summary>One buff on one unit: what changes while it lasts. What it does is its definition's matter.</summary>
public sealed class Buff(BuffData data, Unit by, World world, int genericCounter)
{
    const int COUNTER_MAX = 1_000_000;

    /// <summary>Shared by every carrier; not owned.</summary>
    public readonly BuffData data = data;

    /// <summary>The carrier, not the source.</summary>
    public readonly Unit by = by;

    public readonly World world = world;
    public readonly bool countsLife = data.lifeCounter > 0;
    public int lifeCounter = data.lifeCounter;
    public int genericCounter = genericCounter;
    public float genericTimer;
    public bool genericFlag;
    public float time;
    public int atEvent;

    /// <summary>Of upgrade costs, as the screens know it.</summary>
    internal double shownReduction = -1;

    public int GetDataId() => data.id;
    public float GetTime() => time;
    public float GetTimeRemaining() => data.dur - time;
    public bool IsPermenant() => data.isPermenant;

    public bool HasSameId(BuffData other) => data.id == other.id && data.GetType() == other.GetType();

    /// <summary>Timelines of casts are nameless. Another nameless buff must not take the place of one that has something left to do.</summary>
    internal bool HasUnfiredTimeline => data.id == -1 && data.events is { } events && atEvent < events.Count && data.GetType() == typeof(BuffData);

    public void DecreaseLifeCounter() => lifeCounter--;
    public void IncreaseGenericCounter() => genericCounter++;
    public void ZeroGenericCounter() => genericCounter = 0;
    public void ResetTime() => time = 0;
    public void IncreaseDuration(float amount) => time -= amount;

    public void Update(float dt)
    {
        time += dt;
        if (data.events is not { } events) return;
        while (atEvent < events.Count && events[atEvent].time <= time) events[atEvent++].Apply(by, world);
    }

    public bool HasEnded() => !data.isPermenant && (time > data.dur || countsLife && lifeCounter < 1);

    public void LoadSaveDataGeneric(IReadOnlyDictionary<string, string> saved)
    {
        var key = data.GetSaveDataGenericKey();
        if (!saved.TryGetValue(key, out var text)) return;
        if (int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)) genericCounter = Math.Clamp(value, 0, COUNTER_MAX);
        else world.currentSim.outbox.log.Add($"The saved counter {key} of {by.GetId()} can't be read: \"{text}\"");
    }
}
