/*
 * The shared arithmetic of the truck's camera modes; a mode derives from BaseCamState and supplies
 * Placement and LateTick. Tick chooses the placement and eases offsets and tilt towards it, and
 * FixedTick sets how fast the view turns. The helpers for LateTick steer, place the camera and
 * pull it in front of obstacles. What lasts between frames travels in CamTransformData by
 * reference, so the rates from Tick and FixedTick must be there before LateUpdateMath uses them.
 * Without useLerp the easing steps go all the way at once.
 */
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>Where the camera goes in one of its modes.</summary>
public interface ICamState
{
    /// <summary>Before the pose; the speed in m/s.</summary>
    void Tick(bool camManualControl, float speed, bool attach, ref CamTransformData transformData, bool useLerp);

    void FixedTick(bool camManualControl, ref CamTransformData transformData, bool useSpeed, bool useLerp);

    /// <summary>The camera's place and the point it looks at. Without <paramref name="useLerp"/> it jumps there.</summary>
    void LateTick(bool camManualControl, ref CamOrientationData camOrientation, float x, float y, ref CamTransformData transformData, bool onDelay,
        ref bool isBackward, bool attached, RayHit[] hits, ref Vector3 cameraPosition, ref Vector3 cameraTarget, bool useLerp);

    Camera? GetCamera();

    void SwipeStart(ref CamOrientationData camOrientation, ref CamTransformData transformData, bool onDelay, ref bool isBackward);
}

public abstract class BaseCamState(Body target, CamMathData mathData, CameraState state, Vector3[] pivots, CameraStates states, Camera? camera) : ICamState
{
    protected const float MpsToKmps = 0.278f, HorizontalRotateSpeed = 0.9f, VerticalRotateSpeed = 1;
    private const float ObstacleRadius = 0.3f;

    /// <summary>Houses, rocks and trees stop the camera; the ground and vehicles don't.</summary>
    protected internal const int ObstacleMask = 1 << Layers.Default | 1 << Core.GameLayers.View;

    protected readonly Body Target = target;
    protected readonly CamMathData MathData = mathData;
    protected readonly Vector3[] Pivots = pivots;
    protected readonly CameraStates States = states;
    protected readonly Camera? CurrentCamera = camera;
    protected CameraState State = state;
    protected float PrevSpeed, SpeedMult = 1;

    public virtual Camera? GetCamera() => CurrentCamera;

    public void Tick(bool camManualControl, float speed, bool attach, ref CamTransformData transformData, bool useLerp)
    {
        // The order matters: UpdateMath needs the placement, the multiplier and the rate, and it
        // stores the speed as PrevSpeed at its end. Spring therefore still finds the speed of the
        // tick before.
        State = Placement(attach);
        SpeedMult = Spring(camManualControl, speed, useLerp);
        transformData.InterMagPos = Damp(8);
        UpdateMath(speed, ref transformData, useLerp);
    }

    public void FixedTick(bool camManualControl, ref CamTransformData transformData, bool useSpeed, bool useLerp)
    {
        transformData.InterMagRot = camManualControl ? 30 : 10;
        // Under the player's hand, or when speed isn't to count, the fixed rate of 30 or 10
        // stands.
        if (!useSpeed || camManualControl) return;
        var velocity = Target.Velocity;
        // Height changes don't count, only speed over the ground. With an InterCoef of 0.5, 4 m/s
        // gives 2, raised to 3; 12 m/s gives 6; 30 m/s gives 15, cut to 10.
        transformData.InterMagRot = Math.Clamp(new Vector2(velocity.X, velocity.Z).Length() * MathData.InterCoef, 3, 10);
    }

    public abstract void LateTick(bool camManualControl, ref CamOrientationData camOrientation, float x, float y, ref CamTransformData transformData, bool onDelay,
        ref bool isBackward, bool attached, RayHit[] hits, ref Vector3 cameraPosition, ref Vector3 cameraTarget, bool useLerp);

