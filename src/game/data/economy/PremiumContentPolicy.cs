/*
 * Picks out the released trucks, trailers, licenses and garages and, in the premium edition, lifts
 * their restrictions. The selectors return the table's own records in a new array, so what
 * ApplyTemplates writes is seen by later readers of those records. In other editions
 * ApplyTemplates changes nothing.
 */
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>The premium edition sells nothing for money and opens the released content from the start.</summary>
public static class PremiumContentPolicy
{
    private static bool IsReleased(PatcheType world) => world is PatcheType.Switzerland or PatcheType.France or PatcheType.Arizona or PatcheType.FTUE;

    public static TruckTemplate[] ReleasedTrucks() => Array.FindAll(TruckTemplates.Instance.Templates, t => t.show_in_shop && t.type != TruckType.UNDER_DEVELOPMENT);
    public static TrailerTemplate[] ReleasedTrailers() => Array.FindAll(TrailerTemplates.Instance.Templates, t => t.show_in_shop && t.truck_trailer_levels.Length > 0);
    public static LicenseTemplate[] ReleasedLicenses() => Array.FindAll(LicenseTemplates.Instance.Templates, l => IsReleased(l.patch));
    public static GaragePointTemplate[] ReleasedGarages() => Array.FindAll(GaragePointsTemplates.Instance.Templates, g => g.is_enabled && IsReleased((PatcheType)g.patch_id));

    public static void ApplyTemplates()
    {
        if (!BuildSettings.Get.IsPremiumEdition) return;
        // The goods are switched off, not removed; BankObject's GetGood and GetGoods then pass
        // over them.
        foreach (var good in BankTemplates.Instance.Templates.SelectMany(b => b.bank_items))
            if (good.IsIAP || good.IsADS) good.is_enabled = false;
        var trucks = ReleasedTrucks();
        // Stylings and improvements name their truck only by id, so the set decides which are
        // opened; those of other trucks keep their restrictions.
        var ids = trucks.Select(t => t.id).ToHashSet();
        foreach (var t in trucks) t.player_level_required = 0;
        foreach (var level in ReleasedTrailers().SelectMany(t => t.truck_trailer_levels)) level.trailer_level_conditions = [];
        foreach (var l in ReleasedLicenses()) l.player_level_required = 0;
        foreach (var g in ReleasedGarages()) g.garage_buy_restrictions = g.garage_visibility_restrictions = [];
        // Each styling gets its own restriction object that holds just the "no conditions" entry,
        // in place of whatever the table gave.
        foreach (var s in StylingTemplates.Instance.Templates)
            if (ids.Contains(s.truck_id)) s.shop_restriction = new() { quest_condition_no_conditions = new() };
        foreach (var i in TruckImprovementTemplates.Instance.Templates)
            if (ids.Contains(i.truck_id)) i.truck_level_required = i.install_delay_min = 0;
    }
}
