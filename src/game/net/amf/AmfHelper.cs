using Haulvane.Game.Core;

namespace Haulvane.Game.Net;

/// <summary>The bodies of web requests and the answers to them.</summary>
public static class AmfHelper
{
    /// <exception cref="AmfException">A member is of a kind that the format does not have.</exception>
    public static byte[] Write(AmfObject request) => AmfWriter.Write(request);

    /// <summary>The named values of an answer.</summary>
    /// <exception cref="AmfException">The bytes are no value, or one without names.</exception>
    public static OrderedDictionary<string, object?> ReadDictionary(byte[] answer)
    {
        var reader = new AmfReader(answer);
        var value = reader.Read();
        if (reader.Position < answer.Length)
        {
            Log.Error("[OptAmfReader::Read] ERROR  {0} < {1}", reader.Position, answer.Length);
        }

        return value switch
        {
            AmfObject map => map.Properties,
            AmfArray array => array.AssociativeElements,
            _ => throw new AmfException("Wrong format!"),
        };
    }
}
