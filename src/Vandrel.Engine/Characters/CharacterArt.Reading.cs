/*
 * Builds a character's bones, slots, skins and animations from JSON. Layers puts the character
 * file after the archetypes it builds on, and bones, slots and animations are read through that
 * list, so a later layer overrides an earlier one. ReadBones has to run first, since slots and
 * tracks look bones up by name; ReadSlots comes next, because skins and animations need slot
 * indices. ReadAnimations merges the layers' texts before Compile turns the results into tracks
 * timed in seconds.
 */
using System.Globalization;
using System.Text.Json;
using SkiaSharp;

namespace Vandrel.Engine;

public sealed partial class CharacterArt
{
    /// <summary>The file and all archetypes that it builds on, the most general first.</summary>
    static List<JsonElement> Layers(string file)
    {
        // layers[0] is the most general layer found so far. Inserting its archetype before it
        // moves the search one step up, until a layer names none.
        var layers = new List<JsonElement> { Json(File.ReadAllText(file)) };
        while (layers[0].TryGetProperty("archetype", out var archetype))
            layers.Insert(0, Json(File.ReadAllText(FindArchetype(file, archetype.GetString()!))));
        return layers;
    }

    static JsonElement Json(string text) =>
        JsonDocument.Parse(text, new JsonDocumentOptions { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip }).RootElement;

    static string FindArchetype(string file, string name)
    {
        // Climbs from the character's folder to the root and takes the nearest match, so an
        // archetype close to the character hides a shared one of the same name.
        for (var folder = Path.GetDirectoryName(Path.GetFullPath(file)); folder != null; folder = Path.GetDirectoryName(folder))
        {
            var candidate = Path.Combine(folder, "archetypes", name + ".json");
            if (File.Exists(candidate)) return candidate;
        }
        throw new FormatException($"archetype '{name}' not found");
    }

    static IEnumerable<JsonProperty> Section(JsonElement layer, string name) =>
        layer.TryGetProperty(name, out var section) ? section.EnumerateObject() : Enumerable.Empty<JsonProperty>();

    static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    static float[] Numbers(string text) => [.. Words(text).Select(v => float.Parse(v, CultureInfo.InvariantCulture))];

    // While reading, an unknown name is a mistake in the file.
    static int Index(Dictionary<string, int> names, string what, string name) =>
        names.TryGetValue(name, out var i) ? i : throw new FormatException($"no {what} '{name}'");
    int BoneOf(string name) => Index(boneByName, "bone", name);

    void ReadBones(List<JsonElement> layers)
    {
        // "name": "parent x y"; a character repeats a line to move a pivot or adds lines for bones of its own.
        var lines = new List<(string name, string parent, SKPoint pivot)> { ("root", "", default) };
        foreach (var bone in layers.SelectMany(l => Section(l, "bones")))
        {
            var v = Words(bone.Value.GetString()!);
            var old = lines.FindIndex(l => l.name == bone.Name);
            // Two words move the pivot and keep the parent: after "chest 10 20", "12 20" reads as
            // "chest 12 20". A new bone needs all three words.
            if (v.Length == 2 && old >= 0) v = [lines[old].parent, .. v];
            if (v.Length != 3) throw new FormatException($"bone '{bone.Name}' must be \"parent x y\"");
            var at = Numbers($"{v[1]} {v[2]}");
            var line = (bone.Name, v[0], new SKPoint(at[0], at[1]));
            // Replacing in place keeps the bone's position in the list, and so its index and its
            // place before its children.
            if (old >= 0) lines[old] = line;
            else lines.Add(line);
        }
        foreach (var (name, parent, pivot) in lines)
        {
            boneByName[name] = boneList.Count;
            // BoneOf knows the bones added so far, so a parent listed later than its child throws.
            // The root's empty parent becomes -1, where WorldStance stops.
            boneList.Add(new Bone(name, parent == "" ? -1 : BoneOf(parent), pivot));
        }
        stance = new float[boneList.Count];
        // These sections may refer to bones of any layer, so they are read once boneList is
        // complete.
        foreach (var layer in layers)
        {
            foreach (var p in Section(layer, "reach")) boneList[BoneOf(p.Name)].reach = BoneOf(p.Value.GetString()!);
            foreach (var p in Section(layer, "stance")) stance[BoneOf(p.Name)] = p.Value.GetSingle();
            foreach (var p in Section(layer, "springs"))
            {
                var text = p.Value.GetString()!;
                var jiggle = text.StartsWith("jiggle");
                var v = Numbers(jiggle ? text[6..] : text);
                boneList[BoneOf(p.Name)].spring = new Spring(jiggle, v[0], v[1], v[2]);
            }
            if (layer.TryGetProperty("shadow", out var shadow)) shadowWidth = shadow.GetSingle();
            if (layer.TryGetProperty("line", out var line)) lineScale = line.GetSingle();
        }
    }

