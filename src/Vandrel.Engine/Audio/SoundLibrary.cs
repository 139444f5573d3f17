namespace Vandrel.Engine.Audio;

/// <summary>
/// All sounds of a folder of text files, rendered on request. Safe to use from several threads.
/// </summary>
public sealed class SoundLibrary
{
    readonly Dictionary<string, SoundRecipe> recipes = [];
    readonly Dictionary<string, VoiceCharacter> voices = [];
    readonly Dictionary<string, TextBlock> songs = [];

    public MixTable Mix { get; } = new();

    /// <summary>Names of all sounds that can be rendered; templates are left out.</summary>
    public IEnumerable<string> SoundNames => recipes.Values.Where(recipe => !recipe.IsTemplate).Select(recipe => recipe.Name);
    public IEnumerable<string> SongNames => songs.Keys;

    /// <summary>Reads every *.sound file below a folder.</summary>
    public static SoundLibrary Load(string folder)
    {
        string[] files = [.. Directory.EnumerateFiles(folder, "*.sound", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];
        return FromTexts(files.Select(file => (Path.GetRelativePath(folder, file), File.ReadAllText(file))));
    }

    /// <summary>Reads sound files from wherever the game keeps them.</summary>
    public static SoundLibrary FromTexts(IEnumerable<(string Name, string Text)> files)
    {
        var library = new SoundLibrary();
        foreach (var block in files.SelectMany(file => SoundText.ReadBlocks(file.Name, file.Text))) library.Add(block);
        return library;
    }

    /// <summary>The folder whose text makes a sound or song; empty at the top.</summary>
    public string FolderOf(string name) => songs.TryGetValue(name, out var song) ? SoundText.FolderOf(song.Place) : Recipe(name).Folder;

    public bool Has(string name) => recipes.ContainsKey(name) || songs.ContainsKey(name);

    /// <summary>The family of a sound, with its number of voices and its least gap.</summary>
    public Family FamilyOf(string name) => Mix[songs.ContainsKey(name) ? "music" : Design(name).Family];

    /// <summary>The loudness in LUFS that a sound aims at: its family's, shifted by its own gain.</summary>
    public float TargetOf(string name) => FamilyOf(name).Loudness + (songs.TryGetValue(name, out var song) ? Song.Read(song, songs).Gain : Design(name).Gain);

    public int VariationsOf(string name) => songs.ContainsKey(name) ? 1 : Recipe(name).Variations;

    /// <summary>Renders a sound or a song.</summary>
    /// <param name="variation">0 is the sound as written; each higher number differs a little.</param>
    /// <param name="tuning">How it keeps to the chord that sounds with it.</param>
    public Clip Render(string name, int variation = 0, Tuning tuning = default)
    {
        if (songs.ContainsKey(name)) return Player(name).Render();
        var design = Recipe(name).Design(variation, tuning);
        if (!Mix.Has(design.Family)) throw new InvalidOperationException($"{name}: the mix table has no family '{design.Family}'");
        return design.Render(variation, Mix[design.Family]);
    }

    /// <summary>How loud each track of a song is alone, in decibels relative to the whole band.</summary>
    public IReadOnlyDictionary<string, float> BalanceOf(string song) => Player(song).Balance();

    /// <summary>The notes that a sound has by name, and when.</summary>
    public IReadOnlyList<TimedNote> TimedNotesOf(string name, int variation = 0, Tuning tuning = default) =>
        songs.ContainsKey(name) ? [] : Recipe(name).Design(variation, tuning).TimedNotes;

    /// <summary>The chords of a song.</summary>
    public Harmony HarmonyOf(string song) => new(Song.Read(songs[song], songs));

    /// <summary>All pitched notes of a song in order, for pictures and checks.</summary>
    public IReadOnlyList<ScoredNote> NotesOf(string song) =>
        [.. new Score(Song.Read(songs[song], songs)).Notes
            .Where(note => note.Pitch is not null)
            .Select(note => new ScoredNote(note.Track.Name, note.Beat, note.Beats, note.Pitch!.Value, note.IsTune))
            .OrderBy(note => note.Beat)];

    /// <summary>The song whose chords it plays. Songs of one tune can change places in the middle of a bar.</summary>
    public string TuneOf(string song) =>
        songs.GetValueOrDefault(song) is { Parent: { } parent } block && !block.Lines.Any(line => line.Content.StartsWith("chords", StringComparison.Ordinal))
            ? TuneOf(parent) : song;

    public int BeatsPerBar(string song) => Song.Read(songs[song], songs).Beats;

    /// <summary>0 for what has no bars.</summary>
    public float SecondsPerBar(string name)
    {
        if (!songs.TryGetValue(name, out var block)) return 0f;
        var song = Song.Read(block, songs);
        return song.Beats * 60f / song.Tempo;
    }

    SongRenderer Player(string song) => new(this, Song.Read(songs[song], songs));

    internal SoundDesign Design(string name) => Recipe(name).Design(0);

    internal SoundRecipe Recipe(string name) => recipes.GetValueOrDefault(name) ?? throw new KeyNotFoundException($"there is no sound '{name}'");

    internal VoiceCharacter Voice(string name, string place) =>
        voices.GetValueOrDefault(name) ?? throw new SoundTextException(place, $"there is no voice '{name}'");

    void Add(TextBlock block)
    {
        switch (block.Type)
        {
            case "mix":
                Mix.Read(block);
                break;
            case "voice":
                IEnumerable<string> words = SoundText.Words(string.Join(' ', block.Lines.Select(line => line.Content).Prepend(block.Rest)));
                voices[block.Name] = new VoiceCharacter(SoundText.ReadSettings(words, block.Place, []));
                break;
            case "song":
                songs[block.Name] = block;
                break;
            case "sound" or "template":
                var inherited = block.Parent is null ? null
                    : recipes.GetValueOrDefault(block.Parent)
                        ?? throw new SoundTextException(block.Place, $"there is no sound '{block.Parent}' above this line");
                recipes[block.Name] = new SoundRecipe(this, block, inherited);
                break;
            default:
                throw new SoundTextException(block.Place, $"unknown block '{block.Type}'; known: mix, voice, template, sound, song");
        }
    }
}
