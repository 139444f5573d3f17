using System.Runtime.CompilerServices;

namespace Vandrel.Simulation;

/// <summary>One small task at a time: something must happen a number of times in battle. It pays aeon dust.</summary>
public sealed class DailyQuest
{
    const int FORCED_QUESTS_FREQUENCY = 2;
    const int FORCED_QUESTS_MIN_AMOUNT = 100;
    const double TIME_BETWEEN_DAILY_QUESTS = 28800;
    const double REWARD_GROWTH = 1.15;

    /// <summary>In the order of the draw. Saves keep the ids.</summary>
    /// <param name="heroId">The quest waits until this hero is unlocked.</param>
    /// <param name="hook">The operation that counts for it.</param>
    sealed record Kind(
        int id, int goal, double reward, float weight, string? heroId, string hook, string text, string? heroNameKey = null, bool isRetired = false);

    static readonly Kind[] kinds =
    [
        new(1, 1000, 80, 1, null, nameof(OnKilledEnemy), "KILL_ENEMIES"),
        new(2, 150, 80, 1, null, nameof(OnPassStage), "PASS_STAGES"),
        new(3, 40, 70, 1, null, nameof(OnUltiSkill), "ULTI_SKILL"),
        new(7, 8, 70, 1, null, nameof(OnCatchDragon), "CATCH_DRAGON"),
        new(4, 1800, 120, 0.8f, null, nameof(OnKilledEnemy), "KILL_ENEMIES"),
        new(5, 250, 130, 0.5f, null, nameof(OnPassStage), "PASS_STAGES"),
        new(6, 90, 130, 0.5f, null, nameof(OnUltiSkill), "ULTI_SKILL"),
        new(8, 20, 140, 0.5f, null, nameof(OnCatchDragon), "CATCH_DRAGON"),
        new(9, 300, 90, 1, null, nameof(OnHiltDodge), "HILT_DODGE", "HERO_NAME_HILT"),
        new(10, 600, 95, 0.75f, null, nameof(OnBellylarfAnger), "BELLYLARF_ANGER", "HERO_NAME_BELLYLARF"),
        new(11, 60, 90, 0.65f, HeroIds.VEXX, nameof(OnVexxCool), "VEXX_COOL", "HERO_NAME_VEXX"),
        new(13, 100, 100, 0.8f, HeroIds.WENDLE, nameof(OnWendleCast), "WENDLE_CAST_SPELL", "HERO_NAME_WENDLE"),
        new(14, 10, 120, 0.55f, HeroIds.V, nameof(OnVStealBoss), "V_STEAL_FROM_BOSS", "HERO_NAME_V"),
        new(15, 60, 110, 0.7f, HeroIds.BOOMER_BADLAD, nameof(OnBoomerBoom), "BOOMER_BOOM", "HERO_NAME_BOOMER_BADLAD"),
        new(16, 80, 90, 0.8f, HeroIds.SAM, nameof(OnSamShield), "SAM_SHIELD", "HERO_NAME_SAM"),
        new(12, 20, 120, 0.6f, HeroIds.KIND_LENNY, nameof(OnLennyKillStunned), "LENNY_KILL_STUNNED", "HERO_NAME_KIND_LENNY"),
        new(17, 750, 120, 0.75f, HeroIds.LIA, nameof(OnLiaMiss), "LIA_MISS", "HERO_NAME_LIA"),
        new(18, 25, 95, 1, HeroIds.JIM, nameof(OnJimAllyDeath), "JIM_ALLY_DEATH", "HERO_NAME_HANDSUM_JIM"),
        new(19, 30, 90, 1, HeroIds.TAM, nameof(OnTamKillBlinded), "TAM_KILL_BLINDED", "HERO_NAME_TAM"),
        new(20, 90, 105, 1.2f, HeroIds.WENDLE, nameof(OnWendleHeal), "WENDLE_HEAL", "HERO_NAME_WENDLE"),
        new(21, 50, 75, 1, HeroIds.V, nameof(OnVTreasureChestKill), "V_TREASURE_CHEST_KILL", "HERO_NAME_V"),
        new(22, 50, 90, 0.6f, HeroIds.KIND_LENNY, nameof(OnLennyHealAlly), "LENNY_HEAL_ALLY", "HERO_NAME_KIND_LENNY"),
        new(23, 1000, 95, 1, null, nameof(OnHiltCriticalHit), "HILT_CRITICAL_HIT", "HERO_NAME_HILT"),
        new(24, 60, 90, 1, HeroIds.TAM, nameof(OnTamHitMarkedTargets), "TAM_HIT_MARKED_TARGETS", "HERO_NAME_TAM"),
        new(25, 1000, 130, 1, null, nameof(OnStunnedEnemy), "STUN_ENEMIES"),
        new(28, 200, 100, 1, HeroIds.WARLOCK, nameof(OnWarlockBlindEnemy), "WARLOCK_BLIND_ENEMY", "HERO_NAME_WARLOCK"),
        new(29, 150, 100, 1, HeroIds.WARLOCK, nameof(OnWarlockRedirectDamage), "WARLOCK_REDIRECT_DAMAGE", "HERO_NAME_WARLOCK"),
        new(32, 42, 100, 1, HeroIds.GOBLIN, nameof(OnGoblinSummonDragon), "GOBLIN_SUMMON_DRAGON", "HERO_NAME_GOBLIN"),
        new(31, 80, 80, 1, HeroIds.GOBLIN, nameof(OnGoblinKillTreasure), "GOBLIN_KILL_TREASURE", "HERO_NAME_GOBLIN"),
        new(33, 80, 95, 1, HeroIds.BABU, nameof(OnBabuHealAlly), "LENNY_HEAL_ALLY", "HERO_NAME_BABU"),
        new(34, 300, 100, 1, HeroIds.BABU, nameof(OnBabuGetHit), "BODY_BLOCK_W_BABU", "HERO_NAME_BABU"),
        new(35, 500, 110, 1, HeroIds.DRUID, nameof(OnRonLandedCritHit), "HILT_CRITICAL_HIT", "HERO_NAME_RON"),
        new(36, 80, 90, 1, HeroIds.DRUID, nameof(OnRonImpulsiveSkillTriggered), "TRIGGER_RON_IMPULSIVE_SKILL", "HERO_NAME_RON"),
        // Only old saves hold these.
        new(26, 100, 90, 0.75f, HeroIds.LIA, nameof(OnLiaStealHealth), "LIA_STEAL_HEALTH", "HERO_NAME_LIA", isRetired: true),
        new(27, 1000, 300, 1, null, nameof(OnCollectCandy), "COLLECT_CANDIES", isRetired: true),
        new(30, 10, 90, 1, HeroIds.GOBLIN, nameof(OnGoblinMiss), "GOBLIN_MISS", "HERO_NAME_GOBLIN", isRetired: true),
    ];

