using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Vandrel.Engine;

namespace Vandrel.Game;

/// <summary>Texts and numbers that outlive the program, in one file. They are read and set in memory; <see cref="Flush"/> writes them.</summary>
public sealed partial class Preferences
{
    [JsonSerializable(typeof(Dictionary<string, string>), TypeInfoPropertyName = "Texts")]
    sealed partial class TextsJson : JsonSerializerContext;

    readonly string? path;
    readonly SafeFile? file;
    readonly Dictionary<string, string> texts = [];
    readonly Lock writing = new();
    Task write = Task.CompletedTask;
    volatile bool changed;

    /// <param name="path">Where the values live; null keeps them in memory only.</param>
    /// <param name="copyAges">One older version is kept for each, at least that old.</param>
    public Preferences(string? path, params TimeSpan[] copyAges)
    {
        if (path is null) return;
        this.path = path;
        file = new SafeFile(path, copyAges);
        foreach (var version in file.versions)
        {
            if (Read(version) is { } found)
            {
                texts = found;
                isRestored = version != path;
                return;
            }
            isDamaged = true;
        }
    }

    /// <summary>The newest version was damaged or gone; an older one took its place.</summary>
    public bool isRestored { get; }

    /// <summary>There was something, and nothing of it could be read.</summary>
    public bool isLost => isDamaged && !isRestored;
    readonly bool isDamaged;

    /// <summary>The last write failed, because the disk is full for instance. The next one writes everything.</summary>
    public bool isFailing { get; private set; }

    public bool Has(string key) => texts.ContainsKey(key);

    public string GetString(string key, string fallback = "") => texts.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) =>
        texts.TryGetValue(key, out var text) && int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public void SetString(string key, string value)
    {
        changed |= !texts.TryGetValue(key, out var old) || old != value;
        texts[key] = value;
    }

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void Delete(string key) => changed |= texts.Remove(key);

    public void DeleteAll()
    {
        texts.Clear();
        changed = true;
    }

    /// <summary>What older versions of the file said, newest first.</summary>
    public IEnumerable<string> GetOlderStrings(string key)
    {
        if (file == null) yield break;
        foreach (var version in file.versions)
            if (version != path && Read(version)?.GetValueOrDefault(key) is { } text) yield return text;
    }

    /// <summary>Keeps a text in a file of its own, which nothing here ever touches again.</summary>
    public void KeepForever(string name, string text)
    {
        if (path is null) return;
        var kept = SafeFile.FreeName(Path.Combine(Path.GetDirectoryName(Path.GetFullPath(path))!, name));
        try
        {
            File.WriteAllText(kept, text);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Write($"{kept} could not be written: {error.Message}");
        }
    }

    /// <summary>Writes what changed on a thread of its own, so that it never waits behind pictures and sounds. Writes never overtake each other.</summary>
    public Task Flush()
    {
        if (!changed || file is null) return write;
        changed = false;
        var copy = new Dictionary<string, string>(texts);
        return write = write.ContinueWith(_ => Write(copy), CancellationToken.None, TaskContinuationOptions.LongRunning, TaskScheduler.Default);
    }

    /// <summary>The program ends: returns when everything is on the disk.</summary>
    public void FlushAndWait() => Flush().Wait(TimeSpan.FromSeconds(10));

    static Dictionary<string, string>? Read(string version)
    {
        try
        {
            var found = JsonSerializer.Deserialize(SafeFile.Read(version), TextsJson.Default.Texts);
            return found != null && !found.ContainsValue(null!) ? found : throw new JsonException("something is missing in it");
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            SafeFile.SetAside(version, error.Message);
            return null;
        }
    }

    void Write(Dictionary<string, string> values)
    {
        lock (writing)
            try
            {
                file!.Write(stream => JsonSerializer.Serialize(stream, values, TextsJson.Default.Texts));
                isFailing = false;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                changed = isFailing = true;
                Log.Once($"{path} could not be written: {error.Message}");
            }
    }
}
