using System.Globalization;
using System.Numerics;

namespace Haulvane.Game.Truck;

public enum CamMode { Default = 0, Free = 1, Cockpit = 2, Parking = 3 }

/// <summary>Yaw and pitch of the swipe under way.</summary>
public struct CamOrientationData
{
    public float Horizontal, Vertical;

    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"Horizontal: {Horizontal}\nVertical: {Vertical}");
}

/// <summary>What one camera works with from frame to frame.</summary>
public struct CamTransformData
{
    /// <summary>Pitch, yaw, roll on top of the truck's own.</summary>
    public Vector3 Orientation;

    /// <summary>From the pivot, in the camera's directions.</summary>
    public Vector3 Offset, TrailerOffset;

    /// <summary>The point it turns around, in the truck's space.</summary>
    public Vector3 Pivot;
    public float CurrentZoom;

    /// <summary>Share of the way that place and rotation go in this frame, and per second.</summary>
    public float InterMagPos, InterMagRot;
    public Vector3 TargetPosition;
    public Quaternion TargetRotation, CurrentRotation;
    public Vector3 StartSwipeRotation;

    /// <summary>Of the free camera, relative to the truck.</summary>
    public Vector3 TruckFreeCameraOrientation;

    /// <summary>Pitch and yaw to reach.</summary>
    public float RotX, RotY;

    /// <summary>How far obstacles pull the camera in.</summary>
    public Vector3 ObstacleFix;
    public float AngleSteering;

    public override readonly string ToString()
    {
        object boxed = this;
        return string.Join('\n', typeof(CamTransformData).GetFields().Select(f => string.Create(CultureInfo.InvariantCulture, $"{f.Name} {f.GetValue(boxed)}")));
    }
}

/// <summary>How the cameras feel.</summary>
[Serializable]
public struct CamMathData
{
    public float MinSpeed, MaxSpeed;

    /// <summary>Degrees of view for one of steering, in the cockpit.</summary>
    public float SteeringInfluence;
    public float ZoomMult;

    /// <summary>Degrees off the truck's way from which on the view counts a trailer in.</summary>
    public float CamTrailerBorder;

    /// <summary>Pitch stays between them.</summary>
    public float UpClamp, DownClamp;

    /// <summary>Turning speed for each m/s.</summary>
    public float InterCoef;
    public float InterCockpitCoef;

    /// <summary>m/s² of braking that would bring the camera all the way in.</summary>
    public float SpeedSpring;

    /// <summary>m/s past which the truck counts as reversing.</summary>
    public float BackwardBorder;

    /// <summary>km/h below which braking doesn't move the camera.</summary>
    public float SpringSpeedBorder;
}

/// <summary>One placement; minima at zoom 0, maxima at zoom 1.</summary>
[Serializable]
public struct CameraState
{
    public Vector3 OffsetMin, OffsetMax, OffsetTrailerMin, OffsetTrailerMax;
    public Vector3 OrientationMin, OrientationMax, OrientationTrailerMin, OrientationTrailerMax;
    public float MaxSpeedCamDistanceMultiplyer;

    /// <summary>Pivots driving on and reversing.</summary>
    public int CamTargetIndexForward, CamTargetIndexBackward;
    public int ProCamIndex;
}

[Serializable]
public struct CameraStates
{
    public CameraState Default, Parking, Trailer, ParkingTrailer, Cockpit;
}

/// <summary>The packaged tuning of the truck's cameras.</summary>
public sealed class OrbitalCamSettings
{
    public const string fileName = "OrbitalCameraSettings";

    /// <summary>Seconds that the view stays where the player has turned it.</summary>
    public float DelayControl;
    public float ControlSensivity;
    public CamMathData MathData;
    public CameraStates States;
}
