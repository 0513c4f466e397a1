using System.Numerics;

namespace Haulvane.Engine;

public readonly record struct RayHit(Vector3 Point, Vector3 Normal, float Distance, Collider Collider)
{
    public SceneObject Object => Collider.Object;
    public Body? Body => Collider.Body;
}

public readonly record struct ContactPoint(Vector3 Point, Vector3 Normal, Collider Own, Collider Other);

/// <summary>
/// A touch, seen from one side: the velocity is the other's minus one's own before the solver ran, and normals point to oneself,
/// so that a head-on hit gives a positive product. Valid during the callback only.
/// </summary>
public sealed class Contact
{
    public Collider Other { get; internal set; } = null!;
    public SceneObject OtherObject => Other.Object;
    public Body? OtherBody { get; internal set; }
    public Vector3 RelativeVelocity { get; internal set; }
    public IReadOnlyList<ContactPoint> Points => PointList;
    internal List<ContactPoint> PointList { get; } = [];
}

/// <summary>Questions to the world. They see colliders made, moved, loaded or removed in this very moment, at time scale 0 too.</summary>
public static class Physics
{
    /// <summary>Nearest hit, or null. Triangles that face away are passed; so is what holds or touches the start.</summary>
    public static RayHit? Ray(Vector3 origin, Vector3 direction, float length = float.MaxValue, int layers = Layers.Everything, bool triggers = true) =>
        Queries.Ray(origin, direction, length, layers, triggers, null, out var hit) ? hit : null;

    public static RayHit? Line(Vector3 a, Vector3 b, int layers = Layers.Everything, bool triggers = true) =>
        Ray(a, b - a, (b - a).Length(), layers, triggers);

    /// <summary>All hits into the buffer, in any order; answers how many.</summary>
    public static int SphereCast(Vector3 origin, float radius, Vector3 direction, float length, RayHit[] buffer, int layers = Layers.Everything, bool triggers = true) =>
        Queries.SphereCast(origin, radius, direction, length, buffer, layers, triggers);

    /// <summary>Colliders that touch an upright or turned box; answers how many.</summary>
    public static int OverlapBox(Vector3 center, Vector3 halfExtents, Quaternion rotation, Collider[] buffer, int layers = Layers.Everything, bool triggers = true) =>
        Queries.OverlapBox(center, halfExtents, rotation, buffer, layers, triggers);

    /// <summary>Whether two shapes meet when posed so; also for shapes that are switched off.</summary>
    public static bool Overlap(Collider a, Pose poseA, Collider b, Pose poseB) => Queries.Overlap(a, poseA, b, poseB);

    /// <summary>What all wheels roll on.</summary>
    public static int WheelLayers { get; set; } = Layers.Everything;

    /// <summary>Whether objects on two layers touch and trigger each other; never rules rays.</summary>
    public static void SetMeets(int layerA, int layerB, bool meets) => PhysicsWorld.SetMeets(layerA, layerB, meets);
}
