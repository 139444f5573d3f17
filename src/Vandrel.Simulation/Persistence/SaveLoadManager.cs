/*
 * Maps enums, currencies, trinket requirements, achievements and tutorial steps to the numbers
 * used in saves, and back. Writing derives a number from an enum value or from a position in one
 * of the lists here; reading goes through the same lists, so both directions agree. Reordering a
 * list or inserting into it would therefore change the meaning of existing saves, and new entries
 * belong at the end. Most unknown numbers throw NotImplementedException, but languages fall back
 * to English and trinket requirements to null. The static fields build on each other and are
 * initialized from top to bottom.
 */
using static Vandrel.Simulation.TutorialManager;

namespace Vandrel.Simulation;

/// <summary>How saves write down kinds and states: by numbers of their own, which never change. Mostly 0 is none.</summary>
public static partial class SaveLoadManager
{
    // ---------------------------------------------------------------- states

    public static int ConvertLanguage(Language? language) => (int?)language + 1 ?? 0;
    /// <summary>
    /// Shifted by one, so the mode with value 0 is written as 1 and a code of 0 stands for no mode
    /// at all.
    /// </summary>
    public static int ConvertGameMode(GameMode mode) => (int)mode + 1;
    public static int ConvertChallengeState(Challenge.State state) => (int)state + 1;
    public static int ConvertCharmSortType(CharmSortType type) => (int)type;
    public static int ConvertTrinketSortType(TrinketSortType type) => (int)type;

    /// <summary>Null if none was ever chosen. English takes the place of one that this version doesn't speak.</summary>
    public static Language? ConvertLanguage(int code) => code == 0 ? null : Enum.IsDefined((Language)(code - 1)) ? (Language)(code - 1) : Language.EN;
    /// <summary>
    /// The argument first undoes the shift made on writing. Code 0 becomes index -1 and throws.
    /// </summary>
    public static GameMode ConvertGameMode(int code) => Get<GameMode>(code, first: 1);
    public static Challenge.State ConvertChallengeState(int code) => Get<Challenge.State>(code, first: 1);
    public static CharmSortType ConvertCharmSortType(int code) => Get<CharmSortType>(code);
    public static TrinketSortType ConvertTrinketSortType(int code) => Get<TrinketSortType>(code);

    /// <summary>
    /// Enum.GetValues sorts by value, so a position equals the enum's number only while the members
    /// count up from 0 without gaps or duplicates. Keep that in mind when adding members.
    /// </summary>
    static T Get<T>(int code, int first = 0) where T : struct, Enum => Get(Enum.GetValues<T>(), code - first);

    /// <summary>
    /// The index in the message is the shifted one: with eight currencies, code 9 is reported as
    /// CurrencyType 8.
    /// </summary>
    static T Get<T>(IReadOnlyList<T> kinds, int index) =>
        index >= 0 && index < kinds.Count ? kinds[index] : throw new NotImplementedException($"There is no {typeof(T).Name} {index}");

    // ---------------------------------------------------------------- kinds; the first of each list has number 1

    static readonly CurrencyType[] currencies =
    [
        CurrencyType.GEM, CurrencyType.GOLD, CurrencyType.MYTHSTONE, CurrencyType.SCRAP,
        CurrencyType.TOKEN, CurrencyType.CANDY, CurrencyType.AEON, CurrencyType.TRINKET_BOX,
    ];

    /// <summary>
    /// Factories rather than instances, so that every trinket read gets a requirement object of its
    /// own.
    /// </summary>
    static readonly Func<TrinketUpgradeReq>[] trinketUpgradeReqs =
    [
        () => new TrinketUpgradeReqKill(), () => new TrinketUpgradeReqAttack(), () => new TrinketUpgradeReqCastSpell(),
        () => new TrinketUpgradeReqTakeDamage(), () => new TrinketUpgradeReqUpgrade(), () => new TrinketUpgradeReqDie(),
        () => new TrinketUpgradeReqEpicBoss(), () => new TrinketUpgradeReqCritAttack(), () => new TrinketUpgradeReqStage(),
    ];

