/*
 * Tests the drawing helpers as a whole: the same result from many threads, little garbage, kept
 * pictures equal to painted ones, and a visible result for backdrops and for broken icons. Scene
 * is the common load, a fight with figures, bars, numbers, an icon and a panel. Most results are
 * judged through Canvas, which draws into memory. The tests that listen to Log guard their list
 * with a lock and look only for their own paths, since other tests may log meanwhile.
 */
using SkiaSharp;

namespace Vandrel.Engine.Tests;

public class GraphicsTests
{
    static readonly string Assets = Path.Combine(AppContext.BaseDirectory, "assets");

    static readonly CharacterArt[] Arts = [.. new[] { "heroes/thour", "heroes/sam", "enemies/bandit", "enemies/wolf", "effects/hit" }.Select(n =>
        CharacterArt.Read(Path.Combine(Assets, "characters", n + ".json")))];

    /// <summary>
    /// Places five figures to a row, 180 apart, with rows 160 apart: figure 7 stands at x = 100 + 2
    /// * 180 = 460 and y = 300 + 160 = 460.
    /// </summary>
    static void Scene(SKCanvas c, Skeleton[] figures, float time)
    {
        for (var i = 0; i < figures.Length; i++)
        {
            // Uses at most the first four animations and stays within the list: figure 7 with two
            // animations gets 7 % 4 = 3, then 3 % 2 = 1. The shift of 0.1 per figure keeps equal
            // figures out of step.
            figures[i].Apply(figures[i].art.animations[i % 4 % figures[i].art.animations.Count], time + i * 0.1f, true);
            figures[i].Draw(c, 100 + i % 5 * 180, 300 + i / 5 * 160, 0.5f, i % 2 == 0, new Look(new SKColor(200, 200, 255), 1, i % 3 * 0.3f));
            c.Bar(Paints.Box(60 + i % 5 * 180, 140 + i / 5 * 160, 100, 18), time * i % 1, Col.Red, 0.9f);
            c.Steady(i % 2 == 0 ? "1,234" : "98.7K", 100 + i % 5 * 180, 130 + i / 5 * 160, Styles.Number, Align.Centre, 0.8f);
        }
        Icons.Paint(c, "gear_sensible_shoes", Paints.Box(10, 10, 90, 90));
        c.Panel(Paints.Box(120, 10, 300, 90));
        c.Fit("Ready!", Paints.Box(120, 10, 300, 90), Styles.Title);
    }

    [Fact]
    public void Threads_that_draw_the_same_for_the_first_time_all_get_it_right()
    {
        // Each thread writes only its own slot, so the array needs no lock; Join comes before
        // anything is read.
        var pictures = new byte[16][];
        // The figures are new: no other test has drawn them at this size.
        var threads = Enumerable.Range(0, pictures.Length).Select(i => new Thread(() =>
            pictures[i] = Canvas.Pixels(c => { c.Scale(0.71f); Scene(c, [.. Arts.Select(a => new Skeleton(a))], 0.3f); }, 700))).ToList();
        // All are started before the first is joined, or they would run one after the other and
        // never meet.
        threads.ForEach(t => t.Start());
        threads.ForEach(t => t.Join());
        Assert.All(pictures, p => Assert.True(p.AsSpan().SequenceEqual(pictures[0])));
        // Without this, sixteen empty pictures would pass as equal.
        Assert.Contains(pictures[0], b => b != 0);
    }

    [Fact]
    public void A_fight_that_was_drawn_before_makes_next_to_no_garbage()
    {
        // Five arts for 25 figures, so each is drawn five times with its own skeleton.
        Skeleton[] figures = [.. Enumerable.Range(0, 25).Select(i => new Skeleton(Arts[i % Arts.Length]))];
        var place = Backdrop.Load(Path.Combine(Assets, "backgrounds", "background-3", "place.json"));
        using var recorder = new SKPictureRecorder();
        // Warms up whatever is made on first use, so that it isn't counted. The measured loop
        // repeats these 30 times and then goes on to 30 new ones.
        for (var i = 0; i < 30; i++) Frame(i);
        // Counts managed memory of this thread only, so tests on other threads don't disturb the
        // figure.
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 60; i++) Frame(i);
        Assert.InRange((GC.GetAllocatedBytesForCurrentThread() - before) / 60, 0, 10_000);

