/*
 * Collects what the platform logs, writes it to the log file and asks for it to be sent. Install
 * connects the hooks before the first scene; the first use of Instance builds the component, whose
 * OnWake leads the log event through a queue to LogFile. HandleLog drops what isn't wanted, queues
 * the rest and, for errors outside the game, asks the main thread for a quiet send. On quitting,
 * the queue is emptied before the file is closed.
 */
using System.Globalization;
using System.Text;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Admin;

/// <summary>Copies the log into a file, and sends it when somebody asks or when the way into the game fails.</summary>
public sealed class LogCatcher : Component
{
    /// <summary>
    /// Is 1 from OnWake on and 0 after OnQuit, so a run that ends without OnQuit leaves 1 behind.
    /// </summary>
    private const string StartedKey = "app_start";

    /// <summary>What only fills the file.</summary>
    private static readonly string[] dropped = ["Telemetry", "Current scene set"];
    private static LogCatcher? _instance;

    public UILogSendQuestion? UILogSendQuestion;
    private ThreadDataTransfer<string>? sendQueue_;
    private LogFile? file;
    private bool isInitialize;

    static LogCatcher() => Services.OnReset(static () => _instance = null);

    public static LogCatcher Instance => _instance.Exists() ? _instance : _instance = Overlay.Make<LogCatcher>("Prefabs/UILogCatcher");

    /// <summary>Errors on the way into the game are reported by themselves.</summary>
    [field: NotScene] public bool AutoSend { get; set; } = true;

    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Install()
    {
        ProjectUpdater.Overlays.Add(SetUp);
        ProjectUpdater.SetAutoSend = static on => Instance.AutoSend = on;
        UIHooks.SendLog = static prefix => SendLog(prefix, false);
        UIHooks.CanSendLog = static () => LogSender.HasServer;
        Emulator.SyncErrors.Report = static difference =>
        {
            // Only a build whose deploy address is set and equals the production one reports
            // quietly; any other passes the difference to UISyncError.
            if (BuildSettings.Get is { DeployURL.Length: > 0 } build && build.DeployURL == build.ProductionDeployURL) SendLog("sync_", quietSend: true);
            else UISyncError.Instance.SendLog("Sync error: " + difference);
        };
    }

    public void Initialize()
    {
        if (isInitialize) return;
        isInitialize = true;
        Objects.Keep(Object);
        UILogSendQuestion?.Init();
    }

    /// <param name="prefix">Begins the name of the file that arrives.</param>
    public static void SendLog(string prefix, bool quietSend) => Instance.UILogSendQuestion?.SendLog(prefix, quietSend);

    public static string GetBuildInfo()
    {
        var market = BuildSettings.Get.GetMarket();
        return $"\nBuildInfo:\nProduct: {market.ProductName} \nCompany: {market.CompanyName} \nBundle: {market.Bundle} \n" +
            $"Маркет: {BuildSettings.Get.markets.market} \nНомер билд: {market.BuildVersion} \nВерсия приложеия: {market.Version} \n";
    }

    public void HandleLog(string logString, string stackTrace, LogLevel type)
    {
        // Leaves before the queue and before the automatic send, so an error whose text begins
        // with Telemetry isn't reported by itself either. Only the very start counts, case
        // included.
        if (type == LogLevel.Warning || Array.Exists(dropped, start => logString.StartsWith(start, StringComparison.Ordinal))) return;
        // Formatted here, while the message is handled, so the time is that of the message and not
        // of the write.
        sendQueue_?.Enqueue(Format(logString, stackTrace, type));
        // Whatever goes wrong while a log is sent must not send the next one.
        if (AutoSend && !LogSender.IsBusy && type is LogLevel.Error or LogLevel.Exception && LogSender.HasServer && !ConnectionManager.Instance.InGame)
            MainThread.Call(static () => SendLog("auto_", quietSend: true));
    }

