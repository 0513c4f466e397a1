/*
 * Drives the camera through a scene object's pose and a pretended screen size, then compares
 * projected pixels, picking rays and visibility planes with points whose place is known from the
 * pose. A second test follows which camera counts as main while cameras are enabled, destroyed and
 * made inactive. The last one checks that renderers share a material until one of them asks for a
 * copy.
 */
using System.Numerics;

namespace Haulvane.Engine.Tests;

public sealed class CameraTests : EngineTest
{
    [Fact]
    public void ScreenPointsStartAtTheBottomLeftAndLeadBackIntoTheWorld()
    {
        Screen.Pretend(1600, 800);
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        // The pose is turned on two axes and moved off the origin, so a projection that ignored
        // either the turn or the position would miss the expected pixel.
        camera.Transform.Pose = new Pose(new(10, 5, -3), Turn.FromEuler(20, 90, 0));
        var ahead = camera.Transform.Position + camera.Transform.Forward * 8;
        // A point straight ahead lands in the middle of the 1600 by 800 screen, at 800, 400, and Z
        // carries its distance of 8.
        Assert.Equal(new Vector3(800, 400, 8), Round(camera.WorldToScreen(ahead)));

        var point = ahead + camera.Transform.Right * 2 + camera.Transform.Up;
        var pixel = camera.WorldToScreen(point);
        Assert.True(pixel.X > 800 && pixel.Y > 400);
        var (origin, direction) = camera.ScreenToRay(new(pixel.X, pixel.Y));
        Assert.True(Num.Angle(direction, point - origin) < 0.05f);
        Assert.True(camera.WorldToViewport(camera.Transform.Position - camera.Transform.Forward).Z < 0);

        var planes = camera.Planes();
        Assert.True(Camera.Sees(planes, new Bounds(point, Vector3.One)));
        Assert.False(Camera.Sees(planes, new Bounds(camera.Transform.Position - camera.Transform.Forward * 5, Vector3.One)));

        static Vector3 Round(Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z, 3));
    }

    [Fact]
    public void TheMainCameraIsTheTaggedOneThatWasEnabledLast()
    {
        var first = new SceneObject("A") { Tag = "MainCamera" }.Add<Camera>();
        var second = new SceneObject("B") { Tag = "MainCamera" }.Add<Camera>();
        new SceneObject("C").Add<Camera>();
        Assert.Same(second, Camera.Main);
        // Enabling again moves this camera behind the second in time, so the later enabling
        // decides and not the order of creation.
        first.Enabled = false;
        first.Enabled = true;
        Assert.Same(first, Camera.Main);
        Objects.Destroy(first);
        second.Object.SetActive(false);
        // One tagged camera is destroyed and the other inactive. The enabled camera on C has no
        // tag and must not stand in for them.
        Assert.Null(Camera.Main);
    }

    [Fact]
    public void MaterialsAreSharedUntilARendererAsksForItsOwn()
    {
        var shared = new Material("Unlit", "Paint");
        shared.Set("_Color", new Rgba(1, 0, 0));
        shared.Set("_Missing", 3);
        var a = new SceneObject("A").Add<MeshRenderer>();
        var b = new SceneObject("B").Add<MeshRenderer>();
        a.SharedMaterials = b.SharedMaterials = [shared];
        var own = a.Material!;
        own.Set("_Color", new Rgba(0, 1, 0));
        Assert.Equal("Paint (Instance)", own.Name);
        // The first read of Material makes the copy; later reads must return that same one, or the
        // colour set on it would be lost.
        Assert.Same(own, a.Material);
        Assert.Equal(1, b.SharedMaterial!.Color("_Color").R);
        Assert.False(shared.Has("_Missing"));
        Assert.Equal(new Vector4(1, 1, 0, 0), shared.Vector("_MainTex_ST"));
    }
}
