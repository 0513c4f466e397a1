using System.Reflection;

namespace Haulvane.Engine;

[Flags]
internal enum Callbacks { None = 0, Fixed = 1, Frame = 2, Late = 4, Focus = 8, Quit = 16, Start = 32 }

/// <summary>Which callbacks a component class overrides; the others never cost anything.</summary>
internal static class CallbackTable
{
    private static readonly Dictionary<Type, Callbacks> known = [];

    public static Callbacks Of(Type type)
    {
        lock (known)
        {
            if (known.TryGetValue(type, out var wants)) return wants;
            return known[type] =
                Has(type, nameof(Component.OnFixed), Callbacks.Fixed) | Has(type, nameof(Component.OnFrame), Callbacks.Frame) |
                Has(type, nameof(Component.OnLate), Callbacks.Late) | Has(type, nameof(Component.OnFocus), Callbacks.Focus) |
                Has(type, nameof(Component.OnQuit), Callbacks.Quit) | Has(type, nameof(Component.OnStart), Callbacks.Start);
        }
    }

    private static Callbacks Has(Type type, string method, Callbacks flag)
    {
        // A class may have a method of its own with that name and other parameters; only the override counts.
        for (var t = type; t != null && t != typeof(Component); t = t.BaseType)
            foreach (var m in t.GetMember(method, MemberTypes.Method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly))
                if (((MethodInfo)m).GetBaseDefinition().DeclaringType == typeof(Component)) return flag;
        return Callbacks.None;
    }
}
