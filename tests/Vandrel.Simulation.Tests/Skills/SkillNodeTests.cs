/*
 * Measures skills by running fights and checking how much each skill changes a number read from
 * them. Each row of the table holds a node type, a function that plays a SkillFight and returns
 * one number, and the change expected at the lowest and at the highest level. The theory takes one
 * node name at a time and, for each of its rows, subtracts the result without the node from the
 * results with it. The throwing helpers serve rows that look at projectiles. Two facts check that
 * the heroes' skill trees are fully covered and that descriptions quote the hero's current values.
 */
namespace Vandrel.Simulation.Tests;

/// <summary>Every skill against the same fight without it.</summary>
public sealed class SkillNodeTests
{
    /// <summary>What a skill changes at its first and at its highest level.</summary>
    /// <param name="tolerance">For what depends on chance; a part of the difference.</param>
    sealed record Row(Type node, Func<SkillFight, double> measure, double first, double top, double tolerance, Type? needed);

    /// <summary>
    /// Leaves needed null, so the fight is set up with the measured skill alone. The default
    /// tolerance suits values that come out the same each time: a dodge chance expected to rise by
    /// 0.06 may be off by only 0.06 * 1e-4 + 1e-6, about 0.000007.
    /// </summary>
    static Row Node<T>(Func<SkillFight, double> measure, double first, double top, double tolerance = 1e-4) where T : SkillTreeNode =>
        new(typeof(T), measure, first, top, tolerance, null);
    /// <summary>
    /// Builds a row for a skill that shows its effect only beside another one. The needed skill
    /// comes first and the measured one second; swapping them still compiles but measures the other
    /// skill. The needed skill is handed to the fight without T as well, so its own effect drops
    /// out of the difference: for SkillEnhancerBaseEverlastingSpin the expected 3 * 2 * 4 = 24 is
    /// damage on top of what SkillDataBaseDeadlyTwirl deals by itself.
    /// </summary>
    static Row With<TNeeded, T>(Func<SkillFight, double> measure, double first, double top,
        double tolerance = 1e-4) where TNeeded : SkillTreeNode where T : SkillTreeNode =>
        new(typeof(T), measure, first, top, tolerance, typeof(TNeeded));

    /// <summary>Damage varies by 15 %, which several hits even out.</summary>
    const double SPREAD = 0.1;

