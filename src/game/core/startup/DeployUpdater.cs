using Haulvane.Game.Data;
using Haulvane.Game.Net;

namespace Haulvane.Game.Core;

/// <summary>Asks the deploy server what is current and brings the data tables up to date.</summary>
public sealed class DeployUpdater
{
    private const int MAINTENANCE = 5;
    private const string Offline = "Offline";
    private readonly DeployHelper _deployHelper = new();
    private string _lastDeployRequestURL = "";
    private bool isStopped;

    public event Action<string>? onError;

    /// <summary>Address and version of the content bundles.</summary>
    public event Action<string, string>? onSuccess;

    public string AssetBundleVersion { get; private set; } = "";
    public string AssetBundlesUrl { get; private set; } = "";
    public string LoadbalancerUrl { get; private set; } = "";
    public string LoadbalancerHost => LoadbalancerUrl[..LoadbalancerUrl.LastIndexOf(':')];
    public int LoadbalancerPort => int.Parse(LoadbalancerUrl[(LoadbalancerUrl.LastIndexOf(':') + 1)..], System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>An answer that is still under way is ignored: the next start asks for itself.</summary>
    public void Stop() => isStopped = true;

    /// <summary>Ends in one of the events, or in a stop when the client is too old or the servers rest.</summary>
    public void DeployRequest(string serverUrl, string longVersion)
    {
        if (BuildSettings.Get.EmulatorOffline)
        {
            (AssetBundleVersion, AssetBundlesUrl, LoadbalancerUrl) = (Offline, Offline, Offline + ":0000");
            ModelManager.DeployVersion = Offline;
            onSuccess?.Invoke(AssetBundlesUrl, AssetBundleVersion);
            return;
        }
        CanvasLoading.instance.SetHeader(Localization.GetText("config.request", "Relevant configuration file version request"));
        _lastDeployRequestURL = serverUrl;
        try
        {
            var command = new AMFCommand
            {
                url = $"{serverUrl}/deploy", secret = HaulvanePrivateConfig.DeploySecret, sendTs = true, sigType = 1, maxSendTime = 10, sendPlatform = true,
                callbackSuccess = (answer, _) => DeployResponseSuccess(answer), callbackError = DeployResponseError,
            };
            command.AddData("version", longVersion);
            command.Send();
        }
        catch (InvalidOperationException e)
        {
            Log.Error(e.Message);
            onError?.Invoke(e.Message);
            return;
        }
        Log.Temp("[DeployController::DeployRequest] version: {0} ", longVersion);
    }

    internal void DeployResponseSuccess(IReadOnlyDictionary<string, object?> answer)
    {
        if (isStopped) return;
        if (answer.TryGetValue("update_url", out var url))
        {
            CanvasLoading.instance.SetTrouble(Localization.GetText("config.needupdate", "Please update the game"));
            Log.Error("[DeployController::DeployResponseSuccess]  ERROR update_url " + url);
            return;
        }
        if (answer.ContainsKey("maintenance_notice"))
        {
            CanvasLoading.instance.SetTrouble(Localization.GetText("config.maintenance"));
            Log.Error("[DeployController::DeployResponseSuccess]  ERROR Servers on maintenance");
            return;
        }
        CanvasLoading.instance.SetHeader(Localization.GetText("config.loading", "Downloading configuration files"));
        if (Unusable(answer) is { } key)
        {
            var error = $"The deploy answer holds no usable \"{key}\".";
            Log.Error(error);
            onError?.Invoke(error);
            return;
        }
        var version = (string)answer["deploy_version"]!;
        AssetBundleVersion = ((int)answer["assets_version"]!).ToString(System.Globalization.CultureInfo.InvariantCulture);
        AssetBundlesUrl = (string)answer["assetbundles_url"]!;
        LoadbalancerUrl = (string)answer["loadbalancer_url"]!;
        Log.Temp($"[DeployController::DeployResponseSuccess] deployVersion: {version},  assetBundlesVersion: {AssetBundleVersion}, assetBundlesUrl: {AssetBundlesUrl}, loadbalancerUrl: {LoadbalancerUrl}");
        ModelManager.DeployVersion = version;
        _deployHelper.Init(ModelManager.DeployPath, _lastDeployRequestURL, version);
        _deployHelper.LoadNewDeployFromServer(() => onSuccess?.Invoke(AssetBundlesUrl, AssetBundleVersion), 0);
    }

    private static string? Unusable(IReadOnlyDictionary<string, object?> answer)
    {
        bool Holds(string key, Func<object, bool> test) => answer.TryGetValue(key, out var v) && v != null && test(v);
        if (!Holds("deploy_version", v => v is string s && DeployHelper.IsPlainName(s))) return "deploy_version";
        if (!Holds("assets_version", v => v is int)) return "assets_version";
        if (!Holds("assetbundles_url", v => v is string)) return "assetbundles_url";
        return Holds("loadbalancer_url", v => v is string s && s.LastIndexOf(':') is > 0 and var at && int.TryParse(s[(at + 1)..], out _)) ? null : "loadbalancer_url";
    }

    private void DeployResponseError(bool webError, string error, int status)
    {
        if (!webError) Log.Error("[DeployController::DeployResponseError]  ERROR " + (status == MAINTENANCE ? "maintenance" : "Invoke DeployRequest"));
        onError?.Invoke(error);
    }
}
