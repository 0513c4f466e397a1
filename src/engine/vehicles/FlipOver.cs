using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Puts a vehicle that lies on its side back onto its wheels.</summary>
[Serializable]
public sealed class FlipOver
{
    public float delay = 2;

    /// <summary>Degrees a second.</summary>
    public float speed = 45;

    [NotScene] public Vehicle? vc;

    private float lying;

    public bool flippedOver { get; private set; }

    public void Update(float dt)
    {
        if (vc?.vehicleRigidbody is not { } body) return;
        var up = Vector3.Transform(Vector3.UnitY, body.Rotation);
        lying = up.Y < 0.35f && body.Velocity.Length() * 3.6f < 5 ? lying + dt : 0;
        if (lying >= delay) flippedOver = true;
        if (!flippedOver) return;
        var forward = Vector3.Transform(Vector3.UnitZ, body.Rotation);
        var side = Vector3.Transform(Vector3.UnitX, body.Rotation);
        if (up.Y > 0.95f) { flippedOver = false; return; }
        body.AngularVelocity = forward * ((side.Y > 0 ? -1 : 1) * speed * MathF.PI / 180);
    }
}
