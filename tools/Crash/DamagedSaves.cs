/*
 * Spoils random values in the text of a rich save and plays the result without a window,
 * collecting every break as a line of text. TryAll splits the seeds among child processes, which
 * run Try and report through their standard output. For each seed Try draws wounds with Hurt, and
 * Play puts them into a fresh copy, loads it, compares it with the healthy save, runs it and
 * visits the screens. A seed fixes the choice of wounds and buttons, so the seed printed with a
 * fault is the one to repeat.
 */
using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Nodes;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;
using Environment = System.Environment;

namespace Vandrel.Crash;

/// <summary>
/// Puts values into a rich save that no game ever wrote, as old versions, editors and bad disks do. Each such save must load, be played,
/// show every screen, and lose no more than the entries that were damaged.
/// </summary>
sealed class DamagedSaves
{
    /// <summary>So many values are wrong at once. Only when something breaks they are tried one by one.</summary>
    const int WOUNDS = 6;

    /// <summary>
    /// Buttons tried on each page, not counting the extra one where a button led elsewhere.
    /// </summary>
    const int TOUCHES = 4;
    const float DT = 0.1f;

    /// <summary>A window in which painting costs little.</summary>
    const int SMALL = 60;
    /// <summary>
    /// Compared with processor time after a game has been played, so time spent waiting for other
    /// processes doesn't count.
    /// </summary>
    static readonly TimeSpan longest = TimeSpan.FromSeconds(30);

    readonly string text = RichGame.Create();
    /// <summary>
    /// What the game writes after loading the undamaged text. Losses are measured against this and
    /// not against the text, so entries that loading drops anyway are not blamed on a wound.
    /// </summary>
    readonly JsonObject healthy;
    /// <summary>
    /// Paths to all nodes of the text, containers as well as single values, except the root and the
    /// game version. List positions are kept as decimal strings.
    /// </summary>
    readonly List<string[]> values = [];

    sealed record Wound(string[] path, JsonNode? value)
    {
        /// <summary>
        /// A path of a, 0, b with the value 7 reads "a/0/b = 7".
        /// </summary>
        public override string ToString() => $"{string.Join('/', path)} = {value?.ToJsonString() ?? "null"}";
    }

    public DamagedSaves()
    {
        Find(JsonNode.Parse(text)!, []);
        healthy = Parse(SaveText.Write(Load(text)));
    }

