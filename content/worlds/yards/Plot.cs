using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content;

/// <summary>Something upright to run into: the middle of its foot, its size across and along the plot, and its height.</summary>
internal readonly record struct Block(Vector3 Foot, Vector3 Size, float Heading);

/// <summary>
/// Level ground beside a street, to be built on. x runs away from the street, z along it in driving direction; both are 0 in the
/// middle of the edge at the street.
/// </summary>
internal sealed class Plot : IDisposable
{
    private const int Vertices = 16_000;

    private readonly IDisposable near, far;
    private readonly LevelGround lot;

    public Plot(Group group, LevelGround lot, int seed, CountryStyle style)
    {
        this.lot = lot;
        Style = style;
        Seed = seed;
        (Near, Far) = (group.Near(Surface.Solid, Vertices), group.Far(Surface.Solid, 800));
        var edge = lot.At(0, -lot.HalfWidth);
        Heading = MathF.Atan2(lot.Forward.X, lot.Forward.Y) * (180 / MathF.PI);
        near = Near.At(new Vector3(edge.X, lot.Height, edge.Y), Heading);
        far = Far.At(new Vector3(edge.X, lot.Height, edge.Y), Heading);
    }

    public CountryStyle Style { get; }
    public BuildingShapes Houses => Style.Houses;
    public MeshBuilder Near { get; }
    public MeshBuilder Far { get; }
    public float Heading { get; }
    public int Seed { get; }
    public float Depth => lot.HalfWidth * 2;
    public float Length => lot.HalfLength * 2;
    public List<Block> Solids { get; } = [];

    /// <summary>What the camera doesn't go through, though vehicles drive below it.</summary>
    public List<Block> Overhead { get; } = [];

    public MeshBuilder On(Surface surface) => Near.Part((int)surface);

    /// <summary>Keeps vehicles out of a box that stands there.</summary>
    public void Solid(float x, float z, float across, float along, float height)
    {
        var p = lot.At(z, x - lot.HalfWidth);
        Solids.Add(new(new(p.X, lot.Height, p.Y), new(across, height, along), Heading));
    }

    public void Roof(float x, float y, float z, float across, float height, float along)
    {
        var p = lot.At(z, x - lot.HalfWidth);
        Overhead.Add(new(new(p.X, lot.Height + y, p.Y), new(across, height, along), Heading));
    }

    public void Box(float x, float y, float z, float across, float height, float along, Rgba color, float bevel = 0) =>
        On(Surface.Solid).Box(new(x, y + height / 2, z), new(across, height, along), color, bevel);

    public void Dispose()
    {
        near.Dispose();
        far.Dispose();
    }
}
