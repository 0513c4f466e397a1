/*
 * Keeps a pair of touches alive between wheel notches. Advance runs once a frame and takes them
 * from Began through Moved or Resting to Ended, with their centre fixed where the first notch
 * came.
 */
using System.Numerics;

namespace Haulvane.Engine;

/// <summary>Turning the wheel is two fingers around the pointer that part (forwards) or close.</summary>
internal static class WheelTouches
{
    private const float Apart = 120, Notch = 1.12f, Lasting = 0.2f, DesignHeight = 720;
    private static readonly List<Touch> touches = [];
    private static Vector2 center;
    private static float distance;
    private static double lastNotch;

    public static IReadOnlyList<Touch> Current => touches;

    public static void Advance(float wheel, Vector2 pointer)
    {
        // Ended touches stay for one frame so that readers see the end.
        if (touches.Count > 0 && touches[0].Phase == TouchPhase.Ended) touches.Clear();
        if (wheel != 0) lastNotch = Time.UnscaledNow;
        if (touches.Count == 0)
        {
            if (wheel == 0) return;
            // They begin at rest, so that the first notch is a movement too.
            center = pointer;
            // Scales with the window: 120 pixels at a height of 720, 180 at 1080.
            distance = Apart * Screen.Height / DesignHeight;
            Place(TouchPhase.Began);
            distance *= MathF.Pow(Notch, wheel);
            return;
        }
        // The frame after Began counts as a movement even without a notch, because it shows the
        // distance widened beforehand, such as 120 to 134.4.
        var moves = wheel != 0 || touches[0].Phase == TouchPhase.Began;
        distance *= MathF.Pow(Notch, wheel);
        Place(moves ? TouchPhase.Moved : Time.UnscaledNow - lastNotch >= Lasting ? TouchPhase.Ended : TouchPhase.Resting);
    }

    public static void Reset() => touches.Clear();

    private static void Place(TouchPhase phase)
    {
        var half = new Vector2(distance / 2, 0);
        touches.Clear();
        touches.Add(new Touch(1, center - half, phase));
        touches.Add(new Touch(2, center + half, phase));
    }
}
