using System.Collections.Concurrent;
using System.Reflection;

namespace Haulvane.Engine;

/// <summary>The fields of a class in the order and under the names that the former serializer gave them.</summary>
internal sealed class RecordPlan
{
    private static readonly ConcurrentDictionary<Type, RecordPlan> known = new();

    private RecordPlan(Type type)
    {
        var fields = new List<(string, FieldInfo)>();
        for (var t = type; t != null && t != typeof(object) && t != typeof(ValueType); t = t.BaseType)
            foreach (var f in t.GetFields(FieldSlot.Every))
                // Private fields of base classes carry the class, since names may repeat.
                if (!f.IsDefined(typeof(NonSerializedAttribute))) fields.Add((t != type && f.IsPrivate ? $"{t.Name}+{f.Name}" : f.Name, f));
        Fields = [.. fields];
    }

    public (string Name, FieldInfo Field)[] Fields { get; }

    public static RecordPlan Of(Type type) => known.GetOrAdd(type, static t => new RecordPlan(t));

    /// <summary>Name of the property when the compiler made the field for one.</summary>
    public static string? PlainName(string field) => field.EndsWith(">k__BackingField", StringComparison.Ordinal) ? field[(field.IndexOf('<') + 1)..field.IndexOf('>')] : null;
}
