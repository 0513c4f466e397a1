namespace Haulvane.Engine;

/// <summary>Content by name without ending, found without regard to case. ".." and rooted paths, like unknown names, give null.</summary>
public static class Resources
{
    /// <summary>The same object at every call. T: Texture, Sprite, Material, Shader, Mesh, CubeMap, SceneObject (a template), or a data class.</summary>
    public static T? Load<T>(string path) where T : class => null;

    public static byte[]? Bytes(string path) => null;

    public static string? Text(string path) => Bytes(path) is { } bytes ? System.Text.Encoding.UTF8.GetString(bytes) : null;
}

/// <summary>One file with assets, known by its name. Unloading leaves what was taken from it alive.</summary>
public sealed class Bundle
{
    internal Bundle(string name) => Name = name;

    public string Name { get; }

    /// <summary>Opening an open one gives the same; null when missing or damaged.</summary>
    public static Bundle? Open(string path) => null;
    public static Bundle? Open(byte[] bytes) => null;
    public static BundleOperation OpenOverFrames(string path) => new(path);

    public T? Load<T>(string asset) where T : class => null;
    public IReadOnlyList<string> AssetNames => [];
    public IReadOnlyList<string> SceneNames => [];
    public void Unload() { }
}

public sealed class BundleOperation(string path) : Operation
{
    public Bundle? Bundle { get; private set; }
    internal override void Step() { Bundle = Engine.Bundle.Open(path); Succeeded = Bundle != null; Done = true; }
}

/// <summary>Names, 128-bit hashes and full dependency lists of all bundles.</summary>
public sealed class BundleManifest
{
    public Dictionary<string, BundleInfo> Bundles = new(StringComparer.OrdinalIgnoreCase);
}

public sealed class BundleInfo
{
    public string Hash = "";
    public string[] Dependencies = [];
}
