/*
 * Fills the simulator's worlds with their milestones, each an Unlock that pairs a condition with a
 * reward under an id. InitDataUnlock is the entry point: it runs one method per world, for
 * adventure stages, time challenges and rifts, and then collects the promised runes from the
 * finished lists. Local functions and the small factories at the end turn each row into objects,
 * looking up heroes, runes and merchant items by id as they go. The worlds, challenges, totems,
 * charms, merchant and runes must therefore exist before the call. The table keeps no state of its
 * own; all results land in sim.
 */
using static Vandrel.Simulation.CurrencyType;
using static Vandrel.Simulation.UnlockReward.RewardCategory;

namespace Vandrel.Simulation;

/// <summary>What the player gets at which stage, for which time challenge and for which rift.</summary>
sealed class UnlockTable(Simulator sim)
{
    /// <summary>
    /// Meant to run once per simulator: it appends to lists without clearing them, so a second call
    /// would add every milestone and promised rune again.
    /// </summary>
    public void InitDataUnlock()
    {
        // Some saves list this one as collected; reaching the stage grants it no more.
        sim.oldUnlocks.Add(new Unlock(UnlockIds.TRINKET_PACK_NON_USED, sim.worldStandard, new UnlockReqReachStage(1000), new UnlockRewardTrinketPack()));
        // These three calls don't depend on one another, but all of them must come before the rune
        // query below, which reads the lists they fill.
        InitAdventureUnlocks();
        InitTimeChallengeUnlocks();
        InitRiftUnlocks();
        // The query is lazy and walks the worlds only when AddRange consumes it. It sees what is
        // in world.unlocks, so neither the entry in oldUnlocks nor a rift unlock created with add
        // set to false takes part.
        var rewards = sim.allWorlds.SelectMany(world => world.unlocks).Select(unlock => unlock.reward);
        // Derived from the tables, so a new rune row is picked up here without a second list to
        // maintain.
        sim.runes.rewardedRunes.AddRange(rewards.OfType<UnlockRewardRune>().Select(reward => reward.rune));
    }

