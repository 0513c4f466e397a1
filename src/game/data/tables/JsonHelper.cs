using System.Text.Json;
using System.Text.Json.Serialization;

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
        Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public static T[] FromJson<T>(string text) => JsonSerializer.Deserialize<T[]>(text, format) ?? throw new JsonException("The table is null.");

    public static string ToJson(object value) => JsonSerializer.Serialize(value, value.GetType(), format);
}
