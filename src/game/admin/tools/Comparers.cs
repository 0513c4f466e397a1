/*
 * Compares meshes and whole object trees by value, within a small tolerance, and logs the answer
 * for the pair set in a component's fields. ObjectComparer lists the active objects of both trees,
 * pairs them by position in the list, then pairs their components the same way and reads public
 * fields and properties by reflection. Mesh values go on to MeshComparer, whose tolerance also
 * serves for positions, angles and scales. Order counts throughout: the same children or
 * components in another order don't match.
 */
using System.Collections;
using System.Numerics;
using System.Reflection;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;

namespace Haulvane.Game.Admin;

/// <summary>Whether two models have the same shape: as many points, each close to its partner.</summary>
public sealed class MeshComparer : Component
{
    /// <summary>
    /// Held against squared distances, so the reach is its square root, about 0.032: points 0.03
    /// apart (0.0009) still match, points 0.04 apart (0.0016) don't.
    /// </summary>
    internal const float EPSILON = 0.001f;

    public Mesh? _mesh1, _mesh2;

    /// <summary>
    /// Two nulls are equal, a null and a mesh are not. The counts are compared first because Zip
    /// stops at the shorter list and would pass a mesh that only begins like the other.
    /// </summary>
    public static bool Equals(Mesh? mesh1, Mesh? mesh2) =>
        mesh1 == null || mesh2 == null ? mesh1 == mesh2 : mesh1.Vertices.Count == mesh2.Vertices.Count && mesh1.Vertices.Zip(mesh2.Vertices).All(static pair => IsNear(pair.First, pair.Second));

    public void TestEquals() => Log.Temp(Equals(_mesh1, _mesh2).ToString());

    private static bool IsNear(Vertex a, Vertex b) =>
        Vector3.DistanceSquared(a.Position, b.Position) < EPSILON && Vector3.DistanceSquared(Vertex.UnpackNormal(a.Normal), Vertex.UnpackNormal(b.Normal)) < EPSILON &&
        Vector2.DistanceSquared(a.TexCoord, b.TexCoord) < EPSILON;
}

/// <summary>Whether two objects are built alike, with all below them. Where the two themselves stand doesn't matter.</summary>
public sealed class ObjectComparer : Component
{
    /// <summary>What copies have of their own.</summary>
    private static readonly string[] own = ["mesh", "material", "materials", "name"];

    public SceneObject? _object1, _object2;

    /// <summary>
    /// Inactive objects are left out on both sides. The root pair is excused from the placement
    /// test, so its tag and layer are checked separately up front.
    /// </summary>
    public static bool Equals(SceneObject object1, SceneObject object2)
    {
        var (first, second) = (ActiveIn(object1), ActiveIn(object2));
        return IsMarkedAlike(object1, object2) && first.Length == second.Length && first.Zip(second).All(pair =>
            (pair.First == object1 || IsPlacedAlike(pair.First, pair.Second)) && pair.First.Components.Count == pair.Second.Components.Count &&
            pair.First.Components.Zip(pair.Second.Components).All(static c => IsAlike(c.First, c.Second)));
    }

    public void TestEquals() => Log.Temp(Equals(_object1!, _object2!).ToString());

    private static SceneObject[] ActiveIn(SceneObject o) => [.. o.SelfAndDescendants().Where(static x => x.Active)];

    private static bool IsMarkedAlike(SceneObject a, SceneObject b) => a.Tag == b.Tag && a.Layer == b.Layer;

    private static bool IsPlacedAlike(SceneObject a, SceneObject b)
    {
        static bool Near(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < MeshComparer.EPSILON;
        return IsMarkedAlike(a, b) && Near(a.Transform.LocalPosition, b.Transform.LocalPosition) && Near(a.Transform.LocalEuler, b.Transform.LocalEuler) && Near(a.Transform.LocalScale, b.Transform.LocalScale);
    }

    private static bool IsAlike(Component a, Component b)
    {
        // A LodGroup on either side matches whatever stands opposite, without a look at type or
        // values.
        if (a is LodGroup || b is LodGroup) return true;
        // Types must be identical, so both sides have the same members to read. Properties without
        // a public setter are passed over.
        return a.GetType() == b.GetType() &&
            a.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public).All(f => IsSame(f.Name, f.GetValue(a), f.GetValue(b))) &&
            a.GetType().GetProperties().Where(static p => p is { CanRead: true, SetMethod.IsPublic: true }).All(p => IsSame(p.Name, p.GetValue(a), p.GetValue(b)));
    }

    /// <summary>
    /// Names in the list above pass unread. A Transform is judged by placement, tag and layer,
    /// since a copy refers to its own children and not to the same instances. A string is also a
    /// sequence, so it is kept out of that case and goes to Equals.
    /// </summary>
    private static bool IsSame(string name, object? a, object? b) => own.Contains(name, StringComparer.OrdinalIgnoreCase) || a switch
    {
        null => true,
        Transform t => b is Transform other && IsPlacedAlike(t.Object, other.Object),
        Mesh mesh => MeshComparer.Equals(mesh, b as Mesh),
        IEnumerable list and not string => b is IEnumerable other && list.Cast<object?>().SequenceEqual(other.Cast<object?>()),
        _ => a.Equals(b),
    };
}
