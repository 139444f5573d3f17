/*
 * Proves for each rule of a rift that it changes a fight by the amount it should. Every case holds
 * a rule, a measure and the expected ratio between the fight with the rule and the one without.
 * The test builds two fights from the same seed, measures both and compares the ratio with the
 * expected one. Measures that could be zero have 1 added, so that the division stays possible. The
 * helpers below set up a state, cause an event and return only the difference it made.
 */
namespace Vandrel.Simulation.Tests;

public class RiftRuleTests
{
    /// <summary>Each rule, and what it makes of a fight, beside the same fight without it.</summary>
    static readonly (RiftEffect rule, Func<RiftFight, double> measure, double change)[] cases =
    [
        (new RiftEffectAllDamageBuff(), fight => fight.hero.GetDps() * fight.enemy.GetDps(), 5 * 5),
        (new RiftEffectCritChance(), fight => 1 + fight.hero.statCache.critChance, 1.5 / 1.05),
        (new RiftEffectEveryoneDodges(), fight => 1 + fight.enemy.statCache.dodgeChance, 1.25),
        (new RiftEffectFastEnemies(), fight => fight.enemy.statCache.attackSpeed, 3),
        (new RiftEffectFastHeroAttackSpeed(), fight => fight.hero.statCache.attackSpeed, 2),
        (new RiftEffectLongerRespawns(), fight => fight.hero.GetReviveDuration(), 2),
        (new RiftEffectShorterRespawns(), fight => fight.hero.GetReviveDuration(), 8 / 60.0),
        (new RiftEffectLongerUltimateCD(), fight => fight.hero.GetSkillCoolDownMax(0), 2),
        (new RiftEffectShorterUltimateCD(), fight => fight.hero.GetSkillCoolDownMax(0), 0.1),
        (new RiftEffectNoGoldDrop(), fight => Gains(fight, () => fight.enemy.TakeDamage(new Damage(double.MaxValue) { isPure = true }, null, 0)), 0),
        (new RiftEffectRegeneration(), fight => 1 + Regained(fight), 1.1),
        (new RiftEffectCharmsProgress(), fight =>
        {
            var charm = fight.Join(CharmIds.SweetMoves, 0);
            // Slightly more than five seconds, so that progress due at the fifth is included.
            fight.Run(5.05f);
            return 1 + charm.progress;
        }, 1.5),
        (new RiftEffectUpgradeCostReduction(), fight =>
        {
            // The cost is compared with its own start, so whatever multiplier the hero already has
            // cancels out.
            var before = fight.hero.costMultiplier;
            fight.Run(3);
            return fight.hero.costMultiplier / before;
        }, 0.857),
        (new RiftEffectOnlyAttackCharms(), fight => Offers(fight, CharmType.Attack), 3),
        (new RiftEffectOnlyDefenseCharms(), fight => Offers(fight, CharmType.Defense), 3),
        (new RiftEffectOnlyUtilityCharms(), fight => Offers(fight, CharmType.Utility), 3),
        // A tenth each, and some of the 27 miss.
        (new RiftEffectMeteorShower(), fight => 1 + Lost(fight, () => fight.Run(30)) / fight.teamDps, 2.9),
        (new RiftEffectGoldToDamage(), fight => 1 + Lost(fight, () => Collect(fight)) / fight.teamDps, 1.25),
        (new RiftEffectGoldDamageToHeroes(), fight => 1 + LostByHeroes(fight, () => Collect(fight)), 1.01),
        (new RiftEffectTimeDealsDamage(), fight => 1 + LostByHeroes(fight, () => fight.Run(10)), 1.3),
        (new RiftEffectDyingDealsDamage(), fight => 1 + Lost(fight, () => Fall(fight, fight.enemy)) / fight.teamDps, 1.9),
        (new RiftEffectDyingHealsAllies(), fight =>
        {
            // All start low enough that the healing isn't cut off at full health: 0.2 times the
            // expected 3.5 is 0.7.
            foreach (var hero in fight.heroes) hero.SetHealthRatio(0.2);
            Fall(fight, fight.hero);
            return fight.hero.healthRatio;
        }, 3.5),
        (new RiftEffectDyingHeroesDropGold(), fight => 1 + Gains(fight, () => Fall(fight, fight.hero)), 2),
        (new RiftEffectStunDropsGold(), fight => 1 + Gains(fight, () => fight.Happen("STUN_ENEMIES")), 1.1),
        (new RiftEffectStunningEnemies(), fight =>
        {
            fight.Happen("ENEMY_ATTACKS");
            // Counts only the stun that the rule gives. The permanent one from RiftFight has
            // another id.
            return 1 + fight.hero.buffs.Count(buff => buff.data.id == BuffIds.Stun12);
        }, 2),
        (new RiftEffectReflectDamage(),
            fight => 1 + LostByHeroes(fight, () => fight.world.DamageMain(fight.hero, fight.enemy, new Damage(fight.hero.GetHealthMax() * 0.1))), 1.15),
        (new RiftEffectDoubledCrits(),
            fight => Lost(fight, () => fight.world.DamageMain(null, fight.enemy, new Damage(fight.enemy.GetHealthMax() * 0.01, isCrit: true))), 2),
        (new RiftEffectHeroHealthToDamage(),
            fight => Lost(fight, () => fight.world.DamageMain(fight.hero, fight.enemy, new Damage(fight.hero.GetHealth()))), 1.1),
        (new RiftEffectNoAbilityDamage(), fight =>
            Lost(fight, () => fight.world.DamageMain(fight.hero, fight.enemy, new Damage(fight.enemy.GetHealthMax() * 0.01) { type = DamageType.SKILL })), 0),
        (new RiftEffectDoubleHeal(), Healed, 2),
        (new RiftEffectHalfHeal(), Healed, 0.5),
    ];

