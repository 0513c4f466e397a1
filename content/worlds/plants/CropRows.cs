using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Vines, lavender and maize in their rows, where they can be seen from a road.</summary>
internal sealed class CropRows(World world, Group group, Vector3 corner)
{
    private const float Piece = 7.5f, Margin = 2.2f, Farthest = 52;

    /// <summary>Metres from a road: behind the hedges.</summary>
    private const float Nearest = 9;

    /// <summary>Metres over which a row ends, and how much of its width lies on top.</summary>
    private const float Slope = 0.7f, Shoulder = 0.5f;

    private static readonly Rgba vine = Rgba.Hex("5F7F38"), wood = Rgba.Hex("6B5340"), lavender = Rgba.Hex("8A6FB0"), stalks = Rgba.Hex("7D7498"), maize = Rgba.Hex("6B8A3A"), sunflower = Rgba.Hex("E2B02E");

    private readonly LevelGround[] buildings = [.. world.Buildings.Select(b => b.Ground).Where(g => g.Distance(new(corner.X + Terrain.CellSize / 2, corner.Z + Terrain.CellSize / 2)) < Terrain.CellSize)];

    public void Draw()
    {
        foreach (var region in world.Landscape.RegionsIn(new(corner.X, corner.Z), Terrain.CellSize)) Rows(region);
    }

    private void Rows(in FieldRegion region)
    {
        var middle = region.ToField(new Vector2(corner.X, corner.Z) + new Vector2(Terrain.CellSize / 2));
        const float reach = Terrain.CellSize * 0.71f;
        for (var strip = MathF.Floor((middle.X - reach) / Landscape.Strip) * Landscape.Strip; strip < middle.X + reach; strip += Landscape.Strip)
            for (var v = MathF.Floor((middle.Y - reach) / Piece) * Piece; v < middle.Y + reach; v += Piece)
            {
                if (!Any(region, strip, v)) continue;
                for (var u = strip + 3.75f; u < strip + Landscape.Strip - 2; u += 2.5f)
                {
                    var p = region.ToWorld(new(u, v));
                    if (p.X < corner.X || p.Y < corner.Z || p.X >= corner.X + Terrain.CellSize || p.Y >= corner.Z + Terrain.CellSize) continue;
                    if (CropAt(region, u, v) is not { } crop) continue;
                    Row(crop, region, u, v, CropAt(region, u, v - Piece) == null, CropAt(region, u, v + Piece) == null);
                }
            }
    }

    /// <summary>What grows on the whole of this piece of a row, if anything.</summary>
    private Crop? CropAt(in FieldRegion region, float u, float v)
    {
        Vector2 p = region.ToWorld(new(u, v)), end = region.ToWorld(new(u, v + Piece));
        if (world.Terrain.RoadDistance(p) is < Nearest or > Farthest || world.Terrain.RoadDistance(end) < Nearest) return null;
        if (world.Landscape.FieldAt(p) is var field && (field.Edge < Margin || field.Region != region.Seed)) return null;
        if (world.Landscape.FieldAt(end) is var next && (next.Id != field.Id || next.Edge < Margin)) return null;
        return buildings.Any(building => building.Distance(p) < 6) ? null : field.Crop;
    }

    /// <summary>Whether this part of a strip lies near a road at all.</summary>
    private bool Any(in FieldRegion region, float strip, float v)
    {
        for (var u = 0f; u <= Landscape.Strip; u += 24)
            if (world.Terrain.RoadDistance(region.ToWorld(new(strip + u, v))) < Farthest + 5) return true;
        return false;
    }

    private void Row(Crop crop, FieldRegion region, float u, float v, bool begins, bool ends)
    {
        var (height, half, side, crown) = crop switch
        {
            Crop.Vines => (1.3f, 0.55f, vine * 0.8f, vine * 1.25f),
            Crop.Lavender => (0.7f, 0.85f, stalks, lavender),
            Crop.Rows => (1.8f, 0.7f, maize * 0.8f, maize * 1.2f),
            Crop.Rape when world.Land.Country == Country.Farmland => (1.5f, 0.75f, maize * 0.9f, sunflower),
            _ => default,
        };
        if (height == 0) return;
        var b = group.Near(Surface.Leaves, 60);
        Vector2 right = region.ToWorld(new(1, 0)) - region.ToWorld(Vector2.Zero), on = region.ToWorld(new(0, 1)) - region.ToWorld(Vector2.Zero);
        Vector3 across = new(right.X, 0, right.Y), ahead = new(on.X, 0, on.Y);
        const int cuts = 2;
        Span<int> last = stackalloc int[4], now = stackalloc int[4];
        for (var cut = 0; cut <= cuts; cut++)
        {
            var (foot, top) = Cut(region, cut);
            var isEnd = ends && cut == cuts;
            // A row slopes down at its ends, as the last plants do.
            if (begins && cut == 0) top += ahead * Slope;
            if (isEnd) top -= ahead * Slope;
            var color = Still(crown * (0.85f + 0.3f * Noise.Chance((int)(u * 3), (int)v + cut, 161)));
            // Lit from above on all sides, as loose leaves are.
            now[0] = b.Vertex(foot - across * half, Vector3.UnitY - across * 0.6f, Still(side));
            now[1] = b.Vertex(top - across * (half * Shoulder), Vector3.UnitY - across * 0.25f, color);
            now[2] = b.Vertex(top + across * (half * Shoulder), Vector3.UnitY + across * 0.25f, color);
            now[3] = b.Vertex(foot + across * half, Vector3.UnitY + across * 0.6f, Still(side));
            for (var i = 0; i < 3 && cut > 0; i++) Face(last[i], now[i], now[i + 1], last[i + 1]);
            if (begins && cut == 0) Face(now[0], now[1], now[2], now[3]);
            if (isEnd) Face(now[3], now[2], now[1], now[0]);
            now.CopyTo(last);
        }
        if (crop != Crop.Vines) return;
        var post = Cut(region, 0).Foot;
        b.Cylinder(post - Vector3.UnitY * 0.5f, post + Vector3.UnitY * 1.2f, 0.05f, 0.05f, 3, Still(wood), caps: false);

        (Vector3 Foot, Vector3 Top) Cut(in FieldRegion region, int cut)
        {
            var along = v + Piece * cut / cuts;
            var p = region.ToWorld(new(u, along));
            var ground = new Vector3(p.X, world.Terrain.Height(p), p.Y);
            return (ground + Vector3.UnitY * (crop == Crop.Vines ? 0.4f : -0.1f), ground + Vector3.UnitY * (height * (0.85f + 0.3f * Noise.Chance((int)(u * 3), (int)(along * 2), 160))));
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
