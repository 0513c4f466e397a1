/*
 * Puts together the scene of a world from the objects that other classes make, and lists it with
 * the world's sky materials. All takes the plans that have a land plan file; Make runs later, when
 * the scene item is asked for. The scene holds no landscape itself, just the path of the horizon
 * and a loader.
 */
using Haulvane.Content.Garage;
using Haulvane.Content.Quests;
using Haulvane.Content.Screens;
using Haulvane.Content.Vehicles;
using Haulvane.Engine;
using Haulvane.Game.Traffic;
using Haulvane.Game.World;

namespace Haulvane.Content;

/// <summary>The scene of a world: what stands in it besides its cells. Each group of objects is made where its subsystem is made.</summary>
public static class WorldScenes
{
    /// <summary>
    /// The test for the file must come before Load, which throws when there is none. A Rim of 0 or
    /// less makes the sky show its own hills.
    /// </summary>
    public static IEnumerable<ContentItem> All(string contentFolder) =>
        from plan in WorldPlan.LoadAll(contentFolder)
        where File.Exists(LandPlan.PathOf(contentFolder, plan.Name))
        from item in Skies.Materials(plan.Name, LandPlan.Load(contentFolder, plan.Name).Rim > 0).Append(new($"Scenes/{plan.Name}Occlusion", () => Make(plan.Name), "worlds", "screens", "vehicles", "quests", "garage") { Kind = ContentKind.Scene })
        select item;

    internal static SceneObject[] Make(string world)
    {
        var horizon = new SceneObject("Horizon");
        horizon.Add<Horizon>().Path = WorldItems.HorizonPath(world);
        var streamer = new SceneObject("MSLoader");
        // Made ahead of the list because RoadScene needs its spawner; the same object is then
        // placed in the scene.
        var traffic = TrafficScene.Make();
        return
        [
            Skies.Make(),
            horizon,
            streamer,
            .. RoadScene.Make(streamer.Add<MSLoader>(), traffic.Get<SimpleSpawner>()),
            traffic,
            .. RoadScreens.Make(),
            .. QuestScene.Make(),
            .. GarageScene.Make(),
            .. GarageScreens.Make(),
            .. ShopScreens.Make(),
            .. ProgressScreens.Make(),
            .. SettingsScreens.Make(),
            .. AdminScreens.Make(),
        ];
    }
}
