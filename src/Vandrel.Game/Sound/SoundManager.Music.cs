using Vandrel.Simulation;
using Environment = Vandrel.Simulation.Environment;

namespace Vandrel.Game;

// The music that fits what is shown, and beneath it what the place itself sounds like.
public sealed partial class SoundManager
{
    public const float MusicVolumeMultiplierDuringBoss = 0.25f;

    const string MUSIC = "music", MUSIC_BOSS = "musicBoss", PLACE = "place", HUB_SONG = "musicMenu", ADVENTURE_SONG = "musicStandard";
    const float CHANGE_PLACE = 1.5f, CHANGE_TUNE = 0.5f, BOSS_RISES = 0.5f;

    /// <summary>In bars. A band plays its phrase to the end; the boss's one more if it is nearly over.</summary>
    const float PHRASE = 2, NEARLY_OVER = 0.5f;

    /// <summary>Music that a curtain has hushed swells again, as a share of its volume per second.</summary>
    const float SWELL = 2;

    string? song, battleSong, bossSong, nextCountrySong, placeName;
    (GameMode mode, Environment.Bg bg, Environment.Bg nextBg, bool isCursed, bool isBeginning) battleSituation;
    AudioSourceSimple? music, place;

    /// <summary>The phrase in which each tune was left. A song that always starts at its beginning is one that nobody can hear any more.</summary>
    readonly Dictionary<string, float> leftAt = [];
    float bossWeight, bossStays, timeInPhrase, openness = 1;

    /// <summary>Another one is due, and waits for its rendering or for the end of a phrase.</summary>
    bool isSongEnding;

    /// <summary>Begins the music that fits what is shown.</summary>
    public void PlayMusic(bool isInHubMenus, Simulator sim)
    {
        var next = ChooseMusic(isInHubMenus, sim);
        var (last, tune) = (music, GetTune(next));
        RememberPlace();
        // From one gate to the next only the band changes, and takes a bar for it.
        var goesOn = last != null && song != null && GetTune(song) == tune;
        var isNextCountry = IsAdventure(song) && IsAdventure(next);
        var change = goesOn ? last!.audioClipPromise.set.secondsPerBar : CHANGE_TUNE;
        song = next;
        last?.Leave(change);
        music = null;
        if (!goesOn) StopBoss();
        if (song == null) return;
        // Each country's boss has his own.
        if (IsAdventure(song)) bossSong = song.Replace(ADVENTURE_SONG, ADVENTURE_SONG + "Boss", StringComparison.Ordinal);
        music = PlayForever(SoundType.MUSIC, MUSIC, song, leftAt.GetValueOrDefault(tune));
        if (last != null && !isNextCountry) music?.Appear(change);
        if (goesOn) music?.source.JoinIn(last!.source);
        Forget(set => set.isSong && set.name != song && set.name != HUB_SONG && set.name != bossSong && set.name != nextCountrySong);
    }

    string GetTune(string? song) => song == null ? "" : Find(song)?.set.tune ?? song;
    static bool IsAdventure(string? song) => song?.StartsWith(ADVENTURE_SONG, StringComparison.Ordinal) == true;

    void RememberPlace()
    {
        if (song != null) leftAt[GetTune(song)] = GetMusicTime() - GetTimeInPhrase();
    }

    /// <summary>Seconds since the phrase began. A forest has none.</summary>
    float GetTimeInPhrase() => music?.audioClipPromise.set.secondsPerBar is > 0 and var bar ? GetMusicTime() % (PHRASE * bar) : 0;

    string? ChooseMusic(bool isInHubMenus, Simulator sim)
    {
        if (!isLoaded) return null;
        if (isInHubMenus) return HUB_SONG;
        var challenge = sim.activeWorld.activeChallenge;
        var bg = challenge.activeEnv.bg;
        var now = (mode: sim.currentGameMode, bg, nextBg: (challenge as ChallengeStandard)?.nextEnv.bg ?? bg,
            isCursed: challenge is ChallengeRift { IsCursed: true }, isBeginning: sim.tutorial.first < TutorialManager.First.FIGHT_HERO);
        // The band comes with the first hero, and is rendered while the ring fights alone.
        if (now.isBeginning && sim.tutorial.first >= TutorialManager.First.FIGHT_RING) IsMusicReady(ADVENTURE_SONG);
        if (now == battleSituation && battleSong != null) return battleSong;
        battleSituation = now;
        battleSong = GetSongOf(now.mode switch
        {
            GameMode.STANDARD => now.isBeginning ? "ambientForest" : ADVENTURE_SONG,
            GameMode.CRUSADE => "musicTimeChallenge",
            GameMode.RIFT => now.isCursed ? "musicRiftCursed" : "musicRift",
            _ => null,
        }, bg);
        // Rendered while the last stage before the border is fought, so that it begins with the country.
        nextCountrySong = IsAdventure(battleSong) && now.nextBg != bg ? GetSongOf(ADVENTURE_SONG, now.nextBg) : null;
        if (nextCountrySong != null) IsMusicReady(nextCountrySong);
        return battleSong;
    }