    /// <summary>
    /// Share of the health bar that a heal of 0.2 restores. From 0.2 even a doubled heal ends at
    /// 0.6, below the full bar that would hide a part of it.
    /// </summary>
    static double Healed(RiftFight fight)
    {
        fight.hero.SetHealthRatio(0.2);
        fight.hero.Heal(0.2);
        return fight.hero.healthRatio - 0.2;
    }

    /// <summary>
    /// Share of its bar that an enemy regains in five seconds. It starts at 0.2 because a full bar
    /// has no room to grow.
    /// </summary>
    static double Regained(RiftFight fight)
    {
        fight.enemy.SetHealthRatio(0.2);
        fight.Run(5);
        return fight.enemy.healthRatio - 0.2;
    }

    /// <summary>
    /// Health that the enemies lose through the act, in points. Most cases divide it by the team's
    /// damage per second.
    /// </summary>
    static double Lost(RiftFight fight, Action act)
    {
        var before = fight.lostByEnemies;
        act();
        return fight.lostByEnemies - before;
    }

    /// <summary>
    /// The same for the heroes, but in shares of a bar: 0.3 can be a tenth from each of three
    /// heroes.
    /// </summary>
    static double LostByHeroes(RiftFight fight, Action act)
    {
        var before = fight.lostByHeroes;
        act();
        return fight.lostByHeroes - before;
    }

    /// <summary>
    /// Gold that the act brings, measured in waves: 1 is as much as the whole current wave gives.
    /// </summary>
    static double Gains(RiftFight fight, Action act)
    {
        // Gold still lying about would otherwise be counted as a gain.
        fight.world.drops.Clear();
        // Both are read before the act, which may change the gold and the wave.
        var (before, wave) = (fight.world.gold.amount, fight.rift.GetTotalGoldOfWave());
        act();
        // Drops need time to reach the purse, and only then do they count in gold.amount.
        fight.Run(8);
        return (fight.world.gold.amount - before) / wave;
    }

    /// <summary>
    /// Tells the rules of a collected coin without putting one into the world, so the coin itself
    /// doesn't count as a gain. The short run lets delayed damage land.
    /// </summary>
    static void Collect(RiftFight fight)
    {
        foreach (var effect in fight.rift.riftEffects) effect.OnCollectDrop(new DropCurrency(CurrencyType.GOLD, 1, fight.world, false), fight.world);
        fight.Run(0.2f);
    }

    /// <summary>
    /// Reports a death to the rules only. The unit itself stays alive, so its health can still be
    /// read afterwards.
    /// </summary>
    static void Fall(RiftFight fight, Unit unit)
    {
        foreach (var effect in fight.rift.riftEffects) effect.OnDeathAny(unit);
        fight.Run(0.6f);
    }

    /// <summary>
    /// Gives 3 if the whole draft is of the wanted type and 1 otherwise, so a rule that works shows
    /// a ratio of 3. This needs a draft that is mixed without the rule.
    /// </summary>
    static double Offers(RiftFight fight, CharmType type)
    {
        fight.rift.draft.TryToPickNextCharmEffects();
        return fight.rift.draft.nextCharmDraftEffects!.TrueForAll(charm => charm.BaseData.charmType == type) ? 3 : 1;
    }

    /// <summary>
    /// Cases are passed by index, so that each rule is reported as a test of its own.
    /// </summary>
    public static TheoryData<int> Rules => [.. Enumerable.Range(0, cases.Length)];

    /// <summary>
    /// Compares changes, not results. For an expected ratio of 1.1, a measured 1.09 is 0.9 of the
    /// change and passes, while a rule without effect gives 0 and fails. For an expected 0, no gain
    /// at all gives (0 - 1) / (0 - 1) = 1.
    /// </summary>
    [Theory, MemberData(nameof(Rules))]
    public void A_rule_changes_a_fight_as_its_description_says(int rule)
    {
        var (effect, measure, change) = cases[rule];
        // The cases are static, so the fight gets a clone and can't leave state behind in the
        // shared rule.
        var (without, with) = (measure(new RiftFight()), measure(new RiftFight(effect.Clone())));
        // Each hit is varied a little. That is a part of the change itself, or a small one could be missing.
        Assert.True((with / without - 1) / (change - 1) is > 0.82 and < 1.18, $"{effect.keyWord}: {without} became {with}");
    }
}
