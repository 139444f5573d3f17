using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>A moment of the game in a frame: a place, and whoever and whatever is there, from far to near. Only who moves is painted again.</summary>
public sealed class Tableau : Element
{
    /// <summary>Numbers are units of a picture that is 400 high, from the middle of its lower edge.</summary>
    public abstract record Item(float x, float y);

    /// <param name="zoom">At 1 a hero fits in, with some air above.</param>
    /// <param name="from">Where in its animation it begins, as a share.</param>
    public sealed record Actor(string figure, float x, float y, string animation = "idle_1", float zoom = 1, bool flip = false, int skin = 0, float from = 0,
        bool still = false) : Item(x, y);

    /// <summary>A symbol such as "coin/gold", or an icon of the table.</summary>
    public sealed record Thing(string sprite, float x, float y, float size, float turn = 0) : Item(x, y);

    /// <summary>Soft light.</summary>
    public sealed record Light(float x, float y, float size, SKColor color) : Item(x, y);

    /// <summary>Somebody says a word or two.</summary>
    /// <param name="text">The key of a text, or signs that everybody understands.</param>
    public sealed record Word(string text, float x, float y, float width) : Item(x, y);

    const float HEIGHT = 400, FIGURE = 0.8f;

    readonly Element stage = new() { anchor = new(0.5f, 0), pivot = new(0.5f, 0), sizeDelta = default };

    public Tableau()
    {
        clip = true;
        clipRadius = 22;
        Add(stage);
        Add(new Rim { frame = this });
    }

    public string place { get; set => Set(ref field, value); } = "background-9";

    /// <summary>Where along the place's endless line.</summary>
    public float scroll { get; set => Set(ref field, value); }

    /// <summary>Laid over the place alone, so that whoever stands there stays bright.</summary>
    public SKColor veil { get; set => Set(ref field, value); } = SKColors.Transparent;

    /// <summary>Nobody moves: for small pictures of which many are shown. Comes before the items.</summary>
    public bool isCalm { get; init; }

    public IReadOnlyList<Item> items
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var old in stage.Children.ToArray()) old.Destroy();
            foreach (var item in value)
            {
                var element = Make(item);
                (element.anchor, element.anchoredPosition) = (new(0.5f, 0), new(item.x, item.y));
                stage.Add(element);
            }
        }
    } = [];

    /// <summary>So many units shall fit beside each other, however high the picture is.</summary>
    public float span { get; init; } = 1;

    protected override void Arrange() => stage.SetScale(Math.Min(height / HEIGHT, width / span));

    public override void Paint(SKCanvas canvas, SKRect box)
    {
        canvas.Round(box.In(-4), clipRadius + 4, Col.Ink);
        // Kept, so that it is there when its page opens.
        Sprite.Draw(canvas, (place, scroll, clipRadius), box, 0,
            static (c, r, what) => c.Scene(r, Graphics.current.Place(what.place), what.clipRadius, what.scroll, 1.23f));
        if (veil.Alpha > 0) canvas.Round(box, clipRadius, veil);
    }

    Element Make(Item item)
    {
        switch (item)
        {
            case Actor actor when actor.still || isCalm: return new Statue(actor) { pivot = new(0.5f, 0), sizeDelta = new(240, 300) };
            case Actor actor:
                var figure = new SkeletonGraphic
                {
                    pivot = new(0.5f, 0), sizeDelta = new(240, 300), art = Graphics.current.Character(actor.figure), skinIndex = actor.skin,
                    zoom = actor.zoom * FIGURE, flip = actor.flip,
                };
                figure.SetAnimation(actor.animation, true);
                figure.Advance(actor.from * figure.art.GetAnimation(actor.animation).duration);
                return figure;
            case Thing thing: return new Picture { sizeDelta = new(thing.size, thing.size), sprite = thing.sprite, rotation = -thing.turn };
            case Light light: return new Shine { sizeDelta = new(2 * light.size, 2 * light.size), color = light.color };
            case Word word: return new Bubble { sizeDelta = new(word.width, 60), text = word.text };
            default: throw new NotImplementedException($"Nobody draws {item}.");
        }
    }

    sealed class Rim : Element
    {
        public required Tableau frame { get; init; }
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.RoundLine(box.In(2), frame.clipRadius - 2, Col.White.Fade(0.35f), 3);
    }

    /// <summary>Somebody who holds still.</summary>
    sealed class Statue(Actor actor) : Element
    {
        protected override float bleed => 240;

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            var figure = new Skeleton(Graphics.current.Character(actor.figure)) { skin = actor.skin };
            var animation = figure.art.GetAnimation(actor.animation);
            figure.Apply(animation, actor.from * animation.duration, !actor.still);
            figure.Draw(canvas, box.MidX, box.Bottom, actor.zoom * FIGURE, actor.flip);
        }
    }

    sealed class Shine : Element
    {
        public SKColor color { get; init; }
        public override void Paint(SKCanvas canvas, SKRect box) => canvas.Glow(box.MidX, box.MidY, box.Width / 2, color);
    }

    sealed class Bubble : Element
    {
        Language language;

        public string text { get; init; } = "";

        protected override void Update(float dt) => Set(ref language, LM.currentLanguage);

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            Speech.Paint(canvas, box, box.MidX);
            canvas.Fit(LM.Has(text) ? LM.Get(text) : text, box.In(12, 0), Styles.CardName.At(32));
        }
    }
}
