using System.Text.Json.Serialization;

namespace Vandrel.Simulation;

/// <summary>What the player chose. A line here is all that a new setting needs: it is saved, read, reset and can be given a switch.</summary>
/// <remarks>
/// A save has them among its own fields, some under older names. One that doesn't know a setting leaves it as it begins.
/// Here they are only kept: the program makes the words and numbers on the screen follow them.
/// </remarks>
public sealed record Settings
{
    public bool prefers30Fps;

    /// <summary>The player wants the adventure to stay where it is while the game is closed.</summary>
    public bool compassDisabled;
    [JsonPropertyName("soundsMute")] public bool setSoundsMute;
    [JsonPropertyName("musicMute")] public bool setMusicMute;
    [JsonPropertyName("voicesMute")] public bool setVoicesMute;
    public bool skillOneTapUpgrade;
    [JsonPropertyName("sleep")] public bool appNeverSleep = true;
    [JsonPropertyName("snot")] public bool scientificNotation;
    [JsonPropertyName("scd")] public bool secondaryCdUi;

    /// <summary>Null until one was chosen: the computer's own then. Saves have it in their header, as a number of its own.</summary>
    [JsonIgnore] public Language? language { get; set; }
}
