/*
 * Connects widgets of the staff's panel to single actions elsewhere: build details, logs, ads,
 * steering, flying, visibility and roof lights. These controls are independent of one another and
 * mostly pass a call or a toggle's state on. UIMoveBtn holds the real logic: pointer events open
 * and close a press, OnFrame moves the button meanwhile, and a static table keeps its place
 * between disabling and enabling.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Garage;
using Haulvane.Game.UI;

namespace Haulvane.Game.Admin;

public sealed class UIAdminBuildInfo : Component
{
    public UiLabel? _textInfo;

    /// <summary>
    /// Built once on enabling, so a later turn of the screen shows only when the panel is switched
    /// on again. A square screen counts as landscape.
    /// </summary>
    protected override void OnEnable() => _textInfo!.Text =
        $"{LogCatcher.GetBuildInfo()}Screen:\nOrientation: {(Screen.Width >= Screen.Height ? "Landscape" : "Portrait")} \nsafeArea: (x:0, y:0, width:{Screen.Width}, height:{Screen.Height}) \n";
}

public sealed class UISendLog : Component
{
    public void SendLog() => LogCatcher.SendLog("admin_", false);
}

public sealed class UIAdminAds : Component
{
    public void ShowInterstitial() => AdsManager.Instance.ShowInterstitial(AdsPlacement.INTERSTITIONAL);
    public void ShowRewardedVideo() => AdsManager.Instance.ShowRewardedVideo(AdsPlacement.REWARD, result => Log.Temp($"ShowRewardedVideo result: {result}"));
}

/// <summary>From keys to the steering wheel and on.</summary>
public sealed class UIAdminChangeControll : Component
{
    public void ChangeControll() => UIGameController.instance?.ChangeControll();
}

public sealed class UIAdminSetActiveFlyMod : Component
{
    public UiToggle? _toggle;
    [Inject, NotScene] public FlyMod? _flyMod;

    public void OnValueChange() { if (_flyMod.Exists()) _flyMod.Enabled = _toggle!.IsOn; }

    /// <summary>
    /// Pushes the toggle's state to the mod at the start, so the two agree before anyone touches
    /// the toggle.
    /// </summary>
    protected override void OnStart() => OnValueChange();
}

/// <summary>Shows or hides anything.</summary>
public sealed class UIAdminSetActive : Component
{
    public SceneObject? _object;

    /// <summary>
    /// Flips the object's own flag and reads no toggle, so two calls bring it back to where it was.
    /// </summary>
    public void OnValueChange() => _object!.SetActive(!_object.ActiveSelf);
}

/// <summary>A key for the roof lights of the truck on display, which stands outside the panel while it is wanted.</summary>
public sealed class UIAdminSetActiveLight : Component
{
    public UiToggle? _toggle;
    public SceneObject? _button;
    [Inject, NotScene] public LobbyController? _lobbyController;

    public void OnValueChange() { if (_lobbyController.Exists()) _button!.SetActive(_toggle!.IsOn); }

    public void OnClick()
    {
        // If any link is missing, such as a vehicle for the open window, the click does nothing.
        if (_lobbyController?.lobbyView?.GetVehicleByWindow(CurrentWindow.ActiveWindowType.Value)?.vehicleQualityController?.CabineController()?.StylingObjects?.RoofLights() is not { } lights) return;
        if (lights.active) lights.TurnOff(); else lights.TurnOn();
    }
}

/// <summary>A button that can be pulled out of the way, and stays where it was left. A press that hardly moves is a click.</summary>
public sealed class UIMoveBtn : Component
{
    /// <summary>
    /// A share of the screen, as Pointer gives it, not pixels: on a screen 1920 wide it is about 19
    /// pixels sideways.
    /// </summary>
    private const float Still = 0.01f;
    /// <summary>
    /// Keyed by object name, so buttons that share a name share a place.
    /// </summary>
    private static readonly Dictionary<string, Vector2> _transformsPosition = [];

    /// <summary>Listeners that belong to the content.</summary>
    public Wiring Pressed = new();

    private Vector2 _startPosition;
    /// <summary>
    /// isPlaced says there is a place worth storing, pulled or restored; isPulled says the present
    /// press has gone beyond the threshold.
    /// </summary>
    private bool isPlaced, isPulled;

    static UIMoveBtn() => Services.OnReset(_transformsPosition.Clear);

    [field: NotScene] public bool IsMove { get; private set; }

    private static Vector2 Pointer => Input.MousePosition / new Vector2(Screen.Width, Screen.Height);

    public void OnStartMove() => (IsMove, isPulled, _startPosition) = (true, false, Pointer);

    /// <summary>
    /// Only the distance between press and release decides on a click, not the way between them.
    /// </summary>
    public void OnEndMove()
    {
        IsMove = false;
        if (Vector2.Distance(_startPosition, Pointer) < Still) Pressed.Raise();
    }

    protected override void OnWake()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Down += _ => OnStartMove();
        pointer.Up += _ => OnEndMove();
    }

    protected override void OnEnable()
    {
        if (!_transformsPosition.TryGetValue(Object.Name, out var place)) return;
        isPlaced = true;
        Get<UiRect>()!.Anchored = place;
    }

    // In every frame: a window that stops the world must not hold it.
    protected override void OnFrame()
    {
        // Once pulled, the button keeps following even when the pointer comes back near its start;
        // without isPulled it would stick there.
        if (!IsMove || !isPulled && Vector2.Distance(_startPosition, Pointer) < Still) return;
        isPlaced = isPulled = true;
        var (rect, canvas) = (Get<UiRect>()!, Object.GetUpwards<UiCanvas>()!);
        var at = Vector2.Clamp(Pointer, Vector2.Zero, Vector2.One) * canvas.Size;
        // Turns a point on the canvas into an offset from the anchor, with the button's centre
        // under the pointer. On a canvas 1000 wide, with anchor 0, pivot 0 and a button 100 wide,
        // a pointer at 0.5 gives 500 - 0 - 50 = 450, so it spans 450 to 550.
        rect.Anchored = at - canvas.Size * rect.AnchorMin - rect.Size * (new Vector2(0.5f) - rect.Pivot);
    }

    /// <summary>
    /// A button never pulled or restored isn't stored, and so keeps the place its layout gives it.
    /// </summary>
    protected override void OnDisable() { if (isPlaced) _transformsPosition[Object.Name] = Get<UiRect>()!.Anchored; }
}
