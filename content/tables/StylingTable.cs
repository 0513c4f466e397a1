/*
 * Makes the rows of the styling shop and of its ready-made sets, for the trucks that
 * TruckSource.OnSale lets through. Rows runs each truck through ItemsOf, which lists six
 * categories, and each item ends in Row. SetRows makes no items of its own: it points to those
 * items by the number that Id works out, so both have to use the same formula and the same order
 * of items.
 */
using System.Text.Json.Nodes;

namespace Haulvane.Content;

/// <summary>What the styling shop sells for each truck. The first item of every category is what the truck wears when new.</summary>
internal static class StylingTable
{
    /// <summary>
    /// These numbers are written as the shop category and also form the hundreds of an item's id.
    /// </summary>
    private const int Wheels = 1, Bullbars = 2, LightBars = 3, Vinyl = 4, Skins = 5, Colour = 6;
    /// <summary>
    /// The plain item carries this word as its name, not a missing value.
    /// </summary>
    private const string None = "null";
    private const int PriceOfPlain = 200;

    /// <summary>
    /// The truck's own colour comes before these as number 1, so "signal" is 2 and "lake" is 4. A
    /// new colour belongs at the end, or the sets and ids shift.
    /// </summary>
    private static readonly (string Name, string Hex)[] MoreColours =
        [("signal", "D0291C"), ("moss", "5E7B3A"), ("lake", "1F7F8C"), ("cream", "EFE3C8")];

    /// <summary>Each set names one category and the number of the item in it, for all trucks.</summary>
    private static readonly (string Name, (int Category, int Number)[] Items)[] Sets =
    [
        ("NightHaul", [(LightBars, 3), (Vinyl, 2), (Colour, 4)]),
        ("ShowTruck", [(Wheels, 3), (Vinyl, 4), (Skins, 3)]),
        ("WorkHorse", [(Wheels, 2), (Bullbars, 2), (LightBars, 2)]),
    ];

    public static IEnumerable<object> Rows(JsonArray trucks) => TruckSource.OnSale(trucks).SelectMany(ItemsOf);

    /// <summary>
    /// One set holds its items for all trucks in a single list. Nothing checks that a number exists
    /// in its category.
    /// </summary>
    public static IEnumerable<object> SetRows(JsonArray trucks) => Sets.Select((set, index) => new
    {
        id = index + 1,
        title = $"styling.set.{index + 1}",
        icon = set.Name,
        items = TruckSource.OnSale(trucks).SelectMany(truck => set.Items.Select(item => Id(truck, item.Category, item.Number))),
    });

    private static IEnumerable<object> ItemsOf(TruckSource truck)
    {
        // Both pairs must be equally long, as they share the same prices and the sets count on
        // their positions.
        var (bullbars, lights) = truck.IsAmerican
            ? (new[] { "Prairie", "Bison" }, new[] { "Mesa", "Canyon" })
            : (new[] { "Alpine", "Ibex" }, new[] { "Valley", "Summit" });
        return
        [
            .. Category(truck, Wheels, "wheels", [None, "Spoke", "Turbine"], [300, 800],
                name => new { styling_item_wheel_disk = new { disk_prefab = name } }),
            .. Category(truck, Bullbars, "bullbar", [None, .. bullbars], [400, 900],
                name => new { styling_item_bullbar = new { bullbar_prefab = name, scale_x = 1, scale_y = 1, scale_z = 1 } }),
            .. Category(truck, LightBars, "lights", [None, .. lights], [400, 900],
                name => new { styling_item_roof = new { roof_name = name, scale_x = 1, scale_y = 1, scale_z = 1 } }),
            .. Category(truck, Vinyl, "vinyl", [None, "Stripes", "Peaks", "Flames"], [250, 400, 600],
                name => new { styling_item_vinil = new { vinil_name = name, scale_x = 1, scale_y = 1 } }),
            .. Category(truck, Skins, "skin", [None, "Postcard", "Circuit"], [700, 1200],
                name => new { styling_item_skin = new { skin_name = name, scale_x = 1, scale_y = 1 } }),
            .. Paints(truck),
        ];
    }

    /// <summary>
    /// The prices begin with the second name, so there must be one fewer than names; a missing one
    /// throws when the rows are read.
    /// </summary>
    private static IEnumerable<object> Category(
        TruckSource truck, int category, string kind, string[] names, int[] prices, Func<string, object> item) =>
        names.Select((name, index) => Row(
            truck, category, index + 1,
            title: name == None ? $"styling.{kind}.none" : $"styling.{kind}.{name.ToLowerInvariant()}",
            icon: name == None ? "None" : name,
            price: index == 0 ? PriceOfPlain : prices[index - 1],
            item(name)));

    private static IEnumerable<object> Paints(TruckSource truck) =>
        MoreColours.Prepend(truck.Plan.Color).Select((paint, index) => Row(
            truck, Colour, index + 1, $"styling.colour.{paint.Name}", "Color", PriceOfPlain,
            new { styling_item_painting = new { hex_color = paint.Hex, finish = 0 } }));

    /// <summary>
    /// The level follows from the price: below 400 it is 1, from 400 to 799 it is 5, and from 800
    /// on it is 9.
    /// </summary>
    private static object Row(TruckSource truck, int category, int number, string title, string icon, int price, object item) => new
    {
        id = Id(truck, category, number),
        title,
        icon,
        truck_id = truck.Id,
        item,
        shop_category = category,
        shop_priority = number,
        price = Shorthand.Price($"{price} soft"),
        shop_restriction = Shorthand.Condition($"player level {price switch { < 400 => 1, < 800 => 5, _ => 9 }}"),
    };

    /// <summary>
    /// Truck 7, category 4, number 2 gives 7402. The number has to stay below 100 and the category
    /// below 10, or ids run into each other.
    /// </summary>
    private static int Id(TruckSource truck, int category, int number) => truck.Id * 1000 + category * 100 + number;
}
