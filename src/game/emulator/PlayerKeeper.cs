using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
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

    /// <summary>
    /// Whatever the player gives or gets is on the disk before he sees it. Not sooner than the answers have run: strength and repairs are
    /// the truck's own, and a crash must not leave a used can beside an empty tank.
    /// </summary>
    public static void SaveAfterAnswers() => MainThread.Call(static () => { if (ServerEmulator.State == State.IN_GAME) Save(); });

    // A crash costs a minute of the road at most.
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
        if (!BuildSettings.Get.EmulatorEnabled) return;
        WorldTravel.CachePose?.Invoke();
        PlayerResourceData.SaveResourcers();
        PlayerService.save(ServerEmulator.Player);
    }
}
