using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Numbers and vectors as the whole game counts them.</summary>
public static class Num
{
    private const float SameSquared = 9.9999994e-11f;

    public static float Lerp(float a, float b, float t) => a + (b - a) * Math.Clamp(t, 0, 1);

    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => Vector3.Lerp(a, b, Math.Clamp(t, 0, 1));

    /// <summary>The factor at which <see cref="Lerp(float,float,float)"/> gives x, held in 0..1.</summary>
    public static float InverseLerp(float a, float b, float x) => a == b ? 0 : Math.Clamp((x - a) / (b - a), 0, 1);

    /// <summary>Direction by angle, length linear.</summary>
    public static Vector3 Slerp(Vector3 a, Vector3 b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        float la = a.Length(), lb = b.Length();
        if (la < 1e-5f || lb < 1e-5f) return Vector3.Lerp(a, b, t);
        var turn = Quaternion.Slerp(Quaternion.Identity, Turn.Between(a, b), t);
        return Vector3.Transform(a / la, turn) * (la + (lb - la) * t);
    }

    public static bool Same(Vector3 a, Vector3 b) => (a - b).LengthSquared() < SameSquared;

    public static bool Same(float a, float b) => MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 1e-6f);

    /// <summary>A length of 1e-5 or less gives zero.</summary>
    public static Vector3 Normalize(Vector3 v)
    {
        var length = v.Length();
        return length > 1e-5f ? v / length : Vector3.Zero;
    }

    /// <summary>Degrees between two directions; 0 to a zero vector.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        var scale = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return scale < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / scale, -1, 1)) * 180 / MathF.PI;
    }

    /// <summary>Critically damped follow; pass the same velocity variable each time.</summary>
    public static float SmoothDamp(float current, float target, ref float velocity, float smoothTime, float dt, float maxSpeed = float.PositiveInfinity)
    {
        smoothTime = MathF.Max(0.0001f, smoothTime);
        var omega = 2 / smoothTime;
        var decay = MathF.Exp(-omega * dt);
        var change = Math.Clamp(current - target, -maxSpeed * smoothTime, maxSpeed * smoothTime);
        var goal = current - change;
        var temp = (velocity + omega * change) * dt;
        velocity = (velocity - omega * temp) * decay;
        var next = goal + (change + temp) * decay;
        if (target - current > 0 != next > target) return next;
        velocity = 0;
        return target;
    }

    public static Vector3 SmoothDamp(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime, float dt) => new(
        SmoothDamp(current.X, target.X, ref velocity.X, smoothTime, dt),
        SmoothDamp(current.Y, target.Y, ref velocity.Y, smoothTime, dt),
        SmoothDamp(current.Z, target.Z, ref velocity.Z, smoothTime, dt));

    /// <summary>The same number for the same text, in every process.</summary>
    public static uint Hash(string text)
    {
        var hash = 2166136261u;
        foreach (var c in text) hash = (hash ^ c) * 16777619u;
        return hash;
    }
}
