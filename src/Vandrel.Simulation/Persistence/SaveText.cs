/*
 * Turns a SaveData into JSON and back by walking over its members with reflection. Writing and
 * reading share GetMembers and GetName, so both agree on which members count and what they are
 * called. Write picks a form by the value at hand, Read by the type that the member declares, and
 * both call themselves for what lies inside. On the way in, each member, list item and map entry
 * goes through Try, so a bad one is logged and left out while its neighbours stay. Members of the
 * save that nobody knows wait in foreign and are written out again at the end.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vandrel.Simulation;

/// <summary>
/// A save as text: plain JSON with the members of the records in their order, so that the same game always gives the same text. It is
/// written by hand because the usual serializers need a quarter of a second to warm up, which the player would feel in the first save.
/// </summary>
[UnconditionalSuppressMessage("Trimming", "IL2067", Justification = PACKAGES)]
[UnconditionalSuppressMessage("Trimming", "IL2070", Justification = PACKAGES)]
public static partial class SaveText
{
    const string PACKAGES = "They keep this assembly whole, and so all records. Of the lists that records are made of, Parse asks for the constructors.";

    public static string Write(SaveData save)
    {
        // Room for 32768 characters from the start, so that the text is seldom moved while it
        // grows.
        var text = new StringBuilder(1 << 15);
        Write(text, save);
        return text.ToString();
    }

    /// <summary>An entry that can't be read costs only itself.</summary>
    /// <param name="log">Gets what was left out.</param>
    /// <exception cref="JsonException">The text isn't a save at all.</exception>
    [DynamicDependency(DynamicallyAccessedMemberTypes.PublicConstructors, typeof(List<>))]
    [DynamicDependency(DynamicallyAccessedMemberTypes.PublicConstructors, typeof(HashSet<>))]
    [DynamicDependency(DynamicallyAccessedMemberTypes.PublicConstructors, typeof(Dictionary<,>))]
    public static SaveData Parse(string text, List<string>? log = null)
    {
        using var document = JsonDocument.Parse(text);
        if (document.RootElement.ValueKind != JsonValueKind.Object) throw new JsonException($"A save can't be a {document.RootElement.ValueKind}");
        var save = (SaveData)Read(document.RootElement, typeof(SaveData), log);
        // What no member claims is kept for the next save. It has to be cloned, since the document
        // and all its elements are disposed of on return.
        foreach (var member in document.RootElement.EnumerateObject())
            if (!names.Contains(member.Name)) save.foreign[member.Name] = member.Value.Clone();
        return save;
    }

    /// <summary>All members of a save; those of the settings stand among them.</summary>
    static readonly HashSet<string> names = [.. GetMembers(typeof(SaveData)).Concat(GetMembers(typeof(Settings))).Select(GetName)];

    /// <summary>Fields, and properties that can be set; attributes make exceptions.</summary>
    static IEnumerable<MemberInfo> GetMembers(Type type) => type.GetMembers(BindingFlags.Public | BindingFlags.Instance).Where(member =>
        member is FieldInfo || member is PropertyInfo property && (property.CanWrite || property.IsDefined(typeof(JsonIncludeAttribute)))
            && !property.IsDefined(typeof(JsonIgnoreAttribute)));

    /// <summary>Only settings have names of their own in a save; looking for them everywhere would take long.</summary>
    static string GetName(MemberInfo member) =>
        member.DeclaringType == typeof(Settings) && member.GetCustomAttribute<JsonPropertyNameAttribute>() is { } named ? named.Name : member.Name;

    // ---------------------------------------------------------------- writing

    static void Write(StringBuilder text, object? value)
    {
        // The order of the cases matters. A string and a map are lists as well, and reals, dates
        // and enums are IFormattable, so each has to be caught before the wider case below it.
        switch (value)
        {
            case null: text.Append("null"); break;
            case string s: WriteString(text, s); break;
            case bool b: text.Append(b ? "true" : "false"); break;
            case double or float: WriteReal(text, ((IFormattable)value).ToString(null, CultureInfo.InvariantCulture)); break;
            case JsonElement json: text.Append(json.GetRawText()); break;
            // Drops zeros at the end of the fraction and keeps the kind of the date, in the ISO
            // form that GetDateTime reads.
            case DateTime date: text.Append('"').Append(date.ToString("yyyy-MM-ddTHH:mm:ss.FFFFFFFK", CultureInfo.InvariantCulture)).Append('"'); break;
            // Enums are saved by number: their names may change, their numbers may not.
            case Enum: text.Append(((Enum)value).ToString("D")); break;
            case IFormattable number: text.Append(CultureInfo.InvariantCulture, $"{number}"); break;
            case IDictionary map:
                text.Append('{');
                // Keys are always text in JSON. An enum as a key is written by name, unlike an
                // enum as a value.
                foreach (DictionaryEntry entry in map) WriteMember(text, Convert.ToString(entry.Key, CultureInfo.InvariantCulture)!, entry.Value);
                Close(text, '}');
                break;
            case IEnumerable list:
                text.Append('[');
                foreach (var item in list)
                {
                    Write(text, item);
                    text.Append(',');
                }
                Close(text, ']');
                break;
            default:
                text.Append('{');
                WriteMembers(text, value);
                Close(text, '}');
                break;
        }
    }

    static void WriteMembers(StringBuilder text, object record)
    {
        foreach (var member in GetMembers(record.GetType()))
        {
            var value = member is FieldInfo field ? field.GetValue(record) : ((PropertyInfo)member).GetValue(record);
            // Settings get no object of their own; their members are written straight into the
            // save around them.
            if (value is Settings) WriteMembers(text, value);
            else WriteMember(text, GetName(member), value);
        }
        if (record is SaveData save)
            foreach (var (name, value) in save.foreign) WriteMember(text, name, value);
    }

    /// <summary>
    /// Leaves a comma behind, which the next member needs or Close replaces.
    /// </summary>
    static void WriteMember(StringBuilder text, string name, object? value)
    {
        WriteString(text, name);
        text.Append(':');
        Write(text, value);
        text.Append(',');
    }

    /// <summary>Takes the place of the last comma.</summary>
    static void Close(StringBuilder text, char bracket)
    {
        // "[1,2," becomes "[1,2]", and an empty "[" becomes "[]". Text in a list can't be mistaken
        // for the comma, as it ends with a quotation mark.
        if (text[^1] == ',') text[^1] = bracket;
        else text.Append(bracket);
    }

    static void WriteString(StringBuilder text, string s)
    {
        text.Append('"');
        foreach (var c in s)
            if (c is '"' or '\\') text.Append('\\').Append(c);
            else if (c < ' ') text.Append($"\\u{(int)c:x4}");
            else text.Append(c);
        text.Append('"');
    }

    static void WriteReal(StringBuilder text, string number)
    {
        // JSON has no number for infinity, so whatever ends in a letter goes into quotation marks,
        // and ReadReal takes it from there. A whole 5 becomes 5.0, while 2.5 and 1E+20 stay as
        // they are.
        if (!char.IsAsciiDigit(number[^1])) text.Append('"').Append(number).Append('"');
        else text.Append(number).Append(number.AsSpan().ContainsAny('.', 'E') ? "" : ".0");
    }

    // ---------------------------------------------------------------- reading

    static object Read(JsonElement json, Type type, List<string>? log)
    {
        // Null gets here only from lists and maps, because ReadMembers skips it.
        if (type == typeof(string)) return json.GetString() ?? throw new FormatException("There is no text");
        if (type == typeof(bool)) return json.GetBoolean();
        // Throws for 1.5, for a number out of range and for text; Try turns that into one lost
        // entry.
        if (type == typeof(int)) return json.GetInt32();
        if (type == typeof(uint)) return json.GetUInt32();
        if (type == typeof(long)) return json.GetInt64();
        if (type == typeof(double)) return ReadReal(json);
        if (type == typeof(float)) return (float)ReadReal(json);
        if (type == typeof(DateTime)) return json.GetDateTime();
        if (type.IsEnum) return Enum.ToObject(type, json.GetInt32());
        // Before the lists, because a map is enumerable too.
        if (type.IsAssignableTo(typeof(IDictionary))) return ReadMap(json, type, log);
        if (type.IsAssignableTo(typeof(IEnumerable))) return ReadList(json, type, log);

        // Not every record has a constructor without parameters.
        var record = type.GetConstructor([])?.Invoke(null) ?? RuntimeHelpers.GetUninitializedObject(type);
        // A record made without its constructor has no starting values either, so what the text
        // lacks is zero or null there.
        ReadMembers(json, record, log);
        return record;
    }

    static void ReadMembers(JsonElement json, object record, List<string>? log)
    {
        // Led by the members of the type, so unknown names inside a nested record are passed over;
        // only those at the top are kept by Parse.
        foreach (var member in GetMembers(record.GetType()))
        {
            if (member is FieldInfo inPlace && inPlace.FieldType == typeof(Settings))
            {
                // Reads the same JSON object once more, as the settings stand among the members of
                // the save.
                ReadMembers(json, inPlace.GetValue(record)!, log);
                continue;
            }
            // A null leaves what a new record has.
            if (!json.TryGetProperty(GetName(member), out var value) || value.ValueKind == JsonValueKind.Null) continue;
            // A property that can only be read is written to the text but ignored here.
            if (member is FieldInfo field) Try(value, field.FieldType, member.Name, log, read => field.SetValue(record, read));
            else if (member is PropertyInfo { CanWrite: true } property)
                Try(value, property.PropertyType, member.Name, log, read => property.SetValue(record, read));
        }
    }

    static IDictionary ReadMap(JsonElement json, Type type, List<string>? log)
    {
        var (map, types) = ((IDictionary)Activator.CreateInstance(type)!, type.GetGenericArguments());
        // The key is converted inside Try, so one that doesn't fit costs only its entry. If a key
        // comes twice, the later value stays.
        foreach (var entry in json.EnumerateObject())
            Try(entry.Value, types[1], entry.Name, log, value =>
                map[types[0].IsEnum ? Enum.Parse(types[0], entry.Name) : Convert.ChangeType(entry.Name, types[0], CultureInfo.InvariantCulture)] = value);
        return map;
    }

    static IEnumerable ReadList(JsonElement json, Type type, List<string>? log)
    {
        var itemType = type.GetElementType() ?? type.GetGenericArguments()[0];
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!;
        // Left out items leave no gap: [1,"x",3] read as whole numbers gives 1 and 3. The log
        // names the place in the text, here 1.
        foreach (var (place, item) in json.EnumerateArray().Index()) Try(item, itemType, place, log, value => list.Add(value));
        // A List fits many members as it is. Other collections, such as a HashSet, are built from
        // it by their constructor, and arrays are copied.
        if (type.IsInstanceOfType(list)) return list;
        if (!type.IsArray) return (IEnumerable)Activator.CreateInstance(type, list)!;
        var array = Array.CreateInstance(itemType, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    /// <summary>What is no number at all would spoil every sum that it enters.</summary>
    static double ReadReal(JsonElement json)
    {
        var number = json.ValueKind == JsonValueKind.String ? double.Parse(json.GetString()!, CultureInfo.InvariantCulture) : json.GetDouble();
        return double.IsNaN(number) ? throw new FormatException("NaN") : number;
    }

    /// <summary>
    /// Both reading and storing run inside, so a value that can't be stored is left out too. Calls
    /// are nested, and the innermost one catches, so a bad number in a list costs the number and
    /// not the list. Other kinds of exceptions go up to the caller.
    /// </summary>
    static void Try(JsonElement json, Type type, object name, List<string>? log, Action<object> keep)
    {
        try
        {
            keep(Read(json, type, log));
        }
        catch (Exception e) when (e is FormatException or InvalidOperationException or OverflowException or ArgumentException)
        {
            log?.Add($"Left out of the save: {name}. {e.Message}");
        }
    }
}
