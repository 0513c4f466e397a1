using System.Text;

namespace Haulvane.Engine;

/// <summary>Content by name without ending, found without regard to case. ".." and rooted paths, like unknown names, give null.</summary>
public static class Resources
{
    private static readonly Lock gate = new();
    private static readonly Dictionary<string, object?> loaded = [];
    private static ResourceIndex? index;

    static Resources() => Services.OnReset(Forget);

    /// <summary>The same object at every call. T: Texture, Sprite, Material, Shader, Mesh, CubeMap, SceneObject (a template), or a data class.</summary>
    public static T? Load<T>(string path) where T : class => (T?)Load(path, typeof(T));

    /// <summary>A plain file as it is.</summary>
    public static byte[]? Bytes(string path)
    {
        try { return Index.Plain(path) is { } file ? File.ReadAllBytes(file) : null; }
        catch (IOException e) { PlatformLog.Exception(e, path); return null; }
    }

    public static string? Text(string path) => Bytes(path) is { } bytes ? Encoding.UTF8.GetString(bytes.AsSpan(bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? 3 : 0)) : null;

    /// <summary>
    /// For makers of content: this asset or template lies in a package of its own under that path. Others that use it save the path alone and
    /// share the one object when they are loaded.
    /// </summary>
    public static T Share<T>(string path, T content) where T : class => SharedContent.Share(path, content);

    /// <summary>For makers of content: stands for something shared that is made elsewhere. T: any Asset, or SceneObject for a template.</summary>
    public static T Reference<T>(string path) where T : class => SharedContent.StandIn<T>(path);

    internal static object? Load(string path, Type type)
    {
        lock (gate)
        {
            if (Index.Object(path) is not { } file) return null;
            if (!loaded.TryGetValue(file, out var content)) loaded[file] = content = Read(file);
            return AssetViews.As(content, type);
        }
    }

    /// <summary>A scene that is part of the program, by name.</summary>
    internal static (string Path, SceneSource Source)? Scene(string name)
    {
        if (Index.Object("Scenes/" + name[(name.LastIndexOf('/') + 1)..]) is not { } file || Package.Open(File.ReadAllBytes(file)) is not { } package) return null;
        if (package.Contents.FirstOrDefault(c => c.IsScene).Name is not { } path) return null;
        return (path, new SceneSource(() => package.Read()[0].Roots.Cast<SceneObject>(), AnyThread: true));
    }

    private static ResourceIndex Index
    {
        get
        {
            lock (gate)
            {
                var folder = Folders.Packaged + "/Resources";
                if (index?.Folder == folder) return index;
                loaded.Clear();
                return index = new ResourceIndex(folder);
            }
        }
    }

    private static object? Read(string file)
    {
        try
        {
            var bytes = File.ReadAllBytes(file);
            if (!file.EndsWith(ResourceIndex.PackageEnding, StringComparison.OrdinalIgnoreCase)) return Texture.FromPng(Path.GetFileNameWithoutExtension(file), bytes);
            if (Package.Open(bytes) is { } package) return package.Read() is [{ IsScene: false, Roots: [var root] }] ? root : null;
            PlatformLog.Error($"{file} is damaged.");
        }
        catch (Exception e) when (e is IOException or InvalidDataException or IndexOutOfRangeException) { PlatformLog.Exception(e, file); }
        return null;
    }

    private static void Forget()
    {
        lock (gate)
        {
            loaded.Clear();
            index = null;
        }
    }
}
