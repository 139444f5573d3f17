using System.Diagnostics.CodeAnalysis;

namespace Vandrel.Simulation;

/// <summary>A rule of a rift. Kinds override the hooks they need; their numbers never change.</summary>
/// <param name="keyWord">Of its description in the texts, and of its picture.</param>
/// <param name="difficulty">Added to the strength of the rift's enemies: below 0 it makes up for a rule that hurts the heroes.</param>
/// <param name="shown">The numbers of its description.</param>
[DynamicallyAccessedMembers(DynamicallyAccessedMemberTypes.PublicParameterlessConstructor)]
public abstract class RiftEffect(string keyWord, float difficulty, params CharmValue[] shown)
{
    public string keyWord { get; } = keyWord;
    public float difficultyFactor { get; } = difficulty;
    public string GetDesc() => LM.GetFormat("RIFT_EFFECT_" + keyWord, [.. shown.Select(value => value.GetPlainText())]);

    /// <summary>The same rule, for another gate. Its clocks begin anew.</summary>
    public RiftEffect Clone() => (RiftEffect)Activator.CreateInstance(GetType())!;

    /// <summary>In every step, after the battle's totals were reset and before the units take them over.</summary>
    public virtual void Apply(World world, float dt) { }

    public virtual void OnRiftSetup(World world, ChallengeRift riftChallenge, TotemDataBase? totem, List<Rune> wornRunes,
        IReadOnlyList<HeroDataBase> heroesData, List<Gear> gears) { }
    public virtual void OnPreDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnPostDamage(World world, Unit? damager, UnitHealthy damaged, Damage damage) { }
    public virtual void OnDeathAny(Unit unit) { }
    public virtual void OnCollectDrop(Drop drop, World world) { }
    public virtual void OnEnemyStunned(Enemy enemy, World world) { }
    public virtual void OnPreAttack(Hero by, Damage newDamage, Projectile? projectile) { }

    /// <summary>The charms that may be offered.</summary>
    public virtual List<CharmEffectData> OnCharmDraft(List<CharmEffectData> list) => list;
    public virtual void OnHeroPreHeal(Hero hero, ref double ratioHealed) { }

    protected static CharmValue Percent(double value) => new(CharmUnit.PERCENT, value);
    protected static CharmValue Seconds(double value) => new(CharmUnit.SECONDS, value);
    protected static bool IsFighting(World world) => world.activeChallenge.state == Challenge.State.ACTION;
}
