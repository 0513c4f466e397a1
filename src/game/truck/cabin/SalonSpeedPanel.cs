/*
 * Shows the truck's speed, engine speed and blinkers on the dashboard. SalonSpeedPanel reads the
 * speed on a scaled timer and on a change of unit, and fills the engine arc in the fixed step.
 * ShowSpeed is what finds the vehicle, so ShowRpm does nothing until the first reading has
 * succeeded. SalonTurnSignals looks for the vehicle by itself and sets the arrows frame by frame.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using R3;

namespace Haulvane.Game.Truck;

/// <summary>The speedometer of the cabin: digits, needle, and an arc for the engine.</summary>
public sealed class SalonSpeedPanel : Component
{
    private const float ReadSeconds = 0.1f;

    /// <summary>Hundreds, tens, units.</summary>
    public UiLabel? SpeedText1, SpeedText2, SpeedText3;
    public UiLabel? _scaleText;
    public SceneObject? SpeedTransform;
    public UiImage? RpmImage;
    public float _speedCoefficent = 25, _maxSpeed = 220, _startRpmCoefficent = 0.024f, _maxRpmCoefficent = 0.759f;
    public Rgba _speedActiveColor = new(0.81f, 0.8f, 0.8f), _speedInactiveColor = new(0.31f, 0.31f, 0.3f);

    [NotScene] private VehicleController? vehicle;
    /// <summary>
    /// The needle's present angle in degrees, kept between readings so that it can ease on from
    /// there.
    /// </summary>
    [NotScene] private float needle;
    private IDisposable? reading;

    // The settings change the unit while the truck stands still in time.
    protected override void OnEnable() => reading = Disposable.Combine(
        Observable.Interval(TimeSpan.FromSeconds(ReadSeconds), Clocks.Scaled).Subscribe(this, static (_, panel) => panel.ShowSpeed()),
        SettingsData.Scale.Subscribe(this, static (_, panel) => panel.ShowSpeed()));

    protected override void OnDisable() => reading?.Dispose();

    protected override void OnFixed() => ShowRpm();

    internal void ShowSpeed()
    {
        // The search is repeated until a vehicle is found above the panel, then the result is
        // kept.
        if ((vehicle ??= Object.GetUpwards<VehicleController>()) is not { } truck) return;
        if (_scaleText != null) _scaleText.Text = Localization.GetText(SettingsData.Scale.Value == SettingsData.ScaleOfNotation.MPH ? "m/h" : "km/h");
        // A negative speed shows as 0; the remainders below would otherwise be negative and fall
        // outside the digits.
        var speed = Math.Max(0, truck.GetSpeedOfNotation());
        // A leading zero is drawn in the inactive colour: 87 gives a dim 0, then 8 and 7, while
        // 105 gives three active digits.
        Show(SpeedText1, speed / 100 % 10, speed >= 100);
        Show(SpeedText2, speed / 10 % 10, speed >= 10);
        Show(SpeedText3, speed % 10, true);

        // The needle goes by km/h whatever unit the digits show. With the default values the
        // factor is 1 + 25 / 220, so 110 km/h aims at 122.5 degrees.
        var target = truck.SpeedKPH * (1 + _speedCoefficent / _maxSpeed);
        // The share is held at 1, so a long frame can't throw the needle past its target. With a
        // delta of 0.02 one reading covers 4 % of the gap.
        needle += (target - needle) * MathF.Min(1, 2 * Time.Delta);
        if (SpeedTransform != null) SpeedTransform.Transform.LocalEuler = new(0, 0, -needle);
    }

    private void ShowRpm()
    {
        // At the limiter the arc stands still, however the engine hunts.
        if (RpmImage == null || vehicle == null || vehicle.IsMaxSpeed()) return;
        // With the default values the arc runs from 0.024 at rest to 0.783 at full engine speed.
        RpmImage.Fill = _startRpmCoefficent + _maxRpmCoefficent * vehicle.engine.RPM / vehicle.engine.maxRPM;
    }

    private void Show(UiLabel? place, int digit, bool counts)
    {
        if (place == null) return;
        place.Text = digits[digit];
        place.Color = counts ? _speedActiveColor : _speedInactiveColor;
    }

    private static readonly string[] digits = ["0", "1", "2", "3", "4", "5", "6", "7", "8", "9"];
}

/// <summary>The arrows beside it.</summary>
public sealed class SalonTurnSignals : Component
{
    public UiImage? LeftBlinker, RightBlinker;
    public float InactiveBlinkerAlpha = 0.37f;

    [NotScene] private VehicleController? vehicle;

    protected override void OnFrame()
    {
        if ((vehicle ??= Object.GetUpwards<VehicleController>()) is not { } truck) return;
        Show(LeftBlinker, truck.effects.lights.leftBlinkers);
        Show(RightBlinker, truck.effects.lights.rightBlinkers);
    }

    private void Show(UiImage? lamp, Lights.VehicleLight light)
    {
        // Only the opacity changes; the arrow keeps the colour it has.
        if (lamp != null) lamp.Color = lamp.Color with { A = light.active ? 1 : InactiveBlinkerAlpha };
    }
}