    /// <summary>Each process plays its share: painting in many threads of one would mostly wait.</summary>
    public static async Task<int> TryAll(int games, int first)
    {
        var clock = Stopwatch.StartNew();
        var outputs = await Task.WhenAll(Enumerable.Range(0, Environment.ProcessorCount).Select(async part =>
        {
            // Multiplying before dividing leaves no gap or overlap: 10 games on 4 processors give
            // the ranges 0-2, 2-5, 5-7 and 7-10, each without its end.
            int from = games * part / Environment.ProcessorCount, to = games * (part + 1) / Environment.ProcessorCount;
            using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["damage", "part", $"{first + from}", $"{to - from}"])
            {
                RedirectStandardOutput = true,
            })!;
            // Reading comes before waiting, because a child whose pipe is full would never end.
            var output = await process.StandardOutput.ReadToEndAsync();
            await process.WaitForExitAsync();
            // A child returns 0 even if it found faults, as its output tells of them. Another code
            // means that the process itself died, and that becomes a fault too.
            return process.ExitCode == 0 ? output : $"{output}A process ended with {process.ExitCode}\n";
        }));
        var faults = string.Concat(outputs.Distinct());
        Console.Error.Write(faults);
        Console.WriteLine($"{games} games with {WOUNDS} wrong values each, and {(faults == "" ? "nothing" : "something")} breaks. "
            + $"{clock.Elapsed.TotalSeconds:F0} s");
        return faults == "" ? 0 : 1;
    }

    public static int Try(int first, int games)
    {
        LM.Load(Language.EN, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "assets", "texts", "en.txt")));
        LM.SelectLanguage(Language.EN);
        var saves = new DamagedSaves();
        var faults = new HashSet<string>();
        for (var seed = first; seed < first + games; seed++)
        {
            // Hurt draws lazily, so its result is stored at once. Going through it a second time
            // would draw other wounds from the same generator.
            Wound[] wounds = [.. saves.Hurt(new Random(seed))];
            var all = saves.Play(seed, wounds);
            var each = all.Count == 0 ? [] : wounds.SelectMany(wound => saves.Play(seed, [wound]).Select(fault => (wound: $"{wound}", fault))).ToList();
            // No single wound breaks anything, only several together, so the whole set is named
            // beside each fault.
            if (each.Count == 0) each = all.ConvertAll(fault => (wound: string.Join(", ", wounds.AsEnumerable()), fault));
            foreach (var (wound, fault) in each)
                if (faults.Add(fault)) Console.WriteLine($"{seed}: {wound}\n    {fault}");
        }
        return 0;
    }

    static Simulator Load(string text) => SaveText.Read(text, new RestingHost(RichGame.now, new TitleData()), new Profile());
    static JsonObject Parse(string text) => JsonNode.Parse(text)!.AsObject();

    // ---------------------------------------------------------------- damage

    void Find(JsonNode? node, string[] path)
    {
        // Each level extends a copy of the path, so the arrays kept in the list are independent of
        // each other.
        if (node is JsonObject map)
            foreach (var (name, child) in map) Find(child, [.. path, name]);
        else if (node is JsonArray list)
            for (var i = 0; i < list.Count; i++) Find(list[i], [.. path, $"{i}"]);
        if (path.Length > 0 && path[0] != "gameVersion") values.Add(path);
    }

    /// <summary>Every part of a save is as likely, however long its lists are.</summary>
    IEnumerable<Wound> Hurt(Random random)
    {
        var parts = values.Select(static path => path[0]).Distinct().ToArray();
        // The same part may be drawn twice and then counts once, so there can be fewer than
        // WOUNDS. With one wound per part, no wound can remove the parent of another.
        foreach (var part in random.GetItems(parts, WOUNDS).Distinct())
        {
            var path = random.GetItems(values.Where(path => path[0] == part).ToArray(), 1)[0];
            yield return new(path, Spoil(Get(Parse(text), path), random));
        }
    }

    static JsonNode? Get(JsonNode? node, string[] path)
    {
        // An empty path returns the node itself, which Play relies on to reach the parent of a
        // top-level value. Paths come from the same text, so every parent on the way exists.
        foreach (var name in path) node = node is JsonArray list ? list[int.Parse(name)] : node![name];
        return node;
    }

    static JsonNode? Spoil(JsonNode? value, Random random)
    {
        // One value in eight gets null or a string whatever its kind was. The others keep their
        // kind, except that a number may become the text "Infinity" and a null becomes 5.
        if (random.Next(8) == 0) return random.Next(2) == 0 ? null : "surprise";
        switch (value?.GetValueKind())
        {
            case JsonValueKind.Number: return random.GetItems<JsonNode>([-1, 0, 1, 7, 1_000_000_000, -1_000_000_000, int.MaxValue, int.MinValue, 1e300, -1e300,
                "Infinity", 0.37], 1)[0].DeepClone();
            case JsonValueKind.String: return random.GetItems<JsonNode>(["", "NOBODY", "-1", "9999-12-31T23:59:59Z", "0001-01-01T00:00:00Z"], 1)[0].DeepClone();
            case JsonValueKind.Array:
                // Much too long, or with an empty place.
                var list = (JsonArray)value.DeepClone();
                // One list in three gets a null at any position, the end included. Otherwise the
                // list repeats itself until it has 200 entries: a, b becomes a, b, a, b and so on.
                // An empty list stays empty, as there is nothing to repeat.
                if (random.Next(3) == 0) list.Insert(random.Next(list.Count + 1), null);
                else
                    for (var i = 0; list.Count is > 0 and < 200; i++) list.Add(list[i]?.DeepClone());
                return list;
            case JsonValueKind.Object:
                var map = (JsonObject)value.DeepClone();
                // An unknown key with a value of the right shape. In an empty map the value is
                // null.
                map["NOBODY"] = map.FirstOrDefault().Value?.DeepClone();
                return map;
            case JsonValueKind.True: return false;
            case JsonValueKind.False: return true;
            default: return 5;
        }
    }

    // ---------------------------------------------------------------- the game with it

    List<string> Play(int seed, IReadOnlyCollection<Wound> wounds)
    {
        var save = Parse(text);
        foreach (var wound in wounds)
        {
            var parent = Get(save, wound.path[..^1]);
            // A JSON node can have only one parent, and the same wound goes into several saves,
            // first with the others and then alone. Hence the clone.
            if (parent is JsonArray list) list[int.Parse(wound.path[^1])] = wound.value?.DeepClone();
            else parent![wound.path[^1]] = wound.value?.DeepClone();
        }
        var faults = new List<string>();
        var start = Environment.CpuUsage.TotalTime;
        // The first exception ends this game and is noted as a fault; the checks after it are left
        // out.
        try
        {
            var sim = Load(save.ToJsonString());
            // Compared before the first update, so that nothing the game does by itself can pass
            // for a loss.
            faults.AddRange(FindLosses(Parse(SaveText.Write(sim)), wounds));
            for (var time = 0f; time < 20; time += 0.1f)
            {
                sim.Update(0.1f, null);
                sim.ClearSounds();
            }
            Visit(sim, new Random(seed), faults);
            // Amounts down to -1 are accepted; anything lower, infinite or not a number is a
            // fault.
            foreach (var currency in new[] { sim.credits, sim.scraps, sim.tokens, sim.mythstones, sim.aeons, sim.worldStandard.gold })
                if (!double.IsFinite(currency.amount) || currency.amount < -1) faults.Add($"The player has {currency.amount} of {currency.type}");
            // What has become of the damaged save must load once more.
            Load(SaveText.Write(sim));
        }
        catch (Exception error)
        {
            faults.Add(Describe(error));
        }
        if (Environment.CpuUsage.TotalTime - start > longest) faults.Add("It takes too long");
        return faults;
    }

    /// <summary>A list may miss what was damaged, and nothing else.</summary>
    IEnumerable<string> FindLosses(JsonObject now, IReadOnlyCollection<Wound> wounds)
    {
        foreach (var (name, before) in healthy)
        {
            // A part replaced as a whole may have lost everything, so it isn't counted.
            if (wounds.Any(wound => wound.path[0] == name && wound.path.Length == 1)) continue;
            var (had, has) = (Count(before), Count(now[name]));
            // Each wound may cost one entry: of 10 entries, 6 wounds may leave 4, but 3 are
            // reported. Only the top level of a part is counted, and plain values count as 0, so
            // they never show up here.
            if (has < had - wounds.Count) yield return $"{name} has {has} entries instead of {had}";
        }

        static int Count(JsonNode? node) => node switch { JsonArray list => list.Count, JsonObject map => map.Count, _ => 0 };
    }

    /// <summary>
    /// One line of the message and five frames are kept, so that the same break tends to give the
    /// same text and Try prints it once.
    /// </summary>
    static string Describe(Exception error) => $"{error.GetType().Name}: {error.Message.Split('\n')[0]}"
        + string.Concat(new StackTrace(error, true).GetFrames().Take(5).Select(static frame =>
            $"\n        {frame.GetMethod()?.DeclaringType?.Name}.{frame.GetMethod()?.Name}:{frame.GetFileLineNumber()}"));

    /// <summary>Opens every page, and whatever its buttons open.</summary>
    static void Visit(Simulator sim, Random random, List<string> faults)
    {
        // Tweens are shared by the whole process, so those of the game before must go first.
        Tweens.KillAll();
        var ui = new UiManager();
        using var nowhere = new SKNoDrawCanvas(SMALL, SMALL * 2);
        // Errors that the screens report through the shell are added to the faults, and the visit
        // goes on.
        ui.Init(sim, new QuietShell { platform = new QuietPlatform { isStrict = false }, onError = (part, error) => faults.Add($"{part}: {Describe(error)}") });
        Run(2);
        foreach (var state in pages)
        {
            // Without a run, or while its rewards rain, nothing but the camp can be reached.
            if (!ui.HasScreen(state) || (!sim.IsActiveWorldInAction() || sim.activeWorld.IsRaining())
                && !$"{state}".StartsWith("HUB", StringComparison.Ordinal)) continue;
            Open(state);
            for (var i = 0; i < TOUCHES; i++)
            {
                Touch();
                // If the button led elsewhere, one more is pressed there before the page is opened
                // again.
                if (ui.state == state) continue;
                Touch();
                Open(state);
            }
        }

        void Touch()
        {
            // Language and notation belong to all games at once.
            if (ui.state == UiState.HUB_OPTIONS) return;
            GameButton[] buttons = [.. ui.canvas.Descendants().OfType<GameButton>()
                .Where(static button => button is { activeInHierarchy: true, interactable: true, onClick: not null })];
            random.Shuffle(buttons);
            // Only a button that is hit at its own centre counts, so one covered by a popup is
            // passed over. The order is shuffled, so the first match is a random choice.
            if (Array.Find(buttons, button => ui.canvas.HitTest(button.centre)?.IsInside(button) == true) is not { } found) return;
            found.onClick!();
            // A popup listens only after a while.
            Run(0.6f);
            ui.canvas.Draw(nowhere, SMALL);
        }

        void Open(UiState state)
        {
            // The state is set directly, so a page is reached even if no button leads to it at the
            // moment.
            ui.state = state;
            Run(0.1f);
            ui.canvas.Draw(nowhere, SMALL);
        }

        void Run(float time)
        {
            for (var t = 0f; t < time; t += DT)
            {
                if (sim.host is RestingHost host) host.uiState = ui.state;
                // Commands given by a pressed button are carried out here, in the next step, and
                // the screen is updated afterwards from the new state. This is why Touch runs some
                // time after a click.
                sim.Update(DT, null, ui.commands);
                Tweens.Step(DT, DT);
                ui.UpdateUi(DT, sim);
                ui.sounds.Clear();
                sim.ClearOutput();
            }
        }
    }

    /// <summary>
    /// Visited in this order. Visit tells the camp's pages by the beginning of their names, so a
    /// new one must start with HUB to be opened without a run.
    /// </summary>
    static readonly UiState[] pages =
    [
        UiState.NONE, UiState.MODE, UiState.MODE_UNLOCKS, UiState.MODE_PRESTIGE, UiState.HEROES, UiState.HEROES_NEW, UiState.ARTIFACTS, UiState.SHOP,
        UiState.DAILY_QUEST,
        UiState.HUB, UiState.HUB_OPTIONS, UiState.HUB_ACHIEVEMENTS, UiState.HUB_SHOP, UiState.HUB_DATABASE_HEROES_ITEMS, UiState.HUB_DATABASE_HEROES_SKILLS,
        UiState.HUB_DATABASE_TOTEMS,
        UiState.HUB_DATABASE_TRINKETS, UiState.HUB_ARTIFACTS, UiState.HUB_CHARMS, UiState.RIFT_SELECT_POPUP,
    ];
}
