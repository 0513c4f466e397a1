/*
 * Swaps one prefab-built part of a vehicle, exterior or salon, under the loader's own transform.
 * The subclasses turn a quality and a name into an asset path; the base loads the model, destroys
 * the former part and clones the new one. The part's controller is looked up on the current child
 * at each call, so a reference held across a swap points to a destroyed object.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using static Haulvane.Game.Core.SettingsData;

namespace Haulvane.Game.Truck;

/// <summary>Keeps one exchangeable part of a vehicle as its child.</summary>
public abstract class QualityLoader : Component
{
    private readonly AssetBundleCache requests = new();
    [NotScene] protected SceneObject? _point;

    /// <summary>A missing model, or the one that is there, changes nothing.</summary>
    public void Load(string path)
    {
        var request = AssetBundleObjectLoader.LoadAsset<SceneObject>(path);
        // The clone gets the model's plain name below, so this comparison can tell that the same
        // model is already standing.
        if (request?.GetObject<SceneObject>() is not { } model || _point?.Name == model.Name) { request?.Unload(); return; }
        if (_point != null) Objects.DestroyNow(_point);
        requests.Clear();
        requests.Add(request);
        _point = Objects.Clone(model, Transform);
        _point.Name = model.Name;
        _point.Transform.LocalPosition = default;
        _point.Transform.LocalScale = Transform.LocalScale;
        _point.Transform.LocalRotation = Transform.LocalRotation;
    }

    public void ClearAll()
    {
        foreach (var child in Transform.Children.ToArray()) Objects.DestroyNow(child.Object);
        _point = null;
        requests.Clear();
    }

    protected override void OnDestroy() => requests.Clear();
}

public sealed class ExteriorLoader : QualityLoader
{
    public bool IsTrailer;

    public ExteriorController? exteriorController => _point?.Get<ExteriorController>();

    public void Load(Qualities quality, string itemName) =>
        Load($"{(IsTrailer ? "Prefabs/Trailer" : "Prefabs/Truck/TruckPrefabs")}/{itemName}/{itemName}_Exterior_{quality}");
}

public sealed class SalonLoader : QualityLoader
{
    public VehicleSalon? vehicleSalon => _point?.Get<VehicleSalon>();

    public void Load(Qualities quality, string salonName)
    {
        // An empty name keeps the salon that is there.
        if (salonName.Length > 0) Load($"Prefabs/Truck/TruckPrefabs/{salonName}/{salonName}_Salon_{quality}");
    }
}
