using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;

namespace Haulvane.Game.Core;

/// <summary>A part of the packaged content without which the game can't begin.</summary>
public sealed class MissingContentException(string path) : Exception($"\"{path}\" is missing from the content, or damaged.")
{
    public string Path => path;
}

/// <summary>
/// From a bare process to the first world, one step after the other: tables, content, connection, preparation, travel.
/// A step that fails says so on the loading screen and tries again. Runs anew after each return to the start screen.
/// </summary>
public sealed class ProjectUpdater : Component
{
    public const float DELAY_TO_RECONNECT = 3;

    public EnterGameController? _enterGameController;
    private readonly DeployUpdater _deployUpdater = new();
    private readonly AssetBundleUpdater _assetBundleUpdater = new();

    static ProjectUpdater() => Services.OnReset(static () =>
    {
        Overlays.Clear();
        Preparations.Clear();
        SetAutoSend = _ => { };
    });

    /// <summary>Services that are set up before the first step; each bears being called at every start.</summary>
    public static List<Action> Overlays { get; } = [];

    /// <summary>Runs between the tables and the game's clock and settings.</summary>
    public static List<Action> Preparations { get; } = [];

    /// <summary>Error logs are uploaded by themselves only while a server listens.</summary>
    public static Action<bool> SetAutoSend { get; set; } = _ => { };

    protected override void OnStart()
    {
        GameWindow.FrameRate = 30;
        Pause.AddListener();
        _ = MainThread.singleton;
        CanvasLoading.Init();
        SceneLoader.instance.Initialize();
        Localization.instance.Init(ModelManager.DeployPath);
        UIBlackout.Initialize();
        foreach (var overlay in Overlays) Try(overlay);
        AccountManager.Initialize();
        _ = SocketControllerLogin.Get;
        _ = SocketControllerGame.Get;
        DeployUpdate();
        TruckAnalytics.Instance.LoadingStarted();
    }

    protected override void OnDestroy()
    {
        _deployUpdater.Stop();
        _assetBundleUpdater.StopDownload();
        DropDeployHandlers();
        DropBundleHandlers();
        DropConnectionHandlers();
    }

    private void DeployUpdate()
    {
        SetAutoSend(false);
        Header("loading.start", "Connecting to server...");
        _deployUpdater.onError += DeployError;
        _deployUpdater.onSuccess += DeploySuccess;
        _deployUpdater.DeployRequest(BuildSettings.Get.DeployURL, BuildSettings.Get.GetMarket().Version);
    }

    private void DeployError(string error)
    {
        Trouble("loading.config.error", "An error occurred while refreshing configuration files. Please check your Internet connection");
        DropDeployHandlers();
        Again(DeployUpdate);
    }

    private void DeploySuccess(string assetBundleUrl, string assetBundleVersion)
    {
        Localization.instance.Init(ModelManager.DeployPath);
        Header("loading.config.update", "Configuration files have been updated successfully");
        DropDeployHandlers();
        ConfigureManager.AssetBundlesVersion = assetBundleVersion;
        AssetBundleUpdate();
    }

    private void AssetBundleUpdate()
    {
        ConfigureManager.AssetBundlesUrl = _deployUpdater.AssetBundlesUrl + ConfigureManager.AssetBundlesVersion + "/";
        _assetBundleUpdater.UpdateError += OnAssetBundleUpdateError;
        _assetBundleUpdater.UpdateSuccess += OnAssetBundleUpdateSuccess;
        _assetBundleUpdater.Initialize(ConfigureManager.AssetBundlesServerPath, ConfigureManager.AssetBundlesLocalPath, ConfigureManager.AssetBundlesStreamingPath);
        _assetBundleUpdater.AssetBundleUpdate(ConfigureManager.AssetBundleMode);
    }

    private void OnAssetBundleUpdateError(Exception e)
    {
        DropBundleHandlers();
        Log.Error("AssetBundleUpdate Error: " + e);
        Trouble("loading.error", "Error");
        Again(AssetBundleUpdate);
        TruckAnalytics.Instance.LogEvent("APP_DOWNLOADER_FAILED");
    }

    private void OnAssetBundleUpdateSuccess()
    {
        DropBundleHandlers();
        AssetBundleManager.Initialize(ConfigureManager.AssetBundleMode, ConfigureManager.AssetBundlesLocalPath, ConfigureManager.AssetBundlesFolderName);
        StartConnectonToServer();
    }

    private void StartConnectonToServer()
    {
        SetAutoSend(true);
        Header("loading.connecting.start", "Connection to game server");
        try { TemplateReloader.Require(); }
        catch (TableException e) { CantPrepare(e, StartConnectonToServer); return; }
        var connection = ConnectionManager.Instance;
        connection.Initialize(_deployUpdater.LoadbalancerHost, _deployUpdater.LoadbalancerPort);
        connection.OnConnectionSuccess += ConnectionServerSuccess;
        connection.OnConnectionError += ConnectionServerError;
        connection.OnConnectionMessage += ConnectionServerMessage;
        connection.StartConnecton();
    }

    private void ConnectionServerMessage(string msg) => CanvasLoading.instance.SetHeader(msg);

    private void ConnectionServerError(string msg)
    {
        DropConnectionHandlers();
        CanvasLoading.instance.SetTrouble(msg);
        Again(StartConnectonToServer);
    }

    private void ConnectionServerSuccess()
    {
        DropConnectionHandlers();
        _ = InitializedBeforLoadingNextScene();
    }

    private async Task InitializedBeforLoadingNextScene()
    {
        Header("loading", "Loading...");
        try
        {
            await Await.NextFrame();
            await TemplateReloader.Reload();
            // Back to the start screen meanwhile: its own run goes on.
            if (!this.Exists()) return;
            foreach (var step in Preparations) step();
            World.GameTime.Initialize();
            SettingsData.Deserialize();
            _enterGameController!.Initialize();
        }
        catch (Exception e) { CantPrepare(e, () => _ = InitializedBeforLoadingNextScene()); }
    }

    private void CantPrepare(Exception e, Action step)
    {
        if (!this.Exists()) return;
        var missing = e is TableException table ? table.Table : (e as MissingContentException)?.Path;
        Log.Error(missing != null ? e.Message : "The game can't be prepared: " + e);
        CanvasLoading.instance.SetTrouble(Localization.GetText("loading.error", "Error") + (missing == null ? "" : $" ({missing})"));
        Again(step);
    }

    /// <summary>On real time: the world stands still during the whole start. Ends with this component.</summary>
    private void Again(Action step) => Clocks.Unscaled.After(DELAY_TO_RECONNECT, step).AddTo(this);

    private static void Header(string key, string text) => CanvasLoading.instance.SetHeader(Localization.GetText(key, text));

    private static void Trouble(string key, string text) => CanvasLoading.instance.SetTrouble(Localization.GetText(key, text));

    private static void Try(Action action)
    {
        try { action(); }
        catch (Exception e) { Log.Exception(e); }
    }

    private void DropDeployHandlers()
    {
        _deployUpdater.onError -= DeployError;
        _deployUpdater.onSuccess -= DeploySuccess;
    }

    private void DropBundleHandlers()
    {
        _assetBundleUpdater.UpdateError -= OnAssetBundleUpdateError;
        _assetBundleUpdater.UpdateSuccess -= OnAssetBundleUpdateSuccess;
    }

    private void DropConnectionHandlers()
    {
        var connection = ConnectionManager.Instance;
        connection.OnConnectionSuccess -= ConnectionServerSuccess;
        connection.OnConnectionError -= ConnectionServerError;
        connection.OnConnectionMessage -= ConnectionServerMessage;
    }
}
