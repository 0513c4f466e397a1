using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Quests;
using Haulvane.Game.Truck;
using Haulvane.Game.UI;
using R3;

namespace Haulvane.Game.Map;

/// <summary>The frame of the small map. It leads to the large one, and opens below while the status of a delivery hangs there.</summary>
public sealed class UIPanelMiniMap : Component
{
    /// <summary>Two pixels for each unit of the screen.</summary>
    private const int PictureWidth = 492, PictureHeight = 358;
    private const int RefreshFrames = 4;
    private const float Border = 5;

    public UiImage? Frame;
    public Sprite? NoDistMask, DistMask;

    /// <summary>Hangs below; the frame opens towards it as far as it is seen.</summary>
    public UiImage? Status;
    public SceneObject? MiniMapObject;

    /// <summary>Where the map is seen, and what looks at it.</summary>
    public UiImage? Picture;
    public Camera? MapCamera;

    [Inject, NotScene] public QuestNavigation QuestNavigation = null!;
    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;
    private readonly SerialDisposable salon = new();

    public void SetDistance(int distance) => SetDistanceActive(distance > 0);

    public void SetDistanceActive(bool active)
    {
        var opened = active && Status is { Object.Active: true } ? Status.Color.A : 0;
        Frame!.Sprite = opened > 0.5f ? DistMask : NoDistMask;
        var picture = Picture!.Rect;
        picture.OffsetMin = picture.OffsetMin with { Y = Border * (1 - opened) };
    }

    public void ClickOnMiniMap()
    {
        AudioSoundsController.Instance.PlayClick1("open mini map");
        UIHooks.Open(UIHooks.OpenMap, "label.map");
    }

    protected override void OnStart()
    {
        var picture = new RenderTexture(PictureWidth, PictureHeight) { Name = "Minimap" };
        (MapCamera!.Target, Picture!.Sprite) = (picture, Sprite.From(picture));
        Observable.IntervalFrame(RefreshFrames).Subscribe(_ => SetDistance(QuestNavigation.DistanceToTarget)).AddTo(this);
        Observable.EveryValueChanged(this, static _ => CurrentWindow.ActiveWindowType.Value).Subscribe(type => MiniMapObject!.SetActive(type == CurrentWindow.WindowType.ROAD)).AddTo(this);
        _vehicleChanger.CurrentVehicle.Subscribe(TakeTruck).AddTo(this);
    }

    protected override void OnDestroy() => salon.Dispose();

    private void TakeTruck(VehicleController? truck)
    {
        if (truck?.VehicleSalon is not { } cabin) { salon.Disposable = null; return; }
        cabin.NavigatorPressed += ClickOnMiniMap;
        salon.Disposable = Disposable.Create(() => cabin.NavigatorPressed -= ClickOnMiniMap);
    }
}
