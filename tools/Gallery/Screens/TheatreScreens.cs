using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The merchant's small theatre, and what it is watched for.</summary>
sealed class TheatreScreens : IArea
{
    public IEnumerable<Exhibit> Exhibits()
    {
        yield return Stage.Show("theatre/play", 1080, 1920, 4.6f, static () => new Intermission(Act.all[0], 0, "gem/gem", "5"));
        yield return Stage.Show("theatre/hat", 1080, 1920, 6.2f, static () => new Intermission(Act.all[1], 0, "gem/gem", "5"));
        yield return Stage.Show("theatre/sneeze", 1080, 1920, 2.85f, static () => new Intermission(Act.all[4], 0, "gem/gem", "5"));
        yield return new("theatre/acts", 1080, 1920, Acts);
        yield return Popup("offer", CurrencyType.GOLD, 1.25e9, false);
        yield return Popup("reward", CurrencyType.GEM, 25, true);
    }

    static Exhibit Popup(string name, CurrencyType type, double amount, bool isWatched) => Stage.Show($"theatre/{name}", 1080, 1920, 1.2f, () =>
    {
        var panel = new PanelAdPopup();
        panel.InitStrings();
        panel.SetDetails(type, amount, isWatched);
        panel.Appear();
        return new Element { Children = [new Place(), panel] };
    });

    /// <summary>Where the fight goes on.</summary>
    sealed class Place : Element
    {
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Scene(Paints.Box(0, 0, 1080, 1920), Graphics.current.Place("background-2"), 0);
    }

    /// <summary>Every act in eight moments, and in gold how it ends the next time.</summary>
    static void Acts(SKCanvas c)
    {
        const float WIDTH = 199, HEIGHT = WIDTH * Puppets.HEIGHT / Puppets.WIDTH, GAP = 3;
        const int COLUMNS = 5, MOMENTS = 8;
        float[][] times =
        [
            [0.4f, 1.2f, 2.2f, 3.5f, 4.3f, 4.9f, 5.62f, 6.3f, 5.5f, 6.2f], [0.8f, 1.4f, 2.6f, 3.9f, 4.9f, 5.1f, 5.7f, 6.2f, 5.15f, 6.2f],
            [0.7f, 1.6f, 2.35f, 3.2f, 3.7f, 4.4f, 5.05f, 6, 4.8f, 5.8f],
            [1.1f, 1.95f, 3.1f, 3.75f, 4.25f, 5, 5.55f, 6.2f, 5.4f, 6.4f], [1, 2, 2.85f, 3.08f, 3.6f, 3.95f, 4.95f, 5.4f, 4.6f, 5.6f],
            [1.5f, 2.2f, 2.8f, 3.5f, 4, 4.5f, 5.1f, 6, 4.5f, 6],
        ];
        c.DrawRect(Paints.Box(0, 0, 1080, 1920), Paints.Fill(Col.Panel));
        var puppets = new Puppets();
        for (var row = 0; row < Act.all.Length; row++)
        {
            var top = row * (HEIGHT * 2 + GAP + 6) + 1;
            for (var i = 0; i < times[row].Length; i++)
            {
                c.Save();
                c.Translate(71 + i % COLUMNS * (WIDTH + GAP), top + i / COLUMNS * (HEIGHT + GAP));
                c.ClipRect(new SKRect(0, 0, WIDTH, HEIGHT));
                c.Scale(WIDTH / Puppets.WIDTH);
                Intermission.PaintPlay(c, puppets, Act.all[row], times[row][i], i < MOMENTS ? 0 : 1);
                if (i >= MOMENTS) c.RoundLine(new SKRect(9, 9, Puppets.WIDTH - 9, Puppets.HEIGHT - 9), 20, Col.Gold, 18);
                c.Restore();
            }
            c.Save();
            c.Translate(36, top + HEIGHT);
            c.RotateDegrees(-90);
            c.Fit(LM.Get(Act.all[row].titleKey), Paints.Box(-HEIGHT + 6, -30, HEIGHT * 2 - 12, 60), Styles.Heading.At(32));
            c.Restore();
        }
    }
}