    /// <summary>In the order of the stages: the next unlock is searched from the front.</summary>
    void InitAdventureUnlocks()
    {
        // Appends at the end, so the order of the calls is the order of the list. A new row
        // belongs between its neighbours by stage: one for stage 70 goes after 65 and before the
        // two rows for 80. Nothing sorts or checks this later.
        void Stage(int stage, uint id, UnlockReward reward, bool isHidden = false) =>
            sim.worldStandard.unlocks.Add(new Unlock(id, sim.worldStandard, new UnlockReqReachStage(stage), reward, isHidden));

        // The names of unlock ids and hero ids often differ, as with HERO_VEXX and IDA here or
        // HERO_LIA and BLIND_ARCHER further down. The second one decides who joins. Since saves
        // list collected unlocks, don't swap or reuse the first to make the names agree.
        Stage(6, UnlockIds.HERO_VEXX, Hero(HeroIds.IDA));
        // Opens the merchant 35 stages before the first row here that gives one of his items, at
        // stage 45.
        Stage(10, UnlockIds.MERCHANT, new UnlockRewardMerchant());
        // Pays 20 drops of 1 token each when it rains in the world. The 100 gems of stage 25
        // exceed the drop limit and come as 30 drops of about 3.33.
        Stage(15, UnlockIds.STANDARD_TOKENS_00, Pay(TOKEN, 20));
        Stage(20, UnlockIds.HERO_LENNY, Hero(HeroIds.KIND_LENNY));
        Stage(25, UnlockIds.STANDARD_CREDITS_00, Pay(GEM, 100));
        // Stage 30 only decides when the rune is handed over. Building the row already sets its
        // chest chance to 0, so adding a rune to this table takes it out of the chests from the
        // start, and deleting its row leaves that chance as it was.
        Stage(30, UnlockIds.RUNE_CHARGE, Rune(RuneIds.LIGHTNING_CHARGE));
        Stage(35, UnlockIds.HERO_SAM, Hero(HeroIds.SAM));
        Stage(45, UnlockIds.MERCHANT_TAP, MerchantItem(MerchantItemIds.AUTO_TAP));
        Stage(50, UnlockIds.STANDARD_CREDITS_01, Pay(GEM, 150));
        Stage(65, UnlockIds.STANDARD_SCRAPS_00, Pay(SCRAP, 75));
        Stage(80, UnlockIds.HERO_V, Hero(HeroIds.SHEELA));
        // Shares stage 80 with the hero above and comes second in the list. It is the only row
        // with isHidden set and its Give does nothing, yet it can't be dropped as empty, because
        // the prestige tutorial waits for its collection.
        Stage(80, UnlockIds.PRESTIGE, new UnlockRewardPrestige(), isHidden: true);
        Stage(90, UnlockIds.COMPASS, new UnlockRewardCompass());
        Stage(100, UnlockIds.HERO_WENDLE, Hero(HeroIds.DEREK));
        Stage(115, UnlockIds.STANDARD_MYTHSTONES_00, Pay(MYTHSTONE, 300));
        // Rings are picked by position in allTotems: 1 here, 2 at stage 300 and 3 at stage 520.
        // Reordering that list would hand out other rings under the same unlock ids. Position 0
        // isn't given by this table.
        Stage(130, UnlockIds.RING_FIRE, new UnlockRewardTotem(sim.allTotems[1]));
        Stage(140, UnlockIds.HERO_LIA, Hero(HeroIds.BLIND_ARCHER));
        Stage(160, UnlockIds.STANDARD_MYTHSTONES_01, Pay(MYTHSTONE, 500));
        Stage(175, UnlockIds.MERCHANT_WARP, MerchantItem(MerchantItemIds.WARP_TIME));
        Stage(195, UnlockIds.STANDARD_SCRAPS_01, Pay(SCRAP, 150));
        Stage(210, UnlockIds.STANDARD_CREDITS_02, Pay(GEM, 250));
        Stage(225, UnlockIds.STANDARD_MYTHSTONES_02, Pay(MYTHSTONE, 5000));
        Stage(245, UnlockIds.HERO_JIM, Hero(HeroIds.JIM));
        Stage(260, UnlockIds.STANDARD_TOKENS_01, Pay(TOKEN, 30));
        Stage(275, UnlockIds.STANDARD_SCRAPS_02, Pay(SCRAP, 200));
        Stage(300, UnlockIds.RING_ICE, new UnlockRewardTotem(sim.allTotems[2]));
        Stage(315, UnlockIds.RUNE_COOLER, Rune(RuneIds.FIRE_COOLER));
        Stage(330, UnlockIds.STANDARD_MYTHSTONES_03, Pay(MYTHSTONE, 20000));
        Stage(350, UnlockIds.RUNE_ICE_STORMER, Rune(RuneIds.ICE_STORMER));
        Stage(365, UnlockIds.STANDARD_CREDITS_03, Pay(GEM, 300));
        // Pays the same 200 scraps as stage 275 but under an id of its own, since each row is
        // collected separately. The ending _1 marks such extra rows between two numbers and has no
        // effect in code.
        Stage(375, UnlockIds.STANDARD_SCRAPS_02_1, Pay(SCRAP, 200));
        // The first trinket slots, so they are shown as a new mechanic, while later rows keep the
        // default icon. The 10 slots here and the eight later rows of 3 or 4 add up to 36, which
        // is the total to check when a row changes.
        Stage(380, UnlockIds.TRINKET_SLOT_00, new UnlockRewardTrinketSlots(10) { category = NEW_MECHANIC });
        // Comes one stage after the first slots, so the player has room when this pack arrives.
        // The argument is left out, which means one pack; the six pack rows of this list all do
        // so.
        Stage(381, UnlockIds.TRINKET_PACK_00, new UnlockRewardTrinketPack());
        Stage(385, UnlockIds.STANDARD_TOKENS_02, Pay(TOKEN, 50));
        Stage(395, UnlockIds.RUNE_ENERGY, Rune(RuneIds.LIGHTNING_ENERGY));
        Stage(400, UnlockIds.TRINKET_PACK_01, new UnlockRewardTrinketPack());
        Stage(415, UnlockIds.HERO_TAM, Hero(HeroIds.TAM));
        Stage(430, UnlockIds.STANDARD_MYTHSTONES_04, Pay(MYTHSTONE, 200000));
        Stage(450, UnlockIds.STANDARD_SCRAPS_03, Pay(SCRAP, 250));
        Stage(465, UnlockIds.DAILIES, new UnlockRewardDailies());
        Stage(475, UnlockIds.RUNE_IGNITION, Rune(RuneIds.FIRE_IGNITION));
        Stage(485, UnlockIds.MINE_SCRAP, new UnlockRewardMineScrap());
        Stage(490, UnlockIds.STANDARD_TOKENS_02_1, Pay(TOKEN, 50));
        Stage(500, UnlockIds.STANDARD_CREDITS_04, Pay(GEM, 400));
        Stage(510, UnlockIds.STANDARD_MYTHSTONES_05, Pay(MYTHSTONE, 1e6));
        Stage(520, UnlockIds.RING_EARTH, new UnlockRewardTotem(sim.allTotems[3]));
        Stage(525, UnlockIds.TRINKET_SLOT_01, new UnlockRewardTrinketSlots(3));
        Stage(530, UnlockIds.TRINKET_PACK_02, new UnlockRewardTrinketPack());
        Stage(540, UnlockIds.RUNE_ICE_RAGE, Rune(RuneIds.ICE_ICE_RAGE));
        Stage(550, UnlockIds.RUNE_WISHFUL, Rune(RuneIds.EARTH_WISHFUL));
        Stage(560, UnlockIds.STANDARD_SCRAPS_04, Pay(SCRAP, 500));
        Stage(570, UnlockIds.RUNE_THUNDER, Rune(RuneIds.LIGHTNING_THUNDER));
        // The first of 21 rows that give one mythical slot each, the last at stage 2500. Only this
        // one is marked as a new mechanic, so if an earlier slot row is ever added, the
        // initializer should move there.
        Stage(585, UnlockIds.MYTHICAL_SLOT_00, new UnlockRewardMythicalArtifactSlot(1) { defaultRewardCategory = NEW_MECHANIC });
        Stage(595, UnlockIds.STANDARD_MYTHSTONES_05_1, Pay(MYTHSTONE, 5e6));
        Stage(610, UnlockIds.RUNE_SPIRITUAL, Rune(RuneIds.EARTH_SPIRITUAL));
        Stage(620, UnlockIds.STANDARD_MYTHSTONES_06, Pay(MYTHSTONE, 1e7));
        Stage(630, UnlockIds.RUNE_FIRE_MAGMA, Rune(RuneIds.FIRE_MAGMA));
        Stage(645, UnlockIds.HERO_GOBLIN, Hero(HeroIds.GOBLIN));
        Stage(655, UnlockIds.TRINKET_SLOT_02, new UnlockRewardTrinketSlots(3));
        Stage(665, UnlockIds.RUNE_SHARPNESS, Rune(RuneIds.ICE_SHARPNESS));
        Stage(680, UnlockIds.TRINKET_PACK_03, new UnlockRewardTrinketPack());
        Stage(695, UnlockIds.STANDARD_CREDITS_05, Pay(GEM, 400));
        Stage(700, UnlockIds.MYTHICAL_SLOT_01, new UnlockRewardMythicalArtifactSlot(1));
        Stage(705, UnlockIds.STANDARD_MYTHSTONES_06_1, Pay(MYTHSTONE, 5e7));
        Stage(720, UnlockIds.STANDARD_TOKENS_03, Pay(TOKEN, 150));
        Stage(730, UnlockIds.TRINKET_PACK_04, new UnlockRewardTrinketPack());
        Stage(740, UnlockIds.STANDARD_CREDITS_06, Pay(GEM, 500));
        Stage(755, UnlockIds.SKILL_POINTS_AUTO_DISTRIBUTION, new UnlockRewardSkillPointsAutoDistribution());
        Stage(765, UnlockIds.MERCHANT_SHIELD, MerchantItem(MerchantItemIds.SHIELD));
        Stage(770, UnlockIds.STANDARD_TOKENS_04, Pay(TOKEN, 150));
        Stage(775, UnlockIds.STANDARD_MYTHSTONES_07, Pay(MYTHSTONE, 1.5e8));
        Stage(795, UnlockIds.MINE_TOKEN, new UnlockRewardMineToken());
        Stage(805, UnlockIds.MYTHICAL_SLOT_02, new UnlockRewardMythicalArtifactSlot(1));
        Stage(815, UnlockIds.STANDARD_MYTHSTONES_07_1, Pay(MYTHSTONE, 2.5e8));
        Stage(820, UnlockIds.RUNE_STARFALL, Rune(RuneIds.EARTH_STARFALL));
        // Amounts don't have to climb with the stage: this row pays 150 gems after 500 at stage
        // 740. No code compares them, so each number can be tuned by itself.
        Stage(830, UnlockIds.STANDARD_CREDITS_07, Pay(GEM, 150));
        Stage(845, UnlockIds.MYTHICAL_SLOT_03, new UnlockRewardMythicalArtifactSlot(1));
        Stage(855, UnlockIds.RUNE_RASH, Rune(RuneIds.LIGHTNING_RASH));
        Stage(865, UnlockIds.STANDARD_SCRAPS_05, Pay(SCRAP, 150));
        Stage(870, UnlockIds.STANDARD_MYTHSTONES_07_2, Pay(MYTHSTONE, 5e8));
        Stage(875, UnlockIds.MERCHANT_GOLD_BONUS, MerchantItem(MerchantItemIds.GOLD_BOOST));
        Stage(880, UnlockIds.STANDARD_TOKENS_05, Pay(TOKEN, 150));
        Stage(885, UnlockIds.TRINKET_SLOT_03, new UnlockRewardTrinketSlots(3));
        Stage(900, UnlockIds.HERO_BABU, Hero(HeroIds.BABU));
        Stage(915, UnlockIds.MYTHICAL_SLOT_04, new UnlockRewardMythicalArtifactSlot(1));
        Stage(930, UnlockIds.STANDARD_MYTHSTONES_08, Pay(MYTHSTONE, 2e9));
        Stage(950, UnlockIds.STANDARD_CREDITS_08, Pay(GEM, 150));
        Stage(965, UnlockIds.RUNE_BLAZE, Rune(RuneIds.FIRE_BLAZE));
        Stage(985, UnlockIds.MYTHICAL_SLOT_05, new UnlockRewardMythicalArtifactSlot(1));
        Stage(990, UnlockIds.STANDARD_MYTHSTONES_08_1, Pay(MYTHSTONE, 5e9));
        // The id speaks of disassembling, but the reward is what switches on hasTrinketSmith. The
        // old trinket pack also asks for stage 1000; it sits in oldUnlocks, so this is the only
        // row for that stage in the world's list.
        Stage(1000, UnlockIds.TRINKET_DISASSEMBLE, new UnlockRewardTrinketEnch());
        Stage(1015, UnlockIds.STANDARD_SCRAPS_06, Pay(SCRAP, 200));
        Stage(1040, UnlockIds.MYTHICAL_SLOT_06, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1060, UnlockIds.STANDARD_MYTHSTONES_09, Pay(MYTHSTONE, 2e10));
        Stage(1070, UnlockIds.STANDARD_SCRAPS_06_1, Pay(SCRAP, 200));
        Stage(1080, UnlockIds.TRINKET_SLOT_04, new UnlockRewardTrinketSlots(3));
        Stage(1105, UnlockIds.MYTHICAL_SLOT_07, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1120, UnlockIds.STANDARD_CREDITS_09, Pay(GEM, 150));
        Stage(1130, UnlockIds.STANDARD_MYTHSTONES_09_1, Pay(MYTHSTONE, 5e10));
        Stage(1145, UnlockIds.MYTHICAL_SLOT_08, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1155, UnlockIds.TRINKET_SLOT_05, new UnlockRewardTrinketSlots(4));
        Stage(1175, UnlockIds.MYTHICAL_SLOT_09, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1190, UnlockIds.STANDARD_MYTHSTONES_10, Pay(MYTHSTONE, 2e11));
        Stage(1210, UnlockIds.HERO_WARLOCK, Hero(HeroIds.WARLOCK));
        Stage(1225, UnlockIds.MYTHICAL_SLOT_10, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1235, UnlockIds.STANDARD_SCRAPS_06_2, Pay(SCRAP, 200));
        Stage(1245, UnlockIds.TRINKET_SLOT_06, new UnlockRewardTrinketSlots(4));
        Stage(1260, UnlockIds.STANDARD_MYTHSTONES_11, Pay(MYTHSTONE, 6e11));
        Stage(1280, UnlockIds.MYTHICAL_SLOT_11, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1290, UnlockIds.STANDARD_SCRAPS_07, Pay(SCRAP, 250));
        Stage(1300, UnlockIds.STANDARD_MYTHSTONES_12, Pay(MYTHSTONE, 1.5e12));
        Stage(1310, UnlockIds.MERCHANT_WAVE_CLEAR, MerchantItem(MerchantItemIds.WAVE_CLEAR));
        Stage(1320, UnlockIds.STANDARD_TOKENS_06, Pay(TOKEN, 200));
        Stage(1340, UnlockIds.MYTHICAL_SLOT_12, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1355, UnlockIds.RUNE_GLACIER, Rune(RuneIds.ICE_GLACIER));
        Stage(1370, UnlockIds.STANDARD_CREDITS_10, Pay(GEM, 250));
        Stage(1380, UnlockIds.STANDARD_TOKENS_06_1, Pay(TOKEN, 200));
        Stage(1390, UnlockIds.STANDARD_MYTHSTONES_13, Pay(MYTHSTONE, 6e12));
        Stage(1405, UnlockIds.MYTHICAL_SLOT_13, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1425, UnlockIds.STANDARD_SCRAPS_08, Pay(SCRAP, 2000));
        Stage(1450, UnlockIds.MYTHICAL_SLOT_14, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1465, UnlockIds.STANDARD_TOKENS_07, Pay(TOKEN, 300));
        Stage(1470, UnlockIds.STANDARD_MYTHSTONES_13_1, Pay(MYTHSTONE, 2e13));
        Stage(1480, UnlockIds.STANDARD_CREDITS_11, Pay(GEM, 500));
        Stage(1500, UnlockIds.HERO_DRUID, Hero(HeroIds.DRUID));
        Stage(1510, UnlockIds.MYTHICAL_SLOT_15, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1515, UnlockIds.STANDARD_MYTHSTONES_14, Pay(MYTHSTONE, 5e13));
        Stage(1525, UnlockIds.STANDARD_SCRAPS_09, Pay(SCRAP, 2500));
        Stage(1545, UnlockIds.STANDARD_TOKENS_08, Pay(TOKEN, 500));
        Stage(1560, UnlockIds.MYTHICAL_SLOT_16, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1570, UnlockIds.STANDARD_CREDITS_12, Pay(GEM, 500));
        Stage(1580, UnlockIds.STANDARD_MYTHSTONES_15, Pay(MYTHSTONE, 1.5e14));
        Stage(1585, UnlockIds.STANDARD_SCRAPS_10, Pay(SCRAP, 3000));
        Stage(1595, UnlockIds.STANDARD_CREDITS_12_1, Pay(GEM, 150));
        Stage(1605, UnlockIds.MYTHICAL_SLOT_17, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1620, UnlockIds.STANDARD_TOKENS_09, Pay(TOKEN, 500));
        Stage(1630, UnlockIds.STANDARD_CREDITS_13, Pay(GEM, 500));
        Stage(1645, UnlockIds.STANDARD_MYTHSTONES_16, Pay(MYTHSTONE, 7.5e14));
        Stage(1655, UnlockIds.TRINKET_SLOT_07, new UnlockRewardTrinketSlots(3));
        Stage(1675, UnlockIds.STANDARD_TOKENS_10, Pay(TOKEN, 500));
        Stage(1685, UnlockIds.STANDARD_MYTHSTONES_16_1, Pay(MYTHSTONE, 1e15));
        Stage(1705, UnlockIds.STANDARD_CREDITS_14, Pay(GEM, 500));
        Stage(1715, UnlockIds.TRINKET_PACK_05, new UnlockRewardTrinketPack());
        Stage(1735, UnlockIds.TRINKET_SLOT_08, new UnlockRewardTrinketSlots(3));
        Stage(1765, UnlockIds.STANDARD_TOKENS_11, Pay(TOKEN, 500));
        Stage(1780, UnlockIds.STANDARD_SCRAPS_10_1, Pay(SCRAP, 250));
        Stage(1815, UnlockIds.STANDARD_MYTHSTONES_17, Pay(MYTHSTONE, 7.5e15));
        // The numbers in the id names are no guide to the order from here on: scraps 13 come at
        // stage 1845 and scraps 12 at 1995, while credits 17 come before 15 and 16. The stage in
        // the first argument is what counts.
        Stage(1845, UnlockIds.STANDARD_SCRAPS_13, Pay(SCRAP, 2000));
        Stage(1875, UnlockIds.STANDARD_TOKENS_12, Pay(TOKEN, 3000));
        Stage(1900, UnlockIds.MYTHICAL_SLOT_18, new UnlockRewardMythicalArtifactSlot(1));
        Stage(1915, UnlockIds.STANDARD_CREDITS_17, Pay(GEM, 500));
        Stage(1995, UnlockIds.STANDARD_SCRAPS_12, Pay(SCRAP, 2500));
        Stage(2045, UnlockIds.STANDARD_CREDITS_15, Pay(GEM, 500));
        Stage(2175, UnlockIds.STANDARD_CREDITS_16, Pay(GEM, 500));
        Stage(2200, UnlockIds.MYTHICAL_SLOT_19, new UnlockRewardMythicalArtifactSlot(1));
        Stage(2225, UnlockIds.STANDARD_SCRAPS_14, Pay(SCRAP, 500));
        // The largest amount in the table. It is far beyond int and fits because amounts are
        // double throughout; RainCurrency caps the drop count before its cast, so only the value
        // per drop grows.
        Stage(2275, UnlockIds.STANDARD_MYTHSTONES_18, Pay(MYTHSTONE, 4.5e18));
        Stage(2325, UnlockIds.STANDARD_TOKENS_13, Pay(TOKEN, 500));
        Stage(2400, UnlockIds.STANDARD_SCRAPS_15, Pay(SCRAP, 500));
        Stage(2500, UnlockIds.MYTHICAL_SLOT_20, new UnlockRewardMythicalArtifactSlot(1));
        Stage(2600, UnlockIds.STANDARD_CREDITS_18, Pay(GEM, 500));
        Stage(3000, UnlockIds.STANDARD_CREDITS_19, Pay(GEM, 250));
        // The last adventure milestone. Past stage 3200 a search through this list finds nothing
        // new, so code that asks for the next unlock has to cope with none.
        Stage(3200, UnlockIds.STANDARD_SCRAPS_16, Pay(SCRAP, 500));
    }

