using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Truck;

/// <summary>Holds the present truck and gives it its turn in every step and frame. A world has two: one for the road, one for the garage's displays.</summary>
public sealed class VehicleChanger : Component
{
    private int _currentTemplateId = -1;

    /// <summary>Told at every replacement.</summary>
    public ReactiveProperty<VehicleController?> CurrentVehicle { get; } = new(null);

    /// <summary>The vehicles move before all that follows them.</summary>
    protected override int Order => -100;

    /// <summary>The player's active truck, or the first there is.</summary>
    public void ChangeActiveVehicle() => CreateVehicle(PlayerTrucksList.GetActiveTruck()?.Template.id ?? TruckTemplates.Instance.Templates[0].id);

    /// <summary>Another truck in the place of the old one, with its view and its trailer. It rests until it is activated.</summary>
    public VehicleController CreateVehicle(int templateId)
    {
        _currentTemplateId = templateId;
        CamMode? mode = null;
        VehicleController? towed = null;
        if (CurrentVehicle.Value is { } old && old.Exists())
        {
            mode = old.CameraChanger?.cam?.Mode.Value;
            towed = old.TrailerVC;
            if (towed != null) old.trailer.DestroyTrailer();
            Objects.DestroyNow(old.Object);
        }
        var truck = TruckCreater.Create(templateId);
        if (CurrentVehicle.Value == truck) CurrentVehicle.ForceNotify(); else CurrentVehicle.Value = truck;
        if (mode is { } known) truck.CameraChanger?.cam?.SwitchSilently(known);
        truck.AttachTrailer(towed);
        truck.Active = false;
        return truck;
    }

    public void NextVehicle()
    {
        var all = TruckTemplates.Instance.Templates;
        CreateVehicle(all[(Array.FindIndex(all, t => t.id == _currentTemplateId) + 1) % all.Length].id);
    }

    /// <summary>A truck to look at. Whoever asked for the one before destroys it.</summary>
    public VehicleController CreateVehicleView(int templateId, Transform? parent)
    {
        _currentTemplateId = templateId;
        return CurrentVehicle.Value = TruckCreater.CreateView(templateId, parent);
    }

    public void DestroyVehicle()
    {
        if (CurrentVehicle.Value is { } truck && truck.Exists()) Objects.Destroy(truck.Object);
        _currentTemplateId = -1;
        CurrentVehicle.Value = null;
    }

    public void WarpToStartPoint()
    {
        if (WorldInfo.GetCurrentPatch() is { } world) WorldEvents.Teleport(world.StartPosition, world.StartRotation, true);
    }

    /// <param name="camToDefault">The camera comes along and the trailer stays; otherwise the trailer follows.</param>
    public void WarpToPoint(Vector3 postion, Quaternion rotation, bool camToDefault)
    {
        var truck = CurrentVehicle.Value!;
        truck.Transform.Pose = new Pose(postion, rotation);
        (truck.vehicleRigidbody.Rotation, truck.vehicleRigidbody.Position) = (rotation, postion);
        if (camToDefault) truck.CameraChanger?.cam?.SetDefaultCameraPosition();
        truck.ResetValue();
        if (!camToDefault && truck.trailer.attached) truck.trailer.UpdateTrailerPosition();
    }

    public Vector3 CurrentPosition() => Driven is { } truck ? truck.Transform.Position : Vector3.Zero;

    protected override void OnStart() => CollisionVisualCache.Initialize();

    protected override void OnDestroy() => CollisionVisualCache.Clear();

    protected override void OnFrame() => Driven?.CameraChanger?.cam?.ManualUpdate();

    protected override void OnLate() => Driven?.CameraChanger?.cam?.ManualLateUpdate();

    protected override void OnFixed()
    {
        // Displays, and a truck that is flown about, have their controller switched off.
        if (Driven is not { Enabled: true } truck) return;
        Move(truck);
        if (truck.TrailerVC is { Enabled: true } towed) Move(towed);
    }

    private VehicleController? Driven => CurrentVehicle.Value is { } truck && truck.Exists() ? truck : null;

    private static void Move(VehicleController vehicle)
    {
        vehicle.Step(Time.FixedStep);
        vehicle.effects.Update(Time.FixedStep);
    }
}
