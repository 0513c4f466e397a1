using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>
/// Walls under a gabled roof. The ridge runs along z, so that a gable looks to the front (+z) and one to the back; a house
/// whose ridge follows the street is turned by whoever places it.
/// </summary>
/// <param name="Width">Across the ridge.</param>
/// <param name="Length">Along it.</param>
/// <param name="Eaves">From the ground up to the roof at the side walls.</param>
/// <param name="Pitch">Rise of the roof for each metre.</param>
internal sealed record Shell(float Width, float Length, float Eaves, float Pitch)
{
    private const float Foot = 1.6f;

    public float Overhang { get; init; } = 0.6f;
    public float Thickness { get; init; } = 0.22f;
    public Rgba Walls { get; init; } = Rgba.Hex("E9E0CC");
    public Rgba Roof { get; init; } = Rgba.Hex("A9553A");
    public Rgba Base { get; init; } = Rgba.Hex("9A9387");
    public float BaseHeight { get; init; } = 0.5f;

    public float Ridge => Eaves + Width / 2 * Pitch;
    public Wall Front => new(new(Width / 2, 0, Length / 2), -Vector3.UnitX, Width);
    public Wall Back => new(new(-Width / 2, 0, -Length / 2), Vector3.UnitX, Width);
    public Wall RightSide => new(new(Width / 2, 0, -Length / 2), Vector3.UnitZ, Length);
    public Wall LeftSide => new(new(-Width / 2, 0, Length / 2), -Vector3.UnitZ, Length);

    /// <summary>On the roof, so far from the ridge.</summary>
    public Vector3 OnRoof(float x, float z) => new(x, Ridge - MathF.Abs(x) * Pitch, z);

    public void Build(MeshBuilder b)
    {
        b.Part((int)Surface.Solid);
        foreach (var wall in new[] { Front, Back, RightSide, LeftSide })
        {
            wall.Panel(b, -0.06f, -Foot, wall.Width + 0.12f, Foot + BaseHeight, 0.06f, Base);
            wall.Panel(b, 0, BaseHeight, wall.Width, Eaves - BaseHeight, 0, Walls);
        }
        foreach (var gable in new[] { Front, Back })
            b.Triangle(gable.At(0, Eaves), gable.At(Width, Eaves), gable.At(Width / 2, Ridge), Walls, gable.Out);
        RoofOver(b);
    }

    /// <summary>Walls and roof alone, for the version seen from afar.</summary>
    public void BuildFar(MeshBuilder b)
    {
        b.Part((int)Surface.Solid);
        foreach (var wall in new[] { Front, Back, RightSide, LeftSide }) wall.Panel(b, 0, -1, wall.Width, Eaves + 1, 0, Walls);
        foreach (var gable in new[] { Front, Back })
            b.Triangle(gable.At(0, Eaves), gable.At(Width, Eaves), gable.At(Width / 2, Ridge), Walls, gable.Out);
        var (half, end, drop) = (Width / 2 + Overhang, Length / 2 + Overhang, Overhang * Pitch);
        for (var side = -1; side <= 1; side += 2)
            b.Quad(new(side * half, Eaves - drop, -end), new(side * half, Eaves - drop, end), new(0, Ridge + Thickness, end), new(0, Ridge + Thickness, -end), Roof, new(side * Pitch, 1, 0));
    }

    private void RoofOver(MeshBuilder b)
    {
        var (half, end, drop) = (Width / 2 + Overhang, Length / 2 + Overhang, Overhang * Pitch);
        var wood = Rgba.Hex("6B4E38");
        for (var side = -1; side <= 1; side += 2)
        {
            Vector3 low1 = new(side * half, Eaves - drop, -end), low2 = low1 with { Z = end }, top1 = new(0, Ridge, -end), top2 = top1 with { Z = end };
            var up = new Vector3(0, Thickness, 0);
            b.Quad(low1 + up, low2 + up, top2 + up, top1 + up, Roof, new(side * Pitch, 1, 0));
            b.Quad(low1, low2, top2, top1, wood, new(-side * Pitch, -1, 0));
            b.Quad(low1, low2, low2 + up, low1 + up, wood, new(side, 0, 0));
            b.Quad(low2, top2, top2 + up, low2 + up, wood * 1.1f, Vector3.UnitZ);
            b.Quad(low1, top1, top1 + up, low1 + up, wood * 1.1f, -Vector3.UnitZ);
        }
    }
}
