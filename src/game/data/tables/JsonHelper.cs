using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Haulvane.Game.Data;

/// <summary>Reads table files: a bare array of records, members matched to public fields without regard to case.</summary>
public static class JsonHelper
{
    private static readonly JsonSerializerOptions format = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Converters = { new JsonStringEnumConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepDefaults } },
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static T[] FromJson<T>(string text) =>
        JsonSerializer.Deserialize<T[]>(text, format) is { } rows && Array.TrueForAll(rows, static row => row is not null) ? rows : throw new JsonException("The table or one of its rows is null.");

    public static string ToJson(object value) => JsonSerializer.Serialize(value, value.GetType(), format);

    /// <summary>A null in a file is like an absent member: lists stay empty, texts too. For a number it is an error.</summary>
    private static void KeepDefaults(JsonTypeInfo record)
    {
        foreach (var member in record.Properties)
            if (!member.PropertyType.IsValueType && member.Set is { } set) member.Set = (owner, value) => { if (value != null) set(owner, value); };
    }
}
