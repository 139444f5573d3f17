using System.Globalization;
using System.Text.Json;
using SkiaSharp;

namespace Vandrel.Engine.Characters;

public sealed class Bone
{
    public required string Name { get; init; }
    public required int Parent { get; init; }
    /// <summary>The pivot in the coordinates of the drawing.</summary>
    public required SKPoint Pivot { get; init; }
    /// <summary>For legs: the bone at which this one always ends, stretching as needed. -1 if none.</summary>
    public int Reach { get; set; } = -1;
    public Spring? Spring { get; set; }
}

/// <summary>Secondary motion. A turning spring swings the bone, a jiggling one lets it lag behind.</summary>
public sealed record Spring(bool Jiggle, float Frequency, float Damping, float Limit);

public sealed class Slot
{
    public required string Name { get; init; }
    /// <summary>One bone, or several from root to tip for a part that bends.</summary>
    public required int[] Bones { get; init; }
    /// <summary>The part hangs from its first bone like cloth instead of bending like a limb.</summary>
    public required bool Cloth { get; init; }
    public List<Part> Variants { get; } = [];
    public int Variant(string name) => Variants.FindIndex(v => v.Variant == name);
}

public sealed class Skin
{
    public required string Name { get; init; }
    public required Dictionary<string, SKColor> Palette { get; init; }
    /// <summary>The variant each slot shows by default; -1 shows nothing.</summary>
    public required int[] Variants { get; init; }
}

public sealed class Animation
{
    public required string Name { get; init; }
    public required float Duration { get; init; }
    public required bool Loop { get; init; }
    public required Track[] Tracks { get; init; }
    public required Emitter[] Emitters { get; init; }
    /// <summary>Named moments in seconds, for example "hit".</summary>
    public required IReadOnlyDictionary<string, float> Marks { get; init; }
    internal SpringMotion? Springs;
}

/// <summary>Everything about a character that does not change: bones, parts, skins, animations. Shared by all its skeletons.</summary>
public sealed class CharacterArt
{
    public string Name { get; }
    public List<Bone> Bones { get; } = [];
    public List<Slot> Slots { get; } = [];
    public List<Skin> Skins { get; } = [];
    public List<Animation> Animations { get; } = [];
    public float ShadowWidth { get; private set; }
    public float LineScale { get; private set; } = 1;
    /// <summary>Rotation each bone has at rest in degrees, written * in animations.</summary>
    public float[] Stance { get; private set; } = [];

    readonly Dictionary<string, int> _bones = [], _slots = [], _animations = [], _skins = [];

    sealed class AnimationText
    {
        public float Time = 1;
        public bool Loop;
        public Dictionary<string, string> Tracks = [];
        public Dictionary<string, float> Marks = [];
        public Dictionary<string, float> At = [];
        public List<JsonElement> Emitters = [];
        public AnimationText Copy() => new() { Time = Time, Loop = Loop, Tracks = new(Tracks), Marks = new(Marks), At = new(At), Emitters = [.. Emitters] };
    }

    /// <summary>Loads NAME.json and NAME.svg. An archetype is looked up in the folder "archetypes" above the file.</summary>
    public static CharacterArt Load(string jsonFile)
    {
        try
        {
            return new CharacterArt(jsonFile);
        }
        catch (Exception e) when (e is FormatException or KeyNotFoundException or JsonException or InvalidOperationException)
        {
            throw new FormatException($"{jsonFile}: {e.Message}", e);
        }
    }

    private CharacterArt(string file)
    {
        Name = Path.GetFileNameWithoutExtension(file);
        var character = Json(file);
        var layers = new List<JsonElement> { character };
        while (layers[0].TryGetProperty("archetype", out var archetype))
            layers.Insert(0, Json(FindArchetype(file, archetype.GetString()!)));
        var drawing = SvgDrawing.Load(Path.ChangeExtension(file, ".svg"));

        ReadBones(layers);
        ReadSlots(layers, drawing);
        ReadSkins(character, drawing);
        ReadAnimations(layers);
    }

    public int BoneIndex(string name) => _bones.TryGetValue(name, out var i) ? i : throw new KeyNotFoundException($"{Name} has no bone '{name}'");
    public int AnimationIndex(string name) => _animations.TryGetValue(name, out var i) ? i : throw new KeyNotFoundException($"{Name} has no animation '{name}'");
    public bool HasAnimation(string name) => _animations.ContainsKey(name);
    public int SkinIndex(string name) => _skins.TryGetValue(name, out var i) ? i : throw new KeyNotFoundException($"{Name} has no skin '{name}'");
    public float Duration(string animation) => Animations[AnimationIndex(animation)].Duration;

