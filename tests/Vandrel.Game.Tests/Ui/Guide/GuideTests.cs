/*
 * Checks that the guide's speech never covers its subject, that he falls silent before a boss, and
 * that his lessons end when the player moves on by himself. The tests set fields of sim.tutorial
 * directly, let the game play for a moment, and then ask Lesson.Find which lesson is showing.
 * Begin searches the tutorial tracks for a step at which a given lesson is on, and leaves the
 * tutorial at that step. Game, ui and simulation belong to the fixture, so Start has to come
 * before anything that touches them.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

/// <summary>The guide leads, and is never in the way.</summary>
public sealed class GuideTests : PlayerTests
{
    /// <summary>Pages that need nobody to be chosen first.</summary>
    static readonly UiState[] pages = [UiState.NONE, UiState.MODE, UiState.HEROES, UiState.ARTIFACTS, UiState.SHOP, UiState.HUB, UiState.HUB_ARTIFACTS,
        UiState.HUB_SHOP, UiState.HUB_CHARMS, UiState.HEROES_SKILL, UiState.HEROES_GEAR, UiState.HEROES_RUNES, UiState.HEROES_TRINKETS, UiState.DAILY_QUEST];

    [Fact]
    public void He_never_stands_on_what_he_speaks_of()
    {
        Start();
        game.Fight(20);
        sim.activeWorld.activeChallenge.LoadTotWave(1);
        ui.selectedHeroGearSkills = sim.activeWorld.heroes[0];
        List<string> seen = [], covered = [];
        // A lesson that names no page counts as one for UiState.NONE. Lessons with neither a
        // target nor a lifted element have nothing that could be covered.
        foreach (var lesson in Lesson.all.Where(static lesson => (lesson.target ?? lesson.lifted) != null && pages.Contains(lesson.at ?? UiState.NONE)))
        {
            // Ends what the previous lesson left behind. Begin changes tracks without putting them
            // back, so a step left on could let another lesson speak first.
            sim.tutorial.Done();
            ui.state = lesson.at ?? UiState.NONE;
            game.Play(0.3f);
            if (!Begin(lesson)) continue;
            game.Play(1);
            // Another lesson may take precedence, or the subject may not be on show. Such a lesson
            // is passed over and isn't counted as seen.
            if (Lesson.Find(ui) != lesson || (lesson.target ?? lesson.lifted)!(ui) is not { activeInHierarchy: true } subject) continue;
            seen.Add(lesson.text);
            // The centre is measured from the middle of the canvas with y upwards, the speech from
            // the top left with y downwards. A centre of (100, 200) thus lies 100 right of the
            // middle and 200 above it. Negative insets widen the empty rectangle by half the
            // subject's size on every side.
            var at = Paints.Around(UiCanvas.WIDTH / 2 + subject.centre.X, UiCanvas.HEIGHT / 2 - subject.centre.Y, 0)
                .In(-subject.width / 2, -subject.height / 2);
            if (ui.Get<Guide>().speech.IntersectsWith(at)) covered.Add($"{lesson.text} at {ui.state}");
        }
        Assert.Empty(covered);
        // Lessons can be skipped above, so an empty list of covered ones proves little by itself.
        // At least 21 must really have been looked at.
        Assert.True(seen.Count > 20, string.Join(' ', seen));
    }

    /// <summary>The first step of a track at which he says this, with all others behind the player.</summary>
    bool Begin(Lesson lesson)
    {
        foreach (var track in TutorialManager.tracks)
        {
            foreach (Enum step in Enum.GetValues(track.fin.GetType()))
            {
                track.set(sim.tutorial, step);
                // The step fin means that the track is over, so a lesson that is on there doesn't
                // count as begun.
                if (!step.Equals(track.fin) && lesson.isOn(sim.tutorial)) return true;
            }
        }
        return false;
    }

    [Fact]
    public void While_a_boss_is_there_he_waits_and_the_ring_strikes()
    {
        Start();
        game.Fight(5);
        sim.tutorial.runeScreen = TutorialManager.RuneScreen.UNLOCKED;
        game.Play(1);
        Assert.Equal(("TUTO_RUNE_SCREEN0", false), (Lesson.Find(ui)?.text, sim.tutorial.CanTotemFire()));
        sim.activeWorld.activeChallenge.LoadTotWave(ChallengeStandard.NUM_WAVES_PER_STAGE);
        // Waits for the hurry of the boss, for at most 100 steps of 0.1 seconds. If it never
        // comes, the assertion below fails instead of the loop hanging.
        for (var i = 0; i < 100 && !sim.activeWorld.activeChallenge.isHurried; i++) game.Play(0.1f);
        // A reward that his lesson held back waits, too.
        sim.activeWorld.maxStageReached = 6;
        game.Play(1);
        Assert.Equal((null, true, UiState.NONE), (Lesson.Find(ui)?.text, sim.tutorial.CanTotemFire(), ui.state));
    }

    [Fact]
    public void Whoever_goes_on_has_heard_enough()
    {
        Start();
        sim.UnlockDailies();
        sim.mines.UnlockMineScrap();
        game.Play(1);
        (sim.tutorial.dailyUnlock, sim.tutorial.mineUnlock) = (TutorialManager.DailyUnlock.UNLOCKED, TutorialManager.MineUnlock.FIN);
        ui.state = UiState.DAILY_QUEST;
        game.Play(1);
        Assert.Equal("TUTO_DAILY_QUEST_START_2", Lesson.Find(ui)?.text);
        // Leaving the page moves the track to FIN, though nobody touched the lesson itself.
        ui.Pop();
        game.Play(1);
        Assert.Equal(TutorialManager.DailyUnlock.FIN, sim.tutorial.dailyUnlock);

        sim.tutorial.mineUnlock = TutorialManager.MineUnlock.UNLOCKED;
        ui.Get<MineScreen>().OnClickedMine(sim.mines.mineScrap);
        game.Play(1);
        Assert.Equal("TUTO_MINE_SHOP3", Lesson.Find(ui)?.text);
        Click("UI_COLLECT");
        Assert.Equal((TutorialManager.MineUnlock.FIN, false), (sim.tutorial.mineUnlock, sim.mines.CanCollectMine(sim.mines.mineScrap)));

        sim.tutorial.dailyUnlock = TutorialManager.DailyUnlock.UNLOCKED;
        ui.state = UiState.DAILY_QUEST;
        game.Play(1);
        // Leaves the page by the other way, straight to the camp, which must end the lesson just
        // as Pop did.
        ui.GoToHub();
        WaitFor(UiState.HUB);
        Assert.Equal(TutorialManager.DailyUnlock.FIN, sim.tutorial.dailyUnlock);
    }
}
