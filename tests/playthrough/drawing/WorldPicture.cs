using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Playthrough.Driver;

namespace Haulvane.Playthrough.Drawing;

/// <summary>An empty scene in the window, with a camera at the origin that looks along z, and pixels that can be asked for.</summary>
public abstract class WorldPicture : IDisposable
{
    private readonly InputDriver driver = new();

    protected WorldPicture()
    {
        var o = new SceneObject("Camera") { Tag = "MainCamera" };
        Camera = o.Add<Camera>();
        (Camera.Clear, Camera.ClearColor, Camera.SeesFog) = (ClearKind.Color, Rgba.Black, false);
        Surroundings.Sky = null;
    }

    protected Camera Camera { get; }

    public void Dispose() => driver.Dispose();

    /// <summary>Runs a frame and answers the colour at those shares of the picture, from the bottom left.</summary>
    protected Func<float, float, Rgba> Draw()
    {
        Loop.Step();
        var file = Path.GetTempFileName();
        Assert.True(Platform.SavePicture(Path.ChangeExtension(file, ".png")));
        var picture = Texture.FromPng("Picture", File.ReadAllBytes(Path.ChangeExtension(file, ".png")));
        File.Delete(file);
        File.Delete(Path.ChangeExtension(file, ".png"));
        var pixels = picture.ReadPixels()!;
        return (x, y) =>
        {
            var i = ((int)((1 - y) * (picture.Height - 1)) * picture.Width + (int)(x * (picture.Width - 1))) * 4;
            return new Rgba(pixels[i] / 255f, pixels[i + 1] / 255f, pixels[i + 2] / 255f);
        };
    }

    /// <summary>A flat square that faces the camera, in a colour of its own without light.</summary>
    protected static MeshRenderer Square(Vector3 at, float size, Rgba color, int queue = 2000)
    {
        var b = new MeshBuilder();
        var h = size / 2;
        b.Quad(new(-h, -h, 0), new(h, -h, 0), new(h, h, 0), new(-h, h, 0), Rgba.White, -Vector3.UnitZ);
        var r = new SceneObject("Square").Add<MeshRenderer>();
        r.Transform.Position = at;
        r.Mesh = b.Build("Square");
        r.SharedMaterial = new Material("Unlit") { Queue = queue };
        r.SharedMaterial.Set("_Color", color);
        return r;
    }

    protected static string Name(Rgba c) => (c.R > 0.5f, c.G > 0.5f, c.B > 0.5f) switch
    {
        (true, false, false) => "red",
        (false, true, false) => "green",
        (false, false, true) => "blue",
        (true, true, true) => "white",
        (true, true, false) => "yellow",
        (false, false, false) => "black",
        _ => c.ToString(),
    };
}
