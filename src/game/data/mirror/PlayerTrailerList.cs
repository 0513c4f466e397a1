/*
 * Mirrors the player's trailers by id, in a dictionary that keeps their order. Add and update
 * messages both store the trailer first and then pass through TellPurchase, which reports it to
 * analytics if a purchase of that kind is marked. The full list refills the dictionary without a
 * report.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Data;

public static class PlayerTrailerList
{
    private static readonly OrderedDictionary<int, PlayerTrailerInfo> _playerTrailers = [];

    static PlayerTrailerList() => Services.OnReset(_playerTrailers.Clear);

    /// <summary>
    /// A new list on each call, so callers may walk it while messages change the dictionary.
    /// </summary>
    public static List<PlayerTrailerInfo> PlayerTrailers => [.. _playerTrailers.Values];
    public static List<PlayerTrailerInfo> GetAllTrailers() => PlayerTrailers;
    public static PlayerTrailerInfo? GetTrailer(int id) => _playerTrailers.GetValueOrDefault(id);
    public static bool HasTrailer(int id) => _playerTrailers.ContainsKey(id);
    /// <summary>
    /// Stores a new object even for a known id. Whoever holds the former PlayerTrailerInfo has to
    /// fetch it again to see the new level.
    /// </summary>
    public static void Add(TrailerInfo info) => _playerTrailers[info.TrailerId] = new(info.TrailerId, info.TrailerLevel);
    public static void Delete(int id) => _playerTrailers.Remove(id);

    public static void PacketRecived(SM_TRAILER_ADD_DATA data)
    {
        Add(data.TrailerInfo);
        TellPurchase(CurrentPurchase.Trailer, "TRUCKSHOP_TRAILER_BUY", data.TrailerInfo.TrailerId);
    }

    public static void PacketRecived(SM_TRAILER_UPDATE_DATA data)
    {
        Add(data.TrailerInfo);
        TellPurchase(CurrentPurchase.TrailerUpgrade, "TRUCKSHOP_TRAILER_UPGRADE", data.TrailerInfo.TrailerId);
    }

    public static void PacketRecived(SM_TRAILER_DELETE_DATA data) => Delete(data.TrailerId);

    public static void PacketRecived(SM_TRAILERS_LIST_DATA data)
    {
        _playerTrailers.Clear();
        foreach (var info in data.TrailerInfo) Add(info);
    }

    /// <summary>
    /// Logs when the marked purchase equals the given kind; an upgrade message does not report
    /// while Trailer is marked.
    /// </summary>
    private static void TellPurchase(CurrentPurchase kind, string name, int trailer)
    {
        if (TruckAnalytics.Instance._CurrentPurchase == kind) TruckAnalytics.Instance.LogEvent(name, ("trailer_id", trailer), ("from", "main"));
    }
}

public sealed class PlayerTrailerInfo(int templateId, int level)
{
    public int TemplateId { get; } = templateId;
    public ReactiveProperty<int> Level { get; } = new(level);
    /// <summary>
    /// Looked up in the table on each call; null when the trailer has no row there.
    /// </summary>
    public TrailerTemplate? getTemplate() => TrailerTemplates.Instance.GetTrailer(TemplateId);
}
