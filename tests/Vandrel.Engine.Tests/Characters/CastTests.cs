/*
 * Checks the figures in the assets against the lists in Cast: the listed movements, effect
 * animations and skins must exist, and the movements and outfits of one figure must be told apart.
 * The tests gather faults in a list and assert only at the end that it is empty, so one run names
 * them all. Likeness is measured on samples: Poses turns a movement into bone positions and
 * Outline turns a skin into a mask of pixels, and each new sample is compared with those already
 * known for that figure.
 */
using SkiaSharp;

namespace Vandrel.Engine.Tests;

public class CastTests
{
    const int MOMENTS = 16, SIZE = 200;
    /// <summary>
    /// The first is a mean distance between bones, in the units of BonePosition. The second is a
    /// share of pixels, so 0.02 means two in a hundred.
    /// </summary>
    const float SAME_POSES = 4.5f, SAME_OUTLINE = 0.02f;

    static CharacterArt Read(string figure) => CharacterArt.Read(Path.Combine(AppContext.BaseDirectory, "assets", "characters", figure + ".json"));

    [Fact]
    public void Everybody_knows_their_movements_and_no_two_look_alike()
    {
        List<string> faults = [];
        foreach (var (figure, movements) in Cast.Movements)
        {
            var art = Read(figure);
            var actor = new Skeleton(art);
            var known = new List<(string name, SKPoint[] poses)>();
            foreach (var name in movements.Split(", "))
                if (art.FindAnimation(name) is not { } movement) faults.Add($"{figure} has no {name}");
                else
                {
                    var poses = Poses(actor, movement);
                    // Both arrays come from the same art, so Zip pairs the same bone at the same
                    // moment. The search must run before the new entry is added, or a movement
                    // would match itself.
                    faults.AddRange(known.Where(k => k.poses.Zip(poses, SKPoint.Distance).Average() < SAME_POSES)
                        .Select(k => $"{figure}: {name} moves like {k.name}"));
                    known.Add((name, poses));
                }
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void Effects_and_skins_bear_the_names_that_the_game_knows()
    {
        List<string> faults = [];
        foreach (var (effect, movements) in Rows(Cast.EFFECTS))
            faults.AddRange(movements.Where(name => Read("effects/" + effect).FindAnimation(name) == null).Select(name => $"{effect} has no {name}"));
        foreach (var (figure, skins) in Rows(Cast.SKINS))
            faults.AddRange(skins.Except(Read(figure).skins.Select(skin => skin.name)).Select(name => $"{figure} has no skin {name}"));
        Assert.Empty(faults);

        static IEnumerable<(string, string[])> Rows(string text) =>
            text.Split([';', '\n'], StringSplitOptions.TrimEntries).Select(row => row.Split(": ")).Select(row => (row[0], row[1].Split(", ")));
    }

    [Fact]
    public void No_two_outfits_of_anybody_have_the_same_outline()
    {
        List<string> faults = [];
        foreach (var figure in Cast.Movements.Select(row => row.figure).Append("guides/lootchest"))
        {
            var art = Read(figure);
            var known = new List<(string name, bool[] outline)>();
            // Index comes before Where, so that i stays the place in art.skins even when "default"
            // is left out.
            foreach (var (i, skin) in art.skins.Index().Where(s => s.Item.name != "default"))
            {
                var outline = Outline(art, i);
                faults.AddRange(known.Where(k => Difference(k.outline, outline) < SAME_OUTLINE)
                    .Select(k => $"{figure}: {skin.name} has the outline of {k.name}"));
                known.Add((skin.name, outline));
            }
        }
        Assert.Empty(faults);
    }

    static bool[] Outline(CharacterArt art, int skin)
    {
        using var bitmap = new SKBitmap(SIZE, SIZE);
        using var canvas = new SKCanvas(bitmap);
        new Skeleton(art) { skin = skin }.Draw(canvas, SIZE / 2, SIZE * 0.95f, 0.4f);
        return [.. bitmap.Pixels.Select(p => p.Alpha > 200)];
    }

    static float Difference(bool[] a, bool[] b)
    {
        var pairs = a.Zip(b).ToList();
        // Pixels empty in both masks don't count, so the size of the picture has no influence: 3
        // differing pixels among 100 covered ones give 0.03.
        return pairs.Count(p => p.First != p.Second) / (float)pairs.Count(p => p.First || p.Second);
    }

    static SKPoint[] Poses(Skeleton actor, Animation movement) => [.. Enumerable.Range(0, MOMENTS).SelectMany(i =>
    {
        // Samples run from 0 to 15/16 of the duration. The actor is shared, so ToList must read
        // its bones before the next Apply moves them.
        actor.Apply(movement, movement.duration * i / MOMENTS, false);
        return actor.art.bones.Select((_, bone) => actor.BonePosition(bone)).ToList();
    })];
}
