using SkiaSharp;

namespace Vandrel.Engine.Tests;

public class CastTests
{
    const int MOMENTS = 16;
    const float SAME_POSES = 4.5f;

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
            foreach (string name in movements.Split(", "))
                if (art.FindAnimation(name) is not { } movement) faults.Add($"{figure} has no {name}");
                else
                {
                    var poses = Poses(actor, movement);
                    faults.AddRange(known.Where(k => k.poses.Zip(poses, SKPoint.Distance).Average() < SAME_POSES).Select(k => $"{figure}: {name} moves like {k.name}"));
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

    static SKPoint[] Poses(Skeleton actor, Animation movement) => [.. Enumerable.Range(0, MOMENTS).SelectMany(i =>
    {
        actor.Apply(movement, movement.duration * i / MOMENTS, false);
        return actor.art.bones.Select((_, bone) => actor.BonePosition(bone)).ToList();
    })];
}
