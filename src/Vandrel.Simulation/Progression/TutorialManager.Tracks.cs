/*
 * Holds the steps of the guide's tracks and one table that treats them alike. Each enum lists its
 * steps in the order in which they are compared, a property holds where the track stands, and the
 * tracks table ties both to a field of the save. Loading and SetAll walk that table instead of
 * naming tracks, so a new track needs an enum that ends with FIN, a property and a row; without
 * the row it is neither loaded nor reset.
 */
using static Vandrel.Simulation.UiState;

namespace Vandrel.Simulation;

/// <summary>The steps of each track. A track that hasn't started stands at 0, a finished one at FIN.</summary>
public sealed partial class TutorialManager
{
    /// <summary>
    /// There is no BEFORE_BEGIN here: 0 is WELCOME, so a new game is already in this track, and its
    /// row has to call it speaking at each step but FIN. The order counts, as UpdateMissions asks
    /// for a step beyond RING_CLAIMED.
    /// </summary>
    public enum First
    {
        WELCOME, RING_OFFER, RING_CLAIMED, FIGHT_RING, HEROES_TAB_UNLOCK, RING_UPGRADE, RING_UPGRADE_DONE, FIGHT_RING_2,
        HERO_AVAILABLE, HERO_BUY_BUTTON, FIGHT_HERO, FIGHT_HERO_BOSS_WAIT, ULTIMATE_SELECT, FIGHT_HERO_BOSS_DIE, FIGHT_HERO_2,
        HERO_UPGRADE_AVAILABLE, HERO_UPGRADE_TAB, FIN,
    }

    /// <summary>
    /// In this enum and those below, 0 must stay BEFORE_BEGIN, because the starts table compares
    /// with 0 and Track builds its start from it. FIN must stay the greatest, since GoOn compares
    /// steps by value.
    /// </summary>
    public enum HubTab { BEFORE_BEGIN, FIN }
    public enum ModeTab { BEFORE_BEGIN, UNLOCKED, IN_TAB, FIN }
    public enum ArtifactsTab { BEFORE_BEGIN, UNLOCKED, IN_TAB, CRAFTING_ARTIFACT, SELECT_ARTIFACT, FIN }
    public enum ShopTab { BEFORE_BEGIN, UNLOCKED, IN_TAB, LOOTPACK_OPENED, GO_TO_GEARS, FIN }
    public enum Prestige { BEFORE_BEGIN, UNLOCKED, IN_TAB, FIN }
    public enum SkillScreen { BEFORE_BEGIN, UNLOCKED, FIN }
    /// <summary>
    /// WAIT and SHOW_BUTTON can alternate: UpdateFightBossButton goes back from the second to the
    /// first.
    /// </summary>
    public enum FightBossButton { BEFORE_BEGIN, WAIT, SHOW_BUTTON, FIN }
    public enum GearScreen { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum RuneScreen { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum RingPrestigeReminder { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum HeroPrestigeReminder { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum MythicalArtifactsTab { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum TrinketShop { BEFORE_BEGIN, UNLOCKED, FIN }
    /// <summary>
    /// Its row sets learnt to EQUIP, which is 2: a save at EFFECTS, 3, loads as FIN, and one at
    /// UNLOCKED, 1, as BEFORE_BEGIN.
    /// </summary>
    public enum TrinketHeroTab { BEFORE_BEGIN, UNLOCKED, EQUIP, EFFECTS, FIN }
    public enum MineUnlock { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum DailyUnlock { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum DailyComplete { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum RiftsUnlock { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum RiftEffects { BEFORE_BEGIN, IN_TAB, FIN }
    /// <summary>
    /// Reaching the hub while this runs puts it back to BEFORE_BEGIN, and the next time charms are
    /// to be chosen in a rift it starts again.
    /// </summary>
    public enum FirstCharm { BEFORE_BEGIN, WARNING, WAIT_SELECT, SHOW_COLLECTION, EXPLAIN_EFFECTS, EXPLAIN_TRIGGER, FIN }
    public enum CharmHub { BEFORE_BEGIN, OPEN_COLLECTION, MESSAGE_1, MESSAGE_2, FIN }
    public enum FirstCharmPack { BEFORE_BEGIN, OPEN_SHOP, WAIT_TO_OPEN, OPEN_PACK, FIN }
    public enum CharmLevelUp { BEFORE_BEGIN, EXIT_SHOP, OPEN_COLLECTION, SELECT_CHARM, EXPLAIN_LEVELUP, FIN }
    public enum AeonDust { BEFORE_BEGIN, COLLECT, FIN }
    public enum RepeatRifts { BEFORE_BEGIN, UNLOCK, SELECT, WAIT_CLOSE_SELECT, FINAL_TEXT, FIN }
    public enum AllRiftsFinished { BEFORE_BEGIN, MESSAGE, FIN }
    public enum FlashOffersUnlocked { BEFORE_BEGIN, OPEN_SHOP, SHOW_MESSAGE, FIN }
    public enum CursedGates { BEFORE_BEGIN, OPEN_SELECT_GATE_PANEL, OPEN_CURSES_TAB, FIN }
    public enum MissionsFinished { BEFORE_BEGIN, MESSAGE, FIN }
    public enum TrinketSmithingUnlocked { BEFORE_BEGIN, GO_TO_HUB, OPEN_TRINKETS_SCREEN, SELECT_SMITHING_TAB, FIN }
    public enum TrinketRecycleUnlocked { BEFORE_BEGIN, MESSAGE, FIN }
    public enum ChristmasTreeEventUnlocked { BEFORE_BEGIN, OPEN_POPUP, WAIT_ANIM, MESSAGE_1, MESSAGE_2, OPEN_SHOP_TAB, FIN }

