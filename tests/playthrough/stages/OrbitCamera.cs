using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Playthrough.Stages;

/// <summary>Looks at a point from all sides. Left button: turn. Right button: move the point. Wheel: distance. Escape: end.</summary>
public sealed class OrbitCamera : Component
{
    private Vector3 at;
    private float yaw, pitch, distance;

    /// <param name="yaw">Direction in which it looks: 0 along z, 90 along x.</param>
    /// <param name="pitch">Positive looks down.</param>
    public static Camera Place(Vector3 at, float yaw, float pitch, float distance, float fieldOfView = 50)
    {
        var o = new SceneObject("Stage camera") { Tag = "MainCamera" };
        var camera = o.Add<Camera>();
        (camera.FieldOfView, camera.Near, camera.Far) = (fieldOfView, 0.2f, 4000);
        var orbit = o.Add<OrbitCamera>();
        (orbit.at, orbit.yaw, orbit.pitch, orbit.distance) = (at, yaw, pitch, distance);
        orbit.Follow();
        return camera;
    }

    /// <summary>What it looks at.</summary>
    public Vector3 At => at;

    public void Lift(float up)
    {
        at.Y += up;
        Follow();
    }

    protected override void OnFrame()
    {
        var moved = Input.MouseMovement;
        if (Input.MouseHeld(0)) { yaw += moved.X * 0.25f; pitch = Math.Clamp(pitch - moved.Y * 0.25f, -89, 89); }
        if (Input.MouseHeld(1)) at -= (Transform.Right * moved.X + Transform.Up * moved.Y) * (distance * 0.0012f);
        distance *= MathF.Pow(0.89f, Input.Wheel);
        if (Input.Pressed(Key.Escape)) Platform.Quit();
        Follow();
    }

    private void Follow()
    {
        Transform.Rotation = Turn.FromEuler(pitch, yaw, 0);
        Transform.Position = at - Transform.Forward * distance;
    }
}
