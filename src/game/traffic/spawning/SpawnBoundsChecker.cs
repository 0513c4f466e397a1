using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Traffic;

public enum SpawnBoundsResult { Inside, Between, Outside }

/// <summary>On the player's truck: how far around it there is traffic.</summary>
public sealed class SpawnBoundsChecker : Component
{
    private const float _deltaMin = 150, _deltaMax = 300;

    /// <summary>Nearer than this is inside.</summary>
    public static float GetDist() => _deltaMin;

    /// <summary>Farther than this is outside.</summary>
    public static float GetMaxDist() => _deltaMax;

    public SpawnBoundsResult CheckBounds(Vector3 position)
    {
        var d = Vector3.Abs(position - Transform.Position);
        var away = MathF.Max(d.X, d.Z);
        return away > _deltaMax ? SpawnBoundsResult.Outside : away < _deltaMin ? SpawnBoundsResult.Inside : SpawnBoundsResult.Between;
    }

    /// <summary>Within the square that reaches that far from you to each side.</summary>
    public static bool InBounds(Vector3 checkedPos, float distance, Vector3 yourPosition) =>
        MathF.Abs(checkedPos.X - yourPosition.X) < distance && MathF.Abs(checkedPos.Z - yourPosition.Z) < distance;
}
