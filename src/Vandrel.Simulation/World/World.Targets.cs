/*
 * Answers who can be targeted, counted or summed among the heroes and the active challenge's
 * enemies. Each question goes over the live lists afresh, so an answer holds only for the moment
 * and null means that nobody fits. Random choices among the living first fill a candidate list and
 * then draw from it, with the world's own random source.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Nobody keeps lists of units: who needs a target asks here.</summary>
public sealed partial class World
{
    /// <summary>
    /// Scratch lists, refilled by each random search to spare an allocation. Their content is
    /// worthless after the next call, so they must not be handed out.
    /// </summary>
    readonly List<Hero> heroCandidates = [];
    readonly List<Enemy> enemyCandidates = [];

    public Enemy? GetClosestEnemy(Vector3 simPos) => GetClosest(activeChallenge.enemies, simPos);

    static T? GetClosest<T>(List<T> units, Vector3 simPos) where T : UnitHealthy
    {
        T? best = null;
        var bestD2 = float.PositiveInfinity;
        for (var i = 0; i < units.Count; i++)
        {
            var unit = units[i];
            // Who can't be hurt is no target, so the result may be null although enemies stand on
            // the field.
            if (unit.IsDead() || unit.IsInvulnerable()) continue;
            var d2 = GameMath.D2xy(unit.pos, simPos);
            if (d2 < bestD2) (best, bestD2) = (unit, d2);
        }
        return best;
    }

    /// <summary>
    /// An empty list gives null without drawing a random number.
    /// </summary>
    T? Any<T>(List<T> candidates) where T : class => candidates.Count > 0 ? candidates[random.GetRandomInt(0, candidates.Count)] : null;

    /// <summary>
    /// Takes any enemy in the list, dead ones too; GetRandomAliveEnemy is the one that asks.
    /// </summary>
    public Enemy? GetRandomEnemy() => Any(activeChallenge.enemies);
    public Hero? GetRandomHero() => Any(heroes);

    public Enemy? GetRandomAliveEnemy() => GetRandomAliveEnemy(mustHaveArrived: false);
    public Enemy? GetRandomAliveEnemyNontransitioning() => GetRandomAliveEnemy(mustHaveArrived: true);

    Enemy? GetRandomAliveEnemy(bool mustHaveArrived)
    {
        enemyCandidates.Clear();
        var enemies = activeChallenge.enemies;
        // Those who must have arrived are tested with IsSpawning as well, so an enemy that is
        // still coming in isn't picked.
        for (var i = 0; i < enemies.Count; i++)
            if (enemies[i].IsAlive() && !(mustHaveArrived && enemies[i].IsSpawning(0.5f))) enemyCandidates.Add(enemies[i]);
        return Any(enemyCandidates);
    }

    public Hero? GetRandomAliveHero() => GetRandomAliveHeroExcluding(null);

    public Hero? GetRandomAliveHeroExcluding(Unit? excluded)
    {
        // With null nobody is excluded, because no hero equals it.
        FillAliveHeroes(excluded);
        return Any(heroCandidates);
    }

    /// <summary>Up to <paramref name="count"/> different heroes, in the order in which they were drawn.</summary>
    public List<Hero> GetNumberOfRandomAliveHeroExcluding(Unit? excluded, int count)
    {
        FillAliveHeroes(excluded);
        List<Hero> drawn = [];
        // Each draw takes the hero out of the candidates, so none comes twice. Asking for 5 of 3
        // gives 3, and a count of 0 or less gives an empty list.
        for (; count > 0 && heroCandidates.Count > 0; count--) drawn.Add(random.PopRandomItem(heroCandidates));
        return drawn;
    }

    void FillAliveHeroes(Unit? excluded)
    {
        heroCandidates.Clear();
        for (var i = 0; i < heroes.Count; i++)
            if (heroes[i].IsAlive() && heroes[i] != excluded) heroCandidates.Add(heroes[i]);
    }

    public Hero? GetAliveHeroWithMinHealthExcluding(Unit? excluded)
    {
        Hero? best = null;
        // Compares the share of health and not its amount: a hero at 300 of 1000 comes before one
        // at 50 of 100. On a tie the earlier in the team is kept.
        for (var i = 0; i < heroes.Count; i++)
            if (heroes[i] != excluded && !heroes[i].IsDead() && (best == null || heroes[i].healthRatio < best.healthRatio)) best = heroes[i];
        return best;
    }

    /// <summary>Enemies prefer those who taunt.</summary>
    public Hero? GetHeroToAttack()
    {
        var sum = 0f;
        Hero? loudest = null;
        for (var i = 0; i < heroes.Count; i++)
        {
            // The draw below must use this same test, or the sum wouldn't match the taunts that
            // are subtracted.
            if (!heroes[i].IsAttackable()) continue;
            var taunt = heroes[i].GetTaunt();
            sum += taunt;
            if (loudest == null || taunt > loudest.GetTaunt()) loudest = heroes[i];
        }
        if (loudest == null) return null;
        // A draw weighted by taunt. With taunts of 1, 1 and 3 and an r of 3.5, the subtractions
        // leave 2.5, 1.5 and -1.5, so the third is attacked, as in three of five cases.
        var r = random.GetRandomFloat(0, sum);
        for (var i = 0; i < heroes.Count; i++)
            if (heroes[i].IsAttackable() && (r -= heroes[i].GetTaunt()) <= 0) return heroes[i];
        // Rounding can leave a tiny rest in r after the last hero; then the loudest is taken, so
        // that an attackable hero is always found.
        return loudest;
    }

    public int GetNumAliveEnemies()
    {
        var count = 0;
        for (var i = 0; i < activeChallenge.enemies.Count; i++)
            if (!activeChallenge.enemies[i].IsDead()) count++;
        return count;
    }

    public int GetNumHeroesAliveExcluding(Unit? excluded)
    {
        var count = 0;
        for (var i = 0; i < heroes.Count; i++)
            if (!heroes[i].IsDead() && heroes[i] != excluded) count++;
        return count;
    }

    public int GetNumHeroesOfClassInTeam(HeroClass heroClass)
    {
        var count = 0;
        // Counts the dead as well, since they still belong to the team.
        for (var i = 0; i < heroes.Count; i++)
            if (heroes[i].GetHeroClass() == heroClass) count++;
        return count;
    }

    /// <summary>Somewhere on the enemies' side, for what falls from the sky.</summary>
    public Vector3 GetRandomFieldPoint() => new(random.GetRandomFloat(0.25f, 0.82f) + AspectRatioOffset.ENEMY_X, random.GetRandomFloat(-0.8f, 0.35f), 0);

    public bool IsThereAnyAliveHero() => heroes.Exists(hero => hero.IsAlive());
    public bool HasHeroInTeam(string id) => heroes.Exists(hero => hero.GetId() == id);

    public double GetHeroTeamDps() => Sum(heroes, static hero => hero.GetDps());
    public double GetEnemyTeamDps() => Sum(activeChallenge.enemies, static enemy => enemy.GetDps());
    public double GetTotEnemyHealth() => Sum(activeChallenge.enemies, static enemy => enemy.GetHealth());
    /// <summary>
    /// Taken from the wave itself, so unlike the sum above it doesn't shrink when enemies leave the
    /// list.
    /// </summary>
    public double GetTotEnemyHealthMax() => activeChallenge.waveTotHealthMax;

    static double Sum<T>(List<T> units, Func<T, double> value)
    {
        // An empty list sums to 0.
        var sum = 0.0;
        for (var i = 0; i < units.Count; i++) sum += value(units[i]);
        return sum;
    }
}