    /// <summary>
    /// The expected numbers are differences from the fight without the skill, not the values
    /// themselves. A negative one means the skill lowers the number: SkillEnhancerBaseFreshMeat
    /// must bring CooldownMax down by 10 at first and by 100 at the top. A skill with several
    /// effects has a row for each. Where first and top are equal, as with the dodge chance of 0.8
    /// from SkillDataBaseSwiftMoves, that number must not depend on the level, while its other row
    /// expects the time left to grow from 8 to 13. Products are left unmultiplied to show how a
    /// number is made up.
    /// </summary>
    static readonly Row[] rows =
    [
        // Horatio
        Node<SkillDataBaseDeadlyTwirl>(f => f.Ulti(6).Dealt, 3 * 8 * 4, 3 * 8 * 9, SPREAD),
        With<SkillDataBaseDeadlyTwirl, SkillEnhancerBaseEverlastingSpin>(f => f.Ulti(8).Dealt, 3 * 2 * 4, 3 * 8 * 4, 0.3),
        Node<SkillDataBaseHeHasThePower>(f => f.Wait(2).hero.buffTotalEffect.damageAddFactor, 3, 5),
        Node<SkillDataBaseDodge>(f => f.hero.statCache.dodgeChance, 0.06, 0.24),
        Node<SkillDataBaseSonOfForest>(f => f.Wait(0.1f).world.buffTotalEffect.ringDamageFactor, 0.18, 0.5),
        With<SkillDataBaseHeHasThePower, SkillDataBaseParanoia>(
            f => f.Wait(5).Do(f => f.hero.OnDodged(f.enemy, new Damage(1))).Cooldown<SkillDataBaseHeHasThePower>(), -5, -20),
        Node<SkillDataBaseReversedExcalibur>(f => f.Wait(2.2f).Dealt, 3 * 4, 3 * 16, SPREAD),
        Node<SkillDataBaseReversedExcalibur>(f => SkillFight.TimeLeft<BuffDataStun>(f.Wait(2).enemy), 2, 8, SPREAD),
        Node<SkillDataBaseLuckyBoy>(f => f.hero.GetCritChance(), 0.03, 0.15),
        Node<SkillDataBaseSonOfWind>(f => f.hero.GetAttackSpeed(), 0.2, 0.9),
        Node<SkillDataBaseFriendship>(f => f.hero.buffTotalEffect.damageAddFactor, 2 * 0.08, 2 * 0.5),
        Node<SkillDataBaseSharpEdge>(f => f.Hits(1, isCrit: true).enemy.statCache.damageTakenFactor, 0.14, 0.5),

        // Thour
        Node<SkillDataBaseAnger>(f => f.Ulti(5).hero.buffTotalEffect.damageAddFactor, 2, 6),
        Node<SkillDataBaseTaunt>(f => f.Wait(2).hero.shieldRatio, 0.4, 1),
        Node<SkillDataBaseTaunt>(f => SkillFight.TimeLeft<BuffDataTaunt>(f.Wait(1.6f).hero), 20, 50, 0.01),
        Node<SkillDataBaseBash>(f => f.Share(f => f.Hit() > 1), 0.06, 0.15, 0.1),
        Node<SkillDataBaseBash>(f => Enumerable.Range(0, 200).Max(_ => f.Hit()), 0.75, 3),
        Node<SkillDataBaseResilience>(f => f.Suffer(1).hero.statCache.upgradeCostFactor, -0.001, -0.005),
        Node<SkillDataBaseResilience>(f => f.Suffer(500).hero.statCache.upgradeCostFactor, -0.23, -0.35),
        Node<SkillDataBaseAngerManagement>(f => SkillFight.TimeLeft<BuffDataAnger>(f.Ulti(3).Kill().hero), 1, 2),
        Node<SkillDataBaseBigGuy>(f => f.Fall(f.friend).Suffer().friend.GetTillReviveTime(), -0.3, -3),
        Node<SkillDataBaseLunchTime>(f => f.Wait(1.6f).hero.buffTotalEffect.damageAddFactor, 5, 15),
        Node<SkillDataBaseLunchTime>(f => f.Wound(0.2).Wait(7).hero.healthRatio, 0.5, 0.5, 0.01),
        Node<SkillDataBaseFullStomach>(f => f.hero.buffTotalEffect.damageAddFactor, 0.33, 0.99),
        Node<SkillDataBaseToughness>(f => f.Wound(0.5).hero.statCache.damageTakenFactor, -0.32, -0.6),
        With<SkillDataBaseLunchTime, SkillEnhancerBaseFreshMeat>(f => f.CooldownMax<SkillDataBaseLunchTime>(), -10, -100),
        Node<SkillDataBaseRegeneration>(f => f.hero.statCache.healthRegen, 0.001, 0.01),
        Node<SkillDataBaseRegeneration>(f => f.hero.buffTotalEffect.healthMaxFactor, 0.37, 1),

        // Ida
        Node<SkillDataBaseShockWave>(f => f.Ulti(8).Dealt, 3 * 6 * 5, 3 * 6 * 20, SPREAD),
        Node<SkillDataBaseConcentration>(f => f.Wait(5).DealtByTeam, 3 * 3, 3 * 12, SPREAD),
        Node<SkillDataBaseVillageGirl>(f => f.hero.buffTotalEffect.heatMaxFactor, 0.25, 0.85),
        Node<SkillDataBaseMadGirl>(f => f.Hits(9).hero.GetAttackSpeed(), 5 * 0.3, 5 * 0.9),
        Node<SkillDataBaseChillDown>(f => f.Do(f => { while (!f.hero.GetWeapon().IsOverheated()) f.Attack(0.1f); }).Kill().hero.GetWeapon().GetBarTimeRatio(),
            0.1, 0.6, 0.1),
        Node<SkillDataBaseCollectScraps>(f => f.Kill(1).hero.statCache.upgradeCostFactor, -0.03, -0.1),
        Node<SkillDataBaseCollectScraps>(f => f.Kill(30).hero.statCache.upgradeCostFactor, -0.45, -0.8),
        Node<SkillDataBaseFastCheerful>(f => f.Wait(2.5f).hero.GetAttackSpeed(), 1, 1),
        Node<SkillDataBaseFastCheerful>(f => SkillFight.TimeLeft<BuffDataWeaponAntiHeat>(f.Wait(2.1f).hero), 12, 21, 0.01),
        Node<SkillDataBaseHardTraining>(f => f.Ulti(8).Hits(1).Cooldown<SkillDataBaseShockWave>(), -0.3, -0.8, 0.001),
        Node<SkillDataBaseRecycle>(f => f.Wait(0.1f).world.buffTotalEffect.goldFactor, 0.24, 0.72),
        Node<SkillDataBaseForge>(f => f.Do(f => f.hero.OnNewStage()).hero.buffTotalEffect.damageAddFactor, 0.3, 1.95),
        Node<SkillEnhancerBaseEarthquake>(f => f.Ulti(16).Dealt, 3 * 5, 3 * 10 * 5, 0.4),

        // Kind Lenny
        Node<SkillDataBaseMiniCannon>(f => f.Ulti(5).Dealt, 18 * 2, 18 * 5.75, SPREAD),
        Node<SkillDataBaseBombard>(f => f.Wait(9).Dealt, 3 * 4 * 2, 3 * 8 * 2, SPREAD),
        Node<SkillDataBaseXxl>(f => f.hero.buffTotalEffect.healthMaxFactor, 0.35, 1.1),
        Node<SkillDataBaseRottenApple>(f => f.Hits(1).enemy.statCache.damageTakenFactor, 0.06, 0.5),
        Node<SkillEnhancerBaseConstitution>(f => f.Ulti(6).Dealt, 4 * 2, 12 * 2, 0.4),
        Node<SkillDataBaseWellFed>(f => f.hero.buffTotalEffect.damageAddFactor, 0.4, 2.5),
        Node<SkillDataBaseEatApple>(f => f.Wound(0.01).Wait(14).hero.healthRatio, 0.3, 0.99, 0.01),
        Node<SkillDataBaseEatApple>(f => f.Wound(0.01).Do(f => f.other.SetHealthRatio(1)).Wait(15).friend.healthRatio, 0.3, 0.99, 0.01),
        Node<SkillDataBaseSharpShooter>(f => f.hero.GetCritFactor(), 0.5, 1.75),
        Node<SkillDataBaseFastReloader>(f => f.hero.GetWeaponLoadExtra(), 1, 3),
        Node<SkillDataBaseFastReloader>(f => f.hero.GetReloadSpeed(), 0.5, 1),
        With<SkillDataBaseEatApple, SkillEnhancerBaseBigStomach>(f => SkillFight.TimeLeft<BuffDataCritChance>(f.Wait(2).hero), 4, 14),
        Node<SkillDataBaseNicestKiller>(f => f.Hits(7, isCrit: true).friend.buffTotalEffect.damageAddFactor, 0.08, 0.5),

        // Derek
        Node<SkillDataBaseLobMagic>(f => f.Ulti(5).DealtByTeam, 3 * 4, 3 * 12, SPREAD),
        Node<SkillDataBaseOutOfControl>(f => f.Wait(6).Dealt, 5 * 2, 9 * 2, SPREAD),
        With<SkillDataBaseThunderSomething, SkillEnhancerBaseTricks>(f => f.Wait(3).Dealt, 3 * 15 * 0.12, 3 * 15 * 0.66, 0.2),
        With<SkillDataBaseOutOfControl, SkillDataBaseForgetful>(f => f.Wait(5).Share(f =>
        {
            // One trial: a new wave starts, and the trial counts if that has cleared the cooldown.
            // The Wait(5) before has to leave the needed skill cooling down, or the first trial
            // would count for nothing the new wave did. With a tolerance of 0.1 the share may lie
            // between 0.045 and 0.055 at the first level.
            f.hero.OnNewWave();
            if (f.Cooldown<SkillDataBaseOutOfControl>() > 0) return false;
            // Puts a cooldown back after a success, because the trials share one fight. Without
            // this the cooldown would still be zero in the next trial, and one lucky wave would
            // make the following ones count too.
            f.hero.LoadSkillCooldowns([9, 9]);
            return true;
        }), 0.05, 0.25, 0.1),
        Node<SkillDataBaseCraziness>(f => f.Ulti(1).hero.GetCritChance(), 0.06, 0.24),
        Node<SkillDataBaseDoubleMissile>(f => f.Share(f => ThrowOne(f, Projectile.Type.DEREK_MAGIC_BALL) == 2), 0.4, 1, 0.05),
        Node<SkillDataBaseThunderSomething>(f => f.Wait(3).Dealt, 3 * 15, 3 * 35, SPREAD),
        Node<SkillDataBaseThunderSomething>(f => f.Wait(3).enemy.statCache.damageTakenFactor, 0.2, 0.4),
        Node<SkillDataBaseSpiritTalk>(f => f.Wait(0.1f).world.buffTotalEffect.ringDamageFactor, 0.18, 0.38),
        Node<SkillDataBaseWisdom>(f => f.Hit(), 0.6, 2.1),
        Node<SkillDataBaseElderness>(f => f.hero.statCache.upgradeCostFactor, -0.1, -0.5),
        With<SkillDataBaseThunderSomething, SkillEnhancerBaseRapidThunder>(f => f.CooldownMax<SkillDataBaseThunderSomething>(), -36, -108),

        // Sheela
        Node<SkillDataBaseMasterThief>(f => f.Ulti(1).Hits(2).enemy.buffTotalEffect.dropGoldFactor, 0.7, 0.7),
        Node<SkillDataBaseMasterThief>(f => SkillFight.TimeLeft<BuffDataMasterThief>(f.Ulti(1).hero), 11, 23, 0.01),
        Node<SkillDataBaseSliceDice>(f => f.Wait(1).Dealt, 3 * 4, 3 * 16, SPREAD),
        Node<SkillDataBasePoisonedDaggers>(f => f.Attack(6).world.activeChallenge.enemies.Min(enemy => enemy.buffTotalEffect.damageAddFactor), -0.15, -0.6),
        Node<SkillDataBaseHiddenDaggers>(f => f.hero.GetWeaponLoadExtra(), 1, 5),
        Node<SkillDataBaseHiddenDaggers>(f => f.hero.buffTotalEffect.damageAddFactor, 0.1, 0.5),
        Node<SkillDataBaseCityThief>(f => f.Wait(0.1f).world.buffTotalEffect.goldFactor, 0.25, 0.85),
        Node<SkillDataBaseWeakPoint>(f => f.Do(f => f.enemy.AddBuff(new BuffDataStun { dur = 9 })).Hit() * SkillFight.HIT / f.world.GetHeroTeamDps(),
            0.7, 1.6),
        Node<SkillDataBaseRunEmmetRun>(f => f.Wait(2.8f).Gold, 2, 6, 0.3),
        Node<SkillDataBaseTreasureHunter>(f => f.Wait(0.1f).world.buffTotalEffect.goldChestFactor, 0.4, 0.7),
        With<SkillDataBaseRunEmmetRun, SkillEnhancerBaseSwiftEmmet>(f => f.CooldownMax<SkillDataBaseRunEmmetRun>(), -15, -75),
        Node<SkillDataBaseEvasion>(f => f.Wound(0.1).hero.statCache.dodgeChance, 0.28, 0.64),
        Node<SkillDataBaseHearthSeeker>(f => f.Do(f => f.enemy.SetHealthRatio(0.1)).Share(f => f.Hit() > 1), 0.4, 0.4, 0.1),

        // Bomberman
        Node<SkillDataBaseSelfDestruct>(f => f.Ulti(2.5f).Dealt, 3 * 30, 3 * 180, SPREAD),
        Node<SkillDataBaseSelfDestruct>(f => f.Ulti(2.5f).hero.healthRatio, -0.5, -0.5),
        Node<SkillDataBaseFireworks>(f => f.Wait(9).DealtByTeam, 3 * 3 * 0.75, 3 * 3 * 2, SPREAD),
        Node<SkillDataBaseConcussion>(f => f.hero.GetCritChance(), 0.02, 0.22),
        Node<SkillDataBaseConcussion>(f => SkillFight.TimeLeft<BuffDataStun>(f.Hits(1, isCrit: true).enemy), 0.6, 0.6),
        Node<SkillDataBaseStubbernness>(f => f.hero.buffTotalEffect.reviveDurFactor, -0.2, -0.8),
        With<SkillDataBaseFireworks, SkillEnhancerBaseMadness>(f => f.Wait(17).DealtByTeam, 3 * 2 * 0.75, 3 * 7 * 0.75, 0.3),
        Node<SkillDataBaseFuelThemUp>(f => f.Do(f => f.friend.LoadSkillCooldowns([100])).Do(f => f.friend.Revive()).friend.GetSkillCooldowns()[0], -12, -30),
        Node<SkillDataBaseJokesOnYou>(f => f.Wait(3.5f).friend.GetAttackSpeed(), 0.6, 1.5),
        Node<SkillDataBaseJokesOnYou>(f => f.Wait(3.5f).friend.healthRatio, -0.25, -0.25),
        Node<SkillDataBaseFragmentation>(f => f.hero.GetCritFactor(), 0.4, 1.4),
        Node<SkillDataBaseWhatDoesNotKillYou>(f => f.Ulti(10).hero.IsInvulnerable() ? 1 : 0, 1, 1),
        Node<SkillDataBaseCrackShot>(f => f.Do(f => f.world.activeChallenge.enemies.RemoveAll(enemy => enemy != f.enemy)).Hit(), 0.8, 2.8),
        Node<SkillDataBaseExplosiveShots>(f => f.hero.GetDamageAreaFactor(), 0.25, 1.5),

        // Sam
        Node<SkillDataBaseRevenge>(f => f.Ulti(14).hero.IsInvulnerable() ? 1 : 0, 1, 1),
        Node<SkillDataBaseRevenge>(f => ThrowAxe(f.Ulti(2)), 2, 3.5),
        Node<SkillDataBaseShieldAll>(f => f.Wait(1).friend.shieldRatio, 0.2, 0.83),
        Node<SkillDataBaseBlock>(f => f.Share(f => f.Hit(by: f.enemy, target: f.hero) < 1), 0.6, 0.78, 0.05),
        Node<SkillDataBaseBlock>(f => Enumerable.Range(0, 50).Min(_ => f.Hit(by: f.enemy, target: f.hero)), -0.3, -0.57),
        Node<SkillDataBaseRepel>(f => f.Do(f => f.friend.GainShield(0.01, 9))
            .Do(f => f.friend.TakeDamage(new Damage(0.02 * f.friend.GetHealthMax()), f.enemy, 0)).friend.buffTotalEffect.damageMulFactor, 0.28, 1),
        Node<SkillDataBaseHoldYourGround>(f => f.hero.GetTaunt(), 0.5, 4),
        With<SkillDataBaseShieldAll, SkillEnhancerMasterShielder>(f => f.CooldownMax<SkillDataBaseShieldAll>(), -8, -40),
        Node<SkillDataBaseSlam>(f => f.Wait(1).Dealt, 3 * 5, 3 * 17.5, SPREAD),
        Node<SkillDataBaseManOfHill>(f => f.Hits(1).enemy.buffTotalEffect.dropGoldFactor, 0.1, 0.3),
        Node<SkillDataBasePunishment>(f => f.Suffer(30).DealtByTeam, 10 * 3, 10 * 7, SPREAD),
        Node<SkillDataBaseTranscendence>(f => f.Wound(0.5).Do(f => f.friend.SetHealthRatio(0.1)).Hits(5).Wait(1.5f).friend.healthRatio, 0.03, 0.3, 0.03),
        Node<SkillEnhancerLetThemCome>(f => ThrowAxe(f.Fall(f.friend).Ulti(2)), 0.8, 4),

        // Lia
        Node<SkillDataBaseTargetPractice>(f => f.Ulti(2).hero.GetAttackSpeed(), 2.5, 2.5),
        Node<SkillDataBaseTargetPractice>(f => SkillFight.TimeLeft<BuffDataDamageAdd>(f.Ulti(1).hero), 7, 17, 0.01),
        Node<SkillDataBaseSnipe>(f => f.Wait(3).Dealt, 6, 30, 0.15),
        Node<SkillDataBaseFeedPoor>(f => f.Wound(0.5).Hits(5).hero.healthRatio, 0.05, 0.09),
        Node<SkillDataBaseBlindNotDeaf>(f => f.Hits(3).hero.buffTotalEffect.damageAddFactor, 3 * 0.08, 3 * 0.2),
        Node<SkillDataBaseSurvivalist>(f => f.hero.statCache.damageTakenFactor, -0.15, -0.6),
        Node<SkillDataBaseOneShot>(f =>
        {
            // Hits once before each kill and returns how many kills came before the first hit
            // above 1. The kill stands in the loop's last part, so it follows a hit that stayed at
            // or below 1. Expected are 12 kills at the first level, which makes the thirteenth hit
            // the strong one, and 6 at the top, so here a higher level gives a smaller number. The
            // default tolerance is far below one kill, so the count has to match exactly.
            for (var kills = 0; kills < 20; kills++, f.Kill())
                if (f.Hit() > 1) return kills;
            // Reached when twenty hits in a row stay at or below 1. In the fight without the skill
            // this gives a baseline of 0, so the difference is the plain number of kills. The
            // limit also ends the loop there and has to stay above the 12 expected.
            return 0;
        }, 12, 6),
        Node<SkillDataBaseSwiftMoves>(f => f.Wait(1.5f).hero.statCache.dodgeChance, 0.8, 0.8),
        Node<SkillDataBaseSwiftMoves>(f => SkillFight.TimeLeft<BuffDataSwiftMoves>(f.Wait(1.1f).hero), 8, 13, 0.02),
        Node<SkillDataBaseAccuracy>(f => f.Do(f => f.hero.OnMissed(f.enemy, new Damage(1))).Hit(), 0.4, 2.5),
        With<SkillDataBaseSwiftMoves, SkillDataBaseElegance>(f =>
            SkillFight.TimeLeft<BuffDataSwiftMoves>(f.Wait(2).Do(f => f.hero.OnDodged(f.enemy, new Damage(1))).hero), 1, 3),
        Node<SkillDataBaseTracker>(f => f.Wait(0.1f).world.buffTotalEffect.chestChanceAdd, 0.05, 0.29),
        Node<SkillDataBaseMultiShot>(f => f.Share(f => ThrowOne(f, Projectile.Type.BLIND_ARCHER_ATTACK) == 3), 0.1, 0.35, 0.1),

        // Jim
        Node<SkillDataBaseBittersweet>(f => f.Ulti(3).friend.statCache.skillCoolFactor, 5, 5),
        Node<SkillDataBaseBattlecry>(f => f.Wait(2).friend.buffTotalEffect.damageAddFactor, 0.4, 1),
        Node<SkillDataBaseBattlecry>(f => f.Wait(2).friend.GetAttackSpeed(), 0.2, 0.5),
        Node<SkillDataBaseLullaby>(f => f.Do(f => f.friend.LoadSkillCooldowns([100])).Ulti(1).friend.GetSkillCooldowns()[0], -1.4, -5),
        With<SkillDataBaseBattlecry, SkillEnhancerBaseHeroism>(f => f.Wait(2).friend.GetCritFactor(), 0.5, 0.9),
        Node<SkillDataBasePartyTime>(f => f.Kill(1, EnemyFactory.CreateBossHuman()).friend.buffTotalEffect.damageAddFactor, 0.25, 0.7),
        Node<SkillDataBaseTogetherWeStand>(f => f.Wait(0.1f).friend.statCache.damageTakenFactor, -0.04, -0.2),
        Node<SkillDataBaseWeepingSong>(f => f.Wait(2).enemy.statCache.damageTakenFactor, 0.27, 0.75),
        With<SkillDataBaseWeepingSong, SkillEnhancerBaseDepression>(f => f.Wait(2).enemy.GetAttackSpeed(), -0.12, -0.48),
        With<SkillDataBaseWeepingSong, SkillEnhancerBaseNotSoFast>(f => f.Wait(2).enemy.buffTotalEffect.dropGoldFactor, 0.25, 1.15),
        Node<SkillDataBasePrettyFace>(f => f.hero.GetTaunt(), -0.08, -0.4),
        Node<SkillDataBaseDividedWeFall>(f => f.Fall(f.friend).world.heroes.Sum(hero => hero.shieldRatio), 0.3, 0.9),

        // Tam
        Node<SkillDataBaseRoar>(f => f.Ulti(1).friend.buffTotalEffect.damageMulFactor, 0.4, 2),
        Node<SkillDataBaseRoar>(f => SkillFight.TimeLeft<BuffDataStun>(f.Ulti(0.7f).enemy), 5, 5, 0.02),
        Node<SkillDataBaseFlare>(f => f.Wait(4.5f).enemy.statCache.damageTakenFactor, 0.3, 0.6),
        Node<SkillDataBaseMark>(f => f.Share(f => { f.Hit(); return f.Take<BuffDataMarked>(f.enemy); }), 0.14, 0.3, 0.1),
        Node<SkillDataBasePreparation>(f => f.Do(f => ((ChallengeStandard)f.world.activeChallenge).LoadTotWave(11)).friend.statCache.damageTakenFactor,
            -0.2, -0.4),
        Node<SkillDataBaseBandage>(f => f.Wound(0.1).Wait(72).world.heroes.Sum(hero => hero.healthRatio), 0.3, 2 * 0.6, 0.01),
        Node<SkillDataBaseFeignDeath>(f => SkillFight.TimeLeft<BuffDataInvulnerability>(f.Do(f => f.world.DamageMain(f.enemy, f.hero, new Damage(1e9))).hero),
            11, 20),
        Node<SkillDataBaseCrowAttack>(f => f.Wait(2).enemy.GetMissChance(), 0.6, 0.81),
        With<SkillDataBaseCrowAttack, SkillDataBaseFrenzy>(f => f.Wait(1).hero.GetAttackSpeed(), 0.5, 1.5),
        With<SkillDataBaseCrowAttack, SkillEnhancerBaseInstincts>(f => f.Do(f => f.hero.LoadSkillCooldowns([300, 0])).Wait(1).Cooldown<SkillDataBaseRoar>(),
            -8, -20),
        With<SkillDataBaseCrowAttack, SkillEnhancerBaseDeathFromAbove>(f => f.Wait(2).Dealt, 3 * 9, 3 * 36, SPREAD),
        With<SkillDataBaseCrowAttack, SkillDataBaseCallOfWild>(f => f.Wait(4).Hits(1).Cooldown<SkillDataBaseCrowAttack>(), -0.1, -1),

        // Warlock
        Node<SkillDataBaseDarkRitual>(f => f.Ulti(3.2f).DealtInHits, 3 * 100 * 0.2 * 0.4, 3 * 100 * 0.2 * 0.8, SPREAD),
        Node<SkillDataBaseDemonicSwarm>(f => f.Wait(12).DealtInHits, 5 * 6, 5 * 10, SPREAD),
        Node<SkillDataBaseSoulSacrifice>(f => f.Fall(f.friend).Fall(f.hero).friend.GetTillReviveTime(), -5, -14),
        Node<SkillDataBaseTasteOfRevege>(f => f.Fall(f.friend).hero.buffTotalEffect.damageAddFactor, 0.4, 0.9),
        With<SkillDataBaseDemonicSwarm, SkillEnhancerChakraBooster>(f => f.Wait(12).DealtInHits, 6, 5 * 6, 0.6),
        With<SkillDataBaseDemonicSwarm, SkillEnhancerWarmerSwarm>(f => f.Wait(3).hero.healthRatio, 0.24, 0.6),
        Node<SkillDataBaseRegret>(f => f.Wait(2).hero.buffTotalEffect.damageAddFactor, 0.8, 2),
        Node<SkillDataBaseTerror>(f => f.Suffer(300).enemy.GetMissChance(), 0.3, 0.5),
        Node<SkillDataBaseStrikeMirror>(f => Enumerable.Range(0, 200).Min(_ => f.Hit(by: f.enemy, target: f.hero)), -0.1, -0.65),
        Node<SkillDataBaseFeelsBetter>(f => f.Do(f => f.friend.Revive()).hero.shieldRatio, 0.15, 0.4),
        Node<SkillEnhancerMyPittyTeam>(f => f.Ulti(3.2f).DealtInHits, 3 * 0.4, 3 * 4, 0.1),

        // Goblin
        Node<SkillDataBaseGreedGrenade>(f => f.Ulti(3).Dealt, 3 * 10, 3 * 10, SPREAD),
        Node<SkillDataBaseGreedGrenade>(f => f.Ulti(2.4f).Gold, 2, 5, 0.15),
        Node<SkillDataBaseNegotiate>(f => f.Wait(4).enemy.GetMissChance(), 0.4, 0.4),
        Node<SkillDataBaseNegotiate>(f => f.Wait(3.2f).Gold, 1, 2.5, 0.3),
        Node<SkillDataBaseFormerFriends>(f => f.Do(f => f.Meet(true, EnemyFactory.CreateBossHuman())).Do(f =>
            f.hero.OnNewEnemies()).world.activeChallenge.enemies[^1].buffTotalEffect.damageAddFactor, -0.1, -0.22),
        Node<SkillDataBaseEasyTargets>(f => f.Do(f => f.enemy.AddBuff(new BuffDataMissChanceAdd { dur = 9, missChanceAdd = 1 })).Wait(0.1f).enemy.statCache.damageTakenFactor, 0.6, 1.5),
        Node<SkillDataBaseConfusingPresence>(f => f.Share(f => { f.hero.OnNewWave(); return f.Take<BuffDataAttackSpeed>(f.enemy); }), 0.03, 0.15, 0.15),
        Node<SkillEnhancerBaseDistraction>(f => f.Ulti(3).enemy.statCache.damageTakenFactor, 0.1, 0.7),
        Node<SkillDataBaseCommonAffinities>(f =>
            f.Wait(3.1f).world.currencyDragons.Sum(dragon => dragon.dropAmount) / f.world.activeChallenge.GetTotalGoldOfWave(), 2 * 2, 6 * 2),
        Node<SkillDataBaseTradeSecret>(f => f.Hits(1).Hit(by: f.friend, target: f.Meet(true, EnemyFactory.CreateChest())), 1, 2),
        Node<SkillDataBaseKeenNose>(f => f.Wait(0.1f).world.buffTotalEffect.chestChanceAdd, 0.1, 0.6),
        With<SkillDataBaseCommonAffinities, SkillDataBaseTimidFriends>(f => f.Wait(30).Cooldown<SkillDataBaseCommonAffinities>(), -25 * 0.14, -25 * 0.5, 0.05),
        Node<SkillDataBaseLooseChange>(f => f.Do(f => f.hero.OnDeathSelf(), 400).Gold / 400, 0.4 * 1.4, 0.85 * 5, SPREAD),

        // Babu
        Node<SkillDataBaseTakeOneForTheTeam>(f => f.Wound(0.1).Ulti(3).Suffer(10).Wait(8).friend.healthRatio, 10 * 0.01, 10 * 0.07),
        Node<SkillDataBaseGoodCupOfTea>(f => f.Wait(3).world.heroes.Max(hero => hero.statCache.dodgeChance), 0.4, 0.7),
        Node<SkillDataBaseToughLove>(f => f.Share(f => { f.Suffer(); return f.Take<BuffDataStun>(f.enemy); }), 0.1, 0.18, 0.1),
        Node<SkillDataBaseMoraleBooster>(f => f.Do(f => f.enemy.AddBuff(new BuffDataStun { dur = 9 })).Wait(0.1f).enemy.statCache.damageTakenFactor,
            0.3, 0.9),
        Node<SkillDataBaseParticipationTrophy>(f => f.Do(f => Throw(f, Projectile.Type.BABU_SOUP)).Wait(5).DealtByTeam, 2, 5, SPREAD),
        Node<SkillEnhancerLongWinded>(f => SkillFight.TimeLeft<BuffDataTaunt>(f.Ulti(2.1f).hero), 2, 6),
        Node<SkillDataBaseGotYourBack>(f => f.Wound(0.01).Wait(2).friend.healthRatio, 0.2, 0.99),
        Node<SkillDataBaseGotYourBack>(f => f.Wait(2).friend.statCache.damageTakenFactor, -0.2, -0.6),
        Node<SkillDataBaseBrushItOff>(f => f.Wound(0.5).Suffer(4).Wait(0.5f).hero.healthRatio, 0.06, 0.24, 0.1),
        Node<SkillDataBaseInnerWorth>(f => f.hero.buffTotalEffect.healthMaxFactor, 0.6, 1.4),
        Node<SkillDataBaseShareTheBurden>(f => f.Suffer(200).friend.statCache.upgradeCostFactor, -0.2, -0.4),
        Node<SkillDataBaseExpertLoveLore>(f => f.Wait(0.1f).world.buffTotalEffect.heroHealthMaxFactor, 0.3, 0.6),

        // Druid
        Node<SkillDataBaseBeastMode>(f => f.Ulti(4).Hit(), 29, 89),
        Node<SkillDataBaseStampede>(f => f.Wait(9).DealtInHits, 3 * 3 * 4, 3 * 3 * 18, SPREAD),
        With<SkillDataBaseStampede, SkillEnhancerStrengthInNumbers>(f => f.Wait(12).DealtInHits, 3 * 4, 3 * 5 * 4, 0.4),
        Node<SkillEnhancerMassivePaws>(f => f.Ulti(4).Share(f => f.Hit() > 0 && f.Take(f.enemy.GetOthers())), 0.2, 0.5, 0.1),
        Node<SkillDataBaseGoForTheEyes>(f => f.Hits(50).enemy.GetMissChance(), 0.5, 0.5),
        Node<SkillDataBaseImpulsive>(f => f.Do(f => f.hero.OnHealthLost(0.25)).Hit(), 1, 4),
        Node<SkillDataBaseLarry>(f => f.Wait(8).world.heroes.Max(hero => hero.GetAttackSpeed()), 0.2, 1),
        Node<SkillEnhancerHunterInstinct>(f => f.Ulti(4).hero.GetCritFactor(), 0.5, 1.5),
        With<SkillDataBaseLarry, SkillEnhancerCurly>(f => f.Wait(9).world.heroes.Max(hero => hero.GetCritChance()), 0.08, 0.2),
        With<SkillDataBaseLarry, SkillEnhancerMoe>(f => f.Wait(9).world.heroes.Max(hero => hero.buffTotalEffect.damageAddFactor), 0.2, 1.2),
        Node<SkillEnhancerRageDriven>(f => f.Ulti(4).Hits(3).hero.buffTotalEffect.attackSpeedFactor / 0.8, 2, 6),
    ];

