/*
 * Holds the state of one mode's battle and the steps that begin, end and refresh a run. The
 * constructor builds what lasts across runs, such as gold, level tables and merchant stock; Init
 * then attaches the challenge, and Setup puts a totem and heroes on the field and reports them to
 * the challenge. ResetPrestige empties the field again, so a team needs a new Setup. Milestones,
 * loading and resets work through activeChallenge, which starts as null, so Init has to come
 * before them.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>
/// The member names double as ids through GetIdFromMode, so renaming one changes its id. SOLO has
/// no level table, and constructing a World with it throws.
/// </summary>
public enum GameMode { STANDARD, SOLO, CRUSADE, RIFT }

/// <summary>The battle of one game mode: its units, everything that flies or lies around, its gold and its boosts.</summary>
public sealed partial class World
{
    public enum AdDragonState { NONEXISTANCE, IDLE, WAIT_UI, ACTIVATE, ESCAPE }

    /// <summary>
    /// Indexed by the slot a hero joins in, so the fifth hero of an adventure begins at level 4.
    /// Crusades and rifts don't use it.
    /// </summary>
    public static readonly int[] ADVENTURE_INTIAL_HERO_LEVELS = [0, 1, 2, 3, 4];
    public const float RIFT_REVIVE_TIME = 60;
    public const float POWERUP_DURATION_MAX = 600.99f;
    public const float WORLD_MAX_DROP_HEIGHT = 0.28f;
    public static readonly Vector3 ENEMY_CENTER = new(0.5f, 0, 0);

    /// <summary>
    /// Indexed by how many heroes the team already has: the first costs 50, the third 100,000. The
    /// infinite last entry answers for a full team of five, where the index would otherwise run off
    /// the end.
    /// </summary>
    static readonly double[] newHeroCosts = [50, 5_000, 100_000, 20_000_000, 1_000_000_000, double.PositiveInfinity];

    /// <summary>
    /// In order of joining, since LoadNewHero uses the team size as the index.
    /// </summary>
    static readonly Vector2[] heroSlots = [new(-0.65f, -0.15f), new(-0.4f, 0.1f), new(-0.4f, -0.41f), new(-0.735f, -0.55f), new(-0.735f, 0.25f)];

    /// <summary>By the size of the wave.</summary>
    static readonly Vector2[][] enemySlots =
    [
        [new(0.43f, -0.15f)],
        [new(0.4f, 0.1f), new(0.4f, -0.41f)],
        [new(0.65f, -0.15f), new(0.4f, 0.1f), new(0.4f, -0.4f)],
        [new(0.4f, 0.1f), new(0.4f, -0.4f), new(0.735f, -0.55f), new(0.735f, 0.25f)],
        [new(0.65f, -0.15f), new(0.4f, 0.1f), new(0.4f, -0.4f), new(0.735f, -0.55f), new(0.735f, 0.25f)],
        [new(0.5f, 0.2f), new(0.5f, -0.5f), new(0.72f, -0.03f), new(0.72f, -0.27f), new(0.28f, -0.03f), new(0.28f, -0.27f)],
    ];

    /// <summary>
    /// Worked out once per world, with the horizontal shift already added; changing the slots later
    /// would have no effect on it.
    /// </summary>
    public Vector3[] heroPoses { get; } = Place(heroSlots, AspectRatioOffset.HERO_X);
    /// <summary>
    /// The row at index n - 1 holds the n places of a wave of n: enemyPoses[2] has three. Waves of
    /// more than six have no row.
    /// </summary>
    public Vector3[][] enemyPoses { get; } = [.. enemySlots.Select(slots => Place(slots, AspectRatioOffset.ENEMY_X))];

    public Simulator currentSim { get; }
    public GameRandom random => currentSim.random;
    public GameMode gameMode { get; }

    public Currency gold { get; }
    public double offlineGold { get; internal set; }

    /// <summary>Progress at the start of each level. Later levels are further apart.</summary>
    public int[] heroLevelJumps { get; }
    /// <summary>
    /// Built from the STANDARD steps in whatever mode the world is, unlike the heroes' table.
    /// </summary>
    public int[] totemLevelJumps { get; }

    public List<Challenge> allChallenges { get; } = [];
    public List<Challenge> cursedChallenges { get; } = [];
    public Challenge activeChallenge { get; internal set; } = null!;

    public Totem? totem { get; internal set; }
    public List<Hero> heroes { get; } = [];
    public List<Projectile> projectiles { get; } = [];
    public List<Drop> drops { get; } = [];
    public List<TreasureDrop> treasureDrops { get; } = [];
    public List<CurrencyDragon> currencyDragons { get; } = [];
    public List<SwarmDragon> swarmDragons { get; } = [];
    public List<Stampede> stampedes { get; } = [];
    public List<SupportAnimal> supportAnimals { get; } = [];
    internal readonly List<FutureDamage> futureDamages = [];

    public Queue<GlobalPastDamage> pastDamages { get; } = [];
    public Queue<GlobalPastHeal> pastHeals { get; } = [];
    public List<VisualEffect> visualEffects { get; } = [];
    public List<VisualLinedEffect> visualLinedEffects { get; } = [];
    public List<SoundEvent> sounds { get; } = [];

    public UniversalTotalBonus universalBonus { get; }
    public BuffTotalWorldEffect buffTotalEffect { get; } = new();
    public float blackCurtainRatio { get; internal set; }

    public int maxStageReached { get; internal set; }
    public int maxHeroLevelReached { get; internal set; }
    public List<Unlock> unlocks { get; } = [];
    public Unlock? unlockMode { get; internal set; }
    public List<MerchantItem> merchantItems { get; }
    public List<MerchantItem> eventMerchantItems { get; }
    internal readonly List<MerchantItem> merchantItemsToEvaluate = [];
    internal float lastUsedMerchantItemDuration;

    /// <summary>Skill points that milestones gave in this run.</summary>
    public int givenSkillPoints { get; internal set; }

    /// <summary>Battle time; drives the background.</summary>
    public float timeSinceStartup { get; internal set; }

    public bool shouldSave { get; internal set; }
    public bool shouldSoftSave { get; internal set; }
    public bool doTransition { get; internal set; }
    public bool isTransitioning { get; internal set; }
    public bool isCompleted { get; internal set; }
    public int offlineWaveProgression { get; internal set; }

    /// <summary>How many stages the last fast one skipped, for the announcement; -1 for none.</summary>
    public int skippedStageNo { get; internal set; } = -1;

    /// <summary>False keeps the adventure where it is while the player is away.</summary>
    public bool canProgressStage { get; internal set; } = true;
    internal bool raidChestDisabled, autoUpgradeDisabled, autoUpgradeMilestones;

    /// <summary>Skill points are spent as soon as there are any.</summary>
    public bool autoSkillDistribute { get; internal set; }
    internal bool canDropCandies, canDropChestCandies, hasValidCandyQuest;

    public World(Simulator sim, GameMode gameMode, UniversalTotalBonus universalBonus)
    {
        currentSim = sim;
        this.gameMode = gameMode;
        this.universalBonus = universalBonus;
        gold = new Currency(CurrencyType.GOLD, sim);
        heroLevelJumps = GetLevelJumps(HeroDataBase.LEVEL_XPS, gameMode);
        totemLevelJumps = GetLevelJumps(TotemDataBase.LEVEL_XPS, GameMode.STANDARD);
        (merchantItems, eventMerchantItems) = MerchantItem.CreateStock(gameMode);
        // Holds the same objects as the two stock lists, not copies, and so has to be built after
        // both of them.
        boosts = [.. merchantItems.Concat(eventMerchantItems).OfType<MerchantBoost>()];
        adDragonReqMaxStage = gameMode == GameMode.STANDARD ? 5 : 0;
        buffTotalEffect.Init();
    }

    /// <summary>Makes a challenge the first of this world's life.</summary>
    internal void Init(Challenge newActiveChallenge, Unlock? unlockMode)
    {
        this.unlockMode = unlockMode;
        activeChallenge = newActiveChallenge;
        // Reset runs once the challenge is already the active one, so code it reaches finds it
        // through activeChallenge.
        activeChallenge.Reset();
    }

    static Vector3[] Place(Vector2[] slots, float shift) => [.. slots.Select(slot => new Vector3(slot.X + shift, slot.Y, 0))];

    /// <summary>
    /// Builds a running total, so each entry is at least 5 above the one before unless an xp value
    /// is negative. Entry 0 stays 0, entry 1 is levelXps[0] + 5, and from 2 on each adds its step,
    /// 5 and its own xp. The loop reads up to index LEVEL_CAP, so levelXps needs LEVEL_CAP + 1
    /// values.
    /// </summary>
    static int[] GetLevelJumps(int[] levelXps, GameMode gameMode)
    {
        var jumps = new int[Hero.LEVEL_CAP + 1];
        jumps[1] = levelXps[0] + 5;
        for (var k = 2; k < jumps.Length; k++)
            jumps[k] = jumps[k - 1] + Step(k) + 5 + levelXps[k];
        return jumps;

        // The cast cuts off the fraction. At k = 9 the step is 1 in STANDARD (9 to the power 0.2
        // is about 1.55), 9 in CRUSADE and 3 in RIFT.
        int Step(int k) => gameMode switch
        {
            GameMode.STANDARD => (int)MathF.Pow(k, 0.2f),
            GameMode.CRUSADE => k,
            GameMode.RIFT => (int)MathF.Sqrt(k),
            _ => throw new NotImplementedException($"No level table for {gameMode}"),
        };
    }

    // ---------------------------------------------------------------- a run begins

    public void Setup(TotemDataBase? totem, List<Rune> wornRunes, IReadOnlyList<HeroDataBase> heroesData, List<Gear> gears)
    {
        // A null totem leaves the field as it was; after ResetPrestige that is null too.
        if (totem != null) LoadTotem(totem, wornRunes);
        // The order of heroesData matters: it decides places and, in an adventure, starting
        // levels.
        foreach (var hero in heroesData) LoadNewHero(hero, gears, false);
        // Comes after loading, so that the challenge finds totem and heroes in place.
        activeChallenge.OnSetupComplete(totem, wornRunes, heroesData, gears);
        isTransitioning = false;
        shouldSave = true;
    }

    public void LoadTotem(TotemDataBase dataBase, List<Rune> wornRunes)
    {
        totem = Totem.CreateTotem(dataBase, totemLevelJumps, 0, 0, this);
        totem.RefreshRunes(wornRunes);
        // In a rift the totem starts at the same level as the heroes, and is refreshed once more
        // because its level changed after the runes were set.
        if (gameMode != GameMode.RIFT) return;
        totem.level = GetRift().heroStartLevel;
        totem.Refresh();
    }

    /// <summary>
    /// Adds a hero to the next free slot. It takes no gold and doesn't check for room: the caller
    /// has to, because with five heroes present the index 5 lies outside heroPoses.
    /// </summary>
    public void LoadNewHero(HeroDataBase newBoughtHero, List<Gear> gears, bool applyRandomSkinIfNecessary)
    {
        // Read before the hero is added, so the count is the index of the new place.
        var slot = heroes.Count;
        var hero = new Hero(newBoughtHero, heroLevelJumps, 0, 0, this, gears);
        // Gives a late hero the points that milestones have granted so far. The block below adds
        // to this number, so the order counts.
        hero.SetNumUnspentSkillPoints(activeChallenge.totalGainedUpgrades.skillPointsAdd);
        if (gameMode != GameMode.CRUSADE)
        {
            var level = gameMode == GameMode.RIFT ? GetRift().heroStartLevel : ADVENTURE_INTIAL_HERO_LEVELS[slot];
            hero.level = level;
            // A rift gives one point more than the level. With 2 points from milestones, a hero at
            // level 3 has 6 points in a rift and 5 in an adventure.
            hero.IncrementNumUnspentSkillPoints(gameMode == GameMode.RIFT ? level + 1 : level);
            hero.Refresh();
        }
        hero.pos = heroPoses[slot];
        // The new hero isn't in the list yet, so the first of a kind gets -1, the second 0 and the
        // third 1.
        hero.SetDuplicateIndex(heroes.Count(other => other.GetId() == hero.GetId()) - 1);
        // The skin is written to the shared HeroDataBase, not to this hero, so whoever else reads
        // that entry sees it too.
        if (applyRandomSkinIfNecessary && newBoughtHero.randomSkinsEnabled)
            newBoughtHero.equippedSkin = random.GetRandomListElement(currentSim.GetHeroBoughtSkins(newBoughtHero.id));
        heroes.Add(hero);
    }

    /// <summary>
    /// Throws unless the active challenge is a rift, so LoadTotem and LoadNewHero look at gameMode
    /// first.
    /// </summary>
    internal ChallengeRift GetRift() => activeChallenge as ChallengeRift ?? throw new InvalidOperationException("rift challenge not found");

    // ---------------------------------------------------------------- a run ends

    public void ResetPrestige()
    {
        // Gems and the like may still be on their way from the shop. Gold ends with the run.
        for (var i = 0; i < drops.Count; i++)
            if (drops[i] is DropCurrency { currencyType: not CurrencyType.GOLD } drop) drop.Apply(this);
        // What wasn't applied above, gold included, is lost here.
        drops.Clear();
        isRainingGlory = isRainingDuck = doTransition = isTransitioning = false;
        // Only a standard challenge goes back to the first of allChallenges, which must not be
        // empty. Other kinds stay active and are not reset here, only prestiged below.
        if (activeChallenge is ChallengeStandard)
        {
            activeChallenge = allChallenges[0];
            activeChallenge.Reset();
        }
        offlineGold = 0;
        givenSkillPoints = 0;
        gold.InitZero();
        ResetMerchantItems();
        // Reaches the challenge chosen above, while heroes and totem are still there; they go only
        // afterwards.
        activeChallenge.Prestige();
        heroes.Clear();
        totem = null;
        projectiles.Clear();
        ClearCreatures();
        currencyDragons.Clear();
    }

    /// <summary>
    /// Leaves currencyDragons alone, so a caller who wants those gone clears them too, as
    /// ResetPrestige does.
    /// </summary>
    void ClearCreatures()
    {
        treasureDrops.Clear();
        swarmDragons.Clear();
        stampedes.Clear();
        supportAnimals.Clear();
    }

    // ---------------------------------------------------------------- what outlives a run has changed

    public void OnUniversalBonusChanged()
    {
        foreach (var item in merchantItems) item.numMaxAdd = item.GetCountAdd(universalBonus);
        // The count is passed by value, so it survives when the totals are emptied on the way.
        RefreshChallengeUpgrades(activeChallenge.totalGainedUpgrades.numBought);
    }

    /// <summary>Works out all milestones again from how many were bought.</summary>
    public void RefreshChallengeUpgrades(int numBought)
    {
        // The totals are refilled in place, so a reference to them stays valid. Starting again
        // from Init keeps milestones from being added twice.
        var totals = activeChallenge.totalGainedUpgrades;
        totals.Init();
        for (var i = 0; i < numBought && i < activeChallenge.allUpgrades.Count; i++) activeChallenge.allUpgrades[i].Apply(this, totals);
        // Set last, so neither Init nor Apply decides it. It keeps the number asked for even
        // beyond the list: 7 bought of 5 upgrades applies five and stores 7.
        totals.numBought = numBought;
    }

    public void OnGearsChanged()
    {
        foreach (var hero in heroes) hero.OnGearsChanged();
    }

    // ---------------------------------------------------------------- small questions

    public static int GetRequiredXpToLevelHero(int level) => HeroDataBase.LEVEL_XPS[level];
    public static int GetRequiredXpToLevelRing(int level) => TotemDataBase.LEVEL_XPS[level];

    public double GetNewHeroCost() => newHeroCosts[heroes.Count];
    public bool CanAffordNewHero() => gold.CanAfford(GetNewHeroCost());

    public bool DoesActiveChallengeAllowRepeatedHeroes() => activeChallenge.AreRepeatedHeroesAllowed();
    /// <summary>
    /// False only while there is an unlock that hasn't been collected; a mode without one is open.
    /// </summary>
    public bool IsModeUnlocked() => unlockMode is not { isCollected: false };
    public string GetId() => GetIdFromMode(gameMode);
    public static string GetIdFromMode(GameMode mode) => Enum.IsDefined(mode) ? mode.ToString() : throw new NotImplementedException($"No mode {mode}");

    public void AddSoundEvent(SoundEvent e) => sounds.Add(e);

    /// <param name="by">Its owner, who may silence it; "" for nobody.</param>
    internal void Play(string by, Sound sound) => AddSoundEvent(new SoundEventSound(by, sound));

    /// <summary>Whatever the picture shows, only forest effects ever count.</summary>
    public bool IsEnvironmentForest() => true;

    /// <summary>
    /// Closing the transition window lowers only isTransitioning; doTransition has to be cleared
    /// separately, as ResetPrestige does.
    /// </summary>
    public void OnEnvironmentIsToChange() => doTransition = isTransitioning = true;

    public void OnEnvironmentTransitionUiWindowClosed()
    {
        // Dead enemies get a very large time in their state, as if they had died long ago; the
        // living keep theirs.
        foreach (var enemy in activeChallenge.enemies)
            if (!enemy.IsAlive()) enemy.inStateTimeCounter = 99999;
        isTransitioning = false;
        if (GetSpeakingHero() is { } hero) Say(hero, hero.GetData().GetDataBase().soundVoEnvChange);
    }

    /// <summary>A beast doesn't speak.</summary>
    internal Hero? GetSpeakingHero() => GetRandomAliveHero() is { } hero && !(hero.GetId() == HeroIds.DRUID && hero.IsUsingTempWeapon()) ? hero : null;

    internal void Say(Hero hero, Sound voice) => AddSoundEvent(new SoundEventSound(SoundType.GAMEPLAY, hero.GetId(), true, 0, voice));

    public void RefreshTrinketEffects()
    {
        foreach (var hero in heroes) hero.RefreshPermanentBuffs();
    }

    /// <returns>Whether the hero is in this team.</returns>
    public bool RefreshTrinketEffects(HeroDataBase data)
    {
        var hero = heroes.Find(hero => hero.GetData().GetDataBase() == data);
        hero?.RefreshPermanentBuffs();
        return hero != null;
    }

    public void TryCollectOfflineEarnings()
    {
        // Has to run before the line below sets the amount to zero; that reset keeps a second call
        // from paying the same gold again.
        RainGold(offlineGold);
        offlineGold = offlineWaveProgression = 0;
    }

    // ---------------------------------------------------------------- what the player earned here, until the game takes it

    internal double earnedMythstone, earnedCredit, earnedToken, earnedScrap, earnedAeon, earnedCandy, earnedCandyCapped, earnedRiftPoints;
    internal int earnedTrinketBoxes;
    internal Unlock? earnedUnlock;

    /// <summary>
    /// Hands an amount over exactly once by emptying the field it reads: with 12 earned, the first
    /// call returns 12 and leaves 0, and the next returns 0.
    /// </summary>
    internal static T Take<T>(ref T earned) where T : struct
    {
        var amount = earned;
        earned = default;
        return amount;
    }

    // ---------------------------------------------------------------- the ring, for the screens

    public double GetTotemUpgradeCost() => totem?.GetUpgradeCost(true) ?? -1;
    public bool CanAffordTotemUpgrade() => gold.CanAfford(GetTotemUpgradeCost());
}
