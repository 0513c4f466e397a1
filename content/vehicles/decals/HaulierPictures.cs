/*
 * Paints the picture of a trailer from the name of its skin. Make finds the firm in the name, and
 * Part gives Side and End their own area of the 1024 by 512 picture, with the origin at its
 * corner. A firm brings colours, words and a function for its emblem, which Emblem moves and
 * scales into place. Names reads the skins from a table, so each firm named there needs an entry
 * here.
 */
using System.Text.Json.Nodes;
using Haulvane.Engine;
using SkiaSharp;

namespace Haulvane.Content.Vehicles;

/// <summary>What hauliers paint on trailers: the sides in the upper half, the doors below left, the front wall below right.</summary>
internal static class HaulierPictures
{
    /// <summary>
    /// Emblem draws around (0, 0) with y downwards and stays within about 0.85 of it, so the
    /// caller's size decides how large it gets.
    /// </summary>
    private sealed record Firm(string Words, string Ground, string Band, string Accent, string Ink, Action<SKCanvas> Emblem);

    /// <summary>
    /// Keys must match the end of a skin's name exactly, as a missing one throws. Empty words mark
    /// a firm without name and emblem. SaltbrushBeef's ten points alternate between radius 0.85 and
    /// 0.36 in steps of 36 degrees, which makes a star of five with one tip up.
    /// </summary>
    private static readonly Dictionary<string, Firm> firms = new()
    {
        ["Plain"] = new("", "#F3EEE2", "#E8642A", "#C8321E", "#2B2725", _ => { }),
        ["LakesideDairies"] = new("LAKESIDE DAIRIES", "#F2F5F5", "#2F7FB0", "#7CC0DC", "#1F4E78", c => { c.Fill("#2F7FB0", (-0.75f, 0.2f), (0, -0.75f), (0.75f, 0.2f), (0.4f, 0.7f), (-0.4f, 0.7f)); c.Disk("#F2F5F5", 0, 0.2f, 0.36f); }),
        ["JoineryFalk"] = new("JOINERY FALK", "#EFE3CC", "#8A5A34", "#D29A52", "#4A2E1A", c => { c.Fill("#8A5A34", (-0.8f, 0.55f), (0.8f, 0.55f), (0.8f, 0.2f), (0, -0.75f), (-0.8f, 0.2f)); c.Fill("#EFE3CC", (-0.25f, 0.55f), (0.25f, 0.55f), (0.25f, 0), (-0.25f, 0)); }),
        ["KaltbruggFreight"] = new("KALTBRUGG FREIGHT", "#23384F", "#E9E4D8", "#E8642A", "#F3EEE2", c => { c.Line("#F3EEE2", 0.16f, (-0.85f, 0.35f), (0.85f, 0.35f)); c.Line("#E8642A", 0.16f, (-0.8f, 0.35f), (-0.45f, -0.25f), (0, -0.5f), (0.45f, -0.25f), (0.8f, 0.35f)); c.Line("#F3EEE2", 0.1f, (0, -0.45f), (0, 0.3f)); }),
        ["MaisonVarenne"] = new("MAISON VARENNE", "#F1E8DA", "#6F2438", "#B8863C", "#6F2438", c => { foreach (var (x, y) in new[] { (-0.4f, -0.2f), (0, -0.2f), (0.4f, -0.2f), (-0.2f, 0.15f), (0.2f, 0.15f), (0, 0.5f) }) c.Disk("#6F2438", x, y, 0.21f); c.Line("#5E7B3A", 0.12f, (0, -0.3f), (0.1f, -0.8f)); }),
        ["FerrancourtSteel"] = new("FERRANCOURT STEEL", "#59626B", "#B32A22", "#D5D9DC", "#F3F4F4", c => { c.Fill("#B32A22", (0, -0.85f), (0.74f, -0.42f), (0.74f, 0.42f), (0, 0.85f), (-0.74f, 0.42f), (-0.74f, -0.42f)); c.Fill("#F3F4F4", (-0.35f, -0.4f), (0.4f, -0.4f), (0.4f, -0.2f), (-0.1f, -0.2f), (-0.1f, 0.5f), (-0.35f, 0.5f)); }),
        ["CopperwellMining"] = new("COPPERWELL MINING", "#2E2926", "#B8683A", "#E9B02C", "#F0D9C4", c => { c.Fill("#B8683A", (0, -0.85f), (0.85f, 0), (0, 0.85f), (-0.85f, 0)); c.Fill("#2E2926", (0, -0.42f), (0.42f, 0), (0, 0.42f), (-0.42f, 0)); }),
        ["SaltbrushBeef"] = new("SALTBRUSH BEEF", "#F3EADB", "#9A3324", "#D9A05A", "#5E2018", c => c.Fill("#9A3324", [.. Enumerable.Range(0, 10).Select(i => (MathF.Sin(i * MathF.PI / 5) * (i % 2 == 0 ? 0.85f : 0.36f), -MathF.Cos(i * MathF.PI / 5) * (i % 2 == 0 ? 0.85f : 0.36f)))])),
        ["TinajaOil"] = new("TINAJA OIL", "#F1EFE8", "#E9B02C", "#2B2725", "#2B2725", c => { c.Disk("#2B2725", 0, 0.25f, 0.5f); c.Fill("#2B2725", (0, -0.85f), (0.46f, 0.08f), (-0.46f, 0.08f)); c.Disk("#E9B02C", -0.16f, 0.3f, 0.15f); }),
        ["NorthrimTimber"] = new("NORTHRIM TIMBER", "#2F5B3C", "#E9DDBF", "#C98A3C", "#F1E9D4", c => { foreach (var y in new[] { -0.8f, -0.35f, 0.1f }) c.Fill("#F1E9D4", (0, y), (0.35f + (y + 0.8f) * 0.4f, y + 0.6f), (-0.35f - (y + 0.8f) * 0.4f, y + 0.6f)); }),
        ["SundialPower"] = new("SUNDIAL POWER", "#1D3152", "#F2B632", "#F3EEE2", "#FFFFFF", c => { c.Disk("#F2B632", 0, 0, 0.4f); for (var i = 0; i < 8; i++) { var (s, k) = MathF.SinCos(i * MathF.PI / 4); c.Line("#F2B632", 0.12f, (s * 0.56f, k * 0.56f), (s * 0.85f, k * 0.85f)); } }),
    };

