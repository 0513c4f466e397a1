using Haulvane.Game.Core;
using Haulvane.Protocol;

namespace Haulvane.Game.Net;

/// <summary>The account of this device, and the platform that the build reports to the servers.</summary>
public static class AccountManager
{
    public static DeviceLogin DeviceAccount { get; set; } = new();

    public static void Initialize() => DeviceAccount = new DeviceLogin();

    /// <summary>The servers know two platforms; the premium edition plays on the accounts of the second.</summary>
    public static PlatformEnum GetPlatform() =>
        BuildSettings.Get.markets.market > TargetMarket.GOOGLE_TEST ? PlatformEnum.Ios : PlatformEnum.Android;
}
