using System.Numerics;

namespace Haulvane.Engine;

public enum SwipeDirection { None, Left, Right, Up, Down }

/// <summary>One report of a gesture: the finger, where, how far since the last report.</summary>
public readonly record struct Gesture(int Finger, Vector2 Position, Vector2 Movement, SwipeDirection Direction, float Pinch, SceneObject? Over)
{
    /// <summary>It began over the interface.</summary>
    public bool IsOverInterface => Over != null;
}

/// <summary>What fingers do. The left button is finger 0, the wheel a pinch. A finger's movement is reported once, as a swipe.</summary>
public static class Gestures
{
    public static event Action<Gesture>? TouchStart, TouchEnd, Tap, DoubleTap, LongTap, SwipeStart, Swipe, SwipeEnd, TwoFingersStart, TwoFingersEnd, PinchIn, PinchOut, OverInterface;

    internal static void Reset() =>
        TouchStart = TouchEnd = Tap = DoubleTap = LongTap = SwipeStart = Swipe = SwipeEnd = TwoFingersStart = TwoFingersEnd = PinchIn = PinchOut = OverInterface = null;

    internal static void Raise(Action<Gesture>? listeners, Gesture g)
    {
        if (listeners == null) return;
        foreach (var l in listeners.GetInvocationList()) Guard.Run(() => ((Action<Gesture>)l)(g));
    }

    internal static void Report(string kind, Gesture g) => Raise(kind switch
    {
        nameof(TouchStart) => TouchStart, nameof(TouchEnd) => TouchEnd, nameof(Tap) => Tap, nameof(DoubleTap) => DoubleTap, nameof(LongTap) => LongTap,
        nameof(SwipeStart) => SwipeStart, nameof(Swipe) => Swipe, nameof(SwipeEnd) => SwipeEnd, nameof(TwoFingersStart) => TwoFingersStart,
        nameof(TwoFingersEnd) => TwoFingersEnd, nameof(PinchIn) => PinchIn, nameof(PinchOut) => PinchOut, _ => OverInterface,
    }, g);
}
