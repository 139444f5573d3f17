namespace Vandrel.Simulation;

/// <summary>The choice between charms that a rift offers now and then.</summary>
public sealed class CharmDraft(ChallengeRift rift)
{
    internal const float SECONDS_BETWEEN_DRAFTS = 45;
    const float SECONDS_BEFORE_FIRST_DRAFT = 10, WEIGHT = 100, DISCARDED_CARD_FACTOR = 0.7f, CHOSEN_CARD_FACTOR = 0.85f;
    const int NUM_CARDS = 3;

    /// <summary>Charms that the player may still pick.</summary>
    public int numCharmSelection { get; internal set; }

    /// <summary>Seconds until the next one.</summary>
    public float charmSelectionAddTimer { get; internal set; }

    /// <summary>The merchant's tray has room for one more.</summary>
    internal int numCharmSelectionAdd;

    /// <summary>The merchant chooses, instead of the player.</summary>
    internal bool pickRandomCharms;

    /// <summary>What lies open, if anything.</summary>
    public List<CharmEffectData>? nextCharmDraftEffects { get; private set; }

    /// <summary>Offered and not chosen, once for each time.</summary>
    public List<int> discardedCharms { get; } = [];

    /// <summary>Where the open draw left the random numbers. Choosing a charm makes it final.</summary>
    int charmDraftTempSeed;
    bool earnedCharmSelectionBefore;

    public int GetCharmSelectionNum() => NUM_CARDS + numCharmSelectionAdd;
    public float GetCharmSelectionProgress() => numCharmSelection > 0 ? 1 : Math.Clamp(1 - charmSelectionAddTimer / SECONDS_BETWEEN_DRAFTS, 0, 1);

    /// <summary>Before a run.</summary>
    internal void Reset()
    {
        (numCharmSelection, charmSelectionAddTimer) = (0, SECONDS_BEFORE_FIRST_DRAFT);
        (numCharmSelectionAdd, pickRandomCharms) = (0, false);
        nextCharmDraftEffects = null;
        discardedCharms.Clear();
    }

    internal void Update(float dt)
    {
        charmSelectionAddTimer -= dt;
        if (charmSelectionAddTimer <= 0)
        {
            charmSelectionAddTimer = SECONDS_BETWEEN_DRAFTS;
            Add();
        }
        while (pickRandomCharms && numCharmSelection > 0)
        {
            TryToPickNextCharmEffects();
            if (nextCharmDraftEffects is not { } offers) return;
            TryToClaimCharm(rift.world.random.GetRandomInt(0, offers.Count));
        }
    }

    internal void Add()
    {
        numCharmSelection++;
        earnedCharmSelectionBefore = true;
        rift.Play("charmSelectionAvailable", "");
    }

    /// <summary>Whoever sees this for the first time shall not wait longer.</summary>
    internal void HurryFirst()
    {
        if (!earnedCharmSelectionBefore) charmSelectionAddTimer = 0;
    }

    /// <summary>Asking again shows the same charms until one is claimed.</summary>
    public void TryToPickNextCharmEffects()
    {
        var random = rift.world.random;
        var charms = rift.world.currentSim.charms.GetAvailableCharms();
        foreach (var effect in rift.riftEffects) charms = effect.OnCharmDraft(charms);
        List<float> weights = [.. charms.Select(charm => WEIGHT
            * MathF.Pow(DISCARDED_CARD_FACTOR, discardedCharms.Count(id => id == charm.id))
            * MathF.Pow(CHOSEN_CARD_FACTOR, rift.activeCharmEffects.Count(active => active == charm)))];
        var seed = random.seedCharmdraft;
        List<CharmEffectData> drawn = [];
        for (var count = Math.Min(GetCharmSelectionNum(), charms.Count); count > 0; count--)
        {
            var i = random.GetRouletteOutcome(weights, RandType.CharmDraft);
            drawn.Add(charms[i]);
            charms.RemoveAt(i);
            weights.RemoveAt(i);
        }
        (charmDraftTempSeed, random.seedCharmdraft) = (random.seedCharmdraft, seed);
        // Nothing fits the rules of this rift: the draft waits.
        nextCharmDraftEffects = drawn.Count > 0 ? drawn : null;
    }

    /// <summary>The others won't be offered as often.</summary>
    public void TryToClaimCharm(int index)
    {
        // Said twice, it would cost the next draft; for a card that isn't there, this one.
        if (nextCharmDraftEffects is not { } offers || index < 0 || index >= offers.Count) return;
        nextCharmDraftEffects = null;
        numCharmSelection--;
        foreach (var (i, charm) in offers.Index())
            if (i == index) rift.AddCharmEffect(charm);
            else discardedCharms.Add(charm.id);
        rift.world.random.seedCharmdraft = charmDraftTempSeed;
    }
}
