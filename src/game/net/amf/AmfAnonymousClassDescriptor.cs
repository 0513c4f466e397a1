namespace Haulvane.Game.Net;

/// <summary>An object of no class is its named values.</summary>
public sealed class AmfAnonymousClassDescriptor : IAmfClassDescriptor
{
    private static readonly AmfTraits Traits = new("", AmfTraitsKind.Dynamic);

    public static AmfAnonymousClassDescriptor Instance { get; } = new();

    public string Alias => "";

    public object BeginDeserialization(AmfTraits traits) => new AmfObject();

    /// <summary>Of two members with one name the later counts.</summary>
    public void EndDeserialization(object target, AmfContent content)
    {
        foreach (var (name, value) in content.SealedMembers.Concat(content.DynamicMembers ?? []))
            ((AmfObject)target).Properties[name] = value;
    }

    public AmfContent SerializeObject(object value) => new(Traits, [], ((AmfObject)value).Properties);
}
