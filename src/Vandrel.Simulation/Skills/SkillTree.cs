namespace Vandrel.Simulation;

/// <summary>Something that a hero can learn. One object serves all heroes of its kind; what one of them knows is a <see cref="SkillData"/>.</summary>
/// <param name="keyWord">The end of its text keys.</param>
/// <param name="maxLevel">Cap for skill points. Gear goes beyond it.</param>
public abstract class SkillTreeNode(string keyWord, int requiredHeroLevel, int maxLevel)
{
    public readonly string nameKey = "SKILL_NAME_" + keyWord;
    public readonly string descKey = "SKILL_DESC_" + keyWord;
    public readonly int requiredHeroLevel = requiredHeroLevel;
    public readonly int maxLevel = maxLevel;

    public bool HasReachedMaxLevel(int level) => maxLevel > 0 && level >= maxLevel;

    public string GetDescZero() => Describe(0, withSteps: false);
    public string GetDesc(SkillData data) => Describe(data.level, withSteps: true, data);
    public string GetDescFull(SkillData data) => Describe(data.level, withSteps: false, data);

    string Describe(int level, bool withSteps, SkillData? data = null) =>
        LM.GetFormat(descKey, [.. GetDescArgs(level, data).Select(arg => arg.ToText(withSteps))]) + GetDescEnd(level, withSteps, data);

    /// <summary>The numbers of the description at a level.</summary>
    protected virtual DescArg[] GetDescArgs(int level, SkillData? data) => [];
    protected virtual string GetDescEnd(int level, bool withSteps, SkillData? data) => "";

    protected static DescArg Name(string keyWord) => new(LM.Get("SKILL_NAME_" + keyWord), null, isName: true);
    protected static DescArg Percent(double value, double step = 0) => new(GameMath.GetPercentString(value, false), step == 0 ? null : GameMath.GetPercentString(step, false));
    protected static DescArg RoundPercent(double value, double step = 0) => new(GameMath.GetPercentString(value, true), step == 0 ? null : GameMath.GetPercentString(step, true));
    protected static DescArg Count(int value, int step = 0) => new(value.ToString(LM.culture), step == 0 ? null : step.ToString(LM.culture));
    protected static DescArg Seconds(float value, float step = 0) => new(GameMath.GetTimeInSecondsString(value), step == 0 ? null : GameMath.GetTimeInSecondsString(step));
    protected static DescArg ExactSeconds(float value, float step = 0) => new(GameMath.GetTimeInMilliSecondsString(value), step == 0 ? null : GameMath.GetTimeInMilliSecondsString(step));

    /// <summary>One value of a description, with what the next level adds.</summary>
    protected readonly struct DescArg(string value, string? step, bool isName = false)
    {
        public string ToText(bool withStep) => isName ? VM.csa(value) : VM.csa(value) + (withStep && step != null ? VM.csl($" (+{step})") : "");
    }
}

/// <summary>An ultimate and two branches, each in the order in which it opens.</summary>
public sealed class SkillTree(SkillActiveDataBase ulti, SkillTreeNode[] branch1, SkillTreeNode[] branch2)
{
    public readonly SkillActiveDataBase ulti = ulti;
    public readonly SkillTreeNode[][] branches = [branch1, branch2];
}

/// <summary>A level for each node of a tree; -1 is unknown.</summary>
public sealed class SkillTreeProgress
{
    public int ulti;
    public int[][] branches;

    public SkillTreeProgress(int branch1, int branch2)
    {
        branches = [new int[branch1], new int[branch2]];
        foreach (var branch in branches) Array.Fill(branch, -1);
    }

    public SkillTreeProgress(SkillTree tree) : this(tree.branches[0].Length, tree.branches[1].Length) { }

    /// <summary>For levels that come on top.</summary>
    public void InitAsAdditional()
    {
        ulti = 0;
        foreach (var branch in branches) Array.Clear(branch);
    }
}

/// <summary>What one hero knows of a node.</summary>
public abstract class SkillData
{
    public int level { get; protected set; }
    public abstract SkillTreeNode GetSkillDataBase();
    public abstract void SetLevel(int level, List<SkillEnhancer> enhancers);
    public string GetDesc() => GetSkillDataBase().GetDesc(this);
    public string GetDescFull() => GetSkillDataBase().GetDescFull(this);
}

/// <summary>Has no effect of its own; other skills of the hero read it.</summary>
public abstract class SkillEnhancerBase(string keyWord, int requiredHeroLevel, int maxLevel) : SkillTreeNode(keyWord, requiredHeroLevel, maxLevel);

public sealed class SkillEnhancer : SkillData
{
    public readonly SkillEnhancerBase enhancerBase;

    public SkillEnhancer(SkillEnhancerBase enhancerBase, int level) => (this.enhancerBase, this.level) = (enhancerBase, level);

    public override SkillTreeNode GetSkillDataBase() => enhancerBase;
    public override void SetLevel(int level, List<SkillEnhancer> enhancers) => this.level = level;
}

/// <summary>A lasting buff.</summary>
public abstract class SkillPassiveDataBase(string keyWord, int requiredHeroLevel, int maxLevel) : SkillTreeNode(keyWord, requiredHeroLevel, maxLevel)
{
    public abstract BuffData CreateBuff(int level);
}

public sealed class SkillPassiveData : SkillData
{
    public readonly SkillPassiveDataBase dataBase;
    public BuffData passiveBuff { get; private set; } = null!;

    public SkillPassiveData(SkillPassiveDataBase dataBase, List<SkillEnhancer> enhancers, int level)
    {
        this.dataBase = dataBase;
        SetLevel(level, enhancers);
    }

    public override SkillTreeNode GetSkillDataBase() => dataBase;

    public override void SetLevel(int level, List<SkillEnhancer> enhancers)
    {
        this.level = level;
        passiveBuff = dataBase.CreateBuff(level);
        passiveBuff.isPermenant = true;
    }
}
