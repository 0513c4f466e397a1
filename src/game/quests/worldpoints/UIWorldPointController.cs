using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Emulator;
using Haulvane.Game.Net;
using Haulvane.Game.Traffic;
using Haulvane.Game.UI;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Quests;

/// <summary>What the truck can get where it stands: fuel, a rest, repairs, a licence, or the way into another world.</summary>
public sealed class UIWorldPointController : Component
{
    public enum PointType { none = -1, recovery = 0, garage = 1, license = 2, customs = 3 }

    public UIWorldPointEnterButton? _enterPointButton;
    public UIWorldPointWindow? _uiWorldPointWindow;
    public UIWorldPointBlockWindow? UIBlockWindow;

    [Inject, NotScene] public RecoveryPointsManager _recoveryPointsManager = null!;
    [Inject, NotScene] public LicensePointsManager _licensePointsManager = null!;
    [Inject, NotScene] public CustomsPointsManager _customsPointsManager = null!;

    /// <summary>Where the truck stands, for as long as another window covers the road.</summary>
    private readonly Stack<WorldPoint<RecoveryPointTemplate>> _prevPointRecovery = [];
    private readonly Stack<WorldPoint<LicensePointTemplate>> _prevPointLicense = [];
    private readonly Stack<WorldPoint<CustomsPointTemplate>> _prevPointCustoms = [];

    static UIWorldPointController() => Services.OnReset(() => Instance = null);

    public static UIWorldPointController? Instance { get; private set; }

    public PointType CurrentPoint { get; private set; } = PointType.none;

    public void ButtonEnterPointPressed()
    {
        AudioSoundsController.Instance.PlayClick1("worldPoint");
        switch (CurrentPoint)
        {
            case PointType.customs when _customsPointsManager.CurrentWorldPoint.Value is { } post: Cross(post.PointTemplate); break;
            case PointType.license: UIHooks.Open(UIHooks.OpenLicenses, "licenses.title"); break;
            case PointType.recovery when _recoveryPointsManager.CurrentWorldPoint.Value is { } station: _uiWorldPointWindow!.OpenMenu(station.PointTemplate); break;
        }
    }

    /// <summary>Into the world of that post; the server's word is not waited for.</summary>
    public static void CustomsTeleport(CustomsPointTemplate customs)
    {
        SocketControllerGame.Get.Send(new CM_PATCH_CHANGE(customs.patch_id));
        WorldInfo.CurrentPatch = (PatcheType)customs.patch_id;
        (WorldInfo.PlayerPosition, WorldInfo.PlayerRotation) = (customs.TruckPosition(), customs.TruckRotation());
        NavigationGrid.ClearNavigation();
        SceneLoader.instance.LoadScene(WorldInfo.GetCurrentPatch()!.PatchScene, LoadMode.Single, 1, true);
    }

    public void ButtonBackPressed()
    {
        AudioSoundsController.Instance.PlayClick1("worldpoint. close");
        _uiWorldPointWindow!.CloseMenu();
    }

    protected override void OnStart()
    {
        Instance = this;
        PanelMissionTakeEnd.IsAtWorldPoint = () => CurrentPoint != PointType.none;
        _enterPointButton!.Hide();
        _uiWorldPointWindow!.Init();
        _uiWorldPointWindow.Hide();
        _recoveryPointsManager.CurrentWorldPoint.Subscribe(p => { Set(p, PointType.recovery); _enterPointButton.EnterPointListener(p); }).AddTo(this);
        _licensePointsManager.CurrentWorldPoint.Subscribe(p => { Set(p, PointType.license); _enterPointButton.EnterPointListener(p); }).AddTo(this);
        _customsPointsManager.CurrentWorldPoint.Subscribe(p => { Set(p, PointType.customs); _enterPointButton.EnterPointListener(p); }).AddTo(this);
        Observable.EveryValueChanged(this, static _ => ActiveWindowType.Value).Subscribe(WindowChanged).AddTo(this);
    }

    protected override void OnDestroy()
    {
        if (Instance != this) return;
        Instance = null;
        PanelMissionTakeEnd.IsAtWorldPoint = () => false;
    }

    private void Set(Component? point, PointType type) => CurrentPoint = point != null ? type : PointType.none;

    private void WindowChanged(WindowType type)
    {
        Park(type, _recoveryPointsManager.CurrentWorldPoint, _prevPointRecovery);
        Park(type, _licensePointsManager.CurrentWorldPoint, _prevPointLicense);
        Park(type, _customsPointsManager.CurrentWorldPoint, _prevPointCustoms);
    }

    private static void Park<T>(WindowType type, ReactiveProperty<WorldPoint<T>?> current, Stack<WorldPoint<T>> parked) where T : WorldPointTemplate
    {
        if (type == WindowType.ROAD)
        {
            if (parked.TryPop(out var point)) current.Value = point;
        }
        else if (current.Value is { } point)
        {
            parked.Push(point);
            current.Value = null;
        }
    }

    private void Cross(CustomsPointTemplate post)
    {
        if (CustomsPointsTemplates.Instance.GetTemplate(post.linked_custom_id) is not { } linked || PatchTemplates.Instance.GetPatch(linked.patch_id) is not { } world) return;
        if (RegionCampaign.IsUnlocked(world.title)) CustomsTeleport(linked); else UIBlockWindow!.Show(world.PatchName, RegionCampaign.Requirement(world.title));
    }
}
