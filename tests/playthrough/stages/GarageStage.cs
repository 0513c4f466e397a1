/*
 * Builds the garage room with a truck in it, moves both to the UI layer, and replaces the sun and
 * sky of the usual stage set-up with the garage's own light.
 */
using System.Numerics;
using Haulvane.Content.Garage;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Playthrough.Stages;

/// <summary>The furnished garage with a truck, without the game around it.</summary>
public static class GarageStage
{
    [Stage("garage", Ground = false, At = "7.3,1.6,4", From = "225,6,11")]
    private static void Room()
    {
        // Prepare sets Quality.Level before it builds a stage, so --quality decides which room is
        // cloned.
        var room = Objects.Clone(GarageItems.Room(Quality.Level));
        var truck = VehicleSamples.Truck("Finch");
        truck.Transform.Position = new Vector3(7.3f, 0, 3.25f);
        foreach (var o in new[] { room, truck }) TagsAndLayers.SetLayerRecursively(o, Layers.UI);
        Objects.DestroyNow(Sun.Current?.Object);
        var light = new SceneObject("Light");
        GarageScene.Light(light);
        Surroundings.Sky = null;
        (Camera.Main!.SeesFog, Camera.Main.Clear) = (false, ClearKind.Color);
    }
}
