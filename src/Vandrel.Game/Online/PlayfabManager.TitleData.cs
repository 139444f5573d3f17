/*
 * Turns the service's title data into titleData, links, patch notes and the two update flags. The
 * service's answer and the texts kept in preferences both go through OnReceivedTitleData, which
 * hands each entry to Apply and stores some of them for the next start. An entry that is missing
 * or can't be read leaves the value held so far.
 */
using System.Globalization;
using System.Text.Json;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Numbers, dates and texts that can change without a new program. A wrong or missing entry means the built-in value.</summary>
public sealed partial class PlayfabManager
{
    const string
        TITLE_DATA_ID = "config_v2",
        TITLE_DATA_EDFH = "eDamageTakenFromHeroes",
        TITLE_DATA_REGIONAL_OFFER_STATUS = "areRegionalOffersEnabled",
        TITLE_DATA_HALLOWEEN_OFFER_CONFIG = "halloweenOfferConfig",
        TITLE_DATA_CHRISTMAS_OFFER_CONFIG = "christmasEventConfig",
        TITLE_DATA_EVENTS_INFO = "eventsInfo",
        TITLE_DATA_PATCH_NOTES = "patchnotes",
        TITLE_DATA_LINKS = "links";

    /// <summary>
    /// Also the order in which entries are applied. The config comes first because it replaces
    /// titleData as a whole; the later ones change single values of the record it left.
    /// </summary>
    static readonly string[] titleDataKeys =
    [
        TITLE_DATA_ID, TITLE_DATA_EDFH, TITLE_DATA_REGIONAL_OFFER_STATUS, TITLE_DATA_HALLOWEEN_OFFER_CONFIG, TITLE_DATA_CHRISTMAS_OFFER_CONFIG,
        TITLE_DATA_EVENTS_INFO, TITLE_DATA_PATCH_NOTES, TITLE_DATA_LINKS,
    ];

    /// <summary>What the next start needs before the service answers, and where it is kept.</summary>
    static readonly Dictionary<string, string> cachedTitleData = new()
    {
        [TITLE_DATA_ID] = "titleDataString", [TITLE_DATA_EDFH] = "titleTempString", [TITLE_DATA_PATCH_NOTES] = "localpatchnotes",
    };

    public TitleData titleData { get; private set; } = new();
    public IReadOnlyList<PatchNote> patchNotes { get; private set; } = [];

    /// <summary>Where the makers can be met, by <see cref="OutsidePlace"/>. What has no address isn't offered.</summary>
    public IReadOnlyDictionary<OutsidePlace, Uri> links { get; set; } = new Dictionary<OutsidePlace, Uri>();
    /// <summary>
    /// Can be raised more than once in a run: for the cached notes and again for those of the
    /// service.
    /// </summary>
    public event Action? onPatchNoteInitialized;

    /// <summary>The service no longer understands this version: the second copy of the save stays as it is.</summary>
    public bool forceUpdate { get; private set; }

    /// <summary>There is a newer version.</summary>
    public bool optionalUpdate { get; private set; }

    public void AskTitleData() => Request<IReadOnlyDictionary<string, string>>("getting titleData", end => backend.GetTitleData(titleDataKeys, end), answer =>
    {
        if (answer.result is { } data) OnReceivedTitleData(data);
    });

    public void LoadCachedTitleData() => OnReceivedTitleData(
        cachedTitleData.Where(entry => preferences.Has(entry.Value)).ToDictionary(entry => entry.Key, entry => preferences.GetString(entry.Value)));

    /// <summary>
    /// Each entry has its own try, so a bad one is logged and the others still count.
    /// </summary>
    void OnReceivedTitleData(IReadOnlyDictionary<string, string> data)
    {
        foreach (var key in titleDataKeys)
            if (data.TryGetValue(key, out var text))
                try
                {
                    Apply(key, text);
                    // Reached only if Apply didn't throw, so a text that can't be read never
                    // replaces a good one in the cache.
                    if (cachedTitleData.TryGetValue(key, out var preference)) preferences.SetString(preference, text);
                }
                catch (Exception error) when (error is JsonException or FormatException or ArgumentException or InvalidOperationException)
                {
                    Log.Once($"Playfab: Error deserializing titleData: {key}: {error.Message}");
                }
    }

    void Apply(string key, string text)
    {
        switch (key)
        {
            case TITLE_DATA_ID:
                var config = TitleDataText.ReadConfig(text, titleData);
                // Once set, both flags stay set while the program runs, even if a later config
                // asks for less. The config is cached all the same, so the next start can know of
                // a forced update before the service answers.
                forceUpdate |= IsOlderThan(config.minVersionAllowed);
                optionalUpdate |= IsOlderThan(config.latestVersion);
                // A config that shuts this version out isn't used, but the entries after it still
                // are.
                if (!forceUpdate) titleData = config;
                break;
            case TITLE_DATA_EDFH:
                // The invariant culture reads "1.5" the same on every computer, also where a comma
                // is the decimal sign.
                titleData = titleData with { extraDamageTakenFromHeroes = TitleDataText.Check(double.Parse(text, CultureInfo.InvariantCulture)) };
                break;
            // Anything but a lower-case "true" switches the offers off, and nothing here throws.
            case TITLE_DATA_REGIONAL_OFFER_STATUS: titleData = titleData with { isRegionalOffersEnabled = text.Trim() == "true" }; break;
            case TITLE_DATA_HALLOWEEN_OFFER_CONFIG: titleData = titleData with { halloweenOfferConfig = TitleDataText.ReadOffer(text) }; break;
            case TITLE_DATA_CHRISTMAS_OFFER_CONFIG: titleData = titleData with { christmasOfferConfig = TitleDataText.ReadChristmas(text) }; break;
            case TITLE_DATA_EVENTS_INFO: titleData = titleData with { eventsInfo = TitleDataText.ReadEvents(text) }; break;
            case TITLE_DATA_PATCH_NOTES: InitPatchNotes(PatchNote.Parse(text)); break;
            case TITLE_DATA_LINKS: links = TitleDataText.ReadLinks(text); break;
        }
    }

    /// <summary>
    /// False if the version is missing or unreadable, so such an entry forces no update. "2" alone
    /// doesn't parse, as Version needs at least two numbers; an equal version isn't older.
    /// </summary>
    static bool IsOlderThan(string? version) => Version.TryParse(version, out var other) && Cheats.versionObject < other;

    void InitPatchNotes(IReadOnlyList<PatchNote> notes)
    {
        // Set before the event, so that listeners find the new notes.
        patchNotes = notes;
        onPatchNoteInitialized?.Invoke();
    }
}
