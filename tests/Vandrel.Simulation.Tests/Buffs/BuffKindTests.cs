/*
 * Holds a table of small situations, each with a name, the number expected and a function that
 * plays it. The functions build a Scene, give a buff to a hero or the ring, and bring about hits,
 * deaths and time by hand, or call the unit's event methods directly where a whole fight would
 * only disturb. They return the last number and may assert others on the way. The theory at the
 * end runs one row for each name, so names must differ.
 */
namespace Vandrel.Simulation.Tests;

/// <summary>What the buffs come to in play: a situation, and the number that a player would see.</summary>
public sealed class BuffKindTests
{
    /// <summary>Two heroes and three tough enemies who do nothing but what they are told.</summary>
    sealed class Scene
    {
        public readonly Arena arena = new();
        public readonly Hero hero, friend;
        public readonly Enemy enemy, second, third;
        public World world => arena.world;

        /// <summary>
        /// The order of arrival matters: the challenge lists enemy, second and third in this order,
        /// and only third is a boss.
        /// </summary>
        public Scene(string heroId = HeroIds.HORATIO)
        {
            (hero, friend) = (arena.Hire(heroId), arena.Hire(HeroIds.JIM));
            (enemy, second, third) = (arena.Meet(EnemyFactory.CreateRegularBandit()), arena.Meet(EnemyFactory.CreateRegularBandit()),
                arena.Meet(EnemyFactory.CreateBossHuman()));
        }

        /// <summary>For good, and known only by its class.</summary>
        public T Give<T>(T data, Unit? to = null, int lives = 0) where T : BuffData
        {
            (data.isPermenant, data.lifeCounter) = (lives == 0, lives);
            // With lives the buff isn't permanent, so its time is made endless and nothing but the
            // counter can end it.
            if (lives > 0) data.dur = float.PositiveInfinity;
            (to ?? hero).AddBuff(data);
            return data;
        }

        /// <summary>Takes exactly this part of the target's health, if nothing changes it.</summary>
        /// <returns>What came of it, where 1 is unchanged.</returns>
        public double Hit(Unit by, UnitHealthy target, double ratio = 1e-4, bool isCrit = false, bool isMissed = false, DamageType type = DamageType.NONE)
        {
            // Heroes deal extra damage to enemies by the host's settings. Dividing by that factor
            // beforehand cancels it, so an unchanged hit comes out as 1 for either side.
            var meant = ratio * target.GetHealthMax();
            var damage = new Damage(by is Hero && target is Enemy ? meant / (1 + arena.sim.host.titleData.extraDamageTakenFromHeroes) : meant, isCrit,
                isMissed: isMissed) { isExact = true, canNotBeDodged = true, type = type };
            // The blow doesn't come from an attack of the unit, so the miss has to be announced by
            // hand.
            if (isMissed) by.OnMissed(target, damage);
            world.DamageMain(by, target, damage);
            // DamageMain works on this very object, so its amount now includes what the buffs have
            // made of it.
            return damage.amount / meant;
        }

        /// <summary>
        /// Goes straight to TakeDamage, past DamageMain, so buffs that act on the dealing of a hit
        /// have no part in it.
        /// </summary>
        public void Kill(UnitHealthy victim, Unit? by = null) => victim.TakeDamage(new Damage(double.MaxValue) { isPure = true, ignoreShield = true }, by, 0);

        public void Pass(float seconds, float step = 0.05f)
        {
            // Counts whole steps instead of adding up floats, so 1.1 seconds are 22 steps of 0.05
            // without drift. Enemies and ring only have their stats updated; heroes also get their
            // Update.
            for (var steps = (int)MathF.Round(seconds / step); steps > 0; steps--)
            {
                foreach (var unit in units) unit.UpdateStats(step);
                foreach (var one in world.heroes) one.Update(step, 0);
            }
        }

        /// <summary>
        /// A new list on each call, so a unit that leaves the world during a step doesn't break the
        /// loop over it.
        /// </summary>
        IEnumerable<Unit> units => [.. world.heroes, .. world.activeChallenge.enemies, .. world.totem == null ? [] : (Unit[])[world.totem]];

