/*
 * Packs the log file into a zip in memory and posts it to the web server with a command. SendLog
 * only starts a short timer; when it fires, SendLogRequest packs, sends and raises SendStarted,
 * and then exactly one path through End raises SendSuccess or SendError. All senders share one
 * counter of running requests, which IsBusy reads.
 */
using System.Globalization;
using System.IO.Compression;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using R3;

namespace Haulvane.Game.Admin;

/// <summary>Sends the log of this run to the web server, as a zip with one file in it.</summary>
public sealed class LogSender
{
    private const float Wait = 0.5f, Patience = 5;
    /// <summary>
    /// Counts requests of every sender whose wait is over; one still in its half second isn't in it
    /// yet.
    /// </summary>
    private static volatile int busy;
    private readonly SerialDisposable _disposables = new();
    private string _prefix = "";

    static LogSender() => Services.OnReset(static () => busy = 0);

    public event Action<string>? SendStarted;
    public event Action? SendSuccess, SendError;

    /// <summary>One is being sent, by whomever.</summary>
    public static bool IsBusy => busy > 0;

    /// <summary>Without an address and a secret nothing can arrive.</summary>
    public static bool HasServer => BuildSettings.Get.DeployURL.Length > 0 && Secret().Length > 0;

    /// <summary>A request that still waits makes way for the new one.</summary>
    public void SendLog(string prefix)
    {
        _prefix = prefix;
        // Replacing the timer disposes the one before. A request already running isn't held here,
        // so it goes on beside the new one.
        _disposables.Disposable = Clocks.Unscaled.After(Wait, SendLogRequest);
    }

    /// <summary>
    /// The letters h, m and s stand outside the braces, where they would be read as formats:
    /// 14:07:09 becomes 14h07m09s.
    /// </summary>
    internal static string FileName(string prefix, DateTime time) => string.Create(CultureInfo.InvariantCulture,
        $"{prefix}log_id{Profile.ID.Value}_{AccountManager.GetPlatform()}_{time:dd-MM-yyyy}_{time:HH}h{time:mm}m{time:ss}s.zip");

    private void SendLogRequest()
    {
        Interlocked.Increment(ref busy);
        var isOver = false;
        // Success, error, the watch on Done and the catch may all arrive here; the first wins. The
        // flag is set before the handler runs, so a handler that throws can't cause a second
        // event, and the count still falls.
        void End(Action? tell)
        {
            if (isOver) return;
            isOver = true;
            try { tell?.Invoke(); }
            finally { Interlocked.Decrement(ref busy); }
        }
        try
        {
            var name = FileName(_prefix, ServerTime.GetDateTime());
            // Without a log SendError comes with no SendStarted before it, so listeners can't rely
            // on the pair.
            if (Pack() is not { } log)
            {
                Log.Error("[NetCommandController::SendLogRequest] dataLog equals null");
                End(SendError);
                return;
            }
            var command = new WebNetCommand
            {
                url = BuildSettings.Get.DeployURL + "/save_log", secret = HaulvanePrivateConfig.LogSecret, sendTs = true, sigType = 1, sendPlatform = true, maxSendTime = Patience,
                callbackSuccess = (_, _) =>
                {
                    Log.Temp("[NetCommandController::SendLogResponseSuccess]");
                    End(SendSuccess);
                },
                callbackError = (_, _, _) => End(SendError),
            };
            command.AddData("file_name", name);
            command.AddData("file", log);
            command.AddData("version", BuildSettings.Get.GetMarket().Version);
            var sending = command.Send();
            Log.Temp("[NetCommandController::SendLogRequest]");
            SendStarted?.Invoke(name);
            // A scene that loads ends it without a word.
            Observable.EveryValueChanged(sending, static s => s.Done).Where(static isDone => isDone).Take(1).Subscribe(_ => End(SendError));
        }
        catch (Exception e)
        {
            Log.Error("The log can't be sent: " + e.Message);
            End(SendError);
        }
    }

    /// <summary>Null without a log.</summary>
    private static byte[]? Pack()
    {
        if (!File.Exists(LogFile.FilePath)) return null;
        using var packed = new MemoryStream();
        // The zip must be closed before ToArray, since closing writes its directory; leaveOpen
        // keeps the memory stream usable after that. ReadWrite sharing lets the log be read while
        // it is still open for writing.
        using (var zip = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = zip.CreateEntry(Path.GetFileName(LogFile.FilePath)).Open())
        using (var log = new FileStream(LogFile.FilePath, FileMode.Open, FileAccess.Read, FileShare.ReadWrite)) log.CopyTo(entry);
        return packed.ToArray();
    }

    private static string Secret()
    {
        try { return HaulvanePrivateConfig.LogSecret; }
        catch (InvalidOperationException) { return ""; }
    }
}
