using Haulvane.Engine;

namespace Haulvane.Game.Core;

public enum TargetMarket { GOOGLE = 0, GOOGLE_TEST = 1, GOOGLE_PREMIUM = 2, IOS = 3, IOS_TEST = 4 }

public enum AssetBundlesMode { NO_ASSET = 0, DEBUG = 1, COMPLETE = 2 }

/// <summary>The worlds. The name of a value makes scene names, text keys and picture names.</summary>
public enum PatcheType { None = 0, Switzerland = 1, France = 2, Arizona = 3, FTUE = 4, Lion = 5 }

/// <summary>What a build says about itself: its servers, its emulator switches and its market.</summary>
public sealed class BuildSettings
{
    public const string fileName = "BuildSettings";
    private static BuildSettings? instance;
    private static PatcheType? commandLineWorld;
    private static bool commandLineRead;

    static BuildSettings() => Services.OnReset(Reset);

    /// <summary>Start every time in <see cref="currentPatch"/>.</summary>
    public bool ForcePatch;
    public PatcheType currentPatch = PatcheType.Switzerland;
    public string DeployURL = "http://localhost";

    /// <summary>Where players' builds go. A development build that goes there too sends its log without a window when client and server disagree.</summary>
    public string ProductionDeployURL = "";
    public AssetBundlesMode AssetBundlesMode = AssetBundlesMode.COMPLETE;

    /// <summary>Every client message goes to the emulator in the client.</summary>
    public bool EmulatorEnabled = true;

    /// <summary>The emulator answers alone: no network at all.</summary>
    public bool EmulatorOffline;

    /// <summary>A public web server whose clock opens the daily gifts of the emulator. Empty: the device's own clock does.</summary>
    public string TrustedTimeURL = "";
    public MarketSettings markets = new();
    public SocialLinks SocialLinks = new();

    /// <summary>The studio's page about the player's data.</summary>
    public string PrivacyPolicyURL = "";
    public MusicService MusicService = new();

    /// <summary>One shared instance for the process; changes stay visible to all.</summary>
    public static BuildSettings Get => instance ??= Resources.Load<BuildSettings>(fileName) ?? new();

    public static bool Exists => Resources.Load<BuildSettings>(fileName) != null;

    public bool HasForcedPatch => TryGetForcedPatch(out _);
    public bool IsDevelopment => markets.market is TargetMarket.GOOGLE_TEST or TargetMarket.IOS_TEST;
    public bool IsPremiumEdition => markets.market >= TargetMarket.GOOGLE_PREMIUM;

    /// <summary>The world given on the command line wins over the packaged one.</summary>
    public bool TryGetForcedPatch(out PatcheType patch)
    {
        ParseCommandLinePatch();
        patch = commandLineWorld ?? (ForcePatch ? currentPatch : PatcheType.None);
        return commandLineWorld != null || ForcePatch;
    }

    /// <summary>A world that can't be entered, or has been left, is forced no more in this run.</summary>
    internal void DropForcedPatch()
    {
        ForcePatch = false;
        commandLineWorld = null;
    }

    public MarketInfo GetMarket() => GetMarket(markets.market)!;

    public MarketInfo? GetMarket(TargetMarket market) => market switch
    {
        TargetMarket.GOOGLE => markets.GooglePlay,
        TargetMarket.GOOGLE_TEST => markets.GooglePlayTest,
        TargetMarket.GOOGLE_PREMIUM => markets.GooglePlayPremium,
        TargetMarket.IOS => markets.Ios,
        TargetMarket.IOS_TEST => markets.IosTest,
        _ => null,
    };

    /// <summary>Where players rate the game: the store's page for the market's identifier; empty without one.</summary>
    public string GetStoreUrl()
    {
        var market = GetMarket();
        return market.RateUrl.Length == 0 ? "" : market.GetStoreUrl(markets, Uri.EscapeDataString(market.RateUrl));
    }

    internal static void Reset() => (instance, commandLineWorld, commandLineRead) = (null, null, false);

