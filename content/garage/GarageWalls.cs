/*
 * Builds one garage wall from a string of bays, each a window or a gate, with a pillar at every
 * seam. Wall sets a frame for the whole wall and a nested one for each bay, so Window and Gate
 * draw around x = 0 from the floor up. Both fill the flat areas with Panel and put boxes before
 * them for bars, bands and frames. The wall lies at z = 0 and faces +z, into the room. The heights
 * are shared constants, so that neighbouring bays meet.
 */
using System.Numerics;
using Haulvane.Engine;
using static Haulvane.Content.MeshBuilder;

namespace Haulvane.Content.Garage;

/// <summary>A wall of bays between pillars: darker towards floor and roof, with the painted band of the house all around.</summary>
internal static class GarageWalls
{
    /// <summary>
    /// From the floor up: the band from 1.30 to 1.66, the gate's top at 4.7, the window from 5.2 to
    /// 7.5, then the wall's full height.
    /// </summary>
    private const float Height = GarageRoom.Height, BandFoot = 1.30f, BandTop = 1.66f, Sill = 5.2f, Lintel = 7.5f, GateHeight = 4.7f;

    private static readonly Rgba
        foot = Rgba.Hex("#2B221D"), dado = Rgba.Hex("#453830"), wall = Rgba.Hex("#5C4C41"), upper = Rgba.Hex("#3D3029"), pillar = Paint("#2A211C"), steel = Paint("#3A302A", 0.2f),
        band = Paint("#D2461C", 0.3f), cream = Paint("#E4D6BD", 0.3f), gate = Paint("#8E8069", 0.25f), gateShade = Paint("#6E6250", 0.25f), paneLow = Rgba.Hex("#E8D6B4"), paneHigh = Rgba.Hex("#FFF3DA");

    /// <param name="bays">From its left end as one faces it: w window, g gate.</param>
    public static void Wall(MeshBuilder b, Vector3 place, float yaw, float length, string bays)
    {
        using var there = b.At(place, yaw);
        // Needs at least one letter: with none the width is infinite and the pillar's place is not
        // a number.
        var width = length / bays.Length;
        for (var i = 0; i < bays.Length; i++)
        {
            // Seen from inside, +x lies to the left.
            var x = length / 2 - width * (i + 0.5f);
            using (b.At(new Vector3(x, 0, 0)))
                if (bays[i] == 'g') Gate(b, width); else Window(b, width);
        }
        // One pillar more than bays. They hide the seams, and the outer two reach 0.31 past the
        // wall's ends.
        for (var i = 0; i <= bays.Length; i++)
        {
            var x = length / 2 - width * i;
            b.Box(new(x, Height / 2, 0.22f), new(0.62f, Height, 0.44f), pillar, 0.03f);
            b.Box(new(x, 0.35f, 0.24f), new(0.74f, 0.7f, 0.56f), steel, 0.04f);
        }
        b.Box(new(0, Height - 0.5f, 0.12f), new(length, 0.36f, 0.24f), pillar);
    }

