using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Truck;

/// <summary>Lifts a camera over hills, over cars that wait behind the truck, and over its own trailer.</summary>
internal sealed class CameraFloor
{
    private const float Clearance = 1.1f, UnderRoofs = 2, OverHills = 60, RiseRate = 14, SinkRate = 3;

    /// <summary>Radians below the middle of the picture at which a truck still stands clear of the keys.</summary>
    private const float LowestInPicture = 0.09f;

    /// <summary>Metres within which a trailer fills the picture, and by how much the camera rises for each that is missing.</summary>
    private const float TrailerFills = 16, RiseForEach = 0.5f;
    private const int Solid = GameLayers.Ground | 1 << GameLayers.Traffic | 1 << GameLayers.Trailer;

    private float? height;

    /// <summary>How far it has risen to look over the trailer.</summary>
    private float overTrailer;

    /// <param name="isHeldBack">A house keeps the camera closer to the truck than it would stand.</param>
    public void Lift(ref Vector3 camera, ref Vector3 target, Vector3 pivot, bool isHeldBack, bool useLerp)
    {
        // A tunnel's hill lies above the camera and is none of its business; a slope between it and the truck is.
        var isBehindSlope = Physics.Line(pivot, camera, GameLayers.Ground, false) != null;
        var from = camera with { Y = MathF.Max(camera.Y, pivot.Y) + (isBehindSlope ? OverHills : UnderRoofs) };
        if (Physics.Ray(from, -Vector3.UnitY, layers: Solid, triggers: false) is not { } hit) { (height, overTrailer) = (null, 0); return; }
        var share = useLerp && height != null ? MotionMath.Damping(SinkRate, Time.Delta) : 1;
        var wanted = hit.Point.Y + Clearance;
        height = useLerp && height is { } last ? last + (wanted - last) * MotionMath.Damping(wanted > last ? RiseRate : SinkRate, Time.Delta) : wanted;
        camera.Y = MathF.Max(camera.Y, height.Value);
        overTrailer += ((isHeldBack ? RiseOver(camera, pivot) : 0) - overTrailer) * share;
        camera.Y += overTrailer;
        KeepInPicture(pivot, camera, ref target);
    }

    /// <summary>Where a house keeps it close to the trailer, there is nothing else to see: it looks down over that at truck and road.</summary>
    private static float RiseOver(Vector3 camera, Vector3 truck)
    {
        if (Physics.Line(camera, truck - Vector3.UnitY, 1 << GameLayers.Trailer, false) is not { Distance: < TrailerFills } side) return 0;
        var rise = (TrailerFills - side.Distance) * RiseForEach;
        return Physics.Ray(camera, Vector3.UnitY, rise + Clearance, BaseCamState.ObstacleMask, false) is { } roof ? MathF.Max(0, roof.Distance - Clearance) : rise;
    }

    /// <summary>High above the truck it no longer looks far ahead, but down.</summary>
    private static void KeepInPicture(Vector3 truck, Vector3 camera, ref Vector3 target)
    {
        var lowest = Down(truck - camera) - LowestInPicture;
        if (Down(target - camera) < lowest) target.Y = camera.Y - MathF.Tan(lowest) * Flat(target - camera);
    }

    private static float Down(Vector3 way) => MathF.Atan2(-way.Y, Flat(way));

    private static float Flat(Vector3 way) => new Vector2(way.X, way.Z).Length();
}
