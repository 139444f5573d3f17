/*
 * Defines the side quests and turns one row of a fixed table into a running task. Quests draws
 * from GetAllAvailable by chance weight, Did counts reported deeds until progress meets the goal,
 * and GiveReward then pays. A DailyQuest shares its Kind row with other quests of that id and adds
 * only its own progress and reward object. A draw depends on two values in sim.quests, the count
 * of draws and the id of the last quest, so both must be up to date before the candidates are
 * asked for.
 */
namespace Vandrel.Simulation;

/// <summary>What side quests ask for.</summary>
public enum Deed
{
    /// <summary>
    /// Two rows may ask for the same deed, as ids 1 and 4 do with KillEnemy, and differ in goal,
    /// reward and weight. Retired rows use their deeds as well, so CollectCandy, LiaStealHealth and
    /// GoblinMiss can't go while those rows stand.
    /// </summary>
    KillEnemy, PassStage, UseUltimate, CatchDragon, StunEnemy, CollectCandy,
    HiltDodge, HiltCrit, BellylarfAnger, VexxCool, LennyKillStunned, LennyHealAlly, WendleCast, WendleHeal, VStealFromBoss, VKillChest, BoomerBoom,
    SamShield, LiaMiss, LiaStealHealth, JimAllyDeath, TamKillBlinded, TamHitMarked, BabuHealAlly, BabuGetHit, WarlockBlind, WarlockRedirect,
    GoblinMiss, GoblinSummonDragon, GoblinKillChest, RonCrit, RonImpulsive,
}

/// <summary>One small task at a time: something must happen a number of times in battle. It pays aeon dust.</summary>
public sealed class DailyQuest
{
    const int FORCED_QUESTS_FREQUENCY = 2;
    /// <summary>
    /// Measured on the bare goal, not on the effort: id 8 with its 20 dragons stays out of the
    /// forced draws, while id 9 with 300 dodges is in.
    /// </summary>
    const int FORCED_QUESTS_MIN_AMOUNT = 100;
    /// <summary>
    /// Seconds, so eight hours, counted from the moment the last quest was collected.
    /// </summary>
    const double TIME_BETWEEN_DAILY_QUESTS = 28800;
    const double REWARD_GROWTH = 1.15;

    /// <summary>In the order of the draw. Saves keep the ids.</summary>
    /// <param name="heroId">The quest waits until this hero is unlocked.</param>
    /// <param name="countsOnce">A step counts once, however often it happens in it.</param>
    internal sealed record Kind(
        int id, int goal, double reward, float weight, string? heroId, Deed deed, string text, string? heroNameKey = null,
        bool countsOnce = false, bool isRetired = false);

