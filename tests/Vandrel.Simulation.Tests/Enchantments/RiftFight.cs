/*
 * Sets up a rift for tests of charms, curses and rules, with three heroes and three strong enemies
 * under a permanent stun. The constructor needs its order: the rules are replaced before the
 * challenge is set up, and the enemies are exchanged and stunned before the clock runs again.
 * After that a test adds an enchantment with Join, Impose or Fire, raises an event with Happen or
 * lets time pass with Run. It then reads what the units lost.
 */
namespace Vandrel.Simulation.Tests;

/// <summary>A rift in which nobody moves, so that whatever happens comes from charms, curses and rules.</summary>
sealed class RiftFight
{
    const float STEP = 1 / 30f;
    static readonly string[] team = [HeroIds.HORATIO, HeroIds.THOUR, HeroIds.IDA];

    public readonly Simulator sim;
    public readonly World world;
    public readonly ChallengeRift rift;

    /// <param name="rules">In place of the gate's own.</param>
    public RiftFight(params RiftEffect[] rules)
    {
        sim = TestGame.New(seed: 3).sim;
        sim.UnlockGameMode(GameMode.RIFT);
        sim.SwitchGameMode(GameMode.RIFT);
        world = sim.worldRift;
        rift = (ChallengeRift)world.activeChallenge;
        rift.riftEffects.Clear();
        foreach (var rule in rules) rift.riftEffects.Add(rule);
        sim.TrySetupChallenge(GameMode.RIFT, null, [.. team.Select(sim.GetHeroDataBase)]);
        // Three steps, so that the challenge is under way before its enemies are exchanged.
        Run(0.1f);
        // So strong that the test's few hits end nothing.
        rift.enemies.Clear();
        for (var i = 0; i < 3; i++)
            rift.enemies.Add(new Enemy(EnemyFactory.CreateEnemy("CORRUPTED HUMAN", true), 300, world) { pos = world.enemyPoses[2][i] });
        // The stun must reach both sides after the exchange, or the new enemies would attack and
        // spoil the measurements.
        foreach (var unit in (Unit[])[.. heroes, .. rift.enemies])
            unit.AddBuff(new BuffDataStun { id = 9999, isPermenant = true, dur = float.MaxValue });
        // No time limit may end the rift during a long measurement.
        rift.dur = float.MaxValue;
        Run(2);
    }

    public List<Hero> heroes => world.heroes;
    public Hero hero => heroes[0];
    public Enemy enemy => rift.enemies[0];
    public double teamDps => world.GetHeroTeamDps();
    /// <summary>
    /// In points of health, so that it can be compared with teamDps.
    /// </summary>
    public double lostByEnemies => rift.enemies.Sum(enemy => enemy.GetHealthMax() * (1 - enemy.healthRatio));
    /// <summary>
    /// In shares of a health bar: two heroes at half health give 1.
    /// </summary>
    public double lostByHeroes => heroes.Sum(hero => 1 - hero.healthRatio);

    public void Run(float seconds)
    {
        // Rounded and not cut, as a quotient just below a whole number would lose a step: 0.2
        // seconds are 6 steps.
        for (var steps = (int)MathF.Round(seconds / STEP); steps > 0; steps--) world.Update(STEP, null);
    }

    public CharmBuff Join(int charm, int level)
    {
        // The level is written into the simulator's own effect, so it holds for the whole
        // simulator and must be set before the rift takes the effect.
        sim.charms.allCharmEffects[charm].level = level;
        rift.AddCharmEffect(sim.charms.allCharmEffects[charm]);
        return rift.charmBuffs[^1];
    }

    public CurseBuff Impose(int curse, int level)
    {
        sim.rifts.allCurseEffects[curse].level = level;
        rift.AddCurseEffect(sim.rifts.allCurseEffects[curse]);
        return rift.curseBuffs[^1];
    }

    public void Fire(int charm, int level, float seconds)
    {
        var buff = Join(charm, level);
        // A full bar makes the charm due in the run that follows. One that is always active needs
        // no bar.
        if (!buff.BaseData.isAlwaysActive) buff.progress = 1;
        Run(seconds);
    }

    /// <summary>One event of the kind that a description names.</summary>
    public void Happen(string condition)
    {
        Damage hit = new(1);
        switch (condition)
        {
            case "PASS_WAVES": foreach (var enchantment in rift.allEnchantments) enchantment.OnWavePassed(); break;
            case "STUN_ENEMIES": world.OnEnemyStunned(enemy); break;
            case "ENEMY_ATTACKS": world.DamageMain(enemy, hero, hit); break;
            case "COLLECT_GOLD_PIECES": foreach (var enchantment in rift.allEnchantments) enchantment.OnCollectGold(); break;
            case "HERO_HEALTH_RESTORED": foreach (var enchantment in rift.allEnchantments) enchantment.OnHeroHealed(hero, 0.01); break;
            case "ACTIVATE_OTHER_CHARMS":
                // This buff isn't added to the rift, so it counts as another charm for those that
                // are.
                world.OnAnyCharmTriggered(new CharmBuffSweetMoves { enchantmentData = sim.charms.allCharmEffects[CharmIds.SweetMoves] });
                break;
            case "HERO_ATTACKS":
                world.OnWeaponUsed(hero);
                world.DamageMain(hero, enemy, hit);
                break;
            case "HERO_CRIT_HITS": world.DamageMain(hero, enemy, new Damage(1, isCrit: true)); break;
            case "SHIELD_HEROES": world.OnUnitShielded(hero); break;
            case "HERO_DEATHS": foreach (var enchantment in rift.allEnchantments) enchantment.OnDeathAny(hero); break;
            case "KILL_ENEMIES": foreach (var enchantment in rift.allEnchantments) enchantment.OnDeathAny(enemy); break;
            case "ABILITIES_CAST": foreach (var enchantment in rift.allEnchantments) enchantment.OnAbilityCast(null!); break;
            case "DODGE_ATTACKS": foreach (var enchantment in rift.allEnchantments) enchantment.OnDodgeAny(hero); break;
            case "RIFT_SECONDS": Run(1); break;
            // A condition without a case fails its test instead of passing as an event that did
            // nothing.
            default: throw new NotImplementedException(condition);
        }
    }
}
