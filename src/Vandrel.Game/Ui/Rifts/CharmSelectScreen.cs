/*
 * Shows charms to choose from, or the curses of a rift, as a column of cards in one shared panel.
 * The draft screen enters with an empty panel, sends a command for the next draft and looks for
 * the offers in Refresh; a click on a card selects it, and the button sends its index to the
 * simulation. The curses screen has its cards at once and asks for no choice, so its button just
 * closes. When either screen is left, the battle is told to go on.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Gifts of the gate, one of which goes along. Curses come in the same way, and nobody is asked.</summary>
public sealed class PanelCharmSelect : RiftPopup
{
    const float STEP = 420, MIDDLE = 920, SLIDE = 0.2f, TURN = 0.7f;
    /// <summary>
    /// Sounds are numbered 0 to 3, so from the fourth card on the highest one repeats.
    /// </summary>
    const int NOTES = 4;

    public readonly GameButton selectButton;
    public readonly List<CharmOption> charmOptionCards = [];
    readonly Label textNothing;

    public PanelCharmSelect(Mood mood) : base(mood)
    {
        popupRect.Add(selectButton = new GameButton { look = "green" });
        popupRect.Add(textNothing = new Label { area = (120, 800, 840, 200), style = Styles.PanelBody.At(44), wrap = true, active = false });
    }

    /// <summary>
    /// The place of the chosen card in charmOptionCards, or -1 while nothing is chosen. Show sets
    /// it back.
    /// </summary>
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
        float k = cards.Count > 3 ? 0.8f : 1, step = STEP * k, height = CharmOption.HEIGHT * k, first = MIDDLE - (cards.Count - 1) * step / 2;
        // Header and button follow the length of the column. Three cards have their middles at
        // 500, 920 and 1340, with the button at 1590; four shrink to 80%, with a step of 336, and
        // start at 416.
        textHeader.area = (190, first - height / 2 - 180, 700, 112);
        selectButton.area = (320, first + (cards.Count - 1) * step + height / 2 + 58, 440, 140);
        // In a choice the button stays locked until Select has run; otherwise there is nothing to
        // wait for.
        selectButton.interactable = !isChoice;
        var s = Tweens.Sequence();
        for (var i = 0; i < cards.Count; i++)
        {
            // The lambdas need a copy for each round, as a for loop has a single variable that
            // they would all see at its final value.
            var index = i;
            var card = new CharmOption { area = (30, first + i * step - height / 2, 1014, height), view = cards[i], turn = isTurned ? 1 : 0 };
            card.gameButton.interactable = isChoice;
            card.gameButton.onClick = () => Select(index);
            charmOptionCards.Add(card);
            popupRect.Add(card);
            if (isTurned) continue;
            var rest = card.anchoredPosition.X;
            // Starts the card one canvas width to the left of its resting place, which was read
            // just before.
            card.SetAnchorPosX(rest - UiCanvas.WIDTH);
            // Turning begins when the last card has slid in. With three cards the slides start at
            // 0, 0.1 and 0.2 and end by 0.4; the turns start at 0.4, 0.55 and 0.7, and the last
            // ends at 1.4.
            s.Insert(0.1f * i, card.MoveXTo(rest, SLIDE).SetEase(Ease.OutCirc)).InsertCallback(0.1f * i, () => PlayNote("uiCharmChoiceEnter", index))
                .Insert(0.1f * cards.Count + 0.1f + 0.15f * i, Tweens.To(() => card.turn, value => card.turn = value, 1, TURN))
                .InsertCallback(0.1f * cards.Count + 0.1f + 0.15f * i, () => PlayNote("uiCharmChoiceTurn", index));
        }
        s.SetTarget(this).Play();
    }

    public void ShowNothing(string text)
    {
        // Has to come first, since Show hides the text again. Passing no choice also unlocks the
        // button, which is then a way out.
        Show([], false, true);
        textNothing.active = true;
        textNothing.text = text;
    }

    public Action<string> Play { get; set; } = static _ => { };

    /// <summary>Each card a note higher.</summary>
    void PlayNote(string clips, int index) => Play($"{clips}/{Math.Min(index, NOTES - 1)}");

    /// <summary>
    /// May be called again to change the choice: the new card grows back to full size and the
    /// others shrink to 95%.
    /// </summary>
    void Select(int index)
    {
        selectedIndex = index;
        selectButton.interactable = true;
        foreach (var (i, card) in charmOptionCards.Index())
        {
            card.isChosen = i == index;
            card.ScaleTo(i == index ? 1 : 0.95f, 0.15f);
        }
        onSelected?.Invoke();
    }
}

/// <summary>The battle waits until the player has chosen.</summary>
public sealed class CharmSelectScreen : PopupScreen
{
    /// <summary>
    /// How many refreshes without an offer pass before the player is told that there is nothing.
    /// </summary>
    const int FRAMES_FOR_AN_OFFER = 10;

    readonly PanelCharmSelect panel;
    bool isShown;
    int framesWaited;

    public CharmSelectScreen(UiManager ui) : base(ui, UiState.CHARM_SELECTING)
    {
        panel = Add(new PanelCharmSelect(Mood.Plain) { onClose = Close, Play = ui.AddUiSound }, Layer.POPUP);
        panel.selectButton.onClick = Button_OnCharmDraftSelected;
        panel.onSelected = () => ui.AddUiSound("uiOpenTabClick");
    }

    public override void InitStrings()
    {
        panel.textHeader.text = LM.Get("CHARM_SELECT_HEADER");
        panel.selectButton.label = LM.Get("UI_SELECT");
    }

    public void Open()
    {
        ui.AddUiSound("charmDraft");
        ui.Push(UiState.CHARM_SELECTING);
    }

    public override Menu Enter(UiState state, UiState old)
    {
        (isShown, framesWaited) = (false, 0);
        // Also decides whether Back works, so the first charm can't be avoided that way either.
        panel.buttonClose.active = sim.tutorial.firstCharm == TutorialManager.FirstCharm.FIN;
        // Clears away the cards of the last draft and locks the button until new ones have come.
        panel.Show([], isChoice: true, isTurned: true);
        ui.command = new UiCommandGetNextCharmDraft();
        return Over(panel);
    }

    /// <summary>However it ends, the battle goes on.</summary>
    public override void Leave(UiState state, UiState next) => ui.command = new UiCommandSetPauseState(false);

    /// <summary>The first charm has to be taken.</summary>
    public override void Back(UiState state)
    {
        if (panel.buttonClose.active) Close();
    }

    public override void Refresh(float dt)
    {
        // Once the offers are shown they are not built again; that would restart the animation and
        // lose the selection.
        if (isShown || activeWorld.activeChallenge is not ChallengeRift rift) return;
        if (rift.draft.nextCharmDraftEffects is { } offers)
        {
            isShown = true;
            panel.Show([.. offers.Select(static charm => EnchantmentView.Of(charm))], isChoice: true, isTurned: false);
        }
        else if (++framesWaited == FRAMES_FOR_AN_OFFER)
        {
            // The exact comparison makes this run once, at the tenth refresh without an offer. As
            // isShown stays false, offers that come later are still shown.
            panel.ShowNothing(LM.Get(LKeys.CHARM_SELECT_NOTHING));
            // With nothing to take, even a player without a first charm must be able to leave.
            panel.buttonClose.active = true;
        }
    }

    void Button_OnCharmDraftSelected()
    {
        // Happens when there was nothing to choose, as the button of a real choice is locked until
        // a card is selected.
        if (panel.selectedIndex < 0)
        {
            Close();
            return;
        }
        ui.Get<RiftHud>().DoCharmGoAnimation(panel.charmOptionCards[panel.selectedIndex]);
        // The cards were built in the order of the draft's offers, so the index fits both lists.
        ui.command = new UiCommandSelectCharmOffer(panel.selectedIndex);
        ui.AddUiSound("uiWorldUpgrade");
        ui.AddUiSound("uiCharmSelected");
        ui.Close(this);
    }
}

/// <summary>What is coming. The battle waits until the player has seen it.</summary>
public sealed class CursesScreen : PopupScreen
{
    readonly PanelCharmSelect panel;

    /// <summary>A cursed gate was just entered: soon the cards come and turn one after the other.</summary>
    public bool isIntroduction { get; set; }

    public CursesScreen(UiManager ui) : base(ui, UiState.CURSES)
    {
        panel = Add(new PanelCharmSelect(Mood.Cursed) { onClose = Close, Play = ui.AddUiSound }, Layer.POPUP);
        panel.selectButton.onClick = Close;
    }

    public override void InitStrings()
    {
        panel.textHeader.text = LM.Get("CURRENT_CURSES");
        panel.selectButton.label = LM.Get("UI_OKAY");
    }

    public void Open()
    {
        ui.AddUiSound("uiPopupAppear");
        ui.Push(UiState.CURSES);
    }

    /// <summary>
    /// Asks for the screen unprompted when an introduction is pending and the active challenge is a
    /// cursed rift.
    /// </summary>
    public override bool IsDue(UiState state) => isIntroduction && activeWorld.activeChallenge is ChallengeRift { IsCursed: true };

    public override Menu Enter(UiState state, UiState old)
    {
        // The cast needs an active rift. IsDue checks for one, but Open doesn't, so its callers
        // have to see to that.
        panel.Show([.. ((ChallengeRift)activeWorld.activeChallenge).activeCurseEffects.Select(static curse => EnchantmentView.Of(curse))],
            isChoice: false, isTurned: !isIntroduction);
        // Cleared after Show has used it; otherwise IsDue would ask for the screen again. Later
        // visits show the cards already turned.
        isIntroduction = false;
        // Paired with the command in Leave, which lets the battle run again.
        ui.command = new UiCommandSetPauseState(true);
        return Over(panel);
    }

    public override void Leave(UiState state, UiState next) => ui.command = new UiCommandSetPauseState(false);
}
