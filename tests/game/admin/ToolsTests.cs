/*
 * Checks the tools that compare, find and preview objects. Box and House build a new object on
 * each call, with sizes or places that differ by a little or by a lot: the comparers have to
 * accept the small difference and refuse the large one. The preview test writes a package of its
 * own into a temporary folder and points the packaged folder there until it ends.
 */
using Haulvane.Content;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Admin.NamingObjects;
using Haulvane.Game.Tests.Net;

namespace Haulvane.Game.Tests.Admin;

public sealed class ToolsTests : GameFixture
{
    private static Mesh Box(float size)
    {
        var shape = new MeshBuilder();
        shape.Box(default, new(size), MeshBuilder.Paint("#FFFFFF"), 0);
        return shape.Build("box");
    }

    private static SceneObject House(float doorAt = 1, float doorSize = 1)
    {
        // The house moves fifty times as far as its door does within it. House(1.001f) stands 0.05
        // further along and its door 0.001, which still passes for a copy; with 1.2 it is 10 and
        // 0.2.
        var house = new SceneObject("house") { Transform = { Position = new(doorAt * 50, 0, 0) } };
        var door = new SceneObject("door", house.Transform) { Transform = { LocalPosition = new(doorAt, 0, 0) } };
        door.Add(new MeshRenderer { Mesh = Box(1) });
        door.Add(new BoxCollider { Size = new(doorSize) });
        return house;
    }

    [Fact]
    public void Copies_are_told_from_what_only_looks_like_them()
    {
        Assert.True(MeshComparer.Equals(Box(1), Box(1.0001f)));
        Assert.False(MeshComparer.Equals(Box(1), Box(1.2f)));
        Assert.False(MeshComparer.Equals(Box(1), null));

        var house = House();
        Assert.True(ObjectComparer.Equals(house, House(1.001f)));
        Assert.False(ObjectComparer.Equals(house, House(1.2f)));
        // Only the collider differs here; the mesh of the door has the same size in both.
        Assert.False(ObjectComparer.Equals(house, House(1, 2)));
        house.Child("door")!.SetActive(false);
        Assert.False(ObjectComparer.Equals(house, House()));
    }

    [Fact]
    public void What_stands_beside_an_object_is_found_by_a_part_of_its_name()
    {
        var street = new SceneObject("street").Transform;
        SceneObject lamp = new("lamp 1", street), other = new("old lamp", street), tree = new("tree", street);
        _ = new SceneObject("lamp bulb", lamp.Transform);
        // The bulb hangs below the lamp and not beside the tree, so it is left out although its
        // name fits.
        Assert.Equal([lamp, other], new ObjectFinder(new() { ActiveObject = tree, SubName = "lamp" }).SearchInParent());
    }

    [Fact]
    public void Previews_find_an_asset_by_its_own_name_before_the_one_that_stands_beside_it()
    {
        var (before, folder) = (Folders.Packaged, Directory.CreateTempSubdirectory("haulvane-previews").FullName);
        Folders.Packaged = folder;
        // The names belong to the assets by position: the Paint material is listed as "glass", the
        // Glass material as "Window" and the mesh as "window".
        var source = new WorldsSourceAsset { Assets = [new Material("Lit", "Paint"), new Material("Unlit", "Glass"), Box(1)], AssetNames = ["glass", "Window", "window"] };
        Files.WriteWhole($"{folder}/Resources/{WorldsSourceAsset.Key("UI Worlds")}.asset", Package.Write("source", [new PackageEntry("source", false, source)], out _));
        Assert.Equal(WorldsSourceAsset.Key("ui_worlds"), WorldsSourceAsset.Key("UI Worlds"));
        // "GLASS" fits the second material's own name and the first one's listed name; the own
        // name wins, hence Unlit. "window" is also the listed name of the mesh, which is passed
        // over because a material is asked for. "box" names only the mesh and gives null.
        Assert.Equal("Unlit", WorldsSourceAsset.Load<Material>("ui worlds", "GLASS")!.Shader!.Name);
        Assert.Equal("Unlit", WorldsSourceAsset.Load<Material>("ui worlds", "window")!.Shader!.Name);
        Assert.Null(WorldsSourceAsset.Load<Material>("ui worlds", "box"));
        Assert.Null(WorldsSourceAsset.Load<Material>("other", "glass"));
        // The packaged folder is shared by the process, so it is put back before the temporary one
        // goes.
        Folders.Packaged = before;
        Directory.Delete(folder, recursive: true);
    }
}
