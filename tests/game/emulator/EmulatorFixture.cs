/*
 * Runs the offline game inside the test process, on a temporary save folder and a test clock.
 * Start resets the services and builds the state again, so a derived test can call it a second
 * time to act as a new process. Send pushes one packet in and steps the loop; what comes back is
 * read from the log, where the listener set up in Start picks out the lines that match the Answer
 * pattern.
 */
using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Tests.Data;

namespace Haulvane.Game.Tests.Emulator;

/// <summary>The offline game without a window: messages go out, answers are counted as the client runs them.</summary>
public abstract partial class EmulatorFixture : IDisposable
{
    protected const string Uuid = "0123456789abcdef0123456789abcdef";
    private readonly string before = Folders.Persistent;
    private readonly List<string> answers = [];

    /// <summary>Threads of the net log too.</summary>
    protected readonly ConcurrentQueue<string> Log = [];
    protected readonly TestClock Clock = new();

    protected EmulatorFixture()
    {
        Folder = Directory.CreateTempSubdirectory("haulvane-emulator").FullName;
        Start();
    }

    protected string Folder { get; }

    protected static Player Player => ServerEmulator.Player!;

    /// <summary>As a new process of the same player.</summary>
    protected void Start()
    {
        // The reset goes first, and the clock, folder, tables and log listener are put in place
        // after it, on a repeated start as on the first.
        Services.ResetAll();
        Clock.Use();
        Folders.Persistent = Folder;
        RealTables.Use(RealTables.Packed);
        PlatformLog.ToConsole = false;
        PlatformLog.Written += (message, _, _) =>
        {
            Log.Enqueue(message);
            if (Answer().Match(message) is { Success: true } answer) answers.Add($"{answer.Groups[1].Value} {answer.Groups[2].Value}");
        };
        _ = MainThread.singleton;
        _ = SocketControllerGame.Get;
        // Whatever the start itself logged must not count as an answer to the first message.
        answers.Clear();
    }

    public virtual void Dispose()
    {
        Services.ResetAll();
        // The path is static, so it is put back before the folder it points to disappears.
        Folders.Persistent = before;
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>The answers to one message, each as its name and its content.</summary>
    protected List<string> Send(CM_Packet packet)
    {
        // Answers of earlier messages are dropped here, and the result is a copy, so the next call
        // can't empty a list that a test still holds. An answer that needs more than two steps is
        // missing from the result.
        answers.Clear();
        SocketControllerGame.Get.Send(packet);
        Loop.Step();
        Loop.Step();
        return [.. answers];
    }

    /// <summary>
    /// The listener puts a space after the name even when the content is empty, so the cut finds
    /// one.
    /// </summary>
    protected List<string> Names(CM_Packet packet) => [.. Send(packet).Select(a => a[..a.IndexOf(' ')])];

    protected void EnterGame(string uuid = Uuid)
    {
        Send(new CM_ACCOUNT_LOGIN(uuid, 0, "", "1.0", "Offline"));
        Send(new CM_ENTER_GAME_START(1));
        Send(new CM_ENTER_GAME_DONE());
        Send(new CM_ENTER_ROAD());
    }

    [GeneratedRegex(@"ProcessEmuPacket: \[(\w+)\] ID: -?\d+ data: (.*)$")]
    private static partial Regex Answer();
}