    /// <summary>Every country has its own tune, and every gate its own band.</summary>
    string? GetSongOf(string? song, Environment.Bg bg) => Has($"{song}.{bg}") ? $"{song}.{bg}" : song;

    /// <summary>Follows what is shown: the hub, the mode, the country, and a great boss.</summary>
    void UpdateMusic(float dt, Simulator sim, bool isInHubMenus, float openness)
    {
        if (muteMusic) return;
        this.openness = openness = Math.Min(openness, this.openness + SWELL * dt);
        // The old music goes on until the new one is rendered.
        var next = ChooseMusic(isInHubMenus, sim);
        if (next != song && (next == null || IsMusicReady(next)) && !MustFinishPhrase(next)) PlayMusic(isInHubMenus, sim);
        isSongEnding = next != song;
        timeInPhrase = GetTimeInPhrase();

        UpdateBoss(dt, !isInHubMenus && sim.activeWorld.activeChallenge is ChallengeStandard standard && standard.HasEpicBoss());
        SetVolumeMusic(Math.Max(0, openness - (1 - MusicVolumeMultiplierDuringBoss) * bossWeight));
        SetVolumeMusicBoss(bossWeight);
    }

    /// <summary>The next country's song begins where a phrase of the last one ends, be it the boss's.</summary>
    bool MustFinishPhrase(string? next) =>
        IsAdventure(song) && IsAdventure(next) && (bossWeight > 0 ? bossStays > 0 : GetTimeInPhrase() >= timeInPhrase);

    /// <summary>The boss's band comes at once, and finishes its phrase when he is gone.</summary>
    void UpdateBoss(float dt, bool hasEpicBoss)
    {
        // Rendered while the first waves are fought, so that it is there with him.
        if (music == null || !IsAdventure(song) || !IsMusicReady(bossSong!)) return;
        var bar = music.audioClipPromise.set.secondsPerBar;
        if (hasEpicBoss)
        {
            var left = PHRASE - GetMusicTime() / bar % PHRASE;
            bossStays = (left < NEARLY_OVER ? left + PHRASE : left) * bar;
            bossWeight = Math.Min(1, bossWeight + dt / BOSS_RISES);
        }
        else if (bossWeight > 0 && (bossStays -= dt) < 0) bossWeight = Math.Max(0, bossWeight - dt / bar);
    }

    void StopBoss()
    {
        CancelBy(MUSIC_BOSS);
        volumeMusicBoss = bossWeight = 0;
    }

    /// <summary>The boss's music plays exactly while it can be heard, in step with the other: both have the same bars.</summary>
    public void SetVolumeMusicBoss(float volumeMusicBoss)
    {
        if (volumeMusicBoss == this.volumeMusicBoss) return;
        if (this.volumeMusicBoss == 0)
        {
            var boss = PlayForever(SoundType.MUSIC_BOSS, MUSIC_BOSS, bossSong!, GetMusicTime());
            if (music != null) boss?.source.JoinIn(music.source);
        }
        else if (volumeMusicBoss == 0) CancelBy(MUSIC_BOSS);
        this.volumeMusicBoss = volumeMusicBoss;
        UpdateAllActiveVolumes();
    }

    /// <summary>Where the music is, in seconds.</summary>
    public float GetMusicTime() => music?.source.time ?? 0;

    void StopMusic()
    {
        RememberPlace();
        song = null;
        music = null;
        CancelBy(MUSIC);
        volumeMusicBoss = bossWeight = 0;
        isSongEnding = false;
    }

    /// <summary>So soft that one misses it only when it is gone.</summary>
    void UpdatePlace(Simulator sim, bool isInHubMenus, bool isInShop)
    {
        if (muteSounds) return;
        var next = isInShop ? "placeShop" : isInHubMenus ? "placeCamp"
            : sim.currentGameMode == GameMode.RIFT ? "placeRift" : placeNames[(int)sim.activeWorld.activeChallenge.activeEnv.bg];
        if (next == placeName && place?.HasEnded() == false || !Has(next)) return;
        place?.Leave(CHANGE_PLACE);
        placeName = next;
        // Screens lower the fight behind them, but not the place that they are in.
        place = PlayForever(isInHubMenus || isInShop ? SoundType.UI : SoundType.AMBIENT, PLACE, next, 0);
        place?.Appear(CHANGE_PLACE);
    }

    static readonly string[] placeNames = [.. Enum.GetNames<Environment.Bg>()
        .Select(bg => bg.StartsWith("RIFT", StringComparison.Ordinal) ? "placeRift" : $"place.{bg}")];
}
