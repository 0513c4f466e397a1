/*
 * Watches five managers, each of which tells at which place of its kind the truck stands, and
 * reduces them to one CurrentPoint and one button. PointChanged picks the place on every change,
 * and ButtonEnterPointPressed opens what belongs to it or crosses into another world. When a
 * window other than the road becomes active, WindowChanged parks the current places on stacks,
 * which empties the managers' properties and so hides the button; back on the road it restores
 * them. The socket controller at the end waits for a bought garage and reports it through
 * BuyGarage.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Progression;
using Haulvane.Game.Traffic;
using Haulvane.Game.UI;
using Haulvane.Protocol;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Quests;

/// <summary>What the truck can get where it stands: fuel, a rest, repairs, a licence, a garage, or the way into another world.</summary>
public sealed class UIWorldPointController : Component
{
    public enum PointType { none = -1, recovery = 0, garage = 1, license = 2, customs = 3 }

    public UIWorldPointSocketController? _uiWorldPointSocketController;
    public UIWorldPointEnterButton? _enterPointButton;
    public UIWorldPointWindow? _uiWorldPointWindow;
    /// <summary>
    /// Two windows of one class, both opened through OpenRecoveryGas; what each sells is decided by
    /// its own Offers.
    /// </summary>
    public UIRecoveryWindow? _uiRecoveryWindow, _truckStopWindow;
    public UIGaragePointBuyWindow? _uiGaragePointBuyWindow;
    public UIWorldPointBlockWindow? UIBlockWindow;

    [Inject, NotScene] public RecoveryPointsManager _recoveryPointsManager = null!;
    [Inject, NotScene] public LicensePointsManager _licensePointsManager = null!;
    [Inject, NotScene] public CustomsPointsManager _customsPointsManager = null!;
    [Inject, NotScene] public GaragePointsManager _garagePointsManager = null!;
    [Inject, NotScene] public MultiRecoveryPointsManager _multiRecoveryPointsManager = null!;

    /// <summary>Where the truck stood when another window covered the road.</summary>
    private readonly Stack<WorldPoint<RecoveryPointTemplate>> _prevPointRecovery = [];
    private readonly Stack<WorldPoint<GaragePointTemplate>> _prevPointGarage = [];
    private readonly Stack<WorldPoint<LicensePointTemplate>> _prevPointLicense = [];
    private readonly Stack<WorldPoint<CustomsPointTemplate>> _prevPointCustoms = [];
    private readonly Stack<WorldPoint<MultiResourceRestoreTemplate>> _prevPointMulti = [];

    static UIWorldPointController() => Services.OnReset(() => Instance = null);

    public static UIWorldPointController? Instance { get; private set; }

    public PointType CurrentPoint { get; private set; } = PointType.none;

    public BaseGameSocketController SocketController => _uiWorldPointSocketController!;

    public void SendServerMessage(CM_Packet message) => _uiWorldPointSocketController!.SendServerMessage(message);

    public void ButtonEnterPointPressed()
    {
        AudioSoundsController.Instance.PlayClick1("worldPoint");
        switch (CurrentPoint)
        {
            case PointType.customs when _customsPointsManager.CurrentWorldPoint.Value is { } post: Cross(post.PointTemplate); break;
            case PointType.license: UIHooks.Open(UIHooks.OpenLicenses, "licenses.title"); break;
            // CurrentPoint is recovery both for a single station and for a truck stop. This
            // guarded case takes the station; only without one does the press reach the truck
            // stop's window below.
            case PointType.recovery when _recoveryPointsManager.CurrentWorldPoint.Value is { } station: _uiWorldPointWindow!.OpenMenu(station.PointTemplate); break;
            case PointType.recovery: _truckStopWindow!.OpenRecoveryGas(); break;
            case PointType.garage when _garagePointsManager.CurrentWorldPoint.Value is { } garage: _uiGaragePointBuyWindow!.OpenMenu(garage.PointTemplate); break;
        }
    }

    /// <summary>Into the world of that post; the server's word is not waited for.</summary>
    public static void CustomsTeleport(CustomsPointTemplate customs)
    {
        // The argument is the post on the far side, as Cross hands over the linked one, so its
        // patch_id names the world to go to.
        SocketControllerGame.Get.Send(new CM_PATCH_CHANGE(customs.patch_id));
        WorldTravel.CachePose?.Invoke();
        WorldInfo.SaveTravelPosition();
        // Stored at once: whoever quits on the way must not stand at the old place in the new world.
        WorldInfo.SavePlayerPointPosition(customs);
        NavigationGrid.ClearNavigation();
        // The scene is taken from the world that is current by now, not from the argument, so this
        // has to stay behind the steps above.
        SceneLoader.instance.LoadScene(WorldInfo.GetCurrentPatch()!.PatchScene, LoadMode.Single, 1, true);
    }

    public void ButtonBackPressed()
    {
        AudioSoundsController.Instance.PlayClick1("worldpoint. close");
        _uiWorldPointWindow!.CloseMenu();
        foreach (var window in new[] { _uiRecoveryWindow!, _truckStopWindow! }) if (window.IsShown) window.CloseMenu();
    }

    public void BuyGarage() => _uiGaragePointBuyWindow!.ShowBoughtWindow();

    /// <summary>Fuel for the truck wherever it stands.</summary>
    public void OpenRecoveryGas() => _uiRecoveryWindow!.OpenRecoveryGas();

    protected override void OnStart()
    {
        Instance = this;
        // The panel gets a question to ask, not a snapshot: each call reads the CurrentPoint of
        // that moment.
        PanelMissionTakeEnd.IsAtWorldPoint = () => CurrentPoint != PointType.none;
        _uiWorldPointSocketController!.Init();
        _enterPointButton!.Hide();
        _uiWorldPointWindow!.Init();
        _uiWorldPointWindow.Hide();
        _uiGaragePointBuyWindow!.Init();
        _uiGaragePointBuyWindow.Hide();
        foreach (var window in new[] { _uiRecoveryWindow!, _truckStopWindow! })
        {
            window.Init();
            window.Hide();
        }
        // An R3 reactive property hands its present value to a new subscriber at once, so
        // PointChanged already runs during these lines. The button and the windows must therefore
        // be set up before them.
        _recoveryPointsManager.CurrentWorldPoint.Subscribe(_ => PointChanged()).AddTo(this);
        _licensePointsManager.CurrentWorldPoint.Subscribe(_ => PointChanged()).AddTo(this);
        _customsPointsManager.CurrentWorldPoint.Subscribe(_ => PointChanged()).AddTo(this);
        _garagePointsManager.CurrentWorldPoint.Subscribe(_ => PointChanged()).AddTo(this);
        _multiRecoveryPointsManager.CurrentWorldPoint.Subscribe(_ => PointChanged()).AddTo(this);
        Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value).Subscribe(WindowChanged).AddTo(this);
    }

    protected override void OnDestroy()
    {
        // Another controller may have taken over Instance and the panel's question in the
        // meantime; the older one must then leave both alone.
        if (Instance != this) return;
        Instance = null;
        PanelMissionTakeEnd.IsAtWorldPoint = () => false;
    }

    /// <summary>One place may lie within another: leaving the one brings back the key of the other. A garage of the player's own has none.</summary>
    private void PointChanged()
    {
        var (station, office, post) = (_recoveryPointsManager.CurrentWorldPoint.Value, _licensePointsManager.CurrentWorldPoint.Value, _customsPointsManager.CurrentWorldPoint.Value);
        var garage = _garagePointsManager.CurrentWorldPoint.Value is { } place && !PlayerGarage.HasGarage(place.PointTemplate) ? place : null;
        // The first match wins: station, licence office, customs post, garage for sale, truck
        // stop. A truck at a fuel station within a truck stop is offered the station, and the
        // truck stop once it leaves the station.
        CurrentPoint = station != null ? PointType.recovery : office != null ? PointType.license : post != null ? PointType.customs : garage != null ? PointType.garage
            : _multiRecoveryPointsManager.CurrentWorldPoint.Value != null ? PointType.recovery : PointType.none;
        switch (CurrentPoint)
        {
            case PointType.recovery when station == null: _enterPointButton!.EnterPointListener(_multiRecoveryPointsManager.CurrentWorldPoint.Value); break;
            case PointType.recovery: _enterPointButton!.EnterPointListener(station); break;
            case PointType.license: _enterPointButton!.EnterPointListener(office); break;
            case PointType.customs: _enterPointButton!.EnterPointListener(post); break;
            // Reached for none as well; garage is null then, and the button hides itself.
            default: _enterPointButton!.EnterPointListener(garage); break;
        }
        // The notice about a closed world belongs to a customs post, so it goes as soon as no post
        // is current.
        if (post == null) UIBlockWindow!.Hide();
    }

    private void WindowChanged(WindowType type)
    {
        Park(type, _recoveryPointsManager.CurrentWorldPoint, _prevPointRecovery);
        Park(type, _licensePointsManager.CurrentWorldPoint, _prevPointLicense);
        Park(type, _customsPointsManager.CurrentWorldPoint, _prevPointCustoms);
        Park(type, _garagePointsManager.CurrentWorldPoint, _prevPointGarage);
        Park(type, _multiRecoveryPointsManager.CurrentWorldPoint, _prevPointMulti);
    }

    /// <summary>The world may have gone on behind the window: a place that the truck has left does not come back.</summary>
    private static void Park<T>(WindowType type, ReactiveProperty<WorldPoint<T>?> current, Stack<WorldPoint<T>> parked) where T : WorldPointTemplate
    {
        if (type != WindowType.ROAD)
        {
            // A change from one window to another mostly ends here, since the value was emptied by
            // the first. Only a place entered behind the window is parked on top.
            if (current.Value is not { } point) return;
            parked.Push(point);
            // This makes PointChanged run, which takes the button away while the window is open.
            current.Value = null;
            return;
        }
        // The stack is emptied in any case, so nothing old waits for the next return. The place
        // parked last comes first: if A was parked, and B was entered behind the window and parked
        // too, B comes back when the truck still stands there, and A is dropped. A place that is
        // already current is not replaced.
        while (parked.TryPop(out var point))
            if (current.Value == null && point.Exists() && point.HasTruck) current.Value = point;
    }

    private void Cross(CustomsPointTemplate post)
    {
        // linked_custom_id leads to the post on the other side, and the patch_id of that one to
        // its world. If either is not found, the press has no effect beyond its click.
        if (CustomsPointsTemplates.Instance.GetTemplate(post.linked_custom_id) is not { } linked || PatchTemplates.Instance.GetPatch(linked.patch_id) is not { } world) return;
        // The order decides what the player is told: a world that the campaign still locks shows
        // its requirement, even if it is not built either. Missing packets are looked for last,
        // and the crossing is then handed to the download as its callback.
        if (!RegionCampaign.IsUnlocked(world.title)) UIBlockWindow!.Show(world.PatchName, RegionCampaign.Requirement(world.title));
        else if (!WorldTravel.IsBuilt(world.title)) UIBlockWindow!.Show(world.PatchName, Localization.GetText("customs.closed"));
        else if (world.dlc_ids.Length > 0 && !AssetManager.Instance.ExistsPackets(world.dlc_ids)) UIDownloadDLCController.Instance.ShowDownload(world.dlc_ids, () => CustomsTeleport(linked));
        else CustomsTeleport(linked);
    }
}

/// <summary>Hears of a garage as long as its purchase is awaited.</summary>
public sealed class UIWorldPointSocketController : BaseGameSocketController
{
    public UIWorldPointController? _uiWorldPointController;
    /// <summary>
    /// Keeps the handler attached once at most. Without it, a second AddListener would make one
    /// packet open the window for the bought garage twice.
    /// </summary>
    private bool isListening;

    public override void AddStartListener() { }
    public override void RemoveStartListener() { }

    public override void AddListener()
    {
        if (!isListening) _controllerGame!.PacketHandler.GARAGE_ADD += PacketRecived;
        isListening = true;
    }

    public override void RemoveListener()
    {
        if (isListening) _controllerGame!.PacketHandler.GARAGE_ADD -= PacketRecived;
        isListening = false;
    }

    private void PacketRecived(SM_GARAGE_ADD_DATA data)
    {
        // One packet ends the wait: later ones are ignored until AddListener is called again.
        RemoveListener();
        _uiWorldPointController!.BuyGarage();
    }
}
