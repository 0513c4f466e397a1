using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Net;

namespace Haulvane.Game.Core;

/// <summary>The last step of the start: into the world where the player was.</summary>
public sealed class EnterGameController : Component
{
    public void Initialize()
    {
        ConnectionPing.instance.Initialize();
        GameStartSettings.Instance.Initialize();
        if (BuildSettings.Get.TryGetForcedPatch(out var forced))
        {
            if (WorldTravel.IsBuilt(forced))
            {
                // The service must know too, or it offers the deliveries of another world.
                WorldTravel.SetServerWorld((int)forced);
                LoadNextScene();
                return;
            }
            Log.Error($"World {forced} can't be forced: it has no row, no scene or no cells.");
            BuildSettings.Get.DropForcedPatch();
        }
        if (Admin.ArizonaFreeDriveSmoke.IsEnabled && WorldTravel.IsBuilt(WorldInfo.CurrentPatch)) { LoadNextScene(); return; }
        WorldTravel.Travel(Choose(WorldInfo.CurrentPatch), true);
    }

    /// <summary>Straight into the current world's scene.</summary>
    public void LoadNextScene()
    {
        WorldTravel.ShowFullGarageOnEntry = true;
        SceneLoader.instance.LoadScene(WorldInfo.GetCurrentPatch()!.PatchScene, LoadMode.Single, 1, false);
    }

    /// <summary>A world that is gone or still locked must not end the start: the configured one is open, or else the first.</summary>
    private static PatcheType Choose(PatcheType wanted)
    {
        foreach (var world in new[] { wanted, (PatcheType)ConfigGameserver.Instance.DefaultPatchId, PatcheType.Switzerland }.Distinct())
        {
            if (WorldTravel.IsBuilt(world) && WorldTravel.IsUnlocked(world)) return world;
            Log.Error($"World {world} can't be entered.");
        }
        throw new MissingContentException(PatcheType.Switzerland.ToString());
    }
}
