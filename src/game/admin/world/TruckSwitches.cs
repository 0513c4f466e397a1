/*
 * Lets staff change the truck, its trailer and the player's resources while the game runs, and
 * shows where the truck is. God mode is a static flag that the truck's code reads through a hook
 * installed before the first scene. The other controls act through injected changers or on static
 * player data, and pass over a changer that is absent. The handling form is built on one list of
 * field, value and setter, which serves both to show and to apply.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.Admin;

/// <summary>Nothing is used up and nothing breaks.</summary>
public sealed class UIAdminGOD : Component
{
    public UiToggle? _godToggle;

    /// <summary>
    /// Only the value is reset. The property object stays, so existing subscribers keep hearing of
    /// changes.
    /// </summary>
    static UIAdminGOD() => Services.OnReset(static () => IsGOD.Value = false);

    public static ReactiveProperty<bool> IsGOD { get; } = new(false);

    /// <summary>
    /// The hook reads the flag at each call, so one installation is enough and later changes count
    /// at once.
    /// </summary>
    [AtStart(StartPhase.BeforeFirstScene)]
    public static void Install() => TruckHooks.IsGOD = static () => IsGOD.Value;

    public void SetActiveGOD() => IsGOD.Value = _godToggle!.IsOn;

    /// <summary>
    /// The flag outlives the panel, so a reopened toggle must be set from it, not the other way
    /// round.
    /// </summary>
    protected override void OnEnable() => _godToggle!.IsOn = IsGOD.Value;
}

public sealed class UIAdminResources : Component
{
    public UiLabel? ValuesText;

    /// <summary>What to drive against; asleep.</summary>
    public SceneObject? _damageCubes;
    [Inject, NotScene] public VehicleChanger? VehicleChanger;
    /// <summary>
    /// The cubes of the last press, kept so that the next press can replace them.
    /// </summary>
    [NotScene] private SceneObject? lastCubes;

    public void ButtonRestoreEnergy() => PlayerResourceData.RestoreEnergy();
    public void ButtonRestoreFuel() => PlayerResourceData.RestoreFuel();
    public void ButtonRestoreDurability() => PlayerResourceData.RestoreDurability();
    public void ButtonRemoveQuaterEnergy() => PlayerResourceData.CheatRemoveQuaterEnergy();
    public void ButtonRemoveQuaterFuel() => PlayerResourceData.CheatRemoveQuaterFuel();
    public void ButtonRemoveQuaterDurability() => PlayerResourceData.CheatRemoveQuaterDurability();
    public void ButtonRestoreAll() => PlayerResourceData.CheatRestoreAll();

    public void ButtonSpawnDamageCubes()
    {
        // Checked before anything is destroyed, so a press without a truck leaves the earlier
        // cubes standing.
        if (VehicleChanger?.CurrentVehicle.Value is not { } truck || !truck.Exists()) return;
        Objects.DestroyNow(lastCubes);
        lastCubes = Objects.Clone(_damageCubes!, null, truck.Transform.Pose);
        // The template is asleep and so is its clone, which would otherwise stay unseen.
        lastCubes.SetActive(true);
    }

    /// <summary>
    /// Rewritten in every frame. A resource that is null leaves its place blank instead of failing.
    /// </summary>
    protected override void OnFrame() => ValuesText!.Text = string.Create(CultureInfo.InvariantCulture,
        $"Energy value = {PlayerResourceData.EnergyResource?.Value.Value}\nFuel value = {PlayerResourceData.FuelResource?.Value.Value}\nDurability value = {PlayerResourceData.DurabilityResource?.Value.Value}\n");
}

public sealed class UIAdminToTheStartPosition : Component
{
    [Inject, NotScene] public VehicleChanger? _vehicleChanger;
    public void Warp() => _vehicleChanger?.WarpToStartPoint();
}

/// <summary>Couples any trailer. The server does not learn of it.</summary>
public sealed class UIAdminTrailersSwitch : UIDropdownController
{
    [Inject, NotScene] public TrailerChanger? _trailerAttachController;

    /// <summary>
    /// The prefab name goes in ahead of the id because a choice is later attached by the item's
    /// Title, which must be a name the changer knows.
    /// </summary>
    protected override List<string> GetOptions() => [.. TrailerTemplates.Instance.Templates.Select(t => Add(t.trailer_prefab, t.id))];
    /// <summary>
    /// Empty when there is no changer or it names no trailer.
    /// </summary>
    protected override string GetRealActiveDropdownItem() => _trailerAttachController?.GetCurrentTrailerName() ?? "";
    protected override void DropdownChange(DropdownItem dropdownItem) => _trailerAttachController?.AttachTrailerByName(dropdownItem.Title, "", "");
}

/// <summary>The same from a short list that the content holds; its first entry takes the trailer away.</summary>
public sealed class UIAdminTrailerSimpleAttach : Component
{
    public UiDropdown? TrailerDropdown;
    [Inject, NotScene] public TrailerChanger? _trailerAttachController;

    /// <summary>
    /// Entry 0 stands for no trailer and sends an empty name, whatever its label says; entry 2
    /// sends the text of Options[2]. Labels after the first must therefore be trailer names.
    /// </summary>
    public void TrailerAttachDropdownChange() =>
        _trailerAttachController?.AttachTrailerByName(TrailerDropdown!.Value > 0 ? TrailerDropdown.Options[TrailerDropdown.Value] : "", "", "");
}

/// <summary>How the present truck steers and pulls, until it is built anew.</summary>
public sealed class UIAdminVehicleSettings : Component
{
    /// <summary>
    /// Each field is tied to one number in Values. A new field needs a row there, and a line in
    /// ResetValue if it has a default.
    /// </summary>
    public UiTextField? _inputSmoothingA, _inputSmoothingB, _inputSmoothingC, _inputSteeringSmoothing, _inputSteeringSmoothingReverse, _inputSteeringMinAngle,
        _inputStatMaxPower, _inputStatSpeedLimiter, _inputArrowSmoothing, _inputSteeringReturnSpeed, _inputSteeringRotationSpeed, _inputAccelerationSensitivity;

    [Inject, NotScene] public VehicleChanger? _vehicleChanger;
    [NotScene] private MobileInputManager? _mobileInputManager;
    /// <summary>
    /// The truck whose numbers are on show; OnFrame compares it with the present one to notice a
    /// replacement.
    /// </summary>
    [NotScene] private VehicleController? _currentVehicle;

    /// <summary>
    /// Values are set one by one, and the first unreadable field ends the run, so those before it
    /// are already in force. A comma counts as a decimal point: "0,5" is read as 0.5, while
    /// "1,000.5" becomes "1.000.5" and is refused. NaN and infinity parse as floats, so they are
    /// turned away separately before they reach the physics.
    /// </summary>
    public void ApplySettings()
    {
        foreach (var (field, _, set) in Values())
        {
            if (!float.TryParse(field.Text.Replace(',', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) || !float.IsFinite(value))
            {
                Log.Error($"\"{field.Text}\" is no number.");
                return;
            }
            set(value);
        }
    }

    /// <summary>
    /// Writes the defaults into the text fields first, then applies them as if they had been typed.
    /// General numbers come from the physics config, the others from the active truck's stats.
    /// </summary>
    public void ResetValue()
    {
        var (config, stats) = (PhysicsConfig.Instance, PlayerTrucksList.GetActiveTruck()?.GetStatContainer());
        // A stat that is missing or zero leaves its field alone, so the number already there is
        // applied again.
        void Stat(UiTextField? field, StatEnum stat) { if (stats?.GetStatValue(stat) is { } value && value != 0) Show(field!, value); }
        Show(_inputSmoothingC!, config.TruckSteeringSmoothingC);
        Show(_inputSmoothingB!, config.TruckSteeringSmoothingB);
        Stat(_inputSmoothingA, StatEnum.smoothing_c);
        Stat(_inputStatMaxPower, StatEnum.max_power);
        Stat(_inputStatSpeedLimiter, StatEnum.speed_limiter);
        Show(_inputSteeringSmoothing!, config.TruckSteeringSmoothingForward);
        Show(_inputSteeringSmoothingReverse!, config.TruckSteeringSmoothingReverse);
        Show(_inputSteeringMinAngle!, config.TruckSteeringMinAngle);
        Show(_inputArrowSmoothing!, config.ControllArrowSmoothing);
        Show(_inputSteeringReturnSpeed!, config.ControllSteeringReturnSpeed);
        Show(_inputSteeringRotationSpeed!, config.ControllSteeringRotationSpeed);
        Show(_inputAccelerationSensitivity!, config.ControllAccelerationSensitivity);
        ApplySettings();
    }

    protected override void OnEnable() => ShowValues();

    // Another quality builds the truck anew.
    protected override void OnFrame() { if (_vehicleChanger?.CurrentVehicle.Value != _currentVehicle) ShowValues(); }

    /// <summary>
    /// Both references must be renewed before Values runs, since it reads them. Text typed but not
    /// yet applied is overwritten.
    /// </summary>
    private void ShowValues()
    {
        (_currentVehicle, _mobileInputManager) = (_vehicleChanger?.CurrentVehicle.Value, Objects.Find<MobileInputManager>(true));
        foreach (var (field, value, _) in Values()) Show(field, value);
    }

    /// <summary>
    /// Written with a decimal point whatever the device's language, in the form ApplySettings
    /// parses.
    /// </summary>
    private static void Show(UiTextField field, float value) => field.Text = value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Yields a row for each number that can be edited now. Rows whose truck or input is absent are
    /// left out, so their fields keep their text and aren't parsed either. The rows are made as the
    /// caller walks them, which lets ApplySettings stop halfway.
    /// </summary>
    private IEnumerable<(UiTextField Field, float Value, Action<float> Set)> Values()
    {
        if (_currentVehicle is { } truck && truck.Exists())
        {
            // The setters hold on to this object, so they change the truck the row was made for.
            var steering = truck.steering;
            yield return (_inputSmoothingA!, steering.SmoothingA, v => steering.SmoothingA = v);
            yield return (_inputSmoothingB!, steering.SmoothingB, v => steering.SmoothingB = v);
            yield return (_inputSmoothingC!, steering.SmoothingC, v => steering.SmoothingC = v);
            yield return (_inputSteeringSmoothing!, steering.smoothing, v => steering.smoothing = v);
            yield return (_inputSteeringSmoothingReverse!, steering.reverseSmoothing, v => steering.reverseSmoothing = v);
            yield return (_inputSteeringMinAngle!, steering.MinAngle, v => steering.MinAngle = v);
            yield return (_inputStatMaxPower!, truck.engine.maxPower, v => truck.engine.maxPower = v);
            yield return (_inputStatSpeedLimiter!, truck.speedLimiterForward, v => truck.speedLimiterForward = v);
        }
        // Comes after the truck's rows, so those remain editable without an input manager.
        if (_mobileInputManager is not { } input || !input.Exists()) yield break;
        // One field drives both directions; only the forward value is read back.
        if (input.arrowManager is { } arrows) yield return (_inputArrowSmoothing!, arrows.SmoothingForward, v => arrows.SmoothingForward = arrows.SmoothingBack = v);
        if (input.steeringWheel is { } wheel)
        {
            yield return (_inputSteeringReturnSpeed!, wheel.returnToCenterSpeed, v => wheel.returnToCenterSpeed = v);
            yield return (_inputSteeringRotationSpeed!, wheel.rotationSpeed, v => wheel.rotationSpeed = v);
        }
        yield return (_inputAccelerationSensitivity!, input.AccelerationSensitivity, v => input.AccelerationSensitivity = v);
    }
}

/// <summary>Where the truck is, in whole metres.</summary>
public sealed class UICoordinate : Component
{
    public UiLabel? _text;
    [Inject, NotScene] public VehicleChanger? _vehicleChanger;
    /// <summary>
    /// Null until the first text is written, so even a start at 0, 0, 0 gets shown.
    /// </summary>
    [NotScene] private (float X, float Y, float Z)? shown;

    protected override void OnFrame()
    {
        if (_vehicleChanger?.CurrentVehicle.Value is not { } truck || !truck.Exists()) return;
        // In the lobby the stored player position is shown, not that of the truck on display. Each
        // axis is then rounded up: 12.1 gives 13 and -3.7 gives -3.
        var at = WorldInfo.Status.Value == PlayerStatus.LOBBY ? WorldInfo.PlayerPosition : truck.Transform.Position;
        // Zero has no sign.
        var now = (MathF.Ceiling(at.X) + 0, MathF.Ceiling(at.Y) + 0, MathF.Ceiling(at.Z) + 0);
        // Compares the rounded numbers, so the label is rewritten only when one of them changes
        // and not at each small movement.
        if (now == shown) return;
        shown = now;
        _text!.Text = string.Create(CultureInfo.InvariantCulture, $"x: {now.Item1} y: {now.Item2} z:{now.Item3}");
    }
}
