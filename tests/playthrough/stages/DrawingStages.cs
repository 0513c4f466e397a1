/*
 * Builds small test scenes that StageList finds by their Stage attribute. StageProgram.Prepare
 * runs them once light, camera and ground are up, so Camera.Main! can be used here without a
 * check. Geometry is gathered in a MeshBuilder and handed to Show, which makes the scene object
 * and returns its renderer. Boxes is also the backdrop of Headlights, Rain and Batch, so moving
 * its solids changes those too.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using static Haulvane.Content.MeshBuilder;

namespace Haulvane.Playthrough.Stages;

/// <summary>What the drawing folder can do, one thing at a time.</summary>
public static class DrawingStages
{
    [Stage("boxes", At = "0,1.5,0", From = "20,12,14")]
    private static void Boxes()
    {
        var b = new MeshBuilder();
        b.Box(new(-3, 1, 0), new(2, 2, 2), Paint("#c4402c", 0.6f), 0.12f);
        b.Box(new(0, 1.5f, 0), new(2, 3, 2), Paint("#e8e2d2", 0.1f), 0.05f);
        b.Cylinder(new(3, 0, 0), new(3, 2.6f, 0), 1, 1, 28, Paint("#3f6ea5", 0.9f));
        b.Cylinder(new(0, 0, 4), new(0, 5, 4), 1.6f, 0, 9, Paint("#4d7a3c"));
        Show("Boxes", b.Build("Boxes"), new Material("Lit"));
    }

    /// <summary>Every built-in surface on a ball, and a piece of road.</summary>
    [Stage("materials", At = "0,1,4", From = "0,22,21")]
    private static void Materials()
    {
        string[] shaders = ["Lit", "Paint", "Leaves", "Ground", "Water", "Window", "Glass", "Unlit"];
        for (var i = 0; i < shaders.Length; i++)
        {
            var b = new MeshBuilder();
            Ball(b, 1, Paint("#c8503a", 0.7f));
            var ball = Show(shaders[i], b.Build(shaders[i]), new Material(shaders[i]));
            // Subtracting 3.5, the middle of the indices 0 to 7, centres the row, so x runs from
            // -8.4 to 8.4. Another shader in the list needs a new middle.
            ball.Transform.Position = new((i - 3.5f) * 2.4f, 1.1f, 0);
            if (shaders[i] != "Paint") continue;
            ball.Material!.Set("_Color", Rgba.Hex("#2f5fa8"));
            ball.Material.Set("_PaintMetallic", 0.85f);
            ball.Material.Set("_reflectionIntensity", 0.65f);
        }
        for (var wet = 0; wet < 2; wet++)
        {
            var b = new MeshBuilder();
            float x = wet == 0 ? -10 : 0, left = wet == 0 ? -5 : -5;
            // The strip's centre is x + 5 and u runs from -5 to 5, so the first strip covers -10
            // to 0 and the second 0 to 10. The texture coordinate carries the same u, whose limit
            // has to agree with _HalfWidth below.
            int Corner(float u, float v) => b.Vertex(new(x + 5 + u, 0.05f, v), Vector3.UnitY, Paint("#ffffff", 0.1f), new(u, v));
            int p = Corner(left, 3), q = Corner(-left, 3), r = Corner(-left, 60), s = Corner(left, 60);
            b.Triangle(p, s, r);
            b.Triangle(p, r, q);
            var road = new Material("Road");
            road.Set("_HalfWidth", 5f);
            road.Set("_WaterLevel", (float)wet);
            Show("Road", b.Build("Road"), road);
        }
    }

    private static void Ball(MeshBuilder b, float radius, Rgba color)
    {
        const int across = 32, down = 16;
        // Both loops include their end, which gives 17 rows of 33 vertices. The last column
        // repeats the first one's place, but with 1 instead of 0 as texture coordinate, so the
        // picture closes at the seam.
        for (var j = 0; j <= down; j++)
            for (var i = 0; i <= across; i++)
            {
                var (sin, cos) = MathF.SinCos(j * MathF.PI / down);
                var n = new Vector3(MathF.Cos(i * MathF.Tau / across) * sin, cos, MathF.Sin(i * MathF.Tau / across) * sin);
                var v = b.Vertex(n * radius, n, color, new(i / (float)across, j / (float)down));
                if (i == 0 || j == 0) continue;
                // A row holds across + 1 = 33 vertices, so v - 33 is the neighbour one row back
                // and v - 34 the one before that. This needs Vertex to return consecutive numbers;
                // the first row and column lack such neighbours and are skipped.
                b.Triangle(v - across - 2, v - across - 1, v);
                b.Triangle(v - across - 2, v, v - 1);
            }
    }

    /// <summary>Best at --hour 22: two lamps, the left one with a depth map, so that things throw shadows into its light.</summary>
    [Stage("headlights", At = "0,1,4", From = "0,22,17")]
    private static void Headlights()
    {
        Boxes();
        foreach (var (x, hasMap) in new[] { (-1.5f, true), (2.5f, false) })
        {
            var o = new SceneObject("Lamp");
            o.Transform.Pose = new Pose(new(x, 1.2f, -7), Turn.FromEuler(4, 0, 0));
            var lamp = o.Add<Projector>();
            (lamp.Far, lamp.FieldOfView, lamp.Aspect, lamp.Material) = (40, 42, 1.6f, new Material("Projector"));
            lamp.Material.Set("_Intensivity", 8);
            if (!hasMap) continue;
            var map = new RenderTexture(512, 512, 16) { Sampling = Sampling.Point };
            lamp.Material.Set("_ShadowMap", map);
            // The camera hangs on the lamp and repeats its far distance, field of view and aspect.
            // If they differed, the map would not match the lit area.
            var eye = new SceneObject("Occlusion", o.Transform).Add<Camera>();
            (eye.Enabled, eye.Near, eye.Far, eye.FieldOfView, eye.Target, eye.Clear, eye.ClearColor) = (false, 0.15f, 40, 42, map, ClearKind.Color, new Rgba(1, 0, 0, 0));
            eye.Aspect = 1.6f;
            // The camera is disabled and gets drawn by hand before the main camera culls, so the
            // map is filled before the lamp's light is drawn with it.
            Camera.Main!.BeforeCull += _ => eye.RenderNow(Shader.Find("LampDepth"), "RenderType");
        }
    }

    /// <summary>A pane in the rain, a wiper half across, smoke and a lamp behind it.</summary>
    [Stage("rain", At = "0,1.6,0", From = "0,4,5", Frames = 90)]
    private static void Rain()
    {
        Boxes();
        var b = new MeshBuilder();
        b.Quad(new(-1.6f, 0.8f, -3), new(1.6f, 0.8f, -3), new(1.6f, 2.6f, -2.6f), new(-1.6f, 2.6f, -2.6f), Paint("#cfe0e8", 1), -Vector3.UnitZ);
        var glass = new Material("Glass");
        glass.Set("_RainCutoff", 1);
        glass.Set("_RainCutoffSpeed", 0.5f);
        Show("Pane", b.Build("Pane"), glass);

        var rain = Skies.Drops(1500, new(12, 2, 12));
        rain.Rate = rain.Greatest;
        new SceneObject("Rain") { Transform = { Position = new(0, 14, 2) } }.Add(rain);

        var smoke = new SceneObject("Smoke").Add<Particles>();
        smoke.Transform.Position = new(3, 2.7f, 0);
        (smoke.Rate, smoke.LifeSeconds, smoke.StartColor, smoke.EndColor) = (14, 2.5f, new(0.35f, 0.35f, 0.36f, 0.5f), new(0.7f, 0.7f, 0.72f, 0));
        smoke.VelocitySpread = new(0.25f, 0.2f, 0.25f);
        new SceneObject("Flare").Add<Flare>().Transform.Position = new(-3, 2.3f, -1.05f);
    }

    /// <summary>The batch by itself: colours, a picture, clipping, drawn over the world.</summary>
    [Stage("batch")]
    private static void Batch()
    {
        Boxes();
        var checks = new byte[8 * 8 * 4];
        // Adding the row number i / 8 shifts the pattern by one in each row: pixel 0 is bright,
        // pixel 8 below or above it is dark. All four bytes get the same value, the fourth
        // included.
        for (var i = 0; i < 64; i++) checks.AsSpan(i * 4, 4).Fill((i + i / 8) % 2 == 0 ? (byte)255 : (byte)90);
        var picture = Texture.FromPixels("Checks", 8, 8, checks);
        picture.SetPixels(0, 0, 2, 1, [255, 0, 0, 255, 0, 255, 0, 255]);
        Camera.Main!.AfterDraw += _ =>
        {
            Batch2D.Begin();
            Batch2D.Rectangle(new Box2(40, 40, 300, 120), new Rgba(0.06f, 0.08f, 0.1f, 0.7f));
            Batch2D.Rectangle(new Box2(60, 60, 80, 80), Rgba.White, picture);
            // The next rectangle is 160 by 80, of which this clip lets 100 by 40 through.
            Batch2D.Clip = new Box2(160, 60, 100, 40);
            Batch2D.Rectangle(new Box2(160, 60, 160, 80), new Rgba(1, 0.6f, 0.2f));
            Batch2D.End();
        };
    }

    public static MeshRenderer Show(string name, Mesh mesh, params Material[] materials)
    {
        var r = new SceneObject(name).Add<MeshRenderer>();
        r.Mesh = mesh;
        r.SharedMaterials = materials;
        return r;
    }
}