    /// <summary>
    /// Ids must be unique, because Create takes the first match. A heroNameKey without a heroId, as
    /// for Hilt and Bellylarf, names the hero in the text but puts no unlock condition on the draw.
    /// Some rows borrow the text of another hero's task, such as id 33 with LENNY_HEAL_ALLY, and
    /// only the name put into it differs.
    /// </summary>
    static readonly Kind[] kinds =
    [
        new(1, 1000, 80, 1, null, Deed.KillEnemy, "KILL_ENEMIES"),
        new(2, 150, 80, 1, null, Deed.PassStage, "PASS_STAGES"),
        new(3, 40, 70, 1, null, Deed.UseUltimate, "ULTI_SKILL"),
        new(7, 8, 70, 1, null, Deed.CatchDragon, "CATCH_DRAGON"),
        new(4, 1800, 120, 0.8f, null, Deed.KillEnemy, "KILL_ENEMIES"),
        new(5, 250, 130, 0.5f, null, Deed.PassStage, "PASS_STAGES"),
        new(6, 90, 130, 0.5f, null, Deed.UseUltimate, "ULTI_SKILL"),
        new(8, 20, 140, 0.5f, null, Deed.CatchDragon, "CATCH_DRAGON"),
        new(9, 300, 90, 1, null, Deed.HiltDodge, "HILT_DODGE", "HERO_NAME_HILT", countsOnce: true),
        new(10, 600, 95, 0.75f, null, Deed.BellylarfAnger, "BELLYLARF_ANGER", "HERO_NAME_BELLYLARF"),
        new(11, 60, 90, 0.65f, HeroIds.IDA, Deed.VexxCool, "VEXX_COOL", "HERO_NAME_VEXX"),
        new(13, 100, 100, 0.8f, HeroIds.DEREK, Deed.WendleCast, "WENDLE_CAST_SPELL", "HERO_NAME_WENDLE", countsOnce: true),
        new(14, 10, 120, 0.55f, HeroIds.SHEELA, Deed.VStealFromBoss, "V_STEAL_FROM_BOSS", "HERO_NAME_V", countsOnce: true),
        new(15, 60, 110, 0.7f, HeroIds.BOMBERMAN, Deed.BoomerBoom, "BOOMER_BOOM", "HERO_NAME_BOOMER_BADLAD", countsOnce: true),
        new(16, 80, 90, 0.8f, HeroIds.SAM, Deed.SamShield, "SAM_SHIELD", "HERO_NAME_SAM"),
        new(12, 20, 120, 0.6f, HeroIds.KIND_LENNY, Deed.LennyKillStunned, "LENNY_KILL_STUNNED", "HERO_NAME_KIND_LENNY"),
        new(17, 750, 120, 0.75f, HeroIds.BLIND_ARCHER, Deed.LiaMiss, "LIA_MISS", "HERO_NAME_LIA"),
        new(18, 25, 95, 1, HeroIds.JIM, Deed.JimAllyDeath, "JIM_ALLY_DEATH", "HERO_NAME_HANDSUM_JIM", countsOnce: true),
        new(19, 30, 90, 1, HeroIds.TAM, Deed.TamKillBlinded, "TAM_KILL_BLINDED", "HERO_NAME_TAM"),
        new(20, 90, 105, 1.2f, HeroIds.DEREK, Deed.WendleHeal, "WENDLE_HEAL", "HERO_NAME_WENDLE", countsOnce: true),
        new(21, 50, 75, 1, HeroIds.SHEELA, Deed.VKillChest, "V_TREASURE_CHEST_KILL", "HERO_NAME_V"),
        new(22, 50, 90, 0.6f, HeroIds.KIND_LENNY, Deed.LennyHealAlly, "LENNY_HEAL_ALLY", "HERO_NAME_KIND_LENNY"),
        new(23, 1000, 95, 1, null, Deed.HiltCrit, "HILT_CRITICAL_HIT", "HERO_NAME_HILT"),
        new(24, 60, 90, 1, HeroIds.TAM, Deed.TamHitMarked, "TAM_HIT_MARKED_TARGETS", "HERO_NAME_TAM"),
        new(25, 1000, 130, 1, null, Deed.StunEnemy, "STUN_ENEMIES"),
        new(28, 200, 100, 1, HeroIds.WARLOCK, Deed.WarlockBlind, "WARLOCK_BLIND_ENEMY", "HERO_NAME_WARLOCK"),
        new(29, 150, 100, 1, HeroIds.WARLOCK, Deed.WarlockRedirect, "WARLOCK_REDIRECT_DAMAGE", "HERO_NAME_WARLOCK"),
        new(32, 42, 100, 1, HeroIds.GOBLIN, Deed.GoblinSummonDragon, "GOBLIN_SUMMON_DRAGON", "HERO_NAME_GOBLIN"),
        new(31, 80, 80, 1, HeroIds.GOBLIN, Deed.GoblinKillChest, "GOBLIN_KILL_TREASURE", "HERO_NAME_GOBLIN"),
        new(33, 80, 95, 1, HeroIds.BABU, Deed.BabuHealAlly, "LENNY_HEAL_ALLY", "HERO_NAME_BABU"),
        new(34, 300, 100, 1, HeroIds.BABU, Deed.BabuGetHit, "BODY_BLOCK_W_BABU", "HERO_NAME_BABU"),
        new(35, 500, 110, 1, HeroIds.DRUID, Deed.RonCrit, "HILT_CRITICAL_HIT", "HERO_NAME_RON", countsOnce: true),
        new(36, 80, 90, 1, HeroIds.DRUID, Deed.RonImpulsive, "TRIGGER_RON_IMPULSIVE_SKILL", "HERO_NAME_RON", countsOnce: true),
        // Only old saves hold these.
        new(26, 100, 90, 0.75f, HeroIds.BLIND_ARCHER, Deed.LiaStealHealth, "LIA_STEAL_HEALTH", "HERO_NAME_LIA", isRetired: true),
        new(27, 1000, 300, 1, null, Deed.CollectCandy, "COLLECT_CANDIES", isRetired: true),
        new(30, 10, 90, 1, HeroIds.GOBLIN, Deed.GoblinMiss, "GOBLIN_MISS", "HERO_NAME_GOBLIN", isRetired: true),
    ];

