/*
 * Feeds an outside analytics SDK with named events and a user id. The first LogEvent or an
 * explicit Initialize starts Check, which asks the SDK whether it can be used. Until then events
 * wait in PendingEvents and the user id in a field; once _ready is set, Check hands over the id,
 * then the queue, and later calls go straight through. Sdk has to be assigned before the first of
 * these calls, because a check that finds none marks the service unavailable until Reset.
 */
using Haulvane.Engine;

namespace Haulvane.Game.Core;

/// <summary>An outside service that counts events. This build has none.</summary>
public interface IAnalyticsSdk
{
    /// <summary>Null when it can be used, else the reason why not.</summary>
    Task<string?> CheckDependencies();
    void SetUserProperty(string name, string value);
    void SetUserId(string id);
    void LogEvent(string name, IReadOnlyDictionary<string, string> parameters);
}

/// <summary>Feeds the outside service: waits until it is ready, keeps what comes before, and writes names as it takes them.</summary>
public static class AnalyticsSdkService
{
    private const int MostPending = 100, LongestName = 40;
    private static readonly Queue<PendingEvent> PendingEvents = new();
    private static bool _initializing, _ready, _unavailable;
    private static string _userId = "";

    static AnalyticsSdkService() => Services.OnReset(Reset);

    public static IAnalyticsSdk? Sdk { get; set; }

    /// <summary>Tries once for the whole process.</summary>
    public static void Initialize()
    {
        if (_initializing || _ready || _unavailable) return;
        _initializing = true;
        _ = Check();
    }

    public static void SetUserId(string userId)
    {
        _userId = userId;
        if (_ready) Sdk!.SetUserId(userId);
    }

    public static void LogEvent(string eventName, IReadOnlyDictionary<string, string>? parameters)
    {
        // The values are copied, so a caller that changes its dictionary later does not alter an
        // event still in the queue.
        var pending = new PendingEvent(NormalizeName(eventName, "game_event"), new(parameters ?? new Dictionary<string, string>()));
        if (_ready) { Send(pending); return; }
        // When 100 events wait, the oldest makes room: the 101st pushes out the first.
        if (PendingEvents.Count >= MostPending) PendingEvents.Dequeue();
        PendingEvents.Enqueue(pending);
        Initialize();
    }

    /// <summary>Small letters, digits and "_", at most 40 of them, a letter first.</summary>
    public static string NormalizeName(string? value, string fallback)
    {
        // Past this line the name has at least one character, which the look at name[0] relies on.
        if (string.IsNullOrWhiteSpace(value)) return fallback;
        var name = string.Concat(value.ToLowerInvariant().Take(LongestName).Select(c => char.IsAsciiLetterLower(c) || char.IsAsciiDigit(c) ? c : '_'));
        if (!char.IsAsciiLetterLower(name[0])) name = "game_" + name;
        // Cut a second time, since the prefix can make 45 characters out of 40. "truck id" becomes
        // "truck_id", and "3D view" becomes "game_3d_view".
        return name[..Math.Min(name.Length, LongestName)];
    }

    private static async Task Check()
    {
        try
        {
            if (Sdk == null) { GiveUp("this build has none"); return; }
            if (await Sdk.CheckDependencies() is { } reason) { GiveUp(reason); return; }
            Sdk.SetUserProperty("edition", BuildSettings.Get.IsPremiumEdition ? "full" : "free");
            Sdk.SetUserProperty("game_version", BuildSettings.Get.GetMarket().Version);
            _ready = true;
            // An id set during the check was only stored, so it is passed on here, ahead of the
            // events that waited.
            if (_userId.Length > 0) Sdk.SetUserId(_userId);
            while (PendingEvents.TryDequeue(out var pending)) Send(pending);
        }
        catch (Exception e) { GiveUp(e.GetBaseException().Message); }
        finally { _initializing = false; }
    }

    private static void GiveUp(string reason)
    {
        (_ready, _unavailable) = (false, true);
        PlatformLog.Warning("The analytics SDK is unavailable: " + reason);
    }

    private static void Send(PendingEvent pending)
    {
        var parameters = new Dictionary<string, string>();
        // Two names that normalize to the same text share one entry, and the later value wins; Add
        // would throw here.
        foreach (var (name, value) in pending.Parameters) parameters[NormalizeName(name, "value")] = value;
        Sdk!.LogEvent(pending.Name, parameters);
    }

    private static void Reset()
    {
        PendingEvents.Clear();
        (_initializing, _ready, _unavailable, _userId, Sdk) = (false, false, false, "", null);
    }

    private readonly record struct PendingEvent(string Name, Dictionary<string, string> Parameters);
}
