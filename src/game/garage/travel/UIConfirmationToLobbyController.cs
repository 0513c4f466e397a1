using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Map;
using Haulvane.Game.Net;
using Haulvane.Game.UI;
using Haulvane.Game.World;
using Haulvane.Protocol;
using R3;
using MessageId = Haulvane.Protocol.SM_SYSTEM_MESSAGE_DATA.Types.MessageId;

namespace Haulvane.Game.Garage;

/// <summary>Takes the player to one of his garages, also in another world: asks, pays, and loads the garage's world anew.</summary>
public sealed class UIConfirmationToLobbyController : Component
{
    /// <summary>Seconds after which an unanswered request counts as refused.</summary>
    private const float Patience = 5;

    public UIConfirmationToLobbyWindow? _uiConfirmationToLobbyWindow;
    public GarageTeleportSocketController? _garageTeleportSocketController;

    private readonly SerialDisposable asked = new();

    public UIConfirmationToLobbyWindow Window => _uiConfirmationToLobbyWindow!;

    /// <summary>The server has not answered yet: a second request would pay twice.</summary>
    public bool IsAsked => asked.Disposable != null;

    public void ShowConfirmationToLobby(GaragePointTemplate garage)
    {
        Window.Init(garage);
        Window.Show();
    }

    /// <summary>Without asking.</summary>
    public void TeleportToLobby(GaragePointTemplate garage)
    {
        Window.Init(garage);
        Window.TeleportToLobby();
    }

    public void Ask(GaragePointTemplate garage)
    {
        _garageTeleportSocketController!.AddListener();
        asked.Disposable = Clocks.Unscaled.After(Patience, Refuse);
        SendServerMessage(new CM_TELEPORT_GARAGE(garage.id));
    }

    public void SendServerMessage(CM_Packet message) => _garageTeleportSocketController!.SendServerMessage(message);

    /// <summary>No travel comes of the request; the player may try again.</summary>
    public void Refuse()
    {
        EndAsking();
        AudioSoundsController.Instance.PlayError();
        UISystemMessage.instance.ShowText(Localization.GetText("travel.refused"));
    }

    /// <summary>The travel is paid: it happens, whatever window is open by now.</summary>
    public void LoadLobby(GaragePointTemplate garage)
    {
        EndAsking();
        Objects.Find<MSLoader>()?.Stop();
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
        asked.Dispose();
        if (UIHooks.TravelToGarage == Travel) UIHooks.TravelToGarage = null;
    }

    private void EndAsking()
    {
        asked.Disposable = null;
        _garageTeleportSocketController!.RemoveListener();
    }

    private void Travel(GaragePointTemplate garage, bool asks) { if (asks) ShowConfirmationToLobby(garage); else TeleportToLobby(garage); }
}

/// <summary>Hears the server's consent as long as the world lives: the player has paid, even if he closed the window meanwhile.</summary>
public sealed class GarageTeleportSocketController : BaseGameSocketController
{
    public UIConfirmationToLobbyController? _uiConfirmationToLobbyController;

    public override void AddStartListener() => _controllerGame!.PacketHandler.TELEPORT_GARAGE += PacketRecived;
    public override void RemoveStartListener() => _controllerGame!.PacketHandler.TELEPORT_GARAGE -= PacketRecived;

    /// <summary>While a request waits for its answer.</summary>
    public override void AddListener() => _controllerGame!.PacketHandler.SYSTEM_MESSAGE += PacketRecived;
    public override void RemoveListener() => _controllerGame!.PacketHandler.SYSTEM_MESSAGE -= PacketRecived;

    private void PacketRecived(SM_SYSTEM_MESSAGE_DATA data)
    {
        if (data.MessageId is MessageId.ConditionFailed or MessageId.NotEnoughMoney or MessageId.WrongRequest) _uiConfirmationToLobbyController!.Refuse();
    }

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
        var price = PurchasePricePolicy.GarageTeleportPrice();
        if (Balance.CanBuy(price)) { TeleportToLobby(); return; }
        AudioSoundsController.Instance.PlayError();
        Hide();
        UIHooks.ShowInsufficientFunds?.Invoke(Balance.CurrencyType(price), "garage_teleport");
    }

    public void TeleportToLobby()
    {
        if (_uiConfirmationToLobbyController!.IsAsked || !Balance.CanBuy(PurchasePricePolicy.GarageTeleportPrice())) return;
        if (!WorldTravel.IsBuilt((PatcheType)_targetGarage!.patch_id)) { _uiConfirmationToLobbyController.Refuse(); return; }
        if (PurchasePricePolicy.GarageTeleportPrice().GetAmount() > 0) AudioSoundsController.Instance.PlayCoins();
        _uiConfirmationToLobbyController.Ask(_targetGarage);
        TruckAnalytics.Instance.TeleportToLobby();
    }

    public void Close() => Hide();
}
