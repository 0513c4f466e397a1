/*
 * Makes the paints that StylingTemplates adds to its authored items, and links finishes to shop
 * tabs and titles. Expand goes through the trucks on sale that have an authored Colour item, takes
 * price and restriction from those items, and adds one paint for each finish and colour. ColorHex
 * works from the index alone, so an index means the same colour on different trucks.
 */
using Haulvane.Game.Core;

namespace Haulvane.Game.Data;

/// <summary>512 paints for every truck on sale: four finishes of 128 colours.</summary>
public static class TruckPaintCatalog
{
    public const int ColorCount = 128;
    public const int FirstId = 20000000;

    private static readonly float[] saturations = [0.95f, 0.80f, 0.65f, 0.45f, 0.20f], values = [1.00f, 0.80f, 0.55f, 0.90f, 1.00f];
    private static readonly string[] greys = ["101010", "303030", "606060", "909090", "C0C0C0", "E8E8E8", "FFFFFF", "B7A58C"];
    private static readonly string[] english = ["Paint", "Gloss", "Matte", "Metallic", "Pearl"];
    private static readonly string[] russian = ["Краска", "Глянец", "Матовая", "Металлик", "Перламутр"];

    public static bool IsPaintCategory(int categoryId) => categoryId is 6 or 102 or 103 or 104;

    /// <summary>
    /// Meant for ids that pass IsPaintCategory: 6 gives Gloss and 103 gives 3, Metallic, while 5
    /// would give -95, which is no finish.
    /// </summary>
    public static TruckPaintFinish CategoryFinish(int categoryId) => categoryId == 6 ? TruckPaintFinish.Gloss : (TruckPaintFinish)(categoryId - 100);

    public static string TitleKey(TruckPaintFinish finish) => "paint.finish." + finish.ToString().ToLowerInvariant();

    public static string FinishTitle(TruckPaintFinish finish)
    {
        var names = SettingsData.Language.Value == SettingsData.Languages.RU ? russian : english;
        return Localization.GetText(TitleKey(finish), true, names[(int)finish].ToUpperInvariant());
    }

    /// <summary>24 hues in five strengths, then eight greys.</summary>
    public static string ColorHex(int index)
    {
        if (index is < 0 or >= ColorCount) throw new ArgumentOutOfRangeException(nameof(index));
        // Index 7 is hue 7 / 5 = 1 of 24 at strength 7 % 5 = 2, which gives "8C4831"; index 120 is
        // the first of the greys.
        return index >= 120 ? greys[index - 120] : FromHsv(index / 5 / 24f, saturations[index % 5], values[index % 5]);
    }

    public static StylingTemplate[] Expand(StylingTemplate[] authored, TruckTemplate[] trucks)
    {
        var all = authored.ToList();
        var used = authored.Select(a => a.id).ToHashSet();
        foreach (var truck in trucks)
        {
            if (!truck.show_in_shop || truck.type == TruckType.UNDER_DEVELOPMENT) continue;
            var paints = Array.FindAll(authored, a => a.truck_id == truck.id && a.shop_category == StylingType.Colour);
            if (paints.Length == 0) continue;
            // The first authored paint with a soft price above 0 sets the price; if there is none,
            // the first paint's price is taken, even when it is null.
            var price = (Array.Find(paints, p => p.price?.price_soft?.amount > 0) ?? paints[0]).price;
            for (var finish = TruckPaintFinish.Gloss; finish <= TruckPaintFinish.Pearl; finish++)
            {
                for (var i = 0; i < ColorCount; i++)
                {
                    // Truck 3, Matte, colour 5 gives 20000000 + 2000 + 30000 + 5 = 20032005. A
                    // finish has room for 1000 colours and a truck for 10000 ids.
                    var id = FirstId + (int)finish * 1000 + truck.id * 10000 + i;
                    // Two truck rows with the same id, or an authored item in this range, end the
                    // load here; TemplateHolder.Reload turns the error into a TableException.
                    if (!used.Add(id)) throw new InvalidOperationException("Paint ID collision: " + id);
                    all.Add(new()
                    {
                        id = id, title = TitleKey(finish), icon = "Color", truck_id = truck.id, shop_category = StylingType.Colour,
                        shop_priority = 1000 + i, price = price, shop_restriction = paints[0].shop_restriction,
                        item = new() { styling_item_painting = new() { hex_color = ColorHex(i), finish = finish } },
                    });
                }
            }
        }
        return [.. all];
    }

    private static string FromHsv(float hue, float saturation, float value)
    {
        var sector = (int)MathF.Floor(hue * 6);
        // Hue 1/24 gives sector 0 and 0.25, a quarter of the way from red to yellow.
        var f = hue * 6 - sector;
        float p = value * (1 - saturation), q = value * (1 - saturation * f), t = value * (1 - saturation * (1 - f));
        var (r, g, b) = (sector % 6) switch { 0 => (value, t, p), 1 => (q, value, p), 2 => (p, value, t), 3 => (p, q, value), 4 => (t, p, value), _ => (value, p, q) };
        static int Byte(float x) => (int)MathF.Round(x * 255, MidpointRounding.ToEven);
        return $"{Byte(r):X2}{Byte(g):X2}{Byte(b):X2}";
    }
}
