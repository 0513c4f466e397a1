using System.Globalization;
using System.Reflection;

namespace Haulvane.Engine;

/// <summary>
/// Listeners that content wires: named methods of components, saved and cloned with their object and pointing into the copy afterwards.
/// Listeners added at run time are none of these.
/// </summary>
public sealed class Wiring
{
    public List<Wire> Wires = [];

    public Wiring To(Action method) => Add(method, null);

    /// <summary>Is given the value that the event reports.</summary>
    public Wiring To<T>(Action<T> method) => Add(method, null);

    /// <summary>Is always given that number, text or flag.</summary>
    public Wiring To<T>(Action<T> method, T argument) where T : IConvertible => Add(method, argument.ToString(CultureInfo.InvariantCulture));

    public void Raise() => Raise<object?>(null);

    public void Raise<T>(T value)
    {
        for (var i = 0; i < Wires.Count; i++)
            if (Wires[i].Target.Exists()) Guard.Run(() => Wires[i].Call(value), Wires[i].Target);
    }

    private Wiring Add(Delegate method, string? argument)
    {
        if (method.Target is not Component target || method.Method.Name.Contains('<'))
            throw new ArgumentException("Content can only be wired to a named method of a component.");
        var parameter = method.Method.GetParameters().FirstOrDefault()?.ParameterType.Name ?? "";
        Wires.Add(new Wire { Target = target, Method = method.Method.Name, Parameter = parameter, Argument = argument });
        return this;
    }
}

public sealed class Wire
{
    public Component? Target;
    public string Method = "";

    /// <summary>Type of the method's parameter; "" when it takes none.</summary>
    public string Parameter = "";
    public string? Argument;
    [NotScene] private MethodInfo? found;

    internal void Call(object? value)
    {
        found ??= Find() ?? throw new MissingMethodException(Target!.GetType().Name, Method);
        var parameters = found.GetParameters();
        if (parameters.Length == 0) found.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, null, null);
        else found.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, [Argument == null ? value : Parse(parameters[0].ParameterType)], null);
    }

    private object Parse(Type type) => type.IsEnum ? Enum.Parse(type, Argument!) : Convert.ChangeType(Argument!, type, CultureInfo.InvariantCulture);

    private MethodInfo? Find()
    {
        // A private method of a base class shows only there.
        for (var t = Target!.GetType(); t != typeof(Component) && t != null; t = t.BaseType)
            foreach (var m in t.GetMethods(FieldSlot.Every))
                if (m.Name == Method && m.GetParameters() is { Length: < 2 } p && (p.FirstOrDefault()?.ParameterType.Name ?? "") == Parameter) return m;
        return null;
    }
}
