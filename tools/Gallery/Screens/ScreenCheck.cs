using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>Lays out every screen, in English and in the test language or in those that are wanted, and finds what a player couldn't read or press.</summary>
sealed class ScreenCheck : IArea
{
    /// <summary>In the smallest window a unit is less than a third of a pixel.</summary>
    const float LEAST_TEXT = 20, LEAST_TOUCH = 72;

    public IEnumerable<Exhibit> Exhibits() => [];

    public IEnumerable<string> Mistakes()
    {
        var mistakes = new List<string>();
        var selects = TestLanguage.wanted.Select(static language => (Action)(() => LM.SelectLanguage(language)));
        foreach (var select in selects.DefaultIfEmpty(static () => LM.SelectLanguage(Language.EN))
            .Concat(TestLanguage.wanted.Length == 0 ? [TestLanguage.Select] : []))
        {
            select();
            foreach (var (name, play) in UiStage.scenes)
            {
                Graphics.current.onSqueezed = (text, size, isCut) =>
                {
                    if (isCut || size < LEAST_TEXT)
                        mistakes.Add($"{LM.GetCode(LM.currentLanguage)} screens/{name}: \"{text}\" is {(isCut ? "cut" : $"only {size:0} high")}");
                };
                var ui = play();
                using var nowhere = new SKNoDrawCanvas(1080, 1920);
                ui.canvas.Draw(nowhere, UiCanvas.WIDTH);
                mistakes.AddRange(GetTouchMistakes(ui.canvas).Select(mistake => $"screens/{name}: {mistake}"));
            }
        }
        Graphics.current.onSqueezed = null;
        return mistakes.Distinct();
    }

    static IEnumerable<string> GetTouchMistakes(UiCanvas canvas)
    {
        // What lies behind a popup or outside its list can't be pressed anyway.
        var buttons = canvas.Descendants().OfType<GameButton>()
            .Where(button => button.activeInHierarchy && canvas.HitTest(button.centre)?.IsInside(button) == true)
            .Select(button => (button, box: GetBox(button))).ToList();
        foreach (var (button, box) in buttons)
        {
            if (!IsInList(button) && !SKRect.Create(-541, -961, 1082, 1922).Contains(box)) yield return $"{Name(button)} leaves the window";
            if (Math.Min(box.Width, box.Height) < LEAST_TOUCH) yield return $"{Name(button)} is only {box.Width:0} x {box.Height:0}";
            foreach (var (other, its) in buttons)
                if (string.CompareOrdinal(Name(button), Name(other)) < 0 && SKRect.Intersect(Cut(box, button), Cut(its, other)) is { Width: > 4, Height: > 4 }
                    && !box.Contains(its) && !its.Contains(box))
                    yield return $"{Name(button)} and {Name(other)} overlap";
        }
    }

    static SKRect GetBox(Element e)
    {
        Vector2 low = e.TransformPoint(-e.size * e.pivot - new Vector2(e.touchMargin)),
            high = e.TransformPoint(e.size * (Vector2.One - e.pivot) + new Vector2(e.touchMargin));
        return new(low.X, low.Y, high.X, high.Y);
    }

    /// <summary>What its list leaves of it.</summary>
    static SKRect Cut(SKRect box, Element e)
    {
        for (var outer = e.parent; outer != null; outer = outer.parent)
            if (outer is ScrollView) box = SKRect.Intersect(box, GetBox(outer));
        return box;
    }

    static bool IsInList(Element e) => e is ScrollView || e.parent != null && IsInList(e.parent);

    static string Name(GameButton button) => $"{button.parent?.GetType().Name}/"
        + (button.label != "" ? button.label : button.symbol != "" ? button.symbol : button.raycastTarget.sprite)
        + $" at {540 + button.centre.X:0}, {960 - button.centre.Y:0}";
}
