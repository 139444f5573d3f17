namespace Vandrel.Engine.Audio;

/// <summary>
/// All sounds of a folder of text files, rendered on request. Safe to use from several threads.
/// </summary>
public sealed class SoundLibrary
{
    readonly Dictionary<string, SoundRecipe> recipes = [];
    readonly Dictionary<string, VoiceCharacter> voices = [];
    readonly Dictionary<string, TextBlock> songs = [];

    public MixTable mix { get; } = new();

    /// <summary>Names of all sounds that can be rendered; templates are left out.</summary>
    public IEnumerable<string> soundNames => recipes.Values.Where(recipe => !recipe.isTemplate).Select(recipe => recipe.name);
    public IEnumerable<string> songNames => songs.Keys;

    /// <summary>Reads every *.sound file below a folder.</summary>
    public static SoundLibrary Load(string folder)
    {
        string[] files = [.. Directory.EnumerateFiles(folder, "*.sound", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];
        return FromTexts(files.Select(file => (Path.GetRelativePath(folder, file), File.ReadAllText(file))));
    }

    /// <summary>Reads sound files from wherever the game keeps them.</summary>
    public static SoundLibrary FromTexts(IEnumerable<(string name, string text)> files)
    {
        var library = new SoundLibrary();
        foreach (var block in files.SelectMany(file => SoundText.ReadBlocks(file.name, file.text))) library.Add(block);
        return library;
    }

    /// <summary>The folder whose text makes a sound or song; empty at the top.</summary>
    public string FolderOf(string name) => songs.TryGetValue(name, out var song) ? SoundText.FolderOf(song.place) : Recipe(name).folder;

    public bool Has(string name) => recipes.ContainsKey(name) || songs.ContainsKey(name);

    /// <summary>The family of a sound, with its number of voices and its least gap.</summary>
    public Family FamilyOf(string name) => mix[songs.ContainsKey(name) ? "music" : Design(name).family];

    /// <summary>The loudness in LUFS that a sound aims at: its family's, shifted by its own gain.</summary>
    public float TargetOf(string name) => FamilyOf(name).loudness + (songs.TryGetValue(name, out var song) ? Song.Read(song, songs).gain : Design(name).gain);

    public int VariationsOf(string name) => songs.ContainsKey(name) ? 1 : Recipe(name).variations;

    /// <summary>Renders a sound or a song.</summary>
    /// <param name="variation">0 is the sound as written; each higher number differs a little.</param>
    /// <param name="tuning">How it keeps to the chord that sounds with it.</param>
    public Clip Render(string name, int variation = 0, Tuning tuning = default)
    {
        if (songs.ContainsKey(name)) return Player(name).Render();
        var design = Recipe(name).Design(variation, tuning);
        if (!mix.Has(design.family)) throw new InvalidOperationException($"{name}: the mix table has no family '{design.family}'");
        return design.Render(variation, mix[design.family]);
    }

    /// <summary>How loud each track of a song is alone, in decibels relative to the whole band.</summary>
    public IReadOnlyDictionary<string, float> BalanceOf(string song) => Player(song).Balance();

    /// <summary>The notes that a sound has by name, and when.</summary>
    public IReadOnlyList<TimedNote> TimedNotesOf(string name, int variation = 0, Tuning tuning = default) =>
        songs.ContainsKey(name) ? [] : Recipe(name).Design(variation, tuning).timedNotes;

    /// <summary>The chords of a song.</summary>
    public Harmony HarmonyOf(string song) => new(Song.Read(songs[song], songs));

    /// <summary>All pitched notes of a song in order, for pictures and checks.</summary>
    public IReadOnlyList<ScoredNote> NotesOf(string song) =>
        [.. new Score(Song.Read(songs[song], songs)).notes
            .Where(note => note.pitch is not null)
            .Select(note => new ScoredNote(note.track.name, note.beat, note.beats, note.pitch!.Value, note.isTune))
            .OrderBy(note => note.beat)];

    /// <summary>The song whose chords it plays. Songs of one tune can change places in the middle of a bar.</summary>
    public string TuneOf(string song) =>
        songs.GetValueOrDefault(song) is { parent: { } parent } block && !block.lines.Any(line => line.content.StartsWith("chords", StringComparison.Ordinal))
            ? TuneOf(parent) : song;

    public int BeatsPerBar(string song) => Song.Read(songs[song], songs).beats;

    /// <summary>0 for what has no bars.</summary>
    public float SecondsPerBar(string name)
    {
        if (!songs.TryGetValue(name, out var block)) return 0f;
        var song = Song.Read(block, songs);
        return song.beats * 60f / song.tempo;
    }

    SongRenderer Player(string song) => new(this, Song.Read(songs[song], songs));

    internal SoundDesign Design(string name) => Recipe(name).Design(0);

    internal SoundRecipe Recipe(string name) => recipes.GetValueOrDefault(name) ?? throw new KeyNotFoundException($"there is no sound '{name}'");

    internal VoiceCharacter Voice(string name, string place) =>
        voices.GetValueOrDefault(name) ?? throw new SoundTextException(place, $"there is no voice '{name}'");

    void Add(TextBlock block)
    {
        switch (block.type)
        {
            case "mix":
                mix.Read(block);
                break;
            case "voice":
                IEnumerable<string> words = SoundText.Words(string.Join(' ', block.lines.Select(line => line.content).Prepend(block.rest)));
                voices[block.name] = new VoiceCharacter(SoundText.ReadSettings(words, block.place, []));
                break;
            case "song":
                songs[block.name] = block;
                break;
            case "sound" or "template":
                var inherited = block.parent is null ? null
                    : recipes.GetValueOrDefault(block.parent)
                        ?? throw new SoundTextException(block.place, $"there is no sound '{block.parent}' above this line");
                recipes[block.name] = new SoundRecipe(this, block, inherited);
                break;
            default:
                throw new SoundTextException(block.place, $"unknown block '{block.type}'; known: mix, voice, template, sound, song");
        }
    }
}
