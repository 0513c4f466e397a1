/*
 * Works out by reflection, once per type, which fields of a class travel and whether its objects
 * count as plain data. The constructor walks from the type up through its bases, sorts each field
 * with StateOf and keeps those that have a form. Copy then runs through these slots, usually on an
 * object that New has just made.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Haulvane.Engine;

/// <summary>Saved, loaded and cloned although it is not public. Public fields, and public properties with get and set, are so anyway.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SceneAttribute : Attribute;

/// <summary>Public, but neither saved nor cloned.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotSceneAttribute : Attribute;

/// <summary>The fields of a class that travel, base classes first.</summary>
internal sealed class TypePlan
{
    private static readonly ConcurrentDictionary<Type, TypePlan> known = new();
    private readonly Lazy<object> fresh;
    private readonly bool hasConstructor;

    private TypePlan(Type type)
    {
        Type = type;
        hasConstructor = type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, []) != null;
        // Made only when first asked for, as it runs the type's own constructor. The one instance
        // is shared by all who compare with it, so it must not be changed.
        fresh = new(New);
        var slots = new List<FieldSlot>();
        var hidden = false;
        var isRecord = type.GetMethod("<Clone>$") != null;
        for (var t = type; t != null && t != typeof(Component) && t != typeof(object); t = t.BaseType)
        {
            // The walk ends at the first base that is not own content; its fields do not travel,
            // which counts as something hidden.
            if (!ContentTypes.IsOwn(t)) { hidden = true; break; }
            var own = new List<FieldSlot>();
            foreach (var field in t.GetFields(FieldSlot.Every))
            {
                var state = StateOf(field, isRecord);
                // A carried field whose type has no form falls through to the next branch and
                // counts as hidden too; only a field marked NotScene can be missing without that
                // effect.
                if (state == State.Carried && FieldSlot.Of(field) is { } slot) own.Add(slot);
                else if (state != State.LeftOut) hidden = true;
            }
            slots.InsertRange(0, own);
        }
        Fields = [.. slots];
        // Records and serializable classes qualify even with hidden fields. Others need a
        // parameterless constructor and nothing hidden: a single unmarked private field rules them
        // out.
        IsData = type is { IsClass: true, IsAbstract: false } && ContentTypes.IsOwn(type) && !IsEntityOrAsset(type) &&
            (isRecord || type.IsDefined(typeof(SerializableAttribute), false) || !hidden && hasConstructor);
    }

    private enum State { Carried, Hidden, LeftOut }

    public Type Type { get; }
    public FieldSlot[] Fields { get; }

    /// <summary>A plain object that is copied and saved as a whole.</summary>
    public bool IsData { get; }

    /// <summary>One that nobody has touched, to compare with.</summary>
    public object Fresh => fresh.Value;

    public static TypePlan Of(Type type) => known.GetOrAdd(type, static t => new TypePlan(t));

    /// <summary>
    /// Without a parameterless constructor, as in many records, no constructor or field initializer
    /// runs, and fields start zeroed.
    /// </summary>
    public object New() => hasConstructor ? Activator.CreateInstance(Type, nonPublic: true)! : RuntimeHelpers.GetUninitializedObject(Type);

    public void Copy(object from, object to, TreeCopy copy)
    {
        foreach (var f in Fields)
        {
            var value = f.Get(from);
            // A value that is not carried leaves in place what the target's constructor put there.
            if (f.Form.Carries(value)) f.Set(to, f.Form.CopyBoxed(value, f.Get(to), copy));
        }
    }

    private static bool IsEntityOrAsset(Type type) =>
        type.IsAssignableTo(typeof(Entity)) || type.IsAssignableTo(typeof(Asset)) || type.IsAssignableTo(typeof(Delegate)) || type == typeof(Transform) || type == typeof(Scene);

    /// <summary>
    /// NotScene wins over everything else. For a backing field the property name is cut from
    /// between the brackets, so "&lt;Speed&gt;k__BackingField" leads to Speed.
    /// </summary>
    private static State StateOf(FieldInfo field, bool isRecord)
    {
        if (field.IsDefined(typeof(NotSceneAttribute))) return State.LeftOut;
        if (field.IsPublic || field.IsDefined(typeof(SceneAttribute))) return State.Carried;
        // The compiler keeps an automatic property in a field named "<Name>k__BackingField".
        if (field.Name[0] != '<' || field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], FieldSlot.Every) is not { } property) return State.Hidden;
        // In a record a public getter is enough, so properties without a setter travel as well.
        var isPublic = property.GetMethod is { IsPublic: true } && (isRecord || property.SetMethod is { IsPublic: true });
        return isPublic ? State.Carried : State.Hidden;
    }
}