    static JsonElement Json(string file) =>
        JsonDocument.Parse(File.ReadAllText(file), new JsonDocumentOptions { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip }).RootElement;

    static string FindArchetype(string file, string name)
    {
        for (var folder = Path.GetDirectoryName(Path.GetFullPath(file)); folder != null; folder = Path.GetDirectoryName(folder))
        {
            var candidate = Path.Combine(folder, "archetypes", name + ".json");
            if (File.Exists(candidate)) return candidate;
        }
        throw new FormatException($"archetype '{name}' not found");
    }

    static IEnumerable<JsonProperty> Section(JsonElement layer, string name) =>
        layer.TryGetProperty(name, out var section) ? section.EnumerateObject() : Enumerable.Empty<JsonProperty>();

    static float[] Numbers(string text) =>
        text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(v => float.Parse(v, CultureInfo.InvariantCulture)).ToArray();

    void ReadBones(List<JsonElement> layers)
    {
        // "name": "parent x y"; a character repeats a line to move a pivot or adds lines for bones of its own.
        var lines = new List<(string Name, string Parent, SKPoint Pivot)> { ("root", "", default) };
        foreach (var bone in layers.SelectMany(l => Section(l, "bones")))
        {
            var v = bone.Value.GetString()!.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var old = lines.FindIndex(l => l.Name == bone.Name);
            if (v.Length == 2 && old >= 0) v = [lines[old].Parent, .. v];
            var line = (bone.Name, v[0], new SKPoint(Numbers(v[1])[0], Numbers(v[2])[0]));
            if (old >= 0) lines[old] = line; else lines.Add(line);
        }
        foreach (var (name, parent, pivot) in lines)
        {
            _bones[name] = Bones.Count;
            Bones.Add(new Bone { Name = name, Parent = parent == "" ? -1 : BoneIndex(parent), Pivot = pivot });
        }
        Stance = new float[Bones.Count];
        foreach (var layer in layers)
        {
            foreach (var p in Section(layer, "reach")) Bones[BoneIndex(p.Name)].Reach = BoneIndex(p.Value.GetString()!);
            foreach (var p in Section(layer, "stance")) Stance[BoneIndex(p.Name)] = p.Value.GetSingle();
            foreach (var p in Section(layer, "springs"))
            {
                var text = p.Value.GetString()!;
                var jiggle = text.StartsWith("jiggle");
                var v = Numbers(jiggle ? text[6..] : text);
                Bones[BoneIndex(p.Name)].Spring = new Spring(jiggle, v[0], v[1], v[2]);
            }
            if (layer.TryGetProperty("shadow", out var shadow)) ShadowWidth = shadow.GetSingle();
            if (layer.TryGetProperty("line", out var line)) LineScale = line.GetSingle();
        }
    }

    void ReadSlots(List<JsonElement> layers, SvgDrawing drawing)
    {
        var chains = new Dictionary<string, int[]>();
        foreach (var p in layers.SelectMany(l => Section(l, "bend").Concat(Section(l, "cloth"))))
            chains[p.Name] = [.. p.Value.GetString()!.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(BoneIndex)];
        var cloth = layers.SelectMany(l => Section(l, "cloth")).Select(p => p.Name).ToHashSet();
        foreach (var part in drawing.Parts)
        {
            if (!_slots.TryGetValue(part.Slot, out var index))
            {
                _slots[part.Slot] = index = Slots.Count;
                Slots.Add(new Slot
                {
                    Name = part.Slot, Cloth = cloth.Contains(part.Slot),
                    Bones = chains.GetValueOrDefault(part.Slot) ?? [BoneIndex(part.Bone ?? part.Slot)],
                });
            }
            Slots[index].Variants.Add(part);
        }
    }

    void ReadSkins(JsonElement character, SvgDrawing drawing)
    {
        void Add(string name, JsonElement? changes)
        {
            var palette = new Dictionary<string, SKColor>(drawing.Palette);
            var variants = Slots.Select(s => s.Variant("")).ToArray();
            foreach (var c in changes?.EnumerateObject() ?? default)
            {
                if (c.Name == "parts")
                    foreach (var p in c.Value.EnumerateObject())
                    {
                        var slot = _slots.TryGetValue(p.Name, out var s) ? s : throw new FormatException($"skin '{name}': no part '{p.Name}'");
                        variants[slot] = Variant(slot, p.Value.GetString()!);
                    }
                else if (palette.ContainsKey(c.Name)) palette[c.Name] = SKColor.Parse(c.Value.GetString()!);
                else throw new FormatException($"skin '{name}': no colour '{c.Name}'");
            }
            _skins[name] = Skins.Count;
            Skins.Add(new Skin { Name = name, Palette = palette, Variants = variants });
        }

        if (!character.TryGetProperty("skins", out var skins)) { Add("default", null); return; }
        foreach (var skin in skins.EnumerateObject()) Add(skin.Name, skin.Value);
    }

