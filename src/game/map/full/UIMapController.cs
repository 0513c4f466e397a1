/*
 * Opens and hides the large map, in full or beside the journal, and moves the truck once the
 * server allows it. A travel request leaves through AskForTravel; the answer returns through
 * UIMapSocketController to TeleportToPointStart, which compares it with the remembered target and
 * then moves the truck or loads its world anew. The window class keeps texts, weather and keys in
 * step with the game, and the swipe class hands drags to the map camera. OnStart sets up the rule,
 * the GPS drawer and the marker window before it publishes UIHooks.OpenMap, so callers of that
 * hook meet a prepared map.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Quests;
using Haulvane.Game.Traffic;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using Haulvane.Protocol;
using R3;

namespace Haulvane.Game.Map;

/// <summary>Opens and closes the large map, and carries the truck to where the server lets it travel.</summary>
public sealed class UIMapController : Component
{
    /// <summary>
    /// The first is the duration of the camera's move to the player, the second is in canvas units.
    /// </summary>
    private const float FocusAtOpening = 0.1f, JournalWidth = 512;

    public UIMapMarkersManager? _UIMapMarkersManager;
    public MapMarkersManager? _mapMarkersManager;
    public UIMapSocketController? _uiMapSocketController;
    public UIMapWindow? _mapWindow;
    public UIMapMarkerWindowManager? _markerWindowManager;
    public MapRule? _mapRule;
    public MapGpsDrawer? GpsDrawer;
    public UIMapPatchesPanel? PatchesPanel;

    /// <summary>What was asked of the server, until it answers; the map may be closed by then.</summary>
    private readonly TravelRequest travelRequest = new();
    /// <summary>
    /// Null while no answer is awaited, so an answer that nobody asked for finds nothing to match.
    /// </summary>
    [NotScene] private WorldPointTemplate? travelTarget;
    private string travelTitle = "";

    public static UIMapController? instance { get; private set; }

    public void OpenPanelMap()
    {
        Open(0);
        _UIMapMarkersManager!.ShowMap();
        _mapWindow!.SetScaler(true);
        SetFocusOnPlayer(FocusAtOpening);
        TruckAnalytics.Instance.LogEvent("MAP_PAGE_VIEWED");
    }

    /// <summary>Behind the journal, with one delivery on it.</summary>
    public void OpenPanelMapJournal()
    {
        // The covered part is counted in halves of the canvas. With a width of 1920 it is 2 * 512
        // / 1920 = 0.53, and 0.53 * 1920 / 2 gives the 512 back, as KeepNameInView reckons it.
        // Below a width of 1024 it stops at 1, the whole left half.
        Open(MathF.Min(1, 2 * JournalWidth / _mapWindow!.Canvas!.Size.X));
        _UIMapMarkersManager!.ShowJournal();
        _mapWindow!.SetScaler(false);
        SetFocusOnPlayer(FocusAtOpening);
    }

    /// <summary>
    /// Closes the marker window too, which drops a pending opening and stops the search for a way.
    /// </summary>
    public void HidePanelMap()
    {
        _markerWindowManager!.Close();
        PatchesPanel!.Hide();
        _mapWindow!.Hide();
        _mapRule!.Close();
        TruckAnalytics.Instance.LogEvent("MAP_PAGE_CLOSED");
    }

    public void SetFocusOnPlayer() => SetFocusOnPlayer(1);

    /// <summary>
    /// On the road the truck's own marker tells where it is; in any other status the position kept
    /// in WorldInfo does.
    /// </summary>
    public void SetFocusOnPlayer(float duration) =>
        _mapRule!.SetFocusOnPosition(WorldInfo.Status.Value == PlayerStatus.ROAD ? _mapMarkersManager!.TruckMarker!.Transform.Position : WorldInfo.PlayerPosition, duration);

    public void SetFocusOnGarage() { if (WorldInfo.GetCurrentPatch() is { } world) _mapRule!.SetFocusOnPosition(world.GaragePosition, 1); }

    public void ZoomIn() => _mapRule!.ZoomBy(1.35f);
    /// <summary>
    /// The reciprocal of the step in, so the two factors cancel out.
    /// </summary>
    public void ZoomOut() => _mapRule!.ZoomBy(1 / 1.35f);

    /// <summary>Another world's map; the truck stays where it is.</summary>
    public void LoadPatch(int patchId) => _mapRule!.Init(patchId);

    public void PathesMenuSetActive(bool active) { if (active) PatchesPanel!.Show(); else PatchesPanel!.StartHide(); }

    public void OpenPatches() => PathesMenuSetActive(true);

    public void ToGarage()
    {
        HidePanelMap();
        UIHooks.Open(UIHooks.OpenGarage, "label.garage");
    }

    /// <summary>To where the player came from.</summary>
    public void CloseAtGame()
    {
        AudioSoundsController.Instance.PlayEngine();
        // LoadGame hides the map itself, so the lobby's way ends here and opens no game window.
        if (WorldInfo.Status.Value == PlayerStatus.LOBBY) { LoadGame(); return; }
        HidePanelMap();
        UIGameController.instance?.ShowGameWindow();
    }

    /// <summary>From the garage to where the truck is now, through a new load of its world.</summary>
    public void LoadGame()
    {
        // The failed condition and the navigation belong to the world being left, so both are
        // cleared before the scene loads. There must be a current patch, as its scene is read
        // without a check.
        QuestsData.QuestWithNotValidCondition = null;
        HidePanelMap();
        NavigationGrid.ClearNavigation();
        SceneLoader.instance.LoadScene(WorldInfo.GetCurrentPatch()!.PatchScene, LoadMode.Single, 1, true);
    }

    public void SendServerMessage(CM_Packet packet) => _uiMapSocketController!.SendServerMessage(packet);

    /// <summary>The server has not answered yet: whoever presses again, here or at another sign, would pay twice.</summary>
    public bool IsTravelAsked => travelRequest.IsWaiting;

    /// <summary>
    /// The target is kept before the packet goes out, because the answer carries just an id and a
    /// type to compare with it. Callers look at IsTravelAsked first; nothing is checked here.
    /// </summary>
    public void AskForTravel(WorldPointTemplate point, string title)
    {
        (travelTarget, travelTitle) = (point, title);
        travelRequest.Begin();
        SendServerMessage(new CM_TELEPORT(point.id, (int)point.GetType()));
    }

    /// <summary>The server agrees, and the price is paid: the curtain falls, and the truck is there, whether the map is still open or not.</summary>
    public void TeleportToPointStart(int id, int type)
    {
        // Id and type must both match: while id 7 of type 2 is awaited, an answer for id 7 of type
        // 3 changes nothing.
        if (travelTarget is not { } point || (point.id, (int)point.GetType()) != (id, type)) return;
        // Cleared before anything moves, so the same answer coming twice stops at the check above.
        travelTarget = null;
        travelRequest.Dispose();
        TruckAnalytics.Instance.LogEvent("MAP_POINT_TELEPORT", ("point", point.GetType().ToString()), ("point_id", point.id));
        // Off the road the world is loaded anew, and no curtain is needed here.
        if (WorldInfo.Status.Value != PlayerStatus.ROAD) { TeleportToPoint(point); return; }
        // The callback holds its own point, since travelTarget is already empty when the curtain
        // calls it.
        UIBlackout.instance.SetTeleportObscure(() => TeleportToPoint(point), travelTitle.Length == 0 ? "" : Localization.Join($"{Localization.GetText("teleport.arrival")} {travelTitle}"));
        // It is saved together with the price, before the curtain has fallen.
        WorldInfo.SavePlayerPosition(point.TruckPosition(), point.TruckRotation(), point.TruckRotation());
    }

    protected override void OnWake() => instance = this;

    protected override void OnStart()
    {
        _uiMapSocketController!.Init();
        _mapRule!.Init((int)WorldInfo.CurrentPatch);
        GpsDrawer!.Init();
        _markerWindowManager!.Initialize();
        HidePanelMap();
        // Comes last, when all that OpenPanelMap touches has been set up.
        UIHooks.OpenMap = OpenPanelMap;
    }

    protected override void OnDestroy()
    {
        travelRequest.Dispose();
        // A newer controller may have taken over instance and the hook by now; they are cleared
        // just by the one that still holds them.
        if (instance != this) return;
        instance = null;
        UIHooks.OpenMap = null;
    }

    private void TeleportToPoint(WorldPointTemplate point)
    {
        // The status is read again, as the curtain calls this later than the answer came. The
        // point is saved before LoadGame, so that the new load can start from it.
        if (WorldInfo.Status.Value != PlayerStatus.ROAD)
        {
            WorldInfo.SavePlayerPointPosition(point);
            LoadGame();
            return;
        }
        WorldEvents.Teleport(point.TruckPosition(), point.TruckRotation());
        if (_mapWindow!.IsShown) CloseAtGame();
        QuestEvent.StartPointExit(null);
    }

    private void Open(float covered)
    {
        // Set before the map opens, so that the focus which follows already reckons with the
        // covered part.
        _mapRule!.mapCamera!.CoveredLeft = covered;
        _mapWindow!.Show();
        _mapRule.Open();
    }
}

/// <summary>Hears whether the truck may travel.</summary>
public sealed class UIMapSocketController : BaseGameSocketController
{
    public UIMapController? _uiMapController;

    public override void AddStartListener() => _controllerGame!.PacketHandler.TELEPORT += PacketRecived;
    public override void RemoveStartListener() => _controllerGame!.PacketHandler.TELEPORT -= PacketRecived;
    public override void AddListener() { }
    public override void RemoveListener() { }

    /// <summary>
    /// Passes on every answer; whether it is the awaited one is decided by the controller.
    /// </summary>
    private void PacketRecived(SM_TELEPORT_DATA data) => _uiMapController!.TeleportToPointStart(data.WaypointId, data.WaypointType);
}

/// <summary>The window around the map.</summary>
public sealed class UIMapWindow : ManagedShowable
{
    public SceneObject? _scalerObject;
    public UIMapDescription? MapDescription;
    public UiLabel? _toCloseMapButtonText, _textTime, _textTemperature;
    public UiImage? _iconWeather;
    public Sprite? _spriteSunny, _spriteCloudy, _spriteRaining;
    public SceneObject? _patchesButton;
    public UIMissionCancelWindow? uiMissionCancelWindow;
    /// <summary>
    /// Holds one subscription at a time: a new one replaces the last, and null ends it.
    /// </summary>
    private readonly SerialDisposable covered = new();

    public void SetScaler(bool isSeen) => _scalerObject!.SetActive(isSeen);

    public override void BeforeShow()
    {
        base.BeforeShow();
        UpdateTexts();
        CheckPatchesButton();
        // Clock, temperature and weather are read once per showing. 7:05 is written 07:05, and
        // five degrees +5.
        _textTime!.Text = $"{GameTime.Hour:D2}:{GameTime.Minute:D2}";
        _textTemperature!.Text = $"{GameTime.Temperature:+0;-0}";
        _iconWeather!.Sprite = GameTime.Weather switch { WeatherType.Overcast => _spriteCloudy, WeatherType.Rainy => _spriteRaining, _ => _spriteSunny };
    }

    public override void BeforeHide()
    {
        base.BeforeHide();
        // The question about the delivery would otherwise stay behind without its map; hiding it
        // also drops its stored action.
        uiMissionCancelWindow?.Hide();
    }

    /// <summary>Other worlds are of use to those who have a garage there.</summary>
    public void CheckPatchesButton() => _patchesButton!.SetActive(PlayerGarage.GetAvailableGarageTemplates().Select(g => g.patch_id).Distinct().Count() > 1);

    protected override void OnWake() => Type = CurrentWindow.WindowType.MAP;

    protected override void OnEnable()
    {
        Localization.instance.UpdateLanguage.Add(UpdateTexts);
        // Gives the present value at once and then each change, so StepAside also runs on
        // enabling.
        covered.Disposable = Observable.EveryValueChanged(this, static _ => CurrentWindow.ActiveWindowType.Value == CurrentWindow.WindowType.MAP).Subscribe(StepAside);
    }

    protected override void OnDisable()
    {
        Localization.instance.UpdateLanguage.Remove(UpdateTexts);
        covered.Disposable = null;
    }

    /// <summary>Keys and worlds are there only while no other window lies over the map.</summary>
    private void StepAside(bool isOnTop)
    {
        // With the list of worlds open it is the list that steps aside, and the keys are left as
        // they are.
        if (UIMapController.instance?.PatchesPanel is { IsShown: true } worlds) worlds.Object.SetActive(isOnTop); else SetScaler(isOnTop);
    }

    private void UpdateTexts()
    {
        if (WorldInfo.GetCurrentPatch() is { } world) MapDescription!.SetPatch(world);
        _toCloseMapButtonText!.Text = Localization.GetText(WorldInfo.Status.Value == PlayerStatus.LOBBY ? "map.btn.close.on.lobby" : "map.btn.close.on.road", true);
    }
}

/// <summary>Pulls the map about.</summary>
public sealed class UIMapSwipe : Component
{
    private const float MoveSensetivity = 0.42f;

    public MapRule? MapRule;

    protected override void OnWake()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        // Sideways movement goes to X and vertical movement to Z, the map's ground plane: a drag
        // of 100 gives 42. While two fingers pinch, the drag is left out, so that zooming does not
        // also pull the map.
        pointer.Drag += e => { if (!MapRule!.IsPinching) MapRule.mapCamera!.OnSwipe(new System.Numerics.Vector3(e.Movement.X, 0, e.Movement.Y) * MoveSensetivity); };
    }
}
