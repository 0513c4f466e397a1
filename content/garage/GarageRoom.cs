/*
 * Builds the furnished garage as one object with its meshes below it. Make collects walls and roof
 * in one builder and the things in another, turns each into a mesh with Show, then adds the signs
 * and the mirroring floor. The detail reaches only the things and the strength of the mirror.
 * Walls, roof and floor share the bounds and move with them, while the bay, its marks and the rows
 * of lamps have numbers of their own.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Garage;
using SkiaSharp;
using static Haulvane.Content.MeshBuilder;

namespace Haulvane.Content.Garage;

/// <summary>The player's workshop: four walls with gates and high windows around a polished floor, and what has gathered along them.</summary>
internal static class GarageRoom
{
    /// <summary>
    /// The room is 34 wide and 36 deep. Its middle is (-9.7 + 24.3) / 2 = 7.3 and (-14 + 22) / 2 =
    /// 4; Ground sets the bay at the same 7.3 by a separate number.
    /// </summary>
    public const float Left = -9.7f, Right = 24.3f, Back = -14, Front = 22, Height = 8.6f;
    private static readonly Vector3 middle = new((Left + Right) / 2, 0, (Back + Front) / 2);
    private static readonly Rgba beam = Paint("#241C18"), lamp = Rgba.Hex("#FFF0D2"), hazard = Rgba.Hex("#E08A1E"), line = Rgba.Hex("#CFC6B6"), dark = Rgba.Hex("#2A211C");

    /// <param name="detail">0: walls and floor with little on them; 2: everything.</param>
    public static SceneObject Make(int detail)
    {
        var room = new SceneObject("Garage");
        // Show takes the materials in the order of the builder's parts: the lamp faces that
        // Ceiling puts into part 1 get the bright one.
        Material solid = GarageShaders.RoomMaterial("Garage_1_D_Things", 0.12f), wall = GarageShaders.RoomMaterial("Garage_1_D_Walls", 0.35f), bright = GarageShaders.RoomMaterial("Garage_1_D_Light", 0.75f);
        MeshBuilder walls = new(), things = new();
        GarageWalls.Wall(walls, new(middle.X, 0, Back), 0, Right - Left, "wgwww");
        GarageWalls.Wall(walls, new(Left, 0, middle.Z), 90, Front - Back, "wwwgww");
        GarageWalls.Wall(walls, new(middle.X, 0, Front), 180, Right - Left, "wggww");
        GarageWalls.Wall(walls, new(Right, 0, middle.Z), -90, Front - Back, "wwwwww");
        Ceiling(walls);
        GarageThings.Furnish(things, detail);
        // Walls and roof let the light in.
        Show("Walls", walls, false, wall, bright);
        Show("Things", things, true, solid, bright);
        Sign(room);

        var ground = new MeshBuilder();
        Ground(ground);
        var floor = Show("Garage_2_Floor", ground, false, GarageShaders.FloorMaterial("Garage_2_D_Ground"));
        floor.Add(new FloorMirror { Share = detail switch { 0 => 0.25f, 1 => 0.4f, _ => 0.5f } });
        return room;

        SceneObject Show(string name, MeshBuilder shapes, bool throwsShadow, params Material[] materials)
        {
            var o = new SceneObject(name, room.Transform);
            o.Add(new MeshRenderer { Mesh = shapes.Build(name), SharedMaterials = [.. materials], CastsShadow = throwsShadow });
            return o;
        }
    }

    /// <summary>One sheet of concrete with a bay, and hazard marks along the way out.</summary>
    private static void Ground(MeshBuilder b)
    {
        const int steps = 6;
        var concrete = Rgba.Hex("#6E6761");
        for (var i = 0; i < steps; i++)
            for (var j = 0; j < steps; j++)
            {
                // The corners come in as floats, so x / steps keeps its fraction; with integers it
                // would be 0 for all but the last edge. Each of the 36 quads is about 5.67 by 6.
                Vector3 At(float x, float z) => new(Num.Lerp(Left, Right, x / steps), 0, Num.Lerp(Back, Front, z / steps));
                b.Quad(At(i, j), At(i, j + 1), At(i + 1, j + 1), At(i + 1, j), concrete, Vector3.UnitY);
            }
        // Raised by 0.006, so that the paint does not share a plane with the concrete and flicker.
        void Strip(float x0, float x1, float z0, float z1, Rgba color) => b.Quad(new(x0, 0.006f, z0), new(x0, 0.006f, z1), new(x1, 0.006f, z1), new(x1, 0.006f, z0), color, Vector3.UnitY);
        // The bay reaches 3.1 to either side: its long lines run at x 4.2 and 10.4.
        const float bay = 3.1f, x = 7.3f;
        foreach (var side in new[] { -1, 1 }) Strip(x + side * bay - 0.06f, x + side * bay + 0.06f, -7.5f, 13.5f, line);
        Strip(x - bay, x + bay, -7.56f, -7.44f, line);
        // Two rows of slanted marks beside the bay.
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < 22; i++)
            {
                // The outer edge lies 0.47 further along z, which makes the slant. The last mark
                // starts at -7.4 + 21 * 0.95 = 12.55 and ends at 13.5, level with the long lines,
                // so a longer bay needs more marks.
                var (z, near, far) = (-7.4f + i * 0.95f, x + side * (bay + 0.45f), x + side * (bay + 0.95f));
                b.Quad(new(near, 0.006f, z), new(near, 0.006f, z + 0.48f), new(far, 0.006f, z + 0.95f), new(far, 0.006f, z + 0.47f), i % 2 == 0 ? hazard : dark, Vector3.UnitY);
            }
    }

    private static void Ceiling(MeshBuilder b)
    {
        b.Quad(new(Left, Height, Back), new(Right, Height, Back), new(Right, Height, Front), new(Left, Height, Front), Paint("#1E1815"), -Vector3.UnitY);
        // These stand at z -11, -5, 1, 7, 13 and 19, and the ones along the room at x -4.7, 1.3,
        // 7.3, 13.3 and 19.3.
        for (var z = Back + 3; z < Front; z += 6) b.Box(new(middle.X, Height - 0.35f, z), new(Right - Left, 0.5f, 0.22f), beam);
        for (var x = Left + 5; x < Right; x += 6) b.Box(new(x, Height - 0.2f, middle.Z), new(0.16f, 0.3f, Front - Back), beam);
        // Rows of long lamps over the bay.
        foreach (var x in new[] { 1.8f, 7.3f, 12.8f })
            for (var z = -5f; z <= 14; z += 4.6f)
            {
                b.Part(0).Box(new(x, Height - 1.02f, z), new(0.42f, 0.12f, 3), beam);
                // The housing ends 1.08 below the roof; the lit face hangs 0.01 lower, or the
                // housing would hide it.
                b.Part(1).Quad(new(x - 0.17f, Height - 1.09f, z - 1.44f), new(x + 0.17f, Height - 1.09f, z - 1.44f), new(x + 0.17f, Height - 1.09f, z + 1.44f), new(x - 0.17f, Height - 1.09f, z + 1.44f), lamp, -Vector3.UnitY);
                // Back to part 0, or the hangers would take the bright material of the lamp.
                b.Part(0);
                foreach (var end in new[] { -1.2f, 1.2f }) b.Box(new(x, Height - 0.6f, z + end), new(0.03f, 0.8f, 0.03f), beam);
            }
    }

    /// <summary>The house's name in light, between band and windows.</summary>
    private static void Sign(SceneObject room)
    {
        // One fifth, as the picture is 1280 by 256; another ratio would stretch the letters.
        const float width = 4.8f, height = width / 5;
        var picture = PaintedTexture.Make("GarageSign", 1280, 256, canvas =>
        {
            using var paint = new SKPaint { IsAntialias = true };
            var colors = new[] { "#F47B20", "#D93B1C", "#F3EADB" };
            for (var i = 0; i < 3; i++)
            {
                // The bars start at 36, 98 and 144. Each leans 66 to the right, so the last ends
                // at 144 + 16 + 66 = 226, clear of the letters at 290.
                float x = 36 + i * (i == 2 ? 54 : 62), w = i switch { 0 => 46, 1 => 28, _ => 16 };
                using var shape = new SKPathBuilder();
                shape.AddPoly([new(x, 212), new(x + w, 212), new(x + w + 66, 44), new(x + 66, 44)]);
                using var bar = shape.Detach();
                paint.Color = SKColor.Parse(colors[i]);
                canvas.DrawPath(bar, paint);
            }
            using var font = new SKFont(SKTypeface.FromFile(Path.Combine(ContentFolder.Path, "fonts", "Oswald_600SemiBold.ttf")), 196);
            paint.Color = SKColor.Parse("#F3EADB");
            canvas.DrawText("HAULVANE", 290, 200, SKTextAlign.Left, font, paint);
        });
        // Each sign stands 0.12 off its wall, and the second is turned round to face into the
        // room.
        foreach (var (place, yaw) in new[] { (new Vector3(0, 3.6f, Back + 0.12f), 0f), (new Vector3(14.1f, 3.6f, Front - 0.12f), 180f) })
        {
            var b = new MeshBuilder();
            using (b.At(place, yaw)) b.Quad(new(width / 2, -height / 2, 0), new(-width / 2, -height / 2, 0), new(-width / 2, height / 2, 0), new(width / 2, height / 2, 0), Rgba.White with { A = 0 }, Vector3.UnitZ);
            var material = new Material("Unlit", "Garage_1_D_Sign") { Queue = 2990 };
            material.Set("_MainTex", picture);
            var o = new SceneObject("Sign", room.Transform);
            o.Add(new MeshRenderer { Mesh = b.Build("Sign"), SharedMaterial = material, CastsShadow = false });
        }
    }
}