    protected override void OnWake()
    {
        file = new LogFile(Header());
        Preferences.SetInt(StartedKey, 1);
        sendQueue_ = new ThreadDataTransfer<string>(processOnMainThread: false);
        sendQueue_.Process += file.WriteToFile;
        // Hooked up only after the file and the queue stand, so the first message already finds
        // its way to the disk.
        PlatformLog.Written += HandleLog;
        AppDomain.CurrentDomain.UnhandledException += CurrentDomain_UnhandledException;
    }

    protected override void OnQuit()
    {
        Preferences.SetInt(StartedKey, 0);
        // Writes what still waits; after Close, a late entry would make LogFile open its stream
        // again.
        sendQueue_?.Update();
        file?.Close();
    }

    protected override void OnDestroy()
    {
        // Unhooked before the queue is disposed, since HandleLog would otherwise go on filling it.
        PlatformLog.Written -= HandleLog;
        AppDomain.CurrentDomain.UnhandledException -= CurrentDomain_UnhandledException;
        sendQueue_?.Dispose();
        file?.Close();
    }

    /// <summary>The process ends behind this: what waits for its thread is written here. The exception itself is logged already.</summary>
    private void CurrentDomain_UnhandledException(object sender, UnhandledExceptionEventArgs args) => sendQueue_?.Update();

    private static string Format(string message, string stack, LogLevel type)
    {
        // Info is written as Log, other levels by their own names. An Error without a stack gives
        // Error(09:05:07:012): with the message below it; the StackTrace part comes only with a
        // stack.
        var time = ServerTime.GetDateTime().ToString("HH:mm:ss:fff", CultureInfo.InvariantCulture);
        var name = type == LogLevel.Info ? "Log" : type.ToString();
        return stack.Length == 0 ? $"{name}({time}):\n{message}\n" : $"{name}({time}):\n{message}\nStackTrace:\n{stack}\n";
    }

    /// <summary>
    /// Made once in OnWake. LogFile begins again below it when full, so the battery level and the
    /// like stay those of the start.
    /// </summary>
    private static string Header() =>
        $"Log file created at {ServerTime.GetDateTime().ToString("dd-MM-yyyy  HH:mm:ss", CultureInfo.InvariantCulture)} \r\n\r\n{GetSystemInfo()}{GetBuildInfo()}";

    /// <summary>
    /// Numbers are written in the invariant culture, so a fraction has a point whatever the
    /// player's language.
    /// </summary>
    private static string GetSystemInfo() => new StringBuilder()
        .Append($"\nOperatingSystem:\nFamily: {MachineInfo.Family}\nSystem: {Platform.SystemName}\n")
        .Append($"\nDevice:\nModel: {MachineInfo.Model}\n")
        .Append(CultureInfo.InvariantCulture, $"\nBattery:\nLevel: {MachineInfo.BatteryLevel}\nStatus: {MachineInfo.BatteryStatus}\n")
        .Append(CultureInfo.InvariantCulture, $"\nMemory:\nSize: {Platform.MemoryMegabytes}\n")
        .Append(CultureInfo.InvariantCulture, $"\nProcessor:\nType: {MachineInfo.Processor}\nCount: {Environment.ProcessorCount}\nFrequency: {MachineInfo.ProcessorFrequency}\n")
        .Append($"\nGraphics:\nName: {MachineInfo.GraphicsDevice}\nType: {Platform.GraphicsName}\nVendor: {MachineInfo.GraphicsVendor}\nVersion: {MachineInfo.GraphicsVersion}\n")
        .Append($"MemorySize: unknown\nMultiThreaded: False\nShaderLevel:{Platform.GraphicsName}\n")
        .Append(CultureInfo.InvariantCulture, $"MaxCubemapSize: {MachineInfo.LargestCubeMap}\nMaxTextureSize: {MachineInfo.LargestTexture}\n")
        .ToString();

    private static void SetUp()
    {
        Instance.Initialize();
        UISyncError.Instance.Initialize();
    }
}
