using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Gifts of the gate, one of which goes along. Curses come in the same way, and nobody is asked.</summary>
public sealed class PanelCharmSelect : RiftPopup
{
    const float STEP = 420, MIDDLE = 920, SLIDE = .2f, TURN = .7f;

    public readonly GameButton selectButton;
    public readonly List<CharmOption> charmOptionCards = [];
    readonly Label textNothing;

    public PanelCharmSelect(Mood mood) : base(mood)
    {
        popupRect.Add(selectButton = new GameButton { look = "green" });
        popupRect.Add(textNothing = new Label { area = (120, 800, 840, 200), style = Styles.PanelBody.At(44), wrap = true, active = false });
    }

    public int selectedIndex { get; private set; }
    public Action? onSelected { get; set; }

    /// <summary>The cards slide in, turn one after the other, and then the button appears.</summary>
    public void Show(IReadOnlyList<EnchantmentView> cards, bool isChoice, bool isTurned)
    {
        foreach (var old in charmOptionCards) old.Destroy();
        charmOptionCards.Clear();
        selectedIndex = -1;
        textNothing.active = false;
        // A fourth card makes all of them a little smaller.
        float k = cards.Count > 3 ? .8f : 1, step = STEP * k, height = CharmOption.HEIGHT * k, first = MIDDLE - (cards.Count - 1) * step / 2;
        textHeader.area = (190, first - height / 2 - 180, 700, 112);
        selectButton.area = (320, first + (cards.Count - 1) * step + height / 2 + 58, 440, 140);
        selectButton.interactable = !isChoice;
        var s = Tweens.Sequence();
        for (var i = 0; i < cards.Count; i++)
        {
            var index = i;
            var card = new CharmOption { area = (30, first + i * step - height / 2, 1014, height), view = cards[i], turn = isTurned ? 1 : 0 };
            card.gameButton.interactable = isChoice;
            card.gameButton.onClick = () => Select(index);
            charmOptionCards.Add(card);
            popupRect.Add(card);
            if (isTurned) continue;
            var rest = card.anchoredPosition.X;
            card.SetAnchorPosX(rest - UiCanvas.WIDTH);
            s.Insert(.1f * i, card.MoveXTo(rest, SLIDE).SetEase(Ease.OutCirc)).InsertCallback(.1f * i, () => Play("uiCharmChoiceEnter", index))
                .Insert(.1f * cards.Count + .1f + .15f * i, Tweens.To(() => card.turn, value => card.turn = value, 1, TURN))
                .InsertCallback(.1f * cards.Count + .1f + .15f * i, () => Play("uiCharmChoiceTurn", index));
        }
        s.SetTarget(this).Play();
    }

    public void ShowNothing(string text)
    {
        Show([], false, true);
        textNothing.active = true;
        textNothing.text = text;
    }

    public Action<string, int> Play { get; set; } = static (_, _) => { };

    void Select(int index)
    {
        selectedIndex = index;
        selectButton.interactable = true;
        foreach (var (i, card) in charmOptionCards.Index())
        {
            card.isChosen = i == index;
            card.ScaleTo(i == index ? 1 : .95f, .15f);
        }
        onSelected?.Invoke();
    }
}

/// <summary>The battle waits until the player has chosen, or has seen what is coming.</summary>
public sealed class CharmSelectScreen : PopupScreen
{
    const int FRAMES_FOR_AN_OFFER = 10, NOTES = 4;

    readonly PanelCharmSelect draft, curses;
    bool isCurseInfo, isIntroduction, isShown;
    int framesWaited;

    /// <summary>A cursed gate was just entered.</summary>
    public bool willIntroduceCurses { get; set; }

    public CharmSelectScreen(UiManager ui) : base(ui, UiState.CHARM_SELECTING)
    {
        draft = Add(new PanelCharmSelect(Mood.Plain) { onClose = Close, Play = Play }, Layer.POPUP);
        curses = Add(new PanelCharmSelect(Mood.Cursed) { onClose = Close, Play = Play }, Layer.POPUP);
        draft.selectButton.onClick = Button_OnCharmDraftSelected;
        draft.onSelected = () => ui.AddUiSound("uiOpenTabClick");
        curses.selectButton.onClick = Close;
    }

    /// <summary>Each card a note higher.</summary>
    void Play(string clips, int index) => ui.AddUiSound($"{clips}/{Math.Min(index, NOTES - 1)}");

    ChallengeRift? rift => activeWorld.activeChallenge as ChallengeRift;

    public override void InitStrings()
    {
        draft.textHeader.text = LM.Get("CHARM_SELECT_HEADER");
        draft.selectButton.label = LM.Get("UI_SELECT");
        curses.textHeader.text = LM.Get("CURRENT_CURSES");
        curses.selectButton.label = LM.Get("UI_OKAY");
    }

    public void OpenDraft() => Open(false);
    public void OpenCurses() => Open(true);

    void Open(bool curses)
    {
        (isCurseInfo, isIntroduction) = (curses, false);
        ui.AddUiSound(curses ? "uiPopupAppear" : "charmDraft");
        ui.Push(UiState.CHARM_SELECTING);
    }

    public override bool IsDue(UiState state)
    {
        if (!willIntroduceCurses || rift is not { IsCursed: true } || ui.loadingTransition.active) return false;
        willIntroduceCurses = false;
        return isCurseInfo = isIntroduction = true;
    }

    public override Menu Enter(UiState state, UiState old)
    {
        (isShown, framesWaited) = (isCurseInfo, 0);
        if (isCurseInfo)
        {
            curses.Show([.. rift!.activeCurseEffects.Select(static curse => EnchantmentView.Of(curse))], isChoice: false, isTurned: !isIntroduction);
            ui.command = new UiCommandSetPauseState(true);
            return Over(curses);
        }
        draft.buttonClose.active = sim.tutorial.firstCharm == TutorialManager.FirstCharm.FIN;
        draft.Show([], isChoice: true, isTurned: true);
        ui.command = new UiCommandGetNextCharmDraft();
        return Over(draft);
    }

    /// <summary>However it ends, the battle goes on.</summary>
    public override void Leave(UiState state, UiState next) => ui.command = new UiCommandSetPauseState(false);

    /// <summary>The first charm has to be taken.</summary>
    public override void Back(UiState state)
    {
        if (isCurseInfo || draft.buttonClose.active) Close();
    }

    public override void Refresh(float dt)
    {
        if (isShown || rift == null) return;
        if (rift.nextCharmDraftEffects is { } offers)
        {
            isShown = true;
            draft.Show([.. offers.Select(static charm => EnchantmentView.Of(charm))], isChoice: true, isTurned: false);
        }
        else if (++framesWaited == FRAMES_FOR_AN_OFFER)
        {
            draft.ShowNothing(LM.Get(LKeys.CHARM_SELECT_NOTHING));
            draft.buttonClose.active = true;
        }
    }

    void Button_OnCharmDraftSelected()
    {
        if (draft.selectedIndex < 0)
        {
            Close();
            return;
        }
        ui.Get<RiftHud>().DoCharmGoAnimation(draft.charmOptionCards[draft.selectedIndex]);
        ui.command = new UiCommandSelectCharmOffer(draft.selectedIndex);
        ui.AddUiSound("uiWorldUpgrade");
        ui.AddUiSound("uiCharmSelected");
        ui.Close(this);
    }
}
