using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

// Presses every button of every screen to see where it leads, and looks for the way out again.
public sealed partial class Player
{
    /// <summary>Rows of a list are alike: after so many that led nowhere new, the rest isn't tried.</summary>
    const int OF_A_KIND = 4;

    /// <summary>Language and notation belong to the whole process, and so to all games that run beside this one.</summary>
    static readonly string[] untouched = ["languages", "notationWidget"];

    /// <summary>The screens that were found, each with the first button that led there.</summary>
    readonly Dictionary<UiState, (UiState from, GameButton button)> ways = [];
    readonly HashSet<UiState> leftByTouch = [], leftByKey = [];

    /// <summary>Every screen that can be reached now. All of them can be left by touch and by key, except for questions, which want an answer.</summary>
    public IReadOnlyCollection<UiState> Explore()
    {
        GoTo(UiState.NONE);
        Explore(UiState.NONE);
        foreach (var state in ways.Keys)
        {
            if (!leftByTouch.Contains(state)) throw Fail($"No button leads out of {state}.");
            if (!leftByKey.Contains(state) && !UiManager.IsInUnclosableMenus(state)) throw Fail($"Escape doesn't lead out of {state}.");
        }
        GoTo(UiState.NONE);
        return ways.Keys;
    }

    /// <summary>Leaves the mouse to a small child, at most until it has closed the game.</summary>
    public void Fumble(float seconds)
    {
        var random = new Random(seed);
        for (var end = time + seconds; time < end && !main.hasQuit; Wait(random.NextSingle()))
        {
            if (random.Next(12) == 0)
            {
                Type(random.Next(2) == 0 ? Key.Back : random.GetItems(Enum.GetValues<Key>(), 1)[0]);
                continue;
            }
            GameButton[] buttons = [.. ui.canvas.Descendants().OfType<GameButton>().Where(static button => button.activeInHierarchy)];
            var at = random.Next(3) == 0 || buttons.Length == 0 ? new(random.Next(-540, 540), random.Next(-960, 960)) : random.GetItems(buttons, 1)[0].centre;
            if (ui.canvas.HitTest(at) is { } hit && untouched.SelectMany(Find).Any(hit.IsInside)) continue;
            Touch(new(at.X + UiCanvas.WIDTH / 2, UiCanvas.HEIGHT / 2 - at.Y));
        }
    }

    void Explore(UiState state)
    {
        TryEscape(state);
        HashSet<GameButton> tried = [];
        Dictionary<string, int> kinds = [];
        for (var isFresh = false; ;)
        {
            // Some ways close behind the player: a hero's skills open by themselves only while there is something to learn.
            if (!GoTo(state))
            {
                // Nothing was seen of it yet: perhaps another way leads there.
                if (tried.Count == 0) ways.Remove(state);
                return;
            }
            var button = ui.canvas.Descendants().OfType<GameButton>()
                .OrderBy(ClosesSomething).FirstOrDefault(button => button is { interactable: true, activeInHierarchy: true }
                && !tried.Contains(button) && kinds.GetValueOrDefault(Describe(button)) < OF_A_KIND && FindPoint(button, out _) != null
                    && !untouched.SelectMany(Find).Any(button.IsInside));
            if (button == null && isFresh) return;
            isFresh = button == null;
            if (button == null)
            {
                // Something may lie over the rest.
                GoTo(UiState.NONE);
                continue;
            }
            tried.Add(button);
            // Some pages replace their buttons when one is pressed.
            var kind = Describe(button);
            Press(button);
            Settle();
            // A book is closed before it is put away.
            if (ui.state == state && ClosesSomething(button) && FindPoint(button, out _) != null)
            {
                Press(button);
                Settle();
            }
            if (ui.state != state) leftByTouch.Add(state);
            if (ui.state is not UiState.NONE && ui.state != state && ways.TryAdd(ui.state, (state, button))) Explore(ui.state);
            else kinds[kind] = kinds.GetValueOrDefault(kind) + 1;
        }
    }

    /// <summary>Those are tried last, to see everything before it is gone.</summary>
    static bool ClosesSomething(GameButton button) => button.symbol is "cross/white" or "back/white"
        || button.width * button.height > UiCanvas.WIDTH * UiCanvas.HEIGHT / 4;

    void TryEscape(UiState state)
    {
        // There it ends the game.
        if (state == UiState.HUB) leftByKey.Add(state);
        else
        {
            Type(Key.Back);
            Settle();
            if (ui.state != state) leftByKey.Add(state);
        }
    }

    /// <summary>Until nothing moves or speaks any more.</summary>
    void Settle()
    {
        Wait(0.5f);
        WaitUntil("the curtain opens", () => !ui.isBlocked);
        while (Listen() || TakeReward()) WaitUntil("the curtain opens", () => !ui.isBlocked);
    }

    bool GoTo(UiState state)
    {
        Settle();
        if (ui.state == state) return true;
        if (state != UiState.NONE)
        {
            var (from, button) = ways[state];
            if (!GoTo(from) || FindPoint(button, out _) == null || !button.interactable) return false;
            Press(button);
            Settle();
            return ui.state == state;
        }
        for (var i = 0; ui.state != UiState.NONE; i++)
        {
            if (i > 9) throw Fail("The fight can't be reached any more.");
            if (ui.state == UiState.HUB) Press("buttonsGameMode[0].gameButton");
            else if (UiManager.IsInUnclosableMenus(ui.state))
            {
                if (Sees("buttonNo")) Press("buttonNo");
                else if (Sees("buttonYes")) Press("buttonYes");
                else
                {
                    // Shows end by themselves, or want to be touched.
                    Touch(new(UiCanvas.WIDTH / 2, 1500));
                    Wait(2);
                }
            }
            else Type(Key.Back);
            Settle();
        }
        return true;
    }
}