    public virtual void SwipeStart(ref CamOrientationData camOrientation, ref CamTransformData transformData, bool onDelay, ref bool isBackward)
    {
        // The swipe counts from the rotation now on screen, not the one aimed at, so the view
        // doesn't jump when the finger starts.
        transformData.StartSwipeRotation = Turn.ToEuler(transformData.CurrentRotation);
        camOrientation = default;
    }

    /// <summary>What the swipe has turned already, when it goes on from the present view.</summary>
    protected void StartSwipeMath(ref CamOrientationData orientation, ref CamTransformData data, float orY, float delayMult)
    {
        // For a view at yaw 120, a truck at 90 and an orY of 10, the swipe has turned 20 already.
        orientation.Horizontal = data.RotY - (TruckEuler.Y + orY);
        // Pitch must be signed before the subtraction: 350 becomes -10.
        if (data.RotX > 180) data.RotX -= 360;
        orientation.Vertical = data.RotX - data.Orientation.X * delayMult;
    }

    protected abstract CameraState Placement(bool attached);

    /// <summary>How far the camera stands off; below 1 while the truck brakes hard.</summary>
    protected virtual float Spring(bool camManualControl, float speed, bool useLerp) => 1;

    protected static float Damp(float rate) => MotionMath.Damping(rate, Time.Delta);

    protected static float Eased(float rate, bool useLerp) => useLerp ? Damp(rate) : 1;

    /// <summary>-180 to 180.</summary>
    protected static float Signed(float angle)
    {
        // Whole turns are taken out first, downwards for negative angles: -190 becomes 170, and
        // 270 becomes -90. The clamp catches rounding at the ends.
        angle = Math.Clamp(angle - MathF.Floor(angle / 360) * 360, 0, 360);
        return angle > 180 ? angle - 360 : angle;
    }

    protected Vector3 TruckEuler => Turn.ToEuler(Target.Transform.Rotation);

    protected void UpdateMath(float speed, ref CamTransformData data, bool useLerp)
    {
        var m = useLerp ? data.InterMagPos : 1;
        var zoom = Math.Clamp(data.CurrentZoom, 0, 1);
        data.Offset = Num.Lerp(data.Offset, Vector3.Lerp(State.OffsetMin, State.OffsetMax, zoom) * SpeedMult, m);
        // Eased with or without a trailer, so that the offset is at hand when one is hitched.
        data.TrailerOffset = Num.Lerp(data.TrailerOffset, Vector3.Lerp(State.OffsetTrailerMin, State.OffsetTrailerMax, zoom) * SpeedMult, m);
        data.Orientation = Num.Slerp(data.Orientation, Num.Slerp(State.OrientationMin, State.OrientationMax, data.CurrentZoom), m);
        PrevSpeed = speed;
    }

    /// <summary>The player's finger turns the view.</summary>
    protected static void Steer(float x, float y, ref CamOrientationData orientation, ref CamTransformData data)
    {
        // Scaled by game time, so a finger can't turn the view while time stands still.
        orientation.Horizontal = Signed(orientation.Horizontal + HorizontalRotateSpeed * x * Time.Scale);
        orientation.Vertical = Signed(orientation.Vertical - VerticalRotateSpeed * y * Time.Scale);
        // The start pitch is signed first: from 350, a vertical turn of 5 gives -5, not 355.
        data.RotX = Signed(data.StartSwipeRotation.X) + orientation.Vertical;
        data.RotY = data.StartSwipeRotation.Y + orientation.Horizontal;
    }

    /// <summary>Turns round only after real reversing, and back only after real driving.</summary>
    protected void SeeDirection(ref bool isBackward)
    {
        Vector3 velocity = Target.Velocity, forward = Target.Transform.Forward;
        // Speed along the truck's heading over the ground, negative when it rolls back.
        var speed = velocity.X * forward.X + velocity.Z * forward.Z;
        // Between the two borders the last answer stands, which stops the view flipping near
        // standstill. With a border of 1 it turns round below -1 m/s and back above 1 m/s.
        isBackward = isBackward ? speed <= MathData.BackwardBorder : speed < -MathData.BackwardBorder;
    }

