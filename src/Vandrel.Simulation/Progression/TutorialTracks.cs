/*
 * Holds the position of the player in each tutorial track, as one enum and one property per track.
 * The order of the enum members is the logic: the shared helpers in TutorialManager take value 0
 * as not started and the highest value as finished, Next moves to the following member, and
 * several gates compare steps by size. Inserting or moving a member therefore changes both the
 * sequence and what is open at each step. SetAll puts the tracks at one end or the other for Reset
 * and Done.
 */
namespace Vandrel.Simulation;

/// <summary>The steps of each track. A track that hasn't started stands at 0, a finished one at FIN.</summary>
public sealed partial class TutorialManager
{
    /// <summary>
    /// The main track has no BEFORE_BEGIN: value 0 is WELCOME, a real step that already pauses the
    /// battle. Gates compare with greater-than, so the heroes tab, which needs more than FIGHT_RING
    /// (3), opens at HEROES_TAB_UNLOCK (4).
    /// </summary>
    public enum First
    {
        /// <summary>
        /// IsPaused stops the battle in these steps except FIGHT_RING, HEROES_TAB_UNLOCK and
        /// FIGHT_RING_2. During FIGHT_RING enemies also spawn without waiting.
        /// </summary>
        WELCOME, RING_OFFER, RING_CLAIMED, FIGHT_RING, HEROES_TAB_UNLOCK, RING_UPGRADE, RING_UPGRADE_DONE, FIGHT_RING_2,
        /// <summary>
        /// ULTIMATE_SELECT pauses the battle. HERO_AVAILABLE and HERO_BUY_BUTTON let it run but
        /// hold the ring's fire unless mustWait applies.
        /// </summary>
        HERO_AVAILABLE, HERO_BUY_BUTTON, FIGHT_HERO, FIGHT_HERO_BOSS_WAIT, ULTIMATE_SELECT, FIGHT_HERO_BOSS_DIE, FIGHT_HERO_2,
        /// <summary>
        /// Both upgrade steps hold the ring's fire too, and the hub tab opens only at FIN.
        /// </summary>
        HERO_UPGRADE_AVAILABLE, HERO_UPGRADE_TAB, FIN,
    }

