/*
 * Shows a row of arrows that bends with the course in reverse. Initialize builds the arrows and
 * hangs the marker behind the last axle; after that Follow decides by gear and speed when to fade,
 * and bends the row through UpdateMarkerPosition. _isShow holds the direction of the last fade,
 * not what is visible, since arrows are still seen while they fade out. TurnMarkerElement sets the
 * alpha of one arrow and switches its object off at 0.
 */
using System.Numerics;
using Haulvane.Engine;
using Haulvane.Game.Core;

namespace Haulvane.Game.Truck;

/// <summary>Arrows on the ground that show where truck or trailer goes in reverse.</summary>
public sealed class TurnMarker : Component
{
    public const int COUNT_ELEMENT_TRUCK = 9, COUNT_ELEMENT_TRAILER = 9;
    private const float SHOW_TIME = 1, HIDE_TIME = 1, BehindTruck = -2, BehindTrailer = -4.5f;

    public float Pow, K_Angle, Delta;

    /// <summary>One arrow, hidden; the others are its copies.</summary>
    public TurnMarkerElement? Arrow;

    [NotScene] private readonly List<TurnMarkerElement> _elements = [];
    [NotScene] private bool _isShow;

    /// <summary>Lays the arrows out behind the last axle of the truck, or of its trailer.</summary>
    public void Initialize(VehicleController vehicle)
    {
        if (vehicle.axles.Count == 0 || Arrow == null) return;
        (Pow, K_Angle, Delta, _isShow) = (2.1f, -0.005f, 0.75f, false);
        var towed = vehicle.trailer.attached ? vehicle.TrailerVC : null;
        MakeElements(towed == null ? COUNT_ELEMENT_TRUCK : COUNT_ELEMENT_TRAILER);
        var last = towed ?? vehicle;
        Transform.SetParent(last.Transform, false);
        Transform.LocalPosition = MiddleOfLastAxle(last) + Vector3.UnitZ * (towed == null ? BehindTruck : BehindTrailer);
        Transform.LocalRotation = Turn.About(Vector3.UnitY, 180);
    }

    /// <summary>Each fixed step: shown from 2 km/h backwards on, hidden again by driving on.</summary>
    public void Follow(VehicleController vehicle)
    {
        // SpeedKPH has no sign, so the gear supplies it and also scales it: third gear reaches 1
        // at 0.4 km/h. The cast drops fractions, so 1.9 km/h in gear -1 is still -1. At -1 and 0
        // the arrows stay as they are.
        var speed = (int)(vehicle.SpeedKPH * vehicle.transmission.Gear);
        if (_isShow && speed >= 1) Fade(false);
        if (!_isShow && speed <= -2) Fade(true);
        // Arrows that are fading out go on being bent until the first is switched off.
        if (!_isShow && (_elements.Count == 0 || !_elements[0].IsSeen)) return;
        UpdateMarkerPosition(vehicle.trailer.attached && vehicle.TrailerVC is { } towed
            ? MyUtils.AngleAroundAxisZ(towed.Transform.Forward, vehicle.Transform.Forward)
            : vehicle.steering.Angle);
    }

    public void UpdateMarkerPosition(float angle)
    {
        for (var i = 1; i < _elements.Count; i++)
        {
            var z = Delta * i;
            // With an angle of 20, the arrow at i = 4 has z = 3 and x = -0.005 * 20 * 3^2.1, about
            // -1.
            _elements[i].Transform.LocalPosition = new Vector3(K_Angle * angle * MathF.Pow(z, Pow), 0, z);
            // Each arrow points at the next, so it can be turned only once that one is placed; the
            // last has none and takes the direction of the one before.
            var way = _elements[i].Transform.LocalPosition - _elements[i - 1].Transform.LocalPosition;
            _elements[i - 1].Transform.LocalRotation = Turn.Look(way, Vector3.UnitY);
        }
        if (_elements.Count > 1) _elements[^1].Transform.LocalRotation = _elements[^2].Transform.LocalRotation;
    }

    public void HideQuick()
    {
        _isShow = false;
        foreach (var element in _elements) element.SetAlpha(0);
    }

    private static Vector3 MiddleOfLastAxle(VehicleController vehicle)
    {
        var axle = vehicle.axles[^1];
        var middle = ((axle.leftWheel?.wheelController.Seat ?? default) + (axle.rightWheel?.wheelController.Seat ?? default)) / 2;
        return middle - Vector3.UnitY * (axle.leftWheel?.wheelController.radius ?? 0);
    }

    private void Fade(bool show)
    {
        _isShow = show;
        foreach (var element in _elements) element.FadeTo(show ? element._alpha : 0, show ? SHOW_TIME : HIDE_TIME);
    }

    private void MakeElements(int count)
    {
        foreach (var element in _elements) Objects.Destroy(element.Object);
        _elements.Clear();
        Arrow!.Object.SetActive(false);
        for (var i = 0; i < count; i++)
        {
            var element = Objects.Clone(Arrow, Transform);
            // With 9 arrows the values run from 1 over 0.89 down to 0.11; the last stays above 0,
            // as at 0 it would be switched off.
            element._alpha = 1 - i / (float)count;
            element.SetAlpha(0);
            _elements.Add(element);
        }
    }
}

/// <summary>One arrow with a material of its own.</summary>
public sealed class TurnMarkerElement : Component
{
    [NotScene] public float _alpha = 1;

    private Tween? fade;

    public bool IsSeen => Object.ActiveSelf;

    public void SetAlpha(float alpha)
    {
        // A fade still running would overwrite the value at its next update.
        fade?.Kill();
        Show(alpha);
    }

    public void FadeTo(float alpha, float seconds)
    {
        fade?.Kill();
        // The fade starts from the present opacity, so one that turns round midway does not jump.
        fade = Tweens.To(() => Opacity, Show, alpha, seconds).BindTo(this);
    }

    private float Opacity => Get<MeshRenderer>()?.Material?.Color("_Color").A ?? 0;

    private void Show(float alpha)
    {
        if (Get<MeshRenderer>()?.Material is { } material) material.Set("_Color", material.Color("_Color") with { A = alpha });
        Object.SetActive(alpha > 0);
    }
}