    int Variant(int slot, string name)
    {
        if (name == "none") return -1;
        var i = Slots[slot].Variant(name);
        return i >= 0 ? i : throw new FormatException($"part '{Slots[slot].Name}' has no variant '{name}'");
    }

    void ReadAnimations(List<JsonElement> layers)
    {
        var texts = new Dictionary<string, AnimationText>();
        foreach (var p in layers.SelectMany(l => Section(l, "animations")))
        {
            var from = p.Value.TryGetProperty("from", out var f) ? f.GetString()! : p.Name;
            var text = texts.TryGetValue(from, out var old) ? old.Copy() : new AnimationText();
            foreach (var item in p.Value.EnumerateObject())
                switch (item.Name)
                {
                    case "from": break;
                    case "time": text.Time = item.Value.GetSingle(); break;
                    case "loop": text.Loop = item.Value.GetBoolean(); break;
                    case "marks": foreach (var m in item.Value.EnumerateObject()) text.Marks[m.Name] = m.Value.GetSingle(); break;
                    case "at": foreach (var m in item.Value.EnumerateObject()) text.At[m.Name] = m.Value.GetSingle(); break;
                    case "emit": text.Emitters = [.. item.Value.EnumerateArray()]; break;
                    default: text.Tracks[item.Name] = item.Value.GetString()!; break;
                }
            texts[p.Name] = text;
        }
        foreach (var (name, text) in texts)
        {
            _animations[name] = Animations.Count;
            try
            {
                Animations.Add(Compile(name, text));
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException)
            {
                throw new FormatException($"animation '{name}': {e.Message}", e);
            }
        }
    }

    float WorldStance(int bone) => bone < 0 ? 0 : Stance[bone] + WorldStance(Bones[bone].Parent);

    Animation Compile(string name, AnimationText text)
    {
        // Key times are percent. "at" pins marks to exact seconds; between pins, time stretches evenly.
        var pins = new List<(float Percent, float Seconds)> { (0, 0) };
        foreach (var (mark, seconds) in text.At.OrderBy(a => a.Value)) pins.Add((text.Marks[mark], seconds));
        pins.Add((100, text.Time));
        float Seconds(float percent)
        {
            var i = 1;
            while (i < pins.Count - 1 && percent > pins[i].Percent) i++;
            var (a, b) = (pins[i - 1], pins[i]);
            return a.Seconds + (b.Seconds - a.Seconds) * (percent - a.Percent) / (b.Percent - a.Percent);
        }

        var tracks = new List<Track>();
        foreach (var (key, keys) in text.Tracks)
        {
            var dot = key.IndexOf('.');
            if (dot < 0) throw new FormatException($"'{key}' must be bone.channel");
            var (target, channelName) = (key[..dot], key[(dot + 1)..]);
            var channel = channelName switch
            {
                "r" => Channel.Rotation, "w" => Channel.WorldRotation, "x" => Channel.X, "y" => Channel.Y, "sx" => Channel.ScaleX, "sy" => Channel.ScaleY,
                "q" => Channel.Squash, "a" => Channel.Alpha, "part" => Channel.Part,
                _ => throw new FormatException($"unknown channel '{key}' (r w x y sx sy q a part)"),
            };
            if (channel == Channel.Part)
            {
                // A template may swap faces that a character does not have; those keys are left out.
                if (!_slots.TryGetValue(target, out var slot)) continue;
                tracks.Add(Track.Parse(keys, slot, channel, 0, text.Time, Seconds, v => v == "-" ? -2 : v == "none" ? -1 : Slots[slot].Variant(v) is var i and >= 0 ? i : -2));
                continue;
            }
            var bone = BoneIndex(target);
            var rest = channel is Channel.Rotation ? Stance[bone] : channel is Channel.WorldRotation ? WorldStance(bone) : channel is Channel.ScaleX or Channel.ScaleY or Channel.Alpha ? 1 : 0;
            tracks.Add(Track.Parse(keys, bone, channel, rest, text.Time, Seconds, _ => 0));
        }
        return new Animation
        {
            Name = name, Duration = text.Time, Loop = text.Loop, Tracks = [.. tracks],
            Emitters = [.. text.Emitters.Select(e => Emitter.Parse(e, s => _slots[s], BoneIndex))],
            Marks = text.Marks.ToDictionary(m => m.Key, m => Seconds(m.Value)),
        };
    }
}
