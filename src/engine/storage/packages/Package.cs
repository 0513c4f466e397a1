using System.Buffers.Binary;

namespace Haulvane.Engine;

/// <summary>Something in a package: an asset, template or data object under its name, or a scene with its root objects under its path.</summary>
public sealed record PackageEntry(string Name, bool IsScene, params object[] Roots);

/// <summary>
/// The form in which content travels: object trees, assets and data with their fields, in one file. The same content gives the same bytes.
/// </summary>
public sealed class Package
{
    private const int Start = 8;
    private static readonly byte[] mark = "HVP1"u8.ToArray();
    private readonly byte[] bytes;
    private readonly (string Name, bool IsScene, int[] Roots)[] index;
    private readonly int start;

    private Package(byte[] bytes)
    {
        this.bytes = bytes;
        var source = new Header(bytes);
        Name = source.Words();
        index = new (string, bool, int[])[source.Amount()];
        for (var i = 0; i < index.Length; i++)
        {
            var (name, isScene, roots) = (source.Words(), source.Number() == 1, new int[source.Amount()]);
            for (var k = 0; k < roots.Length; k++) roots[k] = source.Number();
            index[i] = (name, isScene, roots);
        }
        start = source.Reached;
    }

    public string Name { get; }

    /// <summary>What it holds, without making anything of it.</summary>
    public IEnumerable<(string Name, bool IsScene)> Contents => index.Select(e => (e.Name, e.IsScene));

    /// <summary>The classes of its objects.</summary>
    public IReadOnlyList<string> Classes => TreeReader.ClassesIn(bytes, start);

    /// <param name="elsewhere">Paths of shared assets that it refers to.</param>
    public static byte[] Write(string name, IReadOnlyList<PackageEntry> entries, out IReadOnlyCollection<string> elsewhere)
    {
        var writer = new TreeWriter();
        var content = writer.Finish(name, entries);
        elsewhere = writer.Elsewheres;
        var file = new byte[content.Length + Start];
        mark.CopyTo(file, 0);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), content.Length);
        content.CopyTo(file, Start);
        return file;
    }

    /// <summary>Null when the bytes are no package, or not all of it.</summary>
    public static Package? Open(byte[] bytes)
    {
        if (bytes.Length < Start || !bytes.AsSpan(0, 4).SequenceEqual(mark) || BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(4)) != bytes.Length - Start) return null;
        try { return new Package(bytes); }
        catch (InvalidDataException) { return null; }
    }

    /// <summary>Makes all objects anew. Object trees are templates: they lie in no scene and never wake.</summary>
    public PackageEntry[] Read()
    {
        try
        {
            var reader = new TreeReader(bytes, start);
            return [.. index.Select(e => new PackageEntry(e.Name, e.IsScene, [.. e.Roots.Select(r => reader[r]).OfType<object>()]))];
        }
        catch (Exception e) when (e is not InvalidDataException) { throw new InvalidDataException($"The content of {Name} is damaged: {e.Message}", e); }
    }

    private sealed class Header(byte[] bytes) : ByteSource(bytes, Start)
    {
        public int Reached => Position;
    }
}
