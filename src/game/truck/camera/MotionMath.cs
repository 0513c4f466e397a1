using System.Numerics;

namespace Haulvane.Game.Truck;

/// <summary>Motions that come out the same at every frame rate.</summary>
public static class MotionMath
{
    private const float OrbitRate = 24, Least = 0.000025f;

    /// <summary>The share of a distance that is gone after a time.</summary>
    public static float Damping(float rate, float deltaTime) => 1 - MathF.Exp(-MathF.Max(rate, 0) * MathF.Max(deltaTime, 0));

    /// <summary>Takes this frame's part of a queued movement; the last rest goes with it.</summary>
    public static Vector2 ConsumeOrbit(ref Vector2 remaining, float deltaTime)
    {
        var step = remaining * Damping(OrbitRate, deltaTime);
        remaining -= step;
        if (remaining.LengthSquared() >= Least) return step;
        step += remaining;
        remaining = default;
        return step;
    }
}
