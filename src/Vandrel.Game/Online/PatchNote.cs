using System.Text.Json;

namespace Vandrel.Game;

/// <summary>What is new in a version, as players read it.</summary>
public sealed record PatchNote(string header, string body, string redirectUri = "")
{
    public bool HasUri => Links.Parse(redirectUri) != null;

    /// <exception cref="JsonException">The text is no list of notes.</exception>
    public static IReadOnlyList<PatchNote> Parse(string json)
    {
        var notes = JsonSerializer.Deserialize<List<PatchNote>>(json,
            new JsonSerializerOptions { MaxDepth = 4, RespectNullableAnnotations = true, RespectRequiredConstructorParameters = true });
        return notes?.Contains(null!) == false ? notes : throw new JsonException("A note is missing.");
    }
}
