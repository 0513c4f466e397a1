using System.Numerics;

namespace Haulvane.Engine;

/// <summary>The coupling: a truck's plate or a trailer's kingpin.</summary>
[Serializable]
public sealed class TrailerHandler
{
    public bool isTrailer;

    /// <summary>Where both meet, on truck and trailer alike.</summary>
    public SceneObject? attachmentPoint;

    /// <summary>What a trailer stands on while it is alone.</summary>
    public SceneObject? trailerStand;

    /// <summary>On truck and trailer alike.</summary>
    [NotScene] public bool attached;

    /// <summary>The trailer behind this truck.</summary>
    [NotScene] public Vehicle? trailerVC;

    [NotScene] public Vehicle? vc;

    /// <summary>The joint, which a coupled trailer carries.</summary>
    public Coupling? Joint => isTrailer ? joint : trailerVC?.trailer.joint;

    private Coupling? joint;

    internal Vector3 PointInVehicle => attachmentPoint == null || vc == null ? default : PointOf(vc, attachmentPoint);

    /// <summary>The trailer turns like the truck, both points meet, and the joint holds them from then on.</summary>
    public void AttachTrailer(Vehicle? towed)
    {
        if (towed == null || vc == null || isTrailer) return;
        if (trailerVC != null && trailerVC != towed) DestroyTrailer();
        trailerVC = towed;
        towed.input = vc.input;
        towed.trailer.trailerStand?.SetActive(false);
        Align(vc.vehicleRigidbody.Rotation);
        attached = towed.trailer.attached = true;
        vc.Get<CenterOfMass>()?.SetTruckWithTrailer();
        towed.trailer.Couple(vc);
        towed.Active = vc.Active;
    }

    /// <summary>Where the trailer must stand, turned as it is, so that both points meet.</summary>
    public Vector3 GetTrailerPosition() => trailerVC == null || vc == null ? default : PositionFor(trailerVC.vehicleRigidbody.Rotation);

    /// <summary>Puts the trailer behind the truck, turned so, at rest to it.</summary>
    public void Align(Quaternion rotation)
    {
        if (trailerVC == null || vc == null) return;
        var body = trailerVC.vehicleRigidbody;
        trailerVC.Transform.Pose = new Pose(PositionFor(rotation), rotation);
        (body.Rotation, body.Position) = (rotation, PositionFor(rotation));
        (body.Velocity, body.AngularVelocity) = (vc.vehicleRigidbody.Velocity, default);
        foreach (var w in trailerVC.wheels) w.wheelController.ResetMotion();
    }

    /// <summary>Removes the joint; the trailer stays where it is.</summary>
    public void DestroyTrailer()
    {
        if (trailerVC == null) return;
        var towed = trailerVC;
        trailerVC = null;
        attached = towed.trailer.attached = false;
        if (towed.trailer.joint.Exists()) Objects.DestroyNow(towed.trailer.joint);
        towed.trailer.joint = null;
        towed.input = new InputStates { vc = towed };
    }

    /// <summary>Notices a trailer that was destroyed by somebody else.</summary>
    public void Update(float dt)
    {
        if (isTrailer || trailerVC == null || trailerVC.Exists()) return;
        trailerVC = null;
        attached = false;
        vc?.Get<CenterOfMass>()?.SetEmptyTruck();
    }

    private void Couple(Vehicle truck)
    {
        if (joint.Exists()) Objects.DestroyNow(joint);
        joint = new Coupling { Anchor = PointInVehicle, OtherAnchor = truck.trailer.PointInVehicle, Other = truck.vehicleRigidbody };
        vc!.Object.Add(joint);
    }

    private Vector3 PositionFor(Quaternion rotation)
    {
        var truck = vc!.vehicleRigidbody;
        return truck.Position + Vector3.Transform(PointInVehicle, truck.Rotation) - Vector3.Transform(trailerVC!.trailer.PointInVehicle, rotation);
    }

    private static Vector3 PointOf(Vehicle vehicle, SceneObject point)
    {
        var place = Vector3.Zero;
        for (var t = point.Transform; t != null && t != vehicle.Transform; t = t.Parent)
            place = t.LocalPosition + Vector3.Transform(place * t.LocalScale, t.LocalRotation);
        return place * vehicle.Transform.Scale;
    }
}
