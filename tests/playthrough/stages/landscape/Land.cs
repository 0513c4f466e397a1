/*
 * Describes the land as pure functions of x and z. Nothing is stored, so ground, road, trees and
 * houses can each ask for a point in any order and still fit together. RoadX and RoadY give the
 * road's course, Height lays the hills around it, and Normal and Color derive from that height.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Stages.Landscape;

/// <summary>The lie of the land: hills, and a road that winds through them along z.</summary>
internal static class Land
{
    public const float Cell = 300;

    /// <summary>Half the width of the asphalt.</summary>
    public const float RoadHalf = 4.5f;

    /// <summary>Middle of the right lane, from the middle of the road.</summary>
    public const float Lane = 2.2f;

    /// <summary>Between these z the road is driven on.</summary>
    public const float Start = -280, End = 880;

    /// <summary>
    /// The last term brings the road to x = 0 at z = 0, where 22 * sin(1) is about 18.5.
    /// </summary>
    public static float RoadX(float z) => 38 * MathF.Sin(z / 150) + 22 * MathF.Sin(z / 83 + 1) - 18.5f;

    public static float RoadY(float z) => 7 * MathF.Sin(z / 190 + 0.4f) + 2.5f * MathF.Sin(z / 71);

    /// <summary>A point beside the road: metres to the right of its middle.</summary>
    public static Vector3 Beside(float z, float right)
    {
        // The slope is taken over 2 m. With 0.75 the length is 1.25, so 5 m to the right means 4 m
        // in x and -3 m in z.
        var slope = (RoadX(z + 1) - RoadX(z - 1)) / 2;
        var length = MathF.Sqrt(1 + slope * slope);
        return new Vector3(RoadX(z) + right / length, RoadY(z), z - right * slope / length);
    }

    public static Vector3 Along(float z) => Vector3.Normalize(Beside(z + 4, 0) - Beside(z - 4, 0));

    /// <summary>
    /// An estimate from the road's slope at the same z, exact only where the road is straight.
    /// </summary>
    public static float FromRoad(float x, float z)
    {
        var slope = (RoadX(z + 1) - RoadX(z - 1)) / 2;
        return MathF.Abs(x - RoadX(z)) / MathF.Sqrt(1 + slope * slope);
    }

    public static float Height(float x, float z)
    {
        float d = FromRoad(x, z), road = RoadY(z);
        var hill = road * 0.6f + (Wave(x / 70, z / 70) - 0.35f) * 14 + (Wave(x / 28 + 9, z / 28) - 0.5f) * 3
            + Step(60, 420, d) * (Wave(x / 190 + 3, z / 190 + 5) * 120 + Wave(x / 60, z / 60 + 9) * 16 - 14);
        // At 13 m from the road the ground lies 0.55 below it, at 75 m it is all hill.
        return road - 0.55f + (hill - road + 0.55f) * Step(13, 75, d);
    }

    public static Vector3 Normal(float x, float z) =>
        Vector3.Normalize(new(Height(x - 2, z) - Height(x + 2, z), 4, Height(x, z - 2) - Height(x, z + 2)));

    public static Rgba Color(float x, float z)
    {
        // The bounds run downwards, so rock grows as the normal tips away from upright.
        float steep = Step(0.90f, 0.76f, Normal(x, z).Y), d = FromRoad(x, z);
        var color = Rgba.Lerp(Rgba.Hex("#6f9544"), Rgba.Hex("#a3a458"), Step(0.42f, 0.85f, Wave(x / 45, z / 45)));
        color = Rgba.Lerp(color, Rgba.Hex("#557f3b"), Step(0.5f, 0.8f, Wave(x / 90 + 7, z / 90)));
        color = Rgba.Lerp(color, Rgba.Hex("#8d877b"), steep);
        return Rgba.Lerp(Rgba.Hex("#a39877"), color, Step(6, 11, d + 3 * Wave(x / 5, z / 5))) with { A = 0 };
    }

    /// <summary>
    /// Smooth noise from 0 to 1, blended from four lattice corners. Floor keeps the cells even
    /// below zero, where a bare cast would round towards it.
    /// </summary>
    public static float Wave(float x, float z)
    {
        int i = (int)MathF.Floor(x), j = (int)MathF.Floor(z);
        float u = x - i, v = z - j;
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        return (Dice(i, j) * (1 - u) + Dice(i + 1, j) * u) * (1 - v) + (Dice(i, j + 1) * (1 - u) + Dice(i + 1, j + 1) * u) * v;
    }

    public static float Step(float a, float b, float x)
    {
        x = Num.InverseLerp(a, b, x);
        return x * x * (3 - 2 * x);
    }

    /// <summary>
    /// A hash instead of a generator: the same corner gives the same value in every cell. The
    /// products are meant to wrap around.
    /// </summary>
    private static float Dice(int x, int z)
    {
        var h = (uint)(x * 374761393 + z * 668265263);
        h = (h ^ h >> 13) * 1274126177;
        return ((h ^ h >> 16) & 0xffff) / 65535f;
    }
}
