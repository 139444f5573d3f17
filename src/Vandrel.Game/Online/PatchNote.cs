using System.Text.Json;
using System.Text.Json.Serialization;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What is new in a version, as players read it.</summary>
/// <param name="translations">The body in other languages than English, by their codes.</param>
public sealed partial record PatchNote(string header, string body, string redirectUri = "", IReadOnlyDictionary<string, string>? translations = null)
{
    string? translation => translations?.GetValueOrDefault(LM.GetCode(LM.currentLanguage));

    /// <summary>In the player's language, or else in English.</summary>
    public string text => translation ?? body;

    public bool isForeign => translation == null && LM.currentLanguage != Language.EN;
    public bool HasUri => Links.Parse(redirectUri) != null;

    [JsonSourceGenerationOptions(MaxDepth = 4, RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true)]
    [JsonSerializable(typeof(List<PatchNote>))]
    sealed partial class NotesJson : JsonSerializerContext;

    /// <exception cref="JsonException">The text is no list of notes.</exception>
    public static IReadOnlyList<PatchNote> Parse(string json)
    {
        var notes = JsonSerializer.Deserialize(json, NotesJson.Default.ListPatchNote);
        return notes?.Contains(null!) == false ? notes : throw new JsonException("A note is missing.");
    }
}
