/*
 * Builds the bars that can be bolted before a bumper or on a roof, a different shape for each
 * name. Draw picks the builder by name; that one lays tubes and boxes into the metal mesh and lamp
 * glass into the other, then answers points just before the lamps of the right half. Round lamps
 * come from Lamps, which spreads them about a middle, while LightStrip sets out its own row.
 * Nothing is kept between calls.
 */
using System.Numerics;

namespace Haulvane.Content.Vehicles;

/// <summary>Bars before the bumper and on the roof, each with its lamps. Their origin is where they are bolted on.</summary>
internal static class StylingShapes
{
    /// <summary>
    /// Draw switches on these names. "Canyon" has no case there but comes from the default, so a
    /// name added here without a case would get Canyon's bar.
    /// </summary>
    public static readonly string[] Bullbars = ["Alpine", "Ibex", "Prairie", "Bison"], Roofs = ["Valley", "Summit", "Mesa", "Canyon"];

    /// <summary>Draws into metal and glasses; answers where the lamps are, of the right side.</summary>
    public static Vector3[] Draw(string name, MeshBuilder metal, MeshBuilder glass) => name switch
    {
        "Alpine" => LowBar(metal, glass, 0.030f, 2),
        "Ibex" => HighBar(metal, glass, 0.032f, 0.92f, 2),
        "Prairie" => LowBar(metal, glass, 0.045f, 3),
        "Bison" => HighBar(metal, glass, 0.048f, 1.02f, 3),
        "Valley" => RoofBar(metal, glass, 4, 0.095f, false),
        "Summit" => RoofBar(metal, glass, 6, 0.10f, true),
        "Mesa" => LightStrip(metal, glass),
        _ => RoofBar(metal, glass, 5, 0.11f, true),
    };

    private static Vector3[] LowBar(MeshBuilder b, MeshBuilder glass, float thick, int lamps)
    {
        b.Pipe(thick, 10, Tints.Chrome, new(-1.12f, -0.20f, -0.06f), new(-1.02f, -0.20f, 0.12f), new(1.02f, -0.20f, 0.12f), new(1.12f, -0.20f, -0.06f));
        b.Pipe(thick, 10, Tints.Chrome, new(-0.62f, -0.20f, 0.12f), new(-0.56f, 0.10f, 0.13f), new(0.56f, 0.10f, 0.13f), new(0.62f, -0.20f, 0.12f));
        b.BothSides(_ => b.Box(new(0.48f, -0.20f, 0.02f), new(0.07f, 0.10f, 0.2f), Tints.Plastic, 0.01f));
        return Lamps(b, glass, lamps, 0.30f, new(0, 0.0f, 0.21f), 0.085f);
    }

    private static Vector3[] HighBar(MeshBuilder b, MeshBuilder glass, float thick, float high, int lamps)
    {
        b.Pipe(thick, 10, Tints.Chrome, new(-1.14f, -0.22f, -0.08f), new(-1.05f, -0.22f, 0.14f), new(1.05f, -0.22f, 0.14f), new(1.14f, -0.22f, -0.08f));
        b.Pipe(thick, 10, Tints.Chrome, new(-0.78f, -0.22f, 0.14f), new(-0.74f, high - 0.12f, 0.12f), new(-0.64f, high, 0.10f), new(0.64f, high, 0.10f), new(0.74f, high - 0.12f, 0.12f), new(0.78f, -0.22f, 0.14f));
        // Rungs at a quarter, half and three quarters of the height: with high = 0.92 they lie at
        // y = 0.065, 0.35 and 0.635.
        foreach (var share in new[] { 0.25f, 0.5f, 0.75f }) b.Pipe(thick * 0.7f, 8, Tints.Chrome, new(-0.76f, float.Lerp(-0.22f, high, share), 0.13f), new(0.76f, float.Lerp(-0.22f, high, share), 0.13f));
        b.BothSides(_ =>
        {
            b.Pipe(thick * 0.7f, 8, Tints.Chrome, new(0.30f, -0.22f, 0.135f), new(0.30f, high, 0.10f));
            b.Box(new(0.50f, -0.22f, 0.02f), new(0.08f, 0.12f, 0.24f), Tints.Plastic, 0.01f);
        });
        // A lamp reaches 0.10 behind its place, so z = 0.23 sets its back at 0.13, on the rungs.
        // Its height of 0.38 * high is close to the middle rung.
        return Lamps(b, glass, lamps, 0.34f, new(0, high * 0.38f, 0.23f), 0.10f);
    }

