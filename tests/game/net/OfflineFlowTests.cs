/*
 * Enters the game twice through ConnectionManager with the emulator on and offline, calling Start
 * in between, and expects the same device uuid and password both times. Neither of them may show
 * up in the log.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Tests.Emulator;

namespace Haulvane.Game.Tests.Net;

/// <summary>The same way into the game with no server but the emulator.</summary>
public sealed class OfflineFlowTests : EmulatorFixture
{
    [Fact]
    public void TheGameIsEnteredWithoutANetworkInEveryRun()
    {
        var first = Enter();
        Start();
        var second = Enter();

        Assert.Equal(first, second);
        Assert.NotEmpty(first.Password);
        Assert.DoesNotContain(Log, line => line.Contains(first.Uuid) || line.Contains(first.Password));
    }

    /// <summary>What the device that has entered is known by.</summary>
    private static (string Uuid, string Password) Enter()
    {
        (BuildSettings.Get.EmulatorEnabled, BuildSettings.Get.EmulatorOffline) = (true, true);
        var entered = false;
        var flow = ConnectionManager.Instance;
        // Attached before the connection starts, so that an early success is not missed.
        flow.OnConnectionSuccess += () => entered = true;
        flow.Initialize("Offline", 0);
        flow.StartConnecton();
        // Success has to come within ten frames, since no real network is waited for.
        Assert.True(Loop.StepUntil(() => entered, frames: 10));
        Assert.Equal("Driver", Profile.Name.Value);
        return (AccountManager.DeviceAccount.Uuid, AccountManager.DeviceAccount.AccountPassword);
    }
}
