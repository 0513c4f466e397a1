/*
 * Turns the state of button 0 and the touch list into gesture reports. InputState calls Advance
 * once a frame, after its events are folded and the wheel's touches are placed. A press opens a
 * finger gesture, movement past a threshold makes it a swipe, and Lift closes it with TouchEnd;
 * the pinch keeps its own state beside it. Reports carry the element found at the beginning,
 * except OverInterface, which carries the one just reached.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Reads gestures out of the left button and the touches of each frame.</summary>
internal static class GestureReader
{
    /// <summary>
    /// InputState also splits a press and its drag into two frames by this distance, so a change
    /// here affects both.
    /// </summary>
    public const float SwipePixels = 10;
    private const float TapSeconds = 0.3f, LongTapSeconds = 0.5f;

    // The finger of the left button.
    private static bool down, swiping, toldLong;
    private static double since;
    private static Vector2 start, last;
    /// <summary>
    /// The first stays the element of the press until the finger lifts; the second follows a swipe,
    /// so that OverInterface comes only on a change.
    /// </summary>
    private static SceneObject? over, under;

    // The two fingers of the wheel.
    private static bool pinching;
    private static float apart;
    private static Vector2 pinchCenter;
    private static SceneObject? pinchedOver;

    public static void Advance()
    {
        ReadFinger();
        ReadPinch();
    }

    public static void Reset()
    {
        down = swiping = toldLong = pinching = false;
        over = under = pinchedOver = null;
    }

    private static void ReadFinger()
    {
        var pointer = Input.MousePosition;
        if (Input.MousePressed(0))
        {
            // Up and down again within one frame.
            if (down) Lift(pointer);
            (down, swiping, toldLong, since) = (true, false, false, Time.UnscaledNow);
            start = last = pointer;
            over = under = Gestures.ElementUnder(pointer);
            Tell(GestureKind.TouchStart, pointer);
        }
        if (!down) return;
        if (pointer != last) Move(pointer);
        // Runs after Move, so a pointer that crosses the threshold in this frame swipes instead. A
        // release after 0.4 s gives neither Tap nor LongTap, only TouchEnd.
        if (!swiping && !toldLong && Time.UnscaledNow - since >= LongTapSeconds)
        {
            toldLong = true;
            Tell(GestureKind.LongTap, pointer);
        }
        // Switching all pointers off lets the finger go as well.
        if (!Input.MouseHeld(0)) Lift(pointer);
    }

    private static void Move(Vector2 pointer)
    {
        // Returning here leaves last at the press, so the first Swipe carries the whole way: from
        // x 100, a move to 106 is silent, and one to 112 reports a movement of 12.
        if (!swiping && Vector2.Distance(pointer, start) < SwipePixels) return;
        if (!swiping)
        {
            swiping = true;
            Tell(GestureKind.SwipeStart, pointer);
        }
        Tell(GestureKind.Swipe, pointer, pointer - last);
        last = pointer;
        var now = Gestures.ElementUnder(pointer);
        if (now != null && now != under) Gestures.Report(GestureKind.OverInterface, new Gesture(0, pointer, default, SwipeDirection.None, 0, now));
        under = now;
    }

    private static void Lift(Vector2 pointer)
    {
        down = false;
        if (swiping) Tell(GestureKind.SwipeEnd, pointer);
        else if (Input.Enabled && Time.UnscaledNow - since <= TapSeconds) Tell(GestureKind.Tap, pointer);
        Tell(GestureKind.TouchEnd, pointer);
        over = under = null;
    }

    private static void ReadPinch()
    {
        var touches = Input.Touches;
        if (touches.Count != 2 || touches[0].Phase == TouchPhase.Ended)
        {
            if (pinching) Gestures.Report(GestureKind.TwoFingersEnd, new Gesture(1, pinchCenter, default, SwipeDirection.None, 0, pinchedOver));
            pinching = false;
            return;
        }
        // Kept in a field because the touches may be gone when TwoFingersEnd needs a place.
        var center = pinchCenter = (touches[0].Position + touches[1].Position) / 2;
        var distance = Vector2.Distance(touches[0].Position, touches[1].Position);
        if (!pinching)
        {
            (pinching, apart, pinchedOver) = (true, distance, Gestures.ElementUnder(center));
            Gestures.Report(GestureKind.TwoFingersStart, new Gesture(1, center, default, SwipeDirection.None, 0, pinchedOver));
            return;
        }
        var change = distance - apart;
        apart = distance;
        if (change != 0) Gestures.Report(change < 0 ? GestureKind.PinchIn : GestureKind.PinchOut, new Gesture(1, center, default, SwipeDirection.None, MathF.Abs(change), pinchedOver));
    }

    /// <summary>
    /// The direction is measured from the press, not from the last step, so a short move back does
    /// not turn it round.
    /// </summary>
    private static void Tell(GestureKind kind, Vector2 pointer, Vector2 movement = default) =>
        Gestures.Report(kind, new Gesture(0, pointer, movement, Main(swiping ? pointer - start : default), 0, over));

    /// <summary>
    /// On a tie the horizontal wins: (5, -5) is Right.
    /// </summary>
    private static SwipeDirection Main(Vector2 way) =>
        way == default ? SwipeDirection.None
        : MathF.Abs(way.X) >= MathF.Abs(way.Y) ? way.X > 0 ? SwipeDirection.Right : SwipeDirection.Left
        : way.Y > 0 ? SwipeDirection.Up : SwipeDirection.Down;
}
