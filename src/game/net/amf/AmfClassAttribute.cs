namespace Haulvane.Game.Net;

/// <summary>Lets a class travel under this name, with its marked properties as fixed members.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class AmfClassAttribute(string alias) : Attribute
{
    public string Alias { get; } = alias;
}

/// <summary>Lets a property travel, under its own name unless another is given.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class AmfPropertyAttribute(string? serializedName = null) : Attribute
{
    public string? SerializedName { get; } = serializedName;
}
