using System.Numerics;
using SkiaSharp;

namespace Vandrel.Engine;

/// <summary>The root of all elements. Turns the input of a frame into pointer events and draws the tree in any size.</summary>
public sealed class UiCanvas : Element, IDisposable
{
    public const float WIDTH = 1080, HEIGHT = 1920;

    /// <summary>A pressed pointer that moves further than this drags.</summary>
    public const float DRAG_THRESHOLD = 18;

    /// <summary>Seconds for which a hidden page keeps its paintings, unless they become too many, and how long while memory is short.</summary>
    const float KEEP = Graphics.KEEP_LONG, KEEP_AT_LEAST = 1;

    readonly List<Pointer> pointers = [];
    readonly List<(Element e, float seconds)> hidden = [];
    readonly DrawPass pass = new();
    float zoom = 1;

    public UiCanvas()
    {
        anchor = Vector2.Zero;
        sizeDelta = new(WIDTH, HEIGHT);
    }

    /// <summary>Pixels of the window for one unit. The next drawing sets it, too.</summary>
    public float pixelsPerUnit { get => zoom; set => zoom = value; }

    /// <summary>What was pressed last, until something else is pressed.</summary>
    public Element? selected
    {
        get;
        set
        {
            if (field == value) return;
            var old = field;
            field = value;
            old?.OnDeselect();
            value?.OnSelect();
        }
    }

    /// <summary>Seconds that it has lived.</summary>
    public double time => pass.time;

    public bool isRunning { get; private set; }

    /// <summary>Somebody is watching, so nothing may take long.</summary>
    internal bool hasWorkers { get; private set; }

    /// <summary>With it, an element that fails spoils nothing else; without it, the error goes to whoever runs the canvas.</summary>
    public Action<Element, Exception>? onError { get; set; }

    /// <summary>Whoever runs the canvas, for elements that need more than a parent.</summary>
    public object? owner { get; init; }

    private protected override Matrix3x2 ToParent(Vector2 size, Vector2 outer) => Matrix3x2.Identity;

    // ---------------------------------------------------------------- drawing

    /// <summary>Draws the whole tree over the canvas, which is <paramref name="width"/> pixels wide.</summary>
    /// <param name="changes">Where to list what is drawn, if anybody asks.</param>
    public void Draw(SKCanvas canvas, float width, Changes? changes = null)
    {
        zoom = width / WIDTH;
        Layout();
        var m = canvas.TotalMatrix;
        pass.Begin(canvas, Graphics.current.zoom = zoom, changes, hasWorkers);
        canvas.Save();
        Draw(pass, Matrix3x2.CreateScale(zoom) * new Matrix3x2(m.ScaleX, m.SkewY, m.SkewX, m.ScaleY, m.TransX, m.TransY), size);
        canvas.Restore();
    }

    /// <summary>
    /// Has a worker paint what is hidden, for the pictures that this leaves in the cache: whatever opens later for the first time finds them. Large things
    /// come first, and it ends before the cache would give them back. Figures wait for their page: there are too many.
    /// </summary>
    public Task PrepareHidden()
    {
        hasWorkers = true;
        Layout();
        (Element element, SKRect box)[] all = [.. Descendants().Where(static e => e is not SkeletonGraphic && (!e.activeInHierarchy || e.isLive))
            .OrderBy(static e => e.depth).Select(static e => (e, new SKRect(0, 0, e.width, e.height)))];
        return Prepare(all.TakeWhile(static _ => !Graphics.current.sprites.isHalfFull));
    }

    /// <summary>For something hidden that will be needed soon.</summary>
    public void Prepare(Element element)
    {
        if (hasWorkers) Prepare([(element, new SKRect(0, 0, element.width, element.height))]);
    }

    Task Prepare(IEnumerable<(Element element, SKRect box)> all)
    {
        var zoom = this.zoom;
        return Task.Run(() =>
        {
            using var recorder = new SKPictureRecorder();
            foreach (var (element, box) in all)
            {
                var canvas = recorder.BeginRecording(box);
                canvas.Scale(zoom);
                try
                {
                    element.Prepare(canvas, box);
                }
                catch (Exception)
                {
                    // It isn't filled yet, or is just being filled. When it is shown, errors count.
                }
                recorder.EndRecording().Dispose();
            }
        });
    }

    // ---------------------------------------------------------------- input

    /// <summary>Units from the middle of the canvas for a pixel of the window.</summary>
    public Vector2 FromPixels(Vector2 pixel) => new(pixel.X / zoom - width / 2, height / 2 - pixel.Y / zoom);

    public Element? HitTest(Vector2 at) => Hit(new(at.X + width / 2, height / 2 - at.Y), size);

    /// <summary>Whether something of the interface lies below this pixel of the window.</summary>
    public bool IsPointerOverUi(Vector2 pixel) => HitTest(FromPixels(pixel)) != null;

    /// <summary>Brings everything to life that was built so far. What comes later begins to live when it is added.</summary>
    public void Start()
    {
        if (isRunning) return;
        isRunning = true;
        InitAll();
    }

    public void Step(float dt)
    {
        Start();
        pass.time += dt;
        UpdateAll(dt);
        ForgetHidden(dt);
        Layout();
    }

