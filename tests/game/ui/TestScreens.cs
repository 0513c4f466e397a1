/*
 * Puts the game's real screens over the test road. The screens are packed as resources with
 * pictures, overlays, vehicles and garage items, and Enter hands TestRoad the package, the loader
 * and the setup of the texts.
 */
using Haulvane.Content;
using Haulvane.Content.Garage;
using Haulvane.Content.Screens;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;

namespace Haulvane.Game.Tests;

/// <summary>The test road with the game's real screens over it.</summary>
public static class TestScreens
{
    private static readonly string[] names = [.. RoadScreens.Makers.Keys];

    /// <summary>
    /// Packed once, on first use, and then shared. The "Test/" prefix has to match the one in Load,
    /// or the screens are not found.
    /// </summary>
    private static readonly Lazy<string> packed = new(() => SmallPackage.Make(
        [.. VehicleItems.All, .. InterfacePictures.All, .. StartItems.Overlays, .. GarageItems.All, .. RoadScreens.Makers.Select(m => new ContentItem("Test/" + m.Key, m.Value) { IsResource = true })]));

    /// <summary>Pictures, overlays, the truck and all tables.</summary>
    public static string Packed => packed.Value;

    public static VehicleController Enter(LoadMode mode = LoadMode.Single) => TestRoad.Enter(mode: mode, screens: Load, package: packed.Value, prepare: () => Localization.instance.Init(ModelManager.DeployPath));

    private static SceneObject[] Load() => [.. names.Select(name => Objects.Clone(Resources.Load<SceneObject>("Test/" + name)!))];
}