        void Frame(int i)
        {
            var c = recorder.BeginRecording(new SKRect(0, 0, 1080, 1920));
            place.Draw(c, i / 60f);
            Scene(c, figures, i / 60f);
            // A picture holds native memory, so it is released at once and not left to the
            // finalizer.
            recorder.EndRecording().Dispose();
        }
    }

    /// <summary>Empty edges aren't kept, and what hides everything is copied in another way.</summary>
    [Theory]
    [InlineData(70, 60, 12)]
    [InlineData(2, 97, 30)]
    [InlineData(50, 50, 200)]
    [InlineData(50, 50, 0)]
    public void A_kept_picture_looks_like_a_painted_one(float x, float y, float radius)
    {
        var box = Paints.Box(0, 0, 100, 100);
        // Takes the place relative to the box it is given, so the same code works wherever Sprite
        // lets it paint. In the cases above the disc lies inside the box, hangs over two edges,
        // covers everything (a corner is only 71 from the middle) or is empty.
        Action<SKCanvas, SKRect, SKPoint> paint = (c, r, at) => c.Disc(r.Left + at.X, r.Top + at.Y, radius, Col.Red);
        var kept = Canvas.Pixels(c => Sprite.Draw(c, new SKPoint(x, y), box, 0, paint));
        Assert.Equal(Canvas.Pixels(c => paint(c, box, new(x, y))), kept);
    }

    [Fact]
    public void Every_place_can_be_shown()
    {
        var lines = new List<string>();
        Action<string> listen = line => { lock (lines) lines.Add(line); };
        Log.Written += listen;
        try
        {
            // At a scale of 0.2 the 100 pixels show 500 units of the place; more than a tenth of
            // the pixels must be covered. The path serves as the message, to name the place that
            // fails.
            foreach (var file in Directory.GetFiles(Path.Combine(Assets, "backgrounds"), "*.json", SearchOption.AllDirectories))
                Assert.True(Canvas.Coloured(c => { c.Scale(0.2f); Backdrop.Load(file).Draw(c, 7); }) > 1000, file);
            lock (lines) Assert.DoesNotContain(lines, line => line.Contains("backgrounds"));
        }
        finally
        {
            Log.Written -= listen;
        }
    }

    [Fact]
    public void Missing_and_broken_pictures_are_shown_as_questions()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        Directory.CreateDirectory(Path.Combine(folder, "glyphs"));
        // The first row is complete; the second has values that aren't colours. No icons.tsv is
        // written, which is why table.all is empty below and the log names that file.
        File.WriteAllText(Path.Combine(folder, "palettes.tsv"), "gold\t#FFC53D\t#FFC53D\t#FFC53D\t#FFC53D\nbad\tx\ty\n");
        File.WriteAllText(Path.Combine(folder, "glyphs", "odd.svg"), "<svg><image/></svg>");
        File.WriteAllText(Path.Combine(folder, "glyphs", "dot.svg"), """<svg><circle cx="32" cy="32" r="28"/></svg>""");
        var lines = new List<string>();
        Action<string> listen = line => { lock (lines) lines.Add(line); };
        Log.Written += listen;
        try
        {
            var table = new IconTable(folder);
            // "odd/gold" is asked for twice but may be logged only once. "dot/bad" has a good
            // glyph, so there only the palette is at fault.
            foreach (var name in (string[])["odd/gold", "nothing/gold", "odd/gold", "dot/bad"])
                Assert.True(Canvas.Coloured(c => table.Paint(c, name.Split('/')[0], name.Split('/')[1], Paints.Box(0, 0, 100, 100))) > 300);
            Assert.Empty(table.all);
            lock (lines)
                foreach (var file in (string[])["odd.svg", "nothing.svg", "palettes.tsv, line 2", "icons.tsv"])
                    Assert.Single(lines, l => l.Contains(folder) && l.Contains(file));
        }
        finally
        {
            Log.Written -= listen;
            Directory.Delete(folder, true);
        }
    }
}
