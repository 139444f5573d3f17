namespace Vandrel.Simulation;

/// <summary>A skill that is cast. <see cref="SetLevel"/> builds its timeline.</summary>
public abstract class SkillActiveDataBase(string keyWord, int requiredHeroLevel, int maxLevel) : SkillTreeNode(keyWord, requiredHeroLevel, maxLevel)
{
    /// <summary>How the battle darkens around an ultimate.</summary>
    public float timeFadeInStart = 0.1f, timeFadeInEnd = 0.3f, timeFadeOutStart = 1.5f, timeFadeOutEnd = 1.9f, durStayInFrontCurtain = 2, durNonslowable = 3;

    /// <summary>The caster hurts itself, which side quests ask for.</summary>
    public virtual bool IsSelfDestruct => false;

    public abstract void SetLevel(SkillActiveData data, int level, List<SkillEnhancer> enhancers);
    public abstract void PlaySound(World world, Unit by, SkillActiveData data);
    public virtual void StopSound(World world, Unit by) => world.AddSoundEvent(new SoundEventCancelBy(by.GetId()));

    /// <summary>What all enhancers of a kind add up to.</summary>
    protected static double Sum<T>(List<SkillEnhancer> enhancers, Func<T, int, double> get) where T : SkillEnhancerBase
    {
        var sum = 0.0;
        foreach (var enhancer in enhancers)
            if (enhancer.enhancerBase is T node) sum += get(node, enhancer.level);
        return sum;
    }

    /// <summary>-1 if the hero doesn't know it.</summary>
    protected static int LevelOf<T>(List<SkillEnhancer> enhancers) where T : SkillEnhancerBase =>
        enhancers.Find(enhancer => enhancer.enhancerBase is T)?.level ?? -1;

    protected static void AddSoundEvent(World world, Unit by, Sound sound) => world.Play(by.GetId(), sound);
    protected static void AddSoundVoEvent(World world, Unit by, string voices) =>
        world.AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, by.GetId(), true, 0, new SoundVariedSimple(voices, 1)));

    /// <summary>The cooldown stands under the description; what a level takes off it is shown beside it.</summary>
    protected override string GetDescEnd(int level, SkillData? data, bool withSteps) =>
        VM.GetCooldownText(GetCooldown(level, data as SkillActiveData), withSteps ? cooldownStep : -1);
    protected abstract float GetCooldown(int level, SkillActiveData? data);
    protected virtual float cooldownStep => -1;
}

/// <summary>From its time on, the caster plays another animation.</summary>
public sealed record SkillAnimEvent(float time, int animIndex);

public abstract class SkillCondition
{
    public abstract bool IsNotOkay(Unit by);
}

/// <summary>An active skill as one hero has learnt it.</summary>
public sealed class SkillActiveData : SkillData
{
    public readonly SkillActiveDataBase dataBase;

    /// <summary>Casting it again ends it.</summary>
    public bool isToggle;
    public float dur, durInvulnurability, cooldownMax;
    public List<SkillEvent> events = [];
    public List<SkillAnimEvent>? animEvents;
    public SkillCondition? liveCondition, castCondition;

    public SkillActiveData(SkillActiveDataBase dataBase, List<SkillEnhancer> enhancers, int level)
    {
        this.dataBase = dataBase;
        SetLevel(level, enhancers);
    }

    public override SkillTreeNode GetSkillDataBase() => dataBase;

    public override void SetLevel(int level, List<SkillEnhancer> enhancers)
    {
        this.level = level;
        dataBase.SetLevel(this, level, enhancers);
    }
}

/// <summary>One running cast.</summary>
public sealed class Skill(SkillActiveData data, Unit by)
{
    public readonly SkillActiveData data = data;
    public readonly Unit by = by;

    bool isEnding, isTogglingOff;
    int atEvent, atAnimEvent;
    float timeAtCurAnim;
    float curAnimDur = data.animEvents is { Count: > 0 } anims ? anims[0].time : data.dur;

    public float time { get; private set; }
    public float toggleOffTimeDelta { get; private set; }
    public int animIndex { get; private set; }

    public SkillActiveDataBase GetDataBase() => data.dataBase;
    public float GetCurAnimTimeRatio() => curAnimDur > 0 ? timeAtCurAnim / curAnimDur : 1;
    public float GetCurAnimDur() => curAnimDur;
    public bool IsTogglingOff() => isTogglingOff;
    public bool HasEnded() => time > data.dur || isEnding;
    public void PlaySound(World world) => data.dataBase.PlaySound(world, by, data);
    public void StopSound(World world) => data.dataBase.StopSound(world, by);

    public void Update(float dt)
    {
        time += dt;
        isEnding |= data.liveCondition?.IsNotOkay(by) == true;
        // In the order of the list, even where a later event is due first.
        while (atEvent < data.events.Count && data.events[atEvent].time <= time) data.events[atEvent++].Apply(by);
        timeAtCurAnim += dt;
        if (data.animEvents is not { } anims) return;
        var k = atAnimEvent;
        while (k < anims.Count && anims[k].time <= time) k++;
        if (k == atAnimEvent) return;
        atAnimEvent = k;
        var start = anims[k - 1].time;
        animIndex = anims[k - 1].animIndex;
        curAnimDur = (k < anims.Count ? anims[k].time : data.dur) - start;
        timeAtCurAnim = time - start;
    }

    /// <summary>Lets the running movement end and goes on with the closing one.</summary>
    public void ToggleOff()
    {
        if (data.animEvents is not { } anims || atAnimEvent >= anims.Count) return;
        toggleOffTimeDelta = time - anims[atAnimEvent].time;
        time = toggleOffTimeDelta + anims[^1].time;
        atEvent = data.events.Count - 1;
        atAnimEvent = anims.Count - 1;
        isTogglingOff = true;
    }

    /// <summary>Takes back what can still be taken back.</summary>
    public void Cancel()
    {
        for (var i = 0; i < atEvent && i < data.events.Count; i++) data.events[i].Cancel(by, time - data.events[i].time);
    }
}
