using Haulvane.Engine;

namespace Haulvane.Game.UI;

/// <summary>For keys that do something as long as they are held; wired like the clicks of a button.</summary>
public sealed class HoldWires : Component
{
    public Wiring Pressed = new(), Released = new();

    /// <summary>A key that keeps it down. It is there only meanwhile, so whoever has one pointer slides onto it and lets go.</summary>
    public UiButton? Latch;

    protected override void OnWake()
    {
        var pointer = Get<UiPointer>() ?? Object.Add<UiPointer>();
        pointer.Down += _ => Pressed.Raise();
        pointer.Up += _ =>
        {
            if (Latch is { IsHovered: true }) Latch.Click();
            Released.Raise();
        };
    }
}