    /// <summary>
    /// With no step in between, Next goes straight to FIN and IsRunning is false for both values.
    /// The hub tab's gate reads first, not this track.
    /// </summary>
    public enum HubTab { BEFORE_BEGIN, FIN }
    /// <summary>
    /// The tab is open from UNLOCKED on, since its gate only asks whether the track has left
    /// BEFORE_BEGIN.
    /// </summary>
    public enum ModeTab { BEFORE_BEGIN, UNLOCKED, IN_TAB, FIN }
    public enum ArtifactsTab { BEFORE_BEGIN, UNLOCKED, IN_TAB, CRAFTING_ARTIFACT, SELECT_ARTIFACT, FIN }
    /// <summary>
    /// Two gates read this track: the tab opens at UNLOCKED, while the lootpack's gear for the
    /// first bought hero applies in every step before FIN, BEFORE_BEGIN included.
    /// </summary>
    public enum ShopTab { BEFORE_BEGIN, UNLOCKED, IN_TAB, LOOTPACK_OPENED, GO_TO_GEARS, FIN }
    public enum Prestige { BEFORE_BEGIN, UNLOCKED, IN_TAB, FIN }
    public enum SkillScreen { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum FightBossButton { BEFORE_BEGIN, WAIT, SHOW_BUTTON, FIN }
    public enum GearScreen { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum RuneScreen { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum RingPrestigeReminder { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum HeroPrestigeReminder { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum MythicalArtifactsTab { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum TrinketShop { BEFORE_BEGIN, UNLOCKED, FIN }
    /// <summary>
    /// UNLOCKED is named in CanTotemFire and holds the ring's fire there; EQUIP and EFFECTS are
    /// not.
    /// </summary>
    public enum TrinketHeroTab { BEFORE_BEGIN, UNLOCKED, EQUIP, EFFECTS, FIN }
    public enum MineUnlock { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum DailyUnlock { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum DailyComplete { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum RiftsUnlock { BEFORE_BEGIN, UNLOCKED, FIN }
    public enum RiftEffects { BEFORE_BEGIN, IN_TAB, FIN }
    /// <summary>
    /// Between the two ends this track can pause the battle, depending on the screen: charm
    /// selection pauses in each of its steps, the list of a rift run's charms in all but
    /// SHOW_COLLECTION.
    /// </summary>
    public enum FirstCharm { BEFORE_BEGIN, WARNING, WAIT_SELECT, SHOW_COLLECTION, EXPLAIN_EFFECTS, EXPLAIN_TRIGGER, FIN }
    public enum CharmHub { BEFORE_BEGIN, OPEN_COLLECTION, MESSAGE_1, MESSAGE_2, FIN }
    public enum FirstCharmPack { BEFORE_BEGIN, OPEN_SHOP, WAIT_TO_OPEN, OPEN_PACK, FIN }
    public enum CharmLevelUp { BEFORE_BEGIN, EXIT_SHOP, OPEN_COLLECTION, SELECT_CHARM, EXPLAIN_LEVELUP, FIN }
    /// <summary>
    /// The gate opens at COLLECT, or earlier if any rift quest dust has been collected.
    /// </summary>
    public enum AeonDust { BEFORE_BEGIN, COLLECT, FIN }
    public enum RepeatRifts { BEFORE_BEGIN, UNLOCK, SELECT, WAIT_CLOSE_SELECT, FINAL_TEXT, FIN }
    /// <summary>
    /// Reset puts this track at FIN, so a new game doesn't go through MESSAGE.
    /// </summary>
    public enum AllRiftsFinished { BEFORE_BEGIN, MESSAGE, FIN }
    public enum FlashOffersUnlocked { BEFORE_BEGIN, OPEN_SHOP, SHOW_MESSAGE, FIN }
    public enum CursedGates { BEFORE_BEGIN, OPEN_SELECT_GATE_PANEL, OPEN_CURSES_TAB, FIN }
    public enum MissionsFinished { BEFORE_BEGIN, MESSAGE, FIN }
    public enum TrinketSmithingUnlocked { BEFORE_BEGIN, GO_TO_HUB, OPEN_TRINKETS_SCREEN, SELECT_SMITHING_TAB, FIN }
    public enum TrinketRecycleUnlocked { BEFORE_BEGIN, MESSAGE, FIN }
    public enum ChristmasTreeEventUnlocked { BEFORE_BEGIN, OPEN_POPUP, WAIT_ANIM, MESSAGE_1, MESSAGE_2, OPEN_SHOP_TAB, FIN }

    /// <summary>
    /// Like AllRiftsFinished, a new game starts this one at FIN.
    /// </summary>
    public enum ArtifactOverhaul
    {
        BEFORE_BEGIN, WELCOME, WAIT_GIVE_NEW_ARTIFACTS, WAIT_POSITIONING_ARTIFACTS, GIVE_MYTHSTONES, WAIT_DROPS, SELECT_ARTIFACT,
        FIN,
    }

