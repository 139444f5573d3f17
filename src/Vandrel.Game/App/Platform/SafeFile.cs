using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>
/// A small file that is always whole: the next content is written beside it and then takes its place, so that a crash or a full disk
/// never leaves half of one. Older contents stay as copies, each at least as old as its age.
/// </summary>
public sealed class SafeFile(string path, params TimeSpan[] copyAges)
{
    const int READ_TRIES = 10;
    static readonly TimeSpan READ_PAUSE = TimeSpan.FromMilliseconds(50);

    /// <summary>The file and its copies, newest first.</summary>
    public IEnumerable<string> versions => Enumerable.Range(0, copyAges.Length + 1).Select(Version).Where(File.Exists);

    string Version(int number) => number == 0 ? path : $"{path}.copy{number}";

    public void Write(Action<Stream> write)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var next = path + ".new";
        using (var stream = File.Create(next))
        {
            write(stream);
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(path)) KeepCopy(1);
        File.Move(next, path, overwrite: true);
    }

    void KeepCopy(int number)
    {
        if (number > copyAges.Length) return;
        var copy = Version(number);
        if (File.Exists(copy))
        {
            // A clock that was set back makes a copy look as if it came from the future.
            if ((DateTime.UtcNow - File.GetLastWriteTimeUtc(copy)).Duration() < copyAges[number - 1]) return;
            KeepCopy(number + 1);
        }
        File.Copy(Version(number - 1), copy, overwrite: true);
    }

    /// <summary>Another program, such as a virus scanner, may hold a file for a moment.</summary>
    public static byte[] Read(string version)
    {
        for (var tries = 1; ; tries++)
            try
            {
                return File.ReadAllBytes(version);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException && tries < READ_TRIES)
            {
                Thread.Sleep(READ_PAUSE);
            }
    }

    /// <summary>Keeps a damaged version under a name of its own.</summary>
    public static void SetAside(string version, string why)
    {
        var aside = FreeName(version + ".broken");
        try
        {
            File.Move(version, aside);
            Log.Write($"{version} can't be read ({why}). It is kept as {aside}.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Write($"{version} can't be read ({why}), and not be moved: {error.Message}");
        }
    }

    /// <summary>The name with the first number that no file has yet.</summary>
    public static string FreeName(string name)
    {
        var number = 1;
        while (File.Exists(name + number)) number++;
        return name + number;
    }
}
