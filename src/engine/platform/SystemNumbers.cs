using System.Globalization;

namespace Haulvane.Engine;

/// <summary>How the user writes numbers: with a point or with a comma. The program's own culture is the same everywhere, so it doesn't say.</summary>
internal static class SystemNumbers
{
    private static readonly string[] withComma =
        "az be bg ca cs da de el es et fi fr hr hu hy id is it ka kk lt lv mk nb nl nn no pl pt ro ru sk sl sq sr sv tr uk vi".Split(' ');

    /// <summary>Who writes a point although the language elsewhere takes a comma.</summary>
    private static readonly string[] pointCountries = ["CH", "LI", "MX", "US", "PR", "GT", "HN", "NI", "PA", "PE", "SV", "DO"];

    public static CultureInfo Read() => Of(Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all : Environment.GetEnvironmentVariable("LC_NUMERIC") ?? SystemLanguage.Locale);

    /// <summary>From "de_CH.UTF-8" or "de-CH".</summary>
    internal static CultureInfo Of(string? locale)
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        var parts = (locale ?? "").Split('_', '-', '.', '@');
        if (withComma.Contains(parts[0].ToLowerInvariant()) && !(parts.Length > 1 && pointCountries.Contains(parts[1]))) culture.NumberFormat.NumberDecimalSeparator = ",";
        return culture;
    }
}
