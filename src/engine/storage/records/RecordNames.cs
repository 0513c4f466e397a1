using System.Reflection;
using System.Reflection.Metadata;

namespace Haulvane.Engine;

/// <summary>How types are called in record streams.</summary>
internal static class RecordNames
{
    /// <summary>All classes of the program stand under this one.</summary>
    public const string Library = "Haulvane.Game, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null";

    /// <summary>The platform's own, under its old name, which readers of any age know.</summary>
    private const string SystemLibrary = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    public static bool IsSystem(Type type) => type.IsArray ? IsSystem(type.GetElementType()!) : type.Assembly == typeof(int).Assembly;

    public static string Of(Type type)
    {
        if (type.IsArray) return Of(type.GetElementType()!) + "[]";
        if (!type.IsConstructedGenericType) return Simple(type);
        var arguments = type.GetGenericArguments().Select(a => $"[{Of(a)}, {(IsSystem(a) ? SystemLibrary : Library)}]");
        return $"{Simple(type.GetGenericTypeDefinition())}[{string.Join(',', arguments)}]";
    }

    /// <summary>Libraries are not compared: they differ between writers.</summary>
    public static bool Match(TypeName name, Type type)
    {
        if (type.IsArray) return name.IsSZArray && Match(name.GetElementType(), type.GetElementType()!);
        if (!type.IsConstructedGenericType) return name.IsSimple && !name.IsConstructedGenericType && name.FullName == Simple(type);
        var arguments = type.GetGenericArguments();
        return name.IsConstructedGenericType && name.GetGenericTypeDefinition().FullName == Simple(type.GetGenericTypeDefinition()) &&
            name.GetGenericArguments() is var given && given.Length == arguments.Length && !given.Where((g, i) => !Match(g, arguments[i])).Any();
    }

    private static string Simple(Type type) => type.GetCustomAttribute<RecordNameAttribute>()?.Name ?? type.FullName!;
}