    /// <summary>
    /// Resumes where it was saved, but when no conversion is due CheckTutorialState lifts steps 1
    /// to 3 to GIVE_MYTHSTONES, 4. A new step must respect that border: what is put before it is
    /// skipped on loading.
    /// </summary>
    public enum ArtifactOverhaul
    {
        BEFORE_BEGIN, WELCOME, WAIT_GIVE_NEW_ARTIFACTS, WAIT_POSITIONING_ARTIFACTS, GIVE_MYTHSTONES, WAIT_DROPS, SELECT_ARTIFACT,
        FIN,
    }

    /// <summary>
    /// Setting one of these properties moves the track and does nothing else; the voice or the
    /// request for a screen that goes with a step has to be added by whoever sets it.
    /// </summary>
    public HubTab hubTab { get; internal set; }
    public ModeTab modeTab { get; internal set; }
    public ArtifactsTab artifactsTab { get; internal set; }
    public ShopTab shopTab { get; internal set; }
    public Prestige prestige { get; internal set; }
    public SkillScreen skillScreen { get; internal set; }
    /// <summary>
    /// Has no row in the starts table, nor have hubTab, modeTab, allRiftsFinished and
    /// missionsFinished, so UpdateTutorialStateChecks doesn't begin them.
    /// </summary>
    public FightBossButton fightBossButton { get; internal set; }
    public GearScreen gearScreen { get; internal set; }
    public RuneScreen runeScreen { get; internal set; }
    public RingPrestigeReminder ringPrestigeReminder { get; internal set; }
    public HeroPrestigeReminder heroPrestigeReminder { get; internal set; }
    public MythicalArtifactsTab mythicalArtifactsTab { get; internal set; }
    public TrinketShop trinketShop { get; internal set; }
    public TrinketHeroTab trinketHeroTab { get; internal set; }
    public MineUnlock mineUnlock { get; internal set; }
    public DailyUnlock dailyUnlock { get; internal set; }
    public DailyComplete dailyComplete { get; internal set; }
    public RiftsUnlock riftsUnlock { get; internal set; }
    public RiftEffects riftEffects { get; internal set; }
    public FirstCharm firstCharm { get; internal set; }
    public CharmHub charmHub { get; internal set; }
    public FirstCharmPack firstCharmPack { get; internal set; }
    public CharmLevelUp charmLevelUp { get; internal set; }
    public AeonDust aeonDust { get; internal set; }
    public RepeatRifts repeatRifts { get; internal set; }
    public AllRiftsFinished allRiftsFinished { get; internal set; }
    public FlashOffersUnlocked flashOffersUnlocked { get; internal set; }
    public CursedGates cursedGates { get; internal set; }
    public MissionsFinished missionsFinished { get; internal set; }
    public TrinketSmithingUnlocked trinketSmithingUnlocked { get; internal set; }
    public TrinketRecycleUnlocked trinketRecycleUnlocked { get; internal set; }
    public ChristmasTreeEventUnlocked christmasTreeEventUnlocked { get; internal set; }
    public ArtifactOverhaul artifactOverhaul { get; internal set; }

