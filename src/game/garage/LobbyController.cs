using System.Collections;
using Haulvane.Engine;
using Haulvane.Game.Admin;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Garage;

/// <summary>
/// The garage lives inside every world's scene. This switches the scene between garage and road, and leads the player from one to the other.
/// A world that is entered anew opens in the furnished garage; who comes back from the road finds the plain one.
/// </summary>
public sealed class LobbyController : Component
{
    private const float _cameraSpeed = 2, MostPatience = 20;
    private static readonly TimeSpan noon = TimeSpan.FromHours(12);

    /// <summary>Heard exactly while the player is in the garage.</summary>
    public SceneObject? LobbyMusicObject;
    public LobbyCamera? _lobbyCamera;
    public LobbyView? lobbyView;

    [NotScene] private SocketControllerGame? _controllerGame;
    [NotScene] private SetOptimalSettingsGarage? _garageEnvironment;
    [NotScene] private FurnishedGarageLayout? _furnishedLayout;
    private bool _isAllSceneLoaded, _didFinishLoading, _leavingGarage;

    static LobbyController() => Services.OnReset(static () => StartsInGarage = true);

    /// <summary>Off: the game begins on the road at once. For tests of the road.</summary>
    public static bool StartsInGarage { get; set; } = true;

    /// <summary>Told at the end of every change between garage and road.</summary>
    public event Action<bool>? GarageActivate;

    [field: NotScene] public bool IsGarageActive { get; private set; }

    /// <summary>The time of day at which the garage was entered; inside it is always noon.</summary>
    [field: NotScene] public TimeSpan PrevTimeSpan { get; private set; }

    /// <summary>In the furnished garage.</summary>
    public bool IsFullMenu => _garageEnvironment.Exists();

    /// <summary>Changes between garage and road without leaving the world.</summary>
    public void SetGarageActive(bool isActive)
    {
        if (isActive)
        {
            if (IsGarageActive) return;
            CanvasLoading.instance.ShowGarageTransition();
            PrevTimeSpan = TimeSpan.FromSeconds(GameTime.HourFloat * 3600);
        }
        else
        {
            LeaveFullGarage();
            if (!IsGarageActive) return;
            if (!ArizonaFreeDriveSmoke.IsEnabled) AdsManager.Instance.ShowInterstitial(AdsPlacement.INTERSTITIONAL);
        }
        // First of all: the garage's noon must not be kept as the time of day.
        IsGarageActive = isActive;
        GameTime.SetTimeSpan(isActive ? noon : PrevTimeSpan);
        if (DayNightTool.Instance is { } light)
        {
            light.SetSkyActive(!isActive);
            // Rain that began with the light off would lose its sound to the end of the one before.
            if (isActive) light.CustomUpdateInterval();
            light.Object.SetActive(!isActive);
            if (!isActive) light.CustomUpdateInterval();
        }
        // On a point it would go on looking.
        if (!isActive) _lobbyCamera!.LeaveRotation();
        _lobbyCamera!.Object.SetActive(isActive);
        if (!ArizonaFreeDriveSmoke.IsEnabled) LobbyMusicObject?.SetActive(isActive);
        GarageActivate?.Invoke(isActive);
    }

    /// <summary>Flies the camera to a screen of the garage and shows its vehicle. Each screen asks for it before it shows.</summary>
    public void SetView(WindowType currentWindow) => _lobbyCamera!.SetCamera(currentWindow, PreviousActiveWindowType.Value, _cameraSpeed);

    /// <summary>The player chooses a world and drives.</summary>
    public void StartDriving()
    {
        if (_leavingGarage || !IsGarageActive || CanvasLoading.IsVisible) return;
        UIWorldSelection.Show(Choose, null, entry: false);
    }

    /// <summary>Back to where the truck stands: a world without a card can't be chosen.</summary>
    public void DriveOn()
    {
        if (UIWorldSelection.Offers(WorldInfo.CurrentPatch)) StartDriving();
        else if (!_leavingGarage && IsGarageActive && !CanvasLoading.IsVisible && !UIWorldSelection.IsOpen) Choose(WorldInfo.CurrentPatch);
    }

    /// <summary>From the plain garage into the furnished one.</summary>
    public void ReturnToMainMenu()
    {
        if (_leavingGarage || !IsGarageActive || IsFullMenu || CanvasLoading.IsVisible) return;
        Leave(WorldInfo.CurrentPatch, true);
    }

    /// <summary>Builds the displays of the truck that the player drives.</summary>
    public void CreateTruckActive()
    {
        lobbyView!.CreateTruck((PlayerTrucksList.GetActiveTruck()?.Template ?? TruckTemplates.Instance.Templates[0]).id);
        lobbyView.SetViewState();
    }

    public void CreateTruck(int templateId) => lobbyView!.CreateTruck(templateId);
    public void CreateTruckShop(int templateId) => lobbyView!.CreateTruckShop(templateId);
    public void CreateTrailer(int templateId) => lobbyView!.CreateTrailer(templateId);
    public void SetCameraAfterRotate(Action set) => _lobbyCamera!.SetCameraAfterRotate(set);

    /// <summary>The player has looked at the vehicle from all sides: the interface returns once the camera is back, or at once when somebody else has called it back.</summary>
    public void ShowAfterRotate(Action show) { if (_lobbyCamera!.IsRotate) SetCameraAfterRotate(show); else show(); }