    /// <summary>
    /// Taken from the factories, so the types can't get out of step with them. It has to stay below
    /// that array, which would still be null otherwise.
    /// </summary>
    static readonly List<Type> trinketUpgradeReqTypes = [.. trinketUpgradeReqs.Select(create => create().GetType())];

    /// <summary>
    /// IndexOf gives -1 for a type that isn't listed, which is written as 0. Reading 0 back throws.
    /// </summary>
    public static int ConvertCurrencyType(CurrencyType type) => Array.IndexOf(currencies, type) + 1;
    public static CurrencyType ConvertCurrencyType(int code) => Get(currencies, code - 1);

    /// <summary>-1 for none.</summary>
    public static int ConverTrinketUpgradeReq(TrinketUpgradeReq? req) => req == null ? -1 : trinketUpgradeReqTypes.IndexOf(req.GetType()) + 1;
    /// <summary>
    /// Anything outside the list, such as -1, 0 or 10, means no requirement and doesn't throw.
    /// </summary>
    public static TrinketUpgradeReq? ConvertTrinketUpgradeReq(int code) =>
        code >= 1 && code <= trinketUpgradeReqs.Length ? trinketUpgradeReqs[code - 1]() : null;

    public static int ConvertDailyQuest(DailyQuest? quest) => quest?.id ?? 0;
    public static DailyQuest? ConvertDailyQuest(int code) => DailyQuest.Create(code);

    // ---------------------------------------------------------------- achievements

    // Room for six tiers in each chain. 43 and 49 were never given away.
    static int GetFirstAchievement(int chain) => 6 * chain + (chain < 7 ? 1 : 2);

    /// <summary>
    /// Chain 0 starts at 1, chain 6 at 37 and chain 7 at 44, which skips 43. The order of the
    /// chains is part of the save format. A seventh tier in chain 0 would get 7, the first number
    /// of chain 1, and the reverse table below would throw on the duplicate.
    /// </summary>
    static readonly Dictionary<string, int> achievements = new(
        from chain in PlayerStats.achievements.Index()
        from tier in Enumerable.Range(0, chain.Item.targets.Length)
        select KeyValuePair.Create(chain.Item.GetId(tier), GetFirstAchievement(chain.Index) + tier));

    static readonly Dictionary<int, string> achievementIds = achievements.ToDictionary(row => row.Value, row => row.Key);

    public static int ConvertAchievementId(string id) => achievements[id];
    public static string ConvertAchievementId(int code) =>
        achievementIds.GetValueOrDefault(code) ?? throw new NotImplementedException($"There is no achievement {code}");

    // ---------------------------------------------------------------- the guide's tracks

    /// <summary>Older tracks begin at 1, and some were rearranged since.</summary>
    public static int ConvertTutState(Enum state) => state switch
    {
        ShopTab.LOOTPACK_OPENED => 5,
        ShopTab.GO_TO_GEARS => 4,
        ChristmasTreeEventUnlocked.FIN => 7,
        First or HubTab or ModeTab or ArtifactsTab or ShopTab or Prestige or SkillScreen or FightBossButton or GearScreen or RuneScreen =>
            Convert.ToInt32(state) + 1,
        _ => Convert.ToInt32(state),
    };

    /// <summary>
    /// The default value only tells which track is meant; its own step plays no part.
    /// </summary>
    public static T ConvertTutState<T>(int code) where T : struct, Enum => (T)ConvertTutState(default(T), code);

    /// <param name="track">Any step of it.</param>
    public static Enum ConvertTutState(Enum track, int code)
    {
        // Steps that are gone, or that only the running battle leads on from.
        code = (track, code) switch
        {
            (First, 2 or 3) => 1,
            (First, 12 or 13) => 11,
            (First, 19) => 18,
            (ArtifactsTab, 7) => 6,
            (GearScreen, 0) => 1,
            (TrinketHeroTab, 5 or 6) => 4,
            _ => code,
        };
        // Searches by converting each step forward, so the exceptions in the writing direction
        // need no second list here. If two steps had the same code, the one with the lower value
        // would win.
        foreach (Enum state in Enum.GetValues(track.GetType()))
            if (ConvertTutState(state) == code) return state;
        throw new NotImplementedException($"The track {track.GetType().Name} has no step {code}");
    }
}