    /// <summary>In the order of the screen, which isn't that of the challenges.</summary>
    void InitTimeChallengeUnlocks()
    {
        // One Unlock object is both attached to the challenge and added to the world's list, so
        // the two places can't drift apart. The condition holds the same challenge and becomes
        // true when its state turns to WON.
        void TimeChallenge(int index, uint id, UnlockReward reward)
        {
            // The index is a position in allChallenges, not an id, so inserting a challenge in the
            // middle would move the later rewards to other challenges. An index past the end or an
            // entry that isn't a ChallengeWithTime throws here, while the table is being built.
            var challenge = (ChallengeWithTime)sim.worldCrusade.allChallenges[index];
            challenge.unlock = new Unlock(id, sim.worldCrusade, new UnlockReqTimeChallenge(challenge), reward);
            sim.worldCrusade.unlocks.Add(challenge.unlock);
        }

        // Positions 0 to 29 each appear once. A repeated index would replace the unlock on its
        // challenge but leave the earlier one in the world's list, so keep the rows unique.
        TimeChallenge(0, UnlockIds.TC_CREDITS_00, Pay(GEM, 50));
        TimeChallenge(1, UnlockIds.TC_TOKENS_00, Pay(TOKEN, 30));
        // An example of the two orders: this is the third entry on the screen but belongs to the
        // challenge at position 4, and position 2 follows as the sixth entry. From position 9 on,
        // both orders agree.
        TimeChallenge(4, UnlockIds.MERCHANT_REFRESHER, MerchantItem(MerchantItemIds.REFRESHER_ORB));
        TimeChallenge(3, UnlockIds.TC_MYTHSTONES_00, Pay(MYTHSTONE, 1500));
        TimeChallenge(5, UnlockIds.TC_SCRAPS_00, Pay(SCRAP, 100));
        TimeChallenge(2, UnlockIds.HERO_BOOMER_BADLAD, Hero(HeroIds.BOMBERMAN));
        TimeChallenge(8, UnlockIds.MERCHANT_CLOCK, MerchantItem(MerchantItemIds.CLOCK));
        TimeChallenge(6, UnlockIds.TC_CREDITS_01, Pay(GEM, 250));
        TimeChallenge(7, UnlockIds.TC_TOKENS_01, Pay(TOKEN, 40));
        TimeChallenge(9, UnlockIds.TC_MYTHSTONES_01, Pay(MYTHSTONE, 20000));
        TimeChallenge(10, UnlockIds.TC_SCRAPS_01, Pay(SCRAP, 200));
        TimeChallenge(11, UnlockIds.TC_CREDITS_02, Pay(GEM, 400));
        TimeChallenge(12, UnlockIds.TC_TOKENS_02, Pay(TOKEN, 50));
        TimeChallenge(13, UnlockIds.TC_SCRAPS_02, Pay(SCRAP, 400));
        TimeChallenge(14, UnlockIds.TC_MYTHSTONES_02, Pay(MYTHSTONE, 100000));
        TimeChallenge(15, UnlockIds.TC_CREDITS_03, Pay(GEM, 500));
        TimeChallenge(16, UnlockIds.TC_TOKENS_03, Pay(TOKEN, 50));
        TimeChallenge(17, UnlockIds.TC_SCRAPS_03, Pay(SCRAP, 400));
        TimeChallenge(18, UnlockIds.TC_MYTHSTONES_03, Pay(MYTHSTONE, 5e6));
        TimeChallenge(19, UnlockIds.TC_CREDITS_04, Pay(GEM, 600));
        TimeChallenge(20, UnlockIds.TC_TOKENS_04, Pay(TOKEN, 200));
        TimeChallenge(21, UnlockIds.TC_SCRAPS_04, Pay(SCRAP, 400));
        TimeChallenge(22, UnlockIds.TC_MYTHSTONES_04, Pay(MYTHSTONE, 4e7));
        TimeChallenge(23, UnlockIds.TC_CREDITS_05, Pay(GEM, 500));
        TimeChallenge(24, UnlockIds.TC_TOKENS_05, Pay(TOKEN, 250));
        TimeChallenge(25, UnlockIds.TC_SCRAPS_05, Pay(SCRAP, 500));
        TimeChallenge(26, UnlockIds.TC_MYTHSTONES_05, Pay(MYTHSTONE, 3e8));
        TimeChallenge(27, UnlockIds.TC_CREDITS_06, Pay(GEM, 500));
        TimeChallenge(28, UnlockIds.TC_TOKENS_06, Pay(TOKEN, 500));
        TimeChallenge(29, UnlockIds.TC_SCRAPS_06, Pay(SCRAP, 500));
    }

