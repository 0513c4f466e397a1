/*
 * Photographs vehicle models without any background and saves them as small palette pictures. Run
 * opens one window, camera and sun for all shots; for each shot it makes the model, aims with Look
 * and takes it twice, on black and on white. Cut compares the two to find each pixel's opacity and
 * the box around the model, and Save scales that box and hands it to PalettePng. Both takes must
 * show the same view, since Cut compares them pixel by pixel.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using SkiaSharp;

namespace Haulvane.Playthrough.Pictures;

/// <summary>
/// Takes the pictures of trucks, trailers and parts that the interface shows, from the real models, into content/pictures/vehicles.
/// To be run when a model has changed: dotnet run --project tests/playthrough -- pictures [part of a name]
/// </summary>
internal static class VehiclePictures
{
    /// <summary>
    /// Size of the window and of both takes. Cut derives a pixel's column and row from it, so all
    /// of them have to agree.
    /// </summary>
    private const int Width = 1536, Height = 1024;

    public static int Run(string filter)
    {
        if (!GameWindow.Open("Pictures", Width, Height)) return 1;
        GameLayers.Define();
        Quality.Level = 4;
        var folder = Path.Combine(Repository(), "content", "pictures", "vehicles");
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        (camera.Clear, camera.PostEffects, camera.SeesFog, camera.Far) = (ClearKind.Color, false, false, 300);
        var sun = new SceneObject("Sun").Add<Sun>();
        sun.Intensity = 0.72f;
        foreach (var shot in VehicleShots.All.Where(s => s.Name.Contains(filter, StringComparison.OrdinalIgnoreCase)))
        {
            var model = shot.Make();
            Look(camera, sun, shot);
            // Black goes first: Cut takes its colours from that one.
            var (pixels, box) = Cut(Take(camera, Rgba.Black), Take(camera, Rgba.White));
            Save(Path.Combine(folder, shot.Name + ".png"), pixels, box, shot.Most);
            // Gone before the next model is made, as all shots share one scene.
            Objects.DestroyNow(model);
        }
        return 0;
    }

    /// <summary>From the front right and a little above; the sun stands behind the viewer's left shoulder.</summary>
    private static void Look(Camera camera, Sun sun, VehicleShot shot)
    {
        camera.FieldOfView = 14;
        var turn = Turn.FromEuler(shot.Pitch, shot.Yaw, 0);
        // Steps back from the middle against the direction of view, so the middle stays in the
        // centre of the picture at whatever distance.
        camera.Transform.Pose = new Pose(shot.Middle - Vector3.Transform(Vector3.UnitZ, turn) * shot.Distance, turn);
        sun.Transform.Rotation = Turn.FromEuler(42, shot.Yaw + 38, 0);
    }

    private static SKBitmap Take(Camera camera, Rgba ground)
    {
        camera.ClearColor = ground;
        Loop.Step();
        Loop.Step();
        var file = Path.GetTempFileName() + ".png";
        Platform.SavePicture(file);
        // Asks for a fixed layout of four bytes a pixel, red first, which Cut counts on.
        var picture = SKBitmap.Decode(file, new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        File.Delete(file);
        return picture;
    }

    /// <summary>What differs between both grounds is not covered.</summary>
    private static (SKBitmap Picture, SKRectI Box) Cut(SKBitmap onBlack, SKBitmap onWhite)
    {
        Span<byte> black = onBlack.GetPixelSpan().ToArray(), white = onWhite.GetPixelSpan().ToArray();
        var result = new byte[black.Length];
        // Starts inside out, so that the first covered pixel sets all four sides. Right and bottom
        // lie one past the last covered pixel, which makes right - left the width.
        int left = Width, top = Height, right = 0, bottom = 0;
        for (var i = 0; i < black.Length; i += 4)
        {
            // An uncovered pixel differs by 255 between the grounds, a solid one by 0. If each
            // channel reads 100 on black and 227 on white, the difference is 127 and the cover
            // 128.
            var cover = Math.Clamp(255 - (white[i] - black[i] + white[i + 1] - black[i + 1] + white[i + 2] - black[i + 2]) / 3, 0, 255);
            // The faintest traces are dropped, and they don't widen the box either.
            if (cover < 8) continue;
            for (var c = 0; c < 3; c++) result[i + c] = black[i + c];
            result[i + 3] = (byte)cover;
            int x = i / 4 % Width, y = i / 4 / Width;
            (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
        }
        // A colour seen on black is already multiplied by its cover, hence Premul.
        var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        System.Runtime.InteropServices.Marshal.Copy(result, 0, picture.GetPixels(), result.Length);
        return (picture, new SKRectI(left, top, right, bottom));
    }

    private static void Save(string path, SKBitmap picture, SKRectI box, SKSizeI most)
    {
        // The tighter side decides and the proportions stay: a box of 1000 x 400 that must fit
        // into 512 x 256 is scaled by 0.512, to 512 x 205. A small box is enlarged in the same
        // way.
        var scale = MathF.Min(most.Width / (float)box.Width, most.Height / (float)box.Height);
        var info = new SKImageInfo(Math.Max(1, (int)MathF.Round(box.Width * scale)), Math.Max(1, (int)MathF.Round(box.Height * scale)), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var small = new SKBitmap(info);
        using (var canvas = new SKCanvas(small))
        using (var image = SKImage.FromBitmap(picture))
            canvas.DrawImage(image, box, new SKRect(0, 0, info.Width, info.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        // PNG keeps colours that are not multiplied by opacity, so ReadPixels converts them here.
        // Scaling comes before, on multiplied colours, so that clear pixels don't darken the
        // edges.
        using var loose = new SKBitmap(info.WithAlphaType(SKAlphaType.Unpremul));
        small.PeekPixels().ReadPixels(loose.PeekPixels());
        PalettePng.Save(path, info.Width, info.Height, loose.GetPixelSpan().ToArray());
        Console.WriteLine($"{Path.GetFileName(path)}: {info.Width} x {info.Height}, {new FileInfo(path).Length / 1024} KB");
    }

    private static string Repository()
    {
        // Climbs from the folder of the running program until one holds the solution file.
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
            if (File.Exists(Path.Combine(d.FullName, "Haulvane.slnx"))) return d.FullName;
        throw new DirectoryNotFoundException("Pictures are taken from within a checkout of the repository.");
    }
}
