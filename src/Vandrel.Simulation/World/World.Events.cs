using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Units, buffs and skills tell their world what happens. It passes that on and counts the deeds that side quests ask for.</summary>
public sealed partial class World
{
    float dailyQuestBellylarfAngerTimer;
    internal int dailyQuestPassStageCounter, dailyQuestKilledEnemyCounter, dailyQuestUltiSkillCounter, dailyQuestDragonCatchCounter;
    internal int dailyQuestRonLandedCritHit, dailyQuestRonImpulsiveSkillTriggeredCounter;
    int hiltDodges, vexxCools, lennyKills, wendleCasts, wendleHeals, vSteals, boomerBooms, samShields, liaMisses, jimAllyDeaths, tamKills;
    int goblinDragons, lennyHeals, babuHeals, tamMarkedHits, liaStolenHealth, warlockBlinds, warlockRedirects, goblinMisses, hiltCrits, babuHits;
    int vChests, goblinChests, stunnedEnemies;

    public void OnHiltDodge() => hiltDodges++;
    public void OnBellylarfAnger(float dt) => dailyQuestBellylarfAngerTimer += dt;
    public void OnVexxCool() => vexxCools++;
    public void OnLennyKillStunned() => lennyKills++;
    public void OnWendleCastSpell() => wendleCasts++;
    public void OnWendleHealed() => wendleHeals++;
    public void OnVStealFromBoss() => vSteals++;
    public void OnBoomerBoom() => boomerBooms++;
    public void OnSamShield() => samShields++;
    public void OnLiaMiss() => liaMisses++;
    public void OnJimAllyDeath() => jimAllyDeaths++;
    public void OnTamKillBlind() => tamKills++;
    public void OnGoblinSummonDragon() => goblinDragons++;
    public void OnLennyHealAlly() => lennyHeals++;
    public void OnBabuHealAlly() => babuHeals++;
    public void OnTamHitMarkedTargets() => tamMarkedHits++;
    public void OnLiaStealHealth() => liaStolenHealth++;
    public void OnWarlockBlindEnemy() => warlockBlinds++;
    public void OnWarlockRedirectDamage() => warlockRedirects++;
    public void OnGoblinMiss() => goblinMisses++;
    public void OnHiltCrit() => hiltCrits++;
    public void OnBabuGetHit() => babuHits++;

    /// <summary>Hands every deed since the last call to the running quest. Some count once, however often they happened.</summary>
    internal void ReportDeeds(DailyQuest quest)
    {
        quest.OnKilledEnemy(Take(ref dailyQuestKilledEnemyCounter));
        quest.OnPassStage(Take(ref dailyQuestPassStageCounter));
        quest.OnUltiSkill(Take(ref dailyQuestUltiSkillCounter));
        quest.OnCatchDragon(Take(ref dailyQuestDragonCatchCounter));
        if (Take(ref hiltDodges) > 0) quest.OnHiltDodge();
        if (dailyQuestBellylarfAngerTimer >= 1)
        {
            var seconds = (int)dailyQuestBellylarfAngerTimer;
            quest.OnBellylarfAnger(seconds);
            dailyQuestBellylarfAngerTimer -= seconds;
        }
        quest.OnVexxCool(Take(ref vexxCools));
        quest.OnLennyKillStunned(Take(ref lennyKills));
        if (Take(ref wendleCasts) > 0) quest.OnWendleCast();
        if (Take(ref vSteals) > 0) quest.OnVStealBoss();
        if (Take(ref boomerBooms) > 0) quest.OnBoomerBoom();
        quest.OnSamShield(Take(ref samShields));
        quest.OnLiaMiss(Take(ref liaMisses));
        if (Take(ref jimAllyDeaths) > 0) quest.OnJimAllyDeath();
        quest.OnTamKillBlinded(Take(ref tamKills));
        if (Take(ref wendleHeals) > 0) quest.OnWendleHeal();
        quest.OnVTreasureChestKill(Take(ref vChests));
        quest.OnLennyHealAlly(Take(ref lennyHeals));
        quest.OnBabuHealAlly(Take(ref babuHeals));
        quest.OnHiltCriticalHit(Take(ref hiltCrits));
        quest.OnBabuGetHit(Take(ref babuHits));
        quest.OnTamHitMarkedTargets(Take(ref tamMarkedHits));
        quest.OnStunnedEnemy(Take(ref stunnedEnemies));
        quest.OnLiaStealHealth(Take(ref liaStolenHealth));
        quest.OnWarlockBlindEnemy(Take(ref warlockBlinds));
        quest.OnWarlockRedirectDamage(Take(ref warlockRedirects));
        quest.OnGoblinMiss(Take(ref goblinMisses));
        quest.OnGoblinSummonDragon(Take(ref goblinDragons));
        quest.OnGoblinKillTreasure(Take(ref goblinChests));
        if (Take(ref dailyQuestRonLandedCritHit) > 0) quest.OnRonLandedCritHit();
        if (Take(ref dailyQuestRonImpulsiveSkillTriggeredCounter) > 0) quest.OnRonImpulsiveSkillTriggered();
    }

