using System.Diagnostics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;

namespace Haulvane.Game.Tests.Net;

/// <summary>A fresh engine for each test, with a real server in the emulator's place, and the lines that were logged.</summary>
public abstract class GameFixture : IDisposable
{
    protected readonly List<string> Lines = [];

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("haulvane-net-");

    protected GameFixture()
    {
        Services.ResetAll();
        Folders.Persistent = _folder.FullName;
        Preferences.DeleteAll();
        PlatformLog.ToConsole = false;
        PlatformLog.Written += (message, _, _) =>
        {
            lock (Lines)
            {
                Lines.Add(message);
            }
        };
        _ = MainThread.singleton;
        TcpIpNetwork.ConnectLimit = TimeSpan.FromMinutes(1);
        (BuildSettings.Get.EmulatorEnabled, BuildSettings.Get.EmulatorOffline) = (false, false);
    }

    public virtual void Dispose()
    {
        BuildSettings.Reset();
        Services.ResetAll();
        _folder.Delete(recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Runs frames until it holds; long ones make the game's time pass faster than the real one.</summary>
    protected static void RunUntil(Func<bool> condition, double seconds = 100, float frame = 0.001f)
    {
        var started = Stopwatch.GetTimestamp();
        while (!condition())
        {
            Assert.True(Stopwatch.GetElapsedTime(started).TotalSeconds < seconds, "It did not happen in time.");
            Thread.Sleep(1);
            Loop.Step(frame);
        }
    }
}
