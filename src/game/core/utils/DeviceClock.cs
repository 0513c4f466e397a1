using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>The clock on the player's wall, with its time zone; what runs in frames is in <see cref="Clocks"/>.</summary>
public static class DeviceClock
{
    static DeviceClock() => Services.OnReset(() => Source = TimeProvider.System);

    /// <summary>Another one lets a test stop time, travel in it and between zones.</summary>
    internal static TimeProvider Source { get; set; } = TimeProvider.System;

    public static DateTime UtcNow => Source.GetUtcNow().UtcDateTime;

    /// <summary>The player's calendar day at an instant.</summary>
    public static DateOnly LocalDay(DateTime utc) => DateOnly.FromDateTime(TimeZoneInfo.ConvertTimeFromUtc(utc, Source.LocalTimeZone));
}
