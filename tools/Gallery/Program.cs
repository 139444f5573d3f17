using System.Globalization;
using Vandrel.Engine;
using Vandrel.Gallery;
using Vandrel.Gallery.Sounds;

const string HELP = """
    list [PART]               names of all pictures, or of those whose name contains PART
    draw NAME FILE.png [ZOOM] one picture, or several beside each other: NAME+NAME+NAME
    sheets FOLDER [PART]      contact sheets of everything, or of the names that contain PART
    check                     mistakes in the art
    card FOLDER [PART...]     what looks different with a graphics card; its driver may do without one
    film FILE.gif             a few seconds of a fight, for the readme; needs ffmpeg
    icons FOLDER              the program's icon in the files that systems ask for
    texts LANGUAGE [FILE]     English lines that wait for "de" or another, or what may be wrong; with FILE, takes the translated lines in it. Needs the project's folder
    sound ...                 the same for sounds
    IN=de before all this     in another language; check takes several, IN=de,fr
    LONG=1 before all this    texts 40 % longer, with foreign letters
    """;

Log.Written += Console.Error.WriteLine;
var assets = Path.Combine(AppContext.BaseDirectory, "assets");
if (args is ["texts", var language, ..]) return TextCommand.Run(language, args.ElementAtOrDefault(2));
if (args is ["sound", ..]) return SoundCommand.Run(args[1..], Path.Combine(assets, "sounds"));

var areas = typeof(IArea).Assembly.GetTypes().Where(t => t.IsClass && t.IsAssignableTo(typeof(IArea)))
    .OrderBy(t => t.Name, StringComparer.Ordinal).Select(t => (IArea)Activator.CreateInstance(t)!).ToList();
var all = areas.SelectMany(a => a.Exhibits()).ToList();

switch (args)
{
    case ["list", ..]:
        foreach (var e in Find(args.ElementAtOrDefault(1))) Console.WriteLine(e.name);
        return 0;
    case ["draw", var names, var file, ..]:
        var row = new List<Exhibit>();
        foreach (var name in names.Split('+'))
        {
            if ((all.Find(e => e.name == name) ?? Find(name).FirstOrDefault()) is not { } found)
            {
                Console.Error.WriteLine($"Nothing is called {name}.");
                return 1;
            }
            row.Add(found);
        }
        Sheet.Draw(row, args.Length > 3 ? float.Parse(args[3], CultureInfo.InvariantCulture) : 1, file);
        return 0;
    case ["sheets", var folder, ..]:
        foreach (var group in Find(args.ElementAtOrDefault(2)).GroupBy(e => e.name[..Math.Max(0, e.name.LastIndexOf('/'))]))
            Sheet.Draw([.. group], Path.Combine(folder, group.Key.Replace('/', '-')));
        return 0;
    case ["card", var folder, ..]:
        return CardCheck.Run(args.Length > 2 ? args[2..].SelectMany(Find) : all, folder) > 0 ? 1 : 0;
    case ["film", var file]:
        return BattleFilm.Write(file);
    case ["icons", var folder]:
        IconFiles.Write(folder);
        return 0;
    case ["check"]:
        var mistakes = areas.SelectMany(a => a.Mistakes()).ToList();
        foreach (var line in mistakes) Console.WriteLine(line);
        return mistakes.Count > 0 ? 1 : 0;
    default:
        Console.WriteLine(HELP);
        return args.Length > 0 ? 1 : 0;
}

IEnumerable<Exhibit> Find(string? part) => part == null ? all : all.Where(e => e.name.Contains(part));