    /// <summary>All skins that the table of trailer skins names.</summary>
    public static IEnumerable<string> Names =>
        JsonNode.Parse(File.ReadAllText(Path.Combine(ContentFolder.Path, "tables", "trailer_skins.json")))!.AsArray().Select(row => row!["trailer_skin"]!.GetValue<string>());

    /// <param name="skin">As tables name it: trailer, low line, firm.</param>
    public static Texture Make(string skin) => Painting.Make(skin, canvas =>
    {
        // Takes what follows the first low line: "Curtain_JoineryFalk" gives "JoineryFalk".
        // Without a low line IndexOf gives -1, and the whole name becomes the key.
        var firm = firms[skin[(skin.IndexOf('_') + 1)..]];
        // Open trailers without a firm keep their own paint.
        if (firm.Words.Length == 0 && skin.Split('_')[0] is not ("Curtain" or "Reefer" or "Tanker")) return;
        Part(canvas, new(0, 0, 1024, 256), c => Side(c, firm));
        Part(canvas, new(0, 256, 512, 512), c => End(c, firm));
        Part(canvas, new(512, 256, 1024, 512), c => End(c, firm));
    });

    private static void Part(SKCanvas canvas, SKRect place, Action<SKCanvas> paint)
    {
        // The clip comes before the shift because place is measured on the whole picture. Restore
        // undoes both, so the next part starts afresh.
        canvas.Save();
        canvas.ClipRect(place);
        canvas.Translate(place.Left, place.Top);
        paint(canvas);
        canvas.Restore();
    }

    private static void Side(SKCanvas c, Firm firm)
    {
        c.Fill(firm.Ground, (0, 0), (1024, 0), (1024, 256), (0, 256));
        // One shape for the bar along the bottom and the slanted stripe that rises from it, 134 to
        // the right over a height of 206. The thin accent stripe below has the same slant and
        // stays 20 to the right of it, so move them together.
        c.Fill(firm.Band, (0, 206), (690, 206), (824, 0), (940, 0), (806, 206), (1024, 206), (1024, 236), (0, 236));
        c.Fill(firm.Accent, (0, 236), (1024, 236), (1024, 256), (0, 256));
        c.Fill(firm.Accent, (826, 206), (960, 0), (984, 0), (850, 206));
        // Closed trailers without a firm end here, with ground and stripes only.
        if (firm.Words.Length == 0) return;
        Emblem(c, firm, 96, 104, 66);
        c.Words(firm.Words, firm.Ink, 190, 140, 100, 520);
    }

    /// <summary>
    /// Serves the doors and the front wall alike, as both areas are 512 by 256.
    /// </summary>
    private static void End(SKCanvas c, Firm firm)
    {
        c.Fill(firm.Ground, (0, 0), (512, 0), (512, 256), (0, 256));
        c.Fill(firm.Band, (0, 206), (512, 206), (512, 236), (0, 236));
        c.Fill(firm.Accent, (0, 236), (512, 236), (512, 256), (0, 256));
        if (firm.Words.Length == 0) return;
        // Doors are as high as wide, so all is drawn twice as wide as it shall look.
        c.Save();
        // From here x counts double: 128 is the middle of the 512 wide area, and an emblem of size
        // 48 is stretched to 96 across.
        c.Scale(2, 1);
        Emblem(c, firm, 128, 92, 48);
        c.Words(firm.Words, firm.Ink, 128, 180, 28, 180, true);
        c.Restore();
    }

    private static void Emblem(SKCanvas c, Firm firm, float x, float y, float size)
    {
        c.Save();
        // Shift first, then scale; the other way round x and y would be multiplied by size as
        // well. Line widths grow too: 0.16 at size 66 is about 10.6 pixels.
        c.Translate(x, y);
        c.Scale(size);
        firm.Emblem(c);
        c.Restore();
    }
}