    void ReadSlots(List<JsonElement> layers, List<Part> parts)
    {
        // Bend and cloth both name the bones of a slot. The last entry wins, and within a layer
        // cloth comes after bend.
        var chains = new Dictionary<string, int[]>();
        foreach (var p in layers.SelectMany(l => Section(l, "bend").Concat(Section(l, "cloth"))))
            chains[p.Name] = [.. Words(p.Value.GetString()!).Select(BoneOf)];
        // A slot that any layer lists as cloth stays cloth, even if a later layer gives it a bend
        // chain.
        var cloth = layers.SelectMany(l => Section(l, "cloth")).Select(p => p.Name).ToHashSet();
        foreach (var part in parts)
        {
            if (!slotByName.TryGetValue(part.slot, out var index))
            {
                slotByName[part.slot] = index = slots.Count;
                // The first part of a slot settles its bones: the chain if there is one, else the
                // part's bone, else the bone named like the slot. Later parts just join.
                slots.Add(new(part.slot, chains.GetValueOrDefault(part.slot) ?? [BoneOf(part.bone ?? part.slot)], cloth.Contains(part.slot)));
            }
            slots[index].Add(part);
        }
        if (slots.Count == 0) throw new FormatException("the drawing has no parts");
    }

    void ReadSkins(JsonElement character, Dictionary<string, SKColor> colours)
    {
        if (!character.TryGetProperty("skins", out var skins)) skins = Json("""{ "default": {} }""");
        foreach (var skin in skins.EnumerateObject())
        {
            var palette = new Dictionary<string, SKColor>(colours);
            int[] variants = [.. slots.Select(s => s.Variant(""))];
            foreach (var c in skin.Value.EnumerateObject())
                if (c.Name == "parts")
                    foreach (var p in c.Value.EnumerateObject())
                    {
                        var slot = Index(slotByName, $"part in skin '{skin.Name}':", p.Name);
                        var name = p.Value.GetString()!;
                        variants[slot] = name == "none" ? -1 : slots[slot].Variant(name);
                        // -1 stands for both "none" and a variant that isn't there, so the name
                        // has to tell them apart.
                        if (variants[slot] < 0 && name != "none") throw new FormatException($"skin '{skin.Name}': part '{p.Name}' has no variant '{name}'");
                    }
                else if (palette.ContainsKey(c.Name)) palette[c.Name] = SKColor.Parse(c.Value.GetString()!);
                else throw new FormatException($"skin '{skin.Name}': no colour '{c.Name}'");
            skinByName[skin.Name] = skinList.Count;
            skinList.Add(new Skin(skin.Name, palette, variants));
        }
    }

    sealed class AnimationText
    {
        public float time = 1;
        public bool loop;
        public Dictionary<string, string> tracks = [];
        public Dictionary<string, float> marks = [], at = [];
        public List<JsonElement> emitters = [];
        /// <summary>
        /// New collections let a derived animation change its keys without touching the one it came
        /// from.
        /// </summary>
        public AnimationText Copy() => new() { time = time, loop = loop, tracks = new(tracks), marks = new(marks), at = new(at), emitters = [.. emitters] };
    }

    void ReadAnimations(List<JsonElement> layers)
    {
        var texts = new Dictionary<string, AnimationText>();
        foreach (var p in layers.SelectMany(l => Section(l, "animations")))
        {
            var from = p.Value.TryGetProperty("from", out var f) ? f.GetString()! : null;
            // Starts from a copy of the animation named by "from", else of the same name read
            // earlier, else from defaults. The copy is taken now: if a later layer changes "walk",
            // a "run" already made from it stays as it was.
            var text = texts.TryGetValue(from ?? p.Name, out var old) ? old.Copy()
                : from == null ? new AnimationText() : throw new FormatException($"animation '{p.Name}': no animation '{from}' before it");
            foreach (var item in p.Value.EnumerateObject())
                switch (item.Name)
                {
                    case "from": break;
                    case "time": text.time = item.Value.GetSingle(); break;
                    case "loop": text.loop = item.Value.GetBoolean(); break;
                    case "marks": foreach (var m in item.Value.EnumerateObject()) text.marks[m.Name] = m.Value.GetSingle(); break;
                    case "at": foreach (var m in item.Value.EnumerateObject()) text.at[m.Name] = m.Value.GetSingle(); break;
                    // Marks and pins merge name by name, but an emit list or a track replaces the
                    // old one whole.
                    case "emit": text.emitters = [.. item.Value.EnumerateArray()]; break;
                    default: text.tracks[item.Name] = item.Value.GetString()!; break;
                }
            texts[p.Name] = text;
        }
        foreach (var (name, text) in texts)
            try
            {
                animationList.Add(animationByName[name] = Compile(name, text));
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException)
            {
                // An emitter without "part" arrives here as KeyNotFoundException; both kinds gain
                // the animation's name.
                throw new FormatException($"animation '{name}': {e.Message}", e);
            }
        if (animationList.Count == 0) throw new FormatException("no animations");
    }

