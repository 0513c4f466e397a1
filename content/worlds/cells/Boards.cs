/*
 * Draws the boards of a cell into the shared mesh of the roadside, and adds scene objects for what
 * a mesh can't hold: texts, symbols and triggers. Draw sends direction boards to Directions, and
 * walks the road lines for town names and speed limits. Panel draws an empty board and returns an
 * object with the same pose, to which Child and Text attach the rest. The mesh part ends up in
 * things, so Draw has to run before that group is built.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;

namespace Haulvane.Content;

/// <summary>Signs that have something to say: direction boards, town names, and the speed limits that traffic reads.</summary>
internal sealed class Boards(World world, SceneObject cell, Group things, Vector3 corner, Func<Vector3, bool> isHere)
{
    private const string Font = "RobotoCondensed_700Bold";

    private static readonly Rgba white = Rgba.Hex("EFEDE6"), post = Rgba.Hex("8C9092"), metal = Rgba.Hex("A4A8A9"), ink = Rgba.Hex("1E2225");

    public void Draw()
    {
        foreach (var board in RoadBoard.AllOf(world.Plan))
            if (isHere(board.Position)) Directions(board);
        foreach (var line in world.Roads.Lines)
        {
            // On a shorter line the two town names would stand too close: at exactly this length
            // they are still 200 - 2 * 32 = 136 apart. Such a line gets no speed limits either.
            if (line.Length < 2 * WorldPlan.StreetLength + 200) continue;
            // Who comes into the town at the start of a line drives against it, hence -1; at the
            // far end one drives along it.
            Town(line, WorldPlan.StreetLength + 32, -1, line.Road.From);
            Town(line, line.Length - WorldPlan.StreetLength - 32, 1, line.Road.To);
            Limits(line);
        }
    }

    private void Directions(RoadBoard board)
    {
        const float wide = 2.5f, high = 1.5f, foot = 2.7f;
        var pose = Panel(board.Position, board.Heading, wide, high, foot, world.Style.Boards);
        // The coloured plate ends 0.08 before the board's middle plane, so at -0.1 texts and
        // symbol float 0.02 before it and don't flicker.
        var container = Child(pose, "Texts", new(0.35f, foot + high / 2, -0.1f));
        var symbol = Child(pose, "Symbol", new(-0.85f, foot + high / 2, -0.1f)).Add<SpriteRenderer>();
        symbol.CastsShadow = false;
        symbol.Object.Transform.LocalScale = new(0.7f);
        var sign = pose.Add<RoadSign>();
        (sign._id, sign._textContainer, sign._pointerImage) = (board.Key, container.Transform, symbol);
        // Both texts start empty; RoadSign holds them under the board's key.
        sign._bigText = Text(container, "Big", 0.3f, 0.46f, white, "");
        sign._smallText = Text(container, "Small", -0.34f, 0.36f, white, "");
    }

    /// <summary>At the right of who comes into the town.</summary>
    private void Town(RoadLine line, float along, int direction, string name)
    {
        var town = world.Plan.PlaceOf(name);
        if (town.Zone == 0) return;
        var spot = line.At(along);
        if (!isHere(spot.Middle)) return;
        // Degrees, with 0 along +Z. A forward of (1, 0) gives 90, and -90 with direction -1. The
        // same sign moves the board to the other side of the road below.
        var heading = MathF.Atan2(spot.Forward.X * direction, spot.Forward.Y * direction) * (180 / MathF.PI);
        var pose = Panel(spot.Beside(direction * (spot.HalfWidth + 2.4f)), heading, 2.6f, 0.8f, 1.5f, white);
        // Arabic letters reach further down than any reach up.
        var text = Text(pose, "Name", 1.93f, 0.48f, ink, town.Text, -0.1f);
        text.Room = 2.3f;
        text.Object.Add(new LocalizationStatic3DText { key = town.Text, thisText = text });
    }

    private void Limits(RoadLine line)
    {
        foreach (var limit in SpeedLimits.Of(line))
        {
            var spot = line.At(limit.Along);
            if (!isHere(spot.Middle)) continue;
            var o = new SceneObject("SpeedLimit", cell.Transform) { Layer = GameLayers.TrafficLight };
            // Half of the half width from the middle, and a box as wide as HalfWidth: with 4 it
            // stands at 2 and spans 0 to 4, just the lanes of one direction.
            o.Transform.LocalPosition = spot.Beside(limit.Direction * spot.HalfWidth / 2, 1) - corner;
            o.Transform.LocalEuler = new(0, MathF.Atan2(spot.Forward.X, spot.Forward.Y) * (180 / MathF.PI), 0);
            var box = o.Add<BoxCollider>();
            box.IsTrigger = true;
            box.Size = new(spot.HalfWidth, 0.2f, 0.1f);
            o.Add<SpeedLimitSign>().Set(limit.Value);
        }
    }

    /// <summary>An empty board on two posts; it looks to who drives along its heading.</summary>
    private SceneObject Panel(Vector3 place, float heading, float wide, float high, float foot, Rgba color)
    {
        var b = things.Near(Surface.Solid, 200);
        using (b.At(place, heading))
        {
            // The posts stand 0.3 of the width to either side, and start half a metre down so that
            // no gap shows on sloping ground.
            for (var side = -1; side <= 1; side += 2) b.Cylinder(new(side * wide * 0.3f, -0.5f, 0.04f), new(side * wide * 0.3f, foot + high, 0.04f), 0.05f, 0.05f, 5, post, caps: false);
            // Far enough apart for eyes that see both from across a town.
            Sheet(-0.03f, color == white ? post : white, -Vector3.UnitZ);
            Sheet(0.01f, metal, Vector3.UnitZ);
            // It is 0.05 smaller than the sheet behind it on each side, which leaves the sheet's
            // colour as a border. That is why a white board gets a grey sheet.
            b.Box(new(0, foot + high / 2, -0.06f), new(wide - 0.1f, high - 0.1f, 0.04f), color);
            // Behind it run the rails that hold it.
            foreach (var up in new[] { 0.22f, 0.78f }) b.Box(new(0, foot + high * up, 0.05f), new(wide - 0.16f, 0.08f, 0.06f), post);
        }
        // The mesh takes world places through the group, but this object hangs in the cell, so
        // corner comes off.
        var o = new SceneObject("Board", cell.Transform);
        o.Transform.LocalPosition = place - corner;
        o.Transform.LocalEuler = new(0, heading, 0);
        return o;

        void Sheet(float z, Rgba paint, Vector3 looks) =>
            b.Quad(new(-wide / 2, foot, z), new(wide / 2, foot, z), new(wide / 2, foot + high, z), new(-wide / 2, foot + high, z), paint, looks);
    }

    private static SceneObject Child(SceneObject parent, string name, Vector3 place)
    {
        var o = new SceneObject(name, parent.Transform);
        o.Transform.LocalPosition = place;
        return o;
    }

    private static TextRenderer Text(SceneObject parent, string name, float up, float size, Rgba color, string text, float before = 0)
    {
        var renderer = Child(parent, name, new(0, up, before)).Add<TextRenderer>();
        (renderer.Text, renderer.Font, renderer.Size, renderer.Color, renderer.CastsShadow) = (text, Font, size, color, false);
        return renderer;
    }
}
