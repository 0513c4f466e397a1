/*
 * Builds the tube, the hill over it, the lamps and the portals for roads whose course has a
 * tunnel. Draw cuts a tunnel into pieces of about six metres and hands those whose middle passes
 * isHere to Tube and Hill; the two ends are tested by themselves and go to Mouth. Walls, frame and
 * opening take their outline from vault, read through On or X, so a changed corner moves them
 * together. Hill and Mouth share Top, which ties both to the natural land.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>
/// Tunnels. The ground itself is open above the road; a piece of hill closes it, with a wall at both ends through which the
/// road goes in.
/// </summary>
internal sealed class TunnelMesher(World world, Group tube, Group hill, Group lights, Func<Vector3, bool> isHere)
{
    private const float Step = 6, HillHalf = 26;

    private static readonly Rgba concrete = Rgba.Hex("A7A196"), dark = Rgba.Hex("7E7A72"), masonry = Rgba.Hex("9C9080"), lamp = Rgba.Hex("FFF3D0"), shine = Rgba.Hex("FFC888") with { A = 1 }, band = Rgba.Hex("D8D2C4");

    /// <summary>Half of the tube from wall to crown: how far out from the carriageway's edge (below 0: a share of its half width), and how high.</summary>
    private static readonly Vector2[] vault = [new(1.1f, -0.2f), new(1.1f, 1.3f), new(1.1f, 3.9f), new(0.4f, 5.1f), new(-0.55f, 6), new(-1, 6.2f)];

    public void Draw()
    {
        foreach (var line in world.Roads.Lines)
        {
            if (RoadNetwork.CourseOf(world.Land, line.Road)?.Tunnel is not { } tunnel) continue;
            var (from, to) = (tunnel[0], tunnel[0] + tunnel[1]);
            // Rounding keeps the pieces close to Step: 100 m gives 17 pieces of 5.88 m. A tunnel
            // of up to 3 m gives 0, which leaves only its mouths.
            var count = (int)MathF.Round((to - from) / Step);
            for (var i = 0; i < count; i++)
            {
                // The end of one piece and the start of the next come from the same expression, so
                // neighbours meet without a gap even where isHere parts them.
                var (a, b) = (line.At(from + (to - from) * i / count), line.At(from + (to - from) * (i + 1) / count));
                if (!isHere((a.Middle + b.Middle) / 2)) continue;
                Tube(a, b, i);
                Hill(a, b);
            }
            // The sign tells Mouth which way the tunnel lies: with the road's direction at its
            // start, against it at its end.
            if (isHere(line.At(from).Middle)) Mouth(line.At(from), 1);
            if (isHere(line.At(to).Middle)) Mouth(line.At(to), -1);
        }
    }

    private void Tube(RoadSpot a, RoadSpot b, int number)
    {
        var builder = tube.Near(Surface.Solid, 100);
        for (var hand = -1; hand <= 1; hand += 2)
            for (var i = 0; i + 1 < vault.Length; i++)
            {
                // Two corners on cut a, then two on cut b in reverse, so that the four run around
                // the face.
                Vector3 p = On(a, vault[i], hand), q = On(a, vault[i + 1], hand), r = On(b, vault[i + 1], hand), s = On(b, vault[i], hand);
                var inwards = a.Middle + new Vector3(0, 3, 0) - (p + q) / 2;
                builder.Quad(p, q, r, s, i == 1 ? band : i == 0 ? dark : concrete * (1 - 0.05f * i), inwards);
                // Nobody sees it from the hill's side but the sun, which would shine through.
                builder.Quad(p, q, r, s, dark, -inwards);
            }
        if (number % 2 == 0)
            for (var hand = -1; hand <= 1; hand += 2)
            {
                // Where the wall bends into the vault: the camera behind a truck keeps to the crown.
                Vector3 low = At(0.25f), high = At(0.45f), way = (b.Middle - a.Middle) / 4;
                lights.Near(Surface.Lamp, 4).Quad(low, high, high + way, low + way, lamp, a.Middle - low);

                // Between corners 2 and 3, 0.25 and 0.45 give heights of 4.2 and 4.44 m. The 0.06
                // m towards the road holds the pane clear of the concrete.
                Vector3 At(float up) => On(a, Vector2.Lerp(vault[2], vault[3], up) - Vector2.UnitX * 0.06f, hand);
            }
        Lamplight(a, b);
    }

    /// <summary>What the lamps throw on the road and the walls: brightest in the middle and above.</summary>
    private void Lamplight(RoadSpot a, RoadSpot b)
    {
        // The light floats 4 cm over the road and 6 cm before the walls, since surfaces in the
        // same plane would flicker.
        const float above = 0.04f, before = 0.06f, even = 0.63f;
        Strip(a.Beside(-a.HalfWidth, above), a.Beside(a.HalfWidth, above), b.Beside(-b.HalfWidth, above), b.Beside(b.HalfWidth, above), 0.1f, 0.9f, Vector3.UnitY);
        foreach (var hand in new[] { -1, 1 })
        {
            float near = hand * (a.HalfWidth + vault[0].X - before), next = hand * (b.HalfWidth + vault[0].X - before);
            Strip(a.Beside(near, 0.2f), a.Beside(near, 3.9f), b.Beside(next, 0.2f), b.Beside(next, 3.9f), 0.05f, 0.45f, new Vector3(a.Right.X, 0, a.Right.Y) * -hand);
        }

        // Takes its corners in rows, p and q on the first cut, r and s on the second, not around
        // the face as Quad does in Tube.
        void Strip(Vector3 p, Vector3 q, Vector3 r, Vector3 s, float from, float to, Vector3 normal)
        {
            // The glow is round: a line beside its middle is even along the tunnel.
            var light = lights.Near(Surface.Lamplight, 4);
            int i = light.Vertex(p, normal, shine, new(from, even)), j = light.Vertex(q, normal, shine, new(to, even)), k = light.Vertex(r, normal, shine, new(from, even)), l = light.Vertex(s, normal, shine, new(to, even));
            light.Triangle(i, k, l);
            light.Triangle(i, l, j);
        }
    }

    /// <summary>
    /// Turns a corner of vault into a point in the world; hand is -1 or 1. With a half width of 4
    /// m, 1.1 lies 5.1 m from the middle, -0.55 lies 1.8 m from it, and -1 is the middle itself,
    /// where both halves meet.
    /// </summary>
    private static Vector3 On(RoadSpot spot, Vector2 corner, int hand) =>
        spot.Beside(hand * (corner.X >= 0 ? spot.HalfWidth + corner.X : spot.HalfWidth * (1 + corner.X)), corner.Y);

    private void Hill(RoadSpot a, RoadSpot b)
    {
        const int columns = 12;
        var builder = hill.Near(Surface.Ground, (columns + 1) * 2);
        int lastA = 0, lastB = 0;
        for (var i = 0; i <= columns; i++)
        {
            // Runs from -26 to 26 m in steps of 4.33 m.
            var across = (i / (float)columns * 2 - 1) * HillHalf;
            int p = Corner(a, across), q = Corner(b, across);
            if (i > 0) { builder.Triangle(lastA, lastB, q); builder.Triangle(lastA, q, p); }
            (lastA, lastB) = (p, q);
        }

        int Corner(RoadSpot spot, float across)
        {
            var top = Top(spot, across);
            var flat = new Vector2(top.X, top.Z);
            // The slope is measured over 6 m, hence the 6 upwards: land that rises 1.5 m along X
            // gives (-1.5, 6, 0). It uses the natural land without Top's offsets, so the tucked
            // edge casts no dark rim.
            var normal = new Vector3(world.Relief.Natural(flat - Vector2.UnitX * 3) - world.Relief.Natural(flat + Vector2.UnitX * 3), 6, world.Relief.Natural(flat - Vector2.UnitY * 3) - world.Relief.Natural(flat + Vector2.UnitY * 3));
            return builder.Vertex(top, normal, world.Paint.Beyond(flat, top.Y));
        }
    }

    /// <summary>A little above the land, and tucked into it at the edges.</summary>
    private Vector3 Top(RoadSpot spot, float across)
    {
        var p = spot.Beside(across);
        // Only points more than 25 m out sink by 0.4 m. In Hill those are the first and last
        // column, which closes the gap under the raised cover.
        return p with { Y = world.Relief.Natural(new(p.X, p.Z)) + (MathF.Abs(across) > HillHalf - 1 ? -0.4f : 0.25f) };
    }

    private void Mouth(RoadSpot spot, int inwards)
    {
        const float step = 1.3f, rim = 0.7f;
        var builder = tube.Near(Surface.Solid, 400);
        // Away from the tunnel at either end; the faces look this way and the coping runs back
        // against it.
        var outwards = new Vector3(-spot.Forward.X, 0, -spot.Forward.Y) * inwards;
        var half = spot.HalfWidth + vault[0].X;
        // Forty strips of 1.3 m; the small margin stops rounding from adding another.
        for (var across = -HillHalf; across < HillHalf - 0.01f; across += step)
        {
            Vector3 a = Wall(across), b = Wall(across + step);
            // The lower edge follows Foot, which rises to the arch over the road, and so the
            // opening is left free.
            builder.Quad(Foot(across), Foot(across + step), b, a, masonry * (0.94f + 0.1f * Noise.Chance((int)(across * 3), 1, 95)), outwards);
            builder.Quad(a, b, b - outwards * 1.4f, a - outwards * 1.4f, concrete, Vector3.UnitY);
        }

        // A frame of cut stone around the opening.
        for (var hand = -1; hand <= 1; hand += 2)
            for (var i = 0; i + 1 < vault.Length; i++)
            {
                // Out moves a corner 0.75 m away from a point above the road. The three quads are
                // the front, 0.35 m before the wall, then the inner and the outer edge.
                Vector3 p = On(spot, vault[i], hand), q = On(spot, vault[i + 1], hand), middle = spot.Middle + new Vector3(0, 2.5f, 0);
                Vector3 p2 = Out(p), q2 = Out(q);
                builder.Quad(p + outwards * 0.35f, q + outwards * 0.35f, q2 + outwards * 0.35f, p2 + outwards * 0.35f, band, outwards);
                builder.Quad(p, q, q + outwards * 0.35f, p + outwards * 0.35f, band * 0.8f, middle - p);
                builder.Quad(p2, q2, q2 + outwards * 0.35f, p2 + outwards * 0.35f, band * 0.9f, p - middle);

                Vector3 Out(Vector3 at) => at + Vector3.Normalize((at - middle) * new Vector3(1, 0.8f, 1)) * 0.75f;
            }

        // The pattern matches whatever Top returns and only gives it a name. The top stays at
        // least 1 m above the road where the land is low.
        Vector3 Wall(float across) => Top(spot, across) is var top ? top with { Y = MathF.Max(top.Y + rim, spot.Middle.Y + 1) } : default;

        Vector3 Foot(float across) => spot.Beside(across, MathF.Abs(across) < half ? Arch(MathF.Abs(across)) : -1.5f);

        // Height of the opening at a distance from the middle, searched from the crown outwards.
        // With a half width of 4 m, 0.9 lies halfway between 0 and 1.8 and gives 6.1 m. Upright
        // stretches have no width and are passed over, which also avoids a division by zero.
        float Arch(float across)
        {
            for (var i = vault.Length - 1; i > 0; i--)
            {
                float inner = X(vault[i]), outer = X(vault[i - 1]);
                if (across <= outer + 0.001f && outer > inner) return vault[i].Y + (vault[i - 1].Y - vault[i].Y) * Math.Clamp((across - inner) / (outer - inner), 0, 1);
            }
            return vault[1].Y;
        }

        // The same rule as in On, without the hand; the two must agree or the wall parts from the
        // tube.
        float X(Vector2 corner) => corner.X >= 0 ? spot.HalfWidth + corner.X : spot.HalfWidth * (1 + corner.X);
    }
}
