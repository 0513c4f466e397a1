/*
 * Staff controls that change the running game: clock, weather, graphics quality, traffic, ray
 * count and camera sharpness. Most of them write shared static state and copy it into their
 * controls on enable or start, while the quality buttons and the car count follow it by
 * subscription. The clock and resolution panels work on live components instead. They hold those
 * references as null while they fill their own sliders, so that a change handler called meanwhile
 * returns without writing anything back.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Traffic;
using Haulvane.Game.Truck;
using Haulvane.Game.World;
using R3;

namespace Haulvane.Game.Admin;

/// <summary>Clock and weather of the road.</summary>
public sealed class UIAdminTime : Component
{
    /// <summary>
    /// The time slider counts seconds from midnight: an HourFloat of 6.5 puts it at 23400.
    /// </summary>
    private const float SecondsInHour = 3600;

    public UiSlider? _timeSlider;
    public UiImage? _btnImage;
    public Sprite? _play, _pause;
    [NotScene] private DayNightTool? _dayNightTool;

    /// <summary>Stops the clock, or lets it go on.</summary>
    public void SetActiveTime()
    {
        // Without the tool the flag isn't flipped either, so the clock's state and the tool's
        // interval don't part.
        if (!_dayNightTool.Exists()) return;
        GameTime.IsActive = !GameTime.IsActive;
        // Reads the flag after the flip: it now tells the state to enter.
        if (GameTime.IsActive) _dayNightTool.StartInterval(); else _dayNightTool.StopInterval();
        ShowClock();
    }

    public void ValueChangeCheck()
    {
        if (!_dayNightTool.Exists()) return;
        GameTime.SetTimeSpan(TimeSpan.FromSeconds(_timeSlider!.Value));
        // Called after the time is set, and directly, because the interval may be stopped just
        // then.
        _dayNightTool.CustomUpdateInterval();
    }

    public void SetWeatherClear() => GameTime.SetWeather(WeatherType.Clear);
    public void SetWeatherOvercast() => GameTime.SetWeather(WeatherType.Overcast);
    public void SetWeatherRainy() => GameTime.SetWeather(WeatherType.Rainy);

    protected override void OnEnable()
    {
        // Null while the slider is filled, so ValueChangeCheck can't set the clock from a value
        // that was only copied from it.
        _dayNightTool = null;
        _timeSlider!.Value = GameTime.HourFloat * SecondsInHour;
        _dayNightTool = DayNightTool.Instance;
        ShowClock();
    }

    private void ShowClock() => _btnImage!.Sprite = GameTime.IsActive ? _play : _pause;
}

/// <summary>
/// Marks the button of the current quality. A button only writes the shared setting; the
/// subscription repaints them all, so a change made elsewhere shows here too while the panel is
/// enabled.
/// </summary>
public sealed class UIAdminGraphicsSettings : Component
{
    /// <summary>One for each quality, in their order.</summary>
    public UiImage[] _buttons = [];
    public Rgba _selectColor = new(1, 0.75f, 0);
    /// <summary>
    /// Assigning a new subscription disposes the one before, so enabling again never leaves two;
    /// null just ends it.
    /// </summary>
    private readonly R3.SerialDisposable _disposables = new();

    public void SetLow() => Set(SettingsData.Qualities.Low);
    public void SetMiddle() => Set(SettingsData.Qualities.Medium);
    public void SetHigh() => Set(SettingsData.Qualities.High);
    public void SetVeryHigh() => Set(SettingsData.Qualities.Very_High);
    public void SetUltra() => Set(SettingsData.Qualities.Ultra);

    protected override void OnEnable() => _disposables.Disposable = R3.ObservableSubscribeExtensions.Subscribe(SettingsData.Quality, quality =>
    {
        // The quality's number is the index of its button. A number beyond the array leaves all
        // buttons white.
        for (var i = 0; i < _buttons.Length; i++) _buttons[i].Color = i == (int)quality ? _selectColor : Rgba.White;
    });

    protected override void OnDisable() => _disposables.Disposable = null;

    private static void Set(SettingsData.Qualities quality) => SettingsData.Quality.Value = quality;
}

/// <summary>Stops the traffic, or lets it come again.</summary>
public sealed class UIAdminTraffic : Component
{
    [Inject, NotScene] public SimpleSpawner? _simpleSpawner;

    public void OnValueChange()
    {
        // Reverses whatever state the spawner's object is in and takes no value from the control,
        // so each call counts.
        if (_simpleSpawner.Exists()) _simpleSpawner.Object.SetActive(!_simpleSpawner.Object.ActiveSelf);
    }
}

/// <summary>How many traffic cars there are, beside a number that nothing else reads.</summary>
public sealed class CarAmountSlider : Component
{
    public UiLabel? CarAmountText, CarCapacityText;

    public void SetCapacityCount(float value)
    {
        // The cast cuts the fraction off: 12.9 gives 12.
        SimpleSpawner.CarCapacity = (int)value;
        ShowCapacity(value);
    }

    protected override void OnStart()
    {
        // Written directly, so that the label doesn't depend on the slider raising a change when
        // its value is set.
        ShowCapacity(SimpleSpawner.CarCapacity);
        Get<UiSlider>()!.Value = SimpleSpawner.CarCapacity;
        // CarAmount is static and outlives this component; AddTo ends the subscription with it,
        // before the label could be written after its end.
        SimpleSpawner.CarAmount.Subscribe(amount => CarAmountText!.Text = amount.ToString(CultureInfo.InvariantCulture)).AddTo(this);
    }

    private void ShowCapacity(float value) => CarCapacityText!.Text = string.Create(CultureInfo.InvariantCulture, $"/ {value:0.##}");
}

/// <summary>
/// Edits the one static ray count of SimpleCarPhysics, so a move of the slider isn't limited to a
/// single car.
/// </summary>
public sealed class RaySlider : Component
{
    public UiLabel? RayCountText;

    public void SetRayCount(float value)
    {
        SimpleCarPhysics.RayCount = (int)value;
        Show(value);
    }

    protected override void OnStart()
    {
        Show(SimpleCarPhysics.RayCount);
        Get<UiSlider>()!.Value = SimpleCarPhysics.RayCount;
    }

    private void Show(float value) => RayCountText!.Text = value.ToString("0.##", CultureInfo.InvariantCulture);
}

/// <summary>How sharp the truck's cameras draw, in points to the inch. Only a truck whose view is split has a number for the split.</summary>
public sealed class UIAdminResolution : Component
{
    public UiSlider? _sliderMain, _sliderSecond;
    public UiLabel? _textMainValue, _textSecondValue;
    [Inject, NotScene] public VehicleChanger? _vehicleChanger;

    /// <summary>
    /// The camera changer that the shown values were read from. OnFrame compares it with the
    /// current truck's to notice a new one.
    /// </summary>
    [NotScene] private CameraChanger? rig;
    [NotScene] private CreateOptimCamera? _createOptimCamera;
    [NotScene] private ChangeCamResolution? _changeCamResolution;

    public void ValueChangeMainCheck()
    {
        if (!_createOptimCamera.Exists()) return;
        // The target has to be set before UpdateScaled applies it.
        _createOptimCamera.TargetDpi = Show(_textMainValue!, _sliderMain!.Value);
        _createOptimCamera.UpdateScaled();
    }

    public void ValueChangeSecondCheck()
    {
        if (!_changeCamResolution.Exists()) return;
        _changeCamResolution.TargetDpi = Show(_textSecondValue!, _sliderSecond!.Value);
        _changeCamResolution.UpdateScaled();
    }

    protected override void OnEnable() => ShowValues();

    // Another quality builds the truck anew, with its cameras.
    protected override void OnFrame() { if (_vehicleChanger?.CurrentVehicle.Value?.CameraChanger != rig) ShowValues(); }

    /// <summary>
    /// Reads both targets from the current truck into the sliders. The references are cleared first
    /// and set again last, so filling a slider can't rescale the old cameras or the new ones.
    /// </summary>
    private void ShowValues()
    {
        // Kept even when null, so that OnFrame doesn't read everything again in each frame without
        // a truck.
        rig = _vehicleChanger?.CurrentVehicle.Value?.CameraChanger;
        (_createOptimCamera, _changeCamResolution) = (null, null);
        if (!rig.Exists()) return;
        var (main, second) = (rig.Object.GetInChildren<CreateOptimCamera>(true), rig.Object.GetInChildren<ChangeCamResolution>(true));
        (_sliderMain!.Interactable, _textMainValue!.Text) = (main != null, "none");
        // Show replaces the "none" that was just written and hands the target on to the slider.
        if (main != null) _sliderMain.Value = Show(_textMainValue, main.TargetDpi);
        if (second != null) _sliderSecond!.Value = Show(_textSecondValue!, second.TargetDpi);
        (_createOptimCamera, _changeCamResolution) = (main, second);
    }

    /// <summary>
    /// Rounds the label only: 95.6 reads "96", but 95.6 is returned and used.
    /// </summary>
    private static float Show(UiLabel label, float value)
    {
        label.Text = value.ToString("0", CultureInfo.InvariantCulture);
        return value;
    }
}
