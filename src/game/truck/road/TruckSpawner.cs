using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.UI;
using Haulvane.Game.World;

namespace Haulvane.Game.Truck;

/// <summary>Puts the truck where it was left, and wherever a teleport sends it: first the cells around it, then the ground, then the truck.</summary>
public sealed class TruckSpawner : Component
{
    public VehicleChanger? _vehicleChanger;

    /// <summary>None: the ground is there already.</summary>
    public MSLoader? _msLoader;

    /// <summary>What counts as ground.</summary>
    public int _layerMask;

    /// <summary>Metres above the wanted place from which the ground is looked for, and metres between ground and truck.</summary>
    public float _raycastHight = 3, _hightCorrection = 0.05f;

    private bool _allSceneLoaded;
    private Vector3 _teleportPosition;
    private Quaternion _teleportRotation = Quaternion.Identity;

    /// <summary>False as long as the world is not there: then nothing is saved. Behind the curtain the place where the journey ends is saved already.</summary>
    public bool SavePlayerPosition()
    {
        if (!_allSceneLoaded) return false;
        if (!UIBlackout.IsCurtainDown && _vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists() && truck.IsGrounded())
            WorldInfo.SavePlayerPosition(truck.Transform.Position, truck.Transform.Rotation, truck.TrailerVC?.Transform.Rotation);
        PlayerResourceData.SaveResourcers();
        return true;
    }

    public void TeleportTruckListener(TeleportTruck e)
    {
        (_teleportPosition, _teleportRotation) = (e.Position, e.Rotation);
        if (_vehicleChanger?.CurrentVehicle.Value is not { } truck) return;
        truck.Active = false;
        _vehicleChanger.WarpToPoint(e.Position, e.Rotation, e.IsCamToDefault);
        if (_msLoader == null) { MoveTruck(); return; }
        _msLoader.StartLoadEnded -= MoveTruck;
        _msLoader.StartLoadEnded += MoveTruck;
        _msLoader.Load();
    }

    public void MoveTruck()
    {
        if (_msLoader != null) _msLoader.StartLoadEnded -= MoveTruck;
        if (_vehicleChanger?.CurrentVehicle.Value is not { } truck) return;
        _vehicleChanger.WarpToPoint(CorrectPosition(_teleportPosition), _teleportRotation, false);
        truck.Active = true;
        // It stands as it stood in the last run, or behind the truck. From now on it goes where the truck goes.
        WorldInfo.IsFirstTrailerLoad = false;
        UIBlackout.instance.RemoveTeleportObscure();
    }

    /// <summary>Onto the ground below; without ground the place itself.</summary>
    public Vector3 CorrectPosition(Vector3 position) =>
        Physics.Ray(position + Vector3.UnitY * _raycastHight, -Vector3.UnitY, layers: _layerMask, triggers: false) is { } hit
            ? hit.Point + Vector3.UnitY * _hightCorrection
            : position;

    protected override void OnWake()
    {
        WorldInfo.CurrentGarage = null;
        WorldTravel.CachePose = CachePose;
        if (_msLoader != null) _msLoader.TruckPosition = () => _vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists() ? truck.Transform.Position : null;
        _vehicleChanger?.ChangeActiveVehicle();
        // A way that is looked for before the world is there begins where the truck will stand, not at the world's corner.
        _vehicleChanger?.WarpToPoint(WorldInfo.PlayerPosition, WorldInfo.PlayerRotation, false);
        SceneLoader.instance.AllSceneLoaded += AllSceneLoaded;
    }

    protected override void OnStart() => Events.instance.AddListener<TeleportTruck>(TeleportTruckListener);

    protected override void OnFocus(bool focused) { if (!focused) SavePlayerPosition(); }

    // The window's cross ends the game without a loss of focus.
    protected override void OnQuit() => SavePlayerPosition();

    protected override void OnDestroy()
    {
        if (WorldTravel.CachePose == CachePose) WorldTravel.CachePose = null;
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        Events.instance.RemoveListener<TeleportTruck>(TeleportTruckListener);
        if (_msLoader != null) _msLoader.StartLoadEnded -= MoveTruck;
    }

    private void CachePose() => SavePlayerPosition();

    private void AllSceneLoaded(string sceneName, float delay)
    {
        _allSceneLoaded = true;
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        TeleportTruckListener(new TeleportTruck(WorldInfo.PlayerPosition, WorldInfo.PlayerRotation, !ArizonaFreeDriveSmoke.IsEnabled));
    }
}
