/*
 * Tests that object trees and assets survive being written to a package and read back, and that
 * bad packages are refused. Write and Read make the round trip through Package for most tests;
 * TreeWriter and TreeReader are used directly where a test must alter the object data inside.
 * Sources are often built in Scenes.Templates, and what comes back is compared by value or, for
 * shared things, by identity.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Haulvane.Engine.Tests;

public class PackageTests : EngineTest
{
    /// <summary>
    /// All roots go into one entry; Read returns the first root of the first entry.
    /// </summary>
    private static byte[] Write(params object[] roots) => Package.Write("test", [new PackageEntry("root", false, roots)], out _);

    private static T Read<T>(byte[] bytes) => (T)Package.Open(bytes)!.Read()[0].Roots[0];

    [Fact]
    public void A_saved_tree_comes_back_whole_asleep_and_with_its_links()
    {
        var all = CloneTests.Filled();
        all.Template = new SceneObject("template", scene: Scenes.Templates) { Tag = "Vehicle" };
        all.Template.Add<Probe>();
        var bytes = Write(all.Object);
        var copy = Read<SceneObject>(bytes).Get<Everything>()!;

        CloneTests.CheckCopy(copy);
        Assert.Equal("Vehicle", copy.Template!.Tag);
        Assert.NotSame(all.Mesh, copy.Mesh);
        // Writing the same tree again must give the same bytes, so the output may not depend on
        // chance or on the earlier write.
        Assert.Equal(bytes, Write(all.Object));
        Step(1);
        // What is read back is a template: even after a step neither the tree nor the one it links
        // to has woken.
        Assert.False(copy.HasWoken || copy.Template.Get<Probe>()!.HasWoken);
        CloneTests.CheckCopy(Objects.Clone(copy));
        Assert.Empty(Failures);
    }

    [Fact]
    public void Links_to_what_is_not_saved_are_an_error()
    {
        using var bench = new Workbench();
        var all = new SceneObject("root").Add<Everything>();
        // The transform belongs to an object outside the saved tree. The error must name both that
        // object and the field that holds the link.
        all.Parts = [new SceneObject("forgotten").Transform];
        var error = Assert.Throws<InvalidDataException>(() => Write(all.Object));
        Assert.Contains("\"forgotten\"", error.Message);
        Assert.Contains("Parts", error.Message);
        all.Parts = [];
        // A link to a service, unlike one to a stray object, does not stop the writing.
        all.Service = new Service();
        Write(all.Object);
    }

    [Fact]
    public void Assets_come_back_and_shared_ones_stay_one()
    {
        var picture = Texture.FromPixels("dots", 2, 1, [255, 0, 0, 255, 0, 0, 255, 128]);
        picture.Sampling = Sampling.Point;
        // The material is used twice below and must come back as one object, not as two equal
        // ones.
        var material = new Material("Lit", "paint") { Queue = 3000 };
        material.Set("_Color", new Rgba(1, 0.5f, 0));
        material.SetKeyword("GLOW", true);
        var root = new SceneObject("root", scene: Scenes.Templates);
        root.Add(new MeshRenderer { SharedMaterials = [material, material], Mesh = new Mesh("m", [default], [0, 0, 0], [3]) });
        root.Add(new SpriteRenderer { Sprite = new Sprite { Name = "s", Texture = picture, Insets = new Vector4(1, 2, 3, 4) } });
        root.Add(new Camera { Target = new RenderTexture(64, 32, 16) });

        var copy = Read<SceneObject>(Write(root));
        var renderer = copy.Get<MeshRenderer>()!;
        var paint = renderer.SharedMaterials[0]!;
        Assert.Same(paint, renderer.SharedMaterials[1]);
        // The shader is not copied: the material finds the one already known under its name.
        Assert.Same(Shader.Find("Lit"), paint.Shader);
        Assert.Equal((3000, true, material.Color("_Color")), (paint.Queue, paint.Keyword("GLOW"), paint.Color("_Color")));
        Assert.Equal([3], renderer.Mesh!.Parts);
        var sprite = copy.Get<SpriteRenderer>()!.Sprite!;
        Assert.Equal((new Vector4(1, 2, 3, 4), Sampling.Point, 2, 1), (sprite.Insets, sprite.Texture!.Sampling, sprite.Texture.Width, sprite.Texture.Height));
        Assert.Equal([255, 0, 0, 255, 0, 0, 255, 128], sprite.Texture.ReadPixels());
        var target = copy.Get<Camera>()!.Target!;
        Assert.Equal((64, 32, 16), (target.Width, target.Height, target.DepthBits));
    }

    [Fact]
    public void Damaged_packages_are_refused_and_never_crash()
    {
        var root = CloneTests.Filled().Object;
        var bytes = Write(root);
        // Every seventh length is tried, starting with an empty package; a cut package gives null
        // instead of an exception.
        for (var length = 0; length < bytes.Length; length += 7) Assert.Null(Package.Open(bytes[..length]));
        // The fixed seed makes a failing run repeatable.
        var random = new Random(1);
        Spoil(bytes, bad => Package.Open(bad)?.Read());
        // Hands the spoiled objects straight to TreeReader, so the damage meets the reader itself
        // and is not stopped earlier by Package.Open.
        Spoil(new TreeWriter().Finish("test", [new PackageEntry("root", false, root)]).Objects, bad => Package.Guard(() => new TreeReader(bad)));

        void Spoil(byte[] good, Action<byte[]> read)
        {
            for (var i = 0; i < 2000; i++)
            {
                var bad = (byte[])good.Clone();
                // The first eight bytes are left alone, and up to three later ones change. A
                // chance value may equal the old one or do no harm, so a good read is accepted as
                // well as InvalidDataException; any other exception fails the test.
                for (var k = 0; k < 3; k++) bad[random.Next(8, bad.Length)] = (byte)random.Next(256);
                try { read(bad); }
                catch (InvalidDataException) { }
            }
        }
    }

    [Fact]
    public void Unknown_classes_and_fields_are_passed_over()
    {
        var root = new SceneObject("root", scene: Scenes.Templates);
        root.Add(new Worker());
        root.Add(new Everything { Number = 77, Text = "kept" });
        var (_, objects) = new TreeWriter().Finish("test", [new PackageEntry("root", false, root)]);
        // Latin1 turns each byte into one character and back without loss, so binary data can be
        // edited as text.
        var text = System.Text.Encoding.Latin1.GetString(objects);
        // The new names are as long as the old ones, so all that follows keeps its place. The
        // reader then meets a class and a field it does not know.
        text = text.Replace("Engine.Tests.Worker", "Engine.Tests.Wanted").Replace("Number", "Nomber");
        var copy = (SceneObject)new TreeReader(System.Text.Encoding.Latin1.GetBytes(text))[0]!;
        var only = Assert.Single(copy.Components);
        // The unknown component is left out, and the saved 77 finds no field, so Number holds 1;
        // the text beside it still arrives.
        Assert.Equal((1, "kept"), (((Everything)only).Number, ((Everything)only).Text));
    }

    [Fact]
    public void A_large_cell_is_read_in_whole_pieces()
    {
        // The indices alone are 150,000 times two bytes, 300,000 for each of the four meshes. The
        // limit below allows 2.1 times the size of the data: two copies and a twentieth of one
        // copy per mesh on top for everything else, so buffers that grow by doubling would break
        // it.
        var (corners, triangles) = (new Vertex[30_000], new ushort[150_000]);
        var root = new SceneObject("cell", scene: Scenes.Templates);
        for (var i = 0; i < 4; i++) new SceneObject($"part {i}", root.Transform).Add(new MeshRenderer { Mesh = new Mesh("m", corners, triangles) });
        var bytes = Write(root);
        // Once unpacked, and once where it belongs.
        Assert.InRange(Yardstick.Garbage(() => Read<SceneObject>(bytes)), 0, 4 * 2.1 * (MemoryMarshal.AsBytes(corners.AsSpan()).Length + triangles.Length * 2));
    }
}