    public void SetCameraAfterRotateStyling() => _lobbyCamera!.SetCameraAfterRotateStyling();

    protected override void OnWake()
    {
        GameHooks.IsGarageActive = AnswerIsActive;
        UIHooks.OpenGarage = EnterFromRoad;
        _lobbyCamera!.Object.SetActive(false);
        LobbyMusicObject?.SetActive(false);
    }

    protected override void OnStart()
    {
        SceneLoader.instance.AllSceneLoaded += AllSceneLoaded;
        _controllerGame = SocketControllerGame.Get;
        _controllerGame.PacketHandler.TRUCK_CHANGE += PacketRecived;
        SettingsData.Quality.Subscribe(_ => CreateTruckActive()).AddTo(this);
        lobbyView!.CreateDefaultTrailer();
        _lobbyCamera!.Initialize();
        UIWorldSelection.Prepare();
        var opensInFull = WorldTravel.ShowFullGarageOnEntry && StartsInGarage;
        WorldTravel.ShowFullGarageOnEntry = false;
        if (opensInFull) OpenFullGarage();
        if (!ArizonaFreeDriveSmoke.IsEnabled) AudioSoundsController.Instance.Initialize();
    }

    protected override void OnDestroy()
    {
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        if (_garageEnvironment.Exists()) _garageEnvironment.Loaded -= LobbyIsLoaded;
        if (_controllerGame != null) _controllerGame.PacketHandler.TRUCK_CHANGE -= PacketRecived;
        if (GameHooks.IsGarageActive == AnswerIsActive) GameHooks.IsGarageActive = () => false;
        if (UIHooks.OpenGarage == EnterFromRoad) UIHooks.OpenGarage = null;
        if (!_didFinishLoading) WorldTravel.IsGarageAwaited = false;
    }

    private bool AnswerIsActive() => IsGarageActive;

    private void EnterFromRoad()
    {
        // It would come back when the garage closes.
        CloseWindow(WindowType.PAUSE);
        SetGarageActive(true);
    }

    private void OpenFullGarage()
    {
        _furnishedLayout = new FurnishedGarageLayout(Object.Scene);
        _furnishedLayout.Apply();
        // Without a layout the game begins on the road: nothing must wait for the garage then.
        WorldTravel.IsGarageAwaited = true;
        lobbyView!.RefreshPositions();
        _garageEnvironment = Object.Add<SetOptimalSettingsGarage>();
        _garageEnvironment.Loaded += LobbyIsLoaded;
    }

    private void LeaveFullGarage()
    {
        if (!_garageEnvironment.Exists()) return;
        _furnishedLayout?.Restore();
        _furnishedLayout = null;
        lobbyView!.RefreshPositions();
        _garageEnvironment.Loaded -= LobbyIsLoaded;
        _garageEnvironment.UnloadGarage();
        Objects.DestroyNow(_garageEnvironment);
        _garageEnvironment = null;
    }

    private void AllSceneLoaded(string sceneName, float delay)
    {
        if (!IsFullMenu || sceneName != WorldInfo.GetCurrentPatch()?.PatchScene) return;
        _isAllSceneLoaded = true;
        SceneLoader.instance.AllSceneLoaded -= AllSceneLoaded;
        LobbyIsLoaded();
        Clocks.Unscaled.After(MostPatience, () =>
        {
            if (_didFinishLoading) return;
            Log.Error("The garage's room is not there; the plain one opens.");
            EndFirstLoading();
        }).AddTo(this);
    }

    private void LobbyIsLoaded()
    {
        if (!_didFinishLoading && _isAllSceneLoaded && _garageEnvironment is { IsReady: true }) EndFirstLoading();
    }

    private void EndFirstLoading()
    {
        _didFinishLoading = true;
        SetView(WindowType.LOBBY_MAIN);
        SetGarageActive(true);
        WorldTravel.IsGarageAwaited = false;
        WorldEvents.EndLoading(1);
    }

    private void Choose(PatcheType world)
    {
        _leavingGarage = true;
        if (world == WorldInfo.CurrentPatch) StartRoutine(EnterRoad());
        else Leave(world, false);
    }

    private void Leave(PatcheType world, bool entry)
    {
        _leavingGarage = true;
        GameTime.SetTimeSpan(PrevTimeSpan);
        WorldTravel.Travel(world, entry);
        if (WorldTravel.IsTravelling) return;
        // Declined: the player stays.
        _leavingGarage = false;
        GameTime.SetTimeSpan(noon);
        TravelRequest.SayRefused();
    }

    private IEnumerator EnterRoad()
    {
        CanvasLoading.instance.StartLoading(WorldInfo.GetCurrentPatch()!.PatchScene, 0, true);
        yield return null;
        SetGarageActive(false);
        if (Objects.Find<MSLoader>() is { } cells) cells.Load(); else WorldEvents.EndLoading(0.25f);
        _leavingGarage = false;
    }

    private void PacketRecived(SM_TRUCK_CHANGE_DATA serverMessage)
    {
        PlayerTrucksList.PacketRecived(serverMessage);
        CreateTruckActive();
    }
}

/// <summary>Gives the garage to the screens that stand in it.</summary>
public sealed class LobbyInstaller : Installer
{
    public LobbyController? _lobbyController;

    public override void InstallBindings() => Container.Bind(_lobbyController);
}
