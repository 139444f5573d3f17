/*
 * Checks that a pose follows from animation and time alone, that a skin number past the end falls
 * back to the first, and that unreadable figures still draw something and are logged. The pose
 * test compares skeletons with different pasts through Pose, which applies an animation and reads
 * back the bones. The test of broken figures writes its own files into the temporary folder and
 * listens to the shared Log, so it must unsubscribe and delete them afterwards.
 */
using SkiaSharp;

namespace Vandrel.Engine.Tests;

public class SkeletonTests
{
    static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "assets", "characters");

    static IEnumerable<string> Files => Directory.GetFiles(Folder, "*.json", SearchOption.AllDirectories).Where(f => !f.Contains("archetypes"));

    /// <summary>
    /// BonePosition tells where the last Apply left a bone, so the two calls belong together in
    /// this order.
    /// </summary>
    static SKPoint[] Pose(Skeleton s, Animation animation, float time, bool loop)
    {
        s.Apply(animation, time, loop);
        return [.. s.art.bones.Select((_, i) => s.BonePosition(i))];
    }

    [Fact]
    public void Poses_depend_on_nothing_that_was_shown_before()
    {
        foreach (var file in Files)
        {
            var art = CharacterArt.Read(file);
            // Both live through all animations of the file, so anything left over from an earlier
            // one would show up in a later comparison.
            Skeleton used = new(art), other = new(art);
            foreach (var animation in art.animations)
            {
                var time = animation.duration * 0.4f;
                var first = Pose(new Skeleton(art), animation, time, animation.loop);
                // Puts the used skeleton into a foreign pose first; it must then match a brand new
                // one exactly.
                used.Apply(art.animations[^1], 3, true);
                Assert.Equal(first, Pose(used, animation, time, animation.loop));

                // Past the end, a single animation holds its last pose and a looping one begins again.
                Assert.Equal(Pose(other, animation, animation.duration, false), Pose(used, animation, animation.duration + 5, false));
                // Two whole rounds later: with a duration of 1, time 2.4 must look like 0.4.
                // Floating point leaves a small remainder, hence the tolerance below.
                var wrapped = Pose(used, animation, time + animation.duration * 2, true);
                Assert.All(Pose(other, animation, time, true).Zip(wrapped), p =>
                    Assert.True(SKPoint.Distance(p.First, p.Second) < 0.1f, $"{art.name} {animation.name}"));
            }
        }
    }

    [Fact]
    public void A_skin_beyond_the_list_is_the_first()
    {
        var art = CharacterArt.Read(Path.Combine(Folder, "heroes", "horatio.json"));
        // Valid numbers end at Count - 1, so Count is the first one beyond the list.
        Assert.Equal(0, new Skeleton(art) { skin = art.skins.Count }.skin);
    }

    /// <summary>
    /// The cases are JSON that can't be parsed, an unknown archetype, an animation for a part x
    /// that the drawing lacks, an element that isn't accepted, and no SVG at all.
    /// </summary>
    [Theory]
    [InlineData("{ broken", "<svg/>")]
    [InlineData("""{ "archetype": "nobody" }""", """<svg><g id="root"><circle r="9"/></g></svg>""")]
    [InlineData("""{ "animations": { "idle": { "x.r": "0 0" } } }""", """<svg><g id="root"><circle r="9"/></g></svg>""")]
    [InlineData("""{ "animations": { "idle": {} } }""", """<svg><g id="root"><text>no</text></g></svg>""")]
    [InlineData("{}", null)]
    public void A_broken_figure_is_shown_as_a_question_and_named_in_the_log(string json, string? svg)
    {
        // The unique name picks this test's lines out of a log that other tests may write to at
        // the same time.
        string name = "broken" + Guid.NewGuid().ToString("N"), file = Path.Combine(Path.GetTempPath(), name + ".json");
        File.WriteAllText(file, json);
        if (svg != null) File.WriteAllText(Path.ChangeExtension(file, ".svg"), svg);
        var lines = new List<string>();
        Action<string> listen = line => { lock (lines) lines.Add(line); };
        Log.Written += listen;
        try
        {
            var figure = new Skeleton(CharacterArt.Load(file));
            // Loading again must not log again: Assert.Single below allows one line for both
            // calls.
            CharacterArt.Load(file);
            figure.Apply("attack_1", 0.5f, false);
            Assert.True(Canvas.Coloured(c => figure.Draw(c, 50, 95, 0.5f)) > 500);
            lock (lines) Assert.Single(lines, l => l.Contains(name + "."));
        }
        finally
        {
            Log.Written -= listen;
            File.Delete(file);
            File.Delete(Path.ChangeExtension(file, ".svg"));
        }
    }
}
