/*
 * Answers rays, sphere casts and box overlaps by settling pending moves, searching the trees and
 * keeping what IsWanted lets through. Ray narrows one nearest hit from tree to tree, while the
 * others gather candidates by bounding box and then test each shape exactly. The current layers
 * and rider lie in static fields for the filter to read, so two questions must not run at once.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Haulvane.Engine;

/// <summary>Rays, casts and overlaps over all three trees.</summary>
internal static class Queries
{
    /// <summary>Longer than any world; the trees count badly with infinite numbers.</summary>
    private const float Longest = 1e6f;

    private static readonly DynamicTree.RayCastFilterPre wanted = IsWanted;
    private static readonly DynamicTree.RayCastFilterPost isOutside = static hit => hit.Lambda > 0;
    private static int layersNow;
    private static BodyState? riderNow;

    /// <param name="rider">This body, and those joined to it, are passed.</param>
    public static bool Ray(Vector3 origin, Vector3 direction, float length, int layers, bool triggers, BodyState? rider, out RayHit hit)
    {
        hit = default;
        var scale = direction.Length();
        // Written as negations so that NaN is refused as well as zero.
        if (!(scale > 0) || !(length > 0)) return false;
        PhysicsWorld.Settle();
        (layersNow, riderNow) = (layers, rider);
        // With a direction of length one, the tree's lambda is a distance: (0, 0, 10) becomes (0,
        // 0, 1).
        JVector from = origin, along = direction / scale;
        // Both the limit and the result. After a hit at 8 in the first tree, the next is searched
        // up to 8 only, and a hit at 5 there replaces it.
        var best = MathF.Min(length, Longest);
        IDynamicTreeProxy? nearest = null;
        JVector normal = default;
        Try(PhysicsWorld.World.DynamicTree, from, along, ref best, ref nearest, ref normal);
        Try(PhysicsWorld.Fixed, from, along, ref best, ref nearest, ref normal);
        if (triggers) Try(PhysicsWorld.Triggers, from, along, ref best, ref nearest, ref normal);
        if (nearest is not ISolid solid) return false;
        hit = new RayHit(origin + (Vector3)along * best, normal, best, solid.Collider);
        return true;
    }

    public static int SphereCast(Vector3 origin, float radius, Vector3 direction, float length, RayHit[] buffer, int layers, bool triggers)
    {
        var scale = direction.Length();
        if (!(scale > 0) || !(length > 0)) return 0;
        length = MathF.Min(length, Longest);
        // The whole sweep as one vector. Direction (0, 0, 2) and length 10 give (0, 0, 10), and a
        // share of 0.25 is then a distance of 2.5.
        var way = direction * (length / scale);
        var box = FixedMesh.SweptBox(radius, origin, way);
        var near = Near(box, layers, triggers);
        var count = 0;
        for (var i = 0; i < near.Count && count < buffer.Length; i++)
        {
            if (near[i] is not ISolid solid || !solid.SweepSphere(radius, origin, way, out var point, out var normal, out var share)) continue;
            Vector3 outwards = normal;
            // The normal is turned to point against the sweep. A full buffer ends the loop, and
            // hits beyond it are dropped.
            buffer[count++] = new RayHit(point, Vector3.Dot(outwards, way) > 0 ? -outwards : outwards, share * length, solid.Collider);
        }
        return count;
    }

    public static int OverlapBox(Vector3 center, Vector3 half, Quaternion rotation, Collider[] buffer, int layers, bool triggers)
    {
        var box = SupportPrimitives.CreateBox(half);
        var near = Near(FixedMesh.BoxOf(box, rotation, center), layers, triggers);
        var count = 0;
        for (var i = 0; i < near.Count && count < buffer.Length; i++)
            if (near[i] is ISolid solid && solid.Overlaps(box, rotation, center)) buffer[count++] = solid.Collider;
        return count;
    }

    /// <summary>
    /// Needs a form for one of the two and swaps them if b has none, at most once, as the swap
    /// requires that a has one.
    /// </summary>
    public static bool Overlap(Collider a, Pose poseA, Collider b, Pose poseB)
    {
        // One of the two may be ground or a mesh; two of them never meet in this game, and then the hull of one will do.
        if (b.FormAt(b.Transform.Scale) is not { } form) return a.FormAt(a.Transform.Scale) != null && Overlap(b, poseB, a, poseA);
        // Built for this question and put in no tree, which is why colliders that are switched off
        // can be asked about.
        if (a.MakeFixed(a.Transform.Scale) is not { } place) return false;
        place.Place(poseA);
        return place.Overlaps(form, poseB.Rotation, poseB.Position);
    }

    private static List<IDynamicTreeProxy> Near(Bounds box, int layers, bool triggers)
    {
        PhysicsWorld.Settle();
        (layersNow, riderNow) = (layers, null);
        var range = new JBoundingBox(box.Min, box.Max);
        var near = Gathered.In(PhysicsWorld.World.DynamicTree, range);
        // AddFrom adds to the list that In has just handed out, so near grows with it.
        Gathered.AddFrom(PhysicsWorld.Fixed, range);
        if (triggers) Gathered.AddFrom(PhysicsWorld.Triggers, range);
        near.RemoveAll(static x => !IsWanted(x));
        return near;
    }

    private static void Try(DynamicTree tree, in JVector from, in JVector along, ref float best, ref IDynamicTreeProxy? nearest, ref JVector normal)
    {
        if (!tree.RayCast(from, along, best, wanted, isOutside, out var proxy, out var n, out var lambda)) return;
        (best, nearest, normal) = (lambda, proxy, n);
    }

    /// <summary>
    /// The rider rules out moving solids only: its own and those of bodies joined to it. Fixed
    /// solids and triggers, even carried ones, are judged by layer alone.
    /// </summary>
    private static bool IsWanted(IDynamicTreeProxy proxy) =>
        proxy is ISolid solid && (layersNow & 1 << solid.Collider.Object.Layer) != 0 &&
        (riderNow == null || solid is not MovingSolid moving || moving.Owner != riderNow && !riderNow.IsJoinedTo(moving.Owner));
}
