namespace Vandrel.Engine.Audio;

/// <summary>The key=value pairs of one line. Remembers which keys were read, so that a misspelt key is reported.</summary>
public sealed class Settings
{
    readonly Dictionary<string, string> values = [];
    readonly HashSet<string> read = [];

    readonly Tuning tuning;

    public Settings(string place, Tuning tuning = default) => (this.place, this.tuning) = (place, tuning);

    /// <summary>File and line, for messages.</summary>
    public string place { get; private set; }

    public bool Has(string key) => values.ContainsKey(key);

    public void Set(string key, string value) => values[key] = value;

    /// <summary>Takes over another line's pairs; they win over those already here.</summary>
    public void Merge(Settings changes)
    {
        foreach ((var key, var value) in changes.values) values[key] = value;
        place = changes.place;
    }

    public Settings Copy()
    {
        var copy = new Settings(place);
        copy.Merge(this);
        return copy;
    }

    /// <summary>The most ways in which a value is written: "F5|A5|C6" are three.</summary>
    public int choices => values.Values.Select(text => text.Count(c => c == '|') + 1).DefaultIfEmpty(1).Max();

    /// <summary>The same settings for one variation, which takes its own way of every value. Notes are tuned to a chord.</summary>
    public Settings For(int variation, Tuning tuning)
    {
        var copy = new Settings(place, tuning);
        foreach ((var key, var value) in values)
        {
            var ways = value.Split('|');
            copy.values[key] = ways[variation % ways.Length].Trim();
        }
        return copy;
    }

    public string Word(string key, string fallback)
    {
        read.Add(key);
        return values.GetValueOrDefault(key, fallback);
    }

    public float Number(string key, float fallback)
    {
        read.Add(key);
        if (!values.TryGetValue(key, out var text)) return fallback;
        return Values.TryRead(text, out var value, tuning) ? value : throw Wrong(key, text, "a number or a note such as F5");
    }

    public Curve Curve(string key, float fallback)
    {
        read.Add(key);
        if (!values.TryGetValue(key, out var text)) return Audio.Curve.Constant(fallback);
        return Audio.Curve.TryParse(text, out var curve, tuning) ? curve : throw Wrong(key, text, "a value or a movement such as 800>200@0.1");
    }

    public float[] Numbers(string key)
    {
        read.Add(key);
        if (!values.TryGetValue(key, out var text)) return [];
        return [.. text.Split(',').Select(part =>
            Values.TryRead(part, out var value, tuning) ? value : throw Wrong(key, text, "numbers or notes with commas"))];
    }

    /// <summary>The notes that a value names. What is written in hertz is none.</summary>
    public int?[] Notes(string key) => !values.TryGetValue(key, out var text) ? []
        : [.. text.Split(',', '>').Select(part => Values.TryReadNote(part.Split('@')[0], out var note) ? tuning.Move(note) : (int?)null)];

    /// <summary>Call after everything was read: an unread key is a mistake in the text.</summary>
    public void RejectUnread()
    {
        string[] unread = [.. values.Keys.Where(key => !read.Contains(key))];
        if (unread.Length == 0) return;
        throw new SoundTextException(place, $"unknown key '{unread[0]}'; known here: {string.Join(", ", read.Order())}");
    }

    SoundTextException Wrong(string key, string text, string wanted) => new(place, $"{key}={text} is not {wanted}");
}
