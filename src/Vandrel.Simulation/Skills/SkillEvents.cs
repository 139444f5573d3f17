/*
 * Carries out the moments of a skill cast: buffs, damage, projectiles, shields, heals, summons and
 * visual effects. Each event holds its settings and a time; Apply acts on the caster or on units
 * reached through it, and Cancel takes back what may still be running. An event without its own
 * Cancel leaves its result in place. Some events keep the chosen target or the shown effect
 * between the two calls, so Cancel must go to the same object that Apply ran on.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>A moment of a cast.</summary>
public abstract class SkillEvent
{
    /// <summary>
    /// Seconds; skill sounds use it as a delay from the moment they start to play.
    /// </summary>
    public float time;

    public abstract void Apply(Unit by);

    /// <param name="timePassed">Since it acted.</param>
    public virtual void Cancel(Unit by, float timePassed) { }

    /// <summary>
    /// A permanent buff never counts as running, so a cancel leaves it on. The limit is inclusive:
    /// with dur 3, a cancel at 3 still removes the buff and one at 3.1 does not.
    /// </summary>
    protected static bool IsRunning(BuffData buff, float timePassed) => !buff.isPermenant && timePassed <= buff.dur;
}

public sealed class SkillEventBuffSelf : SkillEvent
{
    public required BuffData buff;

    public override void Apply(Unit by) => by.AddBuff(buff);

    public override void Cancel(Unit by, float timePassed)
    {
        if (IsRunning(buff, timePassed)) by.RemoveBuff(buff);
    }
}

public sealed class SkillEventBuffAllAllies : SkillEvent
{
    public required BuffData buff;
    /// <summary>
    /// Read by both Apply and Cancel, so it must not change between them.
    /// </summary>
    public bool applySelf = true;

    public override void Apply(Unit by)
    {
        var allies = by.GetAllies();
        for (var i = 0; i < allies.Count; i++)
            if (allies[i].IsAlive() && (applySelf || allies[i] != by)) allies[i].AddBuff(buff);
    }

    public override void Cancel(Unit by, float timePassed)
    {
        if (!IsRunning(buff, timePassed)) return;
        // The list is fetched anew, and unlike in Apply the dead are not skipped: an ally that has
        // died since is asked to drop the buff too.
        var allies = by.GetAllies();
        for (var i = 0; i < allies.Count; i++)
            if (applySelf || allies[i] != by) allies[i].RemoveBuff(buff);
    }
}

public class SkillEventBuffAllOpponents : SkillEvent
{
    public required BuffData buff;

    public override void Apply(Unit by)
    {
        // There is no check for being alive here; every listed opponent gets the buff.
        var opponents = by.GetOpponents();
        for (var i = 0; i < opponents.Count; i++) opponents[i].AddBuff(buff);
    }

    public override void Cancel(Unit by, float timePassed)
    {
        if (!IsRunning(buff, timePassed)) return;
        var opponents = by.GetOpponents();
        for (var i = 0; i < opponents.Count; i++) opponents[i].RemoveBuff(buff);
    }
}

/// <summary>
/// Adds no behaviour to its base; what it does to the opponents depends wholly on the buff it is
/// given.
/// </summary>
public sealed class SkillEventStunAll : SkillEventBuffAllOpponents;

public sealed class SkillEventBuffRandomAlly : SkillEvent
{
    public required List<BuffData> buffs;
    /// <summary>
    /// Remembers whom Apply chose, because a new random draw in Cancel could hit another hero. It
    /// holds the latest choice only, and is null before the first Apply.
    /// </summary>
    UnitHealthy? unitToBuff;

    public override void Apply(Unit by)
    {
        // With no other hero alive the caster gets the buffs itself. If the caster is no
        // UnitHealthy either, the target is null and the calls below do nothing.
        unitToBuff = by.world.GetRandomAliveHeroExcluding(by) ?? by as UnitHealthy;
        foreach (var buff in buffs) unitToBuff?.AddBuff(buff);
    }

    public override void Cancel(Unit by, float timePassed)
    {
        // Each buff is judged by its own duration: after 4 seconds, one with dur 3 is left alone
        // and one with dur 5 is removed.
        foreach (var buff in buffs)
            if (IsRunning(buff, timePassed)) unitToBuff?.RemoveBuff(buff);
    }
}

public sealed class SkillEventDamageAll : SkillEvent
{
    public double damageInDps, damageInTeamDps;
    public DamageType damageType;
    public bool canCrit;

    public override void Apply(Unit by) => by.DamageAll(by.MakeDamage(by.GetSkillDamage(damageInDps, damageInTeamDps), damageType, canCrit));
}

public sealed class SkillEventProjectile : SkillEvent
{
    public Projectile.Type projectileType;
    public Projectile.TargetType targetType;
    public float durFly;
    public required ProjectilePath path;
    public bool canCrit, targetLocked, ignoresShield, ignoresReduction;
    public DamageType damageType;
    public Vector3 targetPosition;
    public List<BuffData>? buffs;
    public double damageInDps, damageInTeamDps;
    public VisualEffect? visualEffect;

    /// <summary>
    /// An amount of 0 or less is handed on as null, so an event meant only for its buffs sends a
    /// projectile without damage. The SKILL bonus must be multiplied in before that check and
    /// before the projectile takes the damage.
    /// </summary>
    public override void Apply(Unit by)
    {
        var damage = by.MakeDamage(by.GetSkillDamage(damageInDps, damageInTeamDps), damageType, canCrit);
        damage.ignoreShield = ignoresShield;
        damage.ignoreReduction = ignoresReduction;
        if (damageType == DamageType.SKILL) damage.amount *= by.world.universalBonus.skillDamageRatio;
        by.OnEventProjectile(projectileType, targetType, durFly, path, damage.amount > 0 ? damage : null, buffs, visualEffect, targetLocked, targetPosition, 1);
    }
}

/// <summary>Treats up to two allies roughly, for their good.</summary>
public sealed class SkillEventJokesOnYou : SkillEvent
{
    const int TARGETS = 2;

    public Projectile.Type projectileType;
    public Projectile.TargetType targetType;
    public float durFly;
    public required ProjectilePath path;
    public bool targetLocked;
    public DamageType damageType;
    public Vector3 targetPosition;
    public List<BuffData>? buffs;
    /// <summary>
    /// A fraction of the target's maximum health, not of the caster's damage: 0.1 on a hero with
    /// 500 makes 50.
    /// </summary>
    public double damageInPer;
    public VisualEffect? visualEffect;

    public override void Apply(Unit by)
    {
        // Damage is built per hero because it depends on that hero's health. The visual effect is
        // copied per projectile, since an effect carries its own time and position; the buff list
        // is shared.
        foreach (var hero in by.world.GetNumberOfRandomAliveHeroExcluding(by, TARGETS))
            by.AddProjectile(new Projectile(by, projectileType, targetType, hero, durFly, path, targetPosition)
            {
                damage = new Damage(damageInPer * hero.GetHealthMax()) { isExact = true, type = damageType, ignoreReduction = true },
                targetLocked = targetLocked, buffs = buffs, visualEffect = visualEffect?.GetCopy(),
            });
    }
}

public sealed class SkillEventShieldAll : SkillEvent
{
    public double ratio;
    public float dur;

    public override void Apply(Unit by)
    {
        // This marker lasts 3 whatever dur is; dur belongs to the shield alone.
        var visible = new BuffData { dur = 3, id = BuffIds.ShieldVis, visuals = BuffData.VISUAL_BIT_OFFSET_SHIELD };
        var allies = by.GetAllies();
        for (var i = 0; i < allies.Count; i++)
        {
            // Shield and marker go to every listed ally, while the deed counts once for each
            // living one.
            allies[i].GainShield(ratio, dur);
            allies[i].AddBuff(visible);
            if (allies[i].IsAlive()) by.world.Did(Deed.SamShield);
        }
    }
}

public sealed class SkillEventHealAllAllies : SkillEvent
{
    public double healRatio;
    /// <summary>
    /// Off unless set, whereas the buff event for all allies has it on by default.
    /// </summary>
    public bool applySelf;

    public override void Apply(Unit by)
    {
        var allies = by.GetAllies();
        for (var i = 0; i < allies.Count; i++)
        {
            // Reads as: dead, or the caster while applySelf is off.
            if (!allies[i].IsAlive() || !applySelf && allies[i] == by) continue;
            allies[i].Heal(healRatio);
            if (by.GetId() == HeroIds.BABU) by.world.Did(Deed.BabuHealAlly);
            allies[i].AddVisualBuff(1, BuffData.VISUAL_BIT_OFFSET_HEALTH_REGEN);
        }
    }
}

public sealed class SkillEventDamageSelf : SkillEvent
{
    public double damagePer;

    public override void Apply(Unit by)
    {
        // The amount is a share of maximum health: 0.25 of 400 makes 100. The flags rule out
        // dodge, shield and reduction, so nothing of those lowers it. A caster that is no
        // UnitHealthy takes nothing.
        if (by is UnitHealthy unit)
            unit.TakeDamage(new Damage(damagePer * unit.GetHealthMax()) { isExact = true, isPure = true, canNotBeDodged = true, ignoreShield = true,
                ignoreReduction = true }, null, 0.01);
    }
}

public sealed class SkillEventDamageSelfWithoutKilling : SkillEvent
{
    public double healthRatio;
    public override void Apply(Unit by) => (by as UnitHealthy)?.DecrementHealthRatioWithoutKilling(healthRatio);
}

/// <summary>Takes health from the other heroes and turns it on the enemies.</summary>
public sealed class SkillEventDrainAlliesDamageEnemies : SkillEvent
{
    /// <summary>
    /// allyDamage is a fraction of each ally's maximum health. The other two make the factor on the
    /// caster's damage: damagePerRatio for each percent drained, regardlessPerDamage even if
    /// nothing was.
    /// </summary>
    public double allyDamage, damagePerRatio, regardlessPerDamage;
    public DamageType damageType;
    public int attackIndex;
    public Vector3 projectileStartPointOffset;

    public override void Apply(Unit by)
    {
        var sum = 0.0;
        var allies = by.GetAllies();
        for (var i = 0; i < allies.Count; i++)
        {
            var ally = allies[i];
            if (ally == by || !ally.IsAlive()) continue;
            // Taken before the hit, so that the difference afterwards gives what was really lost,
            // not what was asked for. Health and shield are clamped at 0 separately, so a rise in
            // one can't hide a loss in the other.
            var (health, shield) = (ally.healthRatio, ally.shieldRatio);
            by.world.DamageMain(by, ally, new Damage(allyDamage * ally.GetHealthMax()) { isExact = true, type = damageType });
            sum += Math.Max(0, health - ally.healthRatio) + Math.Max(0, shield - ally.shieldRatio);
        }
        by.world.Play(by.GetId(), new SoundOfSet("warlockUltiAttacks", attackIndex, 1, 0.3f));

        // If allies lost 0.2 of health and 0.05 of shield in total, damagePerRatio 0.02 and
        // regardlessPerDamage 1 give 100 * 0.25 * 0.02 + 1 = 1.5. Each living opponent takes the
        // caster's damage times 1.5; it isn't split among them.
        var factor = 100 * sum * damagePerRatio + regardlessPerDamage;
        var opponents = by.GetOpponents();
        for (var i = 0; i < opponents.Count; i++)
        {
            if (!opponents[i].IsAlive()) continue;
            var damage = by.MakeDamage(by.GetDamage() * factor, damageType);
            damage.isExact = true;
            var bolt = new Projectile(by, Projectile.Type.WARLOCK_ATTACK, Projectile.TargetType.SINGLE_ENEMY, opponents[i], 0.3f,
                new ProjectilePathDemonicSwarm { heightAddMax = 0.2f })
            {
                damage = damage, startPointOffset = projectileStartPointOffset, projectileAlternativeIndex = GetLook(by),
            };
            // Comes after the initializer, so the start offset is already set when the path is
            // laid out.
            bolt.InitPath();
            by.world.AddProjectile(bolt);
        }
        if (by is UnitHealthy unit) by.world.AddPastDamage(new GlobalPastDamage(unit, new Damage(factor) { showAsPer = true }) { highlight = true });
    }

    /// <summary>
    /// For the warlock, the looks of attack 1 follow those of the other attacks: with 5 skins, skin
    /// 2 gives 2 normally and 7 for attack 1. Other casters use attackIndex itself.
    /// </summary>
    int GetLook(Unit by) => by is Hero hero && hero.GetId() == HeroIds.WARLOCK
        ? hero.GetEquippedSkinIndex() + (attackIndex == 1 ? by.world.currentSim.GetNumHeroSkins(HeroIds.WARLOCK) : 0)
        : attackIndex;
}

public sealed class SkillEventCurrencyDragon : SkillEvent
{
    /// <summary>
    /// Needs at least one entry, or ElementAt throws. The number is no weight for the draw; it
    /// multiplies the wave's gold.
    /// </summary>
    public required Dictionary<CurrencyType, double> allowedCurrencyTypes;
    public float initialX;
    public int index;

    /// <summary>Shared by the dragons of a cast; the first one mixes them.</summary>
    public required float[] yOffsets;

    public override void Apply(Unit by)
    {
        var world = by.world;
        var random = by.random;
        // Shuffled in place, so dragons 0, 1 and 2 read different slots of one mixed array. Index
        // 0 must therefore act first, and the array must be longer than the highest index.
        if (index == 0) random.Shuffle(yOffsets);
        // In a time challenge, gold needs a first enemy that has loot to drop; in other challenges
        // it is allowed. Without it the dragon still comes, with an amount of 0.
        var isGoldAllowed = world.activeChallenge is not TimeChallenge { enemies: var enemies } || enemies.Count > 0 && enemies[0].GetTotalLootToDrop() > 0;
        var (type, factor) = allowedCurrencyTypes.ElementAt(random.GetRandomInt(0, allowedCurrencyTypes.Count));
        var dragon = new CurrencyDragon
        {
            dropCurrency = type,
            dropAmount = type == CurrencyType.GOLD && isGoldAllowed ? factor * world.activeChallenge.GetTotalGoldOfWave() : 0,
            maxTime = random.GetRandomFloat(8, 10),
            speed = random.GetRandomFloat(0.3f, 0.35f),
            pos = new Vector3(1 - initialX, random.GetRandomFloat(0.5f, 0.6f), 0),
            stateOffset = initialX,
            yOffset = yOffsets[index],
            visualVariation = (by as Hero)?.GetEquippedSkinIndex() ?? 0,
        };
        if (by.GetId() == HeroIds.GOBLIN) world.Did(Deed.GoblinSummonDragon);
        world.AddCurrencyDragon(dragon);
    }
}

public class SkillEventVisualEffect : SkillEvent
{
    public required VisualEffect visualEffect;

    public override void Apply(Unit by)
    {
        // The one effect object is reused: a second cast rewinds it, and the check below keeps it
        // from being listed twice.
        visualEffect.time = 0;
        visualEffect.pos = by.pos;
        if (!by.world.visualEffects.Contains(visualEffect)) by.world.visualEffects.Add(visualEffect);
    }

    public override void Cancel(Unit by, float timePassed)
    {
        if (timePassed <= visualEffect.dur) by.world.visualEffects.Remove(visualEffect);
    }
}

/// <summary>Beside the caster, and in the colours of its clothes.</summary>
public sealed class SkillEventVisualEffectByPos : SkillEventVisualEffect
{
    public Vector3 relativePos;

    public override void Apply(Unit by)
    {
        // The base call must come first: it resets the position to the caster's, so the offset is
        // added once and doesn't pile up over casts.
        base.Apply(by);
        visualEffect.pos += relativePos;
        if (by is Hero hero) visualEffect.skinIndex = hero.GetEquippedSkinIndex();
    }
}

public sealed class SkillEventZeroBuffGenericCounter : SkillEvent
{
    /// <summary>
    /// The buff is picked out by type, so the event needs no reference to the one that the caster
    /// carries.
    /// </summary>
    public required Type buffType;
    public override void Apply(Unit by) => by.ZeroBuffGenericCounter(buffType);
}
