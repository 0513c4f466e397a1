/*
 * Looks for a known brand by cutting a text into runs of letters and asking a set for each run as
 * a whole word.
 */
namespace Haulvane.Content;

/// <summary>Makers, firms and shops that exist. Nobody has asked them, so ours are invented.</summary>
internal static class RealNames
{
    /// <summary>
    /// The lookup heeds case, so Ikea and IKEA are two entries. An entry must be letters only,
    /// since a run ends at a space, digit or hyphen.
    /// </summary>
    private static readonly HashSet<string> known =
    [
        "Volvo", "Scania", "Mercedes", "Daimler", "Renault", "Iveco", "DAF", "Kenworth", "Peterbilt", "Freightliner", "Navistar", "Kamaz", "Tatra", "Hino", "Isuzu",
        "Toyota", "Volkswagen", "Fiat", "Ford", "Chevrolet", "Tesla", "Krone", "Schmitz", "Michelin", "Goodyear", "Bridgestone", "Caterpillar", "Komatsu", "Liebherr",
        "Esso", "Texaco", "Gazprom", "Lukoil", "Migros", "Carrefour", "Lidl", "Aldi", "Ikea", "IKEA", "Walmart", "Amazon", "DHL", "FedEx", "Nestlé", "Pepsi", "Starbucks",
        "Google", "Facebook", "YouTube", "Instagram", "Twitter", "Telegram",
        "Вольво", "Скания", "Мерседес", "Рено", "Ивеко", "КамАЗ", "МАЗ", "Форд", "Тойота", "Лукойл", "Газпром", "Икеа",
    ];

    /// <summary>The first one in a text.</summary>
    public static string? In(string text)
    {
        // The index goes one past the end so that a last word is closed too: "Ford" is cut at 4,
        // while "Fordham" is looked up whole and passes.
        for (int from = 0, at = 0; at <= text.Length; at++)
        {
            if (at < text.Length && char.IsLetter(text[at])) continue;
            if (at > from && known.TryGetValue(text[from..at], out var name)) return name;
            from = at + 1;
        }
        return null;
    }
}
