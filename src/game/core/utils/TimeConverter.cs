/*
 * Splits a duration into units and writes it in Russian, smaller units cut off.
 */
namespace Haulvane.Game.Core;

public static class TimeConverter
{
    /// <summary>The two largest units of a duration.</summary>
    public static string SecondToString(float seconds)
    {
        // Rounded to milliseconds before the split, so 59.9996 reads "1 м 0 сек".
        var time = TimeSpan.FromMilliseconds(Math.Round((double)seconds * 1000, MidpointRounding.AwayFromZero));
        return time switch
        {
            { Days: > 0 } => $"{time.Days} Д {time.Hours} ч",
            { Hours: > 0 } => $"{time.Hours} ч {time.Minutes} м",
            { Minutes: > 0 } => $"{time.Minutes} м {time.Seconds} сек",
            _ => $"{time.Seconds} сек",
        };
    }
}