    /// <summary>
    /// Read by the rows whose tracks speak on certain screens only; elsewhere these are silent
    /// though they may still be running.
    /// </summary>
    UiState screen => sim.host.uiState;

    /// <summary>Where a save notes the step of a track.</summary>
    internal delegate ref int Note(SaveData save);

    /// <summary>Everything that holds for all tracks goes through this table.</summary>
    internal sealed record Track(Enum fin, Func<TutorialManager, Enum> get, Action<TutorialManager, Enum> set, Note note)
    {
        /// <summary>
        /// The member with value 0, boxed in the enum's own type so that it can be cast back to it.
        /// It is computed when the row is built: a "with" expression copies it, and learnt too, so
        /// changing fin that way would leave both at their old values.
        /// </summary>
        public Enum start { get; } = (Enum)Enum.ToObject(fin.GetType(), 0);

        /// <summary>Broken off here or later, it counts as finished. Before that it starts again, unless it resumes.</summary>
        public Enum learnt { get; init; } = fin;
        /// <summary>
        /// Set for first, whose start is WELCOME, so that closing the game halfway doesn't bring
        /// the whole opening again, and for artifactOverhaul.
        /// </summary>
        public bool resumes { get; init; }

        /// <summary>Whether it has the player's attention: while it runs, but for a few that let him do anything in between.</summary>
        public required Func<TutorialManager, bool> isSpeaking { get; init; }

        /// <summary>No lightning strikes while it speaks.</summary>
        public bool holdsRing { get; init; }

        /// <summary>
        /// Without resumes the result is either fin or start, not a step in the middle. With learnt
        /// left at fin, ShopTab.GO_TO_GEARS, 4, is below FIN, 5, and starts over. CompareTo wants
        /// both steps from the same enum and throws otherwise.
        /// </summary>
        public Enum GoOn(Enum step) => resumes ? step : step.CompareTo(learnt) >= 0 ? fin : start;
    }

    /// <summary>
    /// Wraps the typed accessors in ones on Enum, so that tracks of different enums fit in one
    /// array. The cast back unboxes and throws if a step of another enum is set. isSpeaking gets
    /// the plain rule that a running track speaks, which a row may replace.
    /// </summary>
    static Track Of<T>(Func<TutorialManager, T> get, Action<TutorialManager, T> set, Note note) where T : struct, Enum =>
        new(Steps<T>.fin, t => get(t), (t, step) => set(t, (T)step), note) { isSpeaking = t => IsRunning(get(t)) };

