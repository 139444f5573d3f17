/*
 * Runs one frame as a fixed list of named steps that share the fields input, dt and unseen.
 * UpdateTime comes first and splits the elapsed time into dt for the visible step, unseen for
 * quick replay, or an absence that is left to the offline earnings. The rules and the guide then
 * fill sim.outbox, UpdateOutbox and UpdateSound read it, and UpdateSound empties it, so a step
 * that needs the outbox belongs before that point. Outside strict mode an exception ends its own
 * step and the later ones still run. Draw is called apart from Update and shows what the steps
 * have prepared.
 */
using System.Diagnostics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>One displayed frame, always in the same order.</summary>
public sealed partial class Main
{
    /// <summary>
    /// Seconds. The soft timer gains dt once per asking world, so one world waits a little over 5
    /// seconds and two worlds about 2.5.
    /// </summary>
    const float SOFT_SAVE_COOLDOWN = 5, LONGEST_TIME_BETWEEN_SAVES = 300;

    /// <summary>The battle's steps through seconds in which nobody could see it.</summary>
    const float UNSEEN_STEP = 0.1f;

    readonly (string name, Action run)[] steps;
    /// <summary>
    /// Keys of the errors already logged. It is never emptied, so a step that fails in each frame
    /// writes one entry and not sixty a second.
    /// </summary>
    readonly HashSet<string> errors = [];
    InputFrame input = new();
    DateTime lastFrameDate;
    float dt, unseen, softSaveTimer;
    bool justTriedSaving, isInBackground;

    (string, Action)[] CreateSteps() =>
    [
        ("UpdateTime", UpdateTime),
        ("UpdateAssets", UpdateAssets),
        ("UpdateVideos", UpdateVideos),
        ("HandleInput", () => uiManager.HandleInput(input)),
        ("UpdateTaps", UpdateTaps),
        ("UpdateSim", UpdateSim),
        ("UpdateTutorial", UpdateTutorial),
        ("UpdateOutbox", UpdateOutbox),
        ("UpdateRender", UpdateRender),
        ("UpdateTweens", () => Tweens.Step(dt, dt)),
        ("UpdateUi", () => uiManager.UpdateUi(dt, sim)),
        ("UpdateSound", UpdateSound),
        ("UpdateStore", UpdateStore),
        ("UpdateSaves", UpdateSaves),
        ("UpdateCloud", UpdateCloud),
        ("UpdateOfflineEarnings", UpdateOfflineEarnings),
        ("UpdateNotifications", notifications.Update),
    ];

    public void Update(float dt, InputFrame input)
    {
        // Losing the focus and going to the background can follow each other between two frames.
        // The flag lets the first of them save, and a new frame allows the next save.
        justTriedSaving = false;
        this.input = input;
        // Math.Max passes NaN on, so NaN needs its own test. A negative time would run the timers
        // backwards.
        this.dt = float.IsNaN(dt) ? 0 : Math.Max(dt, 0);
        foreach (var (name, run) in steps) Try(name, run);
    }

    /// <summary>One broken part must not end the game: the first error of a kind goes to the log, and the frame goes on.</summary>
    void Try(string name, Action run)
    {
        try
        {
            run();
        }
        catch (Exception error) when (!platform.isStrict)
        {
            Report(name, error);
        }
    }

    public void Report(object part, Exception error)
    {
        // Frame 0 is the method that threw. With it in the key, the same exception type from
        // another method of the same step is logged too.
        var method = new StackTrace(error).GetFrame(0) is { } frame ? DiagnosticMethodInfo.Create(frame)?.Name : null;
        if (errors.Add($"{part} {error.GetType()} {method}")) Log.Write($"Error at {part}: {error}", LogType.Error);
    }

    void UpdateTime()
    {
        // Some computers stop the frame's clock while they sleep.
        var gap = (float)Math.Max(dt, (platform.now - lastFrameDate).TotalSeconds);
        lastFrameDate = platform.now;
        // Time that passed is either paid or played.
        if (gap > Simulator.MAX_STEP) dt = gap;
        // A paid gap sets dt to 0, so nothing of it is played as well. UpdateOfflineEarnings pays
        // it later, once the trusted time is ready again.
        if (Simulator.IsAbsencePaid(gap))
        {
            dt = 0;
            isAbsenceUnpaid = true;
            playfab.trustedTime.Refresh();
        }
        playfab.trustedTime.Increment(dt);
        // Played seconds push the paid time forward. EarnOffline measures from there, so it finds
        // just the seconds that weren't played.
        if (sim.hasEverHadPlayfabTime) sim.lastOfflineEarnedTime = sim.lastOfflineEarnedTime.AddSeconds(dt);
        sim.profile.stats.Update(dt);
        // A dt of MAX_STEP plus 3 seconds leaves 3 in unseen and MAX_STEP in dt. Both are set anew
        // in each frame, so unseen time that UpdateSim doesn't use is dropped.
        unseen = Math.Max(0, dt - Simulator.MAX_STEP);
        dt -= unseen;
        host.frameTime = dt;
    }