        public BuffTotalWorldEffect GetWorldTotal()
        {
            // Collected into a total of its own, apart from the one that the world uses in play.
            var total = new BuffTotalWorldEffect();
            total.Init();
            foreach (var unit in units) unit.UpdateBuffTotalWorldEffect(total);
            return total;
        }

        public BuffTotalUnitEffect GetTotal(Unit unit)
        {
            // A step of zero length rebuilds the numbers without letting time pass. The result
            // belongs to the unit, so read it before the next update.
            unit.UpdateStats(0);
            return unit.buffTotalEffect;
        }
    }

    /// <summary>
    /// The table is static, but the scenes are built inside the functions, so no row can disturb
    /// another.
    /// </summary>
    static readonly (string what, double expected, Func<double> play)[] rows =
    [
        ("Evasion begins at its limit", 0.3, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataEvasion { healthRatioMax = 0.5, dodgeChanceAdd = 0.3f });
            s.hero.SetHealthRatio(0.51);
            Assert.Equal(0, s.GetTotal(s.hero).dodgeChanceAdd);
            // The limit itself counts: nothing at 0.51, the full chance at 0.5.
            s.hero.SetHealthRatio(0.5);
            return s.GetTotal(s.hero).dodgeChanceAdd;
        }),
        ("Together, until one falls", 1, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataTogetherWeStand { damageTakenFactor = 0.7 });
            Assert.Equal(0.7, s.GetWorldTotal().heroDamageTakenFactor);
            // The factor sits in the total of the world, so the survivor loses the protection as
            // well.
            s.Kill(s.friend);
            return s.GetWorldTotal().heroDamageTakenFactor;
        }),
        ("Own health apart from the others'", 1.2 * 1.1, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataHealthMaxSelfAndAllies { healthMaxAddSelf = 0.3, healthMaxAddAllies = 0.1 });
            // The carrier also gets the 0.1 meant for the heroes at large. Its own factor
            // therefore holds only the difference, 1 + 0.3 - 0.1 = 1.2, and the two are
            // multiplied.
            return s.GetTotal(s.hero).healthMaxFactor * s.GetWorldTotal().heroHealthMaxFactor;
        }),
        ("The ring shoots by itself once a period, also when a new wave rebuilds its numbers", 2, () =>
        {
            var s = new Scene();
            var ring = s.arena.Wear<TotemLightning>(new TotemDataBaseLightning());
            s.Give(new BuffDataRash(1, 0), ring);
            var shots = 0;
            for (var i = 0; i < 9; i++)
            {
                ring.UpdateStats(0.25f);
                // Stands for the rebuild. The shot is looked for only afterwards, so a rebuild
                // that wiped it would be noticed. Nine steps of 0.25 are 2.25 seconds, which hold
                // two periods of 1.
                ring.UpdateStats(0);
                if (ring.buffTotalEffect.totemHasShotAuto) shots++;
            }
            return shots;
        }),

        ("Shards fall by themselves, too", 2, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataStinger(1), s.arena.Wear<TotemIce>(new TotemDataBaseIce()));
            // 2.1 seconds hold two whole periods of 1, hence two shards.
            s.arena.UseRing(2.1f);
            return s.world.projectiles.Count;
        }),
        ("Three lightning kills feed one thunderbolt", 2.5, () =>
        {
            var s = new Scene();
            var ring = s.arena.Wear<TotemLightning>(new TotemDataBaseLightning());
            s.Give(new BuffDataOverload(0.5), ring);
            s.Kill(s.second);
            // Each lightning on a dead enemy stores 0.5, so the next thunderbolt has 1 + 3 * 0.5 =
            // 2.5.
            for (var i = 0; i < 3; i++) ring.OnAfterLightning(s.second, new Damage(1));
            Damage secondary = new(1), first = new(1), next = new(1);
            // A secondary bolt neither gets the store nor spends it; the first main bolt takes it
            // whole, and the next is back at 1.
            ring.OnPreThunderbolt(s.enemy, secondary, true);
            ring.OnPreThunderbolt(s.enemy, first, false);
            ring.OnPreThunderbolt(s.enemy, next, false);
            Assert.Equal((1, 1), (secondary.amount, next.amount));
            return first.amount;
        }),
        ("A discharge strikes every other enemy once", 2, () =>
        {
            var s = new Scene();
            var ring = s.arena.Wear<TotemLightning>(new TotemDataBaseLightning());
            s.Give(new BuffDataDischarge(1), ring);
            s.Give(new BuffDataDaze(0.5), ring);
            // Only the event is raised, without the bolt's own damage, so s.enemy keeps its health
            // and the two others are counted. The daze still reaches all three, once each.
            ring.OnAfterThunderbolt(s.enemy, new Damage(1), false);
            Assert.All(s.world.activeChallenge.enemies, enemy => Assert.Equal(1.5, s.GetTotal(enemy).damageTakenFactor));
            return s.world.activeChallenge.enemies.Count(enemy => enemy.healthRatio < 1);
        }),
        ("Seven overheats reach the limit", 0.95, () =>
        {
            var s = new Scene();
            var ring = s.arena.Wear<TotemFire>(new TotemDataBaseFire());
            s.Give(new BuffDataLuminosity(0.01, 0.05), ring);
            // Seven times 0.01 would be 0.07, but the reduction stops at 0.05.
            for (var i = 0; i < 7; i++) ring.OnOverheated();
            Assert.Equal([true], s.GetTotal(ring).maxCostReductionReached);
            return ring.buffTotalEffect.upgradeCostFactor;
        }),
        ("Hits of enemies heal the others; a friend's doesn't count", 0.25, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataHealAlliesWhenHit { healRatio = 0.05 });
            // Starts low, so that full health can't cut off the gain. Five hits of enemies give 5
            // * 0.05 = 0.25, and the friend's own hit adds nothing.
            s.friend.SetHealthRatio(0.1);
            for (var i = 0; i < 5; i++) s.Hit(s.enemy, s.hero);
            s.Hit(s.friend, s.hero);
            s.hero.OnActionBuffEventTriggered(new BuffEventAction(0, BuffEventAction.ID_BABU_ULTI_FINISH), s.hero);
            return s.friend.healthRatio - 0.1;
        }),

        ("Poison bites whole times only", 0.9, () =>
        {
            var s = new Scene();
            var max = s.enemy.GetHealthMax();
            s.enemy.AddBuff(new BuffDataDamageOverTime(0.25 * max, 0.25f, s.third));
            // A poison of a quarter of a second is over before its first bite. The second one
            // lasts 1 second and bites once, for a tenth.
            s.Pass(1);
            Assert.Equal(1, s.enemy.healthRatio);
            s.enemy.AddBuff(new BuffDataDamageOverTime(0.1 * max, 1, s.third));
            s.Pass(2);
            return s.enemy.healthRatio;
        }),
        ("Regret takes half of the health once, also if an upgrade comes at once", 0.5, () =>
        {
            var s = new Scene(HeroIds.WARLOCK);
            s.Give(new BuffDataHealthRegret { damagePer = 0.5, healDur = 1000 }, lives: 1);
            s.hero.UpdateStats(0.05f);
            // A rebuild right after the first step must not take the half a second time.
            s.hero.UpdateStats(0);
            return s.hero.healthRatio;
        }),
        ("Back for revenge only when all have fallen", 0.25, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataBackForRevenge(1));
            s.Pass(1.1f);
            s.Kill(s.hero);
            s.Pass(1);
            // While the friend stands, the hero waits as usual; only the last death cuts the wait
            // to 0.25 seconds.
            Assert.True(s.hero.GetTillReviveTime() > 5);
            s.Kill(s.friend);
            s.hero.UpdateStats(0);
            return s.hero.GetTillReviveTime();
        }),
        ("The blinded are easy targets while they are blind", 1, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataEasyTargets { damageFactor = 2 });
            // It gets a number of its own so that it can be taken away by that number below.
            s.enemy.AddBuff(new BuffDataMissChanceAdd { id = 5000, dur = 9, missChanceAdd = 0.5f });
            s.Pass(0.1f);
            s.Pass(0.1f);
            Assert.Equal(2, s.Hit(s.hero, s.enemy), 6);
            s.enemy.RemoveBuff(5000);
            s.Pass(0.1f);
            s.Pass(0.1f);
            return s.Hit(s.hero, s.enemy);
        }),

        ("Three misses feed one hit", 2.5, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataAccuracy { damageFactorAdd = 0.5 });
            // Every miss adds 0.5, so the hit has 1 + 3 * 0.5 = 2.5. The hit after it is plain
            // again, since the store is spent.
            for (var i = 0; i < 3; i++) s.Hit(s.hero, s.enemy, isMissed: true);
            var hit = s.Hit(s.hero, s.enemy);
            Assert.Equal(1, s.Hit(s.hero, s.enemy), 6);
            return hit;
        }),
        ("One stronger hit, then it is spent", 1, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataDamageCounted { damageAdd = 3 }, lives: 1);
            // Looking at the total costs no life. The factor is 1 + 3 = 4 until a hit uses up the
            // only life, and gone once the stats have been updated.
            Assert.Equal(4, s.GetTotal(s.hero).damageAddFactor);
            s.Hit(s.hero, s.enemy);
            s.Pass(0.1f);
            return s.GetTotal(s.hero).damageAddFactor;
        }),
        ("The last enemy is hit harder", 3, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataCrackShot { damageFactor = 3 });
            Assert.Equal(1, s.Hit(s.hero, s.enemy), 6);
            // Takes the two others out of the list without killing them, so no event of a death
            // plays a part.
            s.world.activeChallenge.enemies.RemoveRange(1, 2);
            return s.Hit(s.hero, s.enemy);
        }),
        ("Skills don't wake the dead", 0, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataSkillLifeSteal { healRatio = 1 });
            s.Kill(s.hero);
            // The dead hero's skill lands before and after an update, and neither may heal, even
            // at a ratio of 1.
            s.Hit(s.hero, s.enemy, type: DamageType.SKILL);
            s.Pass(0.1f);
            s.Hit(s.hero, s.enemy, type: DamageType.SKILL);
            return s.hero.healthRatio;
        }),

        ("The sixteenth hit stuns their whole side", 16, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataAngerStun(3, 15));
            var hits = 0;
            // The hits are tiny, so the hero lives through all of them. The loop watches the
            // second enemy, who never strikes, to show that the stun isn't only for the attacker.
            for (; !s.second.HasBuffStun(); hits++) s.Hit(s.enemy, s.hero, 1e-6);
            return hits;
        }),
        ("Mirrored damage isn't thrown back", 0.3, () =>
        {
            var s = new Scene();
            // Both heroes carry the buff with a sure chance, so damage passed to the friend could
            // come back if it counted as a new hit.
            foreach (var hero in s.world.heroes) s.Give(new BuffDataMirrorDamageAlly { mirrorChance = 1, mirrorPercentage = 0.75 }, hero);
            s.Hit(s.enemy, s.hero, 0.4);
            Assert.Equal(0.9, s.hero.healthRatio, 6);
            // Of the 0.4, a quarter stays with the hero and 0.3 goes over. The friend's loss is
            // turned into parts of the hero's health, as their maxima differ.
            return (1 - s.friend.healthRatio) * s.friend.GetHealthMax() / s.hero.GetHealthMax();
        }),
        ("Feigned death saves once in a period", 0, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataFeignDeath(0, 1, 30));
            s.Hit(s.enemy, s.hero, 5);
            // The second deadly hit falls into the same moment of feigning and does no harm. After
            // 1.2 seconds the cover is gone while the period of 30 still runs, so the third one
            // kills.
            s.Hit(s.enemy, s.hero, 5);
            Assert.Equal(1, s.hero.healthRatio);
            s.Pass(1.2f);
            s.Hit(s.enemy, s.hero, 5);
            return s.hero.healthRatio;
        }),
        ("A big guy can bring somebody back at once", 1, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataBigGuy { reviveDecPerHit = 5 });
            s.Kill(s.friend);
            // Leaves three seconds of death. One hit takes five off, which must end it at once and
            // not leave a negative wait.
            s.Pass(s.friend.GetReviveDuration() - 3);
            Assert.False(s.friend.IsAlive());
            s.Hit(s.enemy, s.hero, 1e-6);
            s.Pass(0.1f);
            return s.friend.healthRatio;
        }),
        ("Lost health pays two strong hits and keeps the rest", 0.1, () =>
        {
            var s = new Scene();
            var data = s.Give(new BuffDataIncreaseAttackWhenHealthLost { damageFactor = 2, healthLostRatio = 0.25 });
            s.Hit(s.enemy, s.hero, 0.6);
            // 0.6 of lost health holds 0.25 twice, so two hits are doubled and the third is plain.
            // The remaining 0.1 stays in the data.
            Assert.Equal((2, 2, 1), (Math.Round(s.Hit(s.hero, s.enemy), 6), Math.Round(s.Hit(s.hero, s.enemy), 6), Math.Round(s.Hit(s.hero, s.enemy), 6)));
            return data.currentHealthLostRatio;
        }),
        ("A mark waits for the ring", 3, () =>
        {
            var s = new Scene();
            var ring = s.arena.Wear<TotemFire>(new TotemDataBaseFire());
            s.Give(new BuffDataMark(1, 3));
            s.Hit(s.hero, s.enemy);
            // Give leaves the number at -1, so this takes the buff from the hero and no hit can
            // set a fresh mark. The old mark stays, isn't touched by the hero's hit, and is spent
            // by the ring's.
            s.hero.RemoveBuff(-1);
            Assert.Equal(1, s.Hit(s.hero, s.enemy), 6);
            var marked = s.Hit(ring, s.enemy);
            Assert.Equal(0, s.enemy.GetBuffWithId(BuffIds.Marked)!.lifeCounter);
            return marked;
        }),

        ("Cheats death once in a period", 0.2, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataCheatDeath(0.2, 10));
            s.Pass(10.1f);
            s.Kill(s.hero, s.enemy);
            s.Pass(0.1f);
            // Read before the second kill, which falls into the same period and is final.
            var left = s.hero.healthRatio;
            s.Kill(s.hero, s.enemy);
            Assert.False(s.hero.IsAlive());
            return left;
        }),
        ("Death is halved, also by an arrow that lands after the heroes' step", 0.5, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataReviveHalf { chance = 1 });
            s.Kill(s.hero, s.enemy);
            s.Pass(0.1f);
            // Another rebuild must not halve the wait again. Rounding to one decimal forgives the
            // 0.1 seconds that have already passed.
            s.hero.UpdateStats(0);
            return Math.Round(s.hero.GetTillReviveTime() / s.hero.GetReviveDuration(), 1);
        }),
        ("Three seconds of death are over in one", 3, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataReviveSpeed { reviveSpeedFactorAdd = 2 });
            s.Kill(s.hero);
            s.Pass(0.1f);
            var wait = s.hero.GetTillReviveTime();
            s.Pass(1);
            // The speed is 1 + 2 = 3, so one second takes three off the wait.
            return Math.Round(wait - s.hero.GetTillReviveTime(), 1);
        }),
        ("One shot is enough, but not for a boss", 4.5e4, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataOneShot { reqNumKill = 2 });
            for (var i = 0; i < 2; i++) s.hero.OnKilled(s.second);
            // The boss gets a plain hit, and the charge remains for the next enemy.
            Assert.Equal(1, s.Hit(s.hero, s.third), 6);
            // A hit is meant to take a ten-thousandth of the health; times 45,000 that is 4.5
            // times all of it.
            var hit = s.Hit(s.hero, s.enemy);
            Assert.False(s.enemy.IsAlive());
            return hit;
        }),
        ("Revenge has a limit", 90, () =>
        {
            var s = new Scene();
            var data = s.Give(new BuffDataTasteOfRevenge { addTime = 10, timeMax = 90, damageIncrease = 1 });
            // Ten deaths would add 100 seconds, but the timer stops at 90.
            for (var i = 0; i < 10; i++) s.hero.OnDeathAlly(s.friend);
            return s.hero.buffs.Find(buff => buff.data == data)!.genericTimer;
        }),
        ("The next hit after a kill is stronger, not the killing one", 2, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataSpree(1, 1));
            s.Pass(1.1f);
            // Twice the enemy's health, so the kill comes from an ordinary hit. The factor is then
            // 1 + 1 = 2 and waits for the next one.
            s.Hit(s.hero, s.enemy, 2);
            s.Pass(0.1f);
            return s.GetTotal(s.hero).damageAddFactor;
        }),
        ("Kills prolong the rage up to a limit", 3, () =>
        {
            var s = new Scene();
            s.hero.AddBuff(new BuffDataAnger { dur = 10 });
            s.Give(new BuffDataAngerManagement { durInc = 1.5f, durMax = 3 });
            // Five kills would add 7.5 seconds, but no more than 3 are granted. No time passes, so
            // taking off the first 10 leaves just the extension.
            for (var i = 0; i < 5; i++) s.hero.OnKilled(s.enemy);
            return s.hero.buffs.Find(buff => buff.data is BuffDataAnger)!.GetTimeRemaining() - 10;
        }),

        ("A blow spreads to two others, a skill to none", 2, () =>
        {
            var s = new Scene();
            // Both chances are sure, and the second asks for five enemies where only two others
            // stand.
            s.Give(new BuffDataMultipleTargetsProbability { firstProbability = 1, secondProbability = 1, firstEnemiesAmount = 1, secondEnemiesAmount = 5 });
            s.Hit(s.hero, s.enemy, type: DamageType.SKILL);
            Assert.Equal(2, s.world.activeChallenge.enemies.Count(enemy => enemy.HasFullHealth()));
            s.Hit(s.hero, s.enemy);
            return s.world.activeChallenge.enemies.Count(enemy => enemy != s.enemy && !enemy.HasFullHealth());
        }),
        ("A miss breaks the row", 6, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataHealOnConsHit { consCount = 3, healRatio = 0.5 });
            s.hero.SetHealthRatio(0.1);
            var hits = 0;
            // The third hit misses, so the two before it are lost. Three more in a row are needed,
            // and the heal comes with the sixth, from 0.1 to 0.6.
            for (; s.hero.healthRatio < 0.5; hits++) s.Hit(s.hero, s.enemy, isMissed: hits == 2);
            return hits;
        }),
        ("Stacks have a limit and end with their target", 1, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataDamageConsecutive { damageAdd = 0.1, maxStack = 10 });
            // Fifteen hits stop at ten stacks: 1 + 10 * 0.1 = 2. A new target brings the factor
            // back to 1.
            for (var i = 0; i < 15; i++) s.Hit(s.hero, s.enemy);
            Assert.Equal(2, s.GetTotal(s.hero).damageTEFactor);
            s.hero.OnAttackTargetChanged(s.enemy, s.second);
            return s.GetTotal(s.hero).damageTEFactor;
        }),
        ("Deep pockets spill for ten seconds and pay what they promise", 1, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataDeepPocket(0.1, 10, 1));
            s.Pass(1);
            s.Hit(s.hero, s.enemy);
            s.Pass(9.5f);
            // Measured in loots of this enemy: the many small drops together should come to one,
            // give or take what the rounding allows.
            var gold = s.world.drops.OfType<DropCurrency>().Sum(drop => drop.amount) / s.enemy.GetTotalLootToDrop();
            Assert.InRange(s.world.drops.Count, 10, 30);
            return Math.Round(gold);
        }),
        ("A wound bleeds for what the hit was worth", 2, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataHemorrhage(1, 1, 3));
            s.Pass(1);
            s.Hit(s.hero, s.enemy, 0.1);
            // Longer than the three seconds of bleeding, so all of it has come. The hit took 0.1
            // and the wound as much again.
            s.Pass(3.5f);
            return Math.Round((1 - s.enemy.healthRatio) / 0.1);
        }),
        ("A rain of axes ends when all are thrown", 3, () =>
        {
            var s = new Scene(HeroIds.SAM);
            s.Give(new BuffDataRainOfAxes { damageInTeamDps = 1, damageBonusPerDeadHero = 2 }, lives: 1);
            s.Kill(s.friend);
            // The bottle's own damage of 1 is replaced as it is thrown: 1 for the buff and 2 for
            // the one dead hero, times the team's damage per second.
            s.hero.AddProjectile(new Projectile(s.hero, Projectile.Type.SAM_BOTTLE, Projectile.TargetType.SINGLE_ENEMY, s.enemy, 1,
                new ProjectilePathLinear()) { damage = new Damage(1) });
            return s.world.projectiles[0].damage!.amount / s.hero.GetDpsTeam();
        }),

        ("Scraps make the next upgrade cheaper, up to a limit", 0.5, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataCollectScraps { costDecPerKill = 0.05, costDecMax = 0.5 });
            for (var i = 0; i < 9; i++) s.hero.OnKilled(s.enemy);
            // Nine kills take off 0.45. Nine more would make 0.9, but the reduction stops at 0.5
            // and the flag turns true.
            Assert.Equal(0.55, s.GetTotal(s.hero).upgradeCostFactor, 9);
            Assert.Equal([false], s.hero.buffTotalEffect.maxCostReductionReached);
            for (var i = 0; i < 9; i++) s.hero.OnKilled(s.enemy);
            // Kept before the upgrade, which uses up the whole reduction.
            var factor = s.GetTotal(s.hero).upgradeCostFactor;
            Assert.Equal([true], s.hero.buffTotalEffect.maxCostReductionReached);
            s.hero.Upgrade();
            Assert.Equal(1, s.GetTotal(s.hero).upgradeCostFactor);
            return factor;
        }),
        ("Learning more keeps what a friend has earned", 0.8, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataReduceAllyUpgradeCostOnHit { reduceCost = 0.05f, maxReduceCost = 0.5f });
            for (var i = 0; i < 2; i++) s.Hit(s.enemy, s.hero, 1e-6);
            Assert.Equal(0.9, s.GetTotal(s.friend).upgradeCostFactor, 6);
            // Swaps the buff for a stronger one. The friend still has the two hits to his credit,
            // now at the new rate: 1 - 2 * 0.1 = 0.8.
            s.hero.buffs.Clear();
            s.Give(new BuffDataReduceAllyUpgradeCostOnHit { reduceCost = 0.1f, maxReduceCost = 0.5f });
            return s.GetTotal(s.friend).upgradeCostFactor;
        }),
        ("Bosses hesitate", 0.7, () =>
        {
            var s = new Scene();
            s.Give(new BuffDataFormerFriends { effect = new BuffDataDamageAdd { id = 5000 }, duration = 5, reduction = 0.3f });
            // The enemies were there before the buff, so their arrival has to be announced again.
            // Only the boss loses 0.3.
            s.hero.OnNewEnemies();
            Assert.Equal(1, s.GetTotal(s.enemy).damageAddFactor);
            return s.GetTotal(s.third).damageAddFactor;
        }),
    ];

    /// <summary>
    /// Hands over names and not rows, since a test runner can list strings one by one but can't
    /// store a function.
    /// </summary>
    public static TheoryData<string> Situations => [.. rows.Select(row => row.what)];

    [Theory]
    [MemberData(nameof(Situations))]
    public void Buffs_do_what_they_promise(string what)
    {
        // Takes the first row of that name; a second one with the same name would never be played.
        var row = rows.First(row => row.what == what);
        // Compared to five decimals, so rows with coarser results round them themselves.
        Assert.Equal(row.expected, row.play(), 5);
    }
}
