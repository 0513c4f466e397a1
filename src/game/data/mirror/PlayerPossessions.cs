/*
 * Mirrors the garages, licenses and truck styling that the player owns. For each kind a list
 * message replaces what is held, and add and delete messages change it piece by piece. A service
 * reset empties the three stores. Garages also announce additions to subscribers, and styling
 * works out what a truck wears at the moment it is asked.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Data;

/// <summary>
/// PlayerGarage.Type gives Sold for a garage that the player does not own, and Available for one
/// that he does.
/// </summary>
public enum GarageType { Available = 0, Sold = 1 }

/// <summary>Owned garages; a start garage counts as owned from the first minute.</summary>
public static class PlayerGarage
{
    private static readonly List<int> _playerGarages = [];

    static PlayerGarage() => Services.OnReset(_playerGarages.Clear);

    /// <summary>Gets the id of every garage that is added.</summary>
    public static Subject<int> UpdateGarages { get; } = new();

    public static bool HasGarage(GaragePointTemplate garage) => garage.is_start_garage || _playerGarages.Contains(garage.id);
    public static GarageType Type(GaragePointTemplate garage) => HasGarage(garage) ? GarageType.Available : GarageType.Sold;
    /// <summary>
    /// The live list of ids from the server, not a copy. A start garage owned by its flag alone is
    /// missing here but present in GetAvailableGarageTemplates.
    /// </summary>
    public static List<int> GetAllGarages() => _playerGarages;
    public static List<GaragePointTemplate> GetAvailableGarageTemplates() => [.. GaragePointsTemplates.Instance.Templates.Where(HasGarage)];
    public static GaragePointTemplate? GetTemplateByGarageID(int ID) => GaragePointsTemplates.Instance.GetTemplate(ID);
    public static GaragePointTemplate? GetTemplateBySignID(int ID) => Array.Find(GaragePointsTemplates.Instance.Templates, g => g.signID == ID);
    public static bool HasGarageInPatch(int patchID) => GetAvailableGarageTemplates().Exists(g => g.patch_id == patchID);

    public static void PacketRecived(SM_GARAGE_ADD_DATA data)
    {
        // Stored before the id is sent out, so that a subscriber who asks HasGarage gets true.
        _playerGarages.Add(data.GarageId);
        UpdateGarages.OnNext(data.GarageId);
    }

    public static void PacketRecived(SM_GARAGE_DELETE_DATA data) => _playerGarages.Remove(data.GarageId);

    public static void PacketRecived(SM_GARAGE_LIST_DATA data)
    {
        // Loading the full list does not go through UpdateGarages; subscribers hear of single
        // additions.
        _playerGarages.Clear();
        _playerGarages.AddRange(data.GarageId);
    }
}

public static class PlayerLicense
{
    private static readonly List<int> _playerLicenses = [];

    static PlayerLicense() => Services.OnReset(_playerLicenses.Clear);

    public static bool HasLicenses(int id) => _playerLicenses.Contains(id);
    public static List<int> GetAllLicenses() => _playerLicenses;
    public static void PacketRecived(SM_LICENSE_ADD_DATA data) => _playerLicenses.Add(data.LicenseId);
    public static void PacketRecived(SM_LICENSE_DELETE_DATA data) => _playerLicenses.Remove(data.LicenseId);

    public static void PacketRecived(SM_LICENSE_LIST_DATA data)
    {
        _playerLicenses.Clear();
        _playerLicenses.AddRange(data.LicenseId);
    }
}

public static class PlayerStyling
{
    /// <summary>
    /// The order matters: GetActiveTuckStyling lets later entries win over earlier ones.
    /// </summary>
    private static readonly OrderedDictionary<int, PlayerStylingInfo> _playerStyling = [];

    static PlayerStyling() => Services.OnReset(_playerStyling.Clear);

    public static PlayerStylingInfo? GetStyling(int id) => _playerStyling.GetValueOrDefault(id);

    public static void Add(StylingInfo info)
    {
        // Add would throw on an id that is present. Removing it first also moves an updated item
        // to the end, which makes it the last of its category.
        Delete(info.StylingId);
        _playerStyling.Add(info.StylingId, new(info.StylingId, info.IsActive, StylingTemplates.Instance.GetTemplate(info.StylingId)));
    }

    public static void Delete(int id) => _playerStyling.Remove(id);

    /// <summary>What a truck wears: its defaults, each category replaced by the last active item of it.</summary>
    public static StylingTemplate[] GetActiveTuckStyling(int truckId)
    {
        // Defaults without a template, or made for another truck, are dropped; an unknown truck
        // starts with nothing.
        var worn = (TruckTemplates.Instance.GetTruck(truckId)?.truck_default_stying ?? []).Select(d => StylingTemplates.Instance.GetTemplate(d.styling_id))
            .OfType<StylingTemplate>().Where(t => t.truck_id == truckId).ToList();
        foreach (var info in _playerStyling.Values)
        {
            if (!info.IsActive || info.Template is not { } item || item.truck_id != truckId) continue;
            // Clearing the category before adding leaves one active item in it: with default A and
            // active B and then C, all of one category, B replaces A and C replaces B.
            worn.RemoveAll(t => t.shop_category == item.shop_category);
            worn.Add(item);
        }
        return [.. worn];
    }

    public static void PacketRecived(SM_STYLING_LIST_DATA data)
    {
        _playerStyling.Clear();
        foreach (var info in data.StylingInfo) Add(info);
    }

    public static void PacketRecived(SM_STYLING_ADD_DATA data)
    {
        Add(data.StylingInfo);
        if (TruckAnalytics.Instance._CurrentPurchase != CurrentPurchase.Styling) return;
        // The marker is cleared so that the next styling to arrive is not reported as this
        // purchase.
        TruckAnalytics.Instance._CurrentPurchase = CurrentPurchase.Nothing;
        TruckAnalytics.Instance.StylingBuy(data.StylingInfo.StylingId);
    }

    public static void PacketRecived(SM_STYLING_UPDATE_DATA data) => Add(data.StylingInfo);
    public static void PacketRecived(SM_STYLING_DELETE_DATA data) => Delete(data.StylingId);
}

/// <summary>
/// Template is null when the styling table has no such id; such an item is kept but not worn.
/// </summary>
public sealed record PlayerStylingInfo(int StylingId, bool IsActive, StylingTemplate? Template);
