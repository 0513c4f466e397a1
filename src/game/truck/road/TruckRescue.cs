/*
 * Watches the current truck in each physics step and teleports it once it has been falling, under
 * water or tipped for long enough. Each of the three timers grows while its condition holds and
 * returns to zero in the first step it fails, so short mishaps don't add up. Meanwhile places
 * where the truck stood well are stored, newest last; BringBack uses them up from that end, and
 * PutUpright turns to it when no free ground is near.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.World;

namespace Haulvane.Game.Truck;

/// <summary>
/// Brings the truck back from where nobody could help it: from below the ground, from under water, and from its side when it can't be turned upright there.
/// </summary>
public sealed class TruckRescue : Component
{
    private const int Remembered = 8;
    private const float Between = 15, FallSpeed = 4, FallSeconds = 0.7f, TippedSeconds = 9, DrownedSeconds = 2;

    /// <summary>Metres of water in which no engine runs.</summary>
    private const float OverEngine = 2;

    public VehicleChanger? _vehicleChanger;

    private readonly List<Pose> stood = [];
    private readonly Sounding water = new();
    private float falling, tipped, drowned;

    protected override void OnFixed()
    {
        // A teleport leaves the truck inactive until it is placed. The timers are cleared
        // meanwhile, so the wait doesn't count as falling or drowning.
        if (_vehicleChanger?.CurrentVehicle.Value is not { Active: true, Enabled: true } truck || !truck.Exists()) { falling = tipped = drowned = 0; return; }
        var depth = water.At(truck.Transform.Position);
        if (depth < Sounding.Wet && Stands(truck)) Remember(truck.Transform.Pose);
        // Speed is tested first, so the ray is cast just in a fast fall. A jump with ground below
        // keeps the timer at zero.
        falling = truck.Velocity.Y < -FallSpeed && IsAboveNothing(truck) ? falling + Time.FixedStep : 0;
        tipped = IsTipped(truck) || truck.TrailerVC is { } towed && IsTipped(towed) ? tipped + Time.FixedStep : 0;
        drowned = depth > OverEngine ? drowned + Time.FixedStep : 0;
        if (falling > FallSeconds || drowned > DrownedSeconds) BringBack();
        else if (tipped > TippedSeconds) PutUpright(truck);
    }

    /// <summary>To where it stood last; when that gives way again, to the place before.</summary>
    private void BringBack()
    {
        falling = drowned = 0;
        if (stood.Count == 0) { _vehicleChanger!.WarpToStartPoint(); return; }
        var place = stood[^1];
        stood.RemoveAt(stood.Count - 1);
        Put(place);
    }

    private void PutUpright(VehicleController truck)
    {
        tipped = 0;
        if (FreeGround.Near(truck) is { } place) Put(place); else BringBack();
    }

    private static void Put(Pose place)
    {
        WorldInfo.IsFirstTrailerLoad = false;
        WorldEvents.Teleport(place.Position, place.Rotation, true);
    }

    private void Remember(Pose place)
    {
        // The newest place alone is compared: 14 m away gives 196, less than 225, and is skipped;
        // 15 m is stored.
        if (stood.Count > 0 && Vector3.DistanceSquared(stood[^1].Position, place.Position) < Between * Between) return;
        if (stood.Count == Remembered) stood.RemoveAt(0);
        stood.Add(place);
    }

    private static bool Stands(VehicleController truck)
    {
        if (truck.Transform.Up.Y < 0.9f) return false;
        foreach (var w in truck.wheels)
            if (w.wheelController.Ground is not { } ground || (GameLayers.Ground & 1 << ground.Object.Layer) == 0) return false;
        // Without wheels the loop finds nothing to refuse, so the count must.
        return truck.wheels.Count > 0;
    }

    private static bool IsAboveNothing(VehicleController truck) => Physics.Ray(truck.Transform.Position + Vector3.UnitY, -Vector3.UnitY, layers: GameLayers.Ground, triggers: false) == null;

    /// <summary>
    /// Up.Y is the cosine of the lean: 0.5 means 60 degrees, while the 0.9 in Stands means about
    /// 26.
    /// </summary>
    private static bool IsTipped(VehicleController vehicle) => vehicle.Transform.Up.Y < 0.5f;
}
