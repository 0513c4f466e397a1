/*
 * Draws the underside and piers of a bridge, piece by piece along its line. Draw cuts the bridge
 * into even pieces, skips those whose middle is elsewhere, and calls Pier at some of the joints.
 * Both hang from the road's height, lowered by Thick.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What carries a bridge: the slab below the road and, where it is high, its piers.</summary>
internal sealed class BridgeMesher(World world, Group group, Func<Vector3, bool> isHere)
{
    private const float Step = 9, Thick = 1.28f, Wall = 1.26f;
    private static readonly Rgba concrete = Rgba.Hex("8F8C86"), pier = Rgba.Hex("A09B91");

    public void Draw(Bridge bridge)
    {
        // Rounding up keeps pieces within Step: 40 gives five of 8.
        var count = (int)MathF.Ceiling((bridge.To - bridge.From) / Step);
        for (var i = 0; i < count; i++)
        {
            var (a, b) = (bridge.Line.At(bridge.From + (bridge.To - bridge.From) * i / count), bridge.Line.At(bridge.From + (bridge.To - bridge.From) * (i + 1) / count));
            if (!isHere((a.Middle + b.Middle) / 2)) continue;
            group.Near(Surface.Solid, 4).Quad(Edge(a, -1), Edge(a, 1), Edge(b, 1), Edge(b, -1), concrete, -Vector3.UnitY);
            // Only bridges longer than 54 get piers, at joints 2, 6, 10 and so on.
            if (i % 4 == 2 && count > 6) Pier(a);
        }

        static Vector3 Edge(RoadSpot spot, int hand) => spot.Beside(hand * (spot.HalfWidth + Wall), -Thick);
    }

    private void Pier(RoadSpot spot)
    {
        var ground = world.Terrain.Height(new(spot.Middle.X, spot.Middle.Z));
        var height = spot.Middle.Y - Thick - ground;
        if (height < 3) return;
        var b = group.Near(Surface.Solid, 60);
        using (b.At(spot.Middle with { Y = ground }, MathF.Atan2(spot.Forward.X, spot.Forward.Y) * (180 / MathF.PI)))
        {
            // Reaches from 2 below the ground up to the slab, so sloping ground leaves no gap.
            b.Box(new(0, height / 2 - 1, 0), new(spot.HalfWidth * 1.2f, height + 2, 1.8f), pier, 0.3f);
            b.Box(new(0, height - 0.6f, 0), new(spot.HalfWidth * 2 + 1.6f, 1.2f, 2.4f), concrete, 0.1f);
        }
    }
}
