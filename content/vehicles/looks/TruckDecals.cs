using System.Numerics;

namespace Haulvane.Content.Vehicles;

/// <summary>
/// Vinyls, skins and dents lie on one picture that is wrapped around the cab:
/// its right side from back to front, the front from right to left, the left side from front to back.
/// </summary>
internal sealed class TruckDecals(TruckPlan t)
{
    public const float Side = 0.325f, Front = 1 - 2 * Side;
    private const float Low = 1.10f, HalfWidth = 1.25f;

    public Vector2 Place(Vector3 p, Vector3 normal)
    {
        var high = t.Roof + t.Deflector;
        var along = Math.Clamp((p.Z - t.CabBack) / (t.Nose - t.CabBack), 0, 1);
        var down = Math.Clamp((high - p.Y) / (high - Low), 0, 1);
        // The tops of skirts and tanks go with their sides.
        var isBehind = p.Z < t.CabBack - 0.1f;
        if (isBehind || MathF.Abs(normal.X) > MathF.Abs(normal.Z)) return new((isBehind ? p.X : normal.X) > 0 ? Side * along : 1 - Side * along, down);
        return new(Side + Front * Math.Clamp(0.5f - p.X / (2 * HalfWidth), 0, 1), down);
    }
}
