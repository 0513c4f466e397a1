using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Net;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Progression;

/// <summary>Opens the supplies: when a gauge is pressed, and by itself when something has run out.</summary>
public sealed class UIInventoryController : Component
{
    /// <summary>Seconds that a truck with something used up stands on the road with no help in sight.</summary>
    private const float Patience = 2;

    public UIInventoryWindow? _uiInventoryWindow;
    public UIInventorySocketController? UIInventorySocketController;
    private float helpless;

    public UIInventorySocketController? SocketController => UIInventorySocketController;

    public void ShowInventory(int resourceID)
    {
        if (!_uiInventoryWindow!.IsReady) return;
        if (!_uiInventoryWindow.IsShown) _uiInventoryWindow.Show();
        _uiInventoryWindow.SetCurrentResource(resourceID);
    }

    public void SendServerMessage(CM_Packet message) => UIInventorySocketController!.SendServerMessage(message);

    /// <summary>Behind a curtain the truck gets to the place that the window has chosen. It lifts once there is ground under the truck.</summary>
    public void StartTeleportToSTO()
    {
        _uiInventoryWindow!.Hide();
        var place = Localization.GetText(_uiInventoryWindow.CurrentTeleportPoint?.marker_title);
        UIBlackout.instance.SetTeleportObscure(TeleportToPoint, place.Length == 0 ? "" : Localization.Join($"{Localization.GetText("teleport.arrival")} {place}"));
    }

    public void TeleportToPoint()
    {
        if (_uiInventoryWindow!.CurrentTeleportPoint is { } point) WorldEvents.Teleport(point.TruckPosition(), point.TruckRotation());
        UIBlackout.instance.SetActive(false);
    }

    protected override void OnWake() => UIInventorySocketController!.Init();

    protected override void OnStart()
    {
        PlayerResourceData.ResourcesCreated += ResourcesCreated;
        UIHooks.ShowInventory = ShowInventory;
        _uiInventoryWindow!.Hide();
        if (PlayerResourceData.FuelResource != null) ResourcesCreated();
    }

    /// <summary>The news that something ran out can come while nobody may see it: in the garage, during loading, below another window.</summary>
    protected override void OnFrame()
    {
        var isHelpless = PlayerResourceData.PlayerResources is { AreResourcesOver.Value: true } && ActiveWindowType.Value == WindowType.ROAD && !CanvasLoading.IsVisible && !GameHooks.IsGarageActive();
        helpless = isHelpless ? helpless + Time.UnscaledDelta : 0;
        if (helpless > Patience) ShowWithLowestResource(PlayerResourceData.LowestResourceID);
    }

    protected override void OnDestroy()
    {
        PlayerResourceData.ResourcesCreated -= ResourcesCreated;
        PlayerResourceData.ResourcesEnded -= ShowWithLowestResource;
        if (UIHooks.ShowInventory == ShowInventory) UIHooks.ShowInventory = null;
    }

    /// <summary>Each new truck brings resources of its own.</summary>
    private void ResourcesCreated()
    {
        _uiInventoryWindow!.Init();
        PlayerResourceData.ResourcesEnded -= ShowWithLowestResource;
        PlayerResourceData.ResourcesEnded += ShowWithLowestResource;
    }

    /// <summary>Not while a world loads: it would stand still, and never be ready.</summary>
    private void ShowWithLowestResource(int lowestID) { if (!CanvasLoading.IsVisible) _uiInventoryWindow!.ShowWithLowestResource(lowestID); }
}

/// <summary>Only sends: the mirror's events tell what happens to the items.</summary>
public sealed class UIInventorySocketController : BaseGameSocketController
{
    public override void AddStartListener() { }
    public override void RemoveStartListener() { }
    public override void AddListener() { }
    public override void RemoveListener() { }
}

public sealed class UIInventoryInstaller : Installer
{
    public UIInventoryController? _controller;

    public override void InstallBindings() => Container.Bind(_controller);
}
