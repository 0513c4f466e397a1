/*
 * Holds a dense list and an ordered map of named values side by side, reached through one pair of
 * indexers. Both indexers use IsDense to decide whether a position lies in the list; a read that
 * does not goes to the map, where an integer index is looked up as invariant text.
 */
using System.Globalization;

namespace Haulvane.Game.Net;

/// <summary>A list of values with named ones beside it.</summary>
public sealed class AmfArray
{
    public List<object?> DenseElements { get; } = [];

    public OrderedDictionary<string, object?> AssociativeElements { get; } = [];

    public bool IsEmpty => DenseElements.Count == 0 && AssociativeElements.Count == 0;

    /// <summary>Beyond the list, an index is a name like any other.</summary>
    public object? this[int index]
    {
        // A read outside the list throws KeyNotFoundException when the map has no such name.
        get => IsDense(index) ? DenseElements[index] : AssociativeElements[Name(index)];
        set
        {
            // With two elements, index 1 replaces, index 2 appends and index 5 is stored under the
            // name "5", so the list never gets gaps.
            if (IsDense(index)) DenseElements[index] = value;
            else if (index == DenseElements.Count) DenseElements.Add(value);
            else AssociativeElements[Name(index)] = value;
        }
    }

    public object? this[string key]
    {
        get => TryIndex(key, out var index) ? DenseElements[index] : AssociativeElements[key];
        set
        {
            if (TryIndex(key, out var index)) DenseElements[index] = value;

            AssociativeElements[key] = value;
        }
    }

    public static AmfArray Dense(params IEnumerable<object?> elements)
    {
        var array = new AmfArray();
        array.DenseElements.AddRange(elements);
        return array;
    }

    public string ToStringLog(int indent = 0) => new AmfTexts().ToLog(this, indent);

    private static string Name(int index) => index.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// The text "1" is an index only while the list has a second element; otherwise it is just a
    /// name, as "-1" is.
    /// </summary>
    private bool TryIndex(string key, out int index) =>
        int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out index) && IsDense(index);

    private bool IsDense(int index) => index >= 0 && index < DenseElements.Count;
}