    /// <summary>The rewards of the rifts 10, 20, 30 and so on.</summary>
    void InitRiftUnlocks()
    {
        // The place in this array decides both the rift and the unlock id: entry 1 goes to rift
        // 10, entry 12 to rift 120 and the last, entry 120, to rift 1200. Inserting or removing a
        // reward in the middle shifts each later one to another rift and id, so replace entries in
        // place or append at the end. The numbers at the ends of lines count entries, not rifts.
        UnlockReward[] rewards =
        [
            Pay(GEM, 100),
            new UnlockRewardCharmPack(),
            new UnlockRewardAeonDust(100),
            Pay(SCRAP, 250),
            new UnlockRewardSpecificCharm(sim.charms.allCharmEffects[CharmIds.Berserk], 10),
            MerchantItem(MerchantItemIds.EMERGENCY_CHARM),
            Pay(SCRAP, 250),
            Pay(MYTHSTONE, 1e7),
            Pay(TOKEN, 250),
            new UnlockRewardSpecificCharm(sim.charms.allCharmEffects[CharmIds.BodyBlock], 10), // 10
            MerchantItem(MerchantItemIds.CHARM_CATALYST),
            Pay(AEON, 500),
            Pay(GEM, 150),
            new UnlockRewardSpecificCharm(sim.charms.allCharmEffects[CharmIds.WealthFromAbove], 10),
            Pay(MYTHSTONE, 1e8),
            MerchantItem(MerchantItemIds.CHARM_VARIETY),
            Pay(SCRAP, 300),
            new UnlockRewardTrinketPack(5),
            Pay(TOKEN, 500),
            Pay(GEM, 200), // 20
            Pay(SCRAP, 350),
            new UnlockRewardSpecificCharm(sim.charms.allCharmEffects[CharmIds.ExplosiveEnergy], 20),
            Pay(MYTHSTONE, 1e9),
            new UnlockRewardTrinketPack(5),
            Pay(AEON, 500),
            new UnlockRewardCharmPack(),
            Pay(GEM, 250),
            new UnlockRewardSpecificCharm(sim.charms.allCharmEffects[CharmIds.StaryStaryDay], 20),
            Pay(TOKEN, 500),
            Pay(MYTHSTONE, 1e10), // 30
            new UnlockRewardTrinketPack(5),
            Pay(AEON, 500),
            Pay(GEM, 300),
            Pay(SCRAP, 400),
            new UnlockRewardTrinketPack(5),
            MerchantItem(MerchantItemIds.PICK_RANDOM_CHARMS),
            new UnlockRewardSpecificCharm(sim.charms.allCharmEffects[CharmIds.VengefulSparks], 20),
            Pay(MYTHSTONE, 1e11),
            Pay(AEON, 600),
            new UnlockRewardCharmPack(), // 40
            new UnlockRewardTrinketPack(5),
            Pay(TOKEN, 600),
            Pay(GEM, 350),
            new UnlockRewardCharmPack(),
            Pay(MYTHSTONE, 1e12),
            new UnlockRewardTrinketPack(5),
            Pay(AEON, 700),
            Pay(TOKEN, 700),
            Pay(SCRAP, 500),
            Pay(GEM, 400), // 50
            Pay(TOKEN, 800),
            new UnlockRewardSpecificCharm(sim.charms.allCharmEffects[CharmIds.LooseLessons], 30),
            Pay(MYTHSTONE, 1e13),
            new UnlockRewardCharmPack(),
            Pay(AEON, 800),
            new UnlockRewardTrinketPack(5),
            Pay(GEM, 450),
            Pay(AEON, 900),
            Pay(MYTHSTONE, 1e14),
            new UnlockRewardCharmPack(), // 60
            Pay(SCRAP, 750),
            Pay(GEM, 500),
            Pay(TOKEN, 800),
            new UnlockRewardTrinketPack(5),
            Pay(SCRAP, 750),
            Pay(MYTHSTONE, 1e15),
            Pay(GEM, 500),
            new UnlockRewardSpecificCharm(sim.charms.allCharmEffects[CharmIds.SweetMoves], 30),
            Pay(AEON, 1000),
            Pay(SCRAP, 750), // 70
            new UnlockRewardCharmPack(),
            Pay(TOKEN, 900),
            Pay(GEM, 500),
            Pay(SCRAP, 1000),
            new UnlockRewardTrinketPack(5),
            new UnlockRewardTrinketPack(5),
            new UnlockRewardTrinketPack(5),
            Pay(TOKEN, 1000),
            Pay(SCRAP, 1000),
            Pay(GEM, 500), // 80
            Pay(TOKEN, 1000),
            Pay(SCRAP, 1000),
            new UnlockRewardTrinketPack(5),
            new UnlockRewardCharmPack(),
            Pay(AEON, 1000),
            Pay(TOKEN, 1000),
            Pay(SCRAP, 1000),
            new UnlockRewardTrinketPack(5),
            Pay(AEON, 1000),
            Pay(GEM, 500), // 90
            Pay(SCRAP, 1500),
            new UnlockRewardCharmPack(),
            Pay(TOKEN, 1500),
            Pay(AEON, 1500),
            Pay(GEM, 500),
            Pay(SCRAP, 1500),
            new UnlockRewardTrinketPack(5),
            new UnlockRewardTrinketPack(5),
            Pay(SCRAP, 1500),
            Pay(GEM, 1000), // 100
            Pay(TOKEN, 1500),
            Pay(AEON, 1500),
            new UnlockRewardTrinketPack(5),
            Pay(SCRAP, 1500),
            Pay(GEM, 500),
            Pay(TOKEN, 1500),
            Pay(AEON, 1500),
            new UnlockRewardTrinketPack(5),
            Pay(SCRAP, 1500),
            Pay(GEM, 500), // 110
            Pay(TOKEN, 1500),
            Pay(AEON, 1500),
            new UnlockRewardTrinketPack(5),
            Pay(SCRAP, 1500),
            Pay(GEM, 1000),
            Pay(TOKEN, 1500),
            Pay(AEON, 1500),
            new UnlockRewardTrinketPack(5),
            Pay(SCRAP, 1500),
            Pay(GEM, 1500), // 120
        ];
        // Looks rifts up by id, unlike the time challenges, so their order in allChallenges
        // doesn't matter here. The ids must be unique, since ToDictionary throws on a duplicate,
        // and an entry that isn't a ChallengeRift fails in the cast.
        var rifts = sim.worldRift.allChallenges.Cast<ChallengeRift>().ToDictionary(rift => rift.id);
        // The ids form an unbroken block that starts at RIFT_REWARD_001: i = 0 takes that value
        // for rift 10 and i = 119 takes it plus 119 for rift 1200. Other ids must stay out of that
        // block. A missing rift throws KeyNotFoundException, so there must be a rift for each
        // reward; rifts in between get no unlock from this loop.
        for (var i = 0; i < rewards.Length; i++)
            AddUnlock(UnlockIds.RIFT_REWARD_001 + (uint)i, sim.worldRift, rifts[10 * (i + 1)], rewards[i], true);
    }

