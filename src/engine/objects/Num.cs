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

    public static bool Same(Vector2 a, Vector2 b) => (a - b).LengthSquared() < SameSquared;

    public static bool Same(Rgba a, Rgba b) => (new Vector4(a.R, a.G, a.B, a.A) - new Vector4(b.R, b.G, b.B, b.A)).LengthSquared() < SameSquared;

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

    /// <summary>Halves go to the even neighbour.</summary>
    public static int Round(float x) => (int)MathF.Round(x, MidpointRounding.ToEven);
}

/// <summary>A seeded generator of its own.</summary>
public sealed class Dice(int seed)
{
    private readonly Random random = new(seed);

    /// <summary>An integer in [a, b); a when that is empty.</summary>
    public int Next(int a, int b) => b <= a ? a : random.Next(a, b);

    /// <summary>In [a, b], both ends included.</summary>
    public float Next(float a = 0f, float b = 1f) => a + (b - a) * (random.Next(0, 1 << 24) / (float)((1 << 24) - 1));
}

/// <summary>An upright box: centre and half-extents.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Extents)
{
    public Vector3 Min => Center - Extents;
    public Vector3 Max => Center + Extents;
    public Vector3 Size => Extents * 2;

    public static Bounds FromMinMax(Vector3 min, Vector3 max) => new((min + max) / 2, (max - min) / 2);

    public Vector3 Closest(Vector3 point) => Vector3.Clamp(point, Min, Max);

    public bool Contains(Vector3 point) => Closest(point) == point;

    public Bounds Merge(Bounds other) => FromMinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public bool Intersects(Bounds o)
    {
        var d = Vector3.Abs(Center - o.Center);
        var e = Extents + o.Extents;
        return d.X <= e.X && d.Y <= e.Y && d.Z <= e.Z;
    }

    /// <summary>The upright box around this one after a transformation.</summary>
    public Bounds Transformed(in Matrix4x4 m)
    {
        var e = new Vector3(
            MathF.Abs(m.M11) * Extents.X + MathF.Abs(m.M21) * Extents.Y + MathF.Abs(m.M31) * Extents.Z,
            MathF.Abs(m.M12) * Extents.X + MathF.Abs(m.M22) * Extents.Y + MathF.Abs(m.M32) * Extents.Z,
            MathF.Abs(m.M13) * Extents.X + MathF.Abs(m.M23) * Extents.Y + MathF.Abs(m.M33) * Extents.Z);
        return new Bounds(Vector3.Transform(Center, m), e);
    }
}

/// <summary>Colour and opacity as numbers; values above 1 are kept until the picture is made.</summary>
public readonly record struct Rgba(float R, float G, float B, float A = 1)
{
    public static readonly Rgba White = new(1, 1, 1);
    public static readonly Rgba Black = new(0, 0, 0);
    public static readonly Rgba Clear = new(0, 0, 0, 0);

    /// <summary>"#RRGGBB" or "#RRGGBBAA"; white when it is neither.</summary>
    public static Rgba Hex(string text)
    {
        text = text.TrimStart('#');
        if (text.Length is not (6 or 8) || !uint.TryParse(text, System.Globalization.NumberStyles.HexNumber, null, out var v)) return White;
        if (text.Length == 6) v = v << 8 | 0xff;
        return new Rgba((v >> 24) / 255f, (v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);
    }

    public Rgba Fade(float opacity) => this with { A = A * opacity };

    public static Rgba Lerp(Rgba a, Rgba b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new Rgba(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    public static Rgba operator *(Rgba a, Rgba b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    public static Rgba operator *(Rgba a, float k) => new(a.R * k, a.G * k, a.B * k, a.A * k);

    /// <summary>Red in the lowest byte.</summary>
    public uint Pack() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    private static uint Byte(float x) => (uint)(Math.Clamp(x, 0, 1) * 255 + 0.5f);
}
