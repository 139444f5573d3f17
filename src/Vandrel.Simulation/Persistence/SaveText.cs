using System.Globalization;
using System.Numerics;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace Vandrel.Simulation;

/// <summary>A save as text. The same game always gives the same text.</summary>
public static partial class SaveText
{
    /// <summary>A text with more of them is no save.</summary>
    const int BAD_ENTRIES_MAX = 200;

    static readonly SaveJson json = new(new JsonSerializerOptions
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        RespectNullableAnnotations = true,
        MaxDepth = 16,
        Converters = { new RealConverter<double>(), new RealConverter<float>() },
    });

    public static string Write(SaveData save) => JsonSerializer.Serialize(save, json.SaveData);

    /// <summary>An entry of the wrong type costs only itself.</summary>
    /// <param name="log">Gets what was left out.</param>
    /// <exception cref="JsonException">The text isn't a save at all.</exception>
    public static SaveData Parse(string text, List<string>? log = null)
    {
        JsonNode? root = null;
        for (var badEntries = 0; ; badEntries++)
            try
            {
                return (root == null ? JsonSerializer.Deserialize(text, json.SaveData) : root.Deserialize(json.SaveData))
                    ?? throw new JsonException("There is nothing in it");
            }
            catch (JsonException e) when (e.Path is { Length: > 1 } path && badEntries < BAD_ENTRIES_MAX)
            {
                root ??= JsonNode.Parse(text)!;
                Remove(root, path);
                log?.Add($"Left out of the save: {path}. {e.Message}");
            }
    }

    /// <param name="path">Such as "$.heroLevels.JIM" or "$.trinkets[2].req".</param>
    static void Remove(JsonNode root, string path)
    {
        var steps = PathStep().Matches(path);
        var parent = root;
        foreach (var step in steps.SkipLast(1)) parent = parent is JsonArray list ? list[int.Parse(step.Value)]! : parent[step.Value]!;
        if (parent is JsonArray array) array.RemoveAt(int.Parse(steps[^1].Value));
        else parent.AsObject().Remove(steps[^1].Value);
    }

    [GeneratedRegex(@"(?<=\[')[^']+|(?<=\[)\d+|(?<=\.)[^.\[]+(?![^\[]*'\])")]
    private static partial Regex PathStep();

    [JsonSerializable(typeof(SaveData))]
    sealed partial class SaveJson : JsonSerializerContext;

    /// <summary>Whole numbers keep a ".0"; infinity is a word. What is no number at all would spoil every sum that it enters.</summary>
    sealed class RealConverter<T> : JsonConverter<T> where T : struct, IBinaryFloatingPointIeee754<T>
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType is JsonTokenType.Number or JsonTokenType.String && !reader.HasValueSequence
            && T.TryParse(reader.ValueSpan, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && !T.IsNaN(value)
                ? value : throw new JsonException("Not a number");

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
        {
            Span<byte> text = stackalloc byte[40];
            value.TryFormat(text, out var length, default, CultureInfo.InvariantCulture);
            if (!T.IsFinite(value))
            {
                writer.WriteStringValue(text[..length]);
                return;
            }
            if (!text[..length].ContainsAny((byte)'.', (byte)'E'))
            {
                ".0"u8.CopyTo(text[length..]);
                length += 2;
            }
            writer.WriteRawValue(text[..length], skipInputValidation: true);
        }
    }
}
