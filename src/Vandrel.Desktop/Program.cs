using Vandrel.Desktop;
using Vandrel.Engine;
using Vandrel.Game;

Heap.ReturnPictures();
var folder = UserFolder.Find();
using var only = folder.Lock();
if (only is null)
{
    Window.Say("Vandrel is already open.");
    return;
}
using var log = folder.OpenLog();
Log.Written += line =>
{
    lock (folder)
    {
        Console.Error.WriteLine(line);
        log?.WriteLine(line);
    }
};
AppDomain.CurrentDomain.UnhandledException += (_, error) => Log.Write($"The game stopped: {error.ExceptionObject}");

using var window = new Window(folder);
var platform = new DesktopPlatform(folder);
var game = new Main(platform);
using var speaker = new Speaker(game.mixer);
window.Run(game);
