using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>The bodies of web requests and the answers to them.</summary>
public static class AmfHelper
{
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

    /// <summary>None when the answer is something else.</summary>
    /// <exception cref="AmfException">The bytes are no value.</exception>
    public static AmfArray? ReadArray(byte[] answer) => Check<AmfArray>(Read(answer));

    /// <inheritdoc cref="ReadArray"/>
    public static AmfObject? ReadObject(byte[] answer) => Check<AmfObject>(Read(answer));

    /// <summary>The value under that name, if it is exactly of this type: a whole number is no fraction.</summary>
    public static bool TryGet<T>(AmfObject? map, string key, out T? value)
    {
        if (map == null)
        {
            Log.Warning("AMF is null!");
        }
        else if (map.Properties.TryGetValue(key, out var found) && (found is T || (found == null && default(T) == null)))
        {
            value = (T?)found;
            return true;
        }

        value = default;
        return false;
    }

    private static object? Read(byte[] answer)
    {
        var reader = new AmfReader(answer);
        var value = reader.Read();
        if (reader.Position < answer.Length)
        {
            Log.Error("[OptAmfReader::Read] ERROR  {0} < {1}", reader.Position, answer.Length);
        }

        return value;
    }

    private static T? Check<T>(object? value) where T : class
    {
        if (value is not (null or T))
        {
            Log.Error("Wrong format!");
        }

        return value as T;
    }
}
