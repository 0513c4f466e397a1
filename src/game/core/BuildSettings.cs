namespace Haulvane.Game.Core;

public enum TargetMarket
{
    GOOGLE = 0,
    GOOGLE_TEST = 1,
    GOOGLE_PREMIUM = 2,
    IOS = 3,
    IOS_TEST = 4,
}

/// <summary>What a build says about itself: its servers, its emulator switches and its market.</summary>
public sealed class BuildSettings
{
    public bool EmulatorEnabled = true;
    public bool EmulatorOffline;
    public string DeployURL = "http://localhost";
    public MarketSettings markets = new();

    public static BuildSettings Get { get; } = new();

    public bool IsDevelopment => markets.market is TargetMarket.GOOGLE_TEST or TargetMarket.IOS_TEST;

    public MarketInfo GetMarket() => markets.Info;
}

public sealed class MarketSettings
{
    public TargetMarket market = TargetMarket.GOOGLE;
    public MarketInfo Info = new();
}

public sealed class MarketInfo
{
    public string Version = "1.0";
}
