using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Truck;

namespace Haulvane.Playthrough.Stages.Landscape;

/// <summary>Keeps a truck in its lane by wheel and pedal alone, as a player would. At the end of the road it starts anew.</summary>
internal sealed class LorryDriver : Component
{
    public const float KPH = 65;

    public VehicleController Truck = null!;

    /// <summary>Metres from the middle of its lane; right positive.</summary>
    public float OffLane => (Place.X - Land.RoadX(Place.Z)) * Land.Along(Place.Z).Z - Land.Lane;

    public Vector3 Place => Truck.vehicleRigidbody.Position;

    /// <summary>Puts truck and trailer onto the road, already at that speed.</summary>
    public void Start(float z, float kph)
    {
        var pose = new Pose(Land.Beside(z, Land.Lane), Turn.Look(Land.Along(z), Vector3.UnitY));
        (Truck.Transform.Pose, Truck.vehicleRigidbody.Position, Truck.vehicleRigidbody.Rotation) = (pose, pose.Position, pose.Rotation);
        Truck.vehicleRigidbody.Freeze = Truck.TrailerVC!.vehicleRigidbody.Freeze = Freeze.None;
        Truck.vehicleRigidbody.Velocity = Land.Along(z) * (kph / 3.6f);
        Truck.trailer.Align(Turn.Look(Land.Along(z - 9), Vector3.UnitY));
    }

    protected override void OnFixed()
    {
        if (Place.Z > Land.End) Start(Land.Start, KPH);
        Steer();
        Truck.input.vertical = Math.Clamp((KPH - Truck.forwardVelocity * 3.6f) * 0.25f, -0.5f, 1);
        Truck.Step(Time.FixedStep);
        Truck.TrailerVC!.Step(Time.FixedStep);
    }

    /// <summary>Along the arc that leads from here to a point in the lane ahead.</summary>
    private void Steer()
    {
        var reach = 8 + Truck.Speed * 0.8f;
        var aim = Vector3.Transform(Land.Beside(Place.Z + reach * Land.Along(Place.Z).Z, Land.Lane) - Place, Quaternion.Conjugate(Truck.vehicleRigidbody.Rotation));
        var bend = 2 * aim.X / (aim.X * aim.X + aim.Z * aim.Z);
        Truck.input.horizontal = Math.Clamp(MathF.Atan(bend * 5.3f) * 180 / MathF.PI / Truck.steering.LimitAt(Truck.SpeedKPH), -1, 1);
    }
}

/// <summary>Follows the road in its lane, on rails.</summary>
internal sealed class RoadRunner : Component
{
    private const float FinelyDrawn = 45;

    public float Z, Lane = Land.Lane, Speed = 20;

    protected override void OnFrame()
    {
        var isNear = Camera.Main?.Transform is { } eye && Vector3.DistanceSquared(eye.Position, Transform.Position) < FinelyDrawn * FinelyDrawn;
        Object.Child("LOD1")!.SetActive(isNear);
        Object.Child("LOD2")!.SetActive(!isNear);
        Z += Speed * Time.Delta * Land.Along(Z).Z;
        if (Z > Land.End) Z -= Land.End - Land.Start;
        if (Z < Land.Start) Z += Land.End - Land.Start;
        Place();
    }

    public void Place() => Transform.Pose = new Pose(Land.Beside(Z, Lane), Turn.Look(Land.Along(Z) * MathF.Sign(Speed), Vector3.UnitY));
}

/// <summary>Flies behind the trailer and swings a little in bends.</summary>
internal sealed class ChaseCamera : Component
{
    public Transform Followed = null!, Watched = null!;
    public Vector3 From = new(-4.6f, 4.2f, -13), At = new(0.4f, 1.9f, 3);

    private float yaw = float.NaN;

    protected override void OnLate()
    {
        var ahead = Followed.Forward;
        var now = MathF.Atan2(ahead.X, ahead.Z);
        yaw = float.IsNaN(yaw) ? now : yaw + MathF.IEEERemainder(now - yaw, MathF.Tau) * (1 - MathF.Exp(-4 * Time.Delta));
        Transform.Position = Followed.Position + Vector3.Transform(From, Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw));
        Transform.LookAt(Watched.ToWorldPoint(At));
    }
}
