using System.Globalization;

namespace Haulvane.Game.Net;

/// <summary>Named values in the order in which they were set.</summary>
public class AmfObject
{
    /// <summary>A replaced value keeps its place.</summary>
    public OrderedDictionary<string, object?> Properties { get; } = [];

    /// <summary>The value under that name, made into the type: numbers into one another, and into texts and back.</summary>
    /// <exception cref="FormatException">The text is no such value; other kinds that don't fit fail likewise.</exception>
    public T? GetProperty<T>(string name, T? def) =>
        !Properties.TryGetValue(name, out var value) ? def : value is T own ? own : (T?)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);

    public string ToStringLog(int indent = 0) => new AmfTexts().ToLog(this, indent);
}
