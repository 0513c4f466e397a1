/*
 * Copies the driver's own values between a Player and a flat record in one file. Trucks, trailers
 * and the like are only named by their ids here; the things themselves come from other DAOs.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Emulator;

/// <summary>The driver himself, without what he owns.</summary>
public interface IPlayersDAO
{
    /// <summary>
    /// Null when there is no record to read, so the caller has to be ready for a device without a
    /// driver.
    /// </summary>
    Player? Load(AccountDevice account);
    void Store(Player player);
}

public sealed class PlayersDAO : IPlayersDAO
{
    private const string FileName = "Player.bin";

    public Player? Load(AccountDevice account)
    {
        if (DAOHelper.Load<SaveData>(FileName) is not { } data) return null;
        // The file holds nothing of the account, so the caller's is attached. The player comes out
        // in the state NEW, although his values were read.
        var player = new Player(account, PersistentState.NEW)
        {
            activeTrailerId = data.activeTrailerId,
            currentWaypoint = data.currentWaypoint,
            activeWindow = data.activeWindow,
        };
        player.setName(data.name);
        player.setActiveTruckId(data.activeTruckId);
        player.setExperience(data.experience);
        player.setLevel(data.level);
        player.setActivePatchId(data.activePatchId);
        return player;
    }

    public void Store(Player player) => DAOHelper.Store(FileName, new SaveData
    {
        name = player.name,
        activeTruckId = player.activeTruckId,
        activeTrailerId = player.activeTrailerId,
        experience = player.experience,
        level = player.level,
        currentWaypoint = player.currentWaypoint,
        activePatchId = player.activePatchId,
        activeWindow = player.activeWindow,
    });

    [RecordName("Emulator.Player")]
    internal sealed class SaveData
    {
        public string? name { get; set; }
        public int activeTruckId { get; set; }
        public int activeTrailerId { get; set; }
        public int experience { get; set; }
        public int level { get; set; }
        public int currentWaypoint { get; set; }
        public int activePatchId { get; set; }
        public ActiveWindow activeWindow;
    }
}
