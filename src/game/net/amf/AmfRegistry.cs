namespace Haulvane.Game.Net;

/// <summary>The classes that may travel as themselves. Without one, every object is read as its named values.</summary>
public sealed class AmfRegistry
{
    private readonly Dictionary<string, IAmfClassDescriptor> _aliases = [];
    private readonly Dictionary<Type, IAmfClassDescriptor> _types = [];

    public AmfRegistry() => Register(typeof(AmfObject), AmfAnonymousClassDescriptor.Instance);

    /// <summary>Takes the place of a class that had the same name.</summary>
    public void RegisterClassAlias(Type type) => Register(type, new AmfClassDescriptor(type));

    public IAmfClassDescriptor GetByAlias(string alias) =>
        _aliases.GetValueOrDefault(alias) ?? throw new AmfException($"No class has been registered for the class alias \"{alias}\".");

    /// <summary>A derived class needs a registration of its own.</summary>
    public IAmfClassDescriptor GetByType(Type type) =>
        _types.GetValueOrDefault(type) ?? throw new AmfException($"No class has been registered for the type \"{type.Name}\".");

    private void Register(Type type, IAmfClassDescriptor descriptor)
    {
        _aliases[descriptor.Alias] = descriptor;
        _types[type] = descriptor;
    }
}
