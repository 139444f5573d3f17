using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The battle, the interface before it, and what flies over both.</summary>
public sealed class GamePicture(RenderManager battle, UiManager ui)
{
    /// <summary>Where the battle shows around an open menu: above it, and beside it.</summary>
    static readonly SKRect[] aroundMenu =
    [
        new(0, 0, BattleCamera.WIDTH, TabMenu.TOP + 60),
        new(0, TabMenu.TOP, 12, BattleCamera.HEIGHT),
        new(BattleCamera.WIDTH - 12, TabMenu.TOP, BattleCamera.WIDTH, BattleCamera.HEIGHT),
    ];

    static readonly SKRect[] all = [new(0, 0, BattleCamera.WIDTH, BattleCamera.HEIGHT)];

    /// <summary>Seconds. Whoever hasn't taken his reward by then isn't there, and the battle behind it need not heat his computer.</summary>
    const float PATIENCE = 20;

    /// <summary>Pictures a second of the land around a menu. Clouds drift, and trees sway.</summary>
    const int LAND_RATE = 15;

    /// <summary>Where something of the battle may move.</summary>
    SKRect[] seen = all;

    /// <param name="isReady">The battle has its art.</param>
    public void Render(Simulator sim, bool isReady)
    {
        bool isCovered = ui.IsUiCoveringGame(), isInHub = ui.IsInHubMenus();
        battle.isBehindTab = isCovered && !isInHub;
        battle.isVeiled = ui.Get<Guide>().isVeiled;
        if (isReady && !isCovered && ui.IsAnyUiShown() && ui.untouched > PATIENCE && battle.canRest)
        {
            seen = [];
            return;
        }
        if (isCovered || !isReady) battle.RenderWhileUiCovering(sim, sim.activeWorld, !isInHub);
        else battle.Render(sim, sim.activeWorld);
        seen = !isCovered ? all : isInHub ? [] : aroundMenu;
    }

    /// <param name="changes">Where to list what is drawn, if anybody asks.</param>
    public void Draw(SKCanvas canvas, int width, Changes? changes = null)
    {
        var scale = width / BattleCamera.WIDTH;
        var state = canvas.Save();
        canvas.Scale(scale);
        if (changes != null)
            foreach (var box in seen)
                if (seen == all) changes.AddMoving(canvas.TotalMatrix.MapRect(box));
                else changes.Add(battle, canvas.TotalMatrix.MapRect(box), (long)(ui.realTime * LAND_RATE));
        battle.Draw(canvas);
        canvas.RestoreToCount(state);
        ui.Draw(canvas, width, changes);
        DrawOver(canvas, scale, changes);
    }

    /// <summary>What is won flies anywhere, but is small.</summary>
    void DrawOver(SKCanvas canvas, float scale, Changes? changes)
    {
        var visibility = 1 - ui.curtain;
        if (visibility <= 0) return;
        using var recorder = new SKPictureRecorder();
        var over = recorder.BeginRecording(canvas.DeviceClipBounds, useRTree: true);
        over.SetMatrix(canvas.TotalMatrix);
        over.Scale(scale);
        // Nothing hides the guide's words.
        over.ClipRect(ui.Get<Guide>().speech, SKClipOperation.Difference);
        battle.DrawOverUi(over);
        using var flying = recorder.EndRecording();
        if (flying.CullRect.IsEmpty) return;
        changes?.AddMoving(flying.CullRect);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawPicture(flying, Paints.Fill(SKColors.White.Fade(visibility)));
        canvas.Restore();
    }
}