    /// <summary>
    /// Adds up the stance angles from the bone to the root: 10, 20 and 5 along the chain give 35.
    /// </summary>
    float WorldStance(int bone) => bone < 0 ? 0 : stance[bone] + WorldStance(boneList[bone].parent);

    Animation Compile(string name, AnimationText text)
    {
        if (text.time <= 0) throw new FormatException("\"time\" must be more than 0");
        // Key times are percent. "at" pins marks to exact seconds; between pins, time stretches evenly.
        var pins = new List<(float percent, float seconds)> { (0, 0) };
        // Seconds walks the pins in this order, so the marks' percents should rise with their
        // seconds.
        foreach (var (mark, seconds) in text.at.OrderBy(a => a.Value))
            pins.Add((text.marks.TryGetValue(mark, out var percent) ? percent : throw new FormatException($"no mark '{mark}' to pin"), seconds));
        pins.Add((100, text.time));

        var tracks = new List<Track>();
        foreach (var (key, keys) in text.tracks)
        {
            var dot = key.IndexOf('.');
            if (dot < 0) throw new FormatException($"'{key}' must be bone.channel");
            var target = key[..dot];
            var channel = key[(dot + 1)..] switch
            {
                "r" => Channel.Rotation, "w" => Channel.WorldRotation, "x" => Channel.X, "y" => Channel.Y, "sx" => Channel.ScaleX, "sy" => Channel.ScaleY,
                "q" => Channel.Squash, "a" => Channel.Alpha, "part" => Channel.Part,
                _ => throw new FormatException($"unknown channel '{key}' (r w x y sx sy q a part)"),
            };
            if (channel == Channel.Part)
            {
                // A template may swap faces that a character does not have; those keys are left out.
                if (slotByName.TryGetValue(target, out var slot)) tracks.Add(Track.Parse(keys, slot, channel, 0, text.time, Seconds, v => Variant(slot, v)));
                continue;
            }
            var bone = BoneOf(target);
            // The value that a channel has without movement. A stance is relative to the parent,
            // so world rotation needs the sum along the chain.
            var rest = channel switch
            {
                Channel.Rotation => stance[bone],
                Channel.WorldRotation => WorldStance(bone),
                Channel.ScaleX or Channel.ScaleY or Channel.Alpha => 1,
                _ => 0,
            };
            tracks.Add(Track.Parse(keys, bone, channel, rest, text.time, Seconds, _ => 0));
        }
        Emitter[] emitters = [.. text.emitters.Select(e => new Emitter(e, Index(slotByName, "part", e.GetProperty("part").GetString()!),
            BoneOf(e.TryGetProperty("bone", out var b) ? b.GetString()! : "all_movement")))];
        return new Animation(name, text.time, text.loop, [.. tracks], emitters, text.marks.ToDictionary(m => m.Key, m => Seconds(m.Value)));

        // With time 2 and a mark at 40% pinned to 0.5 s, 20% becomes 0.25 s and 70% becomes 0.5 +
        // 1.5 * 30 / 60 = 1.25 s.
        float Seconds(float percent)
        {
            var i = 1;
            while (i < pins.Count - 1 && percent > pins[i].percent) i++;
            var (a, b) = (pins[i - 1], pins[i]);
            // Two pins at the same percent would divide by zero, so the later one counts: a mark
            // at 0% pinned to 0.2 s makes 0% mean 0.2 s.
            return b.percent == a.percent ? b.seconds : a.seconds + (b.seconds - a.seconds) * (percent - a.percent) / (b.percent - a.percent);
        }

        // Unlike in ReadSkins, an unknown variant doesn't throw here but gives Pose.SKIN, as "-"
        // does, so a template may name faces that this character's slot lacks.
        int Variant(int slot, string name) => name switch { "-" => Pose.SKIN, "none" => Pose.NOTHING,
            _ => slots[slot].Variant(name) is var i and >= 0 ? i : Pose.SKIN };
    }
}
