using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Emulator;

/// <summary>Times and small helpers. Inside the emulator every instant is UTC; the local zone only says which day it is.</summary>
public static class EmuUtil
{
    public const long Minute = 60000;
    public static readonly DateTime unixEpoch = DateTime.UnixEpoch;
    private const float AnswerLimit = 1;

    static EmuUtil() => Services.OnReset(() => TrustedTimeLimit = AnswerLimit);

    /// <summary>Seconds in which the server of the trusted time must answer. A test on a busy machine takes longer.</summary>
    internal static float TrustedTimeLimit { get; set; } = AnswerLimit;

    public static long CurrentTimeMillis() => DateTimeToUnixTimeStamp(DeviceClock.UtcNow);

    public static long DateTimeToUnixTimeStamp(DateTime time) => (time.Ticks - unixEpoch.Ticks) / TimeSpan.TicksPerMillisecond;

    /// <summary>In whole seconds.</summary>
    public static DateTime UnixTimeStampToDateTime(long unixTimeStamp) => unixEpoch.AddSeconds(unixTimeStamp / 1000);

    /// <summary>An instant from a file; older ones were written in local time.</summary>
    public static DateTime Utc(DateTime stored) => stored.Kind == DateTimeKind.Local ? stored.ToUniversalTime() : DateTime.SpecifyKind(stored, DateTimeKind.Utc);

    /// <summary>The end of a wait as it was stored. A clock that was once ahead makes none longer than it takes.</summary>
    public static long WaitUntil(long stored, int minutes) => Math.Min(stored, CurrentTimeMillis() + minutes * Minute);

    /// <summary>
    /// A time that the player can't set: the one that a public server tells, when the build names one, else the device's.
    /// It arrives on the main thread: at once without a server, later with one; none when that doesn't answer.
    /// </summary>
    public static void GetGoogleTime(Action<DateTime?> use)
    {
        var address = BuildSettings.Get.TrustedTimeURL;
        if (address.Length == 0)
        {
            use(DeviceClock.UtcNow);
            return;
        }
        var request = Web.Head(address, TrustedTimeLimit);
        request.Completion.ContinueWith(_ => MainThread.Call(() => use(ReadDate(request.Header("date")))), TaskScheduler.Default);
    }

    /// <summary>32 upper-case digits.</summary>
    public static string GetMD5HashString(string text) => Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(text)));

    public static string WrapError(Exception e) => $" Error Message:{e.Message}, Stack: {e.StackTrace}";

    private static DateTime? ReadDate(string? header)
    {
        const DateTimeStyles utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        return DateTime.TryParseExact(header, "ddd, dd MMM yyyy HH:mm:ss 'GMT'", CultureInfo.InvariantCulture, utc, out var time) ? time : null;
    }
}
