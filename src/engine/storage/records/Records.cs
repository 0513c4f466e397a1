namespace Haulvane.Engine;

/// <summary>
/// Object graphs in the published MS-NRBF format, as the platform's former serializer wrote them. Fields stand in their order, automatic
/// properties as "&lt;Name&gt;k__BackingField"; what is marked [NonSerialized] is left out. Lists, tables, arrays, enumerations, texts, numbers
/// and dates are understood.
/// </summary>
public static class Records
{
    private const int GreatestFile = 64 << 20;

    public static byte[] Write(object root) => new RecordWriter().Write(root);

    /// <summary>
    /// Takes the data out of a stream into a new T. Only T and the classes of its fields are ever made, whatever the stream names.
    /// InvalidDataException when it is damaged or holds something else.
    /// </summary>
    public static T Read<T>(byte[] bytes) where T : class
    {
        if (bytes.Length > GreatestFile) throw new InvalidDataException("The file is too large.");
        return (T)new RecordReader(bytes).Read(typeof(T));
    }
}

/// <summary>The full name of a class or enumeration in files, when it is not its own.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Enum)]
public sealed class RecordNameAttribute(string name) : Attribute
{
    public string Name => name;
}