    public void ResetDailyQuestProgress()
    {
        dailyQuestBellylarfAngerTimer = 0;
        dailyQuestPassStageCounter = dailyQuestKilledEnemyCounter = dailyQuestUltiSkillCounter = dailyQuestDragonCatchCounter = 0;
        dailyQuestRonLandedCritHit = dailyQuestRonImpulsiveSkillTriggeredCounter = 0;
        hiltDodges = vexxCools = lennyKills = wendleCasts = wendleHeals = vSteals = boomerBooms = samShields = liaMisses = jimAllyDeaths = tamKills = 0;
        goblinDragons = lennyHeals = babuHeals = tamMarkedHits = liaStolenHealth = warlockBlinds = warlockRedirects = 0;
        goblinMisses = hiltCrits = babuHits = vChests = goblinChests = stunnedEnemies = 0;
    }

    // ---------------------------------------------------------------- events that rifts hear

    /// <summary>The charms and curses of the running rift; none outside.</summary>
    List<EnchantmentBuff> enchantments => activeChallenge is ChallengeRift rift ? rift.allEnchantments : noEnchantments;
    List<RiftEffect> riftEffects => activeChallenge is ChallengeRift rift ? rift.riftEffects : noRiftEffects;
    readonly List<EnchantmentBuff> noEnchantments = [];
    readonly List<RiftEffect> noRiftEffects = [];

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
        if (HasHeroInTeam("SHEELA")) vChests++;
        if (HasHeroInTeam("GOBLIN")) goblinChests++;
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
        if (unitHealthy is Hero)
            foreach (var enchantment in enchantments) enchantment.OnHeroShielded(unitHealthy);
    }

    public void OnUnitPreHeal(UnitHealthy unitHealthy, ref double ratioHealed)
    {
        if (unitHealthy is Hero)
            foreach (var effect in riftEffects) effect.OnHeroPreHeal(unitHealthy, ref ratioHealed);
    }

    public void OnUnitHealed(UnitHealthy unitHealthy, double ratioHealed)
    {
        if (unitHealthy is Hero)
            foreach (var enchantment in enchantments) enchantment.OnHeroHealed(unitHealthy, ratioHealed);
    }

    public void OnEnemyStunned(Enemy enemy)
    {
        stunnedEnemies++;
        foreach (var enchantment in enchantments) enchantment.OnEnemyStunned(enemy);
        foreach (var effect in riftEffects) effect.OnEnemyStunned(enemy, this);
    }

    readonly List<Vector3> selfTaps = [];

    /// <summary>A tap that the game makes itself. It acts in the next step that has taps.</summary>
    public void AddRingTap(Vector3 tapPositions) => selfTaps.Add(tapPositions);
}
