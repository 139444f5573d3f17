using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vandrel.Game;

/// <summary>What is new in a version, as players read it.</summary>
public sealed partial record PatchNote(string header, string body, string redirectUri = "")
{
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
