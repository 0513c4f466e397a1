/*
 * Tells from the components of a root whether it is a truck, a trailer or a traffic car, and
 * yields a problem for each rule it breaks; any other object yields none.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;

namespace Haulvane.Content;

/// <summary>What the game counts on in each truck, trailer and traffic car.</summary>
internal static class VehicleRules
{
    public static IEnumerable<(SceneObject Object, string Problem)> Check(SceneObject root)
    {
        // The two patterns ask for opposite values and both fail on null, so at most one of them
        // is true.
        var isTruck = root.Get<VehicleController>() is { trailer.isTrailer: false };
        var isTrailer = root.Get<VehicleController>() is { trailer.isTrailer: true };
        var isCar = root.Get<TrafficCarAI>() != null;
        if (!isTruck && !isTrailer && !isCar) yield break;

        var (tag, layer) = isTruck ? ("Vehicle", GameLayers.Player) : isTrailer ? ("Trailer", GameLayers.Trailer) : ("TrafficCar", GameLayers.Traffic);
        if (root.Tag != tag || root.Layer != layer) yield return (root, $"is not tagged \"{tag}\" on layer \"{Layers.NameOf(layer)}\"");
        var solids = root.AllInChildren<Collider>(true).ToList();
        if (solids.Count(solid => solid.Object.Layer == GameLayers.Probe) is var probes && probes != (isTruck ? 1 : 0)) yield return (root, $"has {probes} probes");
        // A car's outline is known by its component, that of the others by the layer of the
        // collider.
        if ((isCar ? root.AllInChildren<TrafficCarCollider>(true).Count() : solids.Count(solid => solid.Object.Layer == layer)) is var outlines && outlines != 1) yield return (root, $"has {outlines} outlines");
        // A car without the group gives null here, which differs from the number of qualities and
        // is reported too.
        if (isCar && root.Get<TrafficLodGroup>()?.LOD.Select(level => level.Quality).Distinct().Count() != Enum.GetValues<SettingsData.Qualities>().Length)
            yield return (root, "does not say for each quality what is shown");
        if (!isCar && root.Get<VehicleController>()!.trailer.attachmentPoint == null) yield return (root, "has no coupling point");
    }
}
