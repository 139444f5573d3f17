/*
 * Turns skill points and gear into working skills and casts them. Levels bought with points and
 * levels lent by gear are held apart and summed in skillTreeProgressTotal, where a branch skill
 * below 0 isn't known. RefreshAllSkills derives the lists of active skills, passives and enhancers
 * from that sum and must have run before casting, because index 0 of activeSkills is taken to be
 * the ultimate. skillCooldowns runs parallel to activeSkills, so the two must change together.
 * ActivateSkill starts a cast; Update then advances it through UpdateActiveSkill and cools the
 * other skills through UpdateSkillCooldowns.
 */
namespace Vandrel.Simulation;

/// <summary>Skill points, what was learnt, and casting.</summary>
public sealed partial class Hero
{
    const float NEW_SKILL_COOLDOWN = 10;

    /// <summary>
    /// Branch levels count from 0, with -1 for not learnt; geared levels are additions, with 0 for
    /// none. A skill without points, at -1, under a piece at level 2, which adds 3, comes to a
    /// total of 2.
    /// </summary>
    readonly SkillTreeProgress skillTreeProgressGained, skillTreeProgressGeared, skillTreeProgressTotal;
    readonly List<SkillActiveData> activeSkills = [];
    readonly List<float> skillCooldowns = [];
    readonly List<SkillPassiveData> passiveSkills = [];
    readonly List<SkillEnhancer> skillEnhancers = [];
    readonly BuffDataInvulnerability duringSkillInvulnerability = new() { id = BuffIds.Invulnerability9, visuals = BuffData.VISUAL_BIT_OFFSET_IMMUNITY };

    /// <summary>Kept, because some have clocks of their own.</summary>
    readonly Dictionary<TrinketEffect, (int level, BuffData[] buffs)> trinketBuffs = [];
    int numUnspentSkillPoints;

    public Skill? runningSkill { get; private set; }

    SkillTree tree => data.GetDataBase().skillTree;
    public SkillTree GetSkillTree() => tree;
    public SkillTreeProgress GetSkillTreeProgress() => skillTreeProgressTotal;
    public SkillTreeProgress GetSkillTreeProgressGained() => skillTreeProgressGained;

    public int GetNumUnspentSkillPoints() => numUnspentSkillPoints;
    public void SetNumUnspentSkillPoints(int n) => numUnspentSkillPoints = n;
    public void IncrementNumUnspentSkillPoints(int n) => numUnspentSkillPoints += n;

    /// <summary>From a save; the caller refreshes afterwards.</summary>
    public void SetSkillTreeProgressGained(SkillTreeProgress progress)
    {
        // Levels are clamped to what the tree allows. Saved entries beyond the end of a branch are
        // dropped, and skills that the save doesn't have keep their level.
        skillTreeProgressGained.ulti = Math.Clamp(progress.ulti, 0, tree.ulti.maxLevel);
        for (var b = 0; b < 2; b++)
            for (var i = 0; i < tree.branches[b].Length && i < progress.branches[b].Length; i++)
                skillTreeProgressGained.branches[b][i] = Math.Clamp(progress.branches[b][i], -1, tree.branches[b][i].maxLevel);
    }

    // ---------------------------------------------------------------- learning

    public int GetSkillBranchLength(int branch) => tree.branches[branch].Length;
    /// <summary>
    /// Only points count here, so levels lent by gear don't use up the room for buying.
    /// </summary>
    public bool HasSkillUltiReachedMaxLevel() => tree.ulti.HasReachedMaxLevel(skillTreeProgressGained.ulti);
    public bool HasSkillReachedMaxLevel(int branch, int index) =>
        tree.branches[branch][index].HasReachedMaxLevel(skillTreeProgressGained.branches[branch][index]);

    public bool HasAllSkillsReachedMaxLevel()
    {
        for (var b = 0; b < tree.branches.Length; b++)
            for (var i = 0; i < tree.branches[b].Length; i++)
                if (!HasSkillReachedMaxLevel(b, i)) return false;
        return HasSkillUltiReachedMaxLevel();
    }

    /// <summary>The hero is experienced enough and knows everything before it.</summary>
    public bool IsSkillUpgradableByGear(int branch, int index)
    {
        if (level < GetRequiredLevel(branch, index)) return false;
        // The total is read, so a skill known through gear alone also opens the next one. The
        // first of a branch needs the hero's level only.
        for (var i = 0; i < index; i++)
            if (skillTreeProgressTotal.branches[branch][i] < 0) return false;
        return true;
    }

