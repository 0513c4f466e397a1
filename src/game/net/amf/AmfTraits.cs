namespace Haulvane.Game.Net;

public enum AmfTraitsKind
{
    /// <summary>Fixed members alone.</summary>
    Static = 0,

    /// <summary>Named members follow the fixed ones.</summary>
    Dynamic = 1,

    /// <summary>The class writes itself in a form of its own, which nobody else can read.</summary>
    Externalizable = 2,
}

/// <summary>Of which class an object is, and its fixed members in their order.</summary>
public sealed record AmfTraits(string ClassName, AmfTraitsKind Kind, params string[] MemberNames)
{
    public bool Equals(AmfTraits? other) =>
        other != null && ClassName == other.ClassName && Kind == other.Kind && MemberNames.AsSpan().SequenceEqual(other.MemberNames);

    public override int GetHashCode() => HashCode.Combine(ClassName, Kind, MemberNames.Length);
}
