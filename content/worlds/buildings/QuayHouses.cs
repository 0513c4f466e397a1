/*
 * Builds a warehouse, stacked containers, a crane and a lighthouse around the origin, with their
 * fronts to +z. Detail goes into near, while far gets the large masses in matching places, so a
 * change of size has to be made in both. The seed chooses colours, the warehouse number and the
 * height of the container stacks. Part sets the surface for what is drawn next, which is why glass
 * and lamp pieces are followed by a return to Solid.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>What stands at a harbour, in the colours of toys.</summary>
internal sealed partial class BuildingShapes
{
    private static readonly Rgba[] bright = [Rgba.Hex("C8503A"), Rgba.Hex("3F7FA6"), Rgba.Hex("E0A83A"), Rgba.Hex("4F8F6A"), Rgba.Hex("E7E0D2")];

    /// <summary>A hall of brick with a large number over its gate.</summary>
    private void Warehouse(MeshBuilder near, MeshBuilder far, Vector2 size, int seed)
    {
        var paint = Pick(bright, seed, 1);
        var shell = new Shell(size.X, size.Y, 6.2f, 0.5f) { Overhang = 0.35f, Walls = Pick(colors.Plaster, seed, 2), Roof = Pick(colors.Tiles, seed, 3), Base = stone, BaseHeight = 0.6f };
        shell.Build(near);
        shell.BuildFar(far);
        // Both gables get a gate. Frame, leaf and grooves lie at 0.05, 0.09 and 0.11, so each
        // shows in front of the one before.
        foreach (var gable in new[] { shell.Front, shell.Back })
        {
            gable.Panel(near, size.X / 2 - 2.6f, 0, 5.2f, 4.4f, 0.05f, Rgba.Hex("E7E0D2"));
            gable.Panel(near, size.X / 2 - 2.3f, 0.05f, 4.6f, 4.1f, 0.09f, paint);
            for (var line = 1; line < 6; line++) gable.Panel(near, size.X / 2 - 2.3f, line * 0.68f, 4.6f, 0.08f, 0.11f, paint * 0.75f);
            foreach (var x in new[] { 0.13f, 0.87f }) Joinery.Window(near, gable, size.X * x, 2, 1.3f, 1.5f, paint);
        }
        near.Part((int)Surface.Solid);
        // A disc behind the number, on the front gable only. Its face is at 0.1 and the digit
        // stands at 0.13, clear of it. A seed of 13 gives 1 + 4 = 5; seeds from 0 up always give a
        // single digit.
        near.Cylinder(new(0, 6.7f, size.Y / 2 + 0.02f), new(0, 6.7f, size.Y / 2 + 0.1f), 1.15f, 1.15f, 16, Rgba.Hex("E7E0D2"));
        // Digits are made to be seen from behind their own back.
        using (near.At(new Vector3(0, 6.7f, size.Y / 2 + 0.13f), 180)) Digits.Write(near, (1 + seed % 9).ToString(System.Globalization.CultureInfo.InvariantCulture), Vector3.Zero, 1.2f, paint * 0.7f);
        foreach (var side in new[] { shell.LeftSide, shell.RightSide })
            for (var i = 0; i < 3; i++) Joinery.Window(near, side, side.Width * (i + 0.5f) / 3, 3, 1.8f, 1.3f);
    }

    private static void Containers(MeshBuilder near, MeshBuilder far, int seed)
    {
        // For seeds from 0 up, one row is two high and the other three: seed 4 gives row 0 two
        // levels and row 1 three.
        for (var row = 0; row < 2; row++)
            for (var level = 0; level < 2 + (seed + row) % 2; level++)
            {
                var paint = Pick(bright, seed + row, level + 20);
                // Levels are 2.62 apart and boxes 2.58 high, which leaves a seam of 0.04. Odd
                // levels are shifted by 0.25, so the stack looks set down by hand.
                var middle = new Vector3(0.25f * (level % 2), level * 2.62f + 1.3f, (row - 0.5f) * 2.7f);
                near.Box(middle, new(12, 2.58f, 2.44f), paint);
                far.Box(middle, new(12, 2.58f, 2.44f), paint);
                for (var side = -1; side <= 1; side += 2)
                    for (var rib = 0; rib < 15; rib++) near.Box(middle + new Vector3(-5.5f + rib * 0.78f, 0, side * 1.24f), new(0.3f, 2.2f, 0.05f), paint * 0.86f);
                // The plate sits at 1.28, just outside the ribs, whose faces end at 1.265.
                near.Box(middle + new Vector3(3.6f, 0.3f, 1.28f), new(2.6f, 0.9f, 0.03f), Rgba.Hex("E7E0D2"));
            }
    }

    /// <summary>It lifts what the ships bring.</summary>
    private static void HarbourCrane(MeshBuilder near, MeshBuilder far, int seed)
    {
        Rgba paint = Pick(bright, seed, 1), steel = Rgba.Hex("5F666B");
        const float high = 17;
        // The feet stand at x = 4 and the legs at 3.6, which is also where the cross beams below
        // run.
        foreach (var (x, z) in new[] { (-4f, -3f), (4f, -3f), (4f, 3f), (-4f, 3f) })
        {
            near.Box(new(x, 0.3f, z), new(1.2f, 1.4f, 1.8f), steel);
            near.Box(new(x * 0.9f, high / 2, z), new(0.7f, high, 0.7f), paint);
            far.Box(new(x * 0.9f, high / 2, z), new(0.7f, high, 0.7f), paint);
        }
        foreach (var y in new[] { 7f, high })
        {
            foreach (var z in new[] { -3f, 3f }) near.Box(new(0, y, z), new(8, 0.7f, 0.6f), paint * 0.95f);
            foreach (var x in new[] { -3.6f, 3.6f }) near.Box(new(x, y, 0), new(0.6f, 0.7f, 6), paint * 0.95f);
        }
        Works.Lattice(near, new(0, high + 1.2f, -9), new(0, high + 1.2f, 17), 1.5f, paint);
        // The far box has its middle at z = 4 and is 26 long, so it covers the same -9 to 17 as
        // the lattice.
        far.Box(new(0, high + 1.2f, 4), new(1.3f, 1.3f, 26), paint);
        near.Box(new(0, high + 0.2f, -6.5f), new(3, 2.4f, 3.6f), Rgba.Hex("E7E0D2"), 0.1f);
        near.Box(new(0, high - 1.6f, 6), new(1.7f, 2, 2), paint * 1.1f, 0.1f);
        near.Part((int)Surface.Window);
        // The cabin's front is at z = 7; the pane lies 0.02 before it.
        near.Box(new(0, high - 1.5f, 7.02f), new(1.4f, 1.2f, 0.04f), Joinery.Glass);
        near.Part((int)Surface.Solid);
        near.Cylinder(new(0, high + 1, 0), new(0, high + 6, 0), 0.35f, 0.15f, 4, paint);
        foreach (var end in new[] { -8f, 15 }) near.Cylinder(new(0, high + 6, 0), new(0, high + 1.8f, end), 0.07f, 0.07f, 3, steel, caps: false);
        // High over whoever drives below.
        near.Cylinder(new(0, high + 0.6f, 12), new(0, 14, 12), 0.05f, 0.05f, 3, steel, caps: false);
        // The load reaches from 11.55 to 14.05, so the rope's end at 14 is hidden in its top.
        near.Box(new(0, 12.8f, 12), new(6, 2.5f, 2.4f), Pick(bright, seed, 9));
    }

    private static void Lighthouse(MeshBuilder near, MeshBuilder far)
    {
        Rgba red = Rgba.Hex("C2402F"), white = Rgba.Hex("EFE9DC");
        const float high = 20;
        const int bands = 5;
        // Share is the part of the height, from 0 to 1: the radius shrinks from 3 to 1.8. Bands
        // and windows both use it, so the windows follow the taper.
        float Radius(float share) => 3 - 1.2f * share;
        for (var band = 0; band < bands; band++)
        {
            // Neighbouring bands share a radius where they meet, so the wall has no steps. Only
            // the lowest begins at -1, to stay closed on uneven ground.
            var (from, to) = (band / (float)bands, (band + 1f) / bands);
            foreach (var (b, sides) in new[] { (near, 16), (far, 7) })
                b.Cylinder(new(0, band == 0 ? -1 : from * high, 0), new(0, to * high, 0), Radius(from), Radius(to), sides, band % 2 == 0 ? white : red, caps: false);
        }
        near.Cylinder(new(0, high, 0), new(0, high + 0.35f, 0), 2.6f, 2.6f, 16, Rgba.Hex("3C4146"));
        // Twelve posts, 30 degrees apart, just inside the platform's edge at 2.6; they start 0.05
        // deep in it.
        for (var i = 0; i < 12; i++) near.Cylinder(new(MathF.Sin(i * MathF.Tau / 12) * 2.45f, high + 0.3f, MathF.Cos(i * MathF.Tau / 12) * 2.45f), new(MathF.Sin(i * MathF.Tau / 12) * 2.45f, high + 1.3f, MathF.Cos(i * MathF.Tau / 12) * 2.45f), 0.04f, 0.04f, 3, white, caps: false);
        near.Part((int)Surface.Lamp);
        near.Cylinder(new(0, high + 0.35f, 0), new(0, high + 2.4f, 0), 1.15f, 1.15f, 10, Rgba.Hex("FFE9B0"));
        near.Part((int)Surface.Solid);
        near.Cylinder(new(0, high + 2.4f, 0), new(0, high + 4.2f, 0), 1.7f, 0.1f, 12, red);
        far.Cylinder(new(0, high, 0), new(0, high + 4, 0), 1.8f, 0.2f, 6, red);
        // A short flat wall stands in for the curve. It starts at x = 0.8 and runs towards -x, so
        // 0.8 along it is the tower's middle.
        Joinery.Door(near, new Wall(new(0.8f, 0, 2.98f), -Vector3.UnitX, 1.6f), 0.8f, 1.2f, 2.2f, red);
        // At y = 5.5 the share is 0.275 and the radius 2.67, so this wall stands at z = 2.65.
        foreach (var y in new[] { 5.5f, 10.5f, 15.5f }) Joinery.Window(near, new Wall(new(0.5f, 0, Radius(y / high) - 0.02f), -Vector3.UnitX, 1), 0.5f, y, 0.7f, 1.1f);
    }
}
