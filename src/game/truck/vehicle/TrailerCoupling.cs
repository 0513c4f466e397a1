using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Truck;

public sealed partial class VehicleController
{
    public void AttachTrailer(VehicleController? towed)
    {
        if (towed == null) return;
        towed.SetBodiesLayer(GameLayers.Trailer);
        trailer.AttachTrailer(towed);
        InitializeTurnMarker();
    }

    public void DetachTrailer()
    {
        trailer.DetachTrailer();
        trailer.DestroyTrailer();
        Get<CenterOfMass>()?.SetEmptyTruck();
        InitializeTurnMarker();
    }

    /// <summary>The guide on the ground that appears in reverse; trailers have none.</summary>
    public void InitializeTurnMarker()
    {
        if (trailer.isTrailer) return;
        // It lies behind the trailer, and may have gone with one.
        if (!_turnMarker.Exists()) _turnMarker = AssetBundleObjectLoader.CloneAsset("Prefabs/TurnMarker/TurnMarkerArrow")?.Get<TurnMarker>();
        _turnMarker?.Initialize(this);
    }

    internal void SetBodiesLayer(int layer)
    {
        foreach (var body in Get<TrailerObjects>()?.Bodies ?? []) body.Layer = layer;
    }
}

/// <summary>What the game adds to the coupling.</summary>
public static class TrailerHandlerExtensions
{
    /// <summary>The trailer is set down on its stand and rests; it stays known to the truck until the coupling is destroyed.</summary>
    public static void DetachTrailer(this TrailerHandler handler)
    {
        if (!handler.trailerVC.Exists() || handler.trailerVC is not VehicleController towed) return;
        towed.trailer.trailerStand?.SetActive(true);
        towed.SetBodiesLayer(Layers.Default);
        handler.attached = towed.trailer.attached = false;
        towed.effects.lights.enabled = false;
        towed.SuspendPhysics();
        if (towed.trailer.Joint is { } joint) Objects.DestroyNow(joint);
        towed.Active = false;
    }

    /// <summary>After the truck was put elsewhere: the trailer stands behind it, as it stood in the last run if this is the first time.</summary>
    public static void UpdateTrailerPosition(this TrailerHandler handler)
    {
        if (!handler.trailerVC.Exists() || handler.vc is not VehicleController truck || handler.trailerVC is not VehicleController towed) return;
        towed.input = truck.input;
        if (!handler.Joint.Exists()) { handler.AttachTrailer(towed); return; }
        var stored = WorldInfo.TrailerRotation;
        var first = WorldInfo.IsFirstTrailerLoad && Turn.ToEuler(stored) != default;
        handler.Align(first ? stored : truck.vehicleRigidbody.Rotation);
    }
}