    private static void ParseCommandLinePatch()
    {
        if (commandLineRead) return;
        commandLineRead = true;
        var argument = Array.Find(Platform.Arguments, a =>
            a.StartsWith("--haulvane-patch=", StringComparison.OrdinalIgnoreCase) || a.StartsWith("-haulvane-patch=", StringComparison.OrdinalIgnoreCase));
        if (argument == null) return;
        var world = EnumConvert.FromString(argument[(argument.IndexOf('=') + 1)..], PatcheType.None);
        if (world != PatcheType.None && Enum.IsDefined(world)) commandLineWorld = world;
        else PlatformLog.Error("BuildSettings: unknown forced patch argument: " + argument);
    }
}

/// <summary>Where the music player is at home; empty without a service.</summary>
public sealed class MusicService
{
    /// <summary>What the links of the embedded player start from.</summary>
    public string EmbedAddress = "";

    /// <summary>The service's own page with the player of this game.</summary>
    public string PlayerAddress = "";
}

public sealed class MarketSettings
{
    public TargetMarket market = TargetMarket.GOOGLE;
    public string GoogleStoreURL = "https://play.google.com", AppStoreURL = "https://apps.apple.com";
    public MarketInfoGooglePlay GooglePlay = new(), GooglePlayTest = new(), GooglePlayPremium = new();
    public MarketInfoIOS Ios = new(), IosTest = new();
}

public abstract class MarketInfo
{
    public string ProductName = "";
    public string CompanyName = "";
    public string Bundle = "";

    /// <summary>Store products are named "prefix.product".</summary>
    public string IAP_Prefix = "";
    public string Version = "1.0";
    public int BuildVersion = 1;

    /// <summary>What the store calls the game.</summary>
    public string RateUrl = "";
    public AdvertisementSettings advertisement = new();

    internal abstract string GetStoreUrl(MarketSettings stores, string id);
}

public sealed class MarketInfoGooglePlay : MarketInfo
{
    internal override string GetStoreUrl(MarketSettings stores, string id) => $"{stores.GoogleStoreURL}/store/apps/details?id={id}";
}

public sealed class MarketInfoIOS : MarketInfo
{
    internal override string GetStoreUrl(MarketSettings stores, string id) => $"{stores.AppStoreURL}/app/id{id}?action=write-review";
}

/// <summary>What an advert network calls the places of its adverts.</summary>
public sealed class AdvertisementSettings { public AdNetworkSettings AdNetwork { get; set; } = new(); }

public sealed class AdNetworkSettings
{
    public AdNetworkPlacementSettings[] placement = [];
    public string? GetKeyByPlacemet(string id) => Array.Find(placement, p => p.Id == id)?.Key;
}

public sealed class AdNetworkPlacementSettings { public string Id = "", Key = ""; }

/// <summary>The game's pages. An empty address opens nothing.</summary>
public sealed class SocialLinks
{
    public SocialLink Instagram = new(), Facebook = new(), VK = new(), Discord = new(), Telegram = new();
}

public sealed class SocialLink
{
    /// <summary>For the network's own app, and for a browser.</summary>
    public string App = "", Web = "";
}

/// <summary>Secrets that sign web commands. They come from a private packaged resource, which is not part of the program.</summary>
public static class HaulvanePrivateConfig
{
    private static Credentials? values;

    static HaulvanePrivateConfig() => Services.OnReset(Reset);

    public static Credentials Values { get => values ??= Read(); internal set => values = value; }
    public static string CommandSecret => Values.commandSecret;
    public static string LogSecret => Values.logSecret;
    public static string DeploySecret => Values.deploySecret;

    internal static void Reset() => values = null;

    private static Credentials Read()
    {
        var text = Resources.Text("Private/service-credentials")
            ?? throw new InvalidOperationException("Restore Haulvane private configuration before running the legacy online services.");
        return System.Text.Json.JsonSerializer.Deserialize<Credentials>(text, new System.Text.Json.JsonSerializerOptions { IncludeFields = true }) ?? new();
    }

    public sealed class Credentials
    {
        public string commandSecret = "", logSecret = "", deploySecret = "";
        public override string ToString() => "credentials";
    }
}
