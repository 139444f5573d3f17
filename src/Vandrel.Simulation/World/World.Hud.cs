/*
 * Lays out the skill buttons' data as parallel lists, in which one index means the same hero
 * throughout. FillHeroSkillParams walks the world's heroes in team order and only appends, so a
 * holder that is used again must go through Clear first, or the old entries stay in front and
 * every index points at the wrong hero.
 */
using System.Collections;

namespace Vandrel.Simulation;

/// <summary>Everything that the skill buttons show, one entry per hero. Reused for every frame.</summary>
public sealed class HeroSkillInstanceParams
{
    public readonly List<bool> isSkillActives = [], isSkillTogglable = [], isSkillToggling = [], canActivateSkills = [];
    public readonly List<float> cooldownRatios = [], toggleDeltas = [], cooldownRatios1 = [], cooldownRatios2 = [], cooldownMaxes = [];
    public readonly List<float> heroReviveTimes = [], heroReviveTimeMaxes = [];
    public readonly List<bool> heroRechargeBuffs = [], heroStunnedBuffs = [], heroSilencedBuffs = [];
    public readonly List<Type> skillTypes = [];

    /// <summary>
    /// Clear works through this array alone. A list that is added above but left out here would
    /// keep its old entries and fall out of step with the others.
    /// </summary>
    readonly IList[] all;

    public HeroSkillInstanceParams() => all =
    [
        isSkillActives, isSkillTogglable, isSkillToggling, canActivateSkills, cooldownRatios, toggleDeltas, cooldownRatios1, cooldownRatios2, cooldownMaxes,
        heroReviveTimes, heroReviveTimeMaxes, heroRechargeBuffs, heroStunnedBuffs, heroSilencedBuffs, skillTypes,
    ];

    public void Clear()
    {
        foreach (var list in all) list.Clear();
    }
}

public sealed partial class World
{
    public void FillHeroSkillParams(HeroSkillInstanceParams param)
    {
        foreach (var hero in heroes)
        {
            param.isSkillActives.Add(hero.IsSkillActive(0));
            param.isSkillTogglable.Add(hero.IsSkillTogglable(0));
            param.isSkillToggling.Add(hero.IsSkillToggling(0));
            param.canActivateSkills.Add(hero.CanActivateSkill(0));
            param.cooldownRatios.Add(hero.GetMainSkillCooldownTimeRatio());
            param.toggleDeltas.Add(hero.GetToggleDelta(0));
            // Branches count from 0 but the list names from 1: branch 0 goes to cooldownRatios1
            // and branch 1 to cooldownRatios2.
            param.cooldownRatios1.Add(hero.GetBranchSkillCooldownRatio(0));
            param.cooldownRatios2.Add(hero.GetBranchSkillCooldownRatio(1));
            param.cooldownMaxes.Add(hero.GetSkillCoolDownMax(0));
            param.heroReviveTimes.Add(hero.GetTillReviveTime());
            param.heroReviveTimeMaxes.Add(hero.GetReviveDuration());
            param.heroRechargeBuffs.Add(IsRechargingFaster(hero));
            param.heroStunnedBuffs.Add(hero.IsStunned());
            param.heroSilencedBuffs.Add(hero.IsSilenced());
            param.skillTypes.Add(hero.GetSkillType(0));
        }
    }

    /// <summary>
    /// A factor of exactly 1 is no speed-up. With 1.2 from either the hero or the world it holds
    /// only while the skill is cooling down, not when it is ready or running.
    /// </summary>
    bool IsRechargingFaster(Hero hero) =>
        (hero.statCache.skillCoolFactor > 1 || buffTotalEffect.heroUltiCoolFactor > 1) && !hero.CanActivateSkill(0) && !hero.IsSkillActive(0);
}
