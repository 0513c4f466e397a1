/*
 * Orbits the garage camera around the part being styled. SetStylingPosition comes first: it picks
 * the pivot, measures the camera's distance from it and chooses the permitted angles, and Rotate
 * then checks each drag against those angles through RotationLimit. UpdateRotationBack restarts a
 * timer that ends in the swing back, while SetCategoryState and StopCameraBase cancel it. The
 * truck's form, read from the styling screen of the lobby view, decides some of the pivots and
 * limits.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Data;
using Haulvane.Game.Truck;
using R3;
using static Haulvane.Game.UI.CurrentWindow;

namespace Haulvane.Game.Garage;

/// <summary>
/// Category is zero, so it is also the state before SetStylingPosition has run.
/// </summary>
public enum StylingState { Category = 0, Styling = 1 }

/// <summary>Turns about the part that is styled, as far as it can be seen, and swings back by itself.</summary>
public sealed class LobbyStylingRotation : LobbyRotationPoint
{
    private const float _backTimerMax = 3;

    /// <summary>
    /// Null leaves the turning free, as for skins and colour.
    /// </summary>
    [NotScene] private RotationLimit? _currentLimit;
    [NotScene] private int oldDirection;
    /// <summary>
    /// Holds one pending swing back: assigning a new timer disposes the old one, and assigning null
    /// only cancels.
    /// </summary>
    private readonly SerialDisposable _backDisposable = new();

    [field: NotScene] public StylingState CurrentState { get; private set; }

    /// <summary>Where the camera looks at the part from.</summary>
    [field: NotScene] public CameraPosition StylingCameraPosition { get; private set; }

    public void SetStylingPosition(StylingType stylingType, Transform currentPosition)
    {
        CurrentState = StylingState.Styling;
        StylingCameraPosition = new(currentPosition.Position, currentPosition.Rotation);
        // Both forms get the same pivot, because GetStylingPosition has already allowed for the
        // form. The distance below is measured from this pivot, so it must be set first.
        euPosition = amPosition = GetStylingPosition(stylingType, _lobbyController!.lobbyView!.GetVehicleByWindow(WindowType.STYLING));
        DistanceMultiplication = Vector3.Distance(euPosition, currentPosition.Position);
        _currentLimit = GetStylingRotationLimit(stylingType, StyledForm);
    }

    /// <summary>
    /// Wheels, bullbars and light bars are asked from the truck itself, and a missing link in that
    /// chain gives the origin. Vinyl, skins and colour use fixed points that depend only on the
    /// form.
    /// </summary>
    public Vector3 GetStylingPosition(StylingType stylingType, VehicleController? vehicleController)
    {
        var american = StyledForm == TruckForm.AMERICAN;
        var parts = vehicleController?.vehicleQualityController;
        return stylingType switch
        {
            StylingType.Wheels => parts?.GetWheelsPosition() ?? default,
            StylingType.Bullbars => parts?.CabineController()?.StylingObjects?.GetBullbarPosition() ?? default,
            StylingType.LightBars => parts?.CabineController()?.StylingObjects?.GetRoofPosition() ?? default,
            StylingType.Vinyl => new(7.3f, 2, american ? 8 : 5.23f),
            StylingType.Skins or StylingType.Colour => new(7.3f, 2, american ? 6 : 5.23f),
            _ => default,
        };
    }

    /// <summary>
    /// The first number is the left limit and the second the right. American wheels, with 60 and
    /// 340, may be seen from 340 up to 360 and on from 0 to 60.
    /// </summary>
    public RotationLimit? GetStylingRotationLimit(StylingType stylingType, TruckForm truckForm) => stylingType switch
    {
        StylingType.Wheels => truckForm == TruckForm.AMERICAN ? new(60, 340, true) : new(50, 325, true),
        StylingType.Bullbars => new(70, 290, true),
        StylingType.LightBars => new(130, 300, true),
        StylingType.Vinyl => new(30, 325, true),
        _ => null,
    };

    public void SetCategoryState()
    {
        CurrentState = StylingState.Category;
        _backDisposable.Disposable = null;
    }

    /// <summary>Nor does it begin any more: by then the camera may hang on another page's point.</summary>
    public override void StopCameraBase()
    {
        base.StopCameraBase();
        _backDisposable.Disposable = null;
    }

    /// <summary>The camera keeps the distance that it had.</summary>
    public override void MoveCameraZ(Camera camera, bool IsFast) { }

    public override void Rotate(Camera camera, int direction, float rotationSpeed)
    {
        // A drag that changes direction stops the rotation in progress before the new turn is
        // added.
        if (direction != oldDirection) Eye.StopRotation();
        oldDirection = direction;
        var speed = MathF.Abs(rotationSpeed);
        if (_currentLimit is { } limit)
        {
            // Outside the permitted angles the speed becomes zero, which also stops the rotation
            // below. The sign of the drag is applied again in TurnBy.
            speed = limit.IsInDiapason(Yaw, MathF.Sign(rotationSpeed)) ? limit.Speed(Yaw, rotationSpeed) : 0;
            if (speed == 0) Eye.StopRotation();
        }
        TurnBy(MathF.Sign(rotationSpeed) * speed);
    }

    /// <summary>Three seconds after the last drag.</summary>
    public override void UpdateRotationBack() => _backDisposable.Disposable = Clocks.Unscaled.After(_backTimerMax, () => Eye.SetCameraAfterRotate(SetAfterRotation));

    public void SetAfterRotation() { }

    protected override void OnDestroy() => _backDisposable.Dispose();

    /// <summary>
    /// An unknown truck counts as European.
    /// </summary>
    private TruckForm StyledForm => _lobbyController!.lobbyView!.CurrentTruckTemplateByWindow(WindowType.STYLING)?.form ?? TruckForm.EUROPEAN;
}

/// <summary>The angles that may be reached. Reversed, they run from the right limit up through 360 to the left one.</summary>
public sealed class RotationLimit(float limitLeft, float limitRight, bool isReverse)
{
    /// <summary>
    /// The last value is 30 / 20 = 1.5 for each degree left before the limit.
    /// </summary>
    private const float _indent = 10, _slowDistance = 20, _maxSwipeSlow = 30, _maxSlowCoeficient = _maxSwipeSlow / _slowDistance;

    private readonly float _limitLeft = limitLeft, _limitRight = limitRight;
    private readonly bool _isReverse = isReverse;

    /// <summary>
    /// Expects an angle from 0 to 360. When reversed, the ten degrees of indent are granted only
    /// for turning back inside: with limits 60 and 340, an angle of 65 is refused upwards (over 60)
    /// but allowed downwards (up to 70). Without that, a camera slightly past a limit would be
    /// stuck there.
    /// </summary>
    public bool IsInDiapason(float angle, float direction)
    {
        if (!_isReverse) return direction > 0 ? angle <= _limitRight + _indent : angle >= _limitLeft - _indent;
        return direction > 0
            ? angle <= 360 && angle >= _limitRight - _indent || angle >= 0 && angle <= _limitLeft
            : angle >= 0 && angle <= _limitLeft + _indent || angle <= 360 && angle >= _limitRight;
    }

    /// <summary>
    /// Slows only a reversed range, and only in the last 20 degrees before the limit ahead. With a
    /// left limit of 60, that is between 40 and 60 while turning upwards.
    /// </summary>
    public float Speed(float angle, float rotationSpeed)
    {
        if (_isReverse && rotationSpeed > 0 && angle > _limitLeft - _slowDistance && angle < _limitLeft) return speedToLimit(angle, rotationSpeed, _limitLeft);
        if (_isReverse && rotationSpeed < 0 && angle > _limitRight && angle < _limitRight + _slowDistance) return speedToLimit(angle, rotationSpeed, _limitRight);
        return MathF.Abs(rotationSpeed);
    }

    /// <summary>
    /// At 50 degrees with a limit of 60, Slowed receives 10 * 1.5 = 15. The figure is 30 at twenty
    /// degrees away and falls to 0 at the limit.
    /// </summary>
    public float speedToLimit(float angle, float rotationSpeed, float limit) => LobbyRotationPoint.Slowed(rotationSpeed, MathF.Abs(angle - limit) * _maxSlowCoeficient);
}
