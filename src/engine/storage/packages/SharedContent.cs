using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>Stand-ins for assets that lie in other packages: saved as a path, found again when the content is loaded.</summary>
internal static class SharedContent
{
    private static readonly ConditionalWeakTable<object, string> paths = [];

    public static T StandIn<T>(string path) where T : class
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        var standIn = (object)(typeof(T) == typeof(SceneObject) ? SceneObject.Alone(name) : Activator.CreateInstance<T>());
        if (standIn is Asset asset) asset.Name = name;
        paths.Add(standIn, path);
        return (T)standIn;
    }

    public static string? PathOf(object value) => paths.TryGetValue(value, out var path) ? path : null;

    public static object? Find(string typeName, string path)
    {
        if (typeName == typeof(Shader).FullName) return Shader.Find(path);
        var type = typeName == typeof(SceneObject).FullName ? typeof(SceneObject) : ContentTypes.Find(typeName);
        var found = type == null ? null : Resources.Load(path, type) ?? Bundle.FindInOpen(path, type);
        if (found == null) PlatformLog.Error($"Content refers to \"{path}\", which does not exist.");
        return found;
    }
}
