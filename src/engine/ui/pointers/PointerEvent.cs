using System.Numerics;

namespace Haulvane.Engine;

/// <summary>One report of a pointer. Places are pixels from the bottom left.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; internal set; }
    public Vector2 Movement { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>Notches forwards.</summary>
    internal float Wheel { get; set; }
}

internal enum PointerKind { Down, Up, Click, Enter, Exit, DragBegin, Drag, DragEnd, Wheel }

/// <summary>A component that pointers can act on.</summary>
internal interface IPointerTarget
{
    /// <summary>Whether it takes reports of that kind now; else the next element upwards is asked.</summary>
    bool Takes(PointerKind kind);

    void Tell(PointerKind kind, PointerEvent e);
}

/// <summary>Takes pointers on any element. Handlers can be added and removed at any time. Up goes to the element that took down.</summary>
public sealed class UiPointer : Component, IPointerTarget
{
    [NotScene] public Action<PointerEvent>? Down, Up, Click, Enter, Exit, DragBegin, Drag, DragEnd;

    bool IPointerTarget.Takes(PointerKind kind) => kind switch
    {
        // Who wants to hear of one end of a press or drag stands for the whole of it.
        PointerKind.Down or PointerKind.Up => Down != null || Up != null,
        PointerKind.DragBegin or PointerKind.Drag or PointerKind.DragEnd => DragBegin != null || Drag != null || DragEnd != null,
        PointerKind.Enter or PointerKind.Exit => Enter != null || Exit != null,
        _ => Of(kind) != null,
    };

    void IPointerTarget.Tell(PointerKind kind, PointerEvent e) => Guard.Raise(Of(kind), e, this);

    private Action<PointerEvent>? Of(PointerKind kind) => kind switch
    {
        PointerKind.Down => Down,
        PointerKind.Up => Up,
        PointerKind.Click => Click,
        PointerKind.Enter => Enter,
        PointerKind.Exit => Exit,
        PointerKind.DragBegin => DragBegin,
        PointerKind.Drag => Drag,
        PointerKind.DragEnd => DragEnd,
        _ => null,
    };
}
