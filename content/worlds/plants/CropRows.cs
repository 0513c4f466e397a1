/*
 * Fills one terrain cell with rows of crops. Draw goes through the field regions of the cell, and
 * Rows lays a grid over each in the region's own axes, keeping the pieces that start inside the
 * cell. CropAt decides whether a piece carries a crop and is asked again about its neighbours, so
 * that Row knows where to close an end or lower a side. Row then joins cross sections into a mesh.
 * Nothing is remembered between pieces: their shape comes from noise on the position, which lets
 * pieces of one row meet at their common cut.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Vines, lavender and maize in their rows, where they can be seen from a road.</summary>
internal sealed class CropRows(World world, Group group, Vector3 corner)
{
    private const float Piece = 7.5f, Margin = 2.2f, Farthest = 52;

    /// <summary>Metres from a road: behind the hedges.</summary>
    private const float Nearest = 9;

    /// <summary>Metres over which a row ends, and by which some end sooner than others; how much of its width lies on top.</summary>
    private const float Slope = 0.7f, Ragged = 1.5f, Shoulder = 0.5f;

    /// <summary>From one row to the next.</summary>
    private const float Apart = 2.5f;

    private static readonly Rgba vine = Rgba.Hex("5F7F38"), wood = Rgba.Hex("6B5340"), lavender = Rgba.Hex("8A6FB0"), stalks = Rgba.Hex("7D7498"), maize = Rgba.Hex("6B8A3A"), sunflower = Rgba.Hex("E2B02E");

    /// <summary>
    /// Gathered once, since CropAt runs through this list for each piece that passes its other
    /// tests. A corner of the cell is about 0.71 cells from the middle, so a radius of a whole cell
    /// also takes in buildings just across the border.
    /// </summary>
    private readonly LevelGround[] buildings = [.. world.Buildings.Select(b => b.Ground).Where(g => g.Distance(new(corner.X + Terrain.CellSize / 2, corner.Z + Terrain.CellSize / 2)) < Terrain.CellSize)];

    public void Draw()
    {
        foreach (var region in world.Landscape.RegionsIn(new(corner.X, corner.Z), Terrain.CellSize)) Rows(region);
    }

    private void Rows(in FieldRegion region)
    {
        var middle = region.ToField(new Vector2(corner.X, corner.Z) + new Vector2(Terrain.CellSize / 2));
        // A little more than half the diagonal of the cell (0.707), so the square is covered
        // however the region is turned.
        const float reach = Terrain.CellSize * 0.71f;
        // Starting at whole multiples of Strip and Piece, not at the cell's corner, puts the grid
        // in the same place for each cell that shares the region.
        for (var strip = MathF.Floor((middle.X - reach) / Landscape.Strip) * Landscape.Strip; strip < middle.X + reach; strip += Landscape.Strip)
            for (var v = MathF.Floor((middle.Y - reach) / Piece) * Piece; v < middle.Y + reach; v += Piece)
            {
                if (!Any(region, strip, v)) continue;
                for (var u = strip + 3.75f; u < strip + Landscape.Strip - 2; u += Apart)
                {
                    var p = region.ToWorld(new(u, v));
                    // A piece belongs to the cell in which it starts, and the upper borders are
                    // left out, so two neighbouring cells do not both draw it. Its far end may
                    // reach over the border.
                    if (p.X < corner.X || p.Y < corner.Z || p.X >= corner.X + Terrain.CellSize || p.Y >= corner.Z + Terrain.CellSize) continue;
                    if (CropAt(region, u, v) is not { } crop) continue;
                    // A row is outer when the place one row to its left or right could carry no
                    // crop.
                    var isOuter = CropAt(region, u - Apart, v) == null || CropAt(region, u + Apart, v) == null;
                    Row(crop, region, u, v, CropAt(region, u, v - Piece) == null, CropAt(region, u, v + Piece) == null, isOuter);
                }
            }
    }

    /// <summary>What grows on the whole of this piece of a row, if anything.</summary>
    private Crop? CropAt(in FieldRegion region, float u, float v)
    {
        Vector2 p = region.ToWorld(new(u, v)), end = region.ToWorld(new(u, v + Piece));
        // The start must lie 9 to 52 metres from a road. The end is held only to the lower limit,
        // so a row may run on past the farthest distance by part of a piece.
        if (world.Terrain.RoadDistance(p) is < Nearest or > Farthest || world.Terrain.RoadDistance(end) < Nearest) return null;
        // The var patterns always match and only give the field a name. Regions can overlap in the
        // search, so a field counts only for the region whose axes are in use.
        if (world.Landscape.FieldAt(p) is var field && (field.Edge < Margin || field.Region != region.Seed)) return null;
        // Both ends must lie in one field, or the piece would bridge the gap between two.
        if (world.Landscape.FieldAt(end) is var next && (next.Id != field.Id || next.Edge < Margin)) return null;
        return buildings.Any(building => building.Distance(p) < 6) ? null : field.Crop;
    }

    /// <summary>Whether this part of a strip lies near a road at all.</summary>
    private bool Any(in FieldRegion region, float strip, float v)
    {
        // A coarse look across the strip at every 24 metres, which spares the tests of each single
        // row far from roads.
        for (var u = 0f; u <= Landscape.Strip; u += 24)
            if (world.Terrain.RoadDistance(region.ToWorld(new(strip + u, v))) < Farthest + 5) return true;
        return false;
    }

    /// <param name="isOuter">At the side of its field, where plants stay lower.</param>
    private void Row(Crop crop, FieldRegion region, float u, float v, bool begins, bool ends, bool isOuter)
    {
        var (height, half, side, crown) = crop switch
        {
            Crop.Vines => (1.3f, 0.55f, vine * 0.8f, vine * 1.25f),
            Crop.Lavender => (0.7f, 0.85f, stalks, lavender),
            Crop.Rows => (1.8f, 0.7f, maize * 0.8f, maize * 1.2f),
            Crop.Rape when world.Land.Country == Country.Farmland => (1.5f, 0.75f, maize * 0.9f, sunflower),
            _ => default,
        };
        // Crops without rows get the default tuple, whose height is zero, and leave before
        // anything is added to the mesh.
        if (height == 0) return;
        // Settled before the height is lowered: outer maize comes down from 1.8 to 1.26 and would
        // otherwise count as low, losing its tips and one cut.
        var isTall = height > 1.4f;
        if (isTall && isOuter) height *= 0.7f;
        var b = group.Near(Surface.Leaves, 80);
        // Taking away the mapped origin removes the region's offset and leaves the directions
        // across and along the row.
        Vector2 right = region.ToWorld(new(1, 0)) - region.ToWorld(Vector2.Zero), on = region.ToWorld(new(0, 1)) - region.ToWorld(Vector2.Zero);
        Vector3 across = new(right.X, 0, right.Y), ahead = new(on.X, 0, on.Y);
        var cuts = isTall ? 3 : 2;
        // Vertex numbers of one cross section, from left foot over left top and right top to right
        // foot. Keeping the previous four lets neighbouring segments share vertices.
        Span<int> last = stackalloc int[4], now = stackalloc int[4];
        var lastTop = Vector3.Zero;
        for (var cut = 0; cut <= cuts; cut++)
        {
            // Points into the row: 1 at an open beginning, -1 at an open end, 0 where another
            // piece follows or the cut is within.
            var inwards = begins && cut == 0 ? 1 : ends && cut == cuts ? -1 : 0;
            var (foot, top) = Cut(region, cut / (float)cuts, inwards);
            // A row slopes down at its ends, as the last plants do.
            top += ahead * (inwards * Slope);
            var color = Still(crown * (0.85f + 0.3f * Noise.Chance((int)(u * 3), (int)v + cut, 161)));
            // Lit from above on all sides, as loose leaves are.
            now[0] = b.Vertex(foot - across * half, Vector3.UnitY - across * 0.6f, Still(side));
            now[1] = b.Vertex(top - across * (half * Shoulder), Vector3.UnitY - across * 0.25f, color);
            now[2] = b.Vertex(top + across * (half * Shoulder), Vector3.UnitY + across * 0.25f, color);
            now[3] = b.Vertex(foot + across * half, Vector3.UnitY + across * 0.6f, Still(side));
            for (var i = 0; i < 3 && cut > 0; i++) Face(last[i], now[i], now[i + 1], last[i + 1]);
            // The two ends face opposite ways, so the second lists its corners in reverse.
            if (inwards > 0) Face(now[0], now[1], now[2], now[3]);
            if (inwards < 0) Face(now[3], now[2], now[1], now[0]);
            if (isTall && cut > 0) Tips(lastTop, top, cut);
            now.CopyTo(last);
            lastTop = top;
        }
        if (crop != Crop.Vines) return;
        // Taken without the ragged shift, so the post stands exactly at the start of the piece.
        // The foot of vines is 0.4 above ground, so the post runs from 0.1 below ground to 1.6
        // above.
        var post = Cut(region, 0, 0).Foot;
        b.Cylinder(post - Vector3.UnitY * 0.5f, post + Vector3.UnitY * 1.2f, 0.05f, 0.05f, 3, Still(wood), caps: false);

        (Vector3 Foot, Vector3 Top) Cut(in FieldRegion region, float share, int inwards)
        {
            var along = v + Piece * share;
            // Drawn from the place along the row, not from the number of the cut: the last cut of
            // one piece and the first of the next get the same value.
            var chance = Noise.Chance((int)(u * 3), (int)(along * 2), 160);
            // With a chance from 0 to 1, an open end moves between 0.6 outwards and 0.9 inwards.
            var p = region.ToWorld(new(u, along + inwards * Ragged * (chance - 0.4f)));
            var ground = new Vector3(p.X, world.Terrain.Height(p), p.Y);
            // Low crops vary by 15 percent and tall ones by 25, while the open ends of tall rows
            // drop to half their height.
            var up = height * (!isTall ? 0.85f + 0.3f * chance : inwards == 0 ? 0.75f + 0.5f * chance : 0.5f);
            return (ground + Vector3.UnitY * (crop == Crop.Vines ? 0.4f : -0.1f), ground + Vector3.UnitY * up);
        }

        // The uppermost leaves of single plants.
        void Tips(Vector3 from, Vector3 to, int number)
        {
            const int plants = 3;
            for (var plant = 0; plant < plants; plant++)
            {
                // Twice v grows by 15 from piece to piece and the added number runs from 3 to 11,
                // so no two plants of a row share a draw.
                var chance = Noise.Chance((int)(u * 3), (int)(v * 2) + number * plants + plant, 162);
                var lean = across * (half * (chance - 0.5f));
                var low = Vector3.Lerp(from, to, (plant + 0.5f) / plants) + lean - Vector3.UnitY * 0.1f;
                var (wide, color) = (ahead * 0.2f + lean * 0.6f, crown * (0.8f + 0.4f * chance));
                int one = b.Vertex(low - wide, Vector3.UnitY, Still(color)), other = b.Vertex(low + wide, Vector3.UnitY, Still(color));
                var tip = b.Vertex(low + lean + Vector3.UnitY * (0.3f + 0.35f * chance), Vector3.UnitY, Still(color * 1.1f));
                // Both windings are added, so the leaf has a face to either side.
                b.Triangle(one, other, tip);
                b.Triangle(other, one, tip);
            }
        }

        void Face(int first, int second, int third, int fourth)
        {
            b.Triangle(first, second, third);
            b.Triangle(first, third, fourth);
        }

        // The wind moves what is opaque.
        static Rgba Still(Rgba color) => color with { A = 0.04f };
    }
}
