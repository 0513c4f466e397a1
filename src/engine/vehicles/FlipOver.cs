using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Puts a vehicle that lies on its side or roof, or stands on its nose, back onto its wheels.</summary>
[Serializable]
public sealed class FlipOver
{
    public float delay = 2;

    /// <summary>Degrees a second.</summary>
    public float speed = 90;

    [NotScene] public Vehicle? vc;

    private float lying;

    public bool flippedOver { get; private set; }

    /// <summary>Seconds that it has been turned without standing upright yet.</summary>
    public float Struggling { get; private set; }

    public void Update(float dt)
    {
        if (vc?.vehicleRigidbody is not { } body) return;
        var up = Vector3.Transform(Vector3.UnitY, body.Rotation);
        lying = up.Y < 0.35f && body.Velocity.Length() * 3.6f < 5 ? lying + dt : 0;
        if (lying >= delay) flippedOver = true;
        if (flippedOver && up.Y > 0.95f) flippedOver = false;
        Struggling = flippedOver ? Struggling + dt : 0;
        if (flippedOver) body.AngularVelocity = WayUp(up, body.Rotation) * (speed * MathF.PI / 180);
    }

    /// <summary>The axis of the shortest way; from the roof it goes over the side.</summary>
    private static Vector3 WayUp(Vector3 up, Quaternion rotation)
    {
        var axis = Vector3.Cross(up, Vector3.UnitY);
        return Vector3.Normalize(axis.Length() > 0.1f ? axis : Vector3.Transform(Vector3.UnitZ, rotation));
    }
}
