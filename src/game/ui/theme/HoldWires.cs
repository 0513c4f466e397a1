using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>For keys that do something as long as they are held; wired like the clicks of a button.</summary>
public sealed class HoldWires : Component
{
    public Wiring Pressed = new(), Released = new();

    protected override void OnWake()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Down += _ => Pressed.Raise();
        pointer.Up += _ => Released.Raise();
    }
}
