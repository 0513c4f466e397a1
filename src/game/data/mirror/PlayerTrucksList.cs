/*
 * Mirrors the owned trucks with their levels, experience and upgrades, and derives their stats.
 * Messages go to PlayerTrucksList, which finds the PlayerTruckInfo and changes it in place.
 * Upgrade messages run through Change, which also has the stats calculated anew. Time plays a part
 * as well: an upgrade begins to count once its install time has passed, which GetStatContainer
 * notices when it is next asked.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Data;

/// <summary>The trucks that the player owns, one of a kind, in the order in which they came.</summary>
public static class PlayerTrucksList
{
    private static readonly OrderedDictionary<int, PlayerTruckInfo> _playerTrucks = [];
    private static int _activeTruckId;

    static PlayerTrucksList() => Services.OnReset(Clear);

    public static List<PlayerTruckInfo> PlayerTrucks => [.. _playerTrucks.Values];

    /// <summary>Falls back to the first truck when the stored one is not owned any more.</summary>
    public static int ActiveTruckId
    {
        get
        {
            // Reading can write: with 7 stored and trucks 3 and 5 owned, the id becomes 3 and
            // stays 3 even if truck 7 returns. With no trucks the stored id is returned as it is.
            if (!_playerTrucks.ContainsKey(_activeTruckId) && _playerTrucks.Count > 0) _activeTruckId = _playerTrucks.GetAt(0).Key;
            return _activeTruckId;
        }
    }

    public static PlayerTruckInfo? GetTruck(int id) => _playerTrucks.GetValueOrDefault(id);
    public static PlayerTruckInfo? GetActiveTruck() => GetTruck(ActiveTruckId);
    public static List<PlayerTruckInfo> GetAllTrucks() => PlayerTrucks;

    public static void AddInfo(TruckInfo info)
    {
        // A known truck is updated and not replaced, so that subscriptions to its Level and
        // Experience stay alive. A truck without a template is logged and left out.
        if (GetTruck(info.TemplateId) is { } known) known.Update(info);
        else if (TruckTemplates.Instance.GetTruck(info.TemplateId) is { } template) _playerTrucks.Add(info.TemplateId, new(template, info));
        else Log.Error($"The player owns truck {info.TemplateId}, which no table knows.");
    }

    public static void PacketRecived(SM_TRUCKS_LIST_DATA data)
    {
        // Clearing first means that the full list creates new PlayerTruckInfo objects, even for
        // trucks that were held before.
        _playerTrucks.Clear();
        _activeTruckId = data.ActiveTruckId;
        foreach (var info in data.TrucksList) AddInfo(info);
    }

    public static void PacketRecived(SM_TRUCK_ADD_DATA data)
    {
        AddInfo(data.TruckInfo);
        if (TruckAnalytics.Instance._CurrentPurchase != CurrentPurchase.Truck) return;
        // Cleared before logging, so that the next truck to arrive is not taken for a purchase.
        TruckAnalytics.Instance._CurrentPurchase = CurrentPurchase.Nothing;
        TruckAnalytics.Instance.LogEvent("TRUCKSHOP_TRUCK_BUY", ("truck_id", data.TruckInfo.TemplateId));
    }

    public static void PacketRecived(SM_TRUCK_UPDATE_DATA data) => AddInfo(data.TruckInfo);
    /// <summary>
    /// The active id is left alone here; the ActiveTruckId getter moves on to another truck when it
    /// is read.
    /// </summary>
    public static void PacketRecived(SM_TRUCK_DELETE_DATA data) => _playerTrucks.Remove(data.TruckId);
    public static void PacketRecived(SM_TRUCK_CHANGE_DATA data) => _activeTruckId = data.TruckId;
    public static void PacketRecived(SM_TRUCK_CHANGE_EXPERIENCE_DATA data) { if (GetTruck(data.TruckId) is { } t) t.Experience.Value = data.Experience; }
    public static void PacketRecived(SM_TRUCK_CHANGE_LEVEL_DATA data) { if (GetTruck(data.TruckId) is { } t) t.Level.Value = data.Level; }
    public static void PacketRecived(SM_IMPROVEMENT_ADD_DATA data) => Put(data.Improvement);
    public static void PacketRecived(SM_IMPROVEMENT_UPDATE_DATA data) => Put(data.Improvement);
    public static void PacketRecived(SM_IMPROVEMENT_DELETE_DATA data) => Change(data.ImprovementId, (truck, row) => truck.Improvements.Remove(row.id));

    private static void Clear() { _playerTrucks.Clear(); _activeTruckId = 0; }

    /// <summary>
    /// Adding and updating are the same step, since the indexer overwrites an upgrade that is
    /// already there.
    /// </summary>
    private static void Put(ImprovementInfo info) => Change(info.ImprovementId, (truck, row) => truck.Improvements[row.id] = new(row, info.InstallTime));

    /// <summary>
    /// The message names just the upgrade; its table row tells which truck it belongs to. Without a
    /// row, or without that truck, nothing happens.
    /// </summary>
    private static void Change(int improvementId, Action<PlayerTruckInfo, TruckImprovementTemplate> change)
    {
        if (TruckImprovementTemplates.Instance.GetImprovement(improvementId) is not { } row || GetTruck(row.truck_id) is not { } truck) return;
        change(truck, row);
        // Called outright because GetStatContainer recalculates by itself when the number of
        // installed upgrades differs, and a change can leave that number as it was.
        truck.GetStatContainer().CalculateStats();
    }
}

/// <summary>An upgrade on an owned truck.</summary>
public sealed record TruckImprovement(TruckImprovementTemplate template, long installTime)
{
    /// <summary>
    /// Strictly later: with an install time of 1000 the upgrade does not count at 1000, but does at
    /// 1001.
    /// </summary>
    public bool IsInstalled => installTime < ServerTime.GetTime();
}

public sealed class PlayerTruckInfo : IStatOwner
{
    private IStatContainer? _statContainer;
    /// <summary>
    /// How many upgrades were installed when GetStatContainer was last called.
    /// </summary>
    private int installed;

    public PlayerTruckInfo(TruckTemplate template, TruckInfo info)
    {
        Template = template;
        Improvements = Read(info);
        Level = new(info.Level);
        Experience = new(info.Experience);
    }

    /// <summary>A detached copy, to see what other upgrades would give.</summary>
    public PlayerTruckInfo(PlayerTruckInfo source, OrderedDictionary<int, TruckImprovement> improvements)
    {
        // The copy gets its own Level and Experience, but uses the given dictionary itself. It is
        // not in PlayerTrucksList, so messages do not reach it.
        Template = source.Template;
        Improvements = improvements;
        Level = new(source.Level.Value);
        Experience = new(source.Experience.Value);
    }

    public TruckTemplate Template { get; }
    public OrderedDictionary<int, TruckImprovement> Improvements { get; private set; }
    public ReactiveProperty<int> Level { get; }
    public ReactiveProperty<int> Experience { get; }

    public void Update(TruckInfo info)
    {
        // Replaced before the level is set, so that a subscriber to Level already sees the new
        // upgrades.
        Improvements = Read(info);
        Level.Value = info.Level;
        Experience.Value = info.Experience;
    }

    /// <summary>Looked at while driving, so it makes no garbage.</summary>
    public int InstalledCount
    {
        get
        {
            var count = 0;
            for (var i = 0; i < Improvements.Count; i++)
                if (Improvements.GetAt(i).Value.IsInstalled) count++;
            return count;
        }
    }

    /// <summary>
    /// Compares the number of installed upgrades with the last one seen: if it went from 2 to 3
    /// since then, the existing container is recalculated before it is handed out. Callers should
    /// ask here again and not keep the container, or they miss that moment.
    /// </summary>
    public IStatContainer GetStatContainer()
    {
        // An installation ends without a word.
        if (InstalledCount is var now && now != installed) _statContainer?.CalculateStats();
        installed = now;
        return _statContainer ??= new TruckPlayerStatContainer(this);
    }

    public StatTemplate? GetTemplate(StatEnum stat) => StatsTemplates.Instance.GetTemplate(stat);

    /// <summary>
    /// Upgrades without a table row are skipped, and a repeated id keeps its last entry.
    /// </summary>
    private static OrderedDictionary<int, TruckImprovement> Read(TruckInfo info)
    {
        var read = new OrderedDictionary<int, TruckImprovement>();
        foreach (var i in info.Improvements)
            if (TruckImprovementTemplates.Instance.GetImprovement(i.ImprovementId) is { } row) read[row.id] = new(row, i.InstallTime);
        return read;
    }
}

/// <summary>The truck's own bonuses, then those of the best upgrade of each part that is installed by now: it brings all that the lower ones brought.</summary>
public sealed class TruckPlayerStatContainer(PlayerTruckInfo truck) : BaseStatContainer(truck)
{
    public override void CalculateStats()
    {
        var owner = (PlayerTruckInfo)GetOwner();
        // Starts from nothing, as the bonuses below would otherwise pile up on those of the last
        // run.
        stats.Clear();
        ApplyBase(owner.Template.truck_stats);
        // With levels 1 and 2 of a part installed and 3 still under way, level 2 alone is applied.
        // The group is never empty, so MaxBy finds one; an upgrade without stats adds nothing.
        foreach (var part in owner.Improvements.Values.Where(i => i.IsInstalled).GroupBy(i => i.template.target_detail_id))
            ApplyAdded(part.MaxBy(i => i.template.level)!.template.stats?.stat_list ?? []);
    }
}
