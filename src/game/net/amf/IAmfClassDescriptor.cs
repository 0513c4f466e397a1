namespace Haulvane.Game.Net;

/// <summary>How the objects of one class travel.</summary>
public interface IAmfClassDescriptor
{
    /// <summary>The name of the class in a message.</summary>
    string Alias { get; }

    /// <summary>Makes the object before its members are read, since they may refer to it.</summary>
    object BeginDeserialization(AmfTraits traits);

    void EndDeserialization(object target, AmfContent content);

    AmfContent SerializeObject(object value);
}

/// <param name="DynamicMembers">None for an object with fixed members alone.</param>
public sealed record AmfContent(
    AmfTraits Traits, OrderedDictionary<string, object?> SealedMembers, OrderedDictionary<string, object?>? DynamicMembers);
