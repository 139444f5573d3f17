using Vandrel.Engine;

namespace Vandrel.Desktop;

/// <summary>Where this player's saves, settings and log live. VANDREL_HOME puts them somewhere else.</summary>
sealed record UserFolder(string path)
{
    public static UserFolder Find()
    {
        string? own = Environment.GetEnvironmentVariable("VANDREL_HOME");
        if (!string.IsNullOrWhiteSpace(own)) return new UserFolder(Path.GetFullPath(own));
        string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        if (OperatingSystem.IsWindows())
            return new UserFolder(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData), "Vandrel"));
        if (OperatingSystem.IsMacOS()) return new UserFolder(Path.Combine(home, "Library", "Application Support", "Vandrel"));
        string? data = Environment.GetEnvironmentVariable("XDG_DATA_HOME");
        return new UserFolder(Path.Combine(string.IsNullOrWhiteSpace(data) ? Path.Combine(home, ".local", "share") : data, "vandrel"));
    }

    public string File(string name) => Path.Combine(path, name);

    /// <summary>Two games at once would write over each other's progress. The lock ends with the process, however it ends.</summary>
    /// <returns>Null while another game has it.</returns>
    public IDisposable? Lock()
    {
        try
        {
            Directory.CreateDirectory(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written there is nothing to protect.
            return Stream.Null;
        }
        try
        {
            return new FileStream(File("lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }
        catch (UnauthorizedAccessException)
        {
            return Stream.Null;
        }
    }

    /// <summary>A new log for this session; the one before it is kept. Without a place to write, the game runs without.</summary>
    public StreamWriter? OpenLog()
    {
        try
        {
            Directory.CreateDirectory(path);
            string log = File("log.txt");
            if (System.IO.File.Exists(log)) System.IO.File.Move(log, File("log-before.txt"), overwrite: true);
            return new StreamWriter(log) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"Nothing can be written to {path}: {error.Message}");
            return null;
        }
    }
}