    /// <summary>
    /// Both indices of the placement must lie within Pivots.
    /// </summary>
    protected void EasePivot(bool isBackward, ref CamTransformData data, bool useLerp) =>
        data.Pivot = Num.Lerp(data.Pivot, Pivots[isBackward ? State.CamTargetIndexBackward : State.CamTargetIndexForward], useLerp ? data.InterMagPos : 1);

    protected void LateUpdateMath(ref bool isBackward, ref CamTransformData data, bool attached, ref Vector3 cameraPosition, ref Vector3 cameraTarget, out Vector3 pivot, bool useLerp)
    {
        // Direction comes first as it picks the pivot, and rotation comes before position, because
        // the offset is laid out in the camera's directions.
        SeeDirection(ref isBackward);
        data.TargetRotation = Turn.FromEuler(data.RotX, data.RotY, data.Orientation.Z);
        data.CurrentRotation = Turn.Lerp(data.CurrentRotation, data.TargetRotation, Eased(data.InterMagRot, useLerp));
        EasePivot(isBackward, ref data, useLerp);
        var truck = Target.Transform;
        data.TargetPosition = truck.Position;
        pivot = data.TargetPosition + Vector3.Transform(data.Pivot, truck.Rotation);
        var t = Eased(40, useLerp);
        cameraPosition = Num.Lerp(cameraPosition, pivot + Vector3.Transform(OffsetNow(data, attached, useLerp), data.CurrentRotation), t);
        // The point looked at lies 100 units from the pivot along the view, not at the truck
        // itself.
        cameraTarget = Num.Lerp(cameraTarget, pivot + Vector3.Transform(Vector3.UnitZ * 100, data.CurrentRotation), t);
    }

    protected void ObstacleProcess(ref CamTransformData data, ref Vector3 cameraPosition, Vector3 pivot, RayHit[] hits, bool useLerp)
    {
        // Needs the position and pivot that LateUpdateMath has just worked out.
        var fix = checkObstacles(cameraPosition, pivot, ObstacleRadius, hits);
        // In at once, out again slowly.
        data.ObstacleFix = fix.Length() > data.ObstacleFix.Length() ? fix : Num.Lerp(data.ObstacleFix, fix, Eased(18, useLerp));
        cameraPosition += data.ObstacleFix;
    }

    /// <summary>The way towards the target that brings the camera before all that stands between.</summary>
    protected static Vector3 checkObstacles(Vector3 camera, Vector3 target, float radius, RayHit[] hits)
    {
        var distance = Vector3.Distance(camera, target);
        // With camera and target in one place there is no direction to cast in.
        if (distance <= 0) return default;
        // Cast from the target outwards, so hit distances count from there.
        var count = Physics.SphereCast(target, radius, Num.Normalize(camera - target), distance, hits, ObstacleMask, false);
        var depth = 0f;
        // The hit nearest the target wins. With the camera 10 away and hits at 7 and 4, the depths
        // are 3 and 6, so it moves 6 inwards and ends 4 from the target.
        for (var i = 0; i < count; i++) depth = MathF.Max(depth, Math.Clamp(distance - hits[i].Distance, 0, distance));
        return Num.Normalize(target - camera) * depth;
    }

    /// <summary>With a trailer the camera stands further off, as far as it looks the truck's way.</summary>
    private Vector3 OffsetNow(in CamTransformData data, bool attached, bool useLerp)
    {
        // 180 when the camera looks the truck's way, 0 when it looks straight back. Yaws of 350
        // and 10 differ by 340, which gives 160, so the step from 360 to 0 does no harm.
        var along = MathF.Abs(180 - MathF.Abs(Turn.ToEuler(data.CurrentRotation).Y - TruckEuler.Y));
        if (!attached || along <= MathData.CamTrailerBorder) return data.Offset;
        // The trailer offset fades in from the border: with a border of 60, a value of 120 gives
        // half of it. Without useLerp it counts in full as soon as the border is passed.
        return Num.Lerp(data.Offset, data.TrailerOffset, useLerp ? (along - MathData.CamTrailerBorder) / (180 - MathData.CamTrailerBorder) : 1);
    }
}
