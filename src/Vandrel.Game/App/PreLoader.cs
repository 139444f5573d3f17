using System.Globalization;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>
/// The first thing that anybody sees. The game is made on another thread meanwhile, as far as its first picture, and takes over as soon as it can be played.
/// </summary>
public sealed class PreLoader : IGame
{
    const string DURATION = "LoadingMilliseconds", LANGUAGE = "CurrentLang";
    const float DurHintDisplay = 6, FADE = 0.3f, NEARLY = 0.97f;

    readonly IPlatform platform;
    readonly LoadingPage page = new();
    readonly UiCanvas canvas = new();
    readonly LoadingHints hints;
    readonly Task<(Main game, object tweens)> making;

    /// <summary>As long as last time. A bar can't know better.</summary>
    readonly float expected;
    float time, hintTimer, fade = 1;
    bool isInBackground, wasShown;
    Main? game;

    public PreLoader(IPlatform platform)
    {
        this.platform = platform;
        expected = Math.Clamp(platform.preferences.GetInt(DURATION, 1500), 200, 20000) / 1000f;
        hints = new LoadingHints(platform.preferences, new Random());
        Texts.Load(Path.Combine(AppContext.BaseDirectory, "assets", "texts"));
        if (platform.preferences.GetInt(LANGUAGE) is > 0 and var chosen) LM.SelectLanguage(SaveLoadManager.ConvertLanguage(chosen)!.Value);
        canvas.Add(page);
        canvas.Start();
        page.hint = LM.Get(hints.GetNext());
        making = Task.Run(Make);
    }

    /// <summary>Notes with every save what the next start needs before that save is read.</summary>
    public static void Remember(Preferences preferences, Simulator sim)
    {
        preferences.SetInt(LANGUAGE, SaveLoadManager.ConvertLanguage(sim.settings.language));
        LoadingHints.Remember(preferences, sim);
    }

    public Mixer mixer { get; } = new();
    public Surroundings surroundings { get; } = new();
    public int targetFrameRate => game?.targetFrameRate ?? 30;
    public bool hasQuit => game?.hasQuit ?? false;

    (Main, object) Make()
    {
        var made = new Main(platform, loader: this);
        InputFrame input = new();
        // The service's first answers, the battle's art, the time away: whatever the player would wait for now.
        for (var i = 0; i < 5 || made.isWaitingForWorkers; i++)
        {
            made.Update(0, input);
            if (made.isWaitingForWorkers) Thread.Sleep(1);
        }
        // The first picture costs more than a hundred others.
        var width = Math.Max(1, (int)(Graphics.current.zoom * UiCanvas.WIDTH));
        using var surface = SKSurface.Create(new SKImageInfo(width, (int)(Graphics.current.zoom * UiCanvas.HEIGHT)));
        made.Draw(surface.Canvas, width, (int)(Graphics.current.zoom * UiCanvas.HEIGHT));
        return (made, Tweens.Leave());
    }

    void TakeOver()
    {
        (game, var tweens) = making.GetAwaiter().GetResult();
        Tweens.TakeOver(tweens);
        CultureInfo.CurrentCulture = LM.culture;
        platform.preferences.SetInt(DURATION, (int)(time * 1000));
        page.progress = 1;
        if (wasShown) game.OnShown();
        if (isInBackground) game.OnBackground(true);
    }

    public void Update(float dt, InputFrame input)
    {
        if (game == null) UpdatePage(dt, input);
        if (game == null && making.IsCompleted) TakeOver();
        if (game == null) return;
        fade = Math.Max(0, fade - dt / FADE);
        if (fade > 0) canvas.Step(dt);
        game.Update(dt, input);
    }

    void UpdatePage(float dt, InputFrame input)
    {
        // The bar begins with the first picture, whatever came before it.
        time += Math.Min(dt, 0.1f);
        // Slower and slower, should it take longer than last time.
        var share = time / expected;
        page.progress = Math.Min(NEARLY, share < 0.8f ? share : 1 - 0.2f * MathF.Exp((0.8f - share) * 5));
        if ((hintTimer += dt) > DurHintDisplay)
        {
            hintTimer = 0;
            page.ChangeHint(LM.Get(hints.GetNext()));
        }
        if (input.touches.Count > 0 && platform.preferences.GetString(PlayfabManager.PLAYER_ID) is { Length: > 0 } id) page.id = "ID: " + id;
        Tweens.Step(dt, dt);
        canvas.Step(dt);
    }

    public void Draw(SKCanvas canvas, int width, int height, Changes? changes = null)
    {
        game?.Draw(canvas, width, height, changes);
        if (fade <= 0) return;
        changes?.AddMoving(canvas.TotalMatrix.MapRect(new SKRect(0, 0, width, height)));
        if (game != null) canvas.SaveLayer(Paints.Fill(SKColors.White.Fade(fade)));
        this.canvas.Draw(canvas, width);
        if (game != null) canvas.Restore();
    }

    public void DrawAround(SKCanvas canvas, int width, int height, Changes? changes = null)
    {
        if (game != null) game.DrawAround(canvas, width, height, changes);
        else surroundings.Draw(canvas, width, height, Graphics.current.Place(LoadingPage.PLACE), changes);
    }

    public void OnShown()
    {
        wasShown = true;
        game?.OnShown();
    }

    public void OnFocus(bool gained) => game?.OnFocus(gained);

    public void OnBackground(bool gone)
    {
        isInBackground = gone;
        game?.OnBackground(gone);
    }

    /// <summary>Also if it comes before the game is there: whatever was read then is kept.</summary>
    public void OnQuit()
    {
        try
        {
            (game ?? making.GetAwaiter().GetResult().game).OnQuit();
        }
        catch (Exception) when (making.IsFaulted)
        {
            // Nothing was made, so nothing can be lost. The fault itself comes from Update.
        }
    }
}
