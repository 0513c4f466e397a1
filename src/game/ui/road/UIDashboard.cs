/*
 * Drives the instruments from the current truck. While enabled, a timer on scaled time refreshes
 * figures, unit and needle every tenth of a second, and the fixed step fills the arc of
 * revolutions. Clicks on the headlight key step a state that UpdateHeadlight writes to both keys
 * and to the truck; another truck resets it. The truck is looked up anew at each use through
 * Truck, and without one the instruments keep their last reading.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.UI;

/// <summary>Speed and revolutions of the truck, and the switches beside them. Only the one for the headlights does something.</summary>
public sealed class UIDashboard : Component
{
    /// <summary>
    /// Ready strings, so that a refresh ten times a second makes no new ones.
    /// </summary>
    private static readonly string[] figures = ["0", "1", "2", "3", "4", "5", "6", "7", "8", "9"];

    public UiButton? _ccImage, _wipersImage;

    /// <summary>On the instruments, and in the driver's view.</summary>
    public UiButton? _headlightImage, _headlightImageFirstPerson;
    public Sprite? _headlightDefault, _headlightActive;

    /// <summary>Hundreds, tens, units.</summary>
    public UiLabel? _speedText1, _speedText2, _speedText3;
    public UiLabel? _scaleText;
    public Rgba _speedActiveColor = new(0.81f, 0.8f, 0.8f), _speedInactiveColor = new(0.31f, 0.31f, 0.3f);

    /// <summary>The needle.</summary>
    public SceneObject? _speedTransform;
    public UiImage? _rpmImage;
    /// <summary>
    /// Degrees that the needle gains on top of the speed by the time it reaches _maxSpeed; see
    /// TurnNeedle.
    /// </summary>
    public float _speedCoefficent = 25;
    public int _maxSpeed = 220;
    public float _startRpmCoefficent = 0.024f, _maxRpmCoefficent = 0.825f;
    public Rgba _normalColor = Rgba.White.Fade(0.5f), _activeColor = Rgba.White;

    [Inject, NotScene] public VehicleChanger _vehicleChanger = null!;
    private readonly SerialDisposable _disposables = new();
    /// <summary>
    /// The unit and language last written. It starts as null, so the first ShowScale with a label
    /// writes its text.
    /// </summary>
    private (SettingsData.ScaleOfNotation, Localization.LocalizationLanguage)? shownScale;
    /// <summary>
    /// 0 is off, 1 low beam, 2 full beam; ClickHeadlight wraps from 2 to 0.
    /// </summary>
    private int _headlightState;
    private bool _isCCActive, _isWipersActive;

    /// <summary>
    /// Null also for a truck that is set but no longer exists, so callers need only one test.
    /// </summary>
    private VehicleController? Truck => _vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists() ? truck : null;

    public void ClickCC() => SetBtnNormalColor(_ccImage, (_isCCActive = !_isCCActive) ? _activeColor : _normalColor);

    public void ClickWipers() => SetBtnNormalColor(_wipersImage, (_isWipersActive = !_isWipersActive) ? _activeColor : _normalColor);

    /// <summary>Off, low beam, full beam.</summary>
    public void ClickHeadlight()
    {
        AudioSoundsController.Instance.PlayClickPanel();
        _headlightState = _headlightState >= 2 ? 0 : _headlightState + 1;
        UpdateHeadlight();
    }

    public void ResetHeadlight()
    {
        _headlightState = 0;
        UpdateHeadlight();
    }

    /// <param name="isDashboard">The key on the instruments, not the one for the driver's view.</param>
    public void SetHeadlightBtn(bool isDashboard)
    {
        _headlightImage?.Object.SetActive(isDashboard);
        _headlightImageFirstPerson?.Object.SetActive(!isDashboard);
    }

    public void SetBtnNormalColor(UiButton? button, Rgba color)
    {
        if (button == null) return;
        // The key that was clicked last counts as selected until another one is.
        button.Normal = button.Highlighted = button.Selected = color;
        button.Repaint();
    }

    /// <summary>
    /// The subscription also reports the present value at once, so the keys are painted at the
    /// start, truck or not.
    /// </summary>
    protected override void OnStart() => _vehicleChanger.CurrentVehicle.Subscribe(_ => ResetHeadlight()).AddTo(this);

    /// <summary>
    /// Assigning to the serial disposable ends the former timer, so enabling again never leaves two
    /// running.
    /// </summary>
    protected override void OnEnable() =>
        _disposables.Disposable = Observable.Interval(TimeSpan.FromSeconds(0.1), Clocks.Scaled).Subscribe(_ => { if (Truck is { } truck) ShowSpeed(truck); });

    protected override void OnDisable() => _disposables.Disposable = null;

    protected override void OnFixed()
    {
        // At its limiter the truck's engine hunts; the arc doesn't follow.
        if (_rpmImage == null || Truck is not { } truck || truck.IsMaxSpeed()) return;
        var most = truck.engine.maxRPM;
        // The divisor comes to most / 0.825, so the fill is 0.024 + 0.825 * RPM / maxRPM: 0.024 at
        // rest and 0.849 at full revolutions.
        _rpmImage.Fill = _startRpmCoefficent + truck.engine.RPM / (most + most * (1 - _maxRpmCoefficent) / _maxRpmCoefficent);
    }

    private void UpdateHeadlight()
    {
        foreach (var button in new[] { _headlightImage, _headlightImageFirstPerson })
        {
            // The picture tells full beam from the rest, and the colour below tells off from low
            // beam.
            if (button?.Target is UiImage icon) icon.Sprite = _headlightState == 2 ? _headlightActive : _headlightDefault;
            SetBtnNormalColor(button, _headlightState == 0 ? _normalColor : _activeColor);
        }
        // Both inputs are written together, so going from low to full beam also puts the low one
        // out.
        if (Truck is { } truck) (truck.input.lowBeamLights, truck.input.fullBeamLights) = (_headlightState == 1, _headlightState == 2);
    }

    private void ShowSpeed(VehicleController truck)
    {
        ShowScale();
        var speed = truck.GetSpeedOfNotation();
        // A speed of 87 gives 0, 8, 7 with the leading 0 dimmed; 105 gives 1, 0, 5, all bright,
        // since the tens count from 10 on.
        ShowFigure(_speedText1, speed / 100 % 10, speed >= 100);
        ShowFigure(_speedText2, speed / 10 % 10, speed >= 10);
        ShowFigure(_speedText3, speed % 10, true);
        if (_speedTransform != null) TurnNeedle(_speedTransform.Transform, truck.SpeedKPH);
    }

    private void ShowScale()
    {
        var scale = (SettingsData.Scale.Value, Localization.instance.Lang);
        // Setting a text ten times a second is spared while unit and language stay the same.
        if (_scaleText == null || shownScale == scale) return;
        shownScale = scale;
        _scaleText.Text = Localization.GetText(scale.Value == SettingsData.ScaleOfNotation.MPH ? "m/h" : "km/h", true, "");
    }

    private void ShowFigure(UiLabel? label, int figure, bool counts)
    {
        // The remainder of a negative speed is negative in C#, so it is shown as 0 instead of
        // failing on the index.
        if (label == null) return;
        (label.Text, label.Color) = (figures[Math.Max(0, figure)], counts ? _speedActiveColor : _speedInactiveColor);
    }

    /// <summary>Eases towards its place, and always shows km/h.</summary>
    private void TurnNeedle(Transform needle, float kph)
    {
        var now = needle.LocalRotation;
        // With the default numbers, 110 km/h asks for 110 + 25 * 110 / 220 = 122.5 degrees and 220
        // km/h for 245, negated for the turning sense.
        var goal = Turn.FromEuler(-now.X, -now.Y, -(kph + _speedCoefficent * kph / _maxSpeed));
        needle.LocalRotation = Turn.Lerp(now, goal, 2 * Time.Delta);
    }
}
