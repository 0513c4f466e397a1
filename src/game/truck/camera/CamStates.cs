/*
 * Works out where the truck's camera stands and looks, for three views from outside and one from
 * the driver's seat. LateTick first chooses pitch and yaw, from the finger's swipe or from the
 * truck, then limits them, and then turns them into a position and a target. During the hold after
 * a swipe neither source runs, so the last angles stay. The outside views share one LateTick and
 * differ in their Follow, Limit, CanSteer, Placement and Spring; the cockpit has a LateTick of its
 * own, which works in the truck's space. Easing values live in the state object, while angles and
 * offsets travel in the caller's CamTransformData.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>Outside, turned around the truck.</summary>
public abstract class OutsideCamState(Body target, CamMathData mathData, CameraState state, Vector3[] pivots, CameraStates states, Camera? camera)
    : BaseCamState(target, mathData, state, pivots, states, camera)
{
    private readonly CameraFloor floor = new();

    /// <summary>From where the camera would stand to where houses, ground and trailer let it.</summary>
    private Vector3 correction;

    /// <summary>
    /// The order counts: angles are limited before they become a position, and houses and ground
    /// are dealt with after that, on the finished position. The caller must hand back the same
    /// cameraPosition in the next frame, because the easing goes on from it.
    /// </summary>
    public override void LateTick(bool camManualControl, ref CamOrientationData camOrientation, float x, float y, ref CamTransformData transformData, bool onDelay,
        ref bool isBackward, bool attached, RayHit[] hits, ref Vector3 cameraPosition, ref Vector3 cameraTarget, bool useLerp)
    {
        if (camManualControl && CanSteer) Steer(x, y, ref camOrientation, ref transformData);
        else if (!onDelay) Follow(TruckEuler, isBackward, ref transformData);
        Limit(ref transformData);
        // The limited pitch is written back as the distance from where the swipe began. Without
        // this the finger's movement past the limit would pile up, and the way back would start
        // with a dead stretch.
        if (camManualControl && CanSteer) camOrientation.Vertical = transformData.RotX - Signed(transformData.StartSwipeRotation.X);
        // It eases on from where it would stand: else it trembles beside a house as soon as frames take unevenly long.
        cameraPosition -= correction;
        LateUpdateMath(ref isBackward, ref transformData, attached, ref cameraPosition, ref cameraTarget, out var pivot, useLerp);
        // Kept before obstacles and ground move the camera, so that the difference can be taken
        // off again at the start of the next tick.
        var free = cameraPosition;
        ObstacleProcess(ref transformData, ref cameraPosition, pivot, hits, useLerp);
        // Comes after ObstacleProcess, since it must lift the camera from the place the houses
        // have left it. More than one metre of ObstacleFix counts as held back, and then Lift also
        // rises over the trailer.
        floor.Lift(ref cameraPosition, ref cameraTarget, pivot, isHeldBack: transformData.ObstacleFix.Length() > 1, useLerp);
        correction = cameraPosition - free;
    }

    protected virtual bool CanSteer => true;

    /// <summary>
    /// Sets RotX and RotY in degrees from the truck's angles; it runs when no finger steers and no
    /// hold is on. Limit comes right after it, so the sums may lie outside a turn.
    /// </summary>
    protected abstract void Follow(Vector3 truck, bool isBackward, ref CamTransformData data);

    protected virtual void Limit(ref CamTransformData data)
    {
        // A pitch of 365 must become 5 before the clamp, else it would be cut to UpClamp.
        // Math.Clamp throws if DownClamp is greater than UpClamp, so the settings must keep them
        // in order.
        if (data.RotX > 360) data.RotX -= 360;
        data.RotX = Math.Clamp(data.RotX, MathData.DownClamp, MathData.UpClamp);
    }

    /// <summary>The truck's pitch as a number around 0.</summary>
    protected static float Pitch(Vector3 truck) => truck.X > 180 ? truck.X - 360 : truck.X;
}

/// <summary>Chases the truck, looks back while it reverses, and comes closer when it brakes.</summary>
public sealed class DefaultState(Body target, CamMathData mathData, CameraState state, Vector3[] pivots, CameraStates states, Camera? camera)
    : OutsideCamState(target, mathData, state, pivots, states, camera)
{
    protected override CameraState Placement(bool attached) => attached ? States.Trailer : States.Default;

    /// <summary>
    /// Gives the factor for the camera's distance, eased from the last SpeedMult. A steering finger
    /// gets 1 at once, so that braking does not move the view under it.
    /// </summary>
    protected override float Spring(bool camManualControl, float speed, bool useLerp)
    {
        if (camManualControl) return 1;
        // The lower bound on the frame time keeps a frame of zero length from dividing by zero.
        var acceleration = (speed - PrevSpeed) / MathF.Max(Time.Delta, 0.0001f);
        var goal = 1f;
        if (acceleration < -0.001f && speed / MpsToKmps > MathData.SpringSpeedBorder)
        {
            // Harder braking gives a smaller share: with a SpeedSpring of 10, an acceleration of
            // -4 gives 0.6, and -8 gives 0.2, which is raised to 0.5. Without easing the share is
            // 1, and the state's multiplier alone sets the goal.
            var rest = (acceleration + MathData.SpeedSpring) / MathData.SpeedSpring;
            goal = (useLerp ? Math.Clamp(MathF.Max(rest, 0.5f), 0, 1) : 1) * State.MaxSpeedCamDistanceMultiplyer;
        }
        return SpeedMult + (goal - SpeedMult) * Eased(2, useLerp);
    }

    protected override void Follow(Vector3 truck, bool isBackward, ref CamTransformData data)
    {
        // Pitch makes 350 into -10, so that a small slope uphill stays a small number when the two
        // are added.
        data.RotX = Pitch(truck) + data.Orientation.X;
        data.RotY = data.Orientation.Y + truck.Y + (isBackward ? 180 : 0);
    }
}

/// <summary>Keeps the side of the truck on which the player has left it.</summary>
public sealed class FreeState(Body target, CamMathData mathData, CameraState state, Vector3[] pivots, CameraStates states, Camera? camera)
    : OutsideCamState(target, mathData, state, pivots, states, camera)
{
    protected override CameraState Placement(bool attached) => attached ? States.Trailer : States.Default;

    protected override void Follow(Vector3 truck, bool isBackward, ref CamTransformData data)
    {
        // The kept orientation was measured with Orientation already taken off, so the pitch adds
        // it again. Reversing is not looked at: the side the player chose stays.
        data.RotX = Pitch(truck) + data.TruckFreeCameraOrientation.X + data.Orientation.X;
        data.RotY = data.TruckFreeCameraOrientation.Y + truck.Y;
    }

    protected override void Limit(ref CamTransformData data)
    {
        // Takes off or adds one turn: 370 becomes 10 and -20 becomes 340.
        if (data.RotY > 360) data.RotY -= 360;
        else if (data.RotY < 0) data.RotY += 360;
        base.Limit(ref data);
    }
}

/// <summary>High above, for manoeuvring.</summary>
public sealed class ParkingState(Body target, CamMathData mathData, CameraState state, Vector3[] pivots, CameraStates states, Camera? camera)
    : OutsideCamState(target, mathData, state, pivots, states, camera)
{
    public override void SwipeStart(ref CamOrientationData camOrientation, ref CamTransformData transformData, bool onDelay, ref bool isBackward)
    {
        if (onDelay)
        {
            transformData.StartSwipeRotation = TruckEuler;
            StartSwipeMath(ref camOrientation, ref transformData, transformData.Orientation.Y, 1);
            return;
        }
        transformData.StartSwipeRotation = Turn.ToEuler(transformData.CurrentRotation);
        SeeDirection(ref isBackward);
        StartSwipeMath(ref camOrientation, ref transformData, transformData.Orientation.Y * 2 + (isBackward ? 180 : 0), 2);
    }

    /// <summary>
    /// With this false, LateTick follows the truck even while camManualControl is set, and leaves
    /// camOrientation alone.
    /// </summary>
    protected override bool CanSteer => false;

    protected override CameraState Placement(bool attached) => attached ? States.ParkingTrailer : States.Parking;

    protected override void Follow(Vector3 truck, bool isBackward, ref CamTransformData data)
    {
        data.RotX = Pitch(truck) + data.Orientation.X;
        data.RotY = data.Orientation.Y + truck.Y;
    }

    protected override void Limit(ref CamTransformData data)
    {
        var truck = TruckEuler.Y;
        // Pitch may go up to 90 here instead of UpClamp, which is why the base method is not
        // called.
        data.RotX = Math.Clamp(data.RotX, MathData.DownClamp, 90);
        // Measured from the truck, not from north: at a truck yaw of 200 the view stays between
        // 110 and 290.
        data.RotY = Math.Clamp(data.RotY, truck - 90, truck + 90);
    }
}

/// <summary>The driver's eyes, which look into the curve.</summary>
public sealed class CockpitState(Body target, CamMathData mathData, CameraState state, Vector3[] pivots, CameraStates states, Camera? camera)
    : BaseCamState(target, mathData, state, pivots, states, camera)
{
    /// <summary>
    /// The eased view relative to the truck. The truck's own turn is put on top without easing, so
    /// the cabin does not lag behind the eyes.
    /// </summary>
    private Quaternion _viewRotation = Quaternion.Identity;
    /// <summary>
    /// False until there is a view to ease from; the first tick then takes the wanted view as it
    /// is.
    /// </summary>
    private bool _hasViewRotation;

    public override void LateTick(bool camManualControl, ref CamOrientationData camOrientation, float x, float y, ref CamTransformData transformData, bool onDelay,
        ref bool isBackward, bool attached, RayHit[] hits, ref Vector3 cameraPosition, ref Vector3 cameraTarget, bool useLerp)
    {
        if (camManualControl) Steer(x, y, ref camOrientation, ref transformData);
        else if (!onDelay) (transformData.RotX, transformData.RotY) = (transformData.Orientation.X, isBackward ? 0 : transformData.AngleSteering * MathData.SteeringInfluence);
        Limit(ref camOrientation, ref transformData);
        if (camManualControl) camOrientation.Vertical = transformData.RotX - Signed(transformData.StartSwipeRotation.X);

        SeeDirection(ref isBackward);
        EasePivot(isBackward, ref transformData, useLerp);
        var view = Turn.FromEuler(transformData.RotX, transformData.RotY, transformData.Orientation.Z);
        if (!_hasViewRotation) (_viewRotation, _hasViewRotation) = (view, true);
        _viewRotation = Turn.Lerp(_viewRotation, view, Eased(transformData.InterMagRot, useLerp));
        var truck = Target.Transform;
        transformData.TargetPosition = truck.Position;
        transformData.TargetRotation = truck.Rotation * view;
        // Easing in world space would let the head swing in every bend; here just the driver's own
        // look is eased.
        transformData.CurrentRotation = truck.Rotation * _viewRotation;
        cameraPosition = truck.ToWorldPoint(transformData.Pivot) + Vector3.Transform(transformData.Offset, transformData.CurrentRotation);
        // Any point along the view would do; the caller takes the cockpit's rotation from
        // CurrentRotation.
        cameraTarget = cameraPosition + Vector3.Transform(Vector3.UnitZ * 100, transformData.CurrentRotation);
    }

    public override void SwipeStart(ref CamOrientationData camOrientation, ref CamTransformData transformData, bool onDelay, ref bool isBackward)
    {
        // Taking the truck's rotation off gives angles in the space in which the cockpit steers: a
        // truck at yaw 90 and a camera at 120 give 30. The offsets start from zero, so the view
        // does not jump when the finger lands.
        transformData.StartSwipeRotation = Turn.ToEuler(Quaternion.Inverse(Target.Transform.Rotation) * transformData.CurrentRotation);
        camOrientation = default;
    }

    /// <summary>Straight ahead, at once.</summary>
    public void ResetView(ref CamTransformData transformData)
    {
        (_viewRotation, _hasViewRotation) = (Turn.FromEuler(transformData.Orientation), true);
        (transformData.RotX, transformData.RotY) = (transformData.Orientation.X, transformData.Orientation.Y);
        // Both rotations are set together, so no easing is left over to swing the view afterwards.
        transformData.CurrentRotation = transformData.TargetRotation = Target.Transform.Rotation * _viewRotation;
    }

    /// <summary>Also accepts an angle that is one whole turn away.</summary>
    public static float SmartAngleClamp(float angle, float min, float max)
    {
        // With limits of -45 and 30, an angle of 350 is really -10 and is returned as that; 200
        // becomes -160, which does not fit either, so the result is 30.
        if (angle < min) return angle + 360 is var up && up >= min && up <= max ? up : min;
        if (angle > max) return angle - 360 is var down && down >= min && down <= max ? down : max;
        return angle;
    }

    protected override CameraState Placement(bool attached) => States.Cockpit;

    private void Limit(ref CamOrientationData orientation, ref CamTransformData data)
    {
        // The cockpit's pitch range is the outside one moved down by 15 degrees. The clamp that
        // knows whole turns is needed because a pitch may arrive as 350 where -10 is meant.
        data.RotX = SmartAngleClamp(data.RotX, MathData.DownClamp - 15, MathData.UpClamp - 15);
        var yaw = Signed(data.RotY);
        // A yaw of 100 is cut to 90, and the 10 left over are taken off Horizontal below.
        data.RotY = Math.Clamp(yaw, -90, 90);
        // What was cut off is forgotten, so that the way back begins at once.
        orientation.Horizontal -= yaw - data.RotY;
    }
}
