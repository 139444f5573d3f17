using System.Text.Json;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>
/// Texts and numbers that outlive the program, in one file. Values are read and set in memory; <see cref="Flush"/> writes a new file
/// beside the old one and then takes its place, so that a crash or a full disk never leaves half a file.
/// </summary>
public sealed class Preferences
{
    readonly string? file;
    readonly Dictionary<string, string> texts = [];
    readonly Lock writing = new();
    Task write = Task.CompletedTask;
    bool changed;

    /// <param name="file">Where the values live; null keeps them in memory only.</param>
    public Preferences(string? file)
    {
        this.file = file;
        if (file is null || !File.Exists(file))
            return;
        try
        {
            texts = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? throw new JsonException("it is empty");
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            string aside = SetAside(file);
            Log.Write($"{file} can't be read ({error.Message}). It is kept as {aside}.");
        }
    }

    public bool Has(string key) => texts.ContainsKey(key);

    public string GetString(string key, string fallback = "") => texts.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) => texts.TryGetValue(key, out string? text) && int.TryParse(text, out int value) ? value : fallback;

    public void SetString(string key, string value)
    {
        changed |= !texts.TryGetValue(key, out string? old) || old != value;
        texts[key] = value;
    }

    public void SetInt(string key, int value) => SetString(key, value.ToString(System.Globalization.CultureInfo.InvariantCulture));

    public void Delete(string key) => changed |= texts.Remove(key);

    public void DeleteAll()
    {
        texts.Clear();
        changed = true;
    }

    /// <summary>Writes what changed on another thread. Writes never overtake each other.</summary>
    public Task Flush()
    {
        if (!changed || file is null)
            return write;
        changed = false;
        var copy = new Dictionary<string, string>(texts);
        return write = write.ContinueWith(_ => Write(file, copy), TaskScheduler.Default);
    }

    /// <summary>The program ends: returns when everything is on the disk.</summary>
    public void FlushAndWait() => Flush().Wait(TimeSpan.FromSeconds(10));

    void Write(string path, Dictionary<string, string> values)
    {
        lock (writing)
        {
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
                string next = path + ".new";
                using (FileStream stream = File.Create(next))
                {
                    JsonSerializer.Serialize(stream, values);
                    stream.Flush(flushToDisk: true);
                }
                File.Move(next, path, overwrite: true);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                // The old file still stands. The next flush tries again with everything.
                changed = true;
                Log.Write($"{path} could not be written: {error.Message}");
            }
        }
    }

    static string SetAside(string path)
    {
        string aside = path;
        for (int i = 1; File.Exists(aside); i++)
            aside = $"{path}.broken{i}";
        try
        {
            File.Move(path, aside);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Write($"{path} could not be moved: {error.Message}");
        }
        return aside;
    }
}
