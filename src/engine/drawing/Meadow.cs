/*
 * Builds grass triangles in memory and draws them from one vertex strip, cut into equal slots, one
 * for each entry of patches. In each frame Draw lets Follow free far slots and fill at most two
 * missing squares, then culls, then draws unlit and lamplit squares in separate passes. Grow
 * writes a square into the shared scratch array, and Follow uploads it before the next one
 * overwrites it.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>
/// Blades of grass around the camera, on ground whose surface is "Grass", in the colours of its picture.
/// They are put up square by square as the camera comes near, into memory that is used again and again.
/// </summary>
internal static class Meadow
{
    private const float Square = 8, Reach = 34, HighestEye = 25;
    /// <summary>
    /// SquareVertices is 170 * 3 * 3 = 1530, the most that Grow can write, so neither scratch nor a
    /// slot overflows.
    /// </summary>
    private const int Squares = 96, Tufts = 170, Blades = 3, SquareVertices = Tufts * Blades * 3, NewEachFrame = 2;

    private static readonly Patch[] patches = new Patch[Squares];
    private static readonly Vertex[] scratch = new Vertex[SquareVertices];
    private static GpuStrip? strip;
    private static Material? grass;
    private static uint dice;

    private struct Patch
    {
        public bool Used, IsSeen;
        public int X, Z, Count, Lamps;
        public Vector3 Center;
    }

    public static void Draw(FrameValues picture, ReadOnlySpan<Vector4> planes)
    {
        if (Quality.Level < 2) return;
        strip ??= new GpuStrip(Squares * SquareVertices);
        Follow(picture.Eye);
        grass ??= new Material("Grass");
        if (Renderer3D.Program(grass) is not { } program) return;
        Raylib_cs.Rlgl.DisableBackfaceCulling();
        // Headlights reach few squares; the dearer program is for these alone.
        var lamps = 0;
        for (var i = 0; i < Squares; i++)
        {
            ref var patch = ref patches[i];
            patch.IsSeen = patch is { Used: true, Count: > 0 } && IsSeen(patch.Center, planes);
            patch.Lamps = patch.IsSeen ? Lamps.Reaching(Layers.Default, patch.Center, new Vector3(Square / 2, 1, Square / 2)) : 0;
            lamps |= patch.Lamps;
        }
        Draw(program, picture, 0);
        if (lamps != 0) Draw(Renderer3D.LampProgram(grass, program, Lamps.HaveMaps(lamps)), picture, lamps);
        Raylib_cs.Rlgl.EnableBackfaceCulling();
    }

    private static void Draw(GpuProgram program, FrameValues picture, int lamps)
    {
        program.Activate();
        program.SetFrame(picture);
        program.SetValues(grass!, null);
        if (lamps != 0) program.SetLamps(lamps);
        // A square's own Lamps decides which of the two passes it belongs to, so none is drawn
        // twice.
        for (var i = 0; i < Squares; i++)
            if (patches[i].IsSeen && patches[i].Lamps != 0 == (lamps != 0)) strip!.Draw(i * SquareVertices, patches[i].Count);
    }

    public static void Forget()
    {
        (strip, grass) = (null, null);
        // Has to go together with the strip: patches still marked as used would be drawn from a
        // new strip that was never filled.
        Array.Clear(patches);
    }

    /// <summary>Gives squares up that lie behind, and fills the nearest missing ones.</summary>
    private static void Follow(Vector3 eye)
    {
        // Squares are made within 34 m and given up beyond 46 m, so that small steps back and
        // forth don't build the same one again and again.
        const float keep = Reach + Square * 1.5f;
        for (var i = 0; i < Squares; i++)
            if (patches[i].Used && Away(patches[i].X, patches[i].Z, eye) > keep) patches[i].Used = false;
        for (var made = 0; made < NewEachFrame; made++)
        {
            if (Missing(eye) is not { } square) return;
            var free = Array.FindIndex(patches, static p => !p.Used);
            // All 96 slots can be taken, as a circle of 46 m covers about 104 squares; the missing
            // one then waits until a slot falls free.
            if (free < 0) return;
            Grow(ref patches[free], square.X, square.Z, eye);
            // A square without grass stays used with Count 0, so it is neither uploaded nor tried
            // again.
            if (patches[free].Count > 0) strip!.Set(free * SquareVertices, scratch, patches[free].Count);
        }
    }

    private static (int X, int Z)? Missing(Vector3 eye)
    {
        // Floor, not a mere cast, keeps negative places right: -3 / 8 lies in square -1, not 0.
        int x0 = (int)MathF.Floor(eye.X / Square), z0 = (int)MathF.Floor(eye.Z / Square), reach = (int)(Reach / Square) + 1;
        (int, int)? best = null;
        // Starting at Reach leaves out the far corners of the 11 by 11 squares searched.
        var nearest = Reach;
        for (var z = z0 - reach; z <= z0 + reach; z++)
            for (var x = x0 - reach; x <= x0 + reach; x++)
            {
                var away = Away(x, z, eye);
                if (away >= nearest || IsThere(x, z)) continue;
                (best, nearest) = ((x, z), away);
            }
        return best;
    }

    private static bool IsThere(int x, int z)
    {
        foreach (ref readonly var p in patches.AsSpan()) if (p.Used && p.X == x && p.Z == z) return true;
        return false;
    }

    private static float Away(int x, int z, Vector3 eye) => Vector2.Distance(new((x + 0.5f) * Square, (z + 0.5f) * Square), new(eye.X, eye.Z));

    private static bool IsSeen(Vector3 center, ReadOnlySpan<Vector4> planes)
    {
        // The planes aren't normalised, so the margin is multiplied by the length of their normal.
        // Its 7.2 m is more than the 5.7 m from centre to corner, which leaves some room for
        // uneven ground.
        foreach (ref readonly var p in planes)
            if (Vector4.Dot(new Vector4(center, 1), p) < -Square * 0.9f * new Vector3(p.X, p.Y, p.Z).Length()) return false;
        return true;
    }

    private static void Grow(ref Patch patch, int x, int z, Vector3 eye)
    {
        patch = new Patch { Used = true, X = x, Z = z, Center = new Vector3((x + 0.5f) * Square, eye.Y, (z + 0.5f) * Square) };
        // The seed comes from the square alone, so unchanged ground grows the same tufts each
        // time. The last bit is set because the shifts in Next turn zero into zero forever.
        dice = (uint)(x * 374761393 + z * 668265263) | 1;
        for (var i = 0; i < Tufts; i++)
        {
            float px = (x + Next()) * Square, pz = (z + Next()) * Square;
            if (GroundAt(px, pz, eye.Y) is not { } hit || Color(hit) is not { } color) continue;
            // The last tuft found sets the height used for culling and lamps; with none, the eye's
            // height stays.
            patch.Center.Y = hit.Point.Y;
            for (var blade = 0; blade < Blades; blade++) Blade(ref patch.Count, hit.Point, color);
        }
    }

    private static void Blade(ref int count, Vector3 at, Rgba color)
    {
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        float high = 0.16f + 0.24f * Next(), wide = 0.035f + 0.03f * Next(), lean = 0.22f * Next();
        var root = at + new Vector3(Next() - 0.5f, 0, Next() - 0.5f) * 0.45f - new Vector3(0, 0.06f, 0);
        var side = new Vector3(cos, 0, sin) * wide;
        var tip = root + new Vector3(-sin * lean, high, cos * lean);
        var light = 0.85f + 0.4f * Next();
        Add(ref count, root - side, color * 0.86f, 0);
        Add(ref count, root + side, color * 0.86f, 0);
        Add(ref count, tip, color * light, high);
    }

    /// <summary>The height above the root travels along, so that far blades can sink into the ground.</summary>
    private static void Add(ref int count, Vector3 p, Rgba color, float up) =>
        scratch[count++] = new Vertex { Position = p, Normal = 127 << 8, Color = (color with { A = up > 0 ? 1 : 0 }).Pack(), TexCoord = new Vector2(up, 0) };

    /// <summary>The topmost thing that doesn't move; null unless it is grass.</summary>
    private static RayHit? GroundAt(float x, float z, float y)
    {
        // The first ray starts 25 m above the eye and ends 37.5 m below it. A hit on a moving body
        // starts it again 1 cm lower, and after three of these the place stays bare.
        var from = new Vector3(x, y + HighestEye, z);
        for (var i = 0; i < 3; i++)
        {
            if (Physics.Ray(from, -Vector3.UnitY, HighestEye * 2.5f, triggers: false) is not { } hit) return null;
            if (hit.Body == null) return hit.Collider.Surface == "Grass" ? hit : null;
            from = hit.Point - new Vector3(0, 0.01f, 0);
        }
        return null;
    }

    /// <summary>The picture of a ground covers it from corner to corner. Sand, rock and ploughed earth stay bare.</summary>
    private static Rgba? Color(in RayHit hit)
    {
        if (hit.Collider is not GroundCollider ground || hit.Object.Get<MeshRenderer>()?.SharedMaterial?.Texture("_MainTex") is not Texture picture || picture.ReadPixels() is not { } pixels) return null;
        var p = (hit.Point - hit.Object.Transform.Position) / (ground.Quads * ground.Step);
        // Rows run against Z: at p.Z = 0.25 a picture 256 high is read in row 192. The clamp keeps
        // p.X = 1 from reading one pixel too far.
        int x = Math.Clamp((int)(p.X * picture.Width), 0, picture.Width - 1), y = Math.Clamp((int)((1 - p.Z) * picture.Height), 0, picture.Height - 1);
        var i = (y * picture.Width + x) * 4;
        float r = pixels[i] / 255f, g = pixels[i + 1] / 255f, b = pixels[i + 2] / 255f;
        // (100, 110, 50) passes, with 110 > 80 and 50 < 79; grey (120, 120, 120) fails, as 120 is
        // not below 86.
        return g > r * 0.8f && b < g * 0.72f ? new Rgba(r, g, b) : null;
    }

    private static float Next()
    {
        // The 24 bits kept fit a float exactly, so the result is at least 0 and always below 1.
        dice ^= dice << 13; dice ^= dice >> 17; dice ^= dice << 5;
        return (dice & 0xffffff) / 16777216f;
    }
}
