using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Shows friends how far the team came. The fight waits meanwhile.</summary>
public sealed class ShareScreen : PopupScreen
{
    readonly PanelShareScreenshot panelShareScreenshot;
    TeamPortrait.View view = new("background-3", "", "", "", null, []);
    bool isTall;

    public ShareScreen(UiManager ui) : base(ui, UiState.SHARE_SCREENSHOT_PANEL)
    {
        panelShareScreenshot = Add(new PanelShareScreenshot(), Layer.POPUP);
        panelShareScreenshot.backButton.onClick = Close;
        panelShareScreenshot.shareButton.onClick = ShareScreenshot;
        panelShareScreenshot.buttonSquare.onClick = () => Take(false);
        panelShareScreenshot.buttonTall.onClick = () => Take(true);
    }

    protected override string closeSound => "uiOpenTabClick";

    public override void InitStrings() => panelShareScreenshot.InitStrings();

    public override Menu Enter(UiState state, UiState old)
    {
        ui.command = new UiCommandSetPauseState(true);
        ui.AddUiSound("uiOpenTabClick");
        (view, panelShareScreenshot.caption) = Look(activeWorld, sim);
        Take(isTall);
        return Over(panelShareScreenshot);
    }

    public override void Leave(UiState state, UiState next) => ui.command = new UiCommandSetPauseState(false);

    void Take(bool isTall)
    {
        this.isTall = isTall;
        panelShareScreenshot.Show(view, isTall);
        ui.AddUiSound("screenshot");
    }

    /// <summary>The picture, and what one would write below it.</summary>
    static (TeamPortrait.View view, string text) Look(World world, Simulator sim)
    {
        var (mode, record, time, text) = world.activeChallenge is ChallengeWithTime timed ? Look(world, timed)
            : (LM.Get("UI_ADVENTURE"), LM.Get("UI_SHARING_STAGE", world.GetFoughtStage()), sim.prestigeRunTimer,
                LM.Get("SHARE_SCREENSHOT_MID_ADVENTURE", world.GetFoughtStage()));
        var curses = world.activeChallenge is ChallengeRift { IsCursed: true } rift ? rift.activeCurseEffects.Select(CharmLook.GetIcon) : [];
        return (new($"background-{(int)world.activeChallenge.activeEnv.bg}", mode, record, GameMath.GetLocalizedTimeString(TimeSpan.FromSeconds(time)),
            world.totem is { } ring ? RewardPictures.GetRing(ring.GetId()) : null, [.. curses],
            [.. world.heroes.Select(static hero => (HeroPortrait.GetFigure(hero.GetId()), hero.GetData().GetDataBase().equippedSkin.index))]), text);
    }

    static (string mode, string record, double time, string text) Look(World world, ChallengeWithTime challenge)
    {
        var number = world.GetActiveChallengeIndex() + 1;
        var (mode, kind) = challenge is not ChallengeRift ? ("UI_TIME_CHALLENGE_STAGE", "UI_CHALLENGE")
            : world.IsActiveChallengeCursed() ? ("UI_SHARING_CURSED", "UI_CURSED_GATE") : ("UI_SHARING_DEZ", "UI_GATE");
        var left = GameMath.GetLocalizedTimeString(TimeSpan.FromSeconds(Math.Max(0, challenge.dur - challenge.timeCounter)));
        return (LM.Get(mode, number), LM.Get("UI_SHARING_WAVE", challenge.GetWaveProgress()), challenge.timeCounter,
            challenge.state == Challenge.State.WON ? LM.GetFormat("SHARE_SCREENSHOT_END", LM.Get(kind), number, left)
                : LM.GetFormat("SHARE_SCREENSHOT_MID_TIME_GATE", LM.Get(kind), number));
    }

    void ShareScreenshot()
    {
        var (width, height) = TeamPortrait.GetSize(isTall);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        new TeamPortrait(view, isTall).Paint(surface.Canvas, new SKRect(0, 0, width, height));
        using var picture = surface.Snapshot();
        var (file, isCopied) = ui.shell.platform.Share(picture, "Vandrel");
        panelShareScreenshot.caption = file != null
            ? LM.GetFormat(isCopied ? LKeys.SHARE_KEPT : LKeys.SHARE_SAVED, Path.GetFileName(file), Path.GetDirectoryName(file))
            : LM.Get(isCopied ? LKeys.SHARE_COPIED : LKeys.SHARE_FAILED);
        if (file == null && !isCopied)
        {
            ui.AddUiSound("uiDefaultFailClick");
            return;
        }
        ui.AddUiSound("uiPurchaseGemPack");
        sim.profile.stats.ScreenshotShared(activeWorld.gameMode, sim);
    }
}
