/*
 * Links objects to the paths of their packages, in both directions: PathOf gives a writer the path
 * to save, and Find turns a saved path back into an object. The table is weak and goes by
 * identity, so it keeps no content alive.
 */
using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>What lies in a package of its own: others save its path, and find it again when they are loaded.</summary>
internal static class SharedContent
{
    private static readonly ConditionalWeakTable<object, string> paths = [];

    public static T StandIn<T>(string path) where T : class
    {
        // "ui/coin" gives "coin"; without a slash, -1 + 1 takes the whole path.
        var name = path[(path.LastIndexOf('/') + 1)..];
        var standIn = (object)(typeof(T) == typeof(SceneObject) ? SceneObject.Alone(name) : Activator.CreateInstance<T>());
        if (standIn is Asset asset) asset.Name = name;
        return Share(path, (T)standIn);
    }

    public static T Share<T>(string path, T content) where T : class
    {
        // Sharing the same object again replaces its path.
        paths.AddOrUpdate(content, path);
        return content;
    }

    /// <summary>Built-in programs are known by name too.</summary>
    public static string? PathOf(object value) =>
        paths.TryGetValue(value, out var path) ? path : value is Shader shader && ShaderLibrary.IsBuiltIn(shader) ? shader.Name : null;

    /// <summary>
    /// Resources come before open bundles. An unknown type or path is logged and gives null.
    /// </summary>
    public static object? Find(string typeName, string path)
    {
        if (typeName == typeof(Shader).FullName) return Shader.Find(path);
        var type = typeName == typeof(SceneObject).FullName ? typeof(SceneObject) : ContentTypes.Find(typeName);
        var found = type == null ? null : Resources.Load(path, type) ?? Bundle.FindInOpen(path, type);
        if (found == null) PlatformLog.Error($"Content refers to \"{path}\", which does not exist.");
        return found;
    }
}
