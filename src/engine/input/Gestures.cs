using System.Numerics;

namespace Haulvane.Engine;

public enum SwipeDirection { None, Left, Right, Up, Down }

/// <summary>One report of a gesture: the finger, where, how far since the last report.</summary>
/// <param name="Pinch">By how many pixels two fingers parted or closed since the last report; never negative.</param>
/// <param name="Over">The element of the interface on which it began.</param>
public readonly record struct Gesture(int Finger, Vector2 Position, Vector2 Movement, SwipeDirection Direction, float Pinch, SceneObject? Over)
{
    /// <summary>It began over the interface.</summary>
    public bool IsOverInterface => Over != null;
}

/// <summary>What fingers do. The left button is finger 0, the wheel a pinch. A finger's movement is reported once, as a swipe.</summary>
public static class Gestures
{
    /// <summary>
    /// A tap is up again within 0.3 s, a long tap still down after 0.5 s, both within 10 pixels; what moves farther is a swipe.
    /// <see cref="OverInterface"/> tells of a finger that moves onto an element.
    /// </summary>
    public static event Action<Gesture>? TouchStart, TouchEnd, Tap, LongTap, SwipeStart, Swipe, SwipeEnd, TwoFingersStart, TwoFingersEnd, PinchIn, PinchOut, OverInterface;

    /// <summary>The topmost element of the interface there, or null. In pixels from the bottom left.</summary>
    public static SceneObject? ElementUnder(Vector2 pixel) => ElementAt?.Invoke(pixel);

    /// <summary>The interface hooks in here.</summary>
    internal static Func<Vector2, SceneObject?>? ElementAt { get; set; }

    internal static void Reset() =>
        TouchStart = TouchEnd = Tap = LongTap = SwipeStart = Swipe = SwipeEnd = TwoFingersStart = TwoFingersEnd = PinchIn = PinchOut = OverInterface = null;

    internal static void Report(GestureKind kind, Gesture g)
    {
        var listeners = kind switch
        {
            GestureKind.TouchStart => TouchStart,
            GestureKind.TouchEnd => TouchEnd,
            GestureKind.Tap => Tap,
            GestureKind.LongTap => LongTap,
            GestureKind.SwipeStart => SwipeStart,
            GestureKind.Swipe => Swipe,
            GestureKind.SwipeEnd => SwipeEnd,
            GestureKind.TwoFingersStart => TwoFingersStart,
            GestureKind.TwoFingersEnd => TwoFingersEnd,
            GestureKind.PinchIn => PinchIn,
            GestureKind.PinchOut => PinchOut,
            _ => OverInterface,
        };
        Guard.Raise(listeners, g);
    }
}

internal enum GestureKind { TouchStart, TouchEnd, Tap, LongTap, SwipeStart, Swipe, SwipeEnd, TwoFingersStart, TwoFingersEnd, PinchIn, PinchOut, OverInterface }