    void UpdateSim()
    {
        // The missed time belongs to the game as it was left.
        if (isCatchingUp) return;
        var isPaused = videos.isWatchingAd || sim.tutorial.IsPaused();
        // An unseen time of 0.25 runs as steps of 0.1, 0.1 and 0.05. They get no taps, and their
        // sounds are thrown away so that they don't all play at once.
        for (; unseen > 0 && !isPaused; unseen -= UNSEEN_STEP)
        {
            sim.Update(Math.Min(unseen, UNSEEN_STEP), null);
            sim.ClearSounds();
        }
        // A pause still calls the simulator, with no time, so that the commands of the screens
        // reach it.
        sim.Update(isPaused ? 0 : dt, videos.isWatchingAd ? null : taps, uiManager.commands);
    }

    void UpdateVideos()
    {
        videos.Advance(dt);
        // Until there is something to be seen, a spinner turns.
        uiManager.isVideoLate = videos.isWatchingAd && uiManager.state != UiState.INTERMISSION;
        if (videos.TakeFailure())
            uiManager.Get<GeneralPopup>().Ask(new(LM.Get("UI_PLAYFAB_WARNING_HEADER"), LM.Get("FLASH_OFFER_AD_NOT_AVAILABLE"), LM.Get("UI_OKAY"),
                static () => { }));
    }

    void UpdateTutorial()
    {
        // The guide stands still while something covers the battle or the game waits for its
        // missed time.
        if (isCatchingUp || videos.isWatchingAd || uiManager.loadingTransition.active || uiManager.state == UiState.GENERAL_POPUP) return;
        sim.tutorial.UpdateTutorialStateChecks();
        sim.tutorial.Update(dt, taps);
    }

    /// <summary>What the rules and the guide want from the rest of the program.</summary>
    void UpdateOutbox()
    {
        // Nothing is removed here, because UpdateSound still needs the outbox's sounds later in
        // the frame.
        foreach (var line in sim.outbox.log) Log.Write(line);
        foreach (var playerEvent in sim.outbox.events) playfab.SendPlayerEvent(playerEvent);
        foreach (var request in sim.outbox.requests) Answer(request);
    }

    void Answer(ShellRequest request)
    {
        switch (request)
        {
            case BuyProduct product: store.Buy(product.index, uiManager.Get<StoreScreen>().OnAnswer); break;
            case OpenScreen open: uiManager.state = open.state; break;
            case ShowRewardedVideo show: videos.ShowRewardedVideo(sim, show.video); break;
            // Nobody here compares stages with other players.
            case ReportMaxStage: break;
            default: Log.Once($"Nothing answers {request}."); break;
        }
    }

    void UpdateRender()
    {
        if (isInBackground) return;
        var isInHub = uiManager.IsInHubMenus();
        // The art is asked for once the curtain has stopped moving. This is reached in each frame
        // until the art is held, and Hold ignores what it already has.
        if (!assetsStartedLoading && !isInHub && !uiManager.loadingTransition.isAnimating) LoadGameAssets();
        picture.Render(sim, AreAllGameAssetsLoaded());
    }

    void UpdateSound()
    {
        uiManager.sounds.AddRange(sim.outbox.uiSounds);
        uiManager.sounds.AddRange(renderManager.sounds);
        renderManager.sounds.Clear();
        var curtain = uiManager.loadingTransition;
        soundManager.isUnseen = isInBackground;
        soundManager.Update(dt, sim, uiManager.sounds, uiManager.IsInHubMenus(), uiManager.IsAnyUiShown(), uiManager.IsInShop(),
            openness: curtain.isAnimating ? 1 - curtain.GetAnimRatioClose() : 1, uiManager.IsLoud());
        // By now the log, events, requests and sounds have been read. Left in place, the same
        // purchase or video would be asked for again in the next frame.
        sim.outbox.Clear();
    }

    public void Draw(SKCanvas canvas, int width, int height, Changes? changes = null)
    {
        var state = canvas.Save();
        try
        {
            picture.Draw(canvas, width, changes);
        }
        catch (Exception error) when (!platform.isStrict)
        {
            Report(nameof(Draw), error);
            // A failed drawing may have left anything on the canvas, so the whole area counts as
            // changed.
            changes?.AddMoving(new SKRect(0, 0, width, height));
        }
        // This also undoes the saves that an exception left open, so the next drawing starts from
        // a clean transform.
        canvas.RestoreToCount(state);
    }

    void UpdateSaves()
    {
        saves.Update(dt);
        // The more worlds ask, the sooner.
        softSaveTimer += dt * sim.allWorlds.Count(static world => world.shouldSoftSave);
        if (IsSaveDue()) TrySave();
        TellSaveNotice();
    }

    /// <summary>
    /// A world's shouldSave is answered in the same frame, the other two conditions by time.
    /// TrySave clears the requests and the soft timer.
    /// </summary>
    bool IsSaveDue() => sim.allWorlds.Exists(static world => world.shouldSave)
        || softSaveTimer > SOFT_SAVE_COOLDOWN || saves.timeSinceLastSave >= LONGEST_TIME_BETWEEN_SAVES;
}
