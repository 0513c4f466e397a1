using System.Globalization;
using System.Numerics;

namespace Haulvane.Content;

/// <summary>
/// A direction board at the kerb before a crossing. The world's builder puts a board with this <see cref="Key"/> there, the
/// table "road_pointers" says under the same key where the roads beyond the crossing lead.
/// </summary>
public sealed record RoadBoard(Vector3 Position, float Heading, string FirstLine, string SecondLine, int Sign)
{
    private const float BeforeCrossing = 65, BesideKerb = 1.4f;
    private const int NoSymbol = 1, BorderSymbol = 6;

    public string Key => string.Create(CultureInfo.InvariantCulture, $"{Position.X}_{Position.Y}_{Position.Z}");

    internal object Row => new { pointer_id = Key, header_text = FirstLine, footer_text = SecondLine, sign = Sign };

    public static IEnumerable<RoadBoard> AllOf(WorldPlan world) =>
        from place in world.Places
        where place.Crossing is not (CrossingKind.Bend or CrossingKind.End)
        from street in world.StreetsOf(place.Name)
        select Before(world, place, street.To, street.Heading);

    private static RoadBoard Before(WorldPlan world, Place place, Place comingFrom, float street)
    {
        var outward = WorldPlan.Forward(street);
        var point = place.Centre + outward * BeforeCrossing - WorldPlan.Right(outward) * (WorldPlan.StreetWidth / 2 + BesideKerb);
        var heading = WorldPlan.Turn(street + 180);
        var ahead = world.StreetsOf(place.Name)
            .Where(way => way.To != comingFrom)
            .OrderBy(way => Math.Abs(MathF.IEEERemainder(way.Heading - heading, 360)))
            .Select(way => way.To)
            .ToArray();
        return new RoadBoard(
            new(MathF.Round(point.X, 1), MathF.Round(place.Height, 1), MathF.Round(point.Y, 1)),
            heading,
            ahead[0].Text,
            ahead.Length > 1 ? ahead[1].Text : place.Text,
            ahead.Take(2).Any(way => way.Label != null) ? BorderSymbol : NoSymbol);
    }
}
