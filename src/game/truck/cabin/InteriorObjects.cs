/*
 * Switches a truck between its view from inside and from outside by enabling one set of renderers
 * and disabling the other. Initialize must run first: it collects the parts once, so renderers
 * added later are not switched. SetTruckActive is independent of this and turns whole objects on
 * or off.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>Shows either the cabin from inside or the truck from outside.</summary>
public sealed class InteriorObjects : Component
{
    public List<SceneObject> _disableObjects = [];

    [NotScene] private CabineController? _cabineController;
    [NotScene] private WheelsViewController? _wheelsViewController;
    [NotScene] private VehicleSalon? _vehicleSalon;
    private MeshRenderer[] _salonRenderer = [], _bodyRenderer = [];
    private Collider[] _salonTriggers = [];

    /// <summary>
    /// Starts as true so that the SetActiveSalon(false) in Initialize passes the check for no
    /// change and really hides the salon.
    /// </summary>
    public bool isSalonActive { get; private set; } = true;

    public void Initialize(CabineController? cabineController, ExteriorController? exteriorController, WheelsViewController? wheelsViewController, VehicleSalon? vehicleSalon)
    {
        (_cabineController, _wheelsViewController, _vehicleSalon) = (cabineController, wheelsViewController, vehicleSalon);
        // Appends to what the list already holds, so a second call would enter the cabin's objects
        // twice.
        _disableObjects.AddRange(cabineController?.DisableObjects ?? []);
        _bodyRenderer = [.. exteriorController?.Object.AllInChildren<MeshRenderer>() ?? []];
        _salonRenderer = [.. vehicleSalon?.Object.AllInChildren<MeshRenderer>() ?? []];
        // Unlike the renderers, colliders on inactive children are collected too.
        _salonTriggers = [.. vehicleSalon?.Object.AllInChildren<Collider>(true) ?? []];
        SetActiveSalon(false);
    }

    public void SetActiveSalon(bool isEnable)
    {
        if (isSalonActive == isEnable) return;
        isSalonActive = isEnable;
        foreach (var r in _salonRenderer) r.Enabled = isEnable;
        foreach (var c in _salonTriggers) c.Enabled = isEnable;
        foreach (var r in _bodyRenderer) r.Enabled = !isEnable;
        // Wheel meshes are fetched at each switch, not kept from Initialize.
        foreach (var r in _wheelsViewController?.WheelView.GetWheelMeshes() ?? []) r.Enabled = !isEnable;
        _cabineController?.StylingObjects?.SetActiveRoof(!isEnable);
        if (_vehicleSalon != null) _vehicleSalon.Enabled = isEnable;
    }

    public void SetTruckActive(bool enable) { foreach (var o in _disableObjects) o.SetActive(enable); }

    public void TruckEnable() => SetTruckActive(true);

    public void TruckDisable() => SetTruckActive(false);
}
