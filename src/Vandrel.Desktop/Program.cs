/*
 * Starts the game for one user folder at a time: it takes the folder's lock, attaches the log,
 * then runs the game in its window until that closes. A second start asks the running game to show
 * itself and returns 0 if it answers, else 1. An error from the run goes through Tell, into the
 * log and a message box, and the exit code is 1.
 */
using System.Globalization;
using System.Text;
using Vandrel.Desktop;
using Vandrel.Engine;
using Vandrel.Game;

Heap.ReturnPictures();
// A package for macOS keeps drawings and sounds apart from the program.
var resources = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "..", "Resources"));
if (OperatingSystem.IsMacOS() && Directory.Exists(resources)) AppContext.SetData("APP_CONTEXT_BASE_DIRECTORY", resources);
var folder = UserFolder.Find();
using var only = folder.Lock();
if (only is null)
{
    if (folder.CallOther()) return 0;
    const string OPEN = "Vandrel is already open, and doesn't answer.";
    Try(() => Console.Error.WriteLine(OPEN));
    Window.Say(OPEN);
    return 1;
}
FileStream? log = null;
Log.Written += line =>
{
    // Lines may come from several threads; one at a time, file and terminal keep the same order.
    lock (folder)
    {
        // A full disk or a closed terminal is no reason to stop.
        Try(() => log?.Write(Encoding.UTF8.GetBytes(line + Environment.NewLine)));
        Try(() => Console.Error.WriteLine(line));
    }
};
// Opened only after the handler is attached, so a failure to open it still reaches the terminal.
// Then log stays null and the file alone is skipped.
log = folder.OpenLog();
AppDomain.CurrentDomain.UnhandledException += (_, error) =>
{
    Tell((Exception)error.ExceptionObject);
    Environment.Exit(1);
};
try
{
    Needs.Check();
    using var window = new Window(folder);
    CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo(Window.GetLanguage());
    var platform = new DesktopPlatform(folder);
    var game = new PreLoader(platform);
    try
    {
        window.Run(game, platform.Notify);
    }
    catch
    {
        // Whatever broke, the adventure goes on next time.
        game.OnQuit();
        throw;
    }
    return 0;
}
catch (Exception error)
{
    Tell(error);
    return 1;
}

void Tell(Exception error)
{
    var isKnown = error is MissingNeedException;
    Log.Write(isKnown ? error.Message : $"The game stopped: {error}");
    Window.Say(isKnown ? error.Message : $"Something went wrong, and Vandrel had to stop.\nPlease start it again. What happened stands in\n{folder.logFile}");
}

static void Try(Action write)
{
    try
    {
        write();
    }
    catch (IOException)
    {
    }
}
