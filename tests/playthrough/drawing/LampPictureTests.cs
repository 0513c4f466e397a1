using Haulvane.Content;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Drawing;

/// <summary>The light of lamps on what stands before them.</summary>
public sealed class LampPictureTests : WorldPicture
{
    /// <summary>Two lamps know what stands in their light, like those of the player's truck; the others are those of other cars.</summary>
    [WindowTheory]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void EachLampShinesOnce(int count)
    {
        (Surroundings.Ambient, new SceneObject("Sun").Add<Sun>().Intensity) = (new(0.02f, 0.02f, 0.02f), 0);
        var b = new MeshBuilder();
        b.Box(new(0, 0, 10), new(12, 12, 1), Rgba.White with { A = 0 });
        var wall = new SceneObject("Wall").Add<MeshRenderer>();
        (wall.Mesh, wall.SharedMaterial) = (b.Build("Wall"), new Material("Lit"));
        var lamps = Enumerable.Range(0, count).Select(_ => MakeLamp()).ToArray();
        var plain = Draw()(0.5f, 0.5f).G;

        foreach (var lamp in lamps.Take(2)) lamp.Material!.Set("_ShadowMap", Nothing());
        Assert.InRange(plain, 0.1f, 0.7f);
        Assert.Equal(plain, Draw()(0.5f, 0.5f).G, 0.02f);
    }

    private static Projector MakeLamp()
    {
        var material = new Material("Projector");
        material.Set("_Intensivity", 0.06f);
        var lamp = new Projector { Material = material, Far = 40 };
        new SceneObject("Lamp").Add(lamp);
        return lamp;
    }

    /// <summary>What a lamp sees that has nothing before it.</summary>
    private static RenderTexture Nothing()
    {
        var depth = new RenderTexture(16, 16) { Sampling = Sampling.Point };
        var eye = new SceneObject("Lamp's eye").Add<Camera>();
        (eye.Enabled, eye.Target, eye.Clear, eye.ClearColor, eye.LayerMask) = (false, depth, ClearKind.Color, new Rgba(1, 0, 0, 0), 0);
        eye.RenderNow(Shader.Find("LampDepth"), "RenderType");
        return depth;
    }
}
