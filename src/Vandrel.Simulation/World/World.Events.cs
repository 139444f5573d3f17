using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Units, buffs and skills tell their world what happens. It passes that on and counts the deeds that side quests ask for.</summary>
public sealed partial class World
{
    readonly float[] deeds = new float[Enum.GetValues<Deed>().Length];

    /// <param name="amount">How often, or for how many seconds.</param>
    public void Did(Deed deed, float amount = 1) => deeds[(int)deed] += amount;

    /// <summary>Hands what happened since the last call to the running quest. A begun second waits until it is whole.</summary>
    internal void ReportDeeds(DailyQuest quest)
    {
        var count = (int)deeds[(int)quest.deed];
        deeds[(int)quest.deed] -= count;
        quest.Did(quest.deed, count);
    }

    public void ResetDailyQuestProgress() => Array.Clear(deeds);

    // ---------------------------------------------------------------- events that rifts hear

    /// <summary>The charms and curses of the running rift; none outside.</summary>
    Listeners<EnchantmentBuff> enchantments => activeChallenge is ChallengeRift rift ? rift.allEnchantments : noEnchantments;
    Listeners<RiftEffect> riftEffects => activeChallenge is ChallengeRift rift ? rift.riftEffects : noRiftEffects;
    readonly Listeners<EnchantmentBuff> noEnchantments = [];
    readonly Listeners<RiftEffect> noRiftEffects = [];

    public void OnDeathAny(Unit unit)
    {
        foreach (var effect in riftEffects) effect.OnDeathAny(unit);
        foreach (var enchantment in enchantments) enchantment.OnDeathAny(unit);
    }

    public void OnSpellCast(Skill skill, int skillIndex)
    {
        foreach (var enchantment in enchantments) enchantment.OnAbilityCast(skill);
        if (skillIndex == 0) currentSim.profile.stats.OnUltimateUsed();
        else currentSim.profile.stats.OnSecondaryAbilityCasted();
    }

    public void OnChestKilled()
    {
        if (HasHeroInTeam(HeroIds.SHEELA)) Did(Deed.VKillChest);
        if (HasHeroInTeam(HeroIds.GOBLIN)) Did(Deed.GoblinKillChest);
        (activeChallenge as ChallengeStandard)?.OnChestKilled();
        currentSim.profile.stats.OnGoblinChestDestroyed();
    }

    public void OnBossKilled()
    {
        // Nobody cheers into the last cry, nor into the fanfare.
        if (GetSpeakingHero() is { } hero) Say(hero, new SoundOfSet(hero.GetData().GetDataBase().soundVoCheer, SoundOfSet.ANY, 1, delay: 1.5f));
        OnEnemyKilled();
    }

    public void OnEnemyKilled() => currentSim.profile.stats.OnEnemyKilled();
    public void OnHeroDead() => currentSim.profile.stats.OnHeroDead();

    public void OnAnyCharmTriggered(CharmBuff charmBuff)
    {
        foreach (var enchantment in enchantments) enchantment.OnAnyCharmTriggered(this, charmBuff);
    }

    public void OnUnitDodged(UnitHealthy dodger, Unit attacker, Damage damage)
    {
        foreach (var enchantment in enchantments) enchantment.OnDodgeAny(dodger);
    }

    public void OnHeroRevived(Hero hero)
    {
        foreach (var enchantment in enchantments) enchantment.OnHeroRevived(hero);
    }

    public void OnUnitShielded(UnitHealthy unitHealthy)
    {
        if (unitHealthy is Hero hero)
            foreach (var enchantment in enchantments) enchantment.OnHeroShielded(hero);
    }

    public void OnUnitPreHeal(UnitHealthy unitHealthy, ref double ratioHealed)
    {
        if (unitHealthy is Hero hero)
            foreach (var effect in riftEffects) effect.OnHeroPreHeal(hero, ref ratioHealed);
    }

    public void OnUnitHealed(UnitHealthy unitHealthy, double ratioHealed)
    {
        if (unitHealthy is Hero hero)
            foreach (var enchantment in enchantments) enchantment.OnHeroHealed(hero, ratioHealed);
    }

    public void OnEnemyStunned(Enemy enemy)
    {
        Did(Deed.StunEnemy);
        foreach (var enchantment in enchantments) enchantment.OnEnemyStunned(enemy);
        foreach (var effect in riftEffects) effect.OnEnemyStunned(enemy, this);
    }
}
