/*
 * Offers two aids for developers: a camera flown by keys and mouse, and a meter of the frame rate.
 * FlyCamera starts from the main camera's pose and then moves its own transform in each frame.
 * FPSCounter counts frames in OnFrame, while a routine started on enabling samples that count at
 * intervals and fills the labels. The count runs on and is not reset, so rates come from
 * differences.
 */
using System.Collections;
using System.Numerics;
using Haulvane.Engine;

namespace Haulvane.Game.Admin;

/// <summary>A camera that flies: W, A, S, D, with E up and Q down, faster with Shift; the left mouse button turns it.</summary>
public sealed class FlyCamera : Component
{
    public float MoveSpeed = 30, MoveSuperSpeed = 150, RotationSpeed = 10;
    private Vector2 _oldPosition;

    /// <summary>Ahead of the truck, which would drive off at the same keys.</summary>
    protected override int Order => -600;

    /// <summary>From where the player looks.</summary>
    protected override void OnEnable() { if (Camera.Main is { } eye) Transform.Pose = eye.Transform.Pose; }

    protected override void OnFrame()
    {
        var way = Vector3.Zero;
        foreach (var (key, axis) in new[]
        {
            (Key.W, Transform.Forward), (Key.S, -Transform.Forward), (Key.D, Transform.Right), (Key.A, -Transform.Right), (Key.E, Transform.Up), (Key.Q, -Transform.Up),
        })
        {
            // Read first, then taken; all six keys are taken, held or not, so the components after
            // this one in the order find none of them.
            if (Input.Held(key)) way += axis;
            Input.Take(key);
        }
        // Opposite keys cancel out. The axes are summed without normalising, so W with D gives
        // about 42 a second where W alone gives 30.
        Transform.Position += way * (Input.Held(Key.LeftShift) ? MoveSuperSpeed : MoveSpeed) * Time.Delta;
        // The press sets the starting point, so its own frame turns nothing; later frames measure
        // from the one before.
        if (Input.MousePressed(0)) _oldPosition = Input.MousePosition;
        if (!Input.MouseHeld(0)) return;
        var (moved, turn) = (Input.MousePosition - _oldPosition, RotationSpeed * Time.Delta);
        Transform.Euler = new(Transform.Euler.X - moved.Y * turn, Transform.Euler.Y + moved.X * turn, 0);
        _oldPosition = Input.MousePosition;
    }
}

/// <summary>Frames a second: now, at most, at least and on average since it was switched on.</summary>
public sealed class FPSCounter : Component
{
    public UiLabel? _textFps, _textFpsMax, _textFpsMin, _textFpsAvg;
    public float _frequency = 0.5f;

    private double _startTime;
    private int _startFrameCount, frames;

    [field: NotScene] public int FramesPerSec { get; private set; }
    [field: NotScene] public int FramesPerSecMin { get; private set; }
    [field: NotScene] public int FramesPerSecMax { get; private set; }
    [field: NotScene] public int FramesPerSecAvg { get; private set; }

    /// <summary>
    /// The minimum starts at 60, so it can only show 60 or less; the maximum starts at 0, so the
    /// first sample replaces it.
    /// </summary>
    protected override void OnEnable()
    {
        (FramesPerSecMin, FramesPerSecMax, _startTime, _startFrameCount) = (60, 0, Time.RealTime, frames);
        StartRoutine(Measure());
    }

    protected override void OnFrame() => frames++;

    /// <summary>
    /// Time and count are taken before the wait, so each sample covers just that interval: 30 more
    /// frames after 0.5 seconds read as 60.
    /// </summary>
    private IEnumerator Measure()
    {
        while (true)
        {
            var (time, count) = (Time.RealTime, frames);
            yield return Wait.Seconds(_frequency);
            FramesPerSec = Rate(count, time);
            FramesPerSecMin = Math.Min(FramesPerSecMin, FramesPerSec);
            FramesPerSecMax = Math.Max(FramesPerSecMax, FramesPerSec);
            FramesPerSecAvg = Rate(_startFrameCount, _startTime);
            (_textFps!.Text, _textFpsMax!.Text, _textFpsMin!.Text, _textFpsAvg!.Text) = ($"FPS {FramesPerSec}", $"MAX {FramesPerSecMax}", $"MIN {FramesPerSecMin}", $"AVG {FramesPerSecAvg}");
        }
    }

    /// <summary>
    /// Real time is used, so a slowed or stopped game clock doesn't distort the rate. The floor of
    /// a millisecond prevents division by zero.
    /// </summary>
    private int Rate(int since, double from) => (int)Math.Round((frames - since) / Math.Max(1e-3, Time.RealTime - from));
}
