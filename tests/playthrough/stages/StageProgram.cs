/*
 * Runs one stage from the command line. Run looks the stage up, opens the window and calls
 * Prepare, which sets up the scene and then builds the stage. Without --picture or --measure the
 * window's own loop takes over; otherwise frames are stepped by hand, measured and saved. The
 * result is the exit code: 0 for success, 1 for help, a window that did not open or a picture that
 * was not saved.
 */
using System.Globalization;
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Playthrough.Stages;

/// <summary>Shows one stage in the window, or takes its picture.</summary>
public static class StageProgram
{
    public static int Help()
    {
        Console.WriteLine("stage <name> [--picture out.png] [--size 1280x720] [--from yaw,pitch,distance] [--at x,y,z] [--fov 50] [--hour 9] [--clouds 0..1] [--quality 0..4] [--scale 0..1] [--frames 5] [--measure 200]");
        Console.WriteLine("Stages: " + string.Join(", ", StageList.All.Select(s => s.Stage.Name)));
        return 1;
    }

    public static int Run(string[] args)
    {
        // With no argument or an unknown name this yields a default tuple whose Stage is null,
        // which leads to Help.
        var found = StageList.All.FirstOrDefault(s => args.Length > 0 && s.Stage.Name == args[0]);
        if (found.Stage is not { } stage) return Help();
        var size = Numbers(Option(args, "size", "1280x720").Replace('x', ','));
        if (!GameWindow.Open("Stage: " + stage.Name, (int)size[0], (int)size[1])) return 1;
        Prepare(found, args);

        var picture = Option(args, "picture", "");
        var measured = (int)Numbers(Option(args, "measure", "0"))[0];
        if (picture == "" && measured == 0) return GameWindow.Run();
        for (var i = 0; i < Numbers(Option(args, "frames", stage.Frames.ToString()))[0]; i++) Loop.Step();
        // Measuring steps 20 frames and then the measured ones, so a picture taken in the same run
        // shows a later moment.
        if (measured > 0) FrameMeter.Run(measured);
        return picture == "" || Platform.SavePicture(picture) ? 0 : 1;
    }

    /// <summary>Puts up light, camera and ground, and then the stage itself.</summary>
    public static void Prepare((StageAttribute Stage, Action Build) found, string[] args)
    {
        // The order matters: quality is set before anything is built from it, and the camera
        // exists before Build, since stages read Camera.Main.
        GameLayers.Define();
        Quality.Level = (int)Numbers(Option(args, "quality", "2"))[0];
        SetLight(Numbers(Option(args, "hour", "9"))[0], Numbers(Option(args, "clouds", "0.25"))[0]);
        var from = Numbers(Option(args, "from", found.Stage.From));
        var at = Numbers(Option(args, "at", found.Stage.At));
        OrbitCamera.Place(new Vector3(at[0], at[1], at[2]), from[0], from[1], from[2], Numbers(Option(args, "fov", "50"))[0]);
        if (found.Stage.Ground) LayGround();
        found.Build();
        var scale = Numbers(Option(args, "scale", "1"))[0];
        if (scale < 1) Camera.Main!.Object.Add(new FewerPoints { Scale = scale });
    }

    private sealed class FewerPoints : Game.World.ReducedCamera
    {
        public float Scale;

        protected override (int Width, int Height) Size() => (Scaled(Screen.Width, Scale), Scaled(Screen.Height, Scale));
    }

    /// <summary>
    /// Returns the argument after the first "--name", so "--fov 30" gives "30". If the name is
    /// missing or comes last, the fallback is returned.
    /// </summary>
    internal static string Option(string[] args, string name, string otherwise) =>
        Array.IndexOf(args, "--" + name) is var i and >= 0 && i + 1 < args.Length ? args[i + 1] : otherwise;

    private static float[] Numbers(string text) => [.. text.Split(',').Select(t => float.Parse(t, CultureInfo.InvariantCulture))];

    /// <summary>The sun rises at 6 in the east, and stands highest in the south.</summary>
    internal static void SetLight(float hour, float clouds)
    {
        var sun = new SceneObject("Sun").Add<Sun>();
        sun.ShadowStrength = 1 - 0.8f * clouds;
        // Hour 6 gives 0, 12 gives a quarter turn and 18 a half turn. At noon the direction is (0,
        // 0.82, -0.57), about length 1, so -z is south.
        var angle = (hour - 6) * MathF.PI / 12;
        var towards = new Vector3(MathF.Cos(angle), MathF.Sin(angle) * 0.82f, -MathF.Sin(angle) * 0.57f);
        sun.Transform.LookAt(sun.Transform.Position - towards);
        Surroundings.Sky?.Set("_CloudCutoff", 1 - 1.6f * clouds);
        // Headlights go from 0 at a sun height of 0.12 to 1 at -0.06; at hour 6, with height 0,
        // they are at two thirds.
        GlobalShader.Set("_TruckHeadlightStrength", Num.InverseLerp(0.12f, -0.06f, towards.Y));
    }

    internal static void LayGround()
    {
        var b = new MeshBuilder();
        // In squares, since the air before it is reckoned at their corners.
        const float half = 600, square = 40;
        for (var z = -half; z < half; z += square)
            for (var x = -half; x < half; x += square)
                b.Quad(new(x, 0, z), new(x + square, 0, z), new(x + square, 0, z + square), new(x, 0, z + square), MeshBuilder.Paint("#7d8a4c"), Vector3.UnitY);
        var ground = new SceneObject("Ground").Add<MeshRenderer>();
        ground.Mesh = b.Build("Ground");
        ground.SharedMaterial = new Material("Ground", "Grass");
    }
}
