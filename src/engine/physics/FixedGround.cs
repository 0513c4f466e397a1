/*
 * Answers rays, overlaps, sphere sweeps and contacts against a square grid of heights, building
 * the two triangles of a quad only when a question reaches it. Place stores the corner and must
 * run first, since every question is taken relative to it. A ray walks the grid quad by quad in
 * local space, while the other questions use Range to turn a world box into quad indices and test
 * the triangles in world space. The heights are read in place, so a cell of any size needs no
 * other geometry.
 */
using System.Numerics;
using Jitter2;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Haulvane.Engine;

/// <summary>The ground of one cell. Neither adding it nor taking it away depends on its size.</summary>
internal sealed class FixedGround(Collider collider, float[] heights, int quads, float step, float lowest, float highest) : FixedSolid(collider)
{
    /// <summary>
    /// Two ids for each quad, handed out in Touch as firstId + 2 * (j * quads + i) and the one
    /// after it. A triangle so keeps its id from step to step, and contacts can be matched again.
    /// </summary>
    private readonly ulong firstId = World.RequestId(2 * quads * quads).min;
    private Vector3 corner;

    public override void Place(Pose pose)
    {
        // Only the position counts; a rotation in the pose is ignored.
        corner = pose.Position;
        var length = quads * step;
        // The margins give level ground a box with some thickness. RayCast clips to the same
        // heights, so change both together.
        WorldBoundingBox = new JBoundingBox(corner + new Vector3(0, lowest - 0.5f, 0), corner + new Vector3(length, highest + 0.1f, length));
    }

    public override bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        (normal, lambda) = (default, 0);
        Vector3 from = (Vector3)origin - corner, way = direction;
        // Enter and leave are in units of the ray's direction, like lambda. Enter starts at 0, so
        // nothing behind the origin counts.
        float enter = 0, leave = float.MaxValue, length = quads * step;
        if (!Clip(from.X, way.X, 0, length, ref enter, ref leave) || !Clip(from.Z, way.Z, 0, length, ref enter, ref leave) ||
            !Clip(from.Y, way.Y, lowest - 0.5f, highest + 0.1f, ref enter, ref leave)) return false;

