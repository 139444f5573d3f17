/*
 * Keeps one tutorial mission on screen and takes it through its states: sliding in, told, folded
 * into its button, complete with a claim button, sliding out. UpdateMission has to be called again
 * and again with the current mission; it shows, refreshes or hides, and a different mission gets
 * its turn in a later call, once the old one is gone. The movements are tween sequences, and Play
 * lets one run at a time. missionTransitioning marks a movement that toggling and completion wait
 * for, and missionProgressBlocked stops updates during a slide out. Both are cleared by callbacks
 * at the end of the sequences, so a new sequence must see to that too.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

// The current mission: tells what it is, shrinks to a button that shows how far it is, and ends as a button that pays.
public sealed partial class PanelTutorial
{
    /// <summary>
    /// SHOWN and HIDDEN are heights measured from the bottom edge, where the parent is anchored;
    /// the others on this line are seconds.
    /// </summary>
    const float SHOWN = 410, HIDDEN = -170, WAIT_AFTER_PAUSE = 2, TOLD = 2, TOLD_ON_DEMAND = 5;
    const float TEXT_WIDTH = 440, TEXT_WIDTH_BESIDE_BUTTON = 300;

    readonly Element missionParent;
    Element missionDescParent = null!, missionReward = null!;
    Label missionDesc = null!, missionsCount = null!, rewardText = null!;
    Picture rewardIcon = null!;
    MissionDisc missionDisc = null!;

    TutorialMission? shownMission;
    /// <summary>
    /// True from the start of an animated hide until OnMissionHidden. UpdateMission returns at once
    /// in between, so the outgoing mission is neither refreshed nor replaced half way.
    /// </summary>
    bool missionProgressBlocked;
    /// <summary>
    /// Seconds by which the next ShowMission holds back its slide; set on a pause and used up by
    /// one showing.
    /// </summary>
    float waitTimeToShow;
    Sequence? currentMissionSequence;

    public GameButton missionButton { get; private set; } = null!;
    public ButtonUpgradeAnim claimMissionRewardButton { get; private set; } = null!;

    /// <summary>It moves: nothing can be claimed before it stands still.</summary>
    public bool missionTransitioning { get; private set; }

    /// <summary>
    /// Fills the element fields above while it builds, so they are null until the constructor has
    /// called it. The two buttons share the right side (478 to 566 and 334 to 570), which is why
    /// ShowClaimButton shows one and hides the other.
    /// </summary>
    Element CreateMission() => new()
    {
        layer = Layer.DISPLAY, anchor = new(0.5f, 0), pivot = new(0.5f, 0), sizeDelta = new(580, 104), active = false,
        Children =
        [
            missionDescParent = new MissionBox
            {
                // Folds into the button.
                pivot = new(0.9f, 0.5f),
                Children =
                [
                    missionDesc = new Label { pivot = new(0, 0.5f), area = (26, 10, TEXT_WIDTH, 46), style = Styles.PanelBody.At(32) with { Weight = 900 },
                        align = Align.Left },
                    missionsCount = new Label { area = (26, 54, 186, 36), style = Styles.PanelNote, align = Align.Left },
                    missionReward = new Element
                    {
                        area = (220, 52, 220, 40),
                        Children = [rewardIcon = new Picture { area = (0, 0, 40, 40) },
                            rewardText = new Label { area = (48, 0, 172, 40), style = Styles.Label.At(28), align = Align.Left }],
                    },
                ],
            },
            missionButton = new GameButton { area = (478, 8, 88, 88), graphicTarget = new Picture(), Children = [missionDisc = new MissionDisc()] },
            claimMissionRewardButton = new ButtonUpgradeAnim { area = (334, 2, 236, 98), active = false, spriteNormal = "button/gold" },
        ],
    };

    /// <summary>
    /// With mission A shown and B passed in, the first call starts to hide A, calls in the next 0.9
    /// s do nothing, and the first one after that shows B. During a prestige a visible mission is
    /// still refreshed, but no new one is brought in.
    /// </summary>
    public void UpdateMission(TutorialMission mission, int missionIndex, int missionsCount, bool isDoingPrestige)
    {
        if (missionProgressBlocked) return;
        if (missionParent.active && mission != shownMission)
        {
            // Claimed: the next one comes when this one is gone.
            HideMission(true, true);
            return;
        }
        shownMission = mission;
        var isNew = !isDoingPrestige && !missionParent.active;
        if (isNew)
        {
            this.missionsCount.text = LM.GetFormat("TUTORIAL_MISSIONS_COUNT", missionIndex + 1, missionsCount);
            // Must come before SetMission: it activates the parent and sets missionTransitioning,
            // so a mission that is complete from the start shows its claim button directly and
            // doesn't play the completion animation.
            ShowMission(!mission.IsComplete);
        }
        if (missionParent.active) SetMission(mission, isNew, isDoingPrestige);
    }

    void SetMission(TutorialMission mission, bool isNew, bool isDoingPrestige)
    {
        if (mission.IsComplete && !missionTransitioning && !claimMissionRewardButton.active) MissionCompleteAnim(isDoingPrestige);
        // The order matters: if the line above has just started MissionCompleteAnim,
        // missionTransitioning is true by now, and the check waits for the callback in that
        // animation.
        if (isNew || !missionTransitioning) missionDisc.isChecked = mission.IsComplete;
        missionDisc.progress = mission.Progress;
        if (!isNew) return;
        missionDesc.text = mission.GetDescription();
        rewardText.text = claimMissionRewardButton.textUp.text = GameMath.GetDoubleString(mission.RewardAmount);
        claimMissionRewardButton.iconUpType = ButtonUpgradeAnim.GetIconTypeFromCurrency(mission.RewardCurrency);
        rewardIcon.sprite = claimMissionRewardButton.GetSpriteFromIconType(claimMissionRewardButton.iconUpType);
    }

    void ShowMission(bool isInProgress)
    {
        missionTransitioning = true;
        missionParent.active = true;
        missionParent.SetAnchorPosY(HIDDEN);
        missionParent.scale = new(0, 1);
        missionParent.alpha = 0;
        missionDescParent.active = missionButton.interactable = true;
        missionDescParent.SetScale(1);
        ShowClaimButton(!isInProgress);
        // With a wait of 2 the slide runs from 2 to 2.5 s, the scaling from 2.1 to 2.5 and the
        // fade from 2.2 to 2.4; the transition ends at 2.5, and a mission in progress folds at
        // 4.5. Insert counts from the start of the sequence, so the inserted tweens have to add
        // the wait themselves.
        var show = Tweens.Sequence()
            .AppendInterval(waitTimeToShow)
            .Append(missionParent.MoveYTo(SHOWN, 0.5f).SetEase(Ease.OutBack))
            .Insert(waitTimeToShow + 0.1f, missionParent.ScaleTo(1, 0.4f).SetEase(Ease.OutBack))
            .Insert(waitTimeToShow + 0.2f, missionParent.FadeTo(1, 0.2f))
            .AppendCallback(FinishMissionTransition);
        // Cleared after the sequence has taken its times from it, so the missions that follow come
        // without the wait.
        waitTimeToShow = 0;
        Play(isInProgress ? show.AppendInterval(TOLD).AppendCallback(CollapseMission) : show);
    }

    /// <summary>
    /// Resets both scales as well, because MissionCompleteAnim leaves missionButton with a width of
    /// 0 and the next mission needs it whole.
    /// </summary>
    void ShowClaimButton(bool canClaim)
    {
        claimMissionRewardButton.active = canClaim;
        missionButton.active = missionReward.active = !canClaim;
        claimMissionRewardButton.SetScale(1);
        missionButton.SetScale(1);
        // Beside the button there is room for two lines, or a long one would be cut.
        missionsCount.active = !canClaim;
        missionDesc.wrap = canClaim;
        // 26 + 300 ends at 326, short of the claim button at 334; 26 + 440 ends at 466, short of
        // the round button at 478.
        missionDesc.area = canClaim ? (26, 10, TEXT_WIDTH_BESIDE_BUTTON, 84) : (26, 10, TEXT_WIDTH, 46);
    }

    /// <summary>
    /// Plays when a mission becomes complete while it is shown. Starting it through Play also ends
    /// a fold still pending from ShowMission or ExpandMission, so the text doesn't close beside the
    /// claim button.
    /// </summary>
    void MissionCompleteAnim(bool isDoingPrestige)
    {
        missionTransitioning = true;
        missionButton.interactable = false;
        var sequence = Tweens.Sequence()
            .Append(missionDisc.ScaleTo(1.2f, 0.3f).SetEase(Ease.InOutBack))
            .AppendCallback(() =>
            {
                missionDisc.isChecked = true;
                manager.AddUiSound("missionDone");
            })
            .Append(missionDisc.ScaleTo(1, 0.3f))
            .AppendInterval(0.2f);
        // No claim button here: the mission is checked off and leaves by itself. The hide has to
        // be forced, since missionTransitioning is still true.
        if (isDoingPrestige)
        {
            Play(sequence.AppendCallback(() => HideMission(true, true)));
            return;
        }
        Play(sequence
            .Append(missionButton.ScaleTo(new System.Numerics.Vector2(0, 1), 0.4f).SetEase(Ease.InBack))
            .AppendCallback(() =>
            {
                ShowClaimButton(true);
                claimMissionRewardButton.scale = new(0, 1);
                // A box that is already open stays as it is, and the scaling to 1 below changes
                // nothing; a folded one opens from a width of 0.
                if (missionDescParent.active) return;
                missionDescParent.active = true;
                missionDescParent.scale = new(0, 1);
            })
            .Append(claimMissionRewardButton.ScaleTo(1, 0.6f).SetEase(Ease.OutBack))
            .Join(missionDescParent.ScaleTo(1, 0.4f).SetEase(Ease.OutBack))
            .AppendCallback(FinishMissionTransition));
    }

    public void HideMission(bool forceHide, bool animated)
    {
        // && binds before ||. A second animated hide is ignored while one runs, but an instant one
        // cuts in; without forceHide, any movement under way is left to finish.
        if (!missionParent.active || missionProgressBlocked && animated || missionTransitioning && !forceHide) return;
        CancelMissionAnimations();
        if (!animated)
        {
            OnMissionHidden();
            return;
        }
        missionProgressBlocked = missionTransitioning = true;
        Play(Tweens.Sequence()
            .Append(missionParent.MoveYTo(HIDDEN, 0.4f).SetEase(Ease.InBack))
            .Join(missionParent.FadeTo(0, 0.4f).SetEase(Ease.InCubic))
            .AppendInterval(0.5f)
            .AppendCallback(OnMissionHidden));
    }

    /// <summary>
    /// Clearing active matters as much as the flags: it is how UpdateMission knows that the next
    /// mission is new.
    /// </summary>
    void OnMissionHidden() => missionParent.active = missionTransitioning = missionProgressBlocked = false;
    void FinishMissionTransition() => missionTransitioning = false;
    public void CancelMissionAnimations() => currentMissionSequence?.Kill();

    public void OnApplicationPaused()
    {
        CancelMissionAnimations();
        // Forced and instant, so it works in the middle of any movement and resets the flags that
        // the cancelled sequence no longer gets to clear.
        HideMission(true, false);
        waitTimeToShow = WAIT_AFTER_PAUSE;
    }

    public void ToggleMissionDescription()
    {
        // A box that stops half way in or out would stay there.
        if (missionTransitioning) return;
        if (missionDescParent.active) CollapseMission();
        else ExpandMission();
    }

    /// <summary>
    /// missionTransitioning falls after 0.2 s, before the 5 s of reading, so a toggle can fold the
    /// box early; that fold then replaces the waiting sequence.
    /// </summary>
    void ExpandMission()
    {
        missionTransitioning = missionDescParent.active = true;
        Play(Tweens.Sequence()
            .Append(missionDescParent.ScaleTo(1, 0.2f).SetEase(Ease.OutBack))
            .AppendCallback(FinishMissionTransition)
            .AppendInterval(TOLD_ON_DEMAND)
            .AppendCallback(CollapseMission));
    }

    void CollapseMission()
    {
        missionTransitioning = true;
        Play(Tweens.Sequence()
            .Append(missionDescParent.ScaleTo(new System.Numerics.Vector2(0, 1), 0.2f).SetEase(Ease.InBack))
            .AppendCallback(() => missionDescParent.active = missionTransitioning = false));
    }

    /// <summary>
    /// Killing the previous sequence also drops its callbacks still to come, such as a delayed
    /// fold. CollapseMission gets here from the last callback of a running sequence, so nothing may
    /// be appended after that callback.
    /// </summary>
    void Play(Sequence sequence)
    {
        CancelMissionAnimations();
        currentMissionSequence = sequence;
        sequence.Play();
    }

    sealed class MissionBox : Element
    {
        static readonly SKColor top = new(0x4E, 0x43, 0x9A, 245), bottom = new(0x2E, 0x26, 0x60, 245);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.SoftShadow(box, 26, 6, 8, 0.5f);
            canvas.Round(box, 26, Col.Ink.Fade(0.92f));
            // The radius shrinks with the inset, 26 - 4 = 22, which keeps the dark rim even around
            // the corners.
            canvas.Round(box.In(4), 22, top, bottom);
            canvas.RoundLine(box.In(5.5f), 21, Col.PanelEdge.Fade(0.7f), 2.5f);
        }
    }

    /// <summary>A scroll with a ring of progress around it; once that is closed, a check.</summary>
    sealed class MissionDisc : Element
    {
        /// <summary>
        /// One step is 3 degrees of the ring. Rounding down leaves a gap until the mission is done:
        /// 0.999 becomes 119 / 120, or 357 degrees, and the ring closes at 1.
        /// </summary>
        const float STEPS = 120;

        static readonly SKColor face = new(0x5A, 0x4D, 0xA0);

        public bool isChecked { get; set => Set(ref field, value); }

        // Smaller steps can't be seen.
        public float progress { get; set => Set(ref field, MathF.Floor(Math.Clamp(value, 0, 1) * STEPS) / STEPS); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Disc(box.MidX, box.MidY, 40, Col.Ink);
            canvas.Disc(box.MidX, box.MidY, 36, face);
            // Starts at the top and runs clockwise, so a progress of 0.25 sweeps 90 degrees and
            // ends at the right.
            canvas.DrawArc(Paints.Around(box.MidX, box.MidY, 62), -90, 360 * progress, false, Paints.Pen(Col.Gold, 9));
            canvas.Disc(box.MidX, box.MidY, 25, Col.PanelDeep);
            Icons.Small(canvas, isChecked ? "check" : "scroll", isChecked ? "white" : "scroll", box.MidX, box.MidY, isChecked ? 30 : 38);
        }
    }
}
