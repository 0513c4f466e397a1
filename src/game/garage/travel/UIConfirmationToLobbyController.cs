/*
 * Carries a journey to a garage from the request to the loading of its world. The controller hands
 * the garage to the window, which shows the price and waits for a click or, when no question is
 * wanted, sends the request at once. Nothing is loaded yet: the socket controller waits for the
 * server's packet and passes the garage it names to LoadLobby, which saves the player's
 * whereabouts and travels. Window.Init has to run before the window is shown or told to teleport,
 * since both read the garage it stores.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Map;
using Haulvane.Game.Net;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using Haulvane.Protocol;

namespace Haulvane.Game.Garage;

/// <summary>Takes the player to one of his garages, also in another world: asks, pays, and loads the garage's world anew.</summary>
public sealed class UIConfirmationToLobbyController : Component
{
    public UIConfirmationToLobbyWindow? _uiConfirmationToLobbyWindow;
    public GarageTeleportSocketController? _garageTeleportSocketController;

    [Inject, NotScene] public VehicleChanger? _vehicleChanger;

    public TravelRequest Request { get; } = new();

    public UIConfirmationToLobbyWindow Window => _uiConfirmationToLobbyWindow!;

    public void ShowConfirmationToLobby(GaragePointTemplate garage)
    {
        Window.Init(garage);
        Window.Show();
    }

    /// <summary>For the garage with the shortest way there.</summary>
    public void ShowConfirmationToLobbyNEAREST()
    {
        if (_vehicleChanger == null) return;
        // A truck that is missing or already destroyed has no position to start from, so the
        // world's player position is used.
        var truck = _vehicleChanger.CurrentVehicle.Value is { } driven && driven.Exists() ? driven.Transform.Position : WorldInfo.PlayerPosition;
        // The index that comes back counts in the order of Reachable(), so
        // NearestGarageWithConfirmation must take its garage from the same list.
        Navigator.FindShortestPathIndex(truck, Reachable().ConvertAll(g => g.PointPosition()), NearestGarageWithConfirmation);
    }

    /// <summary>The way was looked for meanwhile: world and garages may be others by now.</summary>
    public void NearestGarageWithConfirmation(int index)
    {
        // Had there been three garages and only one now, index 2 fails 2 < 1 and nothing opens.
        if (this.Exists() && Reachable() is var garages && index < garages.Count) ShowConfirmationToLobby(garages[index]);
    }

    /// <summary>Without asking.</summary>
    public void TeleportToLobby(GaragePointTemplate garage)
    {
        Window.Init(garage);
        Window.TeleportToLobby();
    }

    public void SendServerMessage(CM_Packet message) => _garageTeleportSocketController!.SendServerMessage(message);

    /// <summary>The travel is paid: it happens, whatever window is open by now.</summary>
    public void LoadLobby(GaragePointTemplate garage)
    {
        Request.Dispose();
        Objects.Find<MSLoader>()?.Stop();
        // Pose and positions are saved while the old world is still there; Travel comes last
        // because it leaves that world.
        WorldTravel.CachePose?.Invoke();
        WorldInfo.SaveTravelPosition();
        WorldInfo.SavePlayerGaragePosition(garage);
        if (Window.IsShown) Window.Hide();
        UIMapController.instance?.HidePanelMap();
        WorldTravel.Travel((PatcheType)garage.patch_id, true);
    }

    protected override void OnStart()
    {
        _garageTeleportSocketController!.Init();
        Window.Hide();
        UIHooks.TravelToGarage = Travel;
    }

    protected override void OnDestroy()
    {
        Request.Dispose();
        // Delegates are equal when object and method are, so a hook that another controller has
        // set in the meantime is left alone.
        if (UIHooks.TravelToGarage == Travel) UIHooks.TravelToGarage = null;
    }

    /// <summary>No road leads into another world: a garage there counts only when the player has none here.</summary>
    private static List<GaragePointTemplate> Reachable()
    {
        var owned = PlayerGarage.GetAvailableGarageTemplates();
        var here = owned.FindAll(g => g.patch_id == (int)WorldInfo.CurrentPatch);
        // With no garage here this is the first one owned, or an empty list when the player owns
        // none.
        return here.Count > 0 ? here : [.. owned.Take(1)];
    }

    private void Travel(GaragePointTemplate garage, bool asks) { if (asks) ShowConfirmationToLobby(garage); else TeleportToLobby(garage); }
}

/// <summary>Hears the server's consent as long as the world lives: the player has paid, even if he closed the window meanwhile.</summary>
public sealed class GarageTeleportSocketController : BaseGameSocketController
{
    public UIConfirmationToLobbyController? _uiConfirmationToLobbyController;

    public override void AddStartListener() => _controllerGame!.PacketHandler.TELEPORT_GARAGE += PacketRecived;
    public override void RemoveStartListener() => _controllerGame!.PacketHandler.TELEPORT_GARAGE -= PacketRecived;
    public override void AddListener() { }
    public override void RemoveListener() { }

    private void PacketRecived(SM_GARAGE_TELEPORT_DATA data)
    {
        if (GaragePointsTemplates.Instance.GetTemplate(data.GarageId) is { } garage) _uiConfirmationToLobbyController!.LoadLobby(garage);
        else Log.Error($"The server lets the player travel to garage {data.GarageId}, which no table knows.");
    }
}

/// <summary>Names the garage and what the way there costs.</summary>
public sealed class UIConfirmationToLobbyWindow : ManagedShowable
{
    public UIConfirmationToLobbyController? _uiConfirmationToLobbyController;
    public UiLabel? _infoText;
    public UIButtonCurrency? _uiButtonCurrency;
    [NotScene] private GaragePointTemplate? _targetGarage;

    public void Init(GaragePointTemplate garage) => (_targetGarage, Type, IsUseBlackout) = (garage, CurrentWindow.WindowType.CONFIRMATIONTOLOBBY, true);

    public override void BeforeShow()
    {
        base.BeforeShow();
        var price = PurchasePricePolicy.GarageTeleportPrice();
        _infoText!.Text = Localization.Format("confirmation.lobby", $"<color=#E99107FF>{Localization.GetText(_targetGarage!.title)}</color>");
        _uiButtonCurrency!.Set(price, Localization.GetText("map.btn.lobby", true));
        _uiButtonCurrency.SetActivate(Balance.CanBuy(price));
    }

    public void ClickToLobby()
    {
        // Asked again at the click: balance and price may have changed since BeforeShow set the
        // button.
        var price = PurchasePricePolicy.GarageTeleportPrice();
        if (Balance.CanBuy(price)) { TeleportToLobby(); return; }
        AudioSoundsController.Instance.PlayError();
        Hide();
        UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "garage_teleport");
    }

    public void TeleportToLobby()
    {
        // The balance is checked here too, because the way without asking does not pass
        // ClickToLobby. While a request is waiting a second call does nothing, so one journey is
        // not asked for twice.
        if (_uiConfirmationToLobbyController!.Request.IsWaiting || !Balance.CanBuy(PurchasePricePolicy.GarageTeleportPrice())) return;
        // Stands before the request, so that the server is not asked for a paid journey into a
        // world that is not built.
        if (!WorldTravel.IsBuilt((PatcheType)_targetGarage!.patch_id)) { TravelRequest.SayRefused(); return; }
        if (PurchasePricePolicy.GarageTeleportPrice().GetAmount() > 0) AudioSoundsController.Instance.PlayCoins();
        // Begun before the message goes out; LoadLobby ends it when the consent arrives, OnDestroy
        // when the controller goes first.
        _uiConfirmationToLobbyController.Request.Begin();
        _uiConfirmationToLobbyController.SendServerMessage(new CM_TELEPORT_GARAGE(_targetGarage.id));
        TruckAnalytics.Instance.TeleportToLobby();
    }

    public void Close() => Hide();
}
