/*
 * Moves a lit marker along the places of a gear lever to follow the truck's gearbox. Each fixed
 * step compares the gear with the last one handled; a difference goes to ChangeGear, which picks a
 * goal and, after a delay, makes it the target. Walk then lights one neighbouring place after
 * another until the target is reached. Storing a new timer in a serial disposable cancels the one
 * before it.
 */
using System.Globalization;
using Haulvane.Engine;
using Haulvane.Game.Truck;
using R3;

namespace Haulvane.Game.UI;

/// <summary>One place of the gear lever.</summary>
public sealed class UITransmissionItem : Component
{
    /// <summary>Lit while the lever is here.</summary>
    public UiImage? _backImage;
    public UiLabel? _text;
    public Rgba _activeColor = Rgba.Black, _inactiveColor = Rgba.White;
    private int _number;

    public void Activate() => Light(true, _activeColor);

    public void Inactivate()
    {
        Light(false, _inactiveColor);
        // Places whose number never left 0 keep their own text; without the check they would still
        // be safe only through the same test in ShowNumber.
        if (_number != 0) ShowNumber(0);
    }

    public void ShowNumber(int number)
    {
        if (number == _number) return;
        _number = number;
        if (_text != null) _text.Text = string.Create(CultureInfo.InvariantCulture, $"D{number}");
    }

    private void Light(bool on, Rgba color)
    {
        if (_backImage != null) _backImage.Enabled = on;
        if (_text != null) _text.Color = color;
    }
}

/// <summary>The gear lever: walks from place to place when the gearbox changes its mind.</summary>
public sealed class UITransmission : Component
{
    private const int Parking = 0, Reverse = 1, Neutral = 2, Drive = 3;
    private const float ChangeSeconds = 0.3f, WalkSeconds = 0.2f;

    public UIGameWindow? _uiGameWindow;

    /// <summary>Parking, reverse, neutral, drive.</summary>
    public UITransmissionItem[] _items = [];
    public int _currentTransmissionItem;

    /// <summary>Seconds in neutral until the truck counts as parked.</summary>
    public float _timeDelayP = 6;
    private readonly SerialDisposable _disposableUIDelay = new(), _disposableTransmissionItems = new(), _disposableP = new();
    /// <summary>
    /// The first is the place the lever is heading for, while _currentTransmissionItem is the one
    /// lit now; they differ during a walk. The second is the gear last handled.
    /// </summary>
    private int _currentChangeTransmissionItem, _previousTransmission;
    private bool _isP;

    protected override void OnStart() => _items[_currentTransmissionItem].Activate();

    protected override void OnFixed()
    {
        if (_uiGameWindow?._vehicleChanger?.CurrentVehicle.Value is { } truck && truck.Exists() && truck.transmission.Gear != _previousTransmission) ChangeGear(truck);
    }

    protected override void OnDestroy()
    {
        _disposableUIDelay.Dispose();
        _disposableTransmissionItems.Dispose();
        _disposableP.Dispose();
    }

    /// <summary>
    /// Ticks again and again until the returned subscription is disposed, not just once.
    /// </summary>
    private static IDisposable Every(float seconds, Action action) => Observable.Interval(TimeSpan.FromSeconds(seconds), Clocks.Scaled).Subscribe(action, static (_, a) => a());

    private void ChangeGear(VehicleController truck)
    {
        var gear = _previousTransmission = truck.transmission.Gear;
        var goal = gear > 0 ? Drive : gear < 0 ? Reverse : _isP ? Parking : Neutral;
        if (goal != Parking && _isP)
        {
            _isP = false;
            _disposableP.Disposable = null;
        }
        truck.TruckSound?.SetGear();
        // Dropping the pending delay filters out short gears: going from 1 through 0 to 2 within
        // 0.3 seconds leaves a lever standing in Drive where it is, and only its number changes.
        _disposableUIDelay.Disposable = null;
        if (_currentChangeTransmissionItem != goal)
        {
            _disposableUIDelay.Disposable = Every(ChangeSeconds, () =>
            {
                _currentChangeTransmissionItem = goal;
                Walk();
            });
        }
        else if (_currentTransmissionItem == Neutral && !_isP) _disposableP.Disposable = Every(_timeDelayP, () => _isP = true);
        else if (_currentTransmissionItem == Drive) _disposableUIDelay.Disposable = Every(ChangeSeconds, () => _items[_currentTransmissionItem].ShowNumber(gear));
    }

    private void Walk()
    {
        _disposableTransmissionItems.Disposable = null;
        // Arrival ends the walk, because the step timer was dropped just above. A target beyond
        // the configured places is ignored.
        if (_currentChangeTransmissionItem >= _items.Length || _currentChangeTransmissionItem == _currentTransmissionItem) return;
        _items[_currentTransmissionItem].Inactivate();
        // Moves one place at a time: from Neutral (2) to Parking (0) the sign is -1, so Reverse
        // (1) lights up on the way.
        _currentTransmissionItem += Math.Sign(_currentChangeTransmissionItem - _currentTransmissionItem);
        _items[_currentTransmissionItem].Activate();
        _disposableTransmissionItems.Disposable = Every(WalkSeconds, Walk);
    }
}