    /// <summary>
    /// Sends one projectile from the hero to the enemy without waiting for the hero to attack, so a
    /// row can test what a skill does to a projectile of a given type. The type matters, since the
    /// rows expect an effect for the one they name.
    /// </summary>
    static Projectile Throw(SkillFight f, Projectile.Type type)
    {
        // Starts with zero damage, so whatever amount ThrowAxe reads afterwards was added while
        // the hero took the projectile over, and no base damage has to be subtracted.
        var thrown = new Projectile(f.hero, type, Projectile.TargetType.SINGLE_ENEMY, f.enemy, 0.1f, new ProjectilePathLinear()) { targetLocked = true,
            damage = new Damage(0) };
        // Goes through the hero instead of straight into the world's list, because this is the
        // step in which skills have to act. Only one projectile is made here, yet the rows using
        // ThrowOne expect 2 or 3 of them in a share of the throws.
        f.hero.AddProjectile(thrown);
        // Hands back the same object that was given to the hero. ThrowAxe reads its damage and
        // divides it by the team's damage per second; further projectiles a skill may add are
        // found only in the world's list.
        return thrown;
    }

    /// <returns>How many fly.</returns>
    static int ThrowOne(SkillFight f, Projectile.Type type)
    {
        // Share repeats the throw in the same fight, so what earlier throws left has to go first.
        // Otherwise two plain throws in a row would count as 2 and pass for a doubled one.
        f.world.projectiles.Clear();
        Throw(f, type);
        // Counted right after the throw, with no time passing in between, so a projectile can't
        // have landed yet. The callers compare with an exact number, 2 for DEREK_MAGIC_BALL and 3
        // for BLIND_ARCHER_ATTACK, and expect it in only a part of the throws.
        return f.world.projectiles.Count;
    }

