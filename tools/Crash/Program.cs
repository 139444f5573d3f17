/*
 * Chooses between three jobs by its arguments: one endless game, the damaged saves, or the killing
 * of games. KillAll shares the deaths among players working side by side, each with a folder of
 * its own. Kill starts this same program with "play", listens to the life times it prints, kills
 * it, and checks that the next start reports no less than the highest time announced as saved. The
 * exit code is 0 only if the chosen job found no fault.
 */
using System.Diagnostics;
using System.Globalization;
using Vandrel.Crash;
using Vandrel.Engine;
using Vandrel.Game;

// Plays the game in other processes and kills them at random moments, half of the time in the middle of a write. After each death the
// game must start, and it must remember everything up to the last save that had reached the disk.

const string HELP = """
    KILLS                  how often the game dies (200 if left out)
    damage GAMES [FIRST]   loads saves with wrong values, and opens every screen
    """;
// The life is in milliseconds, counted from the moment the game has loaded.
const int AT_ONCE = 4, LONGEST_LIFE = 1500;
// The two words are the language between Play and Kill: each line is a word, a space and a life
// time in ticks.
const string SAVE = "preferences.json", LOADED = "loaded", SAVED = "saved";

switch (args)
{
    case ["play", var folder]:
        Play(folder);
        return 0;
    // The word "part" is no number, so the call for a share falls through to the next case.
    case ["damage", var games, .. var seed] when int.TryParse(games, out var count) && int.TryParse(seed.FirstOrDefault("0"), out var first):
        return await DamagedSaves.TryAll(count, first);
    case ["damage", "part", var from, var share]:
        return DamagedSaves.Try(int.Parse(from, CultureInfo.InvariantCulture), int.Parse(share, CultureInfo.InvariantCulture));
    case [] or [_] when int.TryParse(args.FirstOrDefault("200"), out var kills):
        return await KillAll(kills);
    default:
        Console.WriteLine(HELP);
        return 1;
}

static void Play(string folder)
{
    Log.Written += Console.Error.WriteLine;
    var platform = new QuietPlatform
    {
        preferences = new Preferences(Path.Combine(folder, SAVE), TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(10)),
        account = new Preferences(Path.Combine(folder, "account.json")), now = DateTime.UtcNow,
    };
    var main = new Main(platform);
    var input = new InputFrame();
    Say(LOADED);
    for (var frame = 0; ; frame++)
    {
        // The clock follows the frames and not the real time, as the loop runs without a pause.
        platform.now = platform.now.AddSeconds(0.1);
        main.Update(0.1f, input);
        if (frame % 5 != 0 || main.saveNotice != SaveNotice.NONE) continue;
        main.TrySave();
        // Read before the flush ends, because the game plays on meanwhile and a later time would
        // promise more than the save holds.
        var time = main.sim.profile.stats.lifeTimeInTicks;
        platform.preferences.Flush().ContinueWith(_ => Say(SAVED, time));
    }

    void Say(string what, long? time = null)
    {
        lock (platform) Console.WriteLine($"{what} {time ?? main.sim.profile.stats.lifeTimeInTicks}");
    }
}

static async Task<int> KillAll(int kills)
{
    var clock = Stopwatch.StartNew();
    // The first players take the remainder: 10 deaths become 3, 3, 2 and 2.
    var results = await Task.WhenAll(Enumerable.Range(0, AT_ONCE).Select(player => Task.Run(() => Kill(kills / AT_ONCE + (player < kills % AT_ONCE ? 1 : 0)))));
    var faults = results.SelectMany(result => result.faults).ToList();
    foreach (var fault in faults) Console.Error.WriteLine(fault);
    var whileWriting = results.Sum(result => result.whileWriting);
    Console.WriteLine($"The game died {kills} times, {whileWriting} times while it wrote, and lost {faults.Count} saves. {clock.Elapsed.TotalSeconds:F0} s");
    return faults.Count == 0 ? 0 : 1;
}

static (int whileWriting, List<string> faults) Kill(int kills)
{
    var folder = Directory.CreateTempSubdirectory("vandrel-crash").FullName;
    var half = Path.Combine(folder, SAVE + ".new");
    var faults = new List<string>();
    var whileWriting = 0;
    // The highest time announced as saved, carried from one life to the next.
    long safe = 0;
    for (var i = 0; i < kills; i++)
    {
        using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["play", folder]) { RedirectStandardOutput = true,
            RedirectStandardError = true })!;
        // Read in the background, so that a full error pipe can't stop the game.
        var errors = game.StandardError.ReadToEndAsync();
        if (game.StandardOutput.ReadLine()?.Split(' ') is not [LOADED, var loaded]) faults.Add($"The game didn't start: {errors.Result}");
        else if (long.Parse(loaded, CultureInfo.InvariantCulture) < safe)
            faults.Add($"The game forgot {TimeSpan.FromTicks(safe - long.Parse(loaded))} in {folder}");

        var life = Stopwatch.StartNew();
        var end = Random.Shared.Next(LONGEST_LIFE);
        // What is read after the death was said before it.
        var reader = Task.Run(() =>
        {
            while (game.StandardOutput.ReadLine() is { } line)
                if (line.Split(' ') is [SAVED, var time]) safe = Math.Max(safe, long.Parse(time, CultureInfo.InvariantCulture));
        });
        while (life.ElapsedMilliseconds < end) Thread.Sleep(1);
        // Every other death waits for the half-written file, up to 3 s after loading. It spins
        // instead of sleeping because the file may exist only for a moment.
        if (i % 2 == 0)
            while (!File.Exists(half) && life.ElapsedMilliseconds < LONGEST_LIFE * 2) Thread.SpinWait(50);
        game.Kill();
        game.WaitForExit();
        // The reader ends with the pipe. Only then is the safe time complete for the next start.
        reader.Wait();
        if (File.Exists(half)) whileWriting++;
    }
    // With faults the folder stays, as the messages point to it.
    if (faults.Count == 0) Directory.Delete(folder, recursive: true);
    return (whileWriting, faults);
}