    /// <summary>
    /// One table serves all managers, so the accessors take the manager as an argument. Each note
    /// returns a reference to a field of the save, through which the same delegate can read and
    /// write; two rows on one field would share one step. fightBossButton speaks only at
    /// SHOW_BUTTON, so while it stands at WAIT it claims no attention.
    /// </summary>
    internal static readonly Track[] tracks =
    [
        Of(t => t.first, (t, step) => t.first = step, save => ref save.tutStateFirst) with { resumes = true, isSpeaking = t => t.first != First.FIN },
        Of(t => t.hubTab, (t, step) => t.hubTab = step, save => ref save.tutStateHub),
        Of(t => t.modeTab, (t, step) => t.modeTab = step, save => ref save.tutStateMode) with { holdsRing = true },
        Of(t => t.artifactsTab, (t, step) => t.artifactsTab = step, save => ref save.tutStateArtifacts) with { holdsRing = true },
        Of(t => t.shopTab, (t, step) => t.shopTab = step, save => ref save.tutStateShop) with { holdsRing = true },
        Of(t => t.prestige, (t, step) => t.prestige = step, save => ref save.tutStatePrestige) with { holdsRing = true },
        Of(t => t.skillScreen, (t, step) => t.skillScreen = step, save => ref save.tutStateSkillScreen) with { holdsRing = true },
        Of(t => t.fightBossButton, (t, step) => t.fightBossButton = step, save => ref save.tutStateFightBossButton) with
        {
            holdsRing = true, isSpeaking = t => t.fightBossButton == FightBossButton.SHOW_BUTTON,
        },
        Of(t => t.gearScreen, (t, step) => t.gearScreen = step, save => ref save.tutStateGearScreen) with { holdsRing = true },
        Of(t => t.runeScreen, (t, step) => t.runeScreen = step, save => ref save.tutStateRuneScreen) with { holdsRing = true },
        Of(t => t.ringPrestigeReminder, (t, step) => t.ringPrestigeReminder = step, save => ref save.tutStateRingPrestigeReminder) with { holdsRing = true },
        Of(t => t.heroPrestigeReminder, (t, step) => t.heroPrestigeReminder = step, save => ref save.tutStateHeroPrestigeReminder),
        Of(t => t.mythicalArtifactsTab, (t, step) => t.mythicalArtifactsTab = step, save => ref save.tutStateMythicalArtifactsTab) with { holdsRing = true },
        Of(t => t.trinketShop, (t, step) => t.trinketShop = step, save => ref save.tutStateTrinketShop) with { holdsRing = true },
        Of(t => t.trinketHeroTab, (t, step) => t.trinketHeroTab = step, save => ref save.tutStateTrinketHeroTab) with { learnt = TrinketHeroTab.EQUIP },
        Of(t => t.mineUnlock, (t, step) => t.mineUnlock = step, save => ref save.tutStateMineUnlock),
        Of(t => t.dailyUnlock, (t, step) => t.dailyUnlock = step, save => ref save.tutStateDailyUnlock),
        Of(t => t.dailyComplete, (t, step) => t.dailyComplete = step, save => ref save.tutStateDailyComplete),
        Of(t => t.riftsUnlock, (t, step) => t.riftsUnlock = step, save => ref save.tutStateRiftsUnlocked),
        Of(t => t.riftEffects, (t, step) => t.riftEffects = step, save => ref save.tutStateRiftEffects),
        Of(t => t.firstCharm, (t, step) => t.firstCharm = step, save => ref save.tutStateFirstCharm),
        Of(t => t.charmHub, (t, step) => t.charmHub = step, save => ref save.tutStateCharmHub) with
        {
            isSpeaking = t => t.charmHub == CharmHub.OPEN_COLLECTION || IsRunning(t.charmHub) && t.screen == HUB_CHARMS,
        },
        Of(t => t.firstCharmPack, (t, step) => t.firstCharmPack = step, save => ref save.tutStateFirstCharmPack) with
        {
            isSpeaking = t => IsRunning(t.firstCharmPack) && t.screen is HUB or HUB_SHOP or SHOP_CHARM_PACK_SELECT or SHOP_CHARM_PACK_OPENING,
        },
        Of(t => t.charmLevelUp, (t, step) => t.charmLevelUp = step, save => ref save.tutStateCharmLevelUp) with
        {
            isSpeaking = t => IsRunning(t.charmLevelUp) && t.screen is HUB or HUB_CHARMS or CHARM_INFO_POPUP,
        },
        Of(t => t.aeonDust, (t, step) => t.aeonDust = step, save => ref save.tutStateAeonDust),
        Of(t => t.repeatRifts, (t, step) => t.repeatRifts = step, save => ref save.tutStateRepeatRifts),
        Of(t => t.allRiftsFinished, (t, step) => t.allRiftsFinished = step, save => ref save.tutStateAllRiftsFinished),
        Of(t => t.flashOffersUnlocked, (t, step) => t.flashOffersUnlocked = step, save => ref save.tutStateFlashOffersUnlocked),
        Of(t => t.cursedGates, (t, step) => t.cursedGates = step, save => ref save.tutStateCursedGates),
        Of(t => t.missionsFinished, (t, step) => t.missionsFinished = step, save => ref save.tutStateMissionsFinished),
        Of(t => t.trinketSmithingUnlocked, (t, step) => t.trinketSmithingUnlocked = step, save => ref save.tutStateTrinketSmithingUnlocked),
        Of(t => t.trinketRecycleUnlocked, (t, step) => t.trinketRecycleUnlocked = step, save => ref save.tutStateTrinketRecycleUnlocked),
        Of(t => t.christmasTreeEventUnlocked, (t, step) => t.christmasTreeEventUnlocked = step, save => ref save.tutStateChristmasTreeEventUnlocked),
        Of(t => t.artifactOverhaul, (t, step) => t.artifactOverhaul = step, save => ref save.tutStateArtifaceOverhaul) with { resumes = true },
    ];

    /// <summary>
    /// Ends or restarts all tracks of the table at once through their plain setters, without going
    /// through the steps between. The missions, the timers and hasWelcomed aren't in the table and
    /// keep their values.
    /// </summary>
    void SetAll(bool isFinished)
    {
        foreach (var track in tracks) track.set(this, isFinished ? track.fin : track.start);
    }
}
