/*
 * Repairs the prices in the loaded template tables in place. ApplyTemplates walks table by table:
 * where a fallback is the table's own cheapest soft price, MinimumSoft finds it before the loop
 * starts to write, and Paid then keeps a sound price object or puts a new one in its place.
 * RecoveryPrice works on demand instead, and turns the price of a pack into the price of a part of
 * it.
 */
namespace Haulvane.Game.Data;

/// <summary>Everything on sale costs a positive amount of soft or hard currency, whatever the tables say.</summary>
public static class PurchasePricePolicy
{
    /// <summary>Rewrites the records of freshly loaded tables.</summary>
    public static void ApplyTemplates()
    {
        var trucks = TruckTemplates.Instance.Templates;
        var fallback = MinimumSoft(trucks.Select(t => t.price), 700);
        foreach (var t in trucks) t.price = Paid(t.price, fallback, false);

        // Flattened into an array because the levels are walked twice; the array holds the same
        // level objects as the templates, so the writes reach the tables.
        var levels = TrailerTemplates.Instance.Templates.SelectMany(t => t.truck_trailer_levels).ToArray();
        fallback = MinimumSoft(levels.Select(l => l.price), 800);
        foreach (var l in levels) l.price = Paid(l.price, fallback, false);

        var licenses = LicenseTemplates.Instance.Templates;
        fallback = MinimumSoft(licenses.Select(l => l.price), 1000);
        foreach (var l in licenses) l.price = Paid(l.price, fallback, false);

        var garages = GaragePointsTemplates.Instance.Templates;
        fallback = MinimumSoft(garages.Select(g => g.price), 1000);
        foreach (var g in garages) g.price = Paid(g.price, fallback, false);

        var styling = StylingTemplates.Instance.Templates;
        fallback = MinimumSoft(styling.Select(s => s.price), 200);
        foreach (var s in styling) s.price = Paid(s.price, fallback, false);

        foreach (var i in TruckImprovementTemplates.Instance.Templates)
        {
            i.price = Paid(i.price, 300, false);
            i.min_skip_minutes_unit_price = Paid(i.min_skip_minutes_unit_price, 1, true);
        }

        // The fallback here is the hard price of the first good with the same resource, or 10 when
        // there is none. A good repaired earlier in the loop can serve as that model for later
        // ones.
        var goods = RecoveryPointsGoodTemplates.Instance.Templates;
        foreach (var g in goods)
            g.price = Paid(g.price, Array.Find(goods, o => o.resource_id == g.resource_id && o.price?.price_hard?.amount > 0)?.price!.price_hard!.amount ?? 10, true);

        foreach (var p in RecoveryPointsTemplates.Instance.Templates)
        {
            p.price = Paid(p.price, 100, false);
            p.price2 = Paid(p.price2, 10, true);
        }
        foreach (var p in PatchTemplates.Instance.Templates)
        {
            p.evacuator_price = Paid(p.evacuator_price, 1000, false);
            // Overwritten whatever the table holds, unlike the evacuator price above it.
            p.garage_teleport_price = GarageTeleportPrice();
        }
        foreach (var l in PlayerLevelTemplates.Instance.Templates) l.garage_teleport_price = GarageTeleportPrice();
        foreach (var t in ConfigWorldPointTeleports.Instance.Templates) t.teleport_price = Paid(t.teleport_price, 1, true);
    }

    /// <summary>The price itself when it is paid in currency alone, else the fallback.</summary>
    public static Price Paid(Price? price, int fallback, bool gold) =>
        price is { price_free: null, price_ads: null, price_inapp: null } && (price.price_soft?.amount > 0 || price.price_hard?.amount > 0)
            ? price
            : gold ? Price.Hard(fallback) : Price.Soft(fallback);

    /// <summary>
    /// Missing, zero and negative amounts are dropped before the minimum is taken: null, 0, 900 and
    /// 500 give 500, while null and 0 alone give the fallback.
    /// </summary>
    public static int MinimumSoft(IEnumerable<Price?> prices, int fallback) =>
        prices.Select(p => p?.price_soft?.amount ?? 0).Where(a => a > 0).DefaultIfEmpty(fallback).Min();

    public static Price GarageTeleportPrice() => Price.Hard(1);

    /// <summary>The share of a price that restores that many units, rounded up; null when nothing is to be restored.</summary>
    public static Price? RecoveryPrice(Price? price, int priceCount, int restoreCount)
    {
        if (priceCount <= 0 || restoreCount <= 0 || price == null) return null;
        // Adding priceCount - 1 before the division rounds up: 10 units out of a pack of 30 for
        // 100 give (1000 + 29) / 30 = 34. The product is taken as long, since two large ints would
        // overflow.
        var value = ((long)restoreCount * price.GetAmount() + priceCount - 1) / priceCount;
        // A price of zero would divide down to 0, so the lower bound makes it 1; the upper bound
        // keeps the cast to int in range.
        var amount = (int)Math.Clamp(value, 1, int.MaxValue);
        return price.price_hard != null ? Price.Hard(amount) : Price.Soft(amount);
    }
}