    private static void Window(MeshBuilder b, float width)
    {
        var half = width / 2;
        // Going up, most panels start in the colour the one below ended with, so no step shows.
        // Between BandFoot and BandTop there is no panel: the band's box closes the wall there.
        Panel(b, -half, half, 0, 0.5f, foot, dado);
        Panel(b, -half, half, 0.5f, BandFoot, dado, dado);
        b.Box(new(0, (BandFoot + BandTop) / 2, 0.02f), new(width, BandTop - BandFoot, 0.05f), band);
        b.Box(new(0, BandTop + 0.12f, 0.02f), new(width, 0.08f, 0.05f), cream);
        Panel(b, -half, half, BandTop, 3.4f, wall, wall);
        Panel(b, -half, half, 3.4f, Sill, wall, upper);
        Panel(b, -half, half, Lintel, Height, upper, foot);
        // The bay must be wider than 1.5, or left and right change places and the panes turn their
        // backs to the room.
        var (left, right) = (-half + 0.75f, half - 0.75f);
        Panel(b, -half, left, Sill, Lintel, upper, upper);
        Panel(b, right, half, Sill, Lintel, upper, upper);
        // Only the panes go into part 1. Part 0 is chosen again right after them, before the bars
        // are drawn.
        b.Part(1);
        Panel(b, left, right, Sill, Lintel, paneLow, paneHigh);
        b.Part(0);
        // Steel bars, as in old factories.
        const int columns = 5, rows = 3;
        // Six bars for five columns, the outer two thicker as a frame. Without the cast, i /
        // columns would divide whole numbers and give 0 for all but the last bar.
        for (var i = 0; i <= columns; i++) b.Box(new(Num.Lerp(left, right, i / (float)columns), (Sill + Lintel) / 2, 0.04f), new(i is 0 or columns ? 0.14f : 0.06f, Lintel - Sill, 0.08f), pillar);
        for (var i = 0; i <= rows; i++) b.Box(new(0, Num.Lerp(Sill, Lintel, i / (float)rows), 0.04f), new(right - left, i is 0 or rows ? 0.14f : 0.06f, 0.08f), pillar);
        b.Box(new(0, Sill - 0.1f, 0.12f), new(right - left + 0.3f, 0.1f, 0.26f), steel, 0.02f);
    }

    /// <summary>A gate of boards that rolls up, with the band across it.</summary>
    private static void Gate(MeshBuilder b, float width)
    {
        const int boards = 11;
        var half = width / 2;
        var (left, right) = (-half + 0.45f, half - 0.45f);
        for (var i = 0; i < boards; i++)
        {
            float y0 = GateHeight * i / boards, y1 = GateHeight * (i + 1) / boards;
            // Boards are about 0.427 high, so only the fourth, from 1.28 to 1.71, lies within 1.10
            // to 1.96 and carries the band. Another number of boards or another gate height can
            // leave none or several painted.
            var painted = y0 >= BandFoot - 0.2f && y1 <= BandTop + 0.3f;
            b.Box(new((left + right) / 2, (y0 + y1) / 2, 0.05f), new(right - left, y1 - y0 - 0.035f, 0.1f), painted ? band : i % 2 == 0 ? gate : gateShade, 0.02f);
        }
        // Shows as dark grooves through the gaps of 0.035 between the boards.
        Panel(b, left, right, 0, GateHeight, foot, foot);
        Panel(b, -half, half, GateHeight, Sill + 0.6f, wall, upper);
        Panel(b, -half, half, Sill + 0.6f, Height, upper, foot);
        b.Box(new(0, GateHeight + 0.25f, 0.3f), new(right - left + 0.5f, 0.5f, 0.6f), steel, 0.06f);
        // No panel stands beside the gate: each post ends 0.31 from the bay's edge, just where the
        // pillar begins, and so closes the wall.
        foreach (var x in new[] { left - 0.06f, right + 0.06f }) b.Box(new(x, GateHeight / 2, 0.14f), new(0.16f, GateHeight, 0.28f), steel, 0.02f);
    }

    /// <summary>A piece of the wall that changes from its lower to its upper colour.</summary>
    private static void Panel(MeshBuilder b, float x0, float x1, float y0, float y1, Rgba low, Rgba high)
    {
        // Alpha is set to 0 whatever the colour brings along.
        int V(float x, float y, Rgba c) => b.Vertex(new(x, y, 0), Vector3.UnitZ, c with { A = 0 });
        // The two triangles share these corners, so the colour runs smoothly from low to high
        // across the diagonal.
        int lowLeft = V(x0, y0, low), highLeft = V(x0, y1, high), highRight = V(x1, y1, high), lowRight = V(x1, y0, low);
        b.Triangle(lowLeft, lowRight, highRight);
        b.Triangle(lowLeft, highRight, highLeft);
    }
}
