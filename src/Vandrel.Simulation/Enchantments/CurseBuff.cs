/*
 * Burdens the heroes in a rift with curses that act from their creation until enough of their
 * lifting events have happened. Each curse has two sides: a lasting or triggered effect sized by
 * value, and hooks that pass events to Count or AddProgress. When progress reaches 1 the curse
 * turns inactive. Effects in OnUpdate change the world's totals or run on a period, while effects
 * in event hooks test the state themselves. SetLevel must run first, since it sets both value and
 * pic.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Acts until enough of its events have happened. Then the rift lowers its level.</summary>
public abstract class CurseBuff : EnchantmentBuff
{
    /// <summary>
    /// A charm has to be charged before it acts; a curse starts out active, and its progress counts
    /// towards its end.
    /// </summary>
    protected CurseBuff() => state = EnchantmentBuffState.ACTIVE;

    /// <summary>How bad it is, by its level.</summary>
    protected double value { get; private set; }

    public CurseDataBase BaseData => ((CurseEffectData)enchantmentData).BaseData;
    /// <summary>
    /// Curses multiply into or add to these totals in each update, so the totals must be reset
    /// between updates or the effects would grow without limit.
    /// </summary>
    protected BuffTotalWorldEffect totals => world.buffTotalEffect;
    protected bool isFighting => world.activeChallenge.state == Challenge.State.ACTION;

    public override void SetLevel(int level)
    {
        // Levels below zero are treated as level 0.
        value = BaseData.value(Math.Max(level, 0));
        // One event's share of the way to the end. A threshold of 4 gives 0.25, so the fourth
        // event lifts the curse.
        pic = 1 / BaseData.threshold;
    }

    public override void AddProgress(float dp)
    {
        if (state != EnchantmentBuffState.ACTIVE) return;
        progress += dp;
        // Progress beyond 1 is dropped, not carried over, and the first line of the method ignores
        // further events while the curse is inactive.
        if (progress >= 1) (progress, state) = (0, EnchantmentBuffState.INACTIVE);
    }

    protected void Count(bool counts = true)
    {
        if (counts) AddProgress(pic);
    }

    /// <summary>Part of the team's own strength hits all of it.</summary>
    protected void HitHeroes(Action<Hero> show)
    {
        // Each living hero takes the full amount, not a part of it: a team strength of 1000 and a
        // value of 0.2 mean 200 for each.
        Damage damage = new(world.GetHeroTeamDps() * value) { canNotBeDodged = true };
        foreach (var hero in world.heroes)
        {
            if (!hero.IsAlive()) continue;
            // Every hero gets a separate copy, so nothing done to one hit's Damage can change the
            // next one's.
            world.DamageFuture(null, hero, damage.GetCopy(), 0.1f);
            show(hero);
        }
    }

    protected void Play(string by, string clips, float min, float max) =>
        world.Play(by, new SoundVariedSimple(clips, world.random.GetRandomFloat(min, max)));
}

/// <summary>Does something again and again while the run is fought.</summary>
abstract class CurseBuffPeriodic(bool alsoOutsideOfFights = false) : CurseBuff
{
    /// <summary>
    /// Time gathered since the last act, including what was left over from it.
    /// </summary>
    float time;

    protected virtual float GetPeriod() => 1;
    protected abstract void Act();

    protected override void OnUpdate(float dt)
    {
        // Time is added only if the first part lets it through, so the clock stands still between
        // fights unless alsoOutsideOfFights is set.
        if (!isFighting && !alsoOutsideOfFights || (time += dt) < GetPeriod()) return;
        // Keeps the remainder: at a period of 1, a time of 1.02 leaves 0.02. There is one act per
        // update, so after a long update the rest is caught up in the following ones. The period
        // must be above zero.
        time -= GetPeriod();
        Act();
    }
}

/// <summary>
/// Lifted by the heroes' hits. A value of 0.2 multiplies the cooling factor by 0.8.
/// </summary>
sealed class CurseBuffCDReduction : CurseBuff
{
    public override void OnPostDamage(Unit? damager, UnitHealthy damaged, Damage damage) => Count(damager is Hero);
    protected override void OnUpdate(float dt) => totals.heroUltiCoolFactor *= 1 - (float)value;
}

/// <summary>Each charm that strikes hurts a hero.</summary>
sealed class CurseBuffDealDamage : CurseBuff
{
    public override void OnDeathAny(Unit unit) => Count(unit is Enemy);

    public override void OnAnyCharmTriggered(World world, CharmBuff charm)
    {
        // This hook does not go through OnUpdate, so it checks for itself that the curse still
        // acts and that a fight is on.
        if (state == EnchantmentBuffState.INACTIVE || !isFighting || world.GetRandomAliveHero() is not { } hero) return;
        world.visualEffects.Add(new VisualEffect(VisualEffect.Type.TOTEM_THUNDERBOLT, 0.5f) { pos = hero.pos });
        // Measured by the struck hero's own maximum health: a value of 0.1 takes 50 from a hero
        // with 500.
        world.DamageMain(null, hero, new Damage(hero.GetHealthMax() * value) { isPure = true });
    }
}

sealed class CurseBuffTimeSlow : CurseBuff
{
    public override void OnPostDamage(Unit? damager, UnitHealthy damaged, Damage damage) => Count(damager is Hero && damage.isCrit);

    protected override void OnUpdate(float dt)
    {
        // Slows time only during fights, so the pauses between them keep their pace.
        if (isFighting) totals.timeUpdateFactor *= 1 - (float)value;
    }
}

sealed class CurseBuffCharmProgress : CurseBuffPeriodic
{
    /// <summary>
    /// Here the data's seconds are the period and value is the progress taken from each charm.
    /// </summary>
    protected override float GetPeriod() => BaseData.seconds;
    public override void OnCollectGold() => Count();

    protected override void Act()
    {
        if (world.activeChallenge is not ChallengeRift rift) return;
        // Permanent charms are spared because their progress is no charge. Quick Study keeps the
        // share of fallen books there, and lowering it would make books fall again.
        foreach (var charm in rift.charmBuffs)
            if (charm is not CharmBuffPermanent) charm.RemoveProgress((float)value);
    }
}

sealed class CurseBuffReflectDamage : CurseBuff
{
    public override void OnDeathAny(Unit unit) => Count(unit is Hero);

    public override void OnPostDamage(Unit? damager, UnitHealthy damaged, Damage damage)
    {
        // Only damage by a hero comes back to that hero. Enemy hits and damage without a damager
        // pass by.
        if (state != EnchantmentBuffState.INACTIVE && damager is Hero hero) RiftEffectReflectDamage.Reflect(world, hero, damage, value);
    }
}

sealed class CurseBuffMiss : CurseBuff
{
    public override void OnAbilityCast(Skill skill) => Count();
    /// <summary>
    /// Added and not multiplied, so it takes effect even when the chance was zero before.
    /// </summary>
    protected override void OnUpdate(float dt) => totals.heroMissChance += (float)value;
}

sealed class CurseBuffUpgradeCost : CurseBuff
{
    public override void OnPreDamage(Unit? damager, UnitHealthy damaged, Damage damage) => Count(damager is Enemy);
    protected override void OnUpdate(float dt) => totals.upgradeCostFactor *= 1 + value;
}

sealed class CurseBuffHeroDamage : CurseBuff
{
    /// <summary>
    /// Healing counts by its size, so two heals of half the health do as much as one full heal.
    /// </summary>
    public override void OnHeroHealed(Hero hero, double ratioHealed) => AddProgress(pic * (float)ratioHealed);
    protected override void OnUpdate(float dt) => totals.heroDamageFactor *= 1 - value;
}

sealed class CurseBuffStunHero : CurseBuff
{
    public override void OnEnemyStunned(Enemy enemy) => Count();

    public override void OnDeathAny(Unit unit)
    {
        // The hero is drawn before the check for invulnerability. If the draw meets an
        // invulnerable one, nobody is stunned for this death.
        if (state == EnchantmentBuffState.INACTIVE || unit is not Enemy || world.GetRandomAliveHero() is not { } hero || hero.IsInvulnerable()) return;
        hero.AddBuff(new BuffDataStun { id = BuffIds.Stun13, isStackable = false, dur = (float)value });
    }
}

/// <summary>
/// Keeps the default period of 1, so value is the share of maximum health lost per second of
/// fighting.
/// </summary>
sealed class CurseBuffAntiRegeneration : CurseBuffPeriodic
{
    public override void OnAnyCharmTriggered(World world, CharmBuff charm) => Count();

    protected override void Act()
    {
        foreach (var hero in world.heroes)
            if (hero.IsAlive() && !hero.IsInvulnerable()) world.DamageMain(null, hero, new Damage(hero.GetHealthMax() * value) { isPure = true });
    }
}

sealed class CurseBuffAttackSpeedReduction : CurseBuff
{
    public override void OnWavePassed() => Count();
    protected override void OnUpdate(float dt) => totals.heroAttackSpeedFactor *= 1 - (float)value;
}

sealed class CurseBuffEnemyHealingPerSecond : CurseBuffPeriodic
{
    public override void OnCollectGold() => Count();

    protected override void Act()
    {
        // The default period makes value the healing per second. The fallen are left out, so it
        // does not touch dead enemies.
        foreach (var enemy in world.activeChallenge.enemies)
            if (enemy.IsAlive()) enemy.Heal(value);
    }
}

/// <summary>Whoever falls takes some of everybody's health along.</summary>
sealed class CurseBuffDealDamageOnAnyDeath : CurseBuff
{
    public override void OnDodgeAny(UnitHealthy dodger) => Count(dodger is Hero);

    public override void OnDeathAny(Unit unit)
    {
        // Past this test the kind of unit is not asked, so fallen enemies set it off as well as
        // fallen heroes.
        if (state == EnchantmentBuffState.INACTIVE) return;
        foreach (var hero in world.heroes) world.DamageMain(null, hero, new Damage(hero.GetHealthMax() * value) { canNotBeDodged = true });
        world.visualEffects.Add(new VisualEffect(VisualEffect.Type.DEREK_BOOK, 0.6f) { scale = 1.15f, pos = unit.pos });
    }
}

sealed class CurseBuffCharmSelectionTimer : CurseBuff
{
    public override void OnHeroHealed(Hero hero, double ratioHealed) => AddProgress(pic * (float)ratioHealed);

    protected override void OnUpdate(float dt)
    {
        if (isFighting) totals.charmSelectionTimerFactor *= 1 - (float)value;
    }
}

/// <summary>
/// The only periodic curse whose clock also runs between fights. Value is its period, so a smaller
/// value means more frequent silence, and the data's seconds give the length of each.
/// </summary>
sealed class CurseBuffSilenceHeroPeriodically() : CurseBuffPeriodic(alsoOutsideOfFights: true)
{
    protected override float GetPeriod() => (float)value;
    public override void OnDeathAny(Unit unit) => Count(unit is Enemy);
    protected override void Act() => world.GetRandomAliveHero()?.AddBuff(new BuffDataSilence { id = BuffIds.Silence0, dur = BaseData.seconds });
}

sealed class CurseBuffDealTeamDamageOnGoldCollected : CurseBuff
{
    public override void OnAnyCharmTriggered(World world, CharmBuff charm) => Count();

    public override void OnCollectDrop(Drop drop)
    {
        // Other drops and other currencies do no harm; only collected gold does.
        if (state == EnchantmentBuffState.INACTIVE || drop is not DropCurrency { currencyType: CurrencyType.GOLD }) return;
        // Draws one bolt per living hero, from the drop to the middle of the hero's body.
        HitHeroes(hero => world.visualLinedEffects.Add(new VisualLinedEffect(VisualLinedEffect.Type.TOTEM_LIGHTNING, drop.pos,
            hero.pos + new Vector3(0, hero.GetHeight() / 2, 0), 0.25f)));
        Play("totemLightning", "lightnings", 0.5f, 0.85f);
    }
}

sealed class CurseBuffEnemyAttackSpeedIncrement : CurseBuff
{
    public override void OnAbilityCast(Skill skill) => Count();
    /// <summary>
    /// An addition to the enemies' speed, where the matching curse on heroes multiplies theirs.
    /// </summary>
    protected override void OnUpdate(float dt) => totals.enemyAttackSpeedAdd += (float)value;
}

sealed class CurseBuffDeathTimer : CurseBuff
{
    public override void OnAnyCharmTriggered(World world, CharmBuff charm) => Count();

    protected override void OnUpdate(float dt)
    {
        // A value of 0.5 makes revivals take one and a half times as long, but only during fights.
        if (isFighting) totals.reviveTimeFactor *= 1 + (float)value;
    }
}

/// <summary>Skills also hit those who cast them.</summary>
sealed class CurseBuffDealTeamDamageOnAbilityCasted : CurseBuff
{
    public override void OnPostDamage(Unit? damager, UnitHealthy damaged, Damage damage) => Count(damager is Enemy);

    public override void OnAbilityCast(Skill skill)
    {
        if (state == EnchantmentBuffState.INACTIVE) return;
        // The whole living team is hit, whichever hero cast the skill.
        HitHeroes(hero => world.visualEffects.Add(new VisualEffect(VisualEffect.Type.TOTEM_THUNDERBOLT, 0.3f) { pos = hero.pos }));
        Play("curse", "thunderbolts", 0.6f, 0.85f);
    }
}

/// <summary>Lets the same hero come along more than once. In the fight it does nothing.</summary>
sealed class CurseBuffGhostlyHeroes : CurseBuff
{
    /// <summary>
    /// Ignores progress from any source, so events can never lift this curse.
    /// </summary>
    public override void AddProgress(float dp) { }
}
