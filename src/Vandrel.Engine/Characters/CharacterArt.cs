using System.Text.Json;
using System.Xml.Linq;
using SkiaSharp;

namespace Vandrel.Engine;

public sealed class Bone
{
    public string name { get; }
    internal readonly int parent;

    /// <summary>In the coordinates of the drawing.</summary>
    public readonly SKPoint pivot;

    /// <summary>For legs: the bone at which this one always ends, stretching as needed. -1 if none.</summary>
    internal int reach = -1;
    internal Spring? spring;

    internal Bone(string name, int parent, SKPoint pivot) => (this.name, this.parent, this.pivot) = (name, parent, pivot);
}

/// <summary>Secondary motion. A turning spring swings the bone, a jiggling one lets it lag behind.</summary>
sealed record Spring(bool jiggle, float frequency, float damping, float limit);

/// <param name="bones">One bone, or several from root to tip for a part that bends.</param>
/// <param name="cloth">The part hangs from its first bone like cloth instead of bending like a limb.</param>
sealed record Slot(string name, int[] bones, bool cloth)
{
    public readonly List<Part> variants = [];

    /// <summary>The variant for a tumbling particle that is seen from the side; -1 if there is none.</summary>
    public int edge { get; private set; } = -1;

    public void Add(Part part)
    {
        if (part.variant == "edge") edge = variants.Count;
        variants.Add(part);
    }

    public int Variant(string name) => variants.FindIndex(v => v.variant == name);
}

public sealed class Skin
{
    public string name { get; }
    internal readonly Dictionary<string, SKColor> palette;

    /// <summary>What each slot shows by default; -1 is nothing.</summary>
    internal readonly int[] variants;

    internal Skin(string name, Dictionary<string, SKColor> palette, int[] variants) => (this.name, this.palette, this.variants) = (name, palette, variants);
}

public sealed class Animation
{
    public string name { get; }
    public float duration { get; }
    public bool loop { get; }

    /// <summary>Named moments in seconds, for example "hit".</summary>
    public IReadOnlyDictionary<string, float> marks { get; }

    internal readonly Track[] tracks;
    internal readonly Emitter[] emitters;
    internal SpringMotion? springs;

    internal Animation(string name, float duration, bool loop, Track[] tracks, Emitter[] emitters, Dictionary<string, float> marks) =>
        (this.name, this.duration, this.loop, this.tracks, this.emitters, this.marks) = (name, duration, loop, tracks, emitters, marks);
}

/// <summary>Everything about a figure that does not change: bones, parts, skins, animations. Shared by all its skeletons.</summary>
public sealed partial class CharacterArt
{
    public string name { get; }
    public IReadOnlyList<Bone> bones => boneList;
    public IReadOnlyList<Skin> skins => skinList;
    public IReadOnlyList<Animation> animations => animationList;

    /// <summary>How the figure stands when nothing happens.</summary>
    public Animation idle { get; }

    /// <summary>The part of the drawing that a portrait shows.</summary>
    public SKRect face { get; }

    /// <summary>Half the width of the shadow at the figure's feet; 0 for what has no feet.</summary>
    public float shadowWidth { get; private set; }

    internal float lineScale { get; private set; } = 1;

    /// <summary>Rotation each bone has at rest in degrees, written * in animations.</summary>
    internal float[] stance { get; private set; } = [];
    internal List<Slot> slots { get; } = [];

    readonly List<Bone> boneList = [];
    readonly List<Skin> skinList = [];
    readonly List<Animation> animationList = [];
    readonly Dictionary<string, int> boneByName = [], slotByName = [], skinByName = [];
    readonly Dictionary<string, Animation> animationByName = [];

    /// <summary>Loads NAME.json and NAME.svg. What is missing or broken is replaced by a figure with a question mark.</summary>
    public static CharacterArt Load(string file)
    {
        try
        {
            return Read(file);
        }
        catch (Exception e) when (e is FormatException or IOException)
        {
            Log.Once(e.Message);
            return Unknown(file);
        }
    }

    /// <summary>The same, but says what is wrong. An archetype is looked up in the folder "archetypes" above the file.</summary>
    public static CharacterArt Read(string file)
    {
        try
        {
            var parts = Part.Load(Svg.Load(Path.ChangeExtension(file, ".svg")), out var palette);
            return new(Path.GetFileNameWithoutExtension(file), Layers(file), parts, palette);
        }
        catch (Exception e) when (e is not IOException)
        {
            throw new FormatException($"{file}: {e.Message}", e);
        }
    }

    static CharacterArt Unknown(string file)
    {
        var layer = Json("""
            { "shadow": 60, "bones": { "all_movement": "root 0 0", "body": "all_movement 0 -90" },
                "animations": { "idle": { "time": 1, "loop": true, "body.q": "~ 0.03" } } }
            """);
        var parts = Part.Load(XElement.Parse("""
            <svg><style>.odd { fill: #A45BE8 }</style><g id="body"><rect class="f odd" x="-60" y="-180" width="120" height="180" rx="26"/>
            <path class="line" stroke-width="12" d="M-22 -118 C-22 -152 28 -150 24 -112 C22 -92 0 -94 0 -68 M0 -44 V-43"/></g></svg>
            """), out var palette);
        return new(Path.GetFileNameWithoutExtension(file), [layer], parts, palette) { isUnknown = true };
    }

    /// <summary>One line in the log has said why; nobody expects anything of it.</summary>
    bool isUnknown;

    CharacterArt(string name, List<JsonElement> layers, List<Part> parts, Dictionary<string, SKColor> palette)
    {
        this.name = name;
        ReadBones(layers);
        ReadSlots(layers, parts);
        ReadSkins(layers[^1], palette);
        ReadAnimations(layers);
        idle = animationList.Find(a => a.name.StartsWith("idle")) ?? animationList[0];
        face = Face(layers[^1]);
    }

    public Animation? FindAnimation(string name) => animationByName.GetValueOrDefault(name);

    /// <summary>The same for what must be there: with a line in the log, the figure just stands.</summary>
    public Animation GetAnimation(string name)
    {
        if (animationByName.TryGetValue(name, out var found)) return found;
        Missing("animation", name);
        return idle;
    }

    /// <summary>Which bone has this name; the root, with a line in the log, if none has.</summary>
    public int BoneIndex(string name) => boneByName.TryGetValue(name, out var i) ? i : Missing("bone", name);

    /// <summary>Which skin has this name; the first, with a line in the log, if none has.</summary>
    public int SkinIndex(string name) => skinByName.TryGetValue(name, out var i) ? i : Missing("skin", name);

    int Missing(string what, string name)
    {
        if (!isUnknown) Log.Once($"{this.name} has no {what} {name}.");
        return 0;
    }

    SKRect Face(JsonElement character)
    {
        // "face": "x y size" where the head alone would make a bad portrait.
        if (character.TryGetProperty("face", out var own) && Numbers(own.GetString()!) is [var x, var y, var size]) return Paints.Around(x, y, size);
        var head = slotByName.TryGetValue("head", out var slot) ? slots[slot] : slots.MaxBy(s => s.variants.Max(Size))!;
        var box = new PartPainter(skinList[0].palette, lineScale).Bounds(head.variants[0]);
        return Paints.Around(box.MidX, box.MidY, Math.Max(box.Width, box.Height) * 1.25f);

        static float Size(Part p) => p.shapes.Count == 0 ? 0 : p.shapes.Max(s => s.path.Bounds.Width * s.path.Bounds.Height);
    }
}
