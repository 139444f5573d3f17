using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Units, buffs and skills tell their world what happens. It passes that on and counts the deeds that side quests ask for.</summary>
public sealed partial class World
{
    float dailyQuestBellylarfAngerTimer;
    internal int dailyQuestPassStageCounter, dailyQuestKilledEnemyCounter, dailyQuestUltiSkillCounter, dailyQuestDragonCatchCounter;
    internal int dailyQuestRonLandedCritHit, dailyQuestRonImpulsiveSkillTriggeredCounter;
    int dailyQuestHiltDodgeCounter, dailyQuestHiltCriticalHit, dailyQuestVexxCoolCounter, dailyQuestLennyKillCounter, dailyQuestLennyHealAlly;
    int dailyQuestWendleCastCounter, dailyQuestWendleHealCounter, dailyQuestVStealBossCounter, dailyQuestVTreasureChestKill, dailyQuestBoomerBoomCounter;
    int dailyQuestSamShieldCounter, dailyQuestLiaMissCounter, dailyQuestLiaStealHealth, dailyQuestJimAllyDeathCounter, dailyQuestTamKillBlindedCounter;
    int dailyQuestTamHitMarkedTargets, dailyQuestBabuHealAlly, dailyQuestBabuGetHitCounter, dailyQuestWarlockBlindEnemy, dailyQuestWarlockRedirectDamage;
    int dailyQuestGoblinMissCount, dailyQuestGoblinDragonSummonCount, dailyQuestGoblinKillTreasureCount, dailyQuestEnemyStunned;

    public void OnHiltDodge() => dailyQuestHiltDodgeCounter++;
    public void OnBellylarfAnger(float dt) => dailyQuestBellylarfAngerTimer += dt;
    public void OnVexxCool() => dailyQuestVexxCoolCounter++;
    public void OnLennyKillStunned() => dailyQuestLennyKillCounter++;
    public void OnWendleCastSpell() => dailyQuestWendleCastCounter++;
    public void OnWendleHealed() => dailyQuestWendleHealCounter++;
    public void OnVStealFromBoss() => dailyQuestVStealBossCounter++;
    public void OnBoomerBoom() => dailyQuestBoomerBoomCounter++;
    public void OnSamShield() => dailyQuestSamShieldCounter++;
    public void OnLiaMiss() => dailyQuestLiaMissCounter++;
    public void OnJimAllyDeath() => dailyQuestJimAllyDeathCounter++;
    public void OnTamKillBlind() => dailyQuestTamKillBlindedCounter++;
    public void OnGoblinSummonDragon() => dailyQuestGoblinDragonSummonCount++;
    public void OnLennyHealAlly() => dailyQuestLennyHealAlly++;
    public void OnBabuHealAlly() => dailyQuestBabuHealAlly++;
    public void OnTamHitMarkedTargets() => dailyQuestTamHitMarkedTargets++;
    public void OnLiaStealHealth() => dailyQuestLiaStealHealth++;
    public void OnWarlockBlindEnemy() => dailyQuestWarlockBlindEnemy++;
    public void OnWarlockRedirectDamage() => dailyQuestWarlockRedirectDamage++;
    public void OnGoblinMiss() => dailyQuestGoblinMissCount++;
    public void OnHiltCrit() => dailyQuestHiltCriticalHit++;
    public void OnBabuGetHit() => dailyQuestBabuGetHitCounter++;

