/*
 * Follows log entries from PlatformLog into log.txt and on into the zip that is sent out. Another
 * thread writes the file, so the tests poll it while the loop runs. The sending end is either the
 * question window or a local HTTP listener: the constructor leaves the address empty, and
 * StartServer fills it in together with the secret for the signature. After that, Receive waits
 * for the request, whose fields are read back and compared.
 */
using System.IO.Compression;
using System.Net;
using System.Text.RegularExpressions;
using Haulvane.Content.Screens;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Tests.Net;

namespace Haulvane.Game.Tests.Admin;

public sealed class LogTests : GameFixture
{
    /// <summary>
    /// The marker follows the newest entry, so whatever stands behind its first occurrence is
    /// older. Every write to the device fails for want of space.
    /// </summary>
    private const string Marker = "\r\n####\r\n\r\n", FullDisk = "/dev/full";
    private readonly LogCatcher catcher;
    private readonly UILogSendQuestion window;

    public LogTests()
    {
        LogCatcher.Install();
        // The packaged one, without a package.
        catcher = LogScreens.Catcher().Get<LogCatcher>()!;
        // The instance is private and static, so only reflection can replace it. Static calls such
        // as SendLog then reach the catcher whose window the tests look at.
        typeof(LogCatcher).GetField("_instance", System.Reflection.BindingFlags.Static | System.Reflection.BindingFlags.NonPublic)!.SetValue(null, catcher);
        catcher.Initialize();
        window = catcher.UILogSendQuestion!;
        BuildSettings.Get.DeployURL = "";
    }

    private static string Folder => Folders.Persistent + "/Logs/";

    /// <summary>Another thread writes it: meanwhile the file may be moved away, and what is read of it torn. So it is read anew once all is there.</summary>
    private static string ReadUntil(string last)
    {
        RunUntil(() =>
        {
            // A file that does not exist yet raises an IOException too, so it counts as "not yet"
            // like one that is being moved.
            try { return Read(Folder + "log.txt").Contains(last); }
            catch (IOException) { return false; }
        });
        return Read(Folder + "log.txt");
    }

    private static string Read(string path)
    {
        // The log may still be open for writing, so the reader has to allow others to write; a
        // stricter share mode could be refused.
        using var file = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return file.ReadToEnd();
    }

    [Fact]
    public void The_newest_entry_stands_before_the_first_marker_also_when_the_file_begins_again()
    {
        Directory.CreateDirectory(Folder);
        File.WriteAllText(Folder + "log.txt", "the run before");
        // The telemetry line and the warning go in before the wanted entries. Once "second" is in
        // the file they would be there as well, so their absence shows that they were left out and
        // not merely late.
        foreach (var left in new[] { "Telemetry 5", "Current scene set to x" }) PlatformLog.Info(left);
        PlatformLog.Warning("a warning");
        PlatformLog.Info("first");
        PlatformLog.Write("second", LogLevel.Exception, "at Here()");
        // Waits for the marker too, as the entry alone could be seen before the marker behind it
        // is written.
        var text = ReadUntil("at Here()\n\r\n" + Marker);
        Assert.Equal("the run before", File.ReadAllText(Folder + "prev_log.txt"));
        // Singleline lets the dots run over the line breaks of the header. The time is twelve
        // digits and colons, as in 09:05:03:123, and a stack trace follows only the entry that was
        // given one.
        Assert.Matches(new Regex(@"^Log file created at \d\d-\d\d-\d{4}  \d\d:\d\d:\d\d \r\n\r\n\nOperatingSystem:\nFamily: .*BuildInfo:\n.*\r\nLog\([\d:]{12}\):\nfirst\n\r\nException\([\d:]{12}\):\nsecond\nStackTrace:\nat Here\(\)\n\r\n" + Regex.Escape(Marker) + "$", RegexOptions.Singleline), text);
        Assert.DoesNotContain("Telemetry", text);
        Assert.DoesNotContain("warning", text);

        // Six blocks of 1,048,576 characters come to a little over 6 MiB. However the text is laid
        // out after that, the header must still open the file, the newest entry must end right
        // before the first marker, and the length must stay between 5 and 7 MiB.
        var block = new string('x', 1 << 20);
        for (var i = 0; i < 6; i++) PlatformLog.Info(block + i);
        PlatformLog.Info("after the wrap");
        text = ReadUntil("after the wrap\n\r\n" + Marker);
        Assert.EndsWith("):\nafter the wrap\n\r\n", text[..text.IndexOf(Marker, StringComparison.Ordinal)]);
        Assert.InRange(text.Length, 5 << 20, 7 << 20);
        Assert.StartsWith("Log file created at", text);
    }

    [FullDiskFact]
    public void Whoever_closes_the_file_on_a_full_disk_can_go_on_logging()
    {
        var file = new LogFile("header");
        file.WriteToFile("before");
        file.Close();
        File.Delete(LogFile.FilePath);
        // The link turns the log's own path into the full device, so what is written fails at the
        // latest when it is flushed. The test passes only if neither the write nor the close
        // throws.
        File.CreateSymbolicLink(LogFile.FilePath, FullDisk);
        file.WriteToFile("lost");
        file.Close();
        // Deletes the link and not the device. The next write has to open a new file at the same
        // path.
        File.Delete(LogFile.FilePath);
        file.WriteToFile("after");
        file.Close();
        Assert.Contains("after", Read(LogFile.FilePath));
    }

