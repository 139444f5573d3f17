using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Reads the texts of the title data. They come from outside, so nothing in them is taken on trust.</summary>
static class TitleDataText
{
    const int LEVEL_CHANCES = 5;

    static readonly JsonDocumentOptions limits = new() { MaxDepth = 8, CommentHandling = JsonCommentHandling.Skip };

    static JsonObject Parse(string text) => JsonNode.Parse(text, null, limits) as JsonObject ?? throw new JsonException("This is no record.");

    /// <param name="old">Gives what stands in texts of its own.</param>
    public static TitleData ReadConfig(string text, TitleData old)
    {
        var config = new TitleData
        {
            extraDamageTakenFromHeroes = old.extraDamageTakenFromHeroes, isRegionalOffersEnabled = old.isRegionalOffersEnabled,
            halloweenOfferConfig = old.halloweenOfferConfig, christmasOfferConfig = old.christmasOfferConfig, eventsInfo = old.eventsInfo,
        };
        foreach (var (name, value) in Parse(text))
            if (typeof(TitleData).GetProperty(name) is { CanWrite: true } property && value != null)
                try
                {
                    property.SetValue(config, property.PropertyType switch
                    {
                        var type when type == typeof(double) => Check((double)value),
                        var type when type == typeof(float) => (float)Check((float)value),
                        var type when type == typeof(string) => (string?)value,
                        var type when type == typeof(IReadOnlyList<float>) => ReadChances(value.AsArray()),
                        _ => throw new FormatException("It stands in a text of its own."),
                    });
                }
                catch (Exception error) when (error is FormatException or InvalidOperationException)
                {
                    Log.Once($"Title data: {name} keeps its built-in value. {error.Message}");
                }
        return config;
    }

    static IReadOnlyList<float> ReadChances(JsonArray chances) =>
        chances.Count == LEVEL_CHANCES ? [.. chances.Select(chance => (float)Check((float)chance!))]
            : throw new FormatException($"It needs {LEVEL_CHANCES} chances.");

    public static double Check(double number) => double.IsFinite(number) && number >= 0 ? number : throw new FormatException($"{number} can't be used.");

    public static OfferConfig ReadOffer(string text) => ReadOffer(Parse(text));

    static OfferConfig ReadOffer(JsonObject offer) => new(Date(offer["startDate"]), Date(offer["endDate"]));

    public static ChristmasEventConfig ReadChristmas(string text)
    {
        var config = Parse(text);
        return new(ReadOffer(Record(config, "offerConfig")), Date(config["candyDropLimitDate"]));
    }

    public static Dictionary<OutsidePlace, Uri> ReadLinks(string text)
    {
        Dictionary<OutsidePlace, Uri> links = [];
        foreach (var (name, address) in Parse(text))
            if (Enum.TryParse<OutsidePlace>(name, true, out var place) && Links.Parse((string?)address ?? "") is { } link) links[place] = link;
            else if ((string?)address != "") Log.Once($"Title data: the address of {name} can't be used.");
        return links;
    }

    public static EventsInfo ReadEvents(string text) =>
        new() { events = ReadEach(Parse(text), ReadEvent) };

    static EventConfig ReadEvent(JsonObject config)
    {
        var start = Date(config["startDateSerialized"]);
        var end = start.AddHours(Hours(config, "durationHours"));
        return new(start, end, ReadEach(config, inner =>
        {
            var innerStart = (string?)inner["startDateSerialized"] is { Length: > 0 } ? Date(inner["startDateSerialized"])
                : start.AddHours(Hours(inner, "waitFromStartHours"));
            var duration = Hours(inner, "durationHours");
            return new EventConfig.InternalEvent(innerStart, duration > 0 ? innerStart.AddHours(duration) : end);
        }));
    }

    static Dictionary<string, T> ReadEach<T>(JsonObject config, Func<JsonObject, T> read)
    {
        var events = Record(config, "events");
        return events.ToDictionary(entry => entry.Key, entry => read(Record(events, entry.Key)));
    }

    static JsonObject Record(JsonObject config, string name) => config[name] as JsonObject ?? throw new FormatException($"{name} is missing.");

    static double Hours(JsonObject config, string name) => (double?)config[name] ?? 0;

    static DateTime Date(JsonNode? text) =>
        DateTime.Parse((string?)text ?? throw new FormatException("A date is missing."), CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
}