    // The short and the long form of one task never follow each other.
    static readonly (int, int)[] twins = [(1, 4), (2, 5), (3, 6), (7, 8)];

    readonly Kind kind;

    internal DailyQuest(Kind kind)
    {
        this.kind = kind;
        // Built anew for each quest, because GiveReward writes the drop position into it; a reward
        // kept in the row would be shared by all quests of that id.
        reward = new UnlockRewardCurrency(CurrencyType.AEON, kind.reward) { uiState = UiState.HUB_ACHIEVEMENTS };
    }

    public int id => kind.id;
    public Deed deed => kind.deed;
    public bool isCandyQuest => deed == Deed.CollectCandy;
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
        // The caller raises the count before it asks, so the first draw sees 1 and is open, and
        // the second sees 2 and takes only goals of 100 or more. Replacing a skipped quest is a
        // draw too and moves this rhythm on.
        var isLong = sim.quests.dailyQuestsAppearedCount % FORCED_QUESTS_FREQUENCY == 0;
        // The list keeps the order of the table. Ids 10 and 23 need no hero, have no twin and
        // reach the long goal, so even a forced draw has at least one of them left.
        return
        [
            .. from kind in kinds
               where !kind.isRetired && (!isLong || kind.goal >= FORCED_QUESTS_MIN_AMOUNT)
                   && (kind.heroId == null || sim.IsHeroUnlocked(kind.heroId)) && IsDifferentQuestThanPreviousOne(kind.id, sim.quests.lastDailyQuest)
               select new DailyQuest(kind),
        ];
    }

    /// <summary>
    /// Each pair is stored once, so it is looked up both ways round. After id 1 neither 1 nor 4 may
    /// come; after id 9 only 9 is barred. A previous id of 0 bars nothing, since no row has it.
    /// </summary>
    public static bool IsDifferentQuestThanPreviousOne(int questId, int previousQuestId) =>
        questId != previousQuestId && !twins.Contains((questId, previousQuestId)) && !twins.Contains((previousQuestId, questId));

    public static double GetTimeBetweenQuests() => TIME_BETWEEN_DAILY_QUESTS;
    /// <summary>
    /// The exponent is held at 0 or above, so index 0 and index 1 both give factor 1. Index 3 gives
    /// 1.15 squared, about 1.32, which turns 80 dust into about 106.
    /// </summary>
    public static double GetRewardAmountModifier(Simulator sim) => Math.Pow(REWARD_GROWTH, Math.Max(sim.rifts.riftDiscoveryIndex - 1, 0));

    public float GetChanceWeight(Simulator sim) => kind.weight;
    /// <summary>
    /// Only the hero's name is passed to the text, not the goal.
    /// </summary>
    public string GetQuestString() =>
        kind.heroNameKey == null ? LM.Get("DAILY_QUEST_" + kind.text) : LM.Get("DAILY_QUEST_" + kind.text, LM.Get(kind.heroNameKey));
    /// <summary>
    /// Uses the factor that GiveReward hands to Give, so the two must change together or the amount
    /// shown and the amount paid drift apart.
    /// </summary>
    public double GetRewardAmount(Simulator sim) => reward.amount * GetRewardAmountModifier(sim);

    public void GiveReward(DropPosition dropPosition, Simulator sim)
    {
        // Give takes no position as an argument, so it has to be on the reward before the call.
        reward.dropPosition = dropPosition;
        reward.Give(sim, sim.activeWorld, GetRewardAmountModifier(sim));
    }

    /// <summary>Counts what the quest asks for, and nothing else.</summary>
    public void Did(Deed done, int count = 1)
    {
        // Other deeds and counts of zero or less change nothing. Id 1 at 995 with 10 more kills
        // stops at its goal of 1000; id 13 counts once, so a cast reported with count 5 adds 1.
        if (done == deed && count > 0) progress = Math.Min(progress + (kind.countsOnce ? 1 : count), goal);
    }
}