        // Walks from quad to quad along the ray; all numbers count in quads.
        float px = (from.X + way.X * enter) / step, pz = (from.Z + way.Z * enter) / step, vx = way.X / step, vz = way.Z / step;
        // The clamp catches a ray that enters exactly on the far edge, where px equals quads and
        // would index past the last quad.
        int i = Math.Clamp((int)px, 0, quads - 1), j = Math.Clamp((int)pz, 0, quads - 1), di = Math.Sign(vx), dj = Math.Sign(vz);
        // NextX is where along the ray the next grid line in x is crossed, stepX the distance
        // between two such lines. With step 2, from.X 1 and way.X 4, px is 0.5 and vx is 2, so
        // nextX is 0.25 and stepX 0.5.
        float nextX = di == 0 ? float.MaxValue : enter + ((di > 0 ? i + 1 : i) - px) / vx, stepX = di == 0 ? 0 : MathF.Abs(1 / vx);
        float nextZ = dj == 0 ? float.MaxValue : enter + ((dj > 0 ? j + 1 : j) - pz) / vz, stepZ = dj == 0 ? 0 : MathF.Abs(1 / vz);
        while (true)
        {
            // Quads come in the order in which the ray meets them, so the first hit ends the walk;
            // only the two triangles of one quad need comparing.
            Get(i, j, out var first, out var second);
            bool a = first.RayCast(from, way, out var s), b = second.RayCast(from, way, out var t);
            if (a || b)
            {
                var nearer = a && (!b || s <= t);
                (normal, lambda) = nearer ? (first.Normal, s) : (second.Normal, t);
                return true;
            }
            // Goes over whichever grid line comes first, and gives up when that lies beyond the
            // clipped stretch. A ray straight down has both at MaxValue and ends after one quad.
            if (nextX < nextZ) { if (nextX > leave) return false; i += di; nextX += stepX; }
            else { if (nextZ > leave) return false; j += dj; nextZ += stepZ; }
            if (i < 0 || j < 0 || i >= quads || j >= quads) return false;
        }
    }

    public override bool Overlaps<T>(in T form, in JQuaternion turn, in JVector place)
    {
        var box = FixedMesh.BoxOf(form, turn, place);
        Range(box.Min, box.Max, out var i0, out var i1, out var j0, out var j1);
        for (var j = j0; j <= j1; j++)
            for (var i = i0; i <= i1; i++)
            {
                GetInWorld(i, j, out var first, out var second);
                if (NarrowPhase.Overlap(first, form, turn, place) || NarrowPhase.Overlap(second, form, turn, place)) return true;
            }
        return false;
    }

    public override bool SweepSphere(float radius, in JVector from, in JVector way, out JVector point, out JVector normal, out float share)
    {
        (point, normal, share) = (default, default, 2);
        // The start value 2 for share lies beyond the whole way, so without a hit the final test
        // against 1 fails.
        var box = FixedMesh.SweptBox(radius, from, way);
        Range(box.Min, box.Max, out var i0, out var i1, out var j0, out var j1);
        for (var j = j0; j <= j1; j++)
            for (var i = i0; i <= i1; i++)
            {
                GetInWorld(i, j, out var first, out var second);
                if (first.SweepSphere(radius, from, way, out var p, out var n, out var s) && s < share) (point, normal, share) = (p, n, s);
                if (second.SweepSphere(radius, from, way, out p, out n, out s) && s < share) (point, normal, share) = (p, n, s);
            }
        return share <= 1;
    }

    public override void Touch(World world, MovingSolid other)
    {
        Vector3 min = other.WorldBoundingBox.Min, max = other.WorldBoundingBox.Max;
        Range(min, max, out var i0, out var i1, out var j0, out var j1);
        for (var j = j0; j <= j1; j++)
            for (var i = i0; i <= i1; i++)
            {
                // No point of a quad lies above its highest corner, so a quad wholly below the
                // other's box is skipped before its triangles are built.
                if (HighestOf(i, j) + corner.Y < min.Y) continue;
                GetInWorld(i, j, out var first, out var second);
                var id = firstId + (ulong)(2 * (j * quads + i));
                first.Touch(world, this, id, 0, other);
                second.Touch(world, this, id + 1, 0, other);
            }
    }

    private void Range(Vector3 min, Vector3 max, out int i0, out int i1, out int j0, out int j1)
    {
        // Clamping means that a box beside the ground still yields border quads; the triangle
        // tests then decide. With step 2 and corner 10, an x of 15 gives 2.5, thus quad 2.
        i0 = Math.Clamp((int)((min.X - corner.X) / step), 0, quads - 1);
        i1 = Math.Clamp((int)((max.X - corner.X) / step), 0, quads - 1);
        j0 = Math.Clamp((int)((min.Z - corner.Z) / step), 0, quads - 1);
        j1 = Math.Clamp((int)((max.Z - corner.Z) / step), 0, quads - 1);
    }

    private float HighestOf(int i, int j)
    {
        var at = j * (quads + 1) + i;
        return MathF.Max(MathF.Max(heights[at], heights[at + 1]), MathF.Max(heights[at + quads + 1], heights[at + quads + 2]));
    }

    private void Get(int i, int j, out Triangle first, out Triangle second)
    {
        // A row holds quads + 1 heights, so adding quads + 1 goes one step along z.
        var at = j * (quads + 1) + i;
        float x = i * step, z = j * step;
        var right = new Vector3(x + step, heights[at + 1], z);
        var ahead = new Vector3(x, heights[at + quads + 1], z + step);
        // Both triangles list their corners so that (B - A) x (C - A) points up. Swapping two
        // corners would turn the normal over.
        first = new Triangle(new Vector3(x, heights[at], z), ahead, right);
        second = new Triangle(right, ahead, new Vector3(x + step, heights[at + quads + 2], z + step));
    }

    private void GetInWorld(int i, int j, out Triangle first, out Triangle second)
    {
        Get(i, j, out first, out second);
        first = new Triangle(first.A + corner, first.B + corner, first.C + corner);
        second = new Triangle(second.A + corner, second.B + corner, second.C + corner);
    }

    private static bool Clip(float from, float along, float low, float high, ref float enter, ref float leave)
    {
        // A ray parallel to the slab never crosses its faces, so it passes only if it starts
        // between them; this also avoids dividing by almost zero.
        if (MathF.Abs(along) < 1e-9f) return from >= low && from <= high;
        float near = (low - from) / along, far = (high - from) / along;
        // From -2, moving 4, against 0 to 10 gives near 0.5 and far 3. Min and Max put the two in
        // order for a ray that runs backwards.
        enter = MathF.Max(enter, MathF.Min(near, far));
        leave = MathF.Min(leave, MathF.Max(near, far));
        return enter <= leave;
    }
}
