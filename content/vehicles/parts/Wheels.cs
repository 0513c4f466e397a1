/*
 * Draws tyres, dishes and hubs into a mesh builder, with fewer sides and details at lower grades.
 * Front and Rear put Tyre and Dish together from one outer face at x = -0.16, while Car draws a
 * smaller wheel by itself. A dish is a list of stations, depth inwards from the outer face and
 * radius, running from rim to hub; DepthAt reads that list to lay holes and bolts on the curved
 * surface.
 */
using System.Numerics;

namespace Haulvane.Content.Vehicles;

/// <summary>
/// Steel has ten holes and the rim colour, the others are chrome. Turbine is the default case in
/// Dish, with twelve slanted holes.
/// </summary>
internal enum Disk { Steel, Spoke, Turbine }

/// <summary>Wheels of the left side: their outer face looks towards -x, their middle is the origin.</summary>
internal static class Wheels
{
    /// <summary>
    /// Only the tread and shoulders in Tyre follow this. The bead at 0.33 and the stations of the
    /// dishes are fixed numbers and have to be changed along with it.
    /// </summary>
    public const float Radius = 0.5f;

    public static void Front(MeshBuilder b, Disk disk, Grade grade)
    {
        Tyre(b, -0.16f, 0.32f, grade, true);
        // The dish bulges out to the road's side.
        Dish(b, -0.16f, [(-0.004f, 0.335f), (0.012f, 0.32f), (0.035f, 0.305f), (0.03f, 0.25f), (-0.025f, 0.16f), (-0.05f, 0.15f)], -0.05f, disk, grade);
    }

    /// <summary>Twins: the outer one has a deep dish.</summary>
    public static void Rear(MeshBuilder b, Disk disk, Grade grade)
    {
        Tyre(b, -0.16f, 0.26f, grade, true);
        // The outer tyre ends at x = 0.10, which leaves a gap of 0.05 between the twins. Little is
        // seen of this one, so it goes without grooves.
        Tyre(b, 0.15f, 0.26f, grade, false);
        Dish(b, -0.16f, [(-0.004f, 0.335f), (0.015f, 0.32f), (0.03f, 0.30f), (0.14f, 0.285f), (0.15f, 0.20f), (0.13f, 0.15f)], -0.02f, disk, grade);
    }

    /// <summary>A car's, with the outer face at x = 0.</summary>
    public static void Car(MeshBuilder b, float r, float wide, Grade grade)
    {
        var sides = grade switch { Grade.Low => 8, Grade.Medium => 14, _ => 20 };
        // Measured along -x, so -wide lies at x = wide, on the inner side. The profile starts at
        // the tread there, without an inner wall.
        b.Turned(default, -Vector3.UnitX, [(-wide, r - 0.02f), (0.02f - wide, r), (-0.03f, r), (0, r - 0.035f), (-0.005f, r * 0.66f)], sides, Tints.Rubber, false);
        b.Turned(default, -Vector3.UnitX, [(-0.004f, r * 0.68f), (0.004f, r * 0.62f), (-0.03f, r * 0.52f), (-0.015f, r * 0.24f), (0, r * 0.18f)], sides, Tints.Rim);
        if (grade != Grade.High) return;
        // Dark patches instead of real gaps: at x = 0.012 they lie just before the rim, which is
        // at x = 0.018 to 0.028 between these radii.
        var gap = Outline.Rounded(Outline.Of((-0.030f, r * 0.30f), (0.030f, r * 0.30f), (0.052f, r * 0.49f), (-0.052f, r * 0.49f)), 0.015f, 1);
        for (var i = 0; i < 5; i++)
            using (b.At(Matrix4x4.CreateRotationX(i * MathF.Tau / 5)))
                b.Plate(gap, 0, 0, Tints.Shade, (p, h) => new(0.012f - h, p.Y, p.X));
    }

