using System.Collections.Concurrent;
using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Lets the battle be heard. Clips are rendered in the background; until one is ready, its sound stays out.</summary>
public sealed class BattleSounds : ISoundPlayer
{
    public const string BUTTON = "uiButton";

    const int MAX_VOICES = 24;
    const float MUSIC_VOLUME = 0.5f, SHORTEST_GAP = 0.05f;

    /// <summary>What the library plays for a name of the rules that contains a word. The first row that fits counts; others are silent.</summary>
    static readonly (string word, string sound)[] sounds =
    [
        ("vo", ""), (BUTTON, "button.press"), ("goldCollect", "coin.collect"), ("LevelUp", "level.up"), ("totemFire", "tap.fire"), ("totemIce", "tap.water"), ("totemEarth", "tap.earth"), ("totem", "tap.air"),
        ("Death", "hit.heavy"), ("Revive", "ability.heal"), ("UltiAttacks", "hit.heavy"), ("UltiStart", "ability.fire"), ("Ulti", "ability.rally"), ("Skill", "ability.shield"),
        ("Impact", "hit.blunt"), ("Damages", "hit.blade"), ("archerAttacks", "shot.bow"), ("tamAttacks", "shot.bow"), ("lennyAttacks", "shot.bow"), ("derekAttacks", "shot.magic"),
        ("warlockAttacks", "shot.magic"), ("thourAttacks", "swing.club"), ("idaAttacks", "swing.club"), ("Attack", "swing.blade"),
    ];

    sealed class Voice(AudioSource source)
    {
        public readonly AudioSource source = source;
        public string by = "", clip = "";
        public float started, ends;
        public bool isEffect;
    }

    readonly ConcurrentDictionary<string, Clip> ready = new();
    readonly Dictionary<string, string> names = [];
    readonly ConcurrentDictionary<string, string[]> clips = new();
    readonly List<Voice> voices = [];
    readonly AudioSource music;
    float time;

    public BattleSounds(Mixer mixer, string folder)
    {
        music = mixer.AddSource();
        music.loop = true;
        for (var i = 0; i < MAX_VOICES; i++) voices.Add(new Voice(mixer.AddSource()));
        _ = Task.Run(() => Render(folder));
    }

    void Render(string folder)
    {
        var library = SoundLibrary.Load(folder);
        foreach (var sound in sounds.Select(row => row.sound).Distinct().Where(library.Has))
        {
            string[] variations = [.. Enumerable.Range(0, library.VariationsOf(sound)).Select(i => $"{sound}/{i}")];
            for (var i = 0; i < variations.Length; i++) ready[variations[i]] = library.Render(sound, i);
            clips[sound] = variations;
        }
        foreach (var song in new[] { "battle", "boss" }) ready[song] = library.Render(song);
    }

    public GameRandom random { get; } = new();

    public void Update(float dt, bool isBoss, IEnumerable<SoundEvent> events)
    {
        time += dt;
        foreach (var voice in voices)
            if (voice.source.isPlaying && time > voice.ends) voice.source.Stop();
        if (ready.TryGetValue(isBoss ? "boss" : "battle", out var song) && music.clip != song)
        {
            (music.clip, music.volume, music.time) = (song, MUSIC_VOLUME, 0);
            music.Play();
        }
        foreach (var sound in events) sound.Apply(this);
    }

    string GetName(string set)
    {
        if (names.TryGetValue(set, out var known)) return known;
        var row = Array.Find(sounds, row => row.word == "vo" ? set.StartsWith("vo", StringComparison.Ordinal) : set.Contains(row.word, StringComparison.OrdinalIgnoreCase));
        return names[set] = row.sound ?? "";
    }

    public int ClipCount(string set) => clips.TryGetValue(GetName(set), out var variations) ? variations.Length : 0;
    public string GetClip(string set, int index) => clips[GetName(set)][index];
    public float GetClipLength(string clip) => ready.TryGetValue(clip, out var found) ? (float)found.Seconds : 0;

    void Play(string by, string clip, float volume, float delay, float ends, bool isLoop, bool isEffect)
    {
        // Single clips come by the name of their set.
        if (!ready.ContainsKey(clip) && ClipCount(clip) is > 0 and var count) clip = GetClip(clip, random.GetRandomInt(0, count));
        if (!ready.TryGetValue(clip, out var found)) return;
        foreach (var voice in voices)
            if (voice.clip == clip && voice.source.isPlaying && time + delay - voice.started < SHORTEST_GAP) return;
        if (voices.Find(voice => !voice.source.isPlaying) is not { } free) return;
        (free.by, free.clip, free.started, free.isEffect) = (by, clip, time + delay, isEffect);
        free.ends = isLoop ? ends : time + delay + (float)found.Seconds;
        (free.source.clip, free.source.volume, free.source.loop, free.source.time) = (found, volume, isLoop, 0);
        free.source.PlayDelayed(delay);
    }

    public void PlaySimple(SoundType soundType, string by, bool isVoice, float priority, float volume, string clip, float time = 0, float fadeOutTime = ISoundPlayer.NO_FADE) =>
        Play(by, clip, volume, 0, 0, false, !isVoice);
    public void PlayDelayed(SoundType soundType, string by, float priority, float volume, string clip, float time) => Play(by, clip, volume, time, 0, false, true);
    public void PlayLooped(SoundType soundType, string by, float priority, float volume, string clip, float fadeInStart, float fadeInEnd, float fadeOutStart, float fadeOutEnd) =>
        Play(by, clip, volume, fadeInStart, time + fadeOutEnd, true, true);
    public void PlayLoopedInfinite(SoundType soundType, string by, float priority, float volume, string clip, float time = 0) => Play(by, clip, volume, 0, float.MaxValue, true, true);
    public void PlayDelayedLoopedInfinite(SoundType soundType, string by, float priority, float volume, string clip, float time, float delay) =>
        Play(by, clip, volume, delay, float.MaxValue, true, true);

    public void CancelSoundEffects()
    {
        foreach (var voice in voices)
            if (voice.isEffect) voice.source.Stop();
    }

    public void CancelBy(string by)
    {
        foreach (var voice in voices)
            if (voice.source.isPlaying && voice.by.StartsWith(by, StringComparison.Ordinal)) voice.source.Stop();
    }
}