    public void HandleInput(InputFrame input)
    {
        Start();
        Layout();
        foreach (var touch in input.touches) Apply(touch);
        if (!input.touches.Exists(static t => t.id == InputFrame.MOUSE)) Hover(input.pointer);
        if (input.wheel != default && input.pointer is { } at)
            for (var e = HitTest(FromPixels(at)); e != null && !e.OnScroll(input.wheel); e = e.parent) { }
    }

    void Apply(Touch touch)
    {
        var p = Find(touch.id);
        if (touch.phase == TouchPhase.Canceled)
        {
            Release(p, false);
            Leave(p);
            return;
        }
        Move(p, FromPixels(touch.position));
        if (touch.phase == TouchPhase.Began) Press(p);
        else Drag(p);
        if (touch.phase != TouchPhase.Ended) return;
        Release(p, true);
        if (touch.id != InputFrame.MOUSE) Leave(p);
    }

    void Hover(Vector2? pixel)
    {
        var i = pointers.FindIndex(static p => p.id == InputFrame.MOUSE);
        if (pixel is { } at)
        {
            var p = Find(InputFrame.MOUSE);
            if (p.isDown) Release(p, false);
            Move(p, FromPixels(at));
        }
        else if (i >= 0)
        {
            Release(pointers[i], false);
            Leave(pointers[i]);
        }
    }

    Pointer Find(int id)
    {
        foreach (var p in pointers)
            if (p.id == id) return p;
        var made = new Pointer { id = id };
        pointers.Add(made);
        return made;
    }

    void Move(Pointer p, Vector2 to)
    {
        p.delta = to - p.position;
        p.position = to;
        if (p.dragged == null) Over(p, HitTest(to));
    }

    // Elements that contain the pointer all know it, up to the root, also while they can't be used: whoever stays below it may be used a moment later.
    static void Over(Pointer p, Element? hit)
    {
        if (hit == p.hit) return;
        var old = p.hit;
        p.hit = hit;
        for (var e = old; e != null; e = e.parent)
            if (hit?.IsInside(e) != true) e.OnPointerExit(p);
        for (var e = hit; e != null; e = e.parent)
            if (old?.IsInside(e) != true) e.OnPointerEnter(p);
    }

    void Leave(Pointer p)
    {
        Over(p, null);
        pointers.Remove(p);
    }

    static bool Answers(Element e)
    {
        for (var x = e; x != null; x = x.parent)
            if (x is CanvasGroup { interactable: false }) return false;
        return true;
    }

    void Press(Pointer p)
    {
        p.isDown = p.candidate = true;
        p.pressPosition = p.position;
        p.delta = default;
        if (selected != null && p.hit?.IsInside(selected) != true) selected = null;
        for (var e = p.hit; e != null; e = e.parent)
            if (Answers(e) && e.OnPointerDown(p))
            {
                p.pressed = e;
                break;
            }
    }

    void Drag(Pointer p)
    {
        if (p.dragged != null)
        {
            if (p.delta != default) p.dragged.OnDrag(p);
            return;
        }
        if (!p.isDown || !p.candidate || Vector2.Distance(p.position, p.pressPosition) < DRAG_THRESHOLD) return;
        p.candidate = false;
        // Looks where the press was: the pointer may already be somewhere else.
        for (var e = p.pressed ?? HitTest(p.pressPosition); e != null; e = e.parent)
            if (Answers(e) && e.OnBeginDrag(p))
            {
                if (p.pressed != null && p.pressed != e)
                {
                    var was = p.pressed;
                    p.pressed = null;
                    was.OnPointerUp(p);
                }
                p.dragged = e;
                Over(p, e);
                e.OnDrag(p);
                return;
            }
    }

    static void Release(Pointer p, bool mayClick)
    {
        var (pressed, dragged) = (p.pressed, p.dragged);
        p.isDown = false;
        p.pressed = p.dragged = null;
        dragged?.OnEndDrag(p);
        if (pressed == null) return;
        pressed.OnPointerUp(p);
        if (mayClick && dragged == null && p.hit?.IsInside(pressed) == true) pressed.OnPointerClick(p);
    }

    /// <summary>Whoever disappears in mid-press lets go.</summary>
    internal void OnHidden(Element gone)
    {
        foreach (var p in pointers.ToArray())
        {
            if (p.pressed?.IsInside(gone) == true || p.dragged?.IsInside(gone) == true) Release(p, false);
            if (p.hit?.IsInside(gone) == true) Over(p, null);
        }
        if (selected?.IsInside(gone) == true) selected = null;
        hidden.Add((gone, 0));
    }

    // What stays hidden gives its paintings back, and the first that was closed makes room for new ones. A menu that opens again soon still has them.
    void ForgetHidden(float dt)
    {
        var keep = Graphics.current.isFull ? KEEP_AT_LEAST : KEEP;
        for (var i = 0; i < hidden.Count; i++)
        {
            var (e, seconds) = hidden[i];
            var isHidden = !e.active || e.parent == null;
            if (isHidden && e.parent != null && seconds < keep && !Still.areMany)
            {
                hidden[i] = (e, seconds + dt);
                continue;
            }
            if (isHidden) e.ForgetAll();
            hidden.RemoveAt(i--);
        }
    }

    public void Dispose() => pass.Dispose();
}
