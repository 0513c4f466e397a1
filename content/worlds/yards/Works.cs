using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>The parts from which industries are put together: halls, silos, tanks, cranes, heaps.</summary>
internal static class Works
{
    public static readonly Rgba Steel = Rgba.Hex("A9AEB0"), DarkSteel = Rgba.Hex("5F666B"), Concrete = Rgba.Hex("A39F96"), Wood = Rgba.Hex("8A6442"), White = Rgba.Hex("E4E0D6"),
        Yellow = Rgba.Hex("DDA52E"), Red = Rgba.Hex("B4432F"), Blue = Rgba.Hex("3F6A8C"), Green = Rgba.Hex("4F7A58"), Rubber = Rgba.Hex("2E2C2B");
    private static readonly Rgba[] crates = [Rgba.Hex("A9825A"), Rgba.Hex("5B7F96"), Rgba.Hex("B9603F"), Rgba.Hex("7C8B55"), Rgba.Hex("C9BFA8")];

    /// <summary>A hall whose long side looks to the street, with gates in it. Flat roofs have a parapet, others a ridge along the street.</summary>
    public static void Hall(Plot plot, float x, float z, float across, float along, float height, Rgba walls, Rgba roof, int gates, Rgba gate, float pitch = 0, bool docks = false)
    {
        plot.Solid(x, z, across, along, height);
        // The camera keeps off the roof and what hangs over the gates, as it does from houses.
        const float eaves = 1.4f;
        plot.Roof(x, 0, z, across + eaves * 2, height + 3, along + eaves * 2);
        using (plot.Near.At(new Vector3(x, 0, z)))
        using (plot.Far.At(new Vector3(x, 0, z)))
        {
            var shell = new Shell(across, along, height, pitch) { Overhang = pitch > 0 ? 0.6f : 0, Walls = walls, Roof = roof, Base = Concrete };
            if (pitch > 0)
            {
                shell.Build(plot.Near);
                shell.BuildFar(plot.Far);
            }
            else
            {
                plot.Box(0, -1, 0, across, height + 1, along, walls);
                plot.Box(0, height - 0.7f, 0, across + 0.3f, 1, along + 0.3f, roof);
                plot.Box(0, height + 0.25f, 0, across - 0.4f, 0.08f, along - 0.4f, DarkSteel);
                plot.Far.Part((int)Surface.Solid).Box(new(0, height / 2, 0), new(across, height, along), walls);
                for (var i = 0; i < along / 12; i++) plot.Box((i % 2 - 0.5f) * across * 0.4f, height + 0.2f, (i + 0.5f) * 12 - along / 2, 1.6f, 1, 1.6f, Steel);
            }
            var front = shell.LeftSide;
            var b = plot.On(Surface.Solid);
            front.Panel(b, 0, height * 0.62f, along, 0.5f, 0.05f, gate);
            var low = docks ? 1.15f : 0.05f;
            for (var i = 0; i < gates; i++)
            {
                var at = along * (i + 0.5f) / gates;
                var wide = MathF.Min(3.6f, along / gates * 0.62f);
                front.Panel(b, at - wide / 2 - 0.2f, low, wide + 0.4f, 3.7f, 0.04f, DarkSteel);
                front.Panel(b, at - wide / 2, low, wide, 3.5f, 0.07f, gate);
                for (var line = 1; line < 5; line++) front.Panel(b, at - wide / 2, low + line * 0.7f, wide, 0.07f, 0.09f, gate * 0.75f);
                if (!docks) continue;
                front.Block(b, at - wide / 2 - 0.1f, 0.1f, 0.35f, 1, 0, 0.35f, Rubber);
                front.Block(b, at + wide / 2 - 0.25f, 0.1f, 0.35f, 1, 0, 0.35f, Rubber);
                front.Block(b, at - wide / 2 - 0.4f, low + 3.7f, wide + 0.8f, 0.15f, 0, 1.3f, gate);
            }
            foreach (var side in new[] { shell.Front, shell.Back })
                for (var i = 0; i < 3; i++) Joinery.Window(b, side, side.Width * (i + 0.5f) / 3, height * 0.45f, 1.7f, 1);
            if (height > 6)
                for (var i = 0; i < along / 4.5f - 1; i++) Joinery.Window(b, shell.RightSide, 4.5f * (i + 0.8f), height * 0.5f, 2.4f, 1.1f);
        }
    }

