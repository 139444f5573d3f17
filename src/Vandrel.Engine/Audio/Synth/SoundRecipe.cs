/*
 * Turns one block's lines, laid over those of its parent, into sound designs. The constructor
 * copies the parent's settings, lets Read apply the lines in order and only then counts the
 * variations, because a line can add choices. Design hands out a cached build as written or, for a
 * chord, has Build make a new one. Build picks one choice per value, tunes the notes and passes
 * the results to the layers and the finish.
 */
namespace Vandrel.Engine.Audio;

/// <summary>The text of one sound after inheritance. It becomes a design when it is first needed.</summary>
internal sealed class SoundRecipe
{
    static readonly string[] sharedParts = ["clip", "drive", "filter", "echo", "room"];

    readonly SoundLibrary library;
    readonly string place;
    readonly Dictionary<string, Settings> shared = [];
    readonly List<(string name, string kind, Settings settings)> layers = [];
    readonly Lazy<SoundDesign>[] designs;

    public SoundRecipe(SoundLibrary library, TextBlock block, SoundRecipe? parent)
    {
        this.library = library;
        name = block.name;
        place = block.place;
        isTemplate = block.type == "template";
        folder = SoundText.FolderOf(place);
        // Copies keep this block's changes out of the parent.
        foreach (var part in sharedParts) shared[part] = parent?.shared[part].Copy() ?? new Settings(block.place);
        if (parent is not null) layers.AddRange(parent.layers.Select(layer => (layer.name, layer.kind, layer.settings.Copy())));
        foreach (var line in block.lines) Read(line);
        // The value with the most choices sets the number of designs, and shorter lists repeat:
        // with "F5|A5|C6" and "1|2", design 2 takes C6 and 1, since 2 % 2 is 0.
        var ways = layers.Select(layer => layer.settings).Concat(shared.Values).Max(settings => settings.choices);
        // Lazy also keeps an exception, so a design that failed to build throws the same one when
        // asked for again.
        designs = [.. Enumerable.Range(0, ways).Select(variation => new Lazy<SoundDesign>(() => Build(variation, default)))];
    }

    public string name { get; }
    public bool isTemplate { get; }

    /// <summary>The folder of the text that makes this sound.</summary>
    public string folder { get; }

    /// <summary>Renderings that the game should alternate; 0 for a sound that is silent on purpose.</summary>
    public int variations => shared["clip"].Has("variations") ? Design(0).variations : designs.Length;

    /// <summary>As written, or tuned to a chord.</summary>
    public SoundDesign Design(int variation, Tuning tuning = default) =>
        tuning == default ? designs[variation % designs.Length].Value : Build(variation % designs.Length, tuning);

    void Read(TextLine line)
    {
        var plain = new List<string>();
        var settings = SoundText.ReadSettings(SoundText.Words(line.content), line.place, plain);
        if (plain.Count is 0 or > 2) throw new SoundTextException(line.place, "a line is: layer name, kind (if the layer is new), key=value ...");
        if (plain[0] == "remove")
        {
            if (plain.Count < 2 || layers.RemoveAll(layer => layer.name == plain[1]) == 0)
                throw new SoundTextException(line.place, "remove needs the name of an inherited layer");
            return;
        }
        // Shared names are looked up before layers, so a layer cannot be called clip, drive,
        // filter, echo or room.
        if (shared.TryGetValue(plain[0], out var part))
        {
            part.Merge(settings);
            return;
        }
        var known = layers.FindIndex(layer => layer.name == plain[0]);
        if (plain.Count == 2)
        {
            // Naming a kind replaces the layer in its old position and drops its earlier settings.
            // A line without a kind merges its keys over them instead.
            if (known >= 0) layers[known] = (plain[0], plain[1], settings);
            else layers.Add((plain[0], plain[1], settings));
        }
        else if (known >= 0) layers[known].settings.Merge(settings);
        else throw new SoundTextException(line.place, $"'{plain[0]}' is a new layer and needs a kind: tone, noise, pluck, bar, drum or voice");
    }

    SoundDesign Build(int variation, Tuning tuning)
    {
        // Because this check waits for the build, a template without layers can still be inherited
        // from.
        if (layers.Count == 0) throw new SoundTextException(place, $"'{name}' has no layers");
        var built = new List<Layer>();
        foreach ((_, var kind, var written) in layers)
        {
            var settings = written.For(variation, tuning);
            built.Add(BuildLayer(kind, settings));
            // Must follow BuildLayer, whose reads mark the keys as known. The marks belong to this
            // build alone, as For returned a fresh copy.
            settings.RejectUnread();
        }
        return new SoundDesign(name, Shared("clip"), built, new Finish(Shared("drive"), Shared("filter"), Shared("echo"), Shared("room")));

        Settings Shared(string part) => shared[part].For(variation, tuning);
    }

    Layer BuildLayer(string kind, Settings settings) => kind switch
    {
        "tone" => new ToneLayer(settings),
        "noise" => new NoiseLayer(settings),
        "pluck" => new PluckLayer(settings),
        "bar" => new BarLayer(settings),
        "drum" => new DrumLayer(settings),
        "voice" => new VoiceLayer(settings, library.Voice(settings.Word("who", ""), settings.place), Line.Read(settings.Word("say", "a"), settings.place)),
        _ => throw new SoundTextException(settings.place, $"unknown kind '{kind}'; known: tone, noise, pluck, bar, drum, voice"),
    };
}
