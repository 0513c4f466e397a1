using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Net;

namespace Haulvane.Game.Emulator;

[RecordName("Emulator.ActiveWindow")]
public enum ActiveWindow { LOBBY = 0, ROAD = 1, GARAGE = 2 }

/// <summary>The driver of the account and all that is his.</summary>
public sealed class Player : IStatOwner, Persistable
{
    private readonly DatabaseState databaseState;

    public Player(AccountDevice account, PersistentState persistentState)
    {
        this.account = account;
        databaseState = new(persistentState);
        garagesStorage = new(this);
        licenseStorage = new(this);
        trucksStorage = new(this);
        trailersStorage = new(this);
        stylingStorage = new(this);
        dailyOnlineRewardStorage = new(this);
        statContainer = new(this);
    }

    public AccountDevice account { get; }
    public AccountVars accountVars { get; set; } = new();
    public GaragesStorage garagesStorage { get; set; }
    public Inventory inventory { get; set; } = new();
    public LicenseStorage licenseStorage { get; set; }
    public TrucksStorage trucksStorage { get; set; }
    public TrailersStorage trailersStorage { get; set; }
    public StylingStorage stylingStorage { get; set; }
    public QuestStateList questStateList { get; set; } = new();
    public DailyOnlineRewardStorage dailyOnlineRewardStorage { get; set; }
    public PlayerStatContainer statContainer { get; }

    /// <summary>Purchases for real money whose goods he has. Saved together with them, so that no crash can part the two.</summary>
    public List<string> payments { get; set; } = [];

    public string name { get; private set; } = Profile.DefaultName;
    public int activeTruckId { get; private set; }

    /// <summary>0: none.</summary>
    public int activeTrailerId { get; set; }
    public int experience { get; private set; }
    public int level { get; private set; }

    /// <summary>The quest point at which the truck stands; 0: none.</summary>
    public int currentWaypoint { get; set; }

    /// <summary>The world.</summary>
    public int activePatchId { get; private set; }
    public ActiveWindow activeWindow { get; set; }

    public DatabaseState getDatabaseState() => databaseState;
    public IStatContainer GetStatContainer() => statContainer;
    public StatTemplate? GetTemplate(StatEnum stat) => StatsTemplates.Instance.GetTemplate(stat);

    public void setActiveTruckId(int id) { activeTruckId = id; databaseState.MarkChanged(); }
    public void setExperience(int value) { experience = value; databaseState.MarkChanged(); }
    public void setLevel(int value) { level = value; databaseState.MarkChanged(); }
    public void setActivePatchId(int id) { activePatchId = id; databaseState.MarkChanged(); }

    /// <summary>An empty name leaves the old one.</summary>
    public void setName(string? newName)
    {
        if (string.IsNullOrEmpty(newName)) return;
        name = newName;
        databaseState.MarkChanged();
    }

    /// <summary>The bonuses of the player, the active trailer and the active truck on top of a base.</summary>
    public float getStatValue(StatEnum stat, float baseValue) => statContainer.GetStatValue(stat) + baseValue +
        (trailersStorage.get(activeTrailerId)?.GetStatContainer().GetStatValue(stat) ?? 0) +
        (trucksStorage.get(activeTruckId)?.GetStatContainer().GetStatValue(stat) ?? 0);

    /// <summary>Answers whether there is still a connection to send to.</summary>
    public bool sendPacket(SocketController socketController, short opcode, byte[] bytes)
    {
        if (ServerEmulator.State == State.DISCONNECTED) return false;
        ServerEmulator.SendPacket(socketController, opcode, bytes);
        return true;
    }

    public override string ToString() => $"Player {name}, {account})";
}