    public static void Office(Plot plot, float x, float z, float across, float along, int floors, Rgba walls, Rgba band)
    {
        var height = floors * 3.1f + 0.4f;
        plot.Solid(x, z, across, along, height);
        plot.Box(x, -1, z, across, height + 1, along, walls);
        plot.Box(x, height - 0.1f, z, across + 0.5f, 0.35f, along + 0.5f, band);
        plot.Far.Part((int)Surface.Solid).Box(new(x, height / 2, z), new(across, height, along), walls);
        var shell = new Shell(across, along, height, 0);
        using (plot.Near.At(new Vector3(x, 0, z)))
            foreach (var wall in new[] { shell.LeftSide, shell.RightSide, shell.Front, shell.Back })
                for (var floor = 0; floor < floors; floor++)
                {
                    var door = wall == shell.LeftSide && floor == 0;
                    plot.On(Surface.Window);
                    wall.Panel(plot.Near, door ? 3 : 0.7f, floor * 3.1f + 1, wall.Width - (door ? 3.7f : 1.4f), 1.5f, 0.05f, Joinery.Glass);
                    plot.On(Surface.Solid);
                    for (var post = door ? 4.5f : 2.2f; post < wall.Width - 1; post += 1.5f) wall.Panel(plot.Near, post, floor * 3.1f + 0.95f, 0.12f, 1.6f, 0.07f, walls);
                    if (door) Joinery.Door(plot.Near, wall, 1.6f, 1.6f, 2.3f, band, 0.1f);
                }
    }

    public static void Silo(Plot plot, float x, float z, float radius, float height, Rgba color)
    {
        plot.Solid(x, z, radius * 1.8f, radius * 1.8f, height);
        var b = plot.On(Surface.Solid);
        b.Cylinder(new(x, -0.5f, z), new(x, height, z), radius, radius, 14, color, caps: false);
        b.Cylinder(new(x, height, z), new(x, height + radius * 0.7f, z), radius * 1.03f, radius * 0.12f, 14, color * 0.92f);
        for (var ring = 1; ring < 4; ring++) b.Cylinder(new(x, height * ring / 4, z), new(x, height * ring / 4 + 0.15f, z), radius * 1.02f, radius * 1.02f, 14, color * 0.8f, caps: false);
        plot.Box(x - radius - 0.15f, 0, z, 0.12f, height + 0.6f, 0.5f, DarkSteel);
        var far = plot.Far.Part((int)Surface.Solid);
        far.Cylinder(new(x, 0, z), new(x, height + radius * 0.4f, z), radius, radius, 6, color);
    }

    /// <summary>Lies along the street on two saddles.</summary>
    public static void Tank(Plot plot, float x, float z, float radius, float length, Rgba color)
    {
        plot.Solid(x, z, radius * 2, length, radius * 2.5f);
        var b = plot.On(Surface.Solid);
        var y = radius + 0.7f;
        b.Cylinder(new(x, y, z - length / 2), new(x, y, z + length / 2), radius, radius, 14, color, caps: false);
        b.Cylinder(new(x, y, z - length / 2), new(x, y, z - length / 2 - radius * 0.35f), radius, radius * 0.4f, 14, color);
        b.Cylinder(new(x, y, z + length / 2), new(x, y, z + length / 2 + radius * 0.35f), radius, radius * 0.4f, 14, color);
        for (var end = -1; end <= 1; end += 2) plot.Box(x, 0, z + end * length * 0.32f, radius * 1.7f, y - radius * 0.5f, 0.5f, Concrete);
        plot.Far.Part((int)Surface.Solid).Box(new(x, y, z), new(radius * 1.8f, radius * 1.8f, length), color);
    }

