namespace Haulvane.Game.Net;

/// <summary>Named values in the order in which they were set.</summary>
public class AmfObject
{
    /// <summary>A replaced value keeps its place.</summary>
    public OrderedDictionary<string, object?> Properties { get; } = [];
}
