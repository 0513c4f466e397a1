using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Quests;

namespace Haulvane.Content;

/// <summary>The boards of a garage, over its gates and at the road: they say whose it is, or that it is for sale.</summary>
internal static class GarageSigns
{
    private const string Font = "RobotoCondensed_700Bold";

    private static readonly Rgba dark = Rgba.Hex("2F3A46"), orange = Rgba.Hex("FFAD2E"), red = Rgba.Hex("C8402F"), white = Rgba.Hex("F3EADB"), post = Rgba.Hex("8C9092");

    public static void Add(SceneObject cell, Vector3 corner, in LevelGround lot, int id)
    {
        var edge = lot.At(0, -lot.HalfWidth);
        var root = new SceneObject("GarageSign", cell.Transform);
        root.Transform.LocalPosition = new Vector3(edge.X, lot.Height, edge.Y) - corner;
        root.Transform.LocalEuler = new(0, MathF.Atan2(lot.Forward.X, lot.Forward.Y) * (180 / MathF.PI), 0);

        // Over the gates it looks to the road, beside the road to who comes along.
        var gates = Board(root, new(18, 6.05f, 0), 90, 17, 1.9f, 1.3f, hasPosts: false);
        var road = Board(root, new(10.6f, 3.6f, -18.4f), 0, 4.2f, 1.2f, 0.8f, hasPosts: true);
        root.Add(new GarageSign { ID = id, _text1 = gates, _text2 = road, _defaultMaterials = Stripes(root, "Own", orange), _buyMaterials = Stripes(root, "For sale", red) });
    }

    private static TextRenderer Board(SceneObject root, Vector3 middle, float heading, float wide, float high, float letters, bool hasPosts)
    {
        var board = new SceneObject("Board", root.Transform);
        (board.Transform.LocalPosition, board.Transform.LocalEuler) = (middle, new(0, heading, 0));
        Shapes(board, "Panel", b =>
        {
            b.Box(default, new(wide, high, 0.16f), dark);
            for (var side = -1; side <= 1 && hasPosts; side += 2) b.Cylinder(new(side * wide * 0.35f, -middle.Y - 0.3f, 0.1f), new(side * wide * 0.35f, high / 2, 0.1f), 0.08f, 0.08f, 6, post, caps: false);
        });
        var text = new SceneObject("Text", board.Transform).Add<TextRenderer>();
        // Arabic letters reach further down than any reach up.
        text.Transform.LocalPosition = new(0, letters * 0.04f, -0.14f);
        (text.Font, text.Size, text.Room, text.Color, text.CastsShadow) = (Font, letters, wide - letters / 2, white, false);
        return text;
    }

    /// <summary>Below both boards, where it cuts into no letter.</summary>
    private static SceneObject Stripes(SceneObject root, string name, Rgba color)
    {
        var look = new SceneObject(name, root.Transform);
        Shapes(look, "Stripes", b =>
        {
            b.Box(new(17.9f, 4.98f, 0), new(0.16f, 0.24f, 17), color);
            b.Box(new(10.6f, 2.91f, -18.5f), new(4.2f, 0.18f, 0.16f), color);
        });
        look.SetActive(false);
        return look;
    }

    private static void Shapes(SceneObject parent, string name, Action<MeshBuilder> draw)
    {
        var group = new Group(name, hasFar: false);
        draw(group.Near(Surface.Solid, 200));
        foreach (var _ in group.Build(parent, Layers.Default)) { }
    }
}
