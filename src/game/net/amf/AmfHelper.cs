using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>The bodies of web requests and the answers to them.</summary>
public static class AmfHelper
{
    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <exception cref="AmfException">A member is of a kind that the format does not have.</exception>
    public static byte[] Write(AmfObject request) => AmfWriter.Write(request);

    /// <inheritdoc cref="Write(AmfObject)"/>
    public static byte[] Write(AmfArray request) => AmfWriter.Write(request);

    /// <summary>The named values of an answer.</summary>
    /// <exception cref="AmfException">The bytes are no value, or one without names.</exception>
    public static OrderedDictionary<string, object?> ReadDictionary(byte[] answer) => Read(answer) switch
    {
        AmfArray array => array.AssociativeElements,
        var value => Check<AmfObject>(value)?.Properties ?? throw new AmfException("The answer holds no named values."),
    };

    /// <summary>The same from a stream, which is read to its end.</summary>
    /// <inheritdoc cref="ReadDictionary(byte[])"/>
    public static OrderedDictionary<string, object?> ReadDic(Stream answer) => ReadDictionary(BytesOf(answer));

    /// <summary>None when the answer is something else.</summary>
    /// <exception cref="AmfException">The bytes are no value.</exception>
    public static AmfArray? ReadArray(byte[] answer) => CheckForAmfArray(Read(answer));

    /// <inheritdoc cref="ReadArray(byte[])"/>
    public static AmfArray? ReadArray(Stream answer) => ReadArray(BytesOf(answer));

    /// <inheritdoc cref="ReadArray(byte[])"/>
    public static AmfObject? ReadObject(byte[] answer) => CheckForAmfObject(Read(answer));

    /// <inheritdoc cref="ReadArray(byte[])"/>
    public static AmfObject? ReadObject(Stream answer) => ReadObject(BytesOf(answer));

    /// <summary>The value as a list; none, with a line in the log, when it is something else.</summary>
    public static AmfArray? CheckForAmfArray(object? value) => Check<AmfArray>(value);

    /// <summary>The value as an object; none, with a line in the log, when it is something else.</summary>
    public static AmfObject? CheckForAmfObject(object? value) => Check<AmfObject>(value);

    /// <summary>An object whose texts under one name are no texts but bytes.</summary>
    /// <inheritdoc cref="ReadArray(byte[])"/>
    public static AmfObject? ReadObjectWithByteArray(byte[] answer, string key) => Check<AmfObject>(Read(answer, key));

    /// <summary>Any value. Texts that begin with "&lt;binary/&gt;" stand for the bytes behind that mark, which no text could hold.</summary>
    /// <param name="binaries">Is given these bytes, under the text that stands for them.</param>
    /// <exception cref="AmfException">The bytes are no value.</exception>
    public static object? ReadWithMap(byte[] answer, IDictionary<string, byte[]> binaries) => new AmfReader(answer, binaries: binaries).Read();

    /// <summary>The value under that name, if it is exactly of this type: a whole number is no fraction.</summary>
    public static bool TryGet<T>(AmfObject? map, string key, out T? value)
    {
        if (map == null) Log.Warning("AMF is null!");
        else if (map.Properties.TryGetValue(key, out var found) && (found is T || (found == null && default(T) == null)))
        {
            value = (T?)found;
            return true;
        }

        value = default;
        return false;
    }

    /// <summary>For whoever works on with the values; all but lists and objects become texts.</summary>
    public static JsonObject AmfToJson(AmfArray array) => (JsonObject)new AmfTexts().ToJson(array);

    /// <inheritdoc cref="AmfToJson(AmfArray)"/>
    public static JsonObject AmfToJson(AmfObject map) => (JsonObject)new AmfTexts().ToJson(map);

    public static string AmfToString(AmfArray array) => AmfToJson(array).ToJsonString(Indented);

    public static string AmfToString(AmfObject map) => AmfToJson(map).ToJsonString(Indented);

    /// <summary>Any value in one line.</summary>
    public static string DumpAmf(object? value) => new AmfTexts().Dump(value);

    private static object? Read(byte[] answer, string? byteKey = null)
    {
        var reader = new AmfReader(answer);
        var value = reader.Read(byteKey);
        if (reader.Position < answer.Length) Log.Error("[OptAmfReader::Read] ERROR  {0} < {1}", reader.Position, answer.Length);

        return value;
    }

    private static byte[] BytesOf(Stream answer)
    {
        using var bytes = new MemoryStream();
        answer.CopyTo(bytes);
        return bytes.ToArray();
    }

    private static T? Check<T>(object? value) where T : class
    {
        if (value is not (null or T)) Log.Error("Wrong format!");

        return value as T;
    }
}
