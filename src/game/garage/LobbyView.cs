/*
 * Keeps separate vehicles for the home, styling, upgrade, shop and trailer screens, each standing
 * at its own point. The Create methods build a vehicle through the changers, place it and put it
 * on the UI layer, but they do not apply the present screen, so SetViewState has to follow them.
 * SetViewState picks one vehicle by window and switches the others off. The stored ids must match
 * the vehicles, because form, position and visibility are looked up from them.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Garage;

/// <summary>A truck or trailer to look at for each screen of the garage; only that of the present screen is seen.</summary>
public sealed class LobbyView : Component
{
    /// <summary>
    /// NoTrailer marks that none has been created yet; FirstTrailer is the id used when no purchase
    /// is stored.
    /// </summary>
    private const int NoTrailer = -100, FirstTrailer = 6;

    /// <summary>The garage's own pair: that of the road would replace the truck that drives.</summary>
    public VehicleChanger? _vehicleChanger;
    public TrailerChanger? _trailerChanger;
    public LobbyController? _lobbyController;
    public LobbyPoints? _lobbyPoints;

    /// <summary>
    /// The first id serves the home, styling and upgrade trucks together; the shop truck has its
    /// own.
    /// </summary>
    [NotScene] private int _currentTruckID, _currentShopTruckID, _currentTrailerID = NoTrailer;
    [NotScene] private WindowType _viewState = WindowType.LOBBY_MAIN;

    /// <summary>The truck of the home screen.</summary>
    public ReactiveProperty<VehicleController?> lobbyView { get; } = new(null);

    [field: NotScene] public VehicleController? stylingView { get; private set; }
    [field: NotScene] public VehicleController? upgradeView { get; private set; }
    [field: NotScene] public VehicleController? shopView { get; private set; }
    [field: NotScene] public VehicleController? trailerView { get; private set; }

    public int CurrentTrailerID => _currentTrailerID;

    /// <summary>The player's truck for home screen, styling and upgrades.</summary>
    public void CreateTruck(int id)
    {
        _currentTruckID = id;
        // Subscribers of lobbyView hear of the new truck here, while stylingView and upgradeView
        // still hold the old ones.
        lobbyView.Value = Replace(lobbyView.Value, "Lobby_Truck", WindowType.LOBBY_MAIN);
        stylingView = Replace(stylingView, "Styling_Truck", WindowType.STYLING);
        upgradeView = Replace(upgradeView, "Upgrade_Truck", WindowType.SHOP_UPGRADE);

        VehicleController Replace(VehicleController? old, string name, WindowType window)
        {
            if (old.Exists()) Objects.Destroy(old.Object);
            return MakeTruck(id, name, window);
        }
    }

    public void CreateTruckShop(int id)
    {
        if (shopView.Exists()) Objects.DestroyNow(shopView.Object);
        // Stored together with the new view, since SetViewState and RefreshPositions read the shop
        // truck's template through this id.
        _currentShopTruckID = id;
        shopView = MakeTruck(id, "Shop_Truck", WindowType.SHOP_TRUCK);
    }

    public void CreateTrailer(int id)
    {
        // Asking for the trailer that already stands there keeps it. If the changer gave nothing
        // for an id, the view is null, so the same id is tried again at the next call.
        if (trailerView.Exists() && _currentTrailerID == id) return;
        if (trailerView.Exists()) Objects.DestroyNow(trailerView.Object);
        _currentTrailerID = id;
        trailerView = _trailerChanger!.CreateVehicleView(id, Transform);
        if (trailerView == null) return;
        // Trailers have no form of their own, so they use the European point.
        Reposition(trailerView, WindowType.SHOP_TRAILER, TruckForm.EUROPEAN);
        SetUILayer(trailerView.Object);
    }

    /// <summary>The trailer that was bought last.</summary>
    public void CreateDefaultTrailer() => CreateTrailer(Preferences.GetInt("Last_Trailer_Bought") is > 0 and var last ? last : FirstTrailer);

    /// <summary>After the points have moved.</summary>
    public void RefreshPositions()
    {
        // One lookup is enough for the three trucks that share this id.
        var form = FormOf(_currentTruckID);
        Reposition(lobbyView.Value, WindowType.LOBBY_MAIN, form);
        Reposition(stylingView, WindowType.STYLING, form);
        Reposition(upgradeView, WindowType.SHOP_UPGRADE, form);
        Reposition(shopView, WindowType.SHOP_TRUCK, FormOf(_currentShopTruckID));
        Reposition(trailerView, WindowType.SHOP_TRAILER, TruckForm.EUROPEAN);
    }

    /// <summary>
    /// Applies the last screen again, for instance after a vehicle has been replaced.
    /// </summary>
    public void SetViewState() => SetViewState(_viewState);

    /// <summary>Shows the vehicle of that screen. A truck that no shop shows is not shown here either.</summary>
    public void SetViewState(WindowType window)
    {
        _viewState = window;
        // Null when the template is missing or not shown in the shop; every vehicle is then
        // switched off. The trailer needs its own case because GetVehicleByWindow knows only
        // trucks.
        var shown = window switch
        {
            WindowType.SHOP_TRAILER => trailerView,
            _ => truckTemplate(window == WindowType.SHOP_TRUCK ? _currentShopTruckID : _currentTruckID) is { show_in_shop: true } ? GetVehicleByWindow(window) : null,
        };
        // The others go off before the chosen one comes on, so two vehicles are not active
        // together.
        foreach (var view in (ReadOnlySpan<VehicleController?>)[lobbyView.Value, shopView, stylingView, upgradeView, trailerView])
            if (view != shown) EnableView(view, false);
        EnableView(shown, true);
    }

    /// <summary>
    /// Any window without a truck of its own falls back to the home truck.
    /// </summary>
    public VehicleController? GetVehicleByWindow(WindowType window) => window switch
    {
        WindowType.SHOP_TRUCK => shopView,
        WindowType.STYLING => stylingView,
        WindowType.SHOP_UPGRADE => upgradeView,
        _ => lobbyView.Value,
    };

    public TruckTemplate? CurrentTruckTemplateByWindow(WindowType window) => truckTemplate(window == WindowType.SHOP_TRUCK ? _currentShopTruckID : _currentTruckID);

    public TruckTemplate? truckTemplate(int id) => TruckTemplates.Instance.GetTruck(id);

    /// <summary>
    /// Without a vehicle this gives zero, which a caller cannot tell from a truck standing at the
    /// origin.
    /// </summary>
    public Vector3 GetTruckPositionByWindow(WindowType window) => GetVehicleByWindow(window) is { } view && view.Exists() ? view.Transform.Position : Vector3.Zero;

    public void SetVehicle(VehicleController vehicle, Vector3 position, Quaternion rotation) => vehicle.Transform.Pose = new Pose(position, rotation);

    public void SetUILayer(SceneObject obj) => TagsAndLayers.SetLayerRecursively(obj, Layers.UI);

    public void Reposition(VehicleController? view, WindowType window, TruckForm form)
    {
        // Skipping absent views lets RefreshPositions run before all vehicles have been made.
        if (!view.Exists()) return;
        var point = _lobbyPoints!.GetTruckPosition(window, form);
        SetVehicle(view, point.Position, point.Rotation);
    }

    public void EnableView(VehicleController? view, bool isActive)
    {
        // Works only on a change of state, so a vehicle that is already visible does not get its
        // styling again from here.
        if (!view.Exists() || view.Object.ActiveSelf == isActive) return;
        view.Object.SetActive(isActive);
        if (!isActive) return;
        // Styling is put on at the moment of showing, so what was chosen while the vehicle was
        // hidden appears now. The layer follows, to cover the object as the styling leaves it.
        view.vehicleQualityController?.StylingInstal(PlayerStyling.GetActiveTuckStyling(_currentTruckID));
        SetUILayer(view.Object);
    }

    private TruckForm FormOf(int truck) => truckTemplate(truck)?.form ?? TruckForm.EUROPEAN;

    /// <summary>
    /// The form comes from the id passed in, not from the stored one, so this serves both the
    /// player's truck and the shop's.
    /// </summary>
    private VehicleController MakeTruck(int id, string name, WindowType window)
    {
        var truck = _vehicleChanger!.CreateVehicleView(id, Transform);
        truck.Object.Name = name;
        Reposition(truck, window, FormOf(id));
        SetUILayer(truck.Object);
        return truck;
    }
}
