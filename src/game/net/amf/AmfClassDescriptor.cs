/*
 * Maps a marked class to and from its transmitted form by reflection. The constructor fixes the
 * member names and their order once, and both the traits and the written members follow that
 * order. Reading takes two calls: BeginDeserialization makes the instance, and EndDeserialization
 * fills it once the content is there.
 */
using System.Reflection;

namespace Haulvane.Game.Net;

/// <summary>The form of a class that is marked with <see cref="AmfClassAttribute"/>.</summary>
public sealed class AmfClassDescriptor : IAmfClassDescriptor
{
    private readonly Type _type;
    private readonly (string Name, PropertyInfo Property)[] _properties;
    private readonly AmfTraits _serializationTraits;

    public AmfClassDescriptor(Type type)
    {
        _type = type;
        Alias = type.GetCustomAttribute<AmfClassAttribute>()?.Alias
            ?? throw new ArgumentException("The specified type is not marked with the AmfClassAttribute.", nameof(type));
        _properties =
        [
            .. from property in type.GetProperties()
               let mark = property.GetCustomAttribute<AmfPropertyAttribute>()
               where mark != null
               select (mark.SerializedName ?? property.Name, property),
        ];
        // Only a class derived from AmfObject has a place for extra names, so only such a class is
        // announced as dynamic.
        _serializationTraits = new AmfTraits(
            Alias, type.IsSubclassOf(typeof(AmfObject)) ? AmfTraitsKind.Dynamic : AmfTraitsKind.Static, [.. _properties.Select(property => property.Name)]);
    }

    public string Alias { get; }

    /// <summary>
    /// Needs a public parameterless constructor; without one CreateInstance throws
    /// MissingMethodException.
    /// </summary>
    public object BeginDeserialization(AmfTraits traits) => Activator.CreateInstance(_type)!;

    public void EndDeserialization(object target, AmfContent content)
    {
        if (content.DynamicMembers != null) TakeDynamicMembers(target, content.DynamicMembers);

        // Each marked property must have arrived, while sealed members that no property claims are
        // passed over.
        foreach (var (name, property) in _properties)
        {
            if (!content.SealedMembers.TryGetValue(name, out var value))
                throw new AmfException($"The class registered for the alias \"{Alias}\" was received but was missing an expected property (\"{name}\").");

            Set(target, property, value);
        }
    }

    public AmfContent SerializeObject(object value)
    {
        var members = new OrderedDictionary<string, object?>();
        foreach (var (name, property) in _properties) members.Add(name, property.GetValue(value));

        // The dynamic part is null for a class that is no AmfObject, which matches its static
        // traits.
        return new AmfContent(_serializationTraits, members, (value as AmfObject)?.Properties);
    }

    private void TakeDynamicMembers(object target, OrderedDictionary<string, object?> members)
    {
        // Even an empty set of dynamic members is refused here; only null keeps the caller from
        // coming this way.
        if (target is not AmfObject map)
        {
            throw new AmfException(
                $"The AMF decoder received a dynamic object but the registered class for the object (\"{Alias}\") " +
                "does not support dynamic properties (it does not inherit from AmfObject).");
        }

        foreach (var (name, value) in members) map.Properties[name] = value;
    }

    private void Set(object target, PropertyInfo property, object? value)
    {
        // SetValue throws ArgumentException on a type mismatch, such as a text for an int
        // property. An exception from the setter itself arrives as TargetInvocationException and
        // is not converted.
        try
        {
            property.SetValue(target, value);
        }
        catch (ArgumentException e)
        {
            throw new AmfException($"The property \"{property.Name}\" of \"{Alias}\" cannot hold what was received.", e);
        }
    }
}
