/*
 * Answers the physics questions for a triangle mesh that stays in its own space inside a
 * TriangleTree. Place stores the turn and position and has to run first. Rays are carried into
 * mesh space, while for the rest Find collects candidate triangles, which are then turned into
 * world space and tested exactly. BoxOf and SweptBox serve FixedGround too.
 */
using System.Numerics;
using Jitter2;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Haulvane.Engine;

/// <summary>Houses, bridges, tunnels: triangles at a fixed place.</summary>
internal sealed class FixedMesh(Collider collider, TriangleTree tree) : FixedSolid(collider)
{
    /// <summary>
    /// Shared by all meshes and overwritten by each Find. Another Find inside a loop over it would
    /// clear the list being read.
    /// </summary>
    private static readonly List<int> found = [];
    /// <summary>
    /// One id per triangle, by its index in the tree; at least one is asked for even when the tree
    /// is empty.
    /// </summary>
    private readonly ulong firstId = World.RequestId(Math.Max(1, tree.Count)).min;
    private Quaternion turn;
    private Vector3 place;

    public override void Place(Pose pose)
    {
        (place, turn) = (pose.Position, pose.Rotation);
        // Turned about the origin first, then shifted by the place, as the matrix holds no
        // translation.
        var box = tree.Bounds.Transformed(Matrix4x4.CreateFromQuaternion(turn));
        WorldBoundingBox = new JBoundingBox(box.Min + place, box.Max + place);
    }

    public override bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        var back = Quaternion.Conjugate(turn);
        // The way into mesh space has no scale, so lambda holds in both spaces and only the normal
        // must be turned back.
        var hit = tree.RayCast(Vector3.Transform(origin - place, back), Vector3.Transform(direction, back), out var local, out lambda);
        normal = Vector3.Transform(local, turn);
        return hit;
    }

    public override bool Overlaps<T>(in T form, in JQuaternion formTurn, in JVector formPlace)
    {
        Find(BoxOf(form, formTurn, formPlace));
        foreach (var i in found)
            if (NarrowPhase.Overlap(tree[i].Turned(turn, place), form, formTurn, formPlace)) return true;
        return false;
    }

    public override bool SweepSphere(float radius, in JVector from, in JVector way, out JVector point, out JVector normal, out float share)
    {
        (point, normal, share) = (default, default, 2);
        Find(SweptBox(radius, from, way));
        foreach (var i in found)
            if (tree[i].Turned(turn, place).SweepSphere(radius, from, way, out var p, out var n, out var s) && s < share) (point, normal, share) = (p, n, s);
        return share <= 1;
    }

    public override void Touch(World world, MovingSolid other)
    {
        Find(Bounds.FromMinMax(other.WorldBoundingBox.Min, other.WorldBoundingBox.Max));
        foreach (var i in found) tree[i].Turned(turn, place).Touch(world, this, firstId + (ulong)i, tree.OpenEdgesOf(i), other);
    }

    internal static Bounds BoxOf<T>(in T form, in JQuaternion turn, in JVector place) where T : ISupportMappable
    {
        Jitter2.Collision.Shapes.ShapeHelper.CalculateBoundingBox(form, turn, place, out var box);
        return Bounds.FromMinMax(box.Min, box.Max);
    }

    /// <summary>
    /// Encloses the sphere at both ends of its way: radius 0.5 moving 2 along x from 0 spans -0.5
    /// to 2.5.
    /// </summary>
    internal static Bounds SweptBox(float radius, Vector3 from, Vector3 way) =>
        Bounds.FromMinMax(Vector3.Min(from, from + way) - new Vector3(radius), Vector3.Max(from, from + way) + new Vector3(radius));

    private void Find(Bounds box)
    {
        found.Clear();
        var back = Quaternion.Conjugate(turn);
        // The box is turned into mesh space and boxed again, so it may grow: half extents of 1 at
        // 45 degrees about y become about 1.41 in x and z. Hence found may hold triangles that do
        // not touch.
        var local = new Bounds(Vector3.Transform(box.Center - place, back), new Bounds(default, box.Extents).Transformed(Matrix4x4.CreateFromQuaternion(back)).Extents);
        tree.Find(local.Min, local.Max, found);
    }
}