    /// <summary>Hands every deed since the last call to the running quest. Some count once, however often they happened.</summary>
    internal void ReportDeeds(DailyQuest quest)
    {
        quest.OnKilledEnemy(Take(ref dailyQuestKilledEnemyCounter));
        quest.OnPassStage(Take(ref dailyQuestPassStageCounter));
        quest.OnUltiSkill(Take(ref dailyQuestUltiSkillCounter));
        quest.OnCatchDragon(Take(ref dailyQuestDragonCatchCounter));
        if (Take(ref dailyQuestHiltDodgeCounter) > 0) quest.OnHiltDodge();
        if (dailyQuestBellylarfAngerTimer >= 1)
        {
            var seconds = (int)dailyQuestBellylarfAngerTimer;
            quest.OnBellylarfAnger(seconds);
            dailyQuestBellylarfAngerTimer -= seconds;
        }
        quest.OnVexxCool(Take(ref dailyQuestVexxCoolCounter));
        quest.OnLennyKillStunned(Take(ref dailyQuestLennyKillCounter));
        if (Take(ref dailyQuestWendleCastCounter) > 0) quest.OnWendleCast();
        if (Take(ref dailyQuestVStealBossCounter) > 0) quest.OnVStealBoss();
        if (Take(ref dailyQuestBoomerBoomCounter) > 0) quest.OnBoomerBoom();
        quest.OnSamShield(Take(ref dailyQuestSamShieldCounter));
        quest.OnLiaMiss(Take(ref dailyQuestLiaMissCounter));
        if (Take(ref dailyQuestJimAllyDeathCounter) > 0) quest.OnJimAllyDeath();
        quest.OnTamKillBlinded(Take(ref dailyQuestTamKillBlindedCounter));
        if (Take(ref dailyQuestWendleHealCounter) > 0) quest.OnWendleHeal();
        quest.OnVTreasureChestKill(Take(ref dailyQuestVTreasureChestKill));
        quest.OnLennyHealAlly(Take(ref dailyQuestLennyHealAlly));
        quest.OnBabuHealAlly(Take(ref dailyQuestBabuHealAlly));
        quest.OnHiltCriticalHit(Take(ref dailyQuestHiltCriticalHit));
        quest.OnBabuGetHit(Take(ref dailyQuestBabuGetHitCounter));
        quest.OnTamHitMarkedTargets(Take(ref dailyQuestTamHitMarkedTargets));
        quest.OnStunnedEnemy(Take(ref dailyQuestEnemyStunned));
        quest.OnLiaStealHealth(Take(ref dailyQuestLiaStealHealth));
        quest.OnWarlockBlindEnemy(Take(ref dailyQuestWarlockBlindEnemy));
        quest.OnWarlockRedirectDamage(Take(ref dailyQuestWarlockRedirectDamage));
        quest.OnGoblinMiss(Take(ref dailyQuestGoblinMissCount));
        quest.OnGoblinSummonDragon(Take(ref dailyQuestGoblinDragonSummonCount));
        quest.OnGoblinKillTreasure(Take(ref dailyQuestGoblinKillTreasureCount));
        if (Take(ref dailyQuestRonLandedCritHit) > 0) quest.OnRonLandedCritHit();
        if (Take(ref dailyQuestRonImpulsiveSkillTriggeredCounter) > 0) quest.OnRonImpulsiveSkillTriggered();
    }

    public void ResetDailyQuestProgress()
    {
        dailyQuestBellylarfAngerTimer = 0;
        dailyQuestPassStageCounter = dailyQuestKilledEnemyCounter = dailyQuestUltiSkillCounter = dailyQuestDragonCatchCounter = 0;
        dailyQuestRonLandedCritHit = dailyQuestRonImpulsiveSkillTriggeredCounter = 0;
        dailyQuestHiltDodgeCounter = dailyQuestHiltCriticalHit = dailyQuestVexxCoolCounter = dailyQuestLennyKillCounter = dailyQuestLennyHealAlly = 0;
        dailyQuestWendleCastCounter = dailyQuestWendleHealCounter = dailyQuestVStealBossCounter = dailyQuestVTreasureChestKill = dailyQuestBoomerBoomCounter = 0;
        dailyQuestSamShieldCounter = dailyQuestLiaMissCounter = dailyQuestLiaStealHealth = dailyQuestJimAllyDeathCounter = dailyQuestTamKillBlindedCounter = 0;
        dailyQuestTamHitMarkedTargets = dailyQuestBabuHealAlly = dailyQuestBabuGetHitCounter = dailyQuestWarlockBlindEnemy = dailyQuestWarlockRedirectDamage = 0;
        dailyQuestGoblinMissCount = dailyQuestGoblinDragonSummonCount = dailyQuestGoblinKillTreasureCount = dailyQuestEnemyStunned = 0;
    }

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
        if (HasHeroInTeam(HeroIds.V)) dailyQuestVTreasureChestKill++;
        if (HasHeroInTeam(HeroIds.GOBLIN)) dailyQuestGoblinKillTreasureCount++;
        (activeChallenge as ChallengeStandard)?.OnChestKilled();
        currentSim.profile.stats.OnGoblinChestDestroyed();
    }

    public void OnBossKilled()
    {
        if (GetSpeakingHero() is { } hero) Say(hero, new SoundVariedSimple(hero.GetData().GetDataBase().soundVoCheer, 1));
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
        dailyQuestEnemyStunned++;
        foreach (var enchantment in enchantments) enchantment.OnEnemyStunned(enemy);
        foreach (var effect in riftEffects) effect.OnEnemyStunned(enemy, this);
    }

    readonly List<Vector3> selfTaps = [];

    /// <summary>A tap that the game makes itself. It acts in the next step that has taps.</summary>
    public void AddRingTap(Vector3 tapPositions) => selfTaps.Add(tapPositions);
}