    /// <summary>The hero's level that opens a skill in this run.</summary>
    public int GetRequiredLevel(int branch, int index) => tree.branches[branch][index].requiredHeroLevel
        - world.universalBonus.heroLevelRequiredForSkillDecrease - world.activeChallenge.totalGainedUpgrades.heroLevelRequiredForSkillDecrease;

    /// <summary>
    /// More than a question: it raises the furthest index seen in this branch, kept in the hero's
    /// data. CanUpgradeSkill calls it last, and so records only with a point to spend and room to
    /// grow.
    /// </summary>
    public bool CanSeeSkillInSkillScreen(int branch, int index)
    {
        if (!IsSkillUpgradableByGear(branch, index)) return false;
        ref var seen = ref data.GetDataBase().skillBranchesEverUnlocked[branch];
        seen = Math.Max(seen, index);
        return true;
    }

    public bool CanUpgradeSkillUlti() => numUnspentSkillPoints > 0 && !HasSkillUltiReachedMaxLevel();
    public bool CanUpgradeSkill(int branch, int index) => numUnspentSkillPoints > 0 && !HasSkillReachedMaxLevel(branch, index)
        && CanSeeSkillInSkillScreen(branch, index);

    public void TryUpgradeSkillUlti()
    {
        if (!CanUpgradeSkillUlti()) return;
        numUnspentSkillPoints--;
        // Gained and total rise together, which keeps the sum right without a rebuild.
        skillTreeProgressGained.ulti++;
        skillTreeProgressTotal.ulti++;
        activeSkills[0].SetLevel(skillTreeProgressTotal.ulti, skillEnhancers);
        world.currentSim.tutorial.UpgradedSkill();
    }

    public void TryUpgradeSkill(int branch, int index)
    {
        if (!CanUpgradeSkill(branch, index)) return;
        numUnspentSkillPoints--;
        skillTreeProgressGained.branches[branch][index]++;
        var total = skillTreeProgressTotal.branches[branch];
        SetSkillTreeNodeLevel(tree.branches[branch][index], ++total[index]);
        // Gear may have waited behind this one.
        for (var i = index + 1; i < total.Length; i++)
        {
            var geared = skillTreeProgressGeared.branches[branch][i];
            // Stops at the first skill that is known already, has no gear or is still out of
            // reach. Otherwise gear of level 2 holds 3 levels, which on top of an unlearnt -1 make
            // a total of 2; once that is set, the next index can open too.
            if (total[i] >= 0 || geared == 0 || !IsSkillUpgradableByGear(branch, i)) break;
            total[i] = geared - 1;
            SetSkillTreeNodeLevel(tree.branches[branch][i], total[i]);
        }
        world.currentSim.tutorial.UpgradedSkill();
    }