    /// <summary>In seconds of the team's attacks.</summary>
    static double ThrowAxe(SkillFight f) => Throw(f, Projectile.Type.SAM_BOTTLE).damage!.amount / f.world.GetHeroTeamDps();

    /// <summary>
    /// Names instead of types, as strings make readable test cases that the runner can tell apart.
    /// Distinct is needed because the test itself goes through all rows of a name:
    /// SkillDataBaseTaunt has two rows, and without it both would be checked twice.
    /// </summary>
    public static TheoryData<string> tested => [.. rows.Select(row => row.node.Name).Distinct()];

    [Theory, MemberData(nameof(tested))]
    public void A_skill_does_what_it_promises(string node)
    {
        // Finds the rows again by the simple type name, so two node types of the same name in
        // different namespaces would be run together. The first assertion that fails ends the
        // case, and the rows after it are not measured.
        foreach (var row in rows.Where(row => row.node.Name == node))
        {
            // Level -1 stands for the fight without the skill, while the needed one is still
            // there. Every measurement gets a new SkillFight, because the functions change it:
            // they let time pass, wound heroes, kill enemies or set cooldowns. A fight used twice
            // would carry the first result into the second. The baseline is measured once and
            // serves both levels.
            var without = row.measure(new SkillFight(row.node, -1, row.needed));
            // Looks the highest level up in the hero's own tree, so a changed maxLevel moves the
            // test along while the expected top value stays as written in the row. This fight is
            // made only to read the tree, which is why it goes without the needed skill. First
            // throws if the tree holds no node of exactly this type.
            var top = SkillFight.GetNodes(new SkillFight(row.node, 0, null).hero.GetSkillTree()).First(known => known.GetType() == row.node).maxLevel;
            // Level 0 is the first level a skill can have. The allowed error grows with the
            // expected value: for 3 * 8 * 4 = 96 and a SPREAD of 0.1, anything from 86.4 to 105.6
            // passes. The added 1e-6 leaves room for rounding where the expected value is tiny.
            Assert.Equal(row.first, row.measure(new SkillFight(row.node, 0, row.needed)) - without, Math.Abs(row.first) * row.tolerance + 1e-6);
            // maxLevel is passed as it is, since levels count from 0 and it is itself the last
            // one. Math.Abs keeps the allowed error positive for skills that lower a number: -100
            // with the default tolerance gives 0.01, not -0.01.
            Assert.Equal(row.top, row.measure(new SkillFight(row.node, top, row.needed)) - without, Math.Abs(row.top) * row.tolerance + 1e-6);
        }
    }