    // The short and the long form of one task never follow each other.
    static readonly (int, int)[] twins = [(1, 4), (2, 5), (3, 6), (7, 8)];

    readonly Kind kind;

    DailyQuest(Kind kind)
    {
        this.kind = kind;
        reward = new UnlockRewardCurrency(CurrencyType.AEON, kind.reward) { uiState = UiState.HUB_ACHIEVEMENTS };
    }

    public int id => kind.id;
    public bool isCandyQuest => kind.hook == nameof(OnCollectCandy);
    public int goal => kind.goal;

    /// <summary>Name of the hero who must do it; null if anybody can.</summary>
    public string? heroNameKey => kind.heroNameKey;

    public int progress { get; internal set; }
    public UnlockRewardCurrency reward { get; }

    /// <summary>Null for an id that no quest has.</summary>
    public static DailyQuest? Create(int id) => Array.Find(kinds, kind => kind.id == id) is { } kind ? new DailyQuest(kind) : null;

    /// <summary>The candidates of the next draw; every second draw offers long tasks only.</summary>
    public static List<DailyQuest> GetAllAvailable(Simulator sim)
    {
        var isLong = sim.dailyQuestsAppearedCount % FORCED_QUESTS_FREQUENCY == 0;
        return
        [
            .. from kind in kinds
               where !kind.isRetired && (!isLong || kind.goal >= FORCED_QUESTS_MIN_AMOUNT)
                   && (kind.heroId == null || sim.IsHeroUnlocked(kind.heroId)) && IsDifferentQuestThanPreviousOne(kind.id, sim.lastDailyQuest)
               select new DailyQuest(kind),
        ];
    }