    private static Vector3[] RoofBar(MeshBuilder b, MeshBuilder glass, int lamps, float r, bool horns)
    {
        const float high = 0.16f;
        b.Pipe(0.028f, 10, Tints.Chrome, new(-0.94f, -0.12f, -0.05f), new(-0.90f, high - 0.08f, 0), new(-0.82f, high, 0), new(0.82f, high, 0), new(0.90f, high - 0.08f, 0), new(0.94f, -0.12f, -0.05f));
        b.BothSides(_ => b.Pipe(0.018f, 6, Tints.Chrome, new(0.62f, high, 0), new(0.62f, -0.06f, -0.28f)));
        if (horns)
            b.BothSides(_ => b.Turned(new(0.28f, 0.05f, -0.45f), Vector3.UnitZ, [(-0.1f, 0.035f), (0.35f, 0.03f), (0.50f, 0.045f), (0.58f, 0.085f), (0.57f, 0.06f)], 14, Tints.Chrome, false));
        // The outer lamps stay at x = -0.78 and 0.78 whatever their number: four stand 0.52 apart,
        // six 0.312. It takes two lamps or more, as one would divide by zero.
        return Lamps(b, glass, lamps, 1.56f / (lamps - 1), new(0, high + r + 0.02f, 0.02f), r);
    }

    private static Vector3[] LightStrip(MeshBuilder b, MeshBuilder glass)
    {
        b.Box(new(0, 0.08f, 0), new(1.80f, 0.13f, 0.16f), Tints.Plastic, 0.03f);
        b.BothSides(_ => b.Box(new(0.7f, -0.03f, -0.03f), new(0.08f, 0.16f, 0.10f), Tints.Steel, 0.01f));
        for (var i = 0; i < 14; i++) glass.Box(new((i - 6.5f) * 0.122f, 0.08f, 0.08f), new(0.10f, 0.08f, 0.03f), Tints.WhiteLamp, 0.012f);
        // Two points stand for the seven glasses of the right half.
        return [new(0.3f, 0.08f, 0.14f), new(0.75f, 0.08f, 0.14f)];
    }

    private static Vector3[] Lamps(MeshBuilder b, MeshBuilder glass, int count, float pitch, Vector3 middle, float r)
    {
        // Centred on the middle: two lamps at a pitch of 0.30 stand at x = -0.15 and 0.15, three
        // at -0.30, 0 and 0.30.
        var places = Enumerable.Range(0, count).Select(i => middle + new Vector3((i - (count - 1) / 2f) * pitch, 0, 0)).ToArray();
        foreach (var p in places)
        {
            b.Turned(p, Vector3.UnitZ, [(-0.10f, r * 0.5f), (-0.05f, r * 0.95f), (0.015f, r + 0.008f), (0.03f, r + 0.008f), (0.03f, r - 0.01f)], 16, Tints.Chrome, false);
            b.Turned(p, Vector3.UnitZ, [(-0.10f, 0), (-0.10f, r * 0.5f)], 16, Tints.Chrome, false);
            glass.Turned(p, Vector3.UnitZ, [(0.018f, r), (0.03f, r * 0.9f), (0.045f, r * 0.5f), (0.05f, 0)], 16, Tints.WhiteLamp, false);
        }
        // A lamp at x = 0 counts as right, so three lamps give two points. The 0.08 puts a point
        // 0.03 before the tip of its glass.
        return [.. places.Where(p => p.X >= 0).Select(p => p + Vector3.UnitZ * 0.08f)];
    }
}
