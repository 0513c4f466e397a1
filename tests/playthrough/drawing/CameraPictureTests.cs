/*
 * Builds small scenes before the black-clearing camera that WorldPicture puts at the origin, runs
 * a frame with Draw, and asks for colours at shares of the picture counted from the bottom left.
 * Draw steps the loop and answers for that frame alone, so a scene must be complete before it, and
 * a later change needs another Draw. Name takes a channel as full above 0.5, so slight shading or
 * blending doesn't matter. Where one camera shows what another has drawn, a lower Depth puts the
 * drawing first.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Drawing;

/// <summary>What cameras make of the world, read from the picture itself.</summary>
public sealed class CameraPictureTests : WorldPicture
{
    private static readonly Rgba red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    [WindowTheory]
    [InlineData(1)]
    [InlineData(-1)]
    public void WhatIsToTheRightIsSeenThereFromOutside(float mirrored)
    {
        // The box lies evenly about y = 0, so a scale of -1 leaves it in place but reverses the
        // winding of its triangles. Culling that ignored this would show the inside of the far
        // face.
        var b = new MeshBuilder();
        b.Box(new(3, 0, 10), new(2, 2, 2), Rgba.White with { A = 0 });
        var box = new SceneObject("Box").Add<MeshRenderer>();
        box.Transform.LocalScale = new(1, mirrored, 1);
        box.Mesh = b.Build("Box");
        box.SharedMaterial = new Material("Lit");
        box.SharedMaterial.Set("_Color", red);
        // The near face is at z = 9, half the depth of 2 before the centre at 10.
        var place = Camera.WorldToViewport(new(3, 0, 9));
        // Its far side would be dark, its near one is lit by the sun.
        var sun = new SceneObject("Sun").Add<Sun>();
        sun.Transform.LookAt(new(0.2f, -0.2f, 1));
        var at = Draw();
        Assert.True(place.X > 0.5f);
        Assert.Equal(("red", "black"), (Name(at(place.X, place.Y)), Name(at(1 - place.X, place.Y))));
    }

    [WindowFact]
    public void CamerasDrawTheirLayersIntoTheirPartInOrderOfDepth()
    {
        // Both squares fill the view, so only layers, order and part decide which colour is seen.
        // The second camera sees layer 9 alone and covers the upper right quarter, where just the
        // point (0.9, 0.9) lies.
        Square(new(0, 0, 10), 30, red);
        Square(new(0, 0, 5), 30, green).Object.Layer = 9;
        Camera.LayerMask = ~(1 << 9);
        var second = new SceneObject("Second").Add<Camera>();
        (second.LayerMask, second.Depth, second.Clear, second.Part) = (1 << 9, 1, ClearKind.Depth, new(0.5f, 0.5f, 0.5f, 0.5f));
        var at = Draw();
        Assert.Equal(("red", "red", "green"), (Name(at(0.1f, 0.9f)), Name(at(0.9f, 0.1f)), Name(at(0.9f, 0.9f))));

        // Now the second camera comes first, and the main one clears and paints red over its
        // green.
        second.Depth = -1;
        Assert.Equal("red", Name(Draw()(0.9f, 0.9f)));
    }

    [WindowFact]
    public void APictureWithinThePictureStandsUpright()
    {
        var texture = new RenderTexture(128, 128);
        var eye = new SceneObject("Eye").Add<Camera>();
        (eye.Target, eye.Depth, eye.Clear, eye.ClearColor, eye.LayerMask) = (texture, -1, ClearKind.Color, blue, 1 << 9);
        // The square spans y = 1 to 11, so the eye sees red above its middle and the blue of its
        // clearing below. A texture shown upside down would swap the two.
        Square(new(0, 6, 10), 10, red).Object.Layer = 9;
        Camera.LayerMask = ~(1 << 9);
        Square(new(0, 0, 5), 10, Rgba.White).SharedMaterial!.Set("_MainTex", texture);
        var at = Draw();
        Assert.Equal(("red", "blue"), (Name(at(0.5f, 0.8f)), Name(at(0.5f, 0.2f))));
    }

    /// <summary>As while the window is pulled larger.</summary>
    [WindowFact]
    public void TheSunShinesOnWhileTexturesForCamerasAreMade()
    {
        var b = new MeshBuilder();
        b.Box(new(0, 0, 10), new(4, 4, 2), Rgba.White with { A = 0 });
        var box = new SceneObject("Box").Add<MeshRenderer>();
        (box.Mesh, box.SharedMaterial) = (b.Build("Box"), new Material("Lit"));
        box.SharedMaterial.Set("_Color", red);
        new SceneObject("Sun").Add<Sun>().Transform.LookAt(new(0.2f, -0.2f, 1));
        var eye = new SceneObject("Eye").Add<Camera>();
        (eye.Depth, eye.LayerMask, eye.Target) = (-1, 0, new RenderTexture(8, 8));
        // The target is replaced while the frame is under way, before the main camera's turn. The
        // box is red only if the sun's light still reaches that later camera.
        eye.BeforeCull = static camera => camera.Target = new RenderTexture(8, 8);
        Assert.Equal("red", Name(Draw()(0.5f, 0.5f)));
    }

    /// <summary>The way of a game that draws its world smaller and shows it over the whole window.</summary>
    [WindowFact]
    public void TheMainCameraMayDrawIntoASmallerPicture()
    {
        // Taken before the target is set: screen positions must go on counting in pixels of the
        // window, not of the picture with a quarter of its width and height.
        var before = Camera.WorldToScreen(new(3, 0, 10));
        Camera.Target = RenderTexture.Temporary(Screen.Width / 4, Screen.Height / 4);
        // This camera sees no layer and clears nothing; it only copies the finished picture to the
        // window, after the main camera by its greater depth.
        var shown = new SceneObject("Shown").Add<Camera>();
        (shown.LayerMask, shown.Clear, shown.Depth) = (0, ClearKind.Nothing, 1);
        shown.CopiedAtEnd.Add(Camera.Target);
        Square(new(3, 0, 10), 4, red);
        Assert.Equal(before, Camera.WorldToScreen(new(3, 0, 10)));
        Assert.Equal("red", Name(Draw()(before.X / Screen.Width, before.Y / Screen.Height)));
    }

    /// <summary>Pictures are given back and taken again, by other cameras.</summary>
    [WindowFact]
    public void APictureOfAnotherCameraMayBecomeThatOfTheMainOne()
    {
        var picture = RenderTexture.Temporary(128, 128);
        var eye = new SceneObject("Eye").Add<Camera>();
        (eye.Target, eye.Depth, eye.Clear, eye.ClearColor) = (picture, -1, ClearKind.Color, blue);
        Draw();
        // The eye goes before the main camera takes over its picture. No object is drawn, so the
        // colour is that of the last clearing: blue would be the eye's, red the main camera's.
        Objects.DestroyNow(eye.Object);
        (Camera.Target, Camera.ClearColor) = (picture, red);
        var shown = new SceneObject("Shown").Add<Camera>();
        (shown.LayerMask, shown.Clear, shown.Depth) = (0, ClearKind.Nothing, 1);
        shown.CopiedAtEnd.Add(picture);
        Draw();
        Assert.Equal("red", Name(Draw()(0.5f, 0.5f)));
    }

    [WindowFact]
    public void QueuesRuleBeforeDistance()
    {
        Square(new(-4, 0, 8), 4, green with { A = 0.9f }, 3000);
        // Within one queue the farther square must come first, though it is made second; the green
        // then lies over it.
        Square(new(-4, 0, 12), 8, red, 3000);
        Square(new(4, 0, 6), 4, red);
        // It stands behind the nearer red one on the same line of sight, as 20 / 30 = 4 / 6, and
        // must still be seen because its queue is later.
        Square(new(20, 0, 30), 12, blue, 5000);
        var at = Draw();
        string At(Vector3 p) => Name(at(Camera.WorldToViewport(p).X, 0.5f));
        Assert.Equal(("green", "blue"), (At(new(-4, 0, 8)), At(new(4, 0, 6))));
    }

    /// <summary>Light is laid over the picture in another way than all else.</summary>
    [WindowFact]
    public void NothingIsMissingBesideWhatGlows()
    {
        Square(new(-3, 0, 10), 4, red);
        Square(new(3, 0, 10), 4, green, 3000);
        // The new material replaces the blue one that Square made. The glowing square stays above
        // the middle, clear of both points that are read.
        Square(new(0, 3, 5), 1, blue).SharedMaterial = new Material("Glow");
        var at = Draw();
        Assert.Equal(("red", "green"), (Name(at(0.3f, 0.5f)), Name(at(0.7f, 0.5f))));
    }

    [WindowFact]
    public void RendererBeatsMaterialBeatsGlobal()
    {
        GlobalShader.Set("_Color", red);
        var shared = new Material("Unlit");
        // This material sets no colour of its own, so the global red shows.
        Square(new(-6, 0, 10), 4, red).SharedMaterial = shared;
        var other = Square(new(0, 0, 10), 4, green);
        var own = Square(new(6, 0, 10), 4, green);
        own.SharedMaterial = other.SharedMaterial;
        // Set on the renderer alone. The middle square uses the same material and must stay green.
        own.SetValue("_Color", new Vector4(0, 0, 1, 1));
        var at = Draw();
        string At(float x) => Name(at(Camera.WorldToViewport(new(x, 0, 10)).X, 0.5f));
        Assert.Equal(("red", "green", "blue"), (At(-6), At(0), At(6)));
    }

    [WindowFact]
    public void ACameraThatIsOffDrawsTaggedThingsOnRequest()
    {
        var depth = new RenderTexture(64, 64) { Sampling = Sampling.Point };
        var lamp = new SceneObject("Lamp").Add<Camera>();
        (lamp.Enabled, lamp.Target, lamp.Clear, lamp.ClearColor, lamp.Far) = (false, depth, ClearKind.Color, red, 20);
        Square(new(-3, 0, 10), 6, Rgba.White).SharedMaterial!.RenderType = "";
        Square(new(3, 0, 10), 6, Rgba.White);
        Loop.Step();
        // Draws at once, though the camera is off and the loop passes it by.
        lamp.RenderNow(Shader.Find("LampDepth"), "RenderType");
        Camera.LayerMask = 0;
        Camera.CopiedAtEnd.Add(depth);
        var at = Draw();
        // On the left the red of the clearing remains, which is 1. On the right the square's
        // distance is written as a share of Far: 10 / 20 = 0.5.
        Assert.Equal(1, at(0.3f, 0.5f).R, 0.02f);
        Assert.Equal(0.5f, at(0.7f, 0.5f).R, 0.02f);
    }

    [WindowFact]
    public void ALampLightsWhatIsBeforeItButNotTheLayersThatItIgnores()
    {
        var night = new SceneObject("Sun").Add<Sun>();
        // Shining straight up, the sun runs along the walls and gives them no light.
        night.Transform.LookAt(Vector3.UnitY);
        foreach (var (x, layer) in new[] { (-3f, 0), (3f, 9) })
        {
            var wall = Square(new(x, 0, 12), 5, Rgba.White);
            wall.SharedMaterial = new Material("Lit");
            wall.Object.Layer = layer;
        }
        // The walls stand evenly to both sides of the lamp, well inside its 90 degrees, so only
        // the ignored layer can make them differ.
        var lamp = new SceneObject("Lamp").Add<Projector>();
        (lamp.FieldOfView, lamp.Strength, lamp.IgnoredLayers) = (90, 20, 1 << 9);
        var at = Draw();
        float At(float x) => at(Camera.WorldToViewport(new(x, 0, 12)).X, 0.5f).G;
        Assert.True(At(-3) > At(3) + 0.3f, $"{At(-3)} against {At(3)}");
    }
}