    /// <summary>
    /// Changes a known skill in place, so that an active one keeps its cooldown, or else adds it.
    /// Level -1 throws, as an unlearnt skill has no instance.
    /// </summary>
    void SetSkillTreeNodeLevel(SkillTreeNode node, int level)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(level);
        switch (node)
        {
            case SkillActiveDataBase active:
                if (activeSkills.Find(skill => skill.dataBase == active) is { } activeSkill) activeSkill.SetLevel(level, skillEnhancers);
                else
                {
                    activeSkills.Add(new SkillActiveData(active, skillEnhancers, level));
                    // Only a skill that opens the list is ready at once. Others are appended, so
                    // CastWhenReady asks the newest first until a rebuild restores the tree's
                    // order.
                    skillCooldowns.Add(activeSkills.Count == 1 ? 0 : NEW_SKILL_COOLDOWN);
                }
                break;
            case SkillPassiveDataBase passive:
                if (passiveSkills.Find(skill => skill.dataBase == passive) is { } passiveSkill)
                {
                    passiveSkill.SetLevel(level, skillEnhancers);
                    RefreshPermanentBuffs();
                }
                else
                {
                    passiveSkills.Add(new SkillPassiveData(passive, level));
                    AddBuff(passiveSkills[^1].passiveBuff);
                }
                break;
            case SkillEnhancerBase enhancer:
                if (skillEnhancers.Find(skill => skill.enhancerBase == enhancer) is { } known) known.SetLevel(level, skillEnhancers);
                else skillEnhancers.Add(new SkillEnhancer(enhancer, level));
                // Set to the level they have already, so that they take in the changed enhancers.
                foreach (var skill in activeSkills) skill.SetLevel(skill.level, skillEnhancers);
                break;
            default: throw new ArgumentException($"{node} is no skill");
        }
    }

    // ---------------------------------------------------------------- building the skills anew

    public void OnGearsChanged() => RefreshAllSkills();

    /// <summary>
    /// The order matters: instances are built from the totals, and the buffs come from the passive
    /// instances.
    /// </summary>
    public void RefreshAllSkills()
    {
        UpdateSkillTreeProgress();
        RefreshSkillInstances();
        RefreshPermanentBuffs();
    }

    void UpdateSkillTreeProgress()
    {
        skillTreeProgressGeared.InitAsAdditional();
        foreach (var gear in gears)
        {
            if (gear.data.skillToLevelUp == tree.ulti) skillTreeProgressGeared.ulti += gear.level + 1;
            for (var b = 0; b < 2; b++)
                if (Array.IndexOf(tree.branches[b], gear.data.skillToLevelUp) is var i and >= 0) skillTreeProgressGeared.branches[b][i] += gear.level + 1;
        }
        skillTreeProgressTotal.ulti = skillTreeProgressGained.ulti + skillTreeProgressGeared.ulti;
        // Runs upwards, because IsSkillUpgradableByGear reads the totals of the lower indexes,
        // which must be new by then. While it says no, the levels from gear are left out.
        for (var b = 0; b < 2; b++)
            for (var i = 0; i < tree.branches[b].Length; i++)
                skillTreeProgressTotal.branches[b][i] = skillTreeProgressGained.branches[b][i]
                    + (IsSkillUpgradableByGear(b, i) ? skillTreeProgressGeared.branches[b][i] : 0);
    }

    void RefreshSkillInstances()
    {
        // Kept by node, since indexes may shift in the rebuild.
        var cooldowns = activeSkills.Select((skill, i) => (skill.dataBase, skillCooldowns[i])).ToDictionary();
        // Copied before the list is cleared, so that passives of unchanged level return as the
        // same objects, with the passiveBuff they hold.
        SkillPassiveData[] known = [.. passiveSkills];
        skillEnhancers.Clear();
        activeSkills.Clear();
        skillCooldowns.Clear();
        passiveSkills.Clear();
        // Enhancers first, as each active skill is built from the finished list of them.
        foreach (var (node, level) in GetLearntNodes())
            if (node is SkillEnhancerBase enhancer) skillEnhancers.Add(new SkillEnhancer(enhancer, level));
        // The ultimate is added without a check and before the others, which gives it index 0.
        AddActive(tree.ulti, skillTreeProgressTotal.ulti);
        foreach (var (node, level) in GetLearntNodes())
        {
            if (node is SkillActiveDataBase active) AddActive(active, level);
            else if (node is SkillPassiveDataBase passive)
                passiveSkills.Add(Array.Find(known, skill => skill.dataBase == passive && skill.level == level) ?? new SkillPassiveData(passive, level));
        }

        void AddActive(SkillActiveDataBase node, int level)
        {
            activeSkills.Add(new SkillActiveData(node, skillEnhancers, level));
            // A skill that wasn't in the old list starts at 0 and is ready.
            skillCooldowns.Add(cooldowns.GetValueOrDefault(node));
        }
    }

    /// <summary>
    /// Goes from the last skill of branch 1 to the first of branch 0. This fixes the indexes after
    /// a rebuild and thereby the order of CastWhenReady, which starts at the end: active skills of
    /// branch 0 are asked before those of branch 1, and lower ones in a branch before higher ones.
    /// </summary>
    IEnumerable<(SkillTreeNode node, int level)> GetLearntNodes()
    {
        for (var b = 1; b >= 0; b--)
            for (var i = tree.branches[b].Length - 1; i >= 0; i--)
                if (skillTreeProgressTotal.branches[b][i] is var level and >= 0) yield return (tree.branches[b][i], level);
    }

    public void RefreshPermanentBuffs()
    {
        var progress = ClearPermenantBuffs();
        foreach (var skill in passiveSkills) AddPermanentBuff(skill.passiveBuff, progress);
        if (trinket == null) return;
        foreach (var effect in trinket.effects)
        {
            if (!trinketBuffs.TryGetValue(effect, out var made) || made.level != effect.level)
                trinketBuffs[effect] = made = (effect.level, [.. effect.kind.CreateBuffs(effect.level)]);
            foreach (var buff in made.buffs) AddPermanentBuff(buff, progress);
        }
    }

    // ---------------------------------------------------------------- casting

    public void TryActivateMainSkill()
    {
        if (IsDead()) return;
        if (skillCooldowns[0] <= 0) ActivateSkill(0);
        else if (IsRunningSkill(0) && activeSkills[0].isToggle && !runningSkill!.IsTogglingOff())
        {
            // A second press on a running toggle skill ends it; one that is already toggling off
            // ignores further presses.
            runningSkill.ToggleOff();
            runningSkill.StopSound(world);
        }
    }

    void CastWhenReady()
    {
        for (var i = activeSkills.Count - 1; i >= 1; i--)
        {
            if (skillCooldowns[i] > 0) continue;
            // The first ready skill from the end settles the step, whether its condition allows
            // the cast or not. No condition means yes.
            if (activeSkills[i].castCondition is not { } condition || !condition.IsNotOkay(this)) ActivateSkill(i);
            return;
        }
    }

    void ActivateSkill(int index)
    {
        var skill = activeSkills[index];
        if (runningSkill?.data == skill)
        {
            runningSkill.Cancel();
            // UpdateState ignores a change from SKILL to SKILL, so the clock is restarted by hand.
            inStateTimeCounter = 0;
        }
        // Set to the full wait at once, but UpdateSkillCooldowns leaves a running skill alone, so
        // the wait only starts to run down after the cast.
        skillCooldowns[index] = GetSkillCoolDownMax(index);
        runningSkill = new Skill(skill, this);
        UpdateState(State.SKILL);
        OnCastSpellSelf(runningSkill);
        for (var i = 0; i < world.heroes.Count; i++) world.heroes[i].OnCastSpellAlly(this, runningSkill);
        world.totem?.OnCastSpellAlly(this, runningSkill);
        if (index == 0)
        {
            duringSkillInvulnerability.dur = skill.durInvulnurability;
            AddBuff(duringSkillInvulnerability);
            world.Did(Deed.UseUltimate);
            blackCurtainTimeCounter = 0;
            curtain = skill.dataBase;
            world.currentSim.tutorial.OnUltiUsed(this);
        }
        world.OnSpellCast(runningSkill, index);
        runningSkill.PlaySound(world);
    }

    void UpdateActiveSkill(float dt)
    {
        if (runningSkill is not { } cast) return;
        cast.Update(dt);
        // One of its events may have started another.
        if (cast != runningSkill || !cast.HasEnded()) return;
        runningSkill = null;
        if (state == State.SKILL) UpdateState(State.IDLE);
    }

    void UpdateSkillCooldowns(float dt)
    {
        var cooling = statCache.skillCoolFactor * dt;
        for (var i = 0; i < skillCooldowns.Count; i++)
        {
            if (IsRunningSkill(i)) continue;
            // With a skillCoolFactor of 1.5 and a dt of 0.1 a skill loses 0.15; for the ultimate,
            // further factors of 1.2 and 1 make it 0.18.
            var step = i == 0 ? cooling * world.buffTotalEffect.heroUltiCoolFactor * buffTotalEffect.ultiCoolFactor : cooling;
            skillCooldowns[i] = Math.Max(0, skillCooldowns[i] - step);
        }
    }

    public void CancelSkills()
    {
        runningSkill?.Cancel();
        runningSkill = null;
        for (var i = 0; i < skillCooldowns.Count; i++) skillCooldowns[i] = i == 0 ? 0 : GetSkillCoolDownMax(i);
    }

    // ---------------------------------------------------------------- cooldowns

    public float GetSkillCoolDownMax(int index) => index >= activeSkills.Count ? 0
        : index > 0 ? activeSkills[index].cooldownMax
        : activeSkills[0].cooldownMax * world.universalBonus.ultiCoolDownMaxFactor * world.buffTotalEffect.heroUltiCooldownMaxFactor;

    public IReadOnlyList<float> GetSkillCooldowns() => skillCooldowns;

    /// <summary>As a loaded hero has them: in the order of the tree, in which a skill that was just learnt doesn't stand yet.</summary>
    public IEnumerable<float> GetSkillCooldownsByTree() => GetLearntNodes().Select(learnt => activeSkills.FindIndex(skill => skill.dataBase == learnt.node))
        .Where(static index => index > 0).Prepend(0).Select(index => skillCooldowns[index]);

    public void LoadSkillCooldowns(IReadOnlyList<float> saved)
    {
        // Values are matched by index, so the skills must already stand in the order that
        // GetSkillCooldownsByTree saved. A cooldownMax of 20 lets at most 50 through; a skill
        // without a saved value gets 20 to 100 percent of its full wait.
        for (var i = 0; i < skillCooldowns.Count; i++)
            skillCooldowns[i] = i < saved.Count ? Math.Clamp(saved[i], 0, 2 * activeSkills[i].cooldownMax + NEW_SKILL_COOLDOWN)
                : GetSkillCoolDownMax(i) * random.GetRandomFloat(0.2f, 1);
    }

    public void DecreaseUltiCooldown(float t) => Decrease(0, t);

    public void DecreaseSkillCooldowns(float t)
    {
        for (var i = 0; i < skillCooldowns.Count; i++) Decrease(i, t);
    }

    /// <summary>
    /// Despite its name it spares the running skill, whereas DecreaseSkillCooldowns takes them all.
    /// </summary>
    public void DecreaseAllSkillCooldowns(float t)
    {
        for (var i = 0; i < skillCooldowns.Count; i++)
            if (runningSkill?.data != activeSkills[i]) Decrease(i, t);
    }

    public void DecreaseSkillCooldown(Type node, float t)
    {
        if (GetSkillCooldownIndex(node) is var i and >= 0) Decrease(i, t);
    }

    void Decrease(int index, float t) => skillCooldowns[index] = Math.Max(0, skillCooldowns[index] - t);

    public void ZeroSkillCooldowns()
    {
        for (var i = 0; i < skillCooldowns.Count; i++) skillCooldowns[i] = 0;
    }

    /// <summary>
    /// Matches the exact type, not a derived one, and gives -1 for a skill that isn't known, which
    /// DecreaseSkillCooldown ignores.
    /// </summary>
    public int GetSkillCooldownIndex(Type node) => activeSkills.FindLastIndex(skill => skill.dataBase.GetType() == node);
    public void ZeroSkillCooldown(Type node) => DecreaseSkillCooldown(node, float.MaxValue);

    // ---------------------------------------------------------------- questions of the screens

    public bool IsRunningSkill(int index) => runningSkill != null && runningSkill.GetDataBase() == activeSkills[index].dataBase;
    /// <summary>
    /// IsRunningSkill compares nodes and not instances, because a rebuild replaces the instances
    /// while a cast may go on.
    /// </summary>
    public bool IsSkillActive(int index) => IsRunningSkill(index);
    public bool IsSkillTogglable(int index) => activeSkills[index].isToggle;
    public bool IsSkillToggling(int index) => runningSkill?.IsTogglingOff() == true;
    public float GetToggleDelta(int index) => IsRunningSkill(index) ? runningSkill!.toggleOffTimeDelta : 0;
    /// <summary>
    /// A running toggle skill may be pressed whatever its cooldown, since that press switches it
    /// off.
    /// </summary>
    public bool CanActivateSkill(int index) => IsSkillTogglable(index) && IsRunningSkill(index) || skillCooldowns[index] <= 0;
    /// <summary>
    /// The exact comparison works because cooling and Decrease both stop at 0.
    /// </summary>
    public bool HasMainSkillAvailable() => !IsDead() && skillCooldowns[0] == 0;
    public Type GetSkillType(int index) => activeSkills[index].dataBase.GetType();
    /// <summary>
    /// Gives 1 right after a cast and 0 when ready; a maximum of 0 gives 0 instead of a division by
    /// zero.
    /// </summary>
    public float GetMainSkillCooldownTimeRatio() => GetSkillCoolDownMax(0) is var max and > 0 ? skillCooldowns[0] / max : 0;

    /// <summary>Of the skill that the hero casts by itself; infinite while it isn't learnt.</summary>
    public float GetBranchSkillCooldownRatio(int branch)
    {
        var index = GetSkillDataActiveIndex(tree.branches[branch][0]);
        return index < 0 ? float.PositiveInfinity : skillCooldowns[index] / GetSkillCoolDownMax(index);
    }

    public int GetSkillDataActiveIndex(SkillTreeNode node)
    {
        for (var i = 0; i < activeSkills.Count; i++)
            if (activeSkills[i].dataBase == node) return i;
        return -1;
    }

    public SkillData? GetSkillData(SkillTreeNode node) => node switch
    {
        SkillActiveDataBase => activeSkills.Find(skill => skill.dataBase == node),
        SkillPassiveDataBase => passiveSkills.Find(skill => skill.dataBase == node),
        _ => skillEnhancers.Find(skill => skill.enhancerBase == node),
    };

    public string GetSkillDescUlti() => HasSkillUltiReachedMaxLevel() ? activeSkills[0].GetDescFull() : activeSkills[0].GetDesc();

    public string GetSkillDesc(int branch, int index)
    {
        var node = tree.branches[branch][index];
        // Not learnt, bought to the top, or in between: gear alone doesn't bring the full text,
        // since the top is judged by points.
        return GetSkillData(node) is not { } skill ? node.GetDescZero() : HasSkillReachedMaxLevel(branch, index) ? skill.GetDescFull() : skill.GetDesc();
    }
}
