using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Content.Vehicles;

/// <summary>What one sees of a traffic car, and where its wheels stand.</summary>
internal sealed record CarLooks
{
    public required string Name { get; init; }
    public required Bounds Outline { get; init; }
    public required float[] Axles { get; init; }
    public required float WheelRadius { get; init; }

    /// <summary>From the middle to the outer face of the wheels of an axle.</summary>
    public required Func<float, float> OuterTrack { get; init; }
    public required Action<Model> Draw { get; init; }

    /// <summary>Where it pulls a trailer; most don't.</summary>
    public float? Coupling { get; init; }

    public bool IsBig => WheelRadius > 0.45f;

    /// <summary>All that drive in the traffic.</summary>
    public static IEnumerable<CarLooks> All => [.. Cars.All.Select(Of), .. Cars.Lorries.Select(Of)];

    /// <summary>A wheel of the left side, outer face at x = 0.</summary>
    public void DrawWheel(MeshBuilder b, Matrix4x4 place, float axle, Grade grade)
    {
        using (b.At(place))
            if (!IsBig) Wheels.Car(b, WheelRadius, 0.21f, grade);
            else
                using (b.At(new Vector3(0.16f, 0, 0)))
                    if (axle == Axles[0]) Wheels.Front(b, Disk.Steel, grade); else Wheels.Rear(b, Disk.Steel, grade);
    }

    private static CarLooks Of(CarPlan c) => new()
    {
        Name = c.Name, Axles = c.Axles, WheelRadius = c.WheelRadius,
        Outline = Bounds.FromMinMax(new(-c.Width / 2, c.Body[0].Y, c.Back), new(c.Width / 2, c.Height, c.Front)),
        OuterTrack = z => new CarBody(new Model(Grade.Low), c).OuterTrack(z),
        Draw = m => new CarBody(m, c).Build(),
    };

    private static CarLooks Of(TruckPlan t) => new()
    {
        Name = t.Name, Axles = t.Axles, WheelRadius = Wheels.Radius, Coupling = t.Box == 0 ? t.Coupling : null,
        Outline = Bounds.FromMinMax(new(-1.24f, 0.5f, t.Tail), new(1.24f, MathF.Max(t.Box, t.Roof), t.HasBonnet ? t.Nose + 0.2f : t.Nose)),
        OuterTrack = _ => 1.18f,
        Draw = m => TruckLooks.Draw(m, t),
    };
}
