/*
 * Spreads one quality setting over the exchangeable parts of a vehicle and hands out what those
 * parts carry. Initialize stores the two names and has to come before SetQuality, because the
 * loaders build their asset paths from them. The getters go through the loaders to the part that
 * stands now, so they give null before a load and another object after a swap.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using static Haulvane.Game.Core.SettingsData;

namespace Haulvane.Game.Truck;

/// <summary>A vehicle model holds chassis and physics alone; this brings exterior, cabin and wheels of the chosen quality.</summary>
public sealed class VehicleQualityController : Component
{
    public ExteriorLoader? _exteriorLoader;
    public SalonLoader? _salonLoader;
    public AllWheelsController? _allWheelsController;

    /// <summary>Shown at every quality but the lowest.</summary>
    public SceneObject? ShadowContainer;

    [NotScene] private string _truckName = "", _salonName = "";

    public void Initialize(string truckName, string salonName)
    {
        (_truckName, _salonName) = (truckName, salonName);
        SetQuality(SettingsData.Quality.Value);
    }

    public void SetQuality(Qualities quality)
    {
        // Parts exist up to High; wheel disks have a model for every name.
        var parts = quality > Qualities.High ? Qualities.High : quality;
        // From High to a higher quality the path stays the same, so the loader recognises the
        // model and keeps the part, while the wheels still get the uncut value.
        _exteriorLoader?.Load(parts, _truckName);
        _allWheelsController?.SetWheelsView(quality);
        _salonLoader?.Load(parts, _salonName);
        ShadowContainer?.SetActive(parts != Qualities.Low);
    }

    public ExteriorController? ExteriorController() => _exteriorLoader?.exteriorController;
    public CabineController? CabineController() => ExteriorController()?.cabineController;
    public VehicleSalon? VehicleSalon() => _salonLoader?.vehicleSalon;
    public WheelsViewController? WheelsViewController() => _allWheelsController?.WheelsViewController;
    public WheelPhysicPair? WheelPhysicPairByAxle(int index) => _allWheelsController?.GetWheelPhysicPairByAxle(index);

    public void StylingInstal(StylingTemplate[] templates)
    {
        // Styling goes onto the exterior that stands at this moment, so one must have been loaded
        // first.
        CabineController()?.StylingObjects?.Install(templates);
        _allWheelsController?.SetWheelsView(templates);
    }

    /// <summary>Changes only the kinds that the item has.</summary>
    public void StylingInstal(StylingTemplate template)
    {
        CabineController()?.StylingObjects?.Install(template);
        // A template without an item, or whose item has no wheel disk, leaves the wheels alone.
        if (template.item?.styling_item_wheel_disk != null) _allWheelsController?.SetWheelsView([template]);
    }

    public void SetViewState()
    {
        _allWheelsController?.SetViewPoint();
        ExteriorController()?.SetLobbyCubeMap();
    }

    public void SetGameState() => ExteriorController()?.SetGameCubeMap();

    public System.Numerics.Vector3 GetWheelsPosition() => _allWheelsController?.GetWheelsPosition() ?? Transform.Position;
}
