using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Truck;

/// <summary>The brake pedal changes sides with the way of steering.</summary>
public sealed class ControllerPosition : Component
{
    public UiRect? _panelBreak;

    /// <summary>From the lower right and the lower left corner.</summary>
    public Vector2 _placeRight = new(-350, 215), _placeLeft = new(125, 215);

    public void SetBreakRight() => Put(Vector2.UnitX, _placeRight);

    public void SetBreakLeft() => Put(Vector2.Zero, _placeLeft);

    private void Put(Vector2 corner, Vector2 place)
    {
        if (_panelBreak != null) (_panelBreak.AnchorMin, _panelBreak.AnchorMax, _panelBreak.Anchored) = (corner, corner, place);
    }
}

/// <summary>Hides what the driver's view needs no more.</summary>
public sealed class ControllerCameraModeVisual : Component
{
    public SceneObject[] _disabledPanelsInCocpit = [];

    public void SetMode(CamMode mode) { foreach (var panel in _disabledPanelsInCocpit) panel.SetActive(mode != CamMode.Cockpit); }
}

/// <summary>Hides what stands where the steering wheel is.</summary>
public sealed class ControllerInputTypeVisual : Component
{
    public SceneObject[] _disabledPanelsInSteeringWheel = [];

    public void SetInputType(MobileInputManager.InputType mode)
    {
        foreach (var panel in _disabledPanelsInSteeringWheel) panel.SetActive(mode != MobileInputManager.InputType.SteeringWheel);
    }
}
