using Haulvane.Engine;
using Haulvane.Game.Data;

namespace Haulvane.Game.Core;

/// <summary>Moves the player into a world by loading its scene; each world keeps the pose in which it was left.</summary>
public static class WorldTravel
{
    static WorldTravel() => Services.OnReset(static () =>
    {
        IsTravelling = ShowFullGarageOnEntry = IsGarageAwaited = false;
        (IsUnlocked, SetServerWorld, CachePose) = (_ => true, _ => { }, null);
    });

    /// <summary>From the start of a travel until all its scenes are loaded.</summary>
    public static bool IsTravelling { get; set; }

    /// <summary>Whether a world may be entered; the emulated service answers.</summary>
    public static Func<PatcheType, bool> IsUnlocked { get; set; } = _ => true;

    /// <summary>Whether it can be driven in: a truck in a world without ground falls for ever.</summary>
    public static bool IsBuilt(PatcheType world) => PatchTemplates.Instance.GetPatch(world) is { } row &&
        (Scenes.Knows(row.PatchScene) || AssetBundleSceneLoader.Exists(row.PatchScene) && World.MSCollection.HasCells(world.ToString()));

    /// <summary>Tells the emulated player's world, and saves him.</summary>
    public static Action<int> SetServerWorld { get; set; } = _ => { };

    /// <summary>Takes the live truck's pose; the truck spawner of the scene sets it.</summary>
    public static Action? CachePose { get; set; }

    /// <summary>Roads of the world that is left.</summary>
    public static Action? ClearRoads { get; set; }

    /// <summary>The garage opens in full on arrival.</summary>
    public static bool ShowFullGarageOnEntry { get; set; }

    /// <summary>The garage ends the loading, not the first cells around the truck.</summary>
    public static bool IsGarageAwaited { get; set; }

    public static void Travel(PatcheType destination, bool entry)
    {
        if (IsTravelling) return;
        var world = PatchTemplates.Instance.GetPatch(destination) ?? throw new InvalidOperationException("Unknown world: " + destination);
        if (!IsUnlocked(destination)) return;
        if (!IsBuilt(destination))
        {
            Log.Error($"World {destination} lacks its scene or its cells.");
            return;
        }
        var isOther = destination != WorldInfo.CurrentPatch;
        if (WorldInfo.Status.Value == PlayerStatus.ROAD && !WorldInfo.IsPlaced) CachePose?.Invoke();
        if (isOther) WorldInfo.SaveTravelPosition();
        IsTravelling = true;
        if (isOther) WorldInfo.RestoreWorldPosition(world);
        SetServerWorld(world.id);
        ClearRoads?.Invoke();
        WorldInfo.IsFirstLoad = !isOther && entry;
        ShowFullGarageOnEntry = entry;
        SceneLoader.instance.AllSceneLoaded += OnLoaded;
        SceneLoader.instance.LoadScene(world.PatchScene, LoadMode.Single, 1, !entry);
    }

    /// <summary>A travel that the start screen breaks off must not block the next one.</summary>
    public static void BreakOff()
    {
        IsTravelling = false;
        SceneLoader.instance.AllSceneLoaded -= OnLoaded;
    }

    public static void OnLoaded(string scene, float delay)
    {
        SceneLoader.instance.AllSceneLoaded -= OnLoaded;
        IsTravelling = false;
    }
}
