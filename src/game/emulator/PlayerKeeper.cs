using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using R3;

namespace Haulvane.Game.Emulator;

/// <summary>Joins the emulator to the game: it answers what others ask of the player, and saves him whenever he may not come back.</summary>
public sealed class PlayerKeeper : Component
{
    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Install()
    {
        GameHooks.UnlockedWorlds = () => RegionCampaign.UnlockedIds;
        WorldTravel.IsUnlocked = RegionCampaign.IsUnlocked;
        WorldTravel.SetServerWorld = Travel;
        SceneLoader.instance.StartScreenLoading += _ => Save();
        _ = Persistent<PlayerKeeper>.Get;
    }

    // A crash costs a minute at most.
    protected override void OnStart() => Observable.Interval(TimeSpan.FromMinutes(1), Clocks.Unscaled).Subscribe(static _ => Save()).AddTo(this);

    protected override void OnFocus(bool focused)
    {
        if (!focused) Save();
    }

    protected override void OnQuit()
    {
        Save();
        DAOHelper.Finish();
    }

    private static void Travel(int world)
    {
        if (!BuildSettings.Get.EmulatorEnabled || ServerEmulator.Player is not { } player) return;
        if (player.activePatchId != world)
        {
            player.setActivePatchId(world);
            // Each world has deliveries of its own.
            EmuServices.QuestEvents.onEvent(player);
        }
        PlayerService.save(player);
    }

    private static void Save()
    {
        if (BuildSettings.Get.EmulatorEnabled) PlayerService.save(ServerEmulator.Player);
    }
}