    /// <summary>Ribs around it, and blocks on its shoulders.</summary>
    private static void Tyre(MeshBuilder b, float outside, float width, Grade grade, bool seen)
    {
        // Above Low the number must be even, or two blocks of the same colour would meet where the
        // ring closes.
        int sides = grade switch { Grade.Low => 14, Grade.Medium => 18, _ => 26 };
        const float r = Radius, bead = 0.33f;
        float inside = outside + width;
        if (grade == Grade.Low)
        {
            b.Turned(default, Vector3.UnitX, [(outside, bead), (outside, r - 0.03f), (outside + 0.03f, r), (inside - 0.03f, r), (inside, r - 0.03f), (inside, bead)], sides, Tints.Rubber, false);
            return;
        }
        // The flank stops at r - 0.035 and the tread starts at r - 0.006. The ring between them is
        // left open for the blocks of the loop below, so these points must change together.
        List<(float, float)> flank = [(outside + 0.01f, bead), (outside - 0.012f, 0.40f), (outside, r - 0.035f)];
        List<(float, float)> tread = [(outside + 0.022f, r - 0.006f)];
        if (grade == Grade.High && seen)
            foreach (var at in new[] { 0.34f, 0.66f })
                tread.AddRange([(outside + width * at - 0.012f, r), (outside + width * at - 0.008f, r - 0.014f), (outside + width * at + 0.008f, r - 0.014f), (outside + width * at + 0.012f, r)]);
        tread.AddRange([(inside - 0.022f, r - 0.006f), (inside, r - 0.035f), (inside, 0.36f)]);
        b.Turned(default, Vector3.UnitX, [.. flank], sides, Tints.Rubber, false);
        b.Turned(default, Vector3.UnitX, [.. tread], sides, Tints.Rubber, false);
        for (var i = 0; i < sides; i++)
        {
            // Every second block stands out a little, which breaks the tyre's outline.
            var high = i % 2 == 0 && grade == Grade.High ? 0.012f : 0;
            // One segment of the shoulder, turned by its own share of the circle. On a front wheel
            // a raised block runs from x = -0.167, radius 0.465, to x = -0.138, radius 0.499.
            b.Turned(default, Vector3.UnitX, [(outside - high * 0.6f, r - 0.035f), (outside + 0.022f, r - 0.006f + high * 0.4f)], 1, i % 2 == 0 ? Tints.Rubber : Tints.Shade, false, i * 360f / sides, 360f / sides);
        }
    }

    private static void Dish(MeshBuilder b, float outside, (float Depth, float Radius)[] stations, float hub, Disk disk, Grade grade)
    {
        var sides = grade switch { Grade.Low => 10, Grade.Medium => 14, _ => 24 };
        var color = disk == Disk.Steel ? Tints.Rim : Tints.Chrome;
        // The list is reversed to run from hub to rim, which makes the surface look outwards, to
        // -x.
        b.Turned(default, Vector3.UnitX, [.. stations.Select(s => (outside + s.Depth, s.Radius)).Reverse()], sides, color, false);
        // Turned along -x, so depths change their sign: the hub starts at the last station and
        // comes out to 0.02 beyond its given depth.
        b.Turned(new(outside, 0, 0), -Vector3.UnitX, [(-stations[^1].Depth, stations[^1].Radius), (-hub, 0.125f), (-hub + 0.02f, 0.10f)], Math.Max(8, sides / 2), Tints.Steel);

        var isPlain = grade == Grade.Low;
        var steps = isPlain ? 0 : 2;
        var (count, hole) = disk switch
        {
            Disk.Steel => (10, Outline.Rounded(Outline.Of((-0.020f, 0.198f), (0.020f, 0.198f), (0.020f, 0.250f), (-0.020f, 0.250f)), 0.018f, steps)),
            Disk.Spoke => (6, Outline.Rounded(Outline.Of((-0.038f, 0.195f), (0.038f, 0.195f), (0.088f, 0.298f), (-0.088f, 0.298f)), 0.018f, steps)),
            _ => (12, Outline.Of((-0.020f, 0.19f), (0.004f, 0.19f), (0.066f, 0.296f), (0.020f, 0.300f))),
        };
        // A dish of few sides is flat for a shorter way, and needs no cuts there.
        if (isPlain) hole = [.. hole.Select(p => p with { Y = Math.Clamp(p.Y, 0.205f, 0.265f) })];
        for (var i = 0; i < count; i++)
        {
            // The outline's Y is the distance from the axle and its X goes across. The patch lies
            // 0.003 before the dish and is cut at the stations' radii, where the dish bends, so
            // that it bends along.
            using (b.At(Matrix4x4.CreateRotationX(i * MathF.Tau / count)))
                b.Plate(hole, 0.001f, 0, Tints.Shade, (p, h) => new(outside + DepthAt(stations, p.Y) - h - 0.003f, p.Y, p.X), level: isPlain ? null : [.. stations.Select(s => s.Radius)]);
        }
        if (isPlain) return;
        // Half a step puts the bolts between the ten holes of a steel disk. Their feet sink 0.01
        // into the dish.
        for (var i = 0; i < 10; i++)
            using (b.At(Matrix4x4.CreateRotationX((i + 0.5f) * MathF.Tau / 10)))
                b.Turned(new(outside + DepthAt(stations, 0.165f) + 0.01f, 0.165f, 0), -Vector3.UnitX, [(0, 0.016f), (0.035f, 0.014f)], grade == Grade.High ? 6 : 4, disk == Disk.Steel ? Tints.Steel : Tints.Chrome);
    }

    /// <summary>
    /// Needs radii that fall from station to station, as equal ones would divide by zero. On a
    /// front wheel 0.165 lies between 0.25 and 0.16, which gives a depth of about -0.022. Outside
    /// the list the nearest end counts.
    /// </summary>
    private static float DepthAt((float Depth, float Radius)[] stations, float radius)
    {
        for (var i = 1; i < stations.Length; i++)
            if (radius >= stations[i].Radius) return float.Lerp(stations[i].Depth, stations[i - 1].Depth, Math.Clamp((radius - stations[i].Radius) / (stations[i - 1].Radius - stations[i].Radius), 0, 1));
        return stations[^1].Depth;
    }
}
