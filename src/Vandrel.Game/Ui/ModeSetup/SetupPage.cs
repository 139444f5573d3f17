using Vandrel.Engine;
using Vandrel.Simulation;
using Environment = Vandrel.Simulation.Environment;

namespace Vandrel.Game;

/// <summary>Where the player puts a team together. What surrounds the line-up is up to the mode.</summary>
public abstract class SetupPage : HubPage
{
    const int MOST_HEROES = 5;
    const float buttonsDeltaX = 194;

    /// <summary>The ring first, then the heroes.</summary>
    public readonly TeamSlot[] buttonsSelect = [.. Enumerable.Range(0, MOST_HEROES + 1)
        .Select(static i => new TeamSlot(i) { anchor = new(0.5f, 0.5f), sizeDelta = new(176, 216) })];
    public readonly GameButton buttonStart = new() { look = "green" }, randomTeam = new() { look = "blue", symbol = "dice/dice" };

    protected SetupPage(string symbol, Element? ground = null) : base(symbol, ground)
    {
        Add(randomTeam);
        Add(buttonStart);
    }

    public virtual void InitStrings()
    {
        textHeader.text = LM.Get("UI_MODE_SETUP_HEADER");
        buttonStart.label = LM.Get("UI_MODE_SETUP_START");
        foreach (var slot in buttonsSelect) slot.InitStrings();
    }

    protected abstract void ShowTeam(TotemDataBase? totem, IReadOnlyList<HeroDataBase?> heroes);

    /// <summary>What is missing next shines.</summary>
    public void SetButtons(bool isTotem, TotemDataBase? totem, IReadOnlyList<HeroDataBase?> heroes)
    {
        buttonsSelect[0].active = isTotem;
        buttonsSelect[0].Show(totem);
        for (var i = 1; i < buttonsSelect.Length; i++)
        {
            buttonsSelect[i].active = i <= heroes.Count;
            if (buttonsSelect[i].active) buttonsSelect[i].Show(heroes[i - 1]);
        }
        ShowTeam(isTotem ? totem : null, heroes);

        var shown = buttonsSelect.Where(static slot => slot.active).ToList();
        var delta = shown.Count >= 5 ? Math.Min(buttonsDeltaX, 1000f / shown.Count) : buttonsDeltaX + 20;
        var next = shown.Find(static slot => slot.isEmpty);
        foreach (var (i, slot) in shown.Index())
        {
            slot.anchoredPosition = new(delta * (i - (shown.Count - 1) / 2f), 0);
            slot.isNext = slot == next;
        }
    }
}
