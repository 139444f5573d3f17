using System.Numerics;
using Vandrel.Engine;
using Vandrel.Simulation;
using static Vandrel.Simulation.TutorialManager;

namespace Vandrel.Game;

/// <summary>The same shelf as a page of the camp. Here lands what comes out of the bath.</summary>
public sealed class HubArtifactsScreen(UiManager ui) : ArtifactsScreen(ui, UiState.HUB_ARTIFACTS)
{
    /// <summary>So many are heard one by one.</summary>
    const int FEW = 5;
    const float SECONDS_PER_ROW = 0.25f, LAST_LOOK = 1;
    const string LOOP = "artifactAppearConversion";

    bool isFilling, isBlocking;

    /// <summary>The shelf is still empty, and the last place is in sight.</summary>
    public void PrepareForArtifactsAppearAnimAfterConversion()
    {
        (isFilling, isLookingAtMythical) = (true, false);
        ShowPage();
        panelArtifactScroller.HideArtifacts(manager.Artifacts.Count);
        page.scrollRect.normalizedPosition = new(0, 0);
    }

    public void PlayArtifactsAppearAnimAfterConversion()
    {
        var count = manager.Artifacts.Count;
        if (count > FEW) ui.sounds.Add(new SoundEventUiLooped("uiArtifactAppearConversionLoop", LOOP, 1));
        var seconds = panelArtifactScroller.PlayAppear(count, () =>
        {
            if (count <= FEW) ui.AddUiSound("uiArtifactAppearConversionSingle");
        });
        Tweens.To(() => page.scrollRect.normalizedPosition.Y, y => page.scrollRect.normalizedPosition = new(0, y), 1,
            (count - 1) / FEW * SECONDS_PER_ROW).SetEase(Ease.InOutSine);
        Tweens.Wait(seconds).OnComplete(() => ui.sounds.Add(new SoundEventCancelBy(LOOP)));
        Tweens.Wait(seconds + LAST_LOOK).OnComplete(() => isFilling = false);
    }

    public override void Refresh(float dt)
    {
        base.Refresh(dt);
        if (!isFilling && sim.tutorial.artifactOverhaul == ArtifactOverhaul.WAIT_POSITIONING_ARTIFACTS) sim.tutorial.NextArtifactOverhaulState();
        Block(isFilling || sim.tutorial.artifactOverhaul == ArtifactOverhaul.WAIT_DROPS);
    }

    public override void Leave(UiState state, UiState next)
    {
        isFilling = false;
        Block(false);
    }

    void Block(bool isBlocking)
    {
        if (isBlocking == this.isBlocking) return;
        this.isBlocking = isBlocking;
        if (isBlocking) ui.EnableInputBlocker();
        else ui.DisableInputBlocker();
    }

    /// <summary>Those that the alchemist found afterwards fly out of the cauldron.</summary>
    public void CollectMythstones()
    {
        var flight = SideCurrencies.GetFlight(panelArtifactScroller.cauldron, panelHubArtifacts!.menuShowCurrencyMythstone);
        flight.endPos += new Vector3(-0.03f, 0.01f, 0);
        ui.command = new UiCommandArtifactOverhaulCollect(flight);
        ui.AddUiSound("uiPurchaseGemPack");
    }
}

/// <summary>The same shelf, seen from the hub.</summary>
public sealed class PanelHubArtifacts : HubPage
{
    public readonly MenuShowCurrency menuShowCurrencyMythstone;

    public PanelHubArtifacts(VndScrollView page) : base("potion/potiongreen")
    {
        textHeader.area = (126, 12, 300, 80);
        Add(menuShowCurrencyMythstone = new MenuShowCurrency { area = (446, 23, 236, 58), purse = CurrencyType.MYTHSTONE });
        Add(new MenuShowCurrency { area = (714, 23, 236, 58), purse = CurrencyType.GEM });
        page.insets = (0, 112, 0, 16);
        Add(page);
    }

    public void InitStrings() => textHeader.text = LM.Get("UI_TAB_ARTIFACTS");
}
