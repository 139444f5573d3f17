using Vandrel.Engine;

namespace Vandrel.Desktop;

/// <summary>Where this player's saves, settings and log live. VANDREL_HOME puts them somewhere else.</summary>
sealed record UserFolder(string path)
{
    public static UserFolder Find()
    {
        var own = Environment.GetEnvironmentVariable("VANDREL_HOME");
        if (!string.IsNullOrWhiteSpace(own)) return new UserFolder(Path.GetFullPath(own));
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return new UserFolder(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData), "Vandrel"));
        if (OperatingSystem.IsMacOS()) return new UserFolder(Path.Combine(home, "Library", "Application Support", "Vandrel"));
        var data = Environment.GetEnvironmentVariable("XDG_DATA_HOME");
        return new UserFolder(Path.Combine(string.IsNullOrWhiteSpace(data) ? Path.Combine(home, ".local", "share") : data, "vandrel"));
    }

    public string File(string name) => Path.Combine(path, name);

    /// <summary>Two games at once would write over each other's progress. The lock ends with the process, however it ends.</summary>
    /// <returns>Null if another game has it.</returns>
    public IDisposable? Lock()
    {
        try
        {
            Directory.CreateDirectory(path);
            return new FileStream(File("lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException error) when (error.HResult is LOCKED_ON_LINUX or LOCKED_ON_MACOS or LOCKED_ON_WINDOWS)
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written there is nothing to protect.
            return Stream.Null;
        }
    }

    const int LOCKED_ON_LINUX = 11, LOCKED_ON_MACOS = 35, LOCKED_ON_WINDOWS = unchecked((int)0x80070020);

    /// <summary>Asks the game that has the lock to show itself.</summary>
    /// <returns>Whether it answered.</returns>
    public bool CallOther()
    {
        try
        {
            System.IO.File.WriteAllText(call, "");
            if (SpinWait.SpinUntil(() => !System.IO.File.Exists(call), TimeSpan.FromSeconds(5))) return true;
            System.IO.File.Delete(call);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // It is told in words.
        }
        return false;
    }

    /// <summary>Whether a second start called since the last time.</summary>
    public bool IsCalled()
    {
        if (!System.IO.File.Exists(call)) return false;
        try
        {
            System.IO.File.Delete(call);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
        return true;
    }

    string call => File("call");

    public string logFile => File("log.txt");

    /// <summary>A new log for this session; the one before it is kept. Without a place to write, the game runs without.</summary>
    public FileStream? OpenLog()
    {
        try
        {
            Directory.CreateDirectory(path);
            var log = logFile;
            if (System.IO.File.Exists(log)) System.IO.File.Move(log, File("log-before.txt"), overwrite: true);
            return new FileStream(log, FileMode.Create, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Write($"Nothing can be written to {path}: {error.Message}");
            return null;
        }
    }
}
