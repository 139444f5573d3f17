using System.Runtime.InteropServices;
using Vandrel.Engine.Audio;
using Vandrel.Game;
using Vandrel.Game.Tests;

namespace Vandrel.Gallery.Sounds;

/// <summary>Sits beside a player, notes each sound that begins, and keeps what was heard of each family.</summary>
sealed class Ear : IDisposable
{
    const float SOON = 2;

    /// <summary>What the mixer gives at a time: the frames of one picture.</summary>
    const int BLOCK = Clip.RATE / 60;

    sealed record Start(double time, string family, string clip);

    readonly Player player;
    readonly SoundLibrary library;
    readonly Dictionary<string, Band> played = [];
    readonly List<Start> starts = [];
    readonly HashSet<AudioSourceSimple> known = [];
    readonly Dictionary<AudioSource, string> families = [];
    readonly Dictionary<AudioSource, SpeechRoom> rooms = [];

    /// <summary>Each family's blocks by their number, without the silent ones: hours of silence need no memory.</summary>
    readonly Dictionary<string, Dictionary<int, float[]>> heard = [];
    int frame, pitched, clashes;
    bool isListening;

    public Ear(Player player, SoundLibrary library)
    {
        (this.player, this.library) = (player, library);
        player.played += Note;
        player.main.mixer.monitor = Hear;
    }

    public void Dispose() => player.main.mixer.monitor = null;

    public void Begin()
    {
        starts.Clear();
        heard.Clear();
        (frame, pitched, clashes, isListening) = (0, 0, 0, true);
    }

    // ---------------------------------------------------------------- listening

    void Note()
    {
        var manager = player.main.soundManager;
        // The evening runs faster than it would, and the renderer can't know.
        while (manager.voices.Any(voice => !voice.source.isPlaying && !voice.audioClipPromise.IsReady()))
        {
            Thread.Sleep(1);
            // What was just thrown away with its bundle must be asked for again, and who waits for his turn doesn't.
            foreach (var voice in manager.voices) voice.Tune();
            manager.UpdateSound(0);
        }
        known.IntersectWith(manager.voices);
        foreach (var voice in manager.voices)
        {
            if (!voice.source.isPlaying || !known.Add(voice)) continue;
            var family = families[voice.source] = voice.audioClipPromise.set.family.name;
            if (!isListening) continue;
            starts.Add(new(frame / (double)Clip.RATE, family, voice.audioClipPromise.name));
            if (voice.audioClipPromise.notes.Count == 0) continue;
            pitched++;
            if (manager.voices.Any(song => Clashes(voice, song))) clashes++;
        }
        if (isListening) frame += BLOCK;
    }

    bool Clashes(AudioSourceSimple voice, AudioSourceSimple song)
    {
        var set = song.audioClipPromise.set;
        if (!set.isSong || set.harmony == null || !song.source.isPlaying) return false;
        if (!played.TryGetValue(set.name, out var band)) played[set.name] = band = new(library, set.name);
        return band.FindClash(voice.audioClipPromise.notes, song.source.time - voice.source.time) != null;
    }

    void Hear(AudioSource source, ReadOnlySpan<float> alone)
    {
        if (!isListening || !alone.ContainsAnyExcept(0)) return;
        var family = families.GetValueOrDefault(source, "music");
        if (!heard.TryGetValue(family, out var all)) heard[family] = all = [];
        if (!all.TryGetValue(frame / BLOCK, out var block)) all[frame / BLOCK] = block = new float[BLOCK * 2];
        float[] left = [.. alone];
        if (!rooms.TryGetValue(source, out var room)) rooms[source] = room = new();
        if (!source.speaks) room.Process(left, player.main.mixer.speechRoom);
        Samples.Add(block, left, 1);
    }

    // ---------------------------------------------------------------- figures

