using System.Numerics;

namespace Vandrel.Simulation.Tests;

/// <summary>A hero with two friends against three patient giants. Nobody is lucky, and nobody moves unless a test says so.</summary>
sealed class SkillFight
{
    public readonly World world;
    public readonly Hero hero, friend, other;
    public readonly Enemy enemy;
    readonly ChallengeStandard adventure;
    readonly bool canCast;
    readonly double startDps, startTeamDps;

    /// <summary>Enemies take more from heroes than the heroes deal.</summary>
    double softness => 1 + world.currentSim.host.titleData.extraDamageTakenFromHeroes;

    /// <param name="node">The skill in question.</param>
    /// <param name="level">-1 for a fight without it.</param>
    /// <param name="needed">Another skill that it builds on, known in both fights.</param>
    public SkillFight(Type node, int level, Type? needed)
    {
        var arena = new Arena();
        world = arena.world;
        adventure = (ChallengeStandard)world.activeChallenge;
        var kinds = arena.sim.allHeroes;
        foreach (var kind in kinds) kind.critChance = kind.missChance = 0;
        var data = kinds.First(kind => GetNodes(kind.skillTree).Any(known => known.GetType() == node));
        hero = arena.Hire(data.id);
        (friend, other) = (arena.Hire(Friend(0), level: 2), arena.Hire(Friend(1), level: 2));
        enemy = Meet(giant: true);
        Meet(giant: true);
        Meet(giant: true);

        var tree = data.skillTree;
        var progress = new SkillTreeProgress(tree);
        for (var b = 0; b < 2; b++)
            for (var i = 0; i < 5; i++)
                if (tree.branches[b][i].GetType() == node) progress.branches[b][i] = level;
                else if (tree.branches[b][i].GetType() == needed) progress.branches[b][i] = 0;
        if (tree.ulti.GetType() == node) progress.ulti = Math.Max(0, level);
        canCast = level >= 0 || tree.ulti.GetType() != node;
        hero.SetSkillTreeProgressGained(progress);
        hero.Refresh();
        world.UpdateUnitStats(0);
        (startDps, startTeamDps) = (hero.GetDps(), world.GetHeroTeamDps());

        string Friend(int n) => kinds.Where(kind => kind != data && kind.id is HeroIds.HORATIO or HeroIds.THOUR or HeroIds.SAM).ElementAt(n).id;
    }

    public static IEnumerable<SkillTreeNode> GetNodes(SkillTree tree) => tree.branches.SelectMany(branch => branch).Prepend(tree.ulti);

    public Enemy Meet(bool giant = false, EnemyDataBase? kind = null)
    {
        kind ??= EnemyFactory.CreateRegularBandit();
        (kind.healthMax, kind.damage, kind.durAttackWait, kind.goldToDrop) = (giant ? 1e9 : 1, 1, 1e9f, 10);
        var met = new Enemy(kind, 0, world) { posSpawnEnd = new Vector3(0.4f, 0.2f * world.activeChallenge.enemies.Count, 0) };
        met.pos = met.posSpawnStart = met.posSpawnEnd;
        adventure.enemies.Add(met);
        return met;
    }

    // ---------------------------------------------------------------- what happens

    public SkillFight Wait(float seconds)
    {
        for (var steps = (int)MathF.Round(seconds / TestGame.STEP); steps > 0; steps--) world.Update(TestGame.STEP, null);
        return this;
    }

    /// <summary>Heroes strike with their weapons.</summary>
    public SkillFight Attack(float seconds)
    {
        adventure.state = Challenge.State.ACTION;
        return Wait(seconds);
    }

    /// <summary>Nothing, if the ultimate itself is in question and this is the fight without it.</summary>
    public SkillFight Ulti(float seconds)
    {
        if (canCast) hero.TryActivateMainSkill();
        return Wait(seconds);
    }

    public SkillFight Do(Action<SkillFight> action, int times = 1)
    {
        for (; times > 0; times--) action(this);
        world.UpdateUnitStats(0);
        return this;
    }

    /// <summary>A scratch.</summary>
    public const double HIT = 1e-3;

    /// <returns>What became of it, in scratches.</returns>
    public double Hit(bool isCrit = false, Unit? by = null, UnitHealthy? target = null)
    {
        var damage = new Damage(HIT) { isExact = true, isCrit = isCrit };
        world.DamageMain(by ?? hero, target ?? enemy, damage);
        return damage.amount / HIT / (target is Hero ? 1 : softness);
    }

    public SkillFight Hits(int count, bool isCrit = false) => Do(fight => fight.Hit(isCrit), count);
    public SkillFight Suffer(int count = 1) => Do(fight => fight.Hit(by: enemy, target: hero), count);
    public SkillFight Kill(int count = 1, EnemyDataBase? kind = null) =>
        Do(fight => fight.world.DamageMain(fight.hero, fight.Meet(kind: kind), new Damage(1e9)), count);

    public SkillFight Fall(Hero hero)
    {
        hero.TakeDamage(new Damage(1e12) { isPure = true, isExact = true }, null, 0);
        return Wait(0.1f);
    }

    public SkillFight Wound(double ratio) => Do(fight =>
    {
        foreach (var hero in fight.world.heroes) hero.SetHealthRatio(ratio);
    });

    // ---------------------------------------------------------------- what came of it

    /// <summary>All damage that the giants took, in seconds of the hero's plain attacks.</summary>
    public double Dealt => adventure.enemies.Sum(enemy => (1 - enemy.healthRatio) * enemy.GetHealthMax()) / softness / startDps;

    /// <summary>The same in seconds of the whole team's attacks, and in plain hits.</summary>
    public double DealtByTeam => Dealt * startDps / startTeamDps;
    public double DealtInHits => Dealt * startDps / hero.GetData().damage;

    /// <summary>In loads of the whole wave.</summary>
    public double Gold => (world.gold.amount + world.drops.OfType<DropCurrency>().Sum(drop => drop.amount)) / adventure.GetTotalGoldOfWave();

    public float Cooldown<T>() where T : SkillTreeNode => hero.GetSkillCooldowns()[hero.GetSkillCooldownIndex(typeof(T))];
    public float CooldownMax<T>() where T : SkillTreeNode => hero.GetSkillCoolDownMax(hero.GetSkillCooldownIndex(typeof(T)));
    public static float TimeLeft<T>(Unit unit) where T : BuffData => unit.buffs.Find(buff => buff.data is T)?.GetTimeRemaining() ?? 0;

    /// <summary>How often something comes true.</summary>
    public double Share(Func<SkillFight, bool> test)
    {
        const int TIMES = 4000;
        var count = 0;
        for (var i = 0; i < TIMES; i++)
            if (test(this)) count++;
        return count / (double)TIMES;
    }

    /// <summary>Whether something was there, and then it is gone.</summary>
    public bool Take<T>(Unit unit) where T : BuffData => unit.buffs.RemoveAll(buff => buff.data is T) > 0;

    /// <summary>Whether somebody was hurt, who is well again then.</summary>
    public bool Take(List<UnitHealthy> units)
    {
        var wasHurt = units.Exists(unit => !unit.HasFullHealth());
        foreach (var unit in units) unit.SetHealthFull();
        return wasHurt;
    }
}