    public static void Stack(Plot plot, float x, float z, float height, Rgba color)
    {
        plot.Solid(x, z, 1.6f, 1.6f, height);
        var b = plot.On(Surface.Solid);
        b.Cylinder(new(x, -0.5f, z), new(x, height, z), 0.95f, 0.6f, 10, color);
        b.Cylinder(new(x, height - 2.2f, z), new(x, height - 1.2f, z), 0.68f, 0.66f, 10, Red, caps: false);
        plot.Far.Part((int)Surface.Solid).Cylinder(new(x, 0, z), new(x, height, z), 0.9f, 0.6f, 4, color);
    }

    public static void TowerCrane(Plot plot, float x, float z, float height, float reach, float turn)
    {
        plot.Solid(x, z, 2.4f, 2.4f, height);
        plot.Box(x, -0.3f, z, 4, 0.7f, 4, Concrete);
        Lattice(plot.On(Surface.Solid), new(x, 0, z), new(x, height, z), 1.5f, Yellow);
        using (plot.Near.At(new Vector3(x, height, z), turn))
        {
            var b = plot.On(Surface.Solid);
            Lattice(b, new(0, 0.6f, -9), new(0, 0.6f, reach), 1.1f, Yellow);
            plot.Box(0, -1, -8, 1.8f, 2, 2.4f, Concrete);
            plot.Box(1.1f, -0.9f, 1, 1.1f, 1.7f, 1.4f, White);
            b.Cylinder(new(0, 0.5f, 0), new(0, 5, 0), 0.3f, 0.08f, 4, Yellow);
            foreach (var end in new[] { -8.5f, reach * 0.7f }) b.Cylinder(new(0, 5, 0), new(0, 1, end), 0.06f, 0.06f, 3, DarkSteel, caps: false);
            b.Cylinder(new(0, 0, reach * 0.6f), new(0, -height * 0.45f, reach * 0.6f), 0.05f, 0.05f, 3, DarkSteel, caps: false);
            plot.Box(0, -height * 0.45f - 1.2f, reach * 0.6f, 2.4f, 0.4f, 1.2f, Wood);
        }
        var far = plot.Far.Part((int)Surface.Solid);
        far.Box(new(x, height / 2, z), new(1, height, 1), Yellow);
        using (plot.Far.At(new Vector3(x, height, z), turn)) far.Box(new(0, 0.6f, reach / 2 - 4), new(0.9f, 0.9f, reach + 8), Yellow);
    }

