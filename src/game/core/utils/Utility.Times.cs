/*
 * Turns durations and numbers into display text. Most of the duration methods clamp their seconds
 * through Span, let LargestUnits pick one or two units, and build the text with Text and Line,
 * which hand the pieces to Localization.Join. They differ in padding, in whether hours follow
 * days, and in whether a zero second unit is kept. No state is held here.
 */
using System.Globalization;

namespace Haulvane.Game.Core;

public static partial class Utility
{
    /// <summary>The two largest units of a duration, in the player's language.</summary>
    public static string TimeToFormat(TimeSpan span)
    {
        static string Unit(string name) => Localization.GetText("timers." + name);
        return Join(LargestUnits(span, Unit("days"), Unit("hours"), Unit("minutes"), Unit("seconds")), "");
    }

    /// <summary>Hours and minutes, as they stand on keys.</summary>
    public static string MinutesToFormat(int minutes)
    {
        var unit = Localization.GetText("online_bonus.minutesshort");
        // Zero and negative minutes also read "<1".
        if (minutes < 60) return Localization.Join($"{(minutes < 1 ? "<1" : $"{minutes}")} {unit}");
        // Hours are not carried into days and the remainder is kept even at 0: 1500 gives 25 hours
        // and 0 minutes.
        return Localization.Join($"{minutes / 60} {Localization.GetText("timers.hours")} {minutes % 60} {unit}");
    }

    /// <summary>Hours are not limited to 24.</summary>
    public static string GetTimer(long seconds) => Format("{0:00}:{1:00}:{2:00}", (int)Span(seconds).TotalHours, Span(seconds).Minutes, Span(seconds).Seconds);

    /// <summary>Padded to two digits: days alone, else the two largest units. The caller names the units.</summary>
    public static string GetLocalizedTime(long seconds, string d, string h, string m, string s) => Line(GetLocalizedTimeList(seconds, d, h, m, s));

    /// <summary>Hours stand beside the days.</summary>
    public static string GetLocalizedTime2(long seconds, string d, string h, string m, string s) => Join(LargestUnits(Span(seconds), d, h, m, s), "00");

    /// <summary>
    /// With days the hours are dropped, so 90000 seconds keep only the day of "1 day, 1 hour".
    /// Below a minute there is just one part, which Take(2) accepts.
    /// </summary>
    public static List<string> GetLocalizedTimeList(long seconds, string d, string h, string m, string s) =>
        [.. LargestUnits(Span(seconds), d, h, m, s).Take(Span(seconds).Days > 0 ? 1 : 2).Select(static u => Text(u, "00"))];

    /// <summary>Whole hours stand alone.</summary>
    public static string GetLocalizedTimeOnlyHours(long seconds, string d, string h, string m, string s) =>
        Span(seconds) is { Days: 0, Hours: > 0, Minutes: 0, Seconds: 0 } hours ? Text((hours.Hours, h), "00") : GetLocalizedTime(seconds, d, h, m, s);

    /// <summary>Without padding; a second unit of 0 is left out.</summary>
    public static string GetLocalizedTimeWithoutZerros(long seconds, string d, string h, string m, string s) => Join(DropZero(LargestUnits(Span(seconds), d, h, m, s)), "");

    /// <summary>The same down to minutes.</summary>
    public static string GetLocalizedTimeWithoutSeconds(long seconds, string d, string h, string m) =>
        Span(seconds) is { Days: 0, Hours: 0 } minutes ? Text((minutes.Minutes, m), "") : GetLocalizedTimeWithoutZerros(seconds, d, h, m, "");

    /// <summary>Digits by thousands.</summary>
    public static string PerfectNumber(long value, char delimiter) => value.ToString("#,0", new NumberFormatInfo { NumberGroupSeparator = delimiter.ToString() });

    /// <summary>
    /// A negative count becomes 0, so a timer that has run out shows zero seconds.
    /// </summary>
    private static TimeSpan Span(long seconds) => TimeSpan.FromSeconds(Math.Max(0, seconds));

    /// <summary>
    /// The first matching arm wins, so the order from days down to seconds matters. The second unit
    /// is the next smaller one even when it is 0, and what lies below is cut off, not rounded:
    /// 86700 seconds give 1 day and 0 hours. The result has one or two entries, which Line relies
    /// on.
    /// </summary>
    private static (int Number, string Unit)[] LargestUnits(TimeSpan span, string d, string h, string m, string s) => span switch
    {
        { Days: > 0 } => [(span.Days, d), (span.Hours, h)],
        { Hours: > 0 } => [(span.Hours, h), (span.Minutes, m)],
        { Minutes: > 0 } => [(span.Minutes, m), (span.Seconds, s)],
        _ => [(span.Seconds, s)],
    };

    /// <summary>
    /// The pattern needs two entries, so 7200 seconds shrink to the hours alone, but a lone 0
    /// seconds survives and the text is not left without parts.
    /// </summary>
    private static (int, string)[] DropZero((int Number, string Unit)[] units) => units is [_, { Number: 0 }] ? units[..1] : units;

    private static string Join((int, string)[] units, string digits) => Line(units.Select(u => Text(u, digits)));

    /// <summary>
    /// Aggregate has no seed: a single part comes back as it is, and an empty sequence would throw.
    /// </summary>
    private static string Line(IEnumerable<string> parts) => parts.Aggregate(static (a, b) => Localization.Join($"{a} {b}"));

    /// <summary>
    /// With the digits "00", 7 and "h" go to Localization.Join as "07h".
    /// </summary>
    private static string Text((int Number, string Unit) part, string digits) => Localization.Join($"{part.Number.ToString(digits, CultureInfo.InvariantCulture)}{part.Unit}");
}