    /// <summary>
    /// Fails with the types of the nodes that have no row, so a skill added to a hero's tree needs
    /// an entry in the table as well. Standing as the needed skill of another row doesn't count,
    /// because only row.node is compared. The check goes one way: a row for a node missing from its
    /// tree is caught by the search for maxLevel in the test above.
    /// </summary>
    [Fact]
    public void No_skill_is_left_out() =>
        Assert.Empty(HeroFactory.CreateAll([]).SelectMany(hero => SkillFight.GetNodes(hero.skillTree))
            .Select(node => node.GetType()).Except(rows.Select(row => row.node)));

    /// <summary>
    /// Checks two descriptions against the hero they belong to: the ulti text while the ulti has
    /// been set off, and a skill text that depends on the reload speed.
    /// </summary>
    [Fact]
    public void A_description_reckons_with_the_weapon()
    {
        // Has to come before either description is asked for, as both are compared in English. The
        // text file is read from the folder the tests run in, so it must be copied there by the
        // build.
        LM.Load(Language.EN, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "texts", "en.txt")));
        Arena arena = new();
        var lia = arena.Hire(HeroIds.BLIND_ARCHER);
        lia.TryActivateMainSkill();
        arena.Wait(lia, 0.1f);
        // The expected text is made from the hero's current miss chance instead of being written
        // out. New balance values therefore don't break the test; a description that shows another
        // number than the fight uses does.
        Assert.Contains(GameMath.GetPercentString(lia.GetMissChance(), false), lia.GetSkillDescUlti());

        // Level 0 gives the hero the first level of SkillDataBaseFastReloader, so the reload speed
        // differs from the plain one and a text that ignored the skill would show a different
        // time.
        var reloading = new SkillFight(typeof(SkillDataBaseFastReloader), 0, null).hero;
        // A time gets shorter as the speed grows, hence the division: a reload speed of 2 would
        // ask for 1.75 in the text. The indices 1 and 2 must lead to the description that shows
        // this time.
        Assert.Contains(GameMath.GetDetailedNumberString(3.5f / reloading.GetReloadSpeed()), reloading.GetSkillDesc(1, 2));
    }
}
