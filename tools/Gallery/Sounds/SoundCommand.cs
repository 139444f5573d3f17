/*
 * Runs the sound command: the first argument picks the job, the rest are its parameters. Run loads
 * the library before it looks at the job, so even the help needs sounds that load. Most jobs pass
 * their parameters through Find, which turns parts of names into full ones. The result is an exit
 * code, 1 for broken rules or a caught error and otherwise 0.
 */
using System.Globalization;
using Vandrel.Engine.Audio;

namespace Vandrel.Gallery.Sounds;

/// <summary>Renders, draws and measures the game's sounds.</summary>
static partial class SoundCommand
{
    public const string HELP = """
        sound list [PART]           names of all sounds, or of those whose name contains PART
        sound render PART ...       write WAV and picture into out/, print the figures
        sound sheet FILE PART ...   draw many sounds on one picture
        sound table PART ...        one line of figures per sound
        sound check                 render everything and report what breaks the rules
        sound balance SONG          how loud each track of a song is
        sound notes SONG            draw the notes of a song into out/, tell the shape of its tune and list clashes
        sound scene [SECONDS]       mix a busy battle, with and without the limiter, and measure it
        sound listen [SECONDS]      play the game, listen to a battle (300) and the camp, and measure what tires
        """;

    /// <summary>
    /// Relative to the working directory.
    /// </summary>
    const string FOLDER = "out";

    public static int Run(string[] args, string sounds)
    {
        try
        {
            var library = SoundLibrary.Load(sounds);
            var parts = args.Length > 1 ? args[1..] : [];
            // The number of parameters is matched too, so a job with too few or too many falls
            // through to the help, which also returns 0.
            switch (args.FirstOrDefault(), parts.Length)
            {
                case ("list", _): foreach (var name in Find(library, parts)) Console.WriteLine(name); break;
                case ("render", > 0): foreach (var name in Find(library, parts)) Report.Render(library, name, 0, FOLDER); break;
                // The first parameter is the file to write, so at least one part of a name must
                // follow.
                case ("sheet", > 1): Report.Sheet(library, Find(library, parts[1..]), 0, parts[0]); break;
                case ("table", _): Report.Table(library, Find(library, parts), 0); break;
                case ("check", _): return Checks.Run(library) ? 0 : 1;
                // This job and the notes hand the parameter straight to the library without Find,
                // so it must be a song's full name.
                case ("balance", 1):
                    foreach ((var track, var level) in library.BalanceOf(parts[0])) Console.WriteLine($"{track,-14} {level,6:0.0} dB");
                    break;
                case ("notes", 1):
                    Roll.Draw(library.NotesOf(parts[0]), library.BeatsPerBar(parts[0]), Path.Combine(FOLDER, parts[0] + "-notes.png"));
                    Tune.Report(library, parts[0]);
                    foreach (var clash in Clashes.In(library.NotesOf(parts[0]), library.BeatsPerBar(parts[0]))) Console.WriteLine(clash);
                    break;
                // The invariant culture makes 2.5 mean the same on every machine.
                case ("scene", _): Scene.Run(library, parts.Length > 0 ? float.Parse(parts[0], CultureInfo.InvariantCulture) : 30f, FOLDER); break;
                // Listen is a partial void method: in a build without a body for it, C# drops this
                // call along with its arguments, and the command just returns 0.
                case ("listen", _): Listen(library, parts.Length > 0 ? float.Parse(parts[0], CultureInfo.InvariantCulture) : 300f); break;
                default: Console.WriteLine(HELP); break;
            }
            return 0;
        }
        catch (Exception error) when (error is SoundTextException or KeyNotFoundException or InvalidOperationException)
        {
            // These kinds of error are told in one line. Others, such as those of the file system,
            // go on to the caller.
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }

    /// <summary>Only where the game is there to be played.</summary>
    static partial void Listen(SoundLibrary library, float seconds);

    /// <summary>An exact name means that sound alone; anything else is a part of the name.</summary>
    static IEnumerable<string> Find(SoundLibrary library, string[] parts)
    {
        // Sounds come before songs, and case counts. Without parts all names are returned;
        // otherwise they follow the order of the parts, and a name that two parts match comes
        // once. A part that matches nothing adds nothing and raises no error.
        List<string> names = [.. library.soundNames, .. library.songNames];
        return parts.Length == 0 ? names : parts.SelectMany(part => names.Contains(part) ? [part] : names.Where(name => name.Contains(part))).Distinct();
    }
}
