/*
 * Puts the program together and holds the one running simulator. The constructor builds the
 * services, loads a save or starts from zero, and then starts the screens and the login. Another
 * game enters through LoadSim, which swaps the simulator and tells the parts that keep a reference
 * to it. The platform's calls for focus, background and quitting meet in SaveForClosing, which
 * writes at most once between two frames.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The running game: owns the simulator and drives everything once per frame.</summary>
public sealed partial class Main : IGame, IShell
{
    internal readonly UiManager uiManager = new();
    readonly RenderManager renderManager = new();
    readonly GamePicture picture;
    readonly Surroundings surroundings;
    readonly GameHost host;
    internal readonly RewardedAdManager videos = new();
    readonly SaveStorage saves;
    readonly Notifications notifications;
    /// <summary>
    /// The notice last dealt with. It keeps TellSaveNotice from opening the same popup in each
    /// frame.
    /// </summary>
    SaveNotice toldNotice;

    /// <param name="loader">Has read the texts already, and is heard through the same mixer. Its country stays until the game's own is painted.</param>
    public Main(IPlatform platform, IBackend? backend = null, IStore? store = null, PreLoader? loader = null)
    {
        this.platform = platform;
        mixer = loader?.mixer ?? new();
        surroundings = loader?.surroundings ?? new();
        var folder = Path.Combine(AppContext.BaseDirectory, "assets");
        if (loader == null) Texts.Load(Path.Combine(folder, "texts"));

        backend ??= new LocalBackend(platform.account, Path.Combine(folder, "title"), () => platform.now);
        playfab = new PlayfabManager(backend, platform.preferences, GetCustomId(platform.account));
        playfab.LoadCachedTitleData();
        mailbox = new Mailbox(playfab);
        notifications = new Notifications(platform);
        saves = new SaveStorage(platform.preferences, playfab);
        // Read and CreateZero hand the host to the simulator, so it has to exist before the game
        // is loaded.
        host = new GameHost(platform, playfab, uiManager, videos);
        this.store = store ?? new LocalStore(platform.account, () => host.trustedNow);
        picture = new GamePicture(renderManager, uiManager);
        // The list binds notifications.Update at once, so notifications must already be set. The
        // lambdas look up their fields when they run.
        steps = CreateSteps();
        // Without a start value the first frame would measure its gap from the year 1.
        lastFrameDate = platform.now;
        soundManager = new SoundManager(mixer, Path.Combine(folder, "sounds"), platform.OpenShelf());
        assets = new DynamicLoadManager(this);

        // With nothing to load, a fresh game with an empty profile starts.
        sim = saves.Load(Read) ?? CreateZero(host, new Profile());
        OnSimChanged();
        FinishPurchases();
        // Workers draw while the screens are made.
        if (sim.IsGameModeAlreadySetup(sim.activeWorld.gameMode)) LoadGameAssets();
        uiManager.Init(sim, this);
        videos.adBridge = uiManager.Get<Theatre>();
        assets.GetPermanentReferenceToBundle(SoundArchieve.SCENE);
        // The first save would take much longer than a frame.
        Task.Run(() => SaveText.Write(SaveLoadManager.GenerateSaveData(CreateZero(new RestingHost(platform.now, new TitleData()), new Profile()))));
        // The answer only sets a flag. UpdateCloud picks it up within a frame, so the player's
        // data never changes the game in the middle of another step.
        InitPlayfab();
    }

    public IPlatform platform { get; }
    public PlayfabManager playfab { get; }
    public Mailbox mailbox { get; }
    public IStore store { get; }
    public Simulator sim { get; private set; }
    public Mixer mixer { get; }
    public SoundManager soundManager { get; }
    public int targetFrameRate => sim.settings.prefers30Fps ? 30 : 60;

    public void DrawAround(SKCanvas canvas, int width, int height, Changes? changes = null) =>
        surroundings.Draw(canvas, width, height, renderManager.worldBackground.own, changes);

    static string GetCustomId(Preferences account)
    {
        const string KEY = "custom_id";
        // The id is made once and kept in the account's preferences, so later starts log in as the
        // same player.
        if (!account.Has(KEY)) account.SetString(KEY, PlayfabManager.CreateCustomId());
        return account.GetString(KEY);
    }

    // ---------------------------------------------------------------- games come and go

    Simulator Read(SaveData save) => SaveText.Read(save, host, new Profile());

    static Simulator CreateZero(IHost host, Profile profile)
    {
        var fresh = new Simulator(host, profile);
        fresh.InitZero();
        return fresh;
    }

    /// <summary>Another game takes the place of the running one.</summary>
    void LoadSim(Simulator next)
    {
        sim = next;
        // The run belongs to the game that goes. Kept, its earnings would be paid to the new one.
        offlineRun = null;
        OnSimChanged();
        uiManager.OnSimChanged(sim);
    }

    void OnSimChanged()
    {
        playfab.sim = sim;
        // A count of 0 makes UpdateAssets ask for the sound bundles again, since the new game may
        // have other heroes even when their number is the same.
        heroesLoaded = 0;
        sim.profile.stats.OnSessionStart();
        Texts.Apply(sim.settings);
        SetAppSleep();
    }

    void SetAppSleep() => platform.keepAwake = sim.settings.appNeverSleep;

    /// <summary>The player begins again. The account's sums stay.</summary>
    public void HardReset()
    {
        // They belong to the game that goes.
        FinishPurchases();
        saves.Reset(sim);
        sim.profile.stats.ResetSoft();
        // The profile is handed on, so the purchases already granted stay known and aren't granted
        // twice.
        LoadSim(CreateZero(host, sim.profile));
        isAbsenceUnpaid = true;
        TrySave();
    }

    // ---------------------------------------------------------------- saving

    public SaveNotice saveNotice => saves.notice;

    /// <summary>Says once what happened to the save, as soon as no other screen is open.</summary>
    void TellSaveNotice()
    {
        if (saveNotice == toldNotice || uiManager.IsAnyUiShown() || uiManager.isBlocked) return;
        // NONE is remembered too, so a notice that goes away and comes back is told again.
        toldNotice = saveNotice;
        if (toldNotice == SaveNotice.NONE) return;
        uiManager.Get<GeneralPopup>().Ask(new(LM.Get("SAVE_NOTICE_HEADER"), LM.Get($"SAVE_NOTICE_{toldNotice}"), LM.Get("UI_OKAY"), saves.OnNoticeSeen));
    }

    public void TrySave()
    {
        // The requests are cleared before the attempt. A save that throws therefore isn't repeated
        // in each frame by the same requests.
        softSaveTimer = 0;
        sim.ClearSaveRequests();
        PreLoader.Remember(platform.preferences, sim);
        Try("TrySave", () => saves.Save(sim));
    }

    /// <summary>The game may end at any moment now, and nobody will say so.</summary>
    void SaveForClosing()
    {
        if (justTriedSaving) return;
        justTriedSaving = true;
        // This has its own Try, so the game is still saved when the preparation fails.
        Try("PrepareForCloseAndSave", sim.PrepareForCloseAndSave);
        TrySave();
    }

    public void OnShown() => uiManager.PrepareScreens();

    public void OnFocus(bool gained)
    {
        if (gained) playfab.trustedTime.Refresh();
        else
        {
            SaveForClosing();
            uiManager.Get<SocialRewardScreen>().OnLeft();
        }
        // Set again at each change of focus, so that the platform keeps to the player's setting.
        SetAppSleep();
    }

    public void OnBackground(bool gone)
    {
        // While this is set, nothing is rendered, no art is requested, and AreAllGameAssetsLoaded
        // answers true, so that no one waits for art.
        isInBackground = gone;
        if (gone)
        {
            uiManager.Get<Guide>().OnApplicationPaused();
            SaveForClosing();
            // Delays count from this moment. The frames that go on in the background deliver them
            // through Notifications.Update.
            notifications.Schedule(sim);
        }
        else
        {
            notifications.Cancel();
            uiManager.resetButtonStates = true;
            sim.profile.stats.OnSessionStart();
            // A new login asks for the player's data again, and OnPlayerData then has the absence
            // checked.
            InitPlayfab();
        }
        SetAppSleep();
    }

    public bool hasQuit { get; private set; }
    public void Quit() => hasQuit = true;

    public void OnQuit()
    {
        // A save made on losing the focus in this same frame would otherwise make SaveForClosing
        // skip the last one.
        justTriedSaving = false;
        sim.EndVideo(isWatched: false);
        // A save that is on its way would hold up the last one.
        playfab.Update(0);
        SaveForClosing();
        // The save has to be on the disk before the program ends, so both stores are waited for.
        platform.preferences.FlushAndWait();
        platform.account.FlushAndWait();
        soundManager.Close();
    }
}