    [Fact]
    public void A_log_arrives_as_a_zip_and_without_an_address_the_window_says_so_and_closes()
    {
        PlatformLog.Info("something odd");
        ReadUntil("something odd");
        catcher.AutoSend = false;
        LogCatcher.SendLog("alarm_", false);
        Assert.True(window._panelQuestion!.ActiveSelf);
        window.ClickSend();
        // The window cannot be closed while it is sending; the button comes back only with the
        // result, here the error for the empty address.
        Assert.False(window._btnClose!.Object.ActiveSelf);
        RunUntil(() => window._btnClose.Object.ActiveSelf);
        Assert.Equal(Localization.GetText("log.sender.error"), window._textHeader!.Text);
        window.ClickClose();
        Assert.False(window.Object.ActiveSelf);

        using var server = StartServer();

        // On the way into the game an error sends it by itself: once, however many follow, and without a window.
        catcher.AutoSend = true;
        for (var i = 0; i < 3; i++) PlatformLog.Error("no way in");
        var request = Receive(server);
        var members = AmfHelper.ReadDic(request.Request.InputStream);
        Assert.Matches(@"^auto_log_id0_Android_\d\d-\d\d-\d{4}_\d\dh\d\dm\d\ds\.zip$", (string)members["file_name"]!);
        // The signature is the MD5 sum of the time stamp with the secret right behind it, so the
        // server can check it without the secret being sent.
        Assert.Equal(Md5.Sum($"{members["ts"]}hush"), members["sig"]);
        using var zip = new ZipArchive(new MemoryStream((byte[])members["file"]!));
        using var entry = new StreamReader(Assert.Single(zip.Entries, e => e.FullName == "log.txt").Open());
        Assert.Contains("something odd", entry.ReadToEnd());

        // A refusal is an error of its own, and must not send the next one.
        request.Response.StatusCode = 500;
        request.Response.Close();
        RunUntil(() => !LogSender.IsBusy);
        // The listener waits before the loop goes on, so a second request would complete this
        // task. Forty steps give the game four seconds, and the short sleep gives the network
        // thread real time. The same task later receives the request that the window sends.
        var again = server.GetContextAsync();
        for (var i = 0; i < 40; i++) Loop.Step(0.1f);
        Thread.Sleep(100);
        Assert.False(again.IsCompleted);
        Assert.False(window.Object.ActiveSelf);
        Assert.DoesNotContain(Lines, line => line.Contains("hush"));

        // A scene that loads meanwhile takes the request along, but not the way out of the window.
        window.ClickSend();
        RunUntil(() => again.IsCompleted);
        Assert.True(LogSender.IsBusy);
        // Destroying the object that runs the coroutine ends the request midway. The sender must
        // be free again and the close button visible, or the window could not be left.
        Objects.DestroyNow(Objects.Find<StaticCoroutine>()!.Object);
        Loop.Step();
        Assert.Equal((false, true), (LogSender.IsBusy, window._btnClose.Object.ActiveSelf));
        HaulvanePrivateConfig.Reset();
    }

    [Fact]
    public void Where_players_play_a_disagreement_is_reported_beside_the_window()
    {
        PlatformLog.Info("something odd");
        ReadUntil("something odd");
        catcher.AutoSend = false;
        using var server = StartServer();
        // With both addresses equal, the build counts as the one that players use. The report then
        // goes out by itself, while the question about the first log stays open.
        BuildSettings.Get.ProductionDeployURL = BuildSettings.Get.DeployURL;
        LogCatcher.SendLog("alarm_", false);
        SyncErrors.Report("Packets equals:False");
        Assert.StartsWith("sync_log_id0_", (string)AmfHelper.ReadDic(Receive(server).Request.InputStream)["file_name"]!);
        Assert.True(window._panelQuestion!.Active);
        HaulvanePrivateConfig.Reset();
    }

    [Fact]
    public void The_file_carries_player_platform_and_time()
    {
        Profile.ID.Value = 1234;
        // The day comes before the month: 7 March gives 07-03.
        Assert.Equal("admin_log_id1234_Android_07-03-2026_09h05m03s.zip", LogSender.FileName("admin_", new DateTime(2026, 3, 7, 9, 5, 3)));
    }

    private static HttpListener StartServer()
    {
        var server = new HttpListener();
        // A listener prefix has to end with a slash, while the address in the settings goes
        // without one.
        BuildSettings.Get.DeployURL = $"http://127.0.0.1:{FreePort()}";
        server.Prefixes.Add(BuildSettings.Get.DeployURL + "/");
        server.Start();
        HaulvanePrivateConfig.Values = new() { logSecret = "hush" };
        return server;
    }

    private static HttpListenerContext Receive(HttpListener server)
    {
        var asked = server.GetContextAsync();
        // Waiting for the result directly would block the thread that steps the loop, and with it
        // the sending of the request.
        RunUntil(() => asked.IsCompleted);
        return asked.Result;
    }

    private static int FreePort()
    {
        // Port 0 lets the system pick a free one. The socket is disposed on return, so that the
        // listener can take the port.
        using var socket = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        socket.Start();
        return ((IPEndPoint)socket.LocalEndpoint).Port;
    }

    private sealed class FullDiskFactAttribute : FactAttribute
    {
        /// <summary>
        /// A Skip of null means that the test runs.
        /// </summary>
        public FullDiskFactAttribute() => Skip = File.Exists(FullDisk) ? null : "Only Linux has a disk that is always full.";
    }
}
