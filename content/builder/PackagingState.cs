using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What the last packaging knew, kept beside its results.</summary>
internal sealed class PackagingState
{
    public Dictionary<string, FolderState> Folders = [];

    /// <summary>Classes that occur in content, with their fields at that time.</summary>
    public Dictionary<string, string> Classes = [];

    /// <summary>By the file that was made.</summary>
    public Dictionary<string, MadeFile> Files = [];

    public string Tables = "";

    public static PackagingState Read(string file)
    {
        try
        {
            if (File.Exists(file) && Package.Open(File.ReadAllBytes(file))?.Read() is [{ Roots: [PackagingState state] }]) return state;
        }
        catch (InvalidDataException) { }
        return new PackagingState();
    }

    public void Write(string file) => Engine.Files.WriteWhole(file, Package.Write("state", [new PackageEntry("state", false, this)], out _));
}

internal sealed class FolderState
{
    /// <summary>Names, times and sizes.</summary>
    public string Look = "";
    public string Digest = "";
}

internal sealed class MadeFile
{
    /// <summary>Digest of all that it was made from.</summary>
    public string Sources = "";

    /// <summary>128 bits over the bytes.</summary>
    public string Hash = "";
    public string[] Classes = [];

    /// <summary>Paths of shared content that it refers to.</summary>
    public string[] Elsewhere = [];
}
