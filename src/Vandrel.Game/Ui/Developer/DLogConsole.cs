/*
 * Keeps the log of the running game and draws it over everything else as one line or a filtered
 * list. Receive may run on any thread and only puts entries into a queue; Update drains the queue
 * into logs and counts, so just the queue is shared between threads. Arrange then derives all that
 * is shown from logs and the switches in preferences: what is active, the filtered entries, the
 * chips, the newest line and the height of the list. Update lays a handful of Row elements over
 * the visible part of that list. A tap on a row goes through Select, which fills the stack trace
 * below.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using SkiaSharp;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>The log over the running game, for whoever works on it: its newest line, or a list with three filters. A line tells from where it came.</summary>
public sealed class DLogConsole : Element
{
    sealed record Entry(LogType type, string condition, string stackTrace);

    const float perObjectSize = 44, compactHeight = 56, FILTER = 150;
    /// <summary>
    /// FRAMES_OF_LOG is handed to StackTrace as the number of frames to skip, counted from Receive
    /// itself, so a change there cuts or adds callers at the top of each trace.
    /// </summary>
    const int logCountToShow = 8, MOST = 2000, FRAMES_OF_LOG = 2;
    const string IS_OPENED = "s_isOpened", IS_EXPANDED = "s_isExpanded";

    static readonly SKColor darkColor = new(55, 55, 55), darkerColor = new(25, 25, 25), lightColor = new(65, 65, 65), disabledColor = new(204, 204, 204);
    /// <summary>
    /// The numeric value of LogType indexes this array and counts, so the order here has to follow
    /// the enum, and a value past the last entry would throw in Update.
    /// </summary>
    static readonly (string key, string sign, SKColor color)[] kinds =
        [("s_isInfosOn", "I", new(51, 230, 51)), ("s_isWarningsOn", "W", new(244, 170, 66)), ("s_isErrorsOn", "E", new(255, 61, 61))];
    static readonly TextStyle letters = Styles.Label.At(24) with { Outline = null };

    readonly Preferences preferences;
    readonly ConcurrentQueue<Entry> arrived = [];
    readonly List<Entry> logs = [];
    readonly int[] counts = new int[kinds.Length];
    /// <summary>
    /// One row more than fits: scrolled by half a row, the window of eight rows touches nine.
    /// </summary>
    readonly Row[] rows = [.. Enumerable.Range(0, logCountToShow + 1).Select(static _ => new Row())];
    readonly Row mainLog = new() { insets = (0, 0, 0, 0) };
    readonly Chip[] filters = [.. kinds.Select(static _ => new Chip())];
    readonly ScrollView scrollRect;
    readonly Label stackTrace;
    readonly Element list;
    Entry[] filteredlogs = [];
    Entry? selectedLog;
    /// <summary>
    /// The scroll offset the rows were last laid out for. NaN equals nothing, not even itself, so
    /// setting it forces the next Update to fill the rows again.
    /// </summary>
    float shown = float.NaN;

    public DLogConsole(Preferences preferences)
    {
        this.preferences = preferences;
        layer = Layer.CURTAIN + 1;
        Children =
        [
            new Clickable { area = (0, 0, UiCanvas.WIDTH, compactHeight), Children = [mainLog], onClick = () => Flip(IS_EXPANDED) },
            list = new Element
            {
                area = (0, compactHeight, UiCanvas.WIDTH, compactHeight + logCountToShow * perObjectSize),
                Children =
                [
                    .. filters,
                    new Chip { area = (UiCanvas.WIDTH - 2 * FILTER, 0, FILTER, compactHeight), text = "Clear", color = disabledColor, onClick = Clear },
                    new Chip { area = (UiCanvas.WIDTH - FILTER, 0, FILTER, compactHeight), text = "Close", color = disabledColor,
                        onClick = () => Flip(IS_OPENED) },
                    scrollRect = new ScrollView { area = (0, compactHeight, UiCanvas.WIDTH, logCountToShow * perObjectSize), fade = 0,
                        content = new Element { Children = rows } },
                ],
            },
            stackTrace = new Label { area = (16, 2 * compactHeight + logCountToShow * perObjectSize + 8, UiCanvas.WIDTH - 32, 420), style = letters.At(22),
                align = Align.Left, valign = 1, wrap = true },
        ];
        for (var i = 0; i < kinds.Length; i++)
        {
            // Each lambda needs its own copy: the variable of a for loop is shared, and every chip
            // would otherwise read i after the loop has ended.
            var kind = i;
            filters[i].area = (i * FILTER, 0, FILTER, compactHeight);
            filters[i].onClick = () => Flip(kinds[kind].key);
        }
        foreach (var row in rows) row.onClick = () => Select(row.entry);
        // Subscribed after the children exist. OnDestroy has to undo it, since the event would go
        // on holding this console and filling its queue.
        Log.Received += Receive;
        Arrange(true);
    }

    protected override void OnDestroy() => Log.Received -= Receive;

    /// <summary>
    /// A key that was never stored counts as off for the two window switches and as on for the
    /// filters, so a first start shows no console but hides no kind of line.
    /// </summary>
    bool IsOn(string key) => preferences.GetInt(key, key is IS_OPENED or IS_EXPANDED ? 0 : 1) != 0;

    void Flip(string key)
    {
        preferences.SetInt(key, IsOn(key) ? 0 : 1);
        Arrange(true);
    }

    /// <summary>For the key that belongs to it.</summary>
    public void Toggle() => Flip(IS_OPENED);

    /// <summary>From any thread.</summary>
    void Receive(LogType type, string line) => arrived.Enqueue(new(type, line, new StackTrace(FRAMES_OF_LOG, true).ToString()));

    void Clear()
    {
        // Entries still waiting in arrived are not touched; they appear with the next Update.
        logs.Clear();
        Array.Clear(counts);
        Select(null);
        Arrange(true);
    }

    void Select(Entry? entry)
    {
        // The selection holds the entry itself and not its index, so the trace stays readable when
        // the filters change or old lines are dropped.
        selectedLog = entry;
        stackTrace.text = entry == null ? "" : RichText.Plain($"{entry.condition}\n{entry.stackTrace}");
        shown = float.NaN;
    }

    void Arrange(bool isChanged)
    {
        var isOpen = IsOn(IS_OPENED);
        // Only the children are switched, not the console itself. The next line must follow, as it
        // narrows list and stackTrace further to the expanded state.
        foreach (var part in Children) part.active = isOpen;
        list.active = stackTrace.active = isOpen && IsOn(IS_EXPANDED);
        if (!isChanged) return;
        filteredlogs = [.. logs.Where(entry => IsOn(kinds[(int)entry.type].key))];
        for (var i = 0; i < kinds.Length; i++)
            (filters[i].text, filters[i].color) = ($"{kinds[i].sign}({counts[i]})", IsOn(kinds[i].key) ? kinds[i].color : disabledColor);
        mainLog.Show(filteredlogs.LastOrDefault(), darkColor);
        // Has to be read before the content changes its height. A list that is at its end, or fits
        // into the 8 * 44 = 352 units of the window, follows new lines; one scrolled up by the
        // reader stays where it is.
        var wasAtEnd = scrollRect.normalizedPosition.Y < 0.001f || scrollRect.content.height <= logCountToShow * perObjectSize;
        scrollRect.content.sizeDelta = new(0, Math.Max(filteredlogs.Length, logCountToShow) * perObjectSize);
        if (wasAtEnd) scrollRect.normalizedPosition = default;
        shown = float.NaN;
    }

    protected override void Update(float dt)
    {
        var isNew = !arrived.IsEmpty;
        while (arrived.TryDequeue(out var entry))
        {
            logs.Add(entry);
            counts[(int)entry.type]++;
        }
        // Drops the oldest lines, five of them at 2005, before Arrange filters what is left.
        // counts is not lowered, so the chips count what has arrived since the last Clear.
        if (logs.Count > MOST) logs.RemoveRange(0, logs.Count - MOST);
        if (isNew) Arrange(true);
        if (!list.active || shown == scrollRect.content.anchoredPosition.Y) return;
        // A few rows serve a list of any length.
        shown = scrollRect.content.anchoredPosition.Y;
        // At an offset of 100, 100 / 44 gives row 2, and the nine rows stand for entries 2 to 10.
        // The lower bound catches a negative offset.
        var first = Math.Max(0, (int)(shown / perObjectSize));
        for (var i = 0; i < rows.Length; i++)
        {
            // Null beyond the end, which makes Row paint only its ground.
            var entry = filteredlogs.ElementAtOrDefault(first + i);
            // Entry is a record, so this compares contents: equal lines with equal traces are all
            // marked, and an empty row matches an empty selection. The stripes go by entry index,
            // not by row, so they move along with the text.
            rows[i].Show(entry, entry == selectedLog ? darkerColor : (first + i) % 2 == 0 ? darkColor : lightColor);
            rows[i].area = (0, (first + i) * perObjectSize, UiCanvas.WIDTH, perObjectSize);
        }
    }

    sealed class Row : Clickable
    {
        SKColor ground;

        public Entry? entry { get; private set; }

        public void Show(Entry? entry, SKColor ground)
        {
            this.entry = entry;
            Set(ref this.ground, ground);
            // mainLog has no onClick and so stays untouchable, which leaves the tap to the
            // Clickable around it. An empty row has nothing to select.
            touchable = onClick != null && entry != null;
            Repaint();
        }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.DrawRect(box, Paints.Fill(ground.Fade(0.92f)));
            if (entry == null) return;
            var (_, sign, color) = kinds[(int)entry.type];
            canvas.DrawRect(box with { Right = box.Left + 40 }, Paints.Fill(color));
            canvas.Fit(sign, box with { Right = box.Left + 40 }, letters);
            canvas.Save();
            // Keeps a long line inside its row; Restore lifts the clip again for whatever is
            // painted next.
            canvas.ClipRect(box);
            canvas.Line(entry.condition.Split('\n')[0], box.Left + 52, box.MidY + 8, letters, Align.Left);
            canvas.Restore();
        }
    }

    sealed class Chip : Clickable
    {
        public string text { get; set => Set(ref field, value); } = "";
        public SKColor color { get; set => Set(ref field, value); }

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.DrawRect(box, Paints.Fill(darkerColor));
            canvas.Round(box.In(4), 8, color);
            canvas.Fit(text, box.In(10), letters.With(Col.Ink));
        }
    }
}
