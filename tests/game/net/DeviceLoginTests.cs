/*
 * Checks how the device's account and platform come out of stored preferences and build settings,
 * and what login objects give away when turned into text. GameFixture clears the preferences
 * before each test, so the first DeviceLogin has to make its own uuid and later instances have to
 * find the same one.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Net;
using Haulvane.Protocol;

namespace Haulvane.Game.Tests.Net;

public sealed class DeviceLoginTests : GameFixture
{
    private const string IdKey = "DeviceAccountId";

    [Fact]
    public void TheUuidIsMadeOnceAndHardlyShown()
    {
        var uuid = new DeviceLogin().Uuid;

        Assert.Matches("^[0-9a-f]{32}$", uuid);
        Assert.Equal(uuid, new DeviceLogin().Uuid);
        Assert.Equal($" IsAttache: False Token: ***{uuid[^4..]}", new DeviceLogin().ToString());
    }

    [Fact]
    public void AnIdFromAnOlderInstallationIsRead()
    {
        var login = new DeviceLogin();
        Assert.Equal(0, login.AccountId);

        Preferences.SetInt(IdKey, -7);
        // The sign has to survive the widening to long: -7 must not turn into 4294967289.
        Assert.Equal(-7, login.AccountId);

        // A half that is missing is taken from the old form.
        Preferences.SetInt(IdKey, 7);
        // Only the high half is stored here, so the low half falls back to the 7 under the plain
        // key: 1 * 4294967296 + 7 = 4294967303.
        Preferences.SetInt(IdKey + "_highBits", 1);
        Assert.Equal((1L << 32) + 7, login.AccountId);
    }

    [Theory]
    [InlineData(TargetMarket.GOOGLE, PlatformEnum.Android)]
    [InlineData(TargetMarket.GOOGLE_TEST, PlatformEnum.Android)]
    [InlineData(TargetMarket.GOOGLE_PREMIUM, PlatformEnum.Ios)]
    [InlineData(TargetMarket.IOS, PlatformEnum.Ios)]
    public void TheServersKnowTwoPlatforms(TargetMarket market, PlatformEnum platform)
    {
        BuildSettings.Get.markets.market = market;

        Assert.Equal(platform, AccountManager.GetPlatform());
    }

    [Fact]
    public void AnOutsideLoginKeepsItsTokenOutOfTheLog() =>
        Assert.Equal(" IsInit: False IsLoggedIn: True IsAttache: False UserId: 5 Token: ***", new Service().ToString());

    private sealed class Service : ServiceLogin
    {
        public Service() => (IsLoggedIn, UserId, Token) = (true, "5", "secret");
    }
}
