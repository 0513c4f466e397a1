/*
 * Stores a dictionary as a row of "item" elements, each with a "key" and a "value", and rebuilds
 * it from them. The serialiser writes the surrounding element itself, so WriteXml leaves it out,
 * whereas ReadXml has to consume it whole. SerializableDictionary uses this map for its counts.
 */
using System.Xml;
using System.Xml.Schema;
using System.Xml.Serialization;

namespace Haulvane.Game.Core;

/// <summary>A map that the platform's XML serialiser can write and read.</summary>
[XmlRoot("Dictionary")]
public sealed class XmlSerializableDictionary<K, V> : Dictionary<K, V>, IXmlSerializable where K : notnull
{
    private static readonly XmlSerializer keys = new(typeof(K)), values = new(typeof(V));

    public XmlSchema? GetSchema() => null;

    public void WriteXml(XmlWriter writer)
    {
        foreach (var (key, value) in this)
        {
            writer.WriteStartElement("item");
            Write(writer, "key", keys, key);
            Write(writer, "value", values, value);
            writer.WriteEndElement();
        }
    }

    public void ReadXml(XmlReader reader)
    {
        // Must be asked before Read moves on. An empty element has no end tag to consume.
        var isEmpty = reader.IsEmptyElement;
        reader.Read();
        if (isEmpty) return;
        while (reader.NodeType != XmlNodeType.EndElement)
        {
            reader.ReadStartElement("item");
            // Arguments run left to right, matching the written order of key and value. A repeated
            // key makes Add throw.
            Add((K)Read(reader, "key", keys)!, (V)Read(reader, "value", values)!);
            reader.ReadEndElement();
            // Skips whitespace, so that the loop condition sees the closing tag after the last
            // item.
            reader.MoveToContent();
        }
        reader.ReadEndElement();
    }

    /// <summary>
    /// The wrapper is needed because the serialiser adds a root of its own, as in
    /// &lt;value&gt;&lt;int&gt;3&lt;/int&gt;&lt;/value&gt;.
    /// </summary>
    private static void Write(XmlWriter writer, string element, XmlSerializer serializer, object? content)
    {
        writer.WriteStartElement(element);
        serializer.Serialize(writer, content);
        writer.WriteEndElement();
    }

    private static object? Read(XmlReader reader, string element, XmlSerializer serializer)
    {
        reader.ReadStartElement(element);
        var content = serializer.Deserialize(reader);
        reader.ReadEndElement();
        return content;
    }
}

/// <summary>Counts by placement.</summary>
[XmlType("dictionary_serializable")]
public sealed class SerializableDictionary
{
    [XmlElement("dictionary")] public XmlSerializableDictionary<string, int> dict = [];

    /// <summary>
    /// An unknown placement counts as 0.
    /// </summary>
    public int GetCount(string placement) => dict.GetValueOrDefault(placement);
    public void SetCount(string placement, int count) => dict[placement] = count;
}
