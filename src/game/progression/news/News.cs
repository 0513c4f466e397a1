/*
 * Picks the news whose time span covers the present moment and remembers in the preferences which
 * of it has been seen. The choice is made at the first read of ActualNews and kept until a reset,
 * so a piece that starts or ends meanwhile changes nothing.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;

namespace Haulvane.Game.Progression;

/// <summary>What is news now, and what of it the player has seen.</summary>
public static class News
{
    private const string Seen = "news_seen_", Format = "yyyy-MM-dd HH:mm:ss";
    private static NewsTemplate[]? _actualNews;

    static News() => Services.OnReset(static () => _actualNews = null);

    /// <summary>Newest first; they stay the same until the next start.</summary>
    public static NewsTemplate[] ActualNews
    {
        get
        {
            if (_actualNews == null) UpdateActualNews();
            return _actualNews!;
        }
    }

    /// <summary>
    /// The list is sorted newest first, so the first match is also the newest unseen piece.
    /// </summary>
    public static NewsTemplate? GetFirstUnseenNews() => Array.Find(ActualNews, n => !IsNewsSeen(n));

    /// <summary>
    /// The key's presence is what counts; its value is never read.
    /// </summary>
    public static bool IsNewsSeen(NewsTemplate item) => Preferences.Has(KeyOf(item));

    public static void AddNewsToSeen(NewsTemplate item)
    {
        if (IsNewsSeen(item)) return;
        Preferences.SetInt(KeyOf(item), 1);
        Preferences.Save();
    }

    public static DateTime AppearanceOf(NewsTemplate item) => Read(item.time_of_appearance) ?? default;

    private static void UpdateActualNews()
    {
        // The templates' times carry no zone and are taken as the device's local time, so the
        // clock is converted to match.
        var now = TimeZoneInfo.ConvertTimeFromUtc(DeviceClock.UtcNow, TimeZoneInfo.Local);
        _actualNews = [.. NewsTemplates.Instance.Templates.Where(n => IsNow(n, now)).OrderByDescending(AppearanceOf)];
    }

    private static bool IsNow(NewsTemplate item, DateTime now)
    {
        // Both ends count: a piece that ends at 12:00:00 is still shown in that very second.
        if (Read(item.time_of_appearance) is { } from && Read(item.time_of_deletion) is { } until) return now >= from && now <= until;
        Log.Error($"News {item.id} has a time that can't be read: it stays away.");
        return false;
    }

    private static DateTime? Read(string time) => DateTime.TryParseExact(time, Format, CultureInfo.InvariantCulture, DateTimeStyles.None, out var read) ? read : null;

    private static string KeyOf(NewsTemplate item) => Seen + item.id.ToString(CultureInfo.InvariantCulture);
}