    public static bool IsDifferentQuestThanPreviousOne(int questId, int previousQuestId) =>
        questId != previousQuestId && !twins.Contains((questId, previousQuestId)) && !twins.Contains((previousQuestId, questId));

    public static double GetTimeBetweenQuests() => TIME_BETWEEN_DAILY_QUESTS;
    public static double GetRewardAmountModifier(Simulator sim) => Math.Pow(REWARD_GROWTH, Math.Max(sim.riftDiscoveryIndex - 1, 0));

    public float GetChanceWeight(Simulator sim) => kind.weight;
    public string GetQuestString() =>
        kind.heroNameKey == null ? LM.Get("DAILY_QUEST_" + kind.text) : LM.Get("DAILY_QUEST_" + kind.text, LM.Get(kind.heroNameKey));
    public double GetRewardAmount(Simulator sim) => reward.amount * GetRewardAmountModifier(sim);

    public void GiveReward(DropPosition dropPosition, Simulator sim)
    {
        reward.dropPosition = dropPosition;
        reward.Give(sim, sim.activeWorld, GetRewardAmountModifier(sim));
    }

    public void OnCatchDragon(int count) => Add(count);
    public void OnKilledEnemy(int count) => Add(count);
    public void OnPassStage(int count) => Add(count);
    public void OnUltiSkill(int count) => Add(count);
    public void OnHiltDodge() => Add(1);
    public void OnBellylarfAnger(int count) => Add(count);
    public void OnVexxCool(int count) => Add(count);
    public void OnLennyKillStunned(int count) => Add(count);
    public void OnWendleCast() => Add(1);
    public void OnVStealBoss() => Add(1);
    public void OnBoomerBoom() => Add(1);
    public void OnSamShield(int count) => Add(count);
    public void OnLiaMiss(int count) => Add(count);
    public void OnJimAllyDeath() => Add(1);
    public void OnWendleHeal() => Add(1);
    public void OnTamKillBlinded(int count) => Add(count);
    public void OnVTreasureChestKill(int count) => Add(count);
    public void OnLennyHealAlly(int count) => Add(count);
    public void OnHiltCriticalHit(int count) => Add(count);
    public void OnTamHitMarkedTargets(int count) => Add(count);
    public void OnStunnedEnemy(int count) => Add(count);
    public void OnLiaStealHealth(int count) => Add(count);
    public void OnCollectCandy(int count) => Add(count);
    public void OnWarlockBlindEnemy(int count) => Add(count);
    public void OnWarlockRedirectDamage(int count) => Add(count);
    public void OnGoblinMiss(int count) => Add(count);
    public void OnGoblinSummonDragon(int count) => Add(count);
    public void OnGoblinKillTreasure(int count) => Add(count);
    public void OnBabuHealAlly(int count) => Add(count);
    public void OnBabuGetHit(int count) => Add(count);
    public void OnRonLandedCritHit() => Add(1);
    public void OnRonImpulsiveSkillTriggered() => Add(1);

    void Add(int count, [CallerMemberName] string hook = "")
    {
        if (kind.hook == hook) progress = Math.Min(progress + count, goal);
    }
}
