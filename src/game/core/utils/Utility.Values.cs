using System.Globalization;
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Net;

namespace Haulvane.Game.Core;

public static partial class Utility
{
    private static readonly Dice dice = new(Environment.TickCount + 5);

    public static string V3toStr(Vector3 vector) => Format("({0:0.000}, {1:0.000}, {2:0.000})", vector.X, vector.Y, vector.Z);

    /// <summary>A value of a web request or its answer, for the log.</summary>
    /// <param name="indent">Of all lines but the first.</param>
    public static string ToString(object? value, int indent) => new AmfTexts().ToLog(value, indent);

    /// <summary>Counts in the preferences: 0 at the first call, one more at each further one.</summary>
    public static int IncIntSafe(string key)
    {
        Preferences.SetInt(key, Preferences.Has(key) ? Preferences.GetInt(key) + 1 : 0);
        return Preferences.GetInt(key);
    }

    /// <summary>Random numbers of at least <paramref name="min"/> that add up to <paramref name="length"/>.</summary>
    public static List<int> GenerateRanges(int amount, int length, int min)
    {
        var (upper, sum) = (length + min - amount * min + 1, 0);
        var ranges = new List<int>();
        for (var i = 0; i < amount; i++, upper += min)
        {
            ranges.Add(dice.Next(min, upper - sum));
            sum += ranges[^1];
        }
        if (sum < length) ranges[dice.Next(0, amount)] += length - sum;
        return ranges;
    }

    // Values of answers that name their content themselves: one of another kind counts as absent.
    public static string GetStringFromDictionary(string key, IReadOnlyDictionary<string, object?> map, string fallback = "") => GetObjectFromDictionary<string>(key, map) ?? fallback;
    public static int GetIntFromDictionary(string key, IReadOnlyDictionary<string, object?> map, int fallback = 0) => map.GetValueOrDefault(key) as int? ?? fallback;
    public static bool GetBoolFromDictionary(string key, IReadOnlyDictionary<string, object?> map, bool fallback = false) => map.GetValueOrDefault(key) as bool? ?? fallback;
    public static T? GetObjectFromDictionary<T>(string key, IReadOnlyDictionary<string, object?> map) where T : class => map.GetValueOrDefault(key) as T;

    public static float GetFloatFromDictionary(string key, IReadOnlyDictionary<string, object?> map, float fallback = 0) =>
        map.GetValueOrDefault(key) switch { double d => (float)d, int i => i, float f => f, _ => fallback };

    /// <summary>From "x", "y" and "z"; what is no number counts as 0.</summary>
    public static Vector3 Vector3FormAmf(IReadOnlyDictionary<string, object?> map)
    {
        float Read(string key) =>
            double.TryParse(Convert.ToString(map.GetValueOrDefault(key), CultureInfo.InvariantCulture), NumberStyles.Float, CultureInfo.InvariantCulture, out var v) ? (float)v : 0;
        return new(Read("x"), Read("y"), Read("z"));
    }
}
