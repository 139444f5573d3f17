/*
 * Builds one game and keeps its root objects, which reach each other through it. The constructor
 * makes the currencies, the worlds and the player's collections and hands each of them the
 * simulator, while the lists of content are still empty. InitCommon then fills in challenges,
 * rings, runes, heroes and unlocks; InitZero calls it for a new game and adds the first heroes,
 * the first ring and the starting clocks. The lookups by id work only on what InitCommon filled
 * in, and they throw for an unknown id instead of returning null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vandrel.Simulation;

/// <summary>The whole state of one game and every operation that the player has on it. Usable after <see cref="InitZero"/> or once a save was read.</summary>
public sealed partial class Simulator
{
    /// <summary>
    /// Two days of 86400 seconds. InitZero sets lastCappedWatchedTime this far back, so
    /// GetNumCappedVideo gets 172800 / 1200 = 144, clamps it to 3, and a new player has a full
    /// stack. It stays full even where the trusted clock is up to 47 hours behind the device's.
    /// </summary>
    const double SECONDS_IN_TWO_DAYS = 172800;
    const int REQUIRED_STAGE_FOR_TIME_CHALLENGE = 120, REQUIRED_STAGE_FOR_RIFT = 700;

    /// <summary>
    /// Each part receives the simulator while the properties assigned further down are still null,
    /// so its constructor may keep the reference but must not read a part that is made later. The
    /// outbox, the random source and both bonuses have initializers and exist before this body
    /// runs.
    /// </summary>
    public Simulator(IHost host, Profile profile)
    {
        this.host = host;
        this.profile = profile;
        tutorial = new TutorialManager(this);
        mythstones = new Currency(CurrencyType.MYTHSTONE, this);
        scraps = new Currency(CurrencyType.SCRAP, this);
        credits = new Currency(CurrencyType.GEM, this);
        tokens = new Currency(CurrencyType.TOKEN, this);
        aeons = new Currency(CurrencyType.AEON, this);
        candies = new Currency(CurrencyType.CANDY, this);
        worldStandard = new World(this, GameMode.STANDARD, universalTotalBonus);
        worldCrusade = new World(this, GameMode.CRUSADE, universalTotalBonus);
        worldRift = new World(this, GameMode.RIFT, universalTotalBonusRift);
        allWorlds = [worldStandard, worldCrusade, worldRift];
        activeWorld = worldStandard;
        badges = new Badges(this);
        trinkets = new TrinketBag(this);
        runes = new RuneBox(this);
        chests = new Chests(this);
        offers = new Offers(this);
        charms = new CharmAlbum(this);
        rifts = new RiftProgress(this);
        quests = new Quests(this);
        achievements = new Achievements(this);
        mines = new Mines(this);
        feasts = new Feasts(this);
        merchant = new Merchant(this);
    }

    public IHost host { get; }
    public Profile profile { get; }
    /// <summary>
    /// Operations leave requests and reports here, such as ShowRewardedVideo or TRINKET_FORGED,
    /// instead of calling the host for them.
    /// </summary>
    public Outbox outbox { get; } = new();
    public GameRandom random { get; } = new();
    public TutorialManager tutorial { get; }

    // ---------------------------------------------------------------- what the player owns and has done, each with its own rules

    public TrinketBag trinkets { get; }
    public RuneBox runes { get; }
    public Chests chests { get; }
    public Offers offers { get; }
    public CharmAlbum charms { get; }
    public RiftProgress rifts { get; }
    public Quests quests { get; }
    public Achievements achievements { get; }
    public Mines mines { get; }
    public Feasts feasts { get; }
    public Merchant merchant { get; }
    public Badges badges { get; }
    public ArtifactsManager artifactsManager { get; } = new();

    /// <summary>The chosen step for upgrading several levels at once.</summary>
    public int artifactMultiUpgradeIndex { get; internal set; }

    // ---------------------------------------------------------------- worlds

    public World worldStandard { get; }
    public World worldCrusade { get; }
    public World worldRift { get; }
    /// <summary>
    /// GetUnlock and the trinket refreshes walk this list, so a world that is missing here is
    /// skipped by them.
    /// </summary>
    public List<World> allWorlds { get; }
    public World activeWorld { get; private set; }
    /// <summary>
    /// The constructor sets activeWorld but not this, so it holds the enum's zero value until a
    /// mode is assigned.
    /// </summary>
    public GameMode currentGameMode { get; private set; }

    /// <summary>It only goes on like one in the background.</summary>
    public bool isActiveWorldPaused { get; internal set; }
    public int frameCount { get; private set; }
    /// <summary>
    /// The standard world and the crusade share this object, while the rift is built on the other
    /// one; a change to one of the two doesn't show in the other.
    /// </summary>
    public UniversalTotalBonus universalTotalBonus { get; } = new();
    public UniversalTotalBonus universalTotalBonusRift { get; } = new();

    /// <summary>Enemies remember their number, so that two of a kind don't move alike.</summary>
    internal int numEnemiesCreated;

    // ---------------------------------------------------------------- content, built anew for each game

    public List<HeroDataBase> allHeroes { get; } = [];
    public List<TotemDataBase> allTotems { get; } = [];
    public List<GearData> allGears { get; } = [];
    public List<SkinData> allSkins { get; } = [];

    // ---------------------------------------------------------------- the player's history

    public DateTime installDate { get; internal set; }

    /// <summary>The last frame that knew the time.</summary>
    public DateTime lastSessionDate { get; internal set; }

    /// <summary>What the save held and this version doesn't know. The next save holds it again.</summary>
    internal SaveData? unknownSaveData;

    // ---------------------------------------------------------------- a new game

    /// <summary>A fresh game.</summary>
    public void InitZero()
    {
        // Has to come before InitCommon, which reads tutorial.first to decide whether the battle
        // is already going on.
        tutorial.Reset();
        profile.stats.Initialize();
        InitCommon();
        // The indices rely on the order in which InitCommon filled the lists: ring 0 is lightning,
        // and heroes 0 and 1 are the first two of the factory. Before InitCommon these lines would
        // throw, since the lists are empty.
        UnlockHero(allHeroes[0].id);
        UnlockHero(allHeroes[1].id);
        UnlockTotem(allTotems[0].id);
        SwitchGameMode(GameMode.STANDARD);
        UpdateUniversalTotalBonus();
        var now = host.deviceNow;
        quests.dailyQuestCollectedTime = now.AddDays(-7);
        chests.lootpackFreeLastOpenTime = now.AddSeconds(-chests.GetFreeLootpackPeriod());
        // One moment is assigned to all four, so these clocks start equally old.
        chests.lootpackFreeLastOpenTimeServer = mines.mineToken.timeCollected = mines.mineScrap.timeCollected = lastCappedWatchedTime =
            now.AddSeconds(-SECONDS_IN_TWO_DAYS);
        offers.lastOfferEndTime = now.AddDays(-7);
        offers.lastRiftOfferEndTime = now.AddDays(-30);
        // Later than any real moment, so the time since then comes out negative. Adding a positive
        // span to it throws.
        rifts.riftRestRewardCollectedTime = DateTime.MaxValue;
        feasts.christmasEventForbidden = true;
    }

    /// <summary>What a fresh game and a saved one have in common. Runs once.</summary>
    internal void InitCommon()
    {
        // Overwrites whatever was there, so a date from a save has to be put in after this call.
        installDate = host.deviceNow;
        // The steps below append to lists that nobody clears, so a second run would double
        // challenges, rings, runes and heroes.
        InitWorlds();
        InitDataTotem();
        InitDataHero();
        new UnlockTable(this).InitDataUnlock();
        achievements.InitAchievements();
        if (tutorial.first != TutorialManager.First.WELCOME) return;
        // The guide shows the battle before anything can be chosen.
        LoadTotem(allTotems[0], worldStandard);
        // Needs the challenge that InitWorlds made current and the ring loaded just before. Games
        // whose tutorial is past WELCOME have returned above and keep their state.
        worldStandard.activeChallenge.state = Challenge.State.ACTION;
    }

    /// <summary>
    /// Both locked modes hang their unlock on the standard world, because progress there opens
    /// them: stage 120 for the crusade, 700 for the rift. The standard world itself has no lock.
    /// </summary>
    void InitWorlds()
    {
        InitWorld(worldStandard, [new ChallengeStandard()], null);
        InitWorld(worldCrusade, TimeChallenges.CreateAll(),
            new Unlock(UnlockIds.UNLOCK_TIME_CHALLENGE, worldStandard, new UnlockReqPrestigeAfterStage(REQUIRED_STAGE_FOR_TIME_CHALLENGE),
                new UnlockRewardGameModeCrusade()));
        InitWorld(worldRift, RiftFactory.CreateAll().Select(rift => new ChallengeRift(rift)),
            new Unlock(UnlockIds.UNLOCK_RIFT, worldStandard, new UnlockReqPrestigeAfterStage(REQUIRED_STAGE_FOR_RIFT), new UnlockRewardGameModeRift()));
    }

    /// <summary>
    /// AddRange runs a lazy sequence once, and the loop then walks the stored list, so the
    /// challenges initialised are the very ones the world keeps. The list must not be empty, as its
    /// first challenge becomes the starting one.
    /// </summary>
    static void InitWorld(World world, IEnumerable<Challenge> challenges, Unlock? unlockMode)
    {
        world.allChallenges.AddRange(challenges);
        foreach (var challenge in world.allChallenges) challenge.Init(world);
        world.Init(world.allChallenges[0], unlockMode);
    }

    void InitDataTotem()
    {
        // This order is a contract: CreateAll below takes the rings by position, and as they share
        // one type the compiler wouldn't notice a swap that gives fire runes to the ice ring.
        allTotems.AddRange([new TotemDataBaseLightning { damage = 3 }, new TotemDataBaseFire { damage = 12 }, new TotemDataBaseIce { damage = 10 },
            new TotemDataBaseEarth { damage = 80 }]);
        foreach (var totem in allTotems)
        {
            (totem.critChance, totem.critFactor) = (0.05f, 2);
            // Each ring needs its list, even an empty one, because RuneBox indexes the dictionary
            // without asking whether the key is there.
            runes.wornRunes[totem.id] = [];
        }
        runes.allRunes.AddRange(Runes.CreateAll(allTotems[0], allTotems[1], allTotems[2], allTotems[3]));
    }

    void InitDataHero()
    {
        allHeroes.AddRange(HeroFactory.CreateAll(allGears));
        foreach (var hero in allHeroes) HeroSkins.FillAllSkins(hero, this);
    }

    // ---------------------------------------------------------------- finding things by their ids

    public Unlock GetUnlock(uint id) => allWorlds.SelectMany(world => world.unlocks).Concat(oldUnlocks).FirstOrDefault(unlock => unlock.id == id)
        ?? throw new NotImplementedException($"No unlock {id}");

    /// <summary>
    /// Like the lookups below, it searches from the start on each call and takes the first match,
    /// so ids have to be unique within their list.
    /// </summary>
    public GearData GetGearData(string id) => allGears.Find(gear => gear.GetId() == id) ?? Missing<GearData>("Gear", id);
    public SkinData GetSkinData(int id) => allSkins.Find(skin => skin.id == id) ?? Missing<SkinData>("Skin", id);
    public TotemDataBase GetTotemDataBase(string id) => allTotems.Find(totem => totem.id == id) ?? Missing<TotemDataBase>("Ring", id);
    public HeroDataBase GetHeroDataBase(string heroId) => allHeroes.Find(hero => hero.id == heroId) ?? Missing<HeroDataBase>("Hero", heroId);
    public SkinData GetHeroEvolveSkin(string heroId, int evolveLevel) => GetSkinData(HeroSkins.GetEvolveSkinKey(heroId, evolveLevel));

    /// <summary>
    /// The return type lets it stand to the right of ??, and the attribute tells the compiler's
    /// null analysis that nothing comes back. RuneBox uses it as well.
    /// </summary>
    [DoesNotReturn]
    internal static T Missing<T>(string kind, object id) => throw new KeyNotFoundException($"{kind} with id : {id} is not found");
}
