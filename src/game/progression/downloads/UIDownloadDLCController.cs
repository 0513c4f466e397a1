/*
 * Asks the player before missing content is downloaded, runs the download and reports how it
 * ended. ShowDownload fills the download window; its ClickDownload starts an AssetBundleUpdater,
 * whose success runs the caller's action and whose failure opens the message window. Closing the
 * download window also leads to a message, and the action isn't run. Instance makes the object
 * from a prefab on first use, and OnWake prepares and hides both windows.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Progression;

/// <summary>Asks before content is fetched that is not on this device. One object, kept across scenes.</summary>
public sealed class UIDownloadDLCController : Component
{
    private static UIDownloadDLCController? _instance;

    public UIDownloadWindow? _downloadWindow;
    public UIDownloadMsgWindow? _msgWindow;

    static UIDownloadDLCController() => Services.OnReset(() => _instance = null);

    public static UIDownloadDLCController Instance
    {
        get
        {
            // Exists also catches an object that was destroyed while the static reference
            // remained; then a new copy is made.
            if (_instance.Exists()) return _instance!;
            _instance = Objects.Clone(Resources.Load<SceneObject>("Prefabs/DLCController") ?? throw new InvalidOperationException("\"Prefabs/DLCController\" is missing.")).Get<UIDownloadDLCController>()!;
            Objects.Keep(_instance.Object);
            return _instance;
        }
    }

    [AtStart(StartPhase.BeforeFirstScene)]
    private static void Install() => ProjectUpdater.Overlays.Add(static () => Instance.Object.SetActive(true));

    /// <param name="action">Runs once everything is there.</param>
    public void ShowDownload(int[] dlcIds, Action action) => _downloadWindow!.Show(dlcIds, action);

    public void ShowMessage(string head, string msg) => _msgWindow!.ShowMessage(head, msg);

    protected override void OnWake()
    {
        _downloadWindow!.Init();
        _msgWindow!.Init();
        _downloadWindow.Hide();
        _msgWindow.Hide();
    }
}

/// <summary>Says how much there is to fetch.</summary>
public sealed class UIDownloadWindow : ManagedShowable
{
    public UIDownloadDLCController? _controller;
    public UiLabel? textMsg;
    [NotScene] private int[] _dlcIds = [];
    [NotScene] private Action? _action;
    /// <summary>
    /// Also the sign that a download is running: ClickDownload does nothing while it is set, and
    /// both endings clear it so that another attempt can begin.
    /// </summary>
    [NotScene] private AssetBundleUpdater? _assetBundleUpdater;

    public void Init() => (Type, IsUseBlackout) = (CurrentWindow.WindowType.OTHER, true);

    public void Show(int[] dlcIds, Action? action)
    {
        // An open window is reused: the later ids and action take the place of the earlier ones.
        if (!IsShown) Show();
        (_dlcIds, _action) = (dlcIds, action);
        // Reported, but not filtered out: the unknown id stays in _dlcIds and is handed to the
        // updater with the rest.
        foreach (var id in dlcIds) if (DLCTemplates.Instance.GetTemplate(id) == null) Log.Error($"Content packet {id} has no row in \"dlcs\": its size counts as nothing.");
        textMsg!.Text = Localization.GetText("dlc.download_window.message").Replace("{0}", DLCTemplates.Instance.GetTemplatesSize(dlcIds).ToString(Platform.Numbers), StringComparison.Ordinal);
    }

    public void ClickDownload()
    {
        if (_assetBundleUpdater != null) return;
        AudioSoundsController.Instance.PlayAcceptSimple();
        CanvasLoading.instance.FirstStart();
        _assetBundleUpdater = new();
        // Both handlers are on before the download starts, so an outcome reported at once isn't
        // missed.
        _assetBundleUpdater.UpdateError += Failed;
        _assetBundleUpdater.UpdateSuccess += Succeeded;
        _assetBundleUpdater.Initialize(ConfigureManager.AssetBundlesServerPath, ConfigureManager.AssetBundlesLocalPath, ConfigureManager.AssetBundlesStreamingPath);
        _assetBundleUpdater.AssetBundleDownload(BuildSettings.Get.AssetBundlesMode, _dlcIds);
    }

    public void Close()
    {
        AudioSoundsController.Instance.PlayClick1("download dlc. close");
        Hide();
        _controller!.ShowMessage(Localization.GetText("dlc.message.needupdate.head"), Localization.GetText("dlc.message.needupdate.msg"));
    }

    /// <summary>The loading screen stays up: what goes on now ends it.</summary>
    private void Succeeded()
    {
        _assetBundleUpdater = null;
        // Hidden before the action runs, because the action may ask for another download, and a
        // later Hide would close that window.
        Hide();
        _action?.Invoke();
    }

    private void Failed(Exception error)
    {
        _assetBundleUpdater = null;
        Hide();
        Log.Error("AssetBundleUpdateError: " + error);
        _controller!.ShowMessage(Localization.GetText("dlc.message.unknown_error.head"), Localization.GetText("dlc.message.unknown_error.msg"));
        // ClickDownload put up the loading screen, and after a failure no action follows that
        // could end it.
        CanvasLoading.instance.EndLoading(1, false);
    }
}

public sealed class UIDownloadMsgWindow : ManagedShowable
{
    public UiLabel? _headText, _msgText;

    public void Init() => (Type, IsUseBlackout) = (CurrentWindow.WindowType.OTHER, true);

    public void ShowMessage(string head, string msg)
    {
        // A second message while the window is open replaces the first; they aren't queued.
        if (!IsShown) Show();
        (_headText!.Text, _msgText!.Text) = (head, msg);
    }

    public void Close()
    {
        AudioSoundsController.Instance.PlayClick1("download. close");
        Hide();
    }
}