    /// <summary>Four edges with struts from side to side.</summary>
    public static void Lattice(MeshBuilder b, Vector3 from, Vector3 to, float wide, Rgba color)
    {
        var axis = Vector3.Normalize(to - from);
        var u = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY)) * (wide / 2);
        var v = Vector3.Normalize(Vector3.Cross(axis, u)) * (wide / 2);
        Vector3[] corners = [u + v, u - v, -u - v, -u + v];
        var length = Vector3.Distance(from, to);
        var pieces = Math.Max(1, (int)(length / (wide * 1.5f)));
        for (var i = 0; i < 4; i++)
        {
            b.Cylinder(from + corners[i], to + corners[i], 0.09f, 0.09f, 3, color, caps: false);
            for (var j = 0; j < pieces; j++)
            {
                var (low, high) = (from + axis * (length * j / pieces), from + axis * (length * (j + 1) / pieces));
                b.Cylinder(low + corners[j % 2 == 0 ? i : (i + 1) % 4], high + corners[j % 2 == 0 ? (i + 1) % 4 : i], 0.05f, 0.05f, 3, color * 0.9f, caps: false);
            }
        }
    }

    public static void Conveyor(Plot plot, Vector3 from, Vector3 to, Rgba color)
    {
        var b = plot.On(Surface.Solid);
        Lattice(b, from, to, 1, color);
        b.Cylinder(from + Vector3.UnitY * 0.5f, to + Vector3.UnitY * 0.5f, 0.45f, 0.45f, 4, Rubber);
        // The camera keeps out of it, step by step along its slope.
        const int steps = 4;
        for (var i = 0; i < steps; i++)
        {
            var (middle, size) = (Vector3.Lerp(from, to, (i + 0.5f) / steps), Vector3.Abs(to - from) / steps + new Vector3(1.4f));
            plot.Roof(middle.X, middle.Y - size.Y / 2, middle.Z, size.X, size.Y + 0.5f, size.Z);
        }
        for (var t = 0.35f; t < 1; t += 0.3f)
        {
            var at = Vector3.Lerp(from, to, t);
            b.Cylinder(new(at.X - 0.7f, 0, at.Z), at, 0.1f, 0.1f, 4, DarkSteel, caps: false);
            b.Cylinder(new(at.X + 0.7f, 0, at.Z), at, 0.1f, 0.1f, 4, DarkSteel, caps: false);
        }
    }

    /// <summary>Gravel, sand, sawdust.</summary>
    public static void Heap(Plot plot, float x, float z, float radius, float height, Rgba color)
    {
        plot.Solid(x, z, radius * 1.2f, radius * 1.2f, height * 0.6f);
        const int sides = 11;
        var b = plot.On(Surface.Ground);
        var tip = new Vector3(x + 0.3f, height, z - 0.2f);
        for (var i = 0; i < sides; i++)
        {
            Vector3 p = Rim(i), q = Rim((i + 1) % sides), middle = (p + q) / 2 * 0.5f + tip * 0.5f;
            middle.Y = height * 0.58f;
            b.Triangle(p, q, middle, color * (0.9f + 0.2f * Noise.Chance(plot.Seed, i, 96)), middle - tip with { Y = 0 } + Vector3.UnitY);
            b.Triangle(p, middle, tip, color, middle - tip with { Y = 0 } + Vector3.UnitY);
            b.Triangle(q, middle, tip, color * 0.96f, middle - tip with { Y = 0 } + Vector3.UnitY);
        }

        Vector3 Rim(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            var r = radius * (0.85f + 0.3f * Noise.Chance(plot.Seed + (int)x, i, 97));
            return new(x + sin * r, -0.1f, z + cos * r);
        }
    }

    /// <summary>Trunks across the plot, held by stakes.</summary>
    public static void LogPile(Plot plot, float x, float z, float length, int wide, int high)
    {
        const float radius = 0.26f;
        plot.Solid(x, z, length, wide * radius * 2, high * radius * 1.7f);
        var b = plot.On(Surface.Solid);
        for (var row = 0; row < high; row++)
            for (var i = 0; i < wide - row % 2; i++)
            {
                var at = z + (i - (wide - 1) / 2f + row % 2 * 0.5f) * radius * 2;
                var y = radius + row * radius * 1.74f;
                var shift = 0.4f * (Noise.Chance(row, i, 98) - 0.5f);
                b.Cylinder(new(x - length / 2 + shift, y, at), new(x + length / 2 + shift, y, at), radius, radius * 0.9f, 6, i % 3 == 0 ? Rgba.Hex("7D5C3E") : Rgba.Hex("6B4E36"), caps: false);
                for (var end = -1; end <= 1; end += 2)
                    b.Cylinder(new(x + end * length / 2 + shift, y, at), new(x + end * (length / 2 + 0.01f) + shift, y, at), radius, 0, 6, Rgba.Hex("C9A877"), caps: false);
            }
        for (var side = -1; side <= 1; side += 2)
            for (var end = -1; end <= 1; end += 2) plot.Box(x + end * length * 0.35f, 0, z + side * (wide * radius + 0.1f), 0.15f, high * radius * 1.8f + 0.3f, 0.15f, DarkSteel);
        plot.Far.Part((int)Surface.Solid).Box(new(x, high * radius * 0.85f, z), new(length, high * radius * 1.7f, wide * radius * 2), Rgba.Hex("7D5C3E"));
    }

    public static void Boards(Plot plot, float x, float z, float height)
    {
        plot.Solid(x, z, 4, 1.3f, height);
        for (var y = 0f; y < height; y += 0.32f) plot.Box(x, y + 0.08f, z, 4, 0.24f, 1.2f, Rgba.Hex("C9A46C") * (0.9f + 0.15f * Noise.Chance((int)(y * 10), (int)z, 99)));
    }

    public static void Crates(Plot plot, float x, float z, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var (at, y) = (z + i / 2 * 1.5f, i % 2 * 1.1f);
            plot.Box(x, y, at, 1.2f, 0.15f, 1.2f, Wood * 0.8f);
            plot.Box(x, y + 0.15f, at, 1.1f, 0.9f, 1.1f, crates[(int)(Noise.Hash(plot.Seed, i, 100) % (uint)crates.Length)]);
        }
        plot.Solid(x, z + (count - 1) / 2 * 0.75f, 1.3f, count / 2 * 1.5f, 2);
    }

    public static void Container(Plot plot, float x, float z, Rgba color, float y = 0)
    {
        if (y == 0) plot.Solid(x, z, 2.5f, 6.1f, 2.6f);
        plot.Box(x, y, z, 2.44f, 2.6f, 6.06f, color);
        var wall = new Wall(new(x - 1.22f, y, z + 3.03f), -Vector3.UnitZ, 6.06f);
        for (var i = 0; i < 12; i++) wall.Panel(plot.Near, 0.2f + i * 0.48f, 0.15f, 0.2f, 2.3f, 0.03f, color * 0.86f);
        plot.Far.Part((int)Surface.Solid).Box(new(x, y + 1.3f, z), new(2.44f, 2.6f, 6.06f), color);
    }

    /// <summary>A trailer that waits for a truck, along the street.</summary>
    public static void ParkedTrailer(Plot plot, float x, float z, Rgba color)
    {
        plot.Solid(x, z, 2.5f, 12, 3.9f);
        plot.Box(x, 1.1f, z, 2.5f, 2.8f, 12, color, 0.06f);
        plot.Box(x, 1.9f, z, 2.54f, 0.5f, 12.02f, White);
        plot.Box(x, 0.85f, z, 2.3f, 0.25f, 11.8f, DarkSteel);
        var b = plot.On(Surface.Solid);
        for (var axle = 0; axle < 3; axle++) b.Cylinder(new(x - 1.2f, 0.5f, z - 4.6f + axle * 1.3f), new(x + 1.2f, 0.5f, z - 4.6f + axle * 1.3f), 0.5f, 0.5f, 10, Rubber);
        for (var side = -1; side <= 1; side += 2) plot.Box(x + side * 0.8f, 0, z + 3.2f, 0.15f, 1, 0.15f, DarkSteel);
        plot.Far.Part((int)Surface.Solid).Box(new(x, 2.4f, z), new(2.5f, 2.8f, 12), color);
    }

    public static void Fence(Plot plot, float x1, float z1, float x2, float z2, Rgba color, float height = 1.5f)
    {
        Vector3 a = new(x1, 0, z1), b = new(x2, 0, z2);
        var length = Vector3.Distance(a, b);
        var posts = Math.Max(1, (int)(length / 3));
        var builder = plot.On(Surface.Solid);
        for (var i = 0; i <= posts; i++) builder.Box(Vector3.Lerp(a, b, i / (float)posts) + new Vector3(0, height / 2, 0), new(0.1f, height, 0.1f), color * 0.85f);
        for (var rail = 0; rail < 3; rail++)
        {
            var up = new Vector3(0, height * (0.3f + 0.32f * rail), 0);
            builder.Cylinder(a + up, b + up, 0.04f, 0.04f, 4, color, caps: false);
        }
        plot.Solid((x1 + x2) / 2, (z1 + z2) / 2, MathF.Abs(x2 - x1) + 0.15f, MathF.Abs(z2 - z1) + 0.15f, height);
    }

    public static void Lamp(Plot plot, float x, float z, float towards)
    {
        plot.Solid(x, z, 0.3f, 0.3f, 7);
        var b = plot.On(Surface.Solid);
        b.Cylinder(new(x, 0, z), new(x, 7.6f, z), 0.11f, 0.07f, 6, DarkSteel, caps: false);
        b.Cylinder(new(x, 7.5f, z), new(x + towards, 7.9f, z), 0.06f, 0.05f, 4, DarkSteel, caps: false);
        plot.Box(x + towards, 7.8f, z, 0.7f, 0.16f, 0.35f, DarkSteel);
        StreetLamps.Light(plot.Near, new(x + towards, 7.78f, z), 7.66f);
    }
}
