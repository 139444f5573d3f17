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

    /// <summary>What it does at its first level, for a hero that doesn't know it yet.</summary>
    public string GetDescZero() => Describe(0, null, withSteps: false);

    /// <summary>What it does, and what the next level adds.</summary>
    public string GetDesc(SkillData data) => Describe(data.level, data, withSteps: true);

    public virtual string GetDescFull(SkillData data) => Describe(data.level, data, withSteps: false);

    string Describe(int level, SkillData? data, bool withSteps) => Fill(descKey, withSteps, GetDescArgs(level, data)) + GetDescEnd(level, data, withSteps);

    protected static string Fill(string key, bool withSteps, params DescArg[] args) => LM.GetFormat(key, [.. args.Select(arg => arg.ToText(withSteps))]);

    /// <summary>The numbers of the description at a level.</summary>
    /// <param name="data">Null while the hero doesn't know it.</param>
    protected virtual DescArg[] GetDescArgs(int level, SkillData? data) => [];
    protected virtual string GetDescEnd(int level, SkillData? data, bool withSteps) => "";

    // A step is what one more level adds or, below 0, takes away; 0 if it changes nothing.

    protected static DescArg Name(string keyWord) => new(LM.Get("SKILL_NAME_" + keyWord));
    protected static DescArg Percent(double value, double step = 0) => Make(value, step, static x => GameMath.GetPercentString(x, false));
    protected static DescArg RoundPercent(double value, double step = 0) => Make(value, step, static x => GameMath.GetPercentString(x, true));
    protected static DescArg Number(float value, float step = 0) => Make(value, step, static x => GameMath.GetDetailedNumberString((float)x));
    protected static DescArg Seconds(float value, float step = 0) => Make(value, step, static x => GameMath.GetTimeInSecondsString((float)x));
    protected static DescArg ExactSeconds(float value, float step = 0) => Make(value, step, static x => GameMath.GetTimeInMilliSecondsString((float)x));

    static DescArg Make(double value, double step, Func<double, string> print) =>
        new(print(value), step == 0 ? null : $" ({(step > 0 ? "+" : "-")}{print(Math.Abs(step))})");

    /// <summary>One value of a description.</summary>
    /// <param name="isNext">It belongs to the next level.</param>
    protected readonly record struct DescArg(string value, string? step = null, bool isNext = false)
    {
        public string ToText(bool withStep) => (isNext ? VM.csl(value) : VM.csa(value)) + (withStep && step != null ? VM.csl(step) : "");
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

    public SkillPassiveData(SkillPassiveDataBase dataBase, int level)
    {
        this.dataBase = dataBase;
        SetLevel(level, []);
    }

    public override SkillTreeNode GetSkillDataBase() => dataBase;

    public override void SetLevel(int level, List<SkillEnhancer> enhancers)
    {
        this.level = level;
        passiveBuff = dataBase.CreateBuff(level);
        passiveBuff.isPermenant = true;
    }
}
