/*
 * Builds a village house into two mesh builders: the near one gets walls, roof, chimney, door and
 * framed windows, the far one only the shell and bare panes. Make draws the sizes and colours once
 * and hands them to both, so the two versions match in outline. Part 0 is the resting state: Pane
 * alone switches to part 1, and it switches back, so whatever is drawn next lands in the wall
 * part.
 */
using System.Numerics;
using Haulvane.Content;
using Haulvane.Engine;
using static Haulvane.Content.MeshBuilder;

namespace Haulvane.Playthrough.Stages.Landscape;

/// <summary>Village houses: walls and roof in part 0, window panes in part 1.</summary>
internal static class Houses
{
    private static readonly string[] walls = ["#ece2cd", "#dcc3a1", "#cfd8d9", "#d7a07f", "#e9d9a8", "#f0ece2"], roofs = ["#a2523a", "#8c4a38", "#6c635f", "#5b5754"], shutters = ["#4d6b58", "#7c4434", "#51667d"];

    public static void Make(MeshBuilder b, MeshBuilder far, Vector3 at, float yaw, Dice dice)
    {
        // The ridge rises with the width: a house 8 m wide with walls of 3.4 m gets its ridge at
        // 3.4 + 3.36 = 6.76 m.
        float width = dice.Next(7, 9.5f), depth = dice.Next(9, 13f), height = dice.Next(0, 2) == 0 ? 3.4f : 6f, ridge = height + width * 0.42f;
        var wall = Paint(walls[dice.Next(0, walls.Length)]);
        var roof = Paint(roofs[dice.Next(0, roofs.Length)], 0.05f);
        var shutter = Paint(shutters[dice.Next(0, shutters.Length)], 0.1f);
        using (far.At(at, yaw)) Shell(far, width, depth, height, ridge, wall, roof);
        using (b.At(at, yaw))
        {
            Shell(b, width, depth, height, ridge, wall, roof);
            b.Box(new(0, 0.1f, 0), new(width + 0.14f, 0.9f, depth + 0.14f), (wall * 0.62f) with { A = 0 });
            b.Box(new(width * 0.22f, ridge - 0.4f, depth * 0.2f), new(0.75f, 2, 0.75f), Paint("#9b6a55"));
            b.Box(new(width * 0.22f, ridge + 0.65f, depth * 0.2f), new(0.95f, 0.12f, 0.95f), Paint("#77706a"));
            // Low walls of 3.4 m get one row of windows, at 1.75; walls of 6 m get a second at
            // 4.35, and 6.95 ends the loop.
            for (var floor = 1.75f; floor < height; floor += 2.6f)
                for (var i = -1; i <= 1; i++)
                {
                    // The middle opening on the ground floor of the +X side is the door; the floor
                    // above has a window there.
                    if (i == 0 && floor < 2) Door(b, width / 2); else Window(new(width / 2, floor, i * depth * 0.3f), Vector3.UnitX);
                    Window(new(-width / 2, floor, i * depth * 0.3f), -Vector3.UnitX);
                    // The gable ends have no middle window, only one on either side.
                    if (i == 0) continue;
                    Window(new(i * width * 0.24f, floor, depth / 2), Vector3.UnitZ);
                    Window(new(i * width * 0.24f, floor, -depth / 2), -Vector3.UnitZ);
                }
        }

        // The far builder's placement was closed after its shell, so it is opened again for each
        // pane. The pane stands 6 cm off the wall, as it has no frame to sit on, and takes a fixed
        // middle value for its light.
        void Window(Vector3 place, Vector3 outwards)
        {
            Opening(b, place, outwards, shutter, dice);
            using (far.At(at, yaw)) Pane(far, place + outwards * 0.06f, outwards, 0.5f);
        }
    }

    private static void Shell(MeshBuilder b, float width, float depth, float height, float ridge, Rgba wall, Rgba roof)
    {
        b.Part(0);
        // Reaches from 2 m below the ground to the top of the wall, so that no gap shows on a
        // slope.
        b.Box(new(0, height / 2 - 1, 0), new(width, height + 2, depth), wall);
        const float eaves = 0.55f, thick = 0.18f;
        // 0.84 is the pitch of the roof, a rise of 0.42 widths over half a width. The eaves thus
        // continue the line from ridge to wall top; change it together with the 0.42 in Make.
        float x = width / 2 + eaves, low = height - eaves * 0.84f, z = depth / 2 + eaves;
        for (var side = -1; side <= 1; side += 2)
        {
            Vector3 a = new(side * x, low, -z), c = new(side * x, low, z), d = new(0, ridge, z), e = new(0, ridge, -z), down = new(0, -thick, 0);
            b.Quad(a, c, d, e, roof, new(side, 1, 0));
            b.Quad(a + down, c + down, d + down, e + down, (roof * 0.55f) with { A = 0 }, new(-side, -1, 0));
            b.Quad(a, c, c + down, a + down, (roof * 0.7f) with { A = 0 }, new(side, 0, 0));
            b.Quad(c, d, d + down, c + down, Paint("#e6dfd0"), Vector3.UnitZ);
            b.Quad(a, e, e + down, a + down, Paint("#e6dfd0"), -Vector3.UnitZ);
            // Here side picks the front or back gable, not a roof slope. The tip stays 0.2 below
            // the ridge, under the roof's thickness of 0.18.
            b.Triangle(new(-width / 2, height, side * depth / 2), new(width / 2, height, side * depth / 2), new(0, ridge - 0.2f, side * depth / 2), wall, Vector3.UnitZ * side);
        }
    }

    private static void Opening(MeshBuilder b, Vector3 at, Vector3 outwards, Rgba shutter, Dice dice)
    {
        // The level direction along the wall, at right angles to outwards. Size needs absolute
        // values, since either direction may be negative.
        var along = new Vector3(outwards.Z, 0, -outwards.X);
        Vector3 Size(float wide, float high, float deep) => Vector3.Abs(along) * wide + new Vector3(0, high, 0) + Vector3.Abs(outwards) * deep;
        b.Part(0);
        b.Box(at, Size(1.15f, 1.35f, 0.08f), Paint("#efebe1"));
        b.Box(at - new Vector3(0, 0.72f, 0) + outwards * 0.06f, Size(1.3f, 0.08f, 0.2f), Paint("#d5cdbd"));
        for (var side = -1; side <= 1; side += 2) b.Box(at + along * (side * 0.86f), Size(0.52f, 1.35f, 0.1f), shutter);
        // The frame's face is 0.04 out from its middle, so 0.045 puts the glass just in front of
        // it.
        Pane(b, at + outwards * 0.045f, outwards, dice.Next());
    }

    /// <param name="lit">Windows light up one after the other.</param>
    private static void Pane(MeshBuilder b, Vector3 at, Vector3 outwards, float lit)
    {
        Vector3 u = new Vector3(outwards.Z, 0, -outwards.X) * 0.48f, v = new(0, 0.58f, 0);
        b.Part(1);
        b.Quad(at - u - v, at + u - v, at + u + v, at - u + v, Paint("#2c3a48") with { A = lit }, outwards);
        b.Part(0);
    }

    private static void Door(MeshBuilder b, float x)
    {
        b.Box(new(x + 0.02f, 1.25f, 0), new(0.1f, 2.2f, 1.1f), Paint("#6a4a34", 0.15f));
        b.Box(new(x + 0.5f, 0.3f, 0), new(1.1f, 0.5f, 1.8f), Paint("#b3aca0"));
        b.Box(new(x + 0.55f, 2.55f, 0), new(1.2f, 0.1f, 1.9f), Paint("#7d5a44"));
    }
}
