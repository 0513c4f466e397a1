/*
 * Provides simple traffic: meshes of a lorry and a car put together from boxes, extruded outlines
 * and cylinders, materials for them, and a component that moves an object along the road. Truck
 * and Car draw the shell first, then switch parts and add the details, repeating those on both
 * sides in a loop and sharing Wheel. Forward is positive Z and the ground is at height 0.
 * RoadRunner keeps only its position along the road and works out the whole pose from it in each
 * frame.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using static Haulvane.Content.MeshBuilder;

namespace Haulvane.Playthrough.Stages.Landscape;

/// <summary>Stand-ins for real vehicles: body paint in part 0, all else in part 1.</summary>
internal static class Vehicles
{
    private static readonly Rgba dark = Paint("#1d1f22", 0.2f), steel = Paint("#b9bcc0", 0.8f), glass = Paint("#1c2630", 1), red = Paint("#d8200f", 0.8f), amber = Paint("#f29a1c", 0.7f), white = Paint("#f4f2ea", 0.6f);

    /// <summary>
    /// The array order must follow the mesh parts: index 0 colours the shell, index 1 the rest.
    /// Each call makes new materials, so a colour set for one vehicle doesn't spread to others.
    /// </summary>
    public static Material[] Materials(Rgba paint, float metal = 0)
    {
        var body = new Material("Paint");
        body.Set("_Color", paint);
        body.Set("_PaintMetallic", metal);
        return [body, new Material("Lit")];
    }

    /// <summary>A lorry with a box of 8 m, standing on its wheels at 0.</summary>
    public static Mesh Truck()
    {
        var b = new MeshBuilder();
        // White, because the vehicle's own colour comes from the _Color of its material.
        var shell = Paint("#ffffff", 0.9f);
        b.Box(new(0, 2.0f, 4.9f), new(2.46f, 2.1f, 2.2f), shell, 0.16f);
        b.Box(new(0, 3.35f, 4.65f), new(2.3f, 0.9f, 1.6f), shell, 0.24f);
        // What is added from here on lands in the second part. A shell box moved below this line
        // would lose the body paint.
        b.Part(1);
        b.Box(new(0, 2.42f, 6.0f), new(2.16f, 0.95f, 0.06f), glass, 0.03f);
        b.Box(new(0, 1.55f, 6.02f), new(1.5f, 0.5f, 0.06f), dark, 0.02f);
        b.Box(new(0, 0.72f, 5.85f), new(2.46f, 0.5f, 0.4f), dark, 0.08f);
        // Reaches from -5.4 to 3.2 along Z, which leaves a gap of 0.6 to the back of the cab at
        // 3.8. Doors, rods and rear lamps are set against the end at -5.4.
        b.Box(new(0, 2.72f, -1.1f), new(2.5f, 2.85f, 8.6f), Paint("#ece7da", 0.35f), 0.05f);
        b.Box(new(0, 1.02f, 0.2f), new(1.0f, 0.26f, 10.6f), dark, 0.04f);
        b.Box(new(0, 0.62f, -5.25f), new(2.3f, 0.14f, 0.14f), Paint("#d9d3c4", 0.4f), 0.03f);
        // Takes just -1 and 1, so multiplying X by side mirrors every detail.
        for (var side = -1; side <= 1; side += 2)
        {
            b.Box(new(side * 1.235f, 2.45f, 5.1f), new(0.03f, 0.8f, 1.1f), glass, 0.01f);
            b.Box(new(side * 1.52f, 2.55f, 5.85f), new(0.2f, 0.8f, 0.16f), dark, 0.05f);
            b.Box(new(side * 0.95f, 0.95f, 6.06f), new(0.44f, 0.24f, 0.05f), white, 0.04f);
            // Spans 1.245 to 1.265 across, while the wall of the box is at 1.25. Sinking in
            // slightly and standing out avoids two faces in the same plane, which would flicker.
            b.Box(new(side * 1.255f, 1.55f, -1.1f), new(0.02f, 0.42f, 8.5f), Paint("#d2452a", 0.5f));
            // Twelve ribs from -5.1 to 2.93, within the length of the box.
            for (var k = 0; k < 12; k++) b.Box(new(side * 1.262f, 2.95f, -5.1f + k * 0.73f), new(0.04f, 2.1f, 0.07f), Paint("#ddd8ca", 0.3f), 0.012f);
            b.Box(new(side * 0.61f, 2.72f, -5.42f), new(1.14f, 2.65f, 0.05f), Paint("#e6e0d2", 0.35f), 0.02f);
            for (var k = 0; k < 2; k++) b.Box(new(side * (0.2f + 0.55f * k), 2.72f, -5.48f), new(0.045f, 2.6f, 0.045f), steel, 0.012f);
            for (var k = 0; k < 4; k++) b.Box(new(side * 1.17f, 1.75f + k * 0.66f, -5.48f), new(0.14f, 0.1f, 0.06f), steel, 0.02f);
            b.Box(new(side * 0.95f, 0.98f, -5.42f), new(0.44f, 0.17f, 0.08f), red, 0.03f);
            b.Box(new(side * 0.62f, 0.98f, -5.42f), new(0.14f, 0.15f, 0.08f), amber, 0.03f);
            Wheel(b, side * 1.05f, 4.9f, 0.5f, 0.34f, 22);
            Wheel(b, side * 1.05f, -2.6f, 0.5f, 0.34f, 22);
            Wheel(b, side * 1.05f, -3.8f, 0.5f, 0.34f, 22);
            b.Box(new(side * 1.02f, 1.12f, -3.2f), new(0.42f, 0.06f, 2.4f), dark, 0.02f);
        }
        b.Box(new(0, 0.98f, -5.45f), new(0.52f, 0.13f, 0.03f), Paint("#efe39c", 0.3f), 0.01f);
        return b.Build("Truck");
    }

    public static Mesh Car()
    {
        var b = new MeshBuilder();
        var shell = Paint("#ffffff", 0.9f);
        // Points are pairs of Z and height, listed from the rear over the top to the front, and
        // the outline is stretched across X from -0.88 to 0.88.
        b.Extrude([new(-2.1f, 0.35f), new(-2.15f, 0.8f), new(-1.95f, 0.98f), new(0.95f, 0.95f), new(2.0f, 0.78f), new(2.12f, 0.5f), new(2.05f, 0.3f)], -0.88f, 0.88f, shell);
        b.Extrude([new(-1.35f, 1.42f), new(-1.2f, 1.47f), new(0.1f, 1.47f), new(0.25f, 1.42f)], -0.66f, 0.66f, shell);
        b.Part(1);
        // A single block of glass forms all windows. It is wider than the roof plate, 0.74 against
        // 0.66, and no pillars are drawn.
        b.Extrude([new(-1.85f, 0.97f), new(-1.4f, 1.43f), new(0.28f, 1.42f), new(0.98f, 0.94f)], -0.74f, 0.74f, glass);
        for (var side = -1; side <= 1; side += 2)
        {
            b.Box(new(side * 0.66f, 0.75f, -2.12f), new(0.36f, 0.14f, 0.06f), red, 0.02f);
            b.Box(new(side * 0.64f, 0.66f, 2.08f), new(0.36f, 0.14f, 0.08f), white, 0.02f);
            Wheel(b, side * 0.80f, -1.3f, 0.32f, 0.2f, 12);
            Wheel(b, side * 0.80f, 1.32f, 0.32f, 0.2f, 12);
        }
        b.Box(new(0, 0.38f, 0), new(1.7f, 0.16f, 4.1f), dark, 0.04f);
        return b.Build("Car");
    }

    private static void Wheel(MeshBuilder b, float x, float z, float radius, float width, int sides)
    {
        // The axle lies at a height of one radius, so the tyre just touches the ground.
        Vector3 At(float u) => new(x + u, radius, z);
        b.Cylinder(At(-width / 2), At(width / 2), radius, radius, sides, Paint("#1a1a1b", 0.05f));
        // The sign of x picks the outer face: at x = -1.05 and width 0.34 it is -0.17, and the hub
        // stands out by another 6 percent, about 1 cm. A wheel at x = 0 would have no outer side.
        var out1 = MathF.Sign(x) * width / 2;
        b.Cylinder(At(out1), At(out1 * 1.06f), radius * 0.62f, radius * 0.55f, sides / 2, steel);
    }
}

/// <summary>Follows the road in its lane.</summary>
internal sealed class RoadRunner : Component
{
    public float Z, Lane = 2, Speed = 20;

    protected override void OnFrame()
    {
        // Speed counts along Z, not along the road, so stretches at an angle are covered a little
        // faster. A negative Speed makes oncoming traffic.
        Z += Speed * Time.Delta;
        // 1100 is the length from -240 to 860. Shifting by it instead of resetting keeps the
        // overshoot: 861 becomes -239.
        if (Z > 860) Z -= 1100;
        if (Z < -240) Z += 1100;
        Place();
    }

    /// <summary>
    /// The sign turns the vehicle to face the way it moves, so Speed must not be 0, which would
    /// leave no direction to look in.
    /// </summary>
    public void Place() => Transform.Pose = new Pose(Land.Beside(Z, Lane), Turn.Look(Land.Along(Z) * MathF.Sign(Speed), Vector3.UnitY));
}
