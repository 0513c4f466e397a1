using System.Reflection;
using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>
/// The classes that content may consist of: components, assets and data. Data is a record, a class marked [Serializable], or one whose whole
/// state is public. Only such classes are ever made because a file names them.
/// </summary>
internal static class ContentTypes
{
    private static readonly ConditionalWeakTable<Assembly, object> own = [];
    private static readonly Dictionary<string, Type> byName = [];
    private static readonly HashSet<Assembly> listed = [];

    /// <summary>From the engine or something built on it.</summary>
    public static bool IsOwn(Type type) => IsOwn(type.Assembly);

    private static bool IsOwn(Assembly assembly) => (bool)own.GetValue(assembly, static a =>
        a == typeof(ContentTypes).Assembly || a.GetReferencedAssemblies().Any(r => r.Name == typeof(ContentTypes).Assembly.GetName().Name));

    public static bool Carries(object value) => value is Entity or Transform or Asset || TypePlan.Of(value.GetType()).IsData;

    public static string NameOf(Type type) => type.IsGenericType
        ? $"{type.GetGenericTypeDefinition().FullName}<{string.Join('|', type.GetGenericArguments().Select(NameOf))}>"
        : type.FullName!;

    /// <summary>Null when there is no such class, or it is no content.</summary>
    public static Type? Find(string name)
    {
        var type = Named(name);
        return type is { IsAbstract: false, IsClass: true } && (type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(Asset)) || TypePlan.Of(type).IsData) ? type : null;
    }

    private static Type? Named(string name)
    {
        var open = name.IndexOf('<');
        if (open >= 0 && name.EndsWith('>'))
        {
            var arguments = Split(name[(open + 1)..^1]).Select(Named).ToArray();
            var generic = Named(name[..open]);
            return generic == null || arguments.Contains(null) || generic.GetGenericArguments().Length != arguments.Length ? null : generic.MakeGenericType(arguments!);
        }
        lock (byName)
        {
            if (byName.TryGetValue(name, out var known)) return known;
            List();
            return byName.GetValueOrDefault(name) ?? Basic(name);
        }
    }

    /// <summary>Arguments of generic data classes may be plain values of the platform.</summary>
    private static Type? Basic(string name) => typeof(int).Assembly.GetType(name) is { } type && (type.IsPrimitive || type == typeof(string)) ? type : null;

    private static void List()
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (assembly.IsDynamic || !listed.Add(assembly) || !IsOwn(assembly)) continue;
            foreach (var type in assembly.GetTypes()) byName.TryAdd(type.FullName!, type);
        }
    }

    private static IEnumerable<string> Split(string arguments)
    {
        var (depth, start) = (0, 0);
        for (var i = 0; i < arguments.Length; i++)
        {
            if (arguments[i] == '<') depth++;
            else if (arguments[i] == '>') depth--;
            else if (arguments[i] == '|' && depth == 0) { yield return arguments[start..i]; start = i + 1; }
        }
        yield return arguments[start..];
    }
}
