/*
 * Plays the game by pressing what is visible, one action per round. PlayUntil asks Listen to
 * follow the guide, then Answer to deal with the open screen, and lets Fight act only if both
 * return false. Since each of them does little and returns, the next round sees whatever has
 * opened meanwhile. Fight merely opens the heroes' tab when something is affordable; the buying is
 * done by Answer through Spend, Hire and Learn.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

// An ordinary evening: taps for a while and watches for a while, spends what was earned, does what the guide asks for.
public sealed partial class Player
{
    /// <summary>
    /// Seconds, except for READING, which is letters per second.
    /// </summary>
    const float TAPPING = 40, WATCHING = 20, READING = 25, SHOPPING = 15;

    /// <summary>
    /// Texts he has already taken the time to read, so a lesson that stays for several rounds costs
    /// that time once.
    /// </summary>
    readonly HashSet<string> read = [];
    /// <summary>
    /// Set when he opens the tab, so SHOPPING is the least time between two visits.
    /// </summary>
    double lastShopping;

    /// <summary>Plays as most people do until something is reached.</summary>
    public void PlayUntil(string what, Func<bool> reached, float patience)
    {
        // The goal is checked before the patience, so reaching it in the very last round still
        // counts.
        for (var end = time + patience; !reached();)
        {
            if (time > end) throw Fail($"played {patience} s for this: {what}");
            if (ui.isBlocked) Wait(GLANCE);
            else if (!Listen() && !Answer()) Fight();
        }
    }

    /// <summary>Does what the guide says.</summary>
    bool Listen()
    {
        var tutorial = sim.tutorial;
        if (!tutorial.IsThereTutorialCurrently() || Lesson.Find(ui) is not { text: not "" } lesson) return false;
        // A new text of 100 letters takes 1 + 100 / 25 = 5 s.
        if (read.Add(lesson.text)) Wait(1 + LM.Get(lesson.text).Length / READING);
        // He may have changed his mind.
        if (Lesson.Find(ui) != lesson) return true;
        // An okay button comes first, then the lesson's own target. The cases after that are
        // lessons which name neither.
        if (lesson.hasOkay) Press("buttonOkay");
        else if (lesson.target != null) Press(lesson.target(ui));
        else if (tutorial.first == TutorialManager.First.RING_OFFER) Press("buttonRingOffer");
        else if (ui.state == UiState.HEROES_SKILL) Learn();
        else TapEnemy();
        return true;
    }

    /// <summary>Takes what popped up, spends what there is to spend, and closes what nobody needs any more.</summary>
    bool Answer()
    {
        // Has to come before the switch, whose default would press Back on a screen that still
        // holds a reward.
        if (TakeReward()) return true;
        switch (ui.state)
        {
            // No screen is open, so the caller goes on to fight.
            case UiState.NONE: return false;
            case UiState.INTERMISSION: Wait(GLANCE); break;
            case UiState.HUB: Press("buttonsGameMode[0].gameButton"); break;
            case UiState.HEROES when Spend(): break;
            case UiState.HEROES_NEW when CanHire(): Hire(); break;
            case UiState.HEROES_SKILL when Learn(): break;
            // New outfits lead there first.
            case UiState.HEROES_GEAR when CanLearn(ui.selectedHeroGearSkills!): Press(ui.Get<GearScreen>().header.GetTab(UiState.HEROES_SKILL)); break;
            // Cases whose condition fails end here as well: the heroes' screen is closed once
            // there is nothing left to buy.
            default: Type(Key.Back); break;
        }
        return true;
    }

    bool TakeReward()
    {
        // The order counts: during a rift the same two states have their button on another panel.
        // Null means that there is nothing to take here.
        var button = ui.state switch
        {
            UiState.CHALLENGE_WIN or UiState.CHALLENGE_LOSE when activeRift != null => "panelRift.button",
            UiState.MODE_UNLOCK_REWARD or UiState.CHALLENGE_WIN or UiState.CHALLENGE_LOSE => "panel.button",
            UiState.OFFLINE_EARNINGS => "panel.gameButton",
            UiState.SERVER_REWARD => "panelServerReward.gameButton",
            UiState.ARTIFACTS_CRAFT or UiState.ARTIFACT_EVOLVE => "selectButton",
            // Packs are another matter: he only looks at them.
            UiState.SHOP_LOOTPACK_SELECT when Sees("buttonOpenPack") && Find("spineChest").Any(static chest => chest.activeInHierarchy) => "buttonOpenPack",
            UiState.SHOP_LOOTPACK_OPENING => Find("packShow").Any(static show => show.activeInHierarchy) ? "packShow.buttonCollect"
                : "shopLootpackOpening.gameButton",
            UiState.SHOP_LOOTPACK_SUMMARY => "buttonDone",
            UiState.AD_POPUP => Sees("buttonCollect") ? "buttonCollect" : "buttonWatch",
            _ => null,
        };
        if (button == null) return false;
        Wait(1.5f);
        // The button may appear only after an animation, so he waits until it can really be
        // touched.
        WaitUntil("the show is over", () => Sees(button));
        Press(button);
        Wait(1);
        return true;
    }

    /// <summary>One thing at a time: after each of them something else may have opened.</summary>
    void Fight()
    {
        if (Sees("claimMissionRewardButton"))
        {
            // The order of the branches is his priority: reward, shopping, boss, skill, and
            // tapping only when nothing else is due.
            Press("claimMissionRewardButton");
            Wait(1);
        }
        else if (time - lastShopping > SHOPPING && CanSpend())
        {
            lastShopping = time;
            Press("tabBarButtons[2]");
        }
        else if (Sees("buttonFightBoss")) Press("buttonFightBoss");
        else if (UseSkill()) { }
        else if (time % (TAPPING + WATCHING) < TAPPING)
        {
            // A cycle lasts 60 s, 40 of tapping and 20 of watching: at 130 s he is 10 s into it
            // and taps, at 170 s he is 50 s into it and watches.
            TapEnemy();
            // What the tap itself took is taken off, so that a round lasts one GLANCE.
            Wait(GLANCE - TOUCH - FRAME);
        }
        else Wait(GLANCE);
    }

    bool UseSkill()
    {
        if (!sim.activeWorld.activeChallenge.IsThereAliveEnemy()) return false;
        // Only the first ready hero is considered. If his button can't be touched, no skill is
        // used in this round.
        var ready = sim.activeWorld.heroes.FindIndex(static hero => hero.HasMainSkillAvailable());
        if (ready < 0 || !Sees($"buttonSkillAnims[{ready}]")) return false;
        Press($"buttonSkillAnims[{ready}]");
        return true;
    }

    // ---------------------------------------------------------------- spending

    bool CanSpend() => sim.tutorial.first == TutorialManager.First.FIN && (adventure.CanAffordTotemUpgrade() || CanHire() || adventure.CanAffordWorldUpgrade()
        || adventure.heroes.Exists(hero => adventure.gold.CanAfford(hero.GetUpgradeCost(true)) || CanLearn(hero)));

    /// <summary>
    /// Gold alone isn't enough, as there must also be a hero left to buy.
    /// </summary>
    bool CanHire() => adventure.CanAffordNewHero() && sim.GetHeroesAvailableToBuy().Count > 0;

    /// <summary>Points may have to wait until the hero has grown.</summary>
    static bool CanLearn(Hero hero) => hero.CanUpgradeSkillUlti() || Enumerable.Range(0, 10).Any(i => hero.CanUpgradeSkill(i / 5, i % 5));

    /// <summary>New heroes first, then what all share, then the old heroes, then the ring.</summary>
    bool Spend()
    {
        // -1 if nobody can learn, and then the wish for a portrait is left out.
        var learner = adventure.heroes.FindIndex(CanLearn);
        string[] wishes =
        [
            "buttonOpenNewHeroPanel", "panelWorldUpgrade.buttonUpgradeAnim", .. learner < 0 ? [] : (string[])[$"heroPanels[{learner}].buttonHeroPortrait"],
            .. adventure.heroes.Select((_, i) => $"heroPanels[{i}].buttonUpgradeAnim"), "panelTotem.buttonUpgradeAnim",
        ];
        // Sees also rejects grey buttons, so the first wish that passes can be pressed right now.
        if (Array.Find(wishes, Sees) is not { } wish) return false;
        Press(wish);
        return true;
    }

    void Hire()
    {
        Wait(1);
        // The buttons stand in the screen's own order, so the hero's place is looked up in the
        // same sorted list and not among those for sale.
        Press($"newHeroButtons[{NewHeroScreen.SortHeroesByUnlocked(sim.allHeroes, sim.unlockedHeroIds).IndexOf(sim.GetHeroesAvailableToBuy()[0])}].gameButton");
        Wait(1);
        Press("buttonNewHeroBuy");
    }

    /// <summary>Puts a point into whatever the open hero can learn first.</summary>
    bool Learn()
    {
        var hero = ui.selectedHeroGearSkills!;
        // The ultimate skill goes first. The others are numbered 0 to 9 over two branches of five:
        // 7 becomes [1][2].
        var skill = hero.CanUpgradeSkillUlti() ? "buttonUlti"
            : Enumerable.Range(0, 10).Where(i => hero.CanUpgradeSkill(i / 5, i % 5)).Select(static i => $"buttonsBranches[{i / 5}][{i % 5}]").FirstOrDefault();
        if (skill == null) return false;
        // Learning takes several rounds: one press opens the skill's panel, a later one upgrades.
        // If the panel is open without a usable upgrade button, its background is pressed instead
        // of the skill.
        if (Sees("buttonUpgrade")) Press("buttonUpgrade");
        else Press(Sees("buttonPanelSkillInfoBg") ? "buttonPanelSkillInfoBg" : skill);
        return true;
    }
}
