using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Rotations in degrees: x pitch (positive looks down), y yaw (positive turns right), z roll; applied z, then x, then y.</summary>
public static class Turn
{
    private const float Deg = MathF.PI / 180;

    public static Quaternion FromEuler(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(degrees.Y * Deg, degrees.X * Deg, degrees.Z * Deg);

    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    public static Quaternion About(Vector3 axis, float degrees) =>
        Num.Normalize(axis) is var unit && unit != Vector3.Zero ? Quaternion.CreateFromAxisAngle(unit, degrees * Deg) : Quaternion.Identity;

    /// <summary>Each angle in [0, 360). Looking straight up or down, the roll is read as 0.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        var m = Matrix4x4.CreateFromQuaternion(Quaternion.Normalize(q));
        var sinPitch = -m.M32;
        if (MathF.Abs(sinPitch) > 0.999999f)
            return new Vector3(Wrap(MathF.CopySign(90, sinPitch)), Wrap(MathF.Atan2(-m.M13, m.M11) / Deg), 0);
        return new Vector3(Wrap(MathF.Asin(sinPitch) / Deg), Wrap(MathF.Atan2(m.M31, m.M33) / Deg), Wrap(MathF.Atan2(m.M12, m.M22) / Deg));
    }

    /// <summary>Looks along <paramref name="forward"/> with <paramref name="up"/> as far up as possible.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-10f) return Quaternion.Identity;
        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up, z);
        if (x.LengthSquared() < 1e-10f) x = Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? Vector3.UnitZ * -MathF.Sign(z.Y) : Vector3.UnitY, z);
        x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>The shortest turn that brings one direction onto another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        from = Num.Normalize(from);
        to = Num.Normalize(to);
        var dot = Vector3.Dot(from, to);
        if (dot < -0.999999f)
        {
            var axis = MathF.Abs(from.X) < 0.9f ? Vector3.Cross(from, Vector3.UnitX) : Vector3.Cross(from, Vector3.UnitY);
            return Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.PI);
        }
        var c = Vector3.Cross(from, to);
        return Quaternion.Normalize(new Quaternion(c, 1 + dot));
    }

    /// <summary>Degrees between two rotations, 0 to 180.</summary>
    public static float Angle(Quaternion a, Quaternion b) => 2 * MathF.Acos(MathF.Min(1, MathF.Abs(Quaternion.Dot(a, b)))) / Deg;

    /// <summary>Takes the short way; the factor is held in 0..1.</summary>
    public static Quaternion Lerp(Quaternion a, Quaternion b, float t) => Quaternion.Slerp(a, b, Math.Clamp(t, 0, 1));

    private static float Wrap(float degrees)
    {
        degrees %= 360;
        if (degrees < 0) degrees += 360;
        return degrees >= 360 ? 0 : degrees;
    }
}
