using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The stored form of a vector. Names and order bind.</summary>
[Serializable]
public struct SerializableVector3(float x, float y, float z)
{
    public float x = x, y = y, z = z;

    public static implicit operator Vector3(SerializableVector3 v) => new(v.x, v.y, v.z);
    public static implicit operator SerializableVector3(Vector3 v) => new(v.X, v.Y, v.Z);

    public override readonly string ToString() => FormattableString.Invariant($"[{x}, {y}, {z}]");
}

/// <summary>The stored form of an upright box; <see cref="size"/> is the full size.</summary>
[Serializable]
public struct SerializableBounds(SerializableVector3 center, SerializableVector3 size)
{
    public SerializableVector3 center = center, size = size;

    public readonly Vector3 min => (Vector3)center - (Vector3)size * 0.5f;

    public readonly Vector3 ClosestPoint(Vector3 point) => ((Bounds)this).Closest(point);

    public static implicit operator SerializableBounds(Bounds b) => new(b.Center, b.Size);
    public static implicit operator Bounds(SerializableBounds b) => new(b.center, (Vector3)b.size * 0.5f);

    public override readonly string ToString() => $"[center: {center}, size: {size}]";
}
