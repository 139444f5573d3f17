using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Lets the tutorial speak: in every frame he lays out the panel for the step at which the player stands.</summary>
public sealed class Guide : Display
{
    const float RING_DROP = -240, RING_DROP_TIME = 0.35f, RING_FLIGHT = 0.25f, RING_FADE = 0.4f;

    readonly PanelTutorial panelTutorial;
    Lesson? spoken;

    /// <summary>Where he was looked for on the open page, and who stands there while he speaks.</summary>
    (Lesson? lesson, UiState state) lookedFor;
    Element? twin;

    public Guide(UiManager ui) : base(ui)
    {
        panelTutorial = new PanelTutorial(ui.canvas);
        panelTutorial.buttonOkay.onClick = () =>
        {
            if (spoken?.onOkay is { } act) act(ui);
            else sim.tutorial.PressedOkay();
            ui.AddUiSound("uiToggleOn");
        };
        panelTutorial.buttonRingOffer.onClick = () =>
        {
            if (sim.tutorial.first != TutorialManager.First.RING_OFFER) return;
            sim.tutorial.NextFirstState();
            ui.sounds.Add(new SoundEventUiVoiceSimple("voGreenManFirstRingClaimed", HeroIds.GREEN_MAN, 1));
        };
        panelTutorial.imageBlackCurtain.onMissed = Insist;
        panelTutorial.missionButton.onClick = panelTutorial.ToggleMissionDescription;
        panelTutorial.claimMissionRewardButton.gameButton.onClick = () =>
        {
            if (panelTutorial.missionTransitioning) return;
            sim.tutorial.MissionRewardClaimed();
            ui.AddUiSound("missionReward");
        };
    }

    public SKRect speech => panelTutorial.speech;

    /// <summary>Everything is dark but what he points at.</summary>
    public bool isVeiled => panelTutorial.imageBlackCurtain.active;

    public override void InitStrings() => panelTutorial.InitStrings();

    /// <summary>A tap on the field. While he waits for something else, the ring doesn't answer, so he does.</summary>
    public void OnFieldTapped()
    {
        if (spoken is { target: not null } or { hasOkay: true } && !sim.tutorial.CanTotemFire()) Insist();
    }

    void Insist()
    {
        panelTutorial.Insist();
        ui.AddUiSound("uiDefaultFailClick");
    }

    /// <summary>The program went to the background: the missions wait until the player is there again.</summary>
    public void OnApplicationPaused() => panelTutorial.OnApplicationPaused();

    public override void Refresh(float dt)
    {
        var tutorial = sim.tutorial;
        // Nobody listens to him while a question is open, or before a reward is put away.
        var isBusy = ui.loadingTransition.active || ui.state is UiState.GENERAL_POPUP or UiState.MODE_UNLOCK_REWARD;
        var lesson = isBusy ? null : Lesson.Find(ui);
        // Whoever turns away from what he was told about has heard it.
        if (spoken is { hasOkay: true, isVeiled: false, at: { } place and not UiState.NONE }
            && (place != ui.state || ui.loadingTransition.active || spoken.sees?.Invoke(ui) == false)) tutorial.PressedOkay();
        var speaks = lesson is { text: not "" };
        if (speaks) Say(lesson!, tutorial.timeCounter);
        else spoken = null;
        HideTwin(spoken);
        panelTutorial.OpenClose(speaks);
        panelTutorial.OpenCloseOkay(speaks && lesson!.hasOkay);
        Point(speaks ? lesson : null, tutorial.timeCounter);
        ShowRing(tutorial);
        ShowMission(tutorial);
    }

    void Say(Lesson lesson, float time)
    {
        panelTutorial.figure = lesson.figure;
        panelTutorial.SetText(LM.GetFormat(lesson.text, lesson.values?.Invoke(sim) ?? []), time);
        panelTutorial.buttonOkay.label = LM.Get(lesson.okay);
        panelTutorial.Move(lesson.y);
        if (lesson != spoken) panelTutorial.Gesture(lesson.gesture);
        spoken = lesson;
    }

    /// <summary>Nobody stands beside himself: whoever lives on the open page steps out of it to speak.</summary>
    void HideTwin(Lesson? lesson)
    {
        if (lookedFor == (lesson, ui.state)) return;
        lookedFor = (lesson, ui.state);
        if (twin != null) twin.alpha = 1;
        twin = lesson == null ? null : panelTutorial.FindTwin();
        if (twin != null) twin.alpha = 0;
    }

    void Point(Lesson? lesson, float time)
    {
        var veil = panelTutorial.imageBlackCurtain;
        var target = lesson?.target?.Invoke(ui);
        // A page appears a moment after it was opened. Before that, there is nothing to point at.
        if (IsBeingPainted(target)) target = null;
        veil.lifted.Clear();
        if (lesson is { hasCurtain: true } && target != null) veil.lifted.Add(target);
        if (lesson?.lifted != null) veil.lifted.Add(lesson.lifted(ui));
        veil.active = lesson is { isVeiled: true };
        panelTutorial.SetArrow(target, lesson is { isUp: true }, time);
    }

    static bool IsBeingPainted(Element? e) => e != null && (e.isBeingPainted || IsBeingPainted(e.parent));

    /// <summary>The first ring drops out of the guide's box, flies to its place, and stays there.</summary>
    void ShowRing(TutorialManager tutorial)
    {
        var (step, time) = (tutorial.first, tutorial.timeCounter);
        var (box, flying, panelRing) = (panelTutorial.imageRingBg, panelTutorial.imageRing, ui.Get<RingHud>().panelRing);
        var isOffered = step == TutorialManager.First.RING_OFFER;
        var isClaimed = step == TutorialManager.First.RING_CLAIMED;
        var isFading = step == TutorialManager.First.FIGHT_RING && time < RING_FADE;

        box.active = isOffered || isClaimed && time < RING_FLIGHT;
        box.alpha = isOffered ? 1 : 1 - time / RING_FLIGHT;
        panelTutorial.buttonRingOffer.interactable = isOffered;
        if (isOffered) box.SetAnchorPosY(RING_DROP * Easing.At(Ease.InOutCirc, Math.Min(time / RING_DROP_TIME, 1)));
        panelTutorial.imageRingOffered.active = isOffered;

        flying.active = isClaimed || isFading;
        if (flying.active)
        {
            var way = isFading ? 1 : Easing.At(Ease.InOutCirc, Math.Min(time / RING_FLIGHT, 1));
            flying.position = Vector2.Lerp(panelTutorial.imageRingOffered.position, panelRing.ringPosition, way);
        }
        panelRing.alpha = isClaimed ? 0 : isFading ? time / RING_FADE : 1;
    }

    void ShowMission(TutorialManager tutorial)
    {
        if (tutorial.currentMission is not { } mission || ui.menu.hub || activeWorld != sim.worldStandard) panelTutorial.HideMission(false, true);
        else if (ui.state == UiState.NONE) panelTutorial.UpdateMission(mission, tutorial.missionIndex, tutorial.missionCount, activeWorld.IsRaining());
    }
}