    /// <param name="add">False for a rift that no list knows, such as a cursed one.</param>
    internal static Unlock AddUnlock(uint id, World world, ChallengeRift challenge, UnlockReward reward, bool add)
    {
        // Replaces whatever unlock the challenge had. The condition refers back to the same
        // challenge, so winning it is what satisfies the unlock. The method is static and takes
        // all it needs as arguments, so it also works without a table.
        challenge.unlock = new Unlock(id, world, new UnlockReqRiftChallenge(challenge), reward);
        // Without this step the unlock can be reached only through the challenge or the return
        // value, and a walk over world.unlocks won't find it.
        if (add) world.unlocks.Add(challenge.unlock);
        return challenge.unlock;
    }

    /// <summary>
    /// Reads the name key while the table is built, so the hero's data must be loaded by then; the
    /// hero itself is unlocked only in Give.
    /// </summary>
    UnlockRewardHero Hero(string id) => new(id, sim.GetHeroDataBase(id).nameKey);
    /// <summary>
    /// The item found now supplies the title for the texts; Give later asks the merchant for it
    /// again by id.
    /// </summary>
    UnlockRewardMerchantItem MerchantItem(string id) => new(sim.merchant.GetMerchantItemWithId(id));
    /// <summary>
    /// More than a lookup: the reward's constructor sets the chest chance of the rune it gets to 0.
    /// </summary>
    UnlockRewardRune Rune(string id) => new(sim.runes.GetRune(id));
    /// <summary>
    /// Needs nothing from sim, hence static. Whole numbers in the rows widen to double here.
    /// </summary>
    static UnlockRewardCurrency Pay(CurrencyType currency, double amount) => new(currency, amount);
}