    /// <summary>
    /// These setters only store the step. Unlike first, they don't restart timeCounter, and a
    /// completed track is reported by Next, not by the assignment.
    /// </summary>
    public HubTab hubTab { get; internal set; }
    public ModeTab modeTab { get; internal set; }
    public ArtifactsTab artifactsTab { get; internal set; }
    public ShopTab shopTab { get; internal set; }
    public Prestige prestige { get; internal set; }
    public SkillScreen skillScreen { get; internal set; }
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
    /// Assigns the steps directly instead of through Next, so no TUTORIAL_STEP_COMPLETE is sent. A
    /// new track needs a line here, or it would keep its old step through both Reset and Done.
    /// </summary>
    void SetAll(bool isFinished)
    {
        // This setter zeroes timeCounter only when the step changes. A game already at WELCOME
        // would keep its old time, so Reset clears the counter itself.
        first = isFinished ? First.FIN : First.WELCOME;
        hubTab = isFinished ? HubTab.FIN : HubTab.BEFORE_BEGIN;
        modeTab = isFinished ? ModeTab.FIN : ModeTab.BEFORE_BEGIN;
        artifactsTab = isFinished ? ArtifactsTab.FIN : ArtifactsTab.BEFORE_BEGIN;
        shopTab = isFinished ? ShopTab.FIN : ShopTab.BEFORE_BEGIN;
        prestige = isFinished ? Prestige.FIN : Prestige.BEFORE_BEGIN;
        skillScreen = isFinished ? SkillScreen.FIN : SkillScreen.BEFORE_BEGIN;
        // The timer that goes with this button isn't touched here; Reset clears it separately, and
        // Done leaves it.
        fightBossButton = isFinished ? FightBossButton.FIN : FightBossButton.BEFORE_BEGIN;
        gearScreen = isFinished ? GearScreen.FIN : GearScreen.BEFORE_BEGIN;
        runeScreen = isFinished ? RuneScreen.FIN : RuneScreen.BEFORE_BEGIN;
        ringPrestigeReminder = isFinished ? RingPrestigeReminder.FIN : RingPrestigeReminder.BEFORE_BEGIN;
        heroPrestigeReminder = isFinished ? HeroPrestigeReminder.FIN : HeroPrestigeReminder.BEFORE_BEGIN;
        mythicalArtifactsTab = isFinished ? MythicalArtifactsTab.FIN : MythicalArtifactsTab.BEFORE_BEGIN;
        trinketShop = isFinished ? TrinketShop.FIN : TrinketShop.BEFORE_BEGIN;
        trinketHeroTab = isFinished ? TrinketHeroTab.FIN : TrinketHeroTab.BEFORE_BEGIN;
        mineUnlock = isFinished ? MineUnlock.FIN : MineUnlock.BEFORE_BEGIN;
        dailyUnlock = isFinished ? DailyUnlock.FIN : DailyUnlock.BEFORE_BEGIN;
        dailyComplete = isFinished ? DailyComplete.FIN : DailyComplete.BEFORE_BEGIN;
        riftsUnlock = isFinished ? RiftsUnlock.FIN : RiftsUnlock.BEFORE_BEGIN;
        riftEffects = isFinished ? RiftEffects.FIN : RiftEffects.BEFORE_BEGIN;
        // Either end makes IsRunning false, so after this call the charm track no longer pauses
        // the battle.
        firstCharm = isFinished ? FirstCharm.FIN : FirstCharm.BEFORE_BEGIN;
        charmHub = isFinished ? CharmHub.FIN : CharmHub.BEFORE_BEGIN;
        firstCharmPack = isFinished ? FirstCharmPack.FIN : FirstCharmPack.BEFORE_BEGIN;
        charmLevelUp = isFinished ? CharmLevelUp.FIN : CharmLevelUp.BEFORE_BEGIN;
        // Going back to BEFORE_BEGIN doesn't close the dust gate by itself, because collected rift
        // quest dust keeps it open.
        aeonDust = isFinished ? AeonDust.FIN : AeonDust.BEFORE_BEGIN;
        repeatRifts = isFinished ? RepeatRifts.FIN : RepeatRifts.BEFORE_BEGIN;
        // For a new game Reset overwrites this with FIN, which works only because it does so after
        // this method.
        allRiftsFinished = isFinished ? AllRiftsFinished.FIN : AllRiftsFinished.BEFORE_BEGIN;
        flashOffersUnlocked = isFinished ? FlashOffersUnlocked.FIN : FlashOffersUnlocked.BEFORE_BEGIN;
        cursedGates = isFinished ? CursedGates.FIN : CursedGates.BEFORE_BEGIN;
        // The position in the mission list is separate: Reset sets it to -1 and Done to the length
        // of the list.
        missionsFinished = isFinished ? MissionsFinished.FIN : MissionsFinished.BEFORE_BEGIN;
        trinketSmithingUnlocked = isFinished ? TrinketSmithingUnlocked.FIN : TrinketSmithingUnlocked.BEFORE_BEGIN;
        trinketRecycleUnlocked = isFinished ? TrinketRecycleUnlocked.FIN : TrinketRecycleUnlocked.BEFORE_BEGIN;
        christmasTreeEventUnlocked = isFinished ? ChristmasTreeEventUnlocked.FIN : ChristmasTreeEventUnlocked.BEFORE_BEGIN;
        // Also replaced with FIN by Reset afterwards.
        artifactOverhaul = isFinished ? ArtifactOverhaul.FIN : ArtifactOverhaul.BEFORE_BEGIN;
    }
}
