using System.Buffers.Binary;
using System.IO.Compression;

namespace Haulvane.Engine;

/// <summary>Something in a package: an asset, template or data object under its name, or a scene with its root objects under its path.</summary>
public sealed record PackageEntry(string Name, bool IsScene, params object[] Roots);

/// <summary>
/// The form in which content travels: object trees, assets and data with their fields, in one file. The same content gives the same bytes.
/// A file holds a mark, three lengths (of all that follows, of the index, of the unpacked objects), the index of its entries, and the objects in compressed form.
/// </summary>
public sealed class Package
{
    private const int Start = 16;

    /// <summary>No stream of its kind grows more than that when it is unpacked.</summary>
    private const long GreatestGrowth = 1040;
    private static readonly byte[] mark = "HVP2"u8.ToArray();
    private readonly ReadOnlyMemory<byte> packed;
    private readonly int length;
    private readonly (string Name, bool IsScene, int[] Roots)[] index;

    private Package(byte[] file, int indexLength, int length)
    {
        this.length = length;
        packed = file.AsMemory(Start + indexLength);
        var source = new ByteSource(file[..(Start + indexLength)], Start);
        Name = source.Words();
        index = new (string, bool, int[])[source.Amount()];
        for (var i = 0; i < index.Length; i++)
        {
            var (name, isScene, roots) = (source.Words(), source.Number() == 1, new int[source.Amount()]);
            for (var k = 0; k < roots.Length; k++) roots[k] = source.Number();
            index[i] = (name, isScene, roots);
        }
    }

    public string Name { get; }

    /// <summary>What it holds, without making anything of it.</summary>
    public IEnumerable<(string Name, bool IsScene)> Contents => index.Select(e => (e.Name, e.IsScene));

    /// <summary>The classes of its objects.</summary>
    public IReadOnlyList<string> Classes => TreeReader.ClassesIn(Unpack());

    /// <summary>All texts in it, each once: names of objects, keys, paths.</summary>
    public IReadOnlyList<string> Texts => TreeReader.ReadTexts(new ByteSource(Unpack()));

    /// <param name="elsewhere">Paths of shared assets that it refers to.</param>
    public static byte[] Write(string name, IReadOnlyList<PackageEntry> entries, out IReadOnlyCollection<string> elsewhere)
    {
        var writer = new TreeWriter();
        var (index, objects) = writer.Finish(name, entries);
        elsewhere = writer.Elsewheres;
        using var file = new MemoryStream();
        file.Write(new byte[Start]);
        file.Write(index);
        using (var zip = new ZLibStream(file, CompressionLevel.SmallestSize, leaveOpen: true)) zip.Write(objects);
        var bytes = file.ToArray();
        mark.CopyTo(bytes, 0);
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(4), bytes.Length - Start);
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(8), index.Length);
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(12), objects.Length);
        return bytes;
    }

    /// <summary>Null when the bytes are no package, or not all of it.</summary>
    public static Package? Open(byte[] bytes)
    {
        if (bytes.Length < Start || !bytes.AsSpan(0, 4).SequenceEqual(mark)) return null;
        var (whole, index, objects) = (Length(4), Length(8), Length(12));
        if (whole != bytes.Length - Start || index < 0 || index > whole || objects < 0 || objects > (whole - index) * GreatestGrowth) return null;
        try { return new Package(bytes, index, objects); }
        catch (InvalidDataException) { return null; }

        int Length(int at) => BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(at));
    }

    /// <summary>Makes all objects anew. Object trees are templates: they lie in no scene and never wake.</summary>
    public PackageEntry[] Read()
    {
        var reader = Guard(() => new TreeReader(Unpack()));
        return [.. index.Select(e => new PackageEntry(e.Name, e.IsScene, [.. e.Roots.Select(r => reader[r]).OfType<object>()]))];
    }

    /// <summary>Whatever goes wrong with bytes from outside is the same to those who asked for the content.</summary>
    internal static T Guard<T>(Func<T> read)
    {
        try { return read(); }
        catch (Exception e) when (e is not InvalidDataException) { throw new InvalidDataException($"The content is damaged: {e.Message}", e); }
    }

    private unsafe byte[] Unpack()
    {
        var objects = GC.AllocateUninitializedArray<byte>(length);
        using var pin = packed.Pin();
        using var zip = new ZLibStream(new UnmanagedMemoryStream((byte*)pin.Pointer, packed.Length), CompressionMode.Decompress);
        var count = zip.ReadAtLeast(objects, length, throwOnEndOfStream: false);
        return count == length ? objects : throw new InvalidDataException($"The content of {Name} is damaged.");
    }
}
