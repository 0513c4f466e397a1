/*
 * Fills members marked with InjectAttribute from instances looked up by type. Install hands an
 * Installer the container that its InstallBindings then binds into; Fill later resolves each
 * marked member there, then in a second container, and sets what it finds. Bindings have to be in
 * place before Fill, which logs a miss, leaves that member as it was and goes on.
 */
using System.Reflection;

namespace Haulvane.Engine;

/// <summary>Fields, properties and one-parameter methods that a scene's container fills before the component wakes.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class InjectAttribute : Attribute;

/// <summary>Binds instances when its scene loads, before anything in it is injected or wakes.</summary>
public abstract class Installer : Component
{
    protected Container Container { get; private set; } = new();

    public abstract void InstallBindings();

    internal void Install(Container container)
    {
        Container = container;
        InstallBindings();
    }
}

/// <summary>One instance for each type, bound by its own type.</summary>
public sealed class Container
{
    /// <summary>
    /// DeclaredOnly lets MembersOf read one class level at a time: private members of base classes
    /// are reached, and inherited ones are not listed twice.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private static readonly Dictionary<Type, MemberInfo[]> members = [];
    private readonly Dictionary<Type, object> instances = [];

    /// <summary>A second instance for a type is an error line, and the first stays.</summary>
    public void Bind<T>(T? instance) where T : class
    {
        if (instance == null) { PlatformLog.Error($"Nothing to bind for {typeof(T).Name}."); return; }
        // The key is the runtime type, not T: a Foo bound as IFoo is stored under Foo, and a
        // request for IFoo finds it by the scan in Resolve.
        if (!instances.TryAdd(instance.GetType(), instance)) PlatformLog.Error($"{instance.GetType().Name} is bound already.");
    }

    public T? Resolve<T>() where T : class => (T?)Resolve(typeof(T));

    public object? Resolve(Type type)
    {
        if (instances.TryGetValue(type, out var exact)) return exact;
        // No exact match: a base class or interface takes the first instance that fits, so with
        // several candidates don't rely on which one comes.
        foreach (var instance in instances.Values)
            if (type.IsInstanceOfType(instance)) return instance;
        return null;
    }

    internal void Fill(object target, Container? further)
    {
        foreach (var member in MembersOf(target.GetType()))
        {
            var type = member switch { FieldInfo f => f.FieldType, PropertyInfo p => p.PropertyType, _ => ((MethodInfo)member).GetParameters()[0].ParameterType };
            if ((Resolve(type) ?? further?.Resolve(type)) is { } value) Set(target, member, value);
            else PlatformLog.Error($"{target.GetType().Name}.{member.Name}: no {type.Name} is bound.");
        }
    }

    private static void Set(object target, MemberInfo member, object value)
    {
        switch (member)
        {
            case FieldInfo f: f.SetValue(target, value); break;
            case PropertyInfo p: p.SetValue(target, value); break;
            // Unwrapped, the log shows the method's own exception instead of a
            // TargetInvocationException.
            default: Guard.Run(() => ((MethodInfo)member).Invoke(target, BindingFlags.DoNotWrapExceptions, null, [value], null)); break;
        }
    }

    private static MemberInfo[] MembersOf(Type type)
    {
        lock (members)
        {
            if (members.TryGetValue(type, out var found)) return found;
            var all = new List<MemberInfo>();
            // Walks from derived to base but inserts in front, so base class members are filled
            // first.
            for (var t = type; t != null && t != typeof(Component) && t != typeof(object); t = t.BaseType)
                all.InsertRange(0, t.GetMembers(Own).Where(m => m.IsDefined(typeof(InjectAttribute))));
            return members[type] = [.. all];
        }
    }
}
