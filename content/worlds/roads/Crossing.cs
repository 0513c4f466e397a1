using System.Numerics;

namespace Haulvane.Content;

/// <summary>A road as it leaves a crossing.</summary>
public sealed record Arm(RoadLine Line, bool AtStart, float Heading)
{
    public Vector2 Out => WorldPlan.Forward(Heading);

    /// <summary>From metres behind the middle of the crossing to metres along the road.</summary>
    public float Along(float out_) => AtStart ? out_ : Line.Length - out_;

    /// <summary>Seen by who leaves the crossing.</summary>
    public RoadSpot At(float out_)
    {
        var spot = Line.At(Along(out_));
        return AtStart ? spot : spot with { Forward = -spot.Forward };
    }
}

/// <summary>The middle of a place, where its roads meet.</summary>
public sealed class Crossing
{
    private const float CornerRadius = 12, BendRadius = 40;

    /// <summary>From the throat to behind the line where cars stop.</summary>
    public const float StopZone = 5.95f;

    /// <summary>Of the corners between a ring and its arms.</summary>
    public const float RingFillet = 10;

    public Crossing(Place place, IEnumerable<Arm> arms)
    {
        Place = place;
        Arms = [.. arms.OrderBy(arm => arm.Heading)];
        Throat = IsRound ? OuterRadius + 12 : MathF.Max(8, Enumerable.Range(0, Arms.Count).Max(i => CornerReach(i))) + 1;
    }

    public Place Place { get; }

    /// <summary>Clockwise.</summary>
    public IReadOnlyList<Arm> Arms { get; }

    /// <summary>Metres from the middle at which each arm begins to be an ordinary road.</summary>
    public float Throat { get; }

    /// <summary>Cars go around an island; so they do at the end of a road, where it serves for turning.</summary>
    public bool IsRound => Place.Crossing is CrossingKind.Roundabout or CrossingKind.End;

    /// <summary>With lines to wait at; they take the first metres of each arm.</summary>
    public bool HasStopLines => !IsRound && Place.Crossing != CrossingKind.Bend;
    public float OuterRadius => Place.Crossing == CrossingKind.End ? 16.5f : 20;
    public float InnerRadius => Place.Crossing == CrossingKind.End ? 7 : 11;

    /// <summary>Where cars drive around the island.</summary>
    public float LaneRadius => (OuterRadius + InnerRadius) / 2;

    public Vector3 Middle => new(Place.X, Place.Height, Place.Z);
    public float Corner => Place.Crossing == CrossingKind.Bend ? BendRadius : CornerRadius;

    /// <summary>Degrees from an arm to the next one, clockwise.</summary>
    public float AngleAfter(int arm)
    {
        var turn = (Arms[(arm + 1) % Arms.Count].Heading - Arms[arm].Heading) % 360;
        return turn <= 0 ? turn + 360 : turn;
    }

    /// <summary>How far out the rounded corner between an arm and the next begins.</summary>
    public float CornerReach(int arm)
    {
        var angle = AngleAfter(arm);
        return angle >= 175 ? 0 : (WorldPlan.StreetWidth / 2 + Corner) / MathF.Tan(angle * (MathF.PI / 360));
    }
}