    public void Report(string scene)
    {
        isListening = false;
        var seconds = frame / (double)Clip.RATE;
        Console.WriteLine($"{scene}, {seconds:0} s, stage {player.adventure.GetStageNumber()}, {player.adventure.heroes.Count} heroes, "
            + $"{Loudness.Integrated(Sum(_ => true)),5:0.0} LUFS");
        Console.WriteLine($"{"",-10} {"a second",9} {"pause s",8} {"same soon",10} {"in a row",9} {"LUFS",7}");
        foreach (var family in starts.GroupBy(start => start.family).OrderByDescending(family => family.Count()))
            Say(family.Key, [.. family], Loudness.Integrated(Sum(name => name == family.Key)));
        Say("all", starts, Loudness.Integrated(Sum(_ => true)));
        Console.WriteLine($"{clashes} of {pitched} sounds with notes lie a semitone beside the music.");
        if (heard.ContainsKey("voice")) ReportClarity();

        void Say(string name, List<Start> some, float loudness) => Console.WriteLine(
            $"{name,-10} {some.Count / seconds,9:0.00} {LongestPause(some, seconds),8:0.0} "
            + $"{Share(some, IsHeardSoonAgain),10:P0} {Share(some, IsTwiceInARow),9:P0} {loudness,7:0.0}");
    }

    /// <summary>Which clips followed each other, and when.</summary>
    public void ReportNotes(params string[] some) => Console.WriteLine(string.Join(' ', starts.Where(start => some.Contains(start.family))
        .Select(start => $"{start.time:0.0}:{start.clip}")));

    static double LongestPause(List<Start> some, double end) =>
        some.Select(start => start.time).Append(end).Zip(some.Select(start => start.time).Prepend(0), (next, last) => next - last).Max();

    static double Share(List<Start> some, Func<List<Start>, int, bool> isMeant) =>
        Enumerable.Range(0, some.Count).Count(i => isMeant(some, i)) / (double)Math.Max(1, some.Count);

    static bool IsTwiceInARow(List<Start> some, int i) => i > 0 && some[i - 1].clip == some[i].clip;

    static bool IsHeardSoonAgain(List<Start> some, int i)
    {
        for (var before = i - 1; before >= 0 && some[i].time - some[before].time < SOON; before--)
            if (some[before].clip == some[i].clip) return true;
        return false;
    }

    Clip Sum(Func<string, bool> isMeant) => Sum(isMeant, 0, frame / BLOCK);

    Clip Sum(Func<string, bool> isMeant, int first, int blocks)
    {
        var sum = new float[blocks * BLOCK * 2];
        foreach (var (family, all) in heard)
            if (isMeant(family))
                for (var i = 0; i < blocks; i++)
                    if (all.TryGetValue(first + i, out var block)) Samples.Add(sum.AsSpan(i * BLOCK * 2, block.Length), block, 1);
        return new(sum, 2);
    }

    // ---------------------------------------------------------------- speech

    /// <summary>The bands in which a voice lives, in hertz, and by how much it must be above everything else there.</summary>
    static readonly float[] bands = [200, 300, 400, 550, 750, 1000, 1350, 1800, 2400, 3200, 4300, 5800];
    const float ABOVE = 2, AUDIBLE = 1e-3f;

    /// <summary>As many blocks as a spectrum needs.</summary>
    const int WINDOW = 1 + Spectrum.SIZE / BLOCK;

    /// <summary>In how many of the bands that a line uses it is 3 dB louder than all the rest, and who is loudest in the others.</summary>
    void ReportClarity()
    {
        var masked = heard.Keys.ToDictionary(family => family, _ => 0);
        int used = 0, clear = 0;
        foreach (var first in heard["voice"].Keys.Where(first => first % WINDOW == 0))
        {
            var voice = Sum(name => name == "voice", first, WINDOW);
            if (Samples.Peak(voice.samples) < 0.01f) continue;
            var spoken = Spectrum.PowerAt(voice, 0);
            var loudest = spoken.Max();
            var others = heard.Keys.Where(family => family != "voice")
                .Select(family => (family, power: Spectrum.PowerAt(Sum(name => name == family, first, WINDOW), 0))).ToList();
            for (var band = 1; band < bands.Length; band++)
            {
                var range = (int)(bands[band - 1] * Spectrum.SIZE / Clip.RATE)..(int)(bands[band] * Spectrum.SIZE / Clip.RATE);
                var power = spoken[range].Sum();
                if (power < loudest * AUDIBLE) continue;
                used++;
                if (power > others.Sum(other => other.power[range].Sum()) * ABOVE) clear++;
                else masked[others.MaxBy(other => other.power[range].Sum()).family]++;
            }
        }
        if (used == 0) return;
        var hiders = masked.Where(family => family.Value > 0).OrderByDescending(family => family.Value)
            .Select(family => $"{family.Key} {family.Value / (double)used:P0}");
        Console.WriteLine($"A spoken line stands out in {clear / (double)used:P0} of its bands. In the others it is hidden by {string.Join(", ", hiders)}.");
    }
}
